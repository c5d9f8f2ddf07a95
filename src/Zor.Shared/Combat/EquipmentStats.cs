/*
 * Sums what several sources add to a character, field by field and without saturation.
 * CombatMath.Derive reads the fields except Bonus, which the caller must add to the attributes
 * beforehand, or it is lost.
 */
namespace Zor.Shared;

/// <summary>What one source (a worn piece, a set, a meridian) adds to a character.</summary>
public readonly record struct EquipmentStats(
    int Defense,
    MagicResistances Resistances,
    Attributes Bonus,
    int Hp,
    int Mp,
    int PhysicalCritical,
    int MagicCritical,
    int WeaponAttackBonus,
    int WeaponMagicAttack,
    int HitLevel,
    int DuckLevel)
{
    /// <summary>
    /// The default value with zeros throughout, so a sum over sources can start from it and an
    /// empty one stays neutral.
    /// </summary>
    public static readonly EquipmentStats None;

    public EquipmentStats(int defense) : this(defense, MagicResistances.None)
    {
    }

    public EquipmentStats(int defense, MagicResistances resistances)
        : this(defense, resistances, Attributes.Zero, 0, 0, 0, 0, 0, 0, 0, 0)
    {
    }

    public static EquipmentStats operator +(EquipmentStats a, EquipmentStats b) => new(
        a.Defense + b.Defense,
        a.Resistances.Add(b.Resistances),
        a.Bonus + b.Bonus,
        a.Hp + b.Hp,
        a.Mp + b.Mp,
        a.PhysicalCritical + b.PhysicalCritical,
        a.MagicCritical + b.MagicCritical,
        a.WeaponAttackBonus + b.WeaponAttackBonus,
        a.WeaponMagicAttack + b.WeaponMagicAttack,
        a.HitLevel + b.HitLevel,
        a.DuckLevel + b.DuckLevel);
}
