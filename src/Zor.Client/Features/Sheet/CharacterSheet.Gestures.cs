namespace Zor.Client;

public sealed partial class CharacterSheet
{
    const float DragThreshold = 6, GhostSize = 54;
    const double LongPressSeconds = 0.35;

    /// <summary>A bag item that is moved up or down sooner than this scrolls the grid.</summary>
    const double ScrollSeconds = 0.15;

    static readonly Color Veil = new(0, 0, 0, 0.6f), Paper = new(0.890f, 0.792f, 0.643f), DangerTint = new(0.95f, 0.45f, 0.4f);
    static readonly Cell None = new(false, new(-1, default));

    /// <summary>A slot of the bag or of the ring with what lies there; a negative one is none.</summary>
    readonly record struct Cell(bool InBag, PickedItem Picked)
    {
        public int Slot => Picked.Slot;
        public bool Exists => Slot >= 0;
    }

    Cell _pressed = None, _dragged = None, _lastClicked = None;
    Vector2 _pressedAt;
    double _pressedTime;

    /// <summary>What is about to be thrown out of the bag, after a question.</summary>
    PickedItem _thrown;

    bool Throwing => !_thrown.Item.IsEmpty;

    SlotView[] SlotsOf(Cell cell) => cell.InBag ? _bagSlots : _wornSlots;

    Cell CellAt(Vector2 point, bool needItem)
    {
        if (!_showNumbers && RightHalf.Contains(point)) return new(true, PickedItem.From(_bagSlots, _bag.SlotAt(point - RightHalf.Position, needItem)));
        return LeftHalf.Contains(point) ? new(false, PickedItem.From(_wornSlots, _character.SlotAt(point, needItem))) : None;
    }

    Rect PlaceOf(Cell cell) => cell.InBag ? _bag.SlotRect(cell.Slot).Moved(RightHalf.X, RightHalf.Y) : _character.SlotRect(cell.Slot);

    /// <summary>Looks at each event before the cells do.</summary>
    void HandleGestures()
    {
        if (Gui.Current is not { } e) return;
        if (_pressed.Exists && !_pressed.Picked.LiesIn(SlotsOf(_pressed))) EndDrag();
        switch (e.Type)
        {
            case EventType.MouseDown when e.Button == 0: Press(e); break;
            case EventType.MouseDrag when _pressed.Exists && !_dragged.Exists && !TouchInput.Wanted: MaybeDrag(e.Mouse); break;
        }

        if (TouchInput.Wanted && _pressed.Exists && !_dragged.Exists && Clock.Unscaled - _pressedTime >= LongPressSeconds && !TouchScroll.Swiping) BeginDrag();
        if (e is { RawType: EventType.MouseUp, Button: 0 })
        {
            if (_dragged.Exists)
            {
                Gui.HotControl = 0;
                Drop(_dragged, e.Mouse);
                e.Use();
            }

            EndDrag();
        }

        var over = _dragged.Exists ? CellAt(e.Mouse, false) : None;
        (_bag.DragSlot, _character.DragSlot) = (_dragged.InBag ? _dragged.Slot : -1, _dragged.InBag ? -1 : _dragged.Slot);
        (_bag.DropSlot, _character.DropSlot) = (over.InBag ? over.Slot : -1, over.InBag ? -1 : over.Slot);
    }

    void Press(GuiEvent e)
    {
        var cell = CellAt(e.Mouse, true);
        // The menu that the first tap has opened covers a part of its cell.
        if (!cell.Exists && TouchInput.Wanted && MenuOpen && ClickSeries.GoesOn) cell = _lastClicked;
        // Where the first of some quick clicks has closed something over the bag, the others aren't meant for it.
        if (cell.Exists && !ClickSeries.Take(HashCode.Combine(cell.InBag, cell.Slot), Gui.ToScreen(PlaceOf(cell)))) cell = None;
        (_pressed, _pressedAt, _pressedTime, _dragged) = (cell, e.Mouse, Clock.Unscaled, None);
        var again = cell.Exists && cell == _lastClicked && ClickSeries.GoesOn;
        _lastClicked = again ? None : cell;
        if (!again) return;
        _pressed = None;
        CloseMenus();
        Gui.HotControl = 0;
        e.Use();
        if (!cell.InBag) _character.Unequip?.Invoke(cell.Slot);
        // The first click has sent the item to the storage.
        else if (_bag.DepositMode) return;
        else if (cell.Picked.Item.IsEquipment) _bag.Equip?.Invoke(cell.Slot);
        else _bag.UseSlot(cell.Slot);
    }

