/*
 * Turns a string into one fillable path and tells how much room it takes. Measure and Outline read
 * the same stroke table and step by the same widths, so a measured text fits the painted one. A
 * character of width 0 is a mark: it hangs on the letter before it and moves nothing on. Text may
 * hold only characters found in the table, since looking up another throws a KeyNotFoundException.
 */
using SkiaSharp;

namespace Zor.Content;

/// <summary>
/// A brush hand for the few words and numbers that are painted rather than set in type. Letters are one unit high; the
/// marks ^ . ' ` ? ) stand over, under or beside the letter before them.
/// </summary>
static class Lettering
{
    /// <summary>
    /// Strokes are flat runs of x, y pairs in units of the letter height, with y growing downwards.
    /// Sharp corners are often written as the same point twice, like 0.42, 0.04 in '1'. Marks count
    /// x from the middle of their letter, hence the negative values. The space has a width but no
    /// strokes.
    /// </summary>
    static readonly Dictionary<char, (float Width, float[][] Strokes)> Letters = new()
    {
        ['0'] = (0.72f, [[0.36f, 0.03f, 0.1f, 0.2f, 0.06f, 0.5f, 0.1f, 0.8f, 0.36f, 0.97f, 0.62f, 0.8f, 0.66f, 0.5f, 0.62f, 0.2f, 0.36f, 0.03f]]),
        ['1'] = (0.72f, [[0.18f, 0.22f, 0.42f, 0.04f, 0.42f, 0.04f, 0.42f, 0.96f]]),
        ['2'] = (0.72f, [[0.1f, 0.24f, 0.24f, 0.06f, 0.5f, 0.05f, 0.62f, 0.24f, 0.5f, 0.5f, 0.08f, 0.94f, 0.08f, 0.94f, 0.66f, 0.94f]]),
        ['3'] = (0.72f, [[0.1f, 0.14f, 0.34f, 0.04f, 0.6f, 0.14f, 0.58f, 0.38f, 0.32f, 0.48f, 0.32f, 0.48f, 0.6f, 0.56f, 0.64f, 0.8f, 0.38f, 0.97f, 0.08f, 0.86f]]),
        ['4'] = (0.72f, [[0.5f, 0.96f, 0.5f, 0.04f, 0.5f, 0.04f, 0.05f, 0.68f, 0.05f, 0.68f, 0.69f, 0.68f]]),
        ['5'] = (0.72f, [[0.6f, 0.05f, 0.16f, 0.05f, 0.16f, 0.05f, 0.12f, 0.46f, 0.12f, 0.46f, 0.4f, 0.38f, 0.64f, 0.56f, 0.6f, 0.84f, 0.34f, 0.97f, 0.07f, 0.86f]]),
        ['6'] = (0.72f, [[0.56f, 0.06f, 0.26f, 0.24f, 0.08f, 0.58f, 0.16f, 0.88f, 0.4f, 0.96f, 0.63f, 0.8f, 0.6f, 0.54f, 0.36f, 0.44f, 0.1f, 0.62f]]),
        ['7'] = (0.72f, [[0.07f, 0.06f, 0.65f, 0.06f, 0.65f, 0.06f, 0.4f, 0.5f, 0.3f, 0.96f]]),
        ['8'] = (0.72f, [[0.36f, 0.46f, 0.12f, 0.3f, 0.16f, 0.09f, 0.36f, 0.03f, 0.56f, 0.09f, 0.6f, 0.3f, 0.36f, 0.46f, 0.07f, 0.66f, 0.12f, 0.9f, 0.36f, 0.97f, 0.6f,
            0.9f, 0.65f, 0.66f, 0.36f, 0.46f]]),
        ['9'] = (0.72f, [[0.62f, 0.36f, 0.36f, 0.54f, 0.12f, 0.44f, 0.09f, 0.2f, 0.32f, 0.04f, 0.56f, 0.1f, 0.64f, 0.4f, 0.46f, 0.76f, 0.18f, 0.94f]]),
        ['+'] = (0.72f, [[0.36f, 0.24f, 0.36f, 0.8f], [0.08f, 0.52f, 0.64f, 0.52f]]),
        ['A'] = (0.78f, [[0.04f, 0.97f, 0.39f, 0.02f, 0.39f, 0.02f, 0.74f, 0.97f], [0.17f, 0.66f, 0.6f, 0.62f]]),
        ['B'] = (0.68f, [[0.12f, 0.03f, 0.12f, 0.97f], [0.03f, 0.06f, 0.42f, 0.05f, 0.56f, 0.24f, 0.42f, 0.45f, 0.13f, 0.48f], [0.4f, 0.47f, 0.62f, 0.62f, 0.6f, 0.86f, 0.36f, 0.96f, 0.04f, 0.95f]]),
        ['C'] = (0.74f, [[0.66f, 0.18f, 0.42f, 0.03f, 0.13f, 0.2f, 0.05f, 0.52f, 0.14f, 0.84f, 0.42f, 0.97f, 0.68f, 0.82f]]),
        ['D'] = (0.74f, [[0.12f, 0.03f, 0.12f, 0.96f], [0.02f, 0.06f, 0.4f, 0.05f, 0.68f, 0.28f, 0.66f, 0.7f, 0.38f, 0.95f, 0.04f, 0.95f]]),
        ['E'] = (0.62f, [[0.12f, 0.04f, 0.12f, 0.95f, 0.12f, 0.95f, 0.58f, 0.94f], [0.04f, 0.06f, 0.56f, 0.05f], [0.12f, 0.49f, 0.48f, 0.46f]]),
        ['G'] = (0.76f, [[0.66f, 0.16f, 0.4f, 0.03f, 0.12f, 0.2f, 0.05f, 0.52f, 0.14f, 0.84f, 0.42f, 0.97f, 0.68f, 0.82f, 0.68f, 0.82f, 0.69f, 0.56f, 0.69f, 0.56f, 0.42f, 0.56f]]),
        ['H'] = (0.74f, [[0.12f, 0.03f, 0.12f, 0.97f], [0.62f, 0.03f, 0.62f, 0.97f], [0.12f, 0.52f, 0.62f, 0.47f]]),
        ['I'] = (0.3f, [[0.15f, 0.03f, 0.15f, 0.97f]]),
        ['K'] = (0.7f, [[0.12f, 0.03f, 0.12f, 0.97f], [0.62f, 0.04f, 0.14f, 0.54f], [0.28f, 0.42f, 0.67f, 0.97f]]),
        ['M'] = (0.9f, [[0.06f, 0.97f, 0.14f, 0.04f, 0.14f, 0.04f, 0.45f, 0.7f, 0.45f, 0.7f, 0.76f, 0.04f, 0.76f, 0.04f, 0.84f, 0.97f]]),
        ['N'] = (0.76f, [[0.12f, 0.97f, 0.12f, 0.04f, 0.12f, 0.04f, 0.64f, 0.95f, 0.64f, 0.95f, 0.64f, 0.03f]]),
        ['O'] = (0.82f, [[0.41f, 0.03f, 0.12f, 0.18f, 0.05f, 0.5f, 0.12f, 0.82f, 0.41f, 0.97f, 0.7f, 0.82f, 0.77f, 0.5f, 0.7f, 0.18f, 0.41f, 0.03f]]),
        ['P'] = (0.66f, [[0.12f, 0.03f, 0.12f, 0.97f], [0.03f, 0.06f, 0.44f, 0.05f, 0.61f, 0.26f, 0.46f, 0.5f, 0.13f, 0.53f]]),
        ['R'] = (0.7f, [[0.12f, 0.03f, 0.12f, 0.97f], [0.03f, 0.06f, 0.44f, 0.05f, 0.6f, 0.25f, 0.44f, 0.47f, 0.13f, 0.5f], [0.32f, 0.49f, 0.68f, 0.97f]]),
        ['S'] = (0.66f, [[0.56f, 0.13f, 0.34f, 0.03f, 0.11f, 0.16f, 0.15f, 0.38f, 0.5f, 0.56f, 0.6f, 0.78f, 0.36f, 0.97f, 0.05f, 0.85f]]),
        ['U'] = (0.74f, [[0.1f, 0.03f, 0.09f, 0.62f, 0.2f, 0.92f, 0.4f, 0.97f, 0.58f, 0.86f, 0.63f, 0.62f, 0.63f, 0.03f]]),
        ['V'] = (0.76f, [[0.03f, 0.03f, 0.38f, 0.97f, 0.38f, 0.97f, 0.73f, 0.03f]]),
        ['^'] = (0, [[-0.16f, -0.08f, 0, -0.22f, 0, -0.22f, 0.16f, -0.08f]]),
        ['.'] = (0, [[-0.01f, 1.16f, 0.01f, 1.17f]]),
        ['\''] = (0, [[-0.05f, -0.07f, 0.09f, -0.25f]]),
        [')'] = (0, [[0.26f, 0.08f, 0.38f, 0.04f, 0.4f, -0.12f]]),
        ['`'] = (0, [[-0.09f, -0.25f, 0.05f, -0.07f]]),
        ['?'] = (0, [[-0.07f, -0.24f, 0.07f, -0.22f, 0, -0.1f]]),
        [' '] = (0.36f, []),
    };

