namespace Zor.Shared;

/// <summary>The fighting figures of one entity, derived from its attributes, level and equipment.</summary>
/// <param name="Agility">Kept for the duck formula.</param>
/// <param name="Lucky">Kept for the hit, duck and critical-damage formulas.</param>
/// <param name="AttackInterval">Seconds between basic attacks.</param>
/// <param name="AttackRange">Reach in tiles.</param>
/// <param name="CriticalMultiplier">Damage factor of a critical hit; at 0 or less the formula's own applies.</param>
/// <param name="CriticalBonus">Added to that factor.</param>
public readonly record struct CombatStats(
    int MaxHp,
    int MaxMp,
    int MinPhysicalAttack,
    int MaxPhysicalAttack,
    int MagicAttack,
    int Defense,
    MagicResistances Resistances,
    int HitLevel,
    int CriticalLevel,
    int DuckLevel,
    int Agility,
    int Lucky,
    double AttackInterval,
    double AttackRange,
    int MagicCriticalLevel,
    double CriticalMultiplier,
    double CriticalBonus)
{
    public int MagicResist => Resistances.Lowest;

    /// <summary>The figures under the given effects.</summary>
    /// <param name="scaleAttributes">
    /// False when agility and lucky already come from <see cref="Attributes.Modified"/>.
    /// </param>
    public CombatStats Modified(StatLookup? lookup, bool scaleAttributes) => lookup is null ? this : this with
    {
        MaxHp = lookup("MaxHp").Apply(MaxHp),
        MaxMp = lookup("MaxMp").Apply(MaxMp),
        MinPhysicalAttack = lookup("PhysicalAttack").Apply(MinPhysicalAttack),
        MaxPhysicalAttack = lookup("PhysicalAttack").Apply(MaxPhysicalAttack),
        MagicAttack = lookup("MagicAttack").Apply(MagicAttack),
        Defense = lookup("Defence").Apply(Defense),
        Resistances = Resistances.Scaled(lookup),
        HitLevel = lookup("Hit").Apply(HitLevel),
        CriticalLevel = lookup("PhysicalCrit").Apply(CriticalLevel),
        DuckLevel = lookup("Dodge").Apply(DuckLevel),
        Agility = scaleAttributes ? lookup("Agility").Apply(Agility) : Agility,
        Lucky = scaleAttributes ? lookup("Luck").Apply(Lucky) : Lucky,
        AttackInterval = lookup("AttackInterval").Apply(AttackInterval),
        MagicCriticalLevel = lookup("MagicCrit").Apply(MagicCriticalLevel),
        CriticalBonus = lookup("CriticalDamage").Apply(CriticalBonus),
    };

    public override string ToString() =>
        $"HP {MaxHp} MP {MaxMp} ATK {MinPhysicalAttack}-{MaxPhysicalAttack} MATK {MagicAttack} DEF {Defense}";
}
