namespace Zor.Shared;

/// <summary>
/// Conversions from floating point to whole numbers, the same on every platform: what does not fit stops at the
/// limit of the target type, and what is not a number is 0.
/// </summary>
public static class Num
{
    /// <summary>Cuts toward zero.</summary>
    public static int Truncate(double value) => double.IsNaN(value) ? 0
        : value >= int.MaxValue ? int.MaxValue
        : value <= int.MinValue ? int.MinValue
        : (int)value;

    /// <inheritdoc cref="Truncate"/>
    public static long TruncateLong(double value) => double.IsNaN(value) ? 0
        : value >= long.MaxValue ? long.MaxValue
        : value <= long.MinValue ? long.MinValue
        : (long)value;

    /// <summary>Rounds to the nearest number, halves to the even neighbour.</summary>
    public static int RoundEven(double value) => Truncate(Math.Round(value, MidpointRounding.ToEven));

    /// <summary>Rounds to the nearest number, halves away from zero.</summary>
    public static long RoundAway(double value) => TruncateLong(Math.Round(value, MidpointRounding.AwayFromZero));

    /// <summary>Brings a 64-bit sum back to 32 bits.</summary>
    public static int Saturate(long value) => (int)Math.Clamp(value, int.MinValue, int.MaxValue);
}
