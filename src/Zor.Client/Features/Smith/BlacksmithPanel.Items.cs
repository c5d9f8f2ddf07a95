namespace Zor.Client;

/// <summary>The list of the player's items, and placing one of them.</summary>
public sealed partial class BlacksmithPanel
{
    const float Cell = 52, CellHeight = 41.6f, Gap = 8, BarRoom = 20, MenuWidth = 104, MenuHeight = 34;

    /// <summary>Cells are known by a number: the bag's slots, the worn ones from here on, and the two places.</summary>
    const int WornKey = 1000, ItemPlace = 2000, StonePlace = 2001, MenuTooltipKey = 3000;

    Vector2 _listScroll;
    float _listHeight;

    /// <summary>The cell clicked last, and whether its tooltip stays.</summary>
    int _focus = -1;
    bool _focusPinned;

    /// <summary>The cell with the open menu, in the list and among the places; -1 and 0 for none.</summary>
    int _listMenu = -1, _placeMenu;
    Rect _listMenuRect, _listMenuCell;
    string[]? _putActions;
    Action<int>? _put;

    SlotView Placed => ItemAt(_slotWorn ? WornKey + _slot : _slot);

    SlotView ItemAt(int key)
    {
        var (slots, index) = key >= WornKey ? (_worn, key - WornKey) : (_bag, key);
        return (uint)index < (uint)slots.Length ? slots[index] : default;
    }

    int PlacedKey => _slot < 0 ? -1 : _slotWorn ? WornKey + _slot : _slot;

    void DrawItems(Rect area)
    {
        _listHeight = area.Height;
        var width = area.Width - BarRoom;
        var columns = Math.Max(1, (int)(width / (Cell + Gap)));
        var wornHeight = RowsOf(_worn, columns) * (CellHeight + Gap);
        var content = new Rect(0, 0, width, wornHeight + 28 + RowsOf(_bag, columns) * (CellHeight + Gap));
        _listScroll = TouchScroll.Begin(area, _listScroll, content);
        CloseMissedMenu();
        // Input goes to the menu first, but it is painted over the cells.
        if (!Gui.Painting) DrawListMenu();
        DrawCells(_worn, WornKey, 0, columns, content);
        Gui.Label(new Rect(0, wornHeight + 4, width, 20), Loc.T("Túi"), PanelText.Dim);
        DrawCells(_bag, 0, wornHeight + 28, columns, content);
        if (Gui.Painting) DrawListMenu();
        TouchScroll.End(true);
    }

    static int RowsOf(SlotView[] slots, int columns) => (slots.Length + columns - 1) / columns;

    void DrawCells(SlotView[] slots, int firstKey, float top, int columns, Rect content)
    {
        for (var i = 0; i < slots.Length; i++)
        {
            var (row, column) = Math.DivRem(i, columns);
            var (cell, key) = (new Rect(column * (Cell + Gap), top + row * (CellHeight + Gap), Cell, CellHeight), firstKey + i);
            if (slots[i].IsEmpty)
            {
                ItemView.DrawEmpty(cell);
                continue;
            }

            if (slots[i].IsEquipment)
            {
                if (ItemView.DrawCell(cell, slots[i], selected: key == PlacedKey || key == _focus, repeats: true)) ClickEquipment(key, cell, content);
            }
            else
            {
                var usable = _mode == Mode.Enchant && StoneOf(slots[i].Id) != null;
                if (ItemView.DrawCell(cell, slots[i], usable, usable && slots[i].Id == _stone, alpha: usable ? 1 : 0.7f, repeats: true)) ClickStone(key, cell, content);
            }

            ShowTooltip(key, cell, slots[i]);
        }
    }

    void ClickEquipment(int key, Rect cell, Rect content)
    {
        if (_mode == Mode.Enchant)
        {
            if (ClickSeries.IsDouble) PutEquipment(key);
            else ToggleListMenu(key, cell, content);
            (_focus, _focusPinned) = (key, false);
            return;
        }

        if (key != PlacedKey) PutEquipment(key);
        // A touch screen has no hovering: a second tap shows the tooltip.
        _focusPinned = !ItemInfoPopup.HoverOpens && key == PlacedKey && key == _focus && !_focusPinned;
        _focus = key;
    }

    void ClickStone(int key, Rect cell, Rect content)
    {
        if (ClickSeries.IsDouble) PutStone(ItemAt(key).Id);
        else ToggleListMenu(key, cell, content);
    }

    // The menu of a cell of the list has a single button.

    void ToggleListMenu(int key, Rect cell, Rect content)
    {
        if (_listMenu == key)
        {
            _listMenu = -1;
            return;
        }

        // On the side that can be seen.
        var below = cell.Bottom + 2 + MenuHeight <= _listScroll.Y + _listHeight;
        (_listMenu, _listMenuCell) = (key, cell);
        _listMenuRect = new Rect(
            Math.Clamp(cell.Center.X - MenuWidth / 2, 0, content.Width - MenuWidth), below ? cell.Bottom + 2 : cell.Y - MenuHeight - 2, MenuWidth, MenuHeight);
    }

