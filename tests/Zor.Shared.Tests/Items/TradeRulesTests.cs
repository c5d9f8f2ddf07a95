/*
 * Covers the rules of trade and loot: what a shop may sell, how legendary gear is exchanged,
 * forged or dismantled, which loot a filter sells, and what bag and storage slots cost. The shop
 * text is parsed against the NPC, weapon, item and goods catalogs, and its exchange rows are
 * derived from better versions of what it sells. The exchange and forge tests rest on the three
 * swords named Kiếm Rồng, which form the tiers of one weapon.
 */
namespace Zor.Shared.Tests;

public class ShopCatalogTests
{
    /// <summary>
    /// A row is a bare key, which takes the record's own price, or an object with gold, gems or
    /// both.
    /// </summary>
    const string Shops = """
        {
          "shops": [{
            "npc": "A",
            "weapons": [{ "key": "KiemSat", "gold": 21 }],
            "items": ["Ao1", "Mu1"],
            "goods": ["Binh", { "key": "TheDoiTen", "gems": 5 }, { "key": "ManhToaKy", "gems": 2, "gold": 30 }]
          }]
        }
        """;

    static ShopCatalog Parse(string json) =>
        ShopCatalog.Parse(json, Fixtures.ReadNpcs(), Fixtures.ReadWeapons(), Fixtures.ReadItems(), Fixtures.ReadGoods());

    /// <summary>
    /// Equipment must cost more than it sells back for, so KiemSat fails at 20 and passes at 21.
    /// Goods may equal it: ManhToaKy passes at 30 and fails at 29. ManhToaKy also needs a gold
    /// price beside its gems, while TheDoiTen does without.
    /// </summary>
    [Theory]
    [InlineData("\"npc\": \"A\"", "§\"npc\": \"C\"", "NPC \"C\" có cửa hàng nhưng không khai chức năng Shop trong bảng NPC")]
    [InlineData("\"gold\": 21", "\"gold\": 20", "cửa hàng \"A\": trang bị \"KiemSat\" giá 20 vàng không cao hơn giá bán lại 20 — mua rồi bán lại thành lời")]
    [InlineData("\"Mu1\"", "{ \"key\": \"Mu1\", \"gold\": 1 }", "cửa hàng \"A\": trang bị \"Mu1\" giá 1 vàng không cao hơn giá bán lại 1 — mua rồi bán lại thành lời")]
    [InlineData("\"gold\": 21", "\"gems\": 2", "cửa hàng \"A\": trang bị \"KiemSat\" không bán bằng ngọc — ghi { key, gold }")]
    [InlineData("\"gems\": 2, \"gold\": 30", "\"gems\": 2, \"gold\": 29", "cửa hàng \"A\": vật phẩm \"ManhToaKy\" giá 29 vàng thấp hơn giá bán lại 30 — mua rồi bán lại thành lời")]
    [InlineData("\"gems\": 2, \"gold\": 30", "\"gems\": 2", "cửa hàng \"A\": món bán bằng ngọc \"ManhToaKy\" phải có giá vàng (\"gold\")")]
    [InlineData("\"Ao1\"", "\"Ao9\"", "cửa hàng \"A\" bán trang bị \"Ao9\" không có trong bảng trang bị")]
    [InlineData("{ \"key\": \"TheDoiTen\", \"gems\": 5 }", "§{ \"key\": \"TheDoiTen\" }", "mục \"TheDoiTen\" của cửa hàng \"A\" phải có \"gems\" và/hoặc \"gold\"")]
    public void Faults_name_their_line(string old, string changed, string message) =>
        ConfigFaults.Check(Shops, old, changed, message, json => Parse(json));

    /// <summary>
    /// The GoldPrice values expected in the exchange rows, 4 and 3, match the goods ids of
    /// LoiDaiDia and ManhVoDiaCau.
    /// </summary>
    [Fact]
    public void A_shop_sells_its_rows_and_exchanges_their_better_versions()
    {
        Assert.True(Parse(Shops).TryGet("A", out var shop));
        Assert.Equal([21, 1000, 0, 10, 5, 2], shop.Entries.Select(entry => entry.Price));
        Assert.Equal((ShopCurrency.Gems, 30), (shop.Entries[5].Currency, shop.Entries[5].GoldPrice));
        // The epic robe's best tier for a fixed count, then the legendary sword's lowest tier by its level.
        Assert.Equal(
            [(ItemKind.Armor, 6, 99, 4), (ItemKind.Weapon, 11, 600, 3)],
            shop.Exchange.Select(row => (row.Kind, (int)row.ItemId, row.Price, row.GoldPrice)));
    }

