/*
 * Paints the sky scenery with immediate brush calls and keeps nothing between calls except two
 * read-only colours. y grows downward. The animated things, the crane and the stele stand about
 * the origin, while the bell, the door and the throne are laid out from the width and height they
 * are given. Later shapes cover earlier ones, so the order of statements is the order of depth and
 * can't be changed freely. Where a method takes a time, its cycles fit a whole number of times
 * between 0 and 1, so the last frame runs into the first.
 */
using System.Numerics;
using SkiaSharp;

namespace Zor.Content;

/// <summary>What is found above the clouds: cranes, floating rocks, white bridges, the bell and the last door.</summary>
static class SkyArt
{
    static readonly SKColor Marble = Tone.Hex(0xE9E6DC), Feather = Tone.Hex(0xFBFAF4);

    /// <summary>A pair of cranes that circles slowly over its place.</summary>
    public static void Cranes(Brush brush, float time)
    {
        for (var i = 0; i < 2; i++)
        {
            // The second crane flies 0.12 of a round ahead, on a narrower path (26 instead of 34)
            // that lies 12 lower.
            var turn = (time + i * 0.12f) * MathF.Tau;
            // Heading has the sign of the sideways speed, since the derivative of the cosine is
            // minus the sine. At a quarter turn the first crane is at x 0, y -29 with heading -1,
            // so it is mirrored to face left.
            float x = MathF.Cos(turn) * (34 - i * 8), y = -40 + MathF.Sin(turn) * 11 + i * 12, heading = -MathF.Sin(turn);
            // The shadow leaves out the flying height of 40 and is painted before the transform,
            // so it stays on the ground, unmirrored.
            brush.Oval(x * 0.9f, MathF.Sin(turn) * 6, 6, 1.8f, Palette.Ink.Fade(0.12f));
            // Disposed at the end of each pass; otherwise the second crane would be placed
            // relative to the first. The tilt changes sign along with the mirroring and is zero at
            // the highest and lowest points of the round.
            using var _ = brush.Turned(x, y, MathF.Cos(turn) * 9 * (heading < 0 ? -1 : 1), heading < 0 ? -1 : 1, 1);
            // Five wing beats to a round. The factor must stay whole, or the wings would jump when
            // time wraps; the offset of 0.4 keeps the two birds out of step.
            Flying(brush, MathF.Sin((time * 5 + i * 0.4f) * MathF.Tau));
        }
    }

    /// <summary>
    /// Draws the bird facing right about its own origin, with beat from -1 (wings down) to 1 (wings
    /// up). The far wing comes first, in a darker tone, so that the body covers its root; the near
    /// wing comes last.
    /// </summary>
    static void Flying(Brush brush, float beat)
    {
        brush.Stroke(Shape.Line(-3, 0.4f, -9, 1.4f, -14, 1), Palette.Ink, 0.7f);
        Wing(0.3f, Feather.Shade(0.16f));
        brush.Form(Shape.Smooth(-6, 0, -1, -1.9f, 4, -1.4f, 6, 0, 2, 1.7f, -3, 1.6f), Feather, 0.9f, 0.3f);
        brush.Form(Shape.Ribbon([new(4.6f, -0.4f), new(8, -1.6f), new(11.6f, -1.8f)], t => 0.9f - t * 0.25f), Feather, 0.7f, 0.3f);
        brush.Stroke(new Vector2(6, -0.6f), new Vector2(10, -1.4f), Palette.Ink.Fade(0.8f), 0.5f);
        brush.Form(Shape.Oval(12.2f, -2, 1.2f, 1), Feather, 0.8f, 0.3f);
        brush.Dot(12.1f, -2.7f, 0.7f, Palette.Cinnabar);
        brush.Stroke(new Vector2(13.2f, -1.9f), new Vector2(16.2f, -1.5f), Palette.Amber.Shade(0.2f), 0.7f);
        Wing(1, Feather);

        void Wing(float near, SKColor color)
        {
            // For the near wing the tip is at y -10 when beat is 1 and at y 7 when it is -1, so it
            // swings from above the body to below it.
            var tip = new Vector2(-3.5f - near, -beat * 8.5f - 1.5f);
            // Counts down so that the outermost feather, number 0 at the wing tip, ends up on top.
            // Feathers 0 and 1 are dark whatever colour was passed, which gives the black wing
            // ends.
            for (var feather = 4; feather >= 0; feather--)
            {
                var t = feather / 4f;
                var end = Vector2.Lerp(tip, new(-6.5f, -0.5f - beat * 2), t);
                brush.Form(Shape.Leaf(new(2.4f - t * 2.6f, -0.8f), end, 1.5f), feather < 2 ? Palette.Ink.Light(0.2f) : color, 0.7f, 0.25f);
            }

            // Painted over the feathers to hide their roots; it reaches 72% of the way to the tip
            // and so follows the beat.
            brush.Form(Shape.Leaf(new(3, -0.8f), Vector2.Lerp(new(2, -1), tip, 0.72f), 1.7f), color, 0.8f, 0.25f);
        }
    }

