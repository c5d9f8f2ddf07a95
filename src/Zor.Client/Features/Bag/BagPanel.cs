/*
 * Shows the bag as a scrolling grid between a header of buttons and a footer with the money, and
 * turns clicks into wishes, callbacks or the item menu. Observe brings in a new bag and refreshes
 * what hangs on it; Draw then paints from that state. Clicks on buttons, locked slots and items in
 * deposit mode are kept in request fields until a Take method fetches them. Draw also stores the
 * height and the scroll position, which SlotRect, SlotAt and the touch menu use between draws.
 */
namespace Zor.Client;

/// <summary>
/// The bag on the right half of the character sheet. Slots beyond its capacity are shown locked, the next one for sale. It sends
/// nothing: actions go to the callbacks, wishes wait until the core takes them.
/// </summary>
public sealed partial class BagPanel
{
    /// <summary>
    /// Header, six rows and footer: 66 + 6 * 50 + 52 = 418.
    /// </summary>
    public const float Width = 344, NaturalHeight = HeaderHeight + VisibleRows * Pitch + FooterHeight;

    const int Columns = 6, VisibleRows = 6;
    const float SlotSize = 46, Pitch = 50, HeaderTop = 24, HeaderRow = 24, HeaderHeight = 66, FooterHeight = 52;
    const float ViewLeft = 8, ViewWidth = 328, ContentWidth = 316, GridLeft = 10, TextLeft = 18, TextRight = 314;

    static GuiStyle? _lockedStyle, _countStyle;
    /// <summary>
    /// Shared by all panels and filled on first use. The caption depends on nothing but the index,
    /// so it needn't be built again.
    /// </summary>
    static readonly string?[] LockedCaptions = new string?[BagRules.MaxSlots];
    static readonly Color MarkColor = new(1, 0.82f, 0.3f);

    SlotView[] _bag = [];
    string _goldText = "0", _gemsText = "0", _countText = "";
    /// <summary>
    /// The height of the last drawn area. Hit tests made before the first draw go by the natural
    /// height.
    /// </summary>
    float _height = NaturalHeight;
    Vector2 _scroll;
    Request _buy, _sort, _lock;
    Request<int> _vip;
    Request<PickedItem> _deposit;

    internal SlotDetails Details { get; } = new(false);

    public Action<int>? Equip { get; set; }
    public Action<int>? Drop { get; set; }
    public Action<int>? ShowOff { get; set; }
    public Action<int>? Use { get; set; }

    /// <summary>Bag slot, and the fragments that it should give.</summary>
    public Action<int, int>? Dismantle { get; set; }
    public Action<byte, bool>? RequestDetail { get; set; }

    /// <summary>Whether the loot filter would sell an item.</summary>
    public Func<SlotView, bool>? AutoSellMark { get; set; }
    public int VipLevel { get; set; }

    /// <summary>A click puts an item into the storage beside the bag.</summary>
    public bool DepositMode { get; set; }

    /// <summary>Empty for no button.</summary>
    public string? LockLabel { get; set; }

    /// <summary>The slot that the sheet drags, and the one that the pointer is over meanwhile; -1 for none.</summary>
    public int DragSlot { get; set; } = -1;
    public int DropSlot { get; set; } = -1;

    /// <summary>
    /// Never less than six rows, 300 high, even if the area given to Draw is lower.
    /// </summary>
    float ViewHeight => Math.Max(VisibleRows * Pitch, _height - HeaderHeight - FooterHeight);

    /// <summary>Takes the bag as the server told it last.</summary>
    public void Observe(SlotView[] bag)
    {
        // A bag is recognised by its array. Changes made inside the same array would go unnoticed
        // here, so a new state needs a new array.
        if (ReferenceEquals(bag, _bag)) return;
        // The order matters: CheckMenu and Details.Renew compare the new bag with the old one
        // still in _bag, while TellMenu reads the new one.
        CheckMenu(bag);
        Details.Renew(_bag, bag);
        _bag = bag;
        _countText = Loc.T("Túi đang chứa ") + bag.Count(slot => !slot.IsEmpty) + "/" + bag.Length;
        TellMenu();
    }

    public void ApplyGold(long gold) => _goldText = Money.Format(gold);
    public void ApplyGems(long gems) => _gemsText = Money.Format(gems);

    public void ApplyDetail(ItemDetailPacket detail)
    {
        // The amount on the dismantle button depends on the detail, so the open menu is rebuilt if
        // the detail is about its slot.
        if (Details.Apply(detail) && detail.Slot == _menuSlot) TellMenu();
    }

    public void Opened() => Details.Want();

    /// <summary>False when the item can't be used.</summary>
    public bool UseSlot(int index)
    {
        if (Use == null || !Holds(index) || !Usable(_bag[index])) return false;
        Use(index);
        return true;
    }

