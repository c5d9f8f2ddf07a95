/*
 * Checks the ways a player can change place (zone switch, teleport stone, a friend's side,
 * dungeon, gate, plain step) by where he ends up or by the refusal he is told. A test enters fresh
 * characters, brings them into some state with direct calls on `_world`, then sends the packet in
 * question and looks at `player.Zone`, his position or a told packet. The private helpers at the
 * end prepare this: GoTo and EnterDungeon move people, BeStruckByAnEnemy starts a fight, and
 * Refusal turns the outcome of a request into one value. Order matters throughout, because several
 * helpers move the player and so make a remembered zone out of date.
 */
using Zor.Shared;

namespace Zor.Realm.Tests;

public sealed class RoadTests : WorldTests
{
    /// <summary>
    /// One key serves for handing the stone out and for counting it afterwards; the travel packet
    /// doesn't name it.
    /// </summary>
    const string Stone = "DaDichChuyen";

    /// <summary>A stone, another zone and a friend's side are no way out of what holds one fast.</summary>
    [Theory]
    [InlineData("", TravelRejection.None, TravelRejection.None)]
    [InlineData("fights a monster", TravelRejection.None, TravelRejection.None)]
    [InlineData("fights a player", TravelRejection.Busy, TravelRejection.Busy)]
    [InlineData("is stunned", TravelRejection.Busy, TravelRejection.Busy)]
    [InlineData("is dead", TravelRejection.Busy, TravelRejection.Busy)]
    [InlineData("escorts", TravelRejection.None, TravelRejection.Busy)]
    [InlineData("is a beginner", TravelRejection.None, TravelRejection.LevelTooLow)]
    public void NothingButFeetLeadsOutOfTrouble(string trouble, TravelRejection zone, TravelRejection stone)
    {
        var (player, friend) = (Enter(NewCharacter()), Enter(NewCharacter()));
        // The two levels lie on both sides of what VanDinh asks for. At 62 the row without trouble
        // gets there, at 61 the beginner is told LevelTooLow by both ways of travelling, while a
        // switch of zone stays open to him.
        _world.Sheet.Reach(player, trouble == "is a beginner" ? 61 : 62);
        player.TryReceive(_world.Content.Make(Stone, 1));
        player.VipLevel = VipPerks.PartyTeleportLevel;
        // With 100 free teleports already entered for today, the journey has to be paid with the
        // stone, which the count at the end relies on.
        player.Data.Today.Add(VipFeature.FreeTeleports, 100);
        Send(friend, new PartyIntentPacket { Action = PartyAction.Invite, Target = player.Name });
        Send(player, new PartyIntentPacket { Action = PartyAction.Accept });
        GoTo(friend, "VanDinh");
        switch (trouble)
        {
            case "fights a monster":
                GoTo(player, "ThaoNguyenGio");
                // A single point of damage is enough to count as a fight. The map must have a
                // monster in this zone, or First throws.
                _world.Fight.Hurt(player, 1, player.Zone.Others.OfType<Monster>().First());
                break;
            case "fights a player":
                BeStruckByAnEnemy(player);
                break;
            case "is stunned":
                // The player is the source of his own stun, so no other player has struck him and
                // Busy can come only from the effect.
                _world.Effects.Apply(player, _world.Content.Effects.All.First(effect => effect.IsSpecial("Stun")).Id, player);
                break;
            case "is dead":
                player.Hp = 0;
                break;
            case "escorts":
                _world.Escorts.Begin(player, _world.Content.Quests.All.First(quest => quest.Kind == QuestKind.Escort));
                break;
        }

        // Taken only after the trouble has begun, since some of the troubles move him to another
        // map first.
        var home = player.Zone;
        // The index must differ from that of the zone he stands in, because Refusal takes an
        // unchanged zone for a refusal.
        Send(player, new ChangeZoneIntentPacket { ZoneIndex = 2 });
        Assert.Equal(zone, Refusal(player, ref home));
        if (trouble != "is dead")
        {
            Send(player, new PartyIntentPacket { Action = PartyAction.TeleportTo, Target = friend.Name });
            Assert.Equal(stone, Refusal(player, ref home));
        }

        // If the friend's side has brought him to VanDinh, he must leave it before the stone is
        // tried, or he would travel to where he already is and an unchanged zone would read as a
        // refusal. GoTo changes zones without Refusal noticing, so `home` is taken anew.
        if (player.Zone.Map.Key == "VanDinh") GoTo(player, "LongThanh");
        home = player.Zone;
        var realm = _world.Content.WorldMap.RealmOf("VanDinh");
        // The packet names a place by its realm and its index among that realm's nodes, not by map
        // key. FindIndex gives -1 for a missing key instead of throwing.
        var place = _world.Content.WorldMap.Realms[realm].Nodes.ToList().FindIndex(node => node.MapKey == "VanDinh");
        Send(player, new WorldTravelIntentPacket { Realm = (byte)realm, Node = (ushort)place, NpcKey = "GiuChuongVan" });
        Assert.Equal(stone, Refusal(player, ref home));
        // A refused journey must leave the stone in the bag, and a granted one spends it and ends
        // beside the NPC that the packet named.
        Assert.Equal(stone == TravelRejection.None ? 0 : 1, player.CountOf(Stone));
        Assert.Equal(stone == TravelRejection.None, _world.IsNear(player, "GiuChuongVan"));
    }

