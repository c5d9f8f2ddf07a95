namespace Zor.Shared;

public static class MountRules
{
    /// <summary>A mount book with this many entries is full.</summary>
    public const int MaxMounts = 51;

    /// <summary>How much faster a rider is when the mount's cards do not say.</summary>
    public const double SpeedFactor = 1.5;

    /// <summary>The goods from which mounts are assembled.</summary>
    public const string FragmentGoodsKey = "ManhToaKy";
}