    const float Gap = 0.12f;

    /// <summary>
    /// The gap after the last letter counts too: "10" at height 10 gives (0.72 + 0.12) * 2 * 10 =
    /// 16.8, though the last letter's box ends at 15.6. Stroke weight is left out.
    /// </summary>
    public static float Measure(string text, float height) => text.Sum(letter => Advance(letter)) * height;

    /// <summary>
    /// Marks get no gap either, so "A^" is as wide as "A"; Outline must step by the same rule.
    /// </summary>
    static float Advance(char letter) => Letters[letter].Width is > 0 and var width ? width + Gap : 0;

    /// <summary>The outline of a text whose strokes have some weight, its upper left corner at x, y.</summary>
    public static SKPath Outline(string text, float x, float y, float height, float weight)
    {
        // The weight is not scaled by height, and round caps reach half of it beyond the ends of a
        // stroke.
        using var pen = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = weight, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        var parts = new List<SKPath>();
        float before = 0;
        foreach (var letter in text)
        {
            var (width, strokes) = Letters[letter];
            // For a mark, x has already passed the letter and its gap, so this steps back over
            // both and forward by half the letter. After an A at x 0 and height 10, left is 9 -
            // 7.8 - 1.2 + 3.9 = 3.9, the middle of the A.
            var left = width > 0 ? x : x - before - Gap * height + before / 2;
            // Even entries are x and odd ones y; the pen then turns the line into an area that can
            // be filled.
            foreach (var stroke in strokes)
                parts.Add(pen.GetFillPath(Shape.Line([.. stroke.Select((value, i) => i % 2 == 0 ? left + value * height : y + value * height)]))!);
            // Marks leave x and before untouched, so several can hang on one letter.
            if (width <= 0) continue;
            x += (width + Gap) * height;
            before = width * height;
        }

        return Shape.Join(parts.ToArray());
    }
}
