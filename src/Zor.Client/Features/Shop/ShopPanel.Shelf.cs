/*
 * Lays out and draws the goods of the shop. FillShelf runs once per opened shop and finds the
 * filter buttons; ArrangeShelf then has ShopShelf filter and sort the entries and turns the result
 * into _cells and _titles, placed in the coordinates of the scrolled list. DrawShop only paints
 * that layout each frame, so a change of filter or of the character's class must run ArrangeShelf
 * again. Cells keep the index of their entry, which Toggle pins and OfferEntry later looks up.
 */
namespace Zor.Client;

/// <summary>The shelf: what the shop sells, under titles and narrowed by two rows of buttons.</summary>
public sealed partial class ShopPanel
{
    const float ChipHeight = 22, ChipGap = 2, TitleHeight = 18, UnfitAlpha = 0.4f;
    const int PriceFont = 12, ChipFont = 12, LeastChipFont = 9;

    static readonly Color ChipActive = new(0.45f, 0.75f, 1);

    static GuiStyle? _chip, _litChip, _price;

    /// <summary>A cell with its place on the shelf.</summary>
    readonly record struct ShelfCell(int Entry, SlotView Slot, Rect Place, string Price, bool InGems, bool Unfit);

    /// <summary>
    /// Stays in the order received, because _cells, _mounts and _pinned all refer to it by index.
    /// </summary>
    ShopEntry[] _entries = [];
    /// <summary>
    /// Null when there is no character, and then nothing is marked as unfit.
    /// </summary>
    Func<WeaponType, bool>? _canHold;
    Func<ItemDefinition, bool>? _canWear;
    /// <summary>
    /// From the index of the entry shown to the indices of the cards offered in its tooltip.
    /// </summary>
    Dictionary<int, int[]> _mounts = [];

    readonly List<ShelfCell> _cells = [];
    readonly List<(string Text, float Y)> _titles = [];
    float _shelfHeight;
    Vector2 _shopScroll;

    /// <summary>
    /// The first element is All, and each position matches the one in _groupLabels.
    /// </summary>
    ShelfGroup[] _groups = [];
    string[] _groupLabels = [], _qualities = [], _qualityLabels = [];
    /// <summary>
    /// Positions in _groups and _qualities; 0 filters nothing.
    /// </summary>
    int _group, _quality;

    static GuiStyle ChipStyle => _chip ??= Small(UiSkin.Get().Button);
    static GuiStyle LitChipStyle => _litChip ??= Small(UiSkin.Tinted);

    static GuiStyle Small(GuiStyle button) => new(button) { FontSize = ChipFont, Clip = true, WordWrap = false, Padding = new Border(2, 2, 1, 1) };

    /// <summary>A single choice needs no buttons.</summary>
    float ChipsHeight
    {
        get
        {
            // The first choice is always "all", so two elements mean a single real one and the row
            // is left out. One row takes 26 in height, two take 50.
            var rows = (_groups.Length > 2 ? 1 : 0) + (_qualities.Length > 2 ? 1 : 0);
            return rows == 0 ? 0 : rows * (ChipHeight + ChipGap) + ChipGap;
        }
    }

    void FillShelf()
    {
        var (groups, qualities) = ShopShelf.Available(_entries);
        _groups = [ShelfGroup.All, .. groups];
        _qualities = ["", .. qualities];
        _groupLabels = [.. _groups.Select(GroupName)];
        _qualityLabels = [.. _qualities.Select(QualityName)];
        (_group, _quality) = (0, 0);
        // Comes after the filters are reset, since positions from the previous shop could lie
        // beyond the new arrays.
        ArrangeShelf();
    }

    void ArrangeShelf()
    {
        // Every rearrangement goes back to the top; ClassChanged saves the scroll position and
        // restores it afterwards.
        _shopScroll = default;
        var shelf = ShopShelf.Build(_entries, _groups[_group], _qualities[_quality], _canHold, _canWear);
        // Must precede the loop, because PriceLabel looks into _mounts.
        _mounts = MountCards.Group(_entries, shelf);
        _cells.Clear();
        _titles.Clear();
        var grid = new ItemGrid(Column);
        var (column, y) = (0, 0f);
        for (var i = 0; i < shelf.Count; i++)
        {
            // Gives one title per section only because the shelf is sorted by section first.
            if (i == 0 || shelf[i].Section != shelf[i - 1].Section)
            {
                // Closes a row that is only partly filled. A full row has already moved y on and
                // set column to 0, so it isn't counted twice.
                if (column > 0) y += ItemGrid.LabelledRow;
                _titles.Add((shelf[i].SectionTitle, y));
                (column, y) = (0, y + TitleHeight);
            }

            var entry = _entries[shelf[i].Entry];
            _cells.Add(new(shelf[i].Entry, ToSlot(entry), grid.Cell(column, y), PriceLabel(shelf[i].Entry), entry.Currency == ShopCurrency.Gems, shelf[i].Unfit));
            if (++column == grid.Columns) (column, y) = (0, y + ItemGrid.LabelledRow);
        }

        // A last row that isn't full still needs its height.
        _shelfHeight = column > 0 ? y + ItemGrid.LabelledRow : y;
    }

