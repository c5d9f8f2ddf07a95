/*
 * Tests how goods are read and what their cards, chests and sale rules yield. Faulty variants of
 * the shared goods text are parsed for their message, first for the table as a whole and then for
 * the use of a single good. Further tests read the valid text and query mounts, titles and chest
 * choices. Checks that need weapons and armor run as a second step after the parse, through
 * GoodsChoiceCheck, which returns a message instead of throwing.
 */
namespace Zor.Shared.Tests;

public class GoodsCatalogTests
{
    /// <summary>
    /// Several rows break an agreement between two goods rather than one field. Keep's speed 2
    /// clashes with Rent, which leaves speed out and so counts as 0; renaming ManhToaKy removes the
    /// fragment good that Keep depends on.
    /// </summary>
    [Theory]
    [InlineData("\"category\": \"ThuocHoi\"", "§\"category\": \"La\"", "món \"Binh\" thuộc nhóm \"La\" không có trong bảng \"categories\"")]
    [InlineData("\"exchangeable\": true", "§\"exchangeable\": 1", "\"exchangeable\" của \"Binh\" phải là true hoặc false")]
    [InlineData("\"mount\": 9, \"mountName\": \"Ngựa\", \"days\": 0", "\"mount\": 9, \"mountName\": \"Lừa\", \"days\": 0", "thẻ \"Keep\" gọi thú 9 là \"Lừa\", thẻ khác gọi là \"Ngựa\"")]
    [InlineData("\"days\": 0, \"fragments\": 50", "\"days\": 0, \"speed\": 2", "thẻ \"Keep\" cho thú 9 \"speed\" 2, thẻ khác ghi 0")]
    [InlineData("\"key\": \"ManhToaKy\"", "\"key\": \"Manh\"", "có thẻ toạ kỵ ghi \"fragments\" nhưng không có món \"ManhToaKy\"")]
    [InlineData("\"days\": 0, \"stats\": [{ \"stat\": \"Hit\", \"percent\": 1 }", "\"days\": 0, \"stats\": [{ \"stat\": \"Hit\", \"percent\": 2 }", "thẻ \"Title2\" ghi danh hiệu 7 khác tên / chỉ số với thẻ khác của nó")]
    public void Faults_of_the_file(string old, string changed, string message) =>
        ConfigFaults.Check(Fixtures.Goods, old, changed, message, json => GoodsCatalog.Parse(json));

    /// <summary>
    /// Each row swaps the use of Binh for a broken one, so the rest of the table stays valid. Kinds
    /// match by case, a field of another kind can fail even when empty, as loot does on a Speaker,
    /// and a chest may not list its own key. An empty holes string fails too: it takes 1 to 12
    /// digits from 0 to 3.
    /// </summary>
    [Theory]
    [InlineData("§5", "\"use\" của \"Binh\" phải là một object")]
    [InlineData("{ §\"kind\": \"heal\" }", "\"use.kind\" của \"Binh\" phải là Heal / Speaker / Chest / Exp / Choice / EventBox / LootBox / ExpBoost / Mount / Rename / ClassChange / Title, không phải \"heal\"")]
    [InlineData("§{ \"kind\": \"Heal\" }", "bình \"Binh\" không hồi gì cả (hp = mp = 0)")]
    [InlineData("§{ \"kind\": \"Chest\", \"gemsMin\": 2, \"gemsMax\": 1 }", "rương \"Binh\" có gemsMax < gemsMin")]
    [InlineData("§{ \"kind\": \"ExpBoost\" }", "bình kinh nghiệm \"Binh\" thiếu \"minutes\"")]
    [InlineData("{ \"kind\": \"Heal\", \"hp\": 1, §\"target\": \"Damage\" }", "\"target\" của \"Binh\" chỉ dùng cho bình nhân (kind ExpBoost) và phải là Experience hoặc Damage")]
    [InlineData("{ \"kind\": \"Chest\", \"gemsMax\": 1, §\"resetSkills\": true }", "\"resetSkills\" của \"Binh\" chỉ đi với kind Chest không ra ngọc (gemsMin = gemsMax = 0)")]
    [InlineData("{ \"kind\": \"Chest\", \"resetSkills\": true, §\"pet\": { \"revive\": true } }", "\"pet\" của \"Binh\" chỉ đi với kind Chest không ra ngọc (gemsMin = gemsMax = 0)")]
    [InlineData("§{ \"kind\": \"Chest\", \"pet\": { \"revive\": true }, \"petExp\": 5 }", "\"petExp\" của \"Binh\" chỉ đi với kind Chest không ra ngọc, không kèm \"pet\"")]
    [InlineData("§{ \"kind\": \"Exp\" }", "đan \"Binh\" không cộng kinh nghiệm (expPercent = 0)")]
    [InlineData("{ \"kind\": \"Speaker\", §\"loot\": [] }", "\"loot\" của \"Binh\" chỉ dùng cho hộp quà quay thưởng (kind LootBox)")]
    [InlineData("{ \"kind\": \"Mount\", \"mount\": 1, \"mountName\": \"x\", \"days\": 30, §\"fragments\": 5 }", "\"fragments\" của \"Binh\" chỉ ghi trên thẻ vĩnh viễn (days = 0) — ghép bằng mảnh ra con vĩnh viễn")]
    [InlineData("§{ \"kind\": \"Speaker\", \"wings\": true }", "\"mount\" / \"mountName\" / \"fragments\" / \"wings\" / \"speed\" / \"lines\" của \"Binh\" chỉ dùng cho thẻ toạ kỵ (kind Mount)")]
    [InlineData("{ \"kind\": \"Choice\", \"choices\": [{ \"items\": [§{ \"key\": \"Binh\", \"count\": 1 }] }] }", "rương \"Binh\" chứa chính nó")]
    [InlineData("{ \"kind\": \"Choice\", \"choices\": [{ \"items\": [{ \"key\": \"Ao1\", \"count\": 1, §\"holes\": \"\" }] }] }", "\"holes\" trong rương \"Binh\" phải là chuỗi 1–12 chữ số 0–3")]
    [InlineData("{ \"kind\": \"Choice\", \"choices\": [{ \"items\": [{ \"key\": \"Ao1\", \"count\": 1, §\"holes\": \"0124\" }] }] }", "\"holes\" trong rương \"Binh\" chỉ nhận chữ số 0–3 (0 rỗng, 1 nứt, 2 thành, 3 lấp lánh)")]
    [InlineData("{ \"kind\": \"LootBox\", \"loot\": [§{ \"weight\": 5 }] }", "hộp \"Binh\" có một dòng thưởng rỗng")]
    public void Faults_of_a_use(string use, string message) =>
        ConfigFaults.Check(Fixtures.Goods, "{ \"kind\": \"Heal\", \"mp\": 50 }", use, message, json => GoodsCatalog.Parse(json));

