/*
 * Lays out four wild lands and the battlefield, one method each, and holds two painters of their
 * own, Tracks and DriftingLantern. Every layout lays its ways before it calls Hills, sets its
 * landmarks by hand, and lets the shared helpers scatter the rest through plan.Dice. Those helpers
 * share one run of chance, so an added or dropped draw can move what is scattered after it.
 * Landmarks come before Grow because Find only avoids what the plan already holds.
 */
using SkiaSharp;

namespace Zor.Content;

/// <summary>Fields, forests and the battlefield.</summary>
static partial class WorldMaps
{
    static void Meadow(MapPlan plan)
    {
        var ground = plan.Ground;
        ground.Path(3.4f, -1, 35.5f, 14, 36.5f, 30, 32, 46, 37, 62, 34, 80, 37, 97, 35.5f);
        ground.Path(2.2f, 12, 36, 12, 30);
        ground.Path(2.2f, 46, 37, 50, 48, 44, 60);
        ground.Path(2.2f, 62, 34, 64, 20, 76, 12);
        ground.River(3.2f, 30, -1, 33, 10, 29, 20, 20, 20, 10, 16, -1, 18);
        ground.Pond(34, 62, 8, 4.4f);
        ground.Pond(88, 22, 5, 3);
        Hills(plan, Tone.Hex(0x5C8078), Tone.Hex(0xDCE8D8), 4);
        // Stands at the head of the short path that leaves the main way at column 12, with the
        // campfire to its west.
        Hut(plan, 14.5f, 28, 96, 78, horns: false);
        plan.Live("campfire", new(-30, -40, 30, 16), 9, 31, (brush, time) => PropArt.Brazier(brush, time, Palette.Flame, bowl: false), frames: 6, delay: 1);
        Fence(plan, 75, 66, 5);
        Tracks(plan, 17.5f, 42.5f);
        Water(plan, 14, Palette.Plum);
        Border(plan, Palette.Leaf);
        // Of every five steps one is a blossom tree, one a willow and three are broad trees.
        // Heights turn through 78, 90 and 102 on a separate cycle of three, so kind and height do
        // not go in step.
        Grow(plan, 70, 4.4f, (x, row, i) => plan.Tree(i % 5 == 0 ? TreeKind.Blossom : i % 5 == 1 ? TreeKind.Willow : TreeKind.Broad, x, row, 78 + i % 3 * 12,
            i % 5 == 0 ? Palette.Plum : Palette.Leaf, i % 2));
        Rocks(plan, 22, Palette.Stone);
        Reeds(plan, 16, Palette.Moss);
        Air(plan, 26, dark: false);
    }

    /// <summary>Small hooves went home across the grass, and something large went after them.</summary>
    static void Tracks(MapPlan plan, float x, float row) => plan.Overlay(brush =>
    {
        var earth = Tone.Hex(0x5A4A34).Fade(0.75f);
        for (var i = 0; i < 9; i++)
        {
            // Nine steps of 0.85 run from 3.4 columns west of x to 3.4 east of it, and the sine
            // bends the line by up to half a row. The moved origin lasts for one pass of the loop,
            // so the prints below are placed about their own step.
            using var _ = brush.Turned((x - 3.4f + i * 0.85f) * 16, (row + MathF.Sin(i * 0.7f) * 0.5f) * 16, -8, 1);
            // Left and right feet alternate by moving the print across the line of travel.
            var side = i % 2 == 0 ? -3.4f : 3.4f;
            // Two narrow ovals side by side, 1.1 off the middle, make one cloven print.
            brush.Soft(Shape.Oval(-1.1f, side, 1, 2), earth, 0.4f);
            brush.Soft(Shape.Oval(1.1f, side, 1, 2), earth, 0.4f);
            // Only steps 1, 4 and 7 go on, so three large prints fall among nine small ones. Those
            // indices are odd, even, odd, which makes the large feet alternate too.
            if (i % 3 != 1) continue;
            // The broad pad lies 11 below the hoof print, and three toes spread 3 apart in front
            // of it.
            brush.Soft(Shape.Oval(2, side + 11, 4.6f, 3.6f), earth, 0.7f);
            for (var toe = -1; toe <= 1; toe++) brush.Soft(Shape.Oval(7.4f, side + 11 + toe * 3, 1.6f, 1.2f), earth, 0.4f);
        }
    });

