using System.Numerics;

namespace Zor.Engine;

public enum Fit { Stretch, Inside, Crop }

/// <summary>
/// The immediate-mode GUI. The whole pass runs once an event: a layout event, the queued input events in order, one repaint.
/// What is called first under the pointer gets the press; what is called later is painted above. Everything uses absolute rectangles.
/// </summary>
public static class Gui
{
    // --- the pass; all of it is reset before each event ---
    /// <summary>Null outside the pass.</summary>
    public static GuiEvent? Current => throw new NotImplementedException();
    public static Matrix3x2 Matrix { get; set; } = Matrix3x2.Identity;
    public static Color Color { get; set; } = Color.White;
    public static Color ContentColor { get; set; } = Color.White;
    public static Color BackgroundColor { get; set; } = Color.White;
    public static bool Enabled { get; set; } = true;
    public static GuiSkin Skin { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Screen pixels (from the top left) to the coordinates of the current group and matrix.</summary>
    public static Vector2 ToLocal(Vector2 screen) => throw new NotImplementedException();
    public static Vector2 ToLocalDelta(Vector2 screen) => throw new NotImplementedException();
    public static Vector2 ToScreen(Vector2 local) => throw new NotImplementedException();

    // --- ids and focus ---
    /// <summary>The control that owns the press; 0 = none.</summary>
    public static int HotControl { get; set; }
    /// <summary>The text control that has the keyboard; 0 = none.</summary>
    public static int KeyboardControl { get; set; }
    public static string FocusedName => throw new NotImplementedException();
    public static TextEditor? FocusedEditor => throw new NotImplementedException();
    /// <summary>An id that is the same for the same control in every event, though rows come and go.</summary>
    public static int GetId(string hint, Rect rect, bool focusable = false) => throw new NotImplementedException();
    /// <summary>Names the next text control.</summary>
    public static void SetNextName(string name) => throw new NotImplementedException();
    /// <summary>Gives the keyboard to the control of that name, now or when it is next drawn, and selects its text; "" takes it away.</summary>
    public static void Focus(string name) => throw new NotImplementedException();

    // --- controls; style null = the skin's own ---
    public static void Label(Rect rect, string text, GuiStyle? style = null) => throw new NotImplementedException();
    public static void Box(Rect rect, string text = "", GuiStyle? style = null) => throw new NotImplementedException();
    public static bool Button(Rect rect, string text, GuiStyle? style = null) => throw new NotImplementedException();
    /// <summary>Takes clicks and paints nothing.</summary>
    public static bool HitArea(Rect rect) => throw new NotImplementedException();
    public static bool Toggle(Rect rect, bool on, string text, GuiStyle? style = null) => throw new NotImplementedException();
    public static string TextField(Rect rect, string text, int maxLength = int.MaxValue, GuiStyle? style = null) => throw new NotImplementedException();
    public static string PasswordField(Rect rect, string text, char mask = '*', int maxLength = int.MaxValue, GuiStyle? style = null) => throw new NotImplementedException();

    // --- groups, scroll views, windows ---
    public static void BeginGroup(Rect rect) => throw new NotImplementedException();
    public static void EndGroup() => throw new NotImplementedException();
    /// <summary>Clips to the view and shows content point p at view + p − content origin − scroll. No visible bars.</summary>
    public static Vector2 BeginScroll(Rect view, Vector2 scroll, Rect content) => throw new NotImplementedException();
    public static void EndScroll() => throw new NotImplementedException();
    /// <summary>
    /// Runs the body at once, with the origin at the window's corner, clipped to the window and not to the caller's group.
    /// Returns the caller's rectangle, or once the dragged one. Style null = no background. passThrough lets the mouse reach what lies below.
    /// </summary>
    public static Rect Window(int id, object owner, Rect rect, Action<int> body, GuiStyle? style = null, bool passThrough = false) => throw new NotImplementedException();
    /// <summary>Notes a box drawn without a window, so that presses on it don't reach what lies below.</summary>
    public static void Claim(Rect rect) => throw new NotImplementedException();
    /// <summary>Makes this band of the current window drag it. Called last in the body.</summary>
    public static void DragWindow(Rect band) => throw new NotImplementedException();
    public static void BringToFront(int id) => throw new NotImplementedException();
    public static void FocusWindow(int id) => throw new NotImplementedException();

    // --- painting; only in a repaint, tinted by Color ---
    public static void Draw(Rect rect, Texture? texture, Fit fit = Fit.Stretch) => throw new NotImplementedException();
    /// <summary>uv counts from the texture's bottom left; a negative size mirrors.</summary>
    public static void DrawUv(Rect rect, Texture? texture, Rect uv) => throw new NotImplementedException();
    public static void Fill(Rect rect, Color color) => throw new NotImplementedException();
    /// <summary>Exactly this colour; radii: top left, top right, bottom right, bottom left.</summary>
    public static void DrawRounded(Rect rect, Texture? texture, Color color, Vector4 radii) => throw new NotImplementedException();
    public static void DrawSprite(Rect rect, Sprite? sprite, Fit fit = Fit.Stretch) => throw new NotImplementedException();

    // --- the driver: the host and tests ---
    /// <summary>Queues an input event for the next pass.</summary>
    public static void Push(EventType type, Vector2 screenMouse = default, int button = 0, Key key = Key.None, char character = '\0', KeyModifiers modifiers = 0, Vector2 delta = default)
        => throw new NotImplementedException();
    /// <summary>Runs the layout event, the queued input events and the repaint through <paramref name="draw"/>.</summary>
    public static void Run(Action draw) => throw new NotImplementedException();
}