    /// <summary>A crane that fishes in a flooded field.</summary>
    public static void Wader(Brush brush, float time) => Crane(brush, MathF.Pow(MathF.Max(0, MathF.Sin(time * MathF.Tau)), 3), new(Act.Stand, time));

    /// <summary>A crane on its long legs, looking right. Dip says how far its head is down.</summary>
    public static void Crane(Brush brush, float dip, Motion motion)
    {
        // Both are zero unless the crane walks, so a standing one keeps its feet one unit either
        // side of the middle.
        float stride = motion.Walking ? motion.Wave * 3.4f : 0, bob = motion.Walking ? MathF.Abs(motion.Wave) : 0;
        // Only a forward lunge lowers the head; a negative one counts as zero.
        dip += 0.4f * MathF.Max(0, motion.Lunge);
        brush.Contact(0, 0, 6, 2, 0.25f);
        // The foot in front is the lifted one. With a wave of 1 the right foot is at x 4.4, raised
        // 1.7, and the left at -4.4 on the ground; with -1 the left is at 2.4, raised 1.7, and the
        // right at -2.4.
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            brush.Stroke(Shape.Line(side, -9, side + 0.8f + side * stride * 0.4f, -4.6f, side * (1 + stride), -MathF.Max(0, side * stride) * 0.5f), Palette.Ink, 0.8f);
        // Shadow and legs are already painted, so only the body, neck and head bob while the feet
        // hold the ground.
        using var _ = brush.Turned(0, -bob);
        brush.Form(Shape.Smooth(-6.5f, -9.5f, -2, -13.4f, 3.4f, -13, 5, -10.8f, 1, -8.2f, -4, -8), Feather, 1, 0.35f);
        brush.Form(Shape.Leaf(new(-2, -11), new(-9, -6.8f), 1.7f), Palette.Ink.Light(0.15f), 0.8f, 0.3f);
        // Neck, crown, eye and bill are all placed from this point, so they move together. A dip
        // of 0.5 puts the head at (8.4, -12).
        var head = Vector2.Lerp(new(6.4f, -21.4f), new(10.4f, -2.6f), dip);
        brush.Form(Shape.Ribbon([new(3.6f, -12), new(7 + dip * 2, -15 + dip * 3), head], t => 1.1f - t * 0.4f), Feather, 0.8f, 0.35f);
        brush.Form(Shape.Oval(head.X, head.Y, 1.4f, 1.2f), Feather, 0.8f, 0.3f);
        brush.Dot(head.X, head.Y - 1, 0.8f, Palette.Cinnabar);
        brush.Dot(head.X + 0.5f, head.Y, 0.3f, Palette.Ink);
        brush.Stroke(head + new Vector2(1, 0.2f), head + new Vector2(4.2f, 0.8f + dip * 2), Palette.Amber.Shade(0.2f), 0.8f);
    }

