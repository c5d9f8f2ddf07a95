using System.Numerics;

namespace Zor.Engine;

public enum EventType { Layout, Repaint, MouseDown, MouseUp, MouseDrag, ScrollWheel, KeyDown, Ignore, Used }

/// <summary>One event of the GUI pass. <see cref="Type"/> is Ignore or Used for those who shall not act on it; <see cref="RawType"/> never changes.</summary>
public sealed class GuiEvent
{
    EventType _type;

    /// <summary>Reads as Ignore while the event is shielded, while a press or wheel belongs to something that lies above the caller, or a key to a question.</summary>
    public EventType Type
    {
        get => Hidden ? EventType.Ignore : _type;
        // Whoever doesn't see the press can't take it away from its owner either.
        set { if (!Hidden) _type = value; }
    }
    public EventType RawType { get; internal set; }
    /// <summary>In the current local coordinates of the pass.</summary>
    public Vector2 Mouse => Gui.ToLocal(ScreenMouse);
    /// <summary>Movement since the last event, or the wheel's notches (down is positive), in local units.</summary>
    public Vector2 Delta => RawType == EventType.ScrollWheel ? ScreenDelta : Gui.ToLocalDelta(ScreenDelta);
    /// <summary>Pixels from the top left of the screen.</summary>
    public Vector2 ScreenMouse { get; internal set; }
    public Vector2 ScreenDelta { get; internal set; }
    public int Button { get; internal set; }
    /// <summary>None for a typed character.</summary>
    public Key Key { get; internal set; }
    /// <summary>'\0' for a key press; a surrogate pair arrives as two events.</summary>
    public char Character { get; internal set; }
    public KeyModifiers Modifiers { get; internal set; }

    public bool IsMouse => RawType is EventType.MouseDown or EventType.MouseUp or EventType.MouseDrag or EventType.ScrollWheel;
    public void Use() => Type = EventType.Used;

    /// <summary>What lies under the pointer belongs to a window or claimed box called later.</summary>
    internal bool Covered { get; set; }
    bool Hidden => RawType == EventType.KeyDown ? !Gui.HearsKeys : Gui.Shielded ? IsMouse : Covered && _type is (EventType.MouseDown or EventType.ScrollWheel);

    /// <summary>Somebody used it.</summary>
    internal bool Taken => _type == EventType.Used;

    internal void Begin(EventType type, Vector2 screenMouse) => (_type, RawType, ScreenMouse, Covered) = (type, type, screenMouse, false);
}
