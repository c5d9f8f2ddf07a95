/*
 * Lays out the open desert and the floors of its sunken tower by a run of calls on a MapPlan.
 * Desert and SunkenTower both put roads, squares and water into plan.Ground first, because later
 * steps ask it what is paved or wet. Flat decoration goes into overlays, standing things into
 * props and live pictures. Positions are in map cells but picture sizes are in drawing units, 16
 * to a cell, so the two must not be mixed. Desert sets its landmarks by hand before it searches
 * for room for mesas and plants, and leans on Sunk, Tent, Oasis and HidesPaving; its two colossi
 * are painted from StoneSmith and StoneSinger.
 */
using SkiaSharp;

namespace Zor.Content;

/// <summary>The desert that repeats every word, with its buried towers.</summary>
static partial class WorldMaps
{
    /// <summary>
    /// Shared by the camp, the flags, the desert medallion and the tower floors, so a new value
    /// recolours both maps.
    /// </summary>
    static readonly SKColor Turquoise = Tone.Hex(0x2F8C8A);

    /// <summary>The two who built the door, as those who came after them hewed them out of the rock.</summary>
    static readonly Person
        StoneSmith = new(new(Cut.Jacket, Palette.Stone, Palette.White, Palette.DarkStone, 1), new(Palette.Stone, Palette.White, false))
        {
            Weapon = new(WeaponKind.Chuy, 1, Palette.Stone),
            Head = (brush, pose) => Listening(brush, pose, new(Palette.Stone, Palette.White, false), bearded: true),
        },
        StoneSinger = new(new(Cut.Robe, Palette.Stone, Palette.White, Palette.DarkStone, 3), new(Palette.DarkStone, Palette.White, true))
        {
            Extra = Lute,
            Head = (brush, pose) => Listening(brush, pose, new(Palette.DarkStone, Palette.White, true), bearded: false),
        };

    /// <summary>
    /// Builds the head in layers: face first, then hair over it, then the beard if there is one.
    /// The face is painted as asleep whatever the pose says, while view, strike and sway still
    /// follow the pose.
    /// </summary>
    static void Listening(Brush brush, Pose pose, HairStyle hair, bool bearded)
    {
        HeadArt.Paint(brush, pose.View, pose.Striking, asleep: true);
        HairArt.Paint(brush, pose.View, hair, pose.Sway);
        if (bearded) PersonArt.Beard(brush, Palette.Stone, pose);
    }

    /// <summary>
    /// Paints the neck first so that the body covers its lower end, then the sound hole, and the
    /// strings last so that they run over all of it.
    /// </summary>
    static void Lute(Brush brush, Pose pose)
    {
        // Moves the origin to 7 below the chest and tilts it, so the shapes below are written as
        // if the lute lay flat around 0,0. The using undoes the turn when the method ends, which
        // keeps it off whatever is painted next.
        using var _ = brush.Turned(0, pose.Chest.Y + 7, -32);
        brush.Form(Shape.Box(4, -1, 17, 2, 0.6f), Palette.Stone, 1);
        brush.Form(Shape.Oval(0, 0, 6.4f, 6.4f), Palette.White, 1.1f);
        brush.Form(Shape.Oval(0, 0, 1.7f, 1.7f), Palette.DarkStone, 0.4f);
        for (var i = -1; i <= 1; i++) brush.Stroke(new(-5, i * 0.6f), new(20, i * 0.6f), Palette.DarkStone, 0.25f);
    }

