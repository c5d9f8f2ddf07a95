/*
 * Draws buildings in code, from the ground upwards, on a Brush whose y axis points down. The
 * public building methods turn a width and height into a floor line, an eave line and a roof rise,
 * then call shared parts such as Wall, Door, Roof and Lantern with those lines. Later shapes cover
 * earlier ones, so order matters: walls come first, then the shadow under the eaves, then the roof
 * that hides the wall's top. No drawing state is kept between calls; clips and transforms on the
 * brush end with their using scope. Colours come mostly from the HouseStyle passed along, with
 * stone and small details from Palette.
 */
using System.Numerics;
using SkiaSharp;

namespace Zor.Content;

/// <summary>The materials of a town's houses.</summary>
readonly record struct HouseStyle(SKColor Roof, SKColor Wall, SKColor Wood, SKColor Trim, SKColor Glow)
{
    /// <summary>
    /// Trim colours door frames, rail tops, eave bands, sign boards and lanterns, while Wood goes
    /// to columns, window bars and door leaves, and Glow to lit openings. Long takes its trim from
    /// Palette.Gold, which Lantern tests for by exact match to choose red paper instead. Replacing
    /// it with a slightly different gold would turn those lanterns gold.
    /// </summary>
    public static readonly HouseStyle
        Long = new(Tone.Hex(0xB4493C), Palette.Plaster, Tone.Hex(0x8C3B33), Palette.Gold, Tone.Hex(0xFFD98A)),
        Lake = new(Tone.Hex(0x4C7484), Tone.Hex(0xEDE6D3), Tone.Hex(0x6E5A4E), Palette.Jade, Tone.Hex(0xFFE3A0)),
        Plain = new(Palette.Straw, Tone.Hex(0xD7B98C), Palette.Wood, Palette.Flame, Tone.Hex(0xFFC46A)),
        Ma = new(Tone.Hex(0x4A3F6B), Tone.Hex(0x8D8799), Tone.Hex(0x3C3048), Tone.Hex(0xB65ACB), Tone.Hex(0xE7A4FF)),
        Shrine = new(Tone.Hex(0x4A6268), Tone.Hex(0xBFC4BC), Tone.Hex(0x4C4A52), Tone.Hex(0x8FB8C8), Tone.Hex(0xBEEBFF)),
        Grave = new(Tone.Hex(0x6A5D56), Tone.Hex(0xA89A84), Tone.Hex(0x4E3F38), Tone.Hex(0x9C6A52), Tone.Hex(0xFFBE78)),
        Snow = new(Tone.Hex(0xE6EEF4), Tone.Hex(0xB89A78), Tone.Hex(0x6A4A3C), Palette.Lacquer, Tone.Hex(0xFFC878)),
        Crypt = new(Tone.Hex(0x4C5656), Tone.Hex(0x7C837A), Tone.Hex(0x3E4444), Palette.Jade, Tone.Hex(0x9AF0C8)),
        Dream = new(Tone.Hex(0x5A6CA8), Tone.Hex(0xC4C6E0), Tone.Hex(0x4A4474), Tone.Hex(0xE8C878), Tone.Hex(0xFFE2A0)),
        Sky = new(Tone.Hex(0xE0A63E), Tone.Hex(0xF4EFE2), Tone.Hex(0xA8503E), Tone.Hex(0x5FB0A4), Tone.Hex(0xFFE6A8)),
        Desert = new(Tone.Hex(0x2F8C8A), Tone.Hex(0xD9B88A), Tone.Hex(0x8A5A3C), Palette.Amber, Tone.Hex(0xFFC878));
}

/// <summary>What a shop hangs out for those who cannot read.</summary>
enum Sign { None, Gourd, Hammer, Cloth, Coin, Chest, Book, Horse, Gate }

