/*
 * Draws a long dragon around a spine of points that Paint works out afresh for each call from the
 * dragon's measures and the motion. The local functions Half, Along and Up read that spine, so it
 * must be filled before the first leg, leaf or scale is painted. Layers go from back to front: far
 * legs, tail, back mane, trunk, near legs, head. Head works in a turned and scaled frame of its
 * own, and Asleep calls Paint inside a squashed frame.
 */
using System.Numerics;
using SkiaSharp;

namespace Zor.Content;

/// <summary>The build of a dragon that swims through the air, in base pixels.</summary>
sealed record Dragon(float Length, float Body, SKColor Coat, SKColor Belly, SKColor Mane, SKColor Glow)
{
    /// <summary>
    /// Colours the claws as well as the horns; Leg lightens it for the toes.
    /// </summary>
    public SKColor Horn { get; init; } = Palette.Gold;

    /// <summary>The old ones carry a pearl under their chin.</summary>
    public bool Pearl { get; init; }
}

/// <summary>Paints long dragons without wings, looking right: waves run through them from the head to the tail.</summary>
static class DragonArt
{
    /// <summary>
    /// Index 0 is the tip of the tail and index 29 the head. Positions along the body are either
    /// such an index or a share t = index / 29.
    /// </summary>
    const int Joints = 30;

    public static void Paint(Brush brush, Dragon dragon, Motion motion)
    {
        // The lunge is weighted with t * t further down, so the head moves by all of it, the
        // middle by a quarter, and the tip of the tail stays where it is.
        float length = dragon.Length, body = dragon.Body, lunge = motion.Lunge * body * 1.1f;
        brush.Contact(0, 0, length * 0.9f, body * 0.9f, 0.3f);
        brush.Radial(0, -body * 2.6f, length * 1.25f, body * 3.6f, dragon.Glow.Fade(0.3f + 0.07f * motion.Wave));
        var spine = new Vector2[Joints];
        for (var i = 0; i < Joints; i++)
        {
            // The tail swings widest; toward the head the waves calm down and the neck rises.
            float t = i / (Joints - 1f), neck = MathF.Max(0, (t - 0.7f) / 0.3f);
            // Runs from x = -length at the tail to 0.72 * length at the head, before the lunge.
            // The swing shrinks from 1.15 to 0.8 bodies, and neck is zero up to t = 0.7, then
            // lifts the head by up to 1.9 bodies. A whole Step turns the sine once, so the pose
            // repeats without a jump.
            spine[i] = new(-length + t * length * 1.72f + lunge * t * t,
                -body * 2.3f - body * (1.15f - 0.35f * t) * MathF.Sin(t * 9.2f - motion.Step * MathF.Tau) - body * 1.9f * neck * neck);
        }

        // Painted before the trunk, which then covers the hips.
        Leg(0.36f, far: true);
        Leg(0.72f, far: true);
        Tail();
        // The leaves leave out the thin end of the tail and the joints under the head. They start
        // inside the body, so the trunk painted afterwards hides their roots.
        for (var i = 3; i < Joints - 2; i++)
        {
            var up = Up(i);
            brush.Form(Shape.Leaf(spine[i] + up * Half(i) * 0.6f, spine[i] + up * (Half(i) + body * 0.5f) - Along(i) * body * 0.35f, body * 0.13f),
                i % 2 == 0 ? dragon.Mane : dragon.Mane.Light(0.25f), 0.8f, 0.25f);
        }

        // The ribbon asks for its width by a share from 0 to 1, while Half wants a joint index,
        // hence the factor.
        var trunk = Shape.Ribbon(spine, t => Half(t * (Joints - 1)));
        brush.Form(trunk, dragon.Coat, 1.1f);
        using (brush.Inside(trunk))
        {
            for (var i = 1; i < Joints; i++)
            {
                // Scales on the back, broad plates along the belly.
                Vector2 up = Up(i), along = Along(i), below = spine[i] - up * Half(i);
                // The rows sit at 0.75, 0.33 and -0.09 of the half width, and the middle one is
                // shifted along the body so that the scales interlock.
                for (var row = 0; row < 3; row++)
                    brush.Stroke(Arc(spine[i] + up * Half(i) * (0.75f - row * 0.42f) + along * (row % 2 * body * 0.1f), along, up, body * 0.2f), dragon.Coat.Shade(0.4f).Fade(0.75f), 0.45f);
                // The plate is centred on the lower edge of the trunk, so its outer part would
                // stick out if it were painted outside the Inside block.
                brush.Flat(Shape.Limb(below - along * body * 0.2f, Half(i) * 0.5f, below + along * body * 0.2f, Half(i) * 0.5f), dragon.Belly);
                brush.Stroke(below, below + up * Half(i) * 0.52f, dragon.Belly.Shade(0.35f), 0.5f);
            }
        }

        Leg(0.33f, far: false);
        Leg(0.69f, far: false);
        Head(brush, dragon, spine[^1] + Along(Joints - 1) * body * 0.5f, motion);

        // Distance from the spine to the edge of the body. The sine runs from 0.03 to 0.65 of pi,
        // so it stays positive, as the fractional power needs. It peaks near joint 22 with 0.72
        // bodies and falls to about 0.17 at the tail.
        float Half(float joint) => body * (0.1f + 0.62f * MathF.Pow(MathF.Sin(MathF.PI * (0.03f + 0.62f * joint / (Joints - 1f))), 0.9f));

        // Direction toward the head, taken from both neighbours; at the two ends the clamped index
        // leaves only one.
        Vector2 Along(int i) => Vector2.Normalize(spine[Math.Min(Joints - 1, i + 1)] - spine[Math.Max(0, i - 1)]);

        // A quarter turn of Along: (1, 0) becomes (0, -1), which is upward because y grows
        // downward.
        Vector2 Up(int i) => new(Along(i).Y, -Along(i).X);

        void Tail()
        {
            for (var i = -2; i <= 2; i++)
                brush.Form(Shape.Leaf(spine[1], spine[0] + Shape.Polar(180 + i * 26 + motion.Wave * 9, body * (1.5f - 0.2f * Math.Abs(i))), body * 0.2f, i * 0.4f),
                    i % 2 == 0 ? dragon.Mane : dragon.Mane.Light(0.3f), 0.9f, 0.3f);
        }

        void Leg(float at, bool far)
        {
            // Truncation picks the joint: 0.36 gives 10 and 0.33 gives 9, but 0.72 and 0.69 both
            // give 20, so the front pair shares one hip.
            var i = (int)(at * (Joints - 1));
            // In a strike the front legs reach out with the lunge. Otherwise the legs paddle, and
            // at * 7 keeps them out of step.
            var swing = motion.Striking && at > 0.5f ? motion.Lunge * 0.9f : 0.25f * MathF.Sin(motion.Step * MathF.Tau + at * 7);
            // With no swing the claw hangs 1.3 bodies straight below the hip. A positive swing
            // pushes the knee back and the claw forward and up.
            Vector2 hip = spine[i] - Up(i) * Half(i) * 0.55f, knee = hip + new Vector2(-0.55f - swing * 0.3f, 0.75f) * body, claw = knee + new Vector2(0.55f + swing, 0.55f - swing * 0.4f) * body;
            var coat = far ? dragon.Coat.Shade(0.3f) : dragon.Coat.Light(0.05f);
            for (var toe = -1; toe <= 1; toe++)
                brush.Form(Shape.Leaf(claw, claw + Shape.Polar(28 + toe * 34, body * 0.5f), body * 0.08f), dragon.Horn.Light(0.3f), 0.8f, 0.25f);
            brush.Form(Shape.Join(Shape.Limb(hip, body * 0.34f, knee, body * 0.2f), Shape.Limb(knee, body * 0.2f, claw, body * 0.16f)), coat, 1, 0.35f);
            brush.Form(Shape.Leaf(knee, knee + new Vector2(-0.7f, -0.25f) * body, body * 0.14f), dragon.Mane, 0.8f, 0.25f);
        }
    }

