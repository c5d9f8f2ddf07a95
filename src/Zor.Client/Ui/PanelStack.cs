/*
 * Keeps registered panels and menus in one drawing order, found by comparing their visibility from
 * one Tick to the next. Tick appends what has newly opened and drops what has closed; DrawAll then
 * raises the newcomers and draws from bottom to top, shielding a panel from the mouse where a
 * later entry covers it. Panels open and close by themselves, so between ticks the order can hold
 * entries that are no longer visible.
 */
namespace Zor.Client;

/// <summary>
/// The z-order of the open panels and menus: what opened last lies on top. Draws them, keeps clicks from what is covered
/// and answers the hit tests of the HUD and the world.
/// </summary>
public sealed class PanelStack
{
    const int Samples = 4;

    readonly List<IPanel> _panels = [];
    readonly List<IPanel> _menus = [];
    /// <summary>
    /// Bottom to top, panels and menus mixed. _wasOpen holds the same entries and must change
    /// together with it.
    /// </summary>
    readonly List<IPanel> _order = [];
    readonly HashSet<IPanel> _wasOpen = [];
    /// <summary>
    /// Opened since the last DrawAll, which brings them to the front once.
    /// </summary>
    readonly List<IPanel> _raise = [];

    public bool AnyOpen => _panels.Exists(panel => panel.Visible);

    public bool AnyMenuOpen => _menus.Exists(menu => menu.Visible);

    public void Register(IPanel? panel)
    {
        if (panel != null) _panels.Add(panel);
    }

    public void RegisterMenu(IPanel? menu)
    {
        if (menu != null) _menus.Add(menu);
    }

    /// <summary>Once a frame: takes note of what opened and closed.</summary>
    public void Tick()
    {
        Track(_panels);
        // After the panels, so a menu that opens in the same frame as a panel lies above it.
        Track(_menus);
    }

    public void DrawAll()
    {
        foreach (var panel in _raise) panel.BringToFront();
        _raise.Clear();
        // Panels without a place in the order, closed ones too, are drawn first and unshielded.
        foreach (var panel in _panels)
            if (!_order.Contains(panel)) Draw(panel, null);
        // By index: a foreach would throw if a panel's Draw led to CloseTopmost or CloseAll.
        for (var i = 0; i < _order.Count; i++) Draw(_order[i], _order);
        // Menus once more, on top of everything and never shielded.
        foreach (var menu in _menus)
        {
            if (!menu.Visible) continue;
            menu.BringToFront();
            menu.Draw();
        }
    }

    public bool CloseTopmost()
    {
        while (_order.Count > 0)
        {
            var top = _order[^1];
            _order.RemoveAt(_order.Count - 1);
            _wasOpen.Remove(top);
            // An entry that closed since the last Tick is only dropped, and the search goes on to
            // the one below, so one call still closes something visible.
            if (!top.Visible) continue;
            top.Close();
            return true;
        }

        return false;
    }

    public void CloseAll()
    {
        CloseEvery(_panels);
        CloseEvery(_menus);
        _order.Clear();
        _wasOpen.Clear();
        _raise.Clear();
    }

    public void CloseMenus() => CloseEvery(_menus);

    public bool ContainsMouse(Vector2 mouse) => _panels.Exists(panel => Contains(panel, mouse)) || MenuContainsMouse(mouse);

    public bool MenuContainsMouse(Vector2 mouse) => _menus.Exists(menu => menu.ContainsMouse(mouse));

    /// <summary>Whether a visible panel covers one of 25 points of the area.</summary>
    public bool Overlaps(Rect area)
    {
        for (var i = 0; i <= Samples; i++)
            for (var j = 0; j <= Samples; j++)
                if (Covers(new Vector2(area.X + area.Width * i / Samples, area.Y + area.Height * j / Samples))) return true;
        return false;
    }

    bool Covers(Vector2 point) => _panels.Exists(panel => panel.Visible && Contains(panel, point));

    static bool Contains(IPanel panel, Vector2 point) => panel.ContainsMouse(point);

    static void Draw(IPanel panel, List<IPanel>? above) =>
        GuiShield.Draw(above != null && Gui.Current is { IsMouse: true } e && CoveredBy(panel, above, e.Mouse), panel.Draw);

    static bool CoveredBy(IPanel panel, List<IPanel> order, Vector2 mouse)
    {
        // For the topmost entry the search starts at Count, which FindIndex allows, and gives -1:
        // not covered.
        var at = order.IndexOf(panel);
        return at >= 0 && order.FindIndex(at + 1, other => other.Visible && Contains(other, mouse)) > at;
    }

    void Track(List<IPanel> group)
    {
        foreach (var entry in group)
            if (entry.Visible)
            {
                // Add is false for what was open already, so a panel keeps its place until it
                // closes; reopened, it goes on top.
                if (!_wasOpen.Add(entry)) continue;
                _order.Add(entry);
                _raise.Add(entry);
            }
            else if (_wasOpen.Remove(entry))
            {
                _order.Remove(entry);
                _raise.Remove(entry);
            }
    }

    static void CloseEvery(List<IPanel> group)
    {
        foreach (var entry in group)
            if (entry.Visible) entry.Close();
    }
}
