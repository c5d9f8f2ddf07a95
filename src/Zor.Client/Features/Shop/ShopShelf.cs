/*
 * Gives each shop entry a section, level and quality from the item stats, then filters and sorts
 * the result for the shelf. Describe does the first step for both callers: Build returns the rows
 * to lay out, and Available finds which filter buttons are worth offering. Nothing is kept between
 * calls. Each ShelfItem carries the position of its entry in the list passed in, so sorting
 * doesn't lose the way back to it.
 */
namespace Zor.Client;

/// <summary>Sorts what a shop sells into titled sections. The server sends it in no order of use to a player.</summary>
static class ShopShelf
{
    /// <summary>The sections of weapons are the numbers of their types.</summary>
    const int UnknownWeapons = 0, BodyArmour = 1000, Jewelry = 2000, Goods = 3000;

    /// <summary>Body armour from the head down; what is worn elsewhere is jewellery.</summary>
    static readonly string[] ArmourSlots = ["Mu", "Ao", "Gang", "Giay"];

    /// <summary>
    /// An empty or null quality lets every quality pass, as ShelfGroup.All does for groups. The two
    /// functions only mark items as unfit and remove none.
    /// </summary>
    public static List<ShelfItem> Build(
        IReadOnlyList<ShopEntry> entries, ShelfGroup group, string? quality, Func<WeaponType, bool>? canHold, Func<ItemDefinition, bool>? canWear)
    {
        var shelf = Describe(entries, canHold, canWear);
        shelf.RemoveAll(item => !Passes(item, group, quality));
        shelf.Sort(Compare);
        return shelf;
    }

    /// <summary>The groups and the quality keys among a shop's rows, in the order of their buttons.</summary>
    public static (List<ShelfGroup> Groups, List<string> Qualities) Available(IReadOnlyList<ShopEntry> entries)
    {
        // The buttons don't depend on the character, so no checks of fitness are passed.
        var items = Describe(entries, null, null);
        // Items with a negative rank give no quality button, and items of equal rank share one.
        return (
            items.Select(item => item.Group).Distinct().Order().ToList(),
            items.Where(item => item.QualityRank >= 0).DistinctBy(item => item.QualityRank).OrderBy(item => item.QualityRank).Select(item => item.QualityKey).ToList());
    }

    /// <summary>
    /// Any kind other than armour and weapons is treated as goods.
    /// </summary>
    static List<ShelfItem> Describe(IReadOnlyList<ShopEntry> entries, Func<WeaponType, bool>? canHold, Func<ItemDefinition, bool>? canWear) =>
        entries.Select((entry, i) => entry.Kind switch
        {
            ItemKind.Armor => Armour(i, entry.ItemId, canWear),
            ItemKind.Weapon => Weapon(i, entry.ItemId, canHold),
            _ => Medicine(i, entry),
        }).ToList();

    /// <summary>
    /// An id without stats ends up under jewellery, with no level or quality set and never marked
    /// unfit.
    /// </summary>
    static ShelfItem Armour(int index, ushort id, Func<ItemDefinition, bool>? canWear)
    {
        var jewelry = new ShelfItem(index, ShelfGroup.Jewelry, Jewelry, Loc.T("Trang sức"), id);
        if (ItemStatsText.Armor(id) is not { } armour) return jewelry;
        // The position sets the order of the sections: "Gang" is at 2 and gets section 1002, while
        // a slot not listed gives -1 and stays jewellery.
        var place = Array.IndexOf(ArmourSlots, armour.Slot.Key);
        var item = place < 0 ? jewelry : new ShelfItem(index, ShelfGroup.Armour, BodyArmour + place, Loc.T("Giáp · ") + armour.Slot.DisplayName, id);
        return item with
        {
            NeedLevel = armour.NeedLevel,
            QualityRank = armour.Quality.Index,
            QualityKey = armour.Quality.Key,
            Unfit = canWear?.Invoke(armour) == false,
        };
    }

    /// <summary>
    /// Each weapon type forms its own section, numbered by the type's value; ids without stats
    /// gather in section 0. A null canHold yields null, which isn't equal to false, so the weapon
    /// counts as fit.
    /// </summary>
    static ShelfItem Weapon(int index, ushort id, Func<WeaponType, bool>? canHold)
    {
        if (ItemStatsText.Weapon(id) is not { } weapon) return new(index, ShelfGroup.Weapon, UnknownWeapons, Loc.T("Vũ khí"), id);
        return new(index, ShelfGroup.Weapon, weapon.Type.Type.Value, Loc.T("Vũ khí · ") + weapon.Type.DisplayName, id)
        {
            NeedLevel = weapon.NeedLevel,
            QualityRank = weapon.Quality.Index,
            QualityKey = weapon.Quality.Key,
            Unfit = canHold?.Invoke(weapon.Type.Type) == false,
        };
    }

    /// <summary>
    /// Healing goods that restore Hp come first with 0, other healing goods get 1 and everything
    /// else 2.
    /// </summary>
    static ShelfItem Medicine(int index, ShopEntry entry) => new(index, ShelfGroup.Goods, Goods, Loc.T("Vật phẩm"), entry.ItemId)
    {
        GoodsLine = ItemStatsText.Goods(entry.ItemId)?.Use is { Kind: GoodsUseKind.Heal } use ? use.Hp > 0 ? 0 : 1 : 2,
        Price = entry.Price,
    };

    static bool Passes(ShelfItem item, ShelfGroup group, string? quality) =>
        (group == ShelfGroup.All || group == item.Group) && (string.IsNullOrEmpty(quality) || quality == item.QualityKey);

    static int Compare(ShelfItem a, ShelfItem b)
    {
        // Section has to come first, since the shelf starts a new title wherever it changes.
        var order = (a.Section, a.NeedLevel, a.QualityRank, a.GoodsLine).CompareTo((b.Section, b.NeedLevel, b.QualityRank, b.GoodsLine));
        // The price orders medicine alone.
        if (order == 0 && a.GoodsLine <= 1) order = a.Price.CompareTo(b.Price);
        // List.Sort isn't stable, so the entry's index settles the last ties and equal items keep
        // the same order each time.
        return order != 0 ? order : (a.Id, a.Entry).CompareTo((b.Id, b.Entry));
    }
}
