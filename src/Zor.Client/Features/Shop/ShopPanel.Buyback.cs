using System.Globalization;

namespace Zor.Client;

/// <summary>What the player sold can be bought back for a day, for what was paid for it.</summary>
public sealed partial class ShopPanel
{
    BuybackEntry[] _sold = [];
    string[] _soldPrices = [];

    /// <summary>When the list came: its times count from then.</summary>
    double _soldAt;
    bool _buybackTab;
    Vector2 _buybackScroll;
    Request<int> _buyBack;
    int _offeredMinute;
    readonly Wording<int> _buybackLabel = new(count => count == 0 ? Loc.T("Mua lại") : Loc.T("Mua lại (") + count + ")");
    readonly Wording<bool> _buybackHeader = new(any => any
        ? Loc.T("Giữ ") + BuybackRules.KeepHours + Loc.T(" giờ · mua lại đúng giá đã bán")
        : Loc.T("Chưa bán món nào trong ") + BuybackRules.KeepHours + Loc.T(" giờ qua."));

    public void SetBuyback(BuybackEntry[] entries)
    {
        // What was sold last comes first.
        _sold = [.. entries.Reverse()];
        _soldPrices = [.. _sold.Select(entry => Money.Format(entry.Price))];
        _soldAt = Clock.Unscaled;
        if (_pin != Pin.Buyback) return;
        _offer = null;
        if (FindBuyback(_pinned) < 0) Unpin();
    }

    public bool TakeBuyBack(out int id) => _buyBack.Take(out id);

    int FindBuyback(int id) => Array.FindIndex(_sold, entry => entry.Id == id);

    int SecondsLeft(in BuybackEntry entry) => entry.SecondsLeft - (int)(Clock.Unscaled - _soldAt);

    int BuybackCount()
    {
        var count = 0;
        foreach (var entry in _sold)
            if (SecondsLeft(entry) > 0) count++;
        return count;
    }

    internal static string TimeLeft(int seconds)
    {
        var (hours, minutes) = (seconds / 3600, seconds % 3600 / 60);
        return hours == 0
            ? Math.Max(1, minutes).ToString(CultureInfo.InvariantCulture) + Loc.T(" phút")
            : hours + Loc.T(" giờ ") + minutes + Loc.T(" phút");
    }

    void DrawBuyback(Rect area)
    {
        var count = BuybackCount();
        Gui.Label(area with { Height = 20 }, _buybackHeader.For(count > 0), PanelText.Dim);
        var view = Rect.FromEdges(area.X, area.Y + Row, area.Right, area.Bottom);
        var grid = new ItemGrid(area.Width, ItemGrid.LabelledRow);
        _buybackScroll = TouchScroll.Begin(view, _buybackScroll, grid.Content(count));
        var place = 0;
        for (var i = 0; i < _sold.Length; i++)
        {
            var entry = _sold[i];
            if (SecondsLeft(entry) <= 0) continue;
            var cell = grid.Cell(place++);
            if (ItemView.DrawCell(cell, ToSlot(entry), selected: IsPinned(Pin.Buyback, entry.Id)))
                Toggle(Pin.Buyback, entry.Id, ItemGrid.Outside(cell, view, _buybackScroll), "1");
            DrawPriceUnder(cell, _soldPrices[i], entry.Price > _gold ? UiInk.Bad : UiInk.Gold);
        }

        TouchScroll.End(true);
    }

    static SlotView ToSlot(in BuybackEntry entry) => new(entry.Kind, entry.ItemId, entry.Quantity, entry.Durability, entry.Gems);

    /// <summary>The pinned item's time runs.</summary>
    void WatchBuyback()
    {
        var left = FindBuyback(_pinned) is >= 0 and var index ? SecondsLeft(_sold[index]) : 0;
        if (left <= 0) Unpin();
        else if (left / 60 != _offeredMinute) (_offeredMinute, _offer) = (left / 60, null);
    }

    Offer OfferBuyback(BuybackEntry entry)
    {
        var can = entry.Price <= _gold;
        return new Offer(ToSlot(entry), [Loc.T("Mua lại"), Loc.T("Đóng")], Choose)
        {
            Detail = ItemInfoPopup.Seen(ToSlot(entry)),
            Disabled = can ? -1 : 0,
            Price = Loc.T("Giá: ") + Money.Format(entry.Price) + Loc.T(" vàng") + (can ? "" : Loc.T(" — không đủ"))
                + Loc.T("  ·  còn ") + TimeLeft(SecondsLeft(entry)),
            TooDear = !can,
        };

        void Choose(int button)
        {
            if (button == 0 && can) _buyBack.Ask(entry.Id);
            Unpin();
        }
    }
}
