namespace Zor.Client;

/// <summary>The colour ramps of health and mana bars, and soft strips that fade out at their ends.</summary>
public static class UiGradient
{
    const int Steps = 64;

    static readonly (Color Left, Color Right) HpRamp = (Color.FromBytes(14, 164, 102), Color.FromBytes(51, 207, 148));
    static readonly (Color Left, Color Right) MpRamp = (Color.FromBytes(23, 105, 215), Color.FromBytes(55, 189, 248));
    static readonly (Color Left, Color Right) EnemyRamp = (Color.FromBytes(196, 65, 65), Color.FromBytes(253, 236, 151));

    static Texture? _hp, _mp, _enemy, _fade, _fadeEdges, _fadeRight;

    public static Texture HpTexture => TexelArt.Keep(ref _hp, () => Build(HpRamp));
    public static Texture MpTexture => TexelArt.Keep(ref _mp, () => Build(MpRamp));
    public static Texture EnemyTexture => TexelArt.Keep(ref _enemy, () => Build(EnemyRamp));

    /// <summary>Solid in the middle; the second has a wider middle.</summary>
    public static Texture FadeTexture => TexelArt.Keep(ref _fade, () => Strip(t => MiddleOut(t, 0.35f)));
    public static Texture FadeEdgesTexture => TexelArt.Keep(ref _fadeEdges, () => Strip(t => MiddleOut(t, 0.45f)));

    /// <summary>Solid at the left end.</summary>
    public static Texture FadeRightTexture => TexelArt.Keep(ref _fadeRight, () => Strip(t => 1 - TexelArt.Smooth(t)));

    /// <summary>A bar shows the left part of its ramp, so that its tip tells how full it is.</summary>
    public static void Fill(Rect rect, float ratio, Texture gradient)
    {
        ratio = Math.Min(ratio, 1);
        if (ratio > 0) Gui.DrawUv(rect with { Width = rect.Width * ratio }, gradient, new Rect(0, 0, ratio, 1));
    }

    public static void Hp(Rect rect, float ratio) => Fill(rect, ratio, HpTexture);
    public static void Mp(Rect rect, float ratio) => Fill(rect, ratio, MpTexture);
    public static void EnemyHp(Rect rect, float ratio) => Fill(rect, ratio, EnemyTexture);

    public static Color TipColor(bool isHp, float ratio)
    {
        var (left, right) = isHp ? HpRamp : MpRamp;
        return Color.Lerp(left, right, ratio);
    }

    /// <summary>A bar whose end is cut on a slant, but for one that is nearly empty.</summary>
    public static void Slanted(Rect rect, float ratio, bool isHp, float slant)
    {
        ratio = Math.Min(ratio, 1);
        if (ratio <= 0 || !Gui.Painting) return;
        var ramp = isHp ? HpTexture : MpTexture;
        var body = rect.Width * ratio - slant;
        if (body <= 1)
        {
            Fill(rect, ratio, ramp);
            return;
        }

        Gui.DrawUv(rect with { Width = body }, ramp, new Rect(0, 0, body / rect.Width, 1));
        // One unit of overlap hides the seam.
        UiShape.SlantRight(new Rect(rect.X + body - 1, rect.Y, slant + 1, rect.Height), TipColor(isHp, ratio) * Gui.Color, slant);
    }

    public static void Fade(Rect rect, Color color) => Paint(rect, color, FadeTexture);
    public static void FadeEdges(Rect rect, Color color) => Paint(rect, color, FadeEdgesTexture);

    static void Paint(Rect rect, Color color, Texture strip) => UiShape.PaintExact(rect, color, strip, Rect.Whole);

    static Texture Build((Color Left, Color Right) ramp) =>
        TexelArt.Make(Steps, 1, (x, _) => Color.Lerp(ramp.Left, ramp.Right, x / (Steps - 1f)));

    static Texture Strip(Func<float, float> alpha) => TexelArt.Make(Steps, 1, (x, _) => Color.White.WithAlpha(alpha(x / (Steps - 1f))));

    static float MiddleOut(float t, float solid) => 1 - TexelArt.Smooth((Math.Abs(t - 0.5f) * 2 - solid) / (1 - solid));
}
