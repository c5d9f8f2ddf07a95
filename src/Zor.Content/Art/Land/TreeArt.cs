/*
 * Paints trees and tall plants in vector strokes, with the foot at the origin and heights as
 * negative y. Paint lays the ground shadow, then hands over to one painter by kind; several kinds
 * share a painter. Most sizes inside a painter are hundredths of the tree's size, through s = size
 * / 100. Trunk and Crown are the shared building blocks, and Canopy uses Crown alone, without a
 * trunk. Painting runs from back to front, so the order of calls decides what covers what. Shapes
 * that vary draw on Dice seeded from the caller's seed, so an added or moved throw changes the
 * throws that follow it.
 */
using System.Numerics;
using SkiaSharp;

namespace Zor.Content;

/// <summary>
/// Blossom, Maple and Broad have no case of their own in TreeArt.Paint and fall to Round; a new
/// value would do the same until it is given a case.
/// </summary>
enum TreeKind { Pine, Blossom, Maple, Broad, Willow, Bamboo, Dead, Ember, Cypress, Mushroom, Palm, Reeds, Fir, Frost, DatePalm, Cactus }

/// <summary>Trees with their foot at the origin. Their crowns are dabs of leaves on round masses, lit from the upper left.</summary>
static class TreeArt
{
    /// <summary>Wind is how far the crown leans in this frame, about -1 to 1.</summary>
    public static void Paint(Brush brush, TreeKind kind, float size, SKColor leaf, float wind, int seed)
    {
        // Slender kinds throw a smaller shadow: at size 100 the measure is 22 instead of 36, and
        // its depth 8.8 instead of 14.4.
        var shadow = size * (kind is TreeKind.Bamboo or TreeKind.Cypress or TreeKind.Reeds or TreeKind.Cactus ? 0.22f : 0.36f);
        // The shadow goes down before the tree so that the foot covers it, and it is pushed a
        // little to the right, away from the light.
        brush.Contact(shadow * 0.12f, 0, shadow, shadow * 0.4f, 0.5f);
        switch (kind)
        {
            case TreeKind.Pine: Pine(brush, size, leaf, wind, seed); break;
            case TreeKind.Willow: Willow(brush, size, leaf, wind, seed); break;
            case TreeKind.Bamboo: Bamboo(brush, size, leaf, wind, seed); break;
            // The leaf colour is not handed on, because these three are bare: Dead picks a bark by
            // kind and adds glow or snow.
            case TreeKind.Dead or TreeKind.Ember or TreeKind.Frost: Dead(brush, size, kind, wind, seed); break;
            case TreeKind.Fir: Fir(brush, size, leaf, wind, seed); break;
            case TreeKind.Cypress: Cypress(brush, size, leaf, wind, seed); break;
            case TreeKind.Mushroom: Mushroom(brush, size, leaf, wind); break;
            case TreeKind.Palm: Banana(brush, size, leaf, wind, seed); break;
            case TreeKind.Reeds: Reeds(brush, size, leaf, wind, seed); break;
            case TreeKind.DatePalm: DatePalm(brush, size, leaf, wind, seed); break;
            case TreeKind.Cactus: Cactus(brush, size, leaf, seed); break;
            // Only Blossom gets the other bark and the loose petals. Maple and Broad are painted
            // alike, so they differ by the leaf colour and seed that the caller passes.
            default: Round(brush, size, leaf, wind, seed, kind == TreeKind.Blossom); break;
        }
    }

    /// <summary>A treetop seen over the edge of a map, as a mass of leaves about a point.</summary>
    public static void Canopy(Brush brush, SKColor leaf, float x, float y, float radius, int seed)
    {
        // The soft shadow must come before the leaves, which cover its upper part and leave the
        // rest showing below and to the right.
        brush.Soft(Shape.Oval(x + radius * 0.2f, y + radius * 0.75f, radius * 1.1f, radius * 0.7f), Palette.Ink.Fade(0.45f), radius * 0.25f);
        // The dab stays at 2.1 whatever the radius, so a bigger treetop gets more leaves, not
        // bigger ones: radius 20 gives 115 dabs, radius 40 gives 462.
        Crown(brush, leaf, x, y, radius, radius * 0.85f, 2.1f, seed);
    }