    static void Desert(MapPlan plan)
    {
        // The ground calls must stay ahead of Oasis, HidesPaving and the searches for free spots,
        // which read the finished roads and water.
        var ground = plan.Ground;
        // The caravan road, and trails to the herds.
        ground.Path(3.6f, -1, 36, 12, 35.4f, 26, 37.4f, 42, 34.6f, 56, 36.6f, 72, 35, 84, 36.6f, 97, 36);
        ground.Path(2, 34, 36, 38, 26, 38, 14);
        ground.Path(2, 54, 36, 56, 46, 54, 58);
        ground.Path(2, 70, 35.4f, 72, 24, 80, 14, 87, 10);
        ground.Clearing(16, 33, 11, 5);
        ground.Plaza(56, 36, 7.4f, 4.6f);
        ground.Clearing(56, 31.4f, 8, 2.2f);
        ground.Plaza(87, 10, 6, 3.2f);
        ground.Pond(17, 42.6f, 6.2f, 2.9f);
        ground.Pond(22.4f, 43.8f, 3.2f, 1.8f);
        ground.Pond(74, 48, 3.8f, 2);
        // Overlay coordinates are cells times 16. The medallion has the centre of the square at
        // 56, 36, so the two must be moved together.
        plan.Overlay(brush => PropArt.Medallion(brush, 56 * 16, 36 * 16, 44, plan.Theme.Stone[2], Turquoise, PropArt.Emblem.Balance));
        plan.Overlay(brush => PropArt.Medallion(brush, 87 * 16, 10 * 16, 38, plan.Theme.Stone[2], Palette.Flame, PropArt.Emblem.Star));
        // One ellipse encloses both western ponds, so its centre lies between theirs; the eastern
        // oasis has the very centre of its pond.
        Oasis(plan, 18.4f, 43, 11, 5.6f);
        Oasis(plan, 74, 48, 6.4f, 4);

        Skyline(plan, Tone.Hex(0xF3C993), 6, (brush, width, height) => DesertArt.Horizon(brush, width, height, plan.Map.LayoutId));

        // The camp: whispers, tents and camels around the water.
        Tent(plan, 11.5f, 27, 40, 58, Palette.Lacquer, Palette.Gold);
        Tent(plan, 17.5f, 26, 32, 48, Turquoise, Palette.Amber);
        Tent(plan, 23.5f, 27, 36, 52, Tone.Hex(0x8A5A8C), Palette.Amber);
        plan.Overlay(brush =>
        {
            foreach (var (x, row, cloth) in (ReadOnlySpan<(float, float, SKColor)>)[(12, 31, Palette.Lacquer), (23, 31.4f, Tone.Hex(0x6A4A78))])
                using (brush.Turned(x * 16, row * 16)) DesertArt.Rug(brush, 62, 32, cloth, Palette.Amber);
        });
        Stall(plan, 7.4f, 33, Turquoise);
        plan.Prop("crates 0", 44, 34, 28.2f, 28, brush => PropArt.Crates(brush, 0));
        plan.Live("campfire", new(-30, -40, 30, 16), 17, 33, (brush, time) => PropArt.Brazier(brush, time, Palette.Flame, bowl: false), frames: 6, delay: 1);
        plan.Live("anvil", new(-16, -24, 16, 8), 26, 31, PropArt.Anvil, frames: 6);
        // The flip flag is part of the key, so the two facings go by different names. The frame
        // reaches 52 to either side and therefore holds the camel whichever way it looks.
        foreach (var (x, row, flip) in (ReadOnlySpan<(float, float, bool)>)[(6.5f, 29, false), (31, 33, true), (5.2f, 40.4f, false)])
            plan.Live("camel" + flip, new(-52, -78, 52, 10), x, row, (brush, time) =>
            {
                // The beast is only painted looking right; a negative width scale mirrors it to
                // look left. Both facings are enlarged by 1.25.
                using var _ = brush.Turned(0, 0, 0, flip ? -1.25f : 1.25f, 1.25f);
                BeastArt.Paint(brush, Bestiary.Camel, View.Right, new(Act.Stand, time));
            }, frames: 6, delay: 3);

        // Where two voices are heard: the smith and the singer on either side of the torn stele.
        Sunk(plan, "colossus smith", 200, 196, 50.5f, 31, brush => DesertArt.Colossus(brush, StoneSmith, 3.6f, 3), depth: 2, solid: 6);
        Sunk(plan, "colossus singer", 200, 196, 61.5f, 31, brush => DesertArt.Colossus(brush, StoneSinger, 3.6f, 8), depth: 2, solid: 6);
        Sunk(plan, "torn stele", 96, 92, 56, 30, DesertArt.Stele, solid: 4);
        // The row does double duty: 33 picks the taller stones of 38, 39 the lower ones of 30, and
        // it is also handed to the painter as the variant. Moving a stone to another row therefore
        // changes its looks.
        foreach (var (x, row) in (ReadOnlySpan<(float, int)>)[(46, 33), (48, 39), (64, 39), (66, 33)])
            Sunk(plan, "singing stone" + row, 36, 48, x, row, brush => DesertArt.SingingStone(brush, row == 33 ? 38 : 30, row), solid: 1);

        // Nothing grows behind them; people have always come here to listen.
        for (var x = 49; x < 66; x += 4) plan.Used.Add(new(x, 27.5f));

        // The road leaves through an old gate; at the bells somebody keeps fires burning.
        Gate(plan, 87.5f, 32);
        Flag(plan, 83, 33, Turquoise, Palette.Amber);
        Flag(plan, 92, 33, Turquoise, Palette.Amber);
        foreach (var (x, row) in (ReadOnlySpan<(float, float)>)[(81.6f, 12.4f), (92.4f, 12.4f), (84, 6.8f), (90, 6.8f)]) Braziers(plan, x, row, Palette.Flame, true);

        // The picture grows by 30 for each tier, from 150 for three tiers to 210 for five. Tiers
        // and lean form the key, and no two towers here share both.
        foreach (var (x, row, tiers, lean, sunk) in (ReadOnlySpan<(float, int, int, float, float)>)[(30, 29, 4, 7, 52), (44, 12, 3, -12, 44), (61, 16, 5, 5, 64), (30, 62, 3, 14, 40), (64, 62, 4, -8, 58), (89, 46, 3, -6, 36), (91, 66, 4, 9, 60)])
            Sunk(plan, $"tower {tiers} {lean}", 200, 60 + tiers * 30, x, row, brush => DesertArt.SunkenTower(brush, tiers, lean, sunk), depth: 3, solid: 6);
        Sunk(plan, "skeleton", 200, 76, 44, 50, DesertArt.Skeleton, solid: 8);
        // Frame and bell scale together: size 34 gets a picture of about 95 by 65. A larger bell
        // needs no other number changed.
        foreach (var (x, row, size, lean) in (ReadOnlySpan<(float, int, float, float)>)[(81, 8, 34, -14), (92, 8, 28, 16), (46, 66, 24, 20), (78, 62, 26, -18)])
            Sunk(plan, $"bell {size}", size * 2.8f, size * 1.9f, x, row, brush => DesertArt.Bell(brush, size, lean), solid: 2);

        // The origin goes to y + r, the lower end of the circle handed in, so that the mesa stands
        // on it. Height cycles through 1.3, 1.65 and 2 times r; with r at 40 that is 52, 66 and
        // 80.
        Edge(plan, (brush, x, y, r, i) =>
        {
            using var _ = brush.Turned(x, y + r);
            DesertArt.Mesa(brush, r * 1.25f, r * (1.3f + i % 3 * 0.35f), i);
        });
        // 34 is the number of tries and not of mesas: a try is dropped when no spot is found or
        // when the rock would cover paving.
        for (var i = 0; i < 34; i++)
            if (Find(plan, 4.6f, tall: true) is { } at)
            {
                // Multiplication and remainder run from left to right, so the height steps through
                // 30, 48, 66, 39, 57 while the half width steps through 24, 33, 42, 51. Cycles of
                // five and four repeat together only after 20 tries.
                float half = 24 + i % 4 * 9, tall = 30 + i * 7 % 5 * 9;
                // Both sizes are divided by 16, since HidesPaving reckons in cells while the
                // painter takes drawing units.
                if (!HidesPaving(plan, at, half / 16, tall / 16))
                    Sunk(plan, $"mesa {i % 8}", half * 3.3f, tall * 1.14f + 12, at.X, (int)at.Y, brush => DesertArt.Mesa(brush, half, tall, i % 8), depth: 2, solid: (int)MathF.Round(half / 8));
            }

        // Of every four tries the first gives a dead tree of 72, the second a broad amber one of
        // 78, and the other two cacti of 44, 52 or 60.
        Grow(plan, 44, 3.4f, (x, row, i) => plan.Tree(i % 4 == 0 ? TreeKind.Dead : i % 4 == 1 ? TreeKind.Broad : TreeKind.Cactus, x, row, i % 4 == 0 ? 72 : i % 4 == 1 ? 78 : 44 + i % 3 * 8,
            i % 4 == 1 ? Tone.Hex(0xE0A43A) : Tone.Hex(0x6E9A62), i % 2));
        Rocks(plan, 26, DesertArt.Sandstone);
        // Gusts are placed by dice alone, without a look at the ground. That blocks nobody,
        // because they are not solid.
        for (var i = 0; i < 22; i++)
            plan.Live("blowing sand", new(-62, -34, 62, 8), plan.Dice.Next(4, plan.Width - 4), plan.Dice.Next(9, plan.Height - 3), DesertArt.BlowingSand, solid: false, frames: 10, delay: 2);
    }

