using System.IO.Compression;
using Zor.Client;
using Zor.Content;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Gallery;

/// <summary>The sample world's art and catalogs, for pages that show the game itself. It paints for a while when its folder is missing: delete that to see new art.</summary>
static class SampleWorld
{
    static bool _loaded;

    public static void Load()
    {
        if (_loaded) return;
        _loaded = true;
        App.DataFolder = Path.Combine(Path.GetTempPath(), "zor-gallery");
        if (!Directory.Exists(AssetCache.CacheDirectory))
        {
            WorldArt.Build(App.DataFolder);
            foreach (var pack in Directory.GetFiles(Path.Combine(App.DataFolder, "assets")))
                ZipFile.ExtractToDirectory(pack, Path.Combine(AssetCache.CacheDirectory, Path.GetFileNameWithoutExtension(pack)), overwriteFiles: true);
        }

        Resources.Folders.Add(Path.Combine(App.DataFolder, "resources"));

        var ids = IdCatalog.Load(SampleConfig.Read("roles.json"));
        ItemCatalog.Load(SampleConfig.Read("items.json"));
        WeaponCatalog.Load(SampleConfig.Read("weapons.json"), ids);
        SkillCatalogs.LoadSkills(SampleConfig.Read("skills.json"), ids);
        GoodsCatalog.Load(SampleConfig.Read("goods.json"));
        PetCatalog.Load(SampleConfig.Read("pets.json"));
        var maps = MapCatalog.Load(SampleConfig.Read("maps.json"));
        NpcCatalog.Load(SampleConfig.Read("npcs.json"), maps);
    }
}
