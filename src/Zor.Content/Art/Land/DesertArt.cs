/*
 * Paints desert scenery: rocks, ruins, a bell, bones, a tent and its goods, moving sand and a
 * distant skyline. A typical piece lays down its shadow, then its body, then details clipped to
 * that body, and ends with Drift, which buries the foot and so has to come last. Seeds feed
 * Noise.Cell or a Dice, so variety comes from the arguments and not from stored state. Carved
 * opens a recolouring layer that the caller must close; Colossus uses it here. Horizon is laid out
 * from its left edge, and the two sand animations take a time that repeats after 1.
 */
using System.Numerics;
using SkiaSharp;

namespace Zor.Content;

/// <summary>What wind and sand have left standing in the desert. Everything stands with its foot at the origin.</summary>
static class DesertArt
{
    public static readonly SKColor Sand = Tone.Hex(0xDCAB6C), Sandstone = Tone.Hex(0xC08A62);
    static readonly SKColor Linen = Tone.Hex(0xEEDCB6);

    /// <summary>Sand that has blown against the foot of a thing and hides where it ends.</summary>
    public static void Drift(Brush brush, float half, float tall = 7)
    {
        // The heap reaches a quarter beyond half on both sides and is deliberately uneven. With
        // half 40 and tall 7 it spans -50 to 50, with one crest point of 5.25 at -28 and the full
        // 7 at 14.
        brush.Soft(Shape.Smooth(-half * 1.25f, 2.5f, -half * 0.7f, -tall * 0.75f, -half * 0.2f, -tall * 0.3f, half * 0.35f, -tall, half * 0.8f, -tall * 0.4f, half * 1.25f, 2.5f), Sand, 1.6f);
        brush.Soft(Shape.Line(-half * 0.9f, -tall * 0.5f, -half * 0.2f, -tall * 0.2f, half * 0.35f, -tall * 0.85f, half * 0.9f, -tall * 0.2f), Sand.Light(0.4f).Fade(0.8f), 0.8f, 1.2f);
    }

    /// <summary>A table rock whose layers the wind has laid bare.</summary>
    public static void Mesa(Brush brush, float half, float tall, int seed)
    {
        brush.Soft(Shape.Smooth(-half * 0.9f, 2, half * 0.2f, -3, half * 1.5f, 0, half * 1.2f, 7, 0, 7), Tone.Hex(0x3A2444).Fade(0.4f), 3);
        // Shifts one outline point sideways, by at most 0.08 of half for cell values from 0 to 1:
        // with half 100 a cell of 0.75 gives 4. Each point passes its own number, so they move
        // independently.
        float Jut(int i) => (Noise.Cell(i, 2, seed) - 0.5f) * half * 0.16f;
        var rock = Shape.Smooth(-half, 2, -half, 2, -half * 0.88f + Jut(1), -tall * 0.34f, -half * 0.9f + Jut(2), -tall * 0.52f, -half * 0.7f + Jut(3), -tall * 0.92f, -half * 0.6f, -tall,
            -half * 0.12f, -tall * (1.04f + 0.05f * Noise.Cell(7, 1, seed)), half * 0.5f, -tall * 0.97f, half * 0.66f + Jut(4), -tall * 0.86f, half * 0.78f + Jut(5), -tall * 0.5f,
            half * 0.92f + Jut(6), -tall * 0.3f, half, 2, half, 2);
        brush.Form(rock, Sandstone, 1.3f);
        using (brush.Inside(rock))
        {
            // The outline's top can rise to 1.09 of tall, so the bands run on to 1.1 and leave no
            // bare strip; the clip cuts off the rest.
            for (float y = 0; y > -tall * 1.1f; y -= 4.6f)
            {
                var layer = (int)(y * 10);
                var bow = Noise.Cell(layer, 3, seed) * 3;
                // Since y is negative, the remainders are 0, -1 and -2, which is why the second
                // test asks for -1. At y = -4.6 the layer is -46, giving -1 and a light band; at
                // -9.2 it is -92, giving -2 and the shaded one.
                var tone = layer / 46 % 3 == 0 ? Tone.Hex(0x9A5E48) : layer / 46 % 3 == -1 ? Sandstone.Light(0.32f) : Sandstone.Shade(0.18f);
                brush.Soft(Shape.Line(-half - 4, y, -half * 0.3f, y + bow, half * 0.4f, y - bow * 0.6f, half + 4, y + 1), tone.Fade(0.6f), 0.5f, 1.2f + 2 * Noise.Cell(layer, 4, seed));
            }

            for (var i = 0; i < 5; i++)
            {
                // Cracks are 0.36 of half apart and stray by up to 0.126 of half either way, for
                // cells from 0 to 1, so neighbours cannot change places.
                var x = (i - 2 + (Noise.Cell(i, 8, seed) - 0.5f) * 0.7f) * half * 0.36f;
                brush.Soft(Shape.Line(x, -tall * 0.98f, x + 2, -tall * 0.6f, x - 1, -tall * 0.2f, x + 1, 2), Sandstone.Shade(0.75f).Fade(0.5f), 0.7f, 1.3f);
            }

            brush.Soft(Shape.Oval(-half * 0.1f, -tall * 0.99f, half * 0.62f, tall * 0.06f), Sandstone.Light(0.6f).Fade(0.85f), 1.2f);
            brush.Soft(Shape.Box(half * 0.35f, -tall * 1.1f, half, tall * 1.3f), Tone.Hex(0x4A2A4E).Fade(0.35f), half * 0.16f);
        }

        // Sand grows with the rock but stops at 9: a rock 30 tall gets 6, one 100 tall gets 9.
        Drift(brush, half * 0.95f, MathF.Min(9, tall * 0.2f));
    }

