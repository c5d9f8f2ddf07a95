/*
 * Lays out the snow plain: paths and ice first, then flat marks in the snow, then the camp, the
 * landmarks and the scattered firs, rocks and crystals. SnowPlain steers it all and asks
 * plan.Ground for paving and ice when it places drifts and stakes, so the ground calls must stay
 * in front. Camp, Crystal, Stake and Drum each take one group of things off its hands. Overlays
 * are painted in drawing units, 16 to a cell, while props are placed in cells.
 */
using SkiaSharp;

namespace Zor.Content;

/// <summary>The still land of snow behind the old door.</summary>
static partial class WorldMaps
{
    static void SnowPlain(MapPlan plan)
    {
        var ground = plan.Ground;
        ground.Path(3.4f, -1, 35.5f, 16, 34, 30, 37, 46, 34, 64, 36, 80, 35, 97, 35.5f);
        ground.Clearing(17, 31, 9, 4.4f);
        ground.Path(2, 40, 36, 42, 44, 43, 49);
        ground.Path(2, 78, 35, 80, 25, 78, 14, 81, 10);
        ground.Path(2, 80, 35, 84, 42, 85, 44);
        // The great lake, the river that feeds it, a smaller lake below the mountains and the round one in the corner.
        ground.Ice(50, 54, 17, 8);
        // Width first, then pairs of x and row. The last pair lies inside the great lake, so that
        // the river joins it without a gap.
        ground.Ice(3, 39, 5, 39, 10, 35, 20, 38, 30, 43, 40, 46, 50);
        ground.Ice(70, 16, 9, 4.6f);
        ground.Ice(2.2f, 62, 56, 74, 62, 84, 58, 97, 61);
        ground.Ice(87, 9.5f, 6, 4.2f);
        plan.Overlay(brush =>
        {
            // A drift is painted only if the point and its neighbours 1.5 cells to either side are
            // unpaved, which keeps snow from spilling over the road. Failed tries are not
            // repeated.
            for (var i = 0; i < 150; i++)
            {
                float x = plan.Dice.Next(2, plan.Width - 2), row = plan.Dice.Next(7, plan.Height - 2);
                if (!ground.IsPaved(x, row) && !ground.IsPaved(x - 1.5f, row) && !ground.IsPaved(x + 1.5f, row)) WinterArt.Drift(brush, x * 16, row * 16, plan.Dice.Next(12, 34));
            }

            WinterArt.Steps(brush, 17 * 16, 35 * 16, 21 * 16, 38 * 16, 29 * 16, 40 * 16, 36 * 16, 46 * 16, 41 * 16, 49 * 16);
            WinterArt.Steps(brush, 23 * 16, 30 * 16, 29 * 16, 24 * 16, 35 * 16, 15 * 16, 38 * 16, 11 * 16);
            WinterArt.Steps(brush, 62 * 16, 37 * 16, 66 * 16, 33 * 16);
            // Has the same centre as the round ice at 87, 9.5; move both or the rings leave the
            // lake.
            Drum(brush, 87 * 16, 9.5f * 16, 66);
            // The glow of the camp fire belongs to the ground layer, so it lies on the snow and
            // not over the people and tents.
            brush.Radial(17 * 16, 32 * 16, 150, 74, Palette.Flame.Fade(0.22f));
        });
        Hills(plan, Tone.Hex(0x5C7498), Tone.Hex(0xD3E0EE), 6, WinterArt.Snow);
        plan.Prop("frozen fall", 192, 112, 39, 6, brush => WinterArt.FrozenFall(brush, 54, 84), 2);

        Camp(plan);
        plan.Prop("frozen boat", 110, 66, 38, 11, WinterArt.Boat, 2);
        plan.Prop("fishing place", 84, 30, 40, 50, WinterArt.FishingPlace);
        plan.Prop("lone door", 76, 62, 6, 61, WinterArt.LoneDoor);
        plan.Prop("noses", 56, 24, 62, 65, WinterArt.Noses);
        foreach (var (x, row, stone) in (ReadOnlySpan<(float, int, int)>)[(62, 32, 0), (64.4f, 31, 1), (69.4f, 32, 2)])
            plan.Prop($"tally {stone}", 30, 54, x, row, brush => WinterArt.Tally(brush, Tone.Hex(0x6E7E98), stone));
        // Old firs stand around the stillest place of the land.
        foreach (var (x, row) in (ReadOnlySpan<(float, float)>)[(5.4f, 11), (7.4f, 9.4f), (10.8f, 9.4f), (12.8f, 11)]) plan.Tree(TreeKind.Fir, x, row, 132, Tone.Hex(0x35585F), 1);
        foreach (var (x, row, size) in (ReadOnlySpan<(float, int, float)>)[(82, 41, 46), (88, 42, 52), (85, 46, 42), (67, 29, 34), (81, 6, 40), (93, 7, 46), (91, 14, 34)])
            Crystal(plan, x, row, size);
        // Sets up to nine stakes along the upper side of the road, 7.4 cells apart and in
        // alternating colours.
        for (var i = 0; i < 9; i++)
        {
            var x = 30 + i * 7.4f;
            // Starts on the road and climbs by half a cell until it is off the paving. If that
            // ends at 34.2, the row goes 35.6, 35.1, 34.6, 34.1. The limit of 30 stops the climb
            // at 29.6 at the latest.
            var row = 35.6f;
            while (ground.IsPaved(x, row) && row > 30) row -= 0.5f;
            // A place on ice is left out, not moved. The extra 0.4 keeps the stake clear of the
            // road's edge.
            if (!ground.IsIce(x, row)) Stake(plan, x, row - 0.4f, i % 2 == 0);
        }

        Border(plan, Tone.Hex(0xA0B8D2));
        // Every fifth index gives a frosted tree, the others firs, with heights from 74 to 110 in
        // steps of 12.
        Grow(plan, 96, 3.4f, (x, row, i) => plan.Tree(i % 5 == 4 ? TreeKind.Frost : TreeKind.Fir, x, row, 74 + i % 4 * 12, Tone.Hex(0x3E6670), i % 3));
        for (var i = 0; i < 34; i++)
            if (Find(plan, 2) is { } at)
            {
                float size = i % 3 == 0 ? 30 : 18;
                // Kind also decides the size: 0 is the large rock of 30, and 1 and 2 are small
                // ones of 18. The key therefore needs only the kind to tell the pictures apart.
                var kind = i % 3;
                plan.Prop($"snowy rock {kind}", size * 2, size * 1.5f + 6, at.X, (int)at.Y, brush => WinterArt.Rock(brush, size, Tone.Hex(0x8290A8), kind + 3));
            }

        // These crystals of 20, 25 or 30 fill in between the larger ones placed by hand, and come
        // last so that they take only the room still left.
        for (var i = 0; i < 14; i++)
            if (Find(plan, 3) is { } at) Crystal(plan, at.X, (int)at.Y, 20 + i % 3 * 5);
        Mist(plan, 12, Tone.Hex(0xE8F2FA));
    }