    /// <summary>A rock that has forgotten to fall, with a pine on its back and a thread of water below.</summary>
    public static void FloatingRock(Brush brush, float time, int seed)
    {
        var bob = MathF.Sin(time * MathF.Tau) * 1.6f;
        brush.Radial(0, 6, 40, 9, SKColors.White.Fade(0.75f));
        // The glow above is painted before this and stays still while the rock rises and sinks by
        // 1.6.
        using var _ = brush.Turned(0, -16 + bob, 0, 1);
        var rock = Shape.Smooth(-28, -13, -28, -13, -22, -4, -13, 1, -8, 10, -1, 17, 4, 8, 13, 3, 22, -5, 29, -13, 29, -13, 12, -18, -12, -18);
        brush.Form(rock, Tone.Hex(0x9AA0A6), 1.1f);
        // The clip covers the loop alone. It trims streaks that overrun the rock; they lean inward
        // to follow its narrowing foot, and depend on the seed but not on time, so they don't
        // flicker between frames.
        using (brush.Inside(rock))
            for (var i = 0; i < 9; i++)
            {
                var x = -24 + i * 6.2f;
                brush.Stroke(Shape.Line(x, -14, x * 0.8f + 1, -4 + Noise.Cell(i, seed, 3) * 4, x * 0.45f, 9), (i % 2 == 0 ? SKColors.White : Palette.Ink).Fade(0.22f), 1.3f);
            }

        brush.Form(Shape.Smooth(-29, -13, -17, -19, 0, -20.4f, 18, -19, 30, -13, 17, -9.4f, 6, -11, -4, -8.6f, -16, -11), Tone.Hex(0x86BC7C), 0.9f, 0.35f);
        for (var i = 0; i < 4; i++)
        {
            // Four drops, a quarter of a cycle apart, fall 26 units each. They fade to nothing at
            // the bottom, so the leap back to the top isn't seen.
            var fall = (time + i * 0.25f) % 1;
            brush.Stroke(new Vector2(13, -10 + fall * 26), new Vector2(13, -5 + fall * 26), SKColors.White.Fade(0.85f * (1 - fall)), 1.6f);
        }

        brush.Stroke(new Vector2(13, -10), new Vector2(13, 13), Tone.Hex(0xBFDDF0).Fade(0.65f), 2.2f);
        // Nested in the transform of the rock, so the tree bobs with it.
        using var tree = brush.Turned(-7, -15);
        // The parity of the seed picks both the kind and the leaf colour, so the two conditions
        // must stay alike: 4 gives a pine, 7 a blossom tree.
        TreeArt.Paint(brush, seed % 2 == 0 ? TreeKind.Pine : TreeKind.Blossom, 38, seed % 2 == 0 ? Palette.Pine : Palette.Plum, MathF.Sin(time * MathF.Tau) * 0.6f, seed);
    }

    /// <summary>A white bridge from west to east, seen from above, with its shadow on the clouds.</summary>
    public static void Bridge(Brush brush, float left, float top, float width, float height)
    {
        brush.Soft(Shape.Box(left + 8, top + 16, width - 8, height), Tone.Hex(0x5A6CA8).Fade(0.4f), 5);
        brush.Form(Shape.Box(left, top + height - 2, width, 7, 2), Marble.Shade(0.34f), 0.9f);
        brush.Form(Shape.Box(left - 3, top, width + 6, height, 2), Marble.Shade(0.05f), 0.3f);
        // Slabs start every 11 units and are 10.4 wide, which leaves a joint of 0.6. The last is
        // cut to what remains: a width of 100 ends with a slab 1 wide at 99. The tint comes from
        // the slab's index and row, not from the bridge's place.
        for (float at = 0, i = 0; at < width; at += 11, i++)
            for (var half = 0; half < 2; half++)
                brush.Form(Shape.Box(left + at, top + 2 + half * (height - 4) / 2, MathF.Min(10.4f, width - at), (height - 4) / 2 - 0.6f, 0.8f),
                    Marble.Light(0.3f * Noise.Cell((int)i, half, 5)).Shade(0.1f * Noise.Cell((int)i, half, 6)), 0.45f, 0.22f);
        // The far rail goes first, then the near one, which rises over the lower edge of the deck.
        foreach (var rail in (ReadOnlySpan<float>)[top - 1, top + height - 1])
        {
            brush.Soft(Shape.Box(left, rail + 1, width, 3), Palette.Ink.Fade(0.35f), 1.2f);
            brush.Form(Shape.Box(left - 3, rail - 6.4f, width + 6, 2.4f, 1), Marble, 0.9f, 0.35f);
            brush.Form(Shape.Box(left - 3, rail - 1.8f, width + 6, 2.2f, 0.8f), Marble.Shade(0.1f), 0.8f, 0.3f);
            // Counts the gaps, so there is one post more than this number, with one on each end. A
            // width of 100 gives 6 gaps and 7 posts; a width of 20 is raised to 2 gaps and 3
            // posts.
            var posts = (int)MathF.Max(2, width / 16);
            for (var i = 0; i <= posts; i++)
            {
                var x = left + width * i / posts;
                brush.Form(Shape.Box(x - 1.8f, rail - 9, 3.6f, 10, 0.8f), Marble, 1, 0.35f);
                brush.Form(Shape.Lump(x, rail - 10.4f, 2.5f, 2.3f, 0.06f, i, 8), Palette.Gold.Light(0.2f), 1, 0.3f);
            }
        }
    }

