/*
 * Follows guild wars from registration to reward, including guilds that miss their war, are
 * dissolved or have nobody to fight but guards. Two tests play as a client against a TestRealm;
 * the others steer the world directly, where Start opens the matches, Tick moves them on, and Hurt
 * and Bury decide them. A player's Zone.Owner tells whether he is inside, and the guild itself
 * keeps the fund, the boxes and the history.
 */
using Zor.Shared;

namespace Zor.Realm.Tests;

public sealed class GuildWarTests : WorldTests
{
    [Fact]
    public async Task ALoneGuildFightsTheGuards()
    {
        await using var realm = new TestRealm();
        using var player = await realm.Enter("Bang Chủ Trẻ");
        player.Say("/level 20");
        player.Say("/war 1");
        Assert.Equal("ChienTruongCoThanh", (await player.Next<ZoneChangedPacket>()).MapKey);
        await player.Next<GuildWarStatePacket>(state => state.Phase == GuildWarPhase.Fighting && !state.CanEnter);
        // The waits follow the course of the match: first the preparation with the one member
        // alive, then the fight, in which a single guard stands against him.
        await player.Next<GuildWarScorePacket>(score => score.Preparing && score.MyAlive == 1);
        await player.Next<GuildWarScorePacket>(score => !score.Preparing && score.EnemyAlive == 1);
        player.Send(new GuildIntentPacket { Action = GuildAction.Leave });
        // While the war lasts, nobody may leave his guild.
        Assert.Equal(GuildRejection.InGuildWar, (await player.Next<GuildRejectedPacket>()).Reason);

        // He is the only one on his side, so his death ends the war as lost.
        player.Say("/kill");
        var end = await player.Next<GuildWarScorePacket>(score => score.Ended);
        Assert.Equal(GuildWarResult.Lost, end.Result);
        // The way home comes only some time after the end, so this wait is given 12 seconds of its
        // own.
        Assert.NotEqual("ChienTruongCoThanh", (await player.Next<ZoneChangedPacket>(patience: TimeSpan.FromSeconds(12))).MapKey);
        // The losing side gets a box, too: one, where a won war brings three.
        var after = await player.Next<GuildWarStatePacket>(state => state.Phase == GuildWarPhase.Closed && state.Boxes == 1);
        Assert.Equal(GuildWarResult.Lost, Assert.Single(after.History).Result);
        Assert.Equal("", realm.Log);
    }

    /// <summary>A guild that was dissolved while it waited for the next round leaves its opponent the guards.</summary>
    [Fact]
    public void OnlyGuildsThatStillExistMeetAgain()
    {
        Tick();
        var leaders = new List<Player>();
        for (var i = 0; i < 3; i++)
        {
            leaders.Add(Enter(NewCharacter()));
            _world.GuildHall.Found(leaders[i], $"Bang {i}");
        }

        _world.War.Start([leaders[0].Guild!, leaders[1].Guild!], 0);
        // The third guild has no opponent and gets guards, so two matches run side by side.
        _world.War.Start([leaders[2].Guild!], 0);
        Tick();
        // The only member of the second guild falls, which leaves the first as a winner waiting
        // for its next opponent.
        _world.Fight.Hurt(leaders[1], int.MaxValue, leaders[0]);
        Tick();
        Tick();
        // Dissolved after its victory but before the third guild has won, so the guild is gone
        // when the next round would pair the two.
        Send(leaders[0], new GuildIntentPacket { Action = GuildAction.Disband, Target = "" });
        foreach (var guard in leaders[2].Zone.Others.ToArray())
        {
            _world.Fight.Hurt(guard, int.MaxValue, leaders[2]);
            _world.Bury(guard, leaders[2]);
        }

        Tick();
        Tick();
        // Exactly one result: the victory over the guards. The dissolved guild must leave neither
        // a second entry nor a match that is still going on.
        Assert.Equal([GuildWarResult.Won], leaders[2].Guild!.Wars.Select(war => war.Result));
        Assert.False(_world.War.IsFighting(leaders[2].Guild!));
    }

