namespace Zor.Shared;

public enum MeridianOpenCheck : byte
{
    Ok = 0,
    LevelTooLow = 1,
    Finished = 2,
    LeadExceeded = 3,
}

/// <summary>The price of one node; the books' goods are named only when there are books.</summary>
public readonly record struct MeridianNodeCost(int Cores, int Books, string? BookGoods);

/// <summary>
/// Opening meridians. A character's progress in one is the number of its open nodes; the tenth node of a tier is its
/// breakthrough.
/// </summary>
public static class ScriptureRules
{
    /// <summary>A character's scripture state lies among its learned skills, under ten ids that no skill has.</summary>
    public const int StoredIdBase = 900000100;

    public const int MeridianSlots = 2;
    public const int HomeWeaponSlot = 2;
    public const int SwapWeaponSlot = 3;
    public const int ArmorMemoSlot = 4;
    public const int ActiveRoleSlot = 9;
    public const int ArmorMemoMaxId = 32767;

    const int StoredSlots = 10;
    const int NodesPerTier = ScriptureCatalog.NodesPerTier;

    public static readonly string[] ArmorMemoSlotKeys = ["Mu", "Gang", "Ao", "Giay"];

    public static MeridianOpenCheck CanOpen(ScriptureCatalog catalog, int level, int opened, int otherOpened)
    {
        if (level < catalog.MinLevel) return MeridianOpenCheck.LevelTooLow;
        if (opened >= catalog.NodeCount) return MeridianOpenCheck.Finished;
        // Only a new tier may be refused for running ahead.
        return opened % NodesPerTier == 0 && CompletedTiers(opened) - CompletedTiers(otherOpened) >= catalog.MaxLead
            ? MeridianOpenCheck.LeadExceeded
            : MeridianOpenCheck.Ok;
    }

    public static MeridianNodeCost NextCost(ScriptureCatalog catalog, int opened, int otherOpened)
    {
        if (opened < 0 || opened >= catalog.NodeCount) return default;
        int tier = CompletedTiers(opened), cores = catalog.Tiers[tier].Cores;
        if (opened % NodesPerTier != NodesPerTier - 1) return new(cores, 0, null);
        var books = catalog.BooksFor(tier + CompletedTiers(otherOpened) + 1);
        return new(cores, books, books > 0 ? catalog.BookGoodsFor(tier) : null);
    }

    public static (string Stat, int Points) NodeBonus(ScriptureCatalog catalog, MeridianDefinition meridian, int node) =>
        (meridian.Nodes[node % NodesPerTier], catalog.Tiers[node / NodesPerTier].Points);

    public static EquipmentStats Bonus(ScriptureCatalog catalog, MeridianDefinition meridian, int opened) =>
        Bonus(catalog, meridian, opened, ownClass: false);

    /// <summary>What all open nodes add; the meridian of the class being played may count for more.</summary>
    public static EquipmentStats Bonus(
        ScriptureCatalog catalog, MeridianDefinition meridian, int opened, bool ownClass)
    {
        var sums = new Dictionary<string, int>();
        var scale = ownClass ? catalog.OwnClassScale : 1;
        for (var node = 0; node < Math.Min(opened, catalog.NodeCount); node++)
        {
            var (stat, points) = NodeBonus(catalog, meridian, node);
            sums[stat] = Of(stat) + points * scale;
        }

        return EquipmentStats.None with
        {
            Bonus = new(Of("strength"), Of("agility"), Of("stamina"), Of("intellect"), Of("spirit"), Of("lucky")),
            HitLevel = Of("hitLevel"),
            DuckLevel = Of("duckLevel"),
        };

        int Of(string stat) => sums.GetValueOrDefault(stat);
    }

    /// <summary>One skill for each finished tier.</summary>
    public static IEnumerable<int> UnlockedSkills(MeridianDefinition meridian, int opened) =>
        meridian.Skills.Take(CompletedTiers(opened));

    public static int CompletedTiers(int opened) => opened / NodesPerTier;

    public static int MeridianIndexOf(ScriptureCatalog catalog, string? baseClassKey)
    {
        for (var i = 0; i < catalog.Meridians.Count; i++)
            if (catalog.Meridians[i].BaseClass == baseClassKey) return i;
        return -1;
    }

    /// <summary>The first tier of its meridian opens a class.</summary>
    public static bool CanUseClass(ScriptureCatalog catalog, string? baseClassKey, IReadOnlyList<int> opened)
    {
        var meridian = MeridianIndexOf(catalog, baseClassKey);
        return meridian >= 0 && meridian < opened.Count && opened[meridian] >= NodesPerTier;
    }

    public static bool IsStoredId(int skillId) => skillId is >= StoredIdBase and < StoredIdBase + StoredSlots;

    /// <summary>Two item ids and whether the first is bound, in one number; 0 when an id does not fit.</summary>
    public static int PackArmorMemo(int homeId, bool homeBound, int swapId) =>
        homeId is >= 1 and <= ArmorMemoMaxId && swapId is >= 1 and <= ArmorMemoMaxId
            ? swapId << 16 | (homeBound ? 1 << 15 : 0) | homeId
            : 0;

    public static int ArmorMemoHome(int memo) => memo & ArmorMemoMaxId;

    public static bool ArmorMemoBound(int memo) => (memo >> 15 & 1) != 0;

    public static int ArmorMemoSwap(int memo) => memo >> 16 & ArmorMemoMaxId;
}
