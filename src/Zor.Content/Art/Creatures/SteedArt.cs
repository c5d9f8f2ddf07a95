/*
 * Paints a mount from the measures and features of its Beast, with the ground at y = 0 and up
 * being negative. Paint sends the right view to Side and the others to Along, which draws front
 * and back with one flag. Both work from far to near, so the order of the calls decides what
 * covers what. Their local functions share the measures worked out at the top, and BeastArt
 * supplies heads, feet and most tails. Saddle serves the side view, while Along has its own Cloth.
 */
using System.Numerics;
using SkiaSharp;

namespace Zor.Content;

/// <summary>
/// Mounts, built to carry somebody. The rider covers the middle: whatever tells the beasts apart shows below, before and behind him.
/// </summary>
static class SteedArt
{
    /// <summary>
    /// Any view that is neither Right nor Front is drawn from behind.
    /// </summary>
    public static void Paint(Brush brush, Beast beast, SKColor cloth, View view, Motion motion)
    {
        if (view == View.Right) Side(brush, beast, cloth, motion);
        else Along(brush, beast, cloth, view == View.Front, motion);
    }

    /// <summary>Body, neck and the near legs are one form, as they are under one skin.</summary>
    static void Side(Brush brush, Beast beast, SKColor cloth, Motion motion)
    {
        // While walking, the absolute value makes the body rise on both halves of the wave and
        // never sink below its rest height. Standing, it only breathes gently up and down.
        float length = beast.Length, body = beast.Body, leg = beast.Leg, bob = motion.Walking ? MathF.Abs(motion.Wave) * body * 0.13f : motion.Wave * body * 0.04f;
        // Height of the trunk's middle line, not of its top. With Leg 10, Body 8 and no bob it is
        // -18; a girth of 1.1 then puts the belly at -9.2.
        var back = -leg - body - bob;
        // How high the shoulders and the rump stand over the back: cats slink, wolves slope, horses are round behind.
        var (withers, croup, girth) = beast switch
        {
            { Tail: Tail.Cat } => (0.2f, -0.04f, 1.16f),
            { Tail: Tail.Bushy } => (0.26f, -0.2f, 1.02f),
            { Tail: Tail.Hair } => (0.1f, 0.14f, 1.24f),
            _ => (0.04f, 0.1f, 1.1f),
        };
        brush.Contact(0, 0, length * 1.45f + 2, body * 0.62f + 1.5f);
        // Phases are half a step apart and crossed with the near pair below: far hind goes with
        // near fore, and far fore with near hind, so diagonal legs move together.
        foreach (var (at, phase) in (ReadOnlySpan<(float, float)>)[(-0.84f, 0.5f), (0.6f, 0)])
        {
            var (path, foot) = Leg(at, phase, far: true);
            brush.Form(path, beast.Coat.Shade(0.28f), 0.9f);
            BeastArt.Foot(brush, beast, foot, body * 0.3f, beast.Coat.Shade(0.28f), along: false);
        }

        BeastArt.TailOf(brush, beast, new(-length - body * 0.3f, back - body * 0.3f), motion, away: false);
        // The humps span -1.26 to -0.34 and 0.16 to 1.08 of the length, which leaves a gap for the
        // rider. The trunk comes later and covers their feet.
        if (beast.Humps)
            foreach (var at in (ReadOnlySpan<float>)[-0.8f, 0.62f])
                brush.Form(Shape.Smooth((at - 0.46f) * length, back, (at - 0.32f) * length, back - body * 1.4f, (at - 0.04f) * length, back - body * 1.95f, (at + 0.22f) * length,
                    back - body * 1.6f, (at + 0.46f) * length, back), beast.Coat.Shade(0.1f), 1.2f);

        var shoulder = new Vector2(length * 0.78f, back - body * 0.2f);
        // Each unit of Neck lifts the head by one and carries it forward by 0.42.
        var head = shoulder + new Vector2(body * 0.62f + beast.Neck * 0.42f, -body * 0.45f - beast.Neck);
        var trunk = Shape.Smooth(-length - body * 0.5f, back - body * 0.05f, -length * 0.74f, back - body * (0.94f + croup), -length * 0.12f, back - body * 0.76f, length * 0.5f, back - body * (0.94f + withers),
            length + body * 0.24f, back - body * 0.56f, length + body * 0.42f, back + body * 0.24f, length * 0.68f, back + body * 0.94f, length * 0.06f, back + body * girth, -length * 0.5f, back + body * 0.8f, -length - body * 0.34f, back + body * 0.56f);
        // The legs come back as paths instead of being painted at once, because they must be
        // joined with the trunk first. The feet are kept for later.
        var ((hind, hindFoot), (fore, foreFoot)) = (Leg(-0.74f, 0, far: false), Leg(0.72f, 0.5f, far: false));
        var neck = Shape.Limb(shoulder - new Vector2(body * 0.1f, 0), body * 0.76f, head + new Vector2(-beast.Head * 0.2f, beast.Head * 0.2f), beast.Head * 0.66f);
        // One joined path gives one outline, with no seams at hip or neck, and lets the markings
        // below run on from the trunk into legs and neck.
        var whole = Shape.Join(trunk, hind, fore, neck);
        brush.Form(whole, beast.Coat, 0.5f);
        using (brush.Inside(whole))
        {
            // Centred a little below the belly line, so only its upper part shows inside the
            // outline and fades upward.
            brush.Soft(Shape.Oval(-length * 0.02f, back + body * (girth + 0.12f), length * 0.62f, body * 0.4f), beast.Belly.Fade(0.85f), body * 0.14f);
            // The muscles of shoulder and thigh.
            var shade = beast.Coat.Shade(0.45f).Fade(0.55f);
            brush.Soft(Shape.Line(-length * 0.44f, back - body * 0.3f, -length * 0.36f, back + body * 0.5f, -length * 0.5f, back + body * 1.2f), shade, 0.7f, 1.1f);
            brush.Soft(Shape.Line(length * 0.4f, back - body * 0.4f, length * 0.42f, back + body * 0.5f, length * 0.52f, back + body * 1.1f), shade, 0.7f, 1.1f);
            // Steps from -1.16 by 0.27 to 1.0, nine stripes in all, from the rump to the chest.
            if (beast.Stripes is { } stripe)
                for (var x = -1.16f; x < 1.1f; x += 0.27f)
                    brush.Flat(Shape.Leaf(new(x * length, back - body * 1.2f), new(x * length + body * 0.2f, back + body * 0.4f), body * 0.1f, body * 0.14f), stripe);
            // Beasts with antlers get a flecked rump. The remainder runs 0, 1, 2, 3 and starts
            // over, which spreads the ten flecks over four heights without any random numbers, so
            // they stay put from frame to frame.
            if (beast.Antlers)
                for (var i = 0; i < 10; i++)
                    brush.Oval(-length * (1.14f - i * 0.09f), back - body * (0.6f - i * 5 % 4 * 0.24f), 0.9f, 0.75f, beast.Belly);
            // Shaggy tufts over the shoulder, laid from front to back so that each overlaps the
            // one before it.
            if (beast.Tail == Tail.Bushy)
                for (var i = 0; i < 7; i++)
                    brush.Form(Shape.Leaf(new(length * (0.9f - i * 0.1f), back - body * 0.9f), new(length * (0.7f - i * 0.1f), back - body * (0.1f - i % 2 * 0.2f)), body * 0.17f), beast.Coat.Light(0.08f * (i % 2)), 0.8f, 0.25f);
        }

        // Outside the Inside block, since the feet reach beyond the joined outline.
        BeastArt.Foot(brush, beast, hindFoot, body * 0.3f, beast.Coat, along: false);
        BeastArt.Foot(brush, beast, foreFoot, body * 0.3f, beast.Coat, along: false);
        Saddle(brush, cloth, 0, back - body * 0.86f, length * 0.5f, body);
        // Dividing by 7 puts the first of the eight locks at the head and the last at the withers.
        // They come after the saddle and before the head, which covers the topmost roots.
        if (beast.Mane is { } mane)
            for (var i = 0; i < 8; i++)
            {
                var at = Vector2.Lerp(head + new Vector2(-beast.Head * 0.5f, -beast.Head * 0.9f), shoulder + new Vector2(-body * 0.62f, -body * 0.66f), i / 7f);
                brush.Form(Shape.Leaf(at, at + new Vector2(-body * 0.7f - motion.Wave * 0.7f, body * 0.66f), body * 0.18f, -0.5f), i % 2 == 0 ? mane : mane.Shade(0.15f), 0.8f, 0.3f);
            }

        BeastArt.HeadOf(brush, beast, head, turn: 1, motion, asleep: false);

        (SKPath Path, Vector2 Foot) Leg(float at, float phase, bool far)
        {
            // The foot swings with the cosine and lifts with the negative sine, so it is in the
            // air just while it moves forward. At three quarters of a turn it is highest and
            // passes under the hip; during the other half it slides back on the ground.
            float turn = (motion.Step + phase) * MathF.Tau, swing = motion.Walking ? MathF.Cos(turn) * leg * 0.44f : 0, raise = motion.Walking ? MathF.Max(0, -MathF.Sin(turn)) * leg * 0.26f : 0, thick = body * 0.28f;
            // A negative at means a hind leg. Far feet stand 0.9 higher, which reads as depth.
            Vector2 hip = new(at * length, back + body * (at < 0 ? 0.1f : 0.3f)), foot = new(at * length + swing + (at < 0 ? -0.8f : 0.6f), -raise - (far ? 0.9f : 0));
            // Both halves of the leg measure 0.47 of leg and body together. For 10 and 8 that
            // makes 16.92 in all, a little more than the 15.8 from a hind hip down to the ankle,
            // so the leg keeps a slight bend. Hind and fore legs pass opposite signs for it.
            var knee = Pose.Joint(hip, foot - new Vector2(0, 1.4f), (leg + body) * 0.47f, (leg + body) * 0.47f, at < 0 ? 1 : -0.5f);
            return (Shape.Join(Shape.Limb(hip, body * (at < 0 ? 0.72f : 0.52f), knee, thick * 1.1f), Shape.Limb(knee, thick * 1.1f, foot - new Vector2(0, 1.2f), thick * 0.8f)), foot);
        }
    }

