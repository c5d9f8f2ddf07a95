/*
 * Lays out three maps by filling a MapPlan with ground, drawings and props. Each map starts from
 * open sea, raises overlapping islands, runs paths across them and then sets out its scenery;
 * CloudPeaks also lays SkyBridge decks between its groups of islands. Positions are in tiles, but
 * an Overlay draws in pixels, 16 to a tile, so a place that appears in both has to be changed in
 * both. Horizon closes off the top rows and paints a sky there, and DreamLife finishes both dream
 * maps with the same kind of trees, cranes, rocks and mist.
 */
using SkiaSharp;

namespace Zor.Content;

/// <summary>The terraces above the clouds: two long islands of fields and forest between the camp and the last peak.</summary>
static partial class WorldMaps
{
    static void CloudPeaks(MapPlan plan)
    {
        var ground = plan.Ground;
        ground.Sea();
        // The camp in the west, then the fields, then the old guards' garden, and the peak with the door.
        foreach (var (x, row, rx, ry) in (ReadOnlySpan<(float, float, float, float)>)[
            (12, 35, 14, 11), (2, 36, 6, 5), (19, 43, 6, 4), (7, 25, 6, 4),
            (40, 35.5f, 13, 9), (35, 22, 12, 11), (46, 20, 8, 10), (28, 10, 8, 4.6f), (34, 51, 12, 12), (47, 53, 9, 10), (43, 63, 10, 5),
            (66, 35.5f, 10.5f, 8), (63, 21, 9, 11), (71, 22, 7.6f, 12), (66, 10, 8, 4.4f), (62, 53, 9, 11), (71, 51, 7.6f, 11), (66, 62, 8, 4.6f),
            (88.5f, 37, 10, 12), (94, 35, 5, 8), (84, 46, 5, 4)])
            ground.Island(x, row, rx, ry);

        // A path takes its width first and then pairs of column and row. The main way is cut into
        // three pieces that meet under the bridges: the first stops at column 24, where the first
        // bridge's span begins, and the second starts at 29, inside that span.
        ground.Path(3.2f, -1, 35.5f, 12, 36, 24, 35.5f);
        ground.Path(3.2f, 29, 35.5f, 40, 36, 52, 35.5f);
        ground.Path(3.2f, 58, 35.5f, 66, 36, 77, 35.5f);
        // The side ways fork from the main one at columns 40 and 66, so they have to start on its
        // line.
        ground.Path(2.4f, 40, 36, 37, 28, 38, 15);
        ground.Path(2.4f, 40, 36, 42, 46, 38, 58);
        ground.Path(2.4f, 66, 36, 67, 26, 66, 11);
        ground.Path(2.4f, 66, 36, 66, 46, 67, 61);
        ground.Plaza(14, 31, 7, 4.4f);
        ground.Plaza(66, 35.5f, 6, 4);
        ground.Plaza(88.5f, 37, 6.4f, 8);
        ground.Terraces(30, 21, 7.4f, 9);
        ground.Terraces(46, 23, 6.6f, 8);
        ground.Terraces(31, 52, 7.4f, 9.4f);
        ground.Terraces(49, 53, 7, 7.4f);
        ground.Terraces(10, 43, 6, 3);

        // By their radii the camp's island ends at column 26 and the fields' island starts at 27;
        // this bridge runs from 24.6 to 30.6 and so rests on both. If an island moves, its bridge
        // has to follow.
        SkyBridge(plan, 24.6f, 33.2f, 6, 4.8f);
        SkyBridge(plan, 52, 33.2f, 7, 4.8f);
        SkyBridge(plan, 75.4f, 33.2f, 5.4f, 4.8f);
        SkyBridge(plan, 53.4f, 19, 4, 4);
        SkyBridge(plan, 55, 50, 3, 4);
        // There is no room for more than five rows: the northernmost island has its middle at row
        // 10 and a radius of 4.6, so land begins at row 5.4.
        Horizon(plan, 5);
        plan.Overlay(brush => PropArt.Medallion(brush, 66 * 16, 35.5f * 16, 46, plan.Theme.Stone[2], Palette.Gold.Shade(0.1f), PropArt.Emblem.Lotus));
        plan.Overlay(brush => PropArt.Medallion(brush, 88.5f * 16, 38.5f * 16, 62, plan.Theme.Stone[3], Palette.Azure, PropArt.Emblem.Balance));

        plan.Stand(plan.Scenery.Building("great bell", 92, 100, brush => SkyArt.Bell(brush, 92, 100, plan.Style)), 14, 28, 3);
        plan.House(6.5f, 29, 104, 86, Sign.Gourd);
        plan.House(21.5f, 29, 104, 86, Sign.Hammer);
        plan.Stand(plan.Scenery.Building("last door", 150, 150, brush => SkyArt.Door(brush, 150, 150)), 88.5f, 30, 3);
        plan.Live("door light", new(-48, -66, 48, 14), 88.5f, 31, SkyArt.DoorLight, solid: false, frames: 12);
        // The two halves stand 5.9 columns to either side of the door's column, 88.5, which keeps
        // the pair even about it.
        plan.Prop("half stele long", 40, 50, 82.6f, 33, brush => SkyArt.HalfStele(brush, plan.Theme.Stone[2], Palette.Lacquer, left: true));
        plan.Prop("half stele ma", 40, 50, 94.4f, 33, brush => SkyArt.HalfStele(brush, plan.Theme.Stone[2], Palette.Violet, left: false));
        Pavilion(plan, 40, 12);
        Pavilion(plan, 70, 63);
        Pagoda(plan, 60, 15, 3);
        foreach (var (x, row) in (ReadOnlySpan<(float, float)>)[(9, 33.4f), (19, 33.4f), (33, 33), (47, 33), (60, 33), (72, 33)]) Lantern(plan, x, row);
        foreach (var (x, row) in (ReadOnlySpan<(float, float)>)[(83, 43), (94, 43)]) Braziers(plan, x, row, Palette.Amber, true);

        // The column's parity picks one of two rocks: 21 gives 1 and 82 gives 0. The same number
        // goes into the name and the drawing, so the two shapes do not share a name.
        foreach (var (x, row) in (ReadOnlySpan<(float, float)>)[(21, 12), (55, 28), (55, 63), (82, 14), (84, 60), (22, 64), (7, 13), (8, 58), (93, 16), (54, 10), (101, 26), (100, 54)])
            plan.Live($"floating rock {(int)x % 2}", new(-46, -82, 46, 20), x, row, (brush, time) => SkyArt.FloatingRock(brush, time, (int)x % 2), frames: 8, delay: 4);
        foreach (var (x, row) in (ReadOnlySpan<(float, float)>)[(14, 22), (30, 26), (46, 44), (66, 26), (74, 44), (86, 24), (20, 52), (50, 16)])
            plan.Live("cranes", new(-56, -66, 56, 10), x, row, SkyArt.Cranes, solid: false, frames: 24);
        // Each wader stands within a tile of the middle of one of the terraces laid above, so the
        // two lists have to move together.
        foreach (var (x, row) in (ReadOnlySpan<(float, float)>)[(29, 20), (46, 24), (30, 53), (49, 52), (11, 43)])
            plan.Live("wader", new(-14, -28, 18, 6), x, row, SkyArt.Wader, solid: false, frames: 10, delay: 3);

        // Kind and colour are chosen by the same remainder and must be changed together. Of every
        // four indices one is a blossom, one a maple and two are pines, while the size runs
        // through 74, 84 and 94. Index 5 gives a maple of 94.
        Grow(plan, 62, 3.8f, (x, row, i) => plan.Tree(i % 4 == 0 ? TreeKind.Blossom : i % 4 == 1 ? TreeKind.Maple : TreeKind.Pine, x, row, 74 + i % 3 * 10,
            i % 4 == 0 ? Palette.Plum : i % 4 == 1 ? Palette.Autumn : Tone.Hex(0x3C7A68), i % 2));
        Rocks(plan, 26, Tone.Hex(0xB4BCC0));
        Mist(plan, 22, SKColors.White);
        Air(plan, 14, dark: false);
    }

