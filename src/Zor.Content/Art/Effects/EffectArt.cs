/*
 * Paints the flash of each skill as vector shapes and turns it into animated sprite sheets. Sheets
 * walks the two tables of painters, and Once samples a painter at evenly spaced moments, one
 * picture for each frame. A painter keeps no state between frames: it works everything out from
 * the time it is given, mostly by combining shared pieces such as Crescent, Burst, Ring and
 * Sparks. Brush.Turned shifts the coordinates until its result is disposed, so the using scopes
 * decide what is painted in which frame of reference. Y grows downward and angles are in degrees,
 * so -90 points up.
 */
using System.Numerics;
using SkiaSharp;
using Zor.Shared;
using static Zor.Content.Palette;

namespace Zor.Content;

/// <summary>
/// The flashes of skills. Time runs from 0 to 1 over the whole effect. Hits are painted around the middle of the one who
/// is hit, casts from the caster's feet.
/// </summary>
static class EffectArt
{
    /// <summary>
    /// Painters are sampled in the middle of a frame, at (frame + 0.5) / 8. They therefore see
    /// 0.0625 to 0.9375 and not the ends 0 and 1, where many shapes vanish.
    /// </summary>
    public const int Frames = 8;

    static readonly SKColor
        Holy = Tone.Hex(0xFFE39A), Wind = Tone.Hex(0xB8F0D8), Frost = Tone.Hex(0xA8E4FF), Venom = Tone.Hex(0x8FD84A), Bolt = Tone.Hex(0x9FD8FF),
            Shadow = Tone.Hex(0x7A4FC0), Life = Tone.Hex(0x8FF0A0);

    /// <summary>
    /// The key also names the sheet that Once makes. Entries that paint several copies shift the
    /// time of each one and clamp it to 0..1; a copy clamped to either end is simply not painted,
    /// because Crescent, Ring and Claw return there.
    /// </summary>
    public static readonly Dictionary<int, Action<Brush, float>> Hits = new()
    {
        [1] = (brush, t) => { Crescent(brush, t, -165, 175, 25, Amber, 0); Sparks(brush, t, 9, 26, Amber, 3); },
        [2] = (brush, t) => { Burst(brush, t, 9, 26, Flame); Ring(brush, t, 27, 21, Amber, 3.4f); Debris(brush, t, 8, Stone); },
        [3] = (brush, t) => { Streak(brush, t, -18, 30); Burst(brush, t, 6, 15, Ice); },
        [4] = (brush, t) => { for (var i = 0; i < 3; i++) Crescent(brush, Math.Clamp(t * 1.3f - i * 0.14f, 0, 1), i * 120 + t * 120, 130, 20 + i * 2, Wind, 0); },
        [5] = Blaze,
        [6] = Crystals,
        [7] = Poison,
        [8] = Lightning,
        [9] = Beam,
        [10] = (brush, t) => { for (var i = -1; i <= 1; i++) { using var _ = brush.Turned(i * 9, i * 3, 28, 1); Claw(brush, Math.Clamp(t * 1.35f - (i + 1) * 0.1f, 0, 1)); } },
        [11] = Healing,
        [12] = (brush, t) => { Arrow(brush, t); Burst(brush, MathF.Max(0, t - 0.2f) / 0.8f, 7, 15, Amber); },
    };

    /// <summary>
    /// Key 23 is left out because the sword sweep needs a picture for each view and gets its sheet
    /// at the end of Sheets.
    /// </summary>
    public static readonly Dictionary<int, Action<Brush, float>> Casts = new()
    {
        [21] = (brush, t) => Whirl(brush, t, Steel),
        [22] = (brush, t) => { for (var i = 0; i < 3; i++) Ring(brush, Math.Clamp(t * 1.4f - i * 0.18f, 0, 1), 32, 24, Cinnabar, 3); Burst(brush, t, 12, 30, Flame); },
        [24] = Guard,
        [25] = FireRing,
        [26] = Tornado,
        [27] = Prayer,
        [28] = Smoke,
    };