/// <summary>Houses with curved roofs, seen from the front. The lower left corner of the picture is the corner of the house.</summary>
static class HouseArt
{
    /// <summary>A house of one storey, or a hall whose upper roof stands on the lower one. Sizes are base pixels.</summary>
    public static void House(Brush brush, float width, float height, HouseStyle style, int tiers = 1, Sign sign = Sign.None, float crooked = 0)
    {
        // The two transforms work as a pair: the first moves the origin to the middle of the
        // ground line and leans it, the second moves it back. The house thus tips about its foot
        // while the code below keeps using plain picture coordinates. Both last until the method
        // ends, so sign and lanterns lean too.
        float middle = width / 2, ground = height;
        using var lean = brush.Turned(middle, ground, crooked, 1);
        using var back = brush.Turned(-middle, -ground);
        float body = width - 24, wall = tiers == 1 ? height * 0.36f : height * 0.27f, floor = ground - 5;

        Foundation(brush, middle, ground, body + 8, 5);
        Wall(brush, middle, floor, body, wall + 5, style);
        Door(brush, middle, floor, MathF.Min(16, body * 0.22f), wall * 0.82f, style);
        // x takes the values 0.27 and 0.43, so there are at most two pairs of windows, mirrored
        // about the door. The second pair is dropped when body * 0.07 is under 7, that is when the
        // body is narrower than about 100 pixels. The x > 0.3 test keeps the first pair at any
        // width.
        for (var x = 0.27f; x < 0.5f; x += 0.16f)
        {
            if (body * (0.5f - x) < 7 && x > 0.3f) break;
            Window(brush, middle - body * (0.5f - x * 0.62f), floor - wall * 0.52f, body * 0.12f, wall * 0.42f, style);
            Window(brush, middle + body * (0.5f - x * 0.62f), floor - wall * 0.52f, body * 0.12f, wall * 0.42f, style);
        }

        // The wall was drawn 5 pixels taller than its nominal height and the eave sits 2 pixels
        // below that height, so 7 pixels of wall vanish behind the roof and no gap shows. With one
        // tier and a height of 100, the floor is 95, the eave 61 and the roof peak 15.
        float eave = floor - wall + 2, rise = tiers == 1 ? height * 0.46f : height * 0.2f;
        Shadow(brush, middle, eave, body, style);
        Roof(brush, middle, eave, width / 2 - 6, tiers == 1 ? width * 0.27f : width * 0.36f, rise, style, ridge: tiers == 1);
        // Any count above one gives the same two-storey hall. The upper wall starts just below the
        // lower roof's top, which is why that roof has no ridge. At height 100 the lower eave is
        // 70, its rise 20, upper 53 and tall 13, so the upper eave is 42 and its rise 36. The peak
        // then comes out at 6, as it does for any height, because the rise is taken from the space
        // left.
        if (tiers > 1)
        {
            float upper = eave - rise + 3, tall = height * 0.13f, narrow = body * 0.66f;
            Wall(brush, middle, upper + 2, narrow, tall + 4, style);
            for (var i = -2; i <= 2; i++)
                Window(brush, middle + i * narrow * 0.19f, upper - tall * 0.45f, narrow * 0.12f, tall * 0.62f, style);
            Railing(brush, middle, upper + 2, narrow + 6, style);
            Shadow(brush, middle, upper - tall + 2, narrow, style);
            Roof(brush, middle, upper - tall + 2, width * 0.42f, width * 0.21f, upper - tall - 4, style, ridge: true);
        }

        // The board and lanterns hang from just below the lower eave, so they must follow the
        // roofs and walls to stay in front of them.
        if (sign != Sign.None) Board(brush, middle, eave + 3.4f, sign, style);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            Lantern(brush, middle + side * (body * 0.5f - 1.5f), eave + 4, 2.6f, style);
    }

    public static void Pagoda(Brush brush, float width, float height, HouseStyle style, int tiers)
    {
        // Shares out the height after 22 pixels are kept back for foundation and spire, so tiers
        // must be at least 1. A height of 122 with five tiers gives a step of 20 and floors at
        // 117, 97, 77, 57 and 37.
        float middle = width / 2, y = height - 5, step = (height - 22) / tiers;
        Foundation(brush, middle, height, width * 0.78f, 6);
        for (var tier = 0; tier < tiers; tier++)
        {
            // Each storey loses 12 percent of the base width, not of the one below. The ninth is
            // down to 0.04, and Roof needs a positive half width, so nine is the most tiers this
            // formula allows.
            float narrow = 1 - tier * 0.12f, body = width * 0.52f * narrow, wall = step * 0.62f;
            Wall(brush, middle, y + 1, body, wall + 3, style);
            if (tier == 0) Door(brush, middle, y, body * 0.3f, wall * 0.8f, style);
            else
            {
                Window(brush, middle, y - wall * 0.45f, body * 0.24f, wall * 0.55f, style);
                Railing(brush, middle, y + 1, body + 4, style);
            }

            Shadow(brush, middle, y - wall + 2, body, style);
            // Lower roofs are cut off flat to carry the next storey, while the last one runs to a
            // near point and rises higher. With a step of 20, the first roof peaks at 97.6 and the
            // next wall's foot at 98 is drawn over it, closing the joint.
            var top = tier == tiers - 1;
            Roof(brush, middle, y - wall + 2, width * 0.47f * narrow, top ? 1.5f : width * 0.29f * narrow, top ? step * 0.75f : step * 0.45f, style, ridge: false);
            if (tier < 2)
                foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                    Lantern(brush, middle + side * width * 0.36f * narrow, y - wall + 4, 2, style);
            y -= step;
        }

        // Works out the peak of the last roof again so that the spire stands on it. The loop has
        // already moved y one step too high, hence 0.38 of a step back down to the eave line, less
        // the roof's rise of 0.75. In the example y is 17, so the tip is 17 + 7.6 - 15 + 2 = 11.6,
        // the same as the roof's own peak.
        var tip = y + step * 0.38f - step * 0.75f + 2;
        brush.Form(Shape.Leaf(new(middle, tip + 6), new(middle, tip - 9), 1.1f), Palette.Gold, 1, 0.3f);
        brush.Form(Shape.Oval(middle, tip + 1, 2.3f, 2.1f), Palette.Gold, 1.1f, 0.3f);
    }

