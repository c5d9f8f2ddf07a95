using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Zor.Engine;

/// <summary>
/// Takes the window system's events as they come and offers them, in order, at the start of the next frame: keys as
/// <see cref="Keyboard"/> says, and a press to what lies under the pointer at that moment, in the GUI, on a canvas or in the world.
/// </summary>
static unsafe class EventPump
{
    internal enum Kind { Key, Text, Composition, Motion, Button, Wheel, Finger, Focus, Pause }

    internal readonly record struct Input(Kind Kind, int Code = 0, bool Down = false, Vector2 Position = default, Vector2 Delta = default,
        KeyModifiers Modifiers = 0, string Text = "", int Caret = 0, TouchPhase Phase = TouchPhase.Began, bool ByFinger = false, bool Held = false)
    {
        /// <summary>The frames between which it came, on <see cref="Clock.Unscaled"/>.</summary>
        public double After { get; init; }
        public double At { get; init; }
    }

    const int MostWaiting = 2;
    /// <summary>A hotkey that has waited longer isn't meant any more.</summary>
    const double LongestWait = 1;

    static readonly List<Input> Queue = [];
    /// <summary>How many of them wait since an earlier frame.</summary>
    static int _waiting;
    /// <summary>The word that was last taken from the input method before its time. Some methods send it once more when text is next composed.</summary>
    static string _settled = "";
    /// <summary>Something that has opened by itself waits for the keyboard, until the word that is being composed is in its field.</summary>
    static bool _settles;
    static double _composedAt;
    /// <summary>A click or a Return came in this frame, and may have answered a question, which closes at its end.</summary>
    static bool _answered;
    /// <summary>Movement with a button held; one drag stands for all of a frame.</summary>
    static Vector2 _drag;
    static Vector2 _mouse;
    static int _held = -1;
    /// <summary>The first finger also acts as the mouse; the canvases hear of it as a finger only.</summary>
    static bool _heldByFinger;

    /// <summary>Elsewhere than on Linux we also hear of the keys that an input method used itself: Return, to take a word over.</summary>
    internal static bool HearsUsedKeys { get; set; } = !OperatingSystem.IsLinux();

    public static void Start() => Sdl.Watch(&Receive);

    public static void Stop() => Sdl.Unwatch(&Receive);

    public static void Push(in Input input) => Queue.Add(input);

    /// <summary>Offers what has arrived, in its order.</summary>
    public static void Dispatch(IGame game)
    {
        // Typed in the moment in which a field without composition got the keyboard. A word that is still being typed would come once more.
        if (Device.Literal || (_settles && Clock.Unscaled - _composedAt > Keyboard.RhythmSeconds)) Settle();
        _settles = _answered = false;
        for (var i = _waiting; i < Queue.Count; i++) Queue[i] = Queue[i] with { After = Clock.Unscaled - Clock.UnscaledDelta, At = Clock.Unscaled };
        if (!HearsUsedKeys && Queue.Count > 1) PutWordsFirst();
        var count = 0;
        while (count < Queue.Count && !MustWait(Queue[count])) Log.Try("Input", (Queue[count++], game), static step => Handle(step.Item1, step.game));
        Queue.RemoveRange(0, count);
        FlushDrag();
        DropOldPresses(Kind.Button);
        DropOldPresses(Kind.Finger);
        _waiting = Queue.Count;
    }

    /// <summary>
    /// On Linux the keys that an input method has left to us since the last frame arrive ahead of the words that it has made since
    /// then, though mostly it was such a key, Return, that ended them.
    /// </summary>
    static void PutWordsFirst()
    {
        if (Device.CompositionText.Length == 0 && !Queue.Exists(static input => input is { Kind: Kind.Composition, Text.Length: > 0 })) return;
        var keys = Queue.FindAll(static input => input.Kind == Kind.Key);
        Queue.RemoveAll(static input => input.Kind == Kind.Key);
        Queue.AddRange(keys);
    }

