/*
 * Drives dungeon runs inside one in-process world and checks who gets in, who has to wait, and
 * what becomes of the floors and their monsters. The tests raise characters to a level, put them
 * straight onto a floor with Travel, and kill in two steps: Hurt takes the Hp, then Bury settles
 * the death with its killer. Knock is the way through the door, so its answers show up as a
 * changed zone or as a DungeonNoticePacket. Time passes only through Tick, so a test has to tick
 * before it can expect anything to come back or to end.
 */
using Zor.Shared;

namespace Zor.Realm.Tests;

public sealed class DungeonTests : WorldTests
{
    /// <summary>Shadows rise once more as long as their lord lives; his death ends the run, and the next one waits for that.</summary>
    [Fact]
    public void ShadowsComeBackOnceForTheirLord()
    {
        var player = Enter(NewCharacter());
        _world.Sheet.Reach(player, 80);
        _world.Content.Dungeons.TryGetById(3, out var dungeon);
        // Maps[^1] is the last floor of the dungeon. Travel sets the player down on it without
        // asking at the door.
        _world.Content.Maps.TryGet(dungeon!.Maps[^1], out var floor);
        _world.Travel(player, floor!, 6, 24);
        Tick();
        // Single also checks that the floor has exactly one boss. The instance is kept, because
        // the later checks compare against this very monster.
        var lord = Monsters().Single(monster => monster.Kind.IsBoss);
        // Everything but the lord counts as a shadow: with five monsters on the floor this is
        // four.
        var shadows = Monsters().Count - 1;

        // Five ticks after the first killing the number must be back to what it was; after the
        // second, the same five ticks must bring nobody, which leaves the lord alone.
        KillShadows();
        for (var i = 0; i < 5; i++) Tick();
        Assert.Equal(shadows, Monsters().Count - 1);
        KillShadows();
        for (var i = 0; i < 5; i++) Tick();
        Assert.Equal([lord], Monsters());

        Kill(lord);
        _world.Remove(player);
        // Enter builds a new Player from the same Data, so the wait must not hang on the old
        // object. The local functions capture the variable, and so they follow the new player.
        player = Enter(player.Data); // A log-out doesn't shorten the wait.
        Knock(player, dungeon);
        Assert.Equal((DungeonNotice.Cooldown, 60), (Told<DungeonNoticePacket>().Notice, Told<DungeonNoticePacket>().Seconds));

        // A fresh copy at each call, so killing can change the zone without disturbing the loop
        // that goes through the list.
        List<Monster> Monsters() => [.. player.Zone.Others.OfType<Monster>()];

        void KillShadows() => Monsters().Where(monster => monster != lord).ToList().ForEach(Kill);

        void Kill(Monster monster)
        {
            _world.Fight.Hurt(monster, monster.Hp, player);
            _world.Bury(monster, player);
        }
    }

    [Fact]
    public void OnlyWhoWasThereWaitsForTheEndOfARun()
    {
        _world.Content.Dungeons.TryGetById(1, out var dungeon);
        _world.Content.Maps.TryGet(dungeon!.Maps[^1], out var lowest);
        var (player, friend) = (Enter(NewCharacter()), Enter(NewCharacter()));
        // Both go down before they are a party, and the party is formed only afterwards. Being in
        // a party with the killer must therefore not be enough to make the friend wait.
        foreach (var one in (Player[])[player, friend])
        {
            _world.Sheet.Reach(one, 80);
            _world.Travel(one, lowest!, 6, 24);
        }

        Send(player, new PartyIntentPacket { Action = PartyAction.Invite, Target = friend.Name });
        Send(friend, new PartyIntentPacket { Action = PartyAction.Accept });
        var boss = player.Zone.Others.OfType<Monster>().Single(monster => monster.Kind.IsBoss);
        _world.Fight.Hurt(boss, boss.Hp, player);
        _world.Bury(boss, player);
        // Knock takes the friend to the keeper's map first. Finding the same owner afterwards
        // means that the door let him back into the run he had left.
        var own = friend.Zone.Owner;
        Knock(friend, dungeon);
        Assert.Equal(own, friend.Zone.Owner);
        Knock(player, dungeon);
        Assert.Equal(DungeonNotice.Cooldown, Told<DungeonNoticePacket>().Notice);
        // The wait belongs to the player who was there, so leaving the party must not lift it.
        Send(player, new PartyIntentPacket { Action = PartyAction.Leave });
        Knock(player, dungeon);
        Assert.Equal(DungeonNotice.Cooldown, Told<DungeonNoticePacket>().Notice);
    }

