namespace Zor.Client;

/// <summary>
/// The buttons of panels and screens: an invisible button takes the click, and a plate with a label that shrinks to fit is
/// painted over it. A double click presses it once.
/// </summary>
public static class UiButton
{
    public enum Kind { Gold, Red, Brown }

    const float Border = 1.5f, PressedShade = 0.68f, PlainShade = 0.82f;
    const int FontSize = 15, MinFontSize = 10, MinHeight = 28, FingerHeight = 30;

    static readonly Color Edge = new(0.98f, 0.80f, 0.40f);
    static readonly Color DisabledOnDark = new(0.78f, 0.70f, 0.58f);
    static readonly Color Shadow = new(0.15f, 0.08f, 0.02f, 0.85f);

    static readonly (Color Face, Color Grain)[] Kinds =
    [
        (new(0.72f, 0.52f, 0.25f), new(1, 0.92f, 0.70f, 0.28f)),
        (new(0.60f, 0.09f, 0.07f), new(1, 0.55f, 0.45f, 0.30f)),
        (new(0.33f, 0.20f, 0.10f), new(1, 1, 1, 0.85f)),
    ];

    static GuiStyle? _bar, _label;

    static Texture? Grain => UiSkin.ButtonTexture;

    /// <summary>A gold button, at least 28 high.</summary>
    /// <param name="enabled">Otherwise it is drawn pale and takes no clicks.</param>
    public static bool Draw(Rect rect, string label, bool enabled = true, int size = FontSize) => Exact(Fit(rect, MinHeight), label, enabled, size);

    /// <summary>A gold button of exactly this height.</summary>
    public static bool Exact(Rect rect, string label, bool enabled = true, int size = FontSize) => Draw(rect, label, Kind.Gold, size, enabled);

    /// <summary>Of exactly this height, for going on step by step: each of some quick clicks counts.</summary>
    public static bool Step(Rect rect, string label, bool enabled = true) => Draw(rect, label, Kind.Gold, FontSize, enabled, repeats: true);

    public static bool Danger(Rect rect, string label) => Draw(rect, label, Kind.Red, FontSize);
    public static bool Plain(Rect rect, string label) => Draw(Fit(rect, MinHeight), label, Kind.Brown, FontSize);

    /// <summary>Its label grows with its height.</summary>
    public static bool Large(Rect rect, string label, bool enabled = true)
    {
        var size = (int)MathF.Floor(0.4f * rect.Height);
        return Draw(rect, label, enabled, size < 16 ? FontSize : size);
    }

    /// <summary>Beside a text field and as high as it, in the middle of a form's row.</summary>
    public static bool Field(Rect row, string label, bool enabled = true) => Submit(UiInput.Fit(row), label, enabled);

    /// <summary>Does something with the field that was drawn before it. Return in that field presses it, and the keyboard is free again.</summary>
    public static bool Submit(Rect rect, string label, bool enabled = true) => Exact(rect, label, enabled) || (enabled && UiInput.TakeSubmit());

    /// <summary>Grown to a height around its middle; a higher one stays.</summary>
    public static Rect Fit(Rect rect, float height) =>
        rect.Height >= height ? rect : rect with { Y = rect.Y + (rect.Height - height) / 2, Height = height };

    public static bool Draw(Rect rect, string label, Kind kind, int maxFont, bool enabled = true, bool repeats = false)
    {
        var outer = Gui.Enabled;
        Gui.Enabled = outer && enabled;
        // A finger may miss a low button by a little.
        var clicked = Gui.HitArea(TouchInput.Wanted ? Fit(rect, FingerHeight) : rect, out var held, label, repeats);
        if (Gui.Painting) Paint(rect, label, kind, maxFont, held, Gui.Enabled);
        Gui.Enabled = outer;
        return clicked;
    }

