/*
 * Builds the gorge by cutting valleys out of solid rock and then furnishing the floor and the
 * heights. Gorge calls Carve before all else, because Woods and Basalt ask plan.Ground where rock
 * stands. Bridges, doors, gate, flags and fires have fixed places; Basalt then adds a few set
 * stacks and scatters the rest through its local Scatter, which turns down spots close to a wall.
 * Woods works the other way round and accepts only points well inside the rock. Positions are in
 * cells, with 16 drawing units to each.
 */
using SkiaSharp;

namespace Zor.Content;

/// <summary>The gorge that both peoples fight for: one road between walls of basalt, and side valleys that end before them.</summary>
static partial class WorldMaps
{
    static void Gorge(MapPlan plan)
    {
        // Has to run first: the checks for rock further down would have no walls to find.
        Carve(plan.Ground);
        Bridge(plan, 65, 33.2f, 6.6f, 4.6f, across: true);
        Bridge(plan, 45.6f, 40.4f, 4, 4.6f);
        plan.Overlay(brush => PropArt.Medallion(brush, 48 * 16, 35.6f * 16, 54, plan.Theme.Stone[2], Palette.Azure, PropArt.Emblem.Star));
        plan.Overlay(brush => GorgeArt.Knoll(brush, 48 * 16, 29.7f * 16, plan.Theme.Stone[0]));
        Woods(plan, Tone.Hex(0x2F5048));
        Hills(plan, Tone.Hex(0x3C4A66), Tone.Hex(0xA9B8C8), 6);
        OldDoor(plan, 48, 8);
        OpenDoor(plan, 38.5f, 9);
        Gate(plan, 47.6f, 25);
        foreach (var x in (ReadOnlySpan<float>)[4, 9, 19]) Flag(plan, x, 33, Palette.Lacquer, Palette.Gold);
        foreach (var x in (ReadOnlySpan<float>)[76, 87, 92]) Flag(plan, x, 33, Palette.Night, Palette.Violet.Light(0.3f));
        foreach (var (x, row) in (ReadOnlySpan<(float, float)>)[(40, 32), (56, 32), (40, 39), (56, 39)]) Braziers(plan, x, row, Palette.Azure.Light(0.3f), true);
        plan.Live("gorge fall", new(-44, -104, 44, 14), 69, 30, (brush, time) => GorgeArt.Fall(brush, time, 34, 92), solid: false, frames: 8, delay: 1);
        Water(plan, 8, Palette.White);
        Basalt(plan, plan.Theme.Stone[1]);
        Mist(plan, 14, Tone.Hex(0xD8E2EC));
    }

    /// <summary>
    /// Works from the whole to the detail: rock everywhere, valleys opened in it, then trails,
    /// road, square and water on the opened floor.
    /// </summary>
    static void Carve(GroundArt ground)
    {
        ground.Rock();
        // A call with four numbers gives a centre and two radii; a longer one like this gives a
        // width and then pairs of x and row. The ends lie beyond the side valleys, so the main
        // valley runs right through.
        ground.Valley(11, -3, 36, 10, 36, 24, 35, 38, 36, 48, 36, 60, 36.4f, 74, 35, 86, 36, 99, 36);
        // Neighbouring ovals overlap on purpose where a valley should have an uneven outline, as
        // with those around 48, 14.5.
        foreach (var (x, row, rx, ry) in (ReadOnlySpan<(float, float, float, float)>)[
            (14, 36, 9, 7), (48, 37.4f, 17, 10.2f), (82, 36, 9, 7),
            (48, 14.5f, 12, 6.6f), (35, 15.5f, 5.6f, 5), (61, 15.5f, 5.6f, 5), (15.5f, 16.6f, 10.4f, 7.2f), (80.5f, 16.6f, 10.4f, 7.2f),
            (17, 54, 10.6f, 8), (79.6f, 53, 9.6f, 7.4f), (48, 60, 14, 6.6f), (62, 58, 5.4f, 5), (86, 63.6f, 5, 3.8f), (83, 60, 4.4f, 4)])
            ground.Valley(x, row, rx, ry);

        // A trail leads into each side valley.
        foreach (var (width, trail) in (ReadOnlySpan<(float, float[])>)[
            (8.4f, [48, 36, 47, 24, 47.4f, 16, 48, 8]), (7, [47.6f, 38, 47.4f, 46, 48, 55]),
            (5.4f, [13, 36, 14, 30, 17, 25, 16, 17]), (5.4f, [83, 36, 82, 30, 79, 25, 80, 17]),
            (5.4f, [13, 36, 14, 41, 18, 46, 17, 53]), (5.4f, [83, 36, 82, 41, 78, 46, 80, 52]), (4.6f, [80, 52, 84, 56, 87, 59, 86, 63])])
        {
            // The same points serve twice, first for the opening and then for a path about a third
            // as wide. A width of 5.4 gets a path of about 1.7, which leaves bare floor between
            // path and wall.
            ground.Valley(width, trail);
            ground.Path(width * 0.32f, trail);
        }

        ground.Path(4, -1, 35.5f, 20, 35.4f, 48, 36, 76, 35.6f, 97, 35.5f);
        ground.Plaza(48, 35.6f, 8, 4.4f);
        ground.River(2.6f, 69, 29, 68.8f, 33, 67, 38.4f, 60, 41.6f, 48, 42.4f, 38, 42, 33, 41.8f, 30, 43.6f, 28, 48);
        // Lies at the foot of the waterfall and over the start of the river, so these three must
        // move together.
        ground.Pond(69, 31, 2.6f, 1.4f);
    }

