/*
 * Holds the tuning numbers for combat, regeneration and experience, which are read from the
 * statistics file and afterwards only looked up. Read is the way in: ReadNumbers creates the
 * object with the plain numbers, ReadTables then fills its step tables from the same row, and last
 * the two hit limits are compared. The lookups by level or party size ask a StepTable and each
 * supply the value for keys below its first step, so a table missing from the file still gives an
 * answer.
 */
namespace Zor.Shared;

/// <summary>The numbers that turn levels and attributes into strength and experience.</summary>
public sealed class StatFormula
{
    /// <summary>
    /// The tables start as Empty and stay so when the file leaves them out, which spares the
    /// lookups a null check. They are set after construction, so they can't be readonly.
    /// </summary>
    StepTable _experienceMultiplier = StepTable.Empty;
    StepTable _partyShare = StepTable.Empty;
    StepTable _monsterExperienceScale = StepTable.Empty;
    StepTable _requiredMultiplier = StepTable.Empty;
    StepTable _questShare = StepTable.Empty;
    /// <summary>
    /// Filled only when the file also has the level share table of the ordinary quests.
    /// </summary>
    StepTable _dailyQuestShare = StepTable.Empty;

    /// <summary>
    /// From 1 to 1000. Steps may start at 1000 at the latest too, so each level up to the cap can
    /// have its own step; raise both limits together.
    /// </summary>
    public int LevelCap { get; private init; }
    public double AttributeCurveOffset { get; private init; }
    /// <summary>
    /// Numbers whose name ends in Divisor have a lower bound above zero, 1 here and for
    /// CriticalLuckyDivisor and 0.01 for the others, so the file can't supply a zero to divide by.
    /// DefenseConstant (1) and HitLuckyConstant (0.01) are kept above zero as well. Keep such a
    /// bound on any divisor you add.
    /// </summary>
    public double AttributeCurveDivisor { get; private init; }
    public double HpPerStaminaBase { get; private init; }
    public double HpPerStaminaPerLevel { get; private init; }
    public double MpPerIntellectBase { get; private init; }
    public double MpPerIntellectPerLevel { get; private init; }
    public double UnarmedImmobilityTime { get; private init; }
    public double UnarmedAttackRange { get; private init; }
    public double AttackAttributeDivisor { get; private init; }
    public double MagicAttackPerIntellectDivisor { get; private init; }
    public double DefenseLevelFactor { get; private init; }
    public double DefenseConstant { get; private init; }
    public double MagicResistFactor { get; private init; }
    public int LevelDifferenceCap { get; private init; }
    public double PhysicalLevelBonusPercent { get; private init; }
    public double MagicLevelBonusPercent { get; private init; }
    /// <summary>
    /// Used for profiles that leave their own multiplier at 0. The lower bound of 1 keeps it from
    /// shrinking what it multiplies.
    /// </summary>
    public double CriticalMultiplier { get; private init; }
    public double CriticalLuckyBonus { get; private init; }
    public double CriticalLuckyDivisor { get; private init; }
    public double CriticalLevelDivisor { get; private init; }
    public double DuckLevelDivisor { get; private init; }
    public double HitBasePercent { get; private init; }
    public double HitLuckyPercent { get; private init; }
    public double HitLuckyConstant { get; private init; }
    public double HitLevelFactor { get; private init; }
    public double HitLevelOffset { get; private init; }
    public double HitLevelPenaltyPercent { get; private init; }
    /// <summary>
    /// This and the maximum are each held to 0 through 100 alone; Read also refuses a minimum above
    /// the maximum.
    /// </summary>
    public double HitMinPercent { get; private init; }
    public double HitMaxPercent { get; private init; }
    public double DuckLevelWeight { get; private init; }
    public double DuckLevelBonus { get; private init; }
    public double DuckLevelOffset { get; private init; }
    public double DuckLevelPenaltyPercent { get; private init; }
    /// <summary>
    /// An upper limit with no lower partner, like the two critical maxima, so there is no pair to
    /// compare for it.
    /// </summary>
    public double DuckMaxPercent { get; private init; }
    public double CriticalLevelWeight { get; private init; }
    public double CriticalLevelBonus { get; private init; }
    public double CriticalLevelOffset { get; private init; }
    public double CriticalLevelPenaltyPercent { get; private init; }
    public double CriticalMaxPercent { get; private init; }
    public double MagicCriticalLevelDivisor { get; private init; }
    public double MagicCriticalLevelWeight { get; private init; }
    public double MagicCriticalLevelBonus { get; private init; }
    public double MagicCriticalLevelOffset { get; private init; }
    /// <summary>
    /// May go up to 1000, where the penalties named Percent stop at 100.
    /// </summary>
    public double MagicCriticalLevelDiffPenalty { get; private init; }
    public double MagicCriticalMaxPercent { get; private init; }
    public double MagicSkillCastDivisor { get; private init; }
    public double MagicHitBasePercent { get; private init; }
    public double MagicHitResistPercent { get; private init; }
    public double MagicHitResistDivisor { get; private init; }
    /// <summary>
    /// At least 0.1, so the interval can't be zero.
    /// </summary>
    public double RegenIntervalSeconds { get; private init; }
    public double RegenPercentOfMax { get; private init; }
    public int RegenMinimum { get; private init; }
    /// <summary>
    /// This factor and the one for MP lie between 0 and 1, so the file can lower regeneration in
    /// combat but not raise it.
    /// </summary>
    public double RegenInCombatHpFactor { get; private init; }
    public double RegenInCombatMpFactor { get; private init; }
    public double InCombatSeconds { get; private init; }
    public double ExperienceAtLevelOne { get; private init; }
    /// <summary>
    /// From 1 to 10; a factor below 1 would shrink with each repeated multiplication instead of
    /// growing.
    /// </summary>
    public double ExperienceGrowthFactor { get; private init; }
    public double ExperienceLevelTerm { get; private init; }
    public double MonsterExperienceBase { get; private init; }
    public double MonsterExperiencePerLevel { get; private init; }
    public double ExperienceMonsterAbovePenaltyPercent { get; private init; }
    public int ExperienceMonsterAboveLevelCap { get; private init; }
    public double ExperienceMonsterBelowPenaltyPercent { get; private init; }
    public int ExperienceMonsterBelowLevelCap { get; private init; }
    public int ExperienceMinimum { get; private init; }
    /// <summary>
    /// May reach 1000, so the file can grant more than the full 100 percent as well as less.
    /// </summary>
    public double ForeignTerritoryExperiencePercent { get; private init; }
    /// <summary>
    /// One factor for all levels, 1 when the file has none. It is separate from
    /// MonsterExperienceLevelScale, and neither value contains the other.
    /// </summary>
    public double MonsterExperienceScale { get; private init; }
    /// <summary>
    /// Falls back to monsterExperienceScale when absent, and through that to 1. With
    /// monsterExperienceScale at 3 and no value of its own it is 3, so changing the monsters' scale
    /// can change this one too.
    /// </summary>
    public double QuestLowLevelExperienceScale { get; private init; }
    public double ExperiencePartyBonusPercentPerMember { get; private init; }
    public double ExperiencePartyDivisorSurcharge { get; private init; }
    public double MinAttackIntervalSeconds { get; private init; }
    public int MinimumDamage { get; private init; }
    public double RespawnSeconds { get; private init; }

