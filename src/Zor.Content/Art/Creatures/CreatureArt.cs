/*
 * Draws animals, monsters and a rider's wings as stacked vector shapes on a Brush, with the pose
 * worked out from Motion or a step value at every call. The class holds no state, so a pose
 * depends on the arguments alone. Calls run from back to front: later shapes cover earlier ones,
 * and moving a line changes what hides what. Creatures mark the ground first, then open a Turned
 * scope that shifts or scales what follows until the method returns. Negative y is up. Several
 * methods leave the face until last, so that an early return can skip it in a back view.
 */
using System.Numerics;
using SkiaSharp;

namespace Zor.Content;

/// <summary>Creatures with a build of their own. All stand with their feet at the origin; away means seen from behind.</summary>
static class CreatureArt
{
    /// <summary>
    /// The eye bumps belong to both views, but belly, pupils, mouth and tongue come after the away
    /// check. Only the ground contact lies outside the hop and squash, so it stays at the origin
    /// while the body leaves it.
    /// </summary>
    public static void Toad(Brush brush, SKColor skin, bool away, Motion motion)
    {
        // Only the positive half of Wave lifts the toad, so it rests on the ground for the other
        // half. At Wave 1 while walking, hop is 7 and squash 0.88; at Wave -1, hop is 0 and squash
        // 1.12. Standing still, it merely breathes by 0.025.
        float hop = motion.Walking ? MathF.Max(0, motion.Wave) * 7 : 0, squash = 1 + (motion.Walking ? -0.12f * motion.Wave : 0.025f * motion.Wave);
        brush.Contact(0, 0, 15 - hop * 0.5f, 5);
        // Width gets the inverse of the height factor, which keeps the drawn area constant: at
        // squash 0.88 the body is about 1.14 times as wide. The discard variable holds the scope
        // open to the end of the method, the early return included.
        using var _ = brush.Turned(motion.Lunge * 5, -hop, 0, 1 / squash, squash);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            brush.Form(Shape.Smooth(side * 7, -7, side * 14, -8, side * 15, -2, side * 9, 0, side * 5, -2), skin.Shade(0.12f), 1.1f);
            brush.Form(Shape.Oval(side * 10, -0.6f, 4, 1.5f), skin.Shade(0.2f), 0.9f, 0.35f);
        }

        brush.Form(Shape.Smooth(-12, -6, -10.5f, -14, -5, -17.5f, 0, -17, 5, -17.5f, 10.5f, -14, 12, -6, 7, -1, 0, 0, -7, -1), skin, 1.2f);
        foreach (var (x, y, r) in (ReadOnlySpan<(float, float, float)>)[(-7, -12, 1.3f), (7.5f, -9, 1.5f), (-9.5f, -7, 1.1f), (3, -15, 1), (-2, -16, 0.9f), (9, -13, 0.9f)])
            brush.Form(Shape.Oval(x, y, r, r * 0.8f), skin.Light(0.35f), 1, 0.25f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            brush.Form(Shape.Oval(side * 6, -17.5f, 3.6f, 3.4f), skin.Light(0.1f), 1.1f);
        if (away) return;
        brush.Soft(Shape.Oval(0, -4, 8, 3.6f), Palette.Paper.Fade(0.8f), 0.9f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            brush.Flat(Shape.Oval(side * 6, -17.4f, 2.3f, 2.2f), Palette.Amber);
            brush.Flat(Shape.Oval(side * 6, -17.4f, 0.8f, 1.9f), Palette.Ink);
            brush.Dot(side * 6 - 0.8f, -18.3f, 0.6f, SKColors.White);
        }

        brush.Stroke(Shape.Line(-8.5f, -10, 0, -7.5f, 8.5f, -10), skin.Ink(), 0.8f);
        // The tongue needs a forward lunge as well as a strike, so it stays hidden when Lunge is
        // zero or negative. Its tip reaches x 10 at Lunge 0.5 and x 13 at Lunge 1, and the ribbon
        // widens from 1.3 to 2.3 towards it.
        if (motion.Striking && motion.Lunge > 0)
            brush.Form(Shape.Ribbon([new(0, -8), new(4, -4), new(7 + motion.Lunge * 6, -3)], t => 1.3f + t), Palette.Rose, 1, 0.35f);
    }