    [Fact]
    public void NotEvenAFriendsSideLeadsStraightIntoTheOtherPeoplesLand()
    {
        var (player, friend) = (Enter(NewCharacter()), Enter(NewCharacter()));
        // This level and the VIP level below let the same request through to VanDinh in the test
        // above, so what is refused here is the map itself.
        _world.Sheet.Reach(player, 62);
        player.VipLevel = VipPerks.PartyTeleportLevel;
        Send(friend, new PartyIntentPacket { Action = PartyAction.Invite, Target = player.Name });
        Send(player, new PartyIntentPacket { Action = PartyAction.Accept });
        GoTo(friend, "RungTroTan");
        var home = player.Zone;
        Send(player, new PartyIntentPacket { Action = PartyAction.TeleportTo, Target = friend.Name });
        Assert.Equal(TravelRejection.NoSuchPlace, Refusal(player, ref home));
    }

    /// <summary>
    /// A player who leaves during a fight stays in the world, marked as away, and a later Tick
    /// takes him out. Leaving is therefore no way to escape an enemy or to shorten a cooldown.
    /// </summary>
    [Fact]
    public void LeavingTheGameEndsNoFightAndRestsNoSkill()
    {
        var player = Enter(NewCharacter());
        Tick();
        var skill = _world.Content.Skills.All.First(skill => skill.Active);
        BeStruckByAnEnemy(player);
        Send(player, ClientOpcode.Leave);
        Assert.Equal(player, _world.PlayerOf(player.Data.Id));
        Assert.True(player.IsAway);

        // The cooldown is set to 90 while he is away. After he has been taken out and has entered
        // again, 70 to 79 must be left: world time has gone on by 11 to 20, but the skill is
        // neither ready nor started anew.
        player.CoolDown(skill, _world.Now + 90);
        Tick();
        Assert.Null(_world.PlayerOf(player.Data.Id));
        Assert.InRange(Enter(player.Data).ReadyAt(skill) - _world.Now, 70, 79);
    }