    /// <summary>The upper floors of a tower that the desert has swallowed.</summary>
    public static void SunkenTower(Brush brush, int tiers, float lean, float sunk)
    {
        const float Width = 112;
        float height = 60 + tiers * 30;
        brush.Soft(Shape.Oval(18, 1, 58, 9), Tone.Hex(0x3A2444).Fade(0.45f), 4);
        // The clip has to be set before the turns, so that the sand line stays level while the
        // tower leans and sinks beneath it. Its lower edge wavers between -5 and 2. The innermost
        // shift brings the middle of the tower's foot to the origin, as Pagoda is laid out from
        // its upper left corner.
        using (brush.Inside(Shape.Smooth(-90, -height - 40, -90, -height - 40, 90, -height - 40, 90, -height - 40, 90, 1, 90, 1, 34, -4, 0, 2, -38, -5, -90, 1, -90, 1)))
        using (brush.Turned(0, sunk, lean))
        using (brush.Turned(-Width / 2, -height)) HouseArt.Pagoda(brush, Width, height, HouseStyle.Desert, tiers);
        // Drift spreads to 1.25 times 47, or 58.75, just past the tower's half width of 56.
        Drift(brush, 47, 11);
    }

    /// <summary>Whatever is painted until the result is disposed looks hewn out of one stone.</summary>
    public static Brush.Scope Carved(Brush brush, SKColor stone)
    {
        // The matrix reduces a pixel to its brightness, weighted 0.3, 0.55 and 0.15, and
        // multiplies that by the stone's channel times 1.5. A small warm offset keeps black from
        // staying black. For a red channel of 128 the factor is 0.753, so white comes out at 0.853
        // and black at 0.1. Alpha passes through unchanged.
        float r = stone.Red / 255f * 1.5f, g = stone.Green / 255f * 1.5f, b = stone.Blue / 255f * 1.5f;
        using var filter = SKColorFilter.CreateColorMatrix([0.3f * r, 0.55f * r, 0.15f * r, 0, 0.1f, 0.3f * g, 0.55f * g, 0.15f * g, 0, 0.06f, 0.3f * b, 0.55f * b, 0.15f * b, 0, 0.05f, 0, 0, 0, 1, 0]);
        using var paint = new SKPaint { ColorFilter = filter };
        // The filter takes effect when this layer is merged back, so nothing painted in it appears
        // until the returned scope is disposed. Scopes opened after it must be closed first.
        brush.Canvas.SaveLayer(paint);
        return new Brush.Scope(brush.Canvas);
    }

