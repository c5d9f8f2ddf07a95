/*
 * Colours are adjusted and blended in OkLab, where lightness l is separate from the colour axes a
 * (green to red) and b (blue to yellow). Light, Shade and Mix each take a colour through ToLab,
 * change the three numbers and come back through FromLab. Alpha stays outside that conversion and
 * is handed over separately. The one shared state is a read-only table, so painters may call this
 * from several threads.
 */
using SkiaSharp;

namespace Zor.Content;

/// <summary>
/// Colour mixing in OkLab. Light is warm and shadow is cool everywhere, which is what holds the world's palette together.
/// </summary>
static class Tone
{
    /// <summary>
    /// Reads 0xRRGGBB: the casts keep eight bits each, so bits above red are dropped and the colour
    /// is opaque.
    /// </summary>
    public static SKColor Hex(uint rgb) => new((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb);

    /// <summary>The colour in more light: brighter, a little paler and warmer.</summary>
    public static SKColor Light(this SKColor c, float amount)
    {
        var (l, a, b) = ToLab(c);
        // Lightness covers a share of its distance to 1, so it can't overshoot for amounts from 0
        // to 1: 0.5 at amount 0.5 gives 0.7. Shrinking a and b pales the colour; the constant
        // added to b pulls even greys towards yellow.
        return FromLab(l + (1 - l) * 0.8f * amount, a * (1 - 0.45f * amount), b * (1 - 0.4f * amount) + 0.022f * amount, c.Alpha);
    }

    /// <summary>The colour in shadow: darker and cooler, but as rich as before.</summary>
    public static SKColor Shade(this SKColor c, float amount)
    {
        var (l, a, b) = ToLab(c);
        // Lightness loses up to 62 percent, a and b only 30 and 40, so colour fades more slowly
        // than light. The constant taken from b pulls towards blue.
        return FromLab(l * (1 - 0.62f * amount), a * (1 - 0.3f * amount) + 0.01f * amount, b * (1 - 0.4f * amount) - 0.022f * amount, c.Alpha);
    }

    /// <summary>The outline colour of a form: its own colour, deep in shadow, never black.</summary>
    public static SKColor Ink(this SKColor c) => c.Shade(0.98f);

    /// <summary>
    /// Multiplies the alpha already there, so repeated fades compound: 200 faded by 0.5 twice gives
    /// 50.
    /// </summary>
    public static SKColor Fade(this SKColor c, float alpha) => c.WithAlpha((byte)Math.Clamp(c.Alpha * alpha, 0, 255));

    public static SKColor Mix(SKColor from, SKColor to, float t)
    {
        t = Math.Clamp(t, 0, 1);
        var (l1, a1, b1) = ToLab(from);
        var (l2, a2, b2) = ToLab(to);
        // Alpha runs straight from one end to the other and doesn't weight the colours, so a
        // transparent end still tints the mix.
        var alpha = (byte)(from.Alpha + (to.Alpha - from.Alpha) * t);
        return FromLab(l1 + (l2 - l1) * t, a1 + (a2 - a1) * t, b1 + (b2 - b1) * t, alpha);
    }

    static (float L, float A, float B) ToLab(SKColor c)
    {
        float r = Linear(c.Red), g = Linear(c.Green), b = Linear(c.Blue);
        var l = MathF.Cbrt(0.4122214708f * r + 0.5363325363f * g + 0.0514459929f * b);
        var m = MathF.Cbrt(0.2119034982f * r + 0.6806995451f * g + 0.1073969566f * b);
        var s = MathF.Cbrt(0.0883024619f * r + 0.2817188376f * g + 0.6299787005f * b);
        return (0.2104542553f * l + 0.7936177850f * m - 0.0040720468f * s,
                1.9779984951f * l - 2.4285922050f * m + 0.4505937099f * s,
                0.0259040371f * l + 0.7827717662f * m - 0.8086757660f * s);
    }

    static SKColor FromLab(float lightness, float a, float b, byte alpha)
    {
        // Cubing undoes the cube roots of ToLab and keeps the sign, which may be negative here.
        var l = Cube(lightness + 0.3963377774f * a + 0.2158037573f * b);
        var m = Cube(lightness - 0.1055613458f * a - 0.0638541728f * b);
        var s = Cube(lightness - 0.0894841775f * a - 1.2914855480f * b);
        return new SKColor(
            Byte(4.0767416621f * l - 3.3077115913f * m + 0.2309699292f * s),
            Byte(-1.2684380046f * l + 2.6097574011f * m - 0.3413193965f * s),
            Byte(-0.0041960863f * l - 0.7034186147f * m + 1.7076147010f * s),
            alpha);
    }

    static float Cube(float v) => v * v * v;

    /// <summary>
    /// Decoding a channel needs a power, so the 256 possible results are computed once. Value 10
    /// (0.039) still falls on the straight piece, 11 (0.043) on the curve.
    /// </summary>
    static readonly float[] LinearOf = [.. Enumerable.Range(0, 256).Select(i =>
        i / 255f is var v && v <= 0.04045f ? v / 12.92f : MathF.Pow((i / 255f + 0.055f) / 1.055f, 2.4f))];

    static float Linear(byte v) => LinearOf[v];

    /// <summary>
    /// Inverse of Linear. Negative input takes the straight branch, so Pow never gets one, and the
    /// clamp then cuts colours that sRGB can't show to 0 or 255.
    /// </summary>
    static byte Byte(float v) =>
        (byte)MathF.Round(255 * Math.Clamp(v <= 0.0031308f ? 12.92f * v : 1.055f * MathF.Pow(v, 1 / 2.4f) - 0.055f, 0, 1));
}
