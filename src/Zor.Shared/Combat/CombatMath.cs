/*
 * Works without state: the same arguments give the same figures. Derive and DeriveMonster build a
 * CombatStats, which the percent methods then read together with the levels of both sides. A
 * physical blow runs from AttackRoll through PhysicalDamage to CriticalDamage, with Succeeds
 * judging each percent against a roll; MagicDamage shares the same mitigation and level bonus.
 * Fractions are kept as double until the last step of each figure, so moving a truncation changes
 * results.
 */
namespace Zor.Shared;

/// <summary>
/// Turns attributes, level, class, weapon and equipment into fighting figures, and figures into chances and damage.
/// Chances are percents; rolls are numbers from 0 to 1 that the caller draws. All constants come from the statistics file.
/// </summary>
public static class CombatMath
{
    /// <summary>What a healing skill restores for each point of magic attack.</summary>
    public const int HealPoolPerMagicAttack = 15;

    /// <summary>No defence blocks a whole hit.</summary>
    const double MaxMitigation = 0.9999;

    /// <summary>
    /// Levels of 0 or less count as 1, and levels above the cap count as the cap.
    /// </summary>
    public static int ClampLevel(int level, StatFormula formula) => level <= 0 ? 1 : Math.Min(level, formula.LevelCap);

    /// <summary>As <see cref="Math.Clamp(double, double, double)"/>, but what is not a number becomes the minimum.</summary>
    public static double Clamp(double value, double min, double max) => value > max ? max : value >= min ? value : min;

    /// <summary>
    /// Grows with the square of the shifted level over a linear divisor. At level 10 with offset
    /// 10, divisor 10 and para 1 it gives 20 * 20 / 20 = 20.
    /// </summary>
    public static int BaseAttribute(int level, double para, StatFormula formula)
    {
        var l = ClampLevel(level, formula);
        var x = l + formula.AttributeCurveOffset;
        return Num.Truncate(x * (x * para) / (l + formula.AttributeCurveDivisor));
    }

    /// <summary>
    /// The six attributes share one curve and differ only in the profile's para value.
    /// </summary>
    public static Attributes BaseAttributes(int level, StatProfile profile, StatFormula formula)
    {
        ArgumentNullException.ThrowIfNull(profile);
        return new(
            BaseAttribute(level, profile.StrengthPara, formula),
            BaseAttribute(level, profile.AgilityPara, formula),
            BaseAttribute(level, profile.StaminaPara, formula),
            BaseAttribute(level, profile.IntellectPara, formula),
            BaseAttribute(level, profile.SpiritPara, formula),
            BaseAttribute(level, profile.LuckyPara, formula));
    }

    /// <summary>
    /// Negative stamina counts as 0, and the result is at least 1, so even an entity without
    /// stamina has a hit point.
    /// </summary>
    public static int MaxHp(int stamina, int level, StatFormula formula, double tier)
    {
        var perPoint = formula.HpPerStaminaBase + ClampLevel(level, formula) * formula.HpPerStaminaPerLevel;
        return Math.Max(1, Num.Truncate(perPoint * Math.Max(0, stamina) * tier));
    }

    /// <summary>
    /// Adding 0.5 before truncating rounds to the nearest whole number, unlike MaxHp: 12.6 becomes
    /// 13. The result may be 0.
    /// </summary>
    public static int MaxMp(int intellect, int level, StatFormula formula, double tier)
    {
        var perPoint = formula.MpPerIntellectBase + ClampLevel(level, formula) * formula.MpPerIntellectPerLevel;
        return Math.Max(0, Num.Truncate(Math.Max(0, intellect) * tier * perPoint + 0.5));
    }

