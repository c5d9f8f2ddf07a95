/*
 * Holds the wearable items read from JSON, indexed by key and by id. Load runs Parse and hands the
 * finished catalogue to Slot, through which Current and IsLoaded answer. Parse reads slots, types
 * and qualities before the items, because an item row names one of each by key and is resolved
 * against those tables. The private constructor then builds the lookups, and no member changes a
 * catalogue afterwards. A row that fails a check made here throws, so it ends the whole parse
 * instead of being skipped.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zor.Shared;

/// <summary>Everything that can be worn except weapons, with the tables of slots, armour types and qualities.</summary>
public sealed class ItemCatalog
{
    public const string FileName = "config/items.json";

    static readonly CatalogSlot<ItemCatalog> Slot = new(FileName);

    /// <summary>
    /// The dictionaries index the same instances as the public lists. Keys compare ordinally, so
    /// case matters.
    /// </summary>
    readonly Dictionary<string, EquipmentSlot> _slots;
    readonly Dictionary<string, ItemDefinition> _byKey;
    readonly Dictionary<ushort, ItemDefinition> _byId;

    /// <summary>
    /// Keeps the lists it is given without copying them; Parse builds them afresh and drops its own
    /// references on return. ToDictionary throws on a repeated key or id, so uniqueness holds for
    /// every catalogue that gets constructed.
    /// </summary>
    ItemCatalog(
        List<EquipmentSlot> slots, List<ArmorType> types, List<ItemQuality> qualities, List<ItemDefinition> items)
    {
        Slots = slots;
        Types = types;
        Qualities = qualities;
        All = items;
        _slots = slots.ToDictionary(slot => slot.Key, StringComparer.Ordinal);
        _byKey = items.ToDictionary(item => item.Key, StringComparer.Ordinal);
        _byId = items.ToDictionary(item => item.Id);
    }

    public static ItemCatalog Current => Slot.Current;
    public static bool IsLoaded => Slot.IsLoaded;
    /// <summary>
    /// Parse finishes before Slot.Set is called, so a file that fails to parse leaves the slot as
    /// it was.
    /// </summary>
    public static ItemCatalog Load(string json, string? origin = null) => Slot.Set(Parse(json, origin));
    /// <summary>
    /// Passes no origin, so Parse labels the text with FileName whatever the path was.
    /// </summary>
    public static ItemCatalog LoadFromFile(string path) => Load(Slot.ReadFile(path));
    public static void ResetForTests() => Slot.Clear();

    public int Count => All.Count;
    public int SlotCount => Slots.Count;
    public IReadOnlyList<ItemDefinition> All { get; }
    public IReadOnlyList<EquipmentSlot> Slots { get; }
    public IReadOnlyList<ArmorType> Types { get; }
    public IReadOnlyList<ItemQuality> Qualities { get; }

    public bool TryGet(string? key, [NotNullWhen(true)] out ItemDefinition? item)
    {
        // Assigned first because a null key skips the lookup, and Dictionary.TryGetValue would
        // throw on null.
        item = null;
        return key is not null && _byKey.TryGetValue(key, out item);
    }

    public bool TryGetById(ushort id, [NotNullWhen(true)] out ItemDefinition? item) => _byId.TryGetValue(id, out item);

    public bool TryGetSlot(string? key, [NotNullWhen(true)] out EquipmentSlot? slot)
    {
        slot = null;
        return key is not null && _slots.TryGetValue(key, out slot);
    }

    /// <summary>The piece with the most defence that a character of this level can put into the slot.</summary>
    public ItemDefinition? BestFor(EquipmentSlot? slot, int level) => slot is null
        ? null
        : All.Where(item => item.Slot == slot && item.NeedLevel <= level).MaxBy(item => item.Defense);

    /// <summary>Reads an items file without making it the current one.</summary>
    public static ItemCatalog Parse(string json, string? origin = null)
    {
        // The origin only labels the source for the readers below; the content comes from json
        // alone.
        var file = origin ?? FileName;
        var root = ConfigReader.ParseObject(file, json);

        var slots = new List<EquipmentSlot>();
        // Each table gets a fresh key set, so a slot and a type may share a key.
        var keys = new HashSet<string>(StringComparer.Ordinal);
        foreach (var element in ConfigReader.RequireArray(file, root, "slots").Items)
        {
            var row = Row.Keyed(file, element, "slots", keys);
            // slots.Count is evaluated before Add runs, so Index is the row's place in the file: 0
            // for the first slot, 1 for the second.
            slots.Add(new(row.Owner, row.Text("name"), slots.Count));
        }

        var types = new List<ArmorType>();
        keys = new(StringComparer.Ordinal);
        foreach (var element in ConfigReader.RequireArray(file, root, "types").Items)
        {
            var row = Row.Keyed(file, element, "types", keys);
            types.Add(new(row.Owner, row.Text("name"), ReadBaseClasses(row)));
        }

        var qualities = new List<ItemQuality>();
        // ReadTable fills the qualities list while it builds the dictionary, so both hold the same
        // instances. Items should go on taking their rows from these tables: ArmorType is a record
        // whose BaseClasses list compares by reference, so two separately built copies of one type
        // would be unequal, and MaterialExchange would no longer group their pieces as tiers.
        var tables = new Tables(
            slots.ToDictionary(slot => slot.Key, StringComparer.Ordinal),
            types.ToDictionary(type => type.Key, StringComparer.Ordinal),
            ItemQuality.ReadTable(file, root, qualities));

        var items = new List<ItemDefinition>();
        keys = new(StringComparer.Ordinal);
        // One set serves the whole items table, as ids must be unique across slots and types too;
        // the constructor indexes by id alone.
        var ids = new HashSet<long>();
        foreach (var element in ConfigReader.RequireArray(file, root, "items").Items)
            items.Add(ReadItem(Row.Keyed(file, element, "items", keys), ids, tables));
        return new(slots, types, qualities, items);
    }

    /// <summary>The rows that an item refers to by key.</summary>
    sealed record Tables(
        Dictionary<string, EquipmentSlot> Slots,
        Dictionary<string, ArmorType> Types,
        Dictionary<string, ItemQuality> Qualities);

    /// <summary>
    /// A missing member and an empty array differ. Without "baseClasses" the list is empty, which
    /// ArmorType.Allows takes as open to every class; a written [] throws, so opening a type to all
    /// means leaving the member out.
    /// </summary>
    static List<string> ReadBaseClasses(Row row)
    {
        var list = row.Element.Member("baseClasses");
        if (list is null) return [];
        if (list.Kind != JsonKind.Array || list.Count == 0)
            throw row.Fault(
                $"\"baseClasses\" của loại giáp \"{row.Owner}\" phải là mảng có ít nhất một nghề gốc", "baseClasses");
        var classes = new List<string>(list.Count);
        // Stops at the first entry that is not a string and hands Fault that element, not the
        // field name used for the array as a whole.
        foreach (var element in list.Items)
            classes.Add(element.Kind == JsonKind.String
                ? element.AsString
                : throw row.Fault($"\"baseClasses\" của loại giáp \"{row.Owner}\" phải là mảng key nghề gốc", element));
        return classes;
    }

    // The members stand in reading order.
    static ItemDefinition ReadItem(Row row, HashSet<long> ids, Tables tables) => new()
    {
        Key = row.Owner,
        Id = (ushort)row.Id(ushort.MaxValue, ids),
        DisplayName = row.Text("name"),
        Slot = row.Refer("slot", tables.Slots,
            key => $"món \"{row.Owner}\" thuộc ô \"{key}\" không có trong bảng \"slots\""),
        Type = row.Refer("type", tables.Types,
            key => $"món \"{row.Owner}\" thuộc loại \"{key}\" không có trong bảng \"types\""),
        Quality = row.Refer("quality", tables.Qualities,
            key => $"món \"{row.Owner}\" có phẩm chất \"{key}\" không có trong bảng \"qualities\""),
        Resistances = new(
            Whole(row, "sanctity"), Whole(row, "umbra"), Whole(row, "water"), Whole(row, "fire"), Whole(row, "soil")),
        NeedLevel = row.Int("needLevel", 1, 1000),
        Defense = row.Int("defense", 0, 10_000_000),
        Durability = row.Int("durability", 0, 10_000_000),
        Price = row.Int("price", 0, 1_000_000_000),
        Strength = Whole(row, "strength"),
        Agility = Whole(row, "agility"),
        Stamina = Whole(row, "stamina"),
        Intellect = Whole(row, "intellect"),
        Spirit = Whole(row, "spirit"),
        Lucky = Whole(row, "lucky"),
        Hp = Whole(row, "hp"),
        Mp = Whole(row, "mp"),
        PhysicalCriticalLevel = Whole(row, "physicalCriticalLevel"),
        MagicCriticalLevel = Whole(row, "magicCriticalLevel"),
        HitLevel = Whole(row, "hitLevel"),
        DuckLevel = Whole(row, "duckLevel"),
        PhysicalDamagePercent = row.OptionalNumber("physicalDamagePercent", 0, 100),
        MagicDamagePercent = row.OptionalNumber("magicDamagePercent", 0, 100),
        ClassLine = ReadClassLine(row),
        SpriteId = Whole(row, "spriteId"),
        AnimId = Whole(row, "animId"),
        IconId = Whole(row, "iconId"),
    };

    /// <summary>
    /// Null stands for a piece without a class line, and BaseName then returns the display name
    /// uncut. A line that is present has to pass ClassLines.IsLine.
    /// </summary>
    static string? ReadClassLine(Row row)
    {
        if (row.Element.Member("classLine") is null) return null;
        var line = row.Text("classLine");
        // The message spells out the four lines itself, so it has to change together with
        // ClassLines.
        return ClassLines.IsLine(line)
            ? line
            : throw row.Fault(
                $"\"classLine\" của \"{row.Owner}\" phải là Warrior, Assassin, Mage hoặc Priest", "classLine");
    }

    /// <summary>
    /// Sets no bounds of its own, unlike the row.Int calls in ReadItem, which state a minimum and
    /// maximum. A value that TryWhole refuses ends the parse.
    /// </summary>
    static int Whole(Row row, string field) => row.TryWhole(field, out var number)
        ? number
        : throw row.Fault($"\"{field}\" của \"{row.Owner}\" phải là số", field);
}
