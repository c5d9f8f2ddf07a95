/*
 * Lets a player put a book from the bag into one of a fixed number of slots, where it counts
 * towards bonus skill points. PutBook changes the bag and the slots, and SendBooks then reports
 * them, after a refusal too.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>The heavenly books in their slots, each of which gives skill points.</summary>
sealed class BookFeature(GameWorld world) : Feature(world)
{
    public override void Register(Handlers on) =>
        on.On<BookIntentPacket>((player, intent) => SendBooks(player, PutBook(player, intent)));

    public override void Enter(Player player) => SendBooks(player, BookResult.State);

    /// <summary>The book that was in the slot is lost.</summary>
    BookResult PutBook(Player player, BookIntentPacket intent)
    {
        if (intent.Slot >= SkillBookRules.SlotCount) return BookResult.BadSlot;
        // An open trade gets the same answer as goods that are no book.
        if (player.Trade != null || World.Content.GoodsOf(player.Bag[intent.BagSlot]) is not { Book: not null } book) return BookResult.NotABook;
        player.Bag.Take(intent.BagSlot, 1);
        player.Data.Books[intent.Slot] = book.Id;
        player.BagChanged = player.SheetChanged = true;
        // The skill list goes out after the slot has changed.
        World.Skills.SendList(player);
        return BookResult.Ok;
    }

    void SendBooks(Player player, BookResult result) => player.Send(new BookSlotsPacket
    {
        Result = result,
        GoodsIds = player.Data.Books,
        BonusPoints = SkillBookRules.BonusPoints(World.Content.Goods, player.Data.Books),
    });
}