    public static bool Usable(SlotView slot) => slot is { Kind: ItemKind.Goods, Quantity: > 0 } && ItemStatsText.Goods(slot.Id)?.Use != null;
    /// <summary>
    /// At least two are needed, since a split takes some off and leaves at least one.
    /// </summary>
    public static bool CanSplit(SlotView slot) => slot is { IsEmpty: false, Kind: ItemKind.Goods, Quantity: > 1 };

    public bool TakeBuyRequest() => _buy.Take();
    public bool TakeSortRequest() => _sort.Take();
    public bool TakeLockRequest() => _lock.Take();

    /// <summary>1 storage, 2 shop, 3 blacksmith; 0 when none.</summary>
    public int TakeVipRequest() => _vip.Take(out var which) ? which : 0;

    /// <summary>Negative when none.</summary>
    public int TakeDeposit() => _deposit.Take(out var item) && item.LiesIn(_bag) ? item.Slot : -1;

    /// <summary>
    /// Stores the item along with its slot. TakeDeposit checks it against the bag of that later
    /// moment and gives -1 if it no longer lies there.
    /// </summary>
    public void Deposit(int slot)
    {
        CloseMenu();
        _deposit.Ask(PickedItem.From(_bag, slot));
    }

    /// <summary>The slot at a point of the panel, or -1. Locked ones are none, nor are those under the menu's box.</summary>
    public int SlotAt(Vector2 point, bool needItem)
    {
        // The view is tested first because cells that are scrolled out of sight still have a
        // rectangle outside it.
        if (!new Rect(ViewLeft, HeaderHeight, ViewWidth, ViewHeight).Contains(point) || TouchMenuRect.Contains(point)) return -1;
        // Stops at the capacity, which leaves out the locked cells. A point in the gap between two
        // cells, 4 wide, hits none.
        for (var i = 0; i < _bag.Length; i++)
            if (SlotRect(i).Contains(point)) return needItem && _bag[i].IsEmpty ? -1 : i;
        return -1;
    }

    public void Draw(Rect area)
    {
        // Set before anything is drawn, as the view, the footer and the touch menu are all laid
        // out from it.
        _height = area.Height;
        Details.Ask(_bag, RequestDetail);
        Gui.BeginGroup(area);
        DrawHeader();
        // The grid is drawn behind a shield that depends on whether the pointer is over the touch
        // menu. The menu itself comes last and so lies on top of grid and footer.
        GuiShield.Draw(Gui.PointerIn(TouchMenuRect), this, static bag => bag.DrawSlots());
        DrawFooter();
        DrawMenu();
        Gui.EndGroup();
    }

    /// <summary>
    /// The cast makes a negative index larger than any length, so -1, the value for no slot, is
    /// refused without a test of its own.
    /// </summary>
    bool Holds(int index) => (uint)index < (uint)_bag.Length && !_bag[index].IsEmpty;

    /// <summary>In the panel, as the grid is scrolled now.</summary>
    internal Rect SlotRect(int index) => CellRect(index).Moved(ViewLeft - _scroll.X, HeaderHeight - _scroll.Y);

    /// <summary>
    /// Measured in the scrolled content, not in the panel. Index 8 lies in column 2 of row 1, at x
    /// = 10 + 100 and y = 50.
    /// </summary>
    static Rect CellRect(int index) => new(GridLeft + Pitch * (index % Columns), Pitch * (index / Columns), SlotSize, SlotSize);

    void DrawHeader()
    {
        // Below the storage level a plain title takes the place of the storage button.
        if (VipLevel < VipPerks.StorageLevel) Gui.Label(new Rect(TextLeft, HeaderTop, 150, HeaderRow), Loc.T("Túi đồ"), CharacterPanel.HeaderStyle);
        else if (HeaderButton(18, 46, Loc.T("Kho"))) _vip.Ask(1);
        if (VipLevel >= VipPerks.PortableShopLevel)
        {
            if (HeaderButton(68, 46, Loc.T("Tiệm"))) _vip.Ask(2);
            // The level changes the label alone; the request is 3 either way.
            if (HeaderButton(118, 46, VipLevel >= VipPerks.PortableSmithLevel ? Loc.T("Rèn") : Loc.T("Sửa"))) _vip.Ask(3);
        }

        if (!string.IsNullOrEmpty(LockLabel) && HeaderButton(168, 64, LockLabel)) _lock.Ask();
        if (HeaderButton(236, 78, Loc.T("Sắp xếp"))) _sort.Ask();
    }

    bool HeaderButton(float x, float width, string label)
    {
        var clicked = UiButton.Plain(new Rect(x, HeaderTop, width, HeaderRow), label);
        // Closes the menu whichever header button was clicked, before the caller stores its wish.
        if (clicked) CloseMenu();
        return clicked;
    }

