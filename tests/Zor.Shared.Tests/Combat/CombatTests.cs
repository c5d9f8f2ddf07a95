/*
 * Tests combat and experience arithmetic, and the catalogs that supply its numbers, against small
 * JSON configurations held in the tests. CombatTests parses its text once into a static catalog
 * and formula; With parses a variant with extra members when a test needs an optional table.
 * MonsterCatalogTests borrows the same formula to turn a monster entry into combat values. Fault
 * tests alter one piece of the text and compare the error message.
 */
namespace Zor.Shared.Tests;

public class CombatTests
{
    /// <summary>
    /// Round numbers keep results checkable by hand. A changed value here moves expectations
    /// throughout both classes, and the fault tests search for exact pieces of this text, spacing
    /// included.
    /// </summary>
    const string Stats = """
        {
          "formula": {
            "levelCap": 10, "attributeCurveOffset": 20, "attributeCurveDivisor": 100,
            "hpPerStaminaBase": 10, "hpPerStaminaPerLevel": 0.5, "mpPerIntellectBase": 8, "mpPerIntellectPerLevel": 0.3,
            "unarmedImmobilityTime": 1.5, "unarmedAttackRange": 1.4, "attackAttributeDivisor": 2, "magicAttackPerIntellectDivisor": 1,
            "defenseLevelFactor": 20, "defenseConstant": 100, "magicResistFactor": 2,
            "levelDifferenceCap": 10, "physicalLevelBonusPercent": 10, "magicLevelBonusPercent": 5,
            "criticalMultiplier": 1.5, "criticalLuckyBonus": 0, "criticalLuckyDivisor": 1000, "criticalLevelDivisor": 2, "duckLevelDivisor": 2,
            "hitBasePercent": 85, "hitLuckyPercent": 10, "hitLuckyConstant": 500, "hitLevelFactor": 10, "hitLevelOffset": 10,
            "hitLevelPenaltyPercent": 1, "hitMinPercent": 20, "hitMaxPercent": 98,
            "duckLevelWeight": 2, "duckLevelBonus": 20, "duckLevelOffset": 40, "duckLevelPenaltyPercent": 1, "duckMaxPercent": 40,
            "criticalLevelWeight": 2, "criticalLevelBonus": 20, "criticalLevelOffset": 40, "criticalLevelPenaltyPercent": 1, "criticalMaxPercent": 50,
            "magicCriticalLevelDivisor": 2, "magicCriticalLevelWeight": 2, "magicCriticalLevelBonus": 20, "magicCriticalLevelOffset": 40,
            "magicCriticalLevelDiffPenalty": 100, "magicCriticalMaxPercent": 50, "magicSkillCastDivisor": 2,
            "magicHitBasePercent": 85, "magicHitResistPercent": 10, "magicHitResistDivisor": 20,
            "regenIntervalSeconds": 5, "regenPercentOfMax": 2, "regenMinimum": 3, "regenInCombatHpFactor": 0.3, "regenInCombatMpFactor": 0.5, "inCombatSeconds": 8,
            "experienceAtLevelOne": 100, "experienceGrowthFactor": 1.1, "experienceLevelTerm": 10, "monsterExperienceBase": 5, "monsterExperiencePerLevel": 3,
            "experienceMonsterAbovePenaltyPercent": 5, "experienceMonsterAboveLevelCap": 10,
            "experienceMonsterBelowPenaltyPercent": 10, "experienceMonsterBelowLevelCap": 5, "experienceMinimum": 1, "foreignTerritoryExperiencePercent": 100,
            "experiencePartyBonusPercentPerMember": 10, "experiencePartyDivisorSurcharge": 0.5,
            "minAttackIntervalSeconds": 0.5, "minimumDamage": 1, "respawnSeconds": 10
          },
          "baseClasses": [
            { "key": "Martial", "strengthPara": 2, "agilityPara": 1, "staminaPara": 2, "intellectPara": 0.5, "spiritPara": 1, "luckyPara": 1, "attackParaA": 1, "attackParaB": 0.5, "attackParaWeapon": 1, "defensePerSpirit": 1,
              "powerStrength": 1, "powerAgility": 1, "powerStamina": 1, "powerIntellect": 1, "powerSpirit": 1, "powerLucky": 1 },
            { "key": "Priest", "strengthPara": 1, "agilityPara": 1, "staminaPara": 1, "intellectPara": 2, "spiritPara": 1, "luckyPara": 1, "attackParaA": 1, "attackParaB": 0, "attackParaWeapon": 1, "defensePerSpirit": 1,
              "powerStrength": 1, "powerAgility": 1, "powerStamina": 1, "powerIntellect": 1, "powerSpirit": 1, "powerLucky": 1 }
          ]
        }
        """;

