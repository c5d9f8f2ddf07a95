/*
 * Plays fights from the client's side: each test starts its own realm, signs characters in,
 * prepares them with chat commands such as /level and /go, then sends intents and waits for the
 * packets that answer them. Since Next waits for a packet that fits, the order of the waits
 * matters. Forget throws away what has already arrived, so that an old packet can't be taken for
 * the answer to a later step. Where realm.Log is checked at the end, it must be empty.
 */
using Zor.Shared;
using static Zor.Realm.Tests.SampleGoods;

namespace Zor.Realm.Tests;

public class FightTests
{
    [Fact]
    public async Task AMonsterIsFoughtAndKilled()
    {
        await using var realm = new TestRealm();
        using var player = await realm.Enter("Thợ Săn Trẻ");
        player.Say("/level 30");
        var wolf = await player.Meet("ThaoNguyenGio", 84, 58, spawn => spawn.Name == "Sói Đầu Đàn");
        player.Forget();

        player.Send(new AttackIntentPacket { TargetEntityId = wolf.EntityId });
        // A miss leaves the wolf at full Hp, and the wait for its lowered Hp would then hang on a
        // blow that did nothing. So the intent is repeated until one hits.
        while ((await player.Next<AttackResultPacket>(blow => blow.TargetEntityId == wolf.EntityId)).Flags.HasFlag(AttackFlags.Missed))
        {
            // The next blow counts only after a breath.
            await Task.Delay(1500);
            player.Send(new AttackIntentPacket { TargetEntityId = wolf.EntityId });
        }

        await player.Next<StatChangedPacket>(vitals => vitals.EntityId == wolf.EntityId && vitals.Hp < vitals.MaxHp);
        // The wolf has only been wounded so far; the command brings the death, whose packets are
        // checked from here on.
        player.Say("/slay");
        await player.Next(ServerOpcode.LootPile);

        // The corpse is held only when the blow is known before the end.
        Assert.True(await player.PlaceOf<AttackResultPacket>(blow => blow.Killed && blow.TargetEntityId == wolf.EntityId)
            < await player.PlaceOf<EntityDespawnPacket>(gone => gone.EntityId == wolf.EntityId));
        // PlaceOf only compared the positions of these packets in the stream; Next now takes them
        // one by one.
        await player.Next<AttackResultPacket>(blow => blow.Killed);
        await player.Next<EntityDespawnPacket>(despawn => despawn.EntityId == wolf.EntityId && despawn.Reason == DespawnReason.Died);
        Assert.True((await player.Next<ExperienceChangedPacket>()).Gained > 0);
        Assert.Equal("", realm.Log);
    }

    [Fact]
    public async Task ALeaderStrikesEverybodyAroundIt()
    {
        await using var realm = new TestRealm();
        using var first = await realm.Enter("Người Gan Dạ");
        using var second = await realm.Enter("Người Đi Cùng");
        // He stays where he is, other than most.
        foreach (var player in new[] { first, second })
        {
            player.Say("/level 80");
            // Both stand on the same spot, so that one skill of the leader can reach both.
            player.Say("/go TuyetNguyenLang 86 63");
        }

        // The second player must have arrived as well before the first one attacks, or the skill
        // might find just one target.
        await second.Next<EntitySpawnPacket>(spawn => spawn.Name == "Tay Trống Ngàn Đông");
        var leader = await first.Next<EntitySpawnPacket>(spawn => spawn.Name == "Tay Trống Ngàn Đông");
        first.Send(new AttackIntentPacket { TargetEntityId = leader.EntityId });
        // Nobody but the first attacked, so a count of 2 shows that the skill also strikes those
        // who stand by.
        await first.NextList<SkillResultPacket>(result => result.CasterEntityId == leader.EntityId && result.TargetCount == 2);
        Assert.Equal("", realm.Log);
    }

