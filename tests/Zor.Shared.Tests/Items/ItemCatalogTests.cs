/*
 * Tests the parsers and lookups for armor, weapons, armor sets, glow effects and NPCs. Except for
 * glow, each class pairs a table of broken texts and their messages with a test that queries a
 * valid catalog. Sets are parsed against the item catalog, weapons against the roles and NPCs
 * against the maps, so those must be read first. The lookups pin ties, level limits and range
 * edges.
 */
namespace Zor.Shared.Tests;

public class ItemCatalogTests
{
    /// <summary>
    /// The first row breaks slot and type together and expects the slot message, so slot is checked
    /// first. A null is not the same as leaving the field out: sanctity may be absent but not null.
    /// </summary>
    [Theory]
    [InlineData("\"slot\": \"Ao\", \"type\": \"Nang\"", "§\"slot\": \"Khan\", \"type\": \"Vay\"", "món \"Ao1\" thuộc ô \"Khan\" không có trong bảng \"slots\"")]
    [InlineData("\"quality\": \"PhoThong\"", "§\"quality\": \"La\"", "món \"Ao1\" có phẩm chất \"La\" không có trong bảng \"qualities\"")]
    [InlineData("\"spriteId\": 352", "§\"spriteId\": \"5\"", "\"spriteId\" của \"Ao1\" phải là số")]
    [InlineData("\"sanctity\": 12.9", "§\"sanctity\": null", "\"sanctity\" của \"Ao1\" phải là số")]
    [InlineData("12.5", "§100.5", "\"physicalDamagePercent\" của \"Ao1\" là 100.5, ngoài khoảng cho phép 0..100")]
    [InlineData("\"Warrior\"", "§\"warrior\"", "\"classLine\" của \"Ao2\" phải là Warrior, Assassin, Mage hoặc Priest")]
    [InlineData("[\"Martial\"]", "§[]", "\"baseClasses\" của loại giáp \"Nang\" phải là mảng có ít nhất một nghề gốc")]
    [InlineData("[\"Martial\"]", "[§5]", "\"baseClasses\" của loại giáp \"Nang\" phải là mảng key nghề gốc")]
    [InlineData("\"id\": 2", "§\"id\": 1", "id 1 bị trùng trong bảng \"items\"")]
    public void Faults_name_their_line(string old, string changed, string message) =>
        ConfigFaults.Check(Fixtures.Items, old, changed, message, json => ItemCatalog.Parse(json));

    [Fact]
    public void Items_read_as_written()
    {
        var items = Fixtures.ReadItems();
        Assert.True(items.TryGet("Ao1", out var ao));
        // Fractions are dropped toward zero, 12.9 to 12 and -3.7 to -3, and resistances the row
        // leaves out are 0.
        Assert.Equal(new MagicResistances(12, 0, 0, -3, 0), ao.Resistances);
        Assert.Equal("Áo Sắt (Võ Sĩ)", items.All[4].DisplayName);
        Assert.Equal("Áo Sắt", items.All[4].BaseName);
        // Three robes are open at level 1, and Ao3 wins with defense 8 against 5; at level 0 none
        // is.
        Assert.Same(items.All[5], items.BestFor(ao.Slot, 1));
        Assert.Null(items.BestFor(ao.Slot, 0));
        Assert.False(items.TryGet(null, out _));
        Assert.False(ao.Type.Allows(Fixtures.ReadRoles(), new BaseClassId(2)));
    }
}

