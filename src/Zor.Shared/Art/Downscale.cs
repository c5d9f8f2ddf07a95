/*
 * Linear asks Spans which source columns and rows lie under each target pixel, then Mean averages
 * that rectangle. Colours are averaged as linear light and turned back by ToSrgb, while alpha is
 * averaged as it stands. Spans is computed once per axis and shared by all pixels, since the
 * weight of a source pixel is its column share times its row share.
 */
namespace Zor.Shared;

/// <summary>
/// Reduces pictures exactly by area and in linear light, so that fine bright detail keeps its
/// brightness. Slow and meant for preparing art.
/// </summary>
public static class Downscale
{
    /// <summary>
    /// Indexed by a channel byte, which spares Mean a power for each channel of each source pixel.
    /// </summary>
    static readonly double[] ToLinear = [.. Enumerable.Range(0, 256).Select(value => ToLinearLight(value / 255.0))];

    public static Pixels Linear(Pixels src, int width, int height)
    {
        ArgumentNullException.ThrowIfNull(src);
        var result = new Pixels(Math.Max(1, width), Math.Max(1, height));
        var columns = Spans(src.Width, result.Width);
        var rows = Spans(src.Height, result.Height);
        for (var y = 0; y < result.Height; y++)
            for (var x = 0; x < result.Width; x++) result[x, y] = Mean(src, columns[x], rows[y]);
        return result;
    }

    public static byte ToSrgb(double linear)
    {
        if (linear <= 0) return 0;
        if (linear >= 1) return 255;
        var value = linear <= 0.0031308 ? 12.92 * linear : 1.055 * Math.Pow(linear, 1 / 2.4) - 0.055;
        return (byte)Math.Round(value * 255);
    }

    /// <summary>For each target pixel along one axis, the source pixels under it and how much of each.</summary>
    public static List<(int Index, double Weight)>[] Spans(int source, int target)
    {
        // From 3 pixels to 2 the step is 1.5: the first target takes pixel 0 whole and half of
        // pixel 1, the second the other half and pixel 2.
        var step = (double)source / target;
        var spans = new List<(int, double)>[target];
        for (var i = 0; i < target; i++)
        {
            double start = step * i, end = start + step;
            spans[i] = [];
            for (var b = (int)Math.Floor(start); b < source && end > b; b++)
            {
                var overlap = Math.Min(end, b + 1) - Math.Max(start, b);
                // Rounding can leave a sliver of a neighbouring pixel, which is dropped here.
                if (overlap > 1e-9) spans[i].Add((b, overlap));
            }
        }

        return spans;
    }

    static uint Mean(Pixels src, List<(int Index, double Weight)> columns, List<(int Index, double Weight)> rows)
    {
        double area = 0, cover = 0, red = 0, green = 0, blue = 0;
        foreach (var (sy, wy) in rows)
        {
            foreach (var (sx, wx) in columns)
            {
                var pixel = src[sx, sy];
                // Colour counts by its alpha, so hidden colour in transparent pixels does not tint
                // the edges.
                var weight = wy * wx * ((pixel >> 24) / 255.0);
                area += wy * wx;
                cover += weight;
                red += weight * ToLinear[pixel & 255];
                green += weight * ToLinear[pixel >> 8 & 255];
                blue += weight * ToLinear[pixel >> 16 & 255];
            }
        }

        if (cover <= 0 || area <= 0) return 0;
        // One opaque white and one clear pixel of equal area give a cover of half, so alpha 128,
        // while dividing the colour by cover keeps it full white.
        var alpha = (byte)Math.Round(Math.Min(1, cover / area) * 255);
        return alpha == 0 ? 0 : Pixels.Rgba(ToSrgb(red / cover), ToSrgb(green / cover), ToSrgb(blue / cover), alpha);
    }

    static double ToLinearLight(double value) =>
        value <= 0.04045 ? value / 12.92 : Math.Pow((value + 0.055) / 1.055, 2.4);
}
