/*
 * Works out how many fragments legendary equipment and choice chests give back. A piece's level
 * sets an exchange cost, BaseFor takes a percentage of it, and FragmentsFor raises that by the
 * enhancement. FragmentsFor sees only numbers, so quality has to be tested through Check first.
 * Chests are valued recursively, and a catalogue passed as null counts as having no entries.
 */
namespace Zor.Shared;

public enum DismantleCheck : byte
{
    Ok = 0,
    NotLegendary = 1,
}

/// <summary>What legendary equipment and chests are worth in fragments.</summary>
public static class LegendaryDismantle
{
    public const string MaterialKey = "ManhVoDiaCau";
    public const string QualityKey = "TruyenThuyet";

    /// <summary>The part of the exchange cost that comes back.</summary>
    public const int BasePercent = 20;

    /// <summary>Chests within chests count down to this depth.</summary>
    public const int MaxChestDepth = 3;

    /// <summary>Equipment below this level adds nothing to a chest.</summary>
    public const int ChestMinItemLevel = 40;

    /// <summary>
    /// RandomTier makes CostFor read the cost from the level table, so the zero counts here are
    /// never used.
    /// </summary>
    static readonly MaterialExchangeRules.Offer LevelPriced = new(QualityKey, MaterialKey, 0, RandomTier: true, 0, 0);

    /// <summary>
    /// Level 45 falls in the row for 40, cost 150, and gives 30; level 70 gives 120.
    /// </summary>
    public static int BaseFor(int needLevel) =>
        Math.Max(1, MaterialExchangeRules.CostFor(LevelPriced, needLevel) * BasePercent / 100);

    /// <summary>
    /// Level 50 with 250 permille gives 1250 * 60 / 1000 = 75, rounded down where uneven. 1000L
    /// keeps the product in long until Saturate.
    /// </summary>
    public static int FragmentsFor(int needLevel, int enhancePermille) =>
        Num.Saturate(Math.Max(1, (Math.Max(0, enhancePermille) + 1000L) * BaseFor(needLevel) / 1000));

    public static DismantleCheck Check(
        ItemKind kind, ushort itemId, WeaponCatalog? weapons, ItemCatalog? items, out int needLevel)
    {
        (var quality, needLevel) = MaterialExchange.Find(kind, itemId, weapons, items);
        // An unknown piece has a null quality and level 0, so it ends as NotLegendary.
        return quality == QualityKey ? DismantleCheck.Ok : DismantleCheck.NotLegendary;
    }

    /// <summary>A choice chest is worth its cheapest choice that is worth anything.</summary>
    public static int ChestFragments(
        GoodsDefinition? chest, GoodsCatalog? goods, WeaponCatalog? weapons, ItemCatalog? items) =>
        ChestValue(chest, goods, weapons, items, depth: 0);

    static int ChestValue(
        GoodsDefinition? chest, GoodsCatalog? goods, WeaponCatalog? weapons, ItemCatalog? items, int depth)
    {
        // The outer chest has depth 0, so depth 4 yields 0; this also ends chests that contain
        // each other.
        if (chest is null || depth > MaxChestDepth
            || chest.Quality.Key != QualityKey || chest.Use?.Kind != GoodsUseKind.Choice)
            return 0;
        // Choices worth 0, 120 and 60 give 60. DefaultIfEmpty keeps Min from throwing when none
        // has value.
        var cheapest = chest.Use.Choices
            .Select(choice => choice.Items.Sum(item => ValueOf(item.Key) * (long)Math.Max(1, item.Count)))
            .Where(value => value > 0)
            .DefaultIfEmpty(0)
            .Min();
        return Num.Saturate(cheapest);

        int ValueOf(string key)
        {
            // Goods are looked up first, and a match is final even when worth 0.
            if (goods is not null && goods.TryGet(key, out var inner))
                return ChestValue(inner, goods, weapons, items, depth + 1);
            if (weapons is not null && weapons.TryGet(key, out var weapon)) return ChestItemValue(weapon.NeedLevel);
            return items is not null && items.TryGet(key, out var item) ? ChestItemValue(item.NeedLevel) : 0;
        }
    }

    /// <summary>
    /// Level 39 gives 0, level 40 gives 30.
    /// </summary>
    public static int ChestItemValue(int needLevel) => needLevel < ChestMinItemLevel ? 0 : BaseFor(needLevel);
}