    static void DriftingLantern(Brush brush, float time)
    {
        // A full turn of the sine fits in time 0 to 1, so the value at the end meets the one at
        // the start and the loop closes without a jump.
        var sway = MathF.Sin(time * MathF.Tau);
        // Painted before the brush is turned, so the glow stays in place and only its strength
        // moves, between 0.37 and 0.53.
        brush.Radial(0, -6, 17, 13, Palette.Flame.Fade(0.45f + 0.08f * sway));
        // Holds to the end of the method: all that follows rises and sinks by half a pixel and
        // tilts by up to 2 with the sway.
        using var _ = brush.Turned(0, sway * 0.5f, sway * 2, 1);
        brush.Form(Shape.Oval(0, 0, 7.6f, 2.4f), Palette.Wood, 0.8f, 0.3f);
        brush.Form(Shape.Lump(0, -7, 5.6f, 6.2f, 0.02f, 3, 12), Palette.Cinnabar, 1.1f);
        brush.Soft(Shape.Oval(0, -6.6f, 1.8f, 3), Palette.Amber.Light(0.3f).Fade(0.8f), 1);
        brush.Form(Shape.Box(-2.4f, -14, 4.8f, 1.6f, 0.4f), Palette.Gold, 0.8f, 0.3f);
        brush.Form(Shape.Box(-2.4f, -1.6f, 4.8f, 1.4f, 0.4f), Palette.Gold, 0.8f, 0.3f);
    }

    static void BambooForest(MapPlan plan)
    {
        var ground = plan.Ground;
        ground.Path(3, -1, 35.5f, 12, 34, 26, 38, 42, 33, 58, 38, 74, 34, 97, 35.5f);
        ground.Path(2.2f, 14, 34, 14, 28);
        ground.Path(2.2f, 42, 33, 46, 22, 60, 16, 84, 14);
        ground.Path(2.2f, 58, 38, 54, 52, 42, 62);
        ground.River(2.8f, 36, -1, 32, 14, 36, 26, 31, 44, 36, 58, 30, 73);
        // Spans columns 29.6 to 37.6 and rows 34 to 38.6, where the path on its way from 26, 38 to
        // 42, 33 meets the river. Changing either line means placing this again.
        Bridge(plan, 29.6f, 34, 8, 4.6f, across: true);
        ground.Pond(70, 54, 7, 4);
        Hills(plan, Tone.Hex(0x3C6A5C), Tone.Hex(0xCFE4D0), 4);
        Pavilion(plan, 18, 26);
        Gate(plan, 88, 32);
        Water(plan, 16, Palette.White);
        Border(plan, Tone.Hex(0x5A8F52));
        // Each seventh step is a pine and the rest are bamboo in three shades. With 118 steps that
        // is at most 17 pines, and a step that finds no room plants nothing.
        Grow(plan, 118, 3.4f, (x, row, i) => plan.Tree(i % 7 == 0 ? TreeKind.Pine : TreeKind.Bamboo, x, row, 84 + i % 4 * 9,
            i % 7 == 0 ? Palette.Pine : Palette.Bamboo.Shade(i % 3 * 0.1f), i % 2));
        Rocks(plan, 26, Tone.Hex(0x8FA08F));
        Mist(plan, 10, Tone.Hex(0xE4F2E0));
        Air(plan, 20, dark: false);
    }

