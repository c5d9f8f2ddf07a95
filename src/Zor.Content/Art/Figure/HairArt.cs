/*
 * Paints a head of hair as layered shapes around the centre of the head, with negative y pointing
 * up. Paint picks a painter by view, and each one lays down locks, buns, cap and ornaments through
 * the small helpers at the end. Later shapes cover earlier ones, so the order of calls decides
 * what lies behind what. Nothing is kept between calls: the look follows from the style and from
 * sway, which moves the lower points of hanging hair while the roots stay on the head.
 */
using System.Numerics;
using SkiaSharp;

namespace Zor.Content;

/// <summary>A head of hair: its colour, the ribbon or pin in it, and how it is worn.</summary>
readonly record struct HairStyle(SKColor Color, SKColor Ribbon, bool Woman, bool Wild = false)
{
    /// <summary>Falls over the shoulders below a topknot, which suits men and women.</summary>
    public bool Long { get; init; }
}

/// <summary>Hair around the centre of the head, with a topknot, locks and a tail that trails behind the movement.</summary>
static class HairArt
{
    /// <summary>
    /// Left has no case of its own and shares the default with Back, so a left view that is to be
    /// the mirrored right one has to come in as Right.
    /// </summary>
    public static void Paint(Brush brush, View view, HairStyle style, float sway)
    {
        switch (view)
        {
            case View.Right: Side(brush, style, sway); break;
            case View.Front: Front(brush, style, sway); break;
            default: Back(brush, style, sway); break;
        }
    }

    static void Front(Brush brush, HairStyle style, float sway)
    {
        var hair = style.Color;
        if (style.Woman)
        {
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            {
                // Multiplying by side mirrors the lock, but sway is added unmirrored so that both
                // locks swing the same way. With sway 1 the tips lie at 6.8 and -4 instead of 5.4
                // and -5.4. The two upper points carry no sway and hold the lock to the temple.
                Lock(brush, hair, 1.5f, new(side * 5.4f, -2), new(side * 6.8f, 3), new(side * 6.2f + sway * 0.6f, 8), new(side * 5.4f + sway * 1.4f, 13.5f));
                Bun(brush, style, side * 4.6f, -7.4f, 2.5f);
            }
        }
        else
        {
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                if (style.Long) Lock(brush, hair, 1.2f, new(side * 5.7f, -2), new(side * 6.8f, 3), new(side * 6.3f + sway * 0.6f, 7), new(side * 5.8f + sway * 1.2f, 11));
                else Lock(brush, hair, 1.05f, new(side * 5.8f, -2), new(side * 6.7f, 1), new(side * 6 + sway * 0.4f, style.Wild ? 6 : 3.9f));
            // The topknot goes down before the cap, which then covers its lower half and makes it
            // seem to grow out of the hair.
            Bun(brush, style, 0, -8.2f, style.Wild ? 2.2f : 2.7f);
        }
        // Men comb their hair back from the brow and leave a few locks; women wear a parted fringe.
        var combed = style is { Woman: false, Wild: false };
        // Both outlines run over the crown from the left temple to the right and return along the
        // hairline. The combed hairline stays between about -4.2 and -5.3 in the middle and bares
        // the brow, while the fringe dips to -1.3. A wild man does not count as combed, so he
        // shares the fringe.
        var cap = combed
            ? Shape.Smooth(-6.9f, 0.8f, -6.9f, 0.8f, -7.3f, -2.5f, -5.2f, -6.9f, 0, -8.1f, 5.2f, -6.9f, 7.3f, -2.5f, 6.9f, 0.8f, 6.9f, 0.8f,
                5.7f, -2, 4.4f, -4.2f, 1.8f, -5.2f, 0.4f, -4.6f, 0.4f, -4.6f, -0.6f, -5.3f, -3.6f, -4.4f, -5.6f, -2)
            : Shape.Smooth(-6.9f, 1.6f, -6.9f, 1.6f, -7.3f, -2.5f, -5.2f, -6.9f, 0, -8.1f, 5.2f, -6.9f, 7.3f, -2.5f, 6.9f, 1.6f, 6.9f, 1.6f,
            5.5f, -0.7f, 4.9f, -3, 4.9f, -3, 3.3f, -1.7f, 1.6f, -4.2f, 1.6f, -4.2f, 0.2f, -2.4f, -2.4f, -1.3f, -2.4f, -1.3f, -2.2f, -3.6f, -2.2f, -3.6f, -4.2f, -1.9f,
                -5.9f, -0.2f);
        brush.Form(cap, hair);
        Shine(brush, cap, hair, -5, -4.6f, 0, -6.1f, 5, -4.6f);
        if (combed) Strands(brush, hair, (1.2f, -5.4f, 3.4f, -1), (-0.6f, -5.6f, -1.9f, -2.6f));
        if (style.Wild) Strands(brush, hair, (-1.4f, -4.5f, -0.6f, 0.4f), (3.2f, -4.5f, 3.9f, 0));
        if (style.Woman) Flower(brush, style.Ribbon, 5, -4.5f);
    }

