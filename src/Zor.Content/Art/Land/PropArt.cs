/*
 * Paints the props of a map, such as rocks, stalls, graves, flags and fires, and also distant ink
 * mountains, from plain shapes on a Brush. Up is negative y, and later strokes cover earlier ones,
 * so the order of statements is the order of depth: ground shadow first, then the body, then
 * details and glow. The class keeps no state of its own; size, colours, seed and time all come in
 * as arguments. Methods that take a time build it from whole waves per cycle, so time 1 looks like
 * time 0 and a loop closes without a jump. Jar, Halves, Flames and Peak are building blocks for
 * larger props here, and HouseArt and WeaponArt lend columns, roofs, lanterns and swords.
 */
using System.Numerics;
using SkiaSharp;

namespace Zor.Content;

/// <summary>The small things that make a place lived in. Everything stands with its foot at the origin.</summary>
static class PropArt
{
    /// <summary>
    /// Three lumps make one boulder, the two lower ones first and the highest and largest in front.
    /// All offsets and radii are shares of size, so the rock keeps its proportions at any scale.
    /// </summary>
    public static void Rock(Brush brush, float size, SKColor color, int seed)
    {
        brush.Contact(size * 0.08f, 0, size * 0.75f, size * 0.24f);
        foreach (var (x, y, r) in (ReadOnlySpan<(float, float, float)>)[(-0.25f, -0.22f, 0.36f), (0.3f, -0.16f, 0.26f), (0.02f, -0.3f, 0.44f)])
        {
            // The stone's own x goes into the seed, which gives the three lumps different outlines
            // from a single seed.
            var stone = Shape.Lump(x * size, y * size, r * size, r * size * 0.86f, 0.16f, seed + (int)(x * 100), 9);
            brush.Form(stone, color, 1.1f);
            // Keeps the highlight and the moss on this stone. The scope ends with each turn of the
            // loop, otherwise the next stone would be cut to the outline of the one before.
            using var _ = brush.Inside(stone);
            brush.Flat(Shape.Lump((x - r * 0.25f) * size, (y - r * 0.5f) * size, r * 0.66f * size, r * 0.34f * size, 0.2f, seed + 5, 8), color.Light(0.3f).Fade(0.7f));
            brush.Soft(Shape.Oval((x - r * 0.3f) * size, (y - r * 0.72f) * size, r * 0.5f * size, r * 0.16f * size), Palette.Moss.Fade(0.6f), size * 0.03f);
        }
    }