    static void Marsh(MapPlan plan)
    {
        var ground = plan.Ground;
        ground.Path(3.6f, -1, 35.5f, 16, 33, 32, 38, 48, 34, 64, 38, 80, 35, 97, 35.5f);
        ground.Path(2.2f, 84, 35, 84, 30);
        ground.Path(2.2f, 48, 34, 44, 20, 30, 12);
        ground.Path(2.2f, 32, 38, 30, 52, 18, 60);
        foreach (var (x, row, rx, ry) in (ReadOnlySpan<(float, float, float, float)>)[(14, 18, 8, 4), (60, 18, 9, 4.4f), (46, 50, 9, 4.6f), (72, 56, 9, 4.4f), (12, 48, 6,
            3.4f), (84, 16, 6, 3), (28, 66, 8, 3)])
            ground.Pond(x, row, rx, ry);
        Hills(plan, Tone.Hex(0x4A3A62), Tone.Hex(0xB9A6C8), 4);
        // A small pool made for the lantern on the next line, which floats at nearly the same
        // spot. It is dug before Water runs, so it counts as water there.
        ground.Pond(80.4f, 40, 3.4f, 1.8f);
        plan.Live("drifting lantern", new(-18, -30, 18, 8), 80.4f, 40.2f, DriftingLantern, solid: false, frames: 8);
        Hut(plan, 80, 28, 96, 78, horns: false);
        Water(plan, 30, Tone.Hex(0xD59BE0));
        Border(plan, Tone.Hex(0x5E5A86));
        // Step 0 of four is a dead tree and step 1 a willow, both 88 high. Steps 2 and 3 are
        // mushrooms of 52, 64 or 76. Colour splits differently: the willow has its own, the even
        // steps are violet, and step 3 is blue-green.
        Grow(plan, 74, 4, (x, row, i) => plan.Tree(i % 4 == 0 ? TreeKind.Dead : i % 4 == 1 ? TreeKind.Willow : TreeKind.Mushroom, x, row, i % 4 > 1 ? 52 + i % 3 * 12 : 88,
            i % 4 == 1 ? Tone.Hex(0x7A6CA0) : i % 2 == 0 ? Palette.Violet : Tone.Hex(0x4C9C98), i % 2));
        Rocks(plan, 14, Tone.Hex(0x7E7A94));
        Reeds(plan, 30, Tone.Hex(0x7A8A94));
        Mist(plan, 16, Tone.Hex(0xD8C8EC));
        Air(plan, 22, dark: true);
    }

    static void Ash(MapPlan plan)
    {
        var ground = plan.Ground;
        ground.Path(3.4f, -1, 35.5f, 14, 38, 30, 33, 48, 37, 66, 33, 82, 36, 97, 35.5f);
        ground.Path(2.2f, 82, 36, 82, 28);
        ground.Path(2.2f, 48, 37, 52, 50, 64, 60);
        ground.Path(2.2f, 30, 33, 28, 20, 16, 12);
        // Ends at 54, 26, inside the pond dug on the next line, so the stream has somewhere to run
        // out.
        ground.River(2.2f, 58, -1, 55, 10, 60, 20, 54, 26);
        ground.Pond(52, 25, 5, 2.6f);
        ground.River(2, 20, 73, 24, 62, 18, 54, 22, 48);
        ground.Pond(80, 60, 7, 3.6f);
        ground.Path(2.4f, 66, 33, 67, 28.6f);
        ground.Clearing(67, 28.4f, 6, 2);
        // Of 70 patches each third is pale, 24 in all, and laid fainter than the 46 dark ones.
        // Rows start at 5 to keep below the hills.
        plan.Overlay(brush =>
        {
            // Drifts of pale ash between patches that are scorched black.
            for (var i = 0; i < 70; i++)
            {
                var pale = i % 3 == 0;
                brush.Soft(Shape.Lump(plan.Dice.Next(0, plan.Width) * 16, plan.Dice.Next(5, plan.Height) * 16, plan.Dice.Next(30, 90), plan.Dice.Next(12, 36), 0.25f, i), pale ? Tone.Hex(0xD4C4B8).Fade(0.2f) : Tone.Hex(0x241A20).Fade(0.3f), 11);
            }
        });
        Hills(plan, Tone.Hex(0x4C3434), Tone.Hex(0xC07A5C), 4);
        plan.Stand(plan.Scenery.Building("burnt shrine", 168, 150, brush => AshArt.Shrine(brush, 168, 150)), 67, 27, 4);
        // The fire is a separate moving layer over the still picture of the shrine, at the same
        // column and one row lower. It is not solid, so it adds no obstacle of its own.
        plan.Live("shrine fire", new(-64, -140, 64, 6), 67, 28, AshArt.ShrineFire, solid: false, frames: 10);
        foreach (var x in (ReadOnlySpan<float>)[60.6f, 73.4f]) Braziers(plan, x, 29, Palette.Flame, true);
        Border(plan, Tone.Hex(0x5C4A48));
        // These spots are chosen by hand yet still tested with IsWild, so a frame is left out
        // where the place is not free.
        foreach (var (x, row, kind) in (ReadOnlySpan<(float, int, int)>)[(18, 32, 0), (38, 29, 1), (41, 44, 0), (76, 41, 1), (87, 45, 0), (30, 46, 1)])
            if (plan.IsWild(x, row)) plan.Prop($"burnt frame {kind}", 84, 62, x, row, brush => AshArt.Frame(brush, kind), depth: 2);
        Grow(plan, 52, 3.8f, (x, row, i) => plan.Tree(i % 2 == 0 ? TreeKind.Ember : TreeKind.Dead, x, row, 76 + i % 4 * 10, Palette.Flame, i % 4));
        for (var i = 0; i < 64; i++)
            if (Find(plan, 3) is { } at)
            {
                // When i divides by 3, kind can only be 0 or 3, which gives two snags, 36 and 48
                // high. The other steps give trunks 1, 2, 4 and 5, where the even ones pass 2 for
                // solid and the odd ones 4.
                var kind = i % 6;
                if (i % 3 == 0) plan.Prop($"snag {kind}", 40, 58 + kind * 4, at.X, (int)at.Y, brush => AshArt.Snag(brush, 36 + kind * 4, kind / 3), solid: 1);
                else plan.Prop($"fallen trunk {kind}", 64, 28, at.X, (int)at.Y, brush => AshArt.Fallen(brush, kind), solid: kind % 2 == 0 ? 2 : 4);
            }

        Rocks(plan, 16, Tone.Hex(0x6E6468));
        for (var i = 0; i < 10; i++)
            if (Find(plan, 3) is { } at)
                plan.Live("embers", new(-30, -40, 30, 16), at.X, at.Y, (brush, time) => PropArt.Brazier(brush, time, Palette.Flame, bowl: false), frames: 6, delay: 1);
        // A fixed grid instead of a search: seven to a row, 14 columns apart, with rows 13 apart
        // from 14 down to 66. Each second row moves 7 columns east, so row 14 starts at column 6
        // and row 27 at 13. The last row has six.
        for (var i = 0; i < 34; i++)
            plan.Live("falling ash", new(-100, -130, 120, 4), 6 + i % 7 * 14 + i / 7 % 2 * 7, 14 + i / 7 * 13, AshArt.Falling, solid: false, frames: 16, delay: 4);
        Air(plan, 16, dark: true, Palette.Flame);
    }

