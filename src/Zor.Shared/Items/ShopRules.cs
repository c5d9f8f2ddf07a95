namespace Zor.Shared;

public static class ShopRules
{
    public const double SellDivisor = 17.5;
    public const int MaxQuantity = 999;
    public const int ExpPillsPerDay = 2;

    /// <summary>Rows of one page, pages of one shop and rows of one shop.</summary>
    public const int MaxEntries = 90, MaxPages = 4, MaxShopEntries = MaxEntries * MaxPages;

    /// <summary>What an NPC pays for equipment: less the more it is worn, but never nothing.</summary>
    public static long SellPrice(int price, int durability, int maxDurability)
    {
        durability = Math.Max(durability, 0);
        maxDurability = Math.Max(maxDurability, 1);
        return Math.Max(1, (long)(price / SellDivisor * Math.Min(durability, maxDurability) / maxDurability + 0.5));
    }

    public static long GoodsPrice(int price, int quantity) => (long)quantity * price;

    public static long ConsumableSellPrice(int price, int quantity) =>
        quantity * Math.Max(1, (long)Math.Round(price / 3.0, MidpointRounding.AwayFromZero));

    /// <summary>What a shop pays for goods: a part of the price for those that are used up, the price for others.</summary>
    public static long GoodsSellValue(GoodsDefinition? goods, int quantity) =>
        goods is null || quantity <= 0 ? 0
        : goods.Use is null ? GoodsPrice(goods.Price, quantity)
        : ConsumableSellPrice(goods.Price, quantity);
}
