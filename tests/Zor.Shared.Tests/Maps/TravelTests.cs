/*
 * Tests three catalogs and finders built on the map table of MapCatalogTests and the small NPC
 * table here. Maps is parsed first, People is checked against it, and the world map and dungeons
 * are then parsed against one or both. TownFinder walks the gates of the same maps, so its
 * expected towns follow from the gate levels in that table.
 */
using Xunit;

namespace Zor.Shared.Tests;

/// <summary>The catalogs that stand on maps and NPCs: the world map, towns and dungeons.</summary>
public class TravelTests
{
    /// <summary>
    /// Only LaoNong has the Dungeon function; ThanY is known but lacks it, which one of the dungeon
    /// fault rows relies on.
    /// </summary>
    internal const string Npcs = """
        {
          "npcs": [
            { "key": "ThanY", "map": "Lang", "name": "Thần Y", "x": 1, "y": 1, "hello": "Chào!", "functions": ["Shop"] },
            { "key": "LaoNong", "map": "Lang", "name": "Lão Nông", "x": 2, "y": 1, "hello": "Chào!", "functions": ["Quest", "Dungeon"] },
            { "key": "AMay", "map": "Lang", "name": "A Mây", "x": 2, "y": 1, "hello": "Chào!", "functions": ["Quest"] }
          ]
        }
        """;

    /// <summary>
    /// Both realms share the key A and both show Rung, so a lookup has to go by position and take
    /// the first.
    /// </summary>
    const string World = """
        {
          "ticket": "Da",
          "realms": [
            { "key": "A", "name": "Đông", "png": "dong", "anu": "dong", "width": 640, "height": 420, "nodes": [
              { "map": "Dong", "name": "Đồng", "x": 1, "y": 2 },
              { "map": "Rung", "name": "Rừng", "x": 3, "y": 4 } ] },
            { "key": "A", "name": "Tây", "png": "tay", "anu": "tay", "width": 640, "height": 420, "nodes": [
              { "map": "Rung", "name": "Rừng", "x": 3, "y": 4 } ] }
          ]
        }
        """;

    /// <summary>
    /// Tang1 is listed twice on purpose of the lookup by map, which must cope with a repeated
    /// floor.
    /// </summary>
    const string Dungeons = """
        {
          "dungeons": [
            { "key": "DiaCung", "id": 7, "name": "Địa Cung", "needLevel": 10, "maxPlayers": 5,
              "maps": ["Tang1", "Tang1"],
              "npcs": ["LaoNong"],
              "returnMap": "Lang",
              "reviveMap": "Lang", "hard": { "Soi": "SoiDu" } }
          ]
        }
        """;

    static readonly MapCatalog Maps = MapCatalog.Parse(MapCatalogTests.Maps);
    /// <summary>
    /// Static fields are set in the order written, so this must stay below Maps.
    /// </summary>
    static readonly NpcCatalog People = NpcCatalog.Parse(Npcs, Maps);

    [Fact]
    public void The_world_map_finds_the_first_realm_of_a_map()
    {
        var world = WorldMapCatalog.Parse(World, Maps);
        // The result is an index into the realms: Rung is in 0 and 1 and gives 0, Lang is in none
        // and gives -1.
        Assert.Equal((0, -1), (world.RealmOf("Rung"), world.RealmOf("Lang")));
        Assert.Equal("Đồng", world.NodeAt(0, 0)!.DisplayName);
        // A realm below or past the list and a node past the end of realm 1 must each give null;
        // one node found would end the ?? chain and fail.
        Assert.Null(world.NodeAt(-1, 0) ?? world.NodeAt(2, 0) ?? world.NodeAt(1, 1));
        ConfigFaults.Check(World, "{ \"map\": \"Dong\"", "§{ \"map\": \"Bien\"",
            "bản đồ thế giới: nút trỏ tới map \"Bien\" không có trong maps.json", json => WorldMapCatalog.Parse(json, Maps));
    }

    /// <summary>From the meadow the village is one gate away; from the wood only by two gates of level 9.</summary>
    [Theory]
    [InlineData("Lang", 1, "Lang")]
    [InlineData("Dong", 1, "Lang")]
    [InlineData("Rung", 9, "Lang")]
    [InlineData("Rung", 8, "Rung")] // no way: the home map
    [InlineData(null, 8, "Rung")]
    public void The_fallen_return_to_the_nearest_town_they_can_reach(string? from, int level, string town)
    {
        // A null key leaves start null, which leads to the home map, Rung for Long. From Rung the
        // way is G3 to Dong (level 9), then G4 to Lang (level 1): level 9 gets through, level 8 is
        // stopped at the first gate.
        Maps.TryGet(from, out var start);
        Assert.Equal(town, TownFinder.Nearest(Maps, People, start, "Long", level)!.Key);
    }

    [Fact]
    public void A_dungeon_is_found_by_its_floor_and_by_its_people()
    {
        var dungeons = DungeonCatalog.Parse(Dungeons, Maps, People);
        Assert.True(dungeons.TryGetByMap("Tang1", out var dungeon) && dungeons.TryGetById(7, out _));
        // Single returns the one dungeon found, and Same demands the very object that the lookup
        // by map gave.
        Assert.Same(dungeon, Assert.Single(dungeons.AtNpc("LaoNong")));
        Assert.Empty(dungeons.AtNpc("ThanY"));
        // A monster without a hard form comes back unchanged, and null stays null.
        Assert.Equal(("SoiDu", "Ga", null), (dungeon.HardMonster("Soi"), dungeon.HardMonster("Ga"), dungeon.HardMonster(null)));
    }

    [Theory]
    [InlineData(3, "\"maps\": [\"Tang1\", \"Tang1\"]", "\"maps\": [\"Tang1\", \"Lang\"]", "phó bản \"DiaCung\": map \"Lang\" phải có \"instanced\": true")]
    [InlineData(3, "[\"LaoNong\"]", "[\"ThanY\"]", "phó bản \"DiaCung\": NPC \"ThanY\" thiếu chức năng Dungeon")]
    [InlineData(3, "\"reviveMap\": \"Lang\"", "\"reviveMap\": \"Tang1\"", "phó bản \"DiaCung\": reviveMap phải là map thường, không phải tầng phó bản")]
    [InlineData(0, "[\"LaoNong\"]", "[§7]", "\"npcs\" của phó bản \"DiaCung\" phải là mảng key")]
    [InlineData(0, "\"id\": 7", "\"id\": §0", "\"DiaCung\" trong bảng \"dungeons\" dùng id 0; 0 dành riêng cho None")]
    [InlineData(0, "{ \"Soi\": \"SoiDu\" }", "§[]", "\"hard\" của phó bản \"DiaCung\" phải là { quáiThường: quáiKhó }")]
    public void Faults_of_dungeons_name_their_place(int line, string old, string changed, string message) =>
        ConfigFaults.Check(Dungeons, old, changed, message, json => DungeonCatalog.Parse(json, Maps, People), line);
}
