/*
 * Builds the sprite sheets and single pictures of the playing screen: target rings, portal,
 * weather, quest objects, digits, gem sockets, world maps, title banners and meridian charts.
 * Sheets and Realms hand back sheets for the caller to store, while SavePictures encodes its
 * pictures and writes them to the output itself. The sheet helpers share one pattern: a key, a
 * reach and a drawing closure go to the sheet's Picture, whose result is wrapped in a Piece and a
 * Cel and added as an animation. Looping painters take a time that starts at 0 and stops short of
 * 1, and must look the same at both ends.
 */
using System.Numerics;
using SkiaSharp;
using Zor.Shared;
using static Zor.Content.Palette;

namespace Zor.Content;

/// <summary>The sheets and pictures that the client asks for by a fixed name while it plays.</summary>
static class InGameArt
{
    const string Folder = ArtFolder.UiInGame;

    /// <summary>
    /// An iterator, so nothing is built until the caller walks through it, and walking through it
    /// twice builds new sheets twice.
    /// </summary>
    public static IEnumerable<SheetArt> Sheets()
    {
        // Colour and size are joined into the name, as in "rselectMini". Width 24 gives a ring of
        // radius 12 and a reach of 16 by 11 to each side. A third of the width is enough for the
        // height, since the ring is flattened to 0.6 of its radius.
        foreach (var (name, hue) in new[] { ("rselect", Cinnabar), ("bselect", Azure.Light(0.2f)) })
            foreach (var (size, width) in new[] { ("Mini", 24f), ("Small", 42f), ("Middle", 80f), ("Max", 112f) })
                yield return Playing(name + size, 8, 1, new(-width / 2 - 4, -width / 3 - 3, width / 2 + 4, width / 3 + 3), (brush, time) => TargetRing(brush, width / 2,
                    hue, time));
        yield return Playing("transport2", 10, 1, new(-34, -72, 34, 12), Gate);
        yield return Playing("flag", 6, 1, new(-6, -34, 26, 6), (brush, time) =>
        {
            using var _ = brush.Turned(0, 0, 0, 0.52f);
            PropArt.Flag(brush, time, Lacquer, Gold);
        });
        yield return MoveMark();
        yield return Digits("rnum", 16, 17, Tone.Hex(0xF0584A), Tone.Hex(0x5A1420));
        yield return Digits("gnum", 12, 11, Tone.Hex(0x7CE08A), Tone.Hex(0x16482E));
        yield return Digits("ynum", 19, 21, Tone.Hex(0xFFD765), Tone.Hex(0x6A3414));
        yield return Sockets();

        // The glow grows from radius 2.3 to 4.5 over the five animations, which fits the half
        // width of 5 that Particles works out from 9.
        yield return Particles("wathers", ["wathers"], 5, 9, (brush, i, _) =>
        {
            var r = 1.3f + i * 0.55f;
            brush.Radial(0, 0, r + 1, r + 1, White, 0.35f);
        });
        // Eleven puffs shrink toward both ends, from 40 by 19 in the middle to 20 by 9 outside.
        // The last animation shifts them by 8, so the cloud ends at 98, within the 101 units
        // Particles allows.
        yield return Particles("yun", ["yun"], 3, 200, (brush, i, _) =>
        {
            for (var puff = 0; puff < 11; puff++)
                brush.Radial((puff - 5) * 14 + i * 4, MathF.Sin(puff * 2.3f + i) * 7, 40 - MathF.Abs(puff - 5) * 4, 19 - MathF.Abs(puff - 5) * 2, White.Fade(0.42f));
        });
        // Two sprites share the animations here: variant 0 is painted as petals for the first name
        // and variant 1 as bubbles for the second. The order of the names therefore has to match
        // the test on variant.
        yield return Particles("weatherp", ["weatherp", "bubbles"], 4, 12, (brush, i, variant) =>
        {
            var r = 2.6f + i * 0.9f;
            if (variant == 0)
            {
                using var _ = brush.Turned(0, 0, i * 50, 1);
                brush.Form(Shape.Leaf(new(-r, 0), new(r, 0), r * 0.6f, 0.4f), Plum.Light(0.15f), 0.6f, 0.3f);
                return;
            }

            brush.Radial(0, 0, r, r, Ice.Fade(0.3f), 0.7f);
            brush.Stroke(Shape.Oval(0, 0, r, r), White.Fade(0.8f), 0.6f);
            brush.Dot(-r * 0.35f, -r * 0.35f, 0.6f, SKColors.White);
        });
        // Turning by 67 degrees for each index shows the five leaves at different angles, and even
        // and odd ones differ in colour.
        yield return Particles("weatherf", ["weatherf"], 5, 12, (brush, i, _) =>
        {
            using var turned = brush.Turned(0, 0, i * 67, 1);
            brush.Form(Shape.Leaf(new(-4.4f, 0), new(4.4f, 0), 1.9f, 0.6f), i % 2 == 0 ? Autumn : Maple, 0.8f, 0.3f);
            brush.Stroke(new Vector2(-4, 0), new Vector2(3.4f, 0), Autumn.Shade(0.4f), 0.35f);
        });

        (int Id, Action<Brush> Paint)[] objects =
        [
            (51, brush => IconArt.Lotus(brush, White)),
            (53, IconArt.Letter),
            (54, Mushroom),
            (61, brush => IconArt.Pouch(brush, Tone.Hex(0x6E9A72))),
            (63, brush => IconArt.Herb(brush, DeepJade, Azure.Light(0.3f))),
            (170, IconArt.Firewood),
            (172, brush => IconArt.Fish(brush, Koi)),
            (176, IconArt.Drumstick),
            (190, brush => IconArt.Ring(brush, Steel, Ice)),
            (194, brush => IconArt.Tablet(brush, Tone.Hex(0xD8CFE4))),
            (198, brush => IconArt.Herb(brush, Bamboo, Amber)),
            (199, brush => IconArt.Gem(brush, Ice, pearl: true)),
            .. DesertIcons.Goods.Where(goods => goods.Id is 180 or 182 or 187 or 188),
        ];
        // Each quest object becomes a sheet of its own, named by its id, with six frames in which
        // the icon stays still while glow and sparks move. Entries taken over from DesertIcons go
        // through the same loop.
        foreach (var (id, paint) in objects)
        {
            var sheet = new SheetArt(ArtFolder.MapQuestObject, id.ToString(), id.ToString());
            sheet.Animation([.. Enumerable.Range(0, 6).Select(frame => new Cel(2, new Piece(sheet.Picture(frame, new(-16, -26, 16, 6), (brush, _) =>
            {
                // Six frames make one full sine wave, so frame 6 would equal frame 0 and the glow
                // swells without a jump.
                var beat = MathF.Sin(frame * MathF.Tau / 6);
                brush.Radial(0, -7, 14, 13, Amber.Fade(0.42f + 0.14f * beat));
                using (brush.Turned(0, -7.6f, 0, 0.62f)) paint(brush);
                for (var i = 0; i < 3; i++)
                {
                    // The three sparks are a third of the way apart. Each one's size follows a
                    // half sine that is zero at the bottom and at the top, which hides the moment
                    // it wraps round to start again.
                    var rise = (frame / 6f + i / 3f) % 1;
                    brush.Dot(MathF.Sin(i * 2.5f) * 9, -4 - rise * 17, 0.9f * MathF.Sin(rise * MathF.PI), SKColors.White);
                }
            }))))]);
            yield return sheet;
        }
    }

