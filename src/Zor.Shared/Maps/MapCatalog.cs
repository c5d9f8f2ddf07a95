/*
 * Reads the world's maps and their gates from JSON and keeps them by key, together with two tables
 * that lead from a faction to a map. Parse works in two passes: the first builds the maps with
 * their gates, the second binds each gate to its target. The constructor reads the faction tables
 * last, since their entries must name maps already known. Load publishes the catalog through Slot
 * only after all of this has succeeded. DungeonCatalog checks its floors and return maps against a
 * catalog built here.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zor.Shared;

/// <summary>Every map of the world, with each faction's home map and start map.</summary>
public sealed class MapCatalog
{
    public const string FileName = "config/maps.json";

    /// <summary>
    /// Limit in world units for entry points, gates and arrivals, on either side of zero.
    /// </summary>
    const double Far = 100000;

    static readonly CatalogSlot<MapCatalog> Slot = new(FileName);

    readonly List<MapDefinition> _maps;
    readonly Dictionary<string, MapDefinition> _byKey;
    readonly Dictionary<string, MapDefinition> _homes;
    readonly Dictionary<string, MapDefinition> _starts;

    MapCatalog(string file, JsonValue root, List<MapDefinition> maps, Dictionary<string, MapDefinition> byKey)
    {
        _maps = maps;
        _byKey = byKey;
        // ReadFactionMaps finds its maps through TryGet, so _byKey has to be set before these two
        // calls.
        _homes = ReadFactionMaps(file, root, "homeMaps");
        _starts = ReadFactionMaps(file, root, "startMaps");
    }

    public static MapCatalog Current => Slot.Current;
    public static bool IsLoaded => Slot.IsLoaded;
    public static MapCatalog Load(string json, string? origin = null) => Slot.Set(Parse(json, origin));
    public static MapCatalog LoadFromFile(string path) => Load(Slot.ReadFile(path));
    public static void ResetForTests() => Slot.Clear();

    public int Count => _maps.Count;
    public IReadOnlyList<MapDefinition> All => _maps;

    public bool TryGet(string? key, [NotNullWhen(true)] out MapDefinition? map)
    {
        map = null;
        return key is not null && _byKey.TryGetValue(key, out map);
    }

    /// <summary>Where a faction's people go when no town is near.</summary>
    public MapDefinition? HomeFor(string? factionKey) =>
        factionKey is null ? null : _homes.GetValueOrDefault(factionKey);

    /// <summary>Where a faction's new characters begin.</summary>
    public MapDefinition? StartFor(string? factionKey) =>
        factionKey is null ? null : _starts.GetValueOrDefault(factionKey);

    public static MapCatalog Parse(string json, string? origin = null)
    {
        var file = origin ?? FileName;
        var root = ConfigReader.ParseObject(file, json);
        var maps = new List<MapDefinition>();
        var byKey = new Dictionary<string, MapDefinition>();
        var keys = new HashSet<string>();
        // Shared by the gates of all maps, so a gate key is compared across the file and not only
        // within its own map.
        var gateKeys = new HashSet<string>();
        foreach (var element in ConfigReader.RequireArray(file, root, "maps").Items)
        {
            var map = ReadMap(Row.Keyed(file, element, "maps", keys), gateKeys);
            maps.Add(map);
            byKey.Add(map.Key, map);
        }

        // A gate may lead to a map further down the file.
        foreach (var map in maps)
            foreach (var gate in map.Gates)
                gate.Resolve(byKey.GetValueOrDefault(gate.ToMapKey) ?? throw new ConfigException(file,
                    $"cổng \"{gate.Key}\" trên map \"{map.Key}\" trỏ tới map \"{gate.ToMapKey}\" không có trong bảng"));
        // This can still throw, when homeMaps or startMaps is not an object or names an unknown
        // map.
        return new(file, root, maps, byKey);
    }

    static MapDefinition ReadMap(Row row, HashSet<string> gateKeys)
    {
        var key = row.Owner;
        if (row.Has("safeAreas"))
            throw row.Fault($"map \"{key}\" còn khai \"safeAreas\" — vùng an toàn đã bỏ, xoá khối này đi", "safeAreas");
        var name = row.Text("name");
        var pkRule = row.Name<PkRule>("pkRule", text =>
            $"\"pkRule\" của map \"{key}\" là \"{text}\"; chỉ nhận \"Duel\", \"Territory\" hoặc \"GuildWar\"");
        int soft = row.Int("zoneCapacity", 1, 500), hard = row.Int("zoneCapacityHard", 1, 500);
        double entryX = row.Number("entryX", -Far, Far), entryY = row.Number("entryY", -Far, Far);
        var gates = ReadGates(row, gateKeys);
        var map = new MapDefinition(key, name, pkRule, soft, hard, entryX, entryY, gates)
        {
            LayoutId = row.OptionalInt("layoutId", 1, short.MaxValue),
            Width = row.OptionalInt("width", 1, 1000),
            Height = row.OptionalInt("height", 1, 1000),
            MonsterMinLevel = row.OptionalInt("monsterMinLevel", 1, 1000),
            MonsterMaxLevel = row.OptionalInt("monsterMaxLevel", 1, 1000),
            Faction = row.OptionalText("faction"),
            Instanced = row.OptionalFlag("instanced"),
            ExperienceMultiplier = row.OptionalNumber("experienceMultiplier", 0, 100, absent: 1),
            Contested = row.OptionalFlag("contested"),
            RespawnWhileAlive = row.OptionalText("respawnWhileAlive"),
        };
        // IsForeignTerritoryFor compares the given faction with the map's own, so without an owner
        // the territory would be foreign to every faction.
        if (pkRule == PkRule.Territory && map.Faction.Length == 0)
            throw row.Fault(
                $"map \"{key}\" là \"Territory\" mà không có \"faction\" — đất trung lập thì dùng \"Duel\"", "pkRule");
        // Equal limits pass. A soft limit of 50 with a hard one of 40 fails, since the zone would
        // be closed before it held the number it should.
        if (hard < soft)
            throw row.Fault(
                $"map \"{key}\" có trần cứng {hard} nhỏ hơn trần mềm {soft} — khu sẽ không nhận được ai khi quá {hard} người",
                "zoneCapacityHard");
        return map;
    }

    static List<MapGate> ReadGates(Row map, HashSet<string> keys)
    {
        var gates = new List<MapGate>();
        // A map may leave the field out and then has no gates; a field that is there but is not an
        // array is an error.
        if (map.Element.Member("gates") is not { } list) return gates;
        if (list.Kind != JsonKind.Array) throw map.Fault($"\"gates\" của map \"{map.Owner}\" phải là một mảng", list);
        foreach (var element in list.Items)
        {
            if (element.Kind != JsonKind.Object)
                throw map.Fault($"mỗi mục trong \"gates\" của map \"{map.Owner}\" phải là object", element);
            gates.Add(ReadGate(Row.Keyed(map.File, element, "gates", keys)));
        }

        return gates;
    }

    static MapGate ReadGate(Row row)
    {
        // The gate is not bound yet: ToMap stays null until Parse calls Resolve, and until then
        // the target is known only by its key.
        var gate = new MapGate(
            row.Owner, row.Text("name"), row.Number("x", -Far, Far), row.Number("y", -Far, Far),
            row.Number("radius", 0.1, 1000), row.Text("toMap"), row.Int("needLevel", 1, 1000));
        bool hasX = row.Has("toX"), hasY = row.Has("toY");
        // Both coordinates or neither: toX alone fails with toY named as missing. With neither,
        // HasArrival stays false and GateRoute goes on from the target's entry point.
        if (hasX != hasY)
            throw row.Fault($"cổng \"{gate.Key}\" khai {(hasX ? "toX" : "toY")} mà thiếu {(hasX ? "toY" : "toX")}");
        if (hasX) gate.SetArrival(row.Number("toX", -Far, Far), row.Number("toY", -Far, Far));
        gate.RequiresClear = row.OptionalText("requiresClear");
        return gate;
    }

    /// <summary>
    /// Needs _byKey filled. A missing table is no error but gives an empty one, for which HomeFor
    /// or StartFor answers null.
    /// </summary>
    Dictionary<string, MapDefinition> ReadFactionMaps(string file, JsonValue root, string name)
    {
        var result = new Dictionary<string, MapDefinition>();
        if (root.Member(name) is not { } table) return result;
        if (table.Kind != JsonKind.Object)
            throw new ConfigException(file, $"\"{name}\" phải là object {{ phe: map }}", table.Line);
        // The kind is tested first, so AsString is read from strings only; a value of another kind
        // gets the same message as an unknown map, with its own line.
        foreach (var (faction, value) in table.Members)
            result[faction] = value.Kind == JsonKind.String && TryGet(value.AsString, out var map)
                ? map
                : throw new ConfigException(file, $"{name}.{faction} trỏ tới map không có trong bảng", value.Line);
        return result;
    }
}
