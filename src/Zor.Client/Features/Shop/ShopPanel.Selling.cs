using System.Globalization;

namespace Zor.Client;

public sealed partial class ShopPanel
{
    const float QuestionWidth = 360;

    static readonly Color GemWarning = new(1, 0.55f, 0.45f);

    static GuiStyle? _gemLossStyle;

    /// <summary>A sale that the player has yet to confirm, with its texts.</summary>
    sealed record Sale(PickedItem Sold, int Count, string Title, string Price, string GemLoss);

    Vector2 _bagScroll;

    /// <summary>The cell whose click has pinned the tooltip, as <see cref="ClickSeries"/> knows it.</summary>
    int _pinnedBy;
    Sale? _sale;
    Request<(PickedItem Item, int Quantity)> _sell;

    public bool TakeSell(out int slot, out int quantity)
    {
        _sell.Take(out var sell);
        (slot, quantity) = (sell.Item.Slot, sell.Quantity);
        return sell.Item.LiesIn(_bag);
    }

    /// <summary>What an NPC pays for so many pieces of an item.</summary>
    public static long SellPrice(SlotView slot, int count) => slot.Kind switch
    {
        ItemKind.Weapon => ItemStatsText.Weapon(slot.Id) is { } weapon ? ShopRules.SellPrice(weapon.Price, slot.Durability, weapon.Durability) : 0,
        ItemKind.Armor => ItemStatsText.Armor(slot.Id) is { } armor ? ShopRules.SellPrice(armor.Price, slot.Durability, armor.Durability) : 0,
        _ => ShopRules.GoodsSellValue(ItemStatsText.Goods(slot.Id), count),
    };

    void DrawBag(Rect area)
    {
        var clicked = ItemGrid.DrawSlots(area, _bag, ref _bagScroll, _pin == Pin.Bag ? _pinned : -1);
        if (clicked < 0) return;
        // The whole stack is proposed, or as much as can be sold at a time.
        var anchor = ItemGrid.Outside(new ItemGrid(area.Width).Cell(clicked), area, _bagScroll);
        Toggle(Pin.Bag, clicked, anchor, Math.Clamp(_bag[clicked].Quantity, 1, ShopRules.MaxQuantity).ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>The second press of a double click sells the whole stack. The first one has pinned the tooltip, so the bag itself doesn't hear it.</summary>
    void SellAtOnce()
    {
        if (_pin != Pin.Bag || _sale != null || !ClickSeries.GoesOn || ClickSeries.Owner != _pinnedBy) return;
        if (Gui.Current is not { Type: EventType.MouseDown, Button: 0 } press || !_pinAnchor.Contains(press.Mouse)) return;
        _sell.Ask((PickedItem.From(_bag, _pinned), Math.Max(1, _bag[_pinned].Quantity)));
        Unpin();
        press.Use();
    }

    Offer OfferSale(SlotView item)
    {
        var counted = item.Kind == ItemKind.Goods;
        var count = counted ? Quantity(Math.Clamp(item.Quantity, 1, ShopRules.MaxQuantity)) : 1;
        var price = Money.Format(SellPrice(item, count)) + Loc.T(" vàng");
        return new Offer(item, [Loc.T("Bán"), Loc.T("Đóng")], Choose) { Price = Loc.T("Bán được ") + price, Counted = counted };

        void Choose(int button)
        {
            if (button == 0) AskForSale(new(_pinned, item), count);
            Unpin();
        }
    }

    void AskForSale(PickedItem sold, int count)
    {
        var (item, gems) = (sold.Item, 0);
        foreach (var level in DetailOf(sold.Slot)?.Holes ?? [])
            if (level > GemLevel.Empty) gems++;
        _sale = new Sale(
            sold, count,
            Loc.T("Bán ") + ItemView.FullName(item) + (count >= 2 ? " ×" + count : "") + "?",
            Loc.T("Nhận ") + Money.Format(SellPrice(item, count)) + Loc.T(" vàng. Mua lại được trong ") + BuybackRules.KeepHours + Loc.T(" giờ."),
            gems > 0 ? gems + Loc.T(" viên ngọc phụ ma không tính vào giá, hết hạn mua lại là mất.") : "");
    }

    /// <summary>Drops the question when the item has gone.</summary>
    void CheckSale()
    {
        if (_sale is { } sale && !(sale.Sold.LiesIn(_bag) && _bag[sale.Sold.Slot].Quantity >= sale.Count)) _sale = null;
    }

    /// <inheritdoc/>
    public bool KeyEscape()
    {
        var open = _sale != null || _pin != Pin.None;
        _sale = null;
        Unpin();
        return open;
    }

    void DrawSaleQuestion(Rect window, Sale sale)
    {
        var height = sale.GemLoss.Length > 0 ? 150 : 124;
        var box = new Rect(window.Center.X - QuestionWidth / 2, window.Center.Y - height / 2f, QuestionWidth, height);
        PanelText.QuestionBox(box);
        var line = new Rect(box.X + 12, box.Y + 12, box.Width - 24, 24);
        PanelText.Label(line, sale.Title, PanelText.Question, ItemView.QualityColor(sale.Sold.Item));
        Gui.Label(line with { Y = box.Y + 40, Height = 20 }, sale.Price, PanelText.Answer);
        if (sale.GemLoss.Length > 0)
        {
            _gemLossStyle ??= new GuiStyle(PanelText.Answer) { WordWrap = true };
            PanelText.Label(line with { Y = box.Y + 62, Height = 44 }, sale.GemLoss, _gemLossStyle, GemWarning);
        }

        var button = new Rect(line.X, box.Bottom - 38, 120, 26);
        if (UiButton.Draw(button, Loc.T("Bán")))
        {
            _sell.Ask((sale.Sold, sale.Count));
            _sale = null;
        }

        if (UiButton.Draw(button with { X = line.Right - 120 }, Loc.T("Thôi"))) _sale = null;
        // Clicks beside the buttons do nothing, those beside the box put it away.
        Gui.HitArea(box);
        if (GuiShield.EatOutside(window)) _sale = null;
    }
}