    void DrawShop(Rect area)
    {
        // Drawn before the list, so that a filter clicked now has already rebuilt the cells and
        // reset the scroll.
        DrawChips(area);
        area = Rect.FromEdges(area.X, area.Y + ChipsHeight, area.Right, area.Bottom);
        // Said only when the filters hide everything, not when the shop has no goods.
        if (_cells.Count == 0 && _entries.Length > 0)
        {
            Gui.Label(new Rect(area.X, area.Y + 4, area.Width, 20), Loc.T("Không có món nào khớp bộ lọc."), PanelText.Dim);
            return;
        }

        var width = new ItemGrid(area.Width).Width;
        _shopScroll = TouchScroll.Begin(area, _shopScroll, new Rect(0, 0, width, _shelfHeight));
        foreach (var (text, y) in _titles) Gui.Label(new Rect(0, y, width, TitleHeight), text, PanelText.Header);
        foreach (var cell in _cells)
            if (cell.Place.Y < _shopScroll.Y + area.Height && cell.Place.Y + ItemGrid.LabelledRow > _shopScroll.Y) DrawCell(cell, area);
        TouchScroll.End(true);
    }

    void DrawCell(in ShelfCell cell, Rect view)
    {
        // An unfit item is only faded; a click pins it like any other, and WarningOf then adds the
        // warning.
        if (ItemView.DrawCell(cell.Place, cell.Slot, selected: IsPinned(Pin.Shop, cell.Entry), alpha: cell.Unfit ? UnfitAlpha : 1))
            Toggle(Pin.Shop, cell.Entry, ItemGrid.Outside(cell.Place, view, _shopScroll), "1");
        DrawPriceUnder(cell.Place, cell.Price, cell.InGems ? GemInk : UiInk.Gold);
    }

    static Color GemInk => UiInk.OnPaper(new Color(0.55f, 0.95f, 0.75f));

    /// <summary>No wider than its cell, so that the list doesn't cut it.</summary>
    static void DrawPriceUnder(Rect cell, string price, Color ink)
    {
        if (!Gui.Painting) return;
        _price ??= PanelText.Make(PriceFont, Color.White, TextAnchor.UpperCenter);
        // The style is shared by all prices, so the size must be fitted again before each label;
        // it goes from 12 down to 10 at the least.
        UiButton.FitText(_price, price, PriceFont, PriceFont - 2, cell.Width);
        PanelText.Label(new Rect(cell.X - 2, cell.Bottom + 1, cell.Width + 4, 16), price, _price, ink);
    }

    void DrawChips(Rect area)
    {
        var (group, quality, row) = (_group, _quality, area with { Height = ChipHeight });
        if (_groups.Length > 2)
        {
            group = ChipRow(row, _groupLabels, group);
            row.Y += ChipHeight + ChipGap;
        }

        if (_qualities.Length > 2) quality = ChipRow(row, _qualityLabels, quality);
        // Without a change the layout is kept, so a click on the lit button doesn't scroll the
        // list back.
        if ((group, quality) == (_group, _quality)) return;
        (_group, _quality) = (group, quality);
        ArrangeShelf();
    }

    static int ChipRow(Rect row, string[] labels, int lit)
    {
        // Four labels in a row 292 wide get 73 each, of which 2 are the gap. A click returns at
        // once, skipping the buttons after it for that pass.
        var width = row.Width / labels.Length;
        for (var i = 0; i < labels.Length; i++)
            if (Chip(new Rect(row.X + width * i, row.Y, width - 2, row.Height), labels[i], i == lit)) return i;
        return lit;
    }

    string PriceLabel(int index)
    {
        var entry = _entries[index];
        // Materials differ by entry, so only the number is shown here and the tooltip names them.
        if (entry.Currency == ShopCurrency.Material) return "×" + entry.Price;
        if (_mounts.ContainsKey(index)) return Loc.T("từ ") + Money.Format(entry.Price);
        return Money.Format(entry.Price) + (entry.Currency == ShopCurrency.Gems ? Loc.T(" ngọc") : "");
    }

    static string GroupName(ShelfGroup group) => group switch
    {
        ShelfGroup.Weapon => Loc.T("Vũ khí"),
        ShelfGroup.Armour => Loc.T("Giáp"),
        ShelfGroup.Jewelry => Loc.T("Trang sức"),
        ShelfGroup.Goods => Loc.T("Vật phẩm"),
        _ => Loc.T("Tất cả"),
    };

    /// <summary>
    /// A key without a translation is shown as it stands.
    /// </summary>
    static string QualityName(string key) => key switch
    {
        "" => Loc.T("Tất cả"),
        "PhoThong" => Loc.T("Phổ Thông"),
        "UuTu" => Loc.T("Ưu Tú"),
        "TinhXao" => Loc.T("Tinh Xảo"),
        "SuThi" => Loc.T("Sử Thi"),
        "TruyenThuyet" => Loc.T("Truyền Thuyết"),
        _ => key,
    };
}
