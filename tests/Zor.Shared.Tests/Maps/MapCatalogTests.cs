/*
 * Checks that one JSON map table parses into linked maps and gates, and that a damaged copy of it
 * is refused with an exact message. The first test parses the table once and reads rules, gates,
 * home and start maps from the result. The second hands ConfigFaults.Check the sound text, a piece
 * to swap, its replacement, the expected message and the parse to run. TravelTests parses the same
 * text, so a change to a key, level or rule here moves its expectations too.
 */
using Xunit;

namespace Zor.Shared.Tests;

public class MapCatalogTests
{
    /// <summary>
    /// Lang stands first and its gates point at maps declared after it, so gates can be bound to
    /// their targets only once the later maps are known. The fault rows below quote pieces of this
    /// text, spacing included, and must be edited along with it.
    /// </summary>
    internal const string Maps = """
        {
          "maps": [
            {
              "key": "Lang", "name": "Làng", "faction": "Long",
              "pkRule": "Duel",
              "zoneCapacity": 5, "zoneCapacityHard": 5,
              "entryX": 8, "entryY": 9,
              "gates": [
                { "key": "G1", "name": "Ra rừng", "x": 10, "y": 10, "radius": 2, "toMap": "Rung", "needLevel": 3, "toX": 1, "toY": 2 },
                { "key": "G2", "name": "Ra đồng", "x": 11, "y": 10, "radius": 2, "toMap": "Dong", "needLevel": 9 }
              ]
            },
            { "key": "Rung", "name": "Rừng", "pkRule": "Territory", "faction": "Long", "zoneCapacity": 1, "zoneCapacityHard": 9, "entryX": 1, "entryY": 1,
              "monsterMaxLevel": 9, "gates": [ { "key": "G3", "name": "Về", "x": 1, "y": 1, "radius": 1, "toMap": "Dong", "needLevel": 9 } ] },
            { "key": "Dong", "name": "Đồng", "pkRule": "Duel", "contested": true, "zoneCapacity": 1, "zoneCapacityHard": 9, "entryX": 1, "entryY": 1,
              "gates": [ { "key": "G4", "name": "Về", "x": 1, "y": 1, "radius": 1, "toMap": "Lang", "needLevel": 1 } ] },
            { "key": "Tang1", "name": "Tầng 1", "pkRule": "GuildWar", "instanced": true, "zoneCapacity": 1, "zoneCapacityHard": 9, "entryX": 1, "entryY": 1 }
          ],
          "homeMaps": { "Long": "Rung" },
          "startMaps": { "Long": "Lang" }
        }
        """;

    [Fact]
    public void Maps_know_their_gates_and_rules()
    {
        var catalog = MapCatalog.Parse(Maps);
        Assert.True(catalog.TryGet("Lang", out var town));
        Assert.True(catalog.TryGet("Rung", out var wood));
        Assert.Same(wood, town.Gates[0].ToMap);
        Assert.Same(town.Gates[0], town.GateAt(12, 10)); // on the rim, and the first of two
        // 12.5 lies 2.5 from G1 and 1.5 from G2, both of radius 2, so the first gate no longer
        // hides the second.
        Assert.Same(town.Gates[1], town.GateAt(12.5, 10));
        Assert.Null(town.GateAt(14, 10));
        Assert.True(town.Gates[0].HasArrival && !town.Gates[1].HasArrival);

        // In table order: plain Duel no, Territory yes, Duel marked contested yes, GuildWar no.
        Assert.Equal([false, true, true, false], catalog.All.Select(map => map.FactionsFight));
        Assert.True(wood.IsForeignTerritoryFor("Ma"));
        // Lang has an owner as well, but its rule is Duel, so it is not foreign to Ma; an empty
        // faction finds no land foreign.
        Assert.False(wood.IsForeignTerritoryFor("Long") || wood.IsForeignTerritoryFor("") || town.IsForeignTerritoryFor("Ma"));
        Assert.Same(wood, catalog.HomeFor("Long"));
        Assert.Same(town, catalog.StartFor("Long"));
        // The ?? gives null only when both lookups do, which covers a faction without a home and a
        // null faction at once.
        Assert.Null(catalog.HomeFor("Ma") ?? catalog.StartFor(null));
    }

    /// <summary>
    /// The § stands right before the value or object at fault. The Rung row also lifts the soft
    /// limit to 10, above the hard limit of 9, yet expects the missing faction to be told, so the
    /// order of those checks matters. G3 and G1 sit on different maps: gate keys must be unique
    /// across the whole table.
    /// </summary>
    [Theory]
    [InlineData("\"pkRule\": \"Duel\"", "\"pkRule\": §\"duel\"", "\"pkRule\" của map \"Lang\" là \"duel\"; chỉ nhận \"Duel\", \"Territory\" hoặc \"GuildWar\"")]
    [InlineData("\"entryX\": 8", "\"safeAreas\": §[], \"entryX\": 8", "map \"Lang\" còn khai \"safeAreas\" — vùng an toàn đã bỏ, xoá khối này đi")]
    [InlineData("\"zoneCapacityHard\": 5", "\"zoneCapacityHard\": §4", "map \"Lang\" có trần cứng 4 nhỏ hơn trần mềm 5 — khu sẽ không nhận được ai khi quá 4 người")]
    [InlineData("\"pkRule\": \"Territory\", \"faction\": \"Long\", \"zoneCapacity\": 1", "\"pkRule\": §\"Territory\", \"zoneCapacity\": 10", "map \"Rung\" là \"Territory\" mà không có \"faction\" — đất trung lập thì dùng \"Duel\"")]
    [InlineData("{ \"key\": \"G3\"", "{ \"key\": §\"G1\"", "key \"G1\" bị trùng trong bảng \"gates\"")]
    [InlineData("{ \"key\": \"G1\", \"name\": \"Ra rừng\", \"x\": 10, \"y\": 10, \"radius\": 2, \"toMap\": \"Rung\", \"needLevel\": 3, \"toX\": 1, \"toY\": 2 }", "§{ \"key\": \"G1\", \"name\": \"Ra rừng\", \"x\": 10, \"y\": 10, \"radius\": 2, \"toMap\": \"Rung\", \"needLevel\": 3, \"toY\": 2 }", "cổng \"G1\" khai toY mà thiếu toX")]
    [InlineData("\"toMap\": \"Lang\"", "\"toMap\": \"Bien\"", "cổng \"G4\" trên map \"Dong\" trỏ tới map \"Bien\" không có trong bảng")]
    [InlineData("\"homeMaps\": { \"Long\": \"Rung\" }", "\"homeMaps\": { \"Long\": §7 }", "homeMaps.Long trỏ tới map không có trong bảng")]
    [InlineData("\"monsterMaxLevel\": 9", "\"layoutId\": §0", "\"layoutId\" của \"Rung\" là 0, ngoài khoảng cho phép 1..32767")]
    public void Faults_name_their_place(string old, string changed, string message) =>
        ConfigFaults.Check(Maps, old, changed, message, json => MapCatalog.Parse(json));
}
