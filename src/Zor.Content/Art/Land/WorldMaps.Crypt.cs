/*
 * Lays out two underground maps and draws the rock and walls that enclose their rooms. Palace and
 * Tombs first pave plazas, roads and yards, then add floor drawings, then call Walls, and set out
 * most of their props after it. Walls has no list of rooms: it asks the ground, through IsOpen,
 * what is paved or water and treats the rest as rock. Hence all paving has to be done before Walls
 * is called, or the new floor stays blocked. Its drawing goes in three layers, Rubble, Faces and
 * Copings, which share IsOpen and IsSeen to agree on where a wall is.
 */
using SkiaSharp;

namespace Zor.Content;

/// <summary>The old palace under the gorge, and the walls that it shares with every other place below the ground.</summary>
static partial class WorldMaps
{
    /// <summary>Upstairs: a court with the king's stone army between chapels, and the stairs that lead down to him.</summary>
    static void Palace(MapPlan plan)
    {
        var ground = plan.Ground;
        SKColor cold = Tone.Hex(0x7FE8C4), stone = plan.Theme.Stone[2];
        ground.Plaza(9.5f, 23.5f, 8, 6);
        ground.Road(5, 0, 23.5f, 60, 23.5f);
        // A yard is given by its left top corner and its size, a plaza by its middle. Here 17 plus
        // half of 13 is 23.5, which puts the court's middle on the road.
        ground.Yard(22, 17, 17, 13);
        ground.Yard(13, 5, 15, 9);
        ground.Yard(12, 33, 15, 11);
        ground.Plaza(48, 11, 9, 5.6f);
        ground.Plaza(47, 37, 9, 6);
        ground.Yard(43, 18, 18, 12);
        ground.Road(4, 25, 12, 25, 19);
        ground.Road(4, 24, 28, 24, 35);
        ground.Road(4, 48, 12, 48, 20);
        ground.Road(4, 47, 28, 47, 35);
        // Water counts as open in IsOpen, so the pond does not turn into a block of rock inside
        // its room.
        ground.Pond(48, 11, 3.8f, 2);

        plan.Overlay(brush => PropArt.Medallion(brush, 9.5f * 16, 23.5f * 16, 46, stone, Palette.Jade, PropArt.Emblem.Star));
        // The runner's top is 22.2 and its height 2.6, so its middle lies on row 23.5 like the
        // road's.
        plan.Overlay(brush => Runner(brush, 22 * 16, 22.2f * 16, 28.6f * 16, 2.6f * 16, Tone.Hex(0x7A3238)));
        Walls(plan);
        plan.Overlay(brush =>
        {
            using var _ = brush.Turned(54 * 16, 20.6f * 16);
            CryptArt.Stairs(brush, 10 * 16, 6 * 16, plan.Theme.Stone, cold);
        });
        // These blocks close the stairs along their north and south sides and in one far corner.
        // The way in from the west, rows 21 to 26, stays free.
        plan.Block(54, 20, 10, 1);
        plan.Block(54, 27, 10, 1);
        plan.Block(60, 21, 4, 1);
        plan.Prop("king's guard", 72, 104, 53.4f, 20, brush => CryptArt.Soldier(brush, stone, 0, 1.7f), solid: 2);
        plan.Prop("deserted post", 104, 40, 53.4f, 28, brush => CryptArt.Deserted(brush, stone, 1.7f), solid: 2);
        // The army stands in rank and file on either side of the red runner.
        for (var i = 0; i < 12; i++)
            plan.Prop($"stone soldier {i % 3}", 44, 62, 24 + i % 6 * 2.6f, i < 6 ? 19 : 29, brush => CryptArt.Soldier(brush, stone, i % 3), depth: 2, solid: 1);

        foreach (var (x, row) in (ReadOnlySpan<(float, int)>)[(14, 8), (21, 8), (26, 8), (13, 43), (25, 43), (44, 20), (50, 20), (44, 27), (42, 35), (52, 35)])
            plan.Prop("pillar crypt", 32, 60, x, row, brush => PropArt.Ruin(brush, 4, plan.Theme.Stone[3]), solid: 1);
        foreach (var (x, row) in (ReadOnlySpan<(float, float)>)[(5, 20), (14, 20), (5, 27), (14, 27), (17, 7), (24, 7), (15, 42), (23, 42), (43, 9), (53, 9), (42, 40), (52, 40), (46, 19), (46, 29)])
            Braziers(plan, x, row, Palette.Flame, true);
        // Whole-number division breaks the graves into two rows of four: index 6 lands at column
        // 19.8, row 40.
        for (var i = 0; i < 8; i++) Grave(plan, 14.6f + i % 4 * 2.6f, 37 + i / 4 * 3, i % 3, plan.Theme.Stone[3]);
        Mist(plan, 12, Tone.Hex(0x8FB8A8));
        Air(plan, 14, dark: true, Palette.Amber);
    }

