/*
 * Paints the scenery of a rock-cut burial place: steps, statues on plinths, coffins and a great
 * gate with a face above it. Shapes are laid down from back to front, so the order of statements
 * is the order of overlap. Stairs measures from its upper left corner, while the other public
 * methods build around an origin near the foot of the piece. Tomb shifts the brush and lets Mask
 * paint the face, and Soldier borrows the person painter and DesertArt's stone filter. Nothing is
 * kept between calls; variety comes from the arguments.
 */
using System.Numerics;
using SkiaSharp;

namespace Zor.Content;

/// <summary>What stands in the old palace under the gorge: its stairs, its stone army and the king's tomb.</summary>
static class CryptArt
{
    static readonly SKColor Dark = Tone.Hex(0x10141C);

    /// <summary>
    /// A broad flight that sinks toward the right, seen from above: the further down, the more of the shaft's northern wall shows,
    /// and light from below meets whoever looks in.
    /// </summary>
    public static void Stairs(Brush brush, float width, float height, SKColor[] stone, SKColor light)
    {
        const int Steps = 13;
        // Step i has its top at 3.2 times i, so the thirteenth lies at 38.4, and height has to be
        // larger than that for it to show.
        const float Drop = 3.2f;
        brush.Flat(Shape.Box(0, 0, width, height), Dark);
        // Tread factors fall from 1.42 to 0.58 and average 1, so the thirteen treads add up to
        // width: at a width of 130 the first takes 14.2 and the last 5.8. Changing one of the two
        // constants alone leaves a gap at the right or runs past it.
        var x = 0f;
        for (var i = 0; i < Steps; i++)
        {
            // Treads look narrower the deeper they lie.
            float down = i / (Steps - 1f), tread = width / Steps * (1.42f - 0.84f * down), top = i * Drop;
            // Depth is also the blend, from bright stone to dark stone tinged with a fifth of the
            // light. The indices used in this method need at least four colours in the array.
            var color = Tone.Mix(stone[3].Light(0.1f), Tone.Mix(stone[0].Shade(0.5f), light, 0.2f), down);
            // The shaft's wall above this step, brick by brick.
            for (var y = top - 7; y > -7; y -= 7)
                brush.Form(Shape.Box(x, MathF.Max(0, y), tread + 0.4f, 7 + MathF.Min(0, y), 0.6f), stone[1].Shade(0.1f + 0.6f * down), 0.7f, 0.3f);
            // The box is 0.3 wider than its tread; the next step, painted later, covers that
            // surplus, so no dark seam shows between the two.
            var step = Shape.Box(x, top, tread + 0.3f, height - top, 0.5f);
            brush.Form(step, color, 0.4f, 0.35f);
            using (brush.Inside(step))
            {
                // The step before throws its shadow here; the edge that one treads on is worn bright.
                brush.Soft(Shape.Box(x - 4, top - 4, 4 + tread * 0.3f, height - top + 8), Dark.Fade(0.85f), 1.8f);
                brush.Stroke(new Vector2(x + tread - 0.7f, top + 1), new Vector2(x + tread - 0.7f, height), color.Light(0.6f), 1.3f);
                for (var worn = 0; worn < 3; worn++)
                {
                    var y = top + (height - top) * (0.2f + 0.26f * worn + 0.14f * Noise.Cell(i, worn, 3));
                    brush.Stroke(Shape.Line(x + tread * 0.3f, y - 1, x + tread * 0.6f, y + 1, x + tread, y), color.Shade(0.45f).Fade(0.7f), 0.6f);
                }

                brush.Soft(Shape.Box(x - 2, top - 5, tread + 4, 8), Dark.Fade(0.7f), 2);
            }

            x += tread;
        }

        using (brush.Inside(Shape.Box(0, 0, width, height)))
        {
            brush.Radial(width + 6, height * 0.6f, width * 0.55f, height * 0.7f, light.Fade(0.55f));
            brush.Soft(Shape.Box(-4, -6, width + 8, 9), Dark.Fade(0.7f), 3);
        }

        // The rims come last and outside the clip, from -9 to 1 and from height - 1 to height + 9,
        // so they overlap the shaft by 1 and hide its cut edges. Their first block starts at -8,
        // which is why the blend is held at 0 there.
        foreach (var y in (ReadOnlySpan<float>)[-9, height - 1])
        {
            brush.Soft(Shape.Box(-8, y + 3, width + 12, 9), Dark.Fade(0.6f), 2.5f);
            for (var at = -8f; at < width; at += 15)
                brush.Form(Shape.Box(at, y, 15.2f, 10, 1.2f), Tone.Mix(stone[3].Light(0.12f), stone[1].Shade(0.3f), MathF.Max(0, at) / width), 0.9f, 0.45f);
        }
    }

