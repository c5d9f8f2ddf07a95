/*
 * Draws the set pieces of the gorge: standing, worn and fallen basalt, a waterfall and an iron
 * rod. Stack, Knoll and Fallen choose places, heights and shades, and hand the columns to Column,
 * which paints one prism. The y axis points down, so a piece rises from its foot toward negative
 * y, and whatever stands nearer has to be drawn later. The class keeps no state between calls;
 * what moves in Fall and Rod follows from the time passed in.
 */
using System.Numerics;
using SkiaSharp;

namespace Zor.Content;

/// <summary>What is found in the gorge: basalt, the water that has cut it, and the iron that draws its lightning.</summary>
static class GorgeArt
{
    /// <summary>Columns that the water has left standing, the tallest in the middle.</summary>
    public static void Stack(Brush brush, float width, float tall, SKColor stone, int seed)
    {
        const float Half = 5.2f;
        brush.Contact(3, -1, width * 0.56f, 9, 0.5f);
        // Columns are at least 9.1 apart, a little less than their full width of 10.4, so a width
        // of 100 gives 10 of them. Below 9.1 the count is 0 and only the contact shadow is drawn.
        var count = (int)(width / (Half * 1.75f));
        // Rows run from back to front, with feet at -6, -3 and 0 in the middle, so that each
        // covers the feet of the one behind.
        for (var row = 0; row < 3; row++)
            for (var i = 0; i < count - row % 2; i++)
            {
                // The place across the stack, from -1 to 1. With 10 columns the back row starts at
                // -0.9; the middle row has one column fewer and starts at -0.8, so it fills the
                // gaps.
                float at = (i + 0.5f + row % 2 * 0.5f) / count * 2 - 1, own = Noise.Cell(i, row, seed);
                // The square of the place lowers the outer columns to as little as 0.38 of the
                // middle. Each row forward loses another 27 percent, which keeps the back row in
                // sight.
                var height = tall * (1 - 0.62f * at * at) * (0.72f + 0.28f * own) * (1 - row * 0.27f);
                Column(brush, at * width * 0.5f, -6 + row * 3 - MathF.Abs(at) * 2, Half, height, stone.Shade(0.16f * own));
            }
    }

    /// <summary>A low knoll to look out from: heads of columns, worn down to steps.</summary>
    public static void Knoll(Brush brush, float x, float y, SKColor stone)
    {
        const float Half = 6;
        brush.Soft(Shape.Oval(x + 4, y + 5, 43, 21), Palette.Ink.Fade(0.45f), 5);
        for (var row = -5; row <= 5; row++)
            for (var i = -5; i <= 5; i++)
            {
                // Rows shift by half a column against their neighbours. Anything over 1 lies
                // outside an ellipse of about 39 by 18, which the loops, from -5 to 5 both ways,
                // fully cover.
                float atX = (i + row % 2 * 0.5f) * Half * 1.56f, atY = row * Half * 0.72f, out_ = MathF.Sqrt(atX * atX / 1500 + atY * atY / 330);
                if (out_ > 1) continue;
                // Distance from the middle picks one of three heights, 9, 5.5 or 2.4, and these
                // make the steps. The fixed noise seed gives every knoll the same shades.
                Column(brush, x + atX, y + atY, Half, out_ < 0.55f ? 9 : out_ < 0.8f ? 5.5f : 2.4f, stone.Shade(0.2f * Noise.Cell(i, row, 3)));
            }
    }

    /// <summary>Columns that have come down and lie about.</summary>
    public static void Fallen(Brush brush, SKColor stone, int seed)
    {
        brush.Contact(1, -2, 24, 7);
        // The column is drawn upright at the origin of a turned frame, so Column needs to know
        // nothing of lying down. Seeds 0, 1 and 2 turn it by 78, 83 and 88.
        using (brush.Turned(-19, -7, 78 + seed % 3 * 5, 1)) Column(brush, 0, 0, 4.6f, 36, stone.Shade(0.1f));
        // A stump left standing: at 8 for an even seed and at -12 for an odd positive one, with a
        // height of 9, 13 or 17.
        Column(brush, 8 - seed % 2 * 20, -4, 4.8f, 9 + seed % 3 * 4, stone);
        using (brush.Turned(20, 0, -68 - seed % 2 * 9, 1)) Column(brush, 0, 0, 4.2f, 22, stone.Light(0.06f));
    }

    /// <summary>A column with six sides, three of which are seen, and its level head.</summary>
    static void Column(Brush brush, float x, float foot, float half, float tall, SKColor stone)
    {
        // The hexagon is seen from above at a slant: its side corners lie at half, its front and
        // back corners at near, moved down or up by low.
        float low = half * 0.34f, near = half * 0.5f;
        var head = foot - tall;
        // The outline goes first; the faces then cover its inner half, leaving a thin rim around
        // the whole column.
        brush.Stroke(Shape.Polygon(x - half, foot, x - half, head, x - near, head - low, x + near, head - low, x + half, head, x + half, foot, x + near, foot + low, x - near, foot + low),
            stone.Ink(), 0.9f);
        brush.Flat(Shape.Polygon(x - half, head, x - near, head + low, x - near, foot + low, x - half, foot), stone.Light(0.16f));
        brush.Wash(Shape.Polygon(x - near, head + low, x + near, head + low, x + near, foot + low, x - near, foot + low), stone, stone.Shade(0.3f));
        brush.Wash(Shape.Polygon(x + near, head + low, x + half, head, x + half, foot, x + near, foot + low), stone.Shade(0.32f), stone.Shade(0.55f));
        brush.Flat(Shape.Polygon(x - half, head, x - near, head - low, x + near, head - low, x + half, head, x + near, head + low, x - near, head + low), stone.Light(0.42f));
        // The first joint lies 9 to 14 below the head, depending on the height, so that neighbours
        // do not line up. A column 36 tall gets joints at 13.7 and 24.7; one of 12 or less gets
        // none, as with the steps of a knoll.
        for (var joint = head + 9 + tall * 0.13f % 5; joint < foot - 3; joint += 11)
            brush.Stroke(Shape.Line(x - half, joint, x - near, joint + low, x + near, joint + low, x + half, joint), stone.Shade(0.6f).Fade(0.6f), 0.4f);
    }

