namespace Zor.Shared;

/// <summary>
/// Where one may stand on a map, where one may walk, and how to get somewhere. Points are world units (one unit
/// is one cell, x east, y north); row 0 of the blocked flags is the northern row, as in the layout file.
/// </summary>
public sealed class MapGrid
{
    /// <summary>Keeps a walker off the map's border.</summary>
    public const float EdgeMargin = 0.3f;

    /// <summary>The largest substep of a sliding move.</summary>
    public const float Step = 0.25f;

    const double LineStep = 0.2;
    const float DiagonalCost = 1.41421f;
    const int Stride = 6;
    const int RegionReach = 2;

    /// <summary>Any way round is cheaper.</summary>
    const float GateCost = 1000;

    readonly bool[] _blocked;
    int[]? _regions;

    public MapGrid(int width, int height, bool[] blocked)
    {
        if (width <= 0 || height <= 0) throw new ArgumentException("cỡ bản đồ phải dương");
        if (blocked is null || blocked.Length != width * height) throw new ArgumentException("lưới ô cấm sai cỡ");
        Width = width;
        Height = height;
        _blocked = blocked;
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>A layout without cells is as broken as one that cannot be read, and fails in the same way.</summary>
    public static MapGrid From(MapLayout layout)
    {
        if (layout.Width <= 0 || layout.Height <= 0) throw new InvalidDataException("cỡ bản đồ phải dương");
        var blocked = new bool[layout.Width * layout.Height];
        for (int row = 0, i = 0; row < layout.Height; row++)
            for (var column = 0; column < layout.Width; column++, i++) blocked[i] = layout.IsBlocked(column, row);
        return new MapGrid(layout.Width, layout.Height, blocked);
    }

    public bool IsWalkable(float x, float y) =>
        x >= EdgeMargin && y >= EdgeMargin && x <= Width - EdgeMargin && y <= Height - EdgeMargin
        && !_blocked[(Height - 1 - (int)y) * Width + (int)x];

    public bool CellFree(int cx, int cy) =>
        (uint)cx < (uint)Width && (uint)cy < (uint)Height && !_blocked[(Height - 1 - cy) * Width + cx];

    /// <summary>A short step; one into a cell diagonally across must not cut a corner.</summary>
    public bool StepWalkable(float x0, float y0, float x1, float y1)
    {
        if (!IsWalkable(x1, y1)) return false;
        return (int)x0 == (int)x1 || (int)y0 == (int)y1 || (IsWalkable(x1, y0) && IsWalkable(x0, y1));
    }

    /// <summary>Whether a short step would slip between two walls that touch at a corner.</summary>
    public bool IsClosedBetween(float x0, float y0, float x1, float y1) =>
        (int)x0 != (int)x1 && (int)y0 != (int)y1 && IsWalkable(x0, y0) && !IsWalkable(x1, y0) && !IsWalkable(x0, y1);

    /// <summary>Where a straight move really ends: it slides along walls and stops in corners.</summary>
    public (float X, float Y) Resolve(float fromX, float fromY, float toX, float toY)
    {
        if (!IsWalkable(fromX, fromY)) return (toX, toY);
        float dx = toX - fromX, dy = toY - fromY;
        var length = MathF.Sqrt(dx * dx + dy * dy);
        if (!(length > 0)) return (fromX, fromY);

        var count = Math.Max(1, (int)MathF.Ceiling(length / Step));
        dx /= count;
        dy /= count;
        // A move with a real component on an axis slides along it by a whole substep.
        float step = length / count, threshold = step * 0.25f;
        var slideX = MathF.Abs(dx) >= threshold ? step * MathF.Sign(dx) : dx;
        var slideY = MathF.Abs(dy) >= threshold ? step * MathF.Sign(dy) : dy;

        float x = fromX, y = fromY;
        for (var i = 0; i < count; i++)
        {
            if (StepWalkable(x, y, x + dx, y + dy)) (x, y) = (x + dx, y + dy);
            else if (dx != 0 && IsWalkable(x + slideX, y)) x += slideX;
            else if (dy != 0 && IsWalkable(x, y + slideY)) y += slideY;
            else if (dx != 0 && IsWalkable(x + dx, y)) x += dx;
            else if (dy != 0 && IsWalkable(x, y + dy)) y += dy;
            else break;
        }

        return (x, y);
    }

    /// <summary>Whether the straight line can be walked. A blocked start alone does not make it fail.</summary>
    public bool LineWalkable(float ax, float ay, float bx, float by)
    {
        float dx = bx - ax, dy = by - ay;
        var count = Math.Max(1, (int)Math.Ceiling(Math.Sqrt((double)dx * dx + (double)dy * dy) / LineStep));
        // Most long lines fail, and a wide stride shows it soonest.
        for (var i = Stride; i < count; i += Stride)
            if (!IsWalkable(ax + dx * i / count, ay + dy * i / count)) return false;

        float px = ax, py = ay;
        var onGround = IsWalkable(px, py);
        for (var i = 1; i <= count; i++)
        {
            float x = ax + dx * i / count, y = ay + dy * i / count;
            if (onGround ? !StepWalkable(px, py, x, y) : !IsWalkable(x, y)) return false;
            (px, py, onGround) = (x, y, true);
        }

        return true;
    }

    /// <summary>
    /// The waypoints to the target, without the start. When the target cannot be reached within
    /// <paramref name="maxExpanded"/> cells the path leads to the nearest cell found, and may be empty.
    /// </summary>
    /// <param name="avoided">Gates that the path leads through only when there is no way round.</param>
    public List<(float X, float Y)> FindPath(
        float fromX, float fromY, float toX, float toY, int maxExpanded, ReadOnlySpan<MapGate> avoided = default)
    {
        var targetWalkable = IsWalkable(toX, toY);
        if (targetWalkable && LineOpen(fromX, fromY, toX, toY, avoided)) return Straight(new(1), fromX, fromY, toX, toY);
        int start = CellAt(fromX, fromY), goal = CellAt(toX, toY);
        if (!CellFree(start % Width, start / Width)) return Straight(new(1), fromX, fromY, toX, toY);

        var search = PathSearch.Begin(Width * Height);
        var best = Search(search, (fromX, fromY), (toX, toY), maxExpanded, avoided);

        var points = search.Points;
        points.Clear();
        for (var cell = best; cell != start; cell = search.ParentOf(cell))
            points.Add(Centre(cell));
        points.Reverse();
        if (best == goal && targetWalkable)
        {
            if (points.Count > 0) points[^1] = (toX, toY);
            else points.Add((toX, toY));
        }

        return PullString(points, fromX, fromY, avoided);
    }

    /// <summary>A* over the cells; answers the goal, or the cell taken that lies nearest to it.</summary>
    int Search(
        PathSearch search, (float X, float Y) from, (float X, float Y) to, int maxExpanded, ReadOnlySpan<MapGate> avoided)
    {
        int start = CellAt(from.X, from.Y), goal = CellAt(to.X, to.Y), goalX = goal % Width, goalY = goal / Width;
        var best = start;
        var bestDistance = Heuristic(start % Width, start / Width, goalX, goalY);
        search.Open(start, -1, 0, bestDistance);

        for (var taken = 0; taken < maxExpanded && search.TryTake(out var cell); taken++)
        {
            int cx = cell % Width, cy = cell / Width;
            var distance = Heuristic(cx, cy, goalX, goalY);
            if (distance < bestDistance) (best, bestDistance) = (cell, distance);
            if (cell == goal) return goal;

            var cost = search.CostOf(cell);
            var at = cell == start ? from : Centre(cell);
            for (var dx = -1; dx <= 1; dx++)
                for (var dy = -1; dy <= 1; dy++)
                {
                    if ((dx == 0 && dy == 0) || !CanStep(cx, cy, dx, dy)) continue;
                    var next = cell + dx + dy * Width;
                    var nextCost = cost + (dx != 0 && dy != 0 ? DiagonalCost : 1);
                    if (avoided.Length > 0 && Crosses(avoided, at, next == goal ? to : Centre(next))) nextCost += GateCost;
                    if (nextCost < search.CostOf(next))
                        search.Open(next, cell, nextCost, nextCost + Heuristic(cx + dx, cy + dy, goalX, goalY));
                }
        }

        return best;
    }

    /// <summary>Whether one may go from a free cell to a neighbour: no cutting of corners.</summary>
    bool CanStep(int cx, int cy, int dx, int dy) =>
        CellFree(cx + dx, cy + dy)
        && (dx == 0 || dy == 0 || (CellFree(cx + dx, cy) && CellFree(cx, cy + dy)));

    bool LineOpen(float ax, float ay, float bx, float by, ReadOnlySpan<MapGate> avoided) =>
        LineWalkable(ax, ay, bx, by) && !Crosses(avoided, (ax, ay), (bx, by));

    static bool Crosses(ReadOnlySpan<MapGate> gates, (float X, float Y) from, (float X, float Y) to)
    {
        foreach (var gate in gates)
            if (gate.IsCrossedBy(from.X, from.Y, to.X, to.Y)) return true;
        return false;
    }

    /// <summary>Keeps of the cell path only the points where it has to turn.</summary>
    List<(float X, float Y)> PullString(List<(float X, float Y)> points, float x, float y, ReadOnlySpan<MapGate> avoided)
    {
        var kept = 0;
        for (var i = 0; i < points.Count;)
        {
            var j = points.Count - 1;
            while (j > i && !LineOpen(x, y, points[j].X, points[j].Y, avoided)) j--;
            (x, y) = points[j];
            points[kept++] = (x, y); // kept never passes i, so no point is overwritten before it is read
            i = j + 1;
        }

        return points.GetRange(0, kept);
    }

    /// <summary>
    /// The label of the connected area that holds the point's cell, or a free cell within two of it; 0 when none.
    /// </summary>
    public int RegionOf(float x, float y)
    {
        _regions ??= LabelRegions();
        int cx = Clamp((int)x, Width), cy = Clamp((int)y, Height);
        for (var ring = 0; ring <= RegionReach; ring++)
            for (var dy = -ring; dy <= ring; dy++)
                for (var dx = -ring; dx <= ring; dx++)
                    if (Math.Max(Math.Abs(dx), Math.Abs(dy)) == ring && CellFree(cx + dx, cy + dy))
                        return _regions[cx + dx + (cy + dy) * Width];
        return 0;
    }

    public bool Connected(float ax, float ay, float bx, float by)
    {
        var region = RegionOf(ax, ay);
        return region != 0 && region == RegionOf(bx, by);
    }

    int CellAt(float x, float y) => Clamp((int)x, Width) + Clamp((int)y, Height) * Width;

    (float X, float Y) Centre(int cell) => (cell % Width + 0.5f, cell / Width + 0.5f);

    int[] LabelRegions()
    {
        var labels = new int[Width * Height];
        var stack = new Stack<int>();
        var count = 0;
        for (var first = 0; first < labels.Length; first++)
        {
            if (labels[first] != 0 || !CellFree(first % Width, first / Width)) continue;
            labels[first] = ++count;
            stack.Push(first);
            while (stack.TryPop(out var cell))
                for (var dx = -1; dx <= 1; dx++)
                    for (var dy = -1; dy <= 1; dy++)
                    {
                        if (!CanStep(cell % Width, cell / Width, dx, dy)) continue;
                        var next = cell + dx + dy * Width;
                        if (labels[next] != 0) continue;
                        labels[next] = count;
                        stack.Push(next);
                    }
        }

        return labels;
    }

    /// <summary>The octile distance between two cells.</summary>
    public static float Heuristic(int ax, int ay, int bx, int by)
    {
        int dx = Math.Abs(ax - bx), dy = Math.Abs(ay - by);
        return Math.Max(dx, dy) + 0.41421f * Math.Min(dx, dy);
    }

    public static int Clamp(int v, int size) => Math.Clamp(v, 0, size - 1);

    public static List<(float X, float Y)> Straight(
        List<(float X, float Y)> result, float fromX, float fromY, float toX, float toY)
    {
        result.Add((toX, toY));
        return result;
    }
}