    /// <summary>The great gate of a town or shrine: columns, two roofs and a name board.</summary>
    public static void Gate(Brush brush, float width, float height, HouseStyle style)
    {
        // The column tops, at 0.34 and 0.26 of the height, end behind roofs drawn later. The outer
        // pair goes under the side roofs, which span 0.24 to 0.4, and the inner pair under the
        // middle roof, which spans 0.06 to 0.3. Changing one of these fractions alone can leave a
        // column poking out.
        float middle = width / 2, span = width * 0.36f;
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            Column(brush, middle + side * span, height, height * 0.66f, 3, style.Wood);
            Column(brush, middle + side * span * 0.45f, height, height * 0.74f, 3, style.Wood);
        }

        brush.Form(Shape.Box(middle - span - 4, height * 0.42f, span * 2 + 8, 5, 1), style.Wood.Light(0.08f), 0.9f);
        brush.Form(Shape.Box(middle - span * 0.45f, height * 0.34f, span * 0.9f, 9, 1), style.Trim, 0.8f);
        brush.Form(Shape.Box(middle - span * 0.45f + 1.5f, height * 0.34f + 1.5f, span * 0.9f - 3, 6, 0.5f), style.Roof.Shade(0.35f), 0.4f, 0.2f);
        Glyphs(brush, middle, height * 0.34f + 4.5f, 3, 2, Palette.Amber);
        // The side roofs come first so that the higher middle roof overlaps their inner ends.
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            Roof(brush, middle + side * span * 0.83f, height * 0.4f, width * 0.2f, width * 0.1f, height * 0.16f, style, ridge: true);
        Roof(brush, middle, height * 0.3f, width * 0.31f, width * 0.17f, height * 0.24f, style, ridge: true);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            Lantern(brush, middle + side * span * 0.72f, height * 0.5f, 3, style);
    }

    public static void Pavilion(Brush brush, float width, float height, HouseStyle style)
    {
        // The roof's rise is eave - 7, which puts its peak at y = 7 whatever the height, and the
        // ball and spike at the end are placed by fixed numbers to match. A change to that rise
        // must move them as well.
        float middle = width / 2, eave = height * 0.52f;
        Foundation(brush, middle, height, width * 0.86f, 5);
        // A soft dark panel behind the columns makes the open inside look deep; it has to be
        // painted before the columns and the table.
        brush.Soft(Shape.Box(middle - width * 0.33f, eave, width * 0.66f, height * 0.38f), Palette.Ink.Fade(0.35f), 2);
        foreach (var x in (ReadOnlySpan<float>)[-0.33f, -0.13f, 0.13f, 0.33f])
            Column(brush, middle + x * width, height - 4, height - 4 - eave, 2, style.Wood);
        brush.Form(Shape.Box(middle - 7, height - 13, 14, 2.4f, 0.6f), Palette.Stone, 0.9f, 0.3f);
        brush.Form(Shape.Box(middle - 2, height - 11, 4, 6, 0.6f), Palette.Stone.Shade(0.15f), 0.9f, 0.3f);
        // Each railing covers 0.14 to 0.34 of the width from the centre, which leaves the middle
        // open in front of the table.
        Railing(brush, middle - width * 0.24f, height - 4, width * 0.2f, style);
        Railing(brush, middle + width * 0.24f, height - 4, width * 0.2f, style);
        Roof(brush, middle, eave, width * 0.44f, 2.4f, eave - 7, style, ridge: false);
        brush.Form(Shape.Oval(middle, 6, 2.6f, 2.6f), style.Trim, 1.1f, 0.35f);
        brush.Form(Shape.Leaf(new(middle, 5), new(middle, 0.5f), 0.8f), style.Trim, 1, 0.3f);
    }

    /// <summary>A round hut of clay under a heavy thatched roof, for the people of the plain.</summary>
    public static void Hut(Brush brush, float width, float height, HouseStyle style, bool horns)
    {
        float middle = width / 2, floor = height - 2, eave = height * 0.56f;
        brush.Form(Shape.Smooth(middle - width * 0.34f, floor, middle - width * 0.34f, floor, middle - width * 0.36f, eave, middle + width * 0.36f, eave,
            middle + width * 0.34f, floor, middle + width * 0.34f, floor, middle, floor + 2), style.Wall, 1.1f);
        // Posts stand at 0.155 and 0.31 of the width on both sides; the middle one is left out to
        // make room for the doorway.
        for (var i = -2; i <= 2; i++)
            if (i != 0) Column(brush, middle + i * width * 0.155f, floor, floor - eave, 1.3f, style.Wood);
        var door = Shape.Smooth(middle - 6, floor + 1, middle - 6, floor + 1, middle - 6.5f, eave + 7, middle, eave + 3.5f, middle + 6.5f, eave + 7, middle + 6, floor + 1,
            middle + 6, floor + 1);
        brush.Form(door, Tone.Hex(0x3A2620), 0.3f);
        brush.Radial(middle, floor - 4, 6, 8, style.Glow.Fade(0.5f));
        brush.Form(Shape.Smooth(middle - 6.5f, eave + 4, middle - 1.2f, eave + 4, middle - 3.6f, floor - 6, middle - 6.4f, floor - 2), style.Trim, 0.8f, 0.3f);
        // The rise equals eave while the thatch starts at eave + 4, so its top is at y = 4 for any
        // height. The knob and horns use fixed positions that rely on this.
        Thatch(brush, middle, eave + 4, width * 0.49f, eave, style.Roof);
        brush.Form(Shape.Oval(middle, 5.5f, 4, 3), style.Wood, 1, 0.35f);
        if (!horns) return;
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            brush.Form(Shape.Ribbon([new(middle + side * 2, 6), new(middle + side * 7, 4), new(middle + side * 9, -1 + 1.5f)], t => 1.6f * (1 - t * 0.85f)), Palette.Bone,
                1, 0.35f);
    }

    /// <summary>
    /// no
    /// </summary>
    static void Thatch(Brush brush, float middle, float eave, float half, float rise, SKColor straw)
    {
        var roof = Shape.Smooth(middle - half, eave, middle - half, eave, middle - half * 0.66f, eave - rise * 0.55f, middle - 4, eave - rise, middle + 4, eave - rise,
            middle + half * 0.66f, eave - rise * 0.55f, middle + half, eave, middle + half, eave, middle + half * 0.5f, eave + 3.6f, middle, eave + 4.6f,
                middle - half * 0.5f, eave + 3.6f);
        brush.Form(roof, straw, 1.2f);
        using var _ = brush.Inside(roof);
        // The number given to the dice comes only from the roof's width, so huts of equal width
        // start from the same one instead of differing at each drawing.
        var dice = new Dice((int)(half * 10));
        for (var layer = 0; layer < 4; layer++)
        {
            // Layers go from the eave upwards, so each falls over the top of the one before. Their
            // half widths are 1.04, 0.81, 0.58 and 0.35 of half; the lowest is wider than the roof
            // itself, and the clip set above trims it.
            float t = 1 - layer * 0.25f, low = eave + 4 - rise * (1 - t), wide = half * (0.12f + 0.92f * t);
            brush.Soft(Shape.Line(middle - wide, low - 3, middle, low + 0.6f, middle + wide, low - 3), straw.Shade(0.6f).Fade(0.5f), 0.7f, 1.4f);
            for (var x = -wide; x < wide; x += 1.1f)
            {
                // The straw ends follow a parabola, level with low in the middle and 3 pixels
                // higher at the sides, close to the curve of the shadow line. Pulling the upper
                // end in to 0.93 of x makes the straws lean towards the top.
                float y = low - 3 * x * x / (wide * wide), length = dice.Next(3.5f, 7.5f);
                brush.Stroke(new Vector2(middle + x, y), new Vector2(middle + x * 0.93f, y - length),
                    (dice.Chance(0.5f) ? straw.Light(0.35f) : straw.Shade(0.3f)).Fade(0.7f), 0.45f);
            }
        }
    }

    static void Foundation(Brush brush, float middle, float ground, float width, float height)
    {
        brush.Form(Shape.Box(middle - width / 2, ground - height, width, height, 0.8f), Palette.Stone, 0.8f);
        for (var x = middle - width / 2 + 5; x < middle + width / 2 - 2; x += 7)
            brush.Stroke(new Vector2(x, ground - height + 1), new Vector2(x, ground - 0.6f), Palette.Stone.Shade(0.4f).Fade(0.7f), 0.4f);
        // The steps are painted over the joints, so no joint runs through them, and the line
        // across turns the one block into two steps.
        brush.Form(Shape.Box(middle - 9, ground - height + 1.4f, 18, height - 1.4f, 0.5f), Palette.Stone.Light(0.25f), 0.7f, 0.3f);
        brush.Stroke(new Vector2(middle - 9, ground - height * 0.45f), new Vector2(middle + 9, ground - height * 0.45f), Palette.Stone.Shade(0.35f), 0.5f);
    }

    static void Wall(Brush brush, float middle, float floor, float width, float height, HouseStyle style)
    {
        var wall = Shape.Box(middle - width / 2, floor - height, width, height);
        brush.Form(wall, style.Wall, 0.5f);
        using (brush.Inside(wall))
        {
            for (var i = 0; i < 7; i++)
            {
                // Stains are placed by index and whole-pixel width alone, so walls of the same
                // width get the same pattern.
                float x = middle + (Noise.Cell(i, (int)width, 5) - 0.5f) * width, y = floor - Noise.Cell(i, (int)width, 6) * height;
                brush.Soft(Shape.Oval(x, y, width * 0.07f, height * 0.13f), style.Wall.Shade(0.35f).Fade(0.25f), 1.6f);
            }

            brush.Wash(Shape.Box(middle - width / 2, floor - height * 0.25f, width, height * 0.25f), style.Wall.Shade(0.6f).Fade(0), style.Wall.Shade(0.6f).Fade(0.45f));
        }

        // Spaces the columns at least 17 pixels apart on walls that wide or wider: a width of 76
        // gives 5 columns, 19 apart. The minimum of two keeps columns - 1 from being zero in the
        // division. They are drawn after the clip has ended because the end columns stand half
        // outside the wall.
        var columns = Math.Max(2, (int)(width / 17) + 1);
        for (var i = 0; i < columns; i++)
            Column(brush, middle - width / 2 + width * i / (columns - 1), floor, height, 1.5f, style.Wood);
        brush.Form(Shape.Box(middle - width / 2 - 1, floor - height, width + 2, 2.4f), style.Wood.Light(0.06f), 0.7f, 0.3f);
    }

    public static void Column(Brush brush, float x, float floor, float height, float half, SKColor wood)
    {
        brush.Form(Shape.Box(x - half, floor - height, half * 2, height, half * 0.3f), wood, 1.1f, 0.35f);
        // The foot stone comes last and is wider than the post by 0.7 on each side, so it covers
        // the post's lower end.
        brush.Form(Shape.Box(x - half - 0.7f, floor - 2, half * 2 + 1.4f, 2, 0.5f), Palette.Stone, 0.8f, 0.3f);
    }

    static void Door(Brush brush, float middle, float floor, float width, float height, HouseStyle style)
    {
        brush.Form(Shape.Box(middle - width / 2 - 1, floor - height - 1, width + 2, height + 1), style.Trim.Shade(0.25f), 0.7f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            // Leaves a half-pixel slit between the leaves. At a width of 16, the left one runs
            // from -8 to -0.25 and the right one from 0.25 to 8, measured from the middle.
            var left = side < 0 ? middle - width / 2 : middle + 0.25f;
            brush.Form(Shape.Box(left, floor - height, width / 2 - 0.25f, height), style.Wood, 0.6f, 0.25f);
            brush.Flat(Shape.Box(left + 1, floor - height + 1, width / 2 - 2.2f, height * 0.45f), style.Glow.Fade(0.9f));
            for (var x = left + 2; x < left + width / 2 - 1; x += 1.6f)
                brush.Stroke(new Vector2(x, floor - height + 1), new Vector2(x, floor - height * 0.52f), style.Wood.Shade(0.2f), 0.45f);
            brush.Dot(middle + side * 1.2f, floor - height * 0.42f, 0.5f, Palette.Gold);
        }
    }

    static void Window(Brush brush, float middle, float y, float width, float height, HouseStyle style)
    {
        // Here y is the window's centre, unlike the floor line that Wall and Door take. The halo
        // is painted first and reaches past the frame, then the frame, the lit pane and the bars
        // go on top.
        float left = middle - width / 2, top = y - height / 2;
        brush.Radial(middle, y, width * 1.1f, height * 0.9f, style.Glow.Fade(0.35f));
        brush.Form(Shape.Box(left - 0.8f, top - 0.8f, width + 1.6f, height + 1.6f), style.Wood, 0.7f, 0.3f);
        brush.Wash(Shape.Box(left, top, width, height), style.Glow.Light(0.2f), style.Glow.Shade(0.12f));
        for (var x = left + 1.5f; x < left + width; x += 1.8f)
            brush.Stroke(new Vector2(x, top), new Vector2(x, top + height), style.Wood, 0.42f);
        for (var row = top + 2; row < top + height; row += 2.4f)
            brush.Stroke(new Vector2(left, row), new Vector2(left + width, row), style.Wood, 0.42f);
    }

    static void Railing(Brush brush, float middle, float floor, float width, HouseStyle style)
    {
        // Sets nine posts, from edge to edge. The limit lies slightly above 0.5 so that the last
        // post is included.
        for (var x = -0.5f; x <= 0.501f; x += 0.125f)
            brush.Stroke(new Vector2(middle + x * width, floor - 4), new Vector2(middle + x * width, floor), style.Wood, 0.7f);
        brush.Form(Shape.Box(middle - width / 2, floor - 4.6f, width, 1.2f, 0.4f), style.Trim.Shade(0.1f), 0.8f, 0.3f);
    }

    /// <summary>The shadow that the eaves throw on the wall below them.</summary>
    static void Shadow(Brush brush, float middle, float eave, float width, HouseStyle style)
    {
        // The clip keeps the blur from spilling past the sides of the wall or above the eave. Of
        // the dark band, 4.5 pixels lie below the eave, and the roof must be drawn afterwards.
        using var _ = brush.Inside(Shape.Box(middle - width / 2, eave, width, 30));
        brush.Soft(Shape.Box(middle - width / 2 - 4, eave - 6, width + 8, 10.5f), style.Wood.Shade(0.8f).Fade(0.6f), 1.7f);
    }

    /// <summary>A curved roof of rounded tiles with upturned corners. Half widths are those of the eaves and the ridge.</summary>
    public static void Roof(Brush brush, float middle, float eave, float half, float top, float rise, HouseStyle style, bool ridge)
    {
        // The corners turn up by 16 percent of the half width, but by no more than 7 pixels: 3.2
        // for a half width of 20, and 7 from about 44 on.
        float tip = MathF.Min(7, half * 0.16f), peak = eave - rise;
        var roof = Outline();
        brush.Form(roof, style.Roof, 1);
        using (brush.Inside(roof))
        {
            var courses = Math.Max(5, (int)(half * 2 / 3.1f));
            for (var i = 0; i <= courses; i++)
            {
                // s runs from -1 at the left edge to 1 at the right. The fifth power keeps the
                // eave nearly flat until the corners: with a tip of 7, the lift is 0.22 at s = 0.5
                // and the full 7 at s = 1.
                var s = i * 2f / courses - 1;
                var line = Shape.Line(middle + s * top, peak - 1, middle + s * (top + (half - top) * 0.36f), peak + rise * 0.5f, middle + s * half * 1.02f,
                    eave + 2 - tip * MathF.Pow(MathF.Abs(s), 5));
                brush.Stroke(line, style.Roof.Shade(0.5f).Fade(0.75f), 0.95f);
                // Moves the brush left by 0.75 so that the light line lies beside the dark one.
                // The move is undone at the end of each pass; otherwise the lines would drift
                // further left with each course.
                using var _ = brush.Turned(-0.75f, 0);
                brush.Stroke(line, style.Roof.Light(0.45f).Fade(0.55f), 0.55f);
            }

            for (var i = 1; i < 5; i++)
            {
                // Squaring t makes the cross lines widen slowly near the ridge and quickly near
                // the eave, like the hollow slope of the outline. For half 44 and top 27, t = 0.4
                // gives 29.7.
                float t = i / 5f, wide = top + (half - top) * t * t;
                brush.Stroke(Shape.Line(middle - wide, peak + rise * t - 1, middle, peak + rise * t + 0.8f, middle + wide, peak + rise * t - 1),
                    style.Roof.Shade(0.55f).Fade(0.28f), 0.5f);
            }

            brush.Wash(Shape.Box(middle - half, peak, half * 2, rise * 0.5f), SKColors.White.Fade(0.16f), SKColors.White.Fade(0));
        }
        // The eave: a band of trim with the round ends of the tiles hanging over it.
        var edge = Shape.Line(middle - half - 2, eave - tip, middle - half * 0.78f, eave + 0.3f, middle, eave + 1.2f, middle + half * 0.78f, eave + 0.3f, middle + half + 2,
            eave - tip);
        // The broad dark stroke goes first, so half a pixel of it stays visible on both sides of
        // the trim.
        brush.Stroke(edge, style.Wood.Ink(), 2.6f);
        brush.Stroke(edge, style.Trim, 1.6f);
        // Dividing by half keeps the tile ends 3.4 pixels apart at any roof size. It also means
        // half must be above zero, since a negative step would never reach the end. The dots use
        // the same fifth power as the courses and so rise with them at the corners.
        for (var s = -0.96f; s <= 0.97f; s += 3.4f / half)
            brush.Dot(middle + s * half, eave + 1.5f - tip * MathF.Pow(MathF.Abs(s), 5) * 0.9f, 0.85f, style.Roof.Shade(0.15f));
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            brush.Form(Shape.Ribbon([new(middle + side * (half * 0.8f), eave - tip * 0.5f), new(middle + side * (half + 1), eave - tip), new(middle + side * (half + 2.8f),
                eave - tip - 3.4f)], t => 1.3f * (1 - t * 0.7f)), style.Trim, 0.9f, 0.3f);
        // Roofs without a ridge stop here, because a storey or a finial covers their top.
        if (!ridge) return;
        brush.Form(Shape.Smooth(middle - top - 2, peak - 1.8f, middle, peak - 0.6f, middle + top + 2, peak - 1.8f, middle + top + 2, peak + 1.5f, middle, peak + 2.2f,
            middle - top - 2, peak + 1.5f), style.Roof.Shade(0.2f), 1, 0.35f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            brush.Form(Shape.Ribbon([new(middle + side * top, peak), new(middle + side * (top + 2.6f), peak - 1.6f), new(middle + side * (top + 1.4f), peak - 5)],
                t => 1.7f * (1 - t * 0.65f)), style.Trim, 1, 0.3f);

        SKPath Outline()
        {
            // Goes from the left corner up to the ridge, across, down to the right corner and back
            // along the eave, which sags by 1.5 in the middle. The control points make the slope
            // shallow at the eave and steep near the top. Detach takes the path out of the
            // builder, so it can be used after the builder is disposed.
            using var path = new SKPathBuilder();
            path.MoveTo(middle - half - 2, eave - tip - 1);
            path.CubicTo(middle - half * 0.78f, eave - rise * 0.16f, middle - top - (half - top) * 0.3f, peak + rise * 0.5f, middle - top, peak);
            path.QuadTo(middle, peak + 1, middle + top, peak);
            path.CubicTo(middle + top + (half - top) * 0.3f, peak + rise * 0.5f, middle + half * 0.78f, eave - rise * 0.16f, middle + half + 2, eave - tip - 1);
            path.CubicTo(middle + half * 0.8f, eave + 1, middle + half * 0.4f, eave + 1.5f, middle, eave + 1.5f);
            path.CubicTo(middle - half * 0.4f, eave + 1.5f, middle - half * 0.8f, eave + 1, middle - half - 2, eave - tip - 1);
            path.Close();
            return path.Detach();
        }
    }

    public static void Lantern(Brush brush, float x, float top, float size, HouseStyle style)
    {
        brush.Radial(x, top + size * 1.6f, size * 3.4f, size * 3.4f, style.Glow.Fade(0.4f));
        brush.Stroke(new Vector2(x, top - 2), new Vector2(x, top), Palette.Ink, 0.5f);
        // Caps and tassel are gold in all styles, so gold trim is swapped for cinnabar to keep
        // them distinct from the paper. A quarter of the glow colour makes the paper look lit.
        var paper = Tone.Mix(style.Trim == Palette.Gold ? Palette.Cinnabar : style.Trim, style.Glow, 0.25f);
        brush.Form(Shape.Smooth(x - size * 0.5f, top, x + size * 0.5f, top, x + size, top + size * 1.3f, x + size * 0.5f, top + size * 2.6f, x - size * 0.5f,
            top + size * 2.6f, x - size, top + size * 1.3f), paper, 0.9f, 0.3f);
        brush.Radial(x, top + size * 1.5f, size * 0.9f, size * 1.1f, style.Glow.Light(0.3f).Fade(0.85f));
        brush.Stroke(new Vector2(x - size * 0.5f, top), new Vector2(x + size * 0.5f, top), Palette.Gold, 0.8f);
        brush.Stroke(new Vector2(x - size * 0.5f, top + size * 2.6f), new Vector2(x + size * 0.5f, top + size * 2.6f), Palette.Gold, 0.8f);
        brush.Stroke(new Vector2(x, top + size * 2.6f), new Vector2(x, top + size * 3.7f), Palette.Gold, 0.5f);
    }

    static void Glyphs(Brush brush, float x, float y, int count, float size, SKColor color)
    {
        for (var i = 0; i < count; i++)
        {
            // Centres the row on x: three signs of size 2 stand at -4.6, 0 and 4.6, and an even
            // count leaves the middle free. Each sign is the same four strokes.
            var at = x + (i - (count - 1) / 2f) * size * 2.3f;
            brush.Stroke(new Vector2(at - size * 0.8f, y - size * 0.7f), new Vector2(at + size * 0.8f, y - size * 0.7f), color, 0.55f);
            brush.Stroke(new Vector2(at, y - size), new Vector2(at, y + size), color, 0.55f);
            brush.Stroke(new Vector2(at - size * 0.1f, y), new Vector2(at - size * 0.9f, y + size), color, 0.5f);
            brush.Stroke(new Vector2(at + size * 0.1f, y), new Vector2(at + size * 0.9f, y + size), color, 0.5f);
        }
    }

    static void Board(Brush brush, float x, float y, Sign sign, HouseStyle style)
    {
        brush.Form(Shape.Box(x - 8.5f, y - 4.8f, 17, 9.6f, 1.2f), style.Trim, 0.9f);
        brush.Form(Shape.Box(x - 7.2f, y - 3.6f, 14.4f, 7.2f, 0.8f), Tone.Hex(0x3A2430), 0.4f, 0.2f);
        // Puts the origin at the board's centre and shrinks to 0.9, so the cases below draw around
        // (0, 0) with negative y upwards.
        using var _ = brush.Turned(x, y, 0, 0.9f);
        var gold = Palette.Amber;
        switch (sign)
        {
            case Sign.Gourd:
                brush.Form(Shape.Join(Shape.Oval(0, 1.2f, 2.2f, 2), Shape.Oval(0, -1.7f, 1.4f, 1.3f)), gold, 1, 0.2f);
                break;
            case Sign.Hammer:
                brush.Stroke(new Vector2(-2.4f, 2.6f), new Vector2(1.4f, -1.2f), gold, 0.9f);
                brush.Form(Shape.Box(-0.4f, -3, 4.4f, 2.4f, 0.4f).Turned(SKMatrix.CreateRotationDegrees(45, 1.5f, -1.5f)), Palette.Steel, 0.8f, 0.2f);
                break;
            case Sign.Cloth:
                brush.Form(Shape.Polygon(-4, -2.4f, -1.4f, -3, 1.4f, -3, 4, -2.4f, 3.4f, 0, 1.9f, -0.6f, 1.9f, 3, -1.9f, 3, -1.9f, -0.6f, -3.4f, 0),
                    Palette.Jade.Light(0.2f), 0.8f, 0.2f);
                break;
            case Sign.Coin:
                brush.Form(Shape.Oval(0, 0, 3, 3), gold, 1, 0.2f);
                // The hole is painted in the same colour as the board's field, so the two must be
                // changed together.
                brush.Flat(Shape.Box(-0.9f, -0.9f, 1.8f, 1.8f), Tone.Hex(0x3A2430));
                break;
            case Sign.Chest:
                brush.Form(Shape.Box(-3.4f, -1.8f, 6.8f, 4.4f, 0.6f), Palette.Wood.Light(0.2f), 0.9f, 0.2f);
                brush.Form(Shape.Box(-0.7f, -0.6f, 1.4f, 1.8f, 0.3f), gold, 0.9f, 0.2f);
                break;
            case Sign.Book:
                brush.Form(Shape.Polygon(-3.8f, -2.4f, 0, -1.6f, 3.8f, -2.4f, 3.8f, 2, 0, 2.8f, -3.8f, 2), Palette.Paper, 0.6f, 0.2f);
                brush.Stroke(new Vector2(0, -1.6f), new Vector2(0, 2.8f), Palette.Ink, 0.4f);
                break;
            case Sign.Horse:
                brush.Form(Shape.Smooth(-3, 3, -2.6f, -0.6f, -0.4f, -3.4f, 1, -3, 3.6f, -0.4f, 2.8f, 0.6f, 0.8f, 0, 1, 3), gold, 0.9f, 0.2f);
                break;
            // Gate has no case of its own and gets two written signs, as would a new Sign value
            // added without a case. House filters out None before calling.
            default:
                Glyphs(brush, 0, 0, 2, 1.9f, gold);
                break;
        }
    }
}
