namespace Zor.Client;

/// <summary>The HUD's slanted plates, diamonds, leaves, dots and bars, painted into a <see cref="WorldBand"/>.</summary>
public static class HudPaint
{
    static readonly Rect Mirrored = new(1, 0, -1, 1), UpsideDown = new(0, 1, 1, -1);

    public static readonly Color SkinText = new(0.9f, 0.9f, 0.9f);

    /// <summary>Under what stands on the open world.</summary>
    public static readonly Color Plate = new(0.06f, 0.04f, 0.02f, 0.78f);

    /// <summary>For words that stand on the open world.</summary>
    public static readonly Outline TextRim = UiOutline.For(Color.Black.WithAlpha(0.9f));

    /// <summary>The pointer in GUI units.</summary>
    public static Vector2 Mouse => UiScale.ToGuiPoint(Device.Pointer);

    /// <summary>The right edge runs down from the top right corner to this far left of the bottom right one.</summary>
    public static void SlantRight(WorldBand band, Rect rect, Color color, float slant) =>
        band.Raw(rect, UiShape.SlantRightTexture(rect, slant), Rect.Whole, color);

    public static void SlantRightDown(WorldBand band, Rect rect, Color color, float slant) =>
        band.Raw(rect, UiShape.SlantRightTexture(rect, slant), UpsideDown, color);

    /// <summary>Leans right, or mirrored to the left.</summary>
    public static void Parallelogram(WorldBand band, Rect rect, Color color, float slant, bool mirrored = false) =>
        band.Raw(rect, UiShape.ParallelogramTexture(rect, slant), mirrored ? Mirrored : Rect.Whole, color);

    public static void Diamond(WorldBand band, Rect rect, Color color) => band.Raw(rect, UiShape.DiamondTexture(rect), Rect.Whole, color);

    public static void Leaf(WorldBand band, Rect rect, Color color, float radius) =>
        band.Raw(rect, UiShape.LeafTexture(rect, radius), Rect.Whole, color);

    public static void Dot(WorldBand band, Vector2 centre, float size, Color color) =>
        band.Raw(new Rect(centre.X - size / 2, centre.Y - size / 2, size, size), UiShape.DotTexture, Rect.Whole, color);

    /// <summary>The left part of a ramp, cut and not squeezed.</summary>
    public static void Gradient(WorldBand band, Rect rect, float ratio, Texture gradient, Color tint)
    {
        ratio = Math.Min(ratio, 1);
        if (ratio > 0) band.Raw(rect with { Width = rect.Width * ratio }, gradient, new Rect(0, 0, ratio, 1), tint);
    }

    /// <summary>A bar of health or mana with a slanted tip, but for one that is nearly empty.</summary>
    public static void SlantedBar(WorldBand band, Rect rect, float ratio, bool isHp, float slant, Color tint)
    {
        ratio = Math.Min(ratio, 1);
        var ramp = isHp ? UiGradient.HpTexture : UiGradient.MpTexture;
        var body = rect.Width * ratio - slant;
        if (body <= 1)
        {
            Gradient(band, rect, ratio, ramp, tint);
            return;
        }

        band.Raw(rect with { Width = body }, ramp, new Rect(0, 0, body / rect.Width, 1), tint);
        // One unit of overlap hides the seam.
        SlantRight(band, new Rect(rect.X + body - 1, rect.Y, slant + 1, rect.Height), UiGradient.TipColor(isHp, ratio) * tint, slant);
    }

    /// <summary>The largest size from here down to the least at which the text fits.</summary>
    public static float Fit(WorldBand band, string text, float size, float least, float width)
    {
        while (size > least && band.Width(text, size) > width) size--;
        return size;
    }
}
