/*
 * Follows pets through PetLogic under one small rule set, and checks the pet catalog's faults and
 * the text form of PetBook. PetLogic changes the PetRecord it is given, so the steps inside a test
 * build on each other and cannot be reordered. Numbers expected below come from the rules in Json,
 * which the tests share through Catalog and Rules. The book tests need no catalog: they write,
 * read and damage the text alone.
 */
using Xunit;

namespace Zor.Shared.Tests;

public class PetTests
{
    /// <summary>
    /// Skill 12 (level 2) is listed before 11 (level 1), so learning may not depend on the order of
    /// the list. Species 2 has no skills and borrows those of species 1.
    /// </summary>
    const string Json = """
        {
          "rules": {
            "rosterSize": 10, "carrySlots": 2, "hatchMinutes": 2, "feedMax": 300, "feedDecayPerMinute": 2, "hatchFeeding": 250, "reviveFeeding": 250, "evolveFeeding": 300,
            "growthPointsToEvolve": 3, "fightPointsPerEvolvePoint": 15, "maxEvolvePoints": 15, "healthyAbove": 200, "healthyMinutesPerFightPoint": 60, "abilityMax": 10,
            "ragePercent": 10, "witPercent": 5, "agilePercent": 3, "attackSeconds": 2, "reachBonus": 2, "healHpBelow": 0.7, "healMpBelow": 0.5, "areaMaxTargets": 8, "healHpDivisor": 20, "healMpDivisor": 40,
            "hunger": [{ "above": 200, "factor": 1 }, { "above": 100, "factor": 0.6 }, { "above": 0, "factor": 0.3 }],
            "qualities": [
              { "quality": "PhoThong", "percentAtFirst": 20, "percentAtCap": 60, "attributeBonus": 5 },
              { "quality": "HoangKim", "percentAtFirst": 40, "percentAtCap": 120, "attributeBonus": 50, "levelSpeed": 2.5 }
            ]
          },
          "species": [
            { "id": 1, "name": "Hổ", "childSprite": 101, "adultSprite": 111, "portrait": 1, "quality": "HoangKim", "scale": 2 },
            { "id": 2, "name": "Cáo", "childSprite": 102, "adultSprite": 111, "portrait": 1, "skillsFrom": 1, "randomEgg": false }
          ],
          "skills": [
            { "id": 12, "kind": "Physical", "name": "Vồ", "species": 1, "level": 2, "needLevel": 3, "cooldown": 1, "value": 1, "multiply": 1, "distance": 1 },
            { "id": 11, "kind": "Physical", "name": "Vồ", "species": 1, "level": 1, "needLevel": 1, "cooldown": 1, "value": 1, "multiply": 1, "distance": 1 },
            { "id": 13, "kind": "Passive", "name": "Oai", "species": 1, "level": 1, "needLevel": 1, "book": true, "stat": "Strength", "multiply": 1.1, "classStats": [{ "baseClass": "Phep", "stat": "Intelligence" }] }
          ]
        }
        """;

    static readonly PetCatalog Catalog = PetCatalog.Parse(Json);
    /// <summary>
    /// Static fields are set in the order written, so this must stay below Catalog.
    /// </summary>
    static readonly PetRules Rules = Catalog.Rules;

    [Fact]
    public void A_pet_hatches_grows_and_learns()
    {
        var pet = new PetRecord { Species = 2, Carried = true };
        // hatchMinutes is 2: the first minute passes without an event, the second hatches.
        Assert.Equal(PetMinuteEvents.None, Live(pet));
        Assert.Equal(PetMinuteEvents.Hatched, Live(pet));
        Assert.Equal((1, 250, 102), (pet.Level, pet.Feeding, PetLogic.Sprite(pet, Catalog)));

        pet.Feeding = 160;
        // At 160 a child no longer takes Normal food; only Growth food helps it on.
        Assert.Equal(PetFeedResult.NeedGrowthFood, PetLogic.Feed(pet, PetFood.Normal, Rules));
        for (var i = 0; i < 4; i++, pet.Feeding = 160)
            Assert.Equal(PetFeedResult.Ok, PetLogic.Feed(pet, PetFood.Growth, Rules));
        // The loop sets feeding back to 160 after each meal. Four meals leave 3 points, the number
        // growthPointsToEvolve asks for, so the count stops there.
        Assert.Equal(3, pet.GrowthPoints);
        Assert.True(PetLogic.Evolve(pet, Rules, Catalog));
        Assert.Equal([11], pet.Skills.Select(id => (int)id)); // of the species it borrows its skills from
        // Level 1 takes 5 minutes and level 2 takes 7, so 12 minutes lead exactly to level 3,
        // where skill 12 can be learned.
        Assert.Equal(PetMinuteEvents.LevelUp | PetMinuteEvents.Learned, PetLogic.AddLevelMinutes(pet, 5 + 7, 9, Catalog));
        Assert.Equal([12], pet.Skills.Select(id => (int)id)); // the second level takes the first one's place
        // Skill 13 needs only level 1 but is marked as a book skill, so it was not learned by
        // levelling and has to be taught.
        Assert.Equal(13, PetLogic.NextBookSkill(pet, Catalog));
        Assert.True(PetLogic.Learn(pet, 13, Catalog) && !PetLogic.Learn(pet, 13, Catalog));
        // For the base class Phep the skill moves from Strength to Intelligence: Strength falls
        // back to 1 and Intelligence gets the 1.1. Other classes keep the skill's own stat.
        Assert.Equal((1.1, 1, 1.1), (PetLogic.PassiveMultiplier(pet, Catalog, "Strength", "Vo"),
            PetLogic.PassiveMultiplier(pet, Catalog, "Strength", "Phep"), PetLogic.PassiveMultiplier(pet, Catalog, "Intelligence", "Phep")));

        static PetMinuteEvents Live(PetRecord pet) => PetLogic.Minute(pet, 30, 60, Rules, Catalog);
    }

