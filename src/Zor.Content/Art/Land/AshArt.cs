/*
 * Paints burnt trunks, ruined buildings, embers and drifting ash in layers, where each call covers
 * the ones before it, so the order of calls decides what stands in front. Snag, Fallen and Frame
 * draw around an origin on the ground, with up as negative y, and take a seed that picks a
 * variant. Shrine instead fills a box of the given width and height from its upper left corner.
 * ShrineFire and Falling draw one moment of a loop that closes whenever time grows by 1.
 */
using System.Numerics;
using SkiaSharp;

namespace Zor.Content;

/// <summary>What the great fire left of the forest and of those who lived in it. It still glows underneath.</summary>
static class AshArt
{
    static readonly SKColor Char = Tone.Hex(0x2E2528), Burnt = Tone.Hex(0x4A3A3A), Ember = Tone.Hex(0xFF7A2E);
    /// <summary>
    /// Static fields are set in the order they are written, so this has to stay below Ember; above
    /// it, Ember would still be an empty colour here.
    /// </summary>
    static readonly HouseStyle Ruin = new(Tone.Hex(0x4E3C40), Tone.Hex(0x7A655C), Tone.Hex(0x3A2A2C), Tone.Hex(0x9A5638), Ember);

    /// <summary>What is left of a thick trunk, hollow and still burning inside.</summary>
    public static void Snag(Brush brush, float tall, int seed)
    {
        brush.Radial(0, -1, 17, 7, Ember.Fade(0.32f));
        brush.Contact(1.5f, 0, 13, 4.4f, 0.5f);
        // Seeds 0, 1 and 2 give -4, 0 and 4, then repeat. A negative seed keeps its sign under %
        // and could lean the trunk as far as -12.
        float lean = (seed % 3 - 1) * 4;
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            brush.Form(Shape.Leaf(new(side * 4, -3), new(side * 13, 1.6f), 2.4f), Char, 1, 0.35f);
        // Only the points from 0.6 of the height upwards take the lean, so the foot stays in place
        // while the splintered top shifts.
        brush.Form(Shape.Polygon(-8, 0, -6.4f, -tall * 0.5f, -7 + lean, -tall * 0.8f, -4 + lean, -tall * 0.72f, -1.4f + lean, -tall, 1.4f + lean, -tall * 0.78f, 4.4f + lean, -tall * 0.9f, 6 + lean, -tall * 0.6f, 6.4f, -tall * 0.4f, 8, 0), Char, 1.2f);
        for (var i = -2; i <= 2; i++)
            brush.Stroke(Shape.Line(i * 3, -2, i * 2.6f, -tall * 0.4f, i * 2.2f + lean, -tall * 0.66f), Burnt.Light(0.16f).Fade(0.7f), 0.6f);
        // The hollow takes about half the lean, and only in its upper points, so that it bends
        // along with the trunk. The soft glow goes down first, then the solid shape, then the pale
        // core.
        var hollow = Shape.Smooth(-1, -3, -3.4f, -tall * 0.22f, -1.4f + lean * 0.5f, -tall * 0.56f, 2 + lean * 0.4f, -tall * 0.36f, 2.6f, -tall * 0.12f);
        brush.Soft(hollow, Ember.Fade(0.8f), 2.4f);
        brush.Flat(hollow, Ember);
        brush.Soft(Shape.Oval(0, -tall * 0.22f, 1.3f, tall * 0.13f), Palette.Amber.Light(0.5f), 0.8f);
    }