    static void Along(Brush brush, Beast beast, SKColor cloth, bool front, Motion motion)
    {
        // Half the width of the trunk, and the unit for nearly everything in this view.
        float half = beast.Body * (front ? 1.45f : 1.6f), leg = beast.Leg, bob = motion.Walking ? MathF.Abs(motion.Wave) * 1.1f : motion.Wave * 0.3f;
        brush.Contact(0, 0, half * 1.7f, half * 0.62f);
        // From behind the haunches must come out under the rider's coat.
        var y = -leg * (front ? 1 : 0.9f) - beast.Body * 0.7f - bob;
        // Decides where the head goes and which kind of neck is painted; a Neck of exactly 8 still
        // counts as short.
        var tall = beast.Neck > 8;
        // A long neck would hide the rider, or be hidden by him: it bends to his side.
        var head = tall ? new Vector2(half * (front ? 0.98f : 1.08f), y - half * 0.75f - beast.Neck * 0.82f) : new(0, y - half * (front ? 0.25f : 1.5f) - beast.Neck * (front ? 0.3f : 1));
        // From the front the far legs are the hind ones, set wider apart so that they show past
        // the fore legs; from behind it is the other way round. The phases are crossed with the
        // near pair, as in the side view.
        foreach (var side in (ReadOnlySpan<float>)[-1, 1]) Leg(side * (front ? 0.66f : 0.52f), side > 0 ? 0.5f : 0, far: true);
        // From behind, neck and head are the farthest part and go under the trunk; from the front
        // they wait until the cloth is done. A tail seen from the front peeps out only if it is
        // bushy or a cat's.
        if (!front) Neck();
        else if (beast.Tail is Tail.Bushy or Tail.Cat) BeastArt.TailOf(brush, beast, new(-half * 0.7f, y - half * 0.2f), motion, away: false);

        if (beast.Humps)
            brush.Form(Shape.Smooth(-half * 0.62f, y - half * 0.4f, -half * 0.5f, y - half * 1.25f, 0, y - half * 1.6f, half * 0.5f, y - half * 1.25f, half * 0.62f, y - half * 0.4f), beast.Coat.Shade(0.1f), 1.2f);
        // The back outline has a notch at the bottom middle, 0.6 against 0.86 on both sides, where
        // the haunches part.
        var trunk = front
            ? Shape.Smooth(0, y - half * 0.95f, half * 0.72f, y - half * 0.7f, half, y - half * 0.05f, half * 0.8f, y + half * 0.62f, 0, y + half * 0.86f, -half * 0.8f, y + half * 0.62f, -half, y - half * 0.05f, -half * 0.72f, y - half * 0.7f)
            : Shape.Smooth(0, y - half * 0.92f, half * 0.66f, y - half * 0.8f, half * 1.05f, y - half * 0.12f, half * 0.98f, y + half * 0.5f, half * 0.4f, y + half * 0.86f, 0, y + half * 0.6f,
                -half * 0.4f, y + half * 0.86f, -half * 0.98f, y + half * 0.5f, -half * 1.05f, y - half * 0.12f, -half * 0.66f, y - half * 0.8f);
        brush.Form(trunk, beast.Coat, 1.2f);
        using (brush.Inside(trunk)) Coat();
        foreach (var side in (ReadOnlySpan<float>)[-1, 1]) Leg(side * (front ? 0.52f : 0.66f), side > 0 ? 0 : 0.5f, far: false);
        if (front)
        {
            Cloth();
            Neck();
        }
        else
        {
            // Two round haunches, and the tail that hangs between them.
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            {
                // Multiplying x by side mirrors the shape. The haunches cover the tops of the near
                // legs and also the markings on the trunk, so Coat is painted again within each;
                // it uses the same coordinates, so the markings line up.
                var haunch = Shape.Smooth(side * half * 0.06f, y - half * 0.5f, side * half * 0.66f, y - half * 0.72f, side * half * 1.06f, y - half * 0.1f, side * half * 1.02f, y + half * 0.46f, side * half * 0.62f, y + half * 0.94f, side * half * 0.14f, y + half * 0.6f);
                brush.Form(haunch, beast.Coat, 1.2f);
                using (brush.Inside(haunch)) Coat();
            }

            // The tail comes after the cloth and lies over it.
            Cloth();
            Hang();
        }

        void Neck()
        {
            if (tall)
            {
                // A long neck starts beside the middle and bows outward by 0.16 of the half width
                // on its way to the head.
                var root = new Vector2(front ? half * 0.12f : half * 0.5f, y - half * 0.42f);
                brush.Form(Shape.Ribbon([root, Vector2.Lerp(root, head, 0.55f) + new Vector2(half * 0.16f, 0), head + new Vector2(0, beast.Head * 0.3f)], t => beast.Body * (0.78f - t * 0.26f)), beast.Coat, 1.1f);
                if (beast.Mane is { } hair)
                    for (var i = 0; i < 6; i++)
                    {
                        var at = Vector2.Lerp(head + new Vector2(0, -beast.Head * 0.9f), root, i / 5f);
                        brush.Form(Shape.Leaf(at, at + new Vector2((front ? -0.55f : 0.3f) * beast.Body + motion.Wave * 0.5f, beast.Body), beast.Body * 0.19f), hair.Shade(i % 2 * 0.14f), 0.8f, 0.3f);
                    }
            }
            else if (front && beast.Mane is { } ruff)
                for (var i = 0; i < 9; i++)
                    brush.Form(Shape.Leaf(head, head + Shape.Polar(10 + i * 20, beast.Head * 1.9f), beast.Head * 0.3f), ruff.Shade(i % 2 * 0.15f), 0.9f, 0.35f);

            // The copy changes the head size for this one call: a short-necked head grows by a
            // fifth from the front, where it is nearest.
            BeastArt.HeadOf(brush, beast with { Head = beast.Head * (tall ? 0.95f : front ? 1.2f : 1.05f) }, head, turn: 0, motion, asleep: false, away: !front);
        }

        // Must run inside an Inside block, because the stripes begin at 1.15 of the half width,
        // beyond the outline.
        void Coat()
        {
            if (front) brush.Soft(Shape.Oval(0, y + half * 0.5f, half * 0.5f, half * 0.5f), beast.Belly.Fade(0.85f), half * 0.14f);
            else if (beast.Antlers) brush.Soft(Shape.Oval(0, y + half * 0.1f, half * 0.42f, half * 0.55f), beast.Belly, half * 0.1f);
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            {
                if (beast.Stripes is { } stripe)
                    for (var i = 0; i < 4; i++)
                        brush.Flat(Shape.Leaf(new(side * half * 1.15f, y - half * (0.5f - i * 0.34f)), new(side * half * 0.36f, y - half * (0.42f - i * 0.34f)), half * 0.075f), stripe);
                if (beast.Antlers)
                    foreach (var (x, down) in (ReadOnlySpan<(float, float)>)[(0.62f, -0.2f), (0.8f, 0.12f), (0.56f, 0.3f), (0.86f, -0.34f)])
                        brush.Oval(side * half * x, y + half * down, 0.9f, 0.8f, beast.Belly);
            }
        }

        // The saddle cloth hangs down on both sides, with a girth in front and a crupper behind.
        void Cloth()
        {
            // Height of the cloth's lower corner, a little deeper in front than behind.
            var hang = y + half * (front ? 0.12f : -0.06f);
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            {
                brush.Form(Shape.Smooth(side * half * 0.42f, y - half, side * half * 0.86f, y - half * 0.82f, side * half * 1.14f, y - half * 0.2f, side * half * 1.1f, hang, side * half * 0.8f, hang + 1,
                    side * half * 0.66f, y - half * 0.5f), cloth, 1, 0.4f);
                brush.Stroke(Shape.Line(side * half * 1.12f, hang - 0.4f, side * half * 0.8f, hang + 0.4f, side * half * 0.66f, y - half * 0.5f), Palette.Gold, 0.9f);
            }

            if (front)
            {
                brush.Stroke(Shape.Line(-half * 0.86f, y - half * 0.1f, 0, y + half * 0.3f, half * 0.86f, y - half * 0.1f), cloth.Shade(0.25f), 1.5f);
                // The outer studs sit 0.14 higher than the middle one, which keeps them close to
                // the strap as it rises to both sides.
                for (var i = -1; i <= 1; i++) brush.Form(Shape.Oval(i * half * 0.4f, y + half * (0.26f - MathF.Abs(i) * 0.14f), 1.2f, 1.3f), Palette.Gold, 1.2f, 0.3f);
            }
        }

        // It hangs far enough down to show under the rider's coat.
        void Hang()
        {
            var root = new Vector2(0, y - half * 0.2f);
            // A short tail does not reach the ground, so the strands below are no use for it.
            if (beast.Tail == Tail.Short)
            {
                BeastArt.TailOf(brush, beast, new(0, y + half * 0.08f), motion, away: true);
                return;
            }

            // The last value is the height at which the tail ends. It is measured from the ground
            // and not from the body, so tall beasts get longer tails.
            var (strands, thick, low) = beast.Tail switch { Tail.Hair => (6, 1.5f, -3f), Tail.Bushy => (1, 4.4f, -6f), _ => (1, 1.7f, -6f) };
            // A hair tail takes the colour of the mane, or of the coat if there is no mane.
            var color = beast.Tail == Tail.Hair ? beast.Mane ?? beast.Coat : beast.Coat.Light(0.08f);
            for (var i = 0; i < strands; i++)
            {
                // Centres the strands: six run from -2.25 to 2.25, and a single one gets 0.
                var spread = (i - (strands - 1) / 2f) * 0.9f;
                // The tip sways twice as far as the middle, like something hanging. A single tail
                // also ends 3 to the side, so that it curves.
                Vector2 middle = new(spread * 1.2f + motion.Wave * 1.2f, y + half * 0.75f), tip = new(spread * 0.6f + motion.Wave * 2.4f + (strands == 1 ? 3 : 0), low - MathF.Abs(spread));
                // A bushy tail starts at 0.35 of its thickness, swells to 1.15 a little past the
                // middle and ends near 0.7; the others taper evenly to half.
                brush.Form(Shape.Ribbon([root, new(spread * 0.9f, y + half * 0.2f), middle, tip], t => thick * (beast.Tail == Tail.Bushy ? 0.35f + 0.8f * MathF.Sin(t * 2.7f) : 1 - t * 0.5f)), color.Shade(i % 3 * 0.09f), 0.9f, 0.35f);
                if (beast.Stripes is { } stripe)
                    for (var ring = 1; ring < 4; ring++) brush.Form(Shape.Oval(Vector2.Lerp(middle, tip, ring / 3.4f).X, Vector2.Lerp(middle, tip, ring / 3.4f).Y, thick * 0.85f, 0.7f), stripe, 0.3f, 0.1f);
            }
        }

        void Leg(float at, float phase, bool far)
        {
            // The step shows only as a lift, since forward and back cannot be seen from here. The
            // foot is up for half of each turn.
            float turn = (motion.Step + phase) * MathF.Tau, raise = motion.Walking ? MathF.Max(0, MathF.Sin(turn)) * leg * 0.28f : 0, thick = beast.Body * (beast.Hooves ? 0.3f : 0.38f);
            var coat = far ? beast.Coat.Shade(0.32f) : beast.Coat;
            var foot = new Vector2(at * half, (far ? -2.4f : 0) - raise);
            // Pushes the knee half a pixel outward on either side, so the legs do not look like
            // posts.
            Vector2 hip = new(at * half, y + half * 0.3f), knee = Vector2.Lerp(hip, foot, 0.5f) + new Vector2(MathF.Sign(at) * 0.5f, 0);
            brush.Form(Shape.Join(Shape.Limb(hip, thick * 1.8f, knee, thick), Shape.Limb(knee, thick, foot - new Vector2(0, 1.6f), thick * 0.86f)), coat, 1);
            if (beast.Stripes is { } stripe && !far)
                for (var i = 0; i < 3; i++)
                    brush.Flat(Shape.Leaf(new(hip.X + MathF.Sign(at) * thick * 1.75f, hip.Y + i * 3), new(hip.X - MathF.Sign(at) * thick * 0.3f, hip.Y + i * 3 + 0.6f), 0.62f), stripe);
            BeastArt.Foot(brush, beast, foot, thick, coat, along: true);
        }
    }

    /// <summary>
    /// The top is the line where the cloth begins. The wooden seat is painted last to cover that
    /// edge, and its ends rise about 1.7 above its middle to hold the rider.
    /// </summary>
    static void Saddle(Brush brush, SKColor cloth, float x, float top, float half, float body)
    {
        brush.Form(Shape.Smooth(x - half, top - 0.4f, x + half, top - 0.4f, x + half * 1.04f, top + body * 1.1f, x + half * 0.9f, top + body * 1.3f, x - half * 0.9f,
            top + body * 1.3f, x - half * 1.04f, top + body * 1.1f), cloth, 0.9f);
        brush.Stroke(Shape.Line(x - half * 0.9f, top + body * 1.1f, x, top + body * 1.2f, x + half * 0.9f, top + body * 1.1f), Palette.Gold, 0.9f);
        brush.Form(Shape.Smooth(x - half * 0.92f, top - 2.2f, x, top - 0.6f, x + half * 0.92f, top - 2.4f, x + half * 0.8f, top + 1.8f, x - half * 0.8f, top + 1.8f),
            Palette.DarkWood, 1, 0.35f);
    }
}