    [Fact]
    public void A_shop_holds_no_more_rows_than_its_messages()
    {
        static string Selling(int rows) => $"{{ \"shops\": [{{ \"npc\": \"A\", \"goods\": [{string.Join(',', Enumerable.Repeat("\"Binh\"", rows))}] }}] }}";
        // A key may repeat, so one good is enough to reach the limit.
        Assert.Equal(1, Parse(Selling(360)).Count);
        Assert.EndsWith("có 361 mặt hàng, gói chỉ chở được 360", Assert.Throws<ConfigException>(() => Parse(Selling(361))).Message);
        Assert.EndsWith("không bán gì cả", Assert.Throws<ConfigException>(() => Parse(Selling(0))).Message);
    }
}

public class MaterialExchangeTests
{
    readonly WeaponCatalog _weapons = Fixtures.ReadWeapons();

    [Fact]
    public void Tiers_rank_by_their_numbers()
    {
        // Scores of 1000, 1100 and 1250 give bonuses of 0, 10 and 25 percent over the lowest tier;
        // the last numbers are the weights.
        Assert.Equal([new(11, 0, 40), new(12, 10, 50), new(13, 25, 10)],
            MaterialExchange.TiersOf(ItemKind.Weapon, 1, "TruyenThuyet", _weapons, null));
        // The best tier is locked at this level.
        var random = MaterialExchange.RandomTiersOf(ItemKind.Weapon, 12, "TruyenThuyet", _weapons, null);
        Assert.Equal([(11, 75), (12, 25)], random.Select(tier => ((int)tier.ItemId, tier.Weight)));
        // With weights 75 and 25, Pick moves to the second tier at a roll of exactly 0.75.
        Assert.Equal([11, 11, 12, 12], new[] { 0, 0.7499, 0.75, 0.9999 }.Select(roll => (int)MaterialExchange.Pick(random, roll).ItemId));

        Assert.True(MaterialExchange.TryTierOf(ItemKind.Weapon, 12, _weapons, null, out var bonus, out var best));
        Assert.Equal((10, 25), (bonus, best));
        // Lua is the sole sword of its name and so has no tiers.
        Assert.False(MaterialExchange.TryTierOf(ItemKind.Weapon, 14, _weapons, null, out _, out _));
    }

    /// <summary>
    /// Ids 11 to 13 are the tiers from lowest to best, and 14 is Lua at level 40. The unknown id 99
    /// is answered as not legendary rather than by an exception, and a refusal leaves the target at
    /// 0.
    /// </summary>
    [Theory]
    [InlineData(1, ThanBinhCheck.NotLegendary, 0)]
    [InlineData(99, ThanBinhCheck.NotLegendary, 0)]
    [InlineData(14, ThanBinhCheck.LevelTooLow, 0)]
    [InlineData(13, ThanBinhCheck.AlreadyMax, 0)]
    [InlineData(11, ThanBinhCheck.NotNearMax, 0)]
    [InlineData(12, ThanBinhCheck.Ok, 13)]
    public void The_forge_raises_only_the_second_best(int id, ThanBinhCheck expected, int target)
    {
        Assert.Equal(expected, ThanBinhForge.Check(ItemKind.Weapon, (ushort)id, _weapons, null, out var targetId, out _));
        Assert.Equal(target, targetId);
    }

    /// <summary>
    /// Gems add their permille on top, 120 * 1.5 = 180, and a negative sum counts as 0.
    /// </summary>
    [Theory]
    [InlineData(80, 0, 120)]
    [InlineData(80, 500, 180)]
    [InlineData(80, -300, 120)]
    [InlineData(10, 0, 10)]
    public void Dismantling_pays_by_level_and_gems(int level, int permille, int fragments) =>
        Assert.Equal(fragments, LegendaryDismantle.FragmentsFor(level, permille));

    [Fact]
    public void A_chest_is_worth_its_cheapest_choice()
    {
        var goods = Fixtures.ReadGoods();
        Assert.True(goods.TryGet("Chest", out var chest));
        // Inner holds one Lua and is cheaper than the three in the first choice, so the count
        // looks inside nested chests. Ao1 is not legendary and must not pull the result to 0.
        Assert.Equal(30, LegendaryDismantle.ChestFragments(chest, goods, _weapons, Fixtures.ReadItems()));
    }
}

