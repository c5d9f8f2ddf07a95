namespace Zor.Client;

/// <summary>What a loot filter would do with something that lies in the bag.</summary>
public static class LootFilterPreview
{
    public static bool WouldSell(LootFilter? filter, SlotView slot, int level, RoleId role, BaseClassId baseClass)
    {
        if (filter == null || filter.IsDefault || slot.IsEmpty) return false;
        var ids = IdCatalog.IsLoaded ? IdCatalog.Current : null;
        return slot.Kind switch
        {
            ItemKind.Weapon => filter.Sells(ItemStatsText.Weapon(slot.Id), level, role, baseClass, ids),
            ItemKind.Armor => filter.Sells(ItemStatsText.Armor(slot.Id), level, baseClass, ids),
            ItemKind.Goods => filter.Sells(ItemStatsText.Goods(slot.Id)),
            _ => false,
        };
    }

    /// <summary>The gold that a merchant gives for it; 0 for what no catalog knows.</summary>
    public static long SellValue(SlotView slot) => slot.Kind switch
    {
        ItemKind.Weapon when ItemStatsText.Weapon(slot.Id) is { } weapon => ShopRules.SellPrice(weapon.Price, slot.Durability, weapon.Durability),
        ItemKind.Armor when ItemStatsText.Armor(slot.Id) is { } armor => ShopRules.SellPrice(armor.Price, slot.Durability, armor.Durability),
        ItemKind.Goods when ItemStatsText.Goods(slot.Id) is { } goods => ShopRules.GoodsSellValue(goods, slot.Quantity),
        _ => 0,
    };
}
