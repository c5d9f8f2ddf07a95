/*
 * Handles presses on circular buttons and paints their layers. The button methods first call
 * Handle, which keeps the pressed button in Gui.HotControl, and then paint with the held state it
 * gives back; Button, Soft and SoftIcon report the release, Repeat the holding. Discs and glows
 * are white masks tinted at drawing, while the gold rim has its colours in the texture. Textures
 * and styles are made at first use and shared by all buttons.
 */
namespace Zor.Client;

/// <summary>Circular buttons, and the disc, glow and rim that the round buttons of the HUD are painted with.</summary>
public static class RoundButton
{
    const int Size = 128;
    const float Radius = Size / 2f, RimInner = 0.84f, HeldShade = 0.7f;

    static readonly Color Shadow = new(0, 0, 0, 0.65f);
    internal static readonly Color SoftRim = new(0.36f, 0.22f, 0.11f, 0.96f), SoftCentre = new(0.74f, 0.54f, 0.30f);
    static readonly Color RimLight = new(1, 0.81f, 0.36f), RimGold = new(0.86f, 0.55f, 0.03f), RimDark = new(0.56f, 0.29f, 0.03f);

    static Texture? _disc, _glow, _rim;
    static GuiStyle? _soft, _iconLabel;

    /// <summary>A filled circle.</summary>
    public static Texture DiscTexture => TexelArt.Keep(ref _disc, () => TexelArt.Mask(Size, Size, (x, y) => TexelArt.Clamp01(Radius - FromCentre(x, y))));

    /// <summary>Bright in the middle, nothing at the rim.</summary>
    public static Texture GlowTexture =>
        TexelArt.Keep(ref _glow, () => TexelArt.Mask(Size, Size, (x, y) => 1 - TexelArt.Smooth(FromCentre(x, y) / Radius)));

    /// <summary>A gold ring.</summary>
    public static Texture RimTexture => TexelArt.Keep(ref _rim, () => TexelArt.Make(Size, Size, Rim));

    public static GuiStyle SoftStyle => _soft ??= UiButton.PlainLabel(22, color: UiSkin.Light);

    static GuiStyle IconLabelStyle => _iconLabel ??= UiButton.PlainLabel(12, TextAnchor.UpperCenter, UiSkin.Light);

    /// <summary>
    /// The circle fits the shorter side: a rect of 80 by 60 takes points up to 30 from its centre,
    /// and the corners don't count.
    /// </summary>
    public static bool Contains(Rect rect, Vector2 point)
    {
        var radius = Math.Min(rect.Width, rect.Height) / 2;
        return Vector2.DistanceSquared(rect.Center, point) <= radius * radius;
    }

    /// <summary>Takes a press inside the circle. Held goes on wherever the pointer is; released counts inside only.</summary>
    public static void Handle(Rect rect, out bool held, out bool released)
    {
        released = false;
        // Needed without an event too, as held is found by comparing this id with the hot control.
        var id = Gui.GetId("round", rect);
        if (Gui.Current is { } e)
            switch (e.Type)
            {
                // Only the start of a press asks for Enabled and the circle; from then on the id
                // alone decides who gets the drag and the release.
                case EventType.MouseDown when e.Button == 0 && Gui.Enabled && Contains(rect, e.Mouse):
                    Gui.HotControl = id;
                    e.Use();
                    break;
                case EventType.MouseUp when Gui.HotControl == id:
                    // A release outside still ends the press below, but doesn't count as a click,
                    // so one can slide off to cancel.
                    released = Contains(rect, e.Mouse);
                    Gui.HotControl = 0;
                    e.Use();
                    break;
                case EventType.MouseDrag when Gui.HotControl == id:
                    e.Use();
                    break;
            }

        // Read after the switch, so the call that takes the press already reports held, and the
        // one that takes the release no longer does.
        held = Gui.HotControl == id;
    }

    public static bool Button(Rect rect, string label, GuiStyle style, Color fill)
    {
        Handle(rect, out var held, out var released);
        Paint(rect, label, style, fill, held);
        return released;
    }

    /// <summary>True in every frame in which it is pressed.</summary>
    public static bool Repeat(Rect rect, string label, GuiStyle style, Color fill)
    {
        Handle(rect, out var held, out _);
        Paint(rect, label, style, fill, held);
        return held;
    }

