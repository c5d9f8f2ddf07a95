namespace Zor.Shared;

/// <summary>Equipment of the two highest qualities is not sold but exchanged for materials.</summary>
public static class MaterialExchangeRules
{
    /// <summary>
    /// What one material buys. The cost of a <paramref name="RandomTier"/> offer follows
    /// <see cref="LegendaryCostByLevel"/>; a <paramref name="WeaponCount"/> above 0 is the cost of weapons.
    /// </summary>
    public readonly record struct Offer(
        string QualityKey, string MaterialKey, int Count, bool RandomTier, int MinLevel, int WeaponCount);

    public const int MaxTierLockLevel = 75;

    public static readonly Offer[] Offers =
    [
        new("SuThi", "LoiDaiDia", 99, false, 0, 0),
        new("TruyenThuyet", "ManhVoDiaCau", 300, true, 0, 0),
    ];

    public static readonly string[] MaterialKeys = ["LoiDaiDia", "ManhVoDiaCau"];

    public static readonly (int NeedLevel, int Cost)[] LegendaryCostByLevel =
        [(1, 50), (40, 150), (50, 300), (60, 450), (70, 600)];

    public static int CostFor(Offer offer, int needLevel, bool weapon = false)
    {
        if (!offer.RandomTier) return weapon && offer.WeaponCount > 0 ? offer.WeaponCount : offer.Count;
        var cost = LegendaryCostByLevel[0].Cost;
        foreach (var row in LegendaryCostByLevel)
            if (row.NeedLevel <= needLevel) cost = row.Cost;
        return cost;
    }

    public static bool TryOffer(string? materialKey, out Offer offer)
    {
        offer = Offers.FirstOrDefault(o => o.MaterialKey == materialKey);
        return offer.MaterialKey is not null;
    }

    /// <summary>The chance of each stat tier of what an exchange gives, in percent.</summary>
    public static int[] TierWeights(int tiers) => DefaultTierWeights(tiers);

    public static int[] DefaultTierWeights(int tiers)
    {
        switch (tiers)
        {
            case <= 0: return [];
            case 1: return [100];
            case 2: return [75, 25];
            case 3: return [40, 50, 10];
            case 4: return [30, 40, 25, 5];
        }

        var weights = new int[tiers];
        Array.Fill(weights, 50 / (tiers - 1));
        weights[0] = 50;
        weights[^1] = 50 - (tiers - 2) * (50 / (tiers - 1));
        return weights;
    }

    /// <summary>The same from <see cref="MaxTierLockLevel"/> on, where the best tier is left out.</summary>
    public static int[] LockedTierWeights(int tiers) => tiers == 3 ? [50, 35, 15] : DefaultTierWeights(tiers);
}