    /// <summary>
    /// Leans what is painted until the returned scope is disposed. Callers hold it with using to
    /// the end of their method and paint the trunk before they call it, so the trunk stands still
    /// while the crown moves.
    /// </summary>
    static Brush.Scope Swaying(Brush brush, float wind)
    {
        var scope = brush.Turned(0, 0);
        // The sideways shift grows with height and is nothing at y = 0, so the foot stays put.
        // With wind 1, a point at y = -100 moves 2.2 to the right.
        brush.Canvas.Skew(-wind * 0.022f, 0);
        return scope;
    }

    /// <summary>
    /// Expects the spine from the thick end to the thin one, since the half width falls from 1.25
    /// to 0.4 of half along it. Boughs use it too, starting on the trunk.
    /// </summary>
    static void Trunk(Brush brush, SKColor bark, float half, params ReadOnlySpan<Vector2> spine)
    {
        var trunk = Shape.Ribbon(spine.ToArray(), t => half * (1.25f - t * 0.85f));
        brush.Form(trunk, bark, 1.1f);
        using var _ = brush.Inside(trunk);
        // Three lines of grain follow the spine, half of half to the left, on it, and as far to
        // the right. They keep that distance while the wood narrows, so without the clip above
        // they would run out over the thin end.
        for (var i = 0; i < 3; i++)
            brush.Stroke(Shape.Line([.. spine.ToArray().SelectMany(p => (float[])[p.X + (i - 1) * half * 0.5f, p.Y])]), bark.Shade(0.45f).Fade(0.6f), 0.5f);
    }

    /// <summary>A mass of leaves: first its dark back, then dabs that catch more light the further up and left they lie.</summary>
    static void Crown(Brush brush, SKColor leaf, float x, float y, float rx, float ry, float dab, int seed, float flat = 0.7f)
    {
        var dice = new Dice(seed);
        // The larger, darker lump lies slightly lower than the next one, which leaves a dark rim
        // that is widest underneath. Both take the same seed so that their outlines go together.
        brush.Flat(Shape.Lump(x, y + ry * 0.06f, rx * 1.05f, ry * 1.06f, 0.09f, seed, 16), leaf.Ink());
        brush.Flat(Shape.Lump(x, y, rx, ry, 0.09f, seed, 16), leaf.Shade(0.5f));
        // The count follows the area over the size of a dab. Where all three measures grow with s,
        // the count does not change with the tree's size: a mass of 17 by 13.94 with dabs of 2.3
        // gets 67.
        var count = (int)(rx * ry / (dab * dab) * 1.5f);
        SKColor[] tones = [leaf.Shade(0.42f), leaf.Shade(0.2f), leaf, leaf.Light(0.26f), leaf.Light(0.5f)];
        for (var i = 0; i < count; i++)
        {
            // From the dark lower side to the bright upper side, so that light dabs lie on top.
            float height = 1 - 2 * (i + 0.5f) / count, angle = dice.Next(0, 1) * 2 - 1;
            // dy runs from near 1 at the bottom to near -1 at the top, and the root narrows dx
            // towards both ends, which keeps the middles of the dabs inside the oval.
            float dy = -height * -1, dx = angle * MathF.Sqrt(MathF.Max(0, 1 - dy * dy));
            // Light adds height, leftness and some chance. With an even throw, dy = -0.8 and dx =
            // -0.3 give 0.926, hence tone 4, the brightest; the mirrored point gives 0.074, hence
            // tone 0. The clamp stops at 0.999 because 1 would index a sixth tone.
            var light = Math.Clamp(0.5f - dy * 0.42f - dx * 0.3f + (dice.Next() - 0.5f) * 0.42f, 0, 0.999f);
            brush.Oval(x + dx * rx, y + dy * ry, dab * dice.Next(0.7f, 1.25f), dab * flat * dice.Next(0.7f, 1.2f), tones[(int)(light * 5)]);
        }
    }