    /// <summary>A sweep of the sword toward one of the four views.</summary>
    public static void Sweep(Brush brush, View view, float t)
    {
        // Lifts the middle of the sweep from the feet to the height of the body.
        using var _ = brush.Turned(0, -19);
        // The direction of the blow on the screen: Front faces the viewer and so points down, and
        // Right is the 0 that remains.
        float towards = view switch { View.Front => 90, View.Back => -90, View.Left => 180, _ => 0 };
        var reach = Shape.Polar(towards, 12 + 9 * t);
        using var moved = brush.Turned(reach.X, reach.Y, 0, 1, view is View.Front or View.Back ? 0.8f : 1);
        // The span of 160 starts 80 before the direction, which centres the arc on it. The second,
        // smaller arc does the same with 140 and 70.
        Crescent(brush, t, towards - 80, 160, 26, Wind, 0);
        // Trails the first arc by 0.12. In the first frame, at 0.0625, its time is held at 0 and
        // Crescent paints nothing.
        Crescent(brush, MathF.Max(0, t - 0.12f), towards - 70, 140, 20, Frost, 0);
    }

    /// <summary>
    /// Full strength until about t = 0.44, then a straight fall to 0 at t = 1; t = 0.75 gives 0.45.
    /// Beyond 1 it would turn negative, so callers keep t within the effect.
    /// </summary>
    static float Fade(float t) => MathF.Min(1, (1 - t) * 1.8f);

    /// <summary>
    /// A blade of light that runs along an arc: its head races ahead, its tail follows, and the
    /// outline between them is filled in layers from soft to sharp.
    /// </summary>
    static void Crescent(Brush brush, float t, float from, float span, float radius, SKColor color, float tilt)
    {
        if (t <= 0 || t >= 1) return;
        // Both are shares of the span. The head arrives at about t = 0.42, while the tail leaves
        // at t = 0.33 and arrives at 1. At t = 0.5 the last three quarters of the arc are lit.
        float end = MathF.Min(1, t * 2.4f), start = MathF.Max(0, t * 1.5f - 0.5f);
        var arc = new List<Vector2>();
        // Thirteen points along the outer edge; the highlight below relies on their coming first
        // in the list.
        for (var i = 0; i <= 12; i++) arc.Add(Shape.Polar(from + span * (start + (end - start) * i / 12f), radius));
        // Goes back along the inner edge to close the outline. The sine is 0 at both ends, so the
        // edges meet in points, and 1 in the middle, where the radius drops to 0.66.
        for (var i = 12; i >= 0; i--)
            arc.Add(Shape.Polar(from + span * (start + (end - start) * i / 12f), radius * (1 - 0.34f * MathF.Sin(i / 12f * MathF.PI))));
        using var _ = brush.Turned(0, 0, tilt, 1);
        var blade = Shape.Smooth(arc);
        brush.Soft(blade, color.Fade(0.8f * Fade(t)), 2.6f);
        brush.Soft(blade, color.Light(0.6f).Fade(Fade(t)), 0.9f);
        // Only the outer edge gets the white line: the first 13 points without the very first,
        // flattened to x, y pairs.
        brush.Stroke(Shape.Line([.. arc.Take(13).Skip(1).SelectMany(p => (float[])[p.X, p.Y])]), SKColors.White.Fade(Fade(t)), 1.1f);
    }

