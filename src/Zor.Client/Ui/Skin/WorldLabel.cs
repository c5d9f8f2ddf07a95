/*
 * Paints text in a chosen tint and then puts the GUI colour back, with an outlined form built on
 * it that lays shifted copies under the text.
 */
namespace Zor.Client;

/// <summary>Labels with a dark rim, to be read on any ground.</summary>
public static class WorldLabel
{
    static readonly Color Rim = new(0, 0, 0, 0.9f);
    static readonly Vector2[] Offsets = [new(-1, 0), new(1, 0), new(0, -1), new(0, 1)];

    public static void Draw(Rect rect, string text, GuiStyle style, Color color)
    {
        if (text.Length == 0) return;
        var tint = Gui.Color;
        Gui.Color = color;
        Gui.Label(rect, text, style);
        Gui.Color = tint;
    }

    public static void Outlined(Rect rect, string text, GuiStyle style, Color color, Color? outline = null)
    {
        var rim = outline ?? Rim;
        // The rim's alpha is scaled by the text's, so both fade together: 0.9 under text at 0.5
        // gives 0.45.
        foreach (var offset in Offsets) Draw(rect.Moved(offset.X, offset.Y), text, style, rim.WithAlpha(rim.A * color.A));
        Draw(rect, text, style, color);
    }

    public static GuiStyle Style(TextAnchor alignment, int fontSize) => UiButton.PlainLabel(fontSize, alignment);
}