    /// <summary>What follows a press, or a key that no field took, must find what the tick has made of it.</summary>
    static bool MustWait(in Input next) => next switch
    {
        // The first finger arrives once more as the mouse.
        { Kind: Kind.Button, Down: true, ByFinger: true } => Device.HasNewButton,
        { Kind: Kind.Finger, Phase: TouchPhase.Began } when _heldByFinger => Device.HasNewTouch,
        { Kind: Kind.Text } when Keyboard.AwaitsLetter => false,
        { Kind: Kind.Key, Down: true } or { Kind: Kind.Text } when _answered => true,
        _ => Device.HasNewKey || Device.HasNewButton || Device.HasNewTouch,
    };

    /// <summary>Whoever clicks faster than the game can follow no longer means the first of the clicks that wait.</summary>
    static void DropOldPresses(Kind kind)
    {
        var waiting = 0;
        for (var i = Queue.Count - 1; i >= 0; i--)
            if (Queue[i].Kind == kind && (Queue[i].Down || Queue[i].Phase == TouchPhase.Began && kind == Kind.Finger) && ++waiting > MostWaiting) Queue.RemoveAt(i);
    }

    static void Handle(in Input input, IGame game)
    {
        if (input.Kind != Kind.Motion) FlushDrag();
        switch (input.Kind)
        {
            case Kind.Key when HearsUsedKeys && input.Down && Device.CompositionText.Length > 0:
                break;
            case Kind.Key:
                Press(input);
                break;
            case Kind.Text:
                Device.Compose("", 0);
                if (!Device.Composes || input.Text != _settled) Write(input.Text);
                else _settled = "";
                Keyboard.NoteWriting();
                break;
            case Kind.Composition:
                Device.Compose(input.Text, input.Caret);
                if (input.Text.Length == 0) break;
                (_settled, _composedAt) = ("", Clock.Unscaled);
                Keyboard.NoteWriting();
                break;
            case Kind.Motion:
                MoveTo(input.Position);
                if (_held >= 0) _drag += input.Delta;
                break;
            case Kind.Button:
                if (input.Down) Settle();
                MoveTo(input.Position);
                if (input.Down) ClickSeries.Press(Device.Pointer, input.After, input.At, input.Code);
                Device.SetButton(input.Code, input.Down);
                if (input.Down) (_held, _heldByFinger) = (input.Code, input.ByFinger);
                else if (_held == input.Code) _held = -1;
                _answered |= !input.Down;
                Hand(input.Down ? EventType.MouseDown : EventType.MouseUp, input.Code);
                break;
            case Kind.Wheel:
                Device.Scroll(input.Delta.Y);
                Gui.Hear(EventType.ScrollWheel, _mouse, delta: new Vector2(input.Delta.X, -input.Delta.Y));
                CanvasEvents.Push(EventType.ScrollWheel, _mouse, wheel: -input.Delta.Y);
                break;
            case Kind.Finger:
                if (input.Phase == TouchPhase.Began) Settle();
                var finger = input.Position * new Vector2(Screen.Width, Screen.Height);
                if (input.Phase == TouchPhase.Began) ClickSeries.Press(FromBottom(finger), input.After, input.At);
                Device.SetTouch(input.Code, FromBottom(finger), input.Phase);
                CanvasEvents.Push(input.Phase switch { TouchPhase.Began => EventType.MouseDown, TouchPhase.Moved => EventType.MouseDrag, _ => EventType.MouseUp }, finger, input.Code);
                break;
            case Kind.Focus:
                if (!input.Down) Settle();
                App.Focused = input.Down;
                game.OnFocusChanged(input.Down);
                break;
            case Kind.Pause:
                game.OnPause(input.Down);
                break;
        }
    }

    /// <summary>Whoever wants the keyboard by himself asks first, and again in the next frame if he must wait for it.</summary>
    internal static bool WaitsForWord() => _settles |= Device.CompositionText.Length > 0;

    /// <summary>A word that is still being composed goes into its field, before that loses the keyboard.</summary>
    static void Settle()
    {
        if (Device.CompositionText.Length == 0) return;
        Write(Device.CompositionText);
        Device.RestartComposition();
    }

    /// <summary>The input method has to give up the word that it is composing.</summary>
    internal static void CutOff()
    {
        if (Device.CompositionText.Length > 0) _settled = Device.CompositionText;
        Device.Compose("", 0);
    }

