using Zor.Shared;

namespace Zor.Realm;

/// <summary>What the worn items add up to: each raised by its gems, broken ones left out, and a complete set on top.</summary>
static class GearStats
{
    public static EquipmentStats Of(ItemStack?[] worn, RealmContent content)
    {
        var total = EquipmentStats.None;
        foreach (var item in worn)
            if (item is { Broken: false }) total = Add(total, Of(item, content));
        return content.Sets.ActiveSet(Pieces(worn, content)) is { } set ? Add(total, set.Bonus.ToEquipmentStats()) : total;
    }

    public static WeaponDefinition? WeaponOf(ItemStack?[] worn, RealmContent content) =>
        worn.Where(item => item is { Broken: false }).Select(content.WeaponOf).FirstOrDefault(weapon => weapon != null);

    public static EquipmentStats Of(ItemStack item, RealmContent content)
    {
        var gems = EnhanceMath.SumModulus(item.Holes, content.Enhance);
        if (content.WeaponOf(item) is { } weapon)
            return EquipmentStats.None with
            {
                Bonus = Raised(weapon.Bonus, gems),
                PhysicalCritical = weapon.PhysicalCriticalLevel,
                MagicCritical = weapon.MagicCriticalLevel,
                WeaponAttackBonus = EnhanceMath.Apply(weapon.MaxAttack, gems + BloodyAttack(item, content)) - weapon.MaxAttack,
                WeaponMagicAttack = EnhanceMath.Apply(weapon.MagicMaxDamage, gems),
            };
        return content.ArmorOf(item) is not { } armor
            ? EquipmentStats.None
            : new EquipmentStats(
                EnhanceMath.Apply(armor.Defense, gems),
                armor.Resistances.Scaled(new StatScale(1 + gems, 0)),
                Raised(armor.Bonus, gems),
                EnhanceMath.Apply(armor.Hp, gems),
                EnhanceMath.Apply(armor.Mp, gems),
                armor.PhysicalCriticalLevel,
                armor.MagicCriticalLevel,
                0,
                0,
                armor.HitLevel,
                armor.DuckLevel);
    }

    public static (double Physical, double Magic) DamagePercent(ItemStack?[] worn, RealmContent content)
    {
        var (physical, magic) = (0.0, 0.0);
        foreach (var item in worn)
            if (item is { Broken: false } && content.ArmorOf(item) is { } armor)
            {
                physical += armor.PhysicalDamagePercent;
                magic += armor.MagicDamagePercent;
            }

        return (physical, magic);
    }

    /// <summary>A weapon grows with the enemies that it has killed.</summary>
    static double BloodyAttack(ItemStack item, RealmContent content) => content.Enhance.Bloody is not { } rules ? 0
        : (EnhanceMath.LevelFor(item.PveKills, rules.PveBaseCount, rules.MaxLevel)
            + EnhanceMath.LevelFor(item.PvpKills, rules.PvpBaseCount, rules.MaxLevel)) * rules.AttackPercentPerLevel / 100;

    static List<WornPiece> Pieces(ItemStack?[] worn, RealmContent content) =>
    [
        .. from item in worn
           let armor = content.ArmorOf(item)
           where armor != null
           select new WornPiece(armor.Slot.Key, armor.Key, item.Broken),
    ];

    static Attributes Raised(Attributes bonus, double gems) => new(
        EnhanceMath.Apply(bonus.Strength, gems),
        EnhanceMath.Apply(bonus.Agility, gems),
        EnhanceMath.Apply(bonus.Stamina, gems),
        EnhanceMath.Apply(bonus.Intellect, gems),
        EnhanceMath.Apply(bonus.Spirit, gems),
        EnhanceMath.Apply(bonus.Lucky, gems));

    public static EquipmentStats Add(EquipmentStats a, EquipmentStats b) => new(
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