    static void Battlefield(MapPlan plan)
    {
        var ground = plan.Ground;
        ground.Road(5, -1, 29.5f, 81, 29.5f);
        ground.Road(5, 40, 8, 40, 61);
        ground.Plaza(40, 30, 11, 8);
        ground.Plaza(14, 14, 6, 4);
        ground.Plaza(66, 46, 6, 4);
        ground.Path(3, 14, 14, 26, 22, 34, 28);
        ground.Path(3, 66, 46, 54, 38, 46, 32);
        // Lies on the middle of the central plaza at 40, 30, where the two roads cross.
        plan.Overlay(brush => PropArt.Medallion(brush, 40 * 16, 30 * 16, 76, plan.Theme.Stone[2], Palette.Lacquer, PropArt.Emblem.Swords));
        Hills(plan, Tone.Hex(0x7A6A60), Tone.Hex(0xE4D4BC), 5);
        for (var i = 0; i < 54; i++)
            if (Find(plan, 2.6f) is { } at) Ruin(plan, at.X, (int)at.Y, i % 5);
        // Eight flags stand on an oval 13 columns by 9.5 rows, just outside the plaza of 11 by 8.
        // The turn of 0.4 keeps them off the roads: flag 0 lands near 52, 33.7, while without it
        // the flag would stand at 53, 30 on the eastern road. The two colours alternate round the
        // ring.
        for (var i = 0; i < 8; i++)
        {
            float x = 40 + MathF.Cos(i * MathF.PI / 4 + 0.4f) * 13, row = 30 + MathF.Sin(i * MathF.PI / 4 + 0.4f) * 9.5f;
            Flag(plan, x, row, i % 2 == 0 ? Palette.Lacquer : Palette.Night, i % 2 == 0 ? Palette.Gold : Palette.Violet.Light(0.3f));
        }

        // The first four stand 6 columns and 6 rows from the middle of the central plaza. The
        // other two pairs flank the small plazas, 4 columns to each side and 2 rows above their
        // middles.
        foreach (var (x, row) in (ReadOnlySpan<(float, float)>)[(34, 24), (46, 24), (34, 36), (46, 36), (10, 12), (18, 12), (62, 44), (70, 44)])
            Braziers(plan, x, row, Palette.Flame, true);
        Border(plan, Tone.Hex(0x8A8A50));
        Grow(plan, 30, 4, (x, row, i) => plan.Tree(i % 2 == 0 ? TreeKind.Dead : TreeKind.Maple, x, row, 80 + i % 3 * 10, Palette.Autumn, i % 3));
        Rocks(plan, 20, Palette.Stone);
    }
}
