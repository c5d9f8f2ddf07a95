/*
 * Starts real realms and talks to them over UDP on the local machine, to check how sessions open,
 * survive trouble, are taken over and end. A new character gives a login token, the token gets
 * tickets, and TestPlayer opens a session with a ticket: Enter for one that should get in, Shake
 * where the handshake's answer is wanted. The token stays good for further tickets, which is how a
 * test lets the same person come back. Packets are awaited with Next, and real time passes
 * wherever a delay or a silence is part of the case.
 */
using System.Net;
using System.Net.Sockets;
using Zor.Client;
using Zor.Shared;

namespace Zor.Realm.Tests;

public class SessionTests
{
    [Fact]
    public async Task ASealedSessionSurvivesABadLink()
    {
        await using var realm = new TestRealm();
        using var link = new LossyLink(realm.Host.GamePort);
        var enter = await realm.Ticket(await realm.NewCharacter("Đường Xa"));
        // The ticket's endpoint is replaced by that of the link, so all traffic goes through it.
        // The link turns bad only after this, which leaves the handshake undisturbed.
        using var player = await TestPlayer.Enter(enter with { Ticket = enter.Ticket! with { Endpoint = link.Endpoint } });
        link.Bad = true;

        // Asks for slots 101 to 160. Comparing each answer with its turn checks the order as well
        // as the number: a lost, doubled or swapped message would show the wrong slot.
        for (var i = 1; i <= 60; i++) player.Send(new RequestItemDetailPacket { Slot = (byte)(100 + i) });
        for (var i = 1; i <= 60; i++) Assert.Equal(100 + i, (await player.Next<ItemDetailPacket>()).Slot);

        // With everything received so far forgotten, a late copy of an answer would be found by
        // Next. The exception expected is Next running out of patience.
        player.Forget();
        await Task.Delay(100);
        await Assert.ThrowsAnyAsync<Exception>(() => player.Next<ItemDetailPacket>(patience: TimeSpan.FromMilliseconds(300)));
    }

    [Fact]
    public async Task ATicketOpensOneSessionAndANewOneTakesOver()
    {
        await using var realm = new TestRealm();
        var token = await realm.NewCharacter("Người Quen");
        var ticket = await realm.Ticket(token);
        using var first = await TestPlayer.Enter(ticket);
        using var replayed = await TestPlayer.Shake(ticket);
        Assert.Equal((false, DisconnectReason.InvalidTicket), (replayed.Handshake.Accepted, replayed.Handshake.Rejection));

        // Knowing a fresh ticket's text is not enough to push anybody out: the other must seal with its key.
        using var second = await TestPlayer.Enter(await realm.Ticket(token));
        // The new session gets the same entity, not a second copy of the character.
        Assert.Equal(first.EntityId, second.EntityId);
        // Second has entered but not yet spoken, so first must still be served. Second's own first
        // words are what ends the old session.
        first.Say("còn đây");
        await first.Next(ServerOpcode.Chat);
        second.Say("đến lượt tôi");
        Assert.Equal(DisconnectReason.LoggedInElsewhere, (await first.Next<KickPacket>()).Reason);
        await second.Next<EntitySpawnPacket>(spawn => spawn.EntityId == second.EntityId);
    }

    [Fact]
    public async Task AnOpenBagSurvivesALostLinkButNobodyElsesLogin()
    {
        await using var realm = new TestRealm();
        var token = await realm.NewCharacter("Người Cẩn Thận");
        using var owner = await TestPlayer.Enter(await realm.Ticket(token));
        owner.Send(new BagLockIntentPacket { Action = BagLockAction.Set, NewPassword = "123456" });
        await owner.Next<BagLockStatePacket>(state => state is { HasPassword: true, Unlocked: true });

        using var back = await TestPlayer.Enter(await realm.Ticket(token));
        // He has to speak before the session is his, as in the takeover above. Having come with
        // the owner's token, he finds the bag still open.
        back.Say("mạng lại có");
        Assert.True((await back.Next<BagLockStatePacket>()).Unlocked);

        // The same character, but reached by a fresh login and so by another token. The bag's open
        // state must not pass to it.
        var login = await realm.Call<LoginResponseDto>("/auth/login", new LoginRequestDto("test1", "matkhau"));
        using var thief = await TestPlayer.Enter(await realm.Ticket(login.Reply!.Token));
        thief.Say("của ai đây?");
        Assert.False((await thief.Next<BagLockStatePacket>()).Unlocked);
    }

