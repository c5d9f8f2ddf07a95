/*
 * Checks what pets do for their owner: skills, gear, feeding, fusing, hatching, choice of targets
 * and evolving. The tests put a pet straight into the player's collection and set the timers by
 * hand, so that a single tick reaches the step in question. `PetMinuteAt` is the moment of the
 * next minute's upkeep: a small value brings it on at once, the largest one puts it off for the
 * whole test. Results are read from the pet, the player or the packets told to the owner.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Zor.Client;
using Zor.Shared;

namespace Zor.Realm.Tests;

public sealed partial class PetTests : WorldTests
{
    /// <summary>
    /// Large enough that rounding to whole points hardly shows: one per cent of it is still 10,000.
    /// </summary>
    const int Huge = 1_000_000;

    PetCatalog Catalog => _world.Content.Pets;

    /// <summary>
    /// Reads the end of a skill's line, either a damage factor with an optional addition or a share
    /// of healing, and then the cooldown. From "×1,5 +20 · hồi 8s" it takes factor 1,5, more 20 and
    /// cooldown 8.
    /// </summary>
    [GeneratedRegex(@"(?:×(?<factor>[\d,]+)(?: \+(?<more>\d+))?|: hồi (?<heal>[\d,]+)% \w+ chủ) · hồi (?<cooldown>[\d,]+)s$")]
    static partial Regex Promise { get; }

    /// <summary>For each skill of each kind of pet: its line in the window, read as a player reads it, and then played.</summary>
    [Fact]
    public void PetSkillsDoWhatTheirWindowSays()
    {
        var player = Enter(NewCharacter());
        // Adding returns an id, and the record itself is fetched with it.
        var pet = player.Pets.Get(player.Pets.Add(PetLogic.NewAdult(1, 0, Catalog)))!;
        (pet.Carried, pet.Agile, player.PetMinuteAt) = (true, 10, double.MaxValue);
        // The pet starts without skills, so its first strike is a plain bite to measure against.
        pet.Skills.Clear();
        var kind = _world.Content.Monsters.All.First();
        var prey = _world.Monsters.Spawn(player.Zone, new SpawnPoint(player.Zone.Map, kind, player.X, player.Y, 1, SpawnPoint.Once));
        // Just the pets are ticked in this test, not the whole world, so the view is refreshed by
        // hand after the spawn.
        player.Zone.RefreshView(player);
        player.Stats = player.Stats with { MaxHp = Huge, MaxMp = Huge, MaxPhysicalAttack = Huge };
        // No defence or resistance dampens the strikes, and life at the top of the int range
        // leaves room for strikes in the millions.
        prey.Stats = prey.Stats with { MaxHp = int.MaxValue, Defense = 0, Resistances = default };
        player.Prey = prey;

        foreach (var skill in Catalog.Species.SelectMany(species => Catalog.SkillsOf(species.Id)).Where(skill => skill.Active))
        {
            var line = PetText.Skill(skill, Catalog.Rules);
            var told = Promise.Match(line);
            // The line is also the message on failure, so a text in a new form shows itself at
            // once.
            Assert.True(told.Success, line);
            (player.Hp, player.Mp) = (skill.Kind == PetSkillKind.HealHp ? 1 : Huge, skill.Kind == PetSkillKind.HealMp ? 1 : Huge);
            // For a skill that does damage, a strike without it comes first and gives the base
            // that the factor applies to. Healing is measured against the owner's maximum instead.
            var bite = skill.Damages ? Act().Amount : 0;
            pet.Skills.Add(skill.Id);
            var deed = Act();
            Assert.Equal(skill.Id, deed.Skill);
            // With a bite of 1,000, factor 1,5 and more 20, the skill must do 1,520. Healing 12%
            // must give 120,000.
            var expected = skill.Damages ? bite * Number("factor") + Number("more") : Huge * Number("heal") / 100;
            // Allows one point plus a thousandth for rounding: 121 either way for 120,000.
            Assert.True(Math.Abs(deed.Amount - expected) <= 1 + expected / 1000, $"{line}: {deed.Amount} instead of {expected}");
            // The line names the cooldown without regard to a particular pet, so the factor for
            // this pet's agility is applied here.
            Assert.Equal(_world.Now + Number("cooldown") * PetLogic.AgileFactor(Catalog.Rules, pet), player.PetSkillReadyAt[skill.Id], 0.001);
            // Leaves the pet bare again, or the next skill's plain bite would not be plain.
            pet.Skills.Clear();

            // A group that took no part in the match counts as 0. The decimal comma is turned into
            // a point, so "1,5" reads as 1.5 whatever the machine's culture.
            double Number(string name) =>
                told.Groups[name] is { Success: true, Value: var text } ? double.Parse(text.Replace(',', '.'), CultureInfo.InvariantCulture) : 0;
        }

        // Makes the pet act once, now. It refills the prey, ends the wait since the last strike
        // and marks the owner as fighting, while the world's clock stands still.
        PetStrikePacket Act()
        {
            (prey.Hp, player.PetReadyAt, player.FoughtAt) = (int.MaxValue, 0, _world.Now);
            _world.Pets.Tick(_world.Now);
            return Told<PetStrikePacket>();
        }
    }

    /// <summary>
    /// Equipping must swap in place: the new claw leaves its bag slot, and the old one goes into
    /// that same slot.
    /// </summary>
    [Fact]
    public void AFullBagIsNoReasonToKeepOldGearOn()
    {
        var player = Enter(NewCharacter());
        var pet = player.Pets.Get(player.Pets.Add(PetLogic.NewAdult(1, 0, Catalog)))!;
        pet.Level = 20;
        var (old, better) = (_world.Content.Make("VuotThu"), _world.Content.Make("VuotHoangKim"));
        pet.Equip[(int)PetEquipSlot.Claw] = old.Id;
        // Each slot gets a copy of a single piece, so taking the one from slot 3 empties that
        // slot.
        for (var i = 0; i < player.Bag.Capacity; i++) player.Bag.Set(i, better.Copy(1));
        Send(player, new PetIntentPacket { Action = PetAction.Equip, PetId = pet.Id, BagSlot = 3 });
        Assert.Equal((better.Id, old.Id), (pet.Equip[(int)PetEquipSlot.Claw], player.Bag[3]!.Id));
    }

    /// <summary>Each pet eats what it accepts; who finds nothing is told so now and then, and at last that it has fainted.</summary>
    [Theory]
    [InlineData(PetStage.Child, "ThucAnThu", 58, PetNotice.AutoFed)]
    [InlineData(PetStage.Adult, "DaiDiaTinhHoa", 58, PetNotice.AutoFed)]
    [InlineData(PetStage.Child, "DaiDiaTinhHoa", 58, PetNotice.OutOfFood)]
    [InlineData(PetStage.Adult, "ThucAnThu", 2, PetNotice.Fainted)]
    public void AHungryPetEatsOrItsOwnerIsTold(PetStage stage, string food, int feeding, PetNotice expected)
    {
        var player = Enter(NewCharacter());
        var pet = player.Pets.Get(player.Pets.Add(new PetRecord { Species = 1, Stage = stage, Level = 1, Carried = true, Feeding = feeding }))!;
        (player.VipLevel, player.PetMinuteAt) = (expected == PetNotice.Fainted ? 0 : VipPerks.PetAutoFeedLevel, 1);
        player.TryReceive(_world.Content.Make(food, 5));
        for (var minute = 0; minute < 10; minute++)
        {
            // Each round is a full minute, so the upkeep gets its turn ten times.
            _world.Tick(_now += 60);
            player.Hp = player.MaxHp;
        }

        // Exactly one notice may come in the ten minutes. A pet that complained every minute would
        // fail here.
        Assert.Equal(expected, Assert.Single(AllTold<PetStatePacket>(), state => state.Notice != PetNotice.None).Notice);
        // Only a pet that was fed may end above a third of the full measure, so the notice and the
        // real state have to agree.
        Assert.Equal(expected == PetNotice.AutoFed, pet.Feeding > Catalog.Rules.FeedMax / 3);
    }

    /// <summary>A partner who agrees to a trade takes them out of the bag between two ticks.</summary>
    [Fact]
    public void FragmentsThatAreGoneMakeNoPet()
    {
        var player = Enter(NewCharacter());
        var fragment = _world.Content.Goods.All.First(goods => goods.Use?.Pet is { Kind: PetGoodsKind.Fragment });
        var species = fragment.Use!.Pet!.FragmentSpecies;
        // Exactly the price of one pet, so that a single missing fragment is enough to prevent it.
        player.TryReceive(_world.Content.Make(ItemKind.Goods, fragment.Id, Catalog.FusionCost(species)));
        Tick();
        // Taken straight from the bag with no tick in between, so fusing has to count what is
        // there now. Empty slots are null, hence the `?.`.
        var traded = player.Bag.Take(Array.FindIndex(player.Bag.Slots, item => item?.Id == fragment.Id), 1)!;
        Fuse();
        Assert.Equal((PetRejection.NotEnoughFragments, 0), (Told<PetStatePacket>().Rejection, player.Pets.Count));
        player.TryReceive(traded);
        Fuse();
        // The second attempt works with the same fragments, so the refused one can't have used any
        // up.
        Assert.Equal((1, 0), (player.Pets.Count, player.CountOf(fragment.Key)));

        void Fuse() => Send(player, new PetIntentPacket { Action = PetAction.Fuse, Arg = species });
    }

    [Fact]
    public void AHatchlingDoesNotPushTheFightingPetAside()
    {
        var player = Enter(NewCharacter());
        // One minute short of hatching, so the next upkeep brings the hatchling out. It is also
        // added before the adult, so going by order would favour it.
        var egg = new PetRecord { Species = 1, Carried = true, HatchMinutes = Catalog.Rules.HatchMinutes - 1 };
        player.Pets.Add(egg);
        var fighter = player.Pets.Get(player.Pets.Add(PetLogic.NewAdult(4, 4, Catalog)))!;
        (fighter.Carried, player.PetMinuteAt) = (true, 1);
        _world.Tick(_now += 1);
        Assert.Equal((PetStage.Child, fighter), (egg.Stage, player.Pets.Fighter));
    }

    [Fact]
    public void InACrowdAPetStrikesWhomItsOwnerFights()
    {
        var player = Enter(NewCharacter());
        var pet = player.Pets.Get(player.Pets.Add(PetLogic.NewAdult(4, 4, Catalog)))!;
        (pet.Carried, player.PetMinuteAt) = (true, double.MaxValue);
        // Makes one monster more than a strike can hit, and the prey ends up as the last one made.
        // With a limit of 5, six would stand there and the prey would be the sixth.
        for (var i = 0; i <= Catalog.Rules.AreaMaxTargets; i++) player.Prey = NewMonster(player);
        player.Zone.RefreshView(player);
        player.FoughtAt = _world.Now;
        _world.Pets.Tick(_world.Now);
        var strikes = AllTold<PetStrikePacket>().ToList();
        Assert.Equal(Catalog.Rules.AreaMaxTargets, strikes.Count);
        // Taking simply the first ones in view could leave out the prey, so it must be picked
        // before the rest.
        Assert.Contains(strikes, strike => strike.Target == player.Prey!.Id);
    }

    [Fact]
    public void AnEvolvedPetHelpsAtOnce()
    {
        var player = Enter(NewCharacter());
        var rules = _world.Content.Pets.Rules;
        var pet = player.Pets.Add(new PetRecord
        {
            Species = 1,
            Quality = 3,
            Stage = PetStage.Child,
            Carried = true,
            Feeding = 50,
            GrowthPoints = rules.GrowthPointsToEvolve,
        });
        // Measured with the pet still a child and compared right after the request, with no tick
        // in between: the bonus has to arrive with the evolution itself.
        var before = player.Attributes.Strength;
        Send(player, new PetIntentPacket { Action = PetAction.Evolve, PetId = pet });
        Assert.Equal(_world.Content.Pets.Quality(3).AttributeBonus, player.Attributes.Strength - before);
    }
}
