namespace Zor.Shared;

/// <summary>One of several pieces that share a name but differ in their numbers.</summary>
/// <param name="BonusPercent">How far it lies above the lowest of them.</param>
/// <param name="Weight">Its chance in a random exchange, in percent.</param>
public readonly record struct ExchangeTier(ushort ItemId, int BonusPercent, int Weight);

/// <summary>
/// The stat tiers of a piece of equipment: the pieces of one quality with the same name, level and type, ranked by
/// the sum of their numbers.
/// </summary>
public static class MaterialExchange
{
    public static long Score(WeaponDefinition weapon) =>
        (long)weapon.MinAttack + weapon.MaxAttack + weapon.MagicMinDamage + weapon.MagicMaxDamage
        + Sum(weapon.Bonus) + weapon.PhysicalCriticalLevel + weapon.MagicCriticalLevel;

    public static long Score(ItemDefinition item)
    {
        var resist = item.Resistances;
        return (long)item.Defense + resist.Sanctity + resist.Umbra + resist.Water + resist.Fire + resist.Soil
            + Sum(item.Bonus) + item.Hp + item.Mp
            + item.PhysicalCriticalLevel + item.MagicCriticalLevel + item.HitLevel + item.DuckLevel;
    }

    static long Sum(Attributes a) => (long)a.Strength + a.Agility + a.Stamina + a.Intellect + a.Spirit + a.Lucky;

    /// <summary>The tiers of a piece, the lowest first; empty when there is no such piece.</summary>
    public static List<ExchangeTier> TiersOf(
        ItemKind kind, ushort itemId, string qualityKey, WeaponCatalog? weapons, ItemCatalog? items)
    {
        var ranked = Alike(kind, itemId, qualityKey, weapons, items).OrderBy(piece => piece.Score).ToList();
        var weights = MaterialExchangeRules.TierWeights(ranked.Count);
        return [.. ranked.Select((piece, i) => new ExchangeTier(piece.Id, Bonus(piece.Score, ranked[0].Score), weights[i]))];
    }

    static int Bonus(long score, long lowest) => lowest <= 0 ? 0 : Num.RoundEven((score - lowest) * 100.0 / lowest);

    static IEnumerable<(ushort Id, long Score)> Alike(
        ItemKind kind, ushort itemId, string qualityKey, WeaponCatalog? weapons, ItemCatalog? items)
    {
        if (kind == ItemKind.Weapon && weapons is not null && weapons.TryGetById(itemId, out var weapon))
            return from other in weapons.All
                   where other.Quality.Key == qualityKey && other.NeedLevel == weapon.NeedLevel
                       && other.Type == weapon.Type && other.DisplayName == weapon.DisplayName
                   select (other.Id, Score(other));
        if (kind == ItemKind.Armor && items is not null && items.TryGetById(itemId, out var item))
            return from other in items.All
                   where other.Quality.Key == qualityKey && other.NeedLevel == item.NeedLevel
                       && other.Slot == item.Slot && other.Type == item.Type && other.DisplayName == item.DisplayName
                   select (other.Id, Score(other));
        return [];
    }

    /// <summary>
    /// What a random exchange can give. From level 75 on the best tier is left out: it comes only from the forge.
    /// </summary>
    public static List<ExchangeTier> RandomTiersOf(
        ItemKind kind, ushort itemId, string qualityKey, WeaponCatalog? weapons, ItemCatalog? items)
    {
        var tiers = TiersOf(kind, itemId, qualityKey, weapons, items);
        if (tiers.Count < 2 || NeedLevelOf(kind, itemId, weapons, items) < MaterialExchangeRules.MaxTierLockLevel)
            return tiers;
        tiers.RemoveAt(tiers.Count - 1);
        var weights = MaterialExchangeRules.LockedTierWeights(tiers.Count);
        return [.. tiers.Select((tier, i) => tier with { Weight = weights[i] })];
    }

    public static int NeedLevelOf(ItemKind kind, ushort itemId, WeaponCatalog? weapons, ItemCatalog? items) =>
        Find(kind, itemId, weapons, items).NeedLevel;

    /// <summary>The quality key and level of a piece; no key when there is no such piece.</summary>
    internal static (string? QualityKey, int NeedLevel) Find(
        ItemKind kind, ushort itemId, WeaponCatalog? weapons, ItemCatalog? items)
    {
        if (kind == ItemKind.Weapon && weapons is not null && weapons.TryGetById(itemId, out var weapon))
            return (weapon.Quality.Key, weapon.NeedLevel);
        if (kind == ItemKind.Armor && items is not null && items.TryGetById(itemId, out var item))
            return (item.Quality.Key, item.NeedLevel);
        return (null, 0);
    }

    /// <summary>How good a piece is among its tiers, and how good the best one is; false for pieces without tiers.</summary>
    public static bool TryTierOf(
        ItemKind kind, ushort itemId, WeaponCatalog? weapons, ItemCatalog? items, out int bonusPercent, out int bestPercent)
    {
        bonusPercent = bestPercent = 0;
        var quality = Find(kind, itemId, weapons, items).QualityKey;
        if (quality is null || !MaterialExchangeRules.Offers.Any(offer => offer.RandomTier && offer.QualityKey == quality))
            return false;
        var tiers = TiersOf(kind, itemId, quality, weapons, items);
        if (tiers.Count < 2) return false;
        bonusPercent = tiers.Find(tier => tier.ItemId == itemId).BonusPercent;
        bestPercent = tiers[^1].BonusPercent;
        return true;
    }

    /// <summary>Draws one of the tiers, of which there must be one.</summary>
    /// <param name="roll">From 0 to below 1.</param>
    public static ExchangeTier Pick(IReadOnlyList<ExchangeTier> tiers, double roll) =>
        WeightedDraw.Pick(tiers, tier => tier.Weight, roll);
}