    /// <summary>A thing whose foot lies in blown sand, which needs some room in the picture below and beside it.</summary>
    static void Sunk(MapPlan plan, string key, float width, float height, float x, int row, Action<Brush> paint, int depth = 1, int solid = 0) =>
        plan.Prop(key, width, height + 7, x, row, brush =>
        {
            // Lifts the painting by the 7 units that were added to the height. Callers thus give
            // the height from the foot upwards, and the strip below the foot stays free for sand.
            using var _ = brush.Turned(0, -7);
            paint(brush);
        }, depth, solid);

    /// <summary>Whether a rock with its foot here would stand in front of a road or a square.</summary>
    static bool HidesPaving(MapPlan plan, SKPoint foot, float half, float tall)
    {
        // Samples the rectangle the rock would cover, one cell apart, with a margin of one cell
        // around it. A foot at 20, 30 with half 1.5 and tall 1.875 tests x from 17.5 to 22.5 and
        // rows from 27.125 to 30.125. The first paved sample ends the search.
        for (var row = foot.Y - tall - 1; row <= foot.Y + 1; row++)
            for (var x = foot.X - half - 1; x <= foot.X + half + 1; x++)
                if (plan.Ground.IsPaved(x, row)) return true;
        return false;
    }

    /// <summary>
    /// The picture is wider and higher than the tent to leave a margin: half 40 and tall 58 give
    /// 108 by 76. Only the cloth enters the key, so two tents of one cloth would share it whatever
    /// their size.
    /// </summary>
    static void Tent(MapPlan plan, float x, int row, float half, float tall, SKColor cloth, SKColor trim) =>
        plan.Prop($"tent {cloth}", half * 2.7f, tall + 18, x, row, brush => DesertArt.Tent(brush, half, tall, cloth, trim), depth: 2);