    static void Round(Brush brush, float size, SKColor leaf, float wind, int seed, bool blossom)
    {
        var s = size / 100;
        var bark = blossom ? Tone.Hex(0x5C4344) : Tone.Hex(0x6B4C38);
        // The trunk comes first, then a bough to each side that starts inside it. The masses of
        // leaves painted later hide all three upper ends.
        Trunk(brush, bark, 5.2f * s, new(0, 1), new(1.5f * s, -18 * s), new(-2 * s, -34 * s), new(2 * s, -56 * s));
        Trunk(brush, bark, 2.4f * s, new(-1 * s, -30 * s), new(-14 * s, -42 * s), new(-24 * s, -54 * s));
        Trunk(brush, bark, 2.2f * s, new(1 * s, -34 * s), new(14 * s, -46 * s), new(23 * s, -56 * s));
        using var _ = Swaying(brush, wind);
        // Later masses cover earlier ones: the low outer ones come first and the middle one at -66
        // last, so that it ties the others together.
        ReadOnlySpan<(float X, float Y, float R)> masses = [(-24, -56, 17), (24, -58, 18), (0, -50, 17), (-13, -74, 19), (15, -77, 18), (1, -66, 20)];
        var i = 0;
        foreach (var (x, y, r) in masses)
            Crown(brush, leaf, x * s, y * s, r * s, r * 0.82f * s, 2.3f * s, seed * 17 + i++);
        if (!blossom) return;
        // Petals are thrown between the ground and the crown's lower edge. They lean with the
        // crown, drift a further 3 per unit of wind, and keep their size of 1.1 by 0.7 on trees of
        // any size.
        var dice = new Dice(seed);
        for (var petal = 0; petal < 5; petal++)
            brush.Oval(dice.Next(-34, 34) * s, dice.Next(-32, -4) * s + wind * 3, 1.1f, 0.7f, leaf.Light(0.4f));
    }

    static void Pine(Brush brush, float size, SKColor leaf, float wind, int seed)
    {
        // The parity of the seed mirrors the tree. Each x of trunk, boughs and pads must be
        // multiplied by turn, or the pads would part from their branches.
        float s = size / 100, turn = seed % 2 == 0 ? 1 : -1;
        var bark = Tone.Hex(0x74503E);
        Trunk(brush, bark, 4.6f * s, new(0, 1), new(4 * s * turn, -20 * s), new(-5 * s * turn, -44 * s), new(3 * s * turn, -66 * s), new(0, -88 * s));
        Trunk(brush, bark, 1.8f * s, new(1 * s * turn, -30 * s), new(18 * s * turn, -38 * s), new(30 * s * turn, -40 * s));
        Trunk(brush, bark, 1.7f * s, new(-4 * s * turn, -46 * s), new(-18 * s * turn, -54 * s), new(-28 * s * turn, -56 * s));
        // The first two pads rest on the ends of the two boughs, at 30, -40 and -28, -56; the
        // other three gather round the top of the trunk. Move a bough and its pad must follow.
        using var _ = Swaying(brush, wind);
        // Flat pads of needles, like clouds that rest on the branches.
        ReadOnlySpan<(float X, float Y, float R)> pads = [(28, -43, 16), (-27, -59, 17), (17, -67, 16), (-9, -78, 17), (3, -93, 14)];
        var i = 0;
        foreach (var (x, y, r) in pads)
        {
            float px = x * s * turn, py = y * s;
            Crown(brush, leaf, px, py, r * s * 1.12f, r * 0.42f * s, 1.7f * s, seed * 13 + i, 0.5f);
            // The step of i belongs here, after Crown has used it, so that leaves and needles of
            // one pad go by the same number.
            var dice = new Dice(seed + i++);
            for (var needle = 0; needle < 15; needle++)
            {
                // Needles start within 1.05 of r to each side, just inside the pad's 1.12, and
                // mostly in its upper half, so that their strokes stand up from the top.
                var at = new Vector2(px + dice.Next(-1, 1) * r * s * 1.05f, py + dice.Next(-0.34f, 0.2f) * r * s);
                brush.Stroke(at, at + new Vector2(dice.Next(-1.4f, 1.4f), -2.6f) * s, leaf.Light(dice.Next(0.1f, 0.45f)).Fade(0.85f), 0.5f);
            }
        }
    }

