namespace Zor.Shared;

/// <summary>The state of one gem hole.</summary>
public static class GemLevel
{
    public const sbyte NotDrilled = -1;
    public const sbyte Empty = 0;
    public const sbyte Chipped = 1;
    public const sbyte Success = 2;
    public const sbyte Flash = 3;
}

/// <summary>The fraction that one gem of each grade adds to an item.</summary>
public readonly record struct GemModulus(double Chipped, double Success, double Flash)
{
    public double For(int level) => level switch
    {
        GemLevel.Chipped => Chipped,
        GemLevel.Success => Success,
        GemLevel.Flash => Flash,
        _ => 0,
    };
}
