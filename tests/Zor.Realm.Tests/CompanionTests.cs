/*
 * Checks what a helper does for a player who is alone: she invites him to party and guild, leaves
 * him the next monster, can be revived, and keeps order in her guild. The tests act through _world
 * or by sending a player's packets, let ticks pass, then read the answers with Told or look at the
 * state itself. Invitations come up during a tick, so the level is set before it and the
 * acceptance is sent after it. The last test is about a rival from another faction.
 */
using Zor.Shared;

namespace Zor.Realm.Tests;

public sealed class CompanionTests : WorldTests
{
    /// <summary>Party, guild and friend of somebody who is alone in the realm.</summary>
    [Fact]
    public void ALonePlayerFindsCompany()
    {
        var player = Enter(NewCharacter());
        _world.Sheet.Reach(player, 15);
        Tick();
        // Her name isn't known beforehand, so it is taken from the invitation. Whoever sends the
        // guild invitation, leads the guild and answers the chat must bear the same one.
        var helper = Told<PartyInvitePacket>().FromName;
        Send(player, new PartyIntentPacket { Action = PartyAction.Accept });
        Tick();
        Assert.Equal(PartyRank.Leader, player.Party?.Members[player]);
        Assert.Equal(player.Level, _world.PlayerNamed(helper)!.Level);

        Assert.Equal(helper, Told<GuildInvitePacket>().FromName);
        Send(player, new GuildIntentPacket { Action = GuildAction.Accept });
        Send(player, new FriendIntentPacket { Action = FriendAction.Invite, Target = helper });
        Tick();
        Assert.Equal((helper, true), (player.Guild?.President.Name, player.Guild?.WarRegistered));
        Assert.Equal([helper], player.Data.Friends);

        Send(player, new ChatMessagePacket { Channel = ChatChannel.Private, Target = helper, Text = "?" });
        Tick();
        Assert.Equal(helper, Told<ChatBroadcastPacket>().Sender);

        // Wars are fought without her.
        _world.War.Start([player.Guild!], 0);
        Tick();
        Assert.True(player.Zone.Owner is GuildWarMatch && _world.PlayerNamed(helper)!.Zone != player.Zone);
    }

    /// <summary>
    /// An automatic fight leaves to companions what they stand nearer to, and would go on to another pack. So the next monster must
    /// be nearer to him, also when he and his prey fight from afar.
    /// </summary>
    [Theory]
    [InlineData("Martial", 1)]
    [InlineData("FanMage", 3.5f)]
    public void AHelperLeavesTheNextMonsterToHerFriend(string baseClass, float preyAt)
    {
        var player = Enter(NewCharacter(baseClass: baseClass));
        _world.Sheet.Reach(player, 15);
        Tick();
        Send(player, new PartyIntentPacket { Action = PartyAction.Accept });
        var helper = player.Party!.Members.Keys.Single(member => member.IsHelper);
        Monster prey = NewMonster(player), next = NewMonster(player), last = NewMonster(player);
        // On the x axis, with him at 0, she starts at -2 and next stands at -3: one step from her
        // and three from him. The first assertion holds only if she moves away from it during the
        // forty rounds.
        player.Zone.Place(helper, player.X - 2, player.Y);
        for (var i = 0; i < 40; i++)
        {
            player.Zone.Place(prey, player.X + preyAt, player.Y);
            // Full health again in each round keeps the prey alive, so that the places are
            // compared while the same fight still lasts.
            prey.Hp = prey.MaxHp;
            if (i % 20 == 0) Send(player, new AttackIntentPacket { TargetEntityId = prey.Id });
            Pass();
        }

        Assert.True(helper.DistanceTo(next) > player.DistanceTo(next));
        Assert.True(helper.DistanceTo(prey) > 1, "She stands on it.");
        Assert.Same(prey, helper.Prey);

        // He may fell the next one with his first blow.
        _world.Fight.Hurt(prey, prey.Hp, player);
        for (var i = 0; i < 20; i++) Pass();
        // Last stands at 5 on the other side, so she must have changed her place once more to be
        // farther from it than he is.
        Assert.True(helper.DistanceTo(last) > player.DistanceTo(last));

        void Pass()
        {
            player.Zone.Place(next, player.X - 3, player.Y);
            player.Zone.Place(last, player.X + 5, player.Y);
            // Steps are measured by the real clock.
            helper.StepBudget = 1;
            _world.Tick(_now += GameServer.TickSeconds);
        }
    }