    [Fact]
    public async Task AfterARestartTheLoginIsGoodAndAnOldTicketIsNot()
    {
        var data = Directory.CreateTempSubdirectory("zor-realm").FullName;
        string token;
        EnterResponseDto old;
        // Both realms use the same directory, and the block's end disposes of the first before the
        // second opens it.
        await using (var realm = new TestRealm(data: data))
        {
            token = await realm.NewCharacter("Người Quen");
            old = await realm.Ticket(token);
        }

        await using (var realm = new TestRealm(data: data))
        {
            // Getting a ticket here already proves that the token outlived the restart. The old
            // ticket is pointed at the new realm's endpoint, so that it is refused for what it is
            // and not merely sent to the wrong place.
            var here = (await realm.Ticket(token)).Ticket!.Endpoint;
            using var late = await TestPlayer.Shake(old with { Ticket = old.Ticket! with { Endpoint = here } });
            Assert.Equal((false, DisconnectReason.InvalidTicket), (late.Handshake.Accepted, late.Handshake.Rejection));
        }

        Directory.Delete(data, recursive: true);
    }

    [Fact]
    public async Task ALostCharacterKeepsItsPlaceForAWhile()
    {
        await using var realm = new TestRealm(grace: TimeSpan.FromSeconds(1));
        var token = await realm.NewCharacter("Hay Rớt Mạng");
        using var watcher = await realm.Enter("Người Đứng Xem");
        using (var lost = await TestPlayer.Enter(await realm.Ticket(token))) lost.Say("/gold 4321");
        // Well within the grace of one second, so the character still has its place when its owner
        // returns. The despawn awaited below comes from the second loss, after which nobody
        // returns.
        await Task.Delay(300);
        using var back = await TestPlayer.Enter(await realm.Ticket(token));
        await watcher.Next<EntitySpawnPacket>(spawn => spawn.EntityId == back.EntityId);
        back.Transport.Disconnect();

        var gone = await watcher.Next<EntityDespawnPacket>(despawn => despawn.EntityId == back.EntityId);
        Assert.Equal(DespawnReason.LeftWorld, gone.Reason);
        Assert.Equal("", realm.Log);
    }

    [Fact]
    public async Task WhoeverComesBackLearnsWhatStillRuns()
    {
        await using var realm = new TestRealm();
        var token = await realm.NewCharacter("Hay Rớt Mạng");
        using var partner = await realm.Enter("Người Ở Lại");
        using (var lost = await TestPlayer.Enter(await realm.Ticket(token)))
        {
            // Both wait until their level is confirmed before any invitation goes out.
            foreach (var player in new[] { partner, lost })
            {
                player.Say("/vip 2");
                await player.Next<VipStatePacket>(vip => vip.Level == 2);
            }

            partner.Send(new TradeIntentPacket { Action = TradeAction.Invite, TargetName = "Hay Rớt Mạng" });
            partner.Send(new DuelIntentPacket { Action = DuelAction.Invite, TargetName = "Hay Rớt Mạng" });
            // The duel's invitation was sent after the trade's, so it is the one to wait for
            // before accepting both.
            await lost.Next(ServerOpcode.DuelInvite);
            lost.Send(new TradeIntentPacket { Action = TradeAction.Accept });
            lost.Send(new DuelIntentPacket { Action = DuelAction.Accept });
            await lost.Next(ServerOpcode.DuelStarted);
        }

        // More than a whole second must pass, because the duel may have at most its duration less
        // 1 left. A duel told with its full time again would fail; the 20 at the other end leave
        // room for a slow machine.
        await Task.Delay(1100);
        using var back = await TestPlayer.Enter(await realm.Ticket(token));
        Assert.Equal("Người Ở Lại", (await back.Next<TradeStatePacket>()).PartnerName);
        var duel = await back.Next<DuelStartedPacket>();
        Assert.Equal(partner.EntityId, duel.OpponentEntityId);
        Assert.InRange(duel.Seconds, DuelRules.DurationSeconds - 20, DuelRules.DurationSeconds - 1);
    }

