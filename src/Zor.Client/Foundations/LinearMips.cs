using System.Runtime.CompilerServices;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client;

/// <summary>
/// Makes the smaller levels of a smooth texture in linear light, so that reduced art keeps its
/// brightness, and weighted by alpha, so that its edges keep their colour.
/// </summary>
public static class LinearMips
{
    const int SrgbSteps = 4096;

    /// <summary>From so many pixels on, several processors halve a picture sooner than one.</summary>
    const int LargePicture = 1 << 18;

    static readonly float[] ToLinear = [.. Enumerable.Range(0, 256).Select(ToLinearLight)];
    static readonly byte[] Srgb = [.. Enumerable.Range(0, SrgbSteps + 1).Select(ToSrgbByte)];

    /// <summary>Fills every level of a texture.</summary>
    public static void Upload(Texture texture, Pixels level0)
    {
        var level = 0;
        foreach (var pixels in Levels(level0).Take(texture.Levels)) texture.SetLevel(level++, pixels.Data);
    }

    /// <summary>The picture and its halves down to a single pixel. Safe on any thread.</summary>
    public static IEnumerable<Pixels> Levels(Pixels level0)
    {
        var pixels = level0;
        yield return pixels;
        while (pixels.Width > 1 || pixels.Height > 1) yield return pixels = Halve(pixels);
    }

    /// <summary>The mean of four pixels; where all are clear their colours count alike.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static uint Average(uint a, uint b, uint c, uint d)
    {
        var alpha = (a >> 24) + (b >> 24) + (c >> 24) + (d >> 24);
        var isClear = alpha == 0;
        float wa = isClear ? 1 : a >> 24, wb = isClear ? 1 : b >> 24, wc = isClear ? 1 : c >> 24, wd = isClear ? 1 : d >> 24;
        var sum = wa + wb + wc + wd;
        return Channel(0) | Channel(8) | Channel(16) | (alpha + 2) / 4 << 24;

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        uint Channel(int shift) => (uint)ToSrgb((
            wa * ToLinear[a >> shift & 255] + wb * ToLinear[b >> shift & 255]
            + wc * ToLinear[c >> shift & 255] + wd * ToLinear[d >> shift & 255]) / sum) << shift;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static byte ToSrgb(float linear) => Srgb[Math.Clamp((int)(linear * SrgbSteps + 0.5f), 0, SrgbSteps)];

    static Pixels Halve(Pixels source)
    {
        var result = new Pixels(Math.Max(1, source.Width / 2), Math.Max(1, source.Height / 2));
        int right = source.Width - 1, bottom = source.Height - 1;

        // An odd size drops its last column and its top row.
        var top = source.Height > 1 ? source.Height % 2 : 0;
        if (result.Data.Length < LargePicture)
            for (var y = 0; y < result.Height; y++) HalveRow(y);
        else Parallel.For(0, result.Height, HalveRow);
        return result;

        // Millions of pixels pass here within the first second, before the runtime would take the trouble to make it quick.
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        void HalveRow(int y)
        {
            int y0 = Math.Min(2 * y + top, bottom), y1 = Math.Min(2 * y + 1 + top, bottom);
            for (var x = 0; x < result.Width; x++)
            {
                int x0 = Math.Min(2 * x, right), x1 = Math.Min(2 * x + 1, right);
                result[x, y] = Average(source[x0, y0], source[x1, y0], source[x0, y1], source[x1, y1]);
            }
        }
    }

    static float ToLinearLight(int value)
    {
        var x = value / 255f;
        return x <= 0.04045f ? x / 12.92f : MathF.Pow((x + 0.055f) / 1.055f, 2.4f);
    }

    static byte ToSrgbByte(int step)
    {
        var x = step / (float)SrgbSteps;
        var value = x <= 0.0031308f ? 12.92f * x : 1.055f * MathF.Pow(x, 0.41666666f) - 0.055f;
        return (byte)Math.Clamp(MathF.Round(value * 255), 0, 255);
    }
}