    /// <summary>
    /// Who is out of the dungeon is at its exit, or at home as long as the land there is too dangerous. The fallen never wake up where
    /// peoples fight.
    /// </summary>
    [Theory]
    [InlineData("DiaCungTang2", 18, "Long", "LongThanh", "LongThanh")]
    [InlineData("DiaCungTang2", 19, "Ma", "MaThanh", "MaThanh")]
    [InlineData("DiaCungTang2", 20, "Ma", "HapCocPhongLoi", "MaThanh")]
    [InlineData("ThapChimTang2", 60, "Long", "SaMacVongAm", "SaMacVongAm")]
    public void EveryWayOutOfADungeonLeadsToASafePlace(string floor, int level, string faction, string outside, string home)
    {
        var player = Enter(NewCharacter(faction));
        // For Ma the border lies between the rows: at 19 the way out leads to MaThanh, at 20 it
        // leads to HapCocPhongLoi, while reviving brings him to MaThanh at both levels.
        _world.Sheet.Reach(player, level);
        GoTo(player, floor);
        player.Hp = 0;
        Send(player, new ReviveIntentPacket { Choice = ReviveChoice.Town });
        Assert.Equal(home, player.Zone.Map.Key);

        GoTo(player, floor);
        Send(player, ClientOpcode.Leave);
        // Entering again with data that was last on the floor is what puts him outside. The steps
        // below must use the player that Enter returns.
        player = Enter(player.Data);
        Assert.Equal(outside, player.Zone.Map.Key);

        GoTo(player, floor);
        var boss = player.Zone.Others.OfType<Monster>().First(monster => monster.Kind.IsBoss);
        // Hurt takes all the life the boss has, and Bury is called by hand to settle the death at
        // once, so Cleared is told before any Tick.
        _world.Fight.Hurt(boss, boss.Hp, player);
        _world.Bury(boss, player);
        Assert.Equal(DungeonNotice.Cleared, Told<DungeonNoticePacket>().Notice);
        // The first Tick brings the warning, and within five more he has to be outside without
        // having asked for it.
        Tick();
        Assert.Equal(DungeonNotice.LeavingSoon, Told<DungeonNoticePacket>().Notice);
        for (var i = 0; i < 5; i++) Tick();
        Assert.Equal(outside, player.Zone.Map.Key);
    }

    /// <summary>
    /// The rows swap who invites whom, since the floor must be found from either end of the party.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AFriendFindsTheOneWhoCalledFromTheDungeon(bool invites)
    {
        var (player, friend) = (Enter(NewCharacter()), Enter(NewCharacter()));
        EnterDungeon(player, hard: true);
        if (invites) Invite(player, friend);
        else Invite(friend, player);
        EnterDungeon(friend, hard: true);
        Assert.Equal(player.Zone, friend.Zone);

        // Only somebody inside holds the party to its choice.
        GoTo(friend, "LongThanh");
        EnterDungeon(friend, hard: false);
        Assert.Equal(DungeonNotice.OtherMode, Told<DungeonNoticePacket>().Notice);
        // Once the player is out as well, nobody holds the party to the hard mode, and the same
        // request that was just refused leads to an ordinary floor, where HardOf is null.
        GoTo(player, "LongThanh");
        EnterDungeon(friend, hard: false);
        Assert.Equal(("DiaCungTang1", null), (friend.Zone.Map.Key, friend.Zone.HardOf));
    }

    /// <summary>They went in before they were friends.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoseFriendsPlayBothModesMayJoinEither(bool hard)
    {
        Player[] friends = [Enter(NewCharacter()), Enter(NewCharacter())];
        var player = Enter(NewCharacter());
        // One goes in with the mode of the row and the other with its opposite, so friends[0] is
        // the one whose mode the player will choose, whichever row runs.
        EnterDungeon(friends[0], hard);
        EnterDungeon(friends[1], !hard);
        foreach (var friend in friends) Invite(player, friend);
        EnterDungeon(player, hard);
        Assert.Equal(friends[0].Zone, player.Zone);
    }

    /// <summary>The party has ended meanwhile. Its last member waits on the floors that it has cleared.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoeverComesBackFindsHisFriendInTheDungeon(bool invites)
    {
        var (player, friend) = (Enter(NewCharacter()), Enter(NewCharacter()));
        Invite(player, friend);
        EnterDungeon(player);
        EnterDungeon(friend);
        _world.Remove(friend);
        friend = Enter(friend.Data);
        // In the second row he goes in without any party and must still reach the same zone, so
        // membership can't be the only thing that leads him back.
        if (invites) Invite(friend, player);
        EnterDungeon(friend);
        Assert.Equal(player.Zone, friend.Zone);
    }