    /// <summary>
    /// Does without Swaying: the wind moves each strand by itself, least at the top and most at the
    /// tip, while trunk and crown stay still.
    /// </summary>
    static void Willow(Brush brush, float size, SKColor leaf, float wind, int seed)
    {
        var s = size / 100;
        Trunk(brush, Tone.Hex(0x6A5844), 5 * s, new(0, 1), new(-3 * s, -22 * s), new(3 * s, -44 * s), new(0, -66 * s));
        Crown(brush, leaf.Shade(0.12f), 0, -72 * s, 30 * s, 18 * s, 2.2f * s, seed);
        var dice = new Dice(seed * 3 + 1);
        // The first layer is darker and hangs behind; the second starts 7 hundredths lower and is
        // lighter, which gives the curtain depth.
        for (var layer = 0; layer < 2; layer++)
        {
            for (var i = 0; i < 17; i++)
            {
                // t runs from -1 to 1 over the 17 strands. The square of t rounds the top: the
                // middle strand starts at -84 and the outer ones at -67, and those are up to a
                // fifth shorter.
                float t = i / 16f * 2 - 1, x = t * 33 * s, top = (-84 + 17 * t * t) * s + layer * 7 * s, length = dice.Next(40, 62) * s * (1 - 0.2f * t * t);
                // The sine gives neighbouring strands different reach, between 1.8 and 4.6
                // hundredths per unit of wind, so that they do not swing as one sheet.
                var sway = wind * (3.2f + 1.4f * MathF.Sin(i * 1.7f)) * s;
                var tone = layer == 0 ? leaf.Shade(0.25f) : leaf.Light(dice.Next(0, 0.35f));
                Vector2[] spine = [new(x * 0.8f, top), new(x * 1.06f + sway * 0.3f, top + length * 0.45f), new(x * 1.02f + sway, top + length)];
                brush.Stroke(Shape.Line(spine[0].X, spine[0].Y, spine[1].X, spine[1].Y, spine[2].X, spine[2].Y), tone.Shade(0.3f), 0.6f * s + 0.2f);
                for (var at = 0.08f; at < 1; at += 0.085f)
                {
                    // Two rounds of Lerp give the point on a quadratic curve with the middle of
                    // the spine as its control point, so the leaves follow a smooth bow.
                    var p = Vector2.Lerp(Vector2.Lerp(spine[0], spine[1], at), Vector2.Lerp(spine[1], spine[2], at), at);
                    // The leaf's side comes from its place on the strand, not from the dice: at
                    // 0.08 it lies about 1.1 to the right, at 0.165 about 0.95 to the left. The
                    // pattern is thus the same on each strand and in each frame.
                    brush.Oval(p.X + (at * 37 % 1 - 0.5f) * 2.4f * s, p.Y, 0.95f * s + 0.15f, 2.2f * s, tone);
                }
            }
        }
    }

    static void Bamboo(Brush brush, float size, SKColor leaf, float wind, int seed)
    {
        var s = size / 100;
        var dice = new Dice(seed * 5 + 2);
        for (var stalk = 0; stalk < 7; stalk++)
        {
            // Stalks stand 4.6 apart about the middle, with some chance, and y sets them in three
            // rows. Wind goes into bend, so the joints and blades reckoned from it move along.
            float root = (stalk - 3) * 4.6f * s + dice.Next(-1.5f, 1.5f) * s, tall = dice.Next(70, 104) * s, bend = dice.Next(-7, 7) * s + wind * 2.6f * s,
                y = (stalk % 3 - 1) * 2 * s;
            var green = stalk % 2 == 0 ? leaf : leaf.Shade(0.16f);
            brush.Form(Shape.Ribbon([new(root, y), new(root + bend * 0.25f, y - tall * 0.5f), new(root + bend, y - tall)], t => 1.45f * s * (1.1f - t * 0.6f)), green, 1, 0.35f);
            // Eight joints, from 0.1 to 0.905 of the height.
            for (var joint = 0.1f; joint < 1; joint += 0.115f)
            {
                // Squaring joint keeps the marks on the stalk: halfway up it gives a quarter of
                // the bend, which is where the ribbon's middle point lies.
                float x = root + bend * joint * joint, at = y - tall * joint;
                brush.Stroke(new Vector2(x - 1.5f * s, at), new Vector2(x + 1.5f * s, at), green.Shade(0.55f), 0.55f);
                brush.Stroke(new Vector2(x - 1.2f * s, at + 0.6f), new Vector2(x + 1 * s, at + 0.6f), green.Light(0.5f), 0.4f);
                // The first three joints, up to 0.33, stay bare; blades start at 0.445.
                if (joint < 0.42f) continue;
                for (var blade = 0; blade < 4; blade++)
                {
                    // Positive degrees point below the horizontal here, so even blades hang to the
                    // right and odd ones to the left. The first two are dark, and the later two
                    // lie over them in a lighter tone.
                    var angle = dice.Next(15, 75) + (blade % 2 == 0 ? 0 : 90) + wind * 5;
                    var tip = new Vector2(x, at) + Shape.Polar(angle, dice.Next(8, 13) * s);
                    brush.Flat(Shape.Leaf(new(x, at), tip, 0.85f * s), blade < 2 ? leaf.Shade(0.3f) : leaf.Light(dice.Next(0, 0.4f)));
                }
            }
        }
    }

