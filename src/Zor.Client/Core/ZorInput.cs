using System.Text;

namespace Zor.Client;

/// <summary>
/// Keyboard and pointer as the game's hotkeys see them, after every window and field. A Vietnamese input method turns letter keys into accents, so a
/// player who presses S may send only "á": such a character counts as its letter key, one frame later. Some programs erase the end of the word for it
/// and write that anew, which stands for one key, too.
/// </summary>
public static class ZorInput
{
    static readonly Dictionary<Key, int> PhysicalFrame = [];
    static readonly Dictionary<Key, int> AliasFrame = [];

    /// <summary>How many letters were just erased, and how many have come in their place.</summary>
    static int _erased, _rewritten;

    /// <summary>The key that these stand for, as far as they have come in that frame, and how much speaks for it.</summary>
    static (Key Key, int Weight, int Frame) _rewriter;

    public static Vector2 PointerPosition => Device.Pointer;
    public static bool PointerDown => Device.ButtonDown(0);
    public static bool PointerHeld => Device.ButtonHeld(0);

    /// <summary>On the world, where it was pressed. Two fingers may arrive as a right button.</summary>
    public static bool RightPointerHeld => Device.ButtonHeld(1) && Device.PressedWorld(1) && Device.Touches.Count == 0;

    public static bool KeyDown(Key key) =>
        AliasFrame.TryGetValue(key, out var frame) && frame == Clock.Frame - 1 || Device.KeyDown(key);

    public static bool KeyHeld(Key key) => Device.KeyHeld(key);

    /// <summary>Return or keypad Enter.</summary>
    public static bool EnterDown => KeyDown(Key.Return) || KeyDown(Key.KeypadEnter);

    /// <summary>Input methods compose only while the player types text.</summary>
    public static void SetTyping(bool typing) => Device.Composition = typing;

    /// <summary>Watches the key events of the GUI for characters that stand for a letter key.</summary>
    public static void NoteGuiEvent(GuiEvent? e)
    {
        if (e is not { Type: EventType.KeyDown }) return;
        if (e.Key != Key.None)
        {
            PhysicalFrame[e.Key] = Clock.Frame;
            _erased = e.Key != Key.Backspace ? 0 : _rewritten > 0 ? 1 : _erased + 1;
            _rewritten = 0;
            return;
        }

        // Some programs write an empty letter first, and erase it with the others.
        if (char.IsWhiteSpace(e.Character))
        {
            (_erased, _rewritten) = (-1, 0);
            return;
        }

        var key = TelexTrigger(e.Character);
        if (_rewritten > 0 && _rewriter.Frame != Clock.Frame) _erased = 0;
        if (_erased > 0 && !TellsRewriter(e.Character, key)) return;
        // The key itself came in this frame or the one before: its character is no second press.
        if (key != Key.None && !(PhysicalFrame.TryGetValue(key, out var frame) && Clock.Frame - frame <= 1)) AliasFrame[key] = Clock.Frame;
    }

    /// <summary>
    /// The key of a rewriting is the letter that has come to the word's end, or else the accent that has; a tone is put on last. Whatever was taken for
    /// it before is not.
    /// </summary>
    static bool TellsRewriter(char character, Key key)
    {
        var weight = ++_rewritten > _erased ? 3 : char.IsAscii(character) ? 0 : key is Key.F or Key.S or Key.R or Key.X or Key.J ? 2 : 1;
        if (_rewritten > 1)
        {
            if (weight <= _rewriter.Weight) return false;
            AliasFrame.Remove(_rewriter.Key);
        }

        _rewriter = (key, weight, Clock.Frame);
        return true;
    }

    /// <summary>The letter key that typed a character: a tone wins over a shape, and of two shapes the later one.</summary>
    public static Key TelexTrigger(char character)
    {
        if (character is 'Đ' or 'đ') return Key.D;
        var parts = char.IsSurrogate(character) ? character.ToString() : character.ToString().Normalize(NormalizationForm.FormD);
        var shape = Key.None;
        foreach (var mark in parts.AsSpan(1))
            switch (mark)
            {
                case '\u0300': return Key.F;
                case '\u0301': return Key.S;
                case '\u0309': return Key.R;
                case '\u0303': return Key.X;
                case '\u0323': return Key.J;
                // â, ê and ô are typed as a doubled vowel.
                case '\u0302': shape = Letter(parts[0]); break;
                case '\u0306' or '\u031B': shape = Key.W; break;
            }

        return shape != Key.None ? shape : Letter(parts[0]);
    }

    static Key Letter(char character)
    {
        var lower = char.ToLowerInvariant(character);
        return lower is >= 'a' and <= 'z' ? (Key)lower : Key.None;
    }
}