    static readonly SKColor Koi = Tone.Hex(0xF2A860);

    static void Mushroom(Brush brush)
    {
        // The tree is painted at size 100 and shrunk to 26, with its origin moved down to 12, to
        // bring it to the scale of an icon.
        using var _ = brush.Turned(0, 12, 0, 0.26f);
        TreeArt.Paint(brush, TreeKind.Mushroom, 100, Violet, 0, 1);
    }

    /// <summary>
    /// The file is read as soon as this is called, but each map is built when the caller reaches
    /// it. A realm without "png" or "anu" throws, for GetProperty does not accept a missing name.
    /// </summary>
    public static IEnumerable<SheetArt> Realms() =>
        Places.Records(SampleConfig.Read("worldmap.json"), "realms").Select(realm => RealmMap(realm.GetProperty("png").GetString()!, realm.GetProperty("anu").GetString()!, realm));

    /// <summary>A sheet of one animation whose time runs from 0 to 1.</summary>
    static SheetArt Playing(string name, int frames, int delay, SKRect reach, Action<Brush, float> paint)
    {
        // Rounded outward to whole units, so no edge is cut: the reach of the 112 wide ring has a
        // top of -40.33, which becomes -41.
        reach = new(MathF.Floor(reach.Left), MathF.Floor(reach.Top), MathF.Ceiling(reach.Right), MathF.Ceiling(reach.Bottom));
        var sheet = new SheetArt(Folder, name, name);
        // Dividing by the number of frames leaves out time 1: eight frames run from 0 to 0.875. A
        // painter that looks alike at 0 and 1 thus loops without showing the same picture twice in
        // a row.
        sheet.Animation([.. Enumerable.Range(0, frames).Select(frame => new Cel(delay, new Piece(sheet.Picture(frame, reach, (brush, _) => paint(brush,
            frame / (float)frames)))))]);
        return sheet;
    }

    /// <summary>Weather, one particle to each animation.</summary>
    static SheetArt Particles(string name, string[] sprites, int count, int width, Action<Brush, int, int> paint)
    {
        var sheet = new SheetArt(Folder, name, sprites);
        // The halving is whole-number division, so a width of 9 gives 4 + 1 = 5 to each side.
        // Cells are square up to a width of 100; wider ones, such as the clouds, get a fixed 34 up
        // and down.
        int half = width / 2 + 1, tall = width > 100 ? 34 : half;
        for (var i = 0; i < count; i++)
        {
            // The loop variable is shared by all closures made in a for loop. Without this copy a
            // picture painted after the loop would be given count in place of its own index.
            var which = i;
            sheet.Animation(new Cel(0, new Piece(sheet.Picture(i, new(-half, -tall, half, tall), (brush, variant) => paint(brush, which, variant)))));
        }

        return sheet;
    }

    static void TargetRing(Brush brush, float radius, SKColor hue, float time)
    {
        // Everything below is drawn as a true circle and squashed to 0.6 of its height here, so
        // the turning marks follow the flattened ring.
        using var _ = brush.Turned(0, 0, 0, 1, 0.6f);
        // Lines thicken more slowly than the ring grows: 1.3 at radius 12 and 2.6 at radius 56.
        // The ring is drawn one line further in, which keeps its outer edge inside the radius.
        var line = 1 + radius * 0.028f;
        brush.Radial(0, 0, radius, radius, hue.Fade(0.22f), 0.5f);
        brush.Soft(Shape.Oval(0, 0, radius - line, radius - line), hue.Fade(0.75f), line * 0.9f, line * 1.8f);
        brush.Stroke(Shape.Oval(0, 0, radius - line, radius - line), hue.Light(0.35f), line);
        brush.Stroke(Shape.Oval(0, 0, radius * 0.76f, radius * 0.76f), hue.Light(0.2f).Fade(0.7f), line * 0.6f);
        for (var i = 0; i < 4; i++)
        {
            // A quarter turn closes the loop, for the four marks are alike.
            var angle = i * 90 + time * 90;
            brush.Flat(Shape.Leaf(Shape.Polar(angle, radius * 0.58f), Shape.Polar(angle, radius * 1.02f), line * 1.5f), hue.Light(0.7f));
        }
    }

