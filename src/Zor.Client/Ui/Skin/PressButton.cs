namespace Zor.Client;

/// <summary>A plain button of the skin that shrinks a little while it is held.</summary>
public static class PressButton
{
    const float PressedScale = 0.94f;

    /// <summary>Where the press began that is still held; only one button can be held at a time.</summary>
    static Rect? _held;

    public static bool Draw(Rect rect, string text, GuiStyle? style = null)
    {
        var e = Gui.Current;
        var isInside = Gui.Enabled && Gui.Hovers(rect);
        if (e?.Type == EventType.MouseDown && isInside) _held = rect;
        var matrix = Gui.Matrix;
        if (_held == rect && isInside && e?.Type == EventType.Repaint) Gui.ScaleAround(rect.Center, PressedScale);
        var clicked = Gui.Button(rect, text, style);
        Gui.Matrix = matrix;
        if (e?.RawType == EventType.MouseUp) _held = null;
        return clicked;
    }
}