    [Fact]
    public void A_hungry_pet_faints_and_can_be_revived()
    {
        var pet = PetLogic.NewAdult(1, 0, Catalog);
        pet.Carried = true;
        // One minute costs feedDecayPerMinute, 2, which brings feeding to 0 and makes the pet
        // faint.
        pet.Feeding = 2;
        pet.HealthyMinutes = 5;
        Assert.Equal(PetMinuteEvents.Fainted, PetLogic.Minute(pet, 30, 60, Rules, Catalog));
        Assert.Equal((false, 0, true), (pet.Carried, pet.HealthyMinutes, pet.Fainted));
        // Food does not wake a fainted pet; only Revive does, and it fails on a pet that is awake.
        Assert.Equal(PetFeedResult.Fainted, PetLogic.Feed(pet, PetFood.Essence, Rules));
        Assert.True(PetLogic.Revive(pet, Rules) && !PetLogic.Revive(pet, Rules));
    }

    /// <summary>
    /// The gain depends on where feeding stands: Normal adds 20 at 80 but 100 at 100. A refused
    /// meal, for a full pet or with the wrong food, must leave feeding as it was.
    /// </summary>
    [Theory]
    [InlineData(PetStage.Adult, 120, PetFood.Essence, PetFeedResult.Ok, 200)]
    [InlineData(PetStage.Adult, 201, PetFood.Essence, PetFeedResult.NotHungry, 201)]
    [InlineData(PetStage.Adult, 120, PetFood.Growth, PetFeedResult.WrongFood, 120)]
    [InlineData(PetStage.Child, 80, PetFood.Normal, PetFeedResult.Ok, 100)]
    [InlineData(PetStage.Child, 100, PetFood.Normal, PetFeedResult.Ok, 200)]
    [InlineData(PetStage.Child, 80, PetFood.Growth, PetFeedResult.Ok, 200)]
    [InlineData(PetStage.Child, 30, PetFood.Growth, PetFeedResult.Ok, 150)]
    public void Food_fills_by_steps(PetStage stage, int feeding, PetFood food, PetFeedResult result, int after)
    {
        var pet = new PetRecord { Stage = stage, Feeding = feeding };
        Assert.Equal(result, PetLogic.Feed(pet, food, Rules));
        Assert.Equal(after, pet.Feeding);
    }

    /// <summary>Speeds in halves must come out right over time, not only the first of them.</summary>
    [Fact]
    public void Half_speeds_alternate()
    {
        var pet = new PetRecord { Quality = 1 };
        // Quality 1 is the second entry, with speed 2.5: 100 minutes make 250, where rounding each
        // minute down would give 200 and up 300.
        for (var minute = 0; minute < 100; minute++) pet.LevelMinutes += PetLogic.LevelMinutesPerMinute(pet, Catalog);
        Assert.Equal(250, pet.LevelMinutes);
    }