    /// <summary>What stands and lies about on the floor.</summary>
    static void Basalt(MapPlan plan, SKColor stone)
    {
        // Picture and stack both grow by 12 per size, so the margin stays the same: size 0 is a
        // stack of 46 by 52 in a picture of 56 by 66, size 2 one of 70 by 76 in 80 by 90.
        foreach (var (x, row, size) in (ReadOnlySpan<(float, int, int)>)[(26, 40, 0), (58, 31, 1), (37, 52, 2), (57, 64, 0), (7, 18, 1), (89, 17, 2), (9, 58, 1), (72, 56, 0)])
            plan.Prop($"basalt {size}", 56 + size * 12, 66 + size * 12, x, row, brush => GorgeArt.Stack(brush, 46 + size * 12, 52 + size * 12, stone, size), depth: 2);
        Scatter(18, 4, (x, row, i) => plan.Prop($"fallen basalt {i % 3}", 64, 32, x, (int)row, brush => GorgeArt.Fallen(brush, stone, i % 3), solid: 3));
        Scatter(14, 4, (x, row, _) => plan.Live("lightning rod", new(-18, -76, 22, 6), x, row, (brush, time) => GorgeArt.Rod(brush, time, stone), frames: 12, delay: 2));
        Scatter(44, 2, (x, row, i) => Rock(plan, x, row, i, Tone.Hex(0x8490A0)));
        // Most of these tries may come to nothing, since a tree is set only if there is rock 2.6
        // rows above it. Every third index gives a dead tree of 64, the others pines of 76 or 88.
        Scatter(260, 3, (x, row, i) =>
        {
            // Before a wall a tree hides nobody.
            if (plan.Ground.IsRock(x, row - 2.6f)) plan.Tree(i % 3 == 0 ? TreeKind.Dead : TreeKind.Pine, x, row, 64 + i % 3 * 12, Tone.Hex(0x3F6258), i % 2);
        });

        // Nothing may close the narrow trails.
        void Scatter(int count, float room, Action<float, float, int> put)
        {
            // Besides a free spot, there must be no rock 3.6 cells to the left or right. On a
            // floor from x 10 to 16, a spot at 13 tests 9.4 and 16.6 and is refused. The index
            // handed on counts tries and not successes, so variants can be skipped.
            for (var i = 0; i < count; i++)
                if (Find(plan, room) is { } at && !plan.Ground.IsRock(at.X - 3.6f, at.Y) && !plan.Ground.IsRock(at.X + 3.6f, at.Y)) put(at.X, at.Y, i);
        }
    }

    /// <summary>Treetops cover the heights, but neither their brink nor the walls.</summary>
    static void Woods(MapPlan plan, SKColor leaf)
    {
        // A point must lie higher than this to carry a treetop, which leaves the wall faces bare.
        const float HighestWall = 8;
        var crowns = new List<SKPoint>();
        for (float row = 6; row < plan.Height + 1; row += 1.15f)
            for (float column = 0; column < plan.Width + 1; column += 1.5f)
            {
                // The jitter is smaller than half a step of the grid, so treetops look irregular
                // but rows cannot change places.
                float x = column + plan.Dice.Next(-0.5f, 0.5f), y = row + plan.Dice.Next(-0.4f, 0.4f);
                // The three further probes, two rows up and 1.6 cells to either side, must also
                // hit rock; this keeps the crowns back from the brink.
                if (plan.Ground.Height(x, y) > HighestWall && plan.Ground.IsRock(x, y - 2) && plan.Ground.IsRock(x - 1.6f, y) && plan.Ground.IsRock(x + 1.6f, y)) crowns.Add(new(x, y));
            }

        plan.Overlay(brush =>
        {
            // Crowns were gathered row by row from the top, so each nearer row is painted over the
            // one behind it. Tint, size and shape cycle at different lengths to hide the
            // repetition.
            for (var i = 0; i < crowns.Count; i++)
                TreeArt.Canopy(brush, i % 3 == 0 ? leaf.Light(0.08f) : i % 3 == 1 ? leaf : leaf.Shade(0.15f), crowns[i].X * 16, crowns[i].Y * 16, 13 + i % 4 * 2.4f, i % 24);
        });
    }

    /// <summary>The last door of the world as it is seen from below: a little smaller, between two stacks of basalt.</summary>
    static void OpenDoor(MapPlan plan, float x, int row)
    {
        plan.Stand(plan.Scenery.Building("open door", 90, 90, brush =>
        {
            // The door is painted at 150 and scaled by 0.6, which gives exactly the 90 of the
            // picture. Change one and the others must follow.
            using var _ = brush.Turned(0, 0, 0, 0.6f);
            SkyArt.Door(brush, 150, 150);
        }), x, row, 2);
        // The posts stand two rows below the door, and therefore in front of it, three cells to
        // either side.
        foreach (var side in (ReadOnlySpan<float>)[-3, 3])
            plan.Prop("basalt post", 26, 40, x + side, row + 2, brush => GorgeArt.Stack(brush, 20, 30, plan.Theme.Stone[1], 4), depth: 3);
    }

    /// <summary>The door under the mountain that both peoples feared, and that stands open a hand's breadth.</summary>
    static void OldDoor(MapPlan plan, float x, int row)
    {
        plan.Stand(plan.Scenery.Building("old door", 176, 150, brush =>
        {
            // Moves the origin from the corner to the middle of the picture, 88 of 176, and to 2
            // units above its lower edge, where the door has its foot.
            using var _ = brush.Turned(88, 148);
            PropArt.OldDoor(brush, plan.Theme.Stone[1], Palette.Azure.Light(0.35f));
        }), x, row, 4);
        foreach (var side in (ReadOnlySpan<float>)[-4.4f, 4.4f]) Braziers(plan, x + side, row + 3, Palette.Azure.Light(0.3f), true);
    }
}
