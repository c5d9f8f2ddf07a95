/*
 * Pins the arithmetic of enhancing equipment: gem bonuses, kill levels, drilling fees, stone rolls
 * and packed gem counts. A small rule table is parsed into a catalog that the calculations read,
 * while the fault cases edit the same text and expect the parse to refuse it. Changing a number in
 * the table shifts expectations in several tests.
 */
namespace Zor.Shared.Tests;

public class EnhanceTests
{
    const string File = """
        {
          "holes": 6, "highSide": 4,
          "normalModulus": { "nut": 0.01, "thanh": 0.03, "lapLanh": 0.05 },
          "highModulus": { "nut": 0.02, "thanh": 0.06, "lapLanh": 0.1 },
          "repairPriceDivisor": 10,
          "drillCosts": [5, 25, 30, 40, 50, 60], "inlayCosts": [1, 1, 1, 1, 1, 1], "removeCosts": [1, 1, 1, 1, 1, 1],
          "feeLevelMultipliers": [{ "fromLevel": 1, "multiplier": 0.01 }, { "fromLevel": 10, "multiplier": 0.5 }],
          "stones": [
            { "key": "Duc", "use": "Drill", "holesFrom": 2, "holesTo": 2 },
            { "key": "Kham", "use": "Inlay", "holesFrom": 0, "holesTo": 5, "chances": { "nut": 60, "thanh": 30, "lapLanh": 10 } }
          ],
          "bloody": { "maxLevel": 10, "pveBaseCount": 100, "pvpBaseCount": 10 },
          "_placeholder_bloody_reward": { "attackPercentPerLevel": 1, "criticalLevelPerLevel": 1 }
        }
        """;

    readonly EnhanceCatalog _rules = EnhanceCatalog.Parse(File);

    /// <summary>
    /// The § shows where the faulty text begins and is no JSON, so it has to be gone before the
    /// parse. A repeated fromLevel of 1 fails as well: the levels must rise strictly.
    /// </summary>
    [Theory]
    [InlineData("\"highSide\": 4", "§\"highSide\": 7", "highSide 7 lớn hơn số lỗ 6 — bảng hệ số cao sẽ không bao giờ dùng tới")]
    [InlineData("[5, 25, 30, 40, 50, 60]", "§[5]", "\"drillCosts\" có 1 giá nhưng có 6 lỗ")]
    [InlineData("\"fromLevel\": 10", "\"fromLevel\": §1", "feeLevelMultipliers phải tăng dần theo fromLevel")]
    [InlineData("\"holesFrom\": 2", "§\"holesFrom\": 3", "đá \"Duc\" có holesFrom 3 lớn hơn holesTo 2")]
    [InlineData("\"nut\": 60", "§\"nut\": 61", "đá \"Kham\" có tổng tỉ lệ 101, phải bằng 100")]
    public void Faults_name_their_line(string old, string changed, string message) =>
        ConfigFaults.Check(File, old, changed, message, json => EnhanceCatalog.Parse(json));

    /// <summary>
    /// A level 3 gem adds its own modulus plus those of the gems to its left, so 2, 3 gives 0.03 +
    /// (0.05 + 0.03) = 0.11 while 3, 2 gives 0.08. A -1 hole cuts that chain. Index 4 is the first
    /// to use the high table, hence 0.05 + (0.1 + 0.05) = 0.20, and holes past the sixth count for
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData(new sbyte[] { 3, 3, 3 }, 0.30)]
    [InlineData(new sbyte[] { 2, 3 }, 0.11)]
    [InlineData(new sbyte[] { 3, 2 }, 0.08)]
    [InlineData(new sbyte[] { 3, -1, 3 }, 0.10)]
    [InlineData(new sbyte[] { 0, 0, 0, 3, 3 }, 0.20)]
    [InlineData(new sbyte[] { 0, 0, 0, 0, 0, 0, 3, 3 }, 0)]
    public void Sparkling_gems_repeat_what_lies_left_of_them(sbyte[] holes, double sum) =>
        Assert.Equal(sum, EnhanceMath.SumModulus(holes, _rules), 12);

    /// <summary>
    /// The gain is cut to a whole number: 100 * 0.29 falls just under 29 in floating point, so 28
    /// is added. Negative sums add nothing, and the result stops at int.MaxValue.
    /// </summary>
    [Theory]
    [InlineData(100, 0.30, 130)]
    [InlineData(100, 0.29, 128)]
    [InlineData(7, 0.11, 7)]
    [InlineData(100, -0.5, 100)]
    [InlineData(int.MaxValue, 1, int.MaxValue)]
    public void A_sum_raises_a_value(int value, double sum, int raised) => Assert.Equal(raised, EnhanceMath.Apply(value, sum));

    [Fact]
    public void Kills_earn_levels_by_the_sum_of_squares()
    {
        // Level n needs 100 * (1² + ... + n²) kills: 100, 500, 1400, up to 38500 for the cap of
        // 10.
        Assert.Equal([0, 1, 1, 2, 3, 10], new[] { 99, 100, 499, 500, 1400, 99999 }.Select(kills => EnhanceMath.LevelFor(kills, 100, 10)));
        Assert.Equal([50L, 0], new[] { 450, 38500 }.Select(kills => EnhanceMath.KillsToNextLevel(kills, 100, 10)));
    }

    [Fact]
    public void Fees_follow_the_level_but_never_vanish()
    {
        // 5 * 0.01 is lifted to the minimum of 1, and 25 * 0.5 = 12.5 becomes 13.
        Assert.Equal((1, 13), (_rules.DrillCost(0, 1), _rules.DrillCost(1, 10)));
        Assert.Equal(EnhanceCatalog.NotAvailable, _rules.DrillCost(6, 10));
        Assert.Equal(EnhanceCatalog.NotAvailable, _rules.DrillCost(-1));
    }

    [Fact]
    public void Stones_and_packs()
    {
        Assert.Equal([1, 2, 2, 3], new[] { 60, 61, 90, 91 }.Select(roll => (int)_rules.Stones[1].LevelFor(roll)));
        // Sixteen Flash gems are counted as 15, where that count stops; the -1 adds to none.
        var pack = GemPack.Of([.. Enumerable.Repeat(GemLevel.Flash, 16), 1, 2, 2, -1]);
        Assert.Equal((1, 2, 15), (GemPack.Chipped(pack), GemPack.Success(pack), GemPack.Flash(pack)));
        Assert.Equal([3, 2, 2, 1], GemPack.Holes(GemPack.Of([1, 2, 0, 2, 3])));
        EnhanceMath.Summarize([3, 3, 3], 500, 9, _rules, out var permille, out var pve, out var pvp, out var max);
        Assert.Equal((300, 2, 0, 10), (permille, pve, pvp, max));
    }
}
