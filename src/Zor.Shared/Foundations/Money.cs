using System.Globalization;

namespace Zor.Shared;

/// <summary>Amounts of gold, gems and dong as text.</summary>
public static class Money
{
    /// <summary>Digits in groups of three: 1,234,567.</summary>
    public static string Format(long value) => value.ToString("#,##0", CultureInfo.InvariantCulture);

    /// <summary>The short form for the HUD: thousands "N", millions "Tr", billions "T", rounded to one decimal.</summary>
    public static string Short(long value) => Math.Abs((double)value) switch
    {
        > 999_999_999 => Scaled(value, 1e9, Loc.T(" T")),
        > 999_999 => Scaled(value, 1e6, Loc.T(" Tr")),
        >= 1_000 => Scaled(value, 1e3, Loc.T(" N")),
        _ => value.ToString(CultureInfo.InvariantCulture),
    };

    static string Scaled(long value, double unit, string suffix) =>
        (value / unit).ToString("0.#", CultureInfo.InvariantCulture) + suffix;
}
