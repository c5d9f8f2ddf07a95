/*
 * Checks the quest catalogue and the table that turns quests into experience, from small JSON
 * texts held in constants. Json is parsed afresh in each test against shared map and NPC
 * catalogues that come from other test classes, so the map and NPC names used here must exist
 * there. The fault test changes one piece of Json and expects a given message at a given place.
 * The experience tests join the parsed quests with Rewards, so their expected numbers depend on
 * the values in both texts.
 */
using Xunit;

namespace Zor.Shared.Tests;

public class QuestTests
{
    const string Text = "\"text\": { \"offer\": \"a\", \"progress\": \"b\", \"done\": \"c\" }";

    /// <summary>One quest of each kind; a line each, so that the quest of index i stands on line i + 3.</summary>
    const string Json = $$"""
        {
          "quests": [
            { "key": "Diet", "id": 1, "giver": "LaoNong", "submitTo": "AMay", "name": "A", "needLevel": 10, "rewardExp": 100, "rewardGold": 5, {{Text}}, "target": { "name": "Sói", "monster": "Soi", "count": 5 }, "rewardItems": [{ "goods": "Banh", "weapon": "Kiem" }] },
            { "key": "Nhat", "id": 2, "giver": "AMay", "submitTo": "AMay", "name": "B", "needLevel": 10, "rewardExp": 300, "rewardGold": 5, {{Text}}, "kind": "Collect", "requires": "Diet", "target": { "name": "Sen", "goods": "Sen", "count": 5, "respawnSeconds": 9, "spots": [{ "map": "Dong", "x": 3, "y": 4 }] } },
            { "key": "Dua", "id": 3, "giver": "AMay", "submitTo": "AMay", "name": "C", "needLevel": 10, "rewardExp": 999, "rewardGold": 5, {{Text}}, "kind": "Escort", "faction": "Ma", "target": { "name": "Cụ", "npc": "Cu", "minutes": 9, "map": "Rung", "x": 1, "y": 2, "range": 3, "at": { "map": "Lang", "x": 7, "y": 8 } } },
            { "key": "Noi", "id": 4, "giver": "AMay", "submitTo": "AMay", "name": "D", "needLevel": 3, "rewardExp": 5, "rewardGold": 5, {{Text}}, "kind": "Talk" },
            { "key": "Xem", "id": 5, "giver": "AMay", "submitTo": "AMay", "name": "E", "needLevel": 20, "rewardExp": 0, "rewardGold": 5, {{Text}}, "kind": "4", "target": { "name": "Hang", "map": "Rung", "x": 1, "y": 2, "radius": 3, "at": { "map": "Lang", "x": 7, "y": 8 } } },
            { "key": "Ngay", "id": 6, "giver": "AMay", "submitTo": "AMay", "name": "F", "needLevel": 30, "rewardExp": 10, "rewardGold": 5, {{Text}}, "kind": "Talk", "category": "Daily", "repeat": { "perDay": 3 }, "window": { "from": "2024-02-29", "to": "2024-02-29" } }
          ]
        }
        """;

    /// <summary>
    /// The last level's own dailyPercent of 50 differs from the common 10 on purpose of telling
    /// them apart: DailyPercent(3) is expected to be 10. Levels past 3 are answered from the row of
    /// level 3.
    /// </summary>
    const string Rewards = """
        {
          "levels": [
            { "level": 1, "required": 100, "multiplier": 1.5, "sharePercent": 0 },
            { "level": 2, "required": 200, "multiplier": 1.5, "sharePercent": 0, "dailyPercent": 50 },
            { "level": 3, "required": 1000, "multiplier": 2, "sharePercent": 20, "dailyPercent": 50 }
          ],
          "byLevelShare": true, "shareFromLevel": 5, "dailyPercent": 10, "lowLevelScale": 0.5
        }
        """;