    static void Burst(Brush brush, float t, int rays, float radius, SKColor color)
    {
        if (t is <= 0 or >= 1) return;
        // The root opens the burst quickly and then slows it: a quarter of the time gives half the
        // opening.
        float open = MathF.Sqrt(t), fade = Fade(t);
        brush.Radial(0, 0, radius * (0.5f + open * 0.6f), radius * (0.5f + open * 0.6f), color.Light(0.3f).Fade(0.75f * fade), 0.1f);
        for (var i = 0; i < rays; i++)
        {
            // Time is not among the inputs of the noise, so a ray keeps its length and angle from
            // frame to frame instead of flickering.
            float length = radius * (0.7f + 0.5f * Noise.Cell(i, rays, 3)), angle = i * 360f / rays + Noise.Cell(i, 2, 9) * 20;
            brush.Flat(Shape.Leaf(Shape.Polar(angle, length * open * 0.35f), Shape.Polar(angle, length * open * 1.1f), 1.8f * (1 - t) + 0.3f), color.Light(0.5f).Fade(fade));
        }

        // The white core shrinks while the rays grow, and comes last so that it covers their
        // roots.
        brush.Radial(0, 0, radius * 0.5f * (1 - t) + 1, radius * 0.5f * (1 - t) + 1, SKColors.White.Fade(fade), 0.25f);
    }

    static void Ring(Brush brush, float t, float rx, float ry, SKColor color, float width)
    {
        if (t is <= 0 or >= 1) return;
        // Grows from a quarter of the given radii to 1.05 times them, so the sheet's rectangle
        // must leave room for slightly more than rx and ry.
        var ring = Shape.Oval(0, 0, rx * (0.25f + 0.8f * t), ry * (0.25f + 0.8f * t));
        brush.Soft(ring, color.Fade(0.7f * Fade(t)), 1.6f, width * 1.6f * (1 - t * 0.6f));
        brush.Stroke(ring, color.Light(0.6f).Fade(Fade(t)), width * 0.45f * (1 - t * 0.5f));
    }

    static void Sparks(Brush brush, float t, int count, float radius, SKColor color, int seed)
    {
        for (var i = 0; i < count; i++)
        {
            // The seed gives each effect its own scatter. Sparks shoot out fast and slow down with
            // the root of time, while the squared term below lets them sink by up to 9.
            var way = Shape.Polar(Noise.Cell(i, seed, 1) * 360, radius * (0.3f + 0.8f * Noise.Cell(i, seed, 2)) * MathF.Sqrt(t));
            brush.Radial(way.X, way.Y + t * t * 9, 2.6f, 2.6f, color.Fade(0.7f * Fade(t)));
            brush.Dot(way.X, way.Y + t * t * 9, 0.9f * (1 - t) + 0.25f, SKColors.White.Fade(Fade(t)));
        }
    }

    static void Debris(Brush brush, float t, int count, SKColor color)
    {
        for (var i = 0; i < count; i++)
        {
            // Fans the stones over the upper half only. With 8 stones the angles run from -160 to
            // -37.5.
            var way = Shape.Polar(-160 + i * 140f / count, 27 * t);
            // Falling grows with the square of time and overtakes the throw: a stone sent straight
            // up is at -27t + 34t², highest near t = 0.4 and back at its start near 0.79.
            brush.Form(Shape.Lump(way.X, way.Y + 34 * t * t, 2.2f * (1 - t) + 0.4f, 2 * (1 - t) + 0.4f, 0.2f, i, 6), color.Fade(Fade(t)), 0.8f, 0.25f);
        }
    }

    static void Streak(Brush brush, float t, float angle, float length)
    {
        using var _ = brush.Turned(0, 0, angle, 1);
        // Crosses from -length to +length by about t = 0.45, then stays there while it thins and
        // fades.
        var at = -length + 2 * length * MathF.Min(1, t * 2.2f);
        var streak = Shape.Leaf(new(at - length * 0.9f, 0), new(at + length * 0.2f, 0), 2.2f * (1 - t));
        brush.Soft(streak, Ice.Fade(Fade(t)), 1.8f);
        brush.Flat(streak, SKColors.White.Fade(Fade(t)));
    }

