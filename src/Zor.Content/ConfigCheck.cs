using Zor.Shared;

namespace Zor.Content;

/// <summary>Reads a whole set of configuration files as client and realm would, and checks what one says of another.</summary>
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
    public static int Run(string folder, TextWriter output)
    {
        try
        {
            Check(name => File.ReadAllText(Path.Combine(folder, name)), output);
            return 0;
        }
        catch (Exception fault) when (fault is ConfigException or JsonException or IOException)
        {
            output.WriteLine(fault.Message);
            return 1;
        }
    }

    /// <summary>Throws the first fault.</summary>
    /// <param name="read">Gives the text of a file by its name.</param>
    public static void Check(Func<string, string> read, TextWriter output) => new ConfigCheck(read, output).CheckAll();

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

        if (GoodsChoiceCheck.Problem(goods, weapons, items) is { } problem)
            throw new ConfigException("goods.json", problem);
        foreach (var stone in enhance.Stones)
            Require(goods.TryGet(stone.Key, out _), "enhance.json", $"đá \"{stone.Key}\" không có trong goods.json");
        foreach (var monster in monsters.All)
            foreach (var drop in monster.DropTable)
                Require(Exists(drop.ItemKey), "monsters.json", $"quái \"{monster.Key}\" rơi \"{drop.ItemKey}\" không có trong bảng nào");
        foreach (var box in goods.All)
            foreach (var item in box.Use?.Loot.SelectMany(row => row.Items) ?? [])
                Require(Exists(item.Key), "goods.json", $"hộp \"{box.Key}\" có món \"{item.Key}\" không có trong bảng nào");

        bool Exists(string key) => goods.TryGet(key, out _) || weapons.TryGet(key, out _) || items.TryGet(key, out _);
    }

    T Load<T>(string name, Func<string, T> parse, Func<T, int> count)
    {
        var catalog = parse(_read(name));
        _output.WriteLine($"{name,-22}{count(catalog),6}");
        return catalog;
    }

    static void Require(bool holds, string file, string fault)
    {
        if (!holds)
            throw new ConfigException(file, fault);
    }
}
