/*
 * Reads the equipment sets from JSON, checks them against the item catalog and tells which set a
 * character wears in full. Load runs Parse and hands the result to the shared slot behind Current,
 * while Parse alone leaves that slot as it was. Parse refuses a set that lacks a slot and an item
 * that two sets claim, and the lookups rely on both rules. ActiveSet goes from a worn item to its
 * set through SetOf, then lets WornCount go over the slots. The item catalog must exist before
 * sets can be read.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zor.Shared;

/// <summary>A worn armour item. One whose durability has run out does not count toward a set.</summary>
public readonly record struct WornPiece(string? SlotKey, string? ItemKey, bool Broken);

/// <summary>Four pieces that give a bonus when they are worn together.</summary>
/// <param name="Classes">The class lines that the set is made for.</param>
/// <param name="Pieces">The item key for each of <see cref="SetCatalog.SlotKeys"/>.</param>
public sealed record SetDefinition(
    string Key,
    ushort Id,
    string DisplayName,
    int Level,
    IReadOnlyList<string> Classes,
    IReadOnlyDictionary<string, string> Pieces,
    SetBonus Bonus)
{
    public override string ToString() => Key;
}

/// <summary>The equipment sets: which item belongs to which, and which one a character wears in full.</summary>
public sealed class SetCatalog
{
    public const string FileName = "config/sets.json";

    /// <summary>
    /// The slots that a set has to fill, no more and no fewer: ReadPieces refuses other names and
    /// missing ones, WornCount walks this list, and ActiveSet takes its length as the count of a
    /// full set.
    /// </summary>
    public static readonly IReadOnlyList<string> SlotKeys = ["Mu", "Ao", "Gang", "Giay"];

    public static readonly SetCatalog Empty = new([]);

    static readonly CatalogSlot<SetCatalog> Slot = new(FileName);

    readonly Dictionary<string, SetDefinition> _byKey;
    /// <summary>
    /// Maps a piece to its one owner, so an item key can stand in a single set.
    /// </summary>
    readonly Dictionary<string, SetDefinition> _byItem = new(StringComparer.Ordinal);

    /// <summary>
    /// Indexes the sets by key and by piece. Both steps throw on a repeated key without naming a
    /// line of the config, so Parse looks for repeated pieces beforehand and reports them with
    /// their line.
    /// </summary>
    SetCatalog(List<SetDefinition> sets)
    {
        All = sets;
        _byKey = sets.ToDictionary(set => set.Key, StringComparer.Ordinal);
        foreach (var set in sets)
            foreach (var item in set.Pieces.Values) _byItem.Add(item, set);
    }

    public static SetCatalog Current => Slot.Current;
    public static bool IsLoaded => Slot.IsLoaded;
    /// <summary>
    /// Parse finishes before the slot is touched, so a file that is refused leaves the current
    /// catalog in place.
    /// </summary>
    public static SetCatalog Load(string json, ItemCatalog items, string? origin = null) =>
        Slot.Set(Parse(json, items, origin));
    public static SetCatalog LoadFromFile(string path, ItemCatalog items) => Load(Slot.ReadFile(path), items);
    public static void ResetForTests() => Slot.Clear();

    public int Count => All.Count;
    public IReadOnlyList<SetDefinition> All { get; }

    public bool TryGet(string? key, [NotNullWhen(true)] out SetDefinition? set)
    {
        set = null;
        return key is not null && _byKey.TryGetValue(key, out set);
    }

    /// <summary>The set that an item is a piece of, or none.</summary>
    public SetDefinition? SetOf(string? itemKey) => itemKey is null ? null : _byItem.GetValueOrDefault(itemKey);

    /// <summary>How many pieces of the set are worn whole, each slot counted once.</summary>
    public int WornCount(SetDefinition? set, IReadOnlyList<WornPiece>? worn)
    {
        if (set is null || worn is null) return 0;
        var count = 0;
        // Going by slot rather than by worn item keeps the result between 0 and 4, even if the
        // list holds two entries for one slot. The lookup in Pieces needs no check because
        // ReadPieces let no set through without all the slots.
        foreach (var slot in SlotKeys)
            if (IsWorn(worn, slot, set.Pieces[slot])) count++;
        return count;
    }

    /// <summary>
    /// Slot and item must match in the same entry, so the right item listed under another slot does
    /// not count. A broken entry is passed over, and a later whole one can still match.
    /// </summary>
    static bool IsWorn(IReadOnlyList<WornPiece> worn, string slot, string item)
    {
        for (var i = 0; i < worn.Count; i++)
            if (!worn[i].Broken && worn[i].SlotKey == slot && worn[i].ItemKey == item) return true;
        return false;
    }

    /// <summary>The set that a character wears in full, or none.</summary>
    public SetDefinition? ActiveSet(IReadOnlyList<WornPiece>? worn)
    {
        if (worn is null || Count == 0) return null;
        SetDefinition? previous = null;
        // Starts from what is worn, not from all sets, so only sets with a piece in the list are
        // counted. If the list could complete two sets, the one whose piece comes first is
        // returned.
        for (var i = 0; i < worn.Count; i++)
        {
            var set = SetOf(worn[i].ItemKey);
            // Neighbouring pieces of one set would give the same count again. With three pieces of
            // a set in a row, WornCount runs for the first and is skipped for the other two.
            // Pieces of sets A, B, A count A twice, which costs time but does not change the
            // answer.
            if (set is null || set == previous) continue;
            if (WornCount(set, worn) == SlotKeys.Count) return set;
            previous = set;
        }

        return null;
    }

    /// <summary>Reads a sets file without making it the current one.</summary>
    public static SetCatalog Parse(string json, ItemCatalog items, string? origin = null)
    {
        ArgumentNullException.ThrowIfNull(items);
        var file = origin ?? FileName;
        var root = ConfigReader.ParseObject(file, json);
        var table = root.Member("sets") ?? throw new ConfigException(file, "thiếu bảng \"sets\"", root.Line);
        if (table.Kind != JsonKind.Array) throw new ConfigException(file, "\"sets\" phải là một mảng", table.Line);

        var sets = new List<SetDefinition>();
        // These three collections live across all rows, which is how a repeat in a later set is
        // noticed. The last one remembers which set took an item, so that the message can name
        // both sets.
        var keys = new HashSet<string>(StringComparer.Ordinal);
        var ids = new HashSet<long>();
        var owners = new Dictionary<string, string>(StringComparer.Ordinal);
        foreach (var element in table.Items)
        {
            var row = Row.Keyed(file, element, "sets", keys);
            // ReadPieces runs here, before the loop below reads the same member again, so by then
            // its values are known to be strings that name existing items. The limit given to Id
            // matches the ushort that the id is cast to.
            sets.Add(new(row.Owner, (ushort)row.Id(ushort.MaxValue, ids), row.Text("name"), row.Int("level", 1, 1000),
                ReadClasses(row), ReadPieces(row, items), ReadBonus(row)));
            // If set A lists an item and set B lists it too, TryAdd fails on B and the fault names
            // the item, A and B. Without this the constructor would fail on the same item with a
            // plain argument error.
            foreach (var (_, piece) in element.Required("pieces").Members)
                if (!owners.TryAdd(piece.AsString, row.Owner))
                    throw new ConfigException(file,
                        $"món \"{piece.AsString}\" đã thuộc bộ \"{owners[piece.AsString]}\", không được nằm cả trong bộ \"{row.Owner}\"", piece.Line);
        }

        return new(sets);
    }

    /// <summary>
    /// Gives the class lines in the order written. An empty list is refused, as are a value that is
    /// not a string, an unknown line and a line given twice.
    /// </summary>
    static List<string> ReadClasses(Row row)
    {
        var list = row.Required("classes");
        if (list.Kind != JsonKind.Array)
            throw row.Fault($"\"classes\" của bộ \"{row.Owner}\" phải là một mảng", "classes");
        if (list.Count == 0)
            throw row.Fault($"\"classes\" của bộ \"{row.Owner}\" rỗng — cần ít nhất một nghề", "classes");
        var classes = new List<string>(list.Count);
        foreach (var element in list.Items)
        {
            if (element.Kind != JsonKind.String) throw Fault($"\"classes\" của bộ \"{row.Owner}\" chỉ chứa chuỗi");
            var line = element.AsString;
            if (!ClassLines.IsLine(line))
                throw Fault($"bộ \"{row.Owner}\" có nghề \"{line}\" lạ; chỉ nhận Warrior / Assassin / Mage / Priest");
            if (classes.Contains(line)) throw Fault($"bộ \"{row.Owner}\" khai nghề \"{line}\" hai lần");
            classes.Add(line);

            // Ties the fault to the element being read instead of the whole list. It sits inside
            // the loop to capture that element.
            ConfigException Fault(string text) => row.Fault(text, element);
        }

        return classes;
    }

    /// <summary>
    /// Works in two passes: the first checks what is written, the second looks for what is missing.
    /// The slot name is checked before the item, so a wrong slot is reported even when its item is
    /// unknown too.
    /// </summary>
    static Dictionary<string, string> ReadPieces(Row row, ItemCatalog items)
    {
        var member = row.Required("pieces");
        if (member.Kind != JsonKind.Object)
            throw row.Fault($"\"pieces\" của bộ \"{row.Owner}\" phải là object", "pieces");
        var pieces = new Dictionary<string, string>(StringComparer.Ordinal);
        foreach (var (slot, value) in member.Members)
        {
            if (!SlotKeys.Contains(slot))
                throw Fault($"bộ \"{row.Owner}\" khai ô \"{slot}\"; bộ chỉ gồm Mu / Ao / Gang / Giay");
            if (value.Kind != JsonKind.String)
                throw Fault($"ô \"{slot}\" của bộ \"{row.Owner}\" phải là key món (chuỗi)");
            if (!items.TryGet(value.AsString, out var item))
                throw Fault($"bộ \"{row.Owner}\" dùng món \"{value.AsString}\" không có trong items.json");
            // A piece is matched by slot and item together when worn, so an item listed under a
            // slot it does not belong to could make the set impossible to complete.
            if (item.Slot.Key != slot)
                throw Fault(
                    $"món \"{item.Key}\" thuộc ô \"{item.Slot.Key}\" nhưng bộ \"{row.Owner}\" khai ở ô \"{slot}\"");
            pieces.Add(slot, item.Key);

            ConfigException Fault(string text) => row.Fault(text, value);
        }

        // Names outside SlotKeys were refused above, so what can still be wrong is a gap. With Mu,
        // Ao and Gang given, the fault names Giay.
        foreach (var slot in SlotKeys)
            if (!pieces.ContainsKey(slot))
                throw row.Fault($"bộ \"{row.Owner}\" thiếu ô \"{slot}\" — bộ phải đủ Mu / Ao / Gang / Giay", "pieces");
        return pieces;
    }

    /// <summary>
    /// A set without a bonus member gets SetBonus.None, while a member of another kind than an
    /// object is refused. Fields left out of the object stay 0.
    /// </summary>
    static SetBonus ReadBonus(Row row)
    {
        var member = row.Element.Member("bonus");
        if (member is null) return SetBonus.None;
        if (member.Kind != JsonKind.Object)
            throw row.Fault($"\"bonus\" của bộ \"{row.Owner}\" phải là object", "bonus");
        var bonus = row.Inside(member);
        var values = new int[SetBonus.Fields.Length];
        foreach (var (field, _) in member.Members)
        {
            // The position in SetBonus.Fields is also the position in the values array, so the
            // order of that list decides which number means what. An unknown name gives -1 and is
            // refused before it could be used as an index.
            var index = SetBonus.Fields.IndexOf(field);
            if (index < 0) throw bonus.Fault($"\"bonus\" của bộ \"{row.Owner}\" có trường lạ \"{field}\"", field);
            values[index] = bonus.Int(field, 0, 10_000_000);
        }

        return new(values);
    }
}