    /// <summary>A stump whose rings glow, or a fallen trunk, with the first green thing that came back.</summary>
    public static void Fallen(Brush brush, int seed)
    {
        // Parity picks stump or trunk, and a multiple of 3 adds the sprout below, so the variants
        // repeat every six seeds: 0 is a stump with a sprout, 3 a trunk with one, and 1, 2, 4 and
        // 5 have none.
        if (seed % 2 == 0)
        {
            brush.Contact(1, 0, 12, 4);
            brush.Form(Shape.Smooth(-11, 1, -7, -3, -7, -9, 7, -9, 7, -3, 12, 1, 0, 2), Char, 1.1f);
            brush.Form(Shape.Oval(0, -9.4f, 7.2f, 3), Burnt, 0.6f, 0.35f);
            foreach (var ring in (ReadOnlySpan<float>)[0.72f, 0.4f]) brush.Stroke(Shape.Oval(0, -9.4f, 7.2f * ring, 3 * ring), Ember.Fade(0.85f), 0.6f);
        }
        else
        {
            brush.Contact(0, -1, 28, 5);
            brush.Form(Shape.Limb(new(-20, -4), 4.6f, new(20, -6), 3.4f), Char, 1.1f);
            brush.Form(Shape.Limb(new(4, -7), 1.5f, new(13, -15), 0.8f), Char, 1, 0.35f);
            // i % 2 * 2 is 0 or 2, which sets the glowing cracks in two alternating rows along the
            // bark.
            for (var i = 0; i < 6; i++)
                brush.Stroke(Shape.Line(-17 + i * 6, -5.6f + i % 2 * 2, -14 + i * 6, -4.4f + i % 2 * 2, -12.6f + i * 6, -5.4f + i % 2 * 2), Ember.Fade(0.8f), 0.6f);
            brush.Form(Shape.Oval(-21, -4, 3, 4.4f), Burnt.Light(0.1f), 0.8f, 0.35f);
            brush.Dot(-21, -4, 1.2f, Ember);
        }

        if (seed % 3 != 0) return;
        brush.Stroke(Shape.Line(11, 1, 11.5f, -3, 11, -6), Palette.Leaf, 0.8f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1]) brush.Form(Shape.Leaf(new(11, -5), new(11 + side * 4.4f, -8.4f), 1.3f), Palette.Bamboo, 0.8f, 0.3f);
    }

    /// <summary>The frame of a house: two posts and a beam stand, the rest has come down.</summary>
    public static void Frame(Brush brush, int seed)
    {
        brush.Contact(0, -3, 38, 9);
        brush.Form(Shape.Box(-34, -6, 68, 7, 1), Palette.DarkStone.Shade(0.1f), 0.9f);
        brush.Form(Shape.Polygon(-30, -5, -30, -24, -24, -29, -19, -22, -13, -25, -9, -14, -4, -12, -2, -5), Ruin.Wall.Shade(0.2f), 0.9f);
        // The seed changes only the right post, which is 30 high for seed 0, 39 for 1 and 48 for
        // 2. It is not wrapped, so larger seeds would raise it above the left post.
        foreach (var (x, tall) in (ReadOnlySpan<(float, float)>)[(-31, 48), (-2, 40), (28, 30 + seed * 9)])
            brush.Form(Shape.Polygon(x - 2.4f, -4, x - 2.2f, -tall, x, -tall - 4, x + 2.4f, -tall + 2, x + 2.4f, -4), Char, 1.1f, 0.4f);
        brush.Form(Shape.Limb(new(-36, -45), 2.2f, new(4, -41), 1.9f), Char, 1, 0.4f);
        brush.Form(Shape.Limb(new(-1, -39), 1.9f, new(34, -3), 2.1f), Burnt, 1, 0.4f);
        brush.Form(Shape.Limb(new(8, -2), 1.7f, new(26, -14), 1.5f), Char, 1, 0.4f);
        // The tiles are 7 wide but only 4 apart, so they overlap into a heap, and the remainders
        // by 2 and 3 keep neighbours from lying alike.
        for (var i = 0; i < 7; i++)
            brush.Form(Shape.Polygon(6 + i * 4, -4 + i % 3, 11 + i * 4, -6 + i % 2 * 2, 13 + i * 4, -2 + i % 2, 8 + i * 4, i % 2), Ruin.Roof.Light(i % 3 * 0.08f), 0.8f, 0.3f);
        brush.Radial(12, -5, 16, 8, Ember.Fade(0.7f));
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-20, -44), (-31, -30), (12, -26), (20, -16)]) brush.Radial(x, y, 3, 3, Ember.Fade(0.8f));
    }

    /// <summary>
    /// The shrine of the forest. Half its roof fell into the fire; whatever its people prayed to has been burning ever since, and has not
    /// burnt down.
    /// </summary>
    public static void Shrine(Brush brush, float width, float height)
    {
        // The main proportions follow from these four: at height 200 the ground is at 195, the
        // eave at 92 and the floor, set below, at 180.
        float middle = width / 2, ground = height - 5, eave = height * 0.46f, half = width * 0.4f;
        brush.Contact(middle, ground, width * 0.47f, 11);
        foreach (var step in (ReadOnlySpan<float>)[0, 1, 2])
            brush.Form(Shape.Box(middle - width * (0.44f - step * 0.035f), ground - 5 - step * 5.4f, width * (0.88f - step * 0.07f), 7, 1.2f), Palette.DarkStone.Light(step * 0.08f), 0.9f);
        // The top step begins at ground - 15.8, so whatever stands on the floor overlaps the stone
        // by 0.8 and leaves no slit.
        var floor = ground - 15;

        // Its back wall, in whose gaps the light stands.
        brush.Wash(Shape.Box(middle - half * 0.86f, eave - 8, half * 1.72f, floor - eave + 8), Ember.Shade(0.5f), Ember.Shade(0.1f));
        for (var i = 0; i < 13; i++)
        {
            // Planks come every 0.13 of half but are only 0.112 wide, so light shows between them.
            // From the ninth on, the noise lowers their tops by a factor of 2.2 instead of 0.6,
            // which breaks the wall down on the side where the roof is gone.
            float x = middle - half * 0.84f + i * half * 0.13f, top = eave - 8 + 16 * Noise.Cell(i, 1, 12) * (i > 7 ? 2.2f : 0.6f);
            if (i is 6 or 10) continue;
            brush.Form(Shape.Polygon(x, floor, x, top, x + half * 0.06f, top - 4, x + half * 0.112f, top + 3, x + half * 0.112f, floor), Char.Light(0.05f * (i % 3)), 0.9f, 0.35f);
        }

        brush.Radial(middle, floor - 18, half * 0.74f, 48, Ember.Fade(0.85f));
        brush.Radial(middle, floor - 20, half * 0.36f, 30, Palette.Amber.Light(0.4f).Fade(0.9f));

        // A phoenix of bronze sits in the fire with its wings half open.
        using (brush.Turned(middle, floor - 9, 0, 1.15f))
        {
            var bronze = Tone.Hex(0xC87A3A);
            // Feathers run from 4 down to 0, so the darkest and lowest, with its tip at 24.8,
            // -12.4, is painted first and the bright upper one, at 12, -38, lies on top.
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                for (var feather = 4; feather >= 0; feather--)
                    brush.Form(Shape.Leaf(new(side * 4, -16), new(side * (12 + feather * 3.2f), -38 + feather * 6.4f), 2.5f, side * -1), bronze.Shade(feather * 0.09f), 1.1f, 0.4f);
            brush.Form(Shape.Smooth(0, -30, 5.4f, -22, 6.4f, -10, 0, -2, -6.4f, -10, -5.4f, -22), bronze, 1.3f);
            brush.Form(Shape.Ribbon([new(0, -24), new(-1.4f, -32), new(1, -38)], t => 3.3f - t * 1.4f), bronze.Light(0.08f), 1.1f, 0.4f);
            brush.Form(Shape.Oval(1.4f, -39.4f, 3.6f, 3.2f), bronze.Light(0.14f), 1.2f, 0.4f);
            brush.Form(Shape.Leaf(new(4, -39), new(9, -37.4f), 1.1f), Palette.Amber, 1, 0.3f);
            for (var i = -1; i <= 1; i++) brush.Form(Shape.Leaf(new(0.4f, -42), new(i * 4 - 1, -50 + MathF.Abs(i) * 2), 1), Palette.Amber, 1, 0.3f);
            brush.Dot(2.6f, -39.8f, 0.9f, SKColors.White);
            // The bowl comes after the bird because it has to cover the lower end of its body.
            brush.Form(Shape.Smooth(-15, -3, 15, -3, 12, 8, -12, 8), Palette.Bronze.Shade(0.35f), 1.2f);
            brush.Stroke(Shape.Line(-13.6f, 0, 0, 1.6f, 13.6f, 0), Palette.Gold, 1.1f);
        }

        // x is a share of half, and tall a share of the way from the floor to 4 above the eave,
        // where the roof later covers the full columns. With the floor at 180 and the eave at 92,
        // a full column tops out at 88 and the half one at 134.
        foreach (var (x, tall) in (ReadOnlySpan<(float, float)>)[(-0.9f, 1), (-0.42f, 1), (0.46f, 0.92f), (0.9f, 0.5f)])
        {
            var column = Shape.Box(middle + x * half - 4, floor - (floor - eave + 4) * tall, 8, (floor - eave + 4) * tall + 3, 1);
            brush.Form(column, Ruin.Wood, 1.2f);
            // The clip ends with each turn of the loop, before the next column is painted. It also
            // cuts off cracks that would lie above the top of a short column.
            using var _ = brush.Inside(column);
            for (var i = 0; i < 5; i++)
                brush.Stroke(Shape.Line(middle + x * half - 3, floor - 8 - i * 11, middle + x * half + i % 3 - 1, floor - 13 - i * 11, middle + x * half + 3, floor - 10 - i * 11), Ember.Fade(0.75f), 0.8f);
        }

        // The rafters where the tiles are gone, then what is left of the roof.
        foreach (var (from, to) in (ReadOnlySpan<(float, float)>)[(0.14f, 0.42f), (0.26f, 0.68f), (0.36f, 0.94f)])
            brush.Form(Shape.Limb(new(middle + from * half, eave - 44), 1.7f, new(middle + to * half, eave + 1), 1.9f), Char, 1, 0.4f);
        brush.Form(Shape.Limb(new(middle + half * 0.1f, eave - 2), 2.2f, new(middle + half * 0.98f, eave + 2), 2), Char, 1, 0.4f);
        // The roof is painted at full size but clipped to this shape, whose jagged right edge is
        // the break, so the rafters stay visible beyond it.
        var whole = Shape.Polygon(0, 0, middle + half * 0.3f, 0, middle + half * 0.16f, eave - 42, middle + half * 0.38f, eave - 33, middle + half * 0.22f, eave - 24, middle + half * 0.5f, eave - 16,
            middle + half * 0.34f, eave - 8, middle + half * 0.56f, eave + 8, 0, eave + 8);
        using (brush.Inside(whole)) HouseArt.Roof(brush, middle, eave, half * 1.1f, half * 0.5f, 46, Ruin, ridge: true);
        // These points repeat the broken edge of the clip above and must be changed along with it,
        // or the glow leaves the break. It is painted after the clip has ended, so it can spread
        // to both sides.
        brush.Soft(Shape.Line(middle + half * 0.16f, eave - 42, middle + half * 0.38f, eave - 33, middle + half * 0.22f, eave - 24, middle + half * 0.5f, eave - 16, middle + half * 0.34f, eave - 8, middle + half * 0.54f, eave), Ember, 0.9f, 1.8f);
        for (var i = 0; i < 9; i++)
            brush.Form(Shape.Polygon(middle + half * 0.56f + i * 5, ground - 14 + i % 3 * 3, middle + half * 0.56f + i * 5 + 6, ground - 17 + i % 2 * 4, middle + half * 0.56f + i * 5 + 8, ground - 11 + i % 2 * 2, middle + half * 0.56f + i * 5 + 2, ground - 9),
                Ruin.Roof.Light(i % 3 * 0.08f), 0.9f, 0.35f);
        brush.Radial(middle, floor + 4, half * 0.9f, 14, Ember.Fade(0.5f));
    }

    /// <summary>The fire in the shrine breathes, and sparks rise through the hole in its roof.</summary>
    public static void ShrineFire(Brush brush, float time)
    {
        var breath = 0.5f + 0.5f * MathF.Sin(time * MathF.Tau);
        brush.Radial(0, -34, 60, 44, Ember.Fade(0.12f + 0.14f * breath));
        // The + 1 keeps the left flame's phase from going negative: at time 0 it is 0.8, and the
        // right one's is 0.2.
        foreach (var side in (ReadOnlySpan<float>)[-1, 1]) PropArt.Flames(brush, side * 17, -20, 5, 19, (time + side * 0.2f + 1) % 1, Palette.Flame);
        for (var i = 0; i < 12; i++)
        {
            // The twelve sparks are spread evenly over the loop. Each climbs from -24 to -132
            // while it shrinks from 1.5 to 0.3 and swings wider, and its fade is zero at both
            // ends, so the jump back to the start is not seen.
            var rise = (time + i / 12f) % 1;
            brush.Dot(MathF.Sin(i * 2.4f + rise * 4) * (8 + rise * 26) + rise * 14, -24 - rise * 108, 1.2f * (1 - rise) + 0.3f, Palette.Amber.Fade(MathF.Sin(rise * MathF.PI)));
        }
    }

    /// <summary>Fine grey ash that sinks slowly and drifts with the wind.</summary>
    public static void Falling(Brush brush, float time)
    {
        for (var i = 0; i < 22; i++)
        {
            // Noise gives each flake its own phase and column. It sinks from -128 to -2 while
            // drifting 26 to the right, and the sine in its fade hides the return to the top.
            float fall = (time + Noise.Cell(i, 1, 5)) % 1, x = (Noise.Cell(i, 2, 5) - 0.5f) * 170 + fall * 26 + MathF.Sin(fall * 9 + i) * 4, y = -128 + fall * 126;
            brush.Oval(x, y, 0.5f + 0.5f * Noise.Cell(i, 3, 5), 0.5f, Tone.Hex(i % 3 == 0 ? 0x3C3638u : 0xB8ACA6u).Fade(0.75f * MathF.Sin(fall * MathF.PI)));
        }
    }
}