    /// <summary>
    /// Lays one bridge, given in tiles by its left top corner and its size, as ground to walk on
    /// and as a drawing over it.
    /// </summary>
    static void SkyBridge(MapPlan plan, float left, float top, float width, float height)
    {
        // The ground reaches 0.6 tiles past each end of the drawing, to join the paths, and stays
        // 0.2 inside its long sides. The first bridge, 24.6 to 30.6, thus carries from 24 to 31.2.
        plan.Ground.Span(left - 0.6f, top + 0.2f, width + 1.2f, height - 0.4f);
        // The middle of the bridge is in this list before CloudPeaks comes to Grow and Rocks.
        plan.Used.Add(new(left + width / 2, top + height / 2));
        plan.Overlay(brush => SkyArt.Bridge(brush, left * 16, top * 16, width * 16, height * 16));
    }

    /// <summary>The king's dream: a ferry landing where nobody has a face, under more stars than there are.</summary>
    static void DreamLanding(MapPlan plan)
    {
        var ground = plan.Ground;
        ground.Sea();
        // These islands overlap all along row 23.5, from the west edge to column 67, so this map
        // needs no bridges.
        foreach (var (x, row, rx, ry) in (ReadOnlySpan<(float, float, float, float)>)[
            (6, 23.5f, 9, 7), (2, 23.5f, 5, 4), (21, 14, 9, 7), (21, 34, 9, 7), (20, 24, 8, 5), (38, 23.5f, 11, 9), (40, 13, 6, 5), (40, 35, 6, 5), (56, 23.5f, 10, 8), (62, 23.5f, 5, 4)])
            ground.Island(x, row, rx, ry);
        ground.Path(3, -1, 23.5f, 10, 23.5f, 24, 23.5f, 38, 23.5f, 52, 23.5f, 65, 23.5f);
        ground.Path(2.2f, 20, 23.5f, 21, 14);
        ground.Path(2.2f, 20, 23.5f, 21, 34);
        ground.Plaza(38, 23.5f, 6, 4.4f);
        Horizon(plan, 4, night: true);
        plan.Overlay(brush => PropArt.Medallion(brush, 38 * 16, 23.5f * 16, 50, plan.Theme.Stone[2], Palette.Gold, PropArt.Emblem.Moon));
        Pavilion(plan, 39.5f, 12);
        Pavilion(plan, 21, 11);
        // Each boat's spot lies outside the ellipses of the islands listed above; check this again
        // when an island grows.
        foreach (var (x, row) in (ReadOnlySpan<(float, int)>)[(30, 9), (31, 41), (49, 12), (50, 37), (11, 38), (10, 9)])
            plan.Live("dream boat", new(-34, -34, 34, 12), x, row, (brush, time) =>
            {
                // The sine makes a full turn while time goes from 0 to 1, so the rocking closes
                // without a jump. At 0.25 both the shift and the tilt are at their peak. It holds
                // until the lambda ends, so the glow rocks with the boat.
                using var _ = brush.Turned(0, MathF.Sin(time * MathF.Tau) * 1.4f, MathF.Sin(time * MathF.Tau) * 1.5f, 1);
                brush.Radial(18, -18, 22, 16, Palette.Amber.Fade(0.4f));
                PropArt.Boat(brush, plan.Style);
            }, solid: false, frames: 8, delay: 4);
        // Two rows of lanterns line the path, the southern one shifted by half a step. Those
        // within 6 columns of the middle of the plaza are left out, to keep it clear: 37 in the
        // north, 33 and 41 in the south.
        for (var x = 5; x < 62; x += 8)
        {
            if (MathF.Abs(x - 38) > 6) Lantern(plan, x, 21);
            if (MathF.Abs(x + 4 - 38) > 6) Lantern(plan, x + 4, 26);
        }

        DreamLife(plan, 24);
    }