    /// <summary>
    /// A character's figures. Attribute bonuses of the equipment must already be in <paramref name="attributes"/>.
    /// </summary>
    public static CombatStats Derive(
        Attributes attributes, int level, StatProfile profile, WeaponDefinition? weapon, EquipmentStats equipment,
        StatFormula f)
    {
        ArgumentNullException.ThrowIfNull(profile);
        ArgumentNullException.ThrowIfNull(f);
        // The weapon's interval both scales the body's part of the attack and becomes the stats'
        // AttackInterval.
        var interval = weapon?.ImmobilityTime ?? f.UnarmedImmobilityTime;
        var body = (profile.AttackParaA * attributes.Strength + profile.AttackParaB * attributes.Agility)
            / f.AttackAttributeDivisor;
        // Attack yields the weapon's end plus interval * body: end 100, bonus 20, interval 2 and
        // body 30 give 2 * (120 / 2 + 30) = 180. Without a weapon the end is null, so
        // WeaponAttackBonus is left out as well and only the body counts.
        var low = Math.Max(0, Attack(weapon?.MinAttack));
        // Never below low, so AttackRoll gets an ordered range.
        var high = Math.Max(low, Attack(weapon?.MaxAttack));
        // Equipment figures are added flat after the attributes are converted. Spirit raises only
        // defence; resistances come from equipment alone.
        return new(
            MaxHp: Sum(MaxHp(attributes.Stamina, level, f, tier: 1), equipment.Hp),
            MaxMp: Sum(MaxMp(attributes.Intellect, level, f, tier: 1), equipment.Mp),
            MinPhysicalAttack: low,
            MaxPhysicalAttack: high,
            MagicAttack: Sum(
                Num.Truncate(attributes.Intellect / f.MagicAttackPerIntellectDivisor), equipment.WeaponMagicAttack),
            Defense: Num.Saturate(equipment.Defense + (long)attributes.Spirit * profile.DefensePerSpirit),
            Resistances: equipment.Resistances,
            HitLevel: Sum(attributes.Lucky, equipment.HitLevel),
            CriticalLevel: Sum(
                LevelFrom(attributes.Agility, attributes.Lucky, f.CriticalLevelDivisor), equipment.PhysicalCritical),
            DuckLevel: Sum(LevelFrom(attributes.Agility, attributes.Lucky, f.DuckLevelDivisor), equipment.DuckLevel),
            Agility: attributes.Agility,
            Lucky: attributes.Lucky,
            AttackInterval: interval,
            AttackRange: weapon?.AttackRange ?? f.UnarmedAttackRange,
            MagicCriticalLevel: Sum(
                LevelFrom(attributes.Intellect, attributes.Lucky, f.MagicCriticalLevelDivisor), equipment.MagicCritical),
            CriticalMultiplier: profile.CriticalMultiplier,
            CriticalBonus: 0);

        // A slow weapon hits harder: the body's part counts for every second of its interval.
        int Attack(int? end) =>
            Num.Truncate(interval * ((end is null ? 0 : Sum(end.Value, equipment.WeaponAttackBonus)) / interval + body));
    }

    /// <summary>
    /// Attack, defence and resistance are taken as given, so strength and spirit have no effect
    /// here. Stamina, intellect, agility and lucky go through the same formulas as a character's.
    /// The multiplier of 0 makes CriticalDamage use the formula's own.
    /// </summary>
    public static CombatStats DeriveMonster(
        Attributes attributes, int level, int minAttack, int maxAttack, int defense, int magicResist,
        double attackInterval, double attackRange, double hpTier, double mpTier, StatFormula f)
    {
        ArgumentNullException.ThrowIfNull(f);
        return new(
            MaxHp: MaxHp(attributes.Stamina, level, f, hpTier),
            MaxMp: MaxMp(attributes.Intellect, level, f, mpTier),
            MinPhysicalAttack: minAttack,
            MaxPhysicalAttack: Math.Max(minAttack, maxAttack),
            MagicAttack: Num.Truncate(attributes.Intellect / f.MagicAttackPerIntellectDivisor),
            Defense: defense,
            Resistances: MagicResistances.Uniform(magicResist),
            HitLevel: attributes.Lucky,
            CriticalLevel: LevelFrom(attributes.Agility, attributes.Lucky, f.CriticalLevelDivisor),
            DuckLevel: LevelFrom(attributes.Agility, attributes.Lucky, f.DuckLevelDivisor),
            Agility: attributes.Agility,
            Lucky: attributes.Lucky,
            AttackInterval: attackInterval,
            AttackRange: attackRange,
            MagicCriticalLevel: LevelFrom(attributes.Intellect, attributes.Lucky, f.MagicCriticalLevelDivisor),
            CriticalMultiplier: 0,
            CriticalBonus: 0);
    }