public class WeaponCatalogTests
{
    /// <summary>
    /// Weapon types must match the roles both ways. In the second row Cung is taken out and leaves
    /// no text to mark, so the § stands at the start of the file. In the fourth, magicMaxDamage is
    /// dropped with the edit and counts as 0, below the minimum of 5.
    /// </summary>
    [Theory]
    [InlineData("{ \"key\": \"Cung\", \"name\": \"Cung\", \"immobilityTime\": 2 }", "{ §\"key\": \"Quat\", \"name\": \"Quạt\", \"immobilityTime\": 2 }", "loại vũ khí \"Quat\" không có trong bảng \"weapons\" của config/roles.json")]
    [InlineData("{", "§{", "thiếu thông số cho loại vũ khí \"Cung\" (có trong config/roles.json)", ", { \"key\": \"Cung\", \"name\": \"Cung\", \"immobilityTime\": 2 }")]
    [InlineData("\"minAttack\": 6", "§\"minAttack\": 10", "vu khi \"KiemSat\" co minAttack 10 lon hon maxAttack 9")]
    [InlineData("\"magicMinDamage\": 1, \"magicMaxDamage\": 2", "§\"magicMinDamage\": 5", "vu khi \"KiemSat\" co magicMinDamage 5 lon hon magicMaxDamage 0")]
    [InlineData("\"None\"", "§\"none\"", "vu khi \"KiemSat\" co bindType \"none\" khong hop le (None / OnPickup / OnEquip)")]
    [InlineData("\"exchangeable\": true", "§\"exchangeable\": \"true\"", "\"exchangeable\" cua \"KiemSat\" phai la true hoac false")]
    public void Faults_name_their_line(string old, string changed, string message, string without = "")
    {
        // This removal comes first, so that Check gets the shortened file as its base.
        var valid = without.Length == 0 ? Fixtures.Weapons : Fixtures.Weapons.Replace(without, "");
        ConfigFaults.Check(valid, old, changed, message, json => WeaponCatalog.Parse(json, Fixtures.ReadRoles()));
    }

    [Fact]
    public void The_best_weapon_is_a_plain_one()
    {
        var weapons = Fixtures.ReadWeapons();
        // The legendary swords also need level 80 and hit far harder, yet KiemSat is returned:
        // BestFor passes them over. At 50 the legendary Lua is within reach, and the answer is
        // still null.
        Assert.Equal("KiemSat", weapons.BestFor(new WeaponType(1), 90)?.Key);
        Assert.Null(weapons.BestFor(new WeaponType(1), 50));
    }
}

public class SetCatalogTests
{
    const string Sets = """
        {
          "sets": [{ "key": "Sat", "id": 1, "name": "Bộ Sắt", "level": 1, "classes": ["Warrior"],
            "pieces": { "Ao": "Ao1", "Mu": "Mu1", "Gang": "Gang1", "Giay": "Giay1" },
            "bonus": { "hp": 500, "fire": 7 } }]
        }
        """;

    /// <summary>
    /// Bonus names match by case, and the four slots are required. The last row adds a second set
    /// made of the same pieces, since a piece may belong to one set at most.
    /// </summary>
    [Theory]
    [InlineData("[\"Warrior\"]", "[\"Warrior\", §\"Warrior\"]", "bộ \"Sat\" khai nghề \"Warrior\" hai lần")]
    [InlineData("\"Mu\": \"Mu1\", ", "§", "bộ \"Sat\" thiếu ô \"Mu\" — bộ phải đủ Mu / Ao / Gang / Giay")]
    [InlineData("\"Mu1\"", "§\"Ao1\"", "món \"Ao1\" thuộc ô \"Ao\" nhưng bộ \"Sat\" khai ở ô \"Mu\"")]
    [InlineData("\"hp\"", "§\"HP\"", "\"bonus\" của bộ \"Sat\" có trường lạ \"HP\"")]
    [InlineData("}]", "}, { \"key\": \"S2\", \"id\": 2, \"name\": \"2\", \"level\": 1, \"classes\": [\"Mage\"], \"pieces\": {\n §\"Ao\": \"Ao1\", \"Mu\": \"Mu1\", \"Gang\": \"Gang1\", \"Giay\": \"Giay1\" } }]", "món \"Ao1\" đã thuộc bộ \"Sat\", không được nằm cả trong bộ \"S2\"")]
    public void Faults_name_their_line(string old, string changed, string message) =>
        ConfigFaults.Check(Sets, old, changed, message, json => SetCatalog.Parse(json, Fixtures.ReadItems()));