    static void Dead(Brush brush, float size, TreeKind kind, float wind, int seed)
    {
        var s = size / 100;
        var ember = kind == TreeKind.Ember;
        var bark = ember ? Tone.Hex(0x3A2C30) : kind == TreeKind.Frost ? Tone.Hex(0x56566E) : Tone.Hex(0x5E5358);
        // Branches and sparks share these dice, and the branches throw first, so a change in
        // Branch also moves the sparks. Wind never reaches Branch: a bare tree stands still, and
        // only the embers stir.
        var dice = new Dice(seed * 7 + 3);
        // Straight up is -90 degrees. The lengths shrink by at most 0.74 a step, so the longest
        // way from foot to twig is about 90 hundredths of size.
        Branch(new(0, 1), -90 + dice.Next(-6, 6), 30 * s, 5 * s, 0);
        if (!ember) return;
        for (var i = 0; i < 7; i++)
            brush.Radial(dice.Next(-20, 20) * s, dice.Next(-80, -20) * s - wind * 4, 2.4f * s, 2.4f * s, Palette.Flame.Fade(0.7f + 0.3f * wind));

        // Paints one branch, then two more from its end, down to depth 4: 31 in all. A branch
        // narrows to 0.55 of its half width and its children start at 0.58 and 0.55, so the joints
        // look grown together. Only the first three generations glow in an ember tree. Snow goes
        // by depth, not by slope: each branch but the trunk gets it, lifted by 0.7 of half onto
        // its upper side.
        void Branch(Vector2 from, float degrees, float length, float half, int depth)
        {
            var middle = from + Shape.Polar(degrees + dice.Next(-12, 12), length * 0.5f);
            var to = middle + Shape.Polar(degrees + dice.Next(-16, 16), length * 0.5f);
            brush.Form(Shape.Ribbon([from, middle, to], t => half * (1 - t * 0.45f)), bark, 1, 0.35f);
            if (ember && depth < 3)
                brush.Stroke(Shape.Line(from.X, from.Y, middle.X, middle.Y, to.X, to.Y), Palette.Flame.Fade(0.55f), half * 0.25f);
            // Snow rests on whatever lies flat enough.
            if (kind == TreeKind.Frost && depth > 0)
                brush.Stroke(Shape.Line(from.X, from.Y - half * 0.7f, middle.X, middle.Y - half * 0.7f, to.X, to.Y - half * 0.7f), Snow, half * 0.8f + 0.4f);
            if (depth == 4) return;
            Branch(to, degrees - dice.Next(18, 42), length * 0.74f, half * 0.58f, depth + 1);
            Branch(to, degrees + dice.Next(18, 42), length * 0.7f, half * 0.55f, depth + 1);
        }
    }

    /// <summary>
    /// Used by the frosted branches and the fir. WinterArt.Snow is a separate field with the same
    /// tone, so change both to keep the snow alike.
    /// </summary>
    static readonly SKColor Snow = Tone.Hex(0xEFF6FA);

    /// <summary>A fir whose boughs bend under the snow.</summary>
    static void Fir(Brush brush, float size, SKColor leaf, float wind, int seed)
    {
        var s = size / 100;
        Trunk(brush, Tone.Hex(0x5A4238), 3.4f * s, new(0, 1), new(0, -18 * s));
        using var _ = Swaying(brush, wind);
        var dice = new Dice(seed * 7 + 1);
        const int Tiers = 6;
        for (var tier = 0; tier < Tiers; tier++)
        {
            // Tiers go from the ground up, each over the peak of the one below: the first reaches
            // from -10 to -35, the second from -23 to -46.5. The last is 10.5 to each side and
            // peaks at -92.5.
            float t = tier / (float)Tiers, half = (33 - 27 * t) * s, low = (-10 - 78 * t) * s, rise = (25 - 9 * t) * s;
            var points = new List<Vector2> { new(0, low - rise) };
            const int Boughs = 6;
            // Along the hem the tips of the boughs hang lower than the gaps between them.
            for (var i = 0; i <= Boughs * 2; i++)
            {
                // Even steps are tips, odd ones gaps, and the middle of the hem hangs 5 lower than
                // its ends. Before chance, i = 6 hangs 8.4 and i = 1 only 0.53.
                float across = 1 - i / (float)Boughs, hang = (1 - across * across) * 5 * s + (i % 2 == 0 ? 3.4f * s : -1 * s) + dice.Next(-1, 1) * s;
                points.Add(new(across * half * (i % 2 == 0 ? 1 : 0.94f), low + hang));
            }

            var skirt = Shape.Polygon([.. points.SelectMany(p => (float[])[p.X, p.Y])]);
            brush.Form(skirt, leaf.Light(0.05f * tier), 0.9f, 0.35f);
            // The clip ends with each turn of the loop, so it holds shade and snow within this
            // tier and does not cut the next one.
            using var inside = brush.Inside(skirt);
            brush.Soft(Shape.Box(-half, low - 2 * s, half * 2, 9 * s), leaf.Shade(0.6f).Fade(0.55f), 2 * s);
            // The snow lies thick where the sun falls and thin on the other side.
            var cap = Shape.Smooth(0, low - rise - 2 * s, half * 0.34f, low - rise * 0.5f, half * 0.66f, low - rise * 0.12f, half * 0.3f, low - rise * 0.2f,
                half * 0.06f, low - rise * 0.02f, -half * 0.22f, low - rise * 0.16f, -half * 0.5f, low + rise * 0.1f, -half * 0.74f, low - rise * 0.02f,
                -half * 1.02f, low + rise * 0.12f, -half * 0.6f, low - rise * 0.42f);
            // The same cap is painted twice: blue in place, then white moved up and left by 0.9,
            // so that a blue edge stays along the lower right.
            brush.Flat(cap, Tone.Hex(0xB7CDE2));
            using var lit = brush.Turned(-0.9f * s, -0.9f * s);
            brush.Flat(cap, Snow);
        }
    }

