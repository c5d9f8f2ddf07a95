namespace Zor.Shared;

/// <summary>The eight facings as movement gives them and as the art names them.</summary>
public static class DirectionUtil
{
    static readonly Direction8[] ByBearing =
    [
        Direction8.N, Direction8.NE, Direction8.E, Direction8.SE, Direction8.S, Direction8.SW, Direction8.W, Direction8.NW,
    ];

    /// <summary>The facing of a movement, with y pointing north.</summary>
    public static Direction8 FromVector(float x, float y)
    {
        if (x == 0 && y == 0) return Direction8.S;
        // Single precision, which hits the middle between two facings exactly: there it is N, E, S or W.
        var bearing = 90 - MathF.Atan2(y, x) * 180 / MathF.PI;
        if (bearing < 0) bearing += 360;
        return ByBearing[(int)MathF.Round(bearing / 45, MidpointRounding.ToEven) % 8];
    }

    /// <summary>Art exists for the east side only; the west side mirrors it (<see cref="FlipX"/>).</summary>
    public static string VisualSuffix(Direction8 direction) => direction switch
    {
        Direction8.SE or Direction8.SW => "SE",
        Direction8.E or Direction8.W => "E",
        Direction8.NE or Direction8.NW => "NE",
        Direction8.N => "N",
        _ => "S",
    };

    public static bool FlipX(Direction8 direction) => direction is Direction8.NW or Direction8.W or Direction8.SW;
}
