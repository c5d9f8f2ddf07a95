/*
 * Paints the fixed pictures of the interface and writes them as PNG files. Jobs yields one action
 * for each picture; an action, when run, has Picture.Paint call the painter and passes the encoded
 * result to the ArtOutput. The painters are static methods that draw in units from the upper left
 * corner, and the sizes named in Jobs have to agree with the coordinates they use. Plate, Arrow,
 * Disc and Word serve as shared building blocks, while Range draws the mountain rows of Backdrop.
 * Shapes are laid from back to front, and clips and placements end with their using.
 */
using System.Numerics;
using SkiaSharp;
using Zor.Shared;
using static Zor.Content.Palette;

namespace Zor.Content;

/// <summary>
/// The pictures that ship with the program: window parts and the scenes before the game. Parts that the interface slices
/// or stretches are painted texel for texel.
/// </summary>
static class BuiltInArt
{
    /// <summary>
    /// Enumerating this only builds the actions; painting and writing wait until the caller invokes
    /// them, and an action that is not run leaves its picture unwritten.
    /// </summary>
    public static IEnumerable<Action> Jobs(ArtOutput output)
    {
        // The picture is disposed once its PNG has been written. The extension is added here, so
        // paths are passed without it.
        void Save(string path, float width, float height, float scale, Action<Brush> paint)
        {
            using var picture = Picture.Paint(width, height, scale, paint);
            output.Write(path + ".png", Picture.Png(picture));
        }

        // Common and Login only differ in their folder. They return an action instead of saving at
        // once, which keeps the enumeration cheap.
        Action Common(string name, float width, float height, float scale, Action<Brush> paint) => () => Save(ArtFolder.UiCommon + "/Sprite/" + name, width, height, scale, paint);
        Action Login(string name, float width, float height, float scale, Action<Brush> paint) => () => Save(ArtFolder.UiLogin + "/Sprite/" + name, width, height, scale, paint);

        yield return Login("background", 960, 540, 2, Backdrop);
        yield return Login("human", 720, 360, 2, Heroes);
        yield return Login("logo", 350, 200, 2, Logo);
        yield return Login("mirror", 160, 46, 2, Pedestal);
        yield return Login("system", 103, 63, 1, ScrollParts);
        yield return Login("mb_0", 264, 8, 4, Motif);
        yield return Login("triangle", 9, 15, 4, brush => Arrow(brush, 9, 15, left: true));
        // The strip holds four frames of 38 side by side; Tortoise uses the same two numbers, and
        // they must change together.
        yield return Login("tortoise", 4 * 38, 30, 4, Tortoise);
        // The icon goes straight through Save because it belongs to neither of the two folders.
        yield return () => Save("Icon", 64, 64, 2, AppIcon);

        yield return Common("b21", 32, 28, 1, brush => Plate(brush, 32, 28, Tone.Hex(0x854E21), pressed: false));
        yield return Common("b11", 32, 28, 1, brush => Plate(brush, 32, 28, Tone.Hex(0xF0C670), pressed: true));
        yield return Common("face", 32, 28, 1, brush => Plate(brush, 32, 28, Tone.Hex(0xD6D6D2), pressed: false));
        yield return Common("b32", 40, 40, 1, Slot);
        yield return Common("ear", 21, 34, 1, HeaderEar);
        yield return Common("money", 32, 32, 3, brush => { brush.Radial(16, 28, 11, 3, Ink.Fade(0.4f)); IconArt.Coin(brush, 19, 19, 10.6f); IconArt.Coin(brush, 12, 13, 10.6f); });
        yield return Common("skill_slot", 52, 52, 2, SkillSlot);
        // Of the 17 units of width the arrow uses only those from 13.2 on, because the rest is
        // covered.
        yield return Common("page_arrow", 17, 14, 4, PageArrow);
        yield return Common("attack_button", 96, 96, 2, AttackButton);
        yield return Common("joystick_base", 128, 128, 2, brush => Disc(brush, 64, 62, Tone.Hex(0x2E2230), 0.5f, marks: true));
        yield return Common("joystick_knob", 64, 64, 2, brush => Disc(brush, 32, 30, Bronze, 0.95f, marks: false));
        yield return Common("rotate", 32, 32, 3, Rotate);
        for (var i = 1; i <= 16; i++)
        {
            // A for loop has a single variable that its closures would share: run after the
            // enumeration, they would all see 17. The copy belongs to one pass. The file name
            // needs no copy, since it is made at once.
            var emote = i;
            // Emotes are drawn around their origin, so it is moved to the middle of the 32 by 32
            // picture.
            yield return Common(i.ToString(), 32, 32, 3, brush => { using var _ = brush.Turned(16, 16); EmoteArt.Paint(brush, emote); });
        }
    }