    /// <summary>The door is open, so it isn't the door that a refusal speaks of; and a second click says nothing.</summary>
    [Fact]
    public void WhoeverCannotComeLearnsWhy()
    {
        Tick();
        var player = Enter(NewCharacter());
        _world.GuildHall.Found(player, "Bang Trẻ");
        // A dead player can't enter, and that is what the refusal must name: Busy, although the
        // war is open for his guild.
        _world.Fight.Hurt(player, int.MaxValue, player);
        _world.War.Start([player.Guild!], 60);
        Send(player, new GuildIntentPacket { Action = GuildAction.WarEnter, Target = "" });
        Assert.Equal(TravelRejection.Busy, Told<TravelRejectedPacket>().Reason);

        _world.Revive.Raise(player, 1);
        // Each action is sent twice. The second has nothing left to do and must pass without a
        // rejection.
        foreach (var action in new[] { GuildAction.WarEnter, GuildAction.WarEnter, GuildAction.WarLeave, GuildAction.WarLeave })
            Send(player, new GuildIntentPacket { Action = action, Target = "" });
        Assert.Empty(AllTold<GuildRejectedPacket>());
        // Without an owner the zone is an ordinary one again, so he has really left the war.
        Assert.Null(player.Zone.Owner);

        // Whoever joins the guild now may come, too.
        var friend = Enter(NewCharacter());
        // A guildless player is told that he can't enter, and joining the guild must send him a
        // new state that says he can.
        Assert.False(Told<GuildWarStatePacket>().CanEnter);
        Send(player, new GuildIntentPacket { Action = GuildAction.Invite, Target = friend.Name });
        Send(friend, new GuildIntentPacket { Action = GuildAction.Accept, Target = player.Name });
        Assert.True(Told<GuildWarStatePacket>().CanEnter);
        // A client forgets a war with the guild that it belonged to.
        Assert.Equal([ServerOpcode.GuildState, ServerOpcode.GuildWarState], InOrder(ServerOpcode.GuildWarState, ServerOpcode.GuildState));
    }

    [Fact]
    public async Task OnlyTestAccountsCommandTheRealm()
    {
        await using var realm = new TestRealm();
        using var player = await TestPlayer.Enter(await realm.Ticket(await realm.NewCharacter("Khách Thường", account: "khach")));
        player.Say("/gold 999");
        // From an ordinary account the command isn't carried out but goes out as plain chat, slash
        // and all.
        Assert.Equal("/gold 999", (await player.Next<ChatBroadcastPacket>()).Text);
    }

    [Fact]
    public void AWonGuildWarPaysTheGuildAndIsNoted()
    {
        var player = Enter(NewCharacter());
        _world.Sheet.Reach(player, 70); // The level of a leader that is as strong as ten.
        _world.GuildHall.Found(player, "Bang Thắng Trận");
        _world.War.Start([player.Guild!], preparationSeconds: 1);
        Tick();
        // Copied, because burying takes guards out of the zone during the loop. The cast in the
        // body also requires that everybody else there is a monster.
        foreach (var guard in player.Zone.Others.ToArray())
        {
            Assert.False(((Monster)guard).Kind.IsLeader);
            guard.Hp = 0;
            _world.Bury(guard, player);
        }

        Tick();
        Assert.Equal((20_000, 3), (player.Guild!.Fund, player.Guild.WarBoxes));
        // The log has two rows, one with the gold paid into the fund and one for the victory with
        // an amount of 1.
        Assert.Equal([("thưởng", 20_000), ("thắng Hộ Vệ Cổ Thành", 1)], player.Guild.Log.Select(row => (row.Detail, row.Amount)));
        Assert.Equal(20_000, Told<GuildStatePacket>().Fund);
    }

    [Fact]
    public void WhoFallsInAGuildWarCanStillGoHomeAfterAskingToGetUpThere()
    {
        var player = Enter(NewCharacter());
        _world.GuildHall.Found(player, "Bang Ngã Ngựa");
        _world.War.Start([player.Guild!], preparationSeconds: 60);
        // He falls without a killer and without Bury, while the preparation of 60 seconds is still
        // running.
        player.Hp = 0;
        Send(player, new ReviveIntentPacket { Choice = ReviveChoice.InPlace });
        // Getting up in place is put off, not refused: he stays dead and has to wait. The request
        // for the town after it must still go through and take him out of the match.
        Assert.Equal((ReviveOutcome.Waiting, false), (Told<ReviveResultPacket>().Outcome, player.Alive));
        Send(player, new ReviveIntentPacket { Choice = ReviveChoice.Town });
        Assert.True(player.Alive && player.Zone.Owner is not GuildWarMatch);
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 10_000)]
    public void AGuildThatMissesItsWarGetsTheFeeBack(bool comes, int fund)
    {
        var player = Enter(NewCharacter());
        _world.GuildHall.Found(player, "Bang Ngủ Quên");
        var guild = player.Guild!;
        // Exactly the fee, so registering brings the fund to zero and a refund to 10,000.
        guild.Fund = 10_000;
        Send(player, new GuildIntentPacket { Action = GuildAction.WarRegister });
        Assert.Equal(0, guild.Fund);
        // Nobody of the guild is online when the registered wars start, so no match opens and the
        // fee returns.
        if (!comes) _world.Remove(player);
        _world.War.StartRegistered();
        Assert.Equal((fund, comes), (guild.Fund, _world.War.IsFighting(guild)));
        // The first row names the player when the war takes place. After a refund it has no actor,
        // as no member caused it.
        Assert.Equal(comes ? player.Name : "", guild.Log[0].Actor);
    }
}
