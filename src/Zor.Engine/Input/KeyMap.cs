namespace Zor.Engine;

/// <summary>The window system's key codes and ours. Keys without a character have a high bit and their place on the keyboard.</summary>
static class KeyMap
{
    const int ByPlace = 1 << 30;

    static readonly (int First, int Last, Key Key)[] Places =
    [
        (58, 69, Key.F1), (73, 73, Key.Insert), (74, 74, Key.Home), (75, 75, Key.PageUp), (77, 77, Key.End), (78, 78, Key.PageDown),
        (79, 79, Key.Right), (80, 80, Key.Left), (81, 81, Key.Down), (82, 82, Key.Up),
        (88, 88, Key.KeypadEnter), (89, 97, Key.Keypad1), (98, 98, Key.Keypad0),
        (224, 224, Key.LeftControl), (225, 225, Key.LeftShift), (226, 226, Key.LeftAlt),
        (228, 228, Key.RightControl), (229, 229, Key.RightShift), (230, 230, Key.RightAlt),
    ];

    public static Key FromSystem(int code)
    {
        if ((code & ByPlace) == 0) return Enum.IsDefined((Key)code) ? (Key)code : Key.Other;
        var place = code & ~ByPlace;
        foreach (var (first, last, key) in Places)
            if (place >= first && place <= last) return key + (place - first);
        return Key.Other;
    }

    /// <summary>Whether a press of the key is followed by a character; the keypad may have its digits switched off.</summary>
    public static bool Writes(int code, KeyModifiers modifiers)
        => (modifiers & KeyModifiers.Control) == 0 && ((code & ByPlace) == 0 ? code is >= (int)Key.Space and not (int)Key.Delete : (code & ~ByPlace) is >= 84 and <= 99);

    /// <summary>The command key of a Mac counts as control.</summary>
    public static KeyModifiers Modifiers(ushort state)
        => ((state & 0x0003) != 0 ? KeyModifiers.Shift : 0) | ((state & 0x0CC0) != 0 ? KeyModifiers.Control : 0) | ((state & 0x0300) != 0 ? KeyModifiers.Alt : 0);
}
