/*
 * Checks the client's catalogue loading against sample files in the cache directory. Each test
 * drives the client's own LoadCatalogs or ReloadForLanguage coroutine to its end through Run, then
 * looks at which catalogues are loaded or what they say. The catalogues, the config source and the
 * language are static state, so the constructor and Dispose both put them back.
 */
using System.Collections;
using System.Runtime.CompilerServices;
using Zor.Content;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>Which files the client reads, and what a bad one costs.</summary>
public sealed class BootTests : DataFolderTest
{
    /// <summary>
    /// Load reports names in this order, so the expected strings of the tests must follow it.
    /// </summary>
    static readonly (string Name, Func<bool> IsLoaded, Action Reset)[] Tables =
    [
        ("roles", () => IdCatalog.IsLoaded, IdCatalog.ResetForTests),
        ("items", () => ItemCatalog.IsLoaded, ItemCatalog.ResetForTests),
        ("sets", () => SetCatalog.IsLoaded, SetCatalog.ResetForTests),
        ("weapons", () => WeaponCatalog.IsLoaded, WeaponCatalog.ResetForTests),
        ("maps", () => MapCatalog.IsLoaded, MapCatalog.ResetForTests),
        ("npcs", () => NpcCatalog.IsLoaded, NpcCatalog.ResetForTests),
        ("quests", () => QuestCatalog.IsLoaded, QuestCatalog.ResetForTests),
        ("worldmap", () => WorldMapCatalog.IsLoaded, WorldMapCatalog.ResetForTests),
        ("dungeons", () => DungeonCatalog.IsLoaded, DungeonCatalog.ResetForTests),
    ];

    readonly ZorClient _client = new();

    public BootTests()
    {
        SampleConfig.WriteTo(ConfigCache.CacheDirectory);
        ConfigLoader.Source = ConfigSource.Cache;
        foreach (var table in Tables) table.Reset();
    }

    public override void Dispose()
    {
        foreach (var table in Tables) table.Reset();
        ConfigLoader.Source = ConfigSource.None;
        // Undoes the "zh" texts of the language test, which would otherwise reach later tests.
        Loc.Use("vi", null);
        base.Dispose();
    }

    /// <summary>Loads what is missing and tells what there is.</summary>
    string Load()
    {
        Run(LoadCatalogs(_client));
        return string.Join(' ', Tables.Where(table => table.IsLoaded()).Select(table => table.Name));
    }

    static void Run(IEnumerator routine)
    {
        // Whole sets this only after the inner routine has finished, which is how Run knows the
        // end. The wait's condition does the ticking itself; after 20 seconds without an end the
        // assertion fails.
        var ended = false;
        Routines.Start(Whole());
        Assert.True(SpinWait.SpinUntil(() =>
        {
            Routines.Tick();
            return ended;
        }, TimeSpan.FromSeconds(20)));

        IEnumerator Whole()
        {
            yield return routine;
            ended = true;
        }
    }

    /// <summary>
    /// Each row names the broken file and the tables that still load. Without npcs.json, for
    /// instance, npcs, quests and dungeons are missing, while maps and worldmap remain. goods.json
    /// has no entry in Tables, so breaking it must leave all nine loaded.
    /// </summary>
    [Theory]
    [InlineData("goods.json", "roles items sets weapons maps npcs quests worldmap dungeons")]
    [InlineData("maps.json", "roles items sets weapons")]
    [InlineData("npcs.json", "roles items sets weapons maps worldmap")]
    [InlineData("items.json", "roles")]
    [InlineData("roles.json", "")]
    public void A_broken_file_costs_what_needs_it(string name, string left)
    {
        var path = Path.Combine(ConfigCache.CacheDirectory, name);
        var sound = File.ReadAllText(path);
        // Half a file is cut-off JSON, which can't be parsed.
        File.WriteAllText(path, sound[..(sound.Length / 2)]);
        Assert.Equal(left, Load());

        // With the file whole again, a second load must fill the gaps without a reset.
        File.WriteAllText(path, sound);
        Assert.Equal("roles items sets weapons maps npcs quests worldmap dungeons", Load());
    }

    [Fact]
    public void Files_are_read_again_only_for_new_data_or_another_language()
    {
        Load();
        var maps = MapCatalog.Current;
        Load();
        // The same instance shows that the second load didn't build the catalogue anew.
        Assert.Same(maps, MapCatalog.Current);

        // The delegate asks for MapCatalog.Current at each call, so it follows a catalogue that
        // has been replaced.
        var text = new Wording<int>(map => MapCatalog.Current.All[map].DisplayName);
        Loc.Use("zh", new Dictionary<string, string> { [maps.All[0].DisplayName] = "龙城" });
        // A window goes on showing the old name until the data are read again.
        Assert.Equal(maps.All[0].DisplayName, text.For(0));
        Run(ReloadForLanguage(_client));
        Assert.Equal("龙城", text.For(0));
    }

    /// <summary>
    /// These bind by name at run time: renaming the method in ZorClient still compiles, but the
    /// call then throws.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "LoadCatalogs")] static extern IEnumerator LoadCatalogs(ZorClient client);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "ReloadForLanguage")] static extern IEnumerator ReloadForLanguage(ZorClient client);
}
