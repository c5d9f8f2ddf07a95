/*
 * Checks monsters in two ways: some tests search the game content for camps, quests and bosses
 * that break a rule, the others play scenes in a world without a network. Time in those scenes is
 * the field _now, which Pass moves on tick by tick, so minutes of play need no real waiting.
 * LedAway prepares the chases: it puts a monster far from its home and wounds it by one point, so
 * that any healing can be seen.
 */
using Zor.Shared;

namespace Zor.Realm.Tests;

public sealed class MonsterTests : WorldTests
{
    const int Hiding = 3045, Poison = 3056;

    /// <summary>The world map tells the levels of a land, and players choose by them.</summary>
    [Fact]
    public void NoLandPromisesStrongerMonstersThanItHas() =>
        Assert.All(_world.Content.Spawns.GroupBy(spawn => spawn.Map), land => Assert.Equal(land.Max(spawn => spawn.Monster.Level), land.Key.MonsterMaxLevel));

    /// <summary>Who is sent hunting sees his prey where the way ends. In a dungeon others stand before the boss.</summary>
    [Fact]
    public void HuntsLeadToTheirPrey()
    {
        // Measured from the edge of the camp, not its middle: with a radius of 4 and the hint 8
        // away, 4 remain and the prey is in view.
        const int InView = 5;
        var content = _world.Content;
        // A quest counts as a hunt when it names a monster or wants something monsters drop. One
        // whose map is unknown is left out.
        var hunts = content.Quests.All.Where(quest => (quest.TargetMonsterKey.Length > 0 || quest.Drops.Count > 0)
            && content.Maps.TryGet(quest.HintMap, out var map) && !map.Instanced);
        Assert.All(hunts, quest => Assert.Contains(content.Spawns, camp => camp.Map.Key == quest.HintMap
            && (camp.Monster.Key == quest.TargetMonsterKey || quest.Drops.Any(drop => drop.MonsterKey == camp.Monster.Key))
            && double.Hypot(camp.X - quest.HintX, camp.Y - quest.HintY) - camp.Radius < InView));
    }

    [Fact]
    public void APreyBelongsToThePartyThatDidMost()
    {
        var (first, second, stranger) = (Enter(NewCharacter()), Enter(NewCharacter()), Enter(NewCharacter()));
        // The stranger has done the most alone, 41, but the party's 28 + 30 = 58 outweigh him.
        // Within the party the prey goes to the one who did more.
        var monster = NewMonster(first);
        first.Party = second.Party = new Party(1);
        (monster.Hurts[first], monster.Hurts[second], monster.Hurts[stranger]) = (28, 30, 41);
        Assert.Equal(second, monster.Hunter);
    }

    /// <summary>Who hunts in a camp, by hand or automatically, must not walk into a leader that kills at that level.</summary>
    [Fact]
    public void LeadersKeepAwayFromTheCampsOfMuchWeakerMonsters()
    {
        const int MuchWeaker = 5, OutOfSight = 4;
        // Every pair of camps on one map is tried. A camp paired with itself differs by 0 levels
        // and drops out. The gap is taken between the edges: centres 12 apart with radii 3 and 6
        // leave 3, which is less than 4 and is reported.
        var near =
            from camp in _world.Content.Spawns
            from lair in _world.Content.Spawns
            where lair.Map == camp.Map && !camp.Map.Instanced && lair.Monster.IsLeader && lair.Monster.Level - camp.Monster.Level >= MuchWeaker
            where float.Hypot(lair.X - camp.X, lair.Y - camp.Y) - lair.Radius - camp.Radius < OutOfSight
            select $"{lair.Monster.Key} near {camp.Monster.Key}";
        Assert.Empty(near);
    }

    /// <summary>Quests advise to step back when a boss draws breath, so that must help.</summary>
    [Fact]
    public void WhoSeesABossDrawBreathCanGetAway()
    {
        const double SecondsToNotice = 1;
        foreach (var boss in _world.Content.Monsters.All.Where(kind => kind.IsBoss))
        {
            Assert.True(_world.Content.Skills.TryGet(boss.SkillId, out var skill));
            // The last level of the skill is the one tested.
            var stroke = skill.Levels[^1];
            Assert.True(stroke.AreaAroundCaster, boss.Key);
            // A fighter stands up to AttackRange from the boss and must walk the rest of the
            // radius during the cast, less the second to notice. With radius 5, range 2 and a cast
            // of 2 s, 3 must be less than one second's walk.
            Assert.True(stroke.AreaRadius - boss.AttackRange < (stroke.CastSeconds - SecondsToNotice) * MovementRules.PlayerSpeed, boss.Key);
        }
    }

