namespace Zor.Client;

/// <summary>Keeps mouse events from what lies below something else.</summary>
public static class GuiShield
{
    public static bool IsMouse(EventType type) =>
        type is EventType.MouseDown or EventType.MouseUp or EventType.MouseDrag or EventType.ScrollWheel;

    /// <summary>Runs the drawing; while shielded it still lays out and paints, but sees no mouse event.</summary>
    public static void Draw(bool shielded, Action draw) => Draw(shielded, draw, static draw => draw());

    /// <summary>The same without a new delegate for each call.</summary>
    public static void Draw<T>(bool shielded, T part, Action<T> draw)
    {
        var outer = Gui.Shielded;
        Gui.Shielded |= shielded;
        draw(part);
        Gui.Shielded = outer;
    }

    /// <summary>Swallows the clicks on an area and tells of each.</summary>
    public static bool EatOutside(Rect area) => Gui.HitArea(area);
}