    /// <summary>The great bell under its own roof. It has no clapper, and nobody beats it.</summary>
    public static void Bell(Brush brush, float width, float height, HouseStyle style)
    {
        float middle = width / 2, eave = height * 0.46f;
        brush.Form(Shape.Box(middle - width * 0.42f, height - 7, width * 0.84f, 7, 1), Marble.Shade(0.1f), 0.9f);
        brush.Form(Shape.Box(middle - width * 0.37f, height - 10, width * 0.74f, 4, 1), Marble, 0.9f);
        brush.Soft(Shape.Box(middle - width * 0.3f, eave, width * 0.6f, height * 0.36f), Palette.Ink.Fade(0.3f), 2);
        foreach (var x in (ReadOnlySpan<float>)[-0.33f, 0.33f]) HouseArt.Column(brush, middle + x * width, height - 9, height - 9 - eave, 2.6f, style.Wood);
        brush.Form(Shape.Box(middle - width * 0.34f, eave + 2, width * 0.68f, 4, 1), style.Wood.Light(0.1f), 0.9f);
        var bronze = Tone.Hex(0x8E8A4E);
        brush.Form(Shape.Box(middle - 1.4f, eave + 4, 2.8f, 5, 0.5f), Palette.Gold, 0.9f, 0.3f);
        // The bell's breadth is fixed and only its height stretches. The shoulder at eave + 15
        // stays above the waist at height - 19 only if the height is over about 63.
        var bell = Shape.Smooth(middle - 5, eave + 9, middle + 5, eave + 9, middle + 9.6f, eave + 15, middle + 10.4f, height - 19, middle + 13.4f, height - 14,
            middle + 13.4f, height - 14, middle, height - 12.6f, middle - 13.4f, height - 14, middle - 13.4f, height - 14, middle - 10.4f, height - 19, middle - 9.6f, eave + 15);
        brush.Form(bell, bronze, 1.3f);
        // The bands are drawn wider than the bell's upper part and rely on this clip to end at its
        // outline.
        using (brush.Inside(bell))
        {
            foreach (var y in (ReadOnlySpan<float>)[eave + 14, (eave + height) / 2 - 2, height - 19])
                brush.Stroke(Shape.Line(middle - 13, y - 0.6f, middle, y + 1, middle + 13, y - 0.6f), Palette.Gold.Light(0.2f).Fade(0.9f), 1);
            for (var i = -1; i <= 1; i++) brush.Stroke(new Vector2(middle + i * 5.4f, eave + 14), new Vector2(middle + i * 7, height - 19), bronze.Shade(0.5f), 0.7f);
        }

        // Comes last so that the roof covers the heads of the columns and the beam.
        HouseArt.Roof(brush, middle, eave + 2, width * 0.46f, width * 0.2f, eave - 10, style, ridge: true);
    }