    [Fact]
    public void A_set_counts_whole_pieces_once()
    {
        var sets = SetCatalog.Parse(Sets, Fixtures.ReadItems());
        var set = sets.All[0];
        WornPiece[] worn = [new("Ao", "Ao1", false), new("Mu", "Mu1", false), new("Gang", "Gang1", false), new("Giay", "Giay1", false)];
        Assert.Same(set, sets.ActiveSet(worn));
        // A broken piece stops counting, which leaves 3 of 4.
        worn[1] = worn[1] with { Broken = true };
        Assert.Equal(3, sets.WornCount(set, worn));
        // Ao1 now sits in two entries but counts once, beside Gang1 and Giay1.
        worn[1] = worn[0];
        Assert.Equal(3, sets.WornCount(set, worn));
        Assert.Null(sets.ActiveSet(worn));
        Assert.Equal([("hp", 500), ("fire", 7)], set.Bonus.NonZero);
        Assert.Equal(500, set.Bonus.ToEquipmentStats().Hp);
        Assert.Null(SetCatalog.Empty.ActiveSet(worn));
    }
}

public class GlowCatalogTests
{
    [Fact]
    public void The_highest_threshold_reached_counts()
    {
        // Invariant formatting keeps the decimal point; a culture that writes 0,5 would produce
        // invalid JSON.
        static string Tier(int level, double from) => FormattableString.Invariant(
            $"{{ \"level\": {level}, \"from\": {from}, \"weapon\": {{ \"spriteId\": {level}, \"animId\": 1 }}, \"armor\": {{ \"spriteId\": 1, \"animId\": 1 }} }}");
        var glow = GlowCatalog.Parse($"{{ \"glow\": [{Tier(3, 3)}, {Tier(1, 0.5)}, {Tier(2, 1.5)}, {Tier(4, 1.5)}] }}");
        // The tiers are listed out of order and picked by threshold. 1.4999999995 still reaches
        // 1.5, so a tiny rounding error costs no tier, while 1.49 does not. Levels 2 and 4 share
        // 1.5, and the first listed wins.
        Assert.Equal([null, 1, 2, 3], new[] { 0.2, 1.49, 1.4999999995, 10 }.Select(sum => glow.For(sum)?.Level));
    }
}

public class NpcCatalogTests
{
    /// <summary>
    /// Function names match by case, and storage takes a JSON bool, not 1.
    /// </summary>
    [Theory]
    [InlineData("\"map\": \"Lang\"", "§\"map\": \"Xa\"", "NPC \"A\" đứng trên map \"Xa\" không có trong bảng map")]
    [InlineData("[\"Shop\"]", "[§\"shop\"]", "NPC \"A\" có chức năng \"shop\" không ai biết — chỉ nhận: ClassAdvance, Shop, Blacksmith, Quest, Dungeon, Quiz")]
    [InlineData("[\"Shop\"]", "[\"Shop\", §\"Shop\"]", "NPC \"A\" khai chức năng \"Shop\" hai lần")]
    [InlineData("\"storage\": true", "§\"storage\": 1", "cần Bool, nhận Number")]
    public void Faults_name_their_line(string old, string changed, string message) =>
        ConfigFaults.Check(Fixtures.Npcs, old, changed, message, json => NpcCatalog.Parse(json, MapCatalog.Parse(Fixtures.Maps)));

    [Fact]
    public void The_nearest_offering_is_found_up_to_the_range()
    {
        var npcs = Fixtures.ReadNpcs();
        // A and B are both exactly 2 away: the range includes its edge, as the 1.999 below shows,
        // and the tie goes to B, the later row.
        Assert.Equal("B", npcs.NearestOffering("Lang", 12, 10, NpcFunction.Shop, 2)?.Key);
        Assert.Equal("A", npcs.NearestOffering("Lang", 11, 10, NpcFunction.Shop, 9)?.Key);
        Assert.Null(npcs.NearestOffering("Lang", 12, 10, NpcFunction.Shop, 1.999));
    }
}
