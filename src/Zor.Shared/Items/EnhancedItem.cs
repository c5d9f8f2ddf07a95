namespace Zor.Shared;

/// <summary>
/// What a piece of equipment gives with its gems. Tooltips, comparisons, the character's sheet and the fight all ask here,
/// so that a player gets exactly what the item says.
/// </summary>
public static class EnhancedItem
{
    /// <param name="permille">The part by which the gems raise the item, as the messages carry it.</param>
    public static EquipmentStats Stats(ItemDefinition armor, int permille) => new(
        Raise(armor.Defense, permille),
        new(
            Raise(armor.Resistances.Sanctity, permille),
            Raise(armor.Resistances.Umbra, permille),
            Raise(armor.Resistances.Water, permille),
            Raise(armor.Resistances.Fire, permille),
            Raise(armor.Resistances.Soil, permille)),
        Raise(armor.Bonus, permille),
        Raise(armor.Hp, permille),
        Raise(armor.Mp, permille),
        Raise(armor.PhysicalCriticalLevel, permille),
        Raise(armor.MagicCriticalLevel, permille),
        WeaponAttackBonus: 0,
        WeaponMagicAttack: 0,
        Raise(armor.HitLevel, permille),
        Raise(armor.DuckLevel, permille));

    /// <summary>The attack bonus is what the gems add to both ends; the magic attack is the upper end with what they add.</summary>
    public static EquipmentStats Stats(WeaponDefinition weapon, int permille) => EquipmentStats.None with
    {
        Bonus = Raise(weapon.Bonus, permille),
        PhysicalCritical = Raise(weapon.PhysicalCriticalLevel, permille),
        MagicCritical = Raise(weapon.MagicCriticalLevel, permille),
        WeaponAttackBonus = AttackGain(weapon.MinAttack, weapon.MaxAttack, permille),
        WeaponMagicAttack = weapon.MagicMaxDamage + AttackGain(weapon.MagicMinDamage, weapon.MagicMaxDamage, permille),
    };

    /// <summary>Both ends of an attack grow alike, by a part of their middle.</summary>
    static int AttackGain(int min, int max, int permille)
    {
        var middle = (min + max) / 2;
        return Raise(middle, permille) - middle;
    }

    /// <summary>Gems make a drawback no worse.</summary>
    static int Raise(int value, int permille) => value > 0 ? EnhanceMath.Apply(value, permille / 1000.0) : value;

    static Attributes Raise(Attributes bonus, int permille) => new(
        Raise(bonus.Strength, permille),
        Raise(bonus.Agility, permille),
        Raise(bonus.Stamina, permille),
        Raise(bonus.Intellect, permille),
        Raise(bonus.Spirit, permille),
        Raise(bonus.Lucky, permille));
}