    static void Blaze(Brush brush, float t)
    {
        float open = MathF.Sqrt(t), fade = Fade(t);
        brush.Radial(0, 0, 33 * open + 4, 30 * open + 4, Flame.Fade(0.7f * fade));
        for (var i = 0; i < 9; i++)
        {
            var way = Shape.Polar(i * 40 + t * 40, 15 * open);
            var size = 11 * (1 - t * 0.45f) * (0.7f + 0.5f * Noise.Cell(i, 4, 4));
            // Tints move from amber toward flame in the first half and toward a dark ember colour
            // in the second.
            brush.Soft(Shape.Lump(way.X, way.Y - t * 8, size * 0.62f, size * 0.66f, 0.2f, i + 3, 8), Tone.Mix(Amber, t < 0.5f ? Flame : Tone.Hex(0x8A3A2A), t).Fade(fade), 0.9f);
        }

        PropArt.Flames(brush, 0, 10, 12 * (1 - t * 0.4f), 30 * MathF.Sin(t * MathF.PI), t, Flame.Fade(fade));
        brush.Radial(0, 0, 14 * (1 - t) + 2, 14 * (1 - t) + 2, Amber.Light(0.7f).Fade(fade), 0.2f);
        Sparks(brush, t, 8, 30, Amber, 6);
    }

    static void Crystals(Brush brush, float t)
    {
        // The crystals are fully grown at about t = 0.38 and only fade afterwards.
        float grow = MathF.Min(1, t * 2.6f), fade = Fade(t);
        brush.Radial(0, 0, 28, 11, Frost.Fade(0.6f * fade));
        for (var i = 0; i < 7; i++)
        {
            // Paints from the outside in, so that the tall middle crystal, order 3, lies over its
            // neighbours.
            var order = new[] { 0, 6, 1, 5, 2, 4, 3 }[i];
            // The outermost crystals lean 45 degrees and reach 16, the middle one stands upright
            // at 31.
            float lean = (order - 3) * 15, tall = (31 - MathF.Abs(order - 3) * 5) * grow, x = (order - 3) * 5.5f;
            using var _ = brush.Turned(x, 3 - MathF.Abs(order - 3), lean, 1);
            brush.Form(Shape.Polygon(-3.4f, 0, -3.8f, -tall * 0.62f, 0, -tall, 3.8f, -tall * 0.62f, 3.4f, 0), Frost.Fade(0.92f * fade), 0.8f, 0.35f);
            brush.Flat(Shape.Polygon(-3, -1, -3.2f, -tall * 0.6f, 0, -tall, -0.4f, -1), SKColors.White.Fade(0.6f * fade));
        }

        using var up = brush.Turned(0, -14);
        Sparks(brush, t, 9, 25, Frost, 8);
    }

    static void Poison(Brush brush, float t)
    {
        var fade = Fade(t);
        for (var i = 0; i < 8; i++)
        {
            var way = Shape.Polar(i * 45 + t * 60, 6 + 13 * t);
            brush.Radial(way.X, way.Y - t * 6, 15, 12, Venom.Shade(0.25f).Fade(0.5f * fade));
        }

        for (var i = 0; i < 9; i++)
        {
            // The remainder sends a bubble that reaches the top back to the bottom, and the noise
            // gives each its own starting height.
            float rise = (t + Noise.Cell(i, 1, 5)) % 1, x = (Noise.Cell(i, 2, 5) - 0.5f) * 34, r = 1.5f + 2.6f * Noise.Cell(i, 3, 5);
            brush.Form(Shape.Oval(x, 12 - rise * 32, r, r), Venom.Fade(0.85f * fade), 1, 0.3f);
            brush.Dot(x - r * 0.3f, 12 - rise * 32 - r * 0.3f, r * 0.26f, SKColors.White.Fade(fade));
        }
    }