    /// <summary>
    /// The physical chance starts from a fixed base; the target's side enters only through its
    /// level.
    /// </summary>
    public static double HitPercent(CombatStats attacker, int attackerLevel, int targetLevel, StatFormula f) =>
        HitPercent(f.HitBasePercent, attacker, attackerLevel, targetLevel, f);

    public static double MagicHitPercent(
        CombatStats attacker, int attackerLevel, int targetLevel, int targetResist, StatFormula f)
    {
        // Resistance is weighed against the target's level: resist 50 with divisor 5 at level 10
        // takes off 100 points. The level counts as at least 1 to keep the divisor from becoming 0
        // through it.
        var resisted = 100.0 * targetResist / (f.MagicHitResistDivisor * Math.Max(1, targetLevel));
        // A target with little resistance raises the start above the base, by HitResistPercent
        // less what was resisted.
        var start = f.MagicHitBasePercent + (f.MagicHitResistPercent - resisted);
        return HitPercent(start, attacker, attackerLevel, targetLevel, f);
    }

    /// <summary>Luck, the gap of levels and the hit level count alike in both chances.</summary>
    static double HitPercent(double start, CombatStats attacker, int attackerLevel, int targetLevel, StatFormula f)
    {
        // Luck has diminishing returns: with a constant of 100, luck 100 earns half of
        // HitLuckyPercent and more luck only approaches the whole. A higher target costs chance,
        // but a lower one gives no bonus.
        var chance = start
            + f.HitLuckyPercent * attacker.Lucky / (f.HitLuckyConstant + attacker.Lucky)
            - f.HitLevelPenaltyPercent * Math.Max(0, targetLevel - attackerLevel)
            + f.HitLevelFactor * attacker.HitLevel / Square(f.HitLevelOffset + attackerLevel);
        return Clamp(chance, f.HitMinPercent, f.HitMaxPercent);
    }

    public static double DuckPercent(CombatStats target, int targetLevel, int attackerLevel, StatFormula f)
    {
        // Judged at the target's own level. Weight 1, duck level 50, agility 30 and lucky 20 make
        // 100; with bonus 10, offset 30 and level 20 the chance is 100 * 50 / 2500 = 2 percent.
        var chance = (f.DuckLevelWeight * target.DuckLevel + target.Agility + target.Lucky)
            * (f.DuckLevelBonus + 2.0 * targetLevel) / Square(f.DuckLevelOffset + targetLevel);
        return Clamp(chance - f.DuckLevelPenaltyPercent * Math.Max(0, attackerLevel - targetLevel), 0, f.DuckMaxPercent);
    }

    public static double CriticalPercent(CombatStats attacker, int attackerLevel, int targetLevel, StatFormula f)
    {
        // Same shape as DuckPercent, but at the attacker's level, so an unchanged critical level
        // is worth less as that level rises. Agility and lucky are already inside CriticalLevel.
        var chance = f.CriticalLevelWeight * attacker.CriticalLevel
            * (f.CriticalLevelBonus + 2.0 * attackerLevel) / Square(f.CriticalLevelOffset + attackerLevel);
        var penalty = f.CriticalLevelPenaltyPercent * Math.Max(0, targetLevel - attackerLevel);
        return Clamp(chance - penalty, 0, f.CriticalMaxPercent);
    }