    /// <summary>
    /// Must stay above F, because static fields are initialised in the order they are written and F
    /// reads Catalog.
    /// </summary>
    static readonly StatCatalog Catalog = Parse(Stats);
    static readonly StatFormula F = Catalog.Formula;
    internal static StatFormula Formula => F;

    static StatCatalog Parse(string json) => StatCatalog.Parse(json, Fixtures.ReadRoles());

    /// <summary>
    /// Extra members are slipped in just before "minimumDamage", a key that occurs once, so they
    /// land inside the formula object.
    /// </summary>
    static StatFormula With(string members) =>
        Parse(Stats.Replace("\"minimumDamage\"", members + ", \"minimumDamage\"")).Formula;

    /// <summary>
    /// The first row renames the real formula to "old" so that the text stays valid JSON while
    /// "formula" becomes an array. The third shows that a quest share table makes the daily share
    /// mandatory.
    /// </summary>
    [Theory]
    [InlineData("\"formula\": {", "§\"formula\": [], \"old\": {", "\"formula\" phải là một object")]
    [InlineData("\"hitMinPercent\": 20", "§\"hitMinPercent\": 99", "\"hitMinPercent\" lớn hơn \"hitMaxPercent\" — không có tỉ lệ nào thoả cả hai")]
    [InlineData("\"formula\": {", "\"formula\": §{ \"questLevelSharePercentByLevel\": [],", "thiếu trường bắt buộc \"dailyQuestLevelSharePercent\"")]
    [InlineData("\"levelCap\": 10", "\"levelCap\": 10, \"experiencePartySharePercentBySize\": [{ \"members\": 4, \"percent\": 1 }, §{ \"members\": 2, \"percent\": 1 }]", "experiencePartySharePercentBySize phải tăng dần theo members")]
    [InlineData("\"key\": \"Priest\"", "§\"key\": \"Monk\"", "base class \"Monk\" không có trong bảng \"baseClasses\" của config/roles.json")]
    [InlineData("\"baseClasses\": [", "\"roles\": [{ §\"key\": \"X\" }], \"baseClasses\": [", "role \"X\" không có trong bảng \"roles\" của config/roles.json")]
    public void Faults_name_their_line(string old, string changed, string message) =>
        ConfigFaults.Check(Stats, old, changed, message, json => Parse(json));

    [Fact]
    public void Step_tables_hold_from_their_key_on()
    {
        var formula = With("""
            "experiencePartySharePercentBySize": [{ "members": 2, "percent": 60 }, { "members": 4, "percent": 40 }],
            "questLevelSharePercentByLevel": [{ "fromLevel": 5, "percent": 20 }], "dailyQuestLevelSharePercent": 8,
            "monsterExperienceScale": 3
            """);
        // A row holds until the next one starts: 3 members use the row for 2, and 9 the row for 4.
        // Below the first row the answer is -1, meaning no share is set.
        Assert.Equal([-1, 60, 60, 40], new[] { 1, 2, 3, 9 }.Select(formula.ExperiencePartySharePercent));
        Assert.Equal((true, 5, 8), (formula.QuestRewardsByLevelShare, formula.QuestLevelShareFromLevel, formula.DailyQuestSharePercent(1)));
        // Not set in this configuration, so it takes over the value of monsterExperienceScale.
        Assert.Equal(3, formula.QuestLowLevelExperienceScale);
        Assert.Equal((false, int.MaxValue, 0), (F.QuestRewardsByLevelShare, F.QuestLevelShareFromLevel, F.DailyQuestSharePercent(1)));
    }