    /// <summary>Grass, palms and reeds crowd around the water.</summary>
    static void Oasis(MapPlan plan, float x, float row, float rx, float ry)
    {
        var ground = plan.Ground;
        // The dice are seeded from x, 740 for the oasis at 74, so the grass does not draw on
        // plan.Dice and cannot shift what is placed after it.
        var dice = new Dice((int)(x * 10));
        plan.Overlay(brush =>
        {
            // The number of tries follows the area, about 1536 for radii of 6.4 and 4, so small
            // and large oases look equally dense.
            for (var i = 0; i < rx * ry * 60; i++)
            {
                // The square root spreads the points evenly over the disc; without it they would
                // crowd in the middle.
                var at = Shape.Polar(dice.Next(0, 360), MathF.Sqrt(dice.Next()));
                float px = x + at.X * rx, py = row + at.Y * ry;
                // Drops tufts on water and paving, then thins the rest outwards: a fifth is lost
                // halfway to the rim and four fifths at the rim itself, so the green fades into
                // sand.
                if (ground.IsWater(px, py) || ground.IsPaved(px, py) || dice.Next() < at.LengthSquared() * 0.8f) continue;
                brush.Oval(px * 16, py * 16, dice.Next(4, 8), dice.Next(1.5f, 3), Palette.Moss.Shade(dice.Next(0, 0.25f)).Fade(0.4f));
                // Three blades fan out from nearly one root, with the middle one upright and in
                // another colour.
                for (var blade = -1; blade <= 1; blade++)
                    brush.Stroke(new(px * 16 + blade, py * 16), new(px * 16 + blade * 2.4f, py * 16 - dice.Next(2.5f, 5)), blade == 0 ? Palette.Bamboo : Palette.Leaf, 0.6f);
            }
        });
        for (var i = 0; i < rx * 2.4f; i++)
        {
            // Steps of 137.5 degrees, the golden angle, keep neighbours apart without visible
            // rows. The distance cycles through 0.62, 0.73, 0.84 and 0.95 of the radius, which
            // leaves the middle to the water.
            var at = Shape.Polar(i * 137.5f, 0.62f + i % 4 * 0.11f);
            float px = x + at.X * rx, py = row + at.Y * ry;
            if (!plan.IsWild(px, py, 1.2f) || plan.Hides(px, py)) continue;
            // Every third index gives reeds of 32; the others give date palms of 84 or 98.
            plan.Tree(i % 3 == 2 ? TreeKind.Reeds : TreeKind.DatePalm, px, py, i % 3 == 2 ? 32 : 84 + i % 3 * 14, i % 3 == 2 ? Palette.Moss : Palette.Leaf, i % 2);
        }
    }