    /// <summary>Unlike the physical chance, the gap of levels works in the denominator.</summary>
    public static double MagicCriticalPercent(CombatStats attacker, int attackerLevel, int targetLevel, StatFormula f)
    {
        var divisor = Square(f.MagicCriticalLevelOffset + attackerLevel)
            - f.MagicCriticalLevelDiffPenalty * Math.Max(0, targetLevel - attackerLevel);
        if (divisor <= 0) return 0;
        var chance = f.MagicCriticalLevelWeight * attacker.MagicCriticalLevel
            * (f.MagicCriticalLevelBonus + 2.0 * attackerLevel) / divisor;
        return Clamp(chance, 0, f.MagicCriticalMaxPercent);
    }

    /// <summary>
    /// The skill's own damage counts between once and twice, more as the skill level nears or
    /// passes the attacker's. Skill 10, attacker 10 and damage 100 give 30 * 100 / 20 = 150; a cast
    /// of 1 second with magic attack 60 and divisor 4 adds 30, in all 180. The extra second lets an
    /// instant cast still use magic attack.
    /// </summary>
    public static double MagicSkillAttack(
        int magicAttack, int skillMagicDamage, double castSeconds, int attackerLevel, int skillLevel, StatFormula f)
    {
        // With both levels at 0 the quotient below would be 0 / 0, so each counts as at least 1.
        double skill = Math.Max(1, skillLevel);
        double attacker = Math.Max(1, attackerLevel);
        return (2 * skill + attacker) * skillMagicDamage / (skill + attacker)
            + (castSeconds + 1) * magicAttack / f.MagicSkillCastDivisor;
    }

    /// <summary>
    /// A tie stays physical; the upper end of the physical range is what counts.
    /// </summary>
    public static bool BasicAttackIsMagic(CombatStats attacker) => attacker.MaxPhysicalAttack < attacker.MagicAttack;

    /// <summary>
    /// Matches the magic attack term of MagicSkillAttack, with the interval in place of cast time
    /// plus one. Intervals under a second count as a full one.
    /// </summary>
    public static double BasicMagicAttack(CombatStats attacker, StatFormula f) =>
        Math.Max(1, attacker.AttackInterval) * attacker.MagicAttack / f.MagicSkillCastDivisor;

    /// <summary>The part of a hit that defence takes away.</summary>
    public static double Mitigation(double defense, int targetLevel, StatFormula f)
    {
        if (defense <= 0) return 0;
        // Defence stands on both sides of the quotient, so each further point is worth less.
        // Constant 100, factor 10, level 20 and defence 300 give 300 / 600 = 0.5.
        var divisor = f.DefenseConstant + (f.DefenseLevelFactor * Math.Max(1, targetLevel) + defense);
        return divisor <= 0 ? 0 : Clamp(defense / divisor, 0, MaxMitigation);
    }

    /// <summary>A factor around 1 that grows in a half sine over the gap of levels, up to its cap.</summary>
    public static double LevelBonus(int attackerLevel, int targetLevel, double bonusPercent, StatFormula f)
    {
        // Subtracted as long so that extreme levels can't overflow.
        var gap = Math.Clamp((long)attackerLevel - targetLevel, -f.LevelDifferenceCap, f.LevelDifferenceCap);
        double sum = 0;
        // Adds one sine step of 18 degrees per level. A gap of 3 sums to 0.309 + 0.588 + 0.809 =
        // 1.706, so 10 percent gives a factor of 1.171, and a gap of -3 gives 0.829. Steps past 10
        // change sign, so a cap above 10 would let the bonus shrink again.
        for (var k = 1; k <= Math.Abs(gap); k++) sum += Math.Sin(Math.Sign(gap) * k * Math.PI / 10);
        return 1 + sum * bonusPercent / 100;
    }

    public static int PhysicalDamage(int attackerLevel, double attack, int targetLevel, double defense, StatFormula f) =>
        Damage(attack, Mitigation(defense, targetLevel, f),
            LevelBonus(attackerLevel, targetLevel, f.PhysicalLevelBonusPercent, f), f);