    [Fact]
    public void A_character_is_derived_from_level_class_and_gear()
    {
        var profile = Catalog.Resolve(new RoleId(7), new BaseClassId(1));
        var attributes = CombatMath.BaseAttributes(1, profile, F);
        // At level 1, class weights of 2, 1 and 0.5 come to 8, 4 and 2.
        Assert.Equal(new Attributes(8, 4, 8, 2, 4, 4), attributes);

        var sword = Fixtures.ReadWeapons().All[0];
        var gear = new EquipmentStats(20) with { Hp = 16, WeaponAttackBonus = 2, HitLevel = 1 };
        var armed = CombatMath.Derive(attributes, 1, profile, sword, gear, F);
        // HP is 8 stamina × 10.5 plus 16 from gear, which is 100. MP is 2 intellect × 8.3 = 16.6,
        // rounded to 17. Defence is 20 from gear plus 4 spirit.
        Assert.Equal("HP 100 MP 17 ATK 15-18 MATK 2 DEF 24", armed.ToString());
        Assert.Equal((5, 4, 1.5, 2.0), (armed.HitLevel, armed.CriticalLevel, armed.AttackInterval, armed.AttackRange));

        var unarmed = CombatMath.Derive(attributes, 1, profile, null, EquipmentStats.None, F);
        Assert.Equal((7, 7, 1.4), (unarmed.MinPhysicalAttack, unarmed.MaxPhysicalAttack, unarmed.AttackRange));

        // Sums stop at the limit instead of turning negative.
        var huge = CombatMath.Derive(attributes with { Stamina = int.MaxValue }, 1, profile, null, gear, F);
        Assert.Equal(int.MaxValue, huge.MaxHp);
    }

    /// <summary>
    /// One level up or down moves the factor by the same 0.0309. The last row has a gap of 25, well
    /// past the levelDifferenceCap of 10.
    /// </summary>
    [Theory]
    [InlineData(5, 5, 1)]
    [InlineData(6, 5, 1.0309)]
    [InlineData(5, 6, 0.9691)]
    [InlineData(35, 10, 1.6314)]
    public void Levels_above_the_target_hit_harder(int attacker, int target, double factor) =>
        Assert.Equal(factor, CombatMath.LevelBonus(attacker, target, 10, F), 4);

    [Fact]
    public void Chances_stay_within_their_limits()
    {
        var weak = default(CombatStats);
        var strong = weak with { Lucky = 100000, HitLevel = 100000, CriticalLevel = 100000, DuckLevel = 100000, MagicCriticalLevel = 100000 };
        // Both ends are limits from the configuration, hitMinPercent and hitMaxPercent. On the
        // next line, level -10 cancels hitLevelOffset, and the undefined quotient must still end
        // at the minimum.
        Assert.Equal((20, 98), (CombatMath.HitPercent(weak, 1, 90, F), CombatMath.HitPercent(strong, 1, 1, F)));
        Assert.Equal(20, CombatMath.HitPercent(weak, -10, 1, F)); // 0 / 0
        // At equal levels the base is 85 + 10. A resistance of 10 over magicHitResistDivisor 20
        // takes away 50 points.
        Assert.Equal(95 - 50, CombatMath.MagicHitPercent(weak, 1, 1, 10, F), 9);
        Assert.Equal((0, 40), (CombatMath.DuckPercent(weak, 1, 50, F), CombatMath.DuckPercent(strong, 1, 1, F)));
        Assert.Equal((0, 50), (CombatMath.CriticalPercent(weak, 1, 9, F), CombatMath.CriticalPercent(strong, 1, 1, F)));
        Assert.Equal((0, 50), (CombatMath.MagicCriticalPercent(strong, 1, 90, F), CombatMath.MagicCriticalPercent(strong, 1, 1, F)));
    }

    [Fact]
    public void Damage_is_mitigated_but_never_nothing()
    {
        // At level 5 the constant part is 5 × 20 + 100 = 200, so 200 defence halves the damage.
        // Magic resistance counts double, so 100 does the same on the next line.
        Assert.Equal(50, CombatMath.PhysicalDamage(5, 100, 5, 200, F));
        Assert.Equal(50, CombatMath.MagicDamage(5, 100, 5, 100, F));
        Assert.Equal(1, CombatMath.PhysicalDamage(5, -100, 5, 0, F));
        Assert.Equal(0.9999, CombatMath.Mitigation(1e12, 1, F));
        // The last two arguments are a multiplier and an addition: 2 + 0.5 gives 250. A multiplier
        // of 0 falls back to criticalMultiplier 1.5, and one below 1 cannot make a critical hit
        // weaker than a normal one.
        Assert.Equal(250, CombatMath.CriticalDamage(100, 0, F, 2, 0.5));
        Assert.Equal(150, CombatMath.CriticalDamage(100, 0, F, 0, 0));
        Assert.Equal(100, CombatMath.CriticalDamage(100, 0, F, 0.2, 0));
        Assert.Equal(100, CombatMath.HealBase(100, int.MaxValue));
    }