    /// <summary>Whoever plays alone has nobody else to call back, and that takes a while.</summary>
    [Fact]
    public void AHelperLiesLongEnoughToBeRevived()
    {
        const int Revival = 1406;
        var priest = Enter(NewCharacter(baseClass: "Priest"));
        (priest.Data.Role, priest.Data.Skills[Revival]) = ("YTien", 1);
        _world.Sheet.Reach(priest, 30);
        Tick();
        Send(priest, new PartyIntentPacket { Action = PartyAction.Accept });
        var helper = priest.Party!.Members.Keys.Single(member => member.IsHelper);
        Pass(1);

        Fall();
        Pass(2);
        Send(priest, new UseSkillIntentPacket { SkillId = Revival, TargetEntityId = helper.Id });
        Pass(3.5);
        // The spell may give back half her health at most, which tells it from her rising by
        // herself with full health, as below.
        Assert.InRange(helper.Hp, 1, helper.MaxHp / 2);

        Fall();
        Pass(11);
        Assert.Equal(helper.MaxHp, helper.Hp);

        void Fall() => _world.Fight.Hurt(helper, helper.Hp, NewMonster(priest));

        void Pass(double seconds)
        {
            // Goes in steps of half a second, so 11 seconds take about 22 ticks, and a rest
            // shorter than a step is rounded up.
            for (var end = _now + seconds; _now < end;) _world.Tick(_now += 0.5);
        }
    }

    /// <summary>Also whom she has promoted in earlier days.</summary>
    [Fact]
    public void NobodyCanThrowOthersOutOfAHelpersGuild()
    {
        var player = Enter(NewCharacter());
        Send(player, new GuildIntentPacket { Action = GuildAction.Apply, Target = _world.Guilds.All[0].Name });
        Tick();
        var member = player.Guild!.Member(player.Name)!;
        (member.ContributedTotal, member.Rank) = (1000, GuildRank.Officer);
        // The rank was written straight into the record, so no packet tells of it. The ticks alone
        // must find the officer and put him back to plain member.
        for (var i = 0; i < 2; i++) Tick();
        Assert.Equal(GuildRank.Member, member.Rank);
    }

    [Fact]
    public void AHelperSharesWhatAWarHasBroughtAmongHerGuild()
    {
        var friends = new[] { Enter(NewCharacter()), Enter(NewCharacter()) };
        foreach (var friend in friends)
        {
            Send(friend, new GuildIntentPacket { Action = GuildAction.Apply, Target = _world.Guilds.All[0].Name });
            for (var i = 0; i < 2; i++) Tick();
        }

        friends[0].Guild!.WarBoxes = 3;
        for (var i = 0; i < 4; i++) Tick();
        // Three boxes among two leave one over: both friends get a letter for one, and the first
        // gets another for the odd one.
        Assert.Equal([2, 1], friends.Select(friend => friend.Data.Mails.Count));
    }

    [Fact]
    public void WhoStrikesARivalHasAnEnemy()
    {
        var player = Enter(NewCharacter());
        _world.Sheet.Reach(player, 20);
        var rival = _world.Players.First(other => other.Zone.Map.Contested && other.Data.Faction != player.Data.Faction);
        _world.Travel(player, rival.Zone, rival.X + 1, rival.Y);
        Tick();
        // Nobody has hurt him yet, though the rival stands one step away, so the fight that
        // follows starts with his own attack.
        Assert.Equal(player.MaxHp, player.Hp);

        Send(player, new AttackIntentPacket { TargetEntityId = rival.Id });
        for (var i = 0; player.Alive && i < 200; i++) Tick();
        Assert.Equal([rival.Name], player.Data.Enemies.Select(enemy => enemy.Name));
        Assert.True(HasRead(ServerOpcode.EnemyList, rival.Name));
        Tick();
        Assert.Equal(rival.MaxHp, rival.Hp);
    }
}