    /// <summary>
    /// Painted from back to front: the glow and circle on the ground, the beam, the upright whirl,
    /// and last the rising sparks. The circle, the whirl and the sparks each come back to their
    /// start when time reaches 1.
    /// </summary>
    static void Gate(Brush brush, float time)
    {
        var hue = Tone.Hex(0x58C4F0);
        brush.Radial(0, 2, 31, 10, hue.Fade(0.75f));
        using (brush.Turned(0, 1, 0, 1, 0.34f))
        {
            brush.Stroke(Shape.Oval(0, 0, 24, 24), hue.Light(0.6f), 1.6f);
            // Eight equal marks stand 45 degrees apart and turn by 45 in one loop, so each ends
            // where its neighbour began.
            for (var i = 0; i < 8; i++)
                brush.Flat(Shape.Leaf(Shape.Polar(i * 45 + time * 45, 15), Shape.Polar(i * 45 + time * 45, 23), 2.2f), hue.Light(0.8f).Fade(0.85f));
        }

        brush.Soft(Shape.Polygon(-17, 0, 17, 0, 12, -60, -12, -60), hue.Fade(0.3f), 4);
        // The whirl is drawn round and narrowed to 0.68 of its width, which makes it look like a
        // standing doorway.
        using (brush.Turned(0, -29, 0, 0.68f, 1))
        {
            brush.Radial(0, 0, 30, 30, hue.Fade(0.6f));
            brush.Radial(0, 0, 23, 23, Tone.Hex(0x1C3F78).Fade(0.9f), 0.55f);
            for (var arm = 0; arm < 5; arm++)
            {
                // Each arm winds outward in steps of 32 degrees, from radius 2 to 22.4, just
                // inside the dark disc of 23. Five arms turn back by 72 degrees in a loop, a fifth
                // of the circle, so the end meets the start.
                var spine = Enumerable.Range(0, 7).Select(i => Shape.Polar(arm * 72 + i * 32 - time * 72, 2 + i * 3.4f)).ToArray();
                brush.Soft(Shape.Ribbon(spine, t => 2.6f * MathF.Sin(t * MathF.PI) + 0.2f), hue.Light(0.5f).Fade(0.9f), 0.7f);
            }

            brush.Radial(0, 0, 8, 8, SKColors.White, 0.2f);
            brush.Stroke(Shape.Oval(0, 0, 24.5f, 24.5f), hue.Light(0.65f), 1.3f);
        }

        for (var i = 0; i < 7; i++)
        {
            // The sparks are spaced a seventh of the way apart. They are clear at both ends of the
            // climb, so the jump from the top back to the ground does not show.
            var rise = (time + i / 7f) % 1;
            brush.Radial(MathF.Sin(i * 2.3f) * 19, -rise * 62, 2.8f, 2.8f, hue.Light(0.8f).Fade(MathF.Sin(rise * MathF.PI)));
        }
    }

    /// <summary>Two variants for each way one may walk: footprints that fade in one after the other over a ripple.</summary>
    static SheetArt MoveMark()
    {
        var sheet = new SheetArt(Folder, "mousepoint", "mousepoint");
        // The order of headings and variants fixes the number of each animation: up is 0 and 1,
        // down 2 and 3, left 4 and 5, right 6 and 7. Reordering the lists would change which way a
        // number points.
        foreach (var heading in (float[])[-90, 90, 180, 0])
            foreach (var variant in (int[])[0, 1])
                sheet.Animation([.. Enumerable.Range(0, 6).Select(frame => new Cel(1, new Piece(sheet.Picture((heading, variant, frame), new(-15, -15, 15, 15), (brush, _) =>
                {
                    var t = frame / 6f;
                    brush.Stroke(Shape.Oval(0, 0, 4 + 8 * t, 4 + 8 * t), Amber.Light(0.4f).Fade(0.9f * (1 - t)), 1.2f);
                    // The footprints are drawn with their toes up, while heading 0 means right;
                    // adding 90 brings the two together.
                    using var turned = brush.Turned(0, 0, heading + 90, 1);
                    for (var step = 0; step < 2; step++)
                    {
                        // Step 0 lies behind at 2.6 and step 1 ahead at -2.4. The variant swaps
                        // sides, so one begins with the left foot and the other with the right.
                        float side = (step + variant) % 2 == 0 ? -2.7f : 2.7f, y = 2.6f - step * 5;
                        var print = Shape.Smooth(side - 1.5f, y - 2, side, y - 3.2f, side + 1.5f, y - 2, side + 1, y + 1, side + 0.9f, y + 2.6f, side, y + 3.1f,
                            side - 0.9f, y + 2.6f, side - 1, y + 1);
                        // The second print is brightest later than the first. At t = 0 the first
                        // is at 1 and the second at 0.8; in the last frame they are at 0.35, the
                        // floor, and about 0.53.
                        brush.Form(print, Amber.Fade(Math.Clamp(1.5f - MathF.Abs(t * 2 - step * 0.7f), 0.35f, 1)), 0.6f, 0.35f);
                    }
                }))))]);
        return sheet;
    }