    /// <summary>A guardian lion with one paw on a ball.</summary>
    public static void Lion(Brush brush, SKColor stone)
    {
        // Built from back to front: plinth, body, forelegs, ball, mane, and the face last. The
        // plinth is 8 high, so the body and paws rest near y = -8.
        brush.Contact(1, 0, 13, 4);
        brush.Form(Shape.Box(-10, -8, 20, 8, 1), stone.Shade(0.12f), 0.9f);
        brush.Stroke(Shape.Box(-8, -6, 16, 4, 0.5f), stone.Shade(0.45f).Fade(0.7f), 0.6f);
        brush.Form(Shape.Smooth(-6.4f, -8, -7.4f, -15, -4, -21, 4, -21, 7.4f, -14, 6.8f, -8), stone, 1.2f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            brush.Form(Shape.Limb(new(side * 4, -17), 2.4f, new(side * 4.4f, -9.4f), 2.2f), stone.Light(0.08f), 1.1f, 0.35f);
        brush.Form(Shape.Oval(-4.6f, -9.4f, 2.4f, 2.2f), stone.Light(0.2f), 1.2f, 0.3f);
        // Eleven curls in steps of 24 degrees span 240 degrees, from 150 to 390, and leave the
        // remaining 120 open.
        for (var i = 0; i < 11; i++)
        {
            // The mane: a wreath of curls around the face.
            var curl = Shape.Polar(150 + i * 24, 7.2f);
            brush.Form(Shape.Oval(curl.X, -25 + curl.Y * 0.92f, 2.5f, 2.4f), stone.Shade(0.06f), 1.2f, 0.35f);
        }

        // The face comes after the mane and covers the inner part of the curls, so that only their
        // outer edge frames it.
        brush.Form(Shape.Smooth(-5.8f, -27, -3, -31, 3, -31, 5.8f, -27, 5, -21, 0, -18.6f, -5, -21), stone.Light(0.14f), 1.2f, 0.35f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            brush.Form(Shape.Oval(side * 2.5f, -26.4f, 1.5f, 1.3f), stone.Light(0.35f), 1, 0.3f);
            brush.Dot(side * 2.4f, -26.2f, 0.6f, Palette.Ink);
            brush.Stroke(Shape.Line(side * 0.9f, -27.6f, side * 2.6f, -28.8f, side * 4.6f, -27.6f), stone.Shade(0.55f), 1);
        }

        brush.Form(Shape.Oval(0, -23.8f, 1.9f, 1.2f), stone.Shade(0.12f), 1.1f, 0.35f);
        brush.Flat(Shape.Smooth(-3, -22, 0, -21.4f, 3, -22, 1.8f, -19.8f, -1.8f, -19.8f), stone.Shade(0.85f));
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            brush.Flat(Shape.Polygon(side * 1.9f - 0.5f, -21.8f, side * 1.9f + 0.5f, -21.8f, side * 1.9f, -20.5f), SKColors.White);
    }

    public static void Well(Brush brush, HouseStyle style)
    {
        // The rim, the water and then the posts go on top of the wall in that order; the roof
        // follows because it must cover the upper ends of the posts.
        brush.Contact(1, 0, 17, 5);
        brush.Form(Shape.Smooth(-12, -9, 0, -12.5f, 12, -9, 12, -2, 0, 1.5f, -12, -2), Palette.Stone, 1.1f);
        brush.Form(Shape.Oval(0, -9, 11.4f, 3.6f), Palette.Stone.Light(0.2f), 0.6f, 0.3f);
        brush.Wash(Shape.Oval(0, -8.7f, 9, 2.7f), Palette.DeepWater.Shade(0.5f), Palette.DeepWater);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            HouseArt.Column(brush, side * 10, -6, 20, 1.2f, style.Wood);
        HouseArt.Roof(brush, 0, -24, 15, 8, 9, style, ridge: true);
        // The rope ends at -15, one unit below the bucket's upper edge at -16. The bucket is
        // painted afterwards and hides the join.
        brush.Stroke(new Vector2(0, -25), new Vector2(0, -15), Palette.Straw, 0.7f);
        brush.Form(Shape.Polygon(-2.6f, -16, 2.6f, -16, 2, -11.4f, -2, -11.4f), Palette.Wood, 1, 0.3f);
    }

    /// <summary>
    /// The number in goods shifts the cycles of colour and shape along the counter, so stalls with
    /// different numbers show different wares. It must not be negative: the remainder would keep
    /// the sign and index the colours below zero.
    /// </summary>
    public static void Stall(Brush brush, HouseStyle style, SKColor cloth, int goods)
    {
        brush.Contact(1, 0, 27, 6);
        foreach (var x in (ReadOnlySpan<float>)[-22, 22]) HouseArt.Column(brush, x, -1, 34, 1.1f, style.Wood);
        // Shade under the awning. It lies behind the counter and the wares, which therefore stay
        // bright in front of it.
        brush.Soft(Shape.Box(-21, -30, 42, 20), Palette.Ink.Fade(0.3f), 2);
        brush.Form(Shape.Box(-23, -14, 46, 13, 1), style.Wood.Light(0.12f), 0.8f);
        brush.Form(Shape.Box(-24, -15.5f, 48, 3, 0.8f), style.Wood.Light(0.3f), 0.8f);
        // Five colours and three shapes repeat together only after 15 steps, so no two of the
        // eight wares are alike. With goods = 0, wares 0 and 5 are both cinnabar, but the first is
        // a jar (0 % 3 = 0) and the other a heap of three (5 % 3 = 2). The shapes end between
        // -15.7 and -15.4, on the counter's top at -15.5.
        for (var i = 0; i < 8; i++)
        {
            var x = -19 + i * 5.4f;
            SKColor[] colors = [Palette.Cinnabar, Palette.Amber, Palette.Jade, Palette.Plum, Palette.Azure];
            var color = colors[(i + goods) % 5];
            if ((i + goods) % 3 == 0)
                brush.Form(Shape.Join(Shape.Oval(x, -17.6f, 2.1f, 2.2f), Shape.Oval(x, -20.8f, 1.2f, 1.2f)), color, 1.1f, 0.3f);
            else if ((i + goods) % 3 == 1) brush.Form(Shape.Box(x - 2.2f, -19.6f, 4.4f, 4.2f, 0.7f), color, 1, 0.3f);
            else
                foreach (var (dx, dy) in (ReadOnlySpan<(float, float)>)[(-1.2f, 0), (1.2f, 0), (0, -1.8f)])
                    brush.Form(Shape.Oval(x + dx, -16.9f + dy, 1.3f, 1.2f), color, 1, 0.25f);
        }
        // A striped awning with a scalloped hem.
        for (var i = 0; i < 8; i++)
        {
            // Each strip is 6.5 wide at the hem but 5 wide at the top, so the awning spreads from
            // -20..20 above to -26..26 below. Both widths times eight must stay centred on zero if
            // the number of strips changes.
            float left = -26 + i * 6.5f, top = -20 + i * 5;
            brush.Form(Shape.Smooth(top, -41, top, -41, top + 5, -41, top + 5, -41, left + 6.5f, -31, left + 6.5f, -31, left + 3.2f, -27.6f, left, -31, left, -31),
                i % 2 == 0 ? cloth : Palette.White, 0.8f, 0.3f);
        }
    }

    /// <summary>
    /// Two crates stand on the ground and the third rests on them with its foot at -9.6, so it has
    /// to stay last in the list. Only an even seed adds the jar at the side.
    /// </summary>
    public static void Crates(Brush brush, int seed)
    {
        brush.Contact(1, 0, 14, 4.4f);
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(-10, 0, 10), (1, 0.6f, 9), (-5, -9.6f, 8)])
        {
            brush.Form(Shape.Box(x, y - size, size, size, 0.6f), Palette.Wood.Light(0.14f), 0.8f);
            brush.Stroke(new Vector2(x + 1, y - 1), new Vector2(x + size - 1, y - size + 1), Palette.Wood.Shade(0.25f), 1);
            brush.Stroke(new Vector2(x + 0.5f, y - size + 1.2f), new Vector2(x + size - 0.5f, y - size + 1.2f), Palette.Wood.Light(0.34f), 0.8f);
        }

