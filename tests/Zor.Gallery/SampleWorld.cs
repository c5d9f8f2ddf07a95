using System.IO.Compression;
using Zor.Client;
using Zor.Content;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Gallery;

/// <summary>The sample world's art and catalogs, for pages that show the game itself. The first time it paints for a while.</summary>
internal static class SampleWorld
{
    private static bool _loaded;

    /// <summary>Only the pictures that belong to the program.</summary>
    public static void LoadPictures()
    {
        App.DataFolder = Path.Combine(Path.GetTempPath(), "zor-gallery");
        WorldArt.BuildResources(App.DataFolder);
        string folder = Path.Combine(App.DataFolder, "resources");
        if (!Resources.Folders.Contains(folder)) Resources.Folders.Add(folder);
    }

    public static void Load()
    {
        if (_loaded) return;
        _loaded = true;
        LoadPictures();
        if (!WorldArt.IsBuilt(App.DataFolder))
        {
            WorldArt.Build(App.DataFolder);
            foreach (string pack in Directory.GetFiles(Path.Combine(App.DataFolder, "assets")))
                ZipFile.ExtractToDirectory(pack, Path.Combine(AssetCache.CacheDirectory, Path.GetFileNameWithoutExtension(pack)), overwriteFiles: true);
        }

        var ids = IdCatalog.Load(SampleConfig.Read("roles.json"));
        var items = ItemCatalog.Load(SampleConfig.Read("items.json"));
        WeaponCatalog.Load(SampleConfig.Read("weapons.json"), ids);
        GoodsCatalog.Load(SampleConfig.Read("goods.json"));
        PetCatalog.Load(SampleConfig.Read("pets.json"));
        var maps = MapCatalog.Load(SampleConfig.Read("maps.json"));
        NpcCatalog.Load(SampleConfig.Read("npcs.json"), maps);
    }
}