    /// <summary>Downstairs: galleries of coffins run in a ring about the round hall before the tomb.</summary>
    static void Tombs(MapPlan plan)
    {
        var ground = plan.Ground;
        SKColor cold = Tone.Hex(0x7FF0C8), stone = plan.Theme.Stone[2];
        ground.Plaza(8, 23.5f, 6.4f, 5);
        ground.Road(4, 0, 23.5f, 45, 23.5f);
        ground.Plaza(18, 11, 9, 6);
        ground.Plaza(18, 36, 9, 6);
        ground.Plaza(32, 23.5f, 7, 6);
        // The two galleries leave the entrance hall north and south of the straight road and come
        // back together at column 48, which closes the ring.
        ground.Road(3.6f, 9, 21, 16, 11, 30, 10, 42, 16, 48, 21);
        ground.Road(3.6f, 9, 26, 16, 36, 30, 38, 42, 32, 48, 27);
        ground.Plaza(52.4f, 26.5f, 10.4f, 10);
        ground.Yard(44, 17, 17, 6);

        plan.Overlay(brush => PropArt.Medallion(brush, 52.3f * 16, 27 * 16, 88, stone, cold.Shade(0.2f), PropArt.Emblem.Moon));
        plan.Overlay(brush =>
        {
            // Grooves lead through all galleries to the hall, and what runs in them glows.
            foreach (var xy in (ReadOnlySpan<float[]>)[[9, 23.5f, 9, 21, 16, 11, 30, 10, 42, 16, 48.8f, 24], [9, 23.5f, 9, 26, 16, 36, 30, 38, 42, 32, 48.6f, 29], [9, 23.5f, 30, 23.5f, 40, 23.8f, 48, 26.4f]])
            {
                // The points are in tiles and largely repeat those of the roads above, so a
                // gallery that moves must take its groove along.
                var groove = Shape.Line([.. xy.Select(tile => tile * 16)]);
                // The order matters: a dark channel, then a soft glow over it, then the thin
                // bright stream on top.
                brush.Stroke(groove, plan.Theme.Stone[0].Shade(0.5f), 5);
                brush.Soft(groove, cold.Fade(0.5f), 3, 4);
                brush.Stroke(groove, cold, 1.4f);
            }
        });
        Walls(plan);
        // The origin is set to the middle of the 232 wide picture, 7 pixels above its bottom, and
        // the tomb is drawn at 0.87 of its size from there.
        plan.Stand(plan.Scenery.Building("king's tomb", 232, 200, brush =>
        {
            using var _ = brush.Turned(116, 193, 0, 0.87f);
            CryptArt.Tomb(brush, stone, cold);
        }), 52.5f, 20, 4);
        // Both guards stand 8.1 columns from the tomb's column, 52.5.
        foreach (var x in (ReadOnlySpan<float>)[44.4f, 60.6f])
            plan.Prop("tomb guard", 72, 104, x, 22, brush => CryptArt.Soldier(brush, stone, 1, 1.7f), solid: 2);

        // The third number is reduced to one of three coffins, so 1 and 4 look alike. Name and
        // drawing use the same remainder and have to stay in step.
        foreach (var (x, row, i) in (ReadOnlySpan<(float, int, int)>)[(13, 9, 0), (18, 8, 1), (23, 9, 2), (13, 13, 4), (23, 13, 3), (13, 34, 2), (18, 33, 3), (23, 34, 1), (13, 39, 3), (23, 39, 5), (29, 20, 1), (35, 20, 3), (29, 28, 2), (35, 28, 4)])
            plan.Prop($"coffin {i % 3}", 68, 54, x, row, brush => CryptArt.Coffin(brush, plan.Theme.Stone[3], cold, i % 3), solid: 3);
        foreach (var (x, row) in (ReadOnlySpan<(float, float)>)[(6, 20), (6, 27), (18, 15), (18, 40), (32, 19), (32, 29), (44, 25), (62, 25), (46, 33), (59, 33), (48, 22), (57, 22)])
            Braziers(plan, x, row, cold, true);
        Mist(plan, 18, Tone.Hex(0x8FC8B0));
        Air(plan, 18, dark: true, Palette.Jade.Light(0.4f));
    }

