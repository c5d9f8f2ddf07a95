/*
 * Keeps the character's skill book slots in step with the book window: ApplyBooks stores a new
 * packet and passes it on, while TickBooks feeds the open window and sends its request as a
 * BookIntentPacket.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public BookSlotsPacket Books = new() { GoodsIds = new ushort[SkillBookRules.SlotCount] };
    }

    partial class ConnectionScope
    {
        public readonly BookPanel Books = new();
    }

    void ApplyBooks(BookSlotsPacket slots)
    {
        _character.Books = slots;
        _connection.Books.Apply(slots);
    }

    void TickBooks()
    {
        var books = _connection.Books;
        if (!books.Visible) return;
        books.Bind(_character.Books, _character.Bag.Slots);
        if (books.TakeRequest(out var asked)) Send(new BookIntentPacket { Slot = (byte)asked.Socket, BagSlot = (byte)asked.BagSlot });
    }
}
