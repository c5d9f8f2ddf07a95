/*
 * Reads the scripture file into a catalog of tiers, meridians and book prices and answers lookups
 * in it. Parse works in a fixed order: the number of tiers decides how many skills each meridian
 * must list, and tiers times meridians decides how many breakthroughs the prices must cover. Load
 * parses and then publishes the result as Current, which callers must expect to be null before
 * that. The price lookups fall back to a default outside their range instead of throwing.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zor.Shared;

/// <summary>What each node of a tier costs in core goods, and the stat points it adds.</summary>
public readonly record struct ScriptureTier(int Cores, int Points);

/// <summary>A meridian: it belongs to a base class and opens node by node.</summary>
public sealed class MeridianDefinition
{
    public string Key { get; internal init; } = "";
    public string Name { get; internal init; } = "";

    /// <summary>The key of the base class that it opens.</summary>
    public string BaseClass { get; internal init; } = "";

    /// <summary>The stat that each node of a tier raises.</summary>
    public IReadOnlyList<string> Nodes { get; internal init; } = [];

    /// <summary>The skill that each finished tier unlocks.</summary>
    public IReadOnlyList<int> Skills { get; internal init; } = [];

    /// <summary>
    /// The same as BaseClass unless the file names another class.
    /// </summary>
    public string GearClass { get; internal init; } = "";
}

/// <summary>The scriptures: their tiers, meridians and prices.</summary>
public sealed class ScriptureCatalog
{
    public const string FileName = "scripture.json";
    /// <summary>
    /// Each meridian has one list of this many stats, which serves all its tiers, so more tiers do
    /// not lengthen the list.
    /// </summary>
    public const int NodesPerTier = 10;

    /// <summary>The stats that a node may raise.</summary>
    public static readonly IReadOnlyList<string> StatFields =
        ["strength", "agility", "stamina", "intellect", "spirit", "lucky", "hitLevel", "duckLevel"];

    /// <summary>
    /// Index 0 holds the price of the first breakthrough, and BooksFor subtracts 1 to match.
    /// Outside the array the price is 0.
    /// </summary>
    int[] _books = [];
    /// <summary>
    /// Null when the file has no goods by tier; BookGoods then serves every tier.
    /// </summary>
    string[]? _bookGoodsByTier;

    /// <summary>None while nothing is loaded: the game goes on without scriptures.</summary>
    public static ScriptureCatalog? Current { get; private set; }

    public static bool IsLoaded => Current is not null;
    /// <summary>
    /// A fault in the file throws before the assignment, so the catalog loaded before stays
    /// current.
    /// </summary>
    public static ScriptureCatalog Load(string json) => Current = Parse(json);

    public int MinLevel { get; private init; }

    /// <summary>How many tiers one meridian may be ahead of the other.</summary>
    public int MaxLead { get; private init; }

    public int SwitchCooldownSeconds { get; private init; }
    public string CoreGoods { get; private init; } = "";
    public string BookGoods { get; private init; } = "";
    public IReadOnlyList<ScriptureTier> Tiers { get; private set; } = [];
    public IReadOnlyList<MeridianDefinition> Meridians { get; private set; } = [];

    /// <summary>What the meridian of a character's own class counts for.</summary>
    public int OwnClassScale { get; private set; } = 1;

    public int TierCount => Tiers.Count;
    public int NodeCount => TierCount * NodesPerTier;
    /// <summary>
    /// Breakthroughs are counted over all meridians together: 2 meridians of 5 tiers make 10, and
    /// the price bands must reach exactly that number.
    /// </summary>
    public int BreakthroughCount => Meridians.Count * TierCount;

    /// <summary>The books that a character's n-th breakthrough costs, whichever meridian it is in.</summary>
    public int BooksFor(int breakthrough) =>
        (uint)(breakthrough - 1) < (uint)_books.Length ? _books[breakthrough - 1] : 0;

    /// <summary>
    /// The tier counts from 0 here, while BooksFor counts breakthroughs from 1. The cast to uint
    /// turns a negative tier into a huge number, so one comparison refuses both ends, and the
    /// answer is then BookGoods.
    /// </summary>
    public string BookGoodsFor(int tier) =>
        _bookGoodsByTier is not null && (uint)tier < (uint)_bookGoodsByTier.Length ? _bookGoodsByTier[tier] : BookGoods;

    /// <summary>
    /// BookGoods comes first even when each tier has goods of its own, because it remains the
    /// fallback. Goods shared by several tiers are listed once, and each call builds a new list.
    /// </summary>
    public List<string> AllBookGoods() => [.. new[] { BookGoods }.Concat(_bookGoodsByTier ?? []).Distinct()];

    public bool TryGet(string? key, [NotNullWhen(true)] out MeridianDefinition? meridian)
    {
        meridian = Meridians.FirstOrDefault(candidate => candidate.Key == key);
        return meridian is not null;
    }

    public static ScriptureCatalog Parse(string json)
    {
        var root = ConfigReader.ParseObject(FileName, json);
        var row = new Row(FileName, root, Loc.T("gốc"), "scripture");
        var catalog = new ScriptureCatalog
        {
            MinLevel = row.Int("minLevel", 1, 1000),
            MaxLead = row.Int("maxLead", 1, 100),
            SwitchCooldownSeconds = row.Int("switchCooldownSeconds", 0, 86400),
            CoreGoods = row.Text("coreGoods"),
            BookGoods = row.Text("bookGoods"),
        };
        // Tiers and Meridians are assigned one after the other because TierCount and
        // BreakthroughCount are computed from them. Asked for earlier, both would be 0, and the
        // checks on skills and books would compare with the wrong number.
        catalog.Tiers = ReadTiers(row);
        catalog.Meridians = ReadMeridians(row, catalog.TierCount);
        catalog._books = ReadBooks(row, catalog.BreakthroughCount);
        catalog.OwnClassScale = row.OptionalInt("ownClassScale", 1, 10, absent: 1);
        catalog._bookGoodsByTier = ReadBookGoods(row, catalog.TierCount);
        return catalog;
    }

    /// <summary>
    /// A tier has no number in the file: its place in the array is its number, so reordering the
    /// entries changes what each tier costs and gives.
    /// </summary>
    static List<ScriptureTier> ReadTiers(Row root)
    {
        var tiers = new List<ScriptureTier>();
        foreach (var element in root.Array("tiers"))
        {
            ConfigReader.RequireObjectElement(FileName, element, "tiers");
            var row = new Row(FileName, element, "tiers", $"{Loc.T("cấp ")}{tiers.Count + 1}");
            tiers.Add(new(row.Int("cores", 0, 10000), row.Int("points", 0, 10000)));
        }

        return tiers;
    }

    static List<MeridianDefinition> ReadMeridians(Row root, int tierCount)
    {
        var meridians = new List<MeridianDefinition>();
        var keys = new HashSet<string>();
        // One set for all meridians, so a skill may be unlocked only once in the whole file, not
        // just once in each meridian.
        var skills = new HashSet<long>();
        foreach (var element in root.Array("meridians"))
        {
            var row = Row.Keyed(FileName, element, "meridians", keys);
            string name = row.Text("name"), baseClass = row.Text("class");
            meridians.Add(new()
            {
                Key = row.Owner,
                Name = name,
                BaseClass = baseClass,
                Nodes = ReadNodes(row),
                Skills = ReadSkills(row, tierCount, skills),
                GearClass = row.OptionalText("gearClass", absent: baseClass),
            });
        }

        return meridians.Count <= ScriptureRules.MeridianSlots
            ? meridians
            : throw new ConfigException(FileName,
                $"\"meridians\" có {meridians.Count} mạch, tối đa {ScriptureRules.MeridianSlots} (số ô lưu tiến độ)");
    }

    static List<string> ReadNodes(Row row)
    {
        var list = row.Required("nodes");
        if (list.Kind != JsonKind.Array || list.Count != NodesPerTier)
            throw row.Fault($"\"nodes\" của mạch \"{row.Owner}\" phải là mảng {NodesPerTier} chỉ số", list);
        var nodes = new List<string>();
        // Names must match StatFields exactly, case included. The same stat may fill several
        // nodes, as repeats are not checked.
        foreach (var element in list.Items)
            nodes.Add(element.Kind == JsonKind.String && StatFields.Contains(element.AsString)
                ? element.AsString
                : throw row.Fault($"\"nodes\" của mạch \"{row.Owner}\" có chỉ số lạ; chỉ nhận "
                    + string.Join(", ", StatFields), element));
        return nodes;
    }

    static List<int> ReadSkills(Row row, int tierCount, HashSet<long> seen)
    {
        var list = row.Required("skills");
        // One skill for each tier, matched by position: the first entry belongs to the first tier.
        if (list.Kind != JsonKind.Array || list.Count != tierCount)
            throw row.Fault(
                $"\"skills\" của mạch \"{row.Owner}\" phải có đúng {tierCount} chiêu, mỗi cấp một chiêu", list);
        var skills = new List<int>();
        foreach (var element in list.Items)
        {
            if (element.Kind != JsonKind.Number)
                throw row.Fault($"\"skills\" của mạch \"{row.Owner}\" chỉ chứa id chiêu", element);
            var id = element.AsInteger;
            // The id is tested while it is still a long, so one too big for an int is a fault and
            // is not cut down by the cast below. The range comes first, which keeps a refused id
            // out of the set.
            if (id is <= 0 or > int.MaxValue || !seen.Add(id))
                throw row.Fault($"chiêu {id} của mạch \"{row.Owner}\" không hợp lệ hoặc bị trùng", element);
            skills.Add((int)id);
        }

        return skills;
    }

    /// <summary>Bands of breakthroughs, each up to a number, which must cover them all.</summary>
    static int[] ReadBooks(Row root, int breakthroughs)
    {
        // With 10 breakthroughs, a band up to 4 with count 1 fills indexes 0 to 3, and a band up
        // to 10 with count 3 fills 4 to 9. The fifth breakthrough then costs 3 books.
        var books = new int[breakthroughs];
        int covered = 0, band = 0;
        foreach (var element in root.Array("books"))
        {
            ConfigReader.RequireObjectElement(FileName, element, "books");
            var row = new Row(FileName, element, "books", $"{Loc.T("dải ")}{++band}");
            // The lower limit covered + 1 makes every band end after the one before it, so bands
            // cannot overlap, go back or be empty. Once all breakthroughs are covered, no value is
            // left for a further band.
            int upTo = row.Int("upTo", covered + 1, breakthroughs), count = row.Int("count", 0, 1000);
            Array.Fill(books, count, covered, upTo - covered);
            covered = upTo;
        }

        // Bands that stop early, say at 8 of 10, are a fault; the rest of the array would
        // otherwise keep a price of 0.
        return covered == breakthroughs
            ? books
            : throw root.Fault($"\"books\" phải phủ tới lần đột phá {breakthroughs}, đang dừng ở {covered}", "books");
    }

    /// <summary>
    /// The list is all or nothing: when given, it needs one key that is not empty for every tier,
    /// so the fallback to BookGoods never fills a single gap in it.
    /// </summary>
    static string[]? ReadBookGoods(Row root, int tierCount)
    {
        if (root.Element.Member("bookGoodsByTier") is not { } list) return null;
        if (list.Kind != JsonKind.Array || list.Count != tierCount)
            throw root.Fault($"\"bookGoodsByTier\" phải là mảng {tierCount} key sách (mỗi cấp mạch một)", list);
        foreach (var element in list.Items)
            if (element.Kind != JsonKind.String || element.AsString.Length == 0)
                throw root.Fault("\"bookGoodsByTier\" chỉ nhận key sách (chuỗi)", element);
        return [.. list.Items.Select(element => element.AsString)];
    }
}