    /// <summary>The door at the end of all ways, a hand's breadth open. Light comes through, and nothing else is behind it.</summary>
    public static void Door(Brush brush, float width, float height)
    {
        float middle = width / 2, ground = height - 4, half = width * 0.27f, top = height * 0.24f;
        brush.Form(Shape.Box(middle - width * 0.47f, ground - 6, width * 0.94f, 10, 1.4f), Marble.Shade(0.12f), 0.9f);
        brush.Form(Shape.Box(middle - width * 0.42f, ground - 11, width * 0.84f, 7, 1.4f), Marble, 0.9f);
        brush.Radial(middle, height * 0.58f, width * 0.5f, height * 0.5f, Palette.Amber.Fade(0.5f));
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            // The pillar is 16 wide and centred 8 outside the opening, so its inner face meets the
            // edge of the opening.
            var x = middle + side * (half + 8);
            brush.Form(Shape.Box(x - 8, top - 4, 16, ground - 8 - top, 1.6f), Marble.Shade(0.04f), 1.1f);
            // A dragon on one pillar, a phoenix on the other, worn down to their outlines.
            for (var coil = 0; coil < 5; coil++)
                brush.Stroke(Shape.Line(x - 6, top + 14 + coil * 17, x, top + 7 + coil * 17, x + 6, top + 12 + coil * 17, x + 2, top + 20 + coil * 17), (side < 0 ? Palette.Jade : Palette.Violet).Fade(0.75f), 2);
            brush.Form(Shape.Box(x - 10, ground - 18, 20, 9, 1.4f), Marble.Shade(0.12f), 1);
            brush.Form(Shape.Box(x - 10, top - 8, 20, 7, 1.4f), Palette.Gold, 1);
        }