    /// <summary>
    /// Static fields are set in the order they are written, so Maps must stay above Npcs, whose
    /// parsing needs it; swapped, Npcs would be parsed with null.
    /// </summary>
    static readonly MapCatalog Maps = MapCatalog.Parse(MapCatalogTests.Maps);
    static readonly NpcCatalog Npcs = NpcCatalog.Parse(TravelTests.Npcs, Maps);
    /// <summary>
    /// The only day on which the quest "Ngay" is open, so rewards are asked for on this day.
    /// </summary>
    static readonly int LeapDay = QuestCatalog.DayNumber(new(2024, 2, 29));

    static QuestCatalog Parse(string json) => QuestCatalog.Parse(json, Npcs);

    static QuestDefinition Quest(QuestCatalog quests, string key) => quests.All.Single(quest => quest.Key == key);

    [Fact]
    public void Each_kind_knows_its_target_and_its_place()
    {
        var quests = Parse(Json);
        // Where the hint map comes from depends on the kind: the collecting quest takes the map of
        // its spot, the escort takes "at" (Lang, not Rung), and the quest of kind 4 takes the
        // target's own map (Rung, not Lang). An escort and kind 4 count 1 without a "count"; a
        // talk has no target and counts 0.
        Assert.Equal(
            [("Soi", 5, ""), ("Sen", 5, "Dong"), ("Cu", 1, "Lang"), ("", 0, ""), ("", 1, "Rung"), ("", 0, "")],
            quests.All.Select(quest => (quest.TargetKey, quest.TargetCount, quest.HintMap)));
        // The key in "requires" is resolved to the very object in the list, not to a copy.
        Assert.Same(quests.All[0], quests.All[1].Requires);
        // The entry names both goods and a weapon; it gives one item, the goods, and a missing
        // count means 1.
        Assert.Equal(new QuestRewardItem(ItemKind.Goods, "Banh", 1), quests.All[0].RewardItems.Single());
        Assert.Equal(["Diet"], quests.AtNpc("LaoNong").Select(quest => quest.Key));
        quests.ValidateMaps(Maps);

        var daily = Quest(quests, "Ngay");
        // Both ends of the window belong to it, so a window from a day to the same day is open for
        // that one day.
        Assert.True(daily.OpenOn(LeapDay) && !daily.OpenOn(LeapDay - 1) && !daily.OpenOn(LeapDay + 72));
        // The daily quest needs level 30 and is still fit at 40, ten levels above, but not at 41.
        // The first quest is not daily and is not outgrown even at 99.
        Assert.True(!daily.OutgrownAt(40) && daily.OutgrownAt(41) && !quests.All[0].OutgrownAt(99));
    }

    [Theory]
    [InlineData("\"giver\": \"LaoNong\"", "\"giver\": §\"ThanY\"", 0, "NPC \"ThanY\" của nhiệm vụ \"Diet\" không có chức năng Quest trong bảng NPC")]
    [InlineData("\"kind\": \"Talk\"", "\"kind\": §\"talk\"", 0, "\"kind\" của nhiệm vụ \"Noi\" không hợp lệ: talk")]
    [InlineData("\"spots\": [{ \"map\": \"Dong\", \"x\": 3, \"y\": 4 }]", "\"drops\": null", 4, "nhiệm vụ nhặt đồ \"Nhat\" không có quái nào rơi, cũng không có chỗ nhặt")]
    [InlineData("[{ \"map\": \"Dong\", \"x\": 3, \"y\": 4 }]", "§[]", 0, "bảng \"spots\" rỗng")]
    [InlineData("\"requires\": \"Diet\"", "\"requires\": §\"Ngay\"", 0, "nhiệm vụ \"Nhat\" đòi xong \"Ngay\" — mà nhiệm vụ lặp lại thì không bao giờ \"xong\"")]
    [InlineData("\"needLevel\": 10, \"rewardExp\": 100", "\"requires\": \"Nhat\", \"needLevel\": 10, \"rewardExp\": 100", 0, "chuỗi \"requires\" đi qua nhiệm vụ \"Diet\" tạo thành vòng")]
    [InlineData("\"to\": \"2024-02-29\"", "\"to\": §\"2023-02-29\"", 0, "\"to\" của nhiệm vụ \"Ngay\" phải có dạng yyyy-MM-dd")]
    [InlineData("\"category\": \"Daily\", \"repeat\": { \"perDay\": 3 }, \"window\": { \"from\": \"2024-02-29\", \"to\": \"2024-02-29\" }", "\"category\": \"Event\"", 8, "nhiệm vụ sự kiện \"Ngay\" phải có \"window\"")]
    [InlineData("\"goods\": \"Banh\", \"weapon\"", "\"count\": 2, \"weapon\"", 3, "trang bị thưởng của nhiệm vụ \"Diet\" chỉ được count = 1 (mỗi món một cá thể)")]
    public void Faults_name_their_place(string old, string changed, int line, string message) =>
        ConfigFaults.Check(Json, old, changed, message, json => Parse(json), line);

