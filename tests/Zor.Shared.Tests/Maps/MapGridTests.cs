/*
 * Tests walking on a cell grid: which points can be stood on, how a move slides, and where a path
 * ends. Most grids are drawn as text by Grid, and a point such as (1.5, 0.5) is the middle of cell
 * (1, 0), with y growing northwards. One test puts a gate on a map and expects paths to avoid it.
 * The last test compares FindPath and Connected on random grids with a separate search, Distances,
 * which has to follow the same corner rule as the grid for the two to agree.
 */
using Xunit;

namespace Zor.Shared.Tests;

public class MapGridTests
{
    /// <summary>'#' is blocked; the first line is the northern row.</summary>
    static MapGrid Grid(params string[] rows) =>
        new(rows[0].Length, rows.Length, [.. rows.SelectMany(row => row.Select(c => c == '#'))]);

    /// <summary>
    /// The grid is 4 wide and a body keeps 0.3 from its border: 0.3 and 3.7 pass, 0.29 and 3.71 do
    /// not. NaN must come out as not walkable.
    /// </summary>
    [Theory]
    [InlineData(0.3f, 0.3f, true)]
    [InlineData(0.29f, 1f, false)]
    [InlineData(3.7f, 1f, true)]
    [InlineData(3.71f, 1f, false)]
    [InlineData(1.5f, 2.5f, false)] // the blocked cell is in the northern row
    [InlineData(1.5f, 0.5f, true)]
    [InlineData(float.NaN, 1f, false)]
    public void Ground_keeps_off_the_border_and_the_blocked_cells(float x, float y, bool walkable) =>
        Assert.Equal(walkable, Grid(".#..", "....", "....").IsWalkable(x, y));

    [Fact]
    public void A_diagonal_step_does_not_cut_a_corner()
    {
        // The blocked cell is (0, 0). Cells (1, 0) and (0, 1) are both free but touch only at its
        // corner, so the step between them is refused while the straight step north is allowed.
        var grid = Grid("..", "#.");
        Assert.False(grid.StepWalkable(1.4f, 0.6f, 0.6f, 1.4f));
        Assert.True(grid.StepWalkable(1.4f, 0.6f, 1.4f, 1.4f));
    }

    [Fact]
    public void A_move_slides_along_a_wall_and_stops_at_it()
    {
        // Column 3 is a wall from x = 3 to 4. The move asks to go through it, so x must stay below
        // 3 while y is still carried along.
        var grid = Grid("...#.", "...#.", "...#.", "...#.", "...#.");
        var (x, y) = grid.Resolve(2.5f, 1f, 4.5f, 3f);
        Assert.InRange(x, 2.5f, 2.999f);
        Assert.True(y > 3f, "the slide goes on by whole substeps");
        // Head-on there is nothing to slide along; the move has to end within 0.3 of the wall
        // instead of stopping where it began.
        Assert.InRange(grid.Resolve(1.5f, 1.5f, 4.5f, 1.5f).X, 2.7f, 2.999f);
        Assert.Equal((1f, 1f), grid.Resolve(3.5f, 1f, 1f, 1f)); // out of a wall any move is taken
    }

    [Fact]
    public void Paths_end_where_they_should()
    {
        var grid = Grid(
            ".......",
            ".#####.",
            ".#...#.",
            ".#...#.",
            ".#####.",
            ".......");
        // A clear line gives one waypoint, the target; the start is not part of the result.
        Assert.Equal([(6.5f, 0.5f)], grid.FindPath(0.5f, 0.5f, 6.5f, 0.5f, 4000));
        Assert.Equal([(3.5f, 2.5f)], grid.FindPath(1.5f, 1.5f, 3.5f, 2.5f, 4000)); // a blocked start walks straight
        // The last argument limits the search: with 0 and no clear line, nothing comes back.
        Assert.Empty(grid.FindPath(0.5f, 0.5f, 6.5f, 5.5f, 0));
        // The path ends on the exact point asked for, not on the middle of its cell.
        Assert.Equal((6.4f, 5.6f), grid.FindPath(0.5f, 0.5f, 6.4f, 5.6f, 4000)[^1]);
        // Into the closed room: as near as the ground allows.
        var outside = grid.FindPath(0.5f, 0.5f, 3.5f, 2.5f, 4000)[^1];
        // (3.5, 0.5) is 2 from the target, while the ground beyond the other walls is 3 away. A
        // path that is not empty therefore does not prove that the target was reached; Connected
        // tells that.
        Assert.Equal((3.5f, 0.5f), outside);

        Assert.False(grid.Connected(0.5f, 0.5f, 3.5f, 2.5f));
        Assert.Equal(1, grid.RegionOf(1.5f, 1.5f)); // blocked, beside the outer ground
        // With no free ground the region is 0, so 0 means none.
        Assert.Equal(0, Grid("######", "######").RegionOf(1, 1));
    }