    [Fact]
    public void Cards_describe_their_mount_and_title()
    {
        var goods = Fixtures.ReadGoods();
        // Fragments come from Keep, the permanent card; Rent shares the mount but lists none.
        Assert.True(goods.TryGetMountFragments(9, out var fragments));
        Assert.Equal(50, fragments);
        // Neither card sets a speed, so the default factor applies.
        Assert.Equal(MountRules.SpeedFactor, goods.MountSpeedFactor(9));
        Assert.Equal(MountRefine.LegendaryLines, goods.MountLines(9));
        // The permanent legendary Title2 is returned, not the 7-day Title1 listed before it.
        Assert.True(goods.TryGetTitle(7, out var title));
        Assert.Equal((4, 0), (title.QualityIndex, title.Days));
    }

    [Fact]
    public void Choices_go_by_level_and_are_checked_against_all_catalogs()
    {
        var goods = Fixtures.ReadGoods();
        Assert.True(goods.TryGet("Chest", out var chest));
        // The highest minLevel reached decides, and the first of equals wins: level 39 gets choice
        // 0, and level 40 gets choice 1 although choice 2 also starts at 40.
        Assert.Equal([0, 0, 1, 1], new[] { 1, 39, 40, 99 }.Select(chest.Use!.ChoiceForLevel));
        Assert.Equal([0, 1, 2, 3], chest.Use.Choices[0].Items[0].Holes.Select(hole => (int)hole));

        Assert.Null(Problem(Fixtures.Goods));
        // Both edited texts still pass the goods parser. Ao9 is in no table, and Binh exists but
        // is no equipment, so it cannot carry the holes written for Lua.
        Assert.Equal("config/goods.json: rương \"Chest\" có món \"Ao9\" không có trong bảng nào", Problem(Fixtures.Goods.Replace("\"Ao1\"", "\"Ao9\"")));
        Assert.Equal("config/goods.json: rương \"Chest\" đặt \"holes\" cho \"Binh\" — lỗ khảm chỉ có ở trang bị",
            Problem(Fixtures.Goods.Replace("\"Lua\", \"count\": 3", "\"Binh\", \"count\": 3")));

        static string? Problem(string json) =>
            GoodsChoiceCheck.Problem(GoodsCatalog.Parse(json), Fixtures.ReadWeapons(), Fixtures.ReadItems());
    }

    [Fact]
    public void Quest_goods_books_and_expiring_goods_are_not_sold()
    {
        // An expiry is added to TheDoiTen to cover a third reason for not being sellable, beside
        // the quest good Da and the book.
        var json = Fixtures.Goods.Replace("{ \"kind\": \"Rename\" }", "{ \"kind\": \"Rename\", \"expireDays\": 3 }");
        Assert.Equal(["Da", "Book", "TheDoiTen"], GoodsCatalog.Parse(json).All.Where(goods => !goods.Sellable).Select(goods => goods.Key));
    }
}
