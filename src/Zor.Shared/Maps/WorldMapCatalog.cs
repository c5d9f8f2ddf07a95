namespace Zor.Shared;

/// <summary>A map's place on the picture of a realm.</summary>
public sealed record WorldMapNode(string MapKey, string DisplayName, int X, int Y);

/// <summary>One picture of the world map, its background and its nodes.</summary>
public sealed record WorldMapRealm(
    string Key, string DisplayName, string Png, string Anu, int Width, int Height, IReadOnlyList<WorldMapNode> Nodes)
{
    /// <summary>Where lands meet, a map stands on the picture of each.</summary>
    public bool Shows(string? mapKey)
    {
        for (var i = 0; i < Nodes.Count; i++)
            if (Nodes[i].MapKey == mapKey) return true;
        return false;
    }
}

/// <summary>The world map that players open to travel.</summary>
public sealed class WorldMapCatalog
{
    public const string FileName = "config/worldmap.json";

    static readonly CatalogSlot<WorldMapCatalog> Slot = new(FileName, hint: false);

    WorldMapCatalog(string ticketKey, List<WorldMapRealm> realms)
    {
        TicketKey = ticketKey;
        Realms = realms;
    }

    public static WorldMapCatalog Current => Slot.Current;
    public static bool IsLoaded => Slot.IsLoaded;

    public static WorldMapCatalog Load(string json, MapCatalog? maps, string? origin = null) =>
        Slot.Set(Parse(json, maps, origin));

    public static WorldMapCatalog LoadFromFile(string path, MapCatalog? maps) => Load(Slot.ReadFile(path), maps);
    public static void ResetForTests() => Slot.Clear();

    /// <summary>The goods that a teleport spends.</summary>
    public string TicketKey { get; }

    public IReadOnlyList<WorldMapRealm> Realms { get; }

    /// <summary>The first realm that shows a map, or −1.</summary>
    public int RealmOf(string? mapKey)
    {
        for (var i = 0; i < Realms.Count; i++)
            if (Realms[i].Shows(mapKey)) return i;
        return -1;
    }

    public WorldMapNode? NodeAt(int realm, int index) =>
        (uint)realm < (uint)Realms.Count && (uint)index < (uint)Realms[realm].Nodes.Count
            ? Realms[realm].Nodes[index]
            : null;

    /// <summary>Without a map catalog the nodes' maps are not looked up.</summary>
    public static WorldMapCatalog Parse(string json, MapCatalog? maps, string? origin = null)
    {
        var file = origin ?? FileName;
        var root = ConfigReader.ParseObject(file, json);
        var ticket = ConfigReader.ReadString(file, root, "ticket", "worldmap", "ticket");
        var realms = new List<WorldMapRealm>();
        foreach (var element in ConfigReader.RequireArray(file, root, "realms").Items)
        {
            var key = ConfigReader.ReadString(file, element, "key", "realms", "?");
            var row = new Row(file, element, "realms", key);
            var nodes = row.Array("nodes").Select(node => ReadNode(row.Inside(node, "nodes"), maps)).ToList();
            realms.Add(new(
                key, row.Text("name"), row.Text("png"), row.Text("anu"), row.Int("width", 1, 10000),
                row.Int("height", 1, 10000), nodes));
        }

        return new(ticket, realms);
    }

    static WorldMapNode ReadNode(Row row, MapCatalog? maps)
    {
        var map = row.Text("map");
        if (maps is not null && !maps.TryGet(map, out _))
            throw row.Fault($"bản đồ thế giới: nút trỏ tới map \"{map}\" không có trong maps.json");
        return new(map, row.Text("name"), row.Int("x", 0, 10000), row.Int("y", 0, 10000));
    }
}