    static void Paint(Rect rect, string label, Kind kind, int maxFont, bool held, bool enabled)
    {
        var tint = Gui.Color;
        var shade = held ? PressedShade : 1;
        // A disabled plate fades, its letters don't: one wants to read what can't be done yet.
        var alpha = tint.A * (enabled ? 1 : 0.35f);
        // The styles would dim a disabled button once more.
        Gui.Enabled = true;
        var hasPicture = kind != Kind.Red && Grain != null;
        if (hasPicture)
        {
            Gui.Color = tint.Shaded(kind == Kind.Brown ? PlainShade * shade : shade).WithAlpha(alpha);
            Bar.Draw(rect, "");
        }
        else DrawPlate(rect, kind, tint.Shaded(shade).WithAlpha(alpha), tint.WithAlpha(alpha));

        if (label.Length > 0 && !enabled) DrawLabel(rect, label, maxFont, UiInk.Active ? UiInk.Text : DisabledOnDark, tint.A, shaded: false);
        else if (label.Length > 0) DrawLabel(rect, label, maxFont, hasPicture ? UiSkin.Cream : Color.White, alpha);
        Gui.Color = tint;
    }

    static void DrawPlate(Rect rect, Kind kind, Color shaded, Color tint)
    {
        var (face, grain) = Kinds[(int)kind];
        var radius = Math.Min(8, 0.32f * rect.Height);
        UiShape.Rounded(rect, Edge * tint, new Vector4(0, radius, 0, radius));
        var inner = rect.Grown(-Border);
        var corner = Math.Max(0, radius - Border);
        var radii = new Vector4(0, corner, 0, corner);
        UiShape.Rounded(inner, face * shaded, radii);
        if (Grain is { } texture) UiShape.Rounded(inner, grain * shaded, radii, texture);
    }

    static void DrawLabel(Rect rect, string text, int maxFont, Color color, float alpha, bool shaded = true)
    {
        var style = LabelStyle;
        var size = Math.Min(maxFont, Math.Max(MinFontSize, (int)MathF.Floor(0.62f * rect.Height)));
        FitText(style, text, size, MinFontSize, rect.Width - 6);
        Gui.Color = Shadow.WithAlpha(alpha * Shadow.A);
        if (shaded) style.Draw(rect.Moved(1, 1), text);
        Gui.Color = color.WithAlpha(alpha);
        style.Draw(rect, text);
    }

    /// <summary>Gives the style the largest size from here down to the least at which the text fits.</summary>
    internal static void FitText(GuiStyle style, string text, int size, int least, float width)
    {
        for (style.FontSize = size; style.FontSize > least && style.Size(text).X > width;) style.FontSize--;
    }

    /// <summary>The size from here down at which a label fits into a button; the neighbours in a row take the least of theirs.</summary>
    public static int SharedSize(float width, string label, int size = FontSize)
    {
        FitText(LabelStyle, label, size, MinFontSize, width - 6);
        return LabelStyle.FontSize;
    }

    /// <summary>A white label without padding, to be tinted.</summary>
    internal static GuiStyle PlainLabel(int size, TextAnchor alignment = TextAnchor.MiddleCenter, Color? color = null)
    {
        var style = new GuiStyle(UiSkin.Get().Label)
        {
            FontSize = size,
            FontStyle = FontStyle.Bold,
            Alignment = alignment,
            WordWrap = false,
            Clip = false,
            Padding = default,
        };
        style.SetTextColor(color ?? Color.White);
        return style;
    }

    public static float LabelWidth(string text, int size)
    {
        LabelStyle.FontSize = size;
        return LabelStyle.Size(text).X;
    }

    static GuiStyle LabelStyle => _label ??= PlainLabel(FontSize);

    static GuiStyle Bar
    {
        get
        {
            if (_bar is { Normal.Background.Alive: true }) return _bar;
            return _bar = new GuiStyle { Normal = new GuiLook(Grain, Color.White), Border = Engine.Border.All(3) };
        }
    }
}
