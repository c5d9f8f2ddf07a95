/*
 * Paints item icons from simple shapes, with the colours passed in so that one painter can serve
 * several items. The methods don't depend on earlier calls: they take a Brush, often lay down
 * Ground first, and then build the thing from back to front, so swapping brush calls changes what
 * covers what. Turned and Inside give scopes that shift or clip what is painted until they are
 * disposed; whatever must stay level or unclipped is painted before or after them. Callers such as
 * the table in DesertIcons choose painter and colours.
 */
using System.Numerics;
using SkiaSharp;
using static Zor.Content.Palette;

namespace Zor.Content;

/// <summary>Small pictures of things, painted around the middle of a square 32 units wide.</summary>
static class IconArt
{
    /// <summary>
    /// Coordinates thus run from -16 to 16. The painters write them as plain numbers and don't read
    /// this constant, so changing it doesn't rescale the pictures.
    /// </summary>
    public const int Size = 32;

    /// <summary>
    /// A flat dark patch at y = 11.5, where things stand. Painters call it first and before they
    /// turn the brush, so that it stays level and under the thing.
    /// </summary>
    static void Ground(Brush brush, float half = 9) => brush.Radial(0, 11.5f, half, 2.6f, Ink.Fade(0.45f));

    public static void Bottle(Brush brush, SKColor liquid, float size)
    {
        Ground(brush);
        // The origin moves to the foot at y = 11, so a smaller size shrinks the bottle towards the
        // ground instead of letting it float: at 0.72 the cork's top lies at 11 - 22.6 * 0.72,
        // about -5.3.
        using var _ = brush.Turned(0, 11, 0, size);
        var glass = Shape.Smooth(-2.4f, -19, -2.4f, -19, -2.4f, -14, -7.6f, -9, -7.6f, -3, -4, 0, 4, 0, 7.6f, -3, 7.6f, -9, 2.4f, -14, 2.4f, -19, 2.4f, -19);
        brush.Form(glass, Mist, 0.9f);
        using (brush.Inside(glass))
        {
            // The liquid is drawn wider than the glass, 9 against 7.6, and the clip trims it to
            // fit. Its wavy upper edge near y = -10 is the level of the filling.
            brush.Wash(Shape.Smooth(-9, -10, -4, -11, 0, -9.6f, 4, -11, 9, -10, 9, 2, -9, 2), liquid.Light(0.25f), liquid.Shade(0.3f));
            brush.Radial(-2.6f, -6, 4.4f, 5, SKColors.White.Fade(0.5f));
            brush.Dot(3, -5, 0.8f, SKColors.White.Fade(0.6f));
            brush.Dot(1.2f, -8, 0.5f, SKColors.White.Fade(0.6f));
        }

        brush.Stroke(Shape.Line(-5.6f, -9, -5.4f, -5, -3.6f, -2), SKColors.White.Fade(0.85f), 1.1f);
        // Cork and collar come after the glass, so that they close its open neck.
        brush.Form(Shape.Box(-2.9f, -22.6f, 5.8f, 4.2f, 1), Wood, 1, 0.35f);
        brush.Form(Shape.Box(-3.2f, -15.6f, 6.4f, 2, 0.8f), Lacquer, 0.9f, 0.3f);
    }

    /// <summary>A calabash with a sash, for brews that a common bottle wouldn't hold.</summary>
    public static void Gourd(Brush brush, SKColor brew, SKColor sash, float size)
    {
        Ground(brush);
        // As with the bottle, size works from the foot at y = 11, while the patch on the ground
        // keeps its width.
        using var _ = brush.Turned(0, 11, 0, size);
        brush.Radial(0, -8, 13, 13, brew.Light(0.4f).Fade(0.5f));
        brush.Form(Shape.Smooth(-2, -21, -2, -21, -5, -18.6f, -5, -14, -3.4f, -12, -8, -8.6f, -8.6f, -4, -4.6f, 0, 4.6f, 0, 8.6f, -4, 8, -8.6f, 3.4f, -12, 5, -14, 5, -18.6f, 2, -21, 2, -21),
            brew, 1.2f);
        brush.Radial(-3, -6, 3.6f, 3.4f, SKColors.White.Fade(0.7f));
        brush.Radial(-1.6f, -16.4f, 2, 2, SKColors.White.Fade(0.7f));
        brush.Form(Shape.Box(-1.8f, -23.4f, 3.6f, 3.6f, 1), Wood, 1, 0.35f);
        // The sash covers the waist at y = -12, and its loose end starts from within it.
        brush.Form(Shape.Box(-4, -13.2f, 8, 2.2f, 1), sash, 1, 0.3f);
        brush.Form(Shape.Leaf(new(2.6f, -12), new(9, -5), 1.7f, 1), sash, 1, 0.3f);
    }