    /// <summary>The daily quests' share where their own table has no step.</summary>
    public double DailyQuestLevelSharePercent { get; private set; }

    /// <summary>Whether quests pay a share of the level instead of their written experience.</summary>
    public bool QuestRewardsByLevelShare => !_questShare.IsEmpty;

    /// <summary>
    /// The level of the first step, or int.MaxValue without a table, so a test of level &gt;= this
    /// value fails for ordinary levels.
    /// </summary>
    public int QuestLevelShareFromLevel => _questShare.FirstFrom;

    /// <summary>
    /// 1 below the first step, which changes nothing. With steps 10 → 2 and 20 → 3, level 9 gives
    /// 1, level 15 gives 2 and level 20 or more gives 3.
    /// </summary>
    public double ExperienceMultiplier(int level) => _experienceMultiplier.Of(level, 1);

    /// <summary>Each member's share of a kill, or −1 when the table has no step for the size.</summary>
    public double ExperiencePartySharePercent(int partySize) => _partyShare.Of(partySize, -1);

    public double MonsterExperienceLevelScale(int level) => _monsterExperienceScale.Of(level, 1);

    public double ExperienceRequiredMultiplier(int level) => _requiredMultiplier.Of(level, 1);

    /// <summary>
    /// 0 below the first step, which looks the same as a step written with 0 percent;
    /// QuestLevelShareFromLevel tells the two apart.
    /// </summary>
    public double QuestLevelSharePercent(int level) => _questShare.Of(level, 0);

