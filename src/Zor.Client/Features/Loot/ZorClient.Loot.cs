namespace Zor.Client;

public sealed partial class ZorClient
{
    static readonly Color AutoSoldColor = new(1, 0.82f, 0.35f, GainAlpha);
    const float GainAlpha = 0.88f;

    /// <summary>What the box just opened held. Its gold and gems are told in another message, which repeats the items.</summary>
    string _boxItems = "";
    double _boxItemsUntil;

    void ShowLootGained(LootGainedPacket loot)
    {
        if (loot.Items is not { Length: > 0 }) return;
        switch (loot.Source)
        {
            case LootSource.Box:
                _boxItems = string.Join(", ", loot.Items.Select(item => "+" + item.Count + " " + EventItemName(item.Kind, item.ItemId)));
                _boxItemsUntil = Clock.Now + NoticeSeconds;
                ShowBoxGain(0, 0);
                break;
            case LootSource.AutoSold:
                ShowAutoSold(loot);
                break;
            default:
                foreach (var item in loot.Items)
                    _gains.Add(
                        "+" + item.Count + " " + EventItemName(item.Kind, item.ItemId),
                        ItemView.QualityColor(new SlotView(item.Kind, item.ItemId, 1, 0, 0)).WithAlpha(GainAlpha), Clock.Now);
                break;
        }
    }

    /// <summary>What the loot filter sold on the spot: the sum above the action bar, the items in the chat.</summary>
    void ShowAutoSold(LootGainedPacket loot)
    {
        var list = string.Join(", ", loot.Items.Select(item => EventItemName(item.Kind, item.ItemId) + (item.Count >= 2 ? " x" + item.Count : "")));
        // A pile of goods is one piece.
        var pieces = loot.Items.Sum(item => item.Kind == ItemKind.Goods ? 1 : item.Count);
        var money = Money.Format(loot.Gold) + Loc.T(" vàng");
        _gains.Add(Loc.T("Tự bán ") + pieces + Loc.T(" món · +") + money, AutoSoldColor, Clock.Now);
        _chatLog.Add(ChatChannel.System, "", "", Loc.T("Tự bán: ") + list + " (+" + money + ")", seen: true, hasItem: false, default, 0);
    }

    /// <summary>Tells what an opened box gave.</summary>
    void ShowBoxGain(long gold, int gems)
    {
        var gains = new List<string>();
        if (_boxItems.Length > 0 && Clock.Now < _boxItemsUntil) gains.Add(_boxItems);
        if (gold > 0) gains.Add("+" + Money.Format(gold) + Loc.T(" vàng"));
        if (gems > 0) gains.Add("+" + gems + Loc.T(" ngọc"));
        if (gains.Count > 0) ShowNotice(Loc.T("Nhận được: ") + string.Join(", ", gains));
    }
}
