using System.Globalization;

namespace Zor.Shared;

/// <summary>One bonus that a title offers: a stat and its percent.</summary>
public readonly record struct TitleStatOption(byte Stat, int Percent);

/// <summary>The stats that titles may raise, and the picking of them.</summary>
public static class TitleRules
{
    /// <summary>How many of a title's options its owner picks.</summary>
    public const int PickCount = 3;

    public const int MaxTitles = 32;

    public static readonly string[] StatKeys =
    [
        "Strength", "Agility", "Stamina", "Intelligence", "Spirit", "Luck", "MaxHp", "MaxMp", "PhysicalAttack",
        "MagicAttack", "Defence", "Hit", "Dodge", "PhysicalCrit", "MagicCrit",
    ];

    public static readonly string[] StatNamesVi =
    [
        Loc.N("Sức mạnh"), Loc.N("Nhanh nhẹn"), Loc.N("Thể lực"), Loc.N("Trí tuệ"), Loc.N("Tinh thần"),
        Loc.N("May mắn"), Loc.N("HP tối đa"), Loc.N("MP tối đa"), Loc.N("Công vật lý"), Loc.N("Công phép"),
        Loc.N("Phòng thủ"), Loc.N("Chính xác"), Loc.N("Né tránh"), Loc.N("Chí mạng"), Loc.N("Chí mạng phép"),
    ];

    public static int StatIndex(string key) => Array.IndexOf(StatKeys, key);

    public static string StatName(int stat) => (uint)stat < (uint)StatNamesVi.Length ? Loc.T(StatNamesVi[stat]) : "?";

    public static string Describe(TitleStatOption option) =>
        string.Create(CultureInfo.InvariantCulture, $"{StatName(option.Stat)} +{option.Percent}%");

    /// <summary>The first options, the last one repeated when there are too few.</summary>
    public static byte[] DefaultPicks(int optionCount)
    {
        var picks = new byte[PickCount];
        for (var i = 0; i < PickCount; i++) picks[i] = (byte)Math.Min(i, Math.Max(0, optionCount - 1));
        return picks;
    }

    public static bool ValidPicks(byte[]? picks, int optionCount) =>
        picks is { Length: PickCount }
        && picks.All(pick => pick < optionCount)
        && picks.Distinct().Count() == PickCount;
}