    /// <summary>A long carpet, worn through in places.</summary>
    static void Runner(Brush brush, float left, float top, float width, float height, SKColor cloth)
    {
        brush.Form(Shape.Box(left, top, width, height, 1), cloth, 0.3f, 0.4f);
        foreach (var y in (ReadOnlySpan<float>)[top + 4, top + height - 4])
            brush.Stroke(new(left + 2, y), new(left + width - 2, y), Palette.Gold.Shade(0.3f).Fade(0.8f), 1.2f);
        // Gold lozenges lie every 40 pixels, the first at 20. The palace's runner is 457.6 long
        // and gets eleven, the last at 420.
        for (var x = left + 20; x < left + width; x += 40)
            brush.Flat(Shape.Polygon(x - 8, top + height / 2, x, top + 9, x + 8, top + height / 2, x, top + height - 9), Palette.Gold.Shade(0.35f).Fade(0.6f));
        // One worn patch for each 14 pixels or part of them, placed by noise from its index, so no
        // dice are used up.
        for (var i = 0; i < width / 14; i++)
            brush.Soft(Shape.Lump(left + Noise.Cell(i, 1, 4) * width, top + Noise.Cell(i, 2, 4) * height, 4 + 9 * Noise.Cell(i, 3, 4), 2.4f, 0.3f, i), Tone.Hex(0x3A3F42).Fade(0.5f), 1);
    }

    /// <summary>
    /// Everything that is not paved becomes solid rock that fades into darkness. Walls stand around the rooms: one sees their faces toward
    /// the south, and the tops of the others.
    /// </summary>
    static void Walls(MapPlan plan)
    {
        // Blocking is done here, cell by cell, while the drawing below asks IsOpen again. The two
        // agree as long as the ground does not change in between.
        for (var row = 0; row < plan.Height; row++)
            for (var column = 0; column < plan.Width; column++)
                if (!IsOpen(plan, column, row)) plan.Block(column, row, 1, 1);
        plan.Overlay(brush =>
        {
            // Rubble fills the whole rock with dark colour and therefore has to come first; the
            // walls would vanish under it.
            Rubble(plan, brush);
            Faces(plan, brush);
            Copings(plan, brush);
        });
    }

    /// <summary>Whether a cell belongs to a room. Beyond the map everything goes on as at its edge.</summary>
    static bool IsOpen(MapPlan plan, int column, int row)
    {
        // The middle of the cell is tested. Column -1 is read as column 0, so a road that runs off
        // the map stays open there and gets no wall across its end.
        float x = Math.Clamp(column, 0, plan.Width - 1) + 0.5f, y = Math.Clamp(row, 0, plan.Height - 1) + 0.5f;
        return plan.Ground.IsPaved(x, y) || plan.Ground.IsWater(x, y);
    }

    /// <summary>A wall's face covers the cell above the room and the next.</summary>
    static bool IsSeen(MapPlan plan, int column, int row) => IsOpen(plan, column, row) || IsOpen(plan, column, row + 1) || IsOpen(plan, column, row + 2);