    /// <summary>Ten digits and a plus sign, all cut to the same cell.</summary>
    static SheetArt Digits(string name, int width, int height, SKColor color, SKColor ink)
    {
        var sheet = new SheetArt(Folder, name, name);
        // The order of the characters makes the animation number equal to the digit, with the plus
        // sign at 10.
        foreach (var digit in "0123456789+")
            sheet.Animation(new Cel(0, new Piece(sheet.Picture(digit, new(0, 0, width, height), (brush, _) =>
            {
                // Centres a digit assumed to be 0.72 of its height wide and then stretched by
                // 1.16. In a cell of 16 by 17 the digit is 12.9 tall and about 10.8 wide, so left
                // comes to 2.6.
                float tall = height * 0.76f, left = (width - 0.72f * tall * 1.16f) / 2;
                using var wide = brush.Turned(left, height * 0.12f, 0, 1.16f, 1);
                var outline = Lettering.Outline(digit.ToString(), 0, 0, tall, height * 0.17f);
                // The dark line goes under the fill, which covers its inner half and leaves the
                // rim outside.
                brush.Stroke(outline, ink, height * 0.13f);
                brush.Wash(outline, color.Light(0.75f), color.Shade(0.12f));
                using var inside = brush.Inside(outline);
                brush.Soft(outline, color.Shade(0.45f).Fade(0.55f), height * 0.03f, height * 0.04f);
            }, whole: true))));
        return sheet;
    }

    /// <summary>
    /// The animation number is the state of a socket: 0 is blocked by a cracked stone, 1 is empty,
    /// and 2 to 4 hold gems. The last state alone has eight frames with glow and rays, while the
    /// others stand still in one.
    /// </summary>
    static SheetArt Sockets()
    {
        var sheet = new SheetArt(Folder, "inlayui", "inlayui");
        // In the colours of the lines that tell what the gems add.
        SKColor[] gems = [Ink, Ink, Azure, Tone.Hex(0x9A5CD8), Flame];
        for (var state = 0; state < 5; state++)
        {
            // Copied for the same reason as in Particles: the closure must keep this state and not
            // follow the loop.
            var which = state;
            sheet.Animation([.. Enumerable.Range(0, state == 4 ? 8 : 1).Select(frame => new Cel(1, new Piece(sheet.Picture((which, frame), new(-11, -11, 11, 11), (brush, _) =>
            {
                brush.Form(Shape.Oval(0, 0, 9.6f, 9.6f), which == 0 ? DarkStone : Bronze, 1);
                brush.Wash(Shape.Oval(0, 0, 7.2f, 7.2f), Tone.Hex(0x1E1620), Tone.Hex(0x4A3630));
                if (which == 0)
                {
                    brush.Form(Shape.Lump(0, 0, 6.6f, 6.4f, 0.1f, 4, 9), Stone.Shade(0.2f), 1);
                    brush.Stroke(Shape.Line(-3, -4, 0, 0, -1.6f, 4), DarkStone.Shade(0.5f), 0.8f);
                }

                // States 0 and 1 stop short of the gem, so the first two colours of the array
                // merely keep the indexes in step with the states.
                if (which > 1)
                    using (brush.Turned(0, 0, 0, which == 2 ? 0.5f : 0.62f))
                        IconArt.Gem(brush, gems[which], which == 2 ? 5 : 8);
                if (which != 4) return;
                var beat = MathF.Sin(frame * MathF.PI / 4);
                brush.Radial(0, 0, 10.6f, 10.6f, Amber.Fade(0.3f + 0.25f * beat));
                // Eight frames of 11.25 degrees make 90, the distance between two of the four
                // rays, so the turning closes with the loop.
                for (var ray = 0; ray < 4; ray++)
                    brush.Flat(Shape.Leaf(default, Shape.Polar(ray * 90 + frame * 11.25f, 8 + 2 * beat), 0.7f), SKColors.White.Fade(0.9f));
            }, whole: true))))]);
        }

        return sheet;
    }

