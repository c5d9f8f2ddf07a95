/*
 * Times MapGrid.FindPath from one corner region of a generated map to the opposite one, and a
 * simple search over the same grid. The ratio of the two medians says more than the milliseconds,
 * since a slower machine slows both. Map builds the grid once, and both searches only ask it for
 * ways and free cells.
 */
using Zor.Shared;

namespace Zor.Bench;

/// <summary>A path across a 96 × 72 map of walls and groves, beside a plain breadth-first search over it.</summary>
static class PathBench
{
    const int Width = 96, Height = 72, Budget = 40000;

    public static void Run()
    {
        var grid = Map();
        var (path, bytes) = Measure.Median(() => grid.FindPath(1.5f, 1.5f, Width - 1.5f, Height - 1.5f, Budget));
        var (plain, _) = Measure.Median(() => BreadthFirst(grid));
        // Median throws the results away, so one more search supplies the number of waypoints.
        var waypoints = grid.FindPath(1.5f, 1.5f, Width - 1.5f, Height - 1.5f, Budget).Count;
        Console.WriteLine(
            $"path: {path:0.000} ms across {Width} × {Height} ({waypoints} waypoints, {bytes} bytes), "
            + $"{path / plain:0.00} × a breadth-first search ({plain:0.000} ms)");
    }

    /// <summary>Long walls with one gap each, and single trees between them.</summary>
    static MapGrid Map()
    {
        // The fixed seed gives the same trees in each run, which keeps results comparable.
        var random = new Random(1);
        var blocked = new bool[Width * Height];
        for (var i = 0; i < blocked.Length; i++) blocked[i] = random.Next(12) == 0;
        // Walls fill columns 16, 32, 48, 64 and 80. Even ones leave rows 0 to 4 open and odd ones
        // rows 68 to 71, so a path has to swing from edge to edge. Whole columns are overwritten,
        // which also clears trees out of the gaps.
        for (int x = 16, wall = 0; x < Width - 8; x += 16, wall++)
            for (var y = 0; y < Height; y++) blocked[x + y * Width] = wall % 2 == 0 ? y > 4 : y < Height - 4;
        blocked[1 + (Height - 2) * Width] = blocked[Width - 2 + Width] = false;
        return new MapGrid(Width, Height, blocked);
    }

    static int BreadthFirst(MapGrid grid)
    {
        // Zero means not yet visited, so the start counts as 1 and the result is the number of
        // steps plus one, or 0 without a way.
        var distances = new int[Width * Height];
        var queue = new Queue<int>();
        queue.Enqueue(1 + Width);
        distances[1 + Width] = 1;
        var goal = Width - 2 + (Height - 2) * Width;
        while (queue.TryDequeue(out var cell) && cell != goal)
        {
            int cx = cell % Width, cy = cell / Width;
            for (var dx = -1; dx <= 1; dx++)
                for (var dy = -1; dy <= 1; dy++)
                {
                    // A diagonal step needs both cells beside it free, so no corner is cut.
                    if (!grid.CellFree(cx + dx, cy + dy) || !grid.CellFree(cx + dx, cy) || !grid.CellFree(cx, cy + dy))
                        continue;
                    var next = cell + dx + dy * Width;
                    if (distances[next] != 0) continue;
                    distances[next] = distances[cell] + 1;
                    queue.Enqueue(next);
                }
        }

        return distances[goal];
    }
}