    /// <summary>The floors of the sunken tower, where voices are kept in jars and sand runs through the ceiling.</summary>
    static void SunkenTower(MapPlan plan)
    {
        // This one flag also picks the shelves, falls and fires further down, so each list of
        // positions has to fit the roads and squares of its own floor.
        var deep = plan.Map.LayoutId == 34;
        var ground = plan.Ground;
        if (deep)
        {
            // Two ways around lead to the great bell.
            ground.Plaza(8, 23.5f, 7, 6);
            ground.Road(4, 0, 23.5f, 12, 23.5f);
            ground.Road(4, 9, 20, 16, 11, 28, 10, 40, 11, 48, 20);
            ground.Road(4, 9, 27, 16, 36, 28, 37, 40, 36, 48, 27);
            ground.Plaza(26, 11, 9, 5.6f);
            ground.Plaza(26, 36, 9, 5.6f);
            ground.Plaza(52, 23.5f, 10.5f, 10.5f);
        }
        else
        {
            // A round hall about the shaft, with a reading room in each corner.
            ground.Road(5, 0, 23.5f, 64, 23.5f);
            ground.Plaza(32, 23.5f, 17, 12);
            foreach (var (x, row) in (ReadOnlySpan<(float, float)>)[(11, 11), (53, 11), (11, 37), (53, 37)])
            {
                ground.Plaza(x, row, 8, 5);
                // Runs from the room part of the way to the middle, to end inside the hall and
                // short of the pond. The room at 11, 11 gets a road to 22.55, 16.625.
                ground.Road(3.6f, x, row, 32 + (x - 32) * 0.45f, 23.5f + (row - 23.5f) * 0.55f);
            }

            ground.Pond(32, 23.5f, 5, 3);
        }

        plan.Overlay(brush =>
        {
            if (!deep)
            {
                // The rings are flattened to 10 units in height for 16 in width. The inner one
                // reaches 7.2 by 4.5 cells and so clears the pond of 5 by 3.
                foreach (var (reach, width) in (ReadOnlySpan<(float, float)>)[(7.2f, 5), (8.4f, 2)])
                    brush.Stroke(Shape.Oval(32 * 16, 23.5f * 16, reach * 16, reach * 10), Turquoise.Fade(0.65f), width);
                // Twelve lights stand 30 degrees apart. Starting at 15 keeps them off the two axes
                // of the hall.
                for (var i = 0; i < 12; i++)
                {
                    var at = Shape.Polar(i * 30 + 15, 1);
                    brush.Flat(Shape.Oval((32 + at.X * 10) * 16, (23.5f + at.Y * 6.4f) * 16, 9, 6), Turquoise.Fade(0.7f));
                    brush.Flat(Shape.Oval((32 + at.X * 10) * 16, (23.5f + at.Y * 6.4f) * 16, 4, 2.6f), Palette.Amber.Fade(0.8f));
                }

                foreach (var (x, row, cloth) in (ReadOnlySpan<(float, float, SKColor)>)[(11, 12, Palette.Lacquer), (53, 12, Tone.Hex(0x6A4A78)), (11, 38.4f, Turquoise), (53, 38.4f, Palette.Lacquer)])
                    using (brush.Turned(x * 16, row * 16)) DesertArt.Rug(brush, 92, 44, cloth, Palette.Amber);
            }

            if (deep) PropArt.Medallion(brush, 52 * 16, 23.5f * 16, 84, plan.Theme.Stone[2], Turquoise, PropArt.Emblem.Balance);
            // Sand is painted only where the diced point is paved, so 34 is the upper limit of
            // patches. Their sizes are drawn only for points that pass.
            for (var i = 0; i < 34; i++)
            {
                float x = plan.Dice.Next(3, plan.Width - 3), row = plan.Dice.Next(4, plan.Height - 3);
                if (ground.IsPaved(x, row)) brush.Soft(Shape.Lump(x * 16, row * 16, plan.Dice.Next(16, 40), plan.Dice.Next(6, 13), 0.2f, i), DesertArt.Sand.Fade(0.6f), 3);
            }
        });
        Walls(plan);
        var shelves = deep ? (ReadOnlySpan<(float, int)>)[(22, 7), (30, 7), (22, 32), (30, 32), (52, 14)] : [(8, 8), (14, 8), (50, 8), (56, 8), (8, 34), (14, 34), (50, 34), (56, 34), (26, 13), (32, 12), (38, 13)];
        // The row modulo 3 picks the variant for both key and painter: 7 gives 1, 32 gives 2 and
        // 12 gives 0.
        foreach (var (x, row) in shelves) plan.Prop($"jar shelf {row % 3}", 72, 58, x, row, brush => DesertArt.JarShelf(brush, row % 3));
        var falls = deep ? (ReadOnlySpan<(float, float)>)[(19, 12), (33, 38), (60, 18)] : [(32, 19), (22, 30), (42, 30), (57, 13), (7, 39)];
        foreach (var (x, row) in falls) plan.Live("sand fall", new(-32, -120, 32, 10), x, row, DesertArt.SandFall, frames: 8, delay: 1);
        var fires = deep ? (ReadOnlySpan<(float, float)>)[(5, 20), (5, 27), (44, 17), (44, 30), (59, 16), (59, 31), (20, 37), (32, 10)] : [(18, 18), (46, 18), (18, 29), (46, 29), (25, 33), (39, 33)];
        foreach (var (x, row) in fires) Braziers(plan, x, row, Tone.Hex(0x6FE8DC), true);
        // The frame of 73 by 50 is 26 times 2.8 and 1.9, rounded up, the proportions of the desert
        // bells.
        if (deep)
            foreach (var (x, row) in (ReadOnlySpan<(float, int)>)[(46, 17), (58, 30)])
                Sunk(plan, "bell 26", 73, 50, x, row, brush => DesertArt.Bell(brush, 26, 12), solid: 2);
        Air(plan, 16, dark: true, Palette.Amber);
    }
}