    /// <summary>A realm on old paper: a road from place to place, each with a mark of its kind.</summary>
    static SheetArt RealmMap(string png, string anu, System.Text.Json.JsonElement realm)
    {
        int width = realm.Int("width"), height = realm.Int("height");
        // Decides between two landscapes: the course of the river, the ground of the three lands,
        // the lower mist and the limit on trees all hang on it.
        var beyond = png == "realmCua";
        // A realm with a name not listed here is still drawn, on plain yellowish paper.
        var (paper, ink, stream) = png switch
        {
            "realmMa" => (Tone.Hex(0xC9B8C4), Tone.Hex(0x43345C), Tone.Hex(0x8A7AB4)),
            "realmCua" => (Tone.Hex(0xD6DCD8), Tone.Hex(0x3E4C66), Ice),
            _ => (Tone.Hex(0xE9D9B4), Tone.Hex(0x5A4A3C), Tone.Hex(0x7FB0B4)),
        };
        var nodes = realm.GetProperty("nodes").EnumerateArray().Select(node => (Map: node.GetProperty("map").GetString()!, X: (float)node.Int("x"),
            Y: (float)node.Int("y"))).ToArray();
        var sheet = new SheetArt(Folder, anu, png) { Scale = 2 };
        sheet.Animation(new Cel(9, new Piece(sheet.Picture(0, new(0, 0, width, height), (brush, _) =>
        {
            // From here on the order of painting is the depth of the picture: paper, far
            // mountains, mist, ground, river, near mountains, trees, road, places and frame.
            // Moving a step changes what covers what.
            brush.Wash(Shape.Box(0, 0, width, height), paper.Light(0.2f), paper.Shade(0.14f));
            for (var i = 0; i < 90; i++)
                brush.Radial(Noise.Cell(i, 1, 8) * width, Noise.Cell(i, 2, 8) * height, 30 + 60 * Noise.Cell(i, 3, 8), 20 + 40 * Noise.Cell(i, 4, 8),
                    (i % 2 == 0 ? paper.Shade(0.3f) : paper.Light(0.6f)).Fade(0.13f));
            // The foot becomes the origin before the mountains are painted, and the layer thins
            // the whole range at once.
            void Range(float foot, float tall, int seed)
            {
                using (brush.Turned(0, foot))
                using (brush.Layer(0.75f)) PropArt.Mountains(brush, width, tall, ink, paper, seed, sky: false);
            }

            Range(92, 80, 3);
            // Mist hides where the slopes end, and where the river springs from.
            void Mist(float top, float tall) => brush.Wash(Shape.Box(0, top, width, tall), paper.Fade(0), paper);

            Mist(64, 30);
            // Mist is solid paper at 94, this strip covers 93 to 103, and the next one fades out
            // from 102. The overlaps of one unit keep a seam from showing.
            brush.Flat(Shape.Box(0, 93, width, 10), paper);
            brush.Wash(Shape.Box(0, 102, width, 24), paper, paper.Fade(0));
            if (beyond) LandsBeyond(brush, width, height);
            using var course = new SKPathMeasure(beyond
                ? Shape.Line(width * 0.3f, 76, width * 0.25f, 150, width * 0.29f, 190, width * 0.25f, 270, width * 0.3f, 330, width * 0.27f, height)
                : Shape.Line(width * 0.14f, 76, width * 0.17f, 104, width * 0.24f, 170, width * 0.33f, 220, width * 0.36f, 300, width * 0.46f, height));
            // Eighty points at equal distances along the course; dividing by 79 puts the last one
            // exactly at its end. The ribbon, the test for water and the bridge all use these
            // points.
            SKPoint[] water = [.. Enumerable.Range(0, 80).Select(i => course.GetPosition(course.Length * i / 79))];
            Vector2[] bed = [.. water.Select(point => new Vector2(point.X, point.Y))];
            // The width grows from 0.2 at the spring to 6 a third of the way down and then stays
            // there.
            float Bank(float t) => 0.2f + 5.8f * MathF.Min(1, t * 3);
            // A ribbon 17 percent wider is laid beneath the water, so a dark bank shows on both
            // sides.
            brush.Flat(Shape.Ribbon(bed, t => Bank(t) * 1.17f), ink.Fade(0.5f));
            brush.Flat(Shape.Ribbon(bed, Bank), stream);
            if (!beyond) Mist(height - 60, 50);
            Range(height - 6, 56, 5);
            // Tests a square around each sampled point and not the true distance to the river. A
            // reach of less than half the gap between two points could miss a spot in midstream.
            bool IsNearWater(float x, float y, float reach) => water.Any(point => MathF.Abs(point.X - x) < reach && MathF.Abs(point.Y - y) < reach);
            // Kept as a list because it is searched for each tree and then walked again for the
            // dots; the iterator would work out the whole road anew each time.
            var road = Road(nodes).ToList();
            for (var i = 0; i < 60; i++)
            {
                float x = 26 + Noise.Cell(i, 5, 3) * (width - 52), y = 120 + Noise.Cell(i, 6, 3) * (height - 170);
                // A spot that is taken is dropped and not moved, so sixty tries give at most sixty
                // trees. The limits above and below differ because a tree rises from its foot: at
                // size 100 and scale 0.24 it would hide road dots up to about 24 units higher.
                if (nodes.Any(node => MathF.Abs(node.X - x) < 46 && y > node.Y - 66 && y < node.Y + 40) || IsNearWater(x, y, 16)
                    || road.Any(step => MathF.Abs(step.X - x) < 13 && step.Y > y - 26 && step.Y < y + 6))
                    continue;
                // Behind the old door trees grow in the snow only, not in the sand or on the clouds.
                if (beyond && x > width * 0.46f) continue;
                using var small = brush.Turned(x, y, 0, 0.24f);
                var kind = png switch { "realmMa" => TreeKind.Dead, "realmCua" => TreeKind.Fir, _ => i % 3 == 0 ? TreeKind.Blossom : TreeKind.Pine };
                TreeArt.Paint(brush, kind, 100, kind == TreeKind.Blossom ? Plum : Pine, 0, i);
            }

            // One bridge is enough: the road crosses the river once.
            var bridged = false;
            // Dots on the water are left out. The first of them is replaced by the bridge, which
            // is moved sideways to the river point nearest in height, so that it sits over the
            // water even where the dot was off its middle.
            foreach (var (x, y) in road)
                if (!IsNearWater(x, y, 8)) brush.Oval(x, y, 2.6f, 1.7f, Lacquer.Shade(0.2f).Fade(0.85f));
                else if (!bridged)
                {
                    bridged = true;
                    using (brush.Turned(water.MinBy(point => MathF.Abs(point.Y - y)).X, y, 0, 0.3f))
                        PropArt.Bridge(brush, -44, -14, 88, 28, Wood, across: true);
                }

            // Sorted from top to bottom so that a place lower on the map, and thus nearer, covers
            // the one behind it.
            foreach (var (map, x, y) in nodes.OrderBy(node => node.Y))
                using (brush.Turned(x, y - 7)) Landmark(brush, map);
            brush.Stroke(Shape.Box(5, 5, width - 10, height - 10, 4), ink.Fade(0.8f), 2.2f);
            brush.Stroke(Shape.Box(10, 10, width - 20, height - 20, 3), ink.Fade(0.5f), 0.9f);
        }, whole: true))));
        return sheet;
    }

    /// <summary>The road's dots, bowing to one side and the other from place to place. The battlefield lies off it and is reached from the last.</summary>
    static IEnumerable<(float X, float Y)> Road((string Map, float X, float Y)[] nodes)
    {
        // A road needs two places; with none or one the loop does not run and there are no dots.
        for (var i = 1; i < nodes.Length; i++)
        {
            var (from, to) = (nodes[i - 1], nodes[i]);
            // Dots come about 9 units apart, counted along both axes: places 90 apart give steps
            // of 0.1 and ten dots. The floor of 20 holds the step to 0.45, so even places that
            // nearly touch get three dots. The bow is 14 at its widest and changes side with i.
            for (var t = 0.04f; t < 1; t += 9 / MathF.Max(20, MathF.Abs(to.X - from.X) + MathF.Abs(to.Y - from.Y)))
                yield return (from.X + (to.X - from.X) * t, from.Y + (to.Y - from.Y) * t + MathF.Sin(t * MathF.PI) * 14 * (i % 2 == 0 ? 1 : -1));
        }
    }