    /// <summary>Two quests of level 10 share 20% of the last level's 1000; the one of Ma Tông takes no part.</summary>
    [Theory]
    [InlineData("Diet", 3, 50)]
    [InlineData("Nhat", 99, 150)]
    [InlineData("Noi", 1, 4)] // below the share level: 1.5 × 5 × 0.5 rounds to 4
    [InlineData("Xem", 3, 0)]
    [InlineData("Ngay", 30, 33)] // alone of its day: a third of 10% of 1000, as it can be done three times
    [InlineData("Ngay", 41, 0)] // outgrown, and nothing else is open
    public void Quests_share_the_experience_of_their_level(string key, int level, int reward)
    {
        var quests = Parse(Json);
        var experience = new QuestExperience(quests, QuestExperienceTable.Parse(Rewards));
        // The level's 20% of 1000 is 200, split by rewardExp: Diet has 100 of 400 and gets 50,
        // Nhat has 300 of 400 and gets 150. The 999 of "Dua" would spoil this split if its faction
        // were not left out for "Long". Xem is alone at level 20 with a rewardExp of 0, so its
        // whole weight is 0 and the answer must still be 0.
        Assert.Equal(reward, experience.Reward("Long", level, Quest(quests, key), LeapDay));
    }

    [Fact]
    public void Without_shares_a_quest_pays_by_the_multiplier()
    {
        var quests = Parse(Json);
        // The only "true" in Rewards is that of byLevelShare, so the replacement switches off
        // sharing alone; another "true" in that text would be turned too.
        var experience = new QuestExperience(quests, QuestExperienceTable.Parse(Rewards.Replace("true", "false")));
        // The multiplier is that of the level passed in, 1, not of the quest's needLevel: 1.5 × 5
        // = 7.5 rounds to 8, and 1.5 × 100 = 150. The lowLevelScale of 0.5 is not applied here.
        Assert.Equal((8, 150), (experience.Reward(null, 1, Quest(quests, "Noi"), 0), experience.Reward(null, 1, quests.All[0], 0)));
    }

    [Fact]
    public void The_written_table_reads_back()
    {
        var table = QuestExperienceTable.Parse(Rewards);
        // Levels outside the table take the nearest row: 0 reads level 1, 99 reads level 3.
        Assert.Equal((100, 1000, 10), (table.Required(0), table.Required(99), table.DailyPercent(3)));
        var json = QuestExperienceTable.ToJson(table, 3);
        // Comparing texts, not tables, shows that writing, reading and writing again loses nothing
        // that is written.
        Assert.Equal(json, QuestExperienceTable.ToJson(QuestExperienceTable.Parse(json), 3));
        // Two pieces mean the word occurs once: asked for 0 levels, the writer still gives one,
        // since a table must begin at level 1.
        Assert.Equal(2, QuestExperienceTable.ToJson(table, 0).Split("required").Length);
        ConfigFaults.Check(Rewards, "{ \"level\": 1", "§{ \"level\": 2", "\"levels\" phải đi liền từ cấp 1",
            text => QuestExperienceTable.Parse(text));
    }
}