    void MaybeDrag(Vector2 mouse)
    {
        var way = mouse - _pressedAt;
        if (way.LengthSquared() < DragThreshold * DragThreshold) return;
        if (_pressed.InBag && Math.Abs(way.Y) > 1.2f * Math.Abs(way.X) && Clock.Unscaled - _pressedTime < ScrollSeconds) _pressed = None;
        else BeginDrag();
    }

    void BeginDrag()
    {
        _dragged = _pressed;
        CloseMenus();
        TouchScroll.Cancel();
    }

    /// <summary>Lets go of what is held. While the window isn't drawn, as without a line to the server, it doesn't hear of the release.</summary>
    public void EndDrag()
    {
        (_pressed, _dragged) = (None, None);
        TouchScroll.Resume();
    }

    void Drop(Cell from, Vector2 mouse)
    {
        var (item, to) = (from.Picked.Item, CellAt(mouse, false));
        // The pointer is measured from the content's corner, which lies below the window's.
        var window = new Rect(0, -UiWindow.ContentTop, _window.Width, _window.Rect.Height / _window.Scale);
        if (!window.Contains(mouse))
        {
            var storage = window with { X = window.Right, Width = StoragePanel.DockGap + StoragePanel.DockWidth };
            if (!from.InBag) return;
            if (_bag.DepositMode && storage.Contains(mouse)) _bag.Deposit(from.Slot);
            else _thrown = from.Picked;
        }
        else if (!from.InBag)
        {
            if (!_showNumbers && RightHalf.Contains(mouse)) _character.Unequip?.Invoke(from.Slot);
        }
        else if (!to.Exists || to == from) return;
        else if (to.InBag) _swap.Ask((from.Picked, to.Slot));
        else if (CharacterPanel.Accepts(to.Slot, item)) _bag.Equip?.Invoke(from.Slot);
        else _notice?.Invoke(ItemView.FullName(item) + Loc.T(" không vào được ô ") + CharacterPanel.SlotName(to.Slot) + Loc.T("."));
    }

    /// <summary>The dragged item at the pointer, also outside the window.</summary>
    void DrawGhost()
    {
        if (!Gui.Painting || !_dragged.Exists) return;
        var size = new Vector2(GhostSize * _window.Scale);
        ItemView.DrawCell(new Rect(Gui.Current!.Mouse - size / 2, size), _dragged.Picked.Item, clickable: false, alpha: 0.85f);
    }

    /// <inheritdoc/>
    public bool KeyEscape()
    {
        var open = Throwing || MenuOpen;
        _thrown = default;
        CloseMenus();
        return open;
    }

    void DrawDropQuestion()
    {
        if (!_thrown.LiesIn(_bagSlots)) _thrown = default;
        if (!Throwing) return;
        var item = _bagSlots[_thrown.Slot];
        // The whole paper, inside its edges.
        UiShape.Rounded(new Rect(4, 16, _window.Width - 8, _window.Height - 2), Veil);
        var box = new Rect((_window.Width - 320) / 2, (_window.Height - 116) / 2, 320, 116);
        UiShape.Rounded(box, Paper);
        Gui.Box(box);
        var x = box.X + 12;
        Gui.Label(new Rect(x, box.Y + 10, 296, 22), Loc.T("Bỏ ") + ItemView.FullName(item) + (item.Quantity > 1 ? " ×" + item.Quantity : "") + "?");
        Gui.Label(new Rect(x, box.Y + 34, 296, 40), Loc.T("Món này sẽ mất hẳn, không lấy lại được."));
        var tint = Gui.Color;
        Gui.Color = DangerTint;
        var drop = UiButton.Draw(new Rect(x, box.Y + 82, 144, 24), Loc.T("Bỏ hẳn"));
        Gui.Color = tint;
        var keep = UiButton.Draw(new Rect(x + 152, box.Y + 82, 144, 24), Loc.T("Thôi"));
        if (!drop && !keep) return;
        var slot = _thrown.Slot;
        _thrown = default;
        if (drop) _bag.Drop?.Invoke(slot);
    }
}