    /// <summary>A figure of stone, up to its knees in sand.</summary>
    public static void Colossus(Brush brush, Person person, float scale, int seed)
    {
        brush.Soft(Shape.Oval(7 * scale, 1, 17 * scale, 2.4f * scale), Tone.Hex(0x3A2444).Fade(0.45f), 4);
        // The clip stays in ground coordinates and ends at 2, while the figure inside is moved
        // down by 9 times scale. At scale 4 that is 36, so the lowest 34 are cut off as if buried.
        // Swapping clip and shift would bring the legs back into view.
        using (Carved(brush, Sandstone.Light(0.12f)))
        using (brush.Inside(Shape.Box(-60 * scale, -90 * scale, 120 * scale, 90 * scale + 2)))
        using (brush.Turned(0, 9 * scale)) PersonArt.Paint(brush, person with { Scale = scale }, Pose.Of(Act.Stand, View.Front, 0));
        for (var i = 0; i < 7; i++)
        {
            // The cracks lie between 4 and 15 times scale above the ground. They are painted
            // outside the layer and so keep their own colour.
            float x = (Noise.Cell(i, 1, seed) - 0.6f) * 9 * scale, y = -(4 + 11 * Noise.Cell(i, 2, seed)) * scale;
            brush.Stroke(Shape.Line(x, y, x + 2 * scale, y + 2.4f * scale, x + 1.2f * scale, y + 4.6f * scale), Sandstone.Shade(0.85f).Fade(0.55f), 0.9f);
        }

        Drift(brush, 14 * scale, 4 * scale);
    }

    /// <summary>The slab whose sentence was torn off in its middle; what is left of it still glows at night.</summary>
    public static void Stele(Brush brush)
    {
        brush.Soft(Shape.Oval(8, 1, 30, 6), Tone.Hex(0x3A2444).Fade(0.45f), 3);
        brush.Form(Shape.Box(-25, -8, 50, 10, 1.5f), Sandstone.Shade(0.2f), 1);
        var slab = Shape.Polygon(-19, -7, -20, -78, -15, -84, -4, -85, -1, -70, 4, -64, 1, -50, 8, -41, 5, -27, 13, -19, 18, -7);
        brush.Form(slab, Tone.Hex(0x8C8A94), 1.1f);
        using (brush.Inside(slab))
        {
            // The grid fills the slab as if it were whole; the clip cuts the characters at the
            // torn edge, so they look broken off with the stone.
            for (var column = 0; column < 4; column++)
                for (var row = 0; row < 10; row++)
                {
                    float x = -14.5f + column * 7, y = -76 + row * 6.7f;
                    brush.Stroke(new Vector2(x - 2, y), new Vector2(x + 2, y), Palette.Ink.Fade(0.75f), 0.9f);
                    // The lower end moves by -1, 0 or 1, so neighbouring characters differ without
                    // a seed. Row 1, column 1 gives 8 % 3 - 1 = 1, a lean to the right.
                    brush.Stroke(new Vector2(x, y - 1.8f), new Vector2(x + (row * 7 + column) % 3 - 1, y + 2.4f), Palette.Ink.Fade(0.75f), 0.9f);
                    if ((row + column) % 2 == 0) brush.Stroke(new Vector2(x - 1.8f, y + 2), new Vector2(x + 1.8f, y + 1.6f), Palette.Ink.Fade(0.75f), 0.8f);
                }
        }

        // A polygon closes itself, so the torn edge is traced down and back through the same
        // points; otherwise a glowing line would cut straight across the slab. The points repeat
        // those of the slab and must change with them.
        brush.Stroke(Shape.Polygon(-4, -85, -1, -70, 4, -64, 1, -50, 8, -41, 5, -27, 13, -19, 18, -7, 13, -19, 5, -27, 8, -41, 1, -50, 4, -64, -1, -70), Tone.Hex(0xA8FFF2).Fade(0.8f), 1.1f);
        Drift(brush, 25, 8);
    }

