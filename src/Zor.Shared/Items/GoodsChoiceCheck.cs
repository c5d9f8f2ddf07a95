/*
 * Looks up each item of the choice chests in the goods, weapon and armour catalogs, so it can only
 * run once all three are read. It returns a text for the first item that fails and does not throw.
 */
namespace Zor.Shared;

/// <summary>Checks what choice chests hold once all catalogs are there.</summary>
public static class GoodsChoiceCheck
{
    /// <summary>The first problem as a text, or none.</summary>
    public static string? Problem(GoodsCatalog goods, WeaponCatalog weapons, ItemCatalog items)
    {
        // The query is lazy, so the walk ends at the first problem.
        var contents =
            from chest in goods.All
            where chest.Use?.Kind == GoodsUseKind.Choice
            from choice in chest.Use!.Choices
            from item in choice.Items
            select (chest, item);
        foreach (var (chest, item) in contents)
        {
            // Goods are asked first: a key found there may not have holes, whatever the other
            // catalogs hold.
            var isGoods = goods.TryGet(item.Key, out _);
            if (isGoods && item.Holes.Length > 0)
                return Text(chest, Loc.T("\" đặt \"holes\" cho \""), item, Loc.T("\" — lỗ khảm chỉ có ở trang bị"));
            if (!isGoods && !weapons.TryGet(item.Key, out _) && !items.TryGet(item.Key, out _))
                return Text(chest, Loc.T("\" có món \""), item, Loc.T("\" không có trong bảng nào"));
        }

        return null;
    }

    static string Text(GoodsDefinition chest, string relation, GoodsChoiceItem item, string fault) =>
        GoodsCatalog.FileName + Loc.T(": rương \"") + chest.Key + relation + item.Key + fault;
}