    /// <summary>Who steps back from each stroke of a boss leads him away from home, and must not lose what he has won.</summary>
    [Fact]
    public void ABossLedAwayDrawsBackAndComesAgain()
    {
        var (player, boss) = LedAway("VongVuong", 25);
        boss.HasStruck = true;
        // Looks 60 times, a tenth of a second apart, and keeps the smallest distance from home.
        // The boss starts at 25, so below 16 he has clearly turned back.
        var nearest = Enumerable.Range(0, 60).Min(_ =>
        {
            Pass(0.1);
            return boss.DistanceTo(boss.Home.X, boss.Home.Y);
        });
        Assert.True(nearest < 16);
        Pass(12);
        // Twelve seconds later he is beside the player again and still wounded, so the way back
        // was no healing. The player's own wounds show that the boss has struck him.
        Assert.True(boss.Hp < boss.MaxHp && player.Hp < player.MaxHp && boss.DistanceTo(player) < 5);
    }

    [Theory]
    [InlineData("VongVuong", 51, 15, false)]
    [InlineData("VongVuong", 51, 45, true)]
    [InlineData("SoiDauDan", 20, 7, true)]
    public void WhoGivesUpTheChaseIsHealedABossNotAtOnce(string key, float away, double seconds, bool healed)
    {
        // In each row the target is gone by the end. The boss 51 from home is still wounded after
        // 15 s and whole after 45 s; the wolf, 20 away, is whole after 7 s.
        var (_, monster) = LedAway(key, away);
        Pass(seconds);
        Assert.Null(monster.Target);
        Assert.Equal(healed, monster.Hp == monster.MaxHp);
    }

    /// <summary>He strikes nobody on the way and keeps his wounds, so anybody could kill him there.</summary>
    [Fact]
    public void ABossIsWoundedAtHomeAndNotOnHisWayThere()
    {
        var (player, boss) = LedAway("VongVuong", 51);
        // A carried pet bites the player's prey, so with the poison and his own strikes three
        // kinds of harm are tried on the way home.
        player.Pets.Get(player.Pets.Add(PetLogic.NewAdult(1, 0, _world.Content.Pets)))!.Carried = true;
        player.Prey = boss;
        _world.Effects.Apply(boss, Poison, player);
        Pass(GameServer.TickSeconds);
        // Read after one tick, when the chase is already given up; wounds from before do not
        // count.
        var before = boss.Hp;
        for (var i = 0; i < 20; i++)
        {
            // The boss keeps walking, so the player is put on his spot before each strike, or the
            // blows would fail for distance.
            player.Zone.Place(player, boss.X, boss.Y);
            _world.Combat.Strike(player, boss);
            Pass(0.5);
        }

        Assert.Equal(before, boss.Hp);
        // The list must hold exactly Missed. If no blow had been told at all it would be empty and
        // the test would fail, so this also proves that the strikes were made; the same goes for
        // the pet's bites below.
        Assert.Equal([AttackFlags.Missed], AllTold<AttackResultPacket>().Where(blow => blow.TargetEntityId == boss.Id).Select(blow => blow.Flags).Distinct());
        Assert.Equal([AttackFlags.Missed], AllTold<PetStrikePacket>().Select(bite => bite.Flags).Distinct());
        // Without prey the pet stops, so that after 5 more seconds the single blow of 1 is the
        // only harm. It lands and makes the player the target again.
        player.Prey = null;
        Pass(5);
        _world.Combat.Land(player, boss, new Fight.Blow(1, AttackFlags.None));
        Assert.Equal((before - 1, player), (boss.Hp, boss.Target));
    }

    (Player Player, Monster Monster) LedAway(string key, float away)
    {
        var player = Enter(NewCharacter());
        _world.Sheet.Reach(player, 80);
        var home = _world.Content.Spawns.First(spawn => spawn.Monster.Key == key);
        // The player goes 5 further out than the monster will stand. He must travel first, because
        // the monster is then looked up in his zone.
        _world.Travel(player, home.Map, home.X - away - 5, home.Y);
        var monster = player.Zone.Living(key).First();
        player.Zone.Place(monster, home.X - away, home.Y);
        Pass(GameServer.TickSeconds);
        // One point is enough to make the player the target and to keep Hp below MaxHp until the
        // monster heals.
        _world.Fight.Hurt(monster, 1, player);
        return (player, monster);
    }

    [Fact]
    public void ATauntOutweighsAllWounds()
    {
        var (guard, friend) = (Enter(NewCharacter()), Enter(NewCharacter()));
        var monster = NewMonster(guard);
        // The friend has a million to his name before the taunt and adds more after it, so neither
        // old nor new wounds may win the monster back.
        monster.Provoke(friend, 1_000_000);
        monster.Taunt(guard, 150);
        monster.Provoke(friend, 1000);
        Assert.Equal(guard, monster.Target);
    }