    /// <summary>A temple bell that has sunk into the sand, green with age.</summary>
    public static void Bell(Brush brush, float size, float lean)
    {
        brush.Soft(Shape.Oval(size * 0.2f, 1, size * 0.75f, size * 0.16f), Tone.Hex(0x3A2444).Fade(0.5f), 3);
        // As with the tower, the level clip goes first and the sunken, leaning bell inside it; a
        // size of 50 sinks by 8.
        using (brush.Inside(Shape.Box(-size * 2, -size * 2, size * 4, size * 2 + 1)))
        using (brush.Turned(0, size * 0.16f, lean)) BellBody(brush, size);
        Drift(brush, size * 0.62f, size * 0.2f);
    }

    /// <summary>A bronze bell, its mouth at the origin; the size is its width.</summary>
    public static void BellBody(Brush brush, float size)
    {
        var bronze = Tone.Hex(0x9C7A4A);
        // Everything below is in units of size: the mouth reaches from -0.6 to 0.6 and the loop on
        // top to about -1.56. A size of 50 thus spans 60 across the mouth.
        using var scaled = brush.Turned(0, 0, 0, size);
        // Outlines are scaled too, so their width is divided by size first: at 50 it is 0.01 and
        // comes out as 0.5 again. Size must not be zero.
        var line = 0.5f / size;
        brush.Form(Shape.Ribbon([new(-0.2f, -1.28f), new(-0.16f, -1.5f), new(0, -1.56f), new(0.16f, -1.5f), new(0.2f, -1.28f)], _ => 0.06f), bronze.Light(0.1f), 1, line);
        var body = Shape.Smooth(-0.6f, 0.1f, -0.6f, 0.1f, -0.53f, -0.35f, -0.5f, -0.85f, -0.34f, -1.2f, 0, -1.32f, 0.34f, -1.2f, 0.5f, -0.85f, 0.53f, -0.35f, 0.6f, 0.1f, 0.6f, 0.1f);
        brush.Form(body, bronze, 1.3f, line);
        using var _ = brush.Inside(body);
        brush.Soft(Shape.Smooth(-0.2f, -1.3f, 0.3f, -1.2f, 0.5f, -0.5f, 0.3f, 0, 0.1f, -0.5f), Palette.Jade.Fade(0.45f), 0.1f);
        foreach (var y in (ReadOnlySpan<float>)[-0.98f, -0.42f, -0.16f])
        {
            brush.Stroke(Shape.Line(-0.7f, y - 0.04f, 0, y + 0.05f, 0.7f, y - 0.04f), bronze.Shade(0.6f), 0.06f);
            brush.Stroke(Shape.Line(-0.7f, y - 0.07f, 0, y + 0.02f, 0.7f, y - 0.07f), bronze.Light(0.5f), 0.025f);
        }

        for (var row = 0; row < 2; row++)
            for (var i = -2; i <= 2; i++)
                brush.Form(Shape.Oval(i * 0.17f, -0.83f + row * 0.2f, 0.05f, 0.05f), bronze.Light(0.25f), 1.2f, line * 0.6f);
    }

    /// <summary>Ribs and skull of something that once was the largest thing here.</summary>
    public static void Skeleton(Brush brush)
    {
        brush.Soft(Shape.Oval(6, 1, 84, 9), Tone.Hex(0x3A2444).Fade(0.3f), 4);
        // The far row of ribs goes first, shifted by 6, slightly shorter and darker, so that the
        // near row overlaps it.
        for (var far = 1; far >= 0; far--)
            for (var i = 0; i < 7; i++)
            {
                // Height peaks between the third and fourth rib: the near row has 33.2 at i = 0,
                // 47.2 at i = 2 and 24.8 at i = 6.
                float x = -24 + i * 14 + far * 6, tall = (50 - MathF.Abs(i - 2.4f) * 7) * (far == 1 ? 0.92f : 1);
                brush.Form(Shape.Ribbon([new(x, 2), new(x - 7, -tall * 0.45f), new(x - 3, -tall * 0.82f), new(x + 9, -tall)], t => 2.7f - t * 1.9f), far == 1 ? Palette.Bone.Shade(0.3f) : Palette.Bone, 1.1f);
            }

        using (brush.Turned(-56, -2, -8))
        {
            brush.Form(Shape.Ribbon([new(8, -22), new(22, -34), new(36, -32)], t => 3 - t * 2.6f), Palette.Bone.Shade(0.12f), 1.1f);
            brush.Form(Shape.Smooth(-26, 0, -28, -8, -14, -16, 2, -26, 18, -24, 22, -10, 14, 2, -6, 3), Palette.Bone, 1.2f);
            brush.Form(Shape.Oval(5, -13, 5, 5.4f), Tone.Hex(0x4A3440), 0.4f);
            brush.Flat(Shape.Oval(-19, -7, 2, 1.4f), Tone.Hex(0x4A3440));
            for (var i = 0; i < 6; i++) brush.Form(Shape.Polygon(-24 + i * 5, 0, -20 + i * 5, 0, -22 + i * 5, 6), Palette.White, 0.8f, 0.3f);
        }

        using (brush.Turned(10, 2)) Drift(brush, 62, 5);
    }