    /// <summary>One of the king's soldiers, hewn out of the rock he guards.</summary>
    public static void Soldier(Brush brush, SKColor stone, int seed, float scale = 1)
    {
        // Scale is multiplied into positions and sizes by hand. The plinth has the measures that
        // Deserted uses, so change both together or the empty plinth no longer matches.
        brush.Contact(2 * scale, 0, 14 * scale, 4.4f * scale, 0.55f);
        brush.Form(Shape.Box(-11 * scale, -7 * scale, 22 * scale, 8 * scale, 1), stone.Shade(0.22f), 0.9f);
        brush.Form(Shape.Box(-9.6f * scale, -9 * scale, 19.2f * scale, 3.6f * scale, 1), stone.Light(0.1f), 0.9f, 0.35f);
        // The seed's parity picks variant and weapon together, its remainder by 3 the helmet: 4
        // gives 2, Thuong and 2, while 5 gives 3, Kiem and 3. It should not be negative, as -1 % 3
        // is -1 and the helmet's number would fall to 0.
        var guard = new Person(new(Cut.Plate, Palette.Stone, Palette.White, Palette.DarkStone, 2 + seed % 2), new(Palette.DarkStone, Palette.White, false))
        {
            Weapon = new(seed % 2 == 0 ? WeaponKind.Thuong : WeaponKind.Kiem, 1, Palette.Stone),
            Head = (b, pose) =>
            {
                HeadArt.Paint(b, pose.View, striking: false, Palette.Stone.Light(0.3f), asleep: true);
                HatArt.Paint(b, pose.View, new(HatKind.Helmet, 1 + seed % 3, Palette.Stone, Palette.White), 0);
            },
            Trousers = Palette.Stone,
            Scale = scale,
        };
        // The figure's own colours count only by their brightness, since the Carved layer
        // recolours them to this stone. Raising it by 8 times scale sets it on the plinth, whose
        // upper slab spans -9 to -5.4.
        using (DesertArt.Carved(brush, stone.Light(0.1f)))
        using (brush.Turned(0, -8 * scale)) PersonArt.Paint(brush, guard, Pose.Of(Act.Stand, View.Front, 0));
        // Painted after the layer is closed, so the jade tint escapes the recolouring.
        brush.Soft(Shape.Oval(-4 * scale, -7.4f * scale, 6 * scale, 1.6f * scale), Palette.DeepJade.Fade(0.5f), 1);
    }