    /// <summary>A press elsewhere closes the menu.</summary>
    void CloseMissedMenu()
    {
        if (_listMenu < 0 || Gui.Current is not { Type: EventType.MouseDown } press || _listMenuCell.Contains(press.Mouse)) return;
        if (!ItemInfoPopup.HoverOpens || !_listMenuRect.Contains(press.Mouse)) _listMenu = -1;
    }

    void DrawListMenu()
    {
        if (_listMenu < 0 || !ItemInfoPopup.HoverOpens) return;
        if (DrawMenu(_listMenuRect, Loc.T("Đặt vào")) && !Busy) PutFromListMenu();
    }

    static bool DrawMenu(Rect rect, string label)
    {
        UiSkin.DrawSlot(rect);
        var clicked = UiButton.Exact(rect.Grown(-4), label);
        Gui.HitArea(rect);
        return clicked;
    }

    void PutFromListMenu()
    {
        var key = _listMenu;
        _listMenu = -1;
        var item = ItemAt(key);
        if (item.IsEquipment)
        {
            PutEquipment(key);
            (_focus, _focusPinned) = (key, false);
        }
        else if (StoneOf(item.Id) != null) PutStone(item.Id);
    }

    void ShowTooltip(int key, Rect cell, SlotView slot)
    {
        if (ItemInfoPopup.HoverOpens)
        {
            // A menu needs the room under its cell, and the cells that it covers are not meant.
            var inMenu = _listMenu >= 0 && Gui.PointerIn(_listMenuRect);
            if (ItemInfoPopup.Hovering(cell) && key != _listMenu && !inMenu && _removing < 0) ItemInfoPopup.Show(cell, slot, DetailOf(key));
        }
        else if (key == _listMenu)
        {
            _putActions ??= [Loc.T("Đặt vào"), Loc.T("Đóng")];
            ItemInfoPopup.ShowPinned(cell, MenuTooltipKey + key, slot, DetailOf(key), _putActions, _put ??= Put);
        }
        else if (_focusPinned && key == _focus) ItemInfoPopup.Show(cell, slot, DetailOf(key));

        void Put(int button)
        {
            if (button == 0 && !Busy && _listMenu >= 0) PutFromListMenu();
            else _listMenu = -1;
        }
    }

    ItemDetailPacket? DetailOf(int key) =>
        _details != null && _details(key >= WornKey ? key - WornKey : key, key >= WornKey, out var detail) ? detail : null;

    // Placing and taking out.

    void PutEquipment(int key)
    {
        if (Busy) return;
        StopAuto();
        TakeOutItem();
        CloseMenus();
        (_slotWorn, _slot) = (key >= WornKey, key >= WornKey ? key - WornKey : key);
        AskQuote();
    }

    void PutStone(ushort id)
    {
        if (Busy) return;
        (_stone, _plan) = (id, null);
        CloseMenus();
        // A gem looks for a hole of its own unless an empty one is chosen.
        if (StoneOf(id) is { Drill: false } && _quote is { } quote && _hole >= 0 && quote.Holes[_hole].Level != GemLevel.Empty) _hole = -1;
    }

    void TakeOutItem()
    {
        (_slot, _slotWorn, _hole, _removing) = (-1, false, -1, -1);
        (_quote, _plan) = (null, null);
        _work.Answered();
    }

    void CloseMenus() => (_listMenu, _placeMenu) = (-1, 0);

    /// <summary>The cell of the placed item with its name under it.</summary>
    void DrawPlacedItem(Rect cell, Rect caption)
    {
        if (_slot < 0)
        {
            DrawEmptyPlace(cell, caption, Loc.T("Trang bị"));
            return;
        }

        var item = Placed;
        if (_placeMenu != ItemPlace) DrawName(caption, item);
        if (!DrawPlace(cell, item, ItemPlace)) return;
        StopAuto();
        TakeOutItem();
    }

    static void DrawEmptyPlace(Rect cell, Rect caption, string text)
    {
        ItemView.DrawEmpty(cell);
        Gui.Label(caption, text, PanelText.Caption);
    }

    static void DrawName(Rect caption, SlotView item) =>
        PanelText.Label(caption, ItemView.FullName(item), PanelText.Tinted, UiInk.OnPaper(ItemView.QualityColor(item)));

    /// <summary>A click opens the menu under the cell.</summary>
    /// <returns>Whether the thing is taken out: by that menu or a double click.</returns>
    bool DrawPlace(Rect cell, SlotView item, int key)
    {
        var takeOut = false;
        if (_placeMenu == key)
        {
            takeOut = DrawMenu(new Rect(cell.Center.X - MenuWidth / 2, cell.Bottom + 2, MenuWidth, MenuHeight), Loc.T("Tháo ra"));
        }

        if (ItemView.DrawCell(cell, item, repeats: true))
        {
            takeOut |= ClickSeries.IsDouble;
            _placeMenu = _placeMenu == key ? 0 : key;
        }

        if (!takeOut || Busy) return false;
        CloseMenus();
        return true;
    }

    BlacksmithStone? StoneOf(ushort id)
    {
        foreach (var stone in _stones)
            if (stone.ItemId == id && id != 0) return stone;
        return null;
    }
}