    [Fact]
    public async Task ASilentServerComesBackWithEverybodyInPlace()
    {
        await using var realm = new TestRealm();
        var token = await realm.NewCharacter("Người Kiên Nhẫn");
        using var player = await TestPlayer.Enter(await realm.Ticket(token));
        realm.Switches.Silent = true;
        // The client counts the silence itself and isn't disconnected by the test, so its old
        // session is still there when the same person enters again.
        await TestPlayer.Until(() => player.Transport.SecondsSilent > 1.2f);
        realm.Switches.Silent = false;
        using var back = await TestPlayer.Enter(await realm.Ticket(token));
        Assert.Equal(player.EntityId, back.EntityId);
    }

    [Fact]
    public async Task WhoNeverSaysWhoHeIsKeepsNobodyOut()
    {
        await using var realm = new TestRealm(connections: 3);
        using var player = await realm.Enter("Người Ở Lại");
        // He says something sealed before the strangers come, so he counts as known and keeps his
        // connection.
        player.Say("chào cả nhà");
        await player.Next(ServerOpcode.Chat);
        var strangers = new List<UdpGameTransport>();
        for (var i = 0; i < 4; i++)
        {
            strangers.Add(new UdpGameTransport());
            strangers[i].Connect($"127.0.0.1:{realm.Host.GamePort}", "", "s1", 0);
            await TestPlayer.Until(() => strangers[i].IsConnected);
        }

        using var newcomer = await realm.Enter("Người Mới Tới");
        // Of three connections the player holds one, so the strangers push each other out, the
        // eldest first: the third takes the place of the first, the fourth that of the second, and
        // the newcomer that of the third. The player, the fourth and the newcomer remain.
        await TestPlayer.Until(() => !strangers[2].IsConnected);
        Assert.Equal((true, true), (strangers[3].IsConnected, player.Transport.IsConnected));
        strangers.ForEach(stranger => stranger.Dispose());
    }

    [Fact]
    public async Task NoiseHurtsNobody()
    {
        await using var realm = new TestRealm();
        using var bystander = await realm.Enter("Người Ngoài Cuộc");
        // Who never says a sealed word is shown out after a while.
        bystander.Say("chào cả nhà");
        // The fixed seed gives the same sequence of random numbers in each run, so a failure can
        // be repeated.
        var random = new Random(11);
        using var socket = new UdpClient();
        socket.Connect(IPAddress.Loopback, realm.Host.GamePort);
        for (var player = 0; player < 12; player++)
        {
            using var noisy = await realm.Enter($"Kẻ Quấy Rối {player}");
            for (var i = 0; i < 380; i++)
            {
                // From 1 to 59 bytes, never none, because the first byte is overwritten below. The
                // same bytes go out bare from a foreign socket and, every twentieth time, as a
                // handshake from a player already inside.
                var noise = new byte[random.Next(1, 60)];
                random.NextBytes(noise);
                socket.Send(noise);
                if (i % 20 == 0) noisy.Transport.SendHandshake(noise);

                // Well sealed, but nonsense: any kind of message with any content, often small numbers.
                noise[0] = (byte)random.Next(4, 110);
                if (i % 2 == 0) noise.AsSpan(1).Replace((byte)0x80, (byte)0);
                else
                    foreach (ref var b in noise.AsSpan(1)) b %= 6;
                noisy.Transport.SendReliable(noise);
            }

            await noisy.Next(ServerOpcode.InventorySnapshot);
        }

        // Forgets the earlier chat first, so that the one awaited must have come after the noise.
        bystander.Forget();
        bystander.Say("vẫn bình yên");
        await bystander.Next(ServerOpcode.Chat);
        using var newcomer = await realm.Enter("Người Mới Tới");
        await newcomer.Next(ServerOpcode.InventorySnapshot);

        // Cut messages are expected in the log; anything else is a check that is missing.
        var faults = realm.Log.Split('\n').Where(line => line.Contains("Exception") && !line.Contains("Packet underflow"));
        Assert.Empty(faults);
    }
}
