/*
 * Reads the NPC file into checked definitions and answers which NPC has a key, stands on a map or
 * offers a service nearby. Load parses the text and puts the result into the shared slot, from
 * which Current is served; Parse alone leaves the slot untouched. A MapCatalog has to exist first,
 * because each NPC's map is looked up in it. The list keeps the order of the file, which decides
 * between equally near NPCs.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zor.Shared;

/// <summary>Who stands where and offers what.</summary>
public sealed class NpcCatalog
{
    public const string FileName = "config/npcs.json";

    const double Far = 100_000;

    static readonly CatalogSlot<NpcCatalog> Slot = new(FileName);
    /// <summary>
    /// The order must follow the NpcFunction values from 1 on, as a name's position plus one is
    /// cast to the enum. Event is left out, so a file that names it is refused.
    /// </summary>
    static readonly string[] FunctionNames = ["ClassAdvance", "Shop", "Blacksmith", "Quest", "Dungeon", "Quiz"];

    readonly Dictionary<string, NpcDefinition> _byKey;

    NpcCatalog(List<NpcDefinition> npcs)
    {
        All = npcs;
        // Throws on a repeated key, so keys must be unique by the time the list gets here.
        _byKey = npcs.ToDictionary(npc => npc.Key, StringComparer.Ordinal);
    }

    public static NpcCatalog Current => Slot.Current;
    public static bool IsLoaded => Slot.IsLoaded;
    /// <summary>
    /// Parse runs before Set, so a faulty file throws and leaves the current catalog in place.
    /// </summary>
    public static NpcCatalog Load(string json, MapCatalog maps, string? origin = null) =>
        Slot.Set(Parse(json, maps, origin));
    public static NpcCatalog LoadFromFile(string path, MapCatalog maps) => Load(Slot.ReadFile(path), maps);
    public static void ResetForTests() => Slot.Clear();

    public int Count => All.Count;
    public IReadOnlyList<NpcDefinition> All { get; }

    public static IReadOnlyList<string> KnownFunctionNames => FunctionNames;

    public static bool TryParseFunction(string? text, out NpcFunction function)
    {
        // "Shop" is at index 1 and becomes 2, NpcFunction.Shop. Unknown or null text gives index
        // −1 and so 0, which is None. Case matters.
        function = (NpcFunction)(Array.IndexOf(FunctionNames, text) + 1);
        return function != NpcFunction.None;
    }

    public bool TryGet(string? key, [NotNullWhen(true)] out NpcDefinition? npc)
    {
        npc = null;
        return key is not null && _byKey.TryGetValue(key, out npc);
    }

    public List<NpcDefinition> OnMap(string? mapKey) => All.Where(npc => npc.MapKey == mapKey).ToList();

    /// <summary>The nearest NPC of the map that offers a service, within the range; of equals, the last.</summary>
    public NpcDefinition? NearestOffering(string? mapKey, double x, double y, NpcFunction function, double range)
    {
        NpcDefinition? nearest = null;
        // Distances are compared squared, which spares the root. With range 4 the reach starts at
        // 16; an NPC 3 away lowers it to 9, so one 3.5 away (12.25) is passed over, while another
        // exactly 3 away still replaces the first.
        var reach = range * range;
        foreach (var npc in All)
        {
            var distance = npc.DistanceSquaredTo(x, y);
            if (npc.MapKey != mapKey || distance > reach || !npc.Offers(function)) continue;
            nearest = npc;
            reach = distance;
        }

        return nearest;
    }

    /// <summary>Reads an NPCs file without making it the current one.</summary>
    public static NpcCatalog Parse(string json, MapCatalog maps, string? origin = null)
    {
        ArgumentNullException.ThrowIfNull(maps);
        var file = origin ?? FileName;
        var root = ConfigReader.ParseObject(file, json);
        var npcs = new List<NpcDefinition>();
        var keys = new HashSet<string>(StringComparer.Ordinal);
        foreach (var element in ConfigReader.RequireArray(file, root, "npcs").Items)
            npcs.Add(ReadNpc(Row.Keyed(file, element, "npcs", keys), maps));
        return new(npcs);
    }

    // The members stand in reading order.
    static NpcDefinition ReadNpc(Row row, MapCatalog maps) => new()
    {
        Key = row.Owner,
        MapKey = row.Text("map") is var map && maps.TryGet(map, out _)
            ? map
            : throw row.Fault($"NPC \"{row.Owner}\" đứng trên map \"{map}\" không có trong bảng map", "map"),
        DisplayName = row.Text("name"),
        X = row.Number("x", -Far, Far),
        Y = row.Number("y", -Far, Far),
        Hello = row.Text("hello"),
        Functions = ReadFunctions(row),
        SpriteId = row.OptionalInt("spriteId", 0, ushort.MaxValue),
        AnimId = row.OptionalInt("animId", 0, ushort.MaxValue),
        Exchange = row.OptionalFlag("exchange"),
        Storage = row.OptionalFlag("storage"),
    };

    static List<NpcFunction> ReadFunctions(Row row)
    {
        var list = row.Required("functions");
        // The kind is tested before the items are read, and an empty list is refused, so a parsed
        // NPC offers at least one function.
        if (list.Kind != JsonKind.Array || list.Count == 0)
            throw row.Fault(
                $"\"functions\" của NPC \"{row.Owner}\" phải là một mảng không rỗng — NPC không làm được gì thì bấm vào nó chỉ ra một hộp thoại cụt", list);
        var functions = new List<NpcFunction>(list.Count);
        foreach (var element in list.Items)
        {
            if (element.Kind != JsonKind.String)
                throw row.Fault($"mỗi mục trong \"functions\" của NPC \"{row.Owner}\" phải là chuỗi", element);
            if (!TryParseFunction(element.AsString, out var function))
                throw row.Fault(
                    $"NPC \"{row.Owner}\" có chức năng \"{element.AsString}\" không ai biết — chỉ nhận: {string.Join(", ", FunctionNames)}", element);
            // Only six names are known and none may repeat, so the list stays at six or fewer and
            // a linear search is enough.
            if (functions.Contains(function))
                throw row.Fault($"NPC \"{row.Owner}\" khai chức năng \"{element.AsString}\" hai lần", element);
            functions.Add(function);
        }

        return functions;
    }
}