        if (seed % 2 == 0) Jar(brush, 13, 1, 7, Palette.Clay);
    }

    /// <summary>
    /// Here x and y give the middle of the foot, and size is a unit rather than the height: the jar
    /// is 1.45 sizes tall and about 1.24 wide, so size 7 gives roughly 10 by 9. The lid is painted
    /// last and covers the open neck.
    /// </summary>
    public static void Jar(Brush brush, float x, float y, float size, SKColor clay)
    {
        brush.Form(Shape.Smooth(x - size * 0.32f, y - size * 1.3f, x + size * 0.32f, y - size * 1.3f, x + size * 0.62f, y - size * 0.7f, x + size * 0.36f, y,
            x - size * 0.36f, y, x - size * 0.62f, y - size * 0.7f), clay, 1.2f);
        brush.Form(Shape.Box(x - size * 0.4f, y - size * 1.45f, size * 0.8f, size * 0.26f, 0.6f), Palette.Lacquer, 0.9f, 0.3f);
    }

    /// <summary>A plank bridge seen from above, with its railings; it may run either way.</summary>
    public static void Bridge(Brush brush, float left, float top, float width, float height, SKColor wood, bool across)
    {
        // The shadow is shifted right and down, which lifts the bridge off the water although it
        // is seen from above.
        brush.Soft(Shape.Box(left + 3, top + 4, width, height), Palette.DeepWater.Shade(0.8f).Fade(0.55f), 3);
        brush.Form(Shape.Box(left, top, width, height, 1), wood, 0.4f);
        var length = across ? width : height;
        // Boards are 4.2 wide at a pitch of 4.6, and the wooden slab beneath shows through the gap
        // of 0.4 as a joint. Each board's tone comes from its distance along the bridge, so a
        // repaint gives the same pattern.
        for (float at = 0; at < length; at += 4.6f)
        {
            var tone = wood.Light(0.22f * Noise.Cell((int)at, 2, 9)).Shade(0.12f * Noise.Cell((int)at, 3, 9));
            brush.Form(across ? Shape.Box(left + at, top + 1, 4.2f, height - 2, 0.5f) : Shape.Box(left + 1, top + at, width - 2, 4.2f, 0.5f), tone, 0.6f, 0.25f);
        }

        // Multiplying the side, 0 or 1, by the height or width picks the two opposite edges, so
        // one body draws both railings.
        foreach (var side in (ReadOnlySpan<int>)[0, 1])
        {
            brush.Form(across ? Shape.Box(left - 2, top + side * height - 5, width + 4, 3, 1) : Shape.Box(left + side * width - 1.6f, top - 3, 3.2f, height + 4, 1),
                wood.Shade(0.2f), 1);
            // Both ends are included, which makes five posts for each railing: at 0, a quarter,
            // half, three quarters and the full length. The length must be above zero, since a
            // step of zero would never leave this loop.
            for (float at = 0; at <= length; at += length / 4)
                brush.Form(across ? Shape.Box(left + at - 1.6f, top + side * height - 10, 3.2f, 10, 1) : Shape.Box(left + side * width - 2.2f, top + at - 8, 4.4f, 8, 1.2f),
                    Palette.Lacquer.Shade(0.15f), 1);
        }
    }

    /// <summary>
    /// Selects the motif in the middle of a Medallion. Swords has no case of its own there but is
    /// reached through the default branch, so a new value would be drawn as swords until it gets a
    /// case.
    /// </summary>
    public enum Emblem { Balance, Lotus, Moon, Star, Swords }

    /// <summary>A carved round of paving in the middle of a square.</summary>
    public static void Medallion(Brush brush, float x, float y, float radius, SKColor stone, SKColor inlay, Emblem emblem = Emblem.Balance)
    {
        // This transform holds to the end of the method, so everything below is measured from the
        // medallion's centre and not from x and y.
        using var _ = brush.Turned(x, y, 0, 1, 0.92f);
        brush.Form(Shape.Oval(0, 0, radius, radius), stone, 0.25f, 0.6f);
        foreach (var ring in (ReadOnlySpan<float>)[0.95f, 0.7f, 0.4f])
            brush.Stroke(Shape.Oval(0, 0, radius * ring, radius * ring), stone.Shade(0.45f).Fade(0.8f), 1.3f);
        for (var i = 0; i < 8; i++)
        {
            brush.Flat(Shape.Leaf(Shape.Polar(i * 45, radius * 0.42f), Shape.Polar(i * 45, radius * 0.68f), radius * 0.055f), inlay.Fade(0.75f));
            var angle = i * 45 + 22.5f;
            // Three bars between neighbouring petals, 20 degrees wide, form one of the eight
            // trigrams. Their radii of 0.75, 0.81 and 0.87 keep them between the rings at 0.7 and
            // 0.95.
            for (var bar = 0; bar < 3; bar++)
            {
                Vector2 from = Shape.Polar(angle - 10, radius * (0.75f + bar * 0.06f)), to = Shape.Polar(angle + 10, radius * (0.75f + bar * 0.06f));
                // The bits of i decide which bars are whole, so the eight signs all differ: 0
                // breaks all three, 7 breaks none, and 5 (binary 101) breaks only the middle one.
                // A broken bar is drawn as its first and last 40 percent, with a gap between.
                var broken = (i >> bar & 1) == 0;
                brush.Stroke(from, broken ? Vector2.Lerp(from, to, 0.4f) : to, inlay.Shade(0.1f).Fade(0.8f), 1.5f);
                if (broken) brush.Stroke(Vector2.Lerp(from, to, 0.6f), to, inlay.Shade(0.1f).Fade(0.8f), 1.5f);
            }
        }

        var r = radius * 0.36f;
        SKColor pale = stone.Light(0.55f), deep = stone.Shade(0.75f);
        // The disc under the emblem is pale, except for the moon, whose crescent and stars are
        // pale themselves and need a dark ground. Halves relies on this too, because it paints
        // only the dark part.
        brush.Flat(Shape.Oval(0, 0, r, r), emblem == Emblem.Moon ? deep : pale);
        switch (emblem)
        {
            case Emblem.Balance:
                Halves(brush, r, pale, deep);
                break;
            case Emblem.Lotus:
                for (var i = 0; i < 8; i++)
                    brush.Form(Shape.Leaf(Shape.Polar(i * 45, r * 0.16f), Shape.Polar(i * 45, r * 0.92f), r * 0.15f), i % 2 == 0 ? inlay : inlay.Light(0.35f), 0.5f, 0.5f);
                brush.Dot(0, 0, r * 0.17f, Palette.Amber);
                break;
            case Emblem.Moon:
                // A smaller disc, shifted to the right, is cut from a larger one and leaves a
                // crescent open to that side. The three stars lie within the part cut away.
                brush.Flat(Shape.Oval(0, 0, r * 0.74f, r * 0.74f).Op(Shape.Oval(r * 0.34f, -r * 0.1f, r * 0.62f, r * 0.62f), SKPathOp.Difference)!, pale);
                foreach (var (dx, dy) in (ReadOnlySpan<(float, float)>)[(0.3f, -0.3f), (0.52f, 0.12f), (0.2f, 0.3f)])
                    brush.Dot(dx * r, dy * r, r * 0.07f, pale);
                break;
            case Emblem.Star:
                for (var i = 0; i < 8; i++)
                    brush.Form(Shape.Leaf(default, Shape.Polar(i * 45, r * (i % 2 == 0 ? 0.95f : 0.62f)), r * 0.11f), i % 2 == 0 ? deep : inlay, 0.5f, 0.5f);
                break;
            default:
                // One sword is painted twice, at -45 and -135 degrees, to form a cross. The inner
                // shift is measured in the sword's own scale, so 7.5 units become about 0.56 of r,
                // and the blades cross along their length instead of at their origin.
                foreach (var turn in (ReadOnlySpan<float>)[-45, -135])
                    using (brush.Turned(0, 0, turn, r * 0.075f))
                    using (brush.Turned(-7.5f, 0)) WeaponArt.Paint(brush, new(WeaponKind.Kiem, 0, inlay));
                break;
        }
    }

    /// <summary>The sign of light and dark that hold each other.</summary>
    static void Halves(Brush brush, float r, SKColor pale, SKColor deep)
    {
        using var path = new SKPathBuilder();
        // One closed contour of three arcs, each starting where the last one ended: down the right
        // side of the large circle to the bottom, up round the left of the lower small circle to
        // the centre, then round the right of the upper small circle back to the top. The dark
        // part thus takes in the whole lower small circle and leaves out the upper one, which is
        // why the dark dot sits above and the pale one below.
        path.MoveTo(0, -r);
        path.ArcTo(new SKRect(-r, -r, r, r), -90, 180, false);
        path.ArcTo(new SKRect(-r / 2, 0, r / 2, r), 90, 180, false);
        path.ArcTo(new SKRect(-r / 2, -r, r / 2, 0), 90, -180, false);
        path.Close();
        brush.Flat(path.Detach(), deep);
        brush.Dot(0, -r / 2, r * 0.15f, deep);
        brush.Dot(0, r / 2, r * 0.15f, pale);
    }

    /// <summary>
    /// Unlike most props, a fence starts at the origin and runs to the right. Posts stand every 7
    /// units from x = 2, so a width of 30 gives posts at 2, 9, 16 and 23.
    /// </summary>
    public static void Fence(Brush brush, float width, SKColor wood)
    {
        brush.Contact(width / 2, 0.5f, width * 0.55f, 2, 0.3f);
        for (float x = 2; x < width; x += 7)
            brush.Form(Shape.Limb(new(x, 0), 1.1f, new(x, -10 - Noise.Cell((int)x, 1, 4) * 2), 0.9f), wood, 1, 0.35f);
        // The rails come after the posts to pass in front of them. Their slight opposite slopes
        // keep the fence from looking ruled.
        brush.Form(Shape.Limb(new(0, -7.6f), 0.8f, new(width, -7.2f), 0.8f), wood.Light(0.14f), 1, 0.3f);
        brush.Form(Shape.Limb(new(0, -3.4f), 0.8f, new(width, -3.8f), 0.8f), wood.Light(0.08f), 1, 0.3f);
    }

    /// <summary>
    /// Three carved faces are stacked from the ground up, 16 units apart, with their feet at -1,
    /// -17 and -33. The seed only turns the cycle of four colours and must not be negative, as it
    /// indexes the array.
    /// </summary>
    public static void Totem(Brush brush, int seed)
    {
        brush.Contact(1, 0, 10, 3.4f);
        SKColor[] paint = [Palette.Flame, Palette.Jade, Palette.Amber, Palette.Azure];
        for (var i = 0; i < 3; i++)
        {
            float y = -i * 16 - 1;
            brush.Form(Shape.Smooth(-6, y, -7, y - 8, -5.5f, y - 15.5f, 5.5f, y - 15.5f, 7, y - 8, 6, y), Palette.Wood.Light(0.08f * i), 1.1f);
            // With seed 3 the faces are azure, flame and jade from bottom to top. The wings use
            // seed + 1 and so share the middle face's colour, here flame.
            var color = paint[(i + seed) % 4];
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            {
                brush.Form(Shape.Oval(side * 2.8f, y - 10.4f, 1.9f, 2), Palette.Bone, 0.8f, 0.3f);
                brush.Dot(side * 2.8f, y - 10.2f, 0.9f, Palette.Ink);
                brush.Stroke(Shape.Line(side * 0.8f, y - 12.6f, side * 3, y - 13.7f, side * 5.4f, y - 12.4f), color, 1.1f);
            }

            brush.Form(Shape.Smooth(-4, y - 5.6f, 0, y - 4.6f, 4, y - 5.6f, 2.6f, y - 2, -2.6f, y - 2), color, 0.8f, 0.3f);
        }

        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            brush.Form(Shape.Smooth(side * 5, -45, side * 16, -50, side * 20, -43, side * 13, -39, side * 5, -38), paint[(seed + 1) % 4], 1, 0.35f);
    }

    /// <summary>
    /// Different remainders of the seed steer separate traits: by 5 the tilt, by 2 a rounded or a
    /// pointed stone, and by 3 the amber strip. Seed 7 gives an upright, pointed stone without a
    /// strip.
    /// </summary>
    public static void Grave(Brush brush, int seed, SKColor stone)
    {
        brush.Contact(1, 0, 9, 3);
        // Set after the ground shadow, which therefore stays level while mound and stone lean
        // together. Seeds from zero up give five tilts, from -6.4 to 6.4 degrees.
        using var _ = brush.Turned(0, 0, (seed % 5 - 2) * 3.2f, 1);
        brush.Form(Shape.Lump(0, 0, 9, 3, 0.1f, seed, 10), Palette.Clay.Shade(0.3f), 0.9f, 0.3f);
        brush.Form(seed % 2 == 0
            ? Shape.Smooth(-5.5f, 0, -5.5f, 0, -5.8f, -10, -3, -15.5f, 3, -15.5f, 5.8f, -10, 5.5f, 0, 5.5f, 0)
            : Shape.Polygon(-4.6f, 0, -4.8f, -16, 0, -19, 4.8f, -16, 4.6f, 0), stone, 1);
        for (var i = 0; i < 3; i++)
            brush.Stroke(new Vector2(-1.8f, -11 + i * 3), new Vector2(1.8f, -11.3f + i * 3), stone.Shade(0.5f), 0.7f);
        if (seed % 3 == 0)
            brush.Form(Shape.Polygon(-1.6f, -9, 1.6f, -9, 1.5f, -2, -1.5f, -2), Palette.Amber, 0.3f, 0.25f);
    }

    /// <summary>Two leaves of stone in a frame cut from the mountain; light falls through the gap between them.</summary>
    public static void OldDoor(Brush brush, SKColor stone, SKColor light)
    {
        brush.Contact(0, 0, 88, 12);
        // The rock around it, rough like the mountain that it belongs to.
        brush.Form(Shape.Smooth(-86, 1, -82, -40, -70, -62, -72, -92, -46, -112, -30, -138, 4, -144, 34, -134, 52, -108, 74, -90, 70, -60, 84, -36, 86, 1, 86, 1, -86, 1),
            stone.Shade(0.2f), 1.1f);
        foreach (var (x, y, w) in (ReadOnlySpan<(float, float, float)>)[(-66, -50, 14), (60, -70, 12), (-44, -104, 18), (40, -112, 16), (70, -26, 10), (-74, -20, 9)])
            brush.Soft(Shape.Line(x - w, y + 5, x, y, x + w, y + 7), stone.Shade(0.55f).Fade(0.7f), 0.7f, 1.6f);
        brush.Form(Shape.Polygon(-50, 1, -50, -96, -38, -108, 38, -108, 50, -96, 50, 1), stone.Light(0.1f), 0.8f);
        // The jambs: seven blocks a side at a pitch of 13.4 and 12.6 high, leaving joints of 0.8.
        // Every second block is a little lighter.
        for (var i = 0; i < 7; i++)
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                brush.Form(Shape.Box(side * 44 - 6, -14 - i * 13.4f, 12, 12.6f, 1), stone.Light(0.04f + 0.05f * (i % 2)), 0.7f, 0.3f);
        // The dark recess and its glow come before the two leaves, which then cover all but the
        // ten units between x = -5 and x = 5.
        brush.Flat(Shape.Box(-37, -98, 74, 99), Tone.Hex(0x0E1830));
        brush.Radial(0, -44, 30, 62, light.Fade(0.9f));
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            // Each people carved its half; the letters still glow.
            brush.Form(Shape.Polygon(side * 37, 0, side * 37, -98, side * 5, -95, side * 5, 3), stone, 0.7f);
            brush.Stroke(Shape.Polygon(side * 33, -5, side * 33, -92, side * 9, -90, side * 9, -3), stone.Shade(0.45f), 1.2f);
            // Five signs down each leaf, each a soft glow under three strokes. Remainders of i by
            // 2 and 3 shift the stroke ends; together they repeat only after six rows, so the five
            // signs differ. The factor side mirrors part of the shift between the leaves.
            for (var i = 0; i < 5; i++)
            {
                float y = -80 + i * 12.5f, x = side * 21;
                brush.Soft(Shape.Box(x - 5, y - 4, 10, 8), light.Fade(0.35f), 2.4f);
                brush.Stroke(Shape.Line(x - 4, y - 3 + i % 2, x + 4, y - 3), light.Light(0.5f), 1.2f);
                brush.Stroke(Shape.Line(x + side * (i % 3 - 1), y - 4, x - side * (i % 2 + 1), y + 4), light.Light(0.5f), 1.1f);
                brush.Stroke(Shape.Line(x - 3, y + 1.4f, x + 4, y + 2.6f - i % 2), light.Light(0.5f), 1);
            }

            brush.Form(Shape.Oval(side * 11, -18, 3.4f, 3.6f), Palette.Bronze, 1.1f);
            brush.Stroke(Shape.Oval(side * 11, -13, 3.2f, 4.4f), Palette.Bronze.Light(0.2f), 1.4f);
        }

        // Light in the gap is painted after the leaves so that its soft edge spills onto them.
        brush.Soft(Shape.Polygon(-4, 2, -3, -94, 3, -94, 4, 2), light.Light(0.7f), 1.6f);
        brush.Form(Shape.Box(-52, -112, 104, 12, 2), stone.Light(0.16f), 0.9f);
    }

    /// <summary>A broken column or a stretch of an old wall.</summary>
    public static void Ruin(Brush brush, int seed, SKColor stone)
    {
        // Even seeds give a column and return early; odd seeds go on to the wall.
        if (seed % 2 == 0)
        {
            brush.Contact(1, 0, 10, 3.4f);
            brush.Form(Shape.Box(-8, -4, 16, 4, 0.8f), stone.Shade(0.08f), 0.9f);
            // The remainder binds first, so seed 8 gives 22 + 3 * 5 = 37. Heights run from 22 to
            // 42 in steps of 5 for seeds from zero up.
            float tall = 22 + seed % 5 * 5;
            brush.Form(Shape.Polygon(-5, -3.6f, -5, -tall, -2.4f, -tall - 3, 0, -tall + 1, 2.6f, -tall - 4, 5, -tall - 1, 5, -3.6f), stone, 1.2f);
            // The grooves stop at -tall + 3, just below the deepest notch of the break at -tall +
            // 1, so none sticks out into the air.
            for (var i = -1; i <= 1; i++)
                brush.Stroke(new Vector2(i * 2.4f, -4), new Vector2(i * 2.4f, -tall + 3), stone.Shade(0.4f).Fade(0.7f), 0.6f);
            return;
        }

        brush.Contact(1, 0, 25, 5);
        var wall = Shape.Polygon(-24, 0, -24, -17, -18, -21, -14, -19, -9, -26, 0, -25, 3, -19, 9, -18, 13, -11, 20, -10, 24, -5, 24, 0);
        brush.Form(wall, stone, 1);
        // Joints and moss are drawn wider than the wall and cut to its broken outline, which
        // spares working out where each course ends.
        using var _ = brush.Inside(wall);
        // Seven courses of 4.4 reach 30.8, more than the wall's highest point at 26. Odd courses
        // start 4 units later, half a stone, so that upright joints do not line up.
        for (var row = 0; row < 7; row++)
        {
            brush.Stroke(new Vector2(-25, -row * 4.4f), new Vector2(25, -row * 4.4f), stone.Shade(0.45f).Fade(0.8f), 0.6f);
            for (float x = -24 + row % 2 * 4; x < 25; x += 8)
                brush.Stroke(new Vector2(x, -row * 4.4f), new Vector2(x, -row * 4.4f - 4.4f), stone.Shade(0.45f).Fade(0.8f), 0.6f);
        }

        brush.Soft(Shape.Oval(-10, -24, 9, 3), Palette.Moss.Fade(0.7f), 1.2f);
    }

    public static void Boat(Brush brush, HouseStyle style)
    {
        brush.Soft(Shape.Oval(0, 1, 25, 5), Palette.DeepWater.Shade(0.4f).Fade(0.6f), 2);
        brush.Form(Shape.Smooth(-26, -8, -26, -8, -17, 0.5f, 0, 2, 17, 0.5f, 27, -9, 27, -9, 16, -5, 0, -4.4f, -16, -5), Palette.Wood, 1.1f);
        brush.Form(Shape.Smooth(-11, -5, -11, -5, -10.5f, -13, 0, -17, 10.5f, -13, 11, -5, 11, -5, 0, -4), Palette.Straw, 1.1f);
        // The ribs follow the canopy's arch: their feet are 4.6 apart but their tops 3.6, and the
        // top sinks by 0.7 for each step from the middle.
        for (var i = -2; i <= 2; i++)
            brush.Stroke(Shape.Line(i * 4.6f, -5, i * 4.4f, -12, i * 3.6f, -15.6f + MathF.Abs(i) * 0.7f), Palette.Straw.Shade(0.4f), 0.6f);
        HouseArt.Lantern(brush, 22, -18, 2, style);
    }

    public static void LanternPost(Brush brush, HouseStyle style, float pulse)
    {
        // The pulse drives brightness and sway together. At 1 the lantern's glow has strength 0.38
        // and the lantern hangs at 2.4 degrees; at -1 these are 0.18 and -2.4.
        brush.Radial(0, 1, 20, 8, style.Glow.Fade(0.2f + 0.07f * pulse));
        brush.Contact(0.5f, 0, 6, 2.2f);
        brush.Form(Shape.Box(-3, -3, 6, 3, 0.7f), Palette.Stone, 0.9f, 0.35f);
        brush.Form(Shape.Box(-0.9f, -36, 1.8f, 34, 0.5f), style.Wood, 1, 0.35f);
        brush.Form(Shape.Ribbon([new(-1, -33), new(4, -36.6f), new(8.6f, -35)], t => 0.9f - t * 0.3f), style.Wood, 1, 0.3f);
        // Moves the origin to a point near the end of the arm, so the lantern swings about it
        // while the post stays still. Glow and lantern below are given relative to that point.
        using var _ = brush.Turned(8, -33, pulse * 2.4f, 1);
        brush.Radial(0, 4, 15 + pulse, 15 + pulse, style.Glow.Fade(0.28f + 0.1f * pulse));
        HouseArt.Lantern(brush, 0, 0, 3.6f, style);
    }

    public static void Brazier(Brush brush, float time, SKColor flame, bool bowl = true)
    {
        brush.Radial(0, 0, 24, 10, flame.Fade(0.3f));
        brush.Contact(0.5f, 0, 8, 2.8f);
        // Height from which the flames rise: -4 above the logs, or -16 just inside the bowl's rim
        // at -17. Without a bowl, each log runs between two opposite polar points and all three
        // cross at (0, -2).
        float y = -4;
        if (bowl)
        {
            foreach (var x in (ReadOnlySpan<float>)[-4.5f, 0, 4.5f])
                brush.Stroke(new Vector2(x * 0.5f, -13), new Vector2(x, 0), Palette.Ink, 1.4f);
            brush.Form(Shape.Smooth(-7.5f, -17, -7.5f, -17, -5, -11.5f, 0, -10.4f, 5, -11.5f, 7.5f, -17, 7.5f, -17), Palette.DarkStone, 1.1f);
            y = -16;
        }
        else
            foreach (var angle in (ReadOnlySpan<float>)[-24, 8, 32])
                brush.Form(Shape.Limb(Shape.Polar(angle, -8) + new Vector2(0, -2), 1.4f, Shape.Polar(angle, 8) + new Vector2(0, -2), 1.3f), Palette.DarkWood, 1, 0.35f);
        brush.Radial(0, y - 6, 16, 17, flame.Fade(0.5f));
        Flames(brush, 0, y, 6.5f, 17, time, flame);
    }

    /// <summary>Tongues of fire that lick upward; time runs from 0 to 1 and repeats.</summary>
    public static void Flames(Brush brush, float x, float y, float half, float height, float time, SKColor flame)
    {
        // Three nested fires, from the large dark one to the small bright one; the order matters
        // because each covers the heart of the one before.
        foreach (var (scale, color) in (ReadOnlySpan<(float, SKColor)>)[(1, flame.Shade(0.12f)), (0.72f, flame.Light(0.25f)), (0.42f, Palette.Amber.Light(0.55f))])
            for (var i = -1; i <= 1; i++)
            {
                // Tongues flicker out of step, 0.31 of a cycle apart, and the outer two reach only
                // 0.66 of the height. For height 17 the largest middle tongue swings between about
                // 14.3 and 19.7.
                float beat = MathF.Sin((time + i * 0.31f) * MathF.Tau), tall = height * scale * (i == 0 ? 1 : 0.66f) * (1 + 0.16f * beat);
                brush.Flat(Shape.Leaf(new(x + i * half * 0.55f * scale, y + 1), new(x + i * half * 0.5f + beat * half * 0.35f, y - tall), half * 0.52f * scale,
                    beat * half * 0.25f), color);
            }

        // Three sparks a third of a cycle apart. Each shrinks and fades as it climbs and is fully
        // transparent when rise falls back from 1 to 0, so the jump is not seen.
        for (var i = 0; i < 3; i++)
        {
            var rise = (time + i / 3f) % 1;
            brush.Dot(x + MathF.Sin(i * 4 + rise * 5) * half, y - height * (0.6f + rise), 0.6f * (1 - rise) + 0.2f, Palette.Amber.Fade(1 - rise));
        }
    }

    public static void Flag(Brush brush, float time, SKColor cloth, SKColor trim)
    {
        brush.Contact(0.5f, 0, 5, 2);
        brush.Form(Shape.Box(-0.9f, -52, 1.8f, 52, 0.5f), Palette.DarkWood, 1, 0.35f);
        brush.Form(Shape.Leaf(new(0, -50), new(0, -58), 1.2f), Palette.Gold, 1, 0.3f);
        var outline = new List<Vector2>();
        // Upper edge from the pole outward. The wave is multiplied by i, so it is zero at the
        // pole, where the cloth is fastened, and grows to about 2.5 at the free end; the phase of
        // -1.1 per step makes it travel outward.
        for (var i = 0; i <= 6; i++)
            outline.Add(new(1 + i * 3.2f, -49 + MathF.Sin(time * MathF.Tau - i * 1.1f) * i * 0.42f));
        // Lower edge, walked backwards so that both runs form one ring; a forward walk would cross
        // the cloth. It lags the upper edge by 0.5 radians, and its free corner is drawn in by 3.
        for (var i = 6; i >= 0; i--)
            outline.Add(new(1 + i * 3.2f - (i == 6 ? 3 : 0), -24 - i * 0.6f + MathF.Sin(time * MathF.Tau - i * 1.1f - 0.5f) * i * 0.5f));
        var flag = Shape.Smooth(outline);
        brush.Form(flag, cloth, 1);
        // Clipping to the cloth leaves only the inner half of the trim's stroke, a border of 1.1
        // that cannot spill over the edge.
        using var _ = brush.Inside(flag);
        brush.Stroke(flag, trim, 2.2f);
        brush.Form(Shape.Oval(9, -37, 4, 4), trim, 0.8f, 0.3f);
        brush.Flat(Shape.Smooth(9, -41, 11, -39, 9, -37, 7, -35, 9, -33, 5.4f, -35, 5.4f, -39), cloth);
    }

    public static void Lotus(Brush brush, float time, SKColor petal, int seed)
    {
        foreach (var (x, y, r) in (ReadOnlySpan<(float, float, float)>)[(-10, 2, 6.5f), (8, 4, 7.5f), (1, -3, 6)])
        {
            // The phase depends on x, so the leaves bob one after another. Shadow, leaf and vein
            // share the same bob and must move together.
            var bob = MathF.Sin((time + x * 0.1f) * MathF.Tau) * 0.35f;
            brush.Oval(x + 0.8f, y + 1.2f + bob, r, r * 0.5f, Palette.DeepWater.Shade(0.5f).Fade(0.5f));
            brush.Form(Shape.Oval(x, y + bob, r, r * 0.5f), Palette.Jade.Shade(0.1f), 0.8f, 0.35f);
            brush.Stroke(new Vector2(x, y + bob), new Vector2(x + r * 0.9f, y - r * 0.1f + bob), Palette.DeepJade, 0.5f);
        }

        var rise = MathF.Sin(time * MathF.Tau) * 0.35f;
        for (var i = 0; i < 5; i++)
        {
            // The outermost petals come first and the middle one last, so the flower closes toward
            // the viewer. The angles in that order are -158, -22, -124, -56 and -90 degrees.
            var order = new[] { 0, 4, 1, 3, 2 }[i];
            var tip = new Vector2(1, -4 + rise) + Shape.Polar(-90 + (order - 2) * 34, 7);
            brush.Form(Shape.Leaf(new(1, -3 + rise), tip, 1.9f), petal.Light(seed % 2 * 0.2f), 0.9f, 0.3f);
        }
    }

    /// <summary>Glints that come and go on water.</summary>
    public static void Sparkle(Brush brush, float time, SKColor color)
    {
        for (var i = 0; i < 5; i++)
        {
            // Negative half waves are cut to zero, so each glint is gone for half the cycle and
            // its line grows from nothing and back. The remainders scatter the five over fixed
            // spots: i = 1 lands at (18, -4), i = 2 at (15, 1).
            float beat = MathF.Max(0, MathF.Sin((time + i * 0.2f) * MathF.Tau)), x = (i * 37 % 40) - 19, y = (i * 23 % 18) - 9;
            brush.Stroke(new Vector2(x - 4 * beat, y), new Vector2(x + 4 * beat, y), color.Fade(0.75f * beat), 0.7f);
            brush.Stroke(new Vector2(x - 2 * beat + 2, y + 2), new Vector2(x + 2 * beat + 2, y + 2), color.Fade(0.45f * beat), 0.5f);
        }
    }

    public static void Butterflies(Brush brush, float time, SKColor color)
    {
        for (var i = 0; i < 2; i++)
        {
            // Height follows the cosine of twice the angle, which ties it to x: the path is an
            // arch flown to and fro, for the first one from y = -20 in the middle to -8 at either
            // end. The second flies 7 higher and half a cycle apart. Wings beat eight times a
            // cycle and never close below 0.35.
            float t = (time + i * 0.5f) * MathF.Tau, x = MathF.Sin(t) * 14, y = -14 - 6 * MathF.Cos(t * 2) - i * 7, open = 0.35f + 0.65f * MathF.Abs(MathF.Sin(t * 4 + i));
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            {
                brush.Flat(Shape.Leaf(new(x, y), new(x + side * 3.4f * open, y - 2.6f), 1.1f), i == 0 ? color : color.Light(0.45f));
                brush.Flat(Shape.Leaf(new(x, y), new(x + side * 2.5f * open, y + 2), 0.9f), i == 0 ? color.Shade(0.15f) : color.Light(0.3f));
            }

            brush.Stroke(new Vector2(x, y - 1.2f), new Vector2(x, y + 1.4f), Palette.Ink, 0.5f);
        }
    }

    public static void Fireflies(Brush brush, float time, SKColor color)
    {
        for (var i = 0; i < 6; i++)
        {
            // Each firefly wanders round its own spot, higher with every i, and pulses twice a
            // cycle. The halo fades out completely, but the dot keeps at least 0.3 of its
            // strength, so the insect is never lost.
            float t = (time + i / 6f) * MathF.Tau, x = MathF.Sin(t + i * 2) * 17 + i * 3 - 8, y = -12 - i * 5 + MathF.Cos(t) * 6, beat = 0.5f + 0.5f * MathF.Sin(t * 2 + i);
            brush.Radial(x, y, 5, 5, color.Fade(0.55f * beat));
            brush.Dot(x, y, 0.7f, color.Light(0.8f).Fade(0.3f + 0.7f * beat));
        }
    }

    /// <summary>A bank of mist that drifts to and fro.</summary>
    public static void Mist(Brush brush, float time, SKColor color)
    {
        // Higher banks drift less, which gives depth: the factor is 0.8 at y = -5 but 0.4 at y =
        // -15, so they move 4 and 2 units at most.
        var drift = MathF.Sin(time * MathF.Tau) * 5;
        foreach (var (x, y, rx, ry) in (ReadOnlySpan<(float, float, float, float)>)[(-22, -5, 34, 9), (20, -9, 38, 10), (0, -15, 30, 8)])
            brush.Radial(x + drift * (1 + y * 0.04f), y, rx, ry, color.Fade(0.34f));
    }

    public static void Anvil(Brush brush, float time)
    {
        brush.Contact(0.5f, 0, 10, 3.2f);
        brush.Form(Shape.Limb(new(0, -1), 5, new(0, -7), 4.6f), Palette.Wood, 1);
        brush.Form(Shape.Polygon(-8.5f, -14, 7, -14, 7, -11.5f, 3, -10.4f, 4, -7, -4, -7, -3, -10.4f, -5, -11.4f), Palette.Iron, 1);
        // The glowing piece shifts between flame and amber once a cycle, while the halo after it
        // stays steady.
        brush.Form(Shape.Box(-4, -15.4f, 9, 1.6f, 0.4f), Tone.Mix(Palette.Flame, Palette.Amber, 0.5f + 0.5f * MathF.Sin(time * MathF.Tau)), 0.3f, 0.2f);
        brush.Radial(0, -14.8f, 9, 6, Palette.Flame.Fade(0.4f));
    }

    /// <summary>Peaks in thinning ink, one range behind the other, with mist between. The foot lies at the origin's height.</summary>
    public static void Mountains(Brush brush, float width, float height, SKColor ink, SKColor mist, int seed, bool sky = true, SKColor? growth = null)
    {
        if (sky) brush.Wash(Shape.Box(-20, -height * 1.4f, width + 40, height * 1.4f + 1), mist.Light(0.2f), mist);
        // From far to near: range 0 is tallest, its foot is raised by a fifth of the height and it
        // takes 0.3 of the ink; range 2 stands on the origin's line, lower, with 0.78. Each range
        // must be painted before the one in front.
        for (var range = 0; range < 3; range++)
        {
            float tall = height * (0.98f - range * 0.22f), foot = -height * 0.1f * (2 - range);
            var color = Tone.Mix(mist, ink, 0.3f + range * 0.24f);
            // Peaks start left of the picture and go on past its right edge, so neither side shows
            // a gap. Spacing and height read different noise rows and so vary independently. The
            // height must be above zero, or x would not advance.
            for (float x = -30 - range * 20; x < width + 60; x += tall * (0.42f + 0.5f * Noise.Cell((int)x, range, seed)))
                Peak(brush, x, foot, tall * (0.5f + 0.5f * Noise.Cell((int)x, range + 7, seed)), color, mist, seed + (int)x, growth);
            // Mist thickens downward over the feet of this range before the next one is painted,
            // which parts the ranges. The nearest gets a thinner veil, 0.6 instead of 0.9.
            if (sky)
                brush.Wash(Shape.Box(-20, foot - tall * 0.4f, width + 40, tall * 0.4f + 12), mist.Fade(0), mist.Fade(range == 2 ? 0.6f : 0.9f));
        }
    }

    /// <summary>One steep peak of rounded shoulders, pale where the sun falls and washed with ink on the other side.</summary>
    public static void Peak(Brush brush, float x, float foot, float tall, SKColor color, SKColor mist, int seed, SKColor? growth = null)
    {
        // Half is the unit of width for the whole peak, and lean pushes the summit sideways while
        // the feet stay put. With tall = 100 and both noise values at 0.5, half is 42 and lean is
        // 0.
        float half = tall * (0.34f + 0.16f * Noise.Cell(1, 1, seed)), lean = half * (Noise.Cell(2, 1, seed) - 0.5f) * 0.5f;
        var peak = Shape.Smooth(x - half * 1.5f, foot + 6, x - half * 0.95f, foot - tall * 0.32f, x - half * 0.62f + lean, foot - tall * 0.72f, x + lean - half * 0.16f,
            foot - tall * 0.98f, x + lean + half * 0.2f, foot - tall,
            x + half * 0.56f + lean, foot - tall * 0.66f, x + half * 0.9f, foot - tall * 0.36f, x + half * 1.5f, foot + 6);
        // Stroked before the wash, which then lies over the inner half of the line and leaves a
        // thin contour outside.
        brush.Stroke(peak, color.Shade(0.35f).Fade(0.8f), 0.8f);
        brush.Wash(peak, color, Tone.Mix(color, mist, 0.6f));
        using var _ = brush.Inside(peak);
        brush.Soft(Shape.Smooth(x + lean + half * 0.1f, foot - tall, x + lean + half * 0.34f, foot - tall * 0.6f, x + half * 0.1f, foot - tall * 0.2f, x + half * 1.6f,
            foot, x + half, foot - tall * 0.7f), color.Shade(0.35f).Fade(0.65f), tall * 0.035f);
        // Creases fan out downward from the summit, light on the left and dark on the right. They
        // start highest near the middle: at about 0.85 of the height for i = 3, but 0.44 for i =
        // 0.
        for (var i = 0; i < 6; i++)
        {
            float at = (i - 2.5f) * half * 0.26f + lean, top = foot - tall * (0.9f - MathF.Abs(i - 2.7f) * 0.17f);
            brush.Soft(Shape.Line(x + at, top, x + at * 1.3f + 2, top + tall * 0.18f, x + at * 1.5f - 1, top + tall * 0.4f),
                (i < 3 ? color.Light(0.5f) : color.Shade(0.5f)).Fade(0.5f), 0.8f, 1.7f);
        }

        // Tufts of growth, pine-coloured unless the caller names another colour. The clip set
        // above still holds, so one that falls beside the slope is cut off.
        for (var i = 0; i < 5; i++)
            brush.Oval(x + lean + (Noise.Cell(i, 5, seed) - 0.5f) * half, foot - tall * (0.5f + 0.4f * Noise.Cell(i, 6, seed)), 2.4f, 1.1f, (growth ?? Palette.Pine).Fade(0.5f));
    }
}