    void DrawSlots()
    {
        var (view, menu) = (new Rect(ViewLeft, HeaderHeight, ViewWidth, ViewHeight), TouchMenuRect);
        // Counts the locked slots too, so the scroll range stays the same when the capacity grows.
        const int Rows = (BagRules.MaxSlots + Columns - 1) / Columns;
        // Noted before the loop, because a click on a slot may open or close the menu while the
        // cells are being drawn.
        var claim = !MenuOpen;
        _scroll = TouchScroll.Begin(view, _scroll, new Rect(0, 0, ContentWidth, Rows * Pitch));
        // Draws just the rows in sight, cut ones included. Scrolled by 120 in a view of 300, it
        // starts at index 12 and ends before 54, or at the last slot if that comes sooner.
        var first = (int)(_scroll.Y / Pitch) * Columns;
        var end = Math.Min(BagRules.MaxSlots, ((int)((_scroll.Y + view.Height) / Pitch) + 1) * Columns);
        for (var i = first; i < end; i++)
        {
            var underMenu = menu.Overlaps(SlotRect(i));
            if (i >= _bag.Length) DrawLockedSlot(i, underMenu);
            else DrawSlot(i, underMenu);
        }

        TouchScroll.End(claim);
    }

    void DrawSlot(int index, bool underMenu)
    {
        var (cell, slot) = (CellRect(index), _bag[index]);
        // Under the touch menu a cell is drawn but not clickable. The drop target is highlighted
        // during a drag, and the dragged slot is faded.
        var clicked = ItemView.DrawCell(cell, slot, !underMenu, index == DropSlot && DragSlot >= 0, alpha: index == DragSlot ? 0.35f : 1);
        if (slot.IsEmpty) return;
        // The filter is asked while painting and not in other passes, as the mark has no effect
        // there.
        if (Gui.Painting && AutoSellMark?.Invoke(slot) == true) DrawSellMark(cell);
        if (!clicked) return;
        // Deposit mode comes first, so a click then puts the item away and opens no menu.
        // Otherwise a click on the slot of the open menu closes it.
        if (DepositMode) Deposit(index);
        else if (index == _menuSlot) CloseMenu();
        else OpenMenu(index);
    }

    /// <summary>Only the next one can be bought.</summary>
    void DrawLockedSlot(int index, bool underMenu)
    {
        _lockedStyle ??= new GuiStyle(UiSkin.Tinted) { FontSize = 13, Alignment = TextAnchor.MiddleCenter };
        // The price is looked up by the slot's number counted from one, hence the + 1.
        var caption = LockedCaptions[index] ??= "🔒\n" + BagRules.GemCost(index + 1) + " ◈";
        // The index equal to the length is the next slot for sale. Those after it show their price
        // but take no click.
        if (index > _bag.Length)
        {
            ItemView.DrawCell(CellRect(index), default, clickable: false, emptyLabel: caption);
            return;
        }

        var color = Gui.Color;
        Gui.Color = Color.White.WithAlpha(0.9f);
        // Under the touch menu a box replaces the button, so that a tap on the menu can't also buy
        // a slot.
        if (underMenu) Gui.Box(CellRect(index), caption, _lockedStyle);
        else if (Gui.Button(CellRect(index), caption, _lockedStyle)) _buy.Ask();
        Gui.Color = color;
    }

    /// <summary>A coin in the corner of what the loot filter would sell.</summary>
    public static void DrawSellMark(Rect cell)
    {
        // A cell of 46 gets a mark of 15, set 2 in from the top right corner.
        var size = MathF.Round(0.32f * cell.Width);
        var mark = new Rect(cell.Right - size - 2, cell.Y + 2, size, size);
        if (UiMoney.GoldIcon is { } coin) Gui.DrawSprite(mark, coin, Fit.Inside);
        else Gui.Fill(mark, MarkColor);
    }

    void DrawFooter()
    {
        _countStyle ??= CountStyle();
        var y = _height - FooterHeight + 6;
        // Gold and gems share the line: (314 - 18) / 2 = 148 for each.
        var half = (TextRight - TextLeft) / 2;
        UiMoney.Left(new Rect(TextLeft, y, half, 20), true, _goldText, 18);
        UiMoney.Right(new Rect(TextLeft + half, y, half, 20), false, _gemsText, 18);
        Gui.Label(new Rect(TextLeft, y + 22, TextRight - TextLeft, 20), _countText, _countStyle);

        static GuiStyle CountStyle()
        {
            var style = new GuiStyle(CharacterPanel.HeaderStyle) { Alignment = TextAnchor.MiddleRight };
            style.SetTextColor(UiInk.Dim);
            return style;
        }
    }
}
