/*
 * Reads the dungeon table from JSON, checks it against the map and NPC catalogs, and holds the
 * result for lookup by id, by floor and by NPC. Load runs Parse first and only then hands the
 * finished catalog to Slot, from which Current serves it. Parse therefore needs a MapCatalog and
 * an NpcCatalog that are already filled. The first bad row ends the load with an exception, so a
 * partly read table is not published.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zor.Shared;

/// <summary>All dungeons, in file order.</summary>
public sealed class DungeonCatalog
{
    public const string FileName = "config/dungeons.json";

    public static readonly DungeonCatalog Empty = new();

    static readonly CatalogSlot<DungeonCatalog> Slot = new(FileName, hint: false);

    readonly List<DungeonDefinition> _dungeons = [];
    readonly Dictionary<ushort, DungeonDefinition> _byId = [];
    /// <summary>
    /// Leads from a floor's key to its dungeon. During Parse it also tells CheckFloor which floors
    /// earlier rows have taken.
    /// </summary>
    readonly Dictionary<string, DungeonDefinition> _byMap = [];

    public static DungeonCatalog Current => Slot.Current;
    public static bool IsLoaded => Slot.IsLoaded;

    public static DungeonCatalog Load(string json, MapCatalog maps, NpcCatalog npcs, string? origin = null) =>
        Slot.Set(Parse(json, maps, npcs, origin));

    public static DungeonCatalog LoadFromFile(string path, MapCatalog maps, NpcCatalog npcs) =>
        Load(Slot.ReadFile(path), maps, npcs);

    public static void ResetForTests() => Slot.Clear();

    public int Count => _dungeons.Count;
    public IReadOnlyList<DungeonDefinition> All => _dungeons;

    public bool TryGetById(ushort id, [NotNullWhen(true)] out DungeonDefinition? dungeon) =>
        _byId.TryGetValue(id, out dungeon);

    /// <summary>The dungeon that has this floor.</summary>
    public bool TryGetByMap(string? mapKey, [NotNullWhen(true)] out DungeonDefinition? dungeon)
    {
        // A null key skips the lookup, so the out value has to be set beforehand.
        dungeon = null;
        return mapKey is not null && _byMap.TryGetValue(mapKey, out dungeon);
    }

    /// <summary>
    /// Scans the dungeons and builds a new list in file order; a key that no dungeon names gives an
    /// empty one.
    /// </summary>
    public List<DungeonDefinition> AtNpc(string? npcKey) =>
        _dungeons.FindAll(dungeon => dungeon.Npcs.Any(npc => npc == npcKey));

    public static DungeonCatalog Parse(string json, MapCatalog maps, NpcCatalog npcs, string? origin = null)
    {
        ArgumentNullException.ThrowIfNull(maps);
        ArgumentNullException.ThrowIfNull(npcs);
        var file = origin ?? FileName;
        var root = ConfigReader.ParseObject(file, json);
        var catalog = new DungeonCatalog();
        // Both sets outlive the single row, so that keys and ids can be compared across the whole
        // table.
        var keys = new HashSet<string>();
        var ids = new HashSet<long>();
        foreach (var element in ConfigReader.RequireArray(file, root, "dungeons").Items)
        {
            var dungeon = catalog.Read(Row.Keyed(file, element, "dungeons", keys), ids, maps, npcs);
            catalog._dungeons.Add(dungeon);
            catalog._byId.Add(dungeon.Id, dungeon);
            // Floors go in only after Read has accepted the row, so CheckFloor sees those of
            // earlier dungeons and not the row's own.
            foreach (var floor in dungeon.Maps) catalog._byMap[floor] = dungeon;
        }

        return catalog;
    }

    DungeonDefinition Read(Row row, HashSet<long> ids, MapCatalog maps, NpcCatalog npcs)
    {
        // The cast relies on row.Id keeping to the bound it is given; 65536 would wrap round to 0.
        var id = (ushort)row.Id(ushort.MaxValue, ids);
        var floors = ReadKeys(row, "maps", floor => CheckFloor(row, floor, maps));
        var entrances = ReadKeys(row, "npcs", npc => CheckNpc(row, npc, npcs));
        string returnMap = ReadOrdinaryMap(row, "returnMap", maps), reviveMap = ReadOrdinaryMap(row, "reviveMap", maps);
        var hard = ReadHard(row);
        return new(
            row.Owner, id, row.Text("name"), row.Int("needLevel", 1, 200), row.Int("maxPlayers", 1, 100), floors,
            entrances, returnMap, reviveMap, hard);
    }

    /// <summary>All keys are read before the first is checked against another catalog.</summary>
    static List<string> ReadKeys(Row row, string field, Action<string> check)
    {
        var keys = new List<string>();
        foreach (var element in row.Array(field))
            keys.Add(element.Kind == JsonKind.String
                ? element.AsString
                : throw row.Fault($"\"{field}\" của phó bản \"{row.Owner}\" phải là mảng key", element));
        keys.ForEach(check);
        return keys;
    }

    /// <summary>
    /// A floor must exist, be instanced and not belong to a dungeon read before: if two rows both
    /// list map "a", the second one fails.
    /// </summary>
    void CheckFloor(Row row, string floor, MapCatalog maps)
    {
        if (!maps.TryGet(floor, out var map))
            throw row.Fault($"phó bản \"{row.Owner}\": tầng \"{floor}\" không có trong maps.json");
        if (!map.Instanced) throw row.Fault($"phó bản \"{row.Owner}\": map \"{floor}\" phải có \"instanced\": true");
        if (_byMap.ContainsKey(floor)) throw row.Fault($"map \"{floor}\" thuộc hai phó bản");
    }

    static void CheckNpc(Row row, string npc, NpcCatalog npcs)
    {
        if (!npcs.TryGet(npc, out var definition))
            throw row.Fault($"phó bản \"{row.Owner}\": NPC \"{npc}\" không có trong npcs.json");
        if (!definition.Offers(NpcFunction.Dungeon))
            throw row.Fault($"phó bản \"{row.Owner}\": NPC \"{npc}\" thiếu chức năng Dungeon");
    }

    /// <summary>
    /// Turns CheckFloor's rule round: a floor exists only for its party, so the place where players
    /// return or revive must be a map that is not instanced.
    /// </summary>
    static string ReadOrdinaryMap(Row row, string field, MapCatalog maps)
    {
        var key = row.Text(field);
        if (!maps.TryGet(key, out var map))
            throw row.Fault($"phó bản \"{row.Owner}\": {field} \"{key}\" không có trong maps.json");
        return !map.Instanced
            ? key
            : throw row.Fault($"phó bản \"{row.Owner}\": {field} phải là map thường, không phải tầng phó bản");
    }

    static Dictionary<string, string> ReadHard(Row row)
    {
        // Without the field the table is empty, which makes HasHard false and lets HardMonster
        // give back the key it was asked for.
        if (row.Element.Given("hard") is not { } hard) return [];
        return hard.Kind == JsonKind.Object
            ? hard.Members.ToDictionary(pair => pair.Key, pair => pair.Value.AsString)
            : throw row.Fault($"\"hard\" của phó bản \"{row.Owner}\" phải là {{ quáiThường: quáiKhó }}", hard);
    }
}
