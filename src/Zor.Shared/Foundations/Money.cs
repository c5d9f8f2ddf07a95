using System.Globalization;

namespace Zor.Shared;

/// <summary>Amounts of gold, gems and dong as text.</summary>
public static class Money
{
    /// <summary>Digits in groups of three: 1,234,567.</summary>
    public static string Format(long value) => value.ToString("#,##0", CultureInfo.InvariantCulture);

    /// <summary>The short form for the HUD: thousands "N", millions "Tr", billions "T". It never tells more than there is.</summary>
    public static string Short(long value) => Math.Abs((double)value) switch
    {
        > 999_999_999 => Scaled(value, 1_000_000_000, Loc.T(" T")),
        > 999_999 => Scaled(value, 1_000_000, Loc.T(" Tr")),
        >= 1_000 => Scaled(value, 1_000, Loc.T(" N")),
        _ => value.ToString(CultureInfo.InvariantCulture),
    };

    static string Scaled(long value, long unit, string suffix) =>
        (value / (unit / 10) / 10.0).ToString("0.#", CultureInfo.InvariantCulture) + suffix;
}