    static void Lightning(Brush brush, float t)
    {
        var fade = t < 0.55f ? (int)(t * 16) % 2 == 0 ? 1 : 0.6f : Fade(t);
        // The bolt takes a new shape whenever this number changes, six shapes in all; some
        // neighbouring frames share one.
        var seed = (int)(t * 6);
        brush.Radial(0, 8, 27, 15, Bolt.Fade(0.8f * fade));
        for (var branch = 0; branch < 3; branch++)
        {
            var points = new List<float>();
            var x = branch * 5 - 5 + (Noise.Cell(branch, 9, seed) - 0.5f) * 12;
            for (var i = 0; i <= 9; i++)
            {
                var down = i / 9f;
                // Branches start apart at the top, and the factor 1 - down draws them together at
                // the foot, y = 10. The jitter shrinks on the way to 40 percent, so they strike
                // nearly the same spot.
                points.AddRange([x * (1 - down) + (Noise.Cell(i, branch, seed + 11) - 0.5f) * 13 * (1 - down * 0.6f), -54 + 64 * down]);
            }

            var path = OpenLine([.. points]);
            var width = branch == 1 ? 2.4f : 1.1f;
            brush.Soft(path, Azure.Light(0.2f).Fade(0.8f * fade), 2, width * 2.6f);
            brush.Stroke(path, SKColors.White.Fade(fade), width);
        }

        using var _ = brush.Turned(0, 8, 0, 1, 0.5f);
        // Burst paints nothing at 1, so the time is held just below it.
        Burst(brush, MathF.Min(0.99f, t + 0.02f), 9, 24, Bolt);
    }