    [Fact]
    public void A_path_leads_through_a_gate_only_when_there_is_no_way_round()
    {
        // The start at x = 3.4 is 1.1 from the gate's centre, just outside its radius of 1, and
        // the straight line to 8.5 would run through it.
        var gate = new MapGate("g", "G", 4.5, 2.5, 1, "b", 1);
        var map = new MapDefinition("a", "A", PkRule.Duel, 1, 1, 1, 1, [gate]);
        map.AttachGrid(Grid(".........", ".........", ".........", ".........", "........."));
        var round = map.FindPath(3.4f, 2.5f, 8.5f, 2.5f, 4000);
        Assert.Equal((8.5f, 2.5f), round[^1]);
        // The start is put in front because the path leaves it out; zipping then pairs each
        // waypoint with the one before it, so the first leg is checked too.
        Assert.DoesNotContain(round.Prepend((3.4f, 2.5f)).Zip(round), way => gate.IsCrossedBy(way.First.Item1, way.First.Item2, way.Second.X, way.Second.Y));
        Assert.Single(map.FindPath(3.4f, 2.5f, 4.5f, 2.5f, 4000)); // into the gate itself

        // The new grid has a single gap, cell (4, 2), and the gate lies on it.
        map.AttachGrid(Grid("....#....", "....#....", ".........", "....#....", "....#...."));
        Assert.Equal((8.5f, 2.5f), map.FindPath(3.4f, 2.5f, 8.5f, 2.5f, 4000)[^1]);
    }

    /// <summary>A plain breadth-first search knows what can be reached; no path may cross a wall to get there.</summary>
    [Fact]
    public void On_random_maps_a_path_is_found_exactly_when_there_is_one()
    {
        // The fixed seed gives the same grids in each run, so a failure can be repeated.
        var random = new Random(7);
        for (var round = 0; round < 300; round++)
        {
            int width = random.Next(2, 40), height = random.Next(2, 40);
            var density = random.NextDouble() * 0.5;
            var blocked = new bool[width * height];
            for (var i = 0; i < blocked.Length; i++) blocked[i] = random.NextDouble() < density;
            var grid = new MapGrid(width, height, blocked);
            var (from, to) = (FreeCell(grid, random), FreeCell(grid, random));
            if (from is not { } a || to is not { } b) continue;

            // No limit on the search, so a missing path can only mean that there is no way.
            var path = grid.FindPath(a.X + 0.5f, a.Y + 0.5f, b.X + 0.5f, b.Y + 0.5f, int.MaxValue);
            var reachable = Distances(grid, a)[b.X + b.Y * width] >= 0;
            Assert.Equal(reachable, grid.Connected(a.X + 0.5f, a.Y + 0.5f, b.X + 0.5f, b.Y + 0.5f));
            Assert.Equal(reachable, path.Count > 0 && path[^1] == (b.X + 0.5f, b.Y + 0.5f));
            (var x, var y) = (a.X + 0.5f, a.Y + 0.5f);
            foreach (var (nextX, nextY) in path)
            {
                // Partial paths towards an unreachable target are walked here as well.
                Assert.True(grid.LineWalkable(x, y, nextX, nextY));
                (x, y) = (nextX, nextY);
            }
        }
    }

    static (int X, int Y)? FreeCell(MapGrid grid, Random random)
    {
        for (var tries = 0; tries < 50; tries++)
        {
            var (x, y) = (random.Next(grid.Width), random.Next(grid.Height));
            if (grid.CellFree(x, y)) return (x, y);
        }

        // A crowded grid may still have a free cell that 50 draws missed; the caller just skips
        // the round.
        return null;
    }

    static int[] Distances(MapGrid grid, (int X, int Y) from)
    {
        var distances = new int[grid.Width * grid.Height];
        // -1 marks a cell not reached; the start gets 0, so reached is tested as >= 0.
        Array.Fill(distances, -1);
        distances[from.X + from.Y * grid.Width] = 0;
        var queue = new Queue<(int X, int Y)>([from]);
        while (queue.TryDequeue(out var cell))
            for (var dx = -1; dx <= 1; dx++)
                for (var dy = -1; dy <= 1; dy++)
                {
                    var (x, y) = (cell.X + dx, cell.Y + dy);
                    // CellFree(x, y) has to come first: it turns down cells outside the grid
                    // before they are used as an index. The two side cells forbid cutting corners,
                    // and the cell itself (dx = dy = 0) drops out because it already has a
                    // distance.
                    if (!grid.CellFree(x, y) || !grid.CellFree(x, cell.Y) || !grid.CellFree(cell.X, y)
                        || distances[x + y * grid.Width] >= 0)
                        continue;
                    distances[x + y * grid.Width] = distances[cell.X + cell.Y * grid.Width] + 1;
                    queue.Enqueue((x, y));
                }

        return distances;
    }
}