    /// <summary>What the ground of the three lands behind the old door looks like from afar: snow, dunes and a sea of clouds.</summary>
    static void LandsBeyond(Brush brush, int width, int height)
    {
        SKColor snow = Tone.Hex(0xF2F7FA), sand = Tone.Hex(0xDCC29A);
        // Places and sizes are fractions of the map, so the lands keep their share of it whatever
        // its size. The sand comes after the snow and lies over it where they meet.
        foreach (var (x, y, rx, ry, color) in (ReadOnlySpan<(float, float, float, float, SKColor)>)[(0.33f, 0.52f, 0.24f, 0.4f, snow), (0.32f, 0.62f, 0.2f, 0.4f, snow),
            (0.62f, 0.68f, 0.2f, 0.34f, sand), (0.66f, 0.78f, 0.26f, 0.3f, sand)])
            brush.Radial(x * width, y * height, rx * width, ry * height, color, 0.45f);
        for (var i = 0; i < 16; i++)
        {
            float x = width * (0.5f + 0.4f * Noise.Cell(i, 21, 3)), y = height * (0.55f + 0.36f * Noise.Cell(i, 22, 3)), half = 20 + 16 * Noise.Cell(i, 23, 3);
            brush.Stroke(Shape.Line(x - half, y + 5, x - half * 0.2f, y - 4, x + half * 0.3f, y, x + half, y + 4), sand.Shade(0.4f).Fade(0.6f), 1.2f);
        }

        // Each cloud lies a little lower than the one before and covers it, which makes the rows
        // look nearer toward the bottom.
        for (var i = 0; i < 15; i++)
        {
            float x = width * (0.72f + 0.3f * Noise.Cell(i, 24, 3)), y = height * (0.19f + i * 0.0155f), r = 9 + 7 * Noise.Cell(i, 26, 3);
            // All five puffs are first laid in grey three units lower and then in white. Finishing
            // one puff at a time would put grey over its white neighbour.
            foreach (var (tone, drop) in (ReadOnlySpan<(SKColor, float)>)[(Tone.Hex(0xA9B9D4).Fade(0.85f), 3), (White, 0)])
                foreach (var (dx, dy, size) in (ReadOnlySpan<(float, float, float)>)[(-1.7f, 0.25f, 0.7f), (-0.8f, -0.2f, 1), (0.3f, -0.45f, 1.2f), (1.2f, 0, 0.95f), (2, 0.35f, 0.6f)])
                    brush.Oval(x + dx * r, y + dy * r + drop, size * r, size * r * 0.72f, tone);
        }
    }