    /// <summary>Rock that the light of the rooms still reaches lies in boulders; behind it is nothing but dark.</summary>
    static void Rubble(MapPlan plan, Brush brush)
    {
        SKColor dark = Tone.Mix(plan.Theme.Shadow, plan.Theme.Stone[0].Shade(0.9f), 0.5f), rock = plan.Theme.Stone[0].Shade(0.3f);
        using var solid = new SKPathBuilder();
        // Each square is half a pixel larger on every side, so that neighbours overlap and no
        // hairlines of floor show between them.
        for (var row = 0; row < plan.Height; row++)
            for (var column = 0; column < plan.Width; column++)
                if (!IsOpen(plan, column, row)) solid.AddRect(new SKRect(column * 16 - 0.5f, row * 16 - 0.5f, column * 16 + 16.5f, row * 16 + 16.5f));
        // Boulders can be larger than their cell; this clip keeps them from spilling over the
        // floor of a room.
        using var _ = brush.Inside(solid.Detach());
        brush.Canvas.DrawColor(dark);
        for (var row = 0; row < plan.Height; row++)
            for (var column = 0; column < plan.Width; column++)
            {
                // Seen cells are skipped because floor or wall faces take them up, and cells with
                // no seen cell within four stay plain dark.
                if (IsSeen(plan, column, row) || Away(column, row) is not (> 0 and var away)) continue;
                // The distance of 1 to 4 becomes 0 to 1. The boulder is shifted within its cell
                // and varied in size, so that the grid does not show.
                float far = (away - 1) / 3f, x = column * 16 + 16 * Noise.Cell(column, row, 3), y = row * 16 + 16 * Noise.Cell(column, row, 4), r = 8 + 7 * Noise.Cell(column, row, 5);
                // The share of dark grows from 0.1 at distance 1 to 0.95 at distance 4, where the
                // boulder nearly melts into the background.
                var color = Tone.Mix(rock.Light(0.12f * Noise.Cell(column, row, 6)), dark, 0.1f + far * 0.85f);
                var boulder = Boulder(x, y, r, column * 7 + row);
                brush.Stroke(boulder, color.Ink(), 1);
                brush.Wash(boulder, color.Light(0.2f * (1 - far)), color.Shade(0.4f));
            }

        // How many cells away the nearest room is, or 0 when none is near.
        int Away(int column, int row)
        {
            // Searches square rings from the inside outwards, so the first hit is the nearest and
            // a diagonal neighbour counts as 1. It looks for seen cells, which include the two
            // above a room and not just its floor.
            for (var reach = 1; reach <= 4; reach++)
                for (var i = -reach; i <= reach; i++)
                    if (IsSeen(plan, column + i, row - reach) || IsSeen(plan, column + i, row + reach) || IsSeen(plan, column - reach, row + i) || IsSeen(plan, column + reach, row + i))
                        return reach;
            return 0;
        }
    }

    /// <summary>Broken rock has corners.</summary>
    static SKPath Boulder(float x, float y, float radius, int seed)
    {
        // Seven corners with two numbers each.
        Span<float> outline = stackalloc float[14];
        for (var i = 0; i < 7; i++)
        {
            // Seven steps of 51.4 degrees make one turn. The shift of up to 30 is smaller than a
            // step, which keeps the corners in order and the outline from crossing itself.
            var corner = Shape.Polar(i * 51.4f + 30 * Noise.Cell(i, 1, seed), radius * (0.8f + 0.4f * Noise.Cell(i, 2, seed)));
            (outline[i * 2], outline[i * 2 + 1]) = (x + corner.X * 1.2f, y + corner.Y * 0.85f);
        }

        return Shape.Polygon(outline);
    }

