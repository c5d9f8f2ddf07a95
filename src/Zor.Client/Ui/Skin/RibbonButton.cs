/*
 * Paints a hanging ribbon as a button and reports its click. Draw asks for the click on every call
 * but paints only in a painting pass, first the picture and then the label in the shared
 * LabelStyle. Texel computes the picture, which is kept in a static field and made again once it
 * is no longer alive.
 */
namespace Zor.Client;

/// <summary>A hanging ribbon with a notched end and a gold hem.</summary>
public static class RibbonButton
{
    const int TextureWidth = 60, TextureHeight = 100, Border = 4, Samples = 4;
    const float NotchDepth = 0.18f * TextureHeight;

    /// <summary>The hem is as wide along the slanted notch as at the sides.</summary>
    const float NotchHem = 4.6647615f;

    static readonly Color FillTop = Color.FromBytes(78, 46, 23, 242), FillBottom = Color.FromBytes(44, 24, 11, 242);
    static readonly Color Rim = Color.FromBytes(214, 162, 58);

    public static readonly Color TextColor = Color.FromBytes(243, 203, 98);

    static Texture? _texture;
    static GuiStyle? _label;

    public static Texture Texture => TexelArt.Keep(ref _texture, () => TexelArt.Make(TextureWidth, TextureHeight, Texel));
    public static GuiStyle LabelStyle => _label ??= UiButton.PlainLabel(14);

    public static bool Draw(Rect rect, string label)
    {
        var clicked = Gui.HitArea(rect, out var held);
        if (!Gui.Painting) return clicked;
        var tint = Gui.Color;
        var shade = held ? 0.75f : 1;
        Gui.Color = new Color(shade, shade, shade, tint.A);
        Gui.Draw(rect, Texture);
        // Set at each painting, since all ribbons share this style: a width of 40 gives 18.4, so
        // 18.
        LabelStyle.FontSize = Math.Clamp((int)MathF.Round(0.46f * rect.Width), 10, 20);
        Gui.Color = TextColor.Shaded(shade).WithAlpha(tint.A);
        // Above the notch.
        Gui.Label(rect with { Height = 0.892f * rect.Height }, label, LabelStyle);
        Gui.Color = tint;
        return clicked;
    }

    static Color Texel(int column, int row)
    {
        var (inside, onRim) = (0, 0);
        for (var i = 0; i < Samples * Samples; i++)
        {
            var x = column + (i % Samples + 0.5f) / Samples;
            // From the top.
            var y = TextureHeight - 1 - row + (i / Samples + 0.5f) / Samples;
            // The lower edge lies at 100 for x = 0 or 60 and rises to 82 at x = 30, which cuts the
            // notch.
            var end = TextureHeight - NotchDepth * (1 - Math.Abs(2 * x / TextureWidth - 1));
            if (y >= end) continue;
            inside++;
            // NotchHem is measured straight down: the edge has a slope of 18 / 30 = 0.6, and 4 *
            // sqrt(1 + 0.36) is 4.665. It must change with Border, NotchDepth or the texture's
            // size.
            if (y > end - NotchHem || y < Border || x < Border || x > TextureWidth - Border) onRim++;
        }

        if (inside == 0) return Color.Clear;
        var fill = Color.Lerp(FillTop, FillBottom, (TextureHeight - 1f - row) / (TextureHeight - 1));
        // Shared out among the covered samples only; the empty ones lower just the alpha below.
        var color = Color.Lerp(fill, Rim, (float)onRim / inside);
        return color.WithAlpha(color.A * inside / (Samples * Samples));
    }
}