    /// <summary>
    /// Paints a button face as nested boxes, each one unit further in: dark edge, bevel, body and
    /// then a faint grain.
    /// </summary>
    static void Plate(Brush brush, float width, float height, SKColor gold, bool pressed)
    {
        brush.Wash(Shape.Box(0, 0, width, height), Tone.Hex(0x4A2A14), Tone.Hex(0x2E180C));
        // A raised plate is light at the top and dark at the bottom. Pressed turns this around, so
        // that the same boxes look sunken.
        brush.Wash(Shape.Box(1, 1, width - 2, height - 2), pressed ? gold.Shade(0.3f) : gold.Light(0.65f), pressed ? gold.Light(0.3f) : gold.Shade(0.35f));
        brush.Wash(Shape.Box(2, 2, width - 4, height - 4), pressed ? gold.Shade(0.2f) : gold.Light(0.12f), pressed ? gold : gold.Shade(0.3f));
        // The grain lines run up to 6 past the sides; the clip keeps them off the edge and the
        // bevel.
        using var _ = brush.Inside(Shape.Box(3, 3, width - 6, height - 6));
        if (!pressed)
            brush.Wash(Shape.Box(3, 3, width - 6, height * 0.42f), SKColors.White.Fade(0.1f), SKColors.White.Fade(0.02f));
        // Both ends of a line ask Noise.Cell for the same arguments and rely on getting the same
        // values, which makes the line level and 12 long. Light and dark lines alternate.
        for (var i = 0; i < 24; i++)
            brush.Stroke(new Vector2(Noise.Cell(i, 1, 4) * width - 6, Noise.Cell(i, 2, 4) * height), new Vector2(Noise.Cell(i, 1, 4) * width + 6, Noise.Cell(i, 2,
                4) * height), (i % 2 == 0 ? gold.Light(0.5f) : gold.Shade(0.5f)).Fade(0.12f), 1);
    }

    static void Slot(Brush brush)
    {
        // The boxes shrink by one unit on every side, so each leaves a frame one texel wide of the
        // one before.
        brush.Wash(Shape.Box(0, 0, 40, 40), Tone.Hex(0xEABF4A), Tone.Hex(0xC8923C));
        brush.Wash(Shape.Box(1, 1, 38, 38), Tone.Hex(0x8A5C2C), Tone.Hex(0x6A4420));
        brush.Wash(Shape.Box(2, 2, 36, 36), Tone.Hex(0x1E1008), Tone.Hex(0x1E1008));
        brush.Wash(Shape.Box(3, 3, 34, 34), Tone.Hex(0x2A1810), Tone.Hex(0x4A3220));
        using var _ = brush.Inside(Shape.Box(4, 4, 32, 32));
        brush.Radial(20, 22, 26, 26, Tone.Hex(0x7A5434).Fade(0.5f));
        // The blurred bar reaches from y 1 to 5, but the clip starts at 4, so only its lower part
        // shows, as a shadow under the upper rim.
        brush.Soft(Shape.Box(2, 1, 36, 4), Tone.Hex(0x100804).Fade(0.7f), 1.5f);
    }

