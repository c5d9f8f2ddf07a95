namespace Zor.Client;

/// <summary>
/// The z-order of the open panels and menus: what opened or was pressed last lies on top. Draws them, keeps clicks from what
/// is covered and answers the hit tests of the HUD and the world.
/// </summary>
public sealed class PanelStack
{
    const int Samples = 4;
    const float CoverStep = 20;

    readonly List<IPanel> _panels = [];
    readonly List<IPanel> _menus = [];
    readonly List<IPanel> _order = [];
    readonly HashSet<IPanel> _wasOpen = [];

    /// <summary>Where the player has moved the window of each kind of panel.</summary>
    readonly Dictionary<Type, Vector2> _places = [];

    /// <summary>What lay on top when a panel was last pressed.</summary>
    IPanel? _topAtPress;

    /// <summary>The panel that is being drawn lies on top, so that it may hear Return.</summary>
    public static bool DrawsTop => _drawn.Stack is { } stack && stack.Top == stack._order[_drawn.Index];

    /// <summary>The panel that is being drawn, by its place in the order.</summary>
    static (PanelStack? Stack, int Index) _drawn;

    public bool AnyOpen => AnyVisible(_panels);

    public bool AnyMenuOpen => AnyVisible(_menus);

    /// <summary>What lies on top, a menu before all: only that hears Return, Tab and Escape.</summary>
    public IPanel? Top => _menus.Find(static menu => menu.Visible) ?? _order.FindLast(static entry => entry.Visible);

    /// <summary>The player types in a window that others lie above: they opened by themselves, and mean nothing to him yet.</summary>
    public bool TypesBelow { get; private set; }

    public void Register(IPanel? panel)
    {
        if (panel == null) return;
        _panels.Add(panel);
        if (panel.Window is { } window && _places.TryGetValue(panel.GetType(), out var place)) window.MoveTo(place);
    }

    public void RegisterMenu(IPanel? menu)
    {
        if (menu != null) _menus.Add(menu);
    }

    /// <summary>Forgets every panel; those that come back stay open, and new ones of their kind open where the player had moved them.</summary>
    public void Clear()
    {
        _places.Clear();
        foreach (var panel in _panels)
            if (panel.Window?.MovedTo is { } place) _places[panel.GetType()] = place;
        _panels.Clear();
        _menus.Clear();
        _order.Clear();
        _wasOpen.Clear();
    }

    /// <summary>Once a frame: takes note of what opened and closed.</summary>
    public void Tick()
    {
        Track(_panels);
        Track(_menus);
    }

    public void DrawAll()
    {
        // What opened after this frame's tick has no place in the order yet.
        foreach (var panel in _panels)
            if (!_order.Contains(panel)) Draw(panel);
        IPanel? raised = null;
        for (var i = 0; i < _order.Count; i++)
        {
            if (_menus.Contains(_order[i])) continue;
            _drawn = (this, i);
            if (Gui.Painting && DrawsTop) TypesBelow = Gui.SawKeyboard;
            if (Draw(_order[i])) raised = _order[i];
        }

        _drawn = default;
        // Menus lie above everything, whatever opened after them.
        foreach (var menu in _menus)
            if (menu.Visible) Gui.Guard(menu, static menu => menu.Draw());
        if (raised == null) return;
        _topAtPress = _order.FindLast(entry => entry.Visible && !_menus.Contains(entry));
        Raise(raised);
    }

    /// <summary>Brings an open panel to the top that others cover, wholly or in part. False when there is nothing to do.</summary>
    /// <param name="from">The panel whose button asks for it. Its press has just raised it, so what lay on top before isn't covered.</param>
    public bool Uncover(IPanel panel, IPanel? from = null)
    {
        if (!panel.Visible || (from != null && panel == _topAtPress) || !IsCovered(panel)) return false;
        Raise(panel);
        return true;
    }

    /// <summary>Closes the uppermost panel, or only the question or menu that is open in it.</summary>
    public bool CloseTopmost()
    {
        while (_order.Count > 0)
        {
            var top = _order[^1];
            if (top.Visible && top.KeyEscape()) return true;
            _order.RemoveAt(_order.Count - 1);
            _wasOpen.Remove(top);
            if (!top.Visible) continue;
            top.Close();
            return true;
        }

        return false;
    }

    public void CloseMenus()
    {
        foreach (var menu in _menus)
            if (menu.Visible) menu.Close();
    }