        // The light fills the whole opening first; the leaves painted over it leave only the gap
        // in the middle.
        var opening = Shape.Box(middle - half, top + 4, half * 2, ground - 12 - top);
        brush.Wash(opening, SKColors.White, Palette.Amber.Light(0.5f));
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            // Each leaf stops at 0.24 of the half width from the middle. For a width of 200 the
            // half is 54, so the gap is about 26.
            var inner = middle + side * half * 0.24f;
            var leaf = Shape.Polygon(middle + side * half, top + 4, inner, top + 10, inner, ground - 6, middle + side * half, ground - 9);
            brush.Form(leaf, side < 0 ? Tone.Hex(0xA34438) : Tone.Hex(0x5A4A86), 0.9f);
            using (brush.Inside(leaf))
                for (var row = 0; row < 6; row++)
                    for (var stud = 0; stud < 3; stud++)
                        brush.Form(Shape.Oval(middle + side * half * (0.38f + stud * 0.22f), top + 20 + row * (ground - top - 34) / 5, 1.8f, 2), Palette.Gold, 1.1f, 0.3f);
            brush.Stroke(new Vector2(inner, top + 10), new Vector2(inner, ground - 6), Palette.Amber.Light(0.7f), 1.4f);
        }

        brush.Form(Shape.Box(middle - half - 20, top - 14, half * 2 + 40, 9, 1.5f), Marble, 1);
        brush.Form(Shape.Box(middle - 15, top - 25, 30, 15, 1.5f), Palette.Gold, 0.9f);
        // The board over the door has been scraped empty.
        brush.Form(Shape.Box(middle - 12.4f, top - 22.6f, 24.8f, 10.2f, 1), Tone.Hex(0x3C4A6A), 0.5f, 0.2f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            brush.Form(Shape.Ribbon([new(middle + side * half, top - 14), new(middle + side * (half + 16), top - 17), new(middle + side * (half + 27), top - 27)],
                t => 3.4f - t * 2.6f), Palette.Gold, 1, 0.35f);
    }

    /// <summary>A throne made by two peoples: red wood on one side, violet on the other, and dust on the seat.</summary>
    public static void Throne(Brush brush, float width, float height)
    {
        float middle = width / 2, ground = height - 3;
        // Goes from the lowest step upward: each is 6 higher, narrower and lighter, and overlaps
        // the one below by 2.
        foreach (var step in (ReadOnlySpan<float>)[0, 1, 2])
            brush.Form(Shape.Box(middle - width * (0.47f - step * 0.07f), ground - 7 - step * 6, width * (0.94f - step * 0.14f), 8, 1.2f), Marble.Shade(0.2f - step * 0.08f), 0.9f);
        float seat = ground - 34, top = height * 0.12f;
        brush.Radial(middle, (seat + top) / 2, width * 0.45f, height * 0.42f, Palette.Amber.Fade(0.35f));
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            var wood = side < 0 ? Tone.Hex(0xA34438) : Tone.Hex(0x5A4A86);
            // Both halves share the straight edge at the middle, so the mirrored shapes meet
            // without a gap.
            brush.Form(Shape.Smooth(middle, seat, middle, seat, middle + side * 19, seat, middle + side * 21, top + 18, middle + side * 12, top + 5, middle, top, middle, top), wood, 1);
            for (var i = 0; i < 4; i++)
                brush.Stroke(Shape.Line(middle + side * 4, seat - 8 - i * 11, middle + side * 10, seat - 13 - i * 11, middle + side * 16, seat - 9 - i * 11), Palette.Gold, 1.2f);
            brush.Form(Shape.Box(middle + side * 23 - 4, seat - 12, 8, 26, 2), wood.Shade(0.12f), 1);
            brush.Form(Shape.Oval(middle + side * 23, seat - 14, 5, 4.4f), Palette.Gold, 1.2f);
        }

        brush.Form(Shape.Oval(middle, top + 1, 6, 6), Palette.Gold, 1.3f);
        brush.Form(Shape.Oval(middle, top + 1, 3, 3), Tone.Hex(0xF6FAFF), 1.2f, 0.3f);
        // Seat and cushion come after both sides, to cover the foot of the seam between the two
        // woods.
        brush.Form(Shape.Box(middle - 22, seat - 2, 44, 9, 2), Palette.Gold.Shade(0.1f), 1);
        brush.Form(Shape.Box(middle - 20, seat + 6, 40, 11, 1.4f), Tone.Hex(0x6A3A4A), 0.9f);
    }

    /// <summary>Light that breathes out of the open door, with motes in it.</summary>
    public static void DoorLight(Brush brush, float time)
    {
        var breath = 0.5f + 0.5f * MathF.Sin(time * MathF.Tau);
        brush.Radial(0, -6, 44, 16, Palette.Amber.Light(0.4f).Fade(0.28f + 0.16f * breath));
        for (var i = 0; i < 9; i++)
        {
            // Nine motes spread evenly over the cycle. At a rise of 0.5 a mote is at y -27 with
            // radius 0.85 and full opacity; it is invisible at 0 and 1, which hides its return to
            // the bottom.
            var rise = (time + i / 9f) % 1;
            brush.Dot(MathF.Sin(i * 2.4f + rise * 3) * 26, 4 - rise * 62, 1.1f * (1 - rise) + 0.3f, SKColors.White.Fade(MathF.Sin(rise * MathF.PI)));
        }
    }

    /// <summary>Half of a torn stele, its words in the colour of one of the two peoples.</summary>
    public static void HalfStele(Brush brush, SKColor stone, SKColor word, bool left)
    {
        brush.Contact(1, 0, 13, 4);
        brush.Form(Shape.Box(-12, -5, 24, 5, 1), stone.Shade(0.14f), 0.9f);
        // Mirrors the slab and its words: the whole edge is at x -9 for the left half and 9 for
        // the right, with the torn edge opposite.
        var side = left ? 1f : -1f;
        var slab = Shape.Polygon(-9 * side, -5, -9 * side, -37, -4 * side, -42, 6 * side, -41, 3 * side, -34, 7 * side, -28, 3 * side, -20, 8 * side, -12, 5 * side, -5);
        brush.Form(slab, stone, 1.1f);
        // Stays in force to the end of the method, so words running past the torn edge are cut off
        // there. Anything to be seen outside the slab must be painted before this.
        using var _ = brush.Inside(slab);
        for (var i = 0; i < 4; i++)
            brush.Stroke(Shape.Line(-5 * side, -35 + i * 7.4f, 0, -36 + i * 7.4f, 4 * side, -34 + i * 7.4f), word, 1.5f);
        for (var i = 0; i < 3; i++)
            brush.Stroke(new Vector2(-1 * side, -38 + i * 9), new Vector2(-1.6f * side, -31 + i * 9), word, 1.3f);
    }
}