    /// <summary>The left end of a window's header bar. Its last column is stretched over the bar's middle.</summary>
    static void HeaderEar(Brush brush)
    {
        SKColor gold = Tone.Hex(0xD9A850), deep = Tone.Hex(0x6E3A1C);
        // The outline ends at x 22, one unit beyond the picture's width of 21. Its closing edge,
        // 1.4 wide, starts at 21.3 and stays out of the picture, so no upright line gets into the
        // last column.
        var bar = Shape.Smooth(22, 2, 22, 2, 10, 2, 4, 6, 5.6f, 12, 1.4f, 17, 5.6f, 22, 4, 28, 10, 32, 22, 32, 22, 32);
        brush.Flat(bar, Tone.Hex(0x4A2410));
        using (brush.Inside(bar))
        {
            // The wash and the bars below it run on to x 22 and cross the last column unchanged.
            // Ornaments have to end before that column, or stretching would smear them over the
            // bar.
            brush.Wash(Shape.Box(0, 2, 22, 30), Tone.Hex(0xF3D48A), Tone.Hex(0xC08A3C));
            brush.Flat(Shape.Box(6, 3.6f, 16, 1), Tone.Hex(0xFFF0C4));
            brush.Flat(Shape.Box(6, 5.4f, 16, 1), deep.Fade(0.6f));
            brush.Flat(Shape.Box(6, 28.6f, 16, 1), deep.Fade(0.6f));
        }

        brush.Stroke(bar, Tone.Hex(0x5A2E14), 1.4f);
        brush.Stroke(Shape.Line(13, 12, 8, 11, 7, 17, 11, 20, 13.6f, 17, 11, 15), deep, 1.2f);
        brush.Form(Shape.Oval(4.6f, 17, 2, 2), Lacquer, 1.1f, 0.5f);
        brush.Flat(Shape.Box(15, 1.4f, 7, 0.8f), gold.Shade(0.6f));
    }

    /// <summary>Rods and trims of the hanging scroll, laid out as the interface cuts them.</summary>
    static void ScrollParts(Brush brush)
    {
        // The sheet holds three pieces that do not overlap: the upper rod in rows 1 to 13, the
        // lower one in rows 49 to 63, and the trim from x 95 on, down to row 48.
        Rod(0, 1, 93, 12);
        Rod(0, 49, 95, 14);
        using var _ = brush.Inside(Shape.Box(95, 0, 8, 48));
        brush.Wash(Shape.Box(95, 0, 8, 48), Tone.Hex(0x8C3428), Tone.Hex(0x8C3428));
        brush.Flat(Shape.Box(101, 0, 1, 48), Palette.Gold);
        // Four diamonds, 12 apart, fill the 48 units exactly. Each keeps 1.5 free above and below,
        // so the spacing stays even if the strip is repeated.
        for (var i = 0; i < 4; i++)
        {
            brush.Flat(Shape.Polygon(98.4f, i * 12 + 1.5f, 100.8f, i * 12 + 6, 98.4f, i * 12 + 10.5f, 96, i * 12 + 6), Palette.Gold);
            brush.Flat(Shape.Polygon(98.4f, i * 12 + 3.6f, 99.6f, i * 12 + 6, 98.4f, i * 12 + 8.4f, 97.2f, i * 12 + 6), Tone.Hex(0x8C3428));
        }

        // Draws one rod inside the given box: a round-looking bar with a golden cap at either end.
        void Rod(float x, float y, float width, float height)
        {
            var middle = y + height / 2;
            // The bar takes 0.72 of the height, centred on the middle line, so the caps stand out
            // above and below it. For the upper rod that is 8.64 of 12.
            brush.Wash(Shape.Box(x + 8, middle - height * 0.36f, width - 16, height * 0.72f), Tone.Hex(0xB4743C), Tone.Hex(0x4E2A16));
            brush.Flat(Shape.Box(x + 8, middle - height * 0.22f, width - 16, 1), Tone.Hex(0xE0A868));
            // The caps are 8 wide and painted after the bar, which hides its cut ends.
            foreach (var left in (ReadOnlySpan<float>)[x + 0.5f, x + width - 8.5f])
            {
                brush.Form(Shape.Box(left, y + 0.5f, 8, height - 1, 2.6f), Palette.Gold, 1.1f, 0.5f);
                brush.Flat(Shape.Box(left + 3, y + 1, 2, height - 2, 0.5f), Tone.Hex(0x9A3A2A));
            }
        }
    }