    static void Cypress(Brush brush, float size, SKColor leaf, float wind, int seed)
    {
        var s = size / 100;
        Trunk(brush, Tone.Hex(0x5E4A40), 2.6f * s, new(0, 1), new(0, -12 * s));
        using var _ = Swaying(brush, wind);
        // Six masses 14 apart and 12 high to each side overlap into one column. They narrow from
        // 15 to 4.5, and flat at 1.1 turns the dabs upright.
        for (var i = 0; i < 6; i++)
            Crown(brush, leaf, MathF.Sin(i * 2.1f) * 1.5f * s, (-16 - i * 14) * s, (15 - i * 2.1f) * s, 12 * s, 1.9f * s, seed * 11 + i, 1.1f);
    }

    static void Mushroom(Brush brush, float size, SKColor cap, float wind)
    {
        var s = size / 100;
        // Each entry is place, height and cap width in hundredths; the tallest comes last and
        // stands in front. Wind moves nothing here but the strength of the glow, from 0.2 to 0.36.
        foreach (var (x, tall, wide) in (ReadOnlySpan<(float, float, float)>)[(-20, 38, 17), (17, 54, 21), (-3, 84, 32)])
        {
            brush.Radial(x * s, -tall * s, wide * 1.7f * s, wide * 1.3f * s, cap.Light(0.4f).Fade(0.28f + 0.08f * wind));
            brush.Form(Shape.Ribbon([new(x * s, 1), new((x + 2) * s, -tall * 0.5f * s), new(x * s, -tall * s)], t => wide * 0.22f * s * (1.2f - t * 0.4f)), Tone.Hex(0xD9CCDC), 1);
            var top = -tall * s;
            brush.Form(Shape.Smooth((x - wide) * s, top + 3 * s, (x - wide) * s, top + 3 * s, (x - wide * 0.7f) * s, top - wide * 0.55f * s, x * s, top - wide * 0.85f * s,
                (x + wide * 0.7f) * s, top - wide * 0.55f * s, (x + wide) * s, top + 3 * s, (x + wide) * s, top + 3 * s, x * s, top + wide * 0.22f * s), cap, 1.1f);
            // Spots are given as shares of the cap's width from its rim line, so they keep their
            // places on caps of any width.
            foreach (var (dx, dy, r) in (ReadOnlySpan<(float, float, float)>)[(-0.45f, -0.25f, 0.13f), (0.1f, -0.5f, 0.16f), (0.5f, -0.15f, 0.11f), (-0.05f, -0.12f, 0.09f)])
                brush.Oval((x + dx * wide) * s, top + dy * wide * s, r * wide * s, r * wide * 0.8f * s, cap.Light(0.8f).Fade(0.9f));
        }
    }