    [Fact]
    public void Regeneration_is_slower_in_a_fight()
    {
        Assert.Equal(20, CombatMath.RegenPerInterval(1000, F, inCombat: false, isHp: true));
        // In a fight, 2 percent of 1000 is multiplied by 0.3 for HP and 0.5 for MP.
        Assert.Equal(6, CombatMath.RegenPerInterval(1000, F, inCombat: true, isHp: true));
        Assert.Equal(10, CombatMath.RegenPerInterval(1000, F, inCombat: true, isHp: false));
        // 2 percent of 2 is raised to regenMinimum 3, then held at the maximum of 2.
        Assert.Equal(2, CombatMath.RegenPerInterval(2, F, inCombat: false, isHp: true));
    }

    /// <summary>
    /// A chance of 0 still wins at roll 0.005 but no longer at 0.01. A negative chance or NaN loses
    /// even on the best roll, 0.
    /// </summary>
    [Theory]
    [InlineData(0.005, 0, true)]
    [InlineData(0.01, 0, false)]
    [InlineData(0.999, 99, true)]
    [InlineData(0, -1, false)]
    [InlineData(0, double.NaN, false)]
    public void A_roll_is_generous_by_one_point(double roll, double percent, bool succeeds) =>
        Assert.Equal(succeeds, CombatMath.Succeeds(roll, percent));

    [Fact]
    public void Every_value_of_the_attack_range_is_equally_likely()
    {
        var stats = default(CombatStats) with { MinPhysicalAttack = 10, MaxPhysicalAttack = 20 };
        // Rolls outside 0..1 are held at the ends, so a roll of exactly 1 gives 20 and not a value
        // past the maximum.
        Assert.Equal([10, 10, 15, 20, 20], new[] { -1, 0, 0.5, 1, 2 }.Select(roll => CombatMath.AttackRoll(stats, roll)));
    }

    [Fact]
    public void Power_weighs_the_attributes()
    {
        Assert.Equal(210, CombatPower.Compute(new(1, 1, 1, 1, 1, 1), new(10, 20, 30, 40, 50, 60)));
        // The product 1.5 is cut down to 1, not rounded; the next two lines keep the result at 0
        // for negative attributes and missing weights.
        Assert.Equal(1, CombatPower.Compute(new(0.5, 0, 0, 0, 0, 0), new(3, 0, 0, 0, 0, 0)));
        Assert.Equal(0, CombatPower.Compute(new(1, 1, 1, 1, 1, 1), new(-9, 0, 0, 0, 0, 0)));
        Assert.Equal(0, CombatPower.Compute(null, new(9, 9, 9, 9, 9, 9)));
    }

    [Fact]
    public void Levels_cost_more_and_more()
    {
        // Each level costs the previous cost × 1.1 plus 10 per level above the first: 110 + 10 =
        // 120, then 132 + 20 = 152. The multiplier table below applies afterwards, 152 × 1.5 =
        // 228.
        Assert.Equal([100L, 100, 120, 152], new[] { -5, 1, 2, 3 }.Select(level => ExperienceMath.RequiredForLevel(level, F)));
        var steeper = With("\"experienceRequiredMultiplierByLevel\": [{ \"fromLevel\": 3, \"multiplier\": 1.5 }]");
        Assert.Equal([120L, 228], new[] { 2, 3 }.Select(level => ExperienceMath.RequiredForLevel(level, steeper)));
        // The bar never shows 100, even for an amount far above what the level needs.
        Assert.Equal([0, 99, 99], new long[] { 0, 99, long.MaxValue }.Select(held => ExperienceMath.PercentOfBar(1, held, F)));
    }

    /// <summary>
    /// In the second row 225 pays 100 and then 120, leaving 5 at level 3. The third row shows that
    /// without a gain, held experience above the requirement causes no level. The fourth pulls
    /// level 99 down to the cap and -5 up to 0.
    /// </summary>
    [Theory]
    [InlineData(1, 90, 40, 2, 30, 1)]
    [InlineData(1, 0, 225, 3, 5, 2)]
    [InlineData(1, 500, 0, 1, 500, 0)]
    [InlineData(99, -5, 0, 10, 0, 0)]
    [InlineData(1, 1, long.MaxValue, 10, -1, 9)] // at the cap the bar stays one short of full
    public void A_gain_raises_levels_up_to_the_cap(int level, long held, long gained, int newLevel, long left, int levels)
    {
        var progress = ExperienceMath.Grant(level, held, gained, F);
        // A left of -1 in the row stands for one less than the requirement, which saves writing
        // out the cost of level 10.
        Assert.Equal((newLevel, left < 0 ? progress.Required - 1 : left, levels), (progress.Level, progress.Experience, progress.LevelsGained));
    }