    /// <summary>Bats and birds: a body between two beating wings.</summary>
    public static void Winged(Brush brush, float size, SKColor coat, SKColor wing, SKColor eyes, bool bat, View view, Motion motion, SKColor? spark = null)
    {
        var away = view == View.Back;
        // One unit of Step is a full wing beat. The body rides up and down with it: for size 20
        // the height runs between 27.6 and 32.4.
        float beat = MathF.Sin(motion.Step * MathF.Tau), height = size * 1.5f + beat * size * 0.12f;
        brush.Contact(0, 0, size * 0.9f, size * 0.3f, 0.3f);
        if (spark is { } light) brush.Radial(0, -height, size * 2.3f, size * 1.7f, light.Fade(0.3f));
        // From here on coordinates are in units of size, so a tip at 1.85 lies 1.85 sizes from the
        // middle. In the right view a lunge moves the body sideways; in the other views it moves
        // it down the picture.
        using var _ = brush.Turned(view == View.Right ? motion.Lunge * size * 0.4f : 0, -height + (view == View.Right ? 0 : motion.Lunge * size * 0.4f), 0, size);
        // Outline widths are divided by size because the scope multiplies them again, which leaves
        // them at 0.4 for a creature of any size. Size must not be zero. As a factor of 0 or 1,
        // turn switches the sideways offsets of head, tail and beak on in the right view only.
        float line = 0.4f / size, turn = view == View.Right ? 1 : 0;
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            // Lift is negative, thus upward, when beat is positive, so the wings are raised while
            // the body is at its highest. In the right view the wing on the positive side is
            // shortened to 70 percent to look farther away.
            float lift = -0.75f * beat, far = turn > 0 && side > 0 ? 0.7f : 1;
            Vector2 root = new(side * 0.3f, -0.15f), elbow = new(side * 0.95f * far, -0.55f + lift * 0.6f), tip = new(side * 1.85f * far, -0.15f + lift);
            if (bat)
                brush.Form(Shape.Smooth(root.X, root.Y, root.X, root.Y, elbow.X, elbow.Y, tip.X, tip.Y, tip.X, tip.Y, side * 1.4f * far, 0.2f + lift * 0.6f,
                    side * 1.2f * far, 0.05f + lift * 0.5f, side * 0.85f * far, 0.42f + lift * 0.25f, side * 0.65f, 0.22f, side * 0.3f, 0.42f), wing, 0.9f, line);
            else
                for (var feather = 5; feather >= 0; feather--)
                {
                    // Feathers run from the wing tip (t 1) inwards to the body (t 0), so inner
                    // ones overlap outer ones.
                    var t = feather / 5f;
                    // The start point reaches the elbow early and is held there: feathers 4 and 5
                    // give 1.12 and 1.4, both cut to 1, so they fan out from the same joint.
                    var from = Vector2.Lerp(root, elbow, MathF.Min(1, t * 1.4f));
                    // The innermost feather ends at a fixed point beside the body and the
                    // outermost follows the tip, so the beat shows more the farther out a feather
                    // sits.
                    var to = Vector2.Lerp(new(side * 0.5f, 0.6f), tip + new Vector2(side * 0.2f, 0.1f), t);
                    brush.Form(Shape.Leaf(from, to, 0.17f, side * -0.06f), feather % 2 == 0 ? wing : wing.Light(0.2f), 0.8f, line);
                }

            // The arm goes over membrane or feathers and stops 70 percent of the way from elbow to
            // tip, leaving the end of the wing free.
            brush.Form(Shape.Join(Shape.Limb(root, 0.17f, elbow, 0.1f), Shape.Limb(elbow, 0.1f, Vector2.Lerp(elbow, tip, 0.7f), 0.05f)), coat, 0.9f, line);
            // The zigzag runs out to the tip and back through the same points. A closed outline
            // therefore adds no straight edge from tip to elbow.
            if (spark is { } bolt)
                brush.Stroke(Shape.Polygon(elbow.X, elbow.Y, side * 1.2f, elbow.Y + 0.18f, side * 1.1f, elbow.Y + 0.02f, tip.X * 0.95f, tip.Y + 0.12f, side * 1.1f,
                    elbow.Y + 0.02f, side * 1.2f, elbow.Y + 0.18f), bolt.Light(0.6f), 0.05f);
        }