    /// <summary>Who was sent away and stayed on the floor has no share in the boss.</summary>
    [Fact]
    public void ARunOnlyCountsForThoseWhoShareInTheBoss()
    {
        _world.Content.Dungeons.TryGetById(1, out var dungeon);
        _world.Content.Maps.TryGet(dungeon!.Maps[^1], out var lowest);
        Player[] friends = [Enter(NewCharacter()), Enter(NewCharacter())];
        // Here the party exists before anybody knocks, which is why both end up in the same zone.
        Send(friends[0], new PartyIntentPacket { Action = PartyAction.Invite, Target = friends[1].Name });
        Send(friends[1], new PartyIntentPacket { Action = PartyAction.Accept });
        foreach (var friend in friends)
        {
            _world.Sheet.Reach(friend, 80);
            Knock(friend, dungeon);
            _world.Travel(friend, lowest!, 6, 24);
        }

        Assert.Equal(friends[0].Zone, friends[1].Zone);
        // The kick comes while both stand on the boss's floor. Kicked earlier, the second would
        // never have shared the zone, and the test would show nothing.
        Send(friends[0], new PartyIntentPacket { Action = PartyAction.Kick, Target = friends[1].Name });
        var boss = friends[0].Zone.Others.OfType<Monster>().Single(monster => monster.Kind.IsBoss);
        _world.Fight.Hurt(boss, boss.Hp, friends[0]);
        _world.Bury(boss, friends[0]);
        // Notices to both players are looked through, so exactly one Cleared means that only one
        // of the two was credited.
        Assert.Single(AllTold<DungeonNoticePacket>(), told => told.Notice == DungeonNotice.Cleared);
    }

    /// <summary>Those who have gone down to a lower floor still count, and no other way leads to them than the door.</summary>
    [Fact]
    public void APartyLargerThanADungeonLeavesSomebodyOutside()
    {
        _world.Content.Dungeons.TryGetById(1, out var dungeon);
        _world.Content.Maps.TryGet(dungeon!.Maps[^1], out var lowest);
        var party = new Party(1);
        var notices = new List<DungeonNotice>();
        // The bound is inclusive, so one more knocks than fits: with room for five, six come and
        // the sixth must stay outside.
        for (var i = 0; i <= dungeon.MaxPlayers; i++)
        {
            var player = Enter(NewCharacter());
            // The party is put together by hand, so both directions have to be set: the player's
            // reference to it and its list of members.
            player.Party = party;
            party.Members.Add(player, PartyRank.Leader);
            _world.Sheet.Reach(player, dungeon.NeedLevel);
            Knock(player, dungeon);
            // An owner on the zone tells that the door let him in. He then goes to the lowest
            // floor, so the door has to count players on the other floors as well as on the first.
            if (player.Zone.Owner != null) _world.Travel(player, lowest!, 6, 24);
            else notices.Add(Told<DungeonNoticePacket>().Notice);
        }

        Assert.Equal([DungeonNotice.Full], notices);
    }

    /// <summary>A cleared floor stays so while its party fights below; and when the boss is dead, nobody waits above for another one.</summary>
    [Fact]
    public void TheFloorsOfADungeonLastAndEndTogether()
    {
        _world.Content.Dungeons.TryGetById(1, out var dungeon);
        // Turns the keys into maps in the order of the floors, so that index 0 is the upper one
        // and index 1 the one below.
        var floors = dungeon!.Maps.Select(key => _world.Content.Maps.TryGet(key, out var map) ? map! : null!).ToList();
        var player = Enter(NewCharacter());
        _world.Sheet.Reach(player, 80);
        GoTo(floors[0]);
        Clear();
        GoTo(floors[1]);
        // Ten ticks with nobody on the upper floor, more than the six that suffice below for a
        // finished run to send its player out.
        for (var i = 0; i < 10; i++) Tick();
        GoTo(floors[0]);
        Assert.Empty(player.Zone.Others);

        GoTo(floors[1]);
        Clear();
        GoTo(floors[0]);
        // The boss died on the floor below, but the player waits above. He must still be sent to
        // the return map, since the end holds for the whole run.
        for (var i = 0; i < 6; i++) Tick();
        Assert.Equal(dungeon.ReturnMap, player.Zone.Map.Key);

        void GoTo(MapDefinition floor) => _world.Travel(player, floor, 6, 24);

        void Clear()
        {
            // Copied first, because burying may take monsters out of the collection that is being
            // walked through.
            foreach (var monster in player.Zone.Others.OfType<Monster>().ToArray())
            {
                _world.Fight.Hurt(monster, monster.Hp, player);
                _world.Bury(monster, player);
            }
        }
    }

    /// <summary>At the dungeon's door, whose keeper may let him in.</summary>
    void Knock(Player player, DungeonDefinition dungeon)
    {
        // The first Npc of the dungeon serves as its keeper. The player is moved to his place
        // before the intent goes out, which also takes him off whatever floor he was on.
        _world.Content.Npcs.TryGet(dungeon.Npcs[0], out var keeper);
        _world.Content.Maps.TryGet(keeper!.MapKey, out var outside);
        _world.Travel(player, outside!, (float)keeper.X, (float)keeper.Y);
        Send(player, new DungeonIntentPacket { DungeonId = dungeon.Id });
    }
}
