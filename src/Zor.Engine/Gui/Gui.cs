using System.Numerics;

namespace Zor.Engine;

/// <summary>
/// The immediate-mode GUI. The whole pass runs once an event: for each input as it comes, and once a frame for layout and repaint.
/// What is called first under the pointer gets the press; what is called later is painted above. Everything uses absolute rectangles.
/// </summary>
public static partial class Gui
{
    /// <summary>All that a group, a window or a failing panel must hand back as it found it.</summary>
    struct PassState
    {
        public Matrix3x2 Matrix, Inverse;
        /// <summary>The local origin in the matrix's own space.</summary>
        public Vector2 Origin;
        /// <summary>In screen pixels.</summary>
        public Rect Clip;
        public Color Color, ContentColor, BackgroundColor;
        public bool Enabled, Shielded;
        public GuiSkin Skin;
        /// <summary>Seeds of control ids: of the window, and of the groups inside it.</summary>
        public int WindowSeed, GroupSeed;
        /// <summary>Claims made so far in this window.</summary>
        public int Claims;
        /// <summary>The one that is being drawn.</summary>
        public Listener? Question;
    }

    static readonly GuiEvent Event = new();
    static readonly HashSet<string> Reported = [];
    static PassState _now = Fresh();
    /// <summary>Something of this event was not drawn to its end.</summary>
    static bool _failed;
    /// <summary>What drew the last pass, and with it what the player sees.</summary>
    static Action? _draw;

    // --- the pass; all of it is reset before each event ---

    /// <summary>Null outside the pass.</summary>
    public static GuiEvent? Current { get; private set; }

    public static Matrix3x2 Matrix
    {
        get => _now.Matrix;
        set => (_now.Matrix, _now.Inverse) = (value, Matrix3x2.Invert(value, out var inverse) ? inverse : default);
    }

    public static Color Color { get => _now.Color; set => _now.Color = value; }
    public static Color ContentColor { get => _now.ContentColor; set => _now.ContentColor = value; }
    public static Color BackgroundColor { get => _now.BackgroundColor; set => _now.BackgroundColor = value; }
    public static bool Enabled { get => _now.Enabled; set => _now.Enabled = value; }
    /// <summary>Set around the drawing of what shall not see the mouse.</summary>
    public static bool Shielded { get => _now.Shielded; set => _now.Shielded = value; }
    public static GuiSkin Skin { get => _now.Skin; set => _now.Skin = value; }

    /// <summary>Screen pixels (from the top left) to the coordinates of the current group and matrix.</summary>
    public static Vector2 ToLocal(Vector2 screen) => Vector2.Transform(screen, _now.Inverse) - _now.Origin;
    public static Vector2 ToLocalDelta(Vector2 screen) => Vector2.TransformNormal(screen, _now.Inverse);
    public static Vector2 ToScreen(Vector2 local) => Vector2.Transform(local + _now.Origin, _now.Matrix);

    /// <summary>The smallest upright screen rectangle around a local one.</summary>
    public static Rect ToScreen(Rect local)
    {
        Vector2 a = ToScreen(local.Position), b = ToScreen(local.Position + local.Size);
        if (_now.Matrix.M12 == 0 && _now.Matrix.M21 == 0) return Rect.FromEdges(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y), MathF.Max(a.X, b.X), MathF.Max(a.Y, b.Y));
        Vector2 c = ToScreen(new Vector2(local.Right, local.Y)), d = ToScreen(new Vector2(local.X, local.Bottom));
        Vector2 min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), max = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        return new Rect(min, max - min);
    }

    /// <summary>Scales what follows about a point of the current local coordinates.</summary>
    public static void ScaleAround(Vector2 point, float scale) => Matrix = Matrix3x2.CreateScale(scale, point + _now.Origin) * Matrix;

    /// <summary>Turns what follows clockwise about a point of the current local coordinates.</summary>
    public static void RotateAround(Vector2 point, float degrees) => Matrix = Matrix3x2.CreateRotation(degrees * MathF.PI / 180, point + _now.Origin) * Matrix;

    // --- the driver: the host and tests ---

    /// <summary>Where the pointer is when no event says so, in pixels from the top left; hover is read from it.</summary>
    public static Vector2 Pointer { get; set; }

    /// <summary>Lays out and paints what is to be seen from now on.</summary>
    public static void Run(Action draw)
    {
        _draw = draw;
        RunEvent(EventType.Layout, draw);
        RunEvent(EventType.Repaint, draw);
    }

    /// <summary>Offers an event of mouse or keyboard to what is on the screen.</summary>
    /// <param name="screen">In pixels from the top left.</param>
    /// <returns>Whether something took it.</returns>
    public static bool Hear(EventType type, Vector2 screen = default, int button = 0, Key key = Key.None, char character = '\0', KeyModifiers modifiers = 0, Vector2 delta = default)
    {
        if (type != EventType.KeyDown) Pointer = screen;
        if (_draw == null) return false;
        (Event.ScreenDelta, Event.Button) = (delta, button);
        (Event.Key, Event.Character, Event.Modifiers) = (key, character, modifiers);
        RunEvent(type, _draw);
        return Event.Taken;
    }

    /// <summary>
    /// Draws a part that may fail without harm to the rest: its trace is logged once, and whatever comes next finds the pass as it was.
    /// </summary>
    public static void Guard<T>(T part, Action<T> draw)
    {
        var before = _now;
        var depth = Frames.Count;
        _lastField = 0;
        try
        {
            draw(part);
        }
        catch (Exception ex)
        {
            _failed = true;
            Report(ex);
        }

        _now = before with { Claims = _now.Claims };
        if (Frames.Count > depth) Frames.RemoveRange(depth, Frames.Count - depth);
    }

    /// <summary>Forgets all that lives from pass to pass. Tests begin with it, since the GUI is one for the whole process.</summary>
    public static void Reset()
    {
        HotControl = 0;
        ClickSeries.Forget();
        Keyboard.Forget();
        Pointer = new Vector2(-1);
        Listeners.RemoveAll(static listener => listener.Owner != null);
        World.Field = 0;
        _draw = null;
        Windows.Clear();
        _painted.Clear();
        _wheelId = 0;
    }

    /// <summary>Paints at once, where the caller stands among the canvases. Nothing in it takes input.</summary>
    internal static void PaintNow(Action draw)
    {
        Event.Begin(EventType.Repaint, Pointer);
        (_now, Current) = (Fresh(), Event);
        Guard(draw, static draw => draw());
        (_now, Current) = (Fresh(), null);
    }

    static void RunEvent(EventType type, Action draw)
    {
        var e = Event;
        e.Begin(type, Pointer);
        _now = Fresh();
        Current = e;
        BeginIds(e);
        (_listener, _opened) = (Listeners[^1], null);
        BeginClaims(e);
        _failed = false;
        Guard(draw, static draw => draw());
        _now = Fresh();
        Frames.Clear();
        EndClaims(e);
        EndIds(e);
        Current = null;
    }

    /// <summary>A panel that fails does so sixty times a second: its trace is logged once.</summary>
    static void Report(Exception e)
    {
        var trace = e.ToString();
        if (Reported.Count < 100 && Reported.Add(trace)) Log.Error("GUI", e);
    }

    static PassState Fresh() => new()
    {
        Matrix = Matrix3x2.Identity,
        Inverse = Matrix3x2.Identity,
        Clip = new Rect(0, 0, Screen.Width, Screen.Height),
        Color = Color.White,
        ContentColor = Color.White,
        BackgroundColor = Color.White,
        Enabled = true,
        Skin = GuiSkin.Default,
    };
}