    /// <summary>Water that falls down a wall and breaks at its foot.</summary>
    public static void Fall(Brush brush, float time, float width, float tall)
    {
        SKColor deep = Tone.Hex(0x6FA6CC), foam = Tone.Hex(0xF2FAFF);
        var half = width / 2;
        var sheet = Shape.Smooth(-half * 0.8f, -tall, -half * 0.8f, -tall, 0, -tall - 3, half * 0.8f, -tall, half * 0.8f, -tall,
            half * 0.9f, -tall * 0.5f, half, 0, half, 0, -half, 0, -half, 0, -half * 0.9f, -tall * 0.5f);
        brush.Soft(sheet, Palette.Ink.Fade(0.35f), 3);
        brush.Wash(sheet, deep, deep.Light(0.5f));
        using (brush.Inside(sheet))
            for (var i = 0; i < 34; i++)
            {
                float x = (Noise.Cell(i, 1, 5) * 2 - 1) * half, long_ = tall * (0.12f + 0.3f * Noise.Cell(i, 2, 5));
                // Streaks fall once or twice per unit of time, both whole numbers, so time 0 and
                // time 1 show the same picture and the fall can loop. The way is longer than the
                // wall by the streak's own length: it starts wholly above the lip and has wholly
                // passed the foot before it starts again.
                var fallen = (Noise.Cell(i, 3, 5) + time * (1 + i % 2)) % 1 * (tall + long_);
                brush.Stroke(Shape.Line(x * 0.86f, -tall + fallen - long_, x, -tall + fallen), foam.Fade(0.5f + 0.4f * Noise.Cell(i, 4, 5)), 0.9f + i % 3 * 0.6f);
            }

        for (var i = 0; i < 9; i++)
        {
            // Nine puffs of foam spread slightly past both edges of the sheet. Their phases differ
            // by 0.37 of a turn, so they do not rise together, and whole turns keep the loop
            // closed.
            float beat = MathF.Sin((time + i * 0.37f) * MathF.Tau), x = (i - 4) * half * 0.27f;
            brush.Radial(x, -2 - beat, half * 0.42f, 5 + beat, foam.Fade(0.85f));
        }

        brush.Radial(0, -8, width * 1.1f, 20, foam.Fade(0.3f + 0.05f * MathF.Sin(time * MathF.Tau)));
    }

    /// <summary>An iron rod in a heap of stones; now and then the air around its head crackles.</summary>
    public static void Rod(Brush brush, float time, SKColor stone)
    {
        brush.Contact(1, 0, 9, 3);
        brush.Form(Shape.Limb(new(0, -2), 1.8f, new(1.6f, -50), 1.2f), Palette.DarkStone, 1, 0.4f);
        // The stones come after the rod so that they hide its lower end, and the small one on top
        // comes last.
        foreach (var (x, y, r) in (ReadOnlySpan<(float, float, float)>)[(-4.4f, -2, 3.4f), (4.2f, -1.8f, 3.2f), (0, -1, 3.8f), (0.6f, -5, 2.8f)])
            brush.Form(Shape.Lump(x, y, r, r * 0.8f, 0.16f, (int)(x * 7) + 40, 8), stone, 1, 0.35f);
        brush.Form(Shape.Oval(1.7f, -52, 2.2f, 2.2f), Palette.Bronze, 1.1f, 0.35f);
        // Up to 0.26 the rod crackles; the glow below fades from 0.8 to 0.28 in that span and then
        // stops at once.
        if (time > 0.26f) return;

        // Twice it runs down the iron.
        brush.Radial(1.7f, -52, 17, 15, Palette.Azure.Light(0.4f).Fade(0.8f - 2 * time));
        for (var bolt = 0; bolt < 2; bolt++)
        {
            var way = new float[14];
            // The noise seed changes 40 times per unit of time, so the bolt jumps to a new shape
            // instead of sliding. Its seven points go from -58 down to -28 for the first bolt and
            // to -16 for the second, swaying wider with each step and drifting left with the lean
            // of the rod.
            for (var step = 0; step < 7; step++)
                (way[2 * step], way[2 * step + 1]) = (1.7f - step * 0.2f + (Noise.Cell(step, bolt, (int)(time * 40)) - 0.5f) * (3 + step), -58 + step * (5 + bolt * 2));
            brush.Soft(Shape.Line(way), Palette.Azure.Light(0.5f), 1.6f, 2);
            brush.Stroke(Shape.Line(way), SKColors.White, 0.7f);
        }
    }
}