    /// <summary>
    /// Joins x, y pairs by straight segments without closing the path. It needs at least one pair
    /// and an even count of numbers.
    /// </summary>
    static SKPath OpenLine(float[] xy)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(xy[0], xy[1]);
        for (var i = 2; i < xy.Length; i += 2) path.LineTo(xy[i], xy[i + 1]);
        return path.Detach();
    }

    static void Beam(Brush brush, float t)
    {
        // Opens and closes the beam: widest near t = 0.43, shut from about 0.87 on. The same value
        // drives width and brightness.
        var wide = MathF.Sin(MathF.Min(1, t * 1.15f) * MathF.PI);
        brush.Radial(0, 14, 27, 10, Holy.Fade(0.85f * wide));
        // From wide and faint to narrow and bright; only the innermost, below 5, is lightened
        // almost to white.
        foreach (var (half, strength) in (ReadOnlySpan<(float, float)>)[(15, 0.4f), (9, 0.6f), (3.4f, 0.95f)])
            brush.Soft(Shape.Polygon(-half * wide * 0.8f, -56, half * wide * 0.8f, -56, half * wide, 14, -half * wide, 14),
                Holy.Light(half < 5 ? 0.8f : 0.2f).Fade(strength * wide), 2.2f);
        for (var i = 0; i < 8; i++)
        {
            // Offsets of an eighth spread the stars evenly over the height, and the remainder
            // starts them again at the bottom.
            var rise = (t * 1.4f + i / 8f) % 1;
            Star(brush, MathF.Sin(i * 2.4f) * 17, 14 - rise * 56, 3.4f * wide * (1 - rise * 0.5f), Holy);
        }
    }

    /// <summary>
    /// Has no fade of its own: callers let a star vanish by shrinking its size. The extra 0.1 keeps
    /// the glow's radius above zero at size 0.
    /// </summary>
    static void Star(Brush brush, float x, float y, float size, SKColor color)
    {
        brush.Radial(x, y, size * 1.6f + 0.1f, size * 1.6f + 0.1f, color.Fade(0.6f));
        brush.Flat(Shape.Polygon(x, y - size, x + size * 0.2f, y - size * 0.2f, x + size, y, x + size * 0.2f, y + size * 0.2f, x, y + size, x - size * 0.2f,
            y + size * 0.2f, x - size, y, x - size * 0.2f, y - size * 0.2f), SKColors.White);
    }

    static void Claw(Brush brush, float t)
    {
        if (t is <= 0 or >= 1) return;
        // Distances of the tip and the tail from the top of the scratch. The tip is down by about
        // t = 0.42; the tail starts at 0.375 and catches up at the end.
        float length = 44 * MathF.Min(1, t * 2.4f), start = 44 * MathF.Max(0, t * 1.6f - 0.6f);
        var claw = Shape.Leaf(new(0, -22 + start), new(0, -22 + length), 2.6f, 1.6f);
        brush.Soft(claw, Shadow.Fade(Fade(t)), 2.6f, 3);
        brush.Flat(claw, Tone.Hex(0x2A1840).Fade(Fade(t)));
        brush.Stroke(claw, Tone.Hex(0xD8A8FF).Fade(Fade(t)), 0.7f);
    }

    static void Healing(Brush brush, float t)
    {
        var fade = MathF.Sin(t * MathF.PI);
        brush.Radial(0, 0, 27, 31, Life.Fade(0.45f * fade));
        for (var i = 0; i < 9; i++)
        {
            // Each mote swells and shrinks once on its way up, so the jump from top back to bottom
            // happens while it is tiny.
            float rise = (t + i / 9f) % 1, x = MathF.Sin(i * 2.2f + rise * 3) * 18, y = 22 - rise * 46, size = 3.2f * MathF.Sin(rise * MathF.PI) + 0.4f;
            // Motes 0, 3 and 6 become crosses made of two bars; the others are leaves.
            if (i % 3 == 0)
            {
                brush.Flat(Shape.Box(x - size * 0.3f, y - size, size * 0.6f, size * 2, 0.3f), Life.Light(0.5f).Fade(fade));
                brush.Flat(Shape.Box(x - size, y - size * 0.3f, size * 2, size * 0.6f, 0.3f), Life.Light(0.5f).Fade(fade));
            }
            else brush.Form(Shape.Leaf(new(x, y), new(x + 4, y - 4), 1.3f), Life.Fade(fade), 0.7f, 0.25f);
        }
    }

    static void Arrow(Brush brush, float t)
    {
        using var _ = brush.Turned(0, 0, 24, 1);
        // Flies in during the first third, then stays at the middle while it fades.
        float at = -46 + 46 * MathF.Min(1, t * 3), fade = Fade(t);
        brush.Soft(Shape.Leaf(new(at - 34, 0), new(at, 0), 1.6f), Amber.Fade(0.8f * fade), 1.2f);
        brush.Stroke(new Vector2(at - 21, 0), new Vector2(at, 0), Wood.Fade(fade), 1.2f);
        brush.Form(Shape.Polygon(at - 1, -2, at + 4.6f, 0, at - 1, 2), Steel.Fade(fade), 0.6f, 0.3f);
        brush.Form(Shape.Polygon(at - 22, 0, at - 26, -2.6f, at - 19, -2.2f, at - 16, 0, at - 19, 2.2f, at - 26, 2.6f), Lacquer.Fade(fade), 0.6f, 0.3f);
    }

    static void Whirl(Brush brush, float t, SKColor color)
    {
        // Squashes the circle to 0.42 of its height, so that it seems to lie flat around the
        // caster's waist.
        using var _ = brush.Turned(0, -16, 0, 1, 0.42f);
        // The clamp keeps the blades alive at both ends, as Crescent skips 0 and 1. At t = 0.9375
        // the product is already 1.03 and would otherwise remove them from the last frame.
        for (var i = 0; i < 3; i++)
            Crescent(brush, Math.Clamp(t * 1.1f, 0.01f, 0.98f), i * 120 + t * 420, 170, 36 - i * 4, i == 1 ? Amber : color, 0);
        Ring(brush, MathF.Min(0.98f, t + 0.01f), 42, 42, Steel, 3);
    }

    static void Guard(Brush brush, float t)
    {
        var show = MathF.Sin(MathF.Min(1, t * 1.1f) * MathF.PI);
        var bell = Shape.Smooth(-21, 3, -21, 3, -20, -26, -10, -46, 0, -50, 10, -46, 20, -26, 21, 3, 21, 3, 0, 8);
        brush.Soft(bell, Gold.Fade(0.34f * show), 2);
        // Holds the bands and marks within the bell. The outline comes after this block so that
        // its full width shows.
        using (brush.Inside(bell))
        {
            for (var i = 0; i < 4; i++)
                brush.Soft(Shape.Oval(0, 2 - i * 14, 23 - i * 2, 5), Amber.Light(0.4f).Fade(0.7f * show), 0.6f, 1);
            for (var i = 0; i < 6; i++)
            {
                // The marks circle the bell, half a turn over the effect. The sine gives the place
                // across, the cosine the depth: 1 in front, -1 behind.
                float turn = (i / 6f + t * 0.5f) % 1, x = MathF.Sin(turn * MathF.Tau) * 19, near = MathF.Cos(turn * MathF.Tau);
                // Marks on the far side are left out. The strength rises from about 0.28 at the
                // rim to 1 in front.
                if (near > -0.2f)
                    brush.Stroke(Shape.Line(x - 2, -16, x + 2, -16, x, -16, x, -9, x - 2, -6), Amber.Light(0.7f).Fade(show * (0.4f + 0.6f * near)), 0.9f);
            }
        }

        brush.Stroke(bell, Amber.Light(0.5f).Fade(0.9f * show), 1);
        brush.Soft(Shape.Line(-12, -40, -16, -26, -16.5f, -10), SKColors.White.Fade(0.8f * show), 0.8f, 2);
    }

    static void FireRing(Brush brush, float t)
    {
        float radius = 8 + 22 * MathF.Sqrt(t), fade = Fade(t);
        brush.Radial(0, 0, radius * 1.4f, radius * 0.6f, Flame.Fade(0.5f * fade));
        for (var i = 0; i < 12; i++)
        {
            // Paints from back to front: 0 to 5 run down the right side from the top, then 11 to 6
            // down the left side to the bottom. Nearer flames thus cover those behind them.
            var order = i < 6 ? i : 17 - i;
            var at = Shape.Polar(-90 + order * 30 * (i < 6 ? 1 : 1), radius);
            PropArt.Flames(brush, at.X, at.Y * 0.4f, 3.4f, 13 * MathF.Sin(MathF.Min(1, t * 1.2f) * MathF.PI) + 1, (t * 2 + i * 0.13f) % 1, Flame.Fade(fade));
        }
    }

    static void Tornado(Brush brush, float t)
    {
        var fade = MathF.Sin(MathF.Min(1, t * 1.05f) * MathF.PI);
        brush.Radial(0, 0, 24, 9, Wind.Fade(0.5f * fade));
        for (var i = 0; i < 9; i++)
        {
            // Nine rings stacked from the ground to 50 above it, widening from 8 to 27. The shift
            // of 0.7 for each ring makes the sway travel up the funnel.
            float up = i / 8f, wide = 8 + 19 * up, y = -up * 50, sway = MathF.Sin(t * 12 + i * 0.7f) * 2.4f;
            using var _ = brush.Turned(sway, y, 0, 1, 0.3f);
            var arc = new List<float>();
            for (var k = 0; k <= 8; k++)
            {
                // Nine points 30 degrees apart cover 240 degrees. The gap that is left makes the
                // spinning visible.
                var at = Shape.Polar(t * 900 + i * 75 + k * 30, wide);
                arc.AddRange([at.X, at.Y]);
            }

            brush.Soft(Shape.Line([.. arc]), Wind.Fade(0.8f * fade), 1, 4.4f);
            brush.Stroke(Shape.Line([.. arc]), SKColors.White.Fade(0.85f * fade), 1.6f);
        }

        for (var i = 0; i < 5; i++)
        {
            // These leaves are painted outside the squashed rings, so their height is multiplied
            // by 0.3 by hand to follow the same slant.
            var at = Shape.Polar(t * 700 + i * 72, 24);
            brush.Form(Shape.Leaf(new(at.X, -10 - i * 8 + at.Y * 0.3f), new(at.X + 4, -12 - i * 8 + at.Y * 0.3f), 1.1f), Leaf.Fade(fade), 0.6f, 0.25f);
        }
    }

    static void Prayer(Brush brush, float t)
    {
        var show = MathF.Sin(MathF.Min(1, t * 1.05f) * MathF.PI);
        brush.Soft(Shape.Polygon(-15, 2, 15, 2, 11, -58, -11, -58), Holy.Fade(0.4f * show), 4);
        // The squash that lays the flower on the ground must end with this block, or the rising
        // stars would be flattened too.
        using (brush.Turned(0, 1, 0, 1, 0.44f))
        {
            brush.Radial(0, 0, 34, 34, Holy.Fade(0.6f * show));
            for (var i = 0; i < 12; i++)
                brush.Form(Shape.Leaf(Shape.Polar(i * 30 + t * 40, 6), Shape.Polar(i * 30 + t * 40, 25 * MathF.Min(1, t * 2)), 3.2f),
                    (i % 2 == 0 ? Holy : Plum.Light(0.4f)).Fade(0.85f * show), 0.7f, 0.4f);
            brush.Stroke(Shape.Oval(0, 0, 29, 29), Holy.Light(0.5f).Fade(show), 1.4f);
        }

        for (var i = 0; i < 7; i++)
        {
            var rise = (t + i / 7f) % 1;
            Star(brush, MathF.Sin(i * 2.6f) * 15, -rise * 52, 2.8f * show * (1 - rise * 0.4f), Holy);
        }
    }

    static void Smoke(Brush brush, float t)
    {
        var fade = Fade(t);
        for (var i = 0; i < 12; i++)
        {
            var way = Shape.Polar(i * 30 + t * 50, 5 + 15 * MathF.Sqrt(t));
            var size = 10 + 8 * t;
            // The puffs gather around the middle of the body, 17 above the feet, and drift up by
            // 10 as they spread.
            brush.Radial(way.X, -17 + way.Y * 1.1f - t * 10, size, size, (i % 3 == 0 ? Shadow : Tone.Hex(0x2E2444)).Fade(0.6f * fade), 0.2f);
        }

        for (var i = 0; i < 5; i++)
            brush.Flat(Shape.Leaf(new(MathF.Sin(i * 2) * 14, -8 - i * 8), new(MathF.Sin(i * 2) * 20, -14 - i * 8 - t * 8), 1), Tone.Hex(0xC9A0F0).Fade(0.8f * fade));
    }

    /// <summary>
    /// Yields hits first, then casts, then the sweep. Sheets are built one at a time as the caller
    /// asks for them.
    /// </summary>
    public static IEnumerable<SheetArt> Sheets()
    {
        // Crystals get a smaller rectangle of their own; the common one reaches up to -64 to hold
        // the lightning and the beam, which begin above -50.
        foreach (var (id, paint) in Hits)
            yield return Once(id, id == 6 ? new(-34, -44, 34, 14) : new(-44, -64, 44, 46), 0, paint);
        // Casts have a delay of 1 for each frame where hits have 0.
        foreach (var (id, paint) in Casts)
            yield return Once(id, id == 22 ? new(-40, -34, 40, 34) : new(-52, -74, 52, 26), 1, paint);

        var sweep = new SheetArt(ArtFolder.Skill, "23", "23") { Scale = 3 };
        // One animation for each view, in the same order as the avatar's sheets. The view is part
        // of the picture's key, as each direction is painted differently.
        foreach (var view in new[] { View.Back, View.Front, View.Left, View.Right })
            sweep.Animation([.. Enumerable.Range(0, Frames).Select(frame =>
                new Cel(0, new Piece(sweep.Picture((view, frame), new(-64, -74, 64, 40), (brush, _) => Sweep(brush, view, (frame + 0.5f) / Frames)))))]);
        yield return sweep;
    }

    /// <summary>
    /// Makes a sheet with a single animation for effects that look the same from every side. The
    /// frame number is enough as a key because each effect has its own sheet.
    /// </summary>
    static SheetArt Once(int id, SKRect reach, int delay, Action<Brush, float> paint)
    {
        var sheet = new SheetArt(ArtFolder.Skill, id.ToString(), id.ToString()) { Scale = 3 };
        sheet.Animation([.. Enumerable.Range(0, Frames).Select(frame =>
            new Cel(delay, new Piece(sheet.Picture(frame, reach, (brush, _) => paint(brush, (frame + 0.5f) / Frames)))))]);
        return sheet;
    }
}