    /// <summary>
    /// With a flat share of 5 and one step 20 → 8, level 10 gives 5 and level 20 gives 8. Without
    /// the ordinary quests' table neither is read, and the result is 0 at each level.
    /// </summary>
    public double DailyQuestSharePercent(int level) => _dailyQuestShare.Of(level, DailyQuestLevelSharePercent);

    /// <summary>Reads the "formula" of a parsed statistics file.</summary>
    public static StatFormula Read(string fileName, JsonValue root)
    {
        var member = root.Member("formula") ?? throw new ConfigException(fileName, "thiếu mục \"formula\"", root.Line);
        if (member.Kind != JsonKind.Object)
            throw new ConfigException(fileName, "\"formula\" phải là một object", member.Line);

        // There is one formula and no key to name it by, so "formula" serves as both table and
        // owner in error texts.
        var row = new Row(fileName, member, "formula", "formula");
        var formula = ReadNumbers(row);
        formula.ReadTables(row);
        // The ranges of the single numbers can't catch this: 96 and 95 are each valid but
        // contradict each other. Equal limits pass and fix the chance at one value.
        if (formula.HitMinPercent > formula.HitMaxPercent)
            throw row.Fault(
                "\"hitMinPercent\" lớn hơn \"hitMaxPercent\" — không có tỉ lệ nào thoả cả hai", "hitMinPercent");
        return formula;
    }

    /// <summary>
    /// Needs the instance that ReadNumbers made, because it sets fields and the one property with a
    /// private setter.
    /// </summary>
    void ReadTables(Row row)
    {
        // Multipliers start at 0.01, so no step can wipe out a value, whereas the percent tables
        // accept 0.
        _experienceMultiplier = Steps("experienceMultiplierByLevel", "fromLevel", "multiplier", 0.01, 10_000);
        // Since 0 is a valid share here, the lookup uses −1 to say that there is no step. A party
        // larger than the last step keeps that step's share.
        _partyShare = Steps("experiencePartySharePercentBySize", "members", "percent", 0, 1000);
        _monsterExperienceScale = Steps("monsterExperienceLevelScale", "fromLevel", "multiplier", 0.01, 10_000);
        _requiredMultiplier = Steps("experienceRequiredMultiplierByLevel", "fromLevel", "multiplier", 0.01, 10_000);
        _questShare = Steps("questLevelSharePercentByLevel", "fromLevel", "percent", 0, 100);
        // Daily shares matter only beside the ordinary ones. Without that table the daily keys are
        // not read at all, so even a bad value in them goes unnoticed.
        if (!row.Has("questLevelSharePercentByLevel")) return;
        // Read with Number, not OptionalNumber: once quests have a share table, the flat daily
        // share belongs in the file, while the daily table below may still be left out.
        DailyQuestLevelSharePercent = row.Number("dailyQuestLevelSharePercent", 0, 100);
        _dailyQuestShare = Steps("dailyQuestLevelSharePercentByLevel", "fromLevel", "percent", 0, 100);

        // Reads one optional table: absent gives Empty, anything but an array is a fault.
        // StepTable.Read then requires strictly rising starts, on which its lookup depends.
        StepTable Steps(string name, string from, string value, double min, double max)
        {
            var steps = row.Element.Member(name);
            if (steps is null) return StepTable.Empty;
            if (steps.Kind != JsonKind.Array) throw row.Fault($"\"{name}\" phải là mảng", name);
            // A party has at least two members, so a lone player (size 1) never matches a step and
            // gets −1. Levels start at 1.
            var minFrom = from == "members" ? 2 : 1;
            return StepTable.Read(row.File, steps, new(name, from, minFrom, value, min, max, "formula", "formula"));
        }
    }