    /// <summary>An assassin's automatic fight vanishes whenever it can, and strikes on.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(4, true)]
    public void WhoVanishesForGoodIsRidOfAMonsterAndWhoStrikesOnFindsItsWounds(double secondsHidden, bool heals)
    {
        var player = Enter(NewCharacter());
        _world.Sheet.Reach(player, 60);
        var monster = NewMonster(player);
        // The wound of 1 is the measure: after 1 s in hiding it is still there and the player is
        // still the target, after 4 s both are gone.
        _world.Combat.Land(player, monster, new Fight.Blow(1, AttackFlags.None));
        Pass(0.2);
        _world.Effects.Apply(player, Hiding, player);
        Pass(secondsHidden);
        Assert.Equal(heals, monster.Hp == monster.MaxHp);
        Assert.Equal(heals ? null : player, monster.Target);
    }

    /// <summary>Big ones would hide each other, and nobody could pick the one he means.</summary>
    [Fact]
    public void BigOnesKeepApartAtRestAndInAFight()
    {
        var player = Enter(NewCharacter());
        _world.Sheet.Reach(player, 60);
        var kind = _world.Content.Monsters.All.First(kind => kind.AttackRange > 1.5);
        // One camp for all four, with Room = 3, the distance the first check asks for at rest.
        var camp = new SpawnPoint(player.Zone.Map, kind, player.X, player.Y, 12, SpawnPoint.Once) { Room = 3 };
        Monster[] pack = [.. Enumerable.Range(0, 4).Select(_ => _world.Monsters.Spawn(player.Zone, camp))];
        Assert.True(Gap() >= 3);

        foreach (var monster in pack)
        {
            // All four are put on one spot, so the gap starts at 0 and the fight itself must push
            // them apart.
            player.Zone.Place(monster, player.X + 1.5f, player.Y);
            monster.Provoke(player, 1);
        }

        for (var i = 0; i < 200; i++)
        {
            // Healed before each tick, or the player would die and the fight would end before the
            // pack has spread.
            player.Hp = player.MaxHp;
            _world.Tick(_now += GameServer.TickSeconds);
        }

        Assert.True(Gap() >= 1.8);

        // The smallest distance between any two. Each is left out of its own comparison, which
        // would give 0.
        double Gap() => pack.Min(one => pack.Where(other => other != one).Min(other => one.DistanceTo(other)));
    }

    [Fact]
    public void SigningInIsNoShield()
    {
        Tick();
        var player = Enter(NewCharacter());
        var kind = _world.Content.Monsters.All.First(kind => kind.Behavior == MonsterBehavior.Aggressive);
        var monster = _world.Monsters.Spawn(player.Zone, new SpawnPoint(player.Zone.Map, kind, player.X, player.Y, 0, SpawnPoint.Once));
        // The monster stands on the newcomer's spot and still leaves him alone for these 8 s.
        // After signing in again with the same data, the same time must be enough for it to
        // attack.
        Pass(8);
        Assert.Null(monster.Target);
        _world.Remove(player);
        player = Enter(player.Data);
        Pass(8);
        Assert.Equal(player, monster.Target);
    }

    /// <summary>Who lies badly wounded at the fire or reads there is safe from those he ran from.</summary>
    [Fact]
    public void NobodyIsFollowedToThePeopleOfACamp()
    {
        var content = _world.Content;
        // Only maps with a shopkeeper count as having a camp of people, and of their people only
        // those within 15 of the entry.
        foreach (var map in content.Maps.All.Where(map => content.Npcs.OnMap(map.Key).Exists(npc => npc.Offers(NpcFunction.Shop))))
            foreach (var npc in content.Npcs.OnMap(map.Key).Where(npc => Gap(npc, map.EntryX, map.EntryY) < 15))
                foreach (var pack in content.Spawns.Where(pack => pack.Map == map))
                    Assert.True(Gap(npc, pack.X, pack.Y) > pack.Reach + pack.Monster.AttackRange + 1, $"{pack.Monster.Key} at {npc.Key}");

        static double Gap(NpcDefinition npc, double x, double y) => Math.Sqrt((npc.X - x) * (npc.X - x) + (npc.Y - y) * (npc.Y - y));
    }

    [Fact]
    public void PoisonClaimsNoPreyForWhoHasLeft()
    {
        var (gone, finder) = (Enter(NewCharacter()), Enter(NewCharacter()));
        var monster = NewMonster(gone);
        Tick();
        _world.Effects.Apply(monster, Poison, gone);
        // The poisoner leaves for another map while his poison goes on working.
        _world.Travel(gone, _world.Content.Maps.All.First(map => map != monster.Zone.Map && !map.Instanced), 10, 10);
        _world.Fight.Hurt(monster, 1, finder);
        Pass(1.5);
        // The finder took 1, so anything below MaxHp - 1 is the poison's work. It still hurts, but
        // must not make its owner the hunter.
        Assert.True(monster.Hp < monster.MaxHp - 1);
        Assert.Equal(finder, monster.Hunter);
    }