    /// <summary>
    /// Resistance is scaled by MagicResistFactor and then follows the same curve as defence.
    /// </summary>
    public static int MagicDamage(
        int attackerLevel, double magicAttack, int targetLevel, double magicResist, StatFormula f) =>
        Damage(magicAttack, Mitigation(f.MagicResistFactor * magicResist, targetLevel, f),
            LevelBonus(attackerLevel, targetLevel, f.MagicLevelBonusPercent, f), f);

    /// <summary>
    /// Attack 200, mitigation 0.5 and bonus 1.171 give 117.1, cut to 117. Negative attack counts as
    /// 0 and ends at the minimum.
    /// </summary>
    static int Damage(double attack, double mitigation, double levelBonus, StatFormula f) =>
        AtLeastMinimum(Math.Max(0, attack) * (1 - mitigation) * levelBonus, f);

    public static int AtLeastMinimum(double damage, StatFormula f) => Math.Max(f.MinimumDamage, Num.Truncate(damage));

    /// <summary>Never less than the plain hit.</summary>
    public static int CriticalDamage(int damage, int lucky, StatFormula f, double multiplier, double bonus)
    {
        var factor = multiplier > 0 ? multiplier : f.CriticalMultiplier;
        // Damage 100 with factor 1.5, bonus 0.2, lucky 50, CriticalLuckyBonus 1 and divisor 100
        // gives 170 + 50 = 220. Negative luck counts as 0.
        var critical = (factor + bonus) * damage
            + f.CriticalLuckyBonus * damage * Math.Max(0, lucky) / f.CriticalLuckyDivisor;
        return Math.Max(damage, Num.Truncate(critical));
    }

    /// <summary>
    /// Magic attack 100 makes a pool of 1500, which a target with 1200 max HP cuts to 1200. The
    /// product is made in long, and the lower bound keeps the cast within int.
    /// </summary>
    public static int HealBase(int targetMaxHp, int casterMagicAttack) =>
        (int)Math.Min(targetMaxHp, Math.Max(int.MinValue, (long)casterMagicAttack * HealPoolPerMagicAttack));

    public static int RegenPerInterval(int maxValue, StatFormula f, bool inCombat, bool isHp)
    {
        if (maxValue <= 0) return 0;
        var amount = f.RegenPercentOfMax * maxValue / 100;
        if (inCombat) amount *= isHp ? f.RegenInCombatHpFactor : f.RegenInCombatMpFactor;
        // The minimum applies after the combat factor, so even a factor of 0 restores something.
        // The maximum comes last: a max value of 3 with a minimum of 5 gives 3.
        return Math.Min(maxValue, Math.Max(f.RegenMinimum, Num.Truncate(amount)));
    }

    /// <summary>Generous by one point: a chance of 0 still succeeds once in a hundred rolls.</summary>
    public static bool Succeeds(double roll, double percent) => percent >= 0 && Math.Floor(roll * 100) <= percent;

    /// <summary>A value of the attack range, each equally likely.</summary>
    public static int AttackRoll(CombatStats stats, double roll)
    {
        var spread = (long)stats.MaxPhysicalAttack - stats.MinPhysicalAttack;
        if (spread < 1) return stats.MinPhysicalAttack;
        // Spread + 1 counts both ends: for 10 to 12 a roll of 0.5 gives step 1 and so 11.
        var step = Num.TruncateLong(Clamp(roll, 0, 1) * (spread + 1));
        // A roll of exactly 1 steps one past the top, and this cap brings it back.
        return (int)Math.Min(stats.MaxPhysicalAttack, stats.MinPhysicalAttack + step);
    }

    static int LevelFrom(int first, int second, double divisor) => Num.Truncate(((long)first + second) / divisor);

    /// <summary>
    /// Added in long, so Num.Saturate sees the true sum and not a wrapped one.
    /// </summary>
    static int Sum(int a, int b) => Num.Saturate((long)a + b);

    static double Square(double value) => value * value;
}
