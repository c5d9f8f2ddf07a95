using System.Globalization;

namespace Zor.Client;

/// <summary>The cards that give mounts. A shop sells each mount for several lengths of time, which share one cell; its tooltip offers them.</summary>
static class MountCards
{
    /// <summary>After every other section.</summary>
    const int Section = 100_000;

    static readonly Dictionary<ushort, GoodsDefinition> ByMount = [];
    static GoodsCatalog? _listed;

    /// <summary>The first card that gives a mount; none for mounts that have no card.</summary>
    public static GoodsDefinition? Of(ushort image)
    {
        if (!GoodsCatalog.IsLoaded) return null;
        if (GoodsCatalog.Current != _listed)
        {
            _listed = GoodsCatalog.Current;
            ByMount.Clear();
            foreach (var goods in _listed.All)
                if (goods.Use is { Kind: GoodsUseKind.Mount } use) ByMount.TryAdd(use.MountSprite, goods);
        }

        return ByMount.GetValueOrDefault(image);
    }

    /// <summary>Puts one card of each mount, the shortest, at the shelf's end.</summary>
    /// <returns>The rows of each mount, the shortest time first, by the first of them.</returns>
    public static Dictionary<int, int[]> Group(IReadOnlyList<ShopEntry> entries, List<ShelfItem> shelf)
    {
        var mounts = Enumerable.Range(0, entries.Count).Where(i => UseOf(entries[i]) != null)
            .GroupBy(i => UseOf(entries[i])!.MountSprite)
            .Select(cards => cards.OrderBy(i => Rank(entries[i])).ToArray())
            .ToDictionary(cards => cards[0]);
        if (mounts.Count == 0) return mounts;
        var heads = shelf.Where(item => mounts.ContainsKey(item.Entry))
            .OrderBy(item => entries[item.Entry].Price).ThenBy(item => item.Entry)
            .Select(item => item with { Section = Section, SectionTitle = Loc.T("Thú cưỡi") }).ToList();
        shelf.RemoveAll(item => UseOf(entries[item.Entry]) != null);
        shelf.AddRange(heads);
        return mounts;
    }

    public static string DaysLabel(ShopEntry entry) => UseOf(entry) is { MountDays: > 0 and var days }
        ? days.ToString(CultureInfo.InvariantCulture) + Loc.T(" ngày")
        : Loc.T("Vĩnh viễn");

    static GoodsUse? UseOf(ShopEntry entry) =>
        entry.Kind == ItemKind.Goods && ItemStatsText.Goods(entry.ItemId)?.Use is { Kind: GoodsUseKind.Mount } use ? use : null;

    static int Rank(ShopEntry entry) => UseOf(entry) is { MountDays: > 0 and var days } ? days : int.MaxValue;
}
