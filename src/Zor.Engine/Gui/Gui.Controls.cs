namespace Zor.Engine;

/// <summary>
/// Labels, boxes and everything that is clicked; style null = the skin's own. A double click counts once, unless a control says that
/// it repeats.
/// </summary>
public static partial class Gui
{
    public static void Label(Rect rect, string text, GuiStyle? style = null) => (style ?? Skin.Label).Draw(rect, text);

    public static void Box(Rect rect, string text = "", GuiStyle? style = null) => (style ?? Skin.Box).Draw(rect, text);

    /// <param name="repeats">Each of some quick clicks counts.</param>
    public static bool Button(Rect rect, string text, GuiStyle? style = null, bool repeats = false, bool enabled = true)
        => Control("button", rect, text, style ?? Skin.Button, repeats, enabled, false);

    /// <summary>Takes clicks and paints nothing.</summary>
    public static bool HitArea(Rect rect) => HitArea(rect, out _);

    /// <param name="held">Pressed, with the pointer still on it.</param>
    /// <param name="label">What stands on it, where it is painted as a button.</param>
    /// <param name="repeats">Each of some quick clicks counts.</param>
    public static bool HitArea(Rect rect, out bool held, string label = "", bool repeats = false)
    {
        var id = GetId("hit", rect);
        var clicked = Press(id, rect, label, repeats);
        held = HotControl == id && Enabled && PointerIn(rect);
        return clicked;
    }

    public static bool Toggle(Rect rect, bool on, string text, GuiStyle? style = null, bool enabled = true)
        => on ^ Control("toggle", rect, text, style ?? Skin.Toggle, false, enabled, on);

    static bool Control(string hint, Rect rect, string text, GuiStyle style, bool repeats, bool enabled, bool on)
    {
        var (id, outer) = (GetId(hint, rect), Enabled);
        Enabled = outer && enabled;
        var clicked = Press(id, rect, text, repeats);
        style.Draw(rect, text, id, on);
        Enabled = outer;
        return clicked;
    }

    /// <summary>Is the pointer on this local rectangle, inside all clips?</summary>
    public static bool PointerIn(Rect rect)
        => Current is { } e && _now.Clip.Contains(e.ScreenMouse) && rect.Contains(e.Mouse);

    /// <summary>Like <see cref="PointerIn"/>, but not where something called later lies above.</summary>
    public static bool Hovers(Rect rect) => !PointerCovered && PointerIn(rect);

    /// <summary>The press takes the hot control, the release over the same control is the click.</summary>
    static bool Press(int id, Rect rect, string label, bool repeats)
    {
        if (Current is not { } e) return false;
        switch (e.Type)
        {
            case EventType.MouseDown when e.Button == 0 && Enabled && PointerIn(rect):
                if (ClickSeries.Take(HashCode.Combine(id, MeaningOf(label)), ToScreen(rect), ClickSeries.Knows(id))) HotControl = id;
                e.Use();
                return false;
            case EventType.MouseDrag when HotControl == id:
                e.Use();
                return false;
            case EventType.MouseUp when HotControl == id && e.Button == 0:
                HotControl = 0;
                e.Use();
                return Enabled && PointerIn(rect) && (repeats || ClickSeries.TakeDeed());
            default:
                return false;
        }
    }

    /// <summary>With another number on it a button still does the same, but not with other words.</summary>
    static int MeaningOf(string label)
    {
        var meaning = 0;
        foreach (var letter in label) if (!char.IsAsciiDigit(letter)) meaning = meaning * 31 + letter;
        return meaning;
    }
}