    static void Write(string text)
    {
        foreach (var character in text) Keyboard.Letter(character);
    }

    static void Press(in Input input)
    {
        if (!input.Down)
        {
            Device.SetKey((Key)input.Code, false);
            return;
        }

        if (Device.Composes) _settled = "";
        // Held down, it would answer one question after the other.
        var answers = (Key)input.Code is Key.Return or Key.KeypadEnter;
        if (answers && input.Held) return;
        _answered |= answers;
        Keyboard.Press((Key)input.Code, input.Modifiers, input.Held || Clock.Unscaled - input.At > LongestWait);
    }

    static void MoveTo(Vector2 position)
    {
        _mouse = Gui.Pointer = position;
        Device.SetPointer(FromBottom(position));
    }

    static void FlushDrag()
    {
        if (_drag == Vector2.Zero) return;
        if (_held >= 0) Hand(EventType.MouseDrag, _held);
        _drag = Vector2.Zero;
    }

    static void Hand(EventType type, int button)
    {
        Gui.Hear(type, _mouse, button, delta: _drag);
        if (!_heldByFinger) CanvasEvents.Push(type, _mouse, button: button);
    }

    static Vector2 FromBottom(Vector2 position) => new(position.X, Screen.Height - position.Y);

    /// <param name="start">Where the caret stands or the marked part begins; below 0 = unknown.</param>
    static void Compose(string text, int start, int length)
        => Push(new Input(Kind.Composition, Text: text, Caret: start < 0 ? text.Length : start + Math.Max(length, 0)));

    /// <summary>Runs inside the window library, so it only notes the event; offsets are those of its event records.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Receive(void* data, byte* e)
    {
        int Int(int at) => *(int*)(e + at);
        float Float(int at) => *(float*)(e + at);
        switch (*(uint*)e)
        {
            case 0x103 or 0x106: // to the background, and back
                Push(new Input(Kind.Pause, Down: *(uint*)e == 0x103));
                break;
            case 0x200 when e[12] is 12 or 13: // focus gained, lost
                Push(new Input(Kind.Focus, Down: e[12] == 12));
                break;
            case 0x300 or 0x301 when !Sdl.KeyIsFalse:
                var (down, modifiers) = (*(uint*)e == 0x300, KeyMap.Modifiers(*(ushort*)(e + 24)));
                Sdl.ListenForCharacter(down && KeyMap.Writes(Int(20), modifiers));
                Push(new Input(Kind.Key, (int)KeyMap.FromSystem(Int(20)), down, Modifiers: modifiers, Held: e[13] != 0));
                break;
            case 0x302:
                Compose(Sdl.Text(e + 12), Int(44), Int(48));
                break;
            case 0x305:
                Compose(Sdl.TakeText(ref *(byte**)(e + 16)), Int(24), Int(28));
                break;
            case 0x303:
                Sdl.ListenForCharacter(false);
                Push(new Input(Kind.Text, Text: Sdl.Text(e + 12)));
                break;
            case 0x400:
                Push(new Input(Kind.Motion, Position: new Vector2(Int(20), Int(24)), Delta: new Vector2(Int(28), Int(32))));
                break;
            case 0x401 or 0x402:
                // The library counts left, middle, right; the game left, right, middle.
                var button = e[16] switch { 1 => 0, 2 => 2, 3 => 1, var other => other - 1 };
                Push(new Input(Kind.Button, button, *(uint*)e == 0x401, new Vector2(Int(20), Int(24)), ByFinger: Int(12) == -1));
                break;
            case 0x403:
                Push(new Input(Kind.Wheel, Delta: new Vector2(Float(28), Float(32))));
                break;
            case >= 0x700 and <= 0x702 when !Sdl.IsTouchpad(*(long*)(e + 8)):
                var phase = *(uint*)e switch { 0x700 => TouchPhase.Began, 0x701 => TouchPhase.Ended, _ => TouchPhase.Moved };
                Push(new Input(Kind.Finger, (int)*(long*)(e + 16), Position: new Vector2(Float(24), Float(28)), Phase: phase));
                break;
        }

        return 0;
    }
}
