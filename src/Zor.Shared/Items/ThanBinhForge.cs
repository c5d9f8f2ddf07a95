/*
 * Decides whether a piece can be raised to its best stat tier and, if so, which item id it turns
 * into; it changes nothing itself, so taking the material and swapping the item are left to the
 * caller.
 */
namespace Zor.Shared;

public enum ThanBinhCheck : byte
{
    Ok = 0,
    NotLegendary = 1,
    LevelTooLow = 2,
    AlreadyMax = 3,
    NotNearMax = 4,
}

/// <summary>Raises a legendary piece of the second-best stat tier to the best.</summary>
public static class ThanBinhForge
{
    public const string MaterialKey = "ManhThanBinh";
    public const string QualityKey = "TruyenThuyet";
    public const int Cost = 1;
    public const int MinLevel = 75;

    public static int CostFor(ItemKind kind) => Cost;

    /// <param name="targetId">What the piece becomes, or 0.</param>
    public static ThanBinhCheck Check(
        ItemKind kind, ushort itemId, WeaponCatalog? weapons, ItemCatalog? items, out ushort targetId, out int cost)
    {
        // Both outputs are set before the first return, so a refusal still reports the cost, with
        // target 0.
        targetId = 0;
        cost = CostFor(kind);
        var (quality, needLevel) = MaterialExchange.Find(kind, itemId, weapons, items);
        if (quality != QualityKey) return ThanBinhCheck.NotLegendary;
        if (needLevel < MinLevel) return ThanBinhCheck.LevelTooLow;
        var tiers = MaterialExchange.TiersOf(kind, itemId, QualityKey, weapons, items);
        // With tiers 10, 11, 12 the piece 12 is already the best, 11 becomes 12, and 10 is not
        // near enough. A piece with a single tier counts as the best, which also keeps the ^2
        // below within the list.
        if (tiers.Count < 2 || tiers[^1].ItemId == itemId) return ThanBinhCheck.AlreadyMax;
        if (tiers[^2].ItemId != itemId) return ThanBinhCheck.NotNearMax;
        targetId = tiers[^1].ItemId;
        return ThanBinhCheck.Ok;
    }
}