    /// <summary>A caravan's tent of striped cloth, open toward the south and lit from within.</summary>
    public static void Tent(Brush brush, float half, float tall, SKColor cloth, SKColor trim)
    {
        brush.Soft(Shape.Oval(half * 0.2f, 1, half * 1.2f, 7), Tone.Hex(0x3A2444).Fade(0.4f), 3);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            brush.Stroke(new Vector2(side * half * 0.7f, -tall * 0.42f), new Vector2(side * half * 1.22f, 1), Palette.DarkWood, 0.7f);
            brush.Form(Shape.Box(side * half * 1.22f - 0.8f, -4, 1.6f, 5, 0.4f), Palette.Wood, 1, 0.3f);
        }

        var skin = Shape.Smooth(-half, 0, -half, 0, -half * 0.95f, -tall * 0.38f, -half * 0.95f, -tall * 0.38f, -half * 0.42f, -tall * 0.62f, 0, -tall, 0, -tall, half * 0.42f, -tall * 0.62f,
            half * 0.95f, -tall * 0.38f, half * 0.95f, -tall * 0.38f, half, 0, half, 0);
        brush.Form(skin, cloth, 1.2f);
        using (brush.Inside(skin))
        {
            // Steps of 2 leave bare cloth between the light stripes, which gives two colours from
            // one fill. The stripes meet at the peak, and the outermost run past the wall to 1.08
            // of half, where the clip ends them.
            for (var i = -4; i <= 4; i += 2)
                brush.Flat(Shape.Polygon((i - 0.5f) * half * 0.24f, 2, (i - 0.5f) * half * 0.22f, -tall * 0.38f, 0, -tall, (i + 0.5f) * half * 0.22f, -tall * 0.38f, (i + 0.5f) * half * 0.24f, 2), cloth.Light(0.2f));
            brush.Flat(Shape.Box(-half, -tall * 0.24f, half * 2, 5.4f), Linen);
            for (var x = -half + 3; x < half; x += 6)
                brush.Flat(Shape.Polygon(x - 2.2f, -tall * 0.24f + 2.7f, x, -tall * 0.24f + 0.6f, x + 2.2f, -tall * 0.24f + 2.7f, x, -tall * 0.24f + 4.8f), cloth.Shade(0.1f));
            brush.Stroke(Shape.Line(-half * 0.66f, -tall * 0.5f, 0, -tall * 0.46f, half * 0.66f, -tall * 0.5f), Linen, 2.2f);
            brush.Soft(Shape.Polygon(half * 0.2f, 4, 0, -tall, half * 1.2f, -tall * 0.4f, half * 1.2f, 4), Tone.Hex(0x3A2444).Fade(0.35f), 3);
            brush.Soft(Shape.Box(-half, -tall * 0.38f, half * 2, 5), Tone.Hex(0x3A2444).Fade(0.35f), 1.5f);
        }

        for (var i = 0; i < 9; i++)
        {
            // Nine scallops at 0.2155 of half fill the span from -0.97 to about 0.97 of half. Each
            // is 0.22 wide and so just overlaps the next; another count needs another spacing.
            var x = -half * 0.97f + (i + 0.5f) * half * 0.2155f;
            brush.Form(Shape.Smooth(x - half * 0.11f, -tall * 0.4f, x - half * 0.11f, -tall * 0.4f, x + half * 0.11f, -tall * 0.4f, x + half * 0.11f, -tall * 0.4f, x, -tall * 0.4f + 6), trim, 0.8f, 0.3f);
        }

