namespace Zor.Client;

/// <summary>Makes the small generated pictures of the interface.</summary>
static class TexelArt
{
    /// <summary>Asks for each texel by column and row; rows count from the bottom.</summary>
    public static Texture Make(int width, int height, Func<int, int, Color> texel, TextureFilter filter = TextureFilter.Bilinear)
    {
        var rows = new uint[width * height];
        for (var row = 0; row < height; row++)
            for (var column = 0; column < width; column++)
                rows[(height - 1 - row) * width + column] = texel(column, row).ToRgba();
        return Texture.FromRgba(width, height, rows, filter);
    }

    /// <summary>White with the shape in its alpha, which is cut to whole steps and not rounded.</summary>
    public static Texture Mask(int width, int height, Func<int, int, float> coverage) =>
        Make(width, height, (column, row) => Color.White.WithAlpha(MathF.Truncate(coverage(column, row) * 255) / 255));

    /// <summary>The picture while it lives, else a new one.</summary>
    public static Texture Keep(ref Texture? cached, Func<Texture> make) => cached is { Alive: true } ? cached : cached = make();

    public static float Clamp01(float value) => Math.Clamp(value, 0, 1);

    /// <summary>Eases from 0 to 1 without a corner at either end.</summary>
    public static float Smooth(float t)
    {
        t = Clamp01(t);
        return (3 - 2 * t) * t * t;
    }
}
