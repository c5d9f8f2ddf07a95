/*
 * Tells the player what was gained, sold or found in a box, and carries pickup and filter messages
 * between client and server. ShowLootGained chooses by source between the box notice, the
 * auto-sale report and plain gain lines. ReadLootPile fills the store of piles that drawing and
 * pickup use. The tick methods poll the pickup key and the filter panel.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly OpenedBox Box = new();
        public readonly LootFilterPanel LootFilter = new();
    }

    partial class ConnectionScope
    {
        public readonly GainFeed Gains = new();
    }

    /// <summary>What the box just opened held. Its gold and gems are told in another message, which repeats the items.</summary>
    internal sealed class OpenedBox
    {
        public string Items = "";
        public double Until;
    }

    const float GainAlpha = 0.88f;
    /// <summary>
    /// Used for piles and for quest spots alike. Nearest compares squares and includes the edge, so
    /// a pile exactly 2.5 away (6.25 squared) can still be taken.
    /// </summary>
    const float PickupRange = 2.5f;

    static readonly Color AutoSoldColor = new(1, 0.82f, 0.35f, GainAlpha);

    void ShowLootGained(LootGainedPacket loot)
    {
        // Null and empty lists both end here, so a message without items shows nothing, even if it
        // carries gold.
        if (loot.Items is not { Length: > 0 }) return;
        switch (loot.Source)
        {
            case LootSource.Box:
                _character.Box.Items = string.Join(", ", loot.Items.Select(item => "+" + item.Count + " " + EventItemName(item.Kind, item.ItemId)));
                // Set before ShowBoxGain, which leaves the items out once this time has passed.
                // The text isn't cleared; it only expires.
                _character.Box.Until = Clock.Now + NoticeSeconds;
                ShowBoxGain(0, 0);
                break;
            case LootSource.AutoSold:
                ShowAutoSold(loot);
                break;
            default:
                // Each item gets a line of its own. The feed keeps five, so a longer list pushes
                // out its own first lines.
                foreach (var item in loot.Items)
                    _connection.Gains.Add(
                        "+" + item.Count + " " + EventItemName(item.Kind, item.ItemId),
                        ItemView.QualityColor(new SlotView(item.Kind, item.ItemId, 1, 0, 0)).WithAlpha(GainAlpha), Clock.Now);
                break;
        }
    }

    /// <summary>What the loot filter sold on the spot: the sum above the action bar, the items in the chat.</summary>
    void ShowAutoSold(LootGainedPacket loot)
    {
        // Two swords and one stack of 30 goods are listed with " x2" and " x30", but count as 2 +
        // 1 = 3 pieces in the feed.
        var list = string.Join(", ", loot.Items.Select(item => EventItemName(item.Kind, item.ItemId) + (item.Count >= 2 ? " x" + item.Count : "")));
        // A pile of goods is one piece.
        var pieces = loot.Items.Sum(item => item.Kind == ItemKind.Goods ? 1 : item.Count);
        var money = Money.Format(loot.Gold) + Loc.T(" vàng");
        _connection.Gains.Add(Loc.T("Tự bán ") + pieces + Loc.T(" món · +") + money, AutoSoldColor, Clock.Now);
        _character.Chat.Log.Add(ChatChannel.System, "", "", Loc.T("Tự bán: ") + list + " (+" + money + ")", seen: true, hasItem: false, default, 0);
    }

    /// <summary>Tells what an opened box gave.</summary>
    void ShowBoxGain(long gold, int gems)
    {
        // Collects only the parts that have something to tell; if none has, no notice appears.
        // Called with zeros, it tells the items alone.
        var gains = new List<string>();
        if (_character.Box.Items.Length > 0 && Clock.Now < _character.Box.Until) gains.Add(_character.Box.Items);
        if (gold > 0) gains.Add("+" + Money.Format(gold) + Loc.T(" vàng"));
        if (gems > 0) gains.Add("+" + gems + Loc.T(" ngọc"));
        if (gains.Count > 0) ShowNotice(Loc.T("Nhận được: ") + string.Join(", ", gains));
    }

    void TickPickup()
    {
        if (ZorInput.KeyDown(Key.X)) PickUp();
    }

    static string DescribePickup(PickupRejection reason) => Loc.T(reason switch
    {
        PickupRejection.Gone => "Không còn gì ở đó nữa.",
        PickupRejection.TooFar => "Đứng gần hơn mới nhặt được.",
        PickupRejection.BagFull => "Túi đầy — đồ đã rơi xuống đất. Bỏ bớt một món rồi nhặt lại.",
        _ => "Không nhặt được.",
    });

    void ReadLootPile(ref PacketReader reader)
    {
        // The header must be read first, as its count says how many entries follow. The reader is
        // passed by ref, so each read continues where the last one ended.
        var header = LootPilePacket.ReadHeader(ref reader);
        var pile = new GroundPile { Id = header.PileId, X = header.X, Y = header.Y };
        for (var i = 0; i < header.Count; i++)
        {
            var entry = LootPilePacket.ReadEntry(ref reader);
            pile.Entries.Add(new GroundLootEntry(entry.Kind, entry.ItemId, entry.Quantity));
        }

        // Stored only once all entries are read; a pile with the same id is replaced whole, not
        // merged.
        _connection.GroundLoot.Piles.Apply(pile);
    }

    void SendLootFilter(LootFilter filter) => Send(new LootFilterIntentPacket { Filter = filter });

    void TickLootFilter()
    {
        // A waiting save is sent even when there is no player. TakeSave gives a clone, so later
        // edits in the panel don't change what is sent.
        if (_character.LootFilter.TakeSave(out var filter)) SendLootFilter(filter);
        // Without a player the panel keeps the bag, level and class it was last given.
        if (Me is { } me) _character.LootFilter.Bind(_character.Bag.Slots, me.Level, me.Role, me.BaseClass);
    }
}