    /// <summary>A slim line of ornament: it must fit between the scroll's rod and the first row of a form.</summary>
    static void Motif(Brush brush)
    {
        var ink = Tone.Hex(0xB08A58);
        // One half is drawn to the right of the middle and mirrored by the negative x scale. The
        // line ends at 182, which at 0.68 is 124 from the middle and stays within the 132
        // available.
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            using (brush.Turned(132, 4, 0, 0.68f * side, 0.68f))
            {
                brush.Soft(Shape.Line(50, 0, 110, -1, 182, 0), ink.Fade(0.7f), 0.3f, 1.2f);
                // The curls shrink outwards. The largest has radius 5, or 3.4 after scaling, and
                // so fits the 4 units above and below the middle.
                foreach (var (x, r) in (ReadOnlySpan<(float, float)>)[(18, 5), (32, 4), (44, 3)])
                    brush.Stroke(Shape.Line(x - r, r, x - r, -r * 0.4f, x, -r, x + r * 0.8f, -r * 0.2f, x + r * 0.2f, r * 0.5f, x - r * 0.3f, 0), ink.Fade(0.8f), 0.9f);
            }

        // Five petals open from -154 to -26 degrees. With a scale of 0.3 their length of 21
        // becomes 6.3, so the upright one ends at y 1, just inside the picture.
        using var _ = brush.Turned(132, 6.7f, 0, 0.3f);
        for (var i = -2; i <= 2; i++)
            brush.Stroke(Shape.Leaf(new(0, 2), new Vector2(0, 2) + Shape.Polar(-90 + i * 32, 21), 3.4f), ink.Fade(0.95f), 1.6f);
    }

    static void Arrow(Brush brush, float width, float height, bool left)
    {
        // The arrow is drawn pointing right; an x scale of -1 turns it to the left.
        using var _ = brush.Turned(width / 2, height / 2, 0, left ? -1 : 1, 1);
        // One unit is left free at each edge, which takes up the 0.9 by which the pale stroke
        // stands out from the shape. For 9 by 15 the half sizes are 3.5 and 6.5.
        float w = width / 2 - 1, h = height / 2 - 1;
        var arrow = Shape.Polygon(-w, -h, w, 0, -w, h, -w * 0.4f, 0);
        // It lies on golden buttons and on dark discs alike.
        brush.Stroke(arrow, Paper, 1.8f);
        brush.Flat(arrow, Tone.Hex(0x4A2410));
    }

    /// <summary>Only the outer quarter shows: the first skill lies over the rest.</summary>
    static void PageArrow(Brush brush) => brush.Form(Shape.Polygon(13.2f, 3.2f, 16.6f, 7, 13.2f, 10.8f), Gold, 0.5f, 0.3f);

    /// <summary>
    /// Draws a round control in a square picture, so middle serves for both x and y. The opacity
    /// applies to the fill only; the rings have fades of their own.
    /// </summary>
    static void Disc(Brush brush, float middle, float radius, SKColor color, float opacity, bool marks)
    {
        brush.Radial(middle, middle + 1, radius, radius, Ink.Fade(0.4f), 0.9f);
        brush.Form(Shape.Oval(middle, middle, radius - 2, radius - 2), color.Fade(opacity), 0.8f, 0.5f);
        brush.Stroke(Shape.Oval(middle, middle, radius - 3, radius - 3), Gold.Fade(0.9f), 2);
        brush.Stroke(Shape.Oval(middle, middle, radius * 0.72f, radius * 0.72f), Gold.Fade(0.4f), 1);
        // Only the joystick's base has arrows; the knob and the attack button stop here.
        if (!marks) return;
        for (var i = 0; i < 4; i++)
        {
            using var _ = brush.Turned(middle, middle, i * 90, 1);
            // The arrows sit between the two rings: with radius 62 they run from 47.1 to 55.2,
            // while the inner ring is at 44.6 and the outer at 59.
            brush.Form(Shape.Polygon(radius * 0.76f, -5, radius * 0.89f, 0, radius * 0.76f, 5), Gold, 0.9f, 0.4f);
        }
    }

    static void SkillSlot(Brush brush)
    {
        brush.Form(Shape.Box(1, 1, 50, 50, 6), Tone.Hex(0x2C1C16), 0.5f, 0.5f);
        brush.Radial(26, 28, 27, 27, Tone.Hex(0x7A5030).Fade(0.45f));
        brush.Stroke(Shape.Box(2.4f, 2.4f, 47.2f, 47.2f, 5), Gold, 2.2f);
        brush.Stroke(Shape.Box(4.4f, 4.4f, 43.2f, 43.2f, 4), Tone.Hex(0x5A3418), 1.2f);
        for (var i = 0; i < 4; i++)
        {
            // One corner piece is drawn relative to the centre at 26, 26 and repeated by quarter
            // turns, which only fits because the slot is square.
            using var _ = brush.Turned(26, 26, i * 90, 1);
            brush.Form(Shape.Polygon(-24.6f, -24.6f, -15, -24.6f, -24.6f, -15), Gold.Light(0.1f), 1, 0.4f);
        }
    }

