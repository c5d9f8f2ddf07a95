using System.Runtime.InteropServices;

namespace Zor.Engine;

/// <summary>Ids, the control that owns the press, and the one that has the keyboard.</summary>
public static partial class Gui
{
    /// <summary>How many controls with the same seed were called in this event: equal ones are told apart by their order.</summary>
    static readonly Dictionary<int, int> Calls = [];
    static readonly TextEditor Editor = new();
    static string? _nextName;
    /// <summary>The text control that was called last in the window.</summary>
    static int _lastField;
    static bool _keyboardSeen;
    /// <summary>The keyboard was given to its field, and not only given back.</summary>
    static bool _entered;

    /// <summary>The control that owns the press; 0 = none.</summary>
    public static int HotControl { get; set; }

    /// <summary>The text control that has the keyboard; 0 = none.</summary>
    public static int KeyboardControl
    {
        get => Listeners[^1].Field;
        set => Enter(value == 0 ? Listeners[^1] : _now.Question ?? World, value);
    }

    static void Enter(Listener listener, int field)
    {
        if (field != KeyboardControl) _entered = field != 0;
        TurnTo(listener, field);
    }

    static void ChangeField(int before)
    {
        if (KeyboardControl == before) return;
        if (KeyboardControl == 0 || InputNode.AnyFocused) Device.Literal = false;
        // A control drawn before it got the focus is only missed in the next repaint.
        _keyboardSeen = true;
        Editor.Text = "";
        Editor.MoveToEnd();
        _textShift = 0;
    }

    public static bool IsFocused(string name) => KeyboardControl == IdOf(name);

    /// <summary>In a repaint: the control that has the keyboard was drawn already.</summary>
    public static bool SawKeyboard => KeyboardControl != 0 && _keyboardSeen;

    public static TextEditor? FocusedEditor => KeyboardControl == 0 ? null : Editor;

    /// <summary>An id that is the same for the same control in every event, though rows come and go.</summary>
    public static int GetId(string hint, Rect rect, bool focusable = false)
    {
        if (!focusable) return Distinct(HashCode.Combine(_now.GroupSeed, hint.GetHashCode(), rect.X, rect.Y, rect.Width, rect.Height));
        _lastField = Distinct(_nextName is { } name ? IdOf(name) : HashCode.Combine(_now.WindowSeed, hint.GetHashCode()));
        _nextName = null;
        _keyboardSeen |= _lastField == KeyboardControl;
        return _lastField;
    }

    /// <summary>The text control that was called last in this window has the keyboard.</summary>
    public static bool InLastField => _lastField != 0 && _lastField == KeyboardControl;

    /// <summary>Names the next text control.</summary>
    public static void SetNextName(string name) => _nextName = name;

    /// <summary>Gives the keyboard to the control of that name, if it is drawn until the next repaint has ended; "" takes it away.</summary>
    public static void Focus(string name)
    {
        if (!IsFocused(name)) KeyboardControl = name.Length > 0 ? IdOf(name) : 0;
    }

    static int IdOf(string name) => HashCode.Combine(1, name.GetHashCode());

    static int Distinct(int seed)
    {
        ref var count = ref CollectionsMarshal.GetValueRefOrAddDefault(Calls, seed, out _);
        var id = count++ == 0 ? seed : HashCode.Combine(seed, count);
        if (id == 0) id = 1;
        if (Current is { RawType: EventType.MouseDown }) ClickSeries.Note(id);
        return id;
    }

    static void BeginIds(GuiEvent e)
    {
        Calls.Clear();
        (_nextName, _lastField) = (null, 0);
        if (e.RawType == EventType.Repaint) _keyboardSeen = false;
    }

    static void EndIds(GuiEvent e)
    {
        // A release that a shield or a swipe kept from its control must not leave it pressed.
        if (e is { RawType: EventType.MouseUp, Button: 0 }) HotControl = 0;
        // A field that is no longer drawn would keep all hotkeys off.
        if (e.RawType != EventType.Repaint) return;
        if (KeyboardControl != 0 && !_keyboardSeen && !_failed && !InputNode.AnyFocused) KeyboardControl = 0;
        EndQuestions();
    }
}
