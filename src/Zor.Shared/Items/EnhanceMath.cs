namespace Zor.Shared;

/// <summary>What an item's gems and kills add up to.</summary>
public static class EnhanceMath
{
    /// <summary>
    /// The fraction by which the gems raise an item. A sparkling gem also repeats the gem to its left, and the one
    /// before that when all three sparkle, so a row of them grows faster than its length.
    /// </summary>
    public static double SumModulus(sbyte[]? holes, EnhanceCatalog rules)
    {
        ArgumentNullException.ThrowIfNull(rules);
        double sum = 0;
        for (var i = 0; i < Count(holes, rules); i++)
        {
            sum += rules.ModulusAt(i).For(holes![i]);
            if (holes[i] != GemLevel.Flash || i == 0) continue;
            sum += rules.ModulusAt(i - 1).For(holes[i - 1]);
            if (i >= 2 && holes[i - 1] == GemLevel.Flash && holes[i - 2] == GemLevel.Flash)
                sum += rules.ModulusAt(i - 2).Flash;
        }

        return sum;
    }

    /// <summary>A value raised by a modulus sum. The gain is cut, not rounded: 100 by 0.29 is 128.</summary>
    public static int Apply(int baseValue, double sum) =>
        sum > 0 ? Num.Saturate((long)baseValue + Num.Truncate(baseValue * sum)) : baseValue;

    /// <summary>An item's enhancement as the messages carry it.</summary>
    public static void Summarize(
        sbyte[]? holes, int pveKills, int pvpKills, EnhanceCatalog? rules,
        out ushort permille, out byte pveLevel, out byte pvpLevel, out byte maxLevel)
    {
        permille = 0;
        pveLevel = pvpLevel = maxLevel = 0;
        if (rules is null) return;
        permille = Permille(SumModulus(holes, rules));
        if (rules.Bloody is not { } bloody) return;
        maxLevel = ToByte(bloody.MaxLevel);
        pveLevel = ToByte(LevelFor(pveKills, bloody.PveBaseCount, bloody.MaxLevel));
        pvpLevel = ToByte(LevelFor(pvpKills, bloody.PvpBaseCount, bloody.MaxLevel));
    }

    /// <summary>What the chipped and the normal gems add by themselves.</summary>
    public static void SplitPermille(sbyte[]? holes, EnhanceCatalog? rules, out ushort chipped, out ushort success)
    {
        double chippedSum = 0;
        double successSum = 0;
        for (var i = 0; rules is not null && i < Count(holes, rules); i++)
        {
            if (holes![i] == GemLevel.Chipped) chippedSum += rules.ModulusAt(i).Chipped;
            else if (holes[i] == GemLevel.Success) successSum += rules.ModulusAt(i).Success;
        }

        chipped = Permille(chippedSum);
        success = Permille(successSum);
    }

    /// <summary>The level that a number of kills has earned.</summary>
    public static int LevelFor(int kills, int baseCount, int maxLevel)
    {
        var level = 0;
        while (level < maxLevel && kills > 0 && kills >= KillsFor(level + 1, baseCount)) level++;
        return level;
    }

    /// <summary>The kills still missing to the next level, 0 at the top.</summary>
    public static long KillsToNextLevel(int kills, int baseCount, int maxLevel)
    {
        for (var level = 1; level <= maxLevel; level++)
        {
            var missing = KillsFor(level, baseCount) - Math.Max(0, kills);
            if (missing > 0) return missing;
        }

        return 0;
    }

    /// <summary>The base count times the sum of the squares up to the level.</summary>
    static long KillsFor(long level, int baseCount) => baseCount * (level * (level + 1) * (2 * level + 1) / 6);

    static int Count(sbyte[]? holes, EnhanceCatalog rules) => Math.Min(holes?.Length ?? 0, rules.Holes);

    static ushort Permille(double sum) => (ushort)Math.Clamp(Num.RoundEven(sum * 1000), 0, ushort.MaxValue);

    static byte ToByte(int level) => (byte)Math.Min(byte.MaxValue, level);
}
