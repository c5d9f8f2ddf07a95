namespace Zor.Client;

/// <summary>What the small questions above all windows are made of: a dark frame with a hint, a field and a row of buttons.</summary>
static class Prompt
{
    public const float Header = 39, Pad = 12, Row = 34, Gap = 6, HintHeight = 22;

    /// <summary>The room that a second line of the hint has under the title.</summary>
    const float HintRise = 13;

    /// <summary>Fingers need larger rows.</summary>
    public static float Scale => TouchInput.Wanted ? 1.5f : 1;

    static GuiStyle? _hint;

    /// <param name="top">Part of the screen's height above it.</param>
    public static Rect Place(float width, float height, float top)
    {
        var safe = new Rect(UiScale.SafeArea.Position / Scale, UiScale.SafeArea.Size / Scale);
        width = Math.Min(width, safe.Width - 32);
        return new Rect(safe.Center.X - width / 2, safe.Y + top * safe.Height, width, height);
    }

    /// <summary>Paints the frame and gives the room for its rows.</summary>
    public static Rect Frame(Rect box, string title)
    {
        Gui.Claim(box);
        UiFrame.PaintDark(box, title);
        return new Rect(box.X + Pad, box.Y + Header + Gap, box.Width - 2 * Pad, Row);
    }

    /// <summary>A line above the field; returns the field's row.</summary>
    public static Rect Hint(Rect row, string text)
    {
        _hint ??= new GuiStyle(UiButton.PlainLabel(12, color: UiSkin.Cream)) { WordWrap = true };
        var rise = _hint.Size(text).X > row.Width ? HintRise : 0;
        Gui.Label(new Rect(row.X, row.Y - rise, row.Width, HintHeight + rise), text, _hint);
        return row with { Y = row.Y + HintHeight };
    }

    /// <summary>One of several equal buttons in a row.</summary>
    public static bool Button(Rect row, int index, int count, string label, bool enabled = true)
    {
        var width = (row.Width - (count - 1) * Gap) / count;
        return UiButton.Exact(new Rect(row.X + index * (width + Gap), row.Y, width, row.Height), label, enabled);
    }

    /// <summary>The first of them, which Return means, too.</summary>
    public static bool Confirm(Rect row, int count, string label, bool enabled = true) => Button(row, 0, count, label, enabled) || (enabled && UiInput.TakeEnter());
}
