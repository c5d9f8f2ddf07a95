using System.Globalization;

namespace Zor.Client;

/// <summary>
/// The window of a shop: its goods or what can be bought back on the left, the player's bag on the right. A click pins an item's
/// tooltip, which has the price and the buttons. A counter that takes materials for equipment is a shop as well.
/// </summary>
public sealed partial class ShopPanel : IServicePanel
{
    const float Width = 620, Height = 404, Pad = 12, Column = 292, ListHeight = 300, Top = 40, Row = 22;

    /// <summary>Where the cell lies whose tooltip is pinned.</summary>
    enum Pin { None, Shop, Bag, Buyback }

    static readonly Color ShortTint = new(1, 0.5f, 0.5f);
    static GuiStyle? _priceStyle;

    /// <summary>What a pinned tooltip says and does besides describing the item.</summary>
    /// <param name="Choose">Hears which button was clicked.</param>
    sealed record Offer(SlotView Item, string[] Actions, Action<int> Choose)
    {
        public int Disabled { get; init; } = -1;
        public string Price { get; init; } = "";

        /// <summary>The player can't pay.</summary>
        public bool TooDear { get; init; }

        /// <summary>The player says how many.</summary>
        public bool Counted { get; init; }
        public bool Compare { get; init; } = true;
        public string? Warning { get; init; }
        public ItemDetailPacket? Detail { get; init; }
    }

    string _seller = "";

    readonly Wording<(string Seller, bool Exchange)> _title = new(told => told.Seller + (told.Exchange ? Loc.T(" — Đổi đồ") : Loc.T(" — Mua bán")));
    readonly Wording<(long Gold, long Gems)> _purse =
        new(told => Loc.T("Vàng: ") + Money.Format(told.Gold) + Loc.T("     Ngọc: ") + Money.Format(told.Gems));

    SlotView[] _bag = [];
    long _gold, _gems;
    ItemDetailLookup? _details;
    bool _detailsWanted;

    Pin _pin;

    /// <summary>The row of the shop, the bag's slot or the number of the item sold.</summary>
    int _pinned;
    Rect _pinAnchor;
    string _quantity = "1";

    /// <summary>Made anew when something that it tells of has changed.</summary>
    Offer? _offer;
    Action<int>? _choose;
    Action<Rect>? _drawPrice;

    public string Name => Loc.T("cửa hàng");
    public bool Visible { get; private set; }
    public Keeper? Keeper { get; set; }

    public Rect Bounds => UiFrame.Centred(Width, Height);

    /// <param name="canHold">Whether the player's character can use a weapon; none when there is no character.</param>
    public void Open(ShopContentsPacket contents, string? npcName, Func<WeaponType, bool>? canHold, Func<ItemDefinition, bool>? canWear)
    {
        Unpin();
        (_entries, _canHold, _canWear) = (contents.Entries ?? [], canHold, canWear);
        _exchange = _entries is [{ Currency: ShopCurrency.Material }, ..];
        _seller = npcName ?? "";
        FillShelf();
        SetBuyback([]);
        (_buybackTab, _sale, _quantity) = (false, null, "1");
        (_detailsWanted, Visible) = (true, true);
    }

    /// <summary>Other things fit the character now; the shelf stays where it is.</summary>
    public void ClassChanged()
    {
        if (!Visible) return;
        var scroll = _shopScroll;
        ArrangeShelf();
        (_shopScroll, _offer) = (scroll, null);
    }

    /// <summary>Called every frame while a service's window is open.</summary>
    public void Bind(SlotView[]? bag, long gold, long gems, ItemDetailLookup? details, Action<byte, bool>? requestDetail)
    {
        bag ??= [];
        _details = details;
        if (bag != _bag || gold != _gold || gems != _gems)
        {
            // A second click must not sell what took the item's place.
            if (_pin == Pin.Bag && !PickedItem.From(_bag, _pinned).LiesIn(bag)) Unpin();
            (_bag, _gold, _gems, _offer) = (bag, gold, gems, null);
        }

        if (!_detailsWanted || requestDetail == null) return;
        _detailsWanted = false;
        for (var i = 0; i < bag.Length; i++)
            if (bag[i].IsEquipment) requestDetail((byte)i, false);
    }

    /// <summary>While open, the details are asked for again.</summary>
    public void InventoryChanged() => _detailsWanted |= Visible;

    public void Close()
    {
        (Visible, Keeper, _sale) = (false, null, null);
        Unpin();
        _buy.Drop();
        _sell.Drop();
        _buyBack.Drop();
    }

    public bool ContainsMouse(Vector2 mouse) => Visible && Bounds.Contains(mouse);

    public void Draw()
    {
        if (!Visible) return;
        var box = Bounds;
        UiFrame.Paint(box, _title.For((_seller, _exchange)), 18);
        CheckSale();
        SellAtOnce();
        GuiShield.Draw(_sale != null || _pin != Pin.None, this, static panel => panel.DrawBody(panel.Bounds));
        if (_sale != null)
        {
            DrawSaleQuestion(box, _sale);
            return;
        }

        ShowOffer();
        // A click beside the tooltip puts it away and does nothing else.
        if (_pin != Pin.None && GuiShield.EatOutside(box)) Unpin();
    }