    /// <summary>Where a soldier stood until he went: only his boots are left, and his broken spear.</summary>
    public static void Deserted(Brush brush, SKColor stone, float scale)
    {
        // Here the brush itself is scaled until the method ends, so the numbers below are those of
        // a soldier at scale 1.
        using var _ = brush.Turned(0, 0, 0, scale);
        brush.Contact(2, 0, 14, 4.4f, 0.55f);
        brush.Form(Shape.Box(-11, -7, 22, 8, 1), stone.Shade(0.22f), 0.9f);
        brush.Form(Shape.Box(-9.6f, -9, 19.2f, 3.6f, 1), stone.Light(0.1f), 0.9f, 0.35f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            brush.Form(Shape.Polygon(side * 1.4f, -8, side * 1.2f, -12, side * 2.4f, -13.6f, side * 3.4f, -12.4f, side * 4.4f, -14, side * 4.6f, -8), stone.Light(0.05f), 1.1f, 0.4f);
        brush.Form(Shape.Limb(new(8, 2), 0.9f, new(27, 5), 0.8f), stone.Shade(0.1f), 1, 0.35f);
        foreach (var (x, y, r) in (ReadOnlySpan<(float, float, float)>)[(-14, 1, 2.2f), (13, -1, 1.7f), (-10, 4, 1.3f)])
            brush.Form(Shape.Lump(x, y, r, r * 0.8f, 0.2f, (int)x, 7), stone, 1, 0.35f);
    }

    /// <summary>A stone coffin; the lids of some have been pushed aside from within.</summary>
    public static void Coffin(Brush brush, SKColor stone, SKColor light, int seed)
    {
        brush.Contact(1, -4, 26, 9, 0.5f);
        brush.Form(Shape.Polygon(-21, -14, 21, -14, 23, 0, -23, 0), stone.Shade(0.2f), 1);
        for (var i = -2; i <= 2; i++) brush.Stroke(Shape.Box(i * 8.6f - 3, -9.6f, 6, 6.4f, 1), stone.Shade(0.6f).Fade(0.7f), 0.7f);
        brush.Form(Shape.Polygon(-19, -24, 19, -24, 22, -13, -22, -13), stone, 0.8f);
        var open = seed % 3 == 0;
        if (open)
        {
            // The hole and its light come before the lid, so a lid pushed aside still covers part
            // of both. The second glow sits higher and reaches above the coffin's rim.
            brush.Flat(Shape.Polygon(-16, -22.4f, 16, -22.4f, 18, -14.6f, -18, -14.6f), Dark);
            brush.Radial(2, -18, 20, 9, light.Fade(0.85f));
            brush.Radial(2, -25, 22, 16, light.Fade(0.3f));
        }

        // The lid is drawn around its own origin and put in place by this transform, which lasts
        // to the end of the method. Closed, it is only raised by 20, so its front edge ends at 7 -
        // 20 = -13, where the coffin's upper face ends too.
        using var _ = brush.Turned(open ? 10 : 0, open ? -15 : -20, open ? 13 : 0, 1);
        brush.Form(Shape.Polygon(-17, -8, 17, -8, 20.5f, 4, -20.5f, 4), stone.Light(0.14f), 1);
        brush.Form(Shape.Polygon(-20.5f, 4, 20.5f, 4, 20.5f, 7, -20.5f, 7), stone.Shade(0.1f), 0.7f, 0.35f);
        // Whoever lies there is carved into the lid.
        brush.Form(Shape.Smooth(-11, -2, -7, -5, 6, -4.6f, 14, -3, 14, 0.4f, 4, 1.6f, -7, 1.4f), stone.Light(0.3f), 1, 0.35f);
        brush.Form(Shape.Oval(-12, -2, 3.4f, 2.8f), stone.Light(0.36f), 1.1f, 0.35f);
    }

    /// <summary>
    /// The tomb of the old king: his face over a gate in the rock. The slabs stand a hand's breadth apart, and what lies behind looks out
    /// through his eyes as well.
    /// </summary>
    public static void Tomb(Brush brush, SKColor stone, SKColor light)
    {
        brush.Contact(0, -2, 132, 16);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            // Shoulders of rough rock that the masons left as they were.
            brush.Form(Shape.Smooth(side * 40, -10, side * 44, -96, side * 62, -118, side * 84, -104, side * 96, -74, side * 116, -52, side * 122, -8, side * 122, -8), stone.Shade(0.3f), 1.2f);
            // Left and right get different lump seeds, 103 and 105 for x = 104, so the two
            // shoulders are not exact mirror images.
            foreach (var (x, y, r) in (ReadOnlySpan<(float, float, float)>)[(104, -16, 17), (84, -62, 15), (66, -98, 13), (98, -42, 12)])
                brush.Form(Shape.Lump(side * x, y, r, r * 0.8f, 0.16f, (int)(x + side), 9), stone.Shade(0.22f), 1.1f, 0.5f);
        }

        for (var step = 0; step < 3; step++)
            brush.Form(Shape.Box(-74 + step * 9, -7 - step * 6, 148 - step * 18, 8, 1.2f), stone.Light(0.06f * step), 0.9f);
        brush.Form(Shape.Polygon(-60, -18, -56, -106, 56, -106, 60, -18), stone.Shade(0.06f), 0.9f);
        for (var row = 0; row < 9; row++)
            for (var i = 0; i < 2; i++)
                foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                    brush.Form(Shape.Box(side * (39 + i * 10) - 5 + row % 2 * side * 2, -28 - row * 9.4f, 10, 9, 0.8f), stone.Light(0.16f * Noise.Cell(row, i, 5)).Shade(0.14f * Noise.Cell(i, row, 6)), 0.7f, 0.3f);

        brush.Flat(Shape.Box(-33, -84, 66, 66), Dark);
        // Painted before the slabs, which then cover it except for the slit between them, about 12
        // wide near the top and 8 at the bottom.
        brush.Radial(0, -44, 26, 50, light);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            var slab = Shape.Polygon(side * 33, -18, side * 33, -84, side * 6, -82, side * 4, -15);
            brush.Form(slab, stone.Light(0.08f), 0.9f);
            using (brush.Inside(slab))
                for (var i = 0; i < 5; i++)
                    brush.Stroke(Shape.Box(side * 19 - 9, -78 + i * 12.4f, 18, 9, 2), stone.Shade(0.5f).Fade(0.75f), 0.9f);
            brush.Form(Shape.Oval(side * 11, -46, 4.4f, 4.6f), Palette.Bronze, 1.2f);
            brush.Stroke(Shape.Oval(side * 11, -40, 4, 5.4f), Palette.Gold.Shade(0.15f), 1.6f);
            brush.Stroke(new Vector2(side * 5.6f, -81), new Vector2(side * 3.8f, -16), light.Light(0.5f), 1);
        }