public class LootFilterTests
{
    [Theory]
    [InlineData(4, 1, 50, true, false)] // legendary: never
    [InlineData(3, 1, 50, false, false)] // epic: only by its own bit
    [InlineData(0, 40, 50, true, false)] // exactly the gap
    [InlineData(0, 39, 50, true, true)]
    [InlineData(2, 50, 50, false, true)] // of no use to the owner
    public void Equipment_is_sold_by_rule(int quality, int needLevel, int ownerLevel, bool usable, bool sold)
    {
        var filter = new LootFilter { SellBelowLevelGap = 10, SellUnusableEquipment = true };
        Assert.Equal(sold, filter.SellsEquipment(quality, needLevel, ownerLevel, usable, sellPrice: 1));
        // With the mask set, the four lower qualities are sold whatever the level or class, but
        // legendary gear is still kept.
        filter.SellEquipment = LootFilter.QualityMask;
        Assert.Equal(quality < 4, filter.SellsEquipment(quality, needLevel, ownerLevel, usable, sellPrice: 1));
        // Gear worth nothing is kept even when a rule matches.
        Assert.False(filter.SellsEquipment(quality, needLevel, ownerLevel, usable, sellPrice: 0));
    }

    [Fact]
    public void Catalog_records_are_judged_by_class_and_price()
    {
        var ids = Fixtures.ReadRoles();
        var items = Fixtures.ReadItems();
        var filter = new LootFilter { SellUnusableEquipment = true, SellPotions = true };
        Assert.True(filter.Sells(items.All[0], 1, new BaseClassId(2), ids));
        Assert.False(filter.Sells(items.All[0], 1, new BaseClassId(1), ids));
        filter.SellEquipment = 15;
        // Mu1 has price 0, so its quality bit does not matter.
        Assert.False(filter.Sells(items.All[1], 1, new BaseClassId(2), ids));
        Assert.Equal(["Binh"], Fixtures.ReadGoods().All.Where(filter.Sells).Select(goods => goods.Key));
    }

    /// <summary>
    /// Bad values are mended one at a time: 31 is masked to 15, the 2 in the fifth place becomes 0,
    /// 47 becomes 45, and a last number left out becomes 30. A leading 2 or a list of six gives the
    /// defaults throughout.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1, 1, 0, 0, 0, 0, 7 }, new[] { 1, 1, 0, 0, 0, 0, 0, 30, 30 })]
    [InlineData(new[] { 2, 1, 1, 1, 1, 1, 10, 40, 40 }, new[] { 1, 0, 0, 0, 0, 0, 0, 30, 30 })]
    [InlineData(new[] { 1, 31, 0, 0, 2, 1, 20, 47 }, new[] { 1, 15, 0, 0, 0, 1, 20, 45, 30 })]
    [InlineData(new[] { 1, 1, 1, 1, 1, 1 }, new[] { 1, 0, 0, 0, 0, 0, 0, 30, 30 })]
    public void Whatever_was_saved_is_read(int[] saved, int[] encoded) =>
        Assert.Equal(encoded, LootFilter.Decode(saved).Encode());

    [Fact]
    public void Slots_cost_more_by_the_ten()
    {
        // Slots 31 to 100 have a price, 40 for the first ten and 22 more for each further ten;
        // numbers outside cost 0.
        Assert.Equal([0, 40, 40, 62, 172, 0, 0], new[] { 30, 31, 40, 41, 100, 101, -5 }.Select(BagRules.GemCost));
        Assert.Equal([0, 42, 53, 86, 0], new[] { 50, 51, 61, 100, 101 }.Select(StorageRules.GemCost));
        // The starting count is already owned: from 28 to 32 just slots 31 and 32 are charged, 40
        // each. From 30 to 100 it is 10 * (40 + 62 + ... + 172) = 7420.
        Assert.Equal((80, 0, 7420), (BagRules.GemCostBetween(28, 32), BagRules.GemCostBetween(50, 45), BagRules.GemCostBetween(30, 100)));
        // Full-width digits are refused, which char.IsDigit alone would let through.
        Assert.Equal([true, false, false, false], new[] { "012345", "01234", "01234a", "０１２３４５" }.Select(BagLockRules.IsValid));
    }
}