    /// <summary>
    /// Draws the shadows that rock casts on the floor beside it, and a brick face on each rock cell
    /// that has a room directly south of it.
    /// </summary>
    static void Faces(MapPlan plan, Brush brush)
    {
        var stone = plan.Theme.Stone;
        for (var row = 0; row < plan.Height; row++)
            for (var column = 0; column < plan.Width; column++)
            {
                if (IsOpen(plan, column, row)) continue;
                float x = column * 16, y = row * 16;
                // The rock throws a soft shadow into the rooms beside and above it.
                foreach (var (across, down) in (ReadOnlySpan<(int, int)>)[(-1, 0), (1, 0), (0, -1)])
                    if (IsOpen(plan, column + across, row + down))
                        using (brush.Inside(Shape.Box(x + across * 16, y + down * 16, 16, 16)))
                            brush.Soft(Shape.Box(x - 2, y - 2, 20, 20), Palette.Ink.Fade(0.55f), 3);
                // Only rock with floor right below it carries a face. The clip after this runs
                // from 22 pixels above the cell to 8 below it, so a face also covers most of the
                // cell above and dips into the room.
                if (!IsOpen(plan, column, row + 1) || row == plan.Height - 1) continue;
                // Bricks go on from tile to tile and are cut where the wall ends.
                using var _ = brush.Inside(Shape.Box(x, y - 22, 16, 46));
                // Odd courses are shifted 3 pixels to the left, and the third brick fills the gap
                // this leaves on the right. It shares its noise key with the first brick of the
                // next column, so a brick cut by the tile's edge goes on there in the same shade.
                for (var brick = 0; brick < 4; brick++)
                    for (var half = 0; half < 3; half++)
                        brush.Form(Shape.Box(x + half * 8 - brick % 2 * 3, y - 15 + brick * 7.4f, 7.8f, 7.1f, 0.8f),
                            stone[1].Shade(0.1f * brick + 0.16f * Noise.Cell(column * 2 + half, row * 4 + brick, 6)), 0.8f, 0.35f);
                brush.Form(Shape.Box(x - 0.5f, y - 22, 17, 8, 0.8f), stone[3].Shade(0.1f * Noise.Cell(column, row, 7)), 0.8f, 0.4f);
                // The shadow lies at the foot of the bricks, mostly on the floor of the room
                // below.
                brush.Soft(Shape.Box(x - 4, y + 15, 24, 7), Palette.Ink.Fade(0.6f), 2.5f);
            }
    }

    /// <summary>The tops of the walls that one sees from behind or from the side.</summary>
    static void Copings(MapPlan plan, Brush brush)
    {
        const float Thick = 8;
        var stone = plan.Theme.Stone;
        for (var row = 0; row < plan.Height; row++)
            for (var column = 0; column < plan.Width; column++)
            {
                // Floor and the cells behind a wall's face are left out, so a coping lies on the
                // first rock beyond them.
                if (IsSeen(plan, column, row)) continue;
                float x = column * 16, y = row * 16;
                foreach (var side in (ReadOnlySpan<int>)[-1, 1])
                {
                    var edge = side < 0 ? x : x + 16 - Thick;
                    // A seen cell beside this one gives a coping along that whole side, made of
                    // two stones. Otherwise a seen cell at a corner gives one stone, unless the
                    // cell straight above or below is seen too. The lower corner stone sits 2
                    // pixels deeper, from 10 to 18 below the cell's top, and so lines up with the
                    // cap that Faces puts on the wall next to it, 22 pixels above a cell two rows
                    // down.
                    if (IsSeen(plan, column + side, row))
                        for (var half = 0; half < 2; half++) Block(edge, y + half * 8, Thick, 8.2f, half);
                    else if (IsSeen(plan, column + side, row - 1) && !IsSeen(plan, column, row - 1)) Block(edge, y, Thick, Thick, 2);
                    else if (IsSeen(plan, column + side, row + 1) && !IsSeen(plan, column, row + 1)) Block(edge, y + 16 - Thick + 2, Thick, Thick, 3);
                }

                // There is no such strip for the south side, because there the cap of a wall's
                // face already reaches 6 pixels into this cell.
                if (IsSeen(plan, column, row - 1))
                    for (var half = 0; half < 2; half++) Block(x + half * 8, y, 8.2f, Thick, 4 + half);

                // This one draws a stone and, unlike the plan's Block, closes no cell. The last
                // number, 0 to 5, only varies the shade; the factor 8 keeps the keys of
                // neighbouring columns apart.
                void Block(float left, float top, float width, float height, int which) =>
                    brush.Form(Shape.Box(left, top, width, height, 0.8f), stone[3].Shade(0.12f + 0.16f * Noise.Cell(column * 8 + which, row, 7)), 0.9f, 0.45f);
            }
    }
}