    [Fact]
    public void AtHomeAMonsterIsRidOfPoison()
    {
        var player = Enter(NewCharacter());
        var monster = NewMonster(player);
        Tick();
        _world.Effects.Apply(monster, Poison, player);
        monster.GiveUp();
        // Long enough for poison to bite, as the test above shows; a bite now would give the
        // monster a target again.
        Pass(1.5);
        Assert.Null(monster.Target);
    }

    /// <summary>Who fights on, or goes home for the night, still finds what the quest has sent him for.</summary>
    [Fact]
    public void WhatAQuestWantsOfALeaderLiesUntilAnotherOneComes()
    {
        var (hunter, stranger) = (Enter(NewCharacter()), Enter(NewCharacter()));
        Tick();
        _world.Content.Quests.TryGet("CauNoiCuoiCung", out var quest);
        // The quest is put straight into the data, before the leader dies, since what he leaves
        // depends on it.
        hunter.Data.Quests[quest!.Id] = 0;
        _world.Content.Monsters.TryGet("VongVuong", out var kind);
        var leader = _world.Monsters.Spawn(hunter.Zone, new SpawnPoint(hunter.Zone.Map, kind!, hunter.X, hunter.Y, 0, SpawnPoint.Once));
        _world.Fight.Hurt(leader, leader.Hp, hunter);
        _world.Bury(leader, hunter);
        _world.Remove(hunter);
        // One single long tick, ending a second before the next leader would be due.
        _world.Tick(_now += kind!.RespawnSeconds - 1);
        // Enter makes a new player from the old data, so the pile must know its owner by more than
        // the object that left.
        hunter = Enter(hunter.Data);
        Send(stranger, new PickupIntentPacket { PileId = 1 });
        // The stranger is told that the pile is gone, though it still lies there: the hunter takes
        // the same one next.
        Assert.Equal(PickupRejection.Gone, Told<PickupRejectedPacket>().Reason);
        Send(hunter, new PickupIntentPacket { PileId = 1 });
        Assert.Equal(1, hunter.CountOf(quest.TargetKey));
    }

    [Fact]
    public void ALeaderIsBackSoonForAQuestButNotForPlunderers()
    {
        const string Leader = "VongVuong";
        var (hero, plunderer) = (Enter(NewCharacter()), Enter(NewCharacter()));
        _world.Content.Quests.TryGet("CauNoiCuoiCung", out var quest);
        var lair = _world.Content.Spawns.First(spawn => spawn.Monster.Key == Leader);
        foreach (var player in new[] { hero, plunderer }) _world.Travel(player, lair.Map, lair.X, lair.Y);
        Tick();

        Fell();
        Pass(40);
        // Nobody present has the quest, so 40 s are not enough.
        Assert.False(hero.Zone.Holds(Leader));

        // Whoever comes while he is on his way is told, too.
        var late = Enter(NewCharacter());
        foreach (var player in new[] { hero, late })
        {
            // The quest alone changes the wait. Each arrives at the lair with it and must read
            // "nửa phút", half a minute; the second arrives 10 s after the first.
            player.Data.Quests[quest!.Id] = 0;
            _world.Travel(player, lair.Map, lair.X, lair.Y);
            Pass(10);
        }

        Assert.Equal(2, AllTold<ChatBroadcastPacket>().Count(line => line.Text.Contains("nửa phút")));
        late.Data.Quests.Clear();
        // By now 40 s have passed since the hero came with the quest, and Fell needs the leader to
        // be back, as Single throws when there is none.
        Pass(20);
        Fell();
        Pass(40);
        // He came early once, so this time the wait is the long one, "5 phút", five minutes, even
        // with the hero's quest still open.
        Assert.Contains("5 phút", Told<ChatBroadcastPacket>().Text);
        Assert.False(hero.Zone.Holds(Leader));
        Pass(300);
        Assert.True(hero.Zone.Holds(Leader));

        void Fell()
        {
            var leader = hero.Zone.Living(Leader).Single();
            _world.Fight.Hurt(leader, leader.Hp, plunderer);
            _world.Bury(leader, plunderer);
        }
    }

    void Pass(double seconds)
    {
        // Goes in steps of one tick, as the server does, and may end up to a tick late. A single
        // long tick would give monsters only one chance to move.
        for (var end = _now + seconds; _now < end;) _world.Tick(_now += GameServer.TickSeconds);
    }
}