    /// <summary>The end of the dream: a round square before a throne on which nobody sits, or hardly anybody.</summary>
    static void DreamThrone(MapPlan plan)
    {
        var ground = plan.Ground;
        ground.Sea();
        foreach (var (x, row, rx, ry) in (ReadOnlySpan<(float, float, float, float)>)[
            (6, 23.5f, 9, 7), (2, 23.5f, 5, 4), (24, 11, 8, 6), (24, 36, 8, 6), (22, 23.5f, 9, 6), (48, 23.5f, 16, 15), (34, 14, 6, 5), (34, 33, 6, 5), (31, 23.5f, 8, 5), (24, 18, 5, 5), (23.5f, 30, 5, 5)])
            ground.Island(x, row, rx, ry);
        ground.Path(3, -1, 23.5f, 10, 23.5f, 22, 23.5f, 36, 23.5f);
        ground.Path(2.2f, 22, 23.5f, 24, 11);
        ground.Path(2.2f, 22, 23.5f, 24, 36);
        ground.Plaza(49, 23.5f, 11.5f, 10);
        Horizon(plan, 4, night: true);
        plan.Overlay(brush => PropArt.Medallion(brush, 49 * 16, 24.5f * 16, 100, plan.Theme.Stone[2], Palette.Violet, PropArt.Emblem.Balance));
        plan.Stand(plan.Scenery.Building("empty throne", 96, 104, brush => SkyArt.Throne(brush, 96, 104)), 49, 15, 3);
        for (var i = 0; i < 10; i++)
        {
            // Ten places, 36 degrees apart, on an ellipse slightly larger than the plaza's 11.5 by
            // 10, so that the fires stand around its rim.
            float angle = i * MathF.PI / 5 + 0.3f, x = 49 + MathF.Cos(angle) * 12.4f, row = 23.5f + MathF.Sin(angle) * 10.8f;
            // This drops the fourth and fifth index, which fall near column 37, and so leaves the
            // ring open in the west where the path comes in.
            if (x > 39) Braziers(plan, x, row, i % 2 == 0 ? Palette.Amber : Palette.Violet.Light(0.4f), true);
        }

        DreamLife(plan, 16);
    }

