namespace Zor.Client;

/// <summary>
/// A text field for phones whose screen keyboard keeps its own text: a tap opens the keyboard, and what it holds is shown
/// here. One field at a time owns it.
/// </summary>
static class KeyboardField
{
    const char NoMask = '\0';

    /// <summary>A form that was closed doesn't draw its field any more: the keyboard goes after this many frames.</summary>
    const int FramesKept = 2;

    static int _owner, _drawnFrame;
    static string _text = "";

    public static string Draw(Rect rect, string value, int maxLength, GuiStyle style, char mask = NoMask, bool numeric = false, string place = "")
    {
        var id = Gui.GetId(place, rect, focusable: true);
        if (_owner != 0 && Clock.Frame - _drawnFrame > FramesKept) Release();
        if (Gui.Current is not { } e) return value;
        if (e is { Type: EventType.MouseDown, Button: 0 } && Gui.Enabled && Gui.PointerIn(rect))
        {
            Open(id, value, maxLength, mask != NoMask, numeric);
            e.Use();
        }

        if (id == _owner) value = Follow(value, maxLength);
        if (Gui.Painting) style.Draw(rect, mask == NoMask ? value : new string(mask, value.Length), id);
        return value;
    }

    public static void Release()
    {
        if (_owner != 0) ScreenKeyboard.Current.Hide();
        _owner = 0;
    }

    static void Open(int id, string value, int maxLength, bool secret, bool numeric)
    {
        Gui.HotControl = Gui.KeyboardControl = id;
        (_owner, _text) = (id, value);
        ScreenKeyboard.Current.Open(value, numeric, !numeric && !secret, secret, "", maxLength == int.MaxValue ? 0 : maxLength);
    }

    /// <summary>The keyboard's text, unless the form has just put another in its place.</summary>
    static string Follow(string value, int maxLength)
    {
        var keyboard = ScreenKeyboard.Current;
        _drawnFrame = Clock.Frame;
        if (value != _text) keyboard.Text = value;
        else value = keyboard.Text;
        if (value.Length > maxLength) value = value[..maxLength];
        _text = value;
        if (!keyboard.Visible) _owner = 0;
        return value;
    }
}