    /// <summary>The tail of a fox, with a clasp for its new wearer.</summary>
    public static void FoxTail(Brush brush, SKColor fur, SKColor clasp)
    {
        Ground(brush, 10);
        Vector2[] spine = [new(-10, 8), new(-4, 8.4f), new(3, 6), new(7, 0), new(7, -7), new(2, -13)];
        // The width starts at 1.3, swells to about 5.9 a little before the middle and falls to
        // about 1.7 at the end. Joining the tufts to the ribbon makes one path, so that no edges
        // show inside the fur and the clip below covers all of it.
        var tail = Shape.Join(Shape.Ribbon(spine, t => 1.3f + 4.6f * MathF.Sin(MathF.Pow(t, 0.85f) * 3.05f)), Tuft(3, 9, 11, 7.4f), Tuft(8, 5, 14, 0.6f), Tuft(10, -1, 13.4f, -7.4f), Tuft(1, 4, 0.6f, -3.4f));
        brush.Form(tail, fur, 1.2f);
        using (brush.Inside(tail))
        {
            // The white tip reaches far past the tail and is cut to it by the clip; just its
            // jagged lower edge is seen as the border of the colours.
            brush.Form(Shape.Smooth(-6, -18, -4, -6, 1, -8.4f, 4, -4.6f, 7, -8, 10, -4, 14, -7, 14, -18), White, 0.7f, 0.3f);
            foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-2, 8), (3, 5), (6, 2), (7, -2)])
                brush.Stroke(Shape.Line(x - 2.4f, y + 1.2f, x, y, x + 1.2f, y - 2.4f), fur.Shade(0.4f).Fade(0.7f), 0.7f);
        }

        // The clasp is painted outside the clip, as it is wider than the tail's thin start, which
        // it covers.
        using var _ = brush.Turned(-9.4f, 8.2f, 4, 0.9f);
        brush.Form(Shape.Box(-2.4f, -4.4f, 4.8f, 8.8f, 1.6f), clasp, 1.1f, 0.4f);
        brush.Form(Shape.Oval(0, 0, 1.3f, 1.5f), Jade, 1, 0.3f);

        static SKPath Tuft(float x, float y, float toX, float toY) => Shape.Leaf(new(x, y), new(toX, toY), 2.4f);
    }

    /// <summary>The tail of a scorpion, sting first.</summary>
    public static void Tail(Brush brush, SKColor shell)
    {
        Ground(brush, 10);
        for (var i = 0; i < 6; i++)
        {
            // Six segments follow a circle about (1, 0), from 110 degrees in steps of 46 back to
            // -120, and shrink from 4.6 to 2.6. Later ones overlap those before, and the sting
            // covers the last.
            var at = new Vector2(1, 0) + Shape.Polar(110 - i * 46, 8.4f);
            brush.Form(Shape.Oval(at.X, at.Y, 4.6f - i * 0.4f, 4 - i * 0.35f), shell, 1.2f);
        }

        brush.Form(Shape.Leaf(new(-6, -3), new(-4, 6), 2.2f, -2), Flame, 1, 0.35f);
    }

    /// <summary>Thread in a loose hank.</summary>
    public static void Skein(Brush brush, SKColor thread, SKColor tie)
    {
        Ground(brush, 11);
        using var _ = brush.Turned(0, 0, -28, 1);
        brush.Form(Shape.Smooth(-12, -5, 0, -3, 12, -5, 14, 0, 12, 5, 0, 3, -12, 5, -14, 0), thread, 1.2f);
        // Seven strands lie 1.4 apart at the ends and 0.8 in the middle, which makes the hank look
        // pinched by the tie painted over them. Even ones are dark and odd ones light.
        for (var i = -3; i <= 3; i++)
            brush.Stroke(Shape.Line(-12, i * 1.4f, 0, i * 0.8f, 12, i * 1.4f), (i % 2 == 0 ? thread.Shade(0.25f) : thread.Light(0.7f)).Fade(0.8f), 0.6f);
        brush.Form(Shape.Box(-2.2f, -4, 4.4f, 8, 1.4f), tie, 1, 0.35f);
    }

    public static void Gem(Brush brush, SKColor color, int facets = 6, bool pearl = false)
    {
        brush.Radial(0, 0, 15, 15, color.Light(0.2f).Fade(0.45f));
        // A pearl has no facets, so the count is ignored and the method ends early with a round
        // body and a soft sheen.
        if (pearl)
        {
            brush.Form(Shape.Oval(0, 0, 9, 9), color, 1.2f);
            brush.Soft(Shape.Line(-5, 3, 0, -1, 5, 2), color.Light(0.7f).Fade(0.8f), 0.8f, 1.6f);
            brush.Radial(-3, -3.6f, 4, 3.4f, SKColors.White.Fade(0.9f));
            return;
        }

        var r = 10.5f;
        var outline = new float[facets * 2];
        // Corners start at the top and go round evenly, 60 degrees apart for six facets. It takes
        // at least three to enclose an area.
        for (var i = 0; i < facets; i++)
            (outline[2 * i], outline[2 * i + 1]) = (Shape.Polar(-90 + i * 360f / facets, r).X, Shape.Polar(-90 + i * 360f / facets, r).Y);
        brush.Form(Shape.Polygon(outline), color, 0.8f);
        for (var i = 0; i < facets; i++)
        {
            Vector2 a = Shape.Polar(-90 + i * 360f / facets, r), b = Shape.Polar(-90 + (i + 1) * 360f / facets, r);
            // Facets facing the upper left come out positive and are lightened, those facing the
            // lower right negative and darkened. With six facets the upper left one gives about
            // 0.59, so Light gets 0.53, and the one across from it -0.59, so Shade gets 0.47.
            var light = -(a.X + b.X + a.Y + b.Y) / (4 * r);
            // The inner edge stops at 52 percent of the radius, which leaves the flat middle in
            // the plain colour.
            brush.Flat(Shape.Polygon(a.X, a.Y, b.X, b.Y, b.X * 0.52f, b.Y * 0.52f, a.X * 0.52f, a.Y * 0.52f),
                (light > 0 ? color.Light(light * 0.9f) : color.Shade(-light * 0.8f)).Fade(0.9f));
        }

        brush.Radial(-2, -2.6f, 4.5f, 4, SKColors.White.Fade(0.75f));
    }

    public static void Shard(Brush brush, SKColor color, int seed)
    {
        brush.Radial(0, 0, 14, 14, color.Light(0.3f).Fade(0.5f));
        // The seed tilts just the tall middle crystal, by seed * 7 - 4 degrees, so seed 1 gives 3.
        // It stands last in the list to be in front of the two at its sides.
        foreach (var (x, y, tall, turn) in (ReadOnlySpan<(float, float, float, float)>)[(-4.5f, 7, 12, -24), (5.5f, 7.5f, 11, 26), (0, 9, 19, seed * 7 - 4)])
        {
            // The scope ends with each round, so the turns don't add up; every crystal is drawn
            // with its foot at the origin and its tip at -tall.
            using var _ = brush.Turned(x, y, turn, 1);
            brush.Form(Shape.Polygon(-3.4f, 0, -4, -tall * 0.6f, 0.5f, -tall, 4, -tall * 0.5f, 3, 0), color, 1);
            brush.Flat(Shape.Polygon(-3, -0.6f, -3.5f, -tall * 0.58f, 0.5f, -tall, -0.4f, -1), color.Light(0.55f).Fade(0.85f));
        }
    }

    public static void Stone(Brush brush, SKColor color, SKColor mark)
    {
        Ground(brush);
        brush.Form(Shape.Lump(0, 2, 11, 9.4f, 0.13f, 12, 9), color, 1.2f);
        brush.Flat(Shape.Lump(-3, -2.6f, 6, 3.2f, 0.15f, 4, 8), color.Light(0.35f).Fade(0.7f));
        // The whole number made from x gives each mark a value of its own for Lump, 5, 12 and 10.
        // As they are fixed, the stone is drawn with the same arguments every time.
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-4, 4), (3.6f, 0), (1, 7)])
            brush.Form(Shape.Lump(x, y, 2.1f, 1.6f, 0.2f, (int)(x + 9), 7), mark, 1.1f, 0.25f);
    }

    public static void Hide(Brush brush, SKColor color)
    {
        Ground(brush, 11);
        brush.Form(Shape.Smooth(-4, -11, -8, -7.5f, -13, -9, -10.6f, -2, -12.4f, 8, -6, 7, 0, 11, 6, 7, 12.4f, 8, 10.6f, -2, 13, -9, 8, -7.5f, 4, -11, 0, -9), color, 1.1f);
        brush.Soft(Shape.Oval(0, 0, 5, 6.6f), color.Light(0.5f).Fade(0.7f), 1.5f);
        // Five short strokes form a low arch: the middle one starts at y = -5 and the outer ones
        // at -3.
        for (var i = -2; i <= 2; i++)
            brush.Stroke(new Vector2(i * 3, -5 + MathF.Abs(i)), new Vector2(i * 3.4f, -2 + MathF.Abs(i)), color.Shade(0.4f).Fade(0.7f), 0.6f);
    }

    public static void Fang(Brush brush) => Fang(brush, Bone);

    public static void Fang(Brush brush, SKColor ivory)
    {
        Ground(brush);
        // Both teeth come from the same points with x mirrored by side, and narrow from 3.4 to
        // 0.36. The cord goes over their tops afterwards.
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            brush.Form(Shape.Ribbon([new(side * 7, -9), new(side * 6.4f, 0), new(side * 1.4f, 10)], t => 3.2f * (1 - t * 0.95f) + 0.2f), ivory, 1.2f);
        brush.Stroke(Shape.Line(-9.6f, -9.4f, 0, -6, 9.6f, -9.4f), Lacquer, 1.6f);
    }

    public static void Herb(Brush brush, SKColor leaf, SKColor flower)
    {
        Ground(brush, 6);
        brush.Stroke(Shape.Line(0, 11, -1, 2, 1, -7), leaf.Shade(0.25f), 1.4f);
        // Entries give the height on the stem, the angle and the length. Angles just above 180
        // point up and left, small negative ones up and right, so the leaves alternate on the way
        // up.
        foreach (var (y, angle, length) in (ReadOnlySpan<(float, float, float)>)[(8, 200, 9), (6, -18, 10), (2, 212, 10), (-1, -32, 10), (-4, 232, 8)])
            brush.Form(Shape.Leaf(new(0, y), new Vector2(0, y) + Shape.Polar(angle, length), 2.4f, 1), leaf, 1, 0.35f);
        // Six petals start from one point, the first straight up; the amber middle hides where
        // they meet.
        for (var i = 0; i < 6; i++)
            brush.Form(Shape.Leaf(new(1, -8), new Vector2(1, -8) + Shape.Polar(i * 60 - 90, 5.4f), 1.6f), flower, 0.9f, 0.3f);
        brush.Form(Shape.Oval(1, -8, 1.7f, 1.7f), Amber, 1, 0.3f);
    }

    public static void Lotus(Brush brush, SKColor petal)
    {
        brush.Form(Shape.Oval(0, 8, 13, 4), Jade.Shade(0.1f), 0.9f);
        for (var i = 0; i < 7; i++)
        {
            // The outer petals go first and the upright one last, so that they overlap towards the
            // front. Order 0 and 6 lean 81 degrees to the sides with length 13, order 3 stands
            // upright with length 16.
            var order = new[] { 0, 6, 1, 5, 2, 4, 3 }[i];
            brush.Form(Shape.Leaf(new(0, 7), new Vector2(0, 6) + Shape.Polar(-90 + (order - 3) * 27, 16 - MathF.Abs(order - 3)), 3.6f), petal, 1, 0.35f);
        }
    }

    public static void Bun(Brush brush)
    {
        Ground(brush, 11);
        brush.Form(Shape.Smooth(-11, 4, -9.6f, -4, -3, -8, 0, -10, 3, -8, 9.6f, -4, 11, 4, 7, 9.6f, 0, 10.6f, -7, 9.6f), Tone.Hex(0xF6E9D4), 1.2f);
        // The seven creases start close together at the top and spread to almost five times that
        // distance, as gathered dough does.
        for (var i = -3; i <= 3; i++)
            brush.Stroke(Shape.Line(i * 0.6f, -8.6f, i * 1.9f, -4.6f, i * 2.8f, -1), Clay.Fade(0.6f), 0.6f);
        for (var i = -1; i <= 1; i++)
            brush.Soft(Shape.Line(i * 5, -10, i * 5 + 1.6f, -12, i * 5 - 1, -15), SKColors.White.Fade(0.7f), 0.5f, 1);
    }

    public static void Bowl(Brush brush, SKColor tea, SKColor clay)
    {
        Ground(brush, 10);
        brush.Form(Shape.Smooth(-11, -3, -11, -3, -8, 7, -4, 10.4f, 4, 10.4f, 8, 7, 11, -3, 11, -3), clay, 1.2f);
        brush.Form(Shape.Oval(0, -3, 11, 3.6f), clay.Light(0.3f), 0.6f, 0.4f);
        // The tea is narrower than the oval under it, 9.2 against 11, so a ring of that oval stays
        // visible as the rim.
        brush.Wash(Shape.Oval(0, -2.7f, 9.2f, 2.6f), tea.Light(0.2f), tea.Shade(0.2f));
        for (var i = -1; i <= 1; i++)
            brush.Soft(Shape.Line(i * 4, -6, i * 4 + 1.6f, -9, i * 4 - 1, -13), SKColors.White.Fade(0.75f), 0.5f, 1.1f);
    }

    public static void Book(Brush brush, SKColor cover, SKColor seal)
    {
        Ground(brush);
        using var _ = brush.Turned(0, 0, -9, 1);
        // The pages lie under the cover and reach to x = 9.4 while the cover ends at 7, so a strip
        // of paper shows at the right. The page lines have to be painted before the cover too.
        brush.Form(Shape.Box(-8, -11, 17.4f, 22.6f, 1), Paper, 0.7f);
        for (var i = 0; i < 3; i++)
            brush.Stroke(new Vector2(8.4f - i * 0.1f, -9), new Vector2(8.8f - i * 0.8f, 10), Paper.Shade(0.35f), 0.4f);
        brush.Form(Shape.Box(-9, -11.6f, 16, 22.6f, 1), cover, 0.9f);
        // Five short stitches and the long line after them make the binding on the left edge.
        for (var i = 0; i < 5; i++)
            brush.Stroke(new Vector2(-9, -8 + i * 4.2f), new Vector2(-6.4f, -8 + i * 4.2f), White, 0.7f);
        brush.Stroke(new Vector2(-6.4f, -11), new Vector2(-6.4f, 10.6f), White.Fade(0.8f), 0.5f);
        brush.Form(Shape.Box(-2.6f, -8.6f, 6.4f, 12, 0.5f), Paper.Light(0.3f), 0.4f, 0.3f);
        // Three crossed pairs of strokes, 3.4 apart, stand for writing on the label.
        for (var i = 0; i < 3; i++)
        {
            brush.Stroke(new Vector2(-1.2f, -6.6f + i * 3.4f), new Vector2(2.4f, -6.8f + i * 3.4f), Ink, 0.7f);
            brush.Stroke(new Vector2(0.6f, -7.6f + i * 3.4f), new Vector2(0.4f, -5.2f + i * 3.4f), Ink, 0.7f);
        }

        brush.Form(Shape.Box(-1, 5.4f, 3.6f, 3.6f, 0.6f), seal, 0.8f, 0.3f);
    }

    public static void Scroll(Brush brush, SKColor ribbon)
    {
        Ground(brush, 11);
        // The shadow is already down, so just the scroll itself is tilted. The knobs overlap the
        // ends of the paper, and the ribbon covers its middle before the seal is set on it.
        using var _ = brush.Turned(0, 0, -32, 1);
        brush.Form(Shape.Box(-12, -4, 24, 8, 2), Paper, 1.2f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            brush.Form(Shape.Box(side * 13 - 1.6f, -2.8f, 3.2f, 5.6f, 1), Wood, 1, 0.35f);
        brush.Form(Shape.Box(-2, -4.4f, 4, 8.8f, 0.5f), ribbon, 0.9f, 0.3f);
        brush.Form(Shape.Oval(0, 0, 2.6f, 2.6f), ribbon.Light(0.2f), 1.2f, 0.3f);
    }

    /// <summary>A wooden token with a painted emblem.</summary>
    public static void Card(Brush brush, SKColor color, Action<Brush> emblem)
    {
        Ground(brush, 8);
        brush.Stroke(Shape.Line(-2, -12, 0, -15, 2, -12), Lacquer, 0.9f);
        brush.Form(Shape.Smooth(-8.4f, -8, -6, -12.4f, 6, -12.4f, 8.4f, -8, 8.4f, 9, 8.4f, 9, 6, 11.6f, -6, 11.6f, -8.4f, 9, -8.4f, 9), color, 1);
        brush.Stroke(Shape.Box(-6.6f, -9.6f, 13.2f, 19.2f, 2), Amber, 0.8f);
        // The emblem is painted last, in the card's own coordinates, and is cut to a window 12.4
        // by 18.4 about the origin. It must not be null, and what it draws beyond that window is
        // lost.
        using var _ = brush.Inside(Shape.Box(-6.2f, -9.2f, 12.4f, 18.4f, 2));
        brush.Flat(Shape.Box(-7, -10, 14, 20), color.Shade(0.35f));
        emblem(brush);
    }

    public static void Pill(Brush brush, SKColor color, int count)
    {
        Ground(brush);
        brush.Form(Shape.Smooth(-11, 3, -11, 3, -8, 9.6f, 0, 11, 8, 9.6f, 11, 3, 11, 3, 0, 6), Tone.Hex(0xE8E0D0), 1);
        foreach (var (x, y) in ((float, float)[])[(0, -1.6f), (-5.4f, 2), (5.4f, 2)])
        {
            // The count runs down along three fixed places, so at most three pills are shown and
            // zero or less leaves the dish empty. With a count of 2 the first two places are
            // filled and the third round stops.
            if (count-- <= 0) break;
            brush.Radial(x, y, 7, 7, color.Light(0.4f).Fade(0.5f));
            brush.Form(Shape.Oval(x, y, 4.4f, 4.4f), color, 1.2f, 0.35f);
            brush.Dot(x - 1.4f, y - 1.6f, 1.1f, SKColors.White.Fade(0.9f));
        }
    }

    public static void Chest(Brush brush, SKColor wood, SKColor metal, bool gift = false)
    {
        Ground(brush, 12);
        brush.Form(Shape.Box(-11.4f, -1.4f, 22.8f, 12, 1), wood, 1);
        // A gift has a flat lid, a chest a domed one. Both overlap the top of the box at y = -1.4,
        // so no gap shows.
        brush.Form(gift ? Shape.Box(-12.4f, -5.4f, 24.8f, 5.4f, 1) : Shape.Smooth(-12, -0.6f, -12, -0.6f, -11, -7, -6, -10.6f, 6, -10.6f, 11, -7, 12, -0.6f, 12, -0.6f),
            wood.Light(0.1f), 1.1f);
        // A gift gets one band, at x = 0, as the first array holds the single value 0; a chest
        // gets two. The gift's band starts at its lower lid and ends at 10.6, level with the
        // bottom of the box.
        foreach (var x in gift ? (float[])[0] : [-7.4f, 7.4f])
            brush.Form(Shape.Box(x - 1.5f, gift ? -5.4f : -9, 3, gift ? 16 : 19.4f, 0.6f), metal, 1, 0.3f);
        if (!gift)
        {
            brush.Form(Shape.Box(-2.7f, -3, 5.4f, 6.4f, 1), metal, 1.1f, 0.35f);
            brush.Dot(0, 0, 1, Ink);
            // A chest is finished with its lock; what follows is the bow of a gift, whose loops
            // are mirrored by side and joined by a knot.
            return;
        }

        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            brush.Form(Shape.Leaf(new(0, -5.4f), new(side * 8.4f, -11), 2.6f, side), metal, 1, 0.35f);
        brush.Form(Shape.Oval(0, -6, 2, 2), metal.Light(0.2f), 1, 0.3f);
    }

    public static void Egg(Brush brush, SKColor color, SKColor spots)
    {
        Ground(brush);
        brush.Radial(0, 0, 15, 15, spots.Fade(0.35f));
        var egg = Shape.Smooth(0, -12.6f, 6.4f, -7.4f, 9, 2, 6, 9, 0, 11, -6, 9, -9, 2, -6.4f, -7.4f);
        brush.Form(egg, color, 1.2f);
        // The clip is needed for spots at the edge: the one at x = 8 with radius 2 would stick out
        // past the shell. The gleam is added last, over the spots.
        using var _ = brush.Inside(egg);
        foreach (var (x, y, r) in (ReadOnlySpan<(float, float, float)>)[(-5, 3, 2.6f), (4, -3, 2.2f), (2, 7, 2.9f), (-2, -7, 1.7f), (8, 3, 2)])
            brush.Flat(Shape.Lump(x, y, r, r, 0.14f, (int)(x + 20), 8), spots.Fade(0.85f));
        brush.Radial(-3.4f, -4.6f, 3.6f, 4.6f, SKColors.White.Fade(0.7f));
    }

    /// <summary>Dry sticks in a cord.</summary>
    public static void Firewood(Brush brush)
    {
        Ground(brush, 13);
        // The last two sticks fill the gaps between the first three and lie on top of them. The
        // shift moves a stick along its length and also darkens it slightly, by 0.12 at most.
        foreach (var (y, shift) in (ReadOnlySpan<(float, float)>)[(7, 0), (2, 1.5f), (-3, -1), (4.5f, -1.5f), (-0.5f, 0.5f)])
        {
            brush.Form(Shape.Limb(new(-13 + shift, y + 2), 2.5f, new(12 + shift, y - 2), 2.4f), Wood.Shade(MathF.Abs(shift) * 0.08f), 1.1f, 0.5f);
            brush.Form(Shape.Oval(12.4f + shift, y - 2, 2, 2.3f), Straw, 0.7f, 0.4f);
        }

        // The cord keeps one width along its whole length and comes last, to bind all the sticks.
        brush.Form(Shape.Ribbon([new(-3.4f, -6), new(-1.4f, 2), new(-3, 11)], _ => 1.4f), Lacquer, 0.9f, 0.4f);
    }

    public static void Carrot(Brush brush)
    {
        Ground(brush);
        using var _ = brush.Turned(0, 0, 38, 1);
        // The greens go before the root, whose top covers the point where the three leaves meet.
        foreach (var lean in (ReadOnlySpan<float>)[-5, 0, 5]) brush.Form(Shape.Leaf(new(0, -7), new(lean, -16), 1.7f), Leaf, 1, 0.4f);
        brush.Form(Shape.Smooth(-4.6f, -7, 0, -9, 4.6f, -7, 3.4f, 2, 0.6f, 13, -0.6f, 13, -3.4f, 2), Flame, 1.2f, 0.5f);
        // The grooves step down by 3 and switch between the left side and the middle, so that they
        // don't form a ladder.
        for (var i = 0; i < 4; i++) brush.Stroke(new Vector2(-3 + i % 2 * 3, -3 + i * 3), new Vector2(0.4f + i % 2 * 2.4f, -2.6f + i * 3), Flame.Shade(0.4f), 0.6f);
    }

    /// <summary>A fish as stiff as a board.</summary>
    public static void Fish(Brush brush, SKColor scales)
    {
        Ground(brush, 13);
        using var _ = brush.Turned(0, 1, -14, 1);
        // Body and tail fin are joined before they are filled, so that the fish has one outline
        // and no line at the root of the tail.
        brush.Form(Shape.Join(Shape.Smooth(13, 0, 6, -6.6f, -3, -5.4f, -10, 0, -3, 5.4f, 6, 6.2f), Shape.Polygon(-7, 0, -15, -6, -12.6f, 0, -15, 6)), scales, 1.2f, 0.5f);
        brush.Form(Shape.Leaf(new(4, -5), new(-4, -9.4f), 1.8f), scales.Shade(0.2f), 0.9f, 0.4f);
        for (var i = 0; i < 4; i++) brush.Stroke(Shape.Line(4 - i * 3.4f, -3.4f, 2.6f - i * 3.4f, 0, 4 - i * 3.4f, 3.4f), scales.Light(0.5f), 0.7f);
        // The dark pupil needs the white beneath it and sits slightly forward of its middle.
        brush.Dot(8.6f, -1.4f, 1.4f, White);
        brush.Dot(8.8f, -1.4f, 0.8f, Ink);
    }

    /// <summary>Half a drumstick, bound in the cloth of two peoples.</summary>
    public static void Drumstick(Brush brush)
    {
        Ground(brush);
        using var _ = brush.Turned(0, 0, -42, 1);
        // The uneven points at the left make the broken end. The other end stops at x = 4, where
        // the second cloth, from 0.6 to 4.2, hides it together with the edge of the head.
        brush.Form(Shape.Polygon(-13, -2, 4, -2, 4, 2, -11, 2, -13.6f, 0.6f, -11.4f, 0), Wood, 1.1f, 0.5f);
        brush.Form(Shape.Oval(9, 0, 6.4f, 5.2f), Paper, 1.2f, 0.5f);
        brush.Form(Shape.Box(-3, -2.8f, 3.6f, 5.6f, 0.8f), Lacquer, 0.9f, 0.4f);
        brush.Form(Shape.Box(0.6f, -2.8f, 3.6f, 5.6f, 0.8f), Violet, 0.9f, 0.4f);
    }

    public static void Feather(Brush brush, SKColor color)
    {
        brush.Radial(0, 0, 14, 14, color.Fade(0.4f));
        using var _ = brush.Turned(0, 0, 38, 1);
        // The vane ends at y = 11, while the white quill, painted last, goes on to 14 and so shows
        // as a bare stem. It also covers the inner ends of the seven pairs of barbs.
        var feather = Shape.Leaf(new(0, 11), new(0, -14), 4.2f, 1);
        brush.Form(feather, color, 1);
        for (var i = -3; i < 4; i++)
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                brush.Stroke(new Vector2(0, i * 2.8f), new Vector2(side * 3.6f, i * 2.8f - 3), color.Light(0.5f).Fade(0.8f), 0.5f);
        brush.Stroke(new Vector2(0, -12), new Vector2(0, 14), White, 0.9f);
    }

    public static void Antler(Brush brush, SKColor horn)
    {
        // The three tines come first so that the main beam, which narrows from 2.6 to 0.6, covers
        // their roots. They are a shade darker, which sets them behind it.
        foreach (var (from, to, half) in (ReadOnlySpan<(Vector2, Vector2, float)>)[(new(-5, 1), new(-13, -4), 1.3f), (new(0, -5), new(-6, -13), 1.3f), (new(4, -9), new(12, -13), 1.2f)])
            brush.Form(Shape.Limb(from, half, to, 0.4f), horn.Shade(0.08f), 1, 0.5f);
        brush.Form(Shape.Ribbon([new(-9, 13), new(-6, 3), new(2, -6), new(5, -14)], t => 2.6f - t * 2), horn, 1.1f, 0.5f);
    }

    public static void Scale(Brush brush, SKColor color)
    {
        // The lower middle scale is last in the list, so it overlaps the two above it.
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-6, -5), (6, -5), (0, 3)])
        {
            brush.Form(Shape.Smooth(x - 7, y - 6, x, y - 8, x + 7, y - 6, x + 6, y + 3, x, y + 9, x, y + 9, x - 6, y + 3), color, 1.2f, 0.5f);
            brush.Stroke(Shape.Line(x - 4, y - 2, x, y + 3, x + 4, y - 2), color.Light(0.5f), 0.8f);
        }
    }

    public static void Talisman(Brush brush, SKColor mark)
    {
        using var _ = brush.Turned(0, 0, 7, 1);
        brush.Form(Shape.Polygon(-6, -12.4f, 6, -12.4f, 6.4f, 12, -6.4f, 12), Amber, 0.6f);
        // The strokes are made of straight points and don't spell out a text taken from elsewhere;
        // the small box under them is painted in the same colour.
        brush.Stroke(Shape.Line(-3, -9, 3, -9, 0, -6, 0, 8), mark, 1.2f);
        brush.Stroke(Shape.Line(-3.4f, -3, 3.4f, -4, -3, 1, 3, 2, -2.6f, 6), mark, 1);
        brush.Form(Shape.Box(-1.8f, 7.6f, 3.6f, 3, 0.4f), mark, 0.6f, 0.25f);
    }

    public static void Letter(Brush brush)
    {
        Ground(brush, 11);
        using var _ = brush.Turned(0, 0, -8, 1);
        brush.Form(Shape.Box(-12, -7.4f, 24, 15.4f, 1), Paper, 0.8f);
        brush.Stroke(Shape.Polygon(-11.4f, -7, 0, 2.4f, 11.4f, -7), Paper.Shade(0.4f), 0.8f);
        // The wax seal sits where the flap's point ends, at y = 2.4, and covers it.
        brush.Form(Shape.Oval(0, 1.6f, 3.4f, 3.4f), Lacquer, 1.2f, 0.35f);
    }

    public static void Horn(Brush brush)
    {
        Ground(brush, 10);
        using var _ = brush.Turned(0, 0, -20, 1);
        brush.Form(Shape.Smooth(-9, -2.4f, -9, -2.4f, 2, -4, 11, -9.6f, 11, -9.6f, 11, 9.6f, 11, 9.6f, 2, 4, -9, 2.4f, -9, 2.4f), Gold, 1.2f);
        // The dark oval goes over the wide end at x = 11 and makes it look hollow. The two curved
        // strokes beyond it stand for the sound, the outer one longer and more bent.
        brush.Form(Shape.Oval(11, 0, 2.6f, 9.8f), Lacquer.Shade(0.2f), 0.9f);
        brush.Form(Shape.Box(-12.4f, -2.6f, 4, 5.2f, 1), Wood, 1, 0.35f);
        for (var i = 0; i < 2; i++)
            brush.Stroke(Shape.Line(15, -5 - i * 2, 16 + i * 1.6f, 0, 15, 5 + i * 2), Amber.Fade(0.8f), 0.9f);
    }

    public static void Seal(Brush brush, SKColor jade)
    {
        Ground(brush);
        brush.Radial(0, 0, 14, 14, jade.Fade(0.35f));
        brush.Form(Shape.Box(-8, 0, 16, 10, 1), jade, 1.1f);
        // The handle ends at y = 0, right where the block begins, so neither can be moved without
        // the other.
        brush.Form(Shape.Smooth(-6, 0, -5, -6, -1, -10.6f, 4, -9.4f, 6, -4, 6, 0), jade.Light(0.15f), 1.2f);
        brush.Stroke(Shape.Box(-6, 2.6f, 12, 5, 0.4f), jade.Light(0.55f), 0.8f);
    }

    public static void Tablet(Brush brush, SKColor stone)
    {
        Ground(brush, 11);
        brush.Form(Shape.Polygon(-9, 11, -10, -5, -4, -11, 1, -8, 5, -10.4f, 8, -2, 5, 2, 9, 11), stone, 1.1f);
        for (var i = 0; i < 4; i++)
        {
            brush.Stroke(new Vector2(-5.6f, -3 + i * 3.4f), new Vector2(3.6f, -3.6f + i * 3.4f), stone.Shade(0.6f), 0.9f);
            // The upright strokes move one unit to the right with each row, so the four signs
            // don't line up or look the same.
            brush.Stroke(new Vector2(-2 + i, -5 + i * 3.4f), new Vector2(-2.4f + i, -1.6f + i * 3.4f), stone.Shade(0.6f), 0.8f);
        }
    }

    public static void Pouch(Brush brush, SKColor cloth)
    {
        Ground(brush);
        brush.Form(Shape.Smooth(-4.4f, -6, -9.4f, 1, -9, 8, -4, 11, 4, 11, 9, 8, 9.4f, 1, 4.4f, -6), cloth, 1.2f);
        brush.Form(Shape.Smooth(-5.6f, -11, -2, -9.4f, 0, -11.4f, 2, -9.4f, 5.6f, -11, 3.6f, -6, -3.6f, -6), cloth.Light(0.12f), 1);
        // The cord spans y = -7 to -4.6 and hides the seam at -6, where the bag and its gathered
        // top meet.
        brush.Form(Shape.Box(-5, -7, 10, 2.4f, 1), Gold, 1, 0.3f);
        brush.Form(Shape.Oval(0, 3, 3, 3), Amber, 1, 0.3f);
    }

    public static void Rice(Brush brush, SKColor grain, SKColor bowl)
    {
        Ground(brush, 10);
        brush.Form(Shape.Smooth(-9.6f, 0, -5, -7, 0, -8.6f, 5, -7, 9.6f, 0), grain, 1);
        for (var i = 0; i < 18; i++)
            brush.Oval((Noise.Cell(i, 1, 2) - 0.5f) * 15, -1 - Noise.Cell(i, 2, 2) * 6 * (1 - MathF.Abs(Noise.Cell(i, 1, 2) - 0.5f) * 1.6f), 1.1f, 0.7f,
                i % 2 == 0 ? grain.Light(0.6f) : grain.Shade(0.2f));
        // The bowl is painted after the rice, so that its front hides the lower edge of the heap.
        brush.Form(Shape.Smooth(-11, -1, -11, -1, -8, 7.4f, -4, 10.6f, 4, 10.6f, 8, 7.4f, 11, -1, 11, -1, 0, 1), bowl, 1.1f);
    }

    public static void LeafPack(Brush brush, bool wrapped)
    {
        Ground(brush, 11);
        // Loose leaves are a picture of their own: three from one foot, lighter from left to
        // right, with the right one on top. The rest of the method paints just the wrapped pack.
        if (!wrapped)
        {
            for (var i = -1; i <= 1; i++)
                brush.Form(Shape.Leaf(new(i * 2, 11), new(i * 8.6f, -12), 4.2f, i), Leaf.Light(0.08f * (i + 1)), 1);
            return;
        }

        brush.Form(Shape.Box(-10.4f, -9.6f, 20.8f, 20, 2.4f), Leaf, 1.1f);
        for (var i = -1; i <= 1; i++)
            brush.Stroke(new Vector2(i * 6.4f, -9), new Vector2(i * 6.8f, 10), Leaf.Light(0.3f).Fade(0.7f), 0.8f);
        brush.Stroke(new Vector2(-10, 0.6f), new Vector2(10, 0.6f), Amber, 1.7f);
        brush.Stroke(new Vector2(0, -9.6f), new Vector2(0, 10.4f), Amber, 1.7f);
    }

    public static void Glove(Brush brush, SKColor main, SKColor trim)
    {
        foreach (var side in (ReadOnlySpan<float>)[1, -1])
        {
            // A negative scale in x mirrors the one set of glove points for the other hand, and
            // the turn flips with it. The scope closes with each round, so the second glove starts
            // from the unturned brush and lies over the first.
            using var _ = brush.Turned(side * 4.6f, side * 1.4f, side * 8, side * 0.86f, 0.86f);
            brush.Form(Shape.Smooth(-4.6f, 11, -4.6f, 11, -5.4f, 1, -5, -6, -3, -10, 2.6f, -10, 4.6f, -5, 4.6f, -1, 8, -4, 8.6f, -1, 5, 4, 4.6f, 11, 4.6f, 11), main, 1.1f);
            for (var i = -1; i <= 1; i++)
                brush.Stroke(new Vector2(i * 2.2f - 0.4f, -9), new Vector2(i * 2.2f - 0.4f, -4), main.Shade(0.45f), 0.6f);
            brush.Form(Shape.Box(-5.6f, 5.6f, 11.2f, 5.6f, 1), trim, 1, 0.35f);
        }
    }

    public static void Boot(Brush brush, SKColor main, SKColor trim)
    {
        Ground(brush, 12);
        // The second boot stands lower and further right, and is painted last to be the nearer of
        // the two. All its parts are placed from x and y, so a new entry gives a whole boot.
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-5, -2), (1.6f, 0)])
        {
            brush.Form(Shape.Smooth(x - 4, y - 10, x - 4, y - 10, x + 3.4f, y - 10, x + 3.4f, y - 10, x + 3.6f, y + 2, x + 8.6f, y + 6, x + 9, y + 10.4f, x + 9, y + 10.4f,
                x - 4.4f, y + 10.4f, x - 4.4f, y + 10.4f), main, 1.1f);
            brush.Form(Shape.Box(x - 4.6f, y - 11, 8.6f, 3.4f, 1), trim, 1, 0.35f);
            brush.Form(Shape.Box(x - 4.8f, y + 9, 14, 2, 0.8f), Ink, 0.6f, 0.25f);
        }
    }

    public static void Ring(Brush brush, SKColor metal, SKColor gem)
    {
        // The wider dark stroke stays visible as a border of 0.6 on both sides of the metal one,
        // since (4.4 - 3.2) / 2 = 0.6. Both must use the same oval.
        brush.Stroke(Shape.Oval(0, 3, 7.6f, 7.4f), metal.Ink(), 4.4f);
        brush.Stroke(Shape.Oval(0, 3, 7.6f, 7.4f), metal, 3.2f);
        brush.Stroke(Shape.Line(-7, 0.4f, -6, -2, -3.4f, -4), metal.Light(0.8f), 1.1f);
        brush.Radial(0, -6, 8, 8, gem.Light(0.3f).Fade(0.5f));
        brush.Form(Shape.Polygon(0, -12, 4.8f, -7.6f, 3, -2.8f, -3, -2.8f, -4.8f, -7.6f), gem, 1.1f);
        brush.Dot(-1.4f, -8, 1, SKColors.White.Fade(0.9f));
    }

    public static void Necklace(Brush brush, SKColor bead, SKColor gem)
    {
        for (var i = 0; i < 15; i++)
        {
            // t runs from -1 to 1 over the 15 beads, and the height follows a parabola: y is -11
            // at both ends and 5 in the middle, just where the gem hangs.
            var t = i / 14f * 2 - 1;
            brush.Form(Shape.Oval(t * 11, -10 + 15 * (1 - t * t) - MathF.Abs(t), 1.7f, 1.7f), bead, 1.2f, 0.3f);
        }

        brush.Radial(0, 8, 7, 7, gem.Fade(0.5f));
        brush.Form(Shape.Leaf(new(0, 4.6f), new(0, 13), 3.2f), gem, 1.1f, 0.35f);
    }

    public static void Pendant(Brush brush, SKColor jade, SKColor tassel)
    {
        brush.Stroke(Shape.Line(-2, -14, 0, -11, 2, -14), tassel, 1);
        brush.Form(Shape.Oval(0, -3, 8, 8), jade, 1.2f);
        // The hole is a dark oval painted on the jade, not an opening, so what lies behind the
        // icon won't show through it.
        brush.Form(Shape.Oval(0, -3, 2.6f, 2.6f), Tone.Hex(0x2A2A38), 0.3f, 0.3f);
        for (var i = 0; i < 6; i++)
            brush.Stroke(Shape.Line(Shape.Polar(i * 60, 4).X, -3 + Shape.Polar(i * 60, 4).Y, Shape.Polar(i * 60 + 24, 6).X, -3 + Shape.Polar(i * 60 + 24, 6).Y),
                jade.Light(0.6f), 0.8f);
        for (var i = -2; i <= 2; i++)
            brush.Stroke(new Vector2(i * 0.5f, 5.6f), new Vector2(i * 1.1f, 13.6f), tassel, 0.9f);
        brush.Form(Shape.Oval(0, 6, 1.6f, 1.4f), Gold, 1, 0.3f);
    }

    public static void Coin(Brush brush, float x, float y, float r)
    {
        // Rim and square hole are parts of r, so a coin can be drawn at whatever size and place
        // the caller wants: with r = 10 the rim lies at 7.8 and the hole is 5.6 wide. No ground is
        // painted, which lets coins be piled up.
        brush.Form(Shape.Oval(x, y, r, r), Gold, 1.1f);
        brush.Stroke(Shape.Oval(x, y, r * 0.78f, r * 0.78f), Gold.Shade(0.35f), r * 0.09f);
        brush.Flat(Shape.Box(x - r * 0.28f, y - r * 0.28f, r * 0.56f, r * 0.56f), Gold.Shade(0.75f));
        brush.Stroke(Shape.Box(x - r * 0.28f, y - r * 0.28f, r * 0.56f, r * 0.56f), Gold.Light(0.4f), r * 0.07f);
    }
}