        // The chain that once held the gate hangs from both its posts.
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            for (var link = 0; link < 6; link++)
            {
                // Three links sag gently and three drop: on the right x runs 37, 32.4, 27.8 and
                // then 23.2, 21.6, 20, while y runs -70, -67, -64 and then -61.2, -55.6, -50. The
                // offsets 9 and 8 join the two slopes.
                float x = side * (37 - link * (link < 3 ? 4.6f : 1.6f) - (link < 3 ? 0 : 9)), y = -70 + link * (link < 3 ? 3 : 5.6f) - (link < 3 ? 0 : 8);
                brush.Stroke(Shape.Oval(x, y, link % 2 == 0 ? 3 : 1.8f, 3.4f), Palette.Ink, 2.6f);
                brush.Stroke(Shape.Oval(x, y, link % 2 == 0 ? 3 : 1.8f, 3.4f), Palette.Iron, 1.4f);
            }

        for (var i = -3; i <= 3; i++)
        {
            // An old writing that still glimmers.
            brush.Soft(Shape.Oval(i * 9, -94.5f, 5, 5), light.Fade(0.22f), 2);
            // The remainder keeps the sign of i, so i % 2 is -1 at -3 and 1 at 3; that makes the
            // characters differ from left to right without any seed.
            brush.Stroke(new Vector2(i * 9 - 3, -98 + i % 2), new Vector2(i * 9 + 3, -98), light.Fade(0.85f), 1);
            brush.Stroke(new Vector2(i * 9, -99), new Vector2(i * 9 + i % 3, -91), light.Fade(0.85f), 1);
            brush.Stroke(new Vector2(i * 9 - 2.6f, -93), new Vector2(i * 9 + 3, -94 + i % 2), light.Fade(0.85f), 1);
        }