        if (!bat)
            for (var i = -1; i <= 1; i++)
                brush.Form(Shape.Leaf(new(-turn * 0.2f, 0.4f), new(i * 0.32f - turn * 0.9f, 1.25f - turn * 0.25f), 0.15f), i == 0 ? coat : wing, 0.8f, line);
        // The body follows the wings and tail to hide where they are rooted; ears or crest are
        // covered by the head in the same way.
        brush.Form(Shape.Smooth(-0.42f, -0.2f, 0, -0.5f, 0.42f, -0.2f, 0.36f, 0.45f, 0, 0.72f, -0.36f, 0.45f), coat, 1.1f, line);
        var head = new Vector2(turn * 0.32f, -0.55f);
        if (bat)
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                brush.Form(Shape.Polygon(head.X + side * 0.06f, head.Y - 0.25f, head.X + side * 0.42f, head.Y - 0.82f, head.X + side * 0.42f, head.Y - 0.05f),
                    coat.Shade(0.1f), 0.9f, line);
        else
            for (var i = 0; i < 3; i++)
                brush.Form(Shape.Leaf(head + new Vector2(-0.05f, -0.25f), head + new Vector2(-0.3f + i * 0.1f - turn * 0.25f, -0.8f + i * 0.1f), 0.07f), spark ?? wing, 0.8f, line);
        brush.Form(Shape.Oval(head.X, head.Y, 0.4f, 0.38f), coat.Light(0.06f), 1.1f, line);
        if (away) return;
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            var x = head.X + side * 0.17f + turn * 0.1f;
            // The dark rim is taller than the coloured eye at rest, 0.12 against 0.09, but shorter
            // during a strike at 0.08, so that only its sides still show and the eye seems to
            // narrow.
            brush.Flat(Shape.Oval(x, head.Y - 0.02f, 0.1f, motion.Striking ? 0.08f : 0.12f), Palette.Ink);
            brush.Flat(Shape.Oval(x, head.Y - 0.01f, 0.07f, 0.09f), eyes);
            brush.Dot(x - 0.03f, head.Y - 0.06f, 0.03f, SKColors.White);
        }

        if (bat)
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                brush.Flat(Shape.Polygon(head.X + side * 0.1f - 0.04f, head.Y + 0.17f, head.X + side * 0.1f + 0.04f, head.Y + 0.17f, head.X + side * 0.1f, head.Y + 0.32f),
                    SKColors.White);
        else
            brush.Form(Shape.Polygon(head.X + turn * 0.24f - 0.1f, head.Y + 0.06f, head.X + turn * 0.24f + 0.12f, head.Y + 0.06f, head.X + turn * 0.5f, head.Y + 0.34f),
                Palette.Amber, 0.8f, line);
    }

    public static void Monkey(Brush brush, SKColor coat, SKColor face, bool away, Motion motion)
    {
        // The absolute value makes the body rise twice in each cycle, once per step, while swing
        // keeps its sign to tell left from right. At rest swing is 0, so hands and feet stay
        // still.
        float bob = motion.Walking ? MathF.Abs(motion.Wave) * 3 : motion.Wave * 0.5f, swing = motion.Walking ? motion.Wave : 0;
        brush.Contact(0, 0, 13, 4.4f);
        using var _ = brush.Turned(motion.Lunge * 4 * (away ? -1 : 1), -bob);
        // The tail comes before legs and trunk and is partly covered by them in both views; seen
        // from behind, only its root moves to the middle.
        brush.Form(Shape.Ribbon([new(away ? 0 : -5, -10), new(-13, -8), new(-16, -17), new(-12, -24 + motion.Wave * 2)], t => 1.3f - t * 0.3f), coat.Shade(0.1f), 1, 0.35f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            // Each foot lifts only while swing has the sign of its side. At swing 0.5 the foot on
            // the positive side is 1.5 up and the other stays on the ground.
            var foot = new Vector2(side * 6, -MathF.Max(0, side * swing) * 3);
            brush.Form(Shape.Join(Shape.Limb(new(side * 4, -10), 3.6f, new(side * 8.5f, -6.5f), 2.6f), Shape.Limb(new(side * 8.5f, -6.5f), 2.6f, foot - new Vector2(0,
                1.6f), 1.9f)), coat.Shade(0.08f), 1.1f);
            brush.Form(Shape.Oval(foot.X + side, foot.Y - 1, 3, 1.5f), face.Shade(0.1f), 0.9f, 0.35f);
        }

        brush.Form(Shape.Smooth(-7, -9, -7, -18, 0, -22, 7, -18, 7, -9, 0, -5.5f), coat, 1.2f);
        if (!away) brush.Soft(Shape.Oval(0, -12, 4.2f, 5), face.Fade(0.8f), 0.8f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            var raise = motion.Striking ? motion.Lunge * 9 : 0;
            // Walking raises the hand on the same side as the lifted foot. At Lunge 1 in a strike,
            // raise is 9 and both hands go up by 16.2, from -5 to -21.2; a negative lunge cannot
            // push them below their resting height.
            var hand = new Vector2(side * (12 + raise * 0.2f), -5 - side * swing * 2.5f - MathF.Max(0, raise) * 1.8f);
            brush.Form(Shape.Join(Shape.Limb(new(side * 6, -18), 2.6f, new(side * 12, -13 - raise * 0.6f), 2), Shape.Limb(new(side * 12, -13 - raise * 0.6f), 2, hand,
                1.8f)), coat, 1.1f);
            brush.Form(Shape.Oval(hand.X, hand.Y + 1, 2.1f, 1.9f), face.Shade(0.08f), 0.9f, 0.35f);
            // The ears are centred on the edge of the head, which is drawn after this loop and
            // hides their inner halves.
            brush.Form(Shape.Oval(side * 7.8f, -26, 2.8f, 3), face, 1, 0.35f);
        }

        brush.Form(Shape.Lump(0, -26.5f, 7.8f, 7.2f, 0.04f, 6, 12), coat, 1.2f);
        if (away) return;
        brush.Form(Shape.Smooth(-5.6f, -28, -2.8f, -30.4f, 0, -28.8f, 2.8f, -30.4f, 5.6f, -28, 5, -22.6f, 0, -19.8f, -5, -22.6f), face, 0.8f, 0.3f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            brush.Flat(Shape.Oval(side * 2.4f, -27, 1.2f, motion.Striking ? 1 : 1.5f), Palette.Ink);
            brush.Dot(side * 2.4f - 0.4f, -27.6f, 0.45f, SKColors.White);
        }

        brush.Dot(-0.6f, -24.4f, 0.35f, Palette.Ink);
        brush.Dot(0.6f, -24.4f, 0.35f, Palette.Ink);
        if (motion.Striking) brush.Flat(Shape.Oval(0, -22, 2.2f, 1.4f), Tone.Hex(0x7A2C34));
        else brush.Stroke(Shape.Line(-2.4f, -22.4f, 0, -21.5f, 2.4f, -22.4f), Tone.Hex(0x6A3A3C), 0.5f);
    }

    /// <summary>A monitor lizard that looks right: a long low body between splayed legs, and a tongue that is faster than it.</summary>
    public static void Lizard(Brush brush, SKColor skin, SKColor crest, Motion motion)
    {
        // The tail and legs keep a fifth of their movement when the lizard stands still.
        float swing = motion.Walking ? motion.Wave : motion.Wave * 0.2f, lunge = motion.Lunge * 5;
        brush.Contact(0, 0, 29, 5.4f);
        using var _ = brush.Turned(lunge, 0);
        // Far legs are drawn before the body and near legs at the very end, so the body passes
        // between them. The phases pair the far hind leg with the near front one, and the other
        // two with each other, as in a trot.
        Leg(-9, 1, far: true);
        Leg(10, -1, far: true);
        // The points run from tail tip to neck. Swing enters the tail with alternating signs,
        // which makes it wave rather than tilt as one piece.
        Vector2[] spine = [new(-39, -3 + swing * 3), new(-28, -2.6f - swing * 1.6f), new(-17, -5 + swing), new(-6, -8), new(6, -8.6f), new(15, -9.4f - swing * 0.5f), new(22, -12)];
        for (var i = 0; i < 15; i++)
        {
            // Here at is a position along the spine: its whole part picks a segment and its
            // fraction a place within it. The first crest leaf has t 0.14 and at 0.84; the last
            // has t 0.91 and at 5.46, between points 5 and 6. Extra leaves must keep t below 1, or
            // the index runs past the last point.
            float t = 0.14f + i * 0.055f, at = t * (spine.Length - 1);
            // The root is raised by 80 percent of the body's half width, just under the back, so
            // the body drawn next covers the foot of each leaf.
            var root = Vector2.Lerp(spine[(int)at], spine[(int)at + 1], at - (int)at) - new Vector2(0, Half(t) * 0.8f);
            brush.Form(Shape.Leaf(root + new Vector2(1.6f, 0.6f), root + new Vector2(-2.4f, -3.4f - 2.2f * MathF.Sin(t * MathF.PI)), 1.1f), crest, 0.8f, 0.3f);
        }

        var body = Shape.Ribbon(spine, Half);
        brush.Form(body, skin, 1.2f);
        // Belly stripe and bands are drawn longer than the body is high, and this scope trims them
        // to its outline. It must close before the tongue and head, which lie outside that
        // outline.
        using (brush.Inside(body))
        {
            brush.Soft(Shape.Line(-24, 0, -6, -3.4f, 8, -3.6f, 20, -7), skin.Light(0.6f).Fade(0.8f), 0.8f, 2.6f);
            for (var i = 0; i < 11; i++)
                brush.Flat(Shape.Smooth(-27 + i * 4.4f, -13, -25 + i * 4.4f, -13, -24.4f + i * 4.4f, -6, -25.6f + i * 4.4f, -4, -26.6f + i * 4.4f, -7), skin.Shade(0.55f).Fade(0.7f));
        }

        if (motion.Striking && motion.Lunge > 0)
        {
            brush.Stroke(Shape.Line(32, -12.4f, 37, -13, 42, -15), Palette.Rose, 1);
            brush.Stroke(Shape.Line(37, -13, 42, -11.6f), Palette.Rose, 1);
        }

        var gape = motion.Striking ? 2.4f : 0.2f;
        // Gape lowers only the front of the lower jaw. The upper head comes next and covers the
        // hinge.
        brush.Form(Shape.Smooth(20, -11, 26, -9.4f + gape, 33, -10 + gape, 33, -10 + gape, 27, -12.4f, 21, -13), skin.Light(0.3f), 1);
        brush.Form(Shape.Smooth(18, -11, 20, -16.4f, 25, -17, 30, -14.6f, 34.4f, -12, 33.6f, -10.8f, 27, -11, 21, -9.4f), skin.Light(0.08f), 1.2f);
        brush.Flat(Shape.Oval(25.4f, -14.4f, 1.7f, 1.6f), Palette.Ink);
        brush.Flat(Shape.Oval(25.5f, -14.3f, 1.2f, 1.2f), Palette.Amber);
        brush.Flat(Shape.Oval(25.6f, -14.3f, 0.4f, 1.1f), Palette.Ink);
        brush.Dot(32.4f, -12.1f, 0.45f, Palette.Ink);
        Leg(-12, -1, far: false);
        Leg(7, 1, far: false);

        // Half the body's width at t, from 0.5 at the tail tip to 5.2 in the middle and 2.7 at the
        // neck. Both branches give 5.2 at t 0.5; a change to one must keep them equal there, or
        // the outline jumps.
        static float Half(float t) => t < 0.5f ? 0.5f + 9.4f * t : 5.2f - (t - 0.5f) * 5;

        void Leg(float at, float phase, bool far)
        {
            // Stride uses the reduced swing, so feet shift slightly even at rest, but lift needs
            // walking. At Wave 1, a leg of phase 1 is 4 forward and 2 up, while one of phase -1 is
            // 4 back and on the ground. Far feet stand 3 higher in the picture, which gives depth.
            float stride = swing * phase * 4, lift = motion.Walking ? MathF.Max(0, phase * motion.Wave) * 2 : 0, y = far ? -2.4f : 0.6f;
            var tone = far ? skin.Shade(0.35f) : skin.Shade(0.08f);
            Vector2 hip = new(at, -6), knee = new(at - 3.4f + stride * 0.4f, y - 4.4f - lift), foot = new(at + 1 + stride, y - lift);
            brush.Form(Shape.Join(Shape.Limb(hip, 2.7f, knee, 2), Shape.Limb(knee, 2, foot, 1.3f)), tone, 1.1f);
            for (var toe = -1; toe <= 1; toe++) brush.Form(Shape.Leaf(foot, foot + new Vector2(3.4f, toe * 1.1f + 0.3f), 0.7f), tone, 0.9f, 0.3f);
        }
    }

    /// <summary>A scorpion, low on its eight legs, with the sting swaying above it.</summary>
    public static void Scorpion(Brush brush, SKColor shell, SKColor sting, bool away, Motion motion)
    {
        // Forward is down the picture when the scorpion faces the viewer and up when it is seen
        // from behind; turn carries that sign. Snap drops negative lunges, so tail and claws do
        // not pull back.
        float step = motion.Walking ? motion.Wave : 0, turn = away ? -1 : 1, snap = motion.Striking ? MathF.Max(0, motion.Lunge) : 0;
        brush.Contact(0, 0, 25, 8);
        for (var leg = 0; leg < 4; leg++)
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            {
                // Neighbouring legs on one side take turns. At step 1, legs 0 and 2 of the
                // positive side rise by 2.4 together with legs 1 and 3 of the other. Odd legs
                // reach 20 instead of 17, so the feet do not line up.
                float at = -4 + leg * 2.6f, lift = MathF.Max(0, (leg % 2 == 0 ? side : -side) * step) * 2.4f, reach = 17 + leg % 2 * 3;
                Vector2 hip = new(side * 7, -7 + at * 0.3f), knee = new(side * (reach - 5), -12.5f + at - lift), foot = new(side * reach, at + 1 - lift);
                brush.Form(Shape.Join(Shape.Limb(hip, 1.5f, knee, 1.2f), Shape.Limb(knee, 1.2f, foot, 0.6f)), shell.Shade(0.25f), 1, 0.35f);
            }

        // The legs are already drawn, so the feet stay in place while the body darts or bobs above
        // them.
        using var _ = brush.Turned(0, snap * 4 * turn + (motion.Walking ? 0 : motion.Wave * 0.4f));
        // Facing the viewer, the tail is behind the plates and must come first; from behind it is
        // nearest and comes last.
        if (!away) Tail();
        Claws(-1);
        Claws(1);
        for (var plate = 0; plate < 4; plate++)
        {
            // The plates are drawn in reverse from behind, so their overlap runs the other way.
            var i = away ? 3 - plate : plate;
            brush.Form(Shape.Smooth(-10 + i * 0.6f, -9 + i * 1.9f, 0, -14.5f + i * 1.9f, 10 - i * 0.6f, -9 + i * 1.9f, 8.6f, -4 + i * 1.3f, 0, -2.4f + i * 1.3f, -8.6f, -4 + i * 1.3f),
                i % 2 == 0 ? shell : shell.Light(0.12f), 1.2f);
        }

        if (away) Tail();
        else
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            {
                brush.Flat(Shape.Oval(side * 3, -2.6f, 1.8f, motion.Striking ? 1.1f : 1.7f), Palette.Ink);
                brush.Flat(Shape.Oval(side * 3, -2.4f, 1.2f, 1.1f), sting);
                brush.Dot(side * 3 - 0.5f, -3.1f, 0.5f, SKColors.White);
            }

        void Tail()
        {
            // It stands up behind the back, bends over it and darts forward with a blow.
            float sway = motion.Wave * 1.6f, dart = snap * 12;
            // The lowest joint is fixed and the upper ones take a growing share of the sway. A
            // full snap gives dart 12, which brings the last joint from -38 down to -28.4 and
            // bends the tail over.
            Vector2[] joints = [new(0, -9), new(sway * 0.3f, -18), new(sway * 0.7f + 3, -26), new(sway + 3.4f, -33 + dart * 0.3f), new(sway, -38 + dart * 0.8f)];
            for (var i = 0; i < joints.Length; i++)
                brush.Form(Shape.Oval(joints[i].X, joints[i].Y, 4.6f - i * 0.45f, 4.9f - i * 0.4f), i % 2 == 0 ? shell : shell.Light(0.12f), 1.2f);
            var tip = joints[^1] + new Vector2(-1, away ? -2 : 3);
            brush.Radial(tip.X - 2, tip.Y + 3, 6, 6, sting.Fade(0.5f));
            brush.Form(Shape.Smooth(tip.X - 3, tip.Y - 3, tip.X + 3, tip.Y - 3, tip.X + 2.4f, tip.Y + 2, tip.X - 2, tip.Y + 8 + dart * 0.3f, tip.X - 2, tip.Y + 8 + dart * 0.3f, tip.X - 3.4f, tip.Y + 2), sting, 1.1f);
        }

        void Claws(float side)
        {
            float reach = snap * 6, y = away ? -14 : 1;
            Vector2 shoulder = new(side * 8, away ? -11 : -5), elbow = new(side * 16, y - 5), hand = new(side * (13 - snap * 4), y + 1 + reach * turn);
            brush.Form(Shape.Join(Shape.Limb(shoulder, 2.2f, elbow, 2), Shape.Limb(elbow, 2, hand, 2.2f)), shell.Shade(0.1f), 1, 0.35f);
            // The claw is drawn pointing down and is turned about the hand, by half a circle more
            // when seen from behind. The scope ends with this call, so the second claw starts
            // unturned.
            using var turned = brush.Turned(hand.X, hand.Y, away ? 180 + side * 14 : -side * 14);
            // The pincers close as the blow lands: with Wave 0, the opening falls from 1.4 to 0.4
            // at full snap.
            var open = 1.4f + motion.Wave * 0.4f - snap;
            brush.Form(Shape.Smooth(-4, -1, 0, -3, 4, -1, 4.6f + open * 0.4f, 5, 2 + open * 0.5f, 11, 2 + open * 0.5f, 11, 0.8f, 5, -0.8f, 5, -2 - open * 0.5f, 10, -2 - open * 0.5f, 10, -4.6f - open * 0.4f, 5), shell.Light(0.08f), 1.2f);
        }
    }

    /// <summary>A living flame with coal for a heart.</summary>
    public static void Flame(Brush brush, float size, SKColor color, bool away, Motion motion)
    {
        // The figure is laid out for size 40. The glow on the ground lies outside the scaled scope
        // and so multiplies by s itself; everything after the scope uses plain numbers.
        float s = size / 40, drift = motion.Lunge * 6 * (away ? -1 : 1);
        brush.Radial(0, 0, 20 * s, 7 * s, color.Fade(0.6f));
        using var _ = brush.Turned(drift, -3 * s + motion.Wave * s, 0, s);
        brush.Radial(0, -18, 27, 30, color.Fade(0.45f));
        // The two side flames are half a cycle apart: at Step 0.75 the left one gets 0.75 and the
        // right one 0.25, the remainder bringing 1.25 back below 1.
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            PropArt.Flames(brush, side * (13 + motion.Lunge * 3), -13 - motion.Lunge * 5, 4, 13, (motion.Step + 0.5f * (side + 1)) % 1, color);
        PropArt.Flames(brush, 0, -8, 14, 34, motion.Step, color);
        // The coal covers the lower part of the flames, so they seem to rise from behind it.
        brush.Form(Shape.Lump(0, -13, 10.5f, 9.5f, 0.1f, 11, 11), Tone.Hex(0x4A2A2C), 1.1f);
        for (var i = 0; i < 4; i++)
            brush.Stroke(Shape.Line(-8 + i * 4.4f, -18, -6 + i * 4, -13, -8 + i * 4.8f, -7), color.Light(0.2f).Fade(0.8f), 0.8f);
        if (away) return;
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            brush.Radial(side * 4, -14.5f, 4.4f, 4.4f, Palette.Amber.Fade(0.8f));
            brush.Flat(Shape.Polygon(side * 1.6f, -13.6f, side * 6.2f, -16.6f, side * 5.6f, -12.6f), Palette.Amber.Light(0.7f));
        }

        brush.Flat(motion.Striking ? Shape.Oval(0, -8.6f, 4, 2.4f) : Shape.Polygon(-4, -10, -2, -8.6f, 0, -9.6f, 2, -8.6f, 4, -10, 0, -6.8f), Palette.Amber.Light(0.5f));
    }

    /// <param name="cracks">Colour of the deep cracks that run through it, if it has any.</param>
    public static void Golem(Brush brush, SKColor stone, SKColor core, bool away, Motion motion, SKColor? growth = null, SKColor? cracks = null)
    {
        // The blow fills only the first half of a step cycle: raise is 1 at Step 0.25 and 0 from
        // 0.5 onwards.
        float sway = motion.Walking ? motion.Wave : 0, breath = motion.Wave * 0.6f, raise = MathF.Max(0, motion.Striking ? MathF.Sin(motion.Step * MathF.Tau) : 0);
        brush.Contact(0, 0, 36, 11);
        // The legs come before the Turned scope, so the trunk can sway and breathe without
        // dragging the feet along.
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            var lift = MathF.Max(0, side * sway) * 5;
            Rock(side * 12, -7 - lift, 10, 8, 1);
            Rock(side * 11, -17 - lift * 0.5f, 8, 8, 2);
        }

        using var _ = brush.Turned(sway * 2, -MathF.Abs(sway) * 2 - breath);
        Rock(0, -38, 24, 19, 3);
        Rock(0, -26, 16, 9, 4);
        if (!away)
        {
            brush.Radial(0, -36, 17, 17, core.Fade(0.55f));
            brush.Form(Shape.Lump(0, -36, 5.4f, 6, 0.12f, 8, 7), core, 1.2f, 0.4f);
        }

        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            // The arm on the negative side does most of the striking. At raise 1 it gets 34
            // against 14, and its fist climbs 45.9, to -62.9, level with the head; upper arm and
            // shoulder follow by smaller shares so the rocks stay in a chain.
            float up = side < 0 ? raise * 34 : raise * 14, swing = side * sway * 3;
            Rock(side * 26, -48 - up * 0.3f, 11, 10, 5);
            Rock(side * 32, -33 - up * 0.8f + swing, 8.5f, 10, 6);
            Rock(side * 33, -17 - up * 1.35f + swing, 11, 10.5f, 7);
        }

        Rock(0, -60, 12, 9.5f, 9);
        brush.Soft(Shape.Oval(-4, -67, 7, 2.4f), (growth ?? Palette.Moss).Fade(0.9f), 0.8f);
        if (away) return;
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            brush.Radial(side * 4.4f, -59, 5, 4, core.Fade(0.8f));
            brush.Flat(Shape.Oval(side * 4.4f, -59, 2.4f, 1.4f), core.Light(0.75f));
        }

        // Besides shaping the lump, the seed's parity decides which way the cracks lean. Callers
        // pass a constant for each body part, so the cracks do not flip from one frame to the
        // next.
        void Rock(float x, float y, float rx, float ry, int seed)
        {
            var lump = Shape.Lump(x, y, rx, ry, 0.13f, seed + 40, 9);
            brush.Form(lump, stone, 1.15f);
            using var inside = brush.Inside(lump);
            brush.Flat(Shape.Lump(x - rx * 0.25f, y - ry * 0.45f, rx * 0.6f, ry * 0.36f, 0.2f, seed, 7), stone.Light(0.28f).Fade(0.6f));
            if (cracks is not { } deep)
            {
                brush.Stroke(Shape.Line(x + rx * 0.1f, y - ry, x + rx * 0.32f, y, x, y + ry * 0.6f), stone.Shade(0.5f).Fade(0.8f), 0.7f);
                return;
            }

            // They fork like those in a frozen lake, and catch the light on one lip.
            var side = seed % 2 == 0 ? 1 : -1;
            // The light pass must come first. It is shifted by 0.7 and the wider dark crack then
            // covers part of it, leaving a thin bright edge on one side.
            foreach (var (shift, color, width) in (ReadOnlySpan<(float, SKColor, float)>)[(0.7f, stone.Light(0.7f), 0.7f), (0, deep, 1.3f)])
            {
                // As with the bolt on the wings, the points return the way they came, so closing
                // the outline draws no extra line. The two strokes below branch from its bends to
                // the edges of the rock.
                brush.Stroke(Shape.Polygon(x - side * rx * 0.2f + shift, y - ry * 1.1f, x + side * rx * 0.2f + shift, y - ry * 0.25f, x - side * rx * 0.1f + shift, y + ry * 0.1f, x + side * rx * 0.2f + shift, y + ry * 1.1f,
                    x - side * rx * 0.1f + shift, y + ry * 0.1f, x + side * rx * 0.2f + shift, y - ry * 0.25f), color, width);
                brush.Stroke(new Vector2(x + side * rx * 0.2f + shift, y - ry * 0.25f), new Vector2(x + side * rx + shift, y - ry * 0.5f), color, width * 0.7f);
                brush.Stroke(new Vector2(x - side * rx * 0.1f + shift, y + ry * 0.1f), new Vector2(x - side * rx + shift, y + ry * 0.4f), color, width * 0.7f);
            }
        }
    }

    /// <summary>Wings of light for riders: they beat between the shoulders.</summary>
    public static void Wings(Brush brush, View view, bool gliding, float step, SKColor color)
    {
        var beat = MathF.Sin(step * MathF.Tau) * (gliding ? 0.6f : 1);
        float y = -27;
        brush.Radial(0, y, 38, 26, color.Fade(0.22f));
        // In the right view the far wing goes first, so the near one overlaps it.
        ReadOnlySpan<float> sides = view == View.Right ? [1, -1] : [-1, 1];
        foreach (var side in sides)
        {
            var far = view == View.Right && side > 0;
            // Seen from the side, both wings trail to the left and differ only in length, 0.45
            // against 0.95; otherwise they mirror each other.
            float spread = view == View.Right ? (far ? 0.45f : 0.95f) : 1, direction = view == View.Right ? -1 : side;
            for (var feather = 8; feather >= 0; feather--)
            {
                // With beat 0 the feathers fan from -58 degrees at length 33 to 34 degrees at
                // length 18, before spread. A beat of 1 turns the longest by 17 degrees and the
                // shortest by 8.5, so the leading edge swings most.
                float t = feather / 8f, angle = -58 + t * 92 - beat * 17 * (1 - t * 0.5f), length = (33 - t * 15) * spread;
                var tip = Shape.Polar(angle, length);
                var root = Shape.Polar(angle - 8, 5 + t * 2);
                var tone = Tone.Mix(color, feather % 2 == 0 ? Palette.Amber : Palette.Cinnabar, 0.15f + t * 0.45f);
                brush.Form(Shape.Leaf(new(direction * root.X, y + root.Y), new(direction * tip.X, y + tip.Y), 2.2f, direction * 1.6f), far ? tone.Shade(0.2f) : tone, 0.9f, 0.35f);
            }

            // The arm covers the feather roots and moves with the same beat, its outer end by 5
            // and its middle by 2.
            brush.Form(Shape.Ribbon([new(direction * 1.5f, y + 1), new(direction * 9 * spread, y - 8 - beat * 2), new(direction * 17 * spread, y - 14 - beat * 5)],
                t => 2.3f - t * 1.5f), color.Light(0.45f), 1, 0.35f);
        }
    }
}