    /// <summary>The same with a picture of its own.</summary>
    public static bool Repeat(Rect rect, string label, GuiStyle style, Texture art)
    {
        Handle(rect, out var held, out _);
        if (!Gui.Painting) return held;
        var tint = Gui.Color;
        if (held) Gui.Color = tint.Shaded(HeldShade);
        Gui.Draw(rect, art, Fit.Inside);
        // Put back before the label, so only the picture darkens while held.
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

    /// <summary>An icon with a label under it, both centred as one block.</summary>
    public static bool SoftIcon(Rect rect, Texture? icon, string label, GuiStyle style)
    {
        // Has to come before Handle, because Soft handles the press itself.
        if (icon == null) return Soft(rect, label, style);
        Handle(rect, out var held, out var released);
        // The plate gets no text here; the label is drawn below in IconLabelStyle, and the given
        // style serves only when there is no icon.
        PaintSoft(rect, "", style, held);
        if (!Gui.Painting) return released;

        var side = Math.Min(rect.Width, rect.Height);
        // Must be set before the label is measured, or the block would be centred by the size of
        // the button drawn before. A side of 60 gives font size 12 and an icon of 28, or of 36
        // without a label.
        IconLabelStyle.FontSize = IconLabelSize(side);
        var iconSize = MathF.Round(side * (label.Length == 0 ? 0.6f : 0.46f));
        var labelHeight = label.Length == 0 ? 0 : IconLabelStyle.Size(label).Y;
        var top = MathF.Round(rect.Center.Y - (iconSize + labelHeight) / 2);
        var tint = Gui.Color;
        Gui.Color = Color.White.Shaded(held ? HeldShade : 1).WithAlpha(tint.A);
        Gui.Draw(new Rect(MathF.Round(rect.Center.X - iconSize / 2), top, iconSize, iconSize), icon, Fit.Inside);
        Gui.Color = tint;
        if (label.Length > 0) Gui.Label(new Rect(rect.X, top + iconSize, rect.Width, labelHeight), label, IconLabelStyle);
        return released;
    }

    public static void Paint(Rect rect, string label, GuiStyle style, Color fill, bool held)
    {
        Disc(rect, Shadow);
        // Smaller than the shadow disc, whose edge stays visible as a dark ring.
        Disc(rect.Grown(-2), fill.Shaded(held ? HeldShade : 1));
        if (label.Length > 0) Gui.Label(rect, label, style);
    }

    public static void PaintSoft(Rect rect, string label, GuiStyle style, bool held)
    {
        if (!Gui.Painting) return;
        var shade = held ? HeldShade : 1;
        var face = rect.Grown(-2);
        Disc(rect, Shadow);
        Disc(face, SoftRim.Shaded(shade));
        Tinted(face, GlowTexture, SoftCentre.Shaded(shade));
        // Only the shared style is fitted to the button; any other keeps the font size its caller
        // chose.
        if (style == SoftStyle)
        {
            style.FontSize = LabelSize(Math.Min(rect.Width, rect.Height), label);
        }

        if (label.Length > 0) Gui.Label(rect, label, style);
    }

    public static void Disc(Rect rect, Color color) => Tinted(rect, DiscTexture, color);

    /// <summary>A golden glow around a button that pulses.</summary>
    public static void Halo(Rect rect)
    {
        // The sine is brought to 0 to 1 and then to 0.55 to 1, so the glow never goes out: the
        // inner disc's alpha swings between about 0.41 and 0.75. Both discs are filled, so the
        // button has to be painted after them.
        var alpha = ((float)Math.Sin(Clock.Unscaled * 3.2) * 0.5f + 0.5f) * 0.45f + 0.55f;
        Disc(rect.Grown(5), new Color(1, 0.78f, 0.3f, 0.22f * alpha));
        Disc(rect.Grown(2.5f), new Color(1, 0.82f, 0.38f, 0.75f * alpha));
    }

    public static void GoldRim(Rect rect) => Gui.Draw(rect, RimTexture);

    /// <summary>The lower part of a disc, as one that fills up.</summary>
    public static void FillFromBottom(Rect rect, float fraction, Color color)
    {
        if (fraction <= 0) return;
        var height = rect.Height * Math.Min(fraction, 1);
        Gui.BeginGroup(new Rect(rect.X, rect.Bottom - height, rect.Width, height));
        try
        {
            // The group cuts off what lies above the fill, and positions in it count from its own
            // corner. The negative offset puts the whole disc back in its place: at a height of 80
            // and a fraction of 0.25 the group is 20 high and the disc starts at -60.
            Disc(new Rect(0, height - rect.Height, rect.Width, rect.Height), color);
        }
        finally
        {
            Gui.EndGroup();
        }
    }

    /// <summary>Font size of a label that stands alone on a round button of this size.</summary>
    internal static int LabelSize(float side, string label) => Math.Clamp((int)MathF.Round(side * (label.Contains('\n') ? 0.22f : 0.26f)), 9, 22);

    /// <summary>Font size of a label below an icon.</summary>
    internal static int IconLabelSize(float side) => Math.Clamp((int)MathF.Round(side * 0.2f), 10, 16);

    /// <summary>
    /// Takes only the fading from Gui.Color, not its colour.
    /// </summary>
    static void Tinted(Rect rect, Texture texture, Color color) => UiShape.PaintExact(rect, color.WithAlpha(color.A * Gui.Color.A), texture, Rect.Whole);

    /// <summary>
    /// Measured from the middle of the texel, which keeps the shapes symmetrical about the centre
    /// at 64.
    /// </summary>
    static float FromCentre(int x, int y) => Vector2.Distance(new Vector2(x + 0.5f, y + 0.5f), new Vector2(Radius));

    static Color Rim(int x, int y)
    {
        var radius = FromCentre(x, y);
        // Runs from 0 at the ring's inner edge to 1 at the outer: at 0.92 of the radius it is 0.08
        // / 0.16 = 0.5, where the colour is exactly RimGold.
        var t = TexelArt.Clamp01((radius / Radius - RimInner) / (1 - RimInner));
        var color = t < 0.5f ? Color.Lerp(RimLight, RimGold, 2 * t) : Color.Lerp(RimGold, RimDark, 2 * t - 1);
        // The first factor softens the outer edge over one texel, the second the inner edge over
        // one and a half; inside the ring the alpha is 0.
        return color.WithAlpha(TexelArt.Clamp01(Radius - radius) * TexelArt.Clamp01((radius - RimInner * Radius) / 1.5f));
    }
}