    static void AttackButton(Brush brush)
    {
        Disc(brush, 48, 47, Lacquer, 0.95f, marks: false);
        brush.Radial(48, 48, 34, 34, Flame.Fade(0.5f));
        // The first placement puts the origin in the button's middle and mirrors for side -1; the
        // second moves the sword to the lower left and points it to the upper right. Together they
        // give two crossed swords, the unmirrored one on top.
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            using (brush.Turned(48, 48, 0, side * 2.1f, 2.1f))
            using (brush.Turned(-8.4f, 8.4f, -45, 1)) WeaponArt.Paint(brush, new(WeaponKind.Kiem, 1, Amber));
    }

    static void Rotate(Brush brush)
    {
        for (var i = 0; i < 2; i++)
        {
            // The second arrow is the first after half a turn, so both follow the same circle.
            using var _ = brush.Turned(16, 16, i * 180, 1);
            // Shape.Line takes x and y in turn, so eight points need 16 numbers. They run from
            // -170 to -30 degrees at radius 10, which leaves a gap of 40 degrees before the other
            // arrow.
            var arc = new float[16];
            for (var k = 0; k < 8; k++)
                (arc[2 * k], arc[2 * k + 1]) = (Shape.Polar(-170 + k * 20, 10).X, Shape.Polar(-170 + k * 20, 10).Y);
            // The dark stroke is wider by 1.4 and remains as a rim of 0.7 on both sides of the
            // gold.
            brush.Stroke(Shape.Line(arc), Gold.Ink(), 4.2f);
            brush.Stroke(Shape.Line(arc), Gold, 2.8f);
            // The arc ends at about 8.7, -5, inside this triangle, so the head covers the end of
            // the line.
            brush.Form(Shape.Polygon(5, -6.4f, 14, -7.4f, 10.6f, 1), Gold, 1, 0.5f);
        }
    }

    static void Pedestal(Brush brush)
    {
        brush.Radial(80, 26, 79, 20, Amber.Fade(0.45f));
        // The side of the stone is painted first and the oval top after it, which hides the side's
        // upper edge.
        brush.Form(Shape.Smooth(6, 21, 6, 21, 10, 35, 80, 44, 150, 35, 154, 21, 154, 21, 80, 26), DarkStone, 1);
        brush.Form(Shape.Oval(80, 20, 74, 14), Stone, 0.6f, 0.6f);
        brush.Stroke(Shape.Oval(80, 20, 66, 11.6f), Gold, 1.6f);
        brush.Stroke(Shape.Oval(80, 20, 46, 8), Gold.Fade(0.7f), 1);
        // The leaves are laid out on a flat circle and pressed to 0.176 of their height, about the
        // ratio of the outer ring, 11.6 to 66. Their radii of 47 and 65 therefore fall between the
        // two golden rings.
        for (var i = 0; i < 12; i++)
            using (brush.Turned(80, 20, 0, 1, 0.176f))
                brush.Flat(Shape.Leaf(Shape.Polar(i * 30, 47), Shape.Polar(i * 30, 65), 3), Gold.Light(0.2f).Fade(0.85f));
        brush.Radial(80, 19, 42, 8, Amber.Light(0.6f).Fade(0.75f));
    }

    static void Tortoise(Brush brush)
    {
        var beast = new Beast(6.6f, 5, 3.4f, 4.4f, Tone.Hex(0xA8CE8C), Paper) { Ears = Ears.None, Tail = Tail.Lizard, Snout = 0.2f, Shell = Tone.Hex(0x4E9A74), Neck = 1 };
        // The phases are 0, 0.25, 0.5 and 0.75; a frame at 1 is left out as the walk then begins
        // anew. Nothing clips a frame, so a beast too wide for 38 units would reach into its
        // neighbour.
        for (var frame = 0; frame < 4; frame++)
            using (brush.Turned(frame * 38 + 22, 26, 0, 1.04f))
                BeastArt.Paint(brush, beast, View.Right, new(Act.Walk, frame / 4f));
    }

    static void AppIcon(Brush brush)
    {
        brush.Form(Shape.Box(2, 2, 60, 60, 14), Lacquer, 0.9f, 1);
        brush.Radial(32, 30, 34, 34, Flame.Fade(0.6f));
        brush.Stroke(Shape.Box(4.6f, 4.6f, 54.8f, 54.8f, 12), Gold, 2.4f);
        // Head and hair share this placement, and the hair comes second so that it lies over the
        // head.
        using var _ = brush.Turned(31, 34, 0, 2.9f);
        HeadArt.Paint(brush, View.Front, striking: true);
        HairArt.Paint(brush, View.Front, new(Hair, Lacquer, false), 0.4f);
    }