    [Fact]
    public void A_kill_pays_by_level_gap_and_party()
    {
        // A monster 3 levels below costs 3 × 10 percent, so 70 remain. At 6 below, past the limit
        // of 5, the experienceMinimum of 1 is paid.
        Assert.Equal(70, ExperienceMath.ExperienceFromMonster(8, 5, 100, F));
        Assert.Equal(1, ExperienceMath.ExperienceFromMonster(8, 2, 100, F));
        Assert.Equal(45, ExperienceMath.ExperienceFromMonster(8, 5, 100, 3, F));
        var shared = With("\"experiencePartySharePercentBySize\": [{ \"members\": 2, \"percent\": 50 }]");
        // The share table replaces the bonus and divisor: its row for 2 members also serves 3, and
        // half of 70 is 35.
        Assert.Equal(35, ExperienceMath.ExperienceFromMonster(8, 5, 100, 3, shared));
        Assert.True(ExperienceMath.ExperienceFromMonster(5, 5, int.MaxValue, 3, F) > 1_000_000);
    }
}

/// <summary>
/// Tests the reading of monster entries and their conversion by tier. The fault rows show that
/// names are matched with case, that references to tiers must exist and that ranges are checked
/// during parsing.
/// </summary>
public class MonsterCatalogTests
{
    const string Monsters = """
        {
          "monsters": [{ "key": "Soi", "id": 1, "name": "Sói", "level": 1, "tier": "Boss", "behavior": "Passive",
            "strength": 0, "agility": 5, "stamina": 5, "intellect": 0, "spirit": 0, "lucky": 0, "defense": 2, "magicResist": 3,
            "minAttack": 7, "maxAttack": 9, "money": 5, "attackRange": 1.5, "attackInterval": 2, "respawnSeconds": 10,
            "dropTable": [{ "odds": 0.5, "item": "Da", "max": 1 }], "spriteId": "12", "animId": 70000, "hpScale": 1.5, "experienceScale": 0.5 }],
          "tiers": [{ "key": "Boss", "name": "Trùm", "hpFactor": 2, "mpFactor": 1, "attackFactor": 1.5, "experienceFactor": 1 }]
        }
        """;

    [Theory]
    [InlineData("\"tier\": \"Boss\"", "§\"tier\": \"La\"", "quái \"Soi\" thuộc bậc \"La\" không có trong bảng \"tiers\"")]
    [InlineData("\"Passive\"", "§\"passive\"", "quái \"Soi\" có behavior \"passive\"; chỉ nhận Passive/Aggressive")]
    [InlineData("\"minAttack\": 7", "§\"minAttack\": 10", "quái \"Soi\" có minAttack 10 lớn hơn maxAttack 9")]
    [InlineData("\"money\": 5", "§\"boss\": 1, \"money\": 5", "\"boss\" của \"Soi\" phải là true/false")]
    [InlineData("[{ \"odds\"", "[§5, { \"odds\"", "mỗi dòng trong \"dropTable\" của \"Soi\" phải là một object")]
    [InlineData("\"hpScale\": 1.5", "§\"scalePercent\": 20", "\"scalePercent\" của \"Soi\" là 20, ngoài khoảng cho phép 25..400")]
    public void Faults_name_their_line(string old, string changed, string message) =>
        ConfigFaults.Check(Monsters, old, changed, message, json => MonsterCatalog.Parse(json));

    [Fact]
    public void A_monster_fights_by_its_tier()
    {
        var monster = MonsterCatalog.Parse(Monsters).All[0];
        // A spriteId written as text is read as 0, animId keeps its low 16 bits (70000 - 65536 =
        // 4464), and a missing scalePercent becomes 100.
        Assert.Equal((0, 4464, 100), (monster.SpriteId, monster.AnimId, monster.ScalePercent));
        var stats = monster.ToCombatStats(CombatTests.Formula);
        // HP is 5 stamina × 10.5 × tier factor 2 × hpScale 1.5 = 157.5, cut to 157. Attack 7 and 9
        // times 1.5 are cut likewise, to 10 and 13.
        Assert.Equal((157, 10, 13, 3), (stats.MaxHp, stats.MinPhysicalAttack, stats.MaxPhysicalAttack, stats.MagicResist));
        Assert.Equal(2, monster.BaseExperience(CombatTests.Formula)); // half of 5, to the even neighbour
    }
}