    [Fact]
    public void Levels_take_longer_and_damage_grows()
    {
        Assert.Equal([5, 41, 44, 52, 280, 1832, 12012], new[] { 1, 19, 20, 21, 30, 50, 100 }.Select(PetLogic.MinutesForNextLevel));
        // Quality 0 runs from 20 percent at level 1 to 60 at the cap of 60; level 0 is held at the
        // first value.
        Assert.Equal([20, 60, 20], new[] { 0, 60, 1 }.Select(level => PetLogic.DamagePercent(Catalog, 0, level, 60)));
        // Thresholds are exclusive: 201 gives 1, but 200 already falls to the step above 100. At 0
        // no step fits and the factor is 0.
        Assert.Equal([1, 0.6, 0.6, 0.3, 0], new[] { 201, 200, 101, 1, 0 }.Select(feeding => PetLogic.HungerFactor(Rules, feeding)));
        var pet = new PetRecord { Stage = PetStage.Adult, Level = 1, Feeding = 300, Rage = 5, FightPoints = 100 };
        // Level 1 gives 20 percent of 100, and 5 Rage at 10 percent each raise that by half to 30;
        // with the factor 1.1 this makes 33. Feeding of 300 keeps hunger out of the sum, and the
        // tolerance takes up floating-point error.
        Assert.Equal(1.1 * (20 * 1.5), PetLogic.Attack(Catalog, pet, 100, 60, 10), 1e-9);
        // 100 fight points at 15 each give 6 evolve points, 5 of them spent on Rage. The one left
        // pays for the first AddPoint, and the second is refused.
        Assert.Equal(1, PetLogic.FreePoints(pet, Rules));
        Assert.True(PetLogic.AddPoint(pet, PetAbility.Agile, Rules) && !PetLogic.AddPoint(pet, PetAbility.Agile, Rules));
        // Both species use adult sprite 111, and the scale of 2 set by the first one holds; a
        // sprite of no species gets 1.
        Assert.Equal((2, 1, 40), (Catalog.SpriteScale(111), Catalog.SpriteScale(5), new ChaosRules().BuyPrice(0)));
    }

    [Theory]
    [InlineData("{ \"above\": 100", "§{ \"above\": 200", 0, "\"hunger\" phải xếp ngưỡng giảm dần")]
    [InlineData("\"levelSpeed\": 2.5", "\"levelSpeed\": §2.25", 0, "\"levelSpeed\" của phẩm \"HoangKim\" phải là số nguyên hoặc lẻ 0,5")]
    [InlineData("\"feedMax\": 300", "\"feedMax\": 299", 2, "hatchFeeding / reviveFeeding / evolveFeeding vượt feedMax")]
    [InlineData("\"skillsFrom\": 1", "\"skillsFrom\": 9", 0, "loài 2 mượn kỹ năng của loài 9 không có")]
    [InlineData("\"kind\": \"Passive\"", "\"kind\": §\"passive\"", 0, "kỹ năng pet 13 có kind lạ \"passive\"")]
    [InlineData("{ \"id\": 11", "§{ \"id\": 12", 0, "kỹ năng pet 12 khai hai lần")]
    public void Faults_name_their_place(string old, string changed, int line, string message) =>
        ConfigFaults.Check(Json, old, changed, message, json => PetCatalog.Parse(json), line);

    [Fact]
    public void A_pet_book_reads_back_what_it_wrote()
    {
        // The second part, 3, is the next id to give out, and the pet behind it has id 2.
        const string text = "p1;3;2,5,1,2,1,10,7,240,0,0,45,12,1,2,0,101.102,0.0.5.0,";
        Assert.Equal(text, PetBook.Parse(text).Format());

        var book = new PetBook();
        // The name holds the comma, semicolon and dot that the format itself uses as separators,
        // so they must survive writing and reading.
        book.Add(new PetRecord { Name = "Mèo, Mun; 2.0" });
        book.AddFragments(7, 2);
        book.AddFragments(3, int.MaxValue);
        // One more on top of int.MaxValue must stay there and not wrap to a negative count.
        book.AddFragments(3, 1);
        var read = PetBook.Parse(book.Format());
        Assert.Equal((book.Format(), "Mèo, Mun; 2.0", int.MaxValue), (read.Format(), read.All[0].Name, read.FragmentsOf(3)));
        // Asking for 3 of 2 fails and takes nothing, or the next call for 2 could not succeed; the
        // && keeps the calls in this order.
        Assert.True(!read.TakeFragments(7, 3) && read.TakeFragments(7, 2) && read.FragmentsOf(7) == 0);
    }

    /// <summary>
    /// An unknown version gives an empty book. An unreadable counter is replaced by the highest id
    /// plus one, 9 giving 10, and a second pet with the same id is dropped. A pet with one bad
    /// field is left out whole.
    /// </summary>
    [Theory]
    [InlineData("p2;9", 0, 1)]
    [InlineData("p1;x;9,5,1,2,1,10,7,240,0,0,45,12,1,2,0,,0,;9,5,1,2,1,10,7,240,0,0,45,12,1,2,0,,0,", 1, 10)]
    [InlineData("p1;1;2,5,1,3,1,10,7,240,0,0,45,12,1,2,0,,0,;3,5,1,2,1,10,7,240,0,0,45,12,1,2,0,1..2,0,;m300.5.3.12.7", 0, 1)]
    [InlineData("p1;0;4294967295,5,1,2,1,10,7,240,0,0,45,12,1,2,0,,0,", 1, 1)] // an id of 0 would lose the next pet
    public void A_pet_book_leaves_out_what_cannot_be_read(string text, int pets, uint next)
    {
        var book = PetBook.Parse(text);
        Assert.Equal((pets, next), (book.Count, book.NextId));
        // Add must hand out the very id that NextId announced.
        Assert.Equal(next, book.Add(new PetRecord()));
    }
}