    static void Banana(Brush brush, float size, SKColor leaf, float wind, int seed)
    {
        var s = size / 100;
        Trunk(brush, Tone.Hex(0x8A7A4A), 5 * s, new(0, 1), new(2 * s, -25 * s), new(0, -48 * s));
        var dice = new Dice(seed);
        for (var i = 0; i < 9; i++)
        {
            // Nine blades fan out about straight up, from -186 to 6 degrees in still air. Odd ones
            // are drawn in by a fifth, which breaks the even spacing.
            var angle = -90 + (i - 4) * 24 * (i % 2 == 0 ? 1 : 0.8f) + wind * 2;
            // The further a blade leans from the middle, the lower its tip sinks, up to 14
            // hundredths for the outermost.
            var tip = new Vector2(0, -48 * s) + Shape.Polar(angle, dice.Next(36, 48) * s) + new Vector2(0, MathF.Abs(i - 4) * 3.5f * s);
            var blade = Shape.Leaf(new(0, -46 * s), tip, 4.6f * s, (i - 4) * -1.6f * s);
            brush.Form(blade, i % 2 == 0 ? leaf : leaf.Shade(0.18f), 1, 0.35f);
            brush.Stroke(new Vector2(0, -46 * s), Vector2.Lerp(new(0, -46 * s), tip, 0.9f), leaf.Light(0.45f), 0.6f);
        }
    }

    static void Reeds(Brush brush, float size, SKColor leaf, float wind, int seed)
    {
        var s = size / 100;
        var dice = new Dice(seed * 3 + 7);
        for (var i = 0; i < 16; i++)
        {
            // Wind goes into the bend of the tips alone, so the feet stay where the dice put them.
            float x = dice.Next(-24, 24) * s, tall = dice.Next(40, 88) * s, bend = dice.Next(-10, 10) * s + wind * 6 * s;
            brush.Flat(Shape.Leaf(new(x, dice.Next(-3, 4) * s), new(x + bend, -tall), 1.5f * s, bend * 0.1f), i % 3 == 0 ? leaf.Light(0.3f) : i % 3 == 1 ? leaf : leaf.Shade(0.3f));
            // Each fourth reed, four in all, carries a brown head that starts just below the tip
            // and runs on past it along the same lean.
            if (i % 4 == 0)
                brush.Form(Shape.Limb(new(x + bend * 0.96f, -tall * 0.98f), 1.7f * s, new(x + bend * 1.05f, -tall * 1.12f), 1.3f * s), Tone.Hex(0x8A5A3C), 1, 0.3f);
        }
    }

    /// <summary>A slender ringed trunk and arching fronds, with dates under them.</summary>
    static void DatePalm(Brush brush, float size, SKColor leaf, float wind, int seed)
    {
        // The seed's parity chooses the side. Trunk, rings and crown all reckon from lean, so they
        // stay together.
        float s = size / 100, lean = (seed % 2 == 0 ? 12 : -10) * s;
        Vector2[] trunk = [new(0, 1), new(lean * 0.15f, -24 * s), new(lean * 0.5f, -48 * s), new(lean, -72 * s)];
        var bark = Tone.Hex(0x8A6448);
        brush.Form(Shape.Ribbon(trunk, t => (4.4f - t * 1.9f) * s), bark, 1.1f);
        for (var ring = 0.04f; ring < 1; ring += 0.055f)
        {
            // The square of ring follows the trunk's bow closely, and half stays 0.2 hundredths
            // inside the bark's edge.
            float x = lean * ring * ring, y = -72 * s * ring, half = (4.2f - ring * 1.9f) * s;
            brush.Stroke(Shape.Line(x - half, y - 1, x, y + 1, x + half, y - 1), bark.Shade(0.5f).Fade(0.8f), 0.6f);
        }

        var crown = new Vector2(lean, -72 * s);
        var dice = new Dice(seed * 9 + 4);
        // The fronds behind come first, dark; those in front catch the sun.
        foreach (var front in new[] { false, true })
        {
            // The dates are painted here, between the two rounds of fronds, so they cover the back
            // ones and hang behind the front ones. Whole division by 4 makes three rows of four: i
            // = 7 is the right end of the second row.
            if (front)
                for (var i = 0; i < 12; i++)
                    brush.Form(Shape.Oval(crown.X + (i % 4 - 1.5f) * 2.6f * s, crown.Y + (5 + i / 4 * 2.6f) * s, 1.6f * s, 2 * s), i % 2 == 0 ? Palette.Flame.Shade(0.15f) : Palette.Amber, 1, 0.25f);
            for (var i = 0; i < 7; i++)
            {
                float side = (i - 3) / 3f, reach = dice.Next(34, 42) * s, sway = wind * 2.4f * s;
                // Outer tips droop: in the front round the middle one ends 10 above the crown, the
                // outermost 24 below it. The arch point in the next line takes only half the sway.
                var tip = crown + new Vector2(side * reach + sway, (front ? 10 : -8) * s + side * side * 14 * s - (1 - MathF.Abs(side)) * 20 * s);
                var top = crown + new Vector2(side * reach * 0.55f + sway * 0.5f, -(24 - 6 * MathF.Abs(side)) * s + (front ? 6 * s : 0));
                Frond(brush, crown, top, tip, s, front ? leaf.Light(0.1f + 0.16f * dice.Next()) : leaf.Shade(0.3f));
            }
        }
    }

