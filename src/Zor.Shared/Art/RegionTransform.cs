namespace Zor.Shared;

/// <summary>
/// The eight ways to mirror and rotate a rectangular region when it is copied. Art and map files
/// store these numbers; any other number means <see cref="None"/>.
/// </summary>
public static class RegionTransform
{
    public const int None = 0;

    /// <summary>Top and bottom change places.</summary>
    public const int MirrorRot180 = 1;

    /// <summary>Left and right change places.</summary>
    public const int Mirror = 2;

    public const int Rot180 = 3;
    public const int MirrorRot270 = 4;
    public const int Rot90 = 5;
    public const int Rot270 = 6;
    public const int MirrorRot90 = 7;

    /// <summary>Whether the copy of a w × h region is h × w.</summary>
    public static bool SwapsAxes(int transform) => transform is >= MirrorRot270 and <= MirrorRot90;

    /// <summary>The pixel of the w × h region that appears at (u, v) of its copy.</summary>
    public static (int X, int Y) Source(int transform, int u, int v, int w, int h) => transform switch
    {
        MirrorRot180 => (u, h - 1 - v),
        Mirror => (w - 1 - u, v),
        Rot180 => (w - 1 - u, h - 1 - v),
        MirrorRot270 => (v, u),
        Rot90 => (v, h - 1 - u),
        Rot270 => (w - 1 - v, u),
        MirrorRot90 => (w - 1 - v, h - 1 - u),
        _ => (u, v),
    };

    /// <summary>The same for points between pixels.</summary>
    public static (double X, double Y) SourceF(int transform, double u, double v, double w, double h) => transform switch
    {
        MirrorRot180 => (u, h - v),
        Mirror => (w - u, v),
        Rot180 => (w - u, h - v),
        MirrorRot270 => (v, u),
        Rot90 => (v, h - u),
        Rot270 => (w - v, u),
        MirrorRot90 => (w - v, h - u),
        _ => (u, v),
    };
}
