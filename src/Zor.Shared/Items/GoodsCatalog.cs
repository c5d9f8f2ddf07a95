/*
 * Turns the goods JSON into lookup tables by key and by id, and merges what several cards say
 * about the same mount or title into one entry for each. Parse reads the categories first, because
 * goods refer to them by key, and the private constructor then builds the tables and checks the
 * cards against each other. A contradiction throws a ConfigException, so a caller gets a checked
 * catalog or none. Load runs the same path and then places the result in the static slot that
 * Current and IsLoaded read. The instance tables are filled in the constructor and only read
 * afterwards.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Zor.Shared;

/// <summary>All goods, and the mounts and titles that their cards describe.</summary>
public sealed class GoodsCatalog
{
    public const string FileName = "config/goods.json";

    static readonly CatalogSlot<GoodsCatalog> Slot = new(FileName);

    /// <summary>The qualities of goods are the same in every file.</summary>
    internal static readonly Dictionary<string, ItemQuality> StandardQualities = new ItemQuality[]
    {
        new("PhoThong", "Phổ Thông", "#808080", 0),
        new("UuTu", "Ưu Tú", "#09830C", 1),
        new("TinhXao", "Tinh Xảo", "#0070C0", 2),
        new("SuThi", "Sử Thi", "#C800C8", 3),
        new("TruyenThuyet", "Truyền Thuyết", "#D30E17", 4),
    }.ToDictionary(quality => quality.Key, StringComparer.Ordinal);

    readonly Dictionary<string, GoodsCategory> _categories;
    readonly Dictionary<string, GoodsDefinition> _byKey;
    readonly Dictionary<ushort, GoodsDefinition> _byId;
    /// <summary>
    /// Keyed by mount sprite; one entry can stand for several cards, such as a timed and a
    /// permanent one.
    /// </summary>
    readonly Dictionary<ushort, Mount> _mounts = [];
    /// <summary>
    /// Kept beside the dictionary because a Dictionary promises no order of enumeration.
    /// </summary>
    readonly List<ushort> _mountSprites = [];
    /// <summary>
    /// Keyed by title id; the value is the title object of the winning card itself, not a copy.
    /// </summary>
    readonly Dictionary<ushort, GoodsTitleUse> _titles = [];

    GoodsCatalog(List<GoodsCategory> categories, List<GoodsDefinition> goods)
    {
        Categories = categories;
        All = goods;
        // ToDictionary throws an ArgumentException on a repeated key, so keys and ids have to be
        // unique before they get here. Ordinal comparison makes keys case-sensitive.
        _categories = categories.ToDictionary(category => category.Key, StringComparer.Ordinal);
        _byKey = goods.ToDictionary(item => item.Key, StringComparer.Ordinal);
        _byId = goods.ToDictionary(item => item.Id);
        // Cards are taken in file order, which decides the order of MountSprites and which card a
        // conflict message blames: the later one.
        foreach (var card in goods.Where(item => item.Use?.Kind == GoodsUseKind.Mount)) AddMount(card, card.Use!);
        foreach (var card in goods)
            if (card.Use?.Title is { } title) AddTitle(card, title);
        // Fragments may stand on any card of a mount, so this check has to wait until all cards
        // are merged and _byKey is filled.
        if (_mounts.Values.Any(mount => mount.Fragments > 0) && !_byKey.ContainsKey(MountRules.FragmentGoodsKey))
            throw new ConfigException(FileName,
                $"có thẻ toạ kỵ ghi \"fragments\" nhưng không có món \"{MountRules.FragmentGoodsKey}\"");
    }

    /// <summary>What the cards of one mount say together.</summary>
    sealed class Mount(string name, double speed, bool wings)
    {
        public string Name => name;
        public double Speed => speed;
        public bool Wings => wings;
        /// <summary>
        /// 0 until some card gives a count.
        /// </summary>
        public int Fragments { get; set; }
        /// <summary>
        /// The highest line count found on the cards so far.
        /// </summary>
        public int Lines { get; set; }
    }

    public static GoodsCatalog Current => Slot.Current;
    public static bool IsLoaded => Slot.IsLoaded;
    /// <summary>
    /// Parse finishes before the slot is touched, so a file that fails to parse leaves the current
    /// catalog in place.
    /// </summary>
    public static GoodsCatalog Load(string json) => Slot.Set(Parse(json));
    public static GoodsCatalog LoadFromFile(string path) => Load(Slot.ReadFile(path));
    public static void ResetForTests() => Slot.Clear();

    public int Count => All.Count;
    public IReadOnlyList<GoodsDefinition> All { get; }
    public IReadOnlyList<GoodsCategory> Categories { get; }

    /// <summary>The mounts in the order of their first cards.</summary>
    public IReadOnlyList<ushort> MountSprites => _mountSprites;

    public bool TryGet(string? key, [NotNullWhen(true)] out GoodsDefinition? goods)
    {
        goods = null;
        // A Dictionary throws on a null key, so null is answered with false before the lookup.
        return key is not null && _byKey.TryGetValue(key, out goods);
    }

    public bool TryGetById(ushort id, [NotNullWhen(true)] out GoodsDefinition? goods) => _byId.TryGetValue(id, out goods);

    public bool TryGetCategory(string? key, [NotNullWhen(true)] out GoodsCategory? category)
    {
        category = null;
        return key is not null && _categories.TryGetValue(key, out category);
    }

    /// <summary>
    /// Scans all goods on each call and returns a new list in file order. An unknown or null key
    /// gives an empty list.
    /// </summary>
    public List<GoodsDefinition> InCategory(string? categoryKey) =>
        All.Where(goods => goods.Category.Key == categoryKey).ToList();

    public bool TryGetMountName(ushort sprite, [NotNullWhen(true)] out string? name)
    {
        name = _mounts.GetValueOrDefault(sprite)?.Name;
        return name is not null;
    }

    /// <summary>How many fragments assemble the mount; false when it only comes from cards.</summary>
    public bool TryGetMountFragments(ushort sprite, out int fragments)
    {
        fragments = _mounts.GetValueOrDefault(sprite)?.Fragments ?? 0;
        return fragments > 0;
    }

    /// <summary>
    /// A stored speed of 0 means that the cards name none; it falls back to the general factor, as
    /// an unknown sprite does. A card speed of 1.5 is returned as 1.5.
    /// </summary>
    public double MountSpeedFactor(ushort sprite) =>
        _mounts.GetValueOrDefault(sprite) is { Speed: > 0 } mount ? mount.Speed : MountRules.SpeedFactor;

    /// <summary>
    /// The standard count is for unknown sprites only; a known mount got its count in AddMount.
    /// </summary>
    public int MountLines(ushort sprite) => _mounts.GetValueOrDefault(sprite)?.Lines ?? MountRefine.StandardLines;

    public bool IsMountWings(ushort sprite) => _mounts.GetValueOrDefault(sprite)?.Wings ?? false;

    public bool TryGetTitle(ushort titleId, [NotNullWhen(true)] out GoodsTitleUse? title) =>
        _titles.TryGetValue(titleId, out title);

    /// <summary>All cards of one mount must agree on what the mount is.</summary>
    void AddMount(GoodsDefinition card, GoodsUse use)
    {
        var sprite = use.MountSprite;
        // The first card founds the mount and so passes the comparisons below; each later card is
        // held against it.
        if (!_mounts.TryGetValue(sprite, out var mount))
        {
            mount = new(use.MountName, use.MountSpeed, use.MountWings);
            _mounts.Add(sprite, mount);
            _mountSprites.Add(sprite);
        }

        if (mount.Name != use.MountName)
            throw Fault(
                $"thẻ \"{card.Key}\" gọi thú {sprite} là \"{use.MountName}\", thẻ khác gọi là \"{mount.Name}\"");
        // A card without fragments is neutral: cards with 0, 50 and 0 give 50, while 50 and 60
        // throw.
        if (use.MountFragments > 0)
        {
            if (mount.Fragments > 0 && mount.Fragments != use.MountFragments)
                throw Fault(
                    $"thẻ \"{card.Key}\" ghép thú {sprite} bằng {use.MountFragments} mảnh, thẻ khác ghi {mount.Fragments}");
            mount.Fragments = use.MountFragments;
        }

        // Unlike fragments, a missing speed is not neutral. It is 0 here, so a card without a
        // speed clashes with one that says 1.5; all cards of the mount must repeat it or all omit
        // it.
        if (mount.Speed != use.MountSpeed)
            throw Fault($"thẻ \"{card.Key}\" cho thú {sprite} \"speed\" {use.MountSpeed}, thẻ khác ghi {mount.Speed}");
        if (mount.Wings != use.MountWings)
            throw Fault($"thẻ \"{card.Key}\" ghi \"wings\" khác các thẻ khác của thú {sprite}");
        // The card's own count goes before the one its quality implies. Cards may differ here:
        // with 2 and 4 the mount gets 4.
        var lines = use.MountLines > 0 ? use.MountLines : MountRefine.LinesFor(card.Quality.Index);
        mount.Lines = Math.Max(mount.Lines, lines);
    }

    /// <summary>Of the cards of one title, the first of the best quality counts.</summary>
    void AddTitle(GoodsDefinition card, GoodsTitleUse title)
    {
        // Written into the card's own title object, and needed before the comparison of qualities
        // below.
        title.QualityIndex = card.Quality.Index;
        if (_titles.TryGetValue(title.Id, out var known))
        {
            // Tested before the quality, so that a card of lower quality that contradicts the
            // others is still refused.
            if (!known.SameDefinition(title))
                throw Fault($"thẻ \"{card.Key}\" ghi danh hiệu {title.Id} khác tên / chỉ số với thẻ khác của nó");
            // Equality keeps the earlier card: with qualities 1, 3, 3 the second card stays.
            if (known.QualityIndex >= title.QualityIndex) return;
        }

        _titles[title.Id] = title;
    }

    /// <summary>
    /// Takes a FormattableString so that numbers are formatted here: a speed of 1.5 reads the same
    /// under a culture that writes a decimal comma.
    /// </summary>
    static ConfigException Fault(FormattableString text) => new(FileName, text.ToString(CultureInfo.InvariantCulture));

    /// <summary>Reads a goods file without making it the current one.</summary>
    public static GoodsCatalog Parse(string json)
    {
        var root = ConfigReader.ParseObject(FileName, json);

        var categories = new List<GoodsCategory>();
        var keys = new HashSet<string>(StringComparer.Ordinal);
        foreach (var element in ConfigReader.RequireArray(FileName, root, "categories").Items)
        {
            var row = Row.Keyed(FileName, element, "categories", keys);
            // Count is read before the row is added, so the indexes run 0, 1, 2 in file order.
            categories.Add(new(row.Owner, row.Text("name"), categories.Count));
        }

        var categoriesByKey = categories.ToDictionary(category => category.Key, StringComparer.Ordinal);
        var goods = new List<GoodsDefinition>();
        // A fresh set, so that a goods may have the same key as a category.
        keys = new(StringComparer.Ordinal);
        // Shared by all goods rows, as ids must be unique across the whole table.
        var ids = new HashSet<long>();
        foreach (var element in ConfigReader.RequireArray(FileName, root, "goods").Items)
            goods.Add(ReadGoods(Row.Keyed(FileName, element, "goods", keys), ids, categoriesByKey));
        return new(categories, goods);
    }

    // The members stand in reading order.
    static GoodsDefinition ReadGoods(Row row, HashSet<long> ids, Dictionary<string, GoodsCategory> categories) => new()
    {
        Key = row.Owner,
        Id = (ushort)row.Id(ushort.MaxValue, ids),
        Category = row.Refer("category", categories,
            key => $"món \"{row.Owner}\" thuộc nhóm \"{key}\" không có trong bảng \"categories\""),
        Quality = row.Refer("quality", StandardQualities,
            key => $"món \"{row.Owner}\" có phẩm chất \"{key}\" không hợp lệ"),
        DisplayName = row.Text("name"),
        StackSize = row.Int("stackSize", 1, 100_000),
        Price = row.Int("price", 0, 1_000_000_000),
        Exchangeable = GoodsUseReader.Flag(row, "exchangeable"),
        Description = row.Element.Member("description")?.AsString ?? "",
        IconId = row.OptionalInt("iconId", 0, 100_000),
        Use = row.Element.Given("use") is { } use ? GoodsUseReader.Read(use, row.Owner) : null,
        Book = row.Element.Given("book") is { } book ? ReadBook(row, book) : null,
    };

    static GoodsBook ReadBook(Row goods, JsonValue book)
    {
        // Checked before any field is read, so that a wrong type is reported as such and not as a
        // missing "points".
        if (book.Kind != JsonKind.Object) throw goods.Fault($"\"book\" của \"{goods.Owner}\" phải là một object", book);
        var row = goods.Inside(book);
        return new(row.Int("points", 1, 1000), row.OptionalInt("setBonus", 0, 1000));
    }
}