    /// <summary>
    /// Both dream maps call this last, when their ground and fixed scenery are laid, and differ in
    /// the number of trees they ask for.
    /// </summary>
    static void DreamLife(MapPlan plan, int trees)
    {
        foreach (var (x, row) in (ReadOnlySpan<(float, float)>)[(14, 8), (30, 43), (13, 41)])
            plan.Live("dream cranes", new(-56, -66, 56, 10), x, row, SkyArt.Cranes, solid: false, frames: 24);
        // Willows take the indices divisible by 3 and so have the smallest size, 72; blossoms get
        // 82 or 92.
        Grow(plan, trees, 3.6f, (x, row, i) => plan.Tree(i % 3 == 0 ? TreeKind.Willow : TreeKind.Blossom, x, row, 72 + i % 3 * 10, i % 3 == 0 ? Tone.Hex(0x6FA6C4) : Tone.Hex(0xC4A4E4), i % 2));
        Rocks(plan, 10, Tone.Hex(0x7C86B0));
        Mist(plan, 14, Tone.Hex(0xC8C4F0));
        Air(plan, 20, dark: true);
    }

    /// <summary>Far peaks that stand in the same sea, at dawn or under the stars.</summary>
    static void Horizon(MapPlan plan, int rows, bool night = false)
    {
        var (zenith, glow, haze) = night ? (Tone.Hex(0x10143C), Tone.Hex(0x5A4E98), Tone.Hex(0xB8B8E8)) : (Tone.Hex(0x7FA6DC), Tone.Hex(0xFFE2B4), SKColors.White);
        // The rows under the painted sky are blocked, so nobody can walk into it.
        plan.Block(0, 0, plan.Width, rows);
        plan.Overlay(brush =>
        {
            // The foot of the mountains is the lower edge of the blocked rows in pixels: 5 rows
            // give 80.
            float width = plan.Width * 16, foot = rows * 16;
            // The upper wash goes one pixel past the start of the lower one, so no seam shows
            // between them.
            brush.Wash(Shape.Box(-4, -4, width + 8, foot * 0.7f + 5), zenith, glow);
            brush.Wash(Shape.Box(-4, foot * 0.7f, width + 8, foot * 0.3f), glow, haze.Fade(0.9f));
            // Each star takes four numbers from the plan's dice, so another count of stars changes
            // what later users of the same dice get.
            if (night)
                for (var i = 0; i < 150; i++) brush.Dot(plan.Dice.Next(0, width), plan.Dice.Next(0, foot * 0.7f), plan.Dice.Next(0.3f, 0.9f), SKColors.White.Fade(plan.Dice.Next(0.4f, 1)));
            brush.Radial(width * 0.8f, foot * 0.62f, 190, 66, (night ? haze : Palette.Amber.Light(0.4f)).Fade(night ? 0.5f : 0.9f));
            // The disc hangs high at night and low at dawn. It is drawn before the mountains, so
            // that peaks can stand in front of it.
            brush.Dot(width * 0.8f, foot * (night ? 0.34f : 0.58f), 15, Tone.Hex(0xFFF6DC));
            // The origin moves down to the foot for the mountains. They leave out their own sky
            // because the washes above have painted it.
            using (brush.Turned(0, foot))
                PropArt.Mountains(brush, width, foot * 0.74f, night ? Tone.Hex(0x2A2E6A) : Tone.Hex(0x4E74C4), night ? Tone.Hex(0x6A6EB0) : Tone.Hex(0xDCE4F8), plan.Map.LayoutId, sky: false);
            // Haze thickens down to the foot and thins out again over the 30 pixels below it,
            // which hides the hard edge between the picture and the sea. The two washes overlap by
            // half a pixel.
            brush.Wash(Shape.Box(-4, foot - 22, width + 8, 26), haze.Fade(0), haze);
            brush.Wash(Shape.Box(-4, foot + 3.5f, width + 8, 30), haze, haze.Fade(0));
            for (float x = 0; x < width; x += 30)
                brush.Radial(x + plan.Dice.Next(-14, 14), foot + plan.Dice.Next(-10, 12), plan.Dice.Next(30, 64), plan.Dice.Next(9, 17), haze.Fade(0.85f));
        });
    }
}
