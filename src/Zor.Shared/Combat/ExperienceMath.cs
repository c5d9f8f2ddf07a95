/*
 * Prices levels, values kills and applies gains. RequiredForLevel is the base for PercentOfBar,
 * PercentOfLevel and Grant, and experience is counted from the start of the current level, not
 * over a lifetime. MonsterBaseExperience gives the worth that ExperienceFromMonster then cuts by
 * level gap and party, and Grant turns a gain into levels.
 */
namespace Zor.Shared;

/// <summary>Where a character stands after it gained experience.</summary>
/// <param name="Experience">Experience inside the level.</param>
/// <param name="Required">Experience that finishes the level.</param>
public readonly record struct ExperienceProgress(int Level, long Experience, long Required, int LevelsGained)
{
    public bool LeveledUp => LevelsGained > 0;
}

/// <summary>What a level costs, what a monster is worth and what a gain does.</summary>
public static class ExperienceMath
{
    public static long RequiredForLevel(int level, StatFormula formula)
    {
        ArgumentNullException.ThrowIfNull(formula);
        var required = Num.TruncateLong(formula.ExperienceAtLevelOne);
        // Each level builds on the truncated cost of the one before, so a closed formula could
        // differ. With 100 at level one, growth 1.5 and term 50, level 2 costs 150 + 50 = 200 and
        // level 3 costs 300 + 100 = 400.
        for (var i = 2; i <= level; i++)
            required = Num.TruncateLong(formula.ExperienceGrowthFactor * required + formula.ExperienceLevelTerm * (i - 1));
        // Applied once at the end, so one level's multiplier doesn't carry into later levels.
        var multiplier = formula.ExperienceRequiredMultiplier(Math.Max(1, level));
        return multiplier == 1 ? required : Num.TruncateLong(multiplier * required);
    }

    /// <summary>The fill of the bar in percent; a full one shows 99 until the level changes.</summary>
    public static int PercentOfBar(int level, long experience, StatFormula formula)
    {
        var required = RequiredForLevel(level, formula);
        return experience <= 0 || required <= 0 ? 0 : (int)Int128.Min(99, (Int128)experience * 100 / required);
    }

    /// <summary>
    /// Rounds toward zero: 25 percent of 400 is 100. Int128 holds the product before it is clamped
    /// to long.
    /// </summary>
    public static long PercentOfLevel(int level, int percent, StatFormula formula) =>
        (long)Int128.Clamp((Int128)RequiredForLevel(level, formula) * percent / 100, long.MinValue, long.MaxValue);

    public static int MonsterBaseExperience(int monsterLevel, double tierFactor, StatFormula formula)
    {
        ArgumentNullException.ThrowIfNull(formula);
        var plain = formula.MonsterExperienceBase + formula.MonsterExperiencePerLevel * (Math.Max(1, monsterLevel) - 1);
        return Num.Truncate(plain * tierFactor);
    }

    public static int ExperienceFromMonster(
        int playerLevel, int monsterLevel, int monsterBaseExperience, StatFormula formula) =>
        ExperienceFromMonster(playerLevel, monsterLevel, monsterBaseExperience, partySize: 1, formula);

    /// <summary>What each member of a party gets for a kill.</summary>
    public static int ExperienceFromMonster(
        int playerLevel, int monsterLevel, int monsterBaseExperience, int partySize, StatFormula formula)
    {
        ArgumentNullException.ThrowIfNull(formula);
        var gap = Math.Abs(monsterLevel - playerLevel);
        // Equal levels take the second pair, where a gap of 0 costs nothing.
        var (cap, penalty) = monsterLevel > playerLevel
            ? (formula.ExperienceMonsterAboveLevelCap, formula.ExperienceMonsterAbovePenaltyPercent)
            : (formula.ExperienceMonsterBelowLevelCap, formula.ExperienceMonsterBelowPenaltyPercent);
        if (monsterBaseExperience <= 0 || gap > cap) return formula.ExperienceMinimum;

        // Penalty 5, gap 4 and base 200 give 80 * 200 / 100 = 160.
        var share = (100 - penalty * gap) * monsterBaseExperience / 100;
        if (partySize >= 2) share = PartyShare(share, monsterBaseExperience, partySize, formula);
        return Math.Max(formula.ExperienceMinimum, Num.Truncate(share));
    }

    /// <summary>
    /// A percent of 0 or more scales the solo share; a negative one selects the formula. There base
    /// 200, solo 160, two members, bonus 5 and surcharge 0 give 20 + 80 = 100. The bonus part
    /// ignores the level penalty.
    /// </summary>
    static double PartyShare(double solo, int monsterBaseExperience, int partySize, StatFormula formula)
    {
        var percent = formula.ExperiencePartySharePercent(partySize);
        if (percent >= 0) return solo * percent / 100;
        return formula.ExperiencePartyBonusPercentPerMember * ((long)monsterBaseExperience * partySize) / 100
            + solo / ((formula.ExperiencePartyDivisorSurcharge + 1) * partySize);
    }

    /// <summary>
    /// Adds experience and raises levels. At the cap the bar stays one short of full. Without a gain nothing changes.
    /// </summary>
    public static ExperienceProgress Grant(int level, long experience, long gained, StatFormula formula)
    {
        ArgumentNullException.ThrowIfNull(formula);
        var from = Math.Clamp(level, 1, formula.LevelCap);
        var reached = from;
        var held = Math.Max(0, experience);
        var required = RequiredForLevel(reached, formula);
        if (gained <= 0) return new(from, held, required, 0);

        // Tests the room left before adding, so a huge gain stops at the long maximum.
        held = gained > long.MaxValue - held ? long.MaxValue : held + gained;
        // Meeting the cost exactly levels up. Holding 150 and gaining 300 with costs 200 and 400
        // leaves 250 at level 2. Each pass raises the level or breaks, so the loop ends at the cap
        // even if a level costs 0.
        while (held >= required)
        {
            if (reached >= formula.LevelCap)
            {
                held = Math.Max(0, required - 1);
                break;
            }

            held -= required;
            required = RequiredForLevel(++reached, formula);
        }

        return new(reached, held, required, reached - from);
    }
}
