/*
 * Parses the configuration files in the order of their dependencies, since later parsers take
 * earlier catalogs as arguments, and then compares keys and ids across them. Run is the command's
 * entry and turns the outcome into an exit code; Check lets the fault through to its caller. Both
 * go through CheckAll, which hands skills, pets and the world to methods of their own. Files are
 * read through the _read delegate, so the same checks serve the embedded sample and a folder.
 * Checking stops at the first exception, by which time the lines of the files loaded before it are
 * already printed.
 */
using Zor.Shared;

namespace Zor.Content;

/// <summary>
/// Reads a whole set of configuration files as client and realm would, and checks what one says of another.
/// </summary>
public sealed class ConfigCheck
{
    readonly Func<string, string> _read;
    readonly TextWriter _output;

    ConfigCheck(Func<string, string> read, TextWriter output)
    {
        _read = read;
        _output = output;
    }

    /// <summary>Prints how much each file holds, or the first fault; the result is the command's exit code.</summary>
    /// <param name="folder">None for the sample world's own files.</param>
    public static int Run(string? folder, TextWriter output)
    {
        try
        {
            Check(folder is null ? SampleConfig.Read : name => File.ReadAllText(Path.Combine(folder, name)), output);
            return 0;
        }
        catch (Exception fault) when (fault is ConfigException or JsonException or IOException)
        {
            // A missing file ends here too, because FileNotFoundException is an IOException.
            // Exceptions of other kinds pass through to the caller.
            output.WriteLine(fault.Message);
            return 1;
        }
    }

    /// <summary>Throws the first fault.</summary>
    /// <param name="read">Gives the text of a file by its name.</param>
    public static void Check(Func<string, string> read, TextWriter output) => new ConfigCheck(read, output).CheckAll();

    /// <summary>
    /// The order of the loads matters: sets need items, weapons and stats need the role ids, npcs
    /// need maps, and shops need npcs and the three catalogs of things. A new file belongs after
    /// those its parser takes.
    /// </summary>
    void CheckAll()
    {
        var ids = Load("roles.json", IdCatalog.Build, catalog => catalog.AllRoles.Count);
        var items = Load("items.json", json => ItemCatalog.Parse(json), catalog => catalog.Count);
        Load("sets.json", json => SetCatalog.Parse(json, items), catalog => catalog.Count);
        var weapons = Load("weapons.json", json => WeaponCatalog.Parse(json, ids), catalog => catalog.Count);
        var goods = Load("goods.json", GoodsCatalog.Parse, catalog => catalog.Count);
        Load("glow.json", json => GlowCatalog.Parse(json), catalog => catalog.Tiers.Count);
        var maps = Load("maps.json", json => MapCatalog.Parse(json), catalog => catalog.Count);
        var npcs = Load("npcs.json", json => NpcCatalog.Parse(json, maps), catalog => catalog.Count);
        Load("stats.json", json => StatCatalog.Parse(json, ids), catalog => catalog.BaseClassCount);
        var enhance = Load("enhance.json", EnhanceCatalog.Parse, catalog => catalog.Stones.Count);
        var monsters = Load("monsters.json", json => MonsterCatalog.Parse(json), catalog => catalog.Count);
        Load("shops.json", json => ShopCatalog.Parse(json, npcs, weapons, items, goods), catalog => catalog.Count);

        // Keys of goods, weapons and items in one set: a reference checked against it passes if
        // one of the three has the key, whichever that is.
        HashSet<string> things =
        [
            .. goods.All.Select(item => item.Key), .. weapons.All.Select(item => item.Key), .. items.All.Select(item => item.Key),
        ];
        // Null means that nothing is wrong; otherwise the text becomes a fault of goods.json.
        if (GoodsChoiceCheck.Problem(goods, weapons, items) is { } problem)
            throw new ConfigException("goods.json", problem);
        // Goods without a use, or whose use has no loot, add nothing to the wanted keys.
        RequireAll("goods.json", "hộp quà", things,
            goods.All.SelectMany(box => box.Use?.Loot ?? []).SelectMany(row => row.Items).Select(item => item.Key));
        RequireAll("enhance.json", "đá", things, enhance.Stones.Select(stone => stone.Key));
        RequireAll("monsters.json", "đồ rơi", things,
            monsters.All.SelectMany(monster => monster.DropTable).Select(drop => drop.ItemKey));

        CheckSkills(ids, things, monsters);
        CheckPets(goods);
        CheckWorld(maps, npcs, things, monsters);
        // Quests refer to npcs, monsters, things, escorts and maps, so they wait until those are
        // loaded. The escorts are loaded while the arguments of Validate are gathered, which puts
        // their line below that of the quests.
        var quests = Load("quests.json", json => QuestCatalog.Parse(json, npcs, monsters), catalog => catalog.Count);
        quests.Validate(goods, weapons, items, Load("escorts.json", ReadEscorts, keys => keys.Count));
        quests.ValidateMaps(maps);
        // The number printed here is the count of quests; the parsed table serves only to show
        // that the text can be read.
        Load(QuestExperienceTable.FileName, QuestExperienceTable.Parse, _ => quests.Count);
        Load("chat_filter.json", json => ChatFilter.Parse(json), filter => filter.WordCount);
    }