    static void Logo(Brush brush)
    {
        brush.Radial(175, 104, 172, 92, Amber.Fade(0.5f));
        using (brush.Turned(175, 100))
        {
            // A sun of old gold, ringed with clouds.
            brush.Form(Shape.Oval(0, -6, 74, 74), Tone.Hex(0xB23A34), 0.8f, 1);
            // The ring's inner edge is at 67.8, and the clip below uses 67, which keeps the
            // mountains off the gold.
            brush.Stroke(Shape.Oval(0, -6, 69, 69), Gold, 2.4f);
            using (brush.Inside(Shape.Oval(0, -6, 67, 67)))
                foreach (var (x, tall) in (ReadOnlySpan<(float, float)>)[(-36, 66), (34, 76), (2, 96)])
                    PropArt.Peak(brush, x, 62, tall, Tone.Hex(0x8C2A2C), Tone.Hex(0xD0604C), (int)tall);
            // The clouds are placed on both sides by negating x. The seed takes the side in, 83
            // and 85 for the first pair, so the two halves are not exact mirror images.
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                foreach (var (x, y, r) in (ReadOnlySpan<(float, float, float)>)[(84, 48, 17), (108, 54, 13), (62, 58, 14), (132, 60, 9)])
                    brush.Form(Shape.Lump(side * x, y, r * 1.7f, r * 0.72f, 0.06f, (int)(x + side), 12), Mist, 0.9f, 0.5f);
        }

        // This stands outside the placement above and so uses the picture's own coordinates; it
        // comes last to lie over sun and clouds.
        Word(brush, 175, 62, 74);
    }

    /// <summary>The name of the game in letters of old gold.</summary>
    static void Word(Brush brush, float middle, float top, float tall)
    {
        // The measured width is halved to centre the word, so text and height must be the same in
        // both calls.
        var word = Lettering.Outline("OVRAD", middle - Lettering.Measure("OVRAD", tall) / 2 + 4, top, tall, 11);
        brush.Soft(word, Ink.Fade(0.8f), 4, 10);
        // The strokes go from wide to narrow: 8 reaches 4 beyond the letters and 4 reaches 2, so
        // both remain visible as rims around the fill.
        brush.Stroke(word, Tone.Hex(0x4A1A14), 8);
        brush.Stroke(word, Gold.Shade(0.2f), 4);
        brush.Form(word, Amber, 1, 0.6f);
        // The gloss covers the upper half and fades out downwards. Its box is 350 wide, so letters
        // further than 175 from the middle would get none.
        using (brush.Inside(word))
            brush.Wash(Shape.Box(middle - 175, top - 2, 350, tall / 2), SKColors.White.Fade(0.65f), SKColors.White.Fade(0));
    }

