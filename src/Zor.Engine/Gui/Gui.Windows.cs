using System.Numerics;
using System.Runtime.CompilerServices;

namespace Zor.Engine;

/// <summary>Groups, scroll views, windows, and who owns a press where several of them overlap.</summary>
public static partial class Gui
{
    const float WheelStep = 50;

    struct GroupFrame
    {
        public Vector2 Origin;
        public Rect Clip;
        public int Seed;
        /// <summary>Of a scroll view: its id, place in the outer coordinates, and how far it can scroll.</summary>
        public int ScrollId;
        public Rect View;
        public Vector2 Scroll, Range;
    }

    sealed class WindowState(int id, object owner)
    {
        public readonly int Id = id;
        public readonly object Owner = owner;
        public readonly int Seed = HashCode.Combine(id, RuntimeHelpers.GetHashCode(owner));
        /// <summary>Where the pointer took the window, in its own coordinates.</summary>
        public Vector2 Grab;
        public Vector2 Dragged;
    }

    /// <summary>A place that keeps the mouse from what was called before it.</summary>
    /// <param name="Open">On this part of it pointer and presses belong to the next one below; the wheel doesn't.</param>
    readonly record struct ClaimedArea(int Id, int Number, Rect Screen, Rect Open, Listener? Question)
    {
        /// <summary>A box that moved since is still known by its place in the order.</summary>
        public bool Is(int id, int number) => Id == id || Number == number;
    }

    static readonly List<GroupFrame> Frames = [];
    static readonly List<WindowState> Windows = [];
    static List<ClaimedArea> _claims = [], _painted = [];
    static ClaimedArea? _owner;
    /// <summary>What was pressed last: it hears all of some quick clicks, also where the first of them has opened something over it.</summary>
    static ClaimedArea? _pressed;
    static WindowState? _window;
    static int _wheelId;
    static Vector2 _wheel;

    // --- groups and scroll views ---

    /// <param name="subject">What its controls act on: the same button for something else is another one.</param>
    public static void BeginGroup(Rect rect, object? subject = null)
    {
        Frames.Add(new GroupFrame { Origin = _now.Origin, Clip = _now.Clip, Seed = _now.GroupSeed });
        Enter(rect, rect.Position);
        _now.GroupSeed = HashCode.Combine(_now.GroupSeed, rect.X, rect.Y, rect.Width, rect.Height, subject);
    }

    public static void EndGroup()
    {
        if (Frames.Count > 0) Leave();
    }

    /// <summary>Clips to the view and shows content point p at view + p − content origin − scroll. No visible bars.</summary>
    public static Vector2 BeginScroll(Rect view, Vector2 scroll, Rect content)
    {
        var id = GetId("scroll", view);
        if (id == _wheelId)
        {
            scroll += _wheel;
            (_wheelId, _wheel) = (0, default);
        }

        var range = Vector2.Max(content.Size - view.Size, Vector2.Zero);
        scroll = Vector2.Clamp(scroll, Vector2.Zero, range);
        Frames.Add(new GroupFrame { Origin = _now.Origin, Clip = _now.Clip, Seed = _now.GroupSeed, ScrollId = id, View = view, Scroll = scroll, Range = range });
        Enter(view, view.Position - content.Position - scroll);
        _now.GroupSeed = id;
        return scroll;
    }

    public static void EndScroll()
    {
        if (Frames.Count == 0) return;
        var frame = Leave();
        if (Current is not { Type: EventType.ScrollWheel } e || !PointerIn(frame.View)) return;
        var step = e.Delta * WheelStep;
        var moved = Vector2.Clamp(frame.Scroll + step, Vector2.Zero, frame.Range) - frame.Scroll;
        // At its end a list hands the wheel on to the one around it.
        if (moved == Vector2.Zero) return;
        (_wheelId, _wheel) = (frame.ScrollId, moved);
        e.Use();
    }

    static void Enter(Rect area, Vector2 origin)
    {
        _now.Clip = _now.Clip.Intersect(ToScreen(area));
        _now.Origin += origin;
    }

    static GroupFrame Leave()
    {
        var frame = Frames[^1];
        Frames.RemoveAt(Frames.Count - 1);
        (_now.Origin, _now.Clip, _now.GroupSeed) = (frame.Origin, frame.Clip, frame.Seed);
        return frame;
    }

    // --- windows ---

