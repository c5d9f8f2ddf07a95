using System.IO.Compression;
using Zor.Shared;

namespace Zor.Realm;

/// <summary>The configuration as the realm uses it: read once at the start, and its own, whatever a client in the same process loads.</summary>
sealed class RealmContent
{
    readonly string _folder;

    public RealmContent(RealmOptions options)
    {
        _folder = options.ContentFolder;
        Roles = IdCatalog.Build(Read("roles.json"));
        Maps = MapCatalog.Parse(Read("maps.json"));
        AttachGrids(options.Log);
    }

    public IdCatalog Roles { get; }
    public MapCatalog Maps { get; }

    public bool IsReservedName(string name) => false;

    string Read(string name) => File.ReadAllText(Path.Combine(_folder, "config", name));

    /// <summary>Layouts travel in the clients' map pack. A map without one can be walked everywhere.</summary>
    void AttachGrids(Action<string> log)
    {
        var pack = Path.Combine(_folder, "assets", "Map.zip");
        if (!File.Exists(pack))
            return;
        using var archive = ZipFile.OpenRead(pack);
        foreach (var map in Maps.All)
        {
            if (map.LayoutId == 0)
                continue;
            if (archive.GetEntry($"Layout/{map.LayoutId}.bytes") is not { } entry)
            {
                log($"map {map.Key}: no layout {map.LayoutId}");
                continue;
            }
            using var stream = entry.Open();
            var bytes = new MemoryStream();
            stream.CopyTo(bytes);
            map.AttachGrid(MapGrid.From(MapLayout.Parse(bytes.ToArray())));
        }
    }
}