        brush.Form(Shape.Box(-66, -116, 132, 13, 2), stone.Light(0.22f), 1);
        for (var i = -5; i <= 5; i++) brush.Form(Shape.Polygon(i * 11 - 3.4f, -110, i * 11, -114, i * 11 + 3.4f, -110, i * 11, -106), Palette.Jade.Shade(0.2f), 0.8f, 0.3f);
        // The face stands on the lintel's upper edge at -116. It must follow the lintel and its
        // jade, because the beard hangs to 27 below that edge and lies over them.
        using (brush.Turned(0, -116)) Mask(brush, stone.Light(0.14f), light);
        brush.Soft(Shape.Polygon(-5, -15, -26, 6, 26, 6, 5, -15), light.Fade(0.4f), 4);
        foreach (var (x, y, w) in (ReadOnlySpan<(float, float, float)>)[(-50, -104, 16), (40, -117, 20), (-92, -72, 14), (88, -92, 12), (-58, -20, 12)])
            brush.Soft(Shape.Oval(x, y, w, 3), Palette.DeepJade.Fade(0.5f), 1.6f);
    }

    /// <summary>The king's face under his crown; its chin rests on the origin.</summary>
    static void Mask(Brush brush, SKColor stone, SKColor light)
    {
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            brush.Form(Shape.Smooth(side * 24, -46, side * 37, -40, side * 38, -16, side * 28, 2, side * 22, -2), stone.Shade(0.2f), 1.1f);
        brush.Form(Shape.Smooth(-30, -50, -29, -26, -20, -6, 0, 4, 20, -6, 29, -26, 30, -50, 0, -62), stone, 1.2f);
        var gold = Palette.Gold.Shade(0.14f);
        brush.Form(Shape.Polygon(-34, -50, -42, -88, -25, -72, -19, -96, -8, -74, 0, -104, 8, -74, 19, -96, 25, -72, 42, -88, 34, -50, 18, -55, 0, -57, -18, -55), gold, 1.1f);
        brush.Form(Shape.Smooth(-35, -48, -35, -48, -34, -58, -17, -63, 0, -65, 17, -63, 34, -58, 35, -48, 35, -48, 17, -53, 0, -55, -17, -53), gold.Light(0.18f), 1.1f);
        // Size decides the colour: only the middle stone, with radius 6, passes 5 and becomes
        // jade.
        foreach (var (x, y, r) in (ReadOnlySpan<(float, float, float)>)[(-27, -55, 2.6f), (-14, -58.4f, 2.8f), (14, -58.4f, 2.8f), (27, -55, 2.6f), (0, -62, 6)])
            brush.Form(Shape.Oval(x, y, r, r * 1.1f), r > 5 ? Palette.Jade : Palette.Lacquer, 1.3f, 0.4f);
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-42, -89), (-19, -97), (0, -105), (19, -97), (42, -89)])
            brush.Form(Shape.Oval(x, y, 3, 3), gold.Light(0.3f), 1.2f, 0.4f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            // Heavy brows over eyes that are only light.
            brush.Flat(Shape.Smooth(side * 5, -33, side * 13, -38, side * 23, -36, side * 20, -29, side * 11, -28), Dark);
            // The glow is not clipped, so it spills over the socket onto the face; the bright core
            // and the brow then go on top.
            brush.Radial(side * 13.6f, -33, 15, 11, light.Fade(0.7f));
            brush.Flat(Shape.Smooth(side * 8, -32.6f, side * 14, -35.4f, side * 20, -34, side * 17, -30.6f, side * 12, -30), light.Light(0.6f));
            brush.Form(Shape.Ribbon([new(side * 3, -36), new(side * 13, -42), new(side * 26, -40)], t => 2.8f - t * 1.4f), stone.Light(0.14f), 1, 0.4f);
            brush.Stroke(Shape.Line(side * 7, -15, side * 15, -20, side * 20, -27), stone.Shade(0.6f).Fade(0.6f), 1.1f);
        }

        brush.Form(Shape.Smooth(-3, -36, 3, -36, 6, -19, 0, -16, -6, -19), stone.Light(0.12f), 1.1f, 0.4f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            brush.Soft(Shape.Oval(side * 21, -17, 5, 9), stone.Shade(0.6f).Fade(0.55f), 3);
            brush.Form(Shape.Ribbon([new(side * 1, -14), new(side * 10, -14), new(side * 17, -6), new(side * 18, 4)], t => 2.6f * (1 - t * 0.8f)), stone.Shade(0.16f), 1, 0.4f);
        }

        brush.Flat(Shape.Smooth(-8, -6.6f, 0, -10.4f, 8, -6.6f, 0, -7.4f), Dark.Fade(0.85f));
        // His beard flows down over the lintel.
        for (var i = 3; i >= 0; i--)
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                brush.Form(Shape.Leaf(new(side * i * 5.4f, -4 - i), new(side * i * 4, 27 - i * 5.4f), 4), stone.Light(0.3f - i * 0.06f), 0.9f, 0.4f);
        // The crack crosses the right-hand brow and eye, so it has to come after them; it has no
        // counterpart on the left.
        brush.Stroke(Shape.Line(12, -46, 8, -38, 14, -30, 10, -20, 16, -12), stone.Shade(0.85f).Fade(0.8f), 1.1f);
    }
}
