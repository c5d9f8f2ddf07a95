namespace Zor.Client;

/// <summary>
/// Where the own character told the server that it was in the last moments. An echo of the server that lies on this path is
/// only late; one that lies beside it is a correction.
/// </summary>
public sealed class MoveTrail
{
    public const float MinWindowSeconds = 0.75f, MaxWindowSeconds = 2;

    public readonly record struct Point(double Time, float X, float Y);

    readonly List<Point> _points = [];

    /// <summary>How far back the path reaches: long enough for an echo to return.</summary>
    public float WindowSeconds { get; set; } = MinWindowSeconds;
    public int Count => _points.Count;

    public void SetRoundTrip(int milliseconds) => WindowSeconds = milliseconds <= 0
        ? MinWindowSeconds
        : Math.Clamp(milliseconds / 1000f * 2 + 0.5f, MinWindowSeconds, MaxWindowSeconds);

    public void Add(double time, float x, float y)
    {
        var point = new Point(time, x, y);
        if (_points.Count > 0 && _points[^1].X == x && _points[^1].Y == y) _points[^1] = point;
        else _points.Add(point);
        Trim(time);
    }

    /// <summary>Keeps one point older than the window, since the way from it crosses the window's start.</summary>
    public void Trim(double time)
    {
        var old = 0;
        while (old + 1 < _points.Count && _points[old + 1].Time < time - WindowSeconds) old++;
        _points.RemoveRange(0, old);
    }

    public void Reset(double time, float x, float y)
    {
        _points.Clear();
        _points.Add(new Point(time, x, y));
    }

    /// <summary>From a place to the nearest point of the path, which ends where the character is now.</summary>
    public float DistanceTo(double time, float x, float y, float nowX, float nowY)
    {
        Trim(time);
        var nearest = Distance(x, y, nowX, nowY);
        for (var i = 0; i < _points.Count; i++)
        {
            var from = _points[i];
            var (toX, toY) = i + 1 < _points.Count ? (_points[i + 1].X, _points[i + 1].Y) : (nowX, nowY);
            nearest = Math.Min(nearest, SegmentDistance(x, y, from.X, from.Y, toX, toY));
        }

        return nearest;
    }

    public static float Distance(float ax, float ay, float bx, float by) => MathF.Sqrt((ax - bx) * (ax - bx) + (ay - by) * (ay - by));

    public static float SegmentDistance(float x, float y, float ax, float ay, float bx, float by)
    {
        var (dx, dy) = (bx - ax, by - ay);
        var length = dx * dx + dy * dy;
        if (length < 1e-9f) return Distance(x, y, ax, ay);
        var along = Math.Clamp(((x - ax) * dx + (y - ay) * dy) / length, 0, 1);
        return Distance(x, y, ax + dx * along, ay + dy * along);
    }
}
