namespace Zor.Shared;

/// <summary>A gate of one map that leads to another.</summary>
public sealed class MapGate(
    string key, string displayName, double x, double y, double radius, string toMapKey, int needLevel)
{
    /// <summary>Places travel rounded, so whoever just misses the gate may be taken for standing in it.</summary>
    const double Slack = 0.02;

    public string Key => key;
    public string DisplayName => displayName;
    public double X => x;
    public double Y => y;
    public double Radius => radius;
    public string ToMapKey => toMapKey;

    /// <summary>The target itself, known once every map of the file is read.</summary>
    public MapDefinition? ToMap { get; private set; }

    public int NeedLevel => needLevel;

    /// <summary>Whether the file says where one arrives; without it that is the target's entry point.</summary>
    public bool HasArrival { get; private set; }

    public double ToX { get; private set; }
    public double ToY { get; private set; }
    public string RequiresClear { get; internal set; } = "";

    public bool Contains(double atX, double atY) => (atX - x) * (atX - x) + (atY - y) * (atY - y) <= radius * radius;

    /// <summary>Whether a straight way leads through.</summary>
    public bool IsCrossedBy(float ax, float ay, float bx, float by)
    {
        double dx = bx - ax, dy = by - ay;
        var along = Math.Clamp(((x - ax) * dx + (y - ay) * dy) / Math.Max(dx * dx + dy * dy, 1e-9), 0, 1);
        var (offX, offY) = (ax + dx * along - x, ay + dy * along - y);
        return offX * offX + offY * offY <= (radius + Slack) * (radius + Slack);
    }

    public void SetArrival(double arrivalX, double arrivalY)
    {
        ToX = arrivalX;
        ToY = arrivalY;
        HasArrival = true;
    }

    public void Resolve(MapDefinition target) => ToMap = target;

    public override string ToString() => key;
}
