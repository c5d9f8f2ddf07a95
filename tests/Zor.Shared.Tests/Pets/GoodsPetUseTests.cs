/*
 * Reads the pet part of one goods entry and checks which kind it becomes and which faults are
 * told. Read parses a bare snippet under a fixed file name and goods key, and that key, Vat, turns
 * up in the messages.
 */
using Xunit;

namespace Zor.Shared.Tests;

public class GoodsPetUseTests
{
    static GoodsPetUse Read(string json) => GoodsPetUse.Read("goods.json", JsonReader.Parse(json), "Vat");

    [Fact]
    public void Each_kind_reads_its_own_fields()
    {
        // A flag set to false counts as absent, so book does not clash with revive; a lone false
        // revive below is refused as no kind.
        Assert.Equal(PetGoodsKind.Revive, Read("""{"revive": true, "book": false}""").Kind);
        var egg = Read("""{"egg": "TinhXao"}""");
        // An egg given by quality leaves its species at 0.
        Assert.Equal((PetGoodsKind.Egg, "TinhXao", 0), (egg.Kind, egg.EggQuality, egg.EggSpecies));
        var claw = Read("""{"equip": "Claw", "level": 10, "attributes": {"Luck": 3}, "look": "HoangKim"}""");
        Assert.Equal((PetEquipSlot.Claw, 10, 3, "HoangKim"), (claw.Slot, claw.Level, claw.Attributes.Lucky, claw.Look));
    }

    /// <summary>
    /// EndsWith is used since the message starts with the place of the fault. Kind, slot and food
    /// names must match the listed words.
    /// </summary>
    [Theory]
    [InlineData("[]", "\"pet\" của \"Vat\" phải là một object")]
    [InlineData("""{"revive": false}""", "\"pet\" của \"Vat\" phải có đúng một trong egg / fragment / food / revive / book / reset / equip")]
    [InlineData("""{"equip": "Head", "level": 1, "attributes": {"Strength": 3}, "food": "Normal"}""", "\"pet\" của \"Vat\" phải có đúng một trong egg / fragment / food / revive / book / reset / equip")]
    [InlineData("""{"equip": "Claw", "level": 10}""", "đồ pet \"Vat\" không cộng gì")]
    [InlineData("""{"equip": "Wing", "level": 10}""", "đồ pet \"Vat\" phải là Head / Body / Claw / Tail")]
    [InlineData("""{"food": "1"}""", "thức ăn \"Vat\" phải là Normal / Growth / Essence")]
    [InlineData("""{"equip": "Claw", "level": 1, "clawPercent": 5, "look": "TruyenThuyet"}""", "\"look\" của đồ pet \"Vat\" chỉ nhận HoangKim")]
    public void Faults_are_told(string json, string message) =>
        Assert.EndsWith(" — " + message, Assert.Throws<ConfigException>(() => Read(json)).Message);
}
