namespace Zor.Engine;

/// <summary>
/// Who gets a key. It is offered from the top down, and whoever takes it ends it: first the field that has the keyboard, then the
/// question or form around that field, or else the question that lies on top (see <see cref="Gui.Ask"/>), and last the world. The
/// world is the game's tick with its hotkeys: what it polls from <see cref="Device"/> is what nobody above has taken.
/// </summary>
public static class Keyboard
{
    /// <summary>The character of a key comes with it, or right behind it.</summary>
    const double LetterSeconds = 0.25;

    /// <summary>Between two letters of what somebody writes there is less time.</summary>
    const double PauseSeconds = 1;

    /// <summary>The same for whoever writes on without looking, since his field has been taken from him: hotkeys are pressed more slowly.</summary>
    internal const double RhythmSeconds = 0.35;

    /// <summary>Until then what the player types means the field that he wrote in, also when something has just taken it from him.</summary>
    static double _writesUntil = double.NegativeInfinity;

    /// <summary>The last Return, and the field that had the keyboard then; 0 = none.</summary>
    static (double At, int Field) _answer = (double.NegativeInfinity, 0);

    /// <summary>The key that the world got last, until the character that it writes has come.</summary>
    static Key _lettered;
    static double _letteredAt;

    static bool Writes => Clock.Unscaled < _writesUntil;

    /// <summary>The next character belongs to a key that was pressed already.</summary>
    internal static bool AwaitsLetter => _lettered != Key.None;

    /// <param name="stale">The world shall not hear it: the key is held, or has waited for so long that nobody means it any more.</param>
    public static void Press(Key key, KeyModifiers modifiers, bool stale = false)
    {
        _lettered = Key.None;
        var (writes, answers) = (Writes, key is Key.Return or Key.KeypadEnter);
        var field = Gui.KeyboardControl;
        // The second half of a double press answers nothing else; only the line for typing may be sent again at once.
        if (answers && Clock.Unscaled - _answer.At <= ClickSeries.PauseSeconds && (InputNode.Focused == null || field != _answer.Field)) return;
        if (answers || IsCommand(key)) TurnAway();
        else if (field != 0) NoteWriting();
        else if (writes && !stale) _writesUntil = Math.Max(_writesUntil, Clock.Unscaled + RhythmSeconds);
        _answer = (answers ? Clock.Unscaled : double.NegativeInfinity, field);
        if (TakeKey(key, modifiers)) return;
        // Escape leaves a field with its window, which the tick closes.
        if (stale || (writes || Gui.HasKeyboard) && !IsCommand(key)) return;
        Gui.ForgetLeft();
        Device.SetKey(key, true);
        if (key is >= Key.Space and < Key.Delete) (_lettered, _letteredAt) = (key, Clock.RealTime);
    }

    static bool TakeKey(Key key, KeyModifiers modifiers)
    {
        if (InputNode.Focused is not { } line) return Gui.Hear(EventType.KeyDown, key: key, modifiers: modifiers);
        if (IsCommand(key) && key != Key.Escape) return false;
        line.Press(key, '\0', modifiers);
        return true;
    }

    public static void Letter(char character)
    {
        _answer.At = double.NegativeInfinity;
        // The window that a hotkey opens may have the keyboard already when the key's own letter arrives.
        if (_lettered != Key.None && IsOwnLetter(character) && Clock.RealTime - _letteredAt < LetterSeconds) _lettered = Key.None;
        else if (InputNode.Focused is { } line) line.Press(Key.None, character, default);
        else if (Gui.KeyboardControl != 0 || !Writes) Gui.Hear(EventType.KeyDown, character: character);
    }

    /// <summary>Something was written, or is being composed, if there is a field for it.</summary>
    internal static void NoteWriting()
    {
        if (Gui.KeyboardControl != 0) _writesUntil = Clock.Unscaled + PauseSeconds;
    }

    /// <summary>On some keyboards the keys of the digits write letters with accents.</summary>
    static bool IsOwnLetter(char character) => char.ToLowerInvariant(character) == (int)_lettered || !char.IsAscii(character);

    /// <summary>The player turns to something else.</summary>
    internal static void TurnAway() => _writesUntil = _answer.At = double.NegativeInfinity;

    internal static void Forget()
    {
        TurnAway();
        _lettered = Key.None;
    }

    /// <summary>Keys that write nothing, and mean the same whoever has the keyboard.</summary>
    static bool IsCommand(Key key) => key is Key.Escape or >= Key.F1 and <= Key.F12;
}
