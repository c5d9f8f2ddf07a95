namespace Zor.Client;

/// <summary>Round buttons of generated discs: clicks count inside the circle only. The HUD's canvas buttons use the same pictures.</summary>
public static class RoundButton
{
    const int Size = 128;
    const float Radius = Size / 2f, RimInner = 0.84f, HeldShade = 0.7f;

    public static readonly Color SoftRim = new(0.36f, 0.22f, 0.11f, 0.96f);
    public static readonly Color SoftCentre = new(0.74f, 0.54f, 0.30f);
    public static readonly Color Shadow = new(0, 0, 0, 0.65f);
    static readonly Color LabelColor = new(1, 0.95f, 0.84f);
    static readonly Color RimLight = new(1, 0.81f, 0.36f), RimGold = new(0.86f, 0.55f, 0.03f), RimDark = new(0.56f, 0.29f, 0.03f);

    static Texture? _disc, _glow, _rim;
    static GuiStyle? _soft, _iconLabel;

    public static Texture DiscTexture => TexelArt.Keep(ref _disc, () => TexelArt.Mask(Size, Size, (x, y) => TexelArt.Clamp01(Radius - ToMiddle(x, y))));

    /// <summary>Bright in the middle, nothing at the rim.</summary>
    public static Texture GlowTexture => TexelArt.Keep(ref _glow, () => TexelArt.Mask(Size, Size, (x, y) => 1 - TexelArt.Smooth(ToMiddle(x, y) / Radius)));

    /// <summary>A golden ring, darker outwards.</summary>
    public static Texture RimTexture => TexelArt.Keep(ref _rim, () => TexelArt.Make(Size, Size, RimTexel));

    public static GuiStyle SoftStyle => _soft ??= UiSkin.TextStyle(22, color: LabelColor);

    /// <summary>In the circle inscribed in the rectangle.</summary>
    public static bool Contains(Rect rect, Vector2 point)
    {
        var radius = Math.Min(rect.Width, rect.Height) / 2;
        return Vector2.DistanceSquared(point, rect.Center) <= radius * radius;
    }

    /// <param name="held">Pressed, wherever the pointer is by now.</param>
    /// <param name="released">Let go inside the circle.</param>
    public static void Handle(Rect rect, out bool held, out bool released)
    {
        var id = Gui.GetId("round", rect);
        released = false;
        if (Gui.Current is { } e)
            switch (e.Type)
            {
                case EventType.MouseDown when e.Button == 0 && Gui.Enabled && Gui.PointerIn(rect) && Contains(rect, e.Mouse):
                    Gui.HotControl = id;
                    e.Use();
                    break;
                case EventType.MouseUp when Gui.HotControl == id:
                    released = Contains(rect, e.Mouse);
                    Gui.HotControl = 0;
                    e.Use();
                    break;
                case EventType.MouseDrag when Gui.HotControl == id:
                    e.Use();
                    break;
            }
        held = Gui.HotControl == id;
    }

    /// <returns>True in the event of the release.</returns>
    public static bool Button(Rect rect, string label, GuiStyle style, Color fill)
    {
        Handle(rect, out var held, out var released);
        Paint(rect, label, style, fill, held);
        return released;
    }

    /// <returns>True as long as it is pressed.</returns>
    public static bool Repeat(Rect rect, string label, GuiStyle style, Color fill)
    {
        Handle(rect, out var held, out _);
        Paint(rect, label, style, fill, held);
        return held;
    }

    public static bool Repeat(Rect rect, string label, GuiStyle style, Sprite art)
    {
        Handle(rect, out var held, out _);
        var tint = Gui.Color;
        Gui.Color = tint.Shaded(held ? HeldShade : 1);
        Gui.DrawSprite(rect, art, Fit.Inside);
        Gui.Color = tint;
        Gui.Label(rect, label, style);
        return held;
    }

    public static bool Soft(Rect rect, string label, GuiStyle style)
    {
        Handle(rect, out var held, out var released);
        PaintSoft(rect, label, style, held);
        return released;
    }