    /// <summary>Evening over a town in the mountains: what one sees before any map has been loaded.</summary>
    static void Backdrop(Brush brush)
    {
        SKColor high = Tone.Hex(0x35507C), low = Tone.Hex(0xF2BE8C), mist = Tone.Hex(0xE8C8B0);
        // The two halves of the sky share the colour where they meet and overlap by one unit, so
        // that no seam shows.
        brush.Wash(Shape.Box(0, 0, 960, 200), high, Tone.Hex(0xB894A8));
        brush.Wash(Shape.Box(0, 199, 960, 190), Tone.Hex(0xB894A8), low);
        brush.Radial(690, 210, 330, 260, Tone.Hex(0xFFE0A8).Fade(0.75f));
        brush.Dot(690, 190, 48, Tone.Hex(0xFFF2D0));
        for (var i = 0; i < 26; i++)
            brush.Radial(Noise.Cell(i, 1, 3) * 960, 40 + Noise.Cell(i, 2, 3) * 190, 70 + 110 * Noise.Cell(i, 3, 3), 7 + 12 * Noise.Cell(i, 4, 3),
                (i % 2 == 0 ? Tone.Hex(0xFFD9B8) : Tone.Hex(0x8A8CB0)).Fade(0.5f));
        // The rows go from far to near: each stands lower, is less tall and darker than the one
        // before. The feet at 366 and 392 lie below the shore at 360 and are covered by the water
        // painted next.
        foreach (var (y, height, ink, seed) in (ReadOnlySpan<(float, float, SKColor, int)>)[(340, 250, Tone.Hex(0x9A94B0), 3), (366, 215, Tone.Hex(0x6E7AA0), 7), (392, 150,
            Tone.Hex(0x4A6080), 9)])
            Range(brush, y, height, ink, mist, seed);
        brush.Wash(Shape.Box(0, 360, 960, 180), Tone.Hex(0x6A7C8C), Tone.Hex(0x2C3C50));
        for (var i = 0; i < 60; i++)
        {
            float y = 372 + Noise.Cell(i, 5, 5) * 160, x = Noise.Cell(i, 6, 5) * 960;
            // Glints that begin between x 540 and 800 take the warm colour, which puts a bright
            // path under the sun at 690.
            brush.Soft(Shape.Line(x, y, x + 30 + 60 * Noise.Cell(i, 7, 5), y), (MathF.Abs(x - 670) < 130 ? Tone.Hex(0xFFE2B0) : Tone.Hex(0x9CB0BC)).Fade(0.5f), 0.7f, 1.3f);
        }

        // Puts a building's ground line on foot. The painters draw from the top down, so the
        // origin is raised by the scaled height: for the pagoda 418 - 200 * 0.82 = 254.
        void At(float x, float foot, float scale, float height, Action paint)
        {
            using var _ = brush.Turned(x, foot - height * scale, 0, scale);
            paint();
        }

        var style = HouseStyle.Long;
        brush.Flat(Shape.Smooth(-40, 540, -40, 430, 60, 392, 200, 396, 330, 420, 440, 470, 470, 560), Tone.Hex(0x3E5448));
        // The same hill 10 units lower; what remains of the darker one shows as its upper edge.
        brush.Wash(Shape.Smooth(-40, 560, -40, 440, 60, 402, 200, 406, 330, 430, 430, 480, 460, 560), Tone.Hex(0x5C7A5A), Tone.Hex(0x2A3C38));
        // The height appears twice in each call, once for At and once for the painter, and both
        // must agree or the building floats or sinks.
        At(40, 418, 0.82f, 200, () => HouseArt.Pagoda(brush, 96, 200, style, 5));
        At(118, 424, 0.86f, 172, () => HouseArt.House(brush, 224, 172, style, 2));
        At(292, 438, 0.62f, 92, () => HouseArt.House(brush, 112, 92, style));
        At(-24, 450, 0.8f, 92, () => HouseArt.House(brush, 112, 92, style));
        brush.Wash(Shape.Smooth(1000, 560, 700, 560, 720, 500, 800, 456, 900, 440, 1000, 430), Tone.Hex(0x5C7A5A), Tone.Hex(0x2A3C38));
        At(800, 470, 0.9f, 88, () => HouseArt.Pavilion(brush, 96, 88, style));
        // The trees stand on the given point, and their x also serves as the seed, so moving a
        // tree may change its form. They come after the houses and stand before them.
        foreach (var (x, y, size, kind) in (ReadOnlySpan<(float, float, float, TreeKind)>)[(14, 474, 120, TreeKind.Pine), (250, 464, 100, TreeKind.Blossom), (356, 486, 92,
            TreeKind.Blossom), (770, 500, 110, TreeKind.Blossom), (912, 500, 190, TreeKind.Pine), (60, 530, 190, TreeKind.Blossom)])
            using (brush.Turned(x, y)) TreeArt.Paint(brush, kind, size, kind == TreeKind.Pine ? Pine : Plum, 0, (int)x);
        using (brush.Turned(560, 440, 0, 1.1f)) PropArt.Boat(brush, style);
        // This haze along the shore is painted after the buildings and trees, so it also veils
        // those that reach into it.
        for (var i = 0; i < 14; i++)
            brush.Radial(Noise.Cell(i, 8, 8) * 960, 356 + Noise.Cell(i, 9, 8) * 26, 130, 13, mist.Fade(0.4f));
        // The petals come last and drift before everything else. Root and tip use the same noise
        // values, so each petal is offset by 7, 4.
        for (var i = 0; i < 40; i++)
            brush.Flat(Shape.Leaf(new(Noise.Cell(i, 1, 9) * 960, Noise.Cell(i, 2, 9) * 520), new(Noise.Cell(i, 1, 9) * 960 + 7, Noise.Cell(i, 2, 9) * 520 + 4), 1.6f, 1),
                Plum.Light(0.4f).Fade(0.85f));
    }