    void DrawBody(Rect box)
    {
        if (UiFrame.Close(box))
        {
            Close();
            return;
        }

        var (x, right, y) = (box.X + Pad, box.X + 2 * Pad + Column, box.Y + Top);
        DrawTabs(x, y);
        Gui.Label(new Rect(right, y, Column, 20), Loc.T("Túi của bạn — bấm đúp để bán nhanh"), PanelText.Dim);
        y += Row;
        var list = new Rect(x, y, Column, ListHeight);
        if (_buybackTab) DrawBuyback(list);
        else DrawShop(list);
        DrawBag(list with { X = right });
        Gui.Label(new Rect(x, y + ListHeight + 8, Width - 2 * Pad, Row), _exchange ? _materials.For(_bag) : _purse.For((_gold, _gems)));
    }

    void DrawTabs(float x, float y)
    {
        if (Chip(new Rect(x, y, 92, 20), Loc.T("Hàng bán"), !_buybackTab) && _buybackTab) Turn(false);
        if (Chip(new Rect(x + 96, y, 112, 20), _buybackLabel.For(BuybackCount()), _buybackTab) && !_buybackTab) Turn(true);

        void Turn(bool buyback)
        {
            _buybackTab = buyback;
            Unpin();
        }
    }

    /// <summary>A click on a cell pins its tooltip, a second one puts it away.</summary>
    void Toggle(Pin pin, int what, Rect anchor, string quantity)
    {
        var again = _pin == pin && _pinned == what;
        Unpin();
        if (!again) (_pin, _pinned, _pinAnchor, _quantity, _pinnedBy) = (pin, what, anchor, quantity, ClickSeries.Owner);
    }

    void Unpin() => (_pin, _pinned, _offer) = (Pin.None, -1, null);

    bool IsPinned(Pin pin, int what) => _pin == pin && _pinned == what;

    void ShowOffer()
    {
        if (_pin == Pin.Buyback) WatchBuyback();
        if (_pin == Pin.None) return;
        _offer ??= _pin switch
        {
            Pin.Shop => OfferEntry(_entries[_pinned]),
            Pin.Bag => OfferSale(_bag[_pinned]),
            _ => OfferBuyback(_sold[FindBuyback(_pinned)]),
        };
        var detail = _pin == Pin.Bag ? DetailOf(_pinned) : _offer.Detail;
        ItemInfoPopup.ShowPinned(
            _pinAnchor, _pinned + 1000 * ((int)_pin - 1), _offer.Item, detail, _offer.Actions, _choose ??= button => _offer?.Choose(button),
            disabled: _offer.Disabled, extra: _drawPrice ??= DrawPrice, compare: _offer.Compare, warning: _offer.Warning);
    }

    static GuiStyle PriceStyle => _priceStyle ??= new GuiStyle(UiSkin.Get().Label) { WordWrap = true, Alignment = TextAnchor.MiddleLeft };

    /// <summary>The tooltip's row with the price, and with the quantity where there is a choice.</summary>
    void DrawPrice(Rect row)
    {
        if (_offer is not { } offer) return;
        var tint = Gui.Color;
        if (offer.TooDear) Gui.Color = ShortTint;
        // One line or two, about the middle of the field.
        Gui.Label(new Rect(row.X, row.Y - 5, row.Width - (offer.Counted ? 104 : 0), row.Height), offer.Price, PriceStyle);
        Gui.Color = tint;
        if (!offer.Counted) return;
        Gui.Label(new Rect(row.Right - 100, row.Y + 7, 40, 22), Loc.T("SL"), PanelText.AnswerRight);
        var typed = UiInput.Digits(new Rect(row.Right - 56, row.Y + 2, 56, 24), _quantity, 3);
        if (typed != _quantity) (_quantity, _offer) = (typed, null);
    }

    /// <summary>What was typed; one piece when that is no number.</summary>
    int Quantity(int most) =>
        int.TryParse(_quantity, NumberStyles.Integer, CultureInfo.InvariantCulture, out var typed) ? Math.Clamp(typed, 1, most) : 1;

    ItemDetailPacket? DetailOf(int slot) => _details != null && _details(slot, false, out var detail) ? detail : null;

    /// <summary>A small button that stays lit while it is chosen.</summary>
    static bool Chip(Rect rect, string label, bool lit)
    {
        var (tint, style) = (Gui.Color, lit ? LitChipStyle : ChipStyle);
        if (lit) Gui.Color = ChipActive;
        if (Gui.Painting) UiButton.FitText(style, label, ChipFont, LeastChipFont, rect.Width - 4);
        var clicked = Gui.Button(rect, label, style);
        Gui.Color = tint;
        return clicked;
    }
}