    [Fact]
    public void WhoIsSentAwayStaysOnTheFloorUntilHeGoesOut()
    {
        var (player, friend) = (Enter(NewCharacter()), Enter(NewCharacter()));
        Invite(player, friend);
        EnterDungeon(player);
        EnterDungeon(friend);
        var floor = player.Zone;
        GoTo(player, "LongThanh");
        // The kick comes from outside while the friend is still on the floor. He isn't moved by
        // it, and the player finds the same floor on his return.
        Send(player, new PartyIntentPacket { Action = PartyAction.Kick, Target = friend.Name });
        EnterDungeon(player);
        Assert.Equal((floor, floor), (player.Zone, friend.Zone));

        // He goes out by way of the second floor. After that the old floors are closed to him, and
        // entering gives him a zone of his own until he is invited again.
        GoTo(friend, "DiaCungTang2");
        GoTo(friend, "LongThanh");
        EnterDungeon(friend);
        Assert.NotEqual(floor, friend.Zone);
        GoTo(friend, "LongThanh");
        Invite(player, friend);
        EnterDungeon(friend);
        Assert.Equal(floor, friend.Zone);

        // Whoever has come back to his friends comes back to these floors, too, when he has lost them again.
        Send(player, new PartyIntentPacket { Action = PartyAction.Kick, Target = friend.Name });
        Invite(player, friend);
        _world.Remove(friend);
        friend = Enter(friend.Data);
        EnterDungeon(friend);
        Assert.Equal(floor, friend.Zone);
    }

    /// <summary>His former friend, whose party has ended, plays the other mode meanwhile.</summary>
    [Fact]
    public void WhoeverComesBackFindsHisFloorsWhateverAFormerFriendDoes()
    {
        var (player, friend) = (Enter(NewCharacter()), Enter(NewCharacter()));
        Invite(player, friend);
        EnterDungeon(player);
        EnterDungeon(friend);
        var floor = player.Zone;
        _world.Remove(friend);
        friend = Enter(friend.Data);
        // A party member would be told OtherMode here, as the player is still on an ordinary
        // floor. Getting into a hard one shows that the two are no longer bound to each other.
        EnterDungeon(friend, hard: true);
        Assert.NotNull(friend.Zone.HardOf);
        GoTo(player, "LongThanh");
        EnterDungeon(player);
        Assert.Equal(floor, player.Zone);
    }

    /// <summary>Many who arrive at one place spread round it.</summary>
    [Fact]
    public void NobodyArrivesInAnothersBody()
    {
        var players = Enumerable.Range(0, 30).Select(_ => Enter(NewCharacter())).ToList();
        var valley = MapOf("HapCocPhongLoi");
        foreach (var player in players) _world.Travel(player, valley, 48, 36);
        foreach (var player in players)
        {
            Assert.InRange(player.DistanceTo(48, 36), 0, 9);
            // The upper bound follows from the check above: two places at most 9 from one point
            // are at most 18 apart. The lower one carries the test, as no two of the thirty may
            // stand closer than 1.5.
            Assert.All(players.Where(other => other != player), other => Assert.InRange(player.DistanceTo(other), 1.5f, 18));
        }
    }

    /// <summary>Until its doors are locked one comes and goes; a beginner gets home, not into the valley outside.</summary>
    [Theory]
    [InlineData(100, "LongThanh")]
    [InlineData(0, "ChienTruongCoThanh")]
    public void NobodyWalksOutOfALockedGuildWar(int preparationSeconds, string end)
    {
        var player = Enter(NewCharacter());
        Tick();
        _world.GuildHall.Found(player, "Bang Giữ Cửa");
        _world.War.Start([player.Guild!], preparationSeconds);
        Tick();
        var gate = player.Zone.Map.Gates[0];
        // Place only sets him on the gate; the tiny step after it makes the world look at the
        // gate. With 100 seconds of preparation left he comes out in LongThanh, with 0 he stays in
        // the war.
        player.Zone.Place(player, (float)gate.X, (float)gate.Y);
        Send(player, new MoveInputPacket { X = player.X, Y = player.Y + 0.1f });
        Assert.Equal(end, player.Zone.Map.Key);
    }