    void CheckSkills(IdCatalog ids, HashSet<string> things, MonsterCatalog monsters)
    {
        // File by file, so that a fault is told of the right one.
        var (ownSkills, monsterSkills) = (_read("skills.json"), _read("monster-skills.json"));
        // Read alone first. The next two loads parse this text again together with the added
        // files, so what fails there comes from the addition or from how they combine.
        Load("skills.json", json => SkillCatalog.Parse(json, ids), catalog => catalog.Count);
        Load("monster-skills.json", json => SkillCatalog.Parse(ownSkills, ids, json), catalog => catalog.Count);
        // Only this catalog, built from all three texts, is used for the references below, so a
        // skill may refer to one from another of the files.
        var skills = Load("scripture-skills.json", json => SkillCatalog.Parse(ownSkills, ids, monsterSkills, json), catalog => catalog.Count);
        Load("effects.json", json => EffectCatalog.Parse(json), catalog => catalog.Count);
        var effects = Load("scripture-effects.json", json => EffectCatalog.Parse(_read("effects.json"), json), catalog => catalog.Count);
        var scripture = Load("scripture.json", ScriptureCatalog.Parse, catalog => catalog.NodeCount);

        var known = skills.All.Select(skill => skill.Id).ToHashSet();
        // Id 0 stands for no effect and is left out before the lookup; the same goes for required
        // skills and the skills of monsters below.
        RequireAll("skills.json", "hiệu ứng", effects.All.Select(effect => effect.Id).ToHashSet(),
            skills.All.SelectMany(skill => skill.Levels).SelectMany(EffectsOf).Where(id => id != 0));
        RequireAll("skills.json", "chiêu cần học trước", known,
            skills.All.Select(skill => skill.RequiresSkillId).Where(id => id != 0));
        RequireAll("monsters.json", "chiêu", known, monsters.All.Select(monster => monster.SkillId).Where(id => id != 0));
        // Zero isn't filtered out here, so each skill listed in a meridian must be a known one.
        RequireAll("scripture.json", "chiêu", known, scripture.Meridians.SelectMany(meridian => meridian.Skills));
        RequireAll("scripture.json", "vật phẩm", things, [scripture.CoreGoods, .. scripture.AllBookGoods()]);
    }

    /// <summary>
    /// Gathers the effect ids of one level from its four places, zeros included; the caller drops
    /// those. A new field that holds an effect id must be added here to be checked.
    /// </summary>
    static IEnumerable<int> EffectsOf(SkillLevel level) =>
    [
        level.PassiveEffectId, level.TriggerEffectId, .. level.RolePassiveEffectIds.Values,
        .. level.Effects.Select(effect => effect.EffectId),
    ];

    /// <summary>
    /// Only the keys are kept, and as a set, so the printed count is that of distinct keys.
    /// </summary>
    static HashSet<string> ReadEscorts(string json) =>
        [.. JsonReader.Parse(json).Required("escorts").Items.Select(escort => escort.Required("key").AsString)];

    void CheckPets(GoodsCatalog goods)
    {
        var pets = Load("pets.json", PetCatalog.Parse, catalog => catalog.Species.Count);
        var species = pets.Species.Select(pet => pet.Id).ToHashSet();
        // OfType drops the nulls of goods that have no pet use.
        var uses = goods.All.Select(item => item.Use?.Pet).OfType<GoodsPetUse>().ToList();
        // One use can name a species for an egg and another for a fragment; 0 means none.
        RequireAll("goods.json", "loài dị thú", species,
            uses.SelectMany(use => new[] { use.EggSpecies, use.FragmentSpecies }).Where(id => id != 0));
    }

    void CheckWorld(MapCatalog maps, NpcCatalog npcs, HashSet<string> things, MonsterCatalog monsters)
    {
        var world = Load("worldmap.json", json => WorldMapCatalog.Parse(json, maps), catalog => catalog.Realms.Count);
        RequireAll("worldmap.json", "vé", things, [world.TicketKey]);
        var dungeons = Load("dungeons.json", json => DungeonCatalog.Parse(json, maps, npcs), catalog => catalog.Count);
        // Both sides of a HardMonsters pair are monster keys, so both are looked up.
        RequireAll("dungeons.json", "quái", monsters.All.Select(monster => monster.Key).ToHashSet(),
            dungeons.All.SelectMany(dungeon => dungeon.HardMonsters).SelectMany(pair => new[] { pair.Key, pair.Value }));
        // The edges count as inside: on a map 2000 wide, X = 2000 passes and 2001 fails. Npcs
        // whose map isn't found, or has no width, are skipped.
        foreach (var npc in npcs.All)
            if (maps.TryGet(npc.MapKey, out var map) && map.Width > 0
                && (npc.X < 0 || npc.Y < 0 || npc.X > map.Width || npc.Y > map.Height))
                throw new ConfigException("npcs.json", $"NPC \"{npc.Key}\" đứng ngoài map \"{map.Key}\"");
    }

    /// <summary>
    /// Prints the line only after parsing and counting succeed, so a faulty file has none.
    /// </summary>
    T Load<T>(string name, Func<string, T> parse, Func<T, int> count)
    {
        var catalog = Parse(name, parse);
        _output.WriteLine($"{name,-24}{count(catalog),6}");
        return catalog;
    }

    /// <summary>
    /// Puts the file's name on faults whose message lacks it, so that the one line Run prints tells
    /// where to look. Faults that already name the file, and those of reading such as IOException,
    /// go on unchanged.
    /// </summary>
    T Parse<T>(string name, Func<string, T> parse)
    {
        try
        {
            return parse(_read(name));
        }
        catch (Exception fault) when (fault is ConfigException or JsonException && !fault.Message.Contains(name, StringComparison.Ordinal))
        {
            throw new ConfigException(name, fault.Message);
        }
    }

    /// <summary>
    /// Throws at the first key that is missing, naming the file that refers to it rather than the
    /// one that should define it. An empty sequence passes.
    /// </summary>
    static void RequireAll<T>(string file, string what, HashSet<T> known, IEnumerable<T> wanted)
    {
        foreach (var key in wanted)
            if (!known.Contains(key)) throw new ConfigException(file, $"{what} \"{key}\" không có trong bảng nào");
    }
}
