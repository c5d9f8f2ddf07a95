/*
 * Checks the rules for opening the nodes of meridians: when the next node may be opened, what it
 * costs, and what the opened ones give. The rules keep no state; each call gets the catalogue and
 * plain counts of opened nodes. A meridian here has three tiers of ten nodes, so a count of 30 is
 * complete and its tens tell how many tiers are done. The catalogue is parsed once and shared,
 * while the fault test parses changed copies of the text.
 */
using Xunit;

namespace Zor.Shared.Tests;

public class ScriptureTests
{
    const string Json = """
        {
          "minLevel": 50, "maxLead": 1, "switchCooldownSeconds": 60, "coreGoods": "Loi", "bookGoods": "Sach",
          "tiers": [{ "cores": 1, "points": 2 }, { "cores": 2, "points": 3 }, { "cores": 4, "points": 5 }],
          "meridians": [
            { "key": "Vo", "name": "Võ", "class": "Martial", "skills": [1, 2, 3],
              "nodes": ["strength", "agility", "stamina", "intellect", "spirit", "lucky", "hitLevel", "duckLevel", "strength", "stamina"] },
            { "key": "Phien", "name": "Phiến", "class": "FanMage", "skills": [4, 5, 6],
              "nodes": ["intellect", "intellect", "intellect", "intellect", "intellect", "intellect", "intellect", "intellect", "intellect", "intellect"] }
          ],
          "books": [{ "upTo": 2, "count": 0 }, { "upTo": 6, "count": 7 }],
          "bookGoodsByTier": ["Sach", "SachB", "SachC"],
          "ownClassScale": 2
        }
        """;

    static readonly ScriptureCatalog Catalog = ScriptureCatalog.Parse(Json);

    /// <summary>
    /// The level is checked first, so 49 with 30 opened is LevelTooLow, not Finished. The lead
    /// counts only when a tier is begun: with 10 against 0 the second tier is barred, but at 13 it
    /// is already under way and may go on.
    /// </summary>
    [Theory]
    [InlineData(49, 30, 0, MeridianOpenCheck.LevelTooLow)]
    [InlineData(50, 30, 0, MeridianOpenCheck.Finished)]
    [InlineData(50, 10, 0, MeridianOpenCheck.LeadExceeded)]
    [InlineData(50, 10, 10, MeridianOpenCheck.Ok)]
    [InlineData(50, 13, 0, MeridianOpenCheck.Ok)]
    public void One_meridian_may_not_run_ahead(int level, int opened, int other, MeridianOpenCheck answer) =>
        Assert.Equal(answer, ScriptureRules.CanOpen(Catalog, level, opened, other));

    /// <summary>
    /// The tenth node of a tier is a breakthrough. Which one it is counts over both meridians: 25
    /// in the other means two done, so this is the third and falls in the range up to 6, which
    /// costs 7 books. Which book is needed follows the tier of this meridian alone, hence "Sach"
    /// for tier 1 and "SachC" for tier 3.
    /// </summary>
    [Theory]
    [InlineData(8, 25, 1, 0, null)] // a plain node
    [InlineData(9, 25, 1, 7, "Sach")] // the character's third breakthrough
    [InlineData(9, 0, 1, 0, null)] // its first needs no book
    [InlineData(29, 30, 4, 7, "SachC")]
    [InlineData(30, 0, 0, 0, null)]
    public void Breakthroughs_cost_books(int opened, int other, int cores, int books, string? goods) =>
        Assert.Equal(new MeridianNodeCost(cores, books, goods), ScriptureRules.NextCost(Catalog, opened, other));

    [Fact]
    public void Open_nodes_add_their_points()
    {
        var meridian = Catalog.Meridians[0];
        var bonus = ScriptureRules.Bonus(Catalog, meridian, 11);
        // Ten nodes of the first tier give 2 points each and the eleventh, again strength, gives
        // 3. Strength stands twice among the ten, and so does stamina.
        Assert.Equal((2 + 2 + 3, 2 + 2, 2), (bonus.Bonus.Strength, bonus.Bonus.Stamina, bonus.HitLevel));
        Assert.Equal(14, ScriptureRules.Bonus(Catalog, meridian, 11, ownClass: true).Bonus.Strength);
        // Counts past 30 are taken as 30.
        Assert.Equal(ScriptureRules.Bonus(Catalog, meridian, 30), ScriptureRules.Bonus(Catalog, meridian, 99));
        // Each full tier unlocks one skill, so 29 nodes give two.
        Assert.Equal([1, 2], ScriptureRules.UnlockedSkills(meridian, 29));
        Assert.True(ScriptureRules.CanUseClass(Catalog, "FanMage", [0, 10]));
        // Ten nodes, one full tier, are needed for the class, and a class without a meridian is
        // refused however many are open.
        Assert.False(ScriptureRules.CanUseClass(Catalog, "FanMage", [0, 9]) || ScriptureRules.CanUseClass(Catalog, "Priest", [30, 30]));

        var memo = ScriptureRules.PackArmorMemo(32767, true, 5);
        Assert.Equal((32767, true, 5),
            (ScriptureRules.ArmorMemoHome(memo), ScriptureRules.ArmorMemoBound(memo), ScriptureRules.ArmorMemoSwap(memo)));
        // 32767 is the greatest number of 15 bits and comes back whole above; 32768 does not fit,
        // and the memo is then 0 rather than a cut value.
        Assert.Equal(0, ScriptureRules.PackArmorMemo(1, true, 32768));
    }

    /// <summary>
    /// Two meridians of three tiers make six breakthroughs, so the ranges in "books" must rise and
    /// reach 6. Skill 3 already belongs to the first meridian. The first row has no § and gives the
    /// line of "books" instead.
    /// </summary>
    [Theory]
    [InlineData("\"upTo\": 6", "\"upTo\": 5", 10, "\"books\" phải phủ tới lần đột phá 6, đang dừng ở 5")]
    [InlineData("\"upTo\": 6", "\"upTo\": §2", 0, "\"upTo\" của \"dải 2\" là 2, ngoài khoảng cho phép 3..6")]
    [InlineData("[4, 5, 6]", "[4, §3, 6]", 0, "chiêu 3 của mạch \"Phien\" không hợp lệ hoặc bị trùng")]
    [InlineData("[\"Sach\", \"SachB\", \"SachC\"]", "§[\"Sach\"]", 0, "\"bookGoodsByTier\" phải là mảng 3 key sách (mỗi cấp mạch một)")]
    [InlineData("\"lucky\"", "§\"luck\"", 0, "\"nodes\" của mạch \"Vo\" có chỉ số lạ; chỉ nhận strength, agility, stamina, intellect, spirit, lucky, hitLevel, duckLevel")]
    public void Faults_name_their_place(string old, string changed, int line, string message) =>
        ConfigFaults.Check(Json, old, changed, message, json => ScriptureCatalog.Parse(json), line);
}