    /// <summary>
    /// Three points that bulge against along, toward the tail, as overlapping scales do.
    /// </summary>
    static SKPath Arc(Vector2 at, Vector2 along, Vector2 up, float r)
    {
        Vector2 a = at + up * r, b = at - along * r, c = at - up * r;
        return Shape.Line(a.X, a.Y, b.X, b.Y, c.X, c.Y);
    }

    static void Head(Brush brush, Dragon dragon, Vector2 at, Motion motion)
    {
        var size = dragon.Body * 1.02f;
        // From here one unit is about one body, and the tilt goes from 8 at rest to -2 at a full
        // lunge.
        using var _ = brush.Turned(at.X, at.Y, 8 - motion.Lunge * 10, size);
        // Undoes the scale, so that outlines keep a width of 0.4 base pixels on dragons of every
        // size.
        var line = 0.4f / size;
        // Added to the y of the jaw, its beard and the back of the mouth, so they drop together. A
        // negative lunge leaves a striking jaw at 0.2.
        var open = motion.Striking ? 0.2f + 0.25f * MathF.Max(0, motion.Lunge) : 0.07f;
        // A mane of flames streams back from the cheeks.
        for (var i = 0; i < 7; i++)
        {
            var angle = 118 + i * 21;
            var tip = Shape.Polar(angle, 1.9f - 0.12f * MathF.Abs(i - 3)) + new Vector2(-0.2f, 0.09f * MathF.Sin((motion.Step + i * 0.17f) * MathF.Tau));
            brush.Form(Shape.Leaf(Shape.Polar(angle, 0.4f), tip, 0.2f, (i - 3) * 0.05f), i % 2 == 0 ? dragon.Mane : dragon.Mane.Light(0.3f), 0.8f, line);
        }

        foreach (var far in (ReadOnlySpan<bool>)[true, false])
        {
            var shift = far ? 0.26f : 0f;
            var horn = far ? dragon.Horn.Shade(0.2f) : dragon.Horn;
            brush.Form(Shape.Ribbon([new(-0.15f + shift, -0.55f), new(-0.6f + shift, -1.25f), new(-1.3f + shift, -1.7f)], t => 0.13f * (1.1f - t)), horn, 1, line);
            brush.Form(Shape.Ribbon([new(-0.62f + shift, -1.2f), new(-0.6f + shift, -1.6f), new(-0.78f + shift, -1.95f)], t => 0.09f * (1.1f - t)), horn, 1, line);
        }

        brush.Form(Shape.Smooth(0, 0.3f, 0.8f, 0.34f + open, 1.7f, 0.3f + open, 1.78f, 0.46f + open, 0.9f, 0.68f + open, 0, 0.7f), dragon.Belly.Shade(0.08f), 0.9f, line);
        if (motion.Striking)
        {
            brush.Flat(Shape.Polygon(0.3f, 0.3f, 1.6f, 0.22f, 1.55f, 0.36f + open, 0.4f, 0.5f), Tone.Hex(0x8C2C34));
            brush.Radial(2.1f, 0.4f, 0.9f, 0.6f, dragon.Glow.Light(0.4f).Fade(0.8f * MathF.Max(0, motion.Lunge)));
        }

        // Painted before the skull, whose lower edge then hides the roots of the teeth.
        for (var i = 0; i < 4; i++)
            brush.Flat(Shape.Polygon(0.7f + i * 0.27f, 0.22f, 0.86f + i * 0.27f, 0.22f, 0.78f + i * 0.27f, 0.42f), SKColors.White);
        var skull = Shape.Smooth(-0.75f, 0.1f, -0.6f, -0.55f, 0, -0.78f, 0.55f, -0.52f, 0.95f, -0.2f, 1.5f, -0.34f, 1.95f, -0.14f, 1.9f, 0.2f, 1.1f, 0.3f, 0.2f, 0.42f, -0.45f, 0.6f);
        brush.Form(skull, dragon.Coat.Light(0.07f), 1, line);
        using (brush.Inside(skull)) brush.Soft(Shape.Oval(1, 0.34f, 1.1f, 0.16f), dragon.Belly.Fade(0.8f), 0.07f);
        brush.Flat(Shape.Oval(1.68f, -0.12f, 0.1f, 0.07f), dragon.Coat.Ink());
        brush.Form(Shape.Leaf(new(0.72f, -0.42f), new(-0.35f, -0.66f), 0.16f), dragon.Mane, 0.9f, line);
        brush.Flat(Shape.Oval(0.3f, -0.2f, 0.24f, motion.Striking ? 0.14f : 0.19f), Palette.Ink);
        brush.Flat(Shape.Oval(0.33f, -0.19f, 0.17f, 0.14f), Palette.Amber.Light(0.2f));
        brush.Flat(Shape.Oval(0.36f, -0.18f, 0.06f, 0.13f), Palette.Ink);
        brush.Dot(0.26f, -0.26f, 0.05f, SKColors.White);
        foreach (var fall in (ReadOnlySpan<float>)[0.5f, -0.3f])
            brush.Stroke(Shape.Line(1.6f, 0.06f, 2.2f, fall * 0.4f + 0.1f, 2.5f, fall + 0.12f * motion.Wave, 2.2f, fall * 1.8f + 0.3f + 0.2f * motion.Wave), dragon.Mane.Light(0.35f), 0.09f);
        for (var i = 0; i < 3; i++)
            brush.Form(Shape.Leaf(new(0.3f + i * 0.3f, 0.6f + open), new(0.05f + i * 0.3f, 1.25f + open - i * 0.12f), 0.08f), dragon.Mane.Light(0.2f), 0.7f, line);
        // Only the pearl may follow here: whatever is added below is skipped for dragons without
        // one.
        if (!dragon.Pearl) return;
        brush.Radial(1.5f, 1.35f, 0.9f, 0.9f, dragon.Glow.Light(0.5f).Fade(0.7f));
        brush.Form(Shape.Oval(1.5f, 1.35f, 0.3f, 0.3f), Tone.Hex(0xF6FAFF), 1.2f, line);
    }

    /// <summary>It has come down to the ground and rolled up.</summary>
    public static void Asleep(Brush brush, Dragon dragon)
    {
        // The spine floats around 2.3 bodies above the ground. Squashed to 0.62 and moved down by
        // 1.5 bodies, it ends up almost at ground level.
        using var _ = brush.Turned(0, dragon.Body * 1.5f, 0, 0.92f, 0.62f);
        Paint(brush, dragon with { Glow = dragon.Glow.Fade(0.3f), Pearl = false }, new(Act.Stand, 0.3f));
    }
}
