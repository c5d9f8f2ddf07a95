/*
 * Holds what each shop NPC sells and derives from it what its exchange counter gives for
 * materials. Parse checks the NPC of a shop, has a ShopReader turn the rows into priced entries,
 * then passes those to BuildExchange. The exchange rows are computed, not read from the config, so
 * changing the sold rows, the offers or the item tables changes them as well. The NPC, weapon,
 * item and goods catalogs must be loaded first. Unlike the set and weapon catalogs, the result
 * goes back to the caller and is not kept in a shared slot.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zor.Shared;

/// <summary>What one NPC sells, and what its exchange counter gives for materials.</summary>
public sealed class ShopDefinition(string npcKey, IReadOnlyList<ShopEntry> entries, IReadOnlyList<ShopEntry> exchange)
{
    public string NpcKey => npcKey;
    public IReadOnlyList<ShopEntry> Entries => entries;
    public IReadOnlyList<ShopEntry> Exchange => exchange;

    public static ShopDefinition Empty(string npcKey) => new(npcKey, [], []);

    public bool TryFind(ItemKind kind, ushort itemId, out ShopEntry entry) => TryFind(entries, kind, itemId, out entry);

    public bool TryFindExchange(ItemKind kind, ushort itemId, out ShopEntry entry) =>
        TryFind(exchange, kind, itemId, out entry);

    /// <summary>
    /// Looks at the sold rows alone; an item that can be had only at the exchange counter gives
    /// false.
    /// </summary>
    public bool Sells(ItemKind kind, ushort itemId) => TryFind(kind, itemId, out _);

    /// <summary>
    /// Without a match FirstOrDefault gives a default entry with ItemId 0, so 0 is the sign of a
    /// miss. Item id 0 can therefore never be found, and on false the entry must not be used.
    /// </summary>
    static bool TryFind(IReadOnlyList<ShopEntry> rows, ItemKind kind, ushort itemId, out ShopEntry entry)
    {
        entry = rows.FirstOrDefault(row => row.Kind == kind && row.ItemId == itemId);
        return entry.ItemId != 0;
    }
}

/// <summary>
/// The shops, which only the servers load. No price may let a player buy a thing and sell it back at a profit.
/// </summary>
public sealed class ShopCatalog
{
    public const string FileName = "config/shops.json";

    /// <summary>Goods that may be sold for gems alone; mount cards may too.</summary>
    public static readonly IReadOnlySet<string> GemOnlyKeys = new HashSet<string>(StringComparer.Ordinal)
    {
        "LoaNho", "DaDichChuyen", "TheThanhLapBang", "SachVoVong", "SachThienSu",
        "BinhKinhNghiemX2_1h", "BinhKinhNghiemX2_2h", "BinhKinhNghiemX2_4h",
        "BinhSucManhX2_1h", "BinhSucManhX2_2h", "BinhSucManhX2_4h",
        "TayTuyDan", "TheDoiTen", "LinhDanDiThuSo", "LinhDanDiThuTrung", "LinhDanDiThuCao",
    };

    readonly Dictionary<string, ShopDefinition> _shops;

    ShopCatalog(Dictionary<string, ShopDefinition> shops) => _shops = shops;

    public int Count => _shops.Count;

    public bool TryGet(string? npcKey, [NotNullWhen(true)] out ShopDefinition? shop)
    {
        shop = null;
        return npcKey is not null && _shops.TryGetValue(npcKey, out shop);
    }

    public static ShopCatalog LoadFromFile(
        string path, NpcCatalog npcs, WeaponCatalog weapons, ItemCatalog items, GoodsCatalog goods) =>
        Parse(ConfigReader.ReadFile(FileName, path), npcs, weapons, items, goods);

    public static ShopCatalog Parse(
        string json, NpcCatalog npcs, WeaponCatalog weapons, ItemCatalog items, GoodsCatalog goods, string? origin = null)
    {
        ArgumentNullException.ThrowIfNull(npcs);
        ArgumentNullException.ThrowIfNull(weapons);
        ArgumentNullException.ThrowIfNull(items);
        ArgumentNullException.ThrowIfNull(goods);
        var file = origin ?? FileName;
        var root = ConfigReader.ParseObject(file, json);
        var shops = new Dictionary<string, ShopDefinition>(StringComparer.Ordinal);
        foreach (var element in ConfigReader.RequireArray(file, root, "shops").Items)
        {
            ConfigReader.RequireObjectElement(file, element, "shops");
            // The NPC key is not known until ReadNpc has read it, so the row gets "?" as its owner
            // for faults raised before that.
            var npc = ReadNpc(new(file, element, "shops", "?"), npcs, shops);
            var entries = new ShopReader(file, npc, weapons, items, goods).ReadEntries(element);
            shops.Add(npc, new(npc, entries, BuildExchange(entries, weapons, items, goods)));
        }

        return new(shops);
    }

    /// <summary>
    /// Gives the NPC key once three things hold: the NPC exists, it offers the Shop function, and
    /// it has no shop yet. The last check comes before the Add in Parse, which would throw on a
    /// second shop without naming the row.
    /// </summary>
    static string ReadNpc(Row row, NpcCatalog npcs, Dictionary<string, ShopDefinition> shops)
    {
        var key = row.Text("npc");
        if (!npcs.TryGet(key, out var npc))
            throw row.Fault($"cửa hàng trỏ tới NPC \"{key}\" không có trong bảng NPC", "npc");
        if (!npc.Offers(NpcFunction.Shop))
            throw row.Fault($"NPC \"{key}\" có cửa hàng nhưng không khai chức năng Shop trong bảng NPC", "npc");
        if (shops.ContainsKey(key)) throw row.Fault($"NPC \"{key}\" có hai cửa hàng", "npc");
        return key;
    }

    /// <summary>
    /// The pieces that a sold row opens for exchange: itself and, for a plain piece of armour, the versions of it that
    /// are made for one class line each.
    /// </summary>
    public static List<ushort> Sources(ShopEntry sold, string qualityKey, ItemCatalog items)
    {
        // The sold piece comes first, whatever its quality. A weapon, or armour whose id is
        // unknown, yields nothing more.
        var sources = new List<ushort> { sold.ItemId };
        if (sold.Kind != ItemKind.Armor || !items.TryGetById(sold.ItemId, out var plain)) return sources;
        // A version is tied to the plain piece by name: its BaseName must equal the DisplayName of
        // the plain one. Level, slot and type must agree as well, so renaming a plain piece cuts
        // it off from its versions.
        var versions =
            from item in items.All
            where item.ClassLine is not null && item.Quality.Key == qualityKey && item.NeedLevel == plain.NeedLevel
                && item.Slot == plain.Slot && item.Type == plain.Type && item.BaseName == plain.DisplayName
            select item;
        // One id for each display name is enough here, because BuildExchange asks TiersOf for the
        // tiers of every source.
        sources.AddRange(versions.DistinctBy(item => item.DisplayName).Select(item => item.Id));
        return sources;
    }

    /// <summary>What the exchange counter of a shop gives for the materials that there are.</summary>
    public static List<ShopEntry> BuildExchange(
        IReadOnlyList<ShopEntry> sold, WeaponCatalog weapons, ItemCatalog items, GoodsCatalog goods)
    {
        var rows = new List<ShopEntry>();
        foreach (var offer in MaterialExchangeRules.Offers)
        {
            // An offer whose material is not in the goods catalog is left out without an error.
            if (!goods.TryGet(offer.MaterialKey, out var material)) continue;
            // Made anew for each offer: an item appears once for one material but may appear again
            // for another.
            var seen = new HashSet<(ItemKind, ushort)>();
            foreach (var entry in sold.Where(entry => entry.Kind != ItemKind.Goods))
                foreach (var source in Sources(entry, offer.QualityKey, items))
                {
                    var tiers = MaterialExchange.TiersOf(entry.Kind, source, offer.QualityKey, weapons, items);
                    if (tiers.Count == 0) continue;
                    // A row stands for a whole group of tiers but carries one id: the first tier
                    // when the offer draws a random one, otherwise the last, which is the best.
                    var id = (offer.RandomTier ? tiers[0] : tiers[^1]).ItemId;
                    var needLevel = MaterialExchange.NeedLevelOf(entry.Kind, id, weapons, items);
                    // The && binds tighter than the ||, so a row is dropped if it was seen, if its
                    // level is too low, or if the offer has a minimum level and the piece has
                    // fewer than two tiers. With MinLevel 0 a piece with a single tier passes;
                    // with MinLevel 75 it needs level 75 and at least two tiers.
                    if (!seen.Add((entry.Kind, id)) || needLevel < offer.MinLevel || offer.MinLevel >= 1 && tiers.Count < 2)
                        continue;
                    // In a row with the Material currency GoldPrice holds the id of the material,
                    // not an amount of gold, and Price holds the cost in that material. Code that
                    // reads GoldPrice has to look at Currency first.
                    rows.Add(new()
                    {
                        Kind = entry.Kind,
                        ItemId = id,
                        Currency = ShopCurrency.Material,
                        Price = MaterialExchangeRules.CostFor(offer, needLevel, entry.Kind == ItemKind.Weapon),
                        GoldPrice = material.Id,
                    });
                }
        }

        return rows;
    }
}
