namespace Zor.Client;

/// <summary>The buttons of all windows and screens: a plate that darkens while pressed, and a label that shrinks to fit.</summary>
public static class UiButton
{
    public enum Kind { Gold, Red, Brown }

    const int FontSize = 15, SmallestFont = 10;
    const float LeastHeight = 28, Rim = 1.5f, PressedShade = 0.68f, PlainShade = 0.82f, MostRadius = 8;

    static readonly (Color Plate, Color Grain)[] Looks =
    [
        (new Color(0.72f, 0.52f, 0.25f), new Color(1, 0.92f, 0.70f, 0.28f)),
        (new Color(0.60f, 0.09f, 0.07f), new Color(1, 0.55f, 0.45f, 0.30f)),
        (new Color(0.33f, 0.20f, 0.10f), new Color(1, 1, 1, 0.85f)),
    ];

    static readonly Color Edge = new(0.98f, 0.80f, 0.40f);
    static readonly Color LabelShadow = new(0.15f, 0.08f, 0.02f, 0.85f);

    static GuiStyle? _plate, _label;

    public static bool Draw(Rect rect, string label) => Draw(Fit(rect), label, Kind.Gold, FontSize);

    /// <summary>Keeps the height it is given.</summary>
    public static bool Exact(Rect rect, string label) => Draw(rect, label, Kind.Gold, FontSize);

    public static bool Danger(Rect rect, string label) => Draw(rect, label, Kind.Red, FontSize);

    public static bool Plain(Rect rect, string label) => Draw(Fit(rect), label, Kind.Brown, FontSize);

    public static bool Large(Rect rect, string label) => Draw(Fit(rect), label, Kind.Gold, Math.Max(FontSize, (int)(0.4f * rect.Height)));

    /// <summary>As high as a text field, in the middle of a form's row.</summary>
    public static bool Field(Rect row, string label) => Draw(UiInput.Fit(row), label, Kind.Gold, FontSize);

    /// <returns>True in the event of the click.</returns>
    public static bool Draw(Rect rect, string? label, Kind kind, int maxFont)
    {
        var clicked = Gui.HitArea(rect, out var held);
        if (Gui.Painting) Paint(rect, label ?? "", kind, maxFont, held ? PressedShade : 1);
        return clicked;
    }

    /// <summary>Grown around its middle to the least height of a button.</summary>
    public static Rect Fit(Rect rect) =>
        rect.Height >= LeastHeight ? rect : rect with { Y = rect.Center.Y - LeastHeight / 2, Height = LeastHeight };

    static void Paint(Rect rect, string label, Kind kind, int maxFont, float shade)
    {
        var (tint, enabled) = (Gui.Color, Gui.Enabled);
        var alpha = enabled ? tint.A : tint.A / 2;
        // Styles would dim a disabled button once more.
        Gui.Enabled = true;
        var grain = UiSkin.ButtonTexture;
        var textured = grain != null && kind != Kind.Red;
        if (textured)
        {
            Gui.Color = tint.Shaded(kind == Kind.Brown ? PlainShade * shade : shade).WithAlpha(alpha);
            PlateStyle(grain!).Draw(rect, "");
        }
        else PaintPlate(rect, grain, kind, tint.WithAlpha(alpha), shade);

        if (label.Length > 0) PaintLabel(rect, label, maxFont, textured ? UiSkin.Cream : Color.White, alpha);
        (Gui.Color, Gui.Enabled) = (tint, enabled);
    }

    /// <summary>A gold-rimmed plate with two round corners, under a breath of the grain.</summary>
    static void PaintPlate(Rect rect, Texture? grain, Kind kind, Color tint, float shade)
    {
        var look = Looks[(int)kind];
        var radius = Math.Min(MostRadius, 0.32f * rect.Height);
        var inner = Math.Max(0, radius - Rim);
        UiShape.Rounded(rect, tint * Edge, new Vector4(0, radius, 0, radius));
        UiShape.Rounded(rect.Grown(-Rim), (tint * look.Plate).Shaded(shade), new Vector4(0, inner, 0, inner));
        if (grain != null) UiShape.Rounded(rect.Grown(-Rim), (tint * look.Grain).Shaded(shade), new Vector4(0, inner, 0, inner), grain);
    }

    static void PaintLabel(Rect rect, string label, int maxFont, Color color, float alpha)
    {
        var style = _label ??= UiSkin.TextStyle(FontSize);
        UiSkin.Shrink(style, label, Math.Min(maxFont, Math.Max(SmallestFont, (int)(0.62f * rect.Height))), rect.Width - 6);
        Gui.Color = LabelShadow.WithAlpha(LabelShadow.A * alpha);
        Gui.Label(rect.Moved(1, 1), label, style);
        Gui.Color = color.WithAlpha(alpha);
        Gui.Label(rect, label, style);
    }

    static GuiStyle PlateStyle(Texture grain)
    {
        if (_plate?.Normal.Background == grain) return _plate;
        _plate = new GuiStyle { Border = Border.All(3) };
        _plate.Normal.Background = grain;
        return _plate;
    }
}
