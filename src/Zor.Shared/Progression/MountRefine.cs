using System.Numerics;

namespace Zor.Shared;

/// <summary>What refining a mount costs, and what it may give.</summary>
public static class MountRefine
{
    /// <summary>The attribute that is no attribute but resistance to all five elements.</summary>
    public const int ResistKind = 6;

    public const int QualityCount = 5;

    /// <summary>Lines of a mount.</summary>
    public const int MaxLines = 8;

    public const int StandardLines = 3;
    public const int LegendaryLines = 6;

    /// <summary>The most lines that a mount card may state.</summary>
    public const int MaxCardLines = 8;

    public const int MaxLocks = 7;

    const int LegendaryQuality = 4;

    public static readonly string[] AttributeNamesVi =
    [
        Loc.N("Sức mạnh"), Loc.N("Nhanh nhẹn"), Loc.N("Thể lực"), Loc.N("Trí tuệ"), Loc.N("Tinh thần"),
        Loc.N("May mắn"), Loc.N("Kháng ngũ hành"),
    ];

    public static readonly string[] QualityNamesVi =
    [
        Loc.N("Phổ Thông"), Loc.N("Ưu Tú"), Loc.N("Tinh Xảo"), Loc.N("Sử Thi"), Loc.N("Truyền Thuyết"),
    ];

    // By the number of locked lines.
    static readonly int[] GoldCosts = [150000, 200000, 300000, 450000, 650000, 900000, 1100000, 1300000];
    static readonly int[] GemCosts = [50, 100, 150, 200, 250, 300, 320, 350];

    // By the line to open; the first is open from the start.
    static readonly int[] LineGems = [0, 500, 1000, 1500, 2000, 3000, 3500, 4000];

    // Chance of each quality, per mille.
    static readonly int[] GoldWeights = [405, 300, 180, 90, 25];
    static readonly int[] GemWeights = [380, 300, 180, 90, 50];

    // The value range of each attribute (a row) in each quality.
    static readonly (int Min, int Max)[][] Ranges =
    [
        [(9, 19), (20, 39), (40, 63), (64, 92), (93, 122)],
        [(9, 19), (20, 39), (40, 63), (64, 92), (93, 122)],
        [(6, 12), (13, 25), (26, 42), (43, 61), (62, 81)],
        [(9, 19), (20, 39), (40, 63), (64, 92), (93, 122)],
        [(6, 11), (12, 23), (24, 37), (38, 55), (56, 73)],
        [(3, 5), (6, 11), (12, 18), (19, 27), (28, 36)],
        [(4, 9), (10, 18), (19, 29), (30, 43), (44, 57)],
    ];

    public static string[] AttributeNames => Loc.Array(AttributeNamesVi);

    public static string[] QualityNames => Loc.Array(QualityNamesVi);

    /// <summary>The lines of a mount whose card has this goods quality and states none.</summary>
    public static int LinesFor(int cardQualityIndex) =>
        cardQualityIndex < LegendaryQuality ? StandardLines : LegendaryLines;

    /// <summary>One line at least must stay free to change.</summary>
    public static int MaxLocksFor(int capacity) => Math.Clamp(capacity - 1, 0, MaxLocks);

    public static int LockCount(int lockMask) => BitOperations.PopCount((uint)lockMask & 0xFF);

    public static int GoldCost(int locks) => GoldCosts[Math.Clamp(locks, 0, MaxLocks)];

    public static int GemCost(int locks) => GemCosts[Math.Clamp(locks, 0, MaxLocks)];

    public static int UnlockGems(int line) => (uint)line < (uint)LineGems.Length ? LineGems[line] : 0;

    public static void Range(int attribute, int quality, out int min, out int max) =>
        (min, max) = Ranges[attribute][quality];

    /// <summary>Whether refining cannot make the line any better.</summary>
    public static bool IsFull(MountTrait line) =>
        !line.IsEmpty && line.Attribute < Ranges.Length && line.Quality == LegendaryQuality
        && line.Value >= Ranges[line.Attribute][LegendaryQuality].Max;

    public static int QualityPerMille(int quality, bool gems) =>
        (uint)quality < QualityCount ? Weights(gems)[quality] : 0;

    /// <summary>A new line. <paramref name="next"/> draws from 0 to its argument − 1, three times.</summary>
    public static MountTrait Roll(Func<int, int> next, bool gems)
    {
        var weights = Weights(gems);
        int draw = next(weights.Sum()), quality = 0;
        while (quality < QualityCount - 1 && draw >= weights[quality]) draw -= weights[quality++];
        var attribute = next(Ranges.Length);
        var (min, max) = Ranges[attribute][quality];
        return new((byte)attribute, (byte)quality, (ushort)(min + next(max - min + 1)));
    }

    public static Attributes Sum(MountTrait[] lines)
    {
        Span<int> sums = stackalloc int[ResistKind];
        foreach (var line in lines)
            if (line.Attribute < ResistKind) sums[line.Attribute] += line.Value;
        return new(sums[0], sums[1], sums[2], sums[3], sums[4], sums[5]);
    }

    public static int SumResist(MountTrait[]? lines) =>
        lines?.Sum(line => line.Attribute == ResistKind ? line.Value : 0) ?? 0;

    static int[] Weights(bool gems) => gems ? GemWeights : GoldWeights;
}