    /// <summary>Icon and label are centred together.</summary>
    public static bool SoftIcon(Rect rect, Sprite? icon, string label, GuiStyle style)
    {
        if (icon == null) return Soft(rect, label, style);
        Handle(rect, out var held, out var released);
        if (!Gui.Painting) return released;
        PaintSoft(rect, "", style, held);
        var text = _iconLabel ??= UiSkin.TextStyle(14, TextAnchor.UpperCenter, LabelColor);
        var size = Math.Min(rect.Width, rect.Height);
        text.FontSize = IconLabelSize(size);
        var side = MathF.Round(size * (label.Length > 0 ? 0.46f : 0.6f));
        var height = label.Length > 0 ? text.Size(label).Y : 0;
        var top = MathF.Round(rect.Center.Y - (side + height) / 2);
        var tint = Gui.Color;
        Gui.Color = (held ? Color.White.Shaded(HeldShade) : Color.White).WithAlpha(tint.A);
        Gui.DrawSprite(new Rect(MathF.Round(rect.Center.X - side / 2), top, side, side), icon, Fit.Inside);
        Gui.Color = tint;
        Gui.Label(new Rect(rect.X, top + side, rect.Width, height), label, text);
        return released;
    }

    public static void Paint(Rect rect, string label, GuiStyle style, Color fill, bool held)
    {
        Disc(rect, Shadow);
        Disc(rect.Grown(-2), held ? fill.Shaded(HeldShade) : fill);
        Gui.Label(rect, label, style);
    }

    public static void PaintSoft(Rect rect, string label, GuiStyle style, bool held)
    {
        if (!Gui.Painting) return;
        var shade = held ? HeldShade : 1;
        Disc(rect, Shadow);
        Disc(rect.Grown(-2), SoftRim.Shaded(shade));
        Tinted(rect.Grown(-2), SoftCentre.Shaded(shade), GlowTexture);
        if (label.Length == 0) return;
        if (style == SoftStyle) style.FontSize = LabelSize(Math.Min(rect.Width, rect.Height), label);
        Gui.Label(rect, label, style);
    }

    public static void Disc(Rect rect, Color color) => Tinted(rect, color, DiscTexture);

    /// <summary>A golden glow around a button that pulses.</summary>
    public static void Halo(Rect rect)
    {
        var pulse = (MathF.Sin((float)(Clock.Unscaled * 3.2 % (2 * Math.PI))) * 0.5f + 0.5f) * 0.45f + 0.55f;
        Disc(rect.Grown(5), new Color(1, 0.78f, 0.3f, 0.22f * pulse));
        Disc(rect.Grown(2.5f), new Color(1, 0.82f, 0.38f, 0.75f * pulse));
    }

    public static void GoldRim(Rect rect) => Gui.Draw(rect, RimTexture);

    /// <summary>A disc that fills up like a cup.</summary>
    public static void FillFromBottom(Rect rect, float fraction, Color color)
    {
        if (fraction <= 0) return;
        var height = rect.Height * Math.Min(fraction, 1);
        Gui.BeginGroup(new Rect(rect.X, rect.Bottom - height, rect.Width, height));
        Disc(new Rect(0, height - rect.Height, rect.Width, rect.Height), color);
        Gui.EndGroup();
    }

    /// <summary>Font size of a label alone on a round button of this size.</summary>
    internal static int LabelSize(float size, string label) => Math.Clamp((int)MathF.Round(size * (label.Contains('\n') ? 0.22f : 0.26f)), 9, 22);

    /// <summary>Font size of a label below an icon.</summary>
    internal static int IconLabelSize(float size) => Math.Clamp((int)MathF.Round(size * 0.2f), 8, 16);

    static void Tinted(Rect rect, Color color, Texture texture)
    {
        if (!Gui.Painting) return;
        var tint = Gui.Color;
        Gui.Color = color.WithAlpha(color.A * tint.A);
        Gui.Draw(rect, texture);
        Gui.Color = tint;
    }

    static Color RimTexel(int x, int y)
    {
        var distance = ToMiddle(x, y);
        var t = TexelArt.Clamp01((distance / Radius - RimInner) / (1 - RimInner));
        var color = t < 0.5f ? Color.Lerp(RimLight, RimGold, 2 * t) : Color.Lerp(RimGold, RimDark, 2 * t - 1);
        return color.WithAlpha(TexelArt.Clamp01(Radius - distance) * TexelArt.Clamp01((distance - RimInner * Radius) / 1.5f));
    }

    static float ToMiddle(int x, int y) => Vector2.Distance(new Vector2(x + 0.5f, y + 0.5f), new Vector2(Radius));
}