    /// <summary>
    /// Draws one row of mountains across the whole width. Heights and gaps come from noise at the
    /// position, so the same seed gives the same row.
    /// </summary>
    static void Range(Brush brush, float y, float height, SKColor ink, SKColor mist, int seed)
    {
        // The row begins and ends outside the picture, so peaks are cut by its edges. The step is
        // a share of height, which therefore has to be above zero for the loop to advance.
        for (float x = -80; x < 1040; x += height * (0.16f + 0.36f * Noise.Cell((int)x, 2, seed)))
        {
            // The power favours low peaks: noise of 0.5 becomes 0.33, which gives 0.53 of the full
            // height, or about 133 of 250.
            var tall = height * (0.3f + 0.7f * MathF.Pow(Noise.Cell((int)x, 1, seed), 1.6f));
            PropArt.Peak(brush, x, y, tall, ink, mist, seed + (int)x);
        }

        // Mist thickens towards the foot and goes 8 beyond it. For the first row it covers y 240
        // to 348.
        brush.Wash(Shape.Box(0, y - height * 0.4f, 960, height * 0.4f + 8), mist.Fade(0), mist.Fade(0.9f));
    }

    /// <summary>One fighter of every calling, each in the middle of a deed, on a cloud under the game's name.</summary>
    static void Heroes(Brush brush)
    {
        // The tuples below hold looks, pose, place and scale of each fighter. They are painted in
        // this order, so the last one, who is also the largest, stands in front.
        var casting = Pose.Of(Act.Cast, View.Front, 2);
        (Attire Attire, HairStyle Hair, WeaponLook Weapon, Pose Pose, SKColor Eyes, float X, float Y, float Scale)[] party =
        [
            (Wardrobe.Armor[3].Looks[2], new(Tone.Hex(0x4A3230), Plum, true), new(WeaponKind.Truong, 3, Jade), casting with { Striking = false }, DeepJade, 112, 326, 4.7f),
            (Wardrobe.Armor[2].Looks[2], new(Tone.Hex(0x4A4258), Violet, false, true), new(WeaponKind.DaoGam, 3, Violet), Pose.Of(Act.Stab, View.Front, 0), Violet, 622, 326, 4.7f),
            (Wardrobe.Armor[1].Looks[2], new(Tone.Hex(0x5B3F6E), Lacquer, true), new(WeaponKind.Quat, 3, Azure),
                Pose.Of(Act.Stand, View.Front, 0) with { Main = new(-11, -18), Blade = -154 }, Azure, 512, 336, 5),
            (Wardrobe.Armor[0].Looks[2], new(Hair, Lacquer, false), new(WeaponKind.Thuong, 3, Flame), Pose.Of(Act.Slash, View.Front, 0) with { Blade = -62 }, Wood, 232, 336, 5),
            (Wardrobe.Armor[0].Looks[3], new(Hair, Gold, false), new(WeaponKind.Kiem, 4, Tone.Hex(0x7FD0F2)), Pose.Of(Act.Slash, View.Front, 0) with { Main = new(-11, -33), Blade = -104 }, Ink, 366, 346, 5.6f),
        ];
        // Room for the clouds to fade out below.
        using var raised = brush.Turned(0, -18);
        brush.Radial(360, 200, 340, 160, Amber.Fade(0.35f));
        Word(brush, 372, 26, 62);
        // These clouds lie behind the fighters and the row at the end lies before them, so that
        // their feet sink in between.
        for (var i = 0; i < 18; i++) brush.Radial(96 + i * 31, 334 + MathF.Sin(i * 1.9f) * 8, 66, 22, Mist.Fade(0.55f));
        foreach (var (attire, hair, weapon, pose, eyes, x, y, scale) in party)
        {
            using var _ = brush.Turned(x, y, 0, scale);
            // The expression copies the pose and replaces only its sway, so one value holds for
            // the whole party.
            PersonArt.Paint(brush, new(attire, hair) { Weapon = weapon, Eyes = eyes }, pose with { Sway = 0.7f });
        }

        for (var i = 0; i < 14; i++) brush.Radial(84 + i * 42, 344 + MathF.Sin(i * 2.7f) * 6, 56, 15, White.Fade(0.6f));
    }
}