    [Fact]
    public void NobodySlipsBetweenTwoWallsThatTouch()
    {
        var player = Enter(NewCharacter());
        var blocked = new bool[8 * 8];
        // Rows are stored from the top, so cell (x, y) has the index (7 - y) * 8 + x. Blocked are
        // (4, 3) and (3, 4), which touch only in the point (4, 4). The step from 3.9 to 4.1 goes
        // between open cells but through that point. The step to 3.8 shows that a refused player
        // isn't stuck.
        blocked[(7 - 3) * 8 + 4] = blocked[(7 - 4) * 8 + 3] = true;
        player.Zone.Map.AttachGrid(new MapGrid(8, 8, blocked));
        player.Zone.Place(player, 3.9f, 3.9f);
        Send(player, new MoveInputPacket { X = 4.1f, Y = 4.1f });
        Assert.Equal((3.9f, 3.9f), (player.X, player.Y));
        Send(player, new MoveInputPacket { X = 3.8f, Y = 3.8f });
        Assert.Equal((3.8f, 3.8f), (player.X, player.Y));
    }

    /// <summary>After a lost message one step may hold two: along a wall and round its corner, but never through it.</summary>
    [Theory]
    [InlineData(3.6f, 3.3f, true)]
    [InlineData(4.2f, 4.6f, false)]
    public void ALongStepLeadsRoundACorner(float x, float y, bool possible)
    {
        var player = Enter(NewCharacter());
        var blocked = new bool[8 * 8];
        // Blocks cell (3, 4), right beside the start in cell (2, 4). The straight line to (3.6,
        // 3.3) cuts its corner, but going down first and then right avoids it. To (4.2, 4.6), on
        // the far side, both ways round the rectangle run into the wall.
        blocked[(7 - 4) * 8 + 3] = true;
        player.Zone.Map.AttachGrid(new MapGrid(8, 8, blocked));
        player.Zone.Place(player, 2.95f, 4.1f);
        // Both rows have the same budget, so only the wall decides between them.
        player.StepBudget = 2;
        Send(player, new MoveInputPacket { X = x, Y = y });
        Assert.Equal(possible, (player.X, player.Y) == (x, y));
    }

    /// <summary>And the friend accepts.</summary>
    void Invite(Player player, Player friend)
    {
        Send(player, new PartyIntentPacket { Action = PartyAction.Invite, Target = friend.Name });
        Send(friend, new PartyIntentPacket { Action = PartyAction.Accept });
    }

    /// <summary>
    /// Raises him to level 30, sets him beside the guard in the first zone of the guard's map and
    /// sends the request as a client would. Whether he got in isn't checked here: a refusal leaves
    /// him with the guard, and the caller has to look at his zone.
    /// </summary>
    void EnterDungeon(Player player, bool hard = false)
    {
        _world.Sheet.Reach(player, 30);
        _world.Content.Npcs.TryGet("GacCungLong", out var guard);
        _world.Travel(player, _world.ZonesOf(MapOf(guard!.MapKey))[0], (float)guard.X, (float)guard.Y);
        Send(player, new DungeonIntentPacket { DungeonId = 1, Hard = hard });
    }

    /// <summary>
    /// A changed zone counts as success, and `zone` then moves on to the new one, so the next
    /// request is measured from there. Only in an unchanged zone is a rejection expected among the
    /// told packets.
    /// </summary>
    TravelRejection Refusal(Player player, ref Zone zone)
    {
        if (player.Zone == zone) return Told<TravelRejectedPacket>().Reason;
        zone = player.Zone;
        return TravelRejection.None;
    }

    /// <summary>
    /// Leaves the player in HapCocPhongLoi. The attacker is a new Ma character who isn't brought
    /// there, as calling Hurt directly needs nobody in reach.
    /// </summary>
    void BeStruckByAnEnemy(Player player)
    {
        GoTo(player, "HapCocPhongLoi");
        _world.Fight.Hurt(player, 1, Enter(NewCharacter("Ma")));
    }

    /// <summary>
    /// Calls Travel directly instead of sending a request, so a test can place people without going
    /// through the packets whose refusals it checks.
    /// </summary>
    void GoTo(Player player, string mapKey)
    {
        var map = MapOf(mapKey);
        _world.Travel(player, map, map.EntryPoint.X, map.EntryPoint.Y);
    }

    MapDefinition MapOf(string key) => _world.Content.Maps.TryGet(key, out var map) ? map : throw new KeyNotFoundException(key);
}