    [Fact]
    public async Task APetFightsBesideItsOwner()
    {
        await using var realm = new TestRealm();
        using var player = await realm.Enter("Người Nuôi Thú");
        player.Say("/level 10");
        player.Say("/give ManhRuaNgoc 200");
        // The pattern wants exactly one kind of fragment with 200 pieces, which tells that the
        // gift has arrived before the fusing starts.
        await player.Next<PetStatePacket>(pets => pets.FragmentCounts is [200]);
        player.Send(new PetIntentPacket { Action = PetAction.Fuse, Arg = 3 });
        var state = await player.Next<PetStatePacket>(pets => pets.Pets.Length == 1);
        // The pet has to be carried to take part in the fight at the end.
        player.Send(new PetIntentPacket { Action = PetAction.Carry, PetId = state.Pets[0].Id });

        player.Say("/give TrungUuTu");
        // The intent below needs the slot of the egg, which is known only once the bag has
        // arrived.
        var bag = await player.Bag(bag => bag.Count(IdOf("TrungUuTu")) == 1);
        var egg = bag.Items.First(item => item.Kind == ItemKind.Goods && item.ItemId == IdOf("TrungUuTu"));
        player.Send(new UseItemIntentPacket { BagSlot = egg.Slot, GoodsId = egg.ItemId, Count = 1 });
        state = await player.Next<PetStatePacket>(pets => pets.Pets.Length == 2);
        // Single makes sure that just one of the two pets is an egg, and it has no minutes left to
        // wait.
        Assert.Equal(0, state.Pets.Single(pet => pet.IsEgg).HatchMinutes);

        var rabbit = await player.Meet("ThaoNguyenGio", 20, 24, spawn => spawn.Kind == EntityKind.Monster);
        player.Send(new AttackIntentPacket { TargetEntityId = rabbit.EntityId });
        // The player sent only his own attack, so a skill from the pet shows that it joined in by
        // itself.
        await player.Next<PetStrikePacket>(strike => strike.Kind == PetStrikeKind.Skill);
        Assert.Equal("", realm.Log);
    }

    [Fact]
    public async Task NobodyDiesOfADuel()
    {
        await using var realm = new TestRealm();
        using var winner = await realm.Enter("Kẻ Thách Đấu");
        using var loser = await realm.Enter("Kẻ Nhận Lời");
        // The winner waits until he sees the other one, so that the invitation doesn't go out
        // before both are there.
        await winner.Next<EntitySpawnPacket>(spawn => spawn.EntityId == loser.EntityId);
        winner.Send(new DuelIntentPacket { Action = DuelAction.Invite, TargetName = "Kẻ Nhận Lời" });
        await loser.Next(ServerOpcode.DuelInvite);
        loser.Send(new DuelIntentPacket { Action = DuelAction.Accept });
        await winner.Next(ServerOpcode.DuelStarted);
        winner.Send(new AttackIntentPacket { TargetEntityId = loser.EntityId });
        // The attack must have been answered before /slay is used, so that the duel is really
        // being fought.
        await winner.Next(ServerOpcode.AttackResult);
        winner.Say("/slay");
        Assert.Equal(DuelResult.Won, (await winner.Next<DuelEndedPacket>()).Result);
        var end = await loser.Next<DuelEndedPacket>();
        Assert.Equal((DuelResult.Lost, true), (end.Result, end.Refilled));
        loser.Forget();
        // Asking to be revived is the proof: NotDead is the answer only to somebody who is alive,
        // so the loser never fell.
        loser.Send(new ReviveIntentPacket { Choice = ReviveChoice.Town });
        Assert.Equal(ReviveOutcome.NotDead, (await loser.Next<ReviveResultPacket>()).Outcome);
        loser.Send(new FriendIntentPacket { Action = FriendAction.RequestEnemies });
        // Losing a duel must not put the winner on the loser's list of enemies.
        Assert.Equal(0, (await loser.NextList<EnemyListPacket>()).Count);
    }

    /// <summary>In a land that belongs to nobody the fallen wake up at its camp: the next town lies far behind.</summary>
    [Theory]
    [InlineData("ThaoNguyenGio", "ManTocThon")]
    [InlineData("TuyetNguyenLang", "TuyetNguyenLang")]
    public async Task DeathAndRevivalInTown(string land, string home)
    {
        await using var realm = new TestRealm();
        using var player = await realm.Enter("Kẻ Xấu Số");
        player.Say("/go " + land);
        player.Say("/kill");
        await player.Next<StatChangedPacket>(vitals => vitals.EntityId == player.EntityId && vitals.Hp == 0);
        // The trip with /go also changed the zone. Without forgetting it, the last check could
        // read that change instead of the one that the revival makes.
        player.Forget();
        player.Send(new ReviveIntentPacket { Choice = ReviveChoice.Town });
        Assert.Equal(ReviveOutcome.Revived, (await player.Next<ReviveResultPacket>()).Outcome);
        await player.Next<StatChangedPacket>(vitals => vitals.EntityId == player.EntityId && vitals.Hp > 0);
        // A change of zone is expected even when the home is the same map that he died on.
        Assert.Equal(home, (await player.Next<ZoneChangedPacket>()).MapKey);
    }

