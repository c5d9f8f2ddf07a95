/*
 * Sums the bonuses of a character's worn items from the slot array and the realm's content,
 * keeping no state of its own. The total for the whole array adds up the single items and then
 * asks the content's sets for a bonus, while the damage percentages are summed apart from it.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>What the worn items add up to: each raised by its gems, broken ones left out, and a complete set on top.</summary>
static class GearStats
{
    public static EquipmentStats Of(ItemStack?[] worn, RealmContent content)
    {
        var total = EquipmentStats.None;
        foreach (var item in worn)
            if (item is { Broken: false }) total += Of(item, content);
        // The set bonus is added once, after the single items, and is not raised by gems.
        return content.Sets.ActiveSet(Pieces(worn, content)) is { } set ? total + set.Bonus.ToEquipmentStats() : total;
    }

    public static WeaponDefinition? WeaponOf(ItemStack?[] worn, RealmContent content) =>
        worn.Where(item => item is { Broken: false }).Select(content.WeaponOf).FirstOrDefault(weapon => weapon != null);

    /// <summary>
    /// Does not look at whether the item is broken; the sum over worn items leaves those out before
    /// calling.
    /// </summary>
    public static EquipmentStats Of(ItemStack item, RealmContent content)
    {
        EnhanceMath.Summarize(item.Holes, item.PveKills, item.PvpKills, content.Enhance, out var gems, out var pve, out var pvp, out _);
        // Armor returns here, so kill levels count only for weapons.
        if (content.ArmorOf(item) is { } armor) return EnhancedItem.Stats(armor, gems);
        if (content.WeaponOf(item) is not { } weapon) return EquipmentStats.None;
        var stats = EnhancedItem.Stats(weapon, gems);
        // Both kill levels are added together: a weapon of 10 to 20 attack with 4 levels at 5
        // percent each gains 15 * 4 * 5 / 100 = 3 attack.
        return content.Enhance.Bloody is { } bloody ? stats + Kills(weapon, pve + pvp, bloody) : stats;
    }

    /// <summary>
    /// Percentages add up rather than multiply: armors of 5 and 3 give 8. Gems and weapons have no
    /// part in it.
    /// </summary>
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
    static EquipmentStats Kills(WeaponDefinition weapon, int levels, BloodyEnhanceRules rules) => EquipmentStats.None with
    {
        WeaponAttackBonus = (int)((weapon.MinAttack + weapon.MaxAttack) / 2 * levels * rules.AttackPercentPerLevel / 100),
        PhysicalCritical = levels * rules.CriticalLevelPerLevel,
    };

    /// <summary>
    /// Broken armor stays in the list with its flag, so the set lookup can tell it from a missing
    /// piece.
    /// </summary>
    static List<WornPiece> Pieces(ItemStack?[] worn, RealmContent content) =>
    [
        .. from item in worn
           let armor = content.ArmorOf(item)
           where armor != null
           select new WornPiece(armor.Slot.Key, armor.Key, item.Broken),
    ];
}
