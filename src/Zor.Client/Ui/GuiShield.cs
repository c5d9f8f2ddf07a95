namespace Zor.Client;

/// <summary>Keeps mouse events from what lies below something else.</summary>
public static class GuiShield
{
    static readonly GuiStyle NoStyle = new();

    public static bool IsMouse(EventType type) =>
        type is EventType.MouseDown or EventType.MouseUp or EventType.MouseDrag or EventType.ScrollWheel;

    /// <summary>Runs the drawing; while shielded it still lays out and paints, but sees no mouse event.</summary>
    public static void Draw(bool shielded, Action draw)
    {
        if (!shielded || Gui.Current is not { } current || !IsMouse(current.Type))
        {
            draw();
            return;
        }

        var type = current.Type;
        current.Type = EventType.Ignore;
        try
        {
            draw();
        }
        finally
        {
            current.Type = type;
        }
    }

    /// <summary>Swallows the clicks on an area and tells of each.</summary>
    public static bool EatOutside(Rect area) => Gui.Button(area, "", NoStyle);
}