    static void Side(Brush brush, HairStyle style, float sway)
    {
        var hair = style.Color;
        // The figure looks to the right here, so a positive sway has to push hair to the left,
        // behind the head: sway 0.8 gives -1.92.
        var trail = -sway * 2.4f;
        if (style.Woman)
        {
            Lock(brush, hair, 2.9f, new(-4, -2), new(-6.3f, 3), new(-6 + trail * 0.5f, 9), new(-5.6f + trail, 15));
            Bun(brush, style, -3.3f, -7.6f, 2.6f);
        }
        else
        {
            // Long is tested before Wild, so a style with both gets the long tail that ends at 14,
            // not the wild one that ends at 12.
            float middle = style.Long ? 9.5f : 6, end = style.Long ? 14 : style.Wild ? 12 : 8.5f;
            Lock(brush, hair, style.Long ? 2.6f : 2, new(-4.5f, -4), new(-6.8f, 1.5f), new(-6.6f + trail * 0.6f, middle), new(-6.4f + trail * 1.2f, end));
            Bun(brush, style, -1.8f, -8.4f, 2.6f);
        }

        var cap = Shape.Smooth(-6.6f, 3.8f, -6.6f, 3.8f, -7.4f, -1.5f, -5.2f, -6.7f, 0, -8.1f, 4.8f, -6.6f, 6.6f, -2.8f, 6.2f, 0.9f, 6.2f, 0.9f,
            5.6f, -1.4f, 4.6f, -3.4f, 4.6f, -3.4f, 4, -1.9f, 2.7f, -3.9f, 2.7f, -3.9f, 1.6f, -2, -0.8f, -1.1f, -0.8f, -1.1f, -1.2f, -2.2f, -2.4f, -0.6f, -2.9f, 1.6f, -4.6f, 4.6f);
        brush.Form(cap, hair);
        Shine(brush, cap, hair, -4.6f, -4.8f, 0, -6.1f, 4, -4.6f);
        // This lock hangs before the ear and must follow the cap to lie on top of it. It takes
        // just a quarter of the trail, so it stays near the cheek while the tail swings out.
        Lock(brush, hair, 1, new(-2, -1.4f), new(-2.5f, 2.4f), new(-2.4f + trail * 0.25f, style.Woman || style.Long ? 9 : 5.6f));
        if (style.Woman) Flower(brush, style.Ribbon, -1, -5.4f);
    }

