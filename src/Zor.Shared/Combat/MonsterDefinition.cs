/*
 * Holds the fixed data of a monster and turns it into combat stats and experience on request. The
 * definition keeps the monster's own values unscaled, while its tier carries the factors laid over
 * them. ToCombatStats and BaseExperience combine the two on each call with the formula passed in,
 * so a changed formula needs no rebuilt definition.
 */
namespace Zor.Shared;

public enum MonsterBehavior : byte
{
    Passive = 0,
    Aggressive = 1,
}

/// <summary>A named set of factors, such as those of a leader of the pack.</summary>
public sealed record EntityTier(
    string Key, string DisplayName, double HpFactor, double MpFactor, double AttackFactor, double ExperienceFactor)
{
    public override string ToString() => Key;
}

public sealed record MonsterDrop(string ItemKey, double Odds, int Max)
{
    public override string ToString() => ItemKey;
}

public sealed class MonsterDefinition
{
    public required string Key { get; init; }
    public required ushort Id { get; init; }
    public required string DisplayName { get; init; }
    public int Level { get; init; }
    public required EntityTier Tier { get; init; }
    public MonsterBehavior Behavior { get; init; }
    public Attributes Attributes { get; init; }
    public int Defense { get; init; }
    public int MagicResist { get; init; }
    public int MinAttack { get; init; }
    public int MaxAttack { get; init; }
    public bool IsBoss { get; init; }

    /// <summary>Leads a pack in the open world; mere elites have less health.</summary>
    public bool IsLeader => !IsBoss && Tier.HpFactor >= 2;
    public int Money { get; init; }

    /// <summary>In tiles.</summary>
    public double AttackRange { get; init; }

    /// <summary>In seconds.</summary>
    public double AttackInterval { get; init; }

    public double RespawnSeconds { get; init; }
    public IReadOnlyList<MonsterDrop> DropTable { get; init; } = [];
    public int DropRollsMin { get; init; }
    public int DropRollsMax { get; init; }
    public ushort SpriteId { get; init; }
    public ushort AnimId { get; init; }
    public int ScalePercent { get; init; }
    public bool KillerLoots { get; init; }
    public bool FieldSpawn { get; init; }
    public bool UnboxDrops { get; init; }
    public bool GuaranteeLegendary { get; init; }

    /// <summary>The skill it casts, or 0.</summary>
    public int SkillId { get; init; }

    /// <summary>
    /// Multiplies the tier's HpFactor. It has no initializer, so a plain monster needs 1 written
    /// here; left out, it is 0.
    /// </summary>
    public double HpScale { get; init; }
    public double ExperienceScale { get; init; }
    public double DamageScale { get; init; }

    public bool HasDropTable => DropTable.Count > 0;

    /// <summary>
    /// The tier's factor is applied to both attack bounds before truncation: 7 with a factor of 1.5
    /// gives 10.5, so 10. Health gets one combined factor, such as 2 × 1.5 = 3.
    /// </summary>
    public CombatStats ToCombatStats(StatFormula formula) => CombatMath.DeriveMonster(
        Attributes, Level, Num.Truncate(Tier.AttackFactor * MinAttack), Num.Truncate(Tier.AttackFactor * MaxAttack),
        Defense, MagicResist, AttackInterval, AttackRange, Tier.HpFactor * HpScale, Tier.MpFactor, formula);

    public int BaseExperience(StatFormula formula)
    {
        var plain = ExperienceMath.MonsterBaseExperience(Level, Tier.ExperienceFactor, formula);
        // A scale of exactly 1 passes the plain value through, without the floor of 1. Otherwise 5
        // at 0.5 gives 2.5, rounded to the even 2, and 5 at 0.01 rounds to 0 and is lifted to 1.
        return ExperienceScale == 1 ? plain : Math.Max(1, Num.RoundEven(ExperienceScale * plain));
    }

    public override string ToString() => Key;
}