    /// <summary>Monsters live only while somebody is there, so they mustn't keep their anger for whoever comes back.</summary>
    [Fact]
    public async Task AMonsterForgetsWhoLeavesIt()
    {
        await using var realm = new TestRealm();
        using var player = await realm.Enter("Người Bỏ Chạy");
        player.Say("/level 20");
        var wolf = await player.Meet("ThaoNguyenGio", 84, 58, spawn => spawn.Name == "Sói Đầu Đàn");
        while (!await Strikes()) await Task.Delay(1500);

        player.Say("/go LongThanh");
        // He must be gone before the packets are forgotten, or the wolf's first spawn could still
        // answer the wait below.
        await player.Next<ZoneChangedPacket>(zone => zone.MapKey != "ThaoNguyenGio");
        player.Forget();
        player.Say("/go ThaoNguyenGio 84 58");
        // The same EntityId means the same wolf and not another of its name. Its full Hp shows
        // that the wound from before has been forgotten.
        wolf = await player.Next<EntitySpawnPacket>(spawn => spawn.EntityId == wolf.EntityId);
        Assert.Equal(wolf.MaxHp, wolf.Hp);
        Assert.Equal("", realm.Log);

        // One blow and its outcome. No damage counts as a failure, because an unhurt wolf would
        // have full Hp anyway; the loop then tries again after 1.5 seconds.
        async Task<bool> Strikes()
        {
            player.Send(new AttackIntentPacket { TargetEntityId = wolf.EntityId });
            return (await player.Next<AttackResultPacket>(blow => blow.TargetEntityId == wolf.EntityId)).Damage > 0;
        }
    }

    /// <summary>Quests lead into the middle of a camp: seven tigers at once would be the end.</summary>
    [Fact]
    public async Task TwoOfACampAtMostFallUponWhoWalksInto()
    {
        await using var realm = new TestRealm();
        using var player = await realm.Enter("Người Vào Hang");
        player.Say("/level 40");
        player.Say("/go RungTrucXanh 72 27");
        // A set keeps each attacker once: blows from 11, 12, 11 and 12 count as two foes. The
        // player never strikes, so whoever hits him came of its own accord.
        var foes = new HashSet<int>();
        for (var blows = 0; blows < 8; blows++)
            foes.Add((await player.Next<AttackResultPacket>(blow => blow.TargetEntityId == player.EntityId)).AttackerEntityId);
        Assert.InRange(foes.Count, 1, 2);
        Assert.Equal("", realm.Log);
    }

    [Fact]
    public async Task WhoSignsInAmongBeastsMayLookAroundFirst()
    {
        // With no grace the character can leave the realm without a delay, which the test awaits
        // before it signs in again.
        await using var realm = new TestRealm(grace: TimeSpan.Zero);
        var token = await realm.NewCharacter("Người Ngủ Rừng");
        using (var player = await TestPlayer.Enter(await realm.Ticket(token)))
        {
            player.Say("/level 30");
            await player.Meet("RungTrucXanh", 46, 60, spawn => spawn.Name == "Khỉ Vương");
            // The first stay proves that the beasts here do attack. Without it, the quiet after
            // the second sign-in would show nothing.
            await player.Next<StatChangedPacket>(vitals => vitals.EntityId == player.EntityId && vitals.Hp < vitals.MaxHp);
            player.Send(ClientOpcode.Leave);
            await realm.Gone(player.CharacterId);
        }

        using var back = await TestPlayer.Enter(await realm.Ticket(token));
        await back.Next<EntitySpawnPacket>(spawn => spawn.Name == "Khỉ Vương");
        // Three seconds in sight of the beasts, in which no blow may come. Waiting then holds the
        // kinds of packets that arrived and haven't been read.
        await Task.Delay(3000);
        Assert.DoesNotContain(ServerOpcode.AttackResult, back.Waiting);
        Assert.Equal("", realm.Log);
    }

    [Fact]
    public async Task TheHelperStrikesWhatHerFriendStrikes()
    {
        await using var realm = new TestRealm();
        using var player = await realm.Enter("Người Có Bạn");
        // The command brings an invitation from a helper, who joins the party once it is accepted.
        player.Say("/invite party");
        await player.Next<PartyInvitePacket>();
        player.Send(new PartyIntentPacket { Action = PartyAction.Accept });
        player.Say("/level 10");
        var wolf = await player.Meet("ThaoNguyenGio", 84, 58, spawn => spawn.Name == "Sói Đầu Đàn");
        // The helper appears as a player, so she is told from the character himself only by her
        // EntityId.
        var helper = await player.Next<EntitySpawnPacket>(spawn => spawn.Kind == EntityKind.Player && spawn.EntityId != player.EntityId);

        player.Send(new AttackIntentPacket { TargetEntityId = wolf.EntityId });
        await player.Next<AttackResultPacket>(blow => blow.AttackerEntityId == helper.EntityId && blow.TargetEntityId == wolf.EntityId);
        Assert.Equal("", realm.Log);
    }
}