    /// <summary>
    /// Runs the body at once, so that what is called later lies above. The origin is the window's corner; the window clips it, and not
    /// the caller's group.
    /// Returns the caller's rectangle, or once the dragged one. Style null = no background.
    /// </summary>
    /// <param name="open">
    /// On this place pointer and presses belong to what the window covers there. The wheel stays its own, and the world behind the GUI gets nothing.
    /// </param>
    public static Rect Window(int id, object owner, Rect rect, Action<int> body, GuiStyle? style = null, Rect open = default)
    {
        var window = StateOf(id, owner);
        var caller = _now;
        var outer = _window;
        var depth = Frames.Count;
        var covered = Current is { Covered: true };
        var screenOpen = open == default ? open : ToScreen(open);

        _window = window;
        _now.Clip = new Rect(0, 0, Screen.Width, Screen.Height);
        (_now.WindowSeed, _now.GroupSeed, _now.Claims) = (window.Seed, window.Seed, 0);
        _lastField = 0;
        Enter(rect, rect.Position);
        Claim(window.Seed, window.Seed, _now.Clip, screenOpen);
        try
        {
            style?.Draw(new Rect(Vector2.Zero, rect.Size), "");
            body(id);
        }
        finally
        {
            _now = caller;
            _window = outer;
            if (Frames.Count > depth) Frames.RemoveRange(depth, Frames.Count - depth);
            if (Current is { } e) e.Covered = covered;
        }

        var dragged = window.Dragged;
        window.Dragged = default;
        return rect.Moved(dragged.X, dragged.Y);
    }

    /// <summary>Makes this band of the current window drag it. Called last in the body.</summary>
    public static void DragWindow(Rect band)
    {
        if (_window is not { } window || Current is not { } e) return;
        var id = GetId("drag", default);
        switch (e.Type)
        {
            // The band may start above the group it is called in: only the window itself clips it.
            case EventType.MouseDown when e.Button == 0 && Enabled && band.Contains(e.Mouse) && WindowContainsPointer(window):
                HotControl = id;
                window.Grab = e.Mouse;
                e.Use();
                break;
            case EventType.MouseDrag when HotControl == id:
                window.Dragged = e.Mouse - window.Grab;
                e.Use();
                break;
            case EventType.MouseUp when HotControl == id:
                HotControl = 0;
                e.Use();
                break;
        }
    }

    static WindowState StateOf(int id, object owner)
    {
        foreach (var known in Windows) if (known.Id == id && ReferenceEquals(known.Owner, owner)) return known;
        WindowState made = new(id, owner);
        Windows.Add(made);
        return made;
    }

    // --- claims ---

    /// <summary>
    /// Notes a box drawn without a window, so that presses on it don't reach what lies below. Its controls are called after it.
    /// Whatever is painted over windows or other claimed boxes and wants the mouse must claim its place, too.
    /// </summary>
    public static void Claim(Rect rect)
        => Claim(GetId("claim", rect), HashCode.Combine(_now.WindowSeed, _now.Claims++), _now.Clip.Intersect(ToScreen(rect)), default);

    static void Claim(int id, int number, Rect screen, Rect open)
    {
        if (Current is not { } e) return;
        if (e.RawType == EventType.MouseDown) ClickSeries.Note(id);
        if (e.RawType == EventType.Repaint) _claims.Add(new ClaimedArea(id, number, screen, open, _now.Question));
        if (_owner is { } owner && owner.Is(id, number)) e.Covered = false;
    }

    /// <summary>Whether a window or claimed box of the last repaint lies at a point of the screen, in pixels from the top left.</summary>
    public static bool Owns(Vector2 screen)
    {
        foreach (var area in _painted)
            if (area.Screen.Contains(screen)) return true;
        return false;
    }

    /// <summary>True while the pointer lies on something that is called, and so painted, later.</summary>
    public static bool PointerCovered => Current is { Covered: true };

    static bool WindowContainsPointer(WindowState window)
    {
        foreach (var area in _painted) if (area.Id == window.Seed) return area.Screen.Contains(Current!.ScreenMouse);
        return true;
    }

    static void BeginClaims(GuiEvent e)
    {
        _owner = null;
        if (e.RawType == EventType.Repaint) _claims.Clear();
        for (var i = _painted.Count - 1; i >= 0 && _owner == null; i--)
            if (_painted[i].Screen.Contains(e.ScreenMouse) && (e.RawType == EventType.ScrollWheel || !_painted[i].Open.Contains(e.ScreenMouse))) _owner = _painted[i];
        if (e.RawType == EventType.MouseDown)
        {
            if (ClickSeries.GoesOn && _pressed is { } pressed)
            {
                if (!_painted.Exists(area => area.Is(pressed.Id, pressed.Number))) ClickSeries.Hid(pressed.Screen);
                else if (!pressed.Screen.Contains(e.ScreenMouse) && _owner is { } other && ClickSeries.Knows(other.Id)) ClickSeries.Begin();
                else _owner = pressed;
            }

            _pressed = _owner;
        }

        e.Covered = _owner != null;
    }

    /// <summary>What the last repaint claimed decides about the presses that follow it: the player aims at what is on the screen.</summary>
    static void EndClaims(GuiEvent e)
    {
        _window = null;
        if (e.RawType == EventType.MouseDown && !ClickSeries.GoesOn) EndPress();
        if (e.RawType == EventType.Repaint) (_claims, _painted) = (_painted, _claims);
    }
}