    /// <summary>
    /// Each number is read with its lowest and highest accepted value, and these ranges are what
    /// users of the formula may rely on. When adding a property, add its line here, or it stays 0
    /// without an error.
    /// </summary>
    static StatFormula ReadNumbers(Row row) => new()
    {
        LevelCap = row.Int("levelCap", 1, 1000),
        AttributeCurveOffset = row.Number("attributeCurveOffset", 0, 100_000),
        AttributeCurveDivisor = row.Number("attributeCurveDivisor", 1, 1_000_000),
        HpPerStaminaBase = row.Number("hpPerStaminaBase", 0, 1000),
        HpPerStaminaPerLevel = row.Number("hpPerStaminaPerLevel", 0, 1000),
        MpPerIntellectBase = row.Number("mpPerIntellectBase", 0, 1000),
        MpPerIntellectPerLevel = row.Number("mpPerIntellectPerLevel", 0, 1000),
        UnarmedImmobilityTime = row.Number("unarmedImmobilityTime", 0.1, 60),
        UnarmedAttackRange = row.Number("unarmedAttackRange", 0.1, 1000),
        AttackAttributeDivisor = row.Number("attackAttributeDivisor", 0.01, 1000),
        MagicAttackPerIntellectDivisor = row.Number("magicAttackPerIntellectDivisor", 0.01, 1000),
        DefenseLevelFactor = row.Number("defenseLevelFactor", 0, 100_000),
        DefenseConstant = row.Number("defenseConstant", 1, 1_000_000),
        MagicResistFactor = row.Number("magicResistFactor", 0, 10_000),
        LevelDifferenceCap = row.Int("levelDifferenceCap", 0, 1000),
        PhysicalLevelBonusPercent = row.Number("physicalLevelBonusPercent", 0, 100),
        MagicLevelBonusPercent = row.Number("magicLevelBonusPercent", 0, 100),
        CriticalMultiplier = row.Number("criticalMultiplier", 1, 100),
        CriticalLuckyBonus = row.Number("criticalLuckyBonus", 0, 100),
        CriticalLuckyDivisor = row.Number("criticalLuckyDivisor", 1, 1_000_000),
        CriticalLevelDivisor = row.Number("criticalLevelDivisor", 0.01, 1000),
        DuckLevelDivisor = row.Number("duckLevelDivisor", 0.01, 1000),
        HitBasePercent = row.Number("hitBasePercent", 0, 100),
        HitLuckyPercent = row.Number("hitLuckyPercent", 0, 100),
        HitLuckyConstant = row.Number("hitLuckyConstant", 0.01, 1_000_000),
        HitLevelFactor = row.Number("hitLevelFactor", 0, 1_000_000),
        HitLevelOffset = row.Number("hitLevelOffset", 0, 1000),
        HitLevelPenaltyPercent = row.Number("hitLevelPenaltyPercent", 0, 100),
        HitMinPercent = row.Number("hitMinPercent", 0, 100),
        HitMaxPercent = row.Number("hitMaxPercent", 0, 100),
        DuckLevelWeight = row.Number("duckLevelWeight", 0, 1000),
        DuckLevelBonus = row.Number("duckLevelBonus", 0, 1000),
        DuckLevelOffset = row.Number("duckLevelOffset", 0, 1000),
        DuckLevelPenaltyPercent = row.Number("duckLevelPenaltyPercent", 0, 100),
        DuckMaxPercent = row.Number("duckMaxPercent", 0, 100),
        CriticalLevelWeight = row.Number("criticalLevelWeight", 0, 1000),
        CriticalLevelBonus = row.Number("criticalLevelBonus", 0, 1000),
        CriticalLevelOffset = row.Number("criticalLevelOffset", 0, 1000),
        CriticalLevelPenaltyPercent = row.Number("criticalLevelPenaltyPercent", 0, 100),
        CriticalMaxPercent = row.Number("criticalMaxPercent", 0, 100),
        MagicCriticalLevelDivisor = row.Number("magicCriticalLevelDivisor", 0.01, 1000),
        MagicCriticalLevelWeight = row.Number("magicCriticalLevelWeight", 0, 1000),
        MagicCriticalLevelBonus = row.Number("magicCriticalLevelBonus", 0, 1000),
        MagicCriticalLevelOffset = row.Number("magicCriticalLevelOffset", 0, 1000),
        MagicCriticalLevelDiffPenalty = row.Number("magicCriticalLevelDiffPenalty", 0, 1000),
        MagicCriticalMaxPercent = row.Number("magicCriticalMaxPercent", 0, 100),
        MagicSkillCastDivisor = row.Number("magicSkillCastDivisor", 0.01, 1000),
        MagicHitBasePercent = row.Number("magicHitBasePercent", 0, 100),
        MagicHitResistPercent = row.Number("magicHitResistPercent", 0, 100),
        MagicHitResistDivisor = row.Number("magicHitResistDivisor", 0.01, 10_000),
        RegenIntervalSeconds = row.Number("regenIntervalSeconds", 0.1, 3600),
        RegenPercentOfMax = row.Number("regenPercentOfMax", 0, 100),
        RegenMinimum = row.Int("regenMinimum", 0, 1_000_000),
        RegenInCombatHpFactor = row.Number("regenInCombatHpFactor", 0, 1),
        RegenInCombatMpFactor = row.Number("regenInCombatMpFactor", 0, 1),
        InCombatSeconds = row.Number("inCombatSeconds", 0, 3600),
        ExperienceAtLevelOne = row.Number("experienceAtLevelOne", 1, 1_000_000),
        ExperienceGrowthFactor = row.Number("experienceGrowthFactor", 1, 10),
        ExperienceLevelTerm = row.Number("experienceLevelTerm", 0, 1_000_000),
        MonsterExperienceBase = row.Number("monsterExperienceBase", 0, 1_000_000),
        MonsterExperiencePerLevel = row.Number("monsterExperiencePerLevel", 0, 1_000_000),
        ExperienceMonsterAbovePenaltyPercent = row.Number("experienceMonsterAbovePenaltyPercent", 0, 100),
        ExperienceMonsterAboveLevelCap = row.Int("experienceMonsterAboveLevelCap", 0, 1000),
        ExperienceMonsterBelowPenaltyPercent = row.Number("experienceMonsterBelowPenaltyPercent", 0, 100),
        ExperienceMonsterBelowLevelCap = row.Int("experienceMonsterBelowLevelCap", 0, 1000),
        ExperienceMinimum = row.Int("experienceMinimum", 0, 1_000_000),
        ForeignTerritoryExperiencePercent = row.Number("foreignTerritoryExperiencePercent", 0, 1000),
        MonsterExperienceScale = row.OptionalNumber("monsterExperienceScale", 0, 1000, absent: 1),
        QuestLowLevelExperienceScale = row.OptionalNumber("questLowLevelExperienceScale", 0, 1000,
            absent: row.OptionalNumber("monsterExperienceScale", 0, 1000, absent: 1)),
        ExperiencePartyBonusPercentPerMember = row.Number("experiencePartyBonusPercentPerMember", 0, 100),
        ExperiencePartyDivisorSurcharge = row.Number("experiencePartyDivisorSurcharge", 0, 10),
        MinAttackIntervalSeconds = row.Number("minAttackIntervalSeconds", 0, 600),
        MinimumDamage = row.Int("minimumDamage", 0, 1_000_000),
        RespawnSeconds = row.Number("respawnSeconds", 0, 3600),
    };
}