    static void Frond(Brush brush, Vector2 root, Vector2 top, Vector2 tip, float s, SKColor leaf)
    {
        // Sets 18 pairs of leaflets along the quadratic curve from root to tip that bends towards
        // top.
        for (var t = 0.12f; t <= 1; t += 0.05f)
        {
            var at = Vector2.Lerp(Vector2.Lerp(root, top, t), Vector2.Lerp(top, tip, t), t);
            // The tiny offset keeps Normalize from dividing by zero. The middle frond in still air
            // goes straight up and back down, so its direction passes through nothing on the way.
            var along = Vector2.Normalize(Vector2.Lerp(top - root, tip - top, t) + new Vector2(1e-4f, 0));
            // Leaflets grow over the first quarter and then shorten: about 4.9 at t = 0.12, 9.3 at
            // 0.25 and near 4 at the tip, in hundredths.
            var length = 11 * s * (1 - 0.62f * t) * MathF.Min(1, t * 4);
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            {
                var out1 = new Vector2(-along.Y, along.X) * side * length * 0.7f + along * length * 0.8f + new Vector2(0, length * 0.4f);
                brush.Flat(Shape.Leaf(at, at + out1, 0.75f * s), side < 0 ? leaf : leaf.Shade(0.16f));
            }
        }

        // The middle point is the curve's own point at t = 0.5, so the rib runs where the leaflets
        // are rooted.
        brush.Stroke(Shape.Line(root.X, root.Y, (root.X + 2 * top.X + tip.X) / 4, (root.Y + 2 * top.Y + tip.Y) / 4, tip.X, tip.Y), leaf.Light(0.35f), 0.7f * s + 0.15f);
    }

    static void Cactus(Brush brush, float size, SKColor leaf, int seed)
    {
        float s = size / 100, turn = seed % 2 == 0 ? 1 : -1;
        // Arms come before the column, which then covers their inner ends. Positions go in as
        // hundredths and are scaled inside Arm and Column.
        Arm(12 * turn, -34, 24 * turn, -62, 5.4f);
        Arm(-12 * turn, -24, -22 * turn, -46, 4.8f);
        Column(Shape.Limb(new(0, 0), 8 * s, new(0, -80 * s), 7 * s), 0, -88, 0, 8);
        for (var i = 0; i < 3; i++)
            brush.Form(Shape.Oval((i - 1) * 3.4f * s, (i == 1 ? -90 : -87) * s, 2.4f * s, 2 * s), i == 1 ? Palette.Rose : Palette.Plum, 1, 0.3f);

        // Joins a level limb from the trunk and an upright one into a single path, so that no edge
        // shows at the elbow. Ribs are asked for only from y down to the elbow.
        void Arm(float elbowX, float elbowY, float x, float y, float half) => Column(Shape.Join(
            Shape.Limb(new(0, elbowY * s), half * s, new(x * s, elbowY * s), half * s), Shape.Limb(new(x * s, elbowY * s), half * s, new(x * s, y * s), half * 0.9f * s)), x, y, elbowY, half);

        // Takes a path that is already scaled, but x, top, foot and half in hundredths. The clip
        // ends with the call, which leaves the flowers free to stand out above the column.
        void Column(SKPath path, float x, float top, float foot, float half)
        {
            brush.Form(path, leaf, 1.2f);
            using var _ = brush.Inside(path);
            for (var rib = -2; rib <= 2; rib++)
            {
                var at = (x + rib * half * 0.42f) * s;
                brush.Stroke(new Vector2(at, top * s), new Vector2(at, foot * s), (rib < 0 ? leaf.Light(0.25f) : leaf.Shade(0.35f)).Fade(0.7f), 0.6f);
                // Odd ribs shift their spines by half of the 6 between two spines, up for rib -1
                // and down for rib 1, so neighbouring rows are staggered.
                for (var spine = top; spine < foot; spine += 6) brush.Dot(at, (spine + rib % 2 * 3) * s, 0.45f, Palette.Bone);
            }
        }
    }
}