    /// <summary>
    /// Draws around an origin that the caller sets just above the place. The names are compared
    /// exactly, and one that is not listed gets ruins instead of an error.
    /// </summary>
    static void Landmark(Brush brush, string map)
    {
        // A small house stands behind and to the left of the main one. The main house is painted
        // large and scaled down: 160 wide at 0.26 with several tiers, 120 at 0.3 with one.
        void Houses(HouseStyle style, int tiers)
        {
            using (brush.Turned(-17, -22, 0, 0.22f)) HouseArt.House(brush, 112, 92, style);
            using (brush.Turned(-20, tiers > 1 ? -38 : -28, 0, tiers > 1 ? 0.26f : 0.3f))
                HouseArt.House(brush, tiers > 1 ? 160 : 120, tiers > 1 ? 140 : 92, style, tiers);
        }

        void Grove(TreeKind kind, SKColor leaf)
        {
            // The two trees further back come first, so the tallest, in the middle, stands in
            // front of them.
            foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(-13, -4, 34), (13, -3, 36), (0, 2, 40)])
                using (brush.Turned(x, y)) TreeArt.Paint(brush, kind, size, leaf, 0, (int)size);
        }

        switch (map)
        {
            case "LongThanh": Houses(HouseStyle.Long, 2); break;
            case "MaThanh": Houses(HouseStyle.Ma, 2); break;
            case "NguyetAnhTran": Houses(HouseStyle.Lake, 1); break;
            case "UHonTran": Houses(HouseStyle.Shrine, 1); break;
            case "CuongThiThon": Houses(HouseStyle.Grave, 1); break;
            case "ManTocThon":
                using (brush.Turned(-18, -28, 0, 0.38f)) HouseArt.Hut(brush, 96, 78, HouseStyle.Plain, true);
                break;
            case "ThaoNguyenGio": Grove(TreeKind.Broad, Leaf); break;
            case "RungTrucXanh": Grove(TreeKind.Bamboo, Bamboo); break;
            case "DamLayTim": Grove(TreeKind.Mushroom, Violet); break;
            case "RungTroTan": Grove(TreeKind.Ember, Flame); break;
            case "TuyetNguyenLang": Grove(TreeKind.Fir, Pine); break;
            case "SaMacVongAm":
                using (brush.Turned(-14, 3)) TreeArt.Paint(brush, TreeKind.DatePalm, 34, Leaf, 0, 1);
                using (brush.Turned(4, 4, 0, 0.36f)) DesertArt.SunkenTower(brush, 3, 9, 44);
                break;
            case "VanDinh":
                using (brush.Turned(-17, -42, 0, 0.36f)) HouseArt.Pagoda(brush, 96, 144, HouseStyle.Long, 3);
                break;
            case "HapCocPhongLoi":
                using (brush.Turned(-26, -38, 0, 0.36f)) HouseArt.Gate(brush, 144, 108, HouseStyle.Shrine);
                break;
            default:
                // The number picks the ruin and its place together: 4 stands at x = 14, 1 at -13
                // and three units lower, 2 at -4.
                foreach (var i in (int[])[4, 1, 2])
                    using (brush.Turned(i * 9 - 22, i % 2 * 3, 0, 0.7f)) PropArt.Ruin(brush, i, Stone);
                break;
        }
    }

    /// <summary>Pictures without frames: the meridian charts and the banners of titles.</summary>
    public static void SavePictures(ArtOutput output)
    {
        foreach (var (name, hue, woman) in new[] { ("scripture_doc", Tone.Hex(0xE0A03C), false), ("scripture_nham", Tone.Hex(0x5C9FE0), true) })
        {
            using var chart = Picture.Paint(300, 300, 2, brush => Meridian(brush, hue, woman));
            output.Picture(Folder, name, PalettePng.Encode(chart), 300, 300);
        }

        // The id is both the name of the picture and the rank that Title decorates by, so changing
        // it also changes feathers, flames and clouds.
        foreach (var (id, text, frames, hue) in new[] { (1, "DU HIE^.P", 4, Jade), (2, "KE? PHA' MO^.", 4, Tone.Hex(0x8FD8A0)), (3, "VO^ SONG", 6, Flame), (4, "VUA BA'NH CHU)NG", 4, Leaf), (5, "BI`NH AN", 6, Azure) })
        {
            // The banner is as wide as its text at size 15 plus 58 for the ornaments. Title
            // letters it at 11.6, which leaves room at both ends.
            var width = Lettering.Measure(text, 15) + 58;
            using var strip = Picture.Paint(width * frames, 44, 3, brush =>
            {
                for (var frame = 0; frame < frames; frame++)
                {
                    using var _ = brush.Turned(frame * width + width / 2, 22);
                    // All frames lie side by side in one strip. Clipping to the cell keeps glow,
                    // feathers or clouds from spilling into the next frame, and both scopes end
                    // before the next frame is placed.
                    using var cell = brush.Inside(Shape.Box(-width / 2, -22, width, 44));
                    Title(brush, text, width, hue, id, frame / (float)frames);
                }
            });
            // Just the width of the whole strip is passed on, so whoever plays it has to know the
            // number of frames.
            output.Picture(ArtFolder.Title, id.ToString(), PalettePng.Encode(strip), (int)MathF.Round(width * frames), 44);
        }

        using var flake = Picture.Paint(16, 16, 4, brush =>
        {
            brush.Radial(8, 8, 8, 8, White.Fade(0.6f));
            for (var i = 0; i < 6; i++)
                brush.Stroke(new Vector2(8, 8), new Vector2(8, 8) + Shape.Polar(i * 60, 5.4f), SKColors.White, 1);
        });
        output.Picture(ArtFolder.Title, "snow", PalettePng.Encode(flake), 16, 16);
    }

    static void Title(Brush brush, string text, float width, SKColor hue, int rank, float time)
    {
        float beat = MathF.Sin(time * MathF.Tau), half = width / 2 - 8;
        brush.Radial(0, 0, half, 17, hue.Fade(0.4f + 0.12f * beat));
        // Rank 1 has three feathers on each side and rank 5 has seven. They come before the board,
        // which hides their roots.
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            for (var feather = 0; feather < 2 + rank; feather++)
                brush.Form(Shape.Leaf(new(side * (half - 18), 2), new(side * (half + 4 - feather * 3), -13 + feather * 6 - beat), 2.6f, side), Tone.Mix(Gold, hue,
                    feather * 0.25f), 1, 0.4f);
        var board = Shape.Smooth(-half + 14, -10, 0, -12, half - 14, -10, half - 8, 0, half - 14, 10, 0, 12, -half + 14, 10, -half + 8, 0);
        brush.Form(board, hue.Shade(0.55f), 0.9f, 0.6f);
        brush.Stroke(board, Gold, 1.4f);
        using (brush.Inside(board))
        {
            // The gleam crosses the board once in a loop. At time 0 it still lies left of the
            // board's edge, where the clip hides it, so it does not pop up at the start.
            var sweep = -half + 2 * half * time;
            brush.Soft(Shape.Polygon(sweep - 5, -14, sweep + 3, -14, sweep - 3, 14, sweep - 11, 14), SKColors.White.Fade(0.45f), 2.4f);
        }

        var letters = Lettering.Outline(text, -Lettering.Measure(text, 11.6f) / 2 + 0.6f, -5.6f, 11.6f, 2);
        brush.Stroke(letters, hue.Shade(0.95f), 1.6f);
        brush.Wash(letters, Amber.Light(0.8f), Gold);
        if (rank == 3) PropArt.Flames(brush, 0, -9, 6, 10, time, Flame);
        // The remainder keeps its sign in C#, so the five puffs sit at heights 10, 8, 10, 12 and
        // 10 and do not form a straight line.
        if (rank == 5)
            for (var i = -2; i <= 2; i++) brush.Radial(i * half * 0.36f + beat * 2, 10 + i % 2 * 2, 15, 5, SKColors.White.Fade(0.85f));
    }

    /// <summary>Somebody who sits on a lotus with closed eyes; the ways of breath shine through the body.</summary>
    static void Meridian(Brush brush, SKColor hue, bool woman)
    {
        brush.Radial(150, 150, 148, 148, hue.Fade(0.3f));
        brush.Stroke(Shape.Oval(150, 54, 50, 50), hue.Light(0.4f).Fade(0.7f), 1.6f);
        brush.Stroke(Shape.Oval(150, 54, 45, 45), hue.Fade(0.5f), 0.8f);
        // The throne is painted before the body, so the crossed legs rest on top of it.
        using (brush.Turned(150, 236)) Throne(brush, Tone.Mix(hue, Plum, 0.45f));
        // The middle of the head is the origin from here to the end of the method, and all
        // coordinates of body, hair and breath count from it.
        using var _ = brush.Turned(150, 52);
        // Head, neck, trunk, arms and legs are joined into one path because the glow, the fill,
        // the rim and the clip below all need the same figure.
        var body = Shape.Join(Shape.Oval(0, 0, 25, 29), Shape.Limb(new(0, 24), 12, new(0, 52), 15), Shape.Smooth(-50, 56, -30, 44, 0, 42, 30, 44, 50, 56, 42, 104, 36, 140, 0, 150, -36, 140, -42, 104),
            Shape.Limb(new(-46, 60), 12, new(-66, 118), 10), Shape.Limb(new(-66, 118), 10, new(-20, 146), 9), Shape.Limb(new(46, 60), 12, new(66, 118), 10), Shape.Limb(new(66, 118), 10, new(20, 146), 9),
            Shape.Smooth(-100, 172, -88, 156, -52, 146, 0, 138, 52, 146, 88, 156, 100, 172, 84, 188, 40, 192, 0, 188, -40, 192, -84, 188));
        // Two knots of hair at -17 and 17 for the woman, otherwise one in the middle. They come
        // before the body, so the head covers their lower part.
        foreach (var side in woman ? (float[])[-1, 1] : [0]) brush.Form(Shape.Oval(side * 17, -31, 11, 10), Tone.Hex(0x2A2438), 1, 0.6f);
        brush.Soft(body, hue.Fade(0.55f), 7, 4);
        brush.Wash(body, Tone.Hex(0x2E2840), Tone.Hex(0x57465E));
        brush.Stroke(body, hue.Light(0.3f), 1.6f);
        // Whatever follows is cut off at the outline, so the lines of limbs and breath may run up
        // to the edge without leaving the body.
        using var inside = brush.Inside(body);
        // One shin lies on the other, and the hands in the lap.
        brush.Stroke(Shape.Line(-86, 182, -30, 180, 20, 166, 62, 152), hue.Light(0.2f).Fade(0.55f), 1.3f);
        brush.Stroke(Shape.Line(88, 182, 44, 184, 8, 174), hue.Light(0.2f).Fade(0.55f), 1.3f);
        brush.Stroke(Shape.Line(-24, 48, 0, 78, 26, 46), hue.Light(0.2f).Fade(0.5f), 1.3f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1]) brush.Stroke(Shape.Line(side * 5, 2, side * 10, 4.6f, side * 15, 2), hue.Light(0.4f).Fade(0.8f), 1.2f);
        // Five lines start together at the brow and spread to 68 on either side at the bottom. The
        // middle one is more than twice as strong as the rest.
        for (var line = -2; line <= 2; line++)
            brush.Soft(Shape.Line(0, -22, line * 5, 20, line * 16, 80, line * 12, 128, line * 34, 172), hue.Light(0.5f).Fade(line == 0 ? 0.9f : 0.4f), 0.8f, 1.5f);
        brush.Radial(0, 112, 24, 20, hue.Light(0.6f).Fade(0.9f));
    }

    /// <summary>A lotus seen a little from above: petals stand behind its seat and fold down in front of it. The seat's middle is the origin.</summary>
    static void Throne(Brush brush, SKColor petal)
    {
        brush.Soft(Shape.Oval(0, 34, 112, 14), Ink.Fade(0.35f), 6);
        // Back petals first, then the middle row, the seat, and two front rows over the seat's
        // edge. This order alone makes the flat shapes look like a bowl.
        Row(5, 118, -14, 17, petal.Shade(0.28f), up: true);
        Row(4, 124, 14, 18, petal.Shade(0.16f), up: false);
        brush.Form(Shape.Oval(0, -4, 104, 18), Tone.Mix(petal, Amber, 0.5f), 0.6f, 0.6f);
        Row(4, 106, 40, 17, petal, up: false);
        Row(3, 78, 46, 15, petal.Light(0.22f), up: false);

        // From the sides to the middle, so that each lies on the one further out.
        void Row(int half, float wide, float reach, float thick, SKColor color, bool up)
        {
            // A row has 2 * half + 1 petals, so half = 5 gives 11. The middle one is drawn for one
            // side alone, since both sides would fall on the same spot.
            for (var i = half; i >= 0; i--)
                foreach (var side in i == 0 ? (ReadOnlySpan<float>)[1] : [-1, 1])
                {
                    // The place in the row runs from -1 to 1, and half must be at least 1 for the
                    // division to hold. The fall follows an ellipse, from 1 in the middle to about
                    // 0.37 at the ends, which bends the row around the seat.
                    float out1 = side * i / half, fall = MathF.Sqrt(1 - 0.86f * out1 * out1);
                    // Petals that stand reach higher in the middle, those that fold down hang
                    // lower there: with reach 46 the middle tip lies at 46 and the outermost at
                    // about 11.
                    Vector2 root = new(out1 * wide * 0.72f, up ? -6 : 2 + 6 * fall), tip = new(out1 * wide, up ? reach - 18 * fall : reach * fall - 6 * MathF.Abs(out1));
                    var middle = Vector2.Lerp(root, tip, 0.5f);
                    // At right angles to the petal and as long as its half thickness. Root and tip
                    // must not coincide, or normalizing would give no direction.
                    var across = Vector2.Normalize(new Vector2(root.Y - tip.Y, tip.X - root.X)) * thick;
                    brush.Form(Shape.Smooth(root.X, root.Y, middle.X + across.X, middle.Y + across.Y, tip.X, tip.Y, tip.X, tip.Y, middle.X - across.X, middle.Y - across.Y), color.Shade(0.1f * MathF.Abs(out1)), 0.9f, 0.6f);
                    brush.Stroke(Vector2.Lerp(root, tip, 0.3f), Vector2.Lerp(root, tip, 0.86f), color.Light(0.5f).Fade(0.55f), 0.9f);
                }
        }
    }
}