    /// <summary>The point is in GUI units of the screen.</summary>
    public bool ContainsMouse(Vector2 mouse)
    {
        foreach (var panel in _panels)
            if (Contains(panel, mouse)) return true;
        return MenuContainsMouse(mouse);
    }

    public bool MenuContainsMouse(Vector2 mouse)
    {
        foreach (var menu in _menus)
            if (menu.ContainsMouse(mouse)) return true;
        return false;
    }

    /// <summary>Whether a visible panel covers one of 25 points of the area.</summary>
    public bool Overlaps(Rect area)
    {
        for (var i = 0; i <= Samples; i++)
            for (var j = 0; j <= Samples; j++)
                if (Covers(new Vector2(area.X + area.Width * i / Samples, area.Y + area.Height * j / Samples))) return true;
        return false;
    }

    /// <summary>Whether something above the panel that is being drawn lies at the point, in GUI units of the screen.</summary>
    public static bool IsBelowAnother(Vector2 point) => _drawn.Stack?.CoveredAt(_drawn.Index, point) == true;

    /// <summary>Whether the close button of the window being drawn was clicked; once.</summary>
    public static bool CloseButton() => UiWindow.Current?.TakeClose() ?? false;

    /// <summary>Draws a panel in the paper skin and magnified as it needs.</summary>
    /// <returns>Whether it wants to lie on top, because it was pressed or asked to.</returns>
    static bool Draw(IPanel panel)
    {
        UiWindow.FrontWanted = false;
        Gui.Guard(panel, static panel =>
        {
            Gui.Skin = UiSkin.Paper();
            var frame = panel is IFramedPanel { Visible: true } framed ? framed.Bounds : default;
            if (ZoomOf(panel, out var from, out var to, out var scale)) UiZoom.Begin(from, to, scale);
            try
            {
                var above = Gui.PointerCovered;
                if (frame.Width > 0) Gui.Claim(frame);
                panel.Draw();
                UiWindow.FrontWanted |= frame.Width > 0 && above && TakesPress;
            }
            finally
            {
                UiZoom.End();
            }
        });
        return UiWindow.FrontWanted;
    }

    /// <summary>What was just drawn is pressed, its questions included, and not as the second half of a double click.</summary>
    static bool TakesPress => Gui.Current is { RawType: EventType.MouseDown } && !Gui.PointerCovered && !Gui.Shielded && !ClickSeries.GoesOn;

    static bool ZoomOf(IPanel panel, out Rect from, out Rect to, out float scale)
    {
        (from, to, scale) = (default, default, 1);
        if (panel is not IFramedPanel { Visible: true } framed) return false;
        from = framed.Bounds;
        return panel is IAnchoredZoom anchored && anchored.TryZoom(out to, out scale) || UiZoom.Fit(from, out to, out scale);
    }

    /// <summary>Panels test points in their own coordinates, not magnified.</summary>
    static bool Contains(IPanel panel, Vector2 point) =>
        panel.ContainsMouse(ZoomOf(panel, out var from, out var to, out var scale) ? from.Position + (point - to.Position) / scale : point);

    bool Covers(Vector2 point)
    {
        foreach (var panel in _panels)
            if (panel.Visible && Contains(panel, point)) return true;
        return false;
    }

    /// <summary>Whether something above the entry lies at the point.</summary>
    bool CoveredAt(int index, Vector2 point)
    {
        for (var i = index + 1; i < _order.Count; i++)
            if (_order[i].Visible && Contains(_order[i], point)) return true;
        return false;
    }

    bool IsCovered(IPanel panel)
    {
        for (var x = 0f; x < UiScale.Width; x += CoverStep)
            for (var y = 0f; y < UiScale.Height; y += CoverStep)
                if (Contains(panel, new Vector2(x, y)) && CoveredAt(_order.IndexOf(panel), new Vector2(x, y))) return true;
        return false;
    }

    /// <summary>To the top, but below the open menus.</summary>
    void Raise(IPanel panel)
    {
        if (!_order.Remove(panel)) return;
        var at = _order.Count;
        while (at > 0 && _menus.Contains(_order[at - 1])) at--;
        _order.Insert(at, panel);
    }

    void Track(List<IPanel> group)
    {
        foreach (var entry in group)
            if (entry.Visible)
            {
                if (_wasOpen.Add(entry)) _order.Add(entry);
            }
            else if (_wasOpen.Remove(entry)) _order.Remove(entry);
    }

    static bool AnyVisible(List<IPanel> group) => group.Exists(static entry => entry.Visible);
}