        var door = Shape.Smooth(-half * 0.3f, 1, -half * 0.3f, 1, -half * 0.2f, -tall * 0.26f, 0, -tall * 0.36f, half * 0.2f, -tall * 0.26f, half * 0.3f, 1, half * 0.3f, 1);
        brush.Form(door, Tone.Hex(0x4A2A28), 0.3f);
        using (brush.Inside(door)) brush.Radial(0, -3, half * 0.34f, tall * 0.26f, Palette.Amber.Fade(0.75f));
        brush.Form(Shape.Smooth(half * 0.06f, -tall * 0.35f, half * 0.2f, -tall * 0.27f, half * 0.36f, 1, half * 0.2f, 1, half * 0.16f, -tall * 0.12f), cloth.Light(0.15f), 0.9f, 0.3f);
        brush.Form(Shape.Box(-0.8f, -tall - 9, 1.6f, 11, 0.5f), Palette.DarkWood, 1, 0.3f);
        brush.Form(Shape.Polygon(0.8f, -tall - 9, 12, -tall - 6.4f, 0.8f, -tall - 3.6f), trim, 0.8f, 0.3f);
    }

    /// <summary>A rug spread on the sand, seen from above.</summary>
    public static void Rug(Brush brush, float width, float height, SKColor main, SKColor trim)
    {
        brush.Soft(Shape.Box(-width / 2 + 1, -height / 2 + 1.5f, width, height), Palette.Ink.Fade(0.35f), 1.2f);
        // The threads run the whole height of the rug, and the rug itself then covers all but the
        // 2 that stick out at either end as a fringe.
        for (var x = -width / 2 + 1; x < width / 2; x += 2)
            brush.Stroke(new Vector2(x, -height / 2 - 2), new Vector2(x, height / 2 + 2), trim, 0.5f);
        brush.Form(Shape.Box(-width / 2, -height / 2, width, height, 0.5f), main, 0.3f);
        brush.Stroke(Shape.Box(-width / 2 + 2.5f, -height / 2 + 2.5f, width - 5, height - 5), trim, 1.2f);
        for (var i = -1; i <= 1; i++)
        {
            brush.Flat(Shape.Polygon(i * width * 0.26f - 5, 0, i * width * 0.26f, -height * 0.24f, i * width * 0.26f + 5, 0, i * width * 0.26f, height * 0.24f), i == 0 ? Palette.Jade : trim);
            brush.Dot(i * width * 0.26f, 0, 1.3f, main);
        }
    }

    /// <summary>A standing stone full of holes that the wind plays like a flute.</summary>
    public static void SingingStone(Brush brush, float tall, int seed)
    {
        brush.Contact(2, 0, 11, 3.6f);
        var stone = Shape.Smooth(-7, 1, -7, 1, -8, -tall * 0.4f, -5.4f, -tall * 0.8f, -1, -tall, 4.6f, -tall * 0.86f, 7, -tall * 0.45f, 7.4f, 1, 7.4f, 1);
        brush.Form(stone, Sandstone.Light(0.1f), 1.2f);
        for (var i = 0; i < 5; i++)
        {
            // Holes climb from 0.2 to 0.78 of the height at even distances, and only their
            // sideways place depends on the seed.
            float x = (Noise.Cell(i, 1, seed) - 0.5f) * 6, y = -tall * (0.2f + i * 0.145f);
            brush.Form(Shape.Oval(x, y, 1.9f, 2.3f), Tone.Hex(0x5A3438), 0.2f, 0.3f);
            brush.Stroke(Shape.Line(x - 1.6f, y + 1.6f, x, y + 2.6f, x + 1.7f, y + 1.4f), Sandstone.Light(0.7f), 0.6f);
        }

        Drift(brush, 9, 4);
    }

    /// <summary>A wall of niches with a jar in each: a voice, corked and labelled.</summary>
    public static void JarShelf(Brush brush, int seed)
    {
        brush.Contact(2, 0, 34, 5);
        brush.Form(Shape.Box(-32, -50, 64, 51, 1.5f), Palette.DarkWood, 0.9f);
        for (var row = 0; row < 3; row++)
        {
            var y = -4 - row * 15.4f;
            brush.Flat(Shape.Box(-29, y - 11.6f, 58, 12), Tone.Hex(0x2A1A20));
            for (var i = 0; i < 5; i++)
            {
                // One value decides everything about a niche: below 0.16 it stays empty, above 0.8
                // the jar glows, and it sets size and clay as well. A kind of 0.5 gives size 7
                // and, from 20 % 4 = 0, the first clay.
                var kind = Noise.Cell(i, row, seed);
                if (kind < 0.16f) continue;
                SKColor[] clays = [Palette.Clay, Tone.Hex(0x2F8C8A), Palette.Lacquer, Palette.Straw];
                float x = -23 + i * 11.5f, size = 6.2f + kind * 1.6f;
                if (kind > 0.8f) brush.Radial(x, y - 4, 9, 9, Palette.Amber.Fade(0.6f));
                PropArt.Jar(brush, x, y, size, clays[(int)(kind * 40) % 4]);
            }

            brush.Form(Shape.Box(-31, y, 62, 3, 0.6f), Palette.Wood, 0.9f, 0.3f);
        }
    }

    /// <summary>Sand that runs down from a crack in the ceiling, in a shaft of daylight.</summary>
    public static void SandFall(Brush brush, float time)
    {
        brush.Wash(Shape.Polygon(-9, -118, 9, -118, 26, 2, -26, 2), Tone.Hex(0xFFE9B4).Fade(0), Tone.Hex(0xFFE9B4).Fade(0.3f));
        brush.Soft(Shape.Oval(0, 0, 28, 8), Tone.Hex(0xFFE9B4).Fade(0.45f), 3);
        brush.Form(Shape.Smooth(-21, 2, -9, -5, 0, -11, 9, -5, 21, 2, 0, 5), Sand, 1, 0.25f);
        brush.Wash(Shape.Polygon(-1.6f, -118, 1.6f, -118, 3.4f, -9, -3.4f, -9), Sand.Light(0.5f).Fade(0), Sand.Light(0.4f).Fade(0.9f));
        for (var i = 0; i < 12; i++)
        {
            // Twelve grains share one path, a twelfth apart. At time 0.5 grain 9 has 1.25 % 1 =
            // 0.25 and starts at -85.5. A grain is invisible at the top and brightens as it falls,
            // so its return does not show. Time should not be negative, as the remainder would be
            // too.
            var fall = (time + i / 12f) % 1;
            brush.Stroke(new Vector2(MathF.Sin(i * 2.3f) * 2.6f, -110 + fall * 98), new Vector2(MathF.Sin(i * 2.3f) * 2.8f, -103 + fall * 98), Sand.Light(0.75f).Fade(0.9f * fall), 0.7f);
        }
    }

    /// <summary>Wisps of sand that the wind carries along the ground.</summary>
    public static void BlowingSand(Brush brush, float time)
    {
        for (var i = 0; i < 6; i++)
        {
            // Each wisp crosses from -44 to 40 and starts over. Its strength is a half sine, zero
            // at both ends, which hides the jump back. The offset of 0.37 spreads the six over the
            // cycle, and time should not be negative.
            float along = (time + i * 0.37f) % 1, x = -44 + along * 84, y = -4 - i * 3.2f + MathF.Sin(along * 6 + i) * 2, strength = MathF.Sin(along * MathF.PI);
            brush.Soft(Shape.Line(x - 13, y + 1.4f, x - 3, y - 0.8f, x + 13, y + 0.4f), Tone.Hex(0xFFE6B8).Fade(0.6f * strength), 1, 1.3f);
        }
    }

    /// <summary>A pale sun over table mountains and the roofs of drowned towers; the foot lies at the origin's height.</summary>
    public static void Horizon(Brush brush, float width, float height, int seed)
    {
        SKColor haze = Tone.Hex(0xF6CF98), far = Tone.Hex(0xB06A62);
        brush.Wash(Shape.Box(-20, -height * 1.3f, width + 40, height * 1.3f + 2), Tone.Hex(0xE59A84), Tone.Hex(0xFFE2AE));
        foreach (var sun in (ReadOnlySpan<float>)[width * 0.24f, width * 0.74f])
        {
            // One sun and its mirage.
            brush.Radial(sun, -height * 0.6f, 120, 80, Tone.Hex(0xFFF3CE).Fade(0.85f));
            brush.Dot(sun, -height * 0.6f, 14, Tone.Hex(0xFFFAEA));
        }

        // All three ranges draw from this one sequence, so adding, removing or reordering a draw
        // changes every hill after it for the same seed.
        var dice = new Dice(seed);
        for (var range = 0; range < 3; range++)
        {
            var color = Tone.Mix(haze, far, 0.35f + range * 0.3f);
            for (float x = -30; x < width + 40; x += dice.Next(70, 190))
            {
                // Ranges go from far to near: with height 100 their feet lie at -16, -8 and 0, and
                // the height factor falls from 1.05 to 0.57, so that the nearer hills leave the
                // farther ones visible.
                float half = dice.Next(22, 52), tall = height * dice.Next(0.4f, 0.8f) * (1.05f - range * 0.24f), foot = -height * 0.08f * (2 - range);
                // Chance is drawn for the middle range only, as the test stops early for the
                // others. After the continue below, the loop still draws its next distance.
                if (range == 1 && dice.Chance(0.4f))
                {
                    Spire(brush, x, foot, tall * 1.1f, color.Shade(0.12f), dice.Next(-6, 6));
                    continue;
                }

                var rock = Shape.Smooth(x - half * 1.5f, foot + 4, x - half * 1.5f, foot + 4, x - half, foot - tall * 0.5f, x - half * 0.82f, foot - tall, x - half * 0.74f, foot - tall,
                    x + half * 0.6f, foot - tall * 0.96f, x + half * 0.72f, foot - tall * 0.9f, x + half, foot - tall * 0.45f, x + half * 1.5f, foot + 4, x + half * 1.5f, foot + 4);
                brush.Wash(rock, color, Tone.Mix(color, haze, 0.55f));
                // This scope ends with each pass of the loop, so the clip of one rock does not
                // carry over to the next.
                using var _ = brush.Inside(rock);
                for (var i = 1; i < 6; i++)
                    brush.Soft(Shape.Line(x - half * 1.5f, foot - tall * i * 0.17f, x, foot - tall * i * 0.17f + 1.5f, x + half * 1.5f, foot - tall * i * 0.17f), color.Shade(0.35f).Fade(0.4f), 0.6f, 1.1f);
                brush.Soft(Shape.Box(x + half * 0.25f, foot - tall * 1.1f, half * 1.4f, tall * 1.2f), color.Shade(0.5f).Fade(0.4f), 4);
            }

            // Haze over the feet of each range, before the next is painted, sets the ranges apart;
            // the nearest gets less of it.
            brush.Wash(Shape.Box(-20, -height * 0.3f, width + 40, height * 0.3f + 6), haze.Fade(0), haze.Fade(range == 2 ? 0.7f : 0.9f));
        }
    }

    static void Spire(Brush brush, float x, float foot, float tall, SKColor color, float lean)
    {
        using var _ = brush.Turned(x, foot, lean);
        for (var tier = 0; tier < 4; tier++)
        {
            float y = -tall * tier * 0.24f, half = 11 - tier * 2;
            // Storeys are 0.24 of tall apart, but each wall is 0.26 high, so it reaches a little
            // into the one below and leaves no gap.
            brush.Flat(Shape.Box(-half * 0.6f, y - tall * 0.24f, half * 1.2f, tall * 0.26f), color);
            brush.Flat(Shape.Smooth(-half * 1.3f, y - tall * 0.15f, -half * 1.3f, y - tall * 0.15f, -half * 0.5f, y - tall * 0.24f, half * 0.5f, y - tall * 0.24f, half * 1.3f, y - tall * 0.15f, half * 1.3f, y - tall * 0.15f, 0, y - tall * 0.18f), color.Shade(0.2f));
        }

        // The tip starts inside the top storey at 0.94 and ends at 1.16, so the spire stands
        // higher than tall.
        brush.Flat(Shape.Leaf(new(0, -tall * 0.94f), new(0, -tall * 1.16f), 1.2f), color.Shade(0.2f));
    }
}
