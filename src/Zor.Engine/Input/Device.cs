using System.Numerics;

namespace Zor.Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended, Cancelled }

/// <summary>One finger; the position has its origin at the bottom left of the screen.</summary>
public readonly record struct Touch(int Id, Vector2 Position, TouchPhase Phase);

/// <summary>
/// Polled keyboard, mouse and touch state of this frame; positions in pixels from the bottom left. Of the keys it has those that were
/// left for the world (see <see cref="Keyboard"/>).
/// </summary>
public static class Device
{
    const int ButtonCount = 5;

    static readonly HashSet<Key> HeldKeys = [], PressedKeys = [];
    static readonly bool[] HeldButtons = new bool[ButtonCount], PressedButtons = new bool[ButtonCount], OnWorld = new bool[ButtonCount];
    static readonly List<Touch> Fingers = [];
    static bool _composition, _literal;

    /// <summary>Went down in this frame; held keys don't repeat.</summary>
    public static bool KeyDown(Key key) => PressedKeys.Contains(key);
    /// <summary>Never while a field or a question has the keyboard.</summary>
    public static bool KeyHeld(Key key) => HeldKeys.Contains(key) && !Gui.HasKeyboard;
    public static Vector2 Pointer { get; private set; }
    public static bool ButtonDown(int button) => Has(PressedButtons, button);
    public static bool ButtonHeld(int button) => Has(HeldButtons, button);
    /// <summary>The last press of that button was left for the world.</summary>
    public static bool PressedWorld(int button) => Has(OnWorld, button);
    /// <summary>Some button has just been pressed there.</summary>
    public static bool PressesWorld => ButtonDown(0) && OnWorld[0] || ButtonDown(1) && OnWorld[1];
    /// <summary>Notches in this frame; away from the player is positive.</summary>
    public static float Wheel { get; private set; }
    public static IReadOnlyList<Touch> Touches => Fingers;

    /// <summary>Composition by input methods; on only while a text field has the focus.</summary>
    public static bool Composition
    {
        get => _composition;
        set
        {
            if (_composition == value) return;
            _composition = value;
            EventPump.CutOff();
            ApplyComposition();
        }
    }

    /// <summary>Each letter counts as it is typed, in secrets and codes: input methods would make other letters of them.</summary>
    internal static bool Literal
    {
        get => _literal;
        set
        {
            if (_literal == value) return;
            _literal = value;
            ApplyComposition();
        }
    }

    /// <summary>Whether an input method sees the keys.</summary>
    internal static bool Composes => _composition && !_literal;

    /// <summary>What the input method has not settled yet; shown in place of the selection.</summary>
    public static string CompositionText { get; private set; } = "";

    /// <summary>Where in that text the next letter goes.</summary>
    public static int CompositionCaret { get; private set; }

    /// <summary>The caret on the screen in pixels from the top left: input methods show their candidates beside it.</summary>
    public static Rect CompositionArea
    {
        set
        {
            if (Sdl.Open) Sdl.SetCompositionArea(value);
        }
    }

    internal static bool HasNewKey => PressedKeys.Count > 0;
    internal static bool HasNewButton => Array.IndexOf(PressedButtons, true) >= 0;
    internal static bool HasNewTouch => Fingers.Exists(static finger => finger.Phase == TouchPhase.Began);

    // --- the driver: the host and tests ---
    internal static void Compose(string text, int caret) => (CompositionText, CompositionCaret) = (text, Math.Clamp(caret, 0, text.Length));

    /// <summary>The input method forgets what it was composing.</summary>
    internal static void RestartComposition()
    {
        EventPump.CutOff();
        if (Sdl.Open) Sdl.SetComposition(false);
        ApplyComposition();
    }

    public static void SetKey(Key key, bool down)
    {
        if (!down) HeldKeys.Remove(key);
        else if (HeldKeys.Add(key)) PressedKeys.Add(key);
    }

    public static void SetPointer(Vector2 position) => Pointer = position;

    public static void SetButton(int button, bool down)
    {
        if (button is < 0 or >= ButtonCount) return;
        if (down)
        {
            ClickSeries.Press(Pointer, Clock.Unscaled - Clock.UnscaledDelta, Clock.Unscaled, button);
            OnWorld[button] = !CanvasRoot.Covers(new Vector2(Pointer.X, Screen.Height - Pointer.Y));
        }

        HeldButtons[button] = down;
        PressedButtons[button] |= down;
    }

    public static void Scroll(float notches) => Wheel += notches;

    public static void SetTouch(int id, Vector2 position, TouchPhase phase)
    {
        if (phase == TouchPhase.Began) ClickSeries.Press(position, Clock.Unscaled - Clock.UnscaledDelta, Clock.Unscaled);
        var at = Fingers.FindIndex(finger => finger.Id == id);
        if (at < 0) Fingers.Add(new Touch(id, position, phase));
        // A finger that came down in this frame stays new until the next.
        else Fingers[at] = new Touch(id, position, phase == TouchPhase.Moved && Fingers[at].Phase == TouchPhase.Began ? TouchPhase.Began : phase);
    }

    /// <summary>Ends the frame: what went down in it is old news.</summary>
    public static void NextFrame()
    {
        PressedKeys.Clear();
        Array.Clear(PressedButtons);
        Wheel = 0;
        Fingers.RemoveAll(static finger => finger.Phase is TouchPhase.Ended or TouchPhase.Cancelled);
        for (var i = 0; i < Fingers.Count; i++) Fingers[i] = Fingers[i] with { Phase = TouchPhase.Stationary };
    }

    static void ApplyComposition()
    {
        if (Sdl.Open) Sdl.SetComposition(Composes);
    }

    static bool Has(bool[] buttons, int button) => button is >= 0 and < ButtonCount && buttons[button];
}