    static void Back(Brush brush, HairStyle style, float sway)
    {
        var hair = style.Color;
        if (style.Woman)
        {
            Bun(brush, style, -4.4f, -7.2f, 2.5f);
            Bun(brush, style, 4.4f, -7.2f, 2.5f);
        }
        else Bun(brush, style, 0, -8, 2.7f);
        // The first match wins: woman, long, wild, then the short tail of 9. The width is measured
        // from the middle to one side, so 4.7 makes a fall 10.6 across at the top, with the extra
        // 0.6 on either side.
        float length = style.Woman ? 17 : style.Long ? 16 : style.Wild ? 13 : 9, width = style.Woman || style.Long ? 4.7f : 3;
        // Sway grows on the way down, from none at the top through 0.4 and 1.6 to 2 at the tip,
        // which bends the fall rather than shifting it.
        var fall = Shape.Smooth(-width - 0.6f, 0, -width + sway * 0.4f, length * 0.6f, -width * 0.5f + sway * 1.6f, length, sway * 2, length + 1.6f,
            width * 0.5f + sway * 1.6f, length, width + sway * 0.4f, length * 0.6f, width + 0.6f, 0);
        var cap = Shape.Smooth(-6.8f, 2.2f, -7.3f, -2.5f, -5.2f, -6.9f, 0, -8.1f, 5.2f, -6.9f, 7.3f, -2.5f, 6.8f, 2.2f, 4, 5, 0, 5.8f, -4, 5);
        // Long hair falls in one from the crown: with a rim between them, head and hair would look like a face and its beard.
        var loose = style.Woman || style.Long;
        var whole = loose ? Shape.Join(cap, fall) : fall;
        brush.Form(whole, hair.Shade(loose ? 0 : 0.06f));
        using (brush.Inside(whole))
        {
            // The strands start 1.4 in from the left edge and stand 1.7 apart: five for a width of
            // 4.7, three for a width of 3. Loose hair is streaked from the crown at -4; a tied
            // tail starts at 3, where the cap will cover the upper ends.
            for (var x = -width + 1.4f; x < width; x += 1.7f)
                brush.Stroke(Shape.Line(x, loose ? -4 : 3, x + sway * 0.5f, length * 0.5f, x * 0.5f + sway * 1.6f, length + 1), hair.Shade(0.45f).Fade(0.55f), 0.35f);
        }

        // A tied tail comes out from under the cap, so the cap is painted after the tail and its
        // strands. Loose hair already has the cap joined into its outline, and a second one would
        // bring back the rim between them.
        if (!loose) brush.Form(cap, hair);
        Shine(brush, cap, hair, -5, -4.2f, 0, -5.6f, 5, -4.2f);
        if (style.Woman) return;
        if (style.Long)
        {
            // A bow low on the hair: right under a hat it would look like the nose of a bearded face.
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            {
                // The knot moves by one sway and the hanging ends below by two, so the ends swing
                // further than the knot they hang from.
                brush.Form(Shape.Leaf(new(sway, 10.5f), new(side * 3.6f + sway, 9.3f), 1), style.Ribbon, 0.6f, 0.3f);
                brush.Form(Shape.Leaf(new(sway, 10.5f), new(side * 1.7f + sway * 2, 15), 0.7f), style.Ribbon, 0.5f, 0.3f);
            }

            return;
        }

        // The band sits across the lower edge of the cap, where the tail leaves it, and stays
        // still. Of the ribbon just the loose end follows the sway.
        brush.Form(Shape.Box(-1.8f, 3.6f, 3.6f, 1.5f, 0.6f), style.Ribbon, 0.6f, 0.3f);
        brush.Form(Shape.Leaf(new(-0.6f, 4.8f), new(-2.6f + sway * 2, 9.4f), 0.8f), style.Ribbon, 0.5f, 0.3f);
    }

    /// <summary>
    /// The spine runs from root to tip, and the square in the taper keeps the lock full for long
    /// before it thins. A width of 2.6 is still 2.0 halfway down and about 0.2 at the tip.
    /// </summary>
    static void Lock(Brush brush, SKColor hair, float width, params ReadOnlySpan<Vector2> spine) =>
        brush.Form(Shape.Ribbon(spine.ToArray(), t => width * (1 - t * t * 0.92f)), hair.Shade(0.05f), 0.8f);

    static void Strands(Brush brush, SKColor hair, params ReadOnlySpan<(float X, float Y, float ToX, float ToY)> strands)
    {
        foreach (var (x, y, toX, toY) in strands)
            brush.Form(Shape.Leaf(new(x, y), new(toX, toY), 0.55f, 0.3f), hair, 0.5f, 0.25f);
    }

    /// <summary>
    /// Every part is measured from the size, so ribbon and pin fit a bun of any scale. A man's pin
    /// reaches 1.5 sizes to either side: at size 2.7 that is 4.05, or 1.35 beyond the bun. Callers
    /// paint the bun before the cap.
    /// </summary>
    static void Bun(Brush brush, HairStyle style, float x, float y, float size)
    {
        brush.Form(Shape.Lump(x, y, size, size * 0.92f, 0.05f, 3, 8), style.Color);
        brush.Form(Shape.Box(x - size * 0.85f, y + size * 0.5f, size * 1.7f, 1.1f, 0.5f), style.Ribbon, 0.8f, 0.3f);
        if (!style.Woman)
            brush.Stroke(new(x - size * 1.5f, y + 0.7f), new(x + size * 1.5f, y - 0.3f), Palette.Gold, 0.55f);
    }

    static void Flower(Brush brush, SKColor color, float x, float y)
    {
        for (var i = 0; i < 5; i++)
        {
            // Five steps of 72 degrees close the circle, and the -90 puts the first petal straight
            // up. The golden dot comes last to cover the middle where the petals meet.
            var petal = Shape.Polar(i * 72 - 90, 0.95f);
            brush.Form(Shape.Oval(x + petal.X, y + petal.Y, 0.85f, 0.85f), color.Light(0.3f), 0.5f, 0.22f);
        }

        brush.Dot(x, y, 0.55f, Palette.Gold);
    }

    static void Shine(Brush brush, SKPath cap, SKColor hair, params ReadOnlySpan<float> line)
    {
        // The clip lasts until the method returns, so the soft edge of the gleam cannot spill over
        // the outline of the cap. The line is read as pairs of x and y.
        using var _ = brush.Inside(cap);
        brush.Soft(Shape.Line(line), hair.Light(0.5f).Fade(0.6f), 0.45f, 1);
    }
}