    /// <summary>Tents of both peoples around one fire, and the seven snowmen of a child, whose noses the foxes eat.</summary>
    static void Camp(MapPlan plan)
    {
        plan.Live("camp fire", new(-64, -62, 64, 28), 17, 32.6f, WinterArt.CampFire, frames: 6, delay: 1);
        // The width doubles as the key, so it must differ from tent to tent. The flag picks the
        // cloth and trim of one people or the other.
        foreach (var (x, row, width, ma) in (ReadOnlySpan<(float, int, float, bool)>)[(8, 26, 74, false), (14, 24, 84, true), (20.5f, 24, 78, false), (27, 27, 72, true)])
        {
            var cloth = ma ? Palette.Violet : Palette.Lacquer;
            plan.Prop($"tent {width}", width + 12, width * 0.95f, x, row, brush => WinterArt.Tent(brush, width, ma ? Tone.Hex(0xA79AB4) : Tone.Hex(0xCDB796), cloth), 2);
        }

        var snowman = 0;
        foreach (var (x, row) in (ReadOnlySpan<(float, int)>)[(17.4f, 40), (19.4f, 41), (21.4f, 42), (23.8f, 42), (25.8f, 41), (27.8f, 40), (29.8f, 41)])
        {
            // Each snowman needs a copy of its own. The painter captures the variable, and one
            // that ran after the loop would see the counter at 7.
            var seed = snowman++;
            plan.Prop($"snowman {seed}", 34, 42, x, row, brush => WinterArt.Snowman(brush, seed % 2 == 0 ? Palette.Lacquer : Palette.Violet, seed, nose: false));
        }

        plan.Prop("crates 1", 40, 36, 25.6f, 29, brush => PropArt.Crates(brush, 1));
        plan.Prop("crates 2", 40, 36, 9, 30, brush => PropArt.Crates(brush, 2));
        Lantern(plan, 6, 33);
        Lantern(plan, 28, 33);
    }

    static void Crystal(MapPlan plan, float x, int row, float size)
    {
        // Rounded up so that the frame does not cut the crystal: size 46 gives 29 to either side
        // and 58 upwards.
        float half = MathF.Ceiling(size * 0.62f), tall = MathF.Ceiling(size * 1.25f);
        // The glow swings between 0 and 1 and repeats whenever time grows by 1: 0.5 at the start,
        // 1 at a quarter, 0 at three quarters. Size is the key and the last argument too, so
        // crystals of one size look alike.
        plan.Live($"ice crystal {size}", new(-half, -tall, half, 12), x, row, (brush, time) => WinterArt.Crystal(brush, size, Tone.Hex(0x8FCBE4), 0.5f + 0.5f * MathF.Sin(time * MathF.Tau), (int)size),
            frames: 6, delay: 4);
    }

    static void Stake(MapPlan plan, float x, float row, bool ma) =>
        plan.Live($"stake {ma}", new(-6, -34, 22, 5), x, row, (brush, time) => WinterArt.Stake(brush, ma ? Palette.Violet : Palette.Lacquer, time), frames: 6, delay: 2);

    /// <summary>The round lake is the skin of a drum: rings and studs lie in its ice.</summary>
    static void Drum(Brush brush, float x, float y, float radius)
    {
        // Flattens everything below to 0.68 of its height, so rings and studs can be reckoned as
        // true circles. A radius of 66 becomes about 45 high, inside the ice of 96 by 67.
        using var _ = brush.Turned(x, y, 0, 1, 0.68f);
        foreach (var (ring, width) in (ReadOnlySpan<(float, float)>)[(1, 3), (0.92f, 1), (0.5f, 1.4f), (0.2f, 1.6f)])
            brush.Stroke(Shape.Oval(0, 0, radius * ring, radius * ring), WinterArt.Snow.Fade(0.75f), width);
        // 24 studs at 15 degrees close the circle, midway between the two outer rings. The number
        // must stay even, or two of one colour would meet.
        for (var i = 0; i < 24; i++)
        {
            var stud = Shape.Polar(i * 15, radius * 0.96f);
            brush.Dot(stud.X, stud.Y, 2.2f, i % 2 == 0 ? Palette.Lacquer.Light(0.1f) : Palette.Violet);
        }

        // Has half the radius, so the shine ends at the middle ring.
        brush.Radial(0, 0, radius * 0.5f, radius * 0.5f, Palette.Azure.Light(0.6f).Fade(0.4f));
    }
}
