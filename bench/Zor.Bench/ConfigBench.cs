/*
 * Times how long the configuration catalogs take to build from their JSON texts. Run fetches the
 * texts into a dictionary before the clock starts, so that fetching isn't counted, then calls Load
 * once for the cold figure and lets Measure take a warm median over 50 runs. Load returns nothing,
 * as only its time is of interest.
 */
using System.Diagnostics;
using Zor.Content;
using Zor.Shared;

namespace Zor.Bench;

/// <summary>Loading all files that a client reads at its start, in its order: the first time, and once it is warm.</summary>
static class ConfigBench
{
    public static void Run()
    {
        string[] names = [.. SampleConfig.Names];
        var texts = names.ToDictionary(name => name, SampleConfig.Read);
        var start = Stopwatch.GetTimestamp();
        // This must stay the first call of Load in Run: it pays for compiling and static set-up,
        // which the warm median no longer sees.
        Load(texts);
        var first = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        var (warm, _) = Measure.Median(() => Load(texts), runs: 50);
        Console.WriteLine($"config: {first:0} ms the first time, {warm:0.0} ms warm, for the client's 19 files");
    }

    static void Load(Dictionary<string, string> texts)
    {
        // The order follows the arguments: roles before weapons and skills, items before sets,
        // maps before NPCs, and both of these before dungeons. A name missing from the dictionary
        // throws.
        var ids = IdCatalog.Load(texts["roles.json"]);
        var items = ItemCatalog.Load(texts["items.json"]);
        SetCatalog.Load(texts["sets.json"], items);
        WeaponCatalog.Load(texts["weapons.json"], ids);
        GoodsCatalog.Load(texts["goods.json"]);
        PetCatalog.Load(texts["pets.json"]);
        SkillCatalogs.LoadSkills(texts["skills.json"], ids);
        SkillCatalogs.LoadMonsterSkills(texts["monster-skills.json"]);
        SkillCatalogs.LoadEffects(texts["effects.json"]);
        SkillCatalogs.LoadScriptureSkills(texts["scripture-skills.json"]);
        SkillCatalogs.LoadScriptureEffects(texts["scripture-effects.json"]);
        ScriptureCatalog.Load(texts["scripture.json"]);
        var maps = MapCatalog.Load(texts["maps.json"]);
        var npcs = NpcCatalog.Load(texts["npcs.json"], maps);
        QuestCatalog.Load(texts["quests.json"], npcs);
        QuestExperienceTable.Load(texts["questrewards.json"]);
        GlowCatalog.Load(texts["glow.json"]);
        WorldMapCatalog.Load(texts["worldmap.json"], maps);
        DungeonCatalog.Load(texts["dungeons.json"], maps, npcs);
    }
}
