/*
 * Checks what survives a broken connection and what must not, with a scripted server in place of a
 * realm. Most tests enter the world, tell the client something with `Hear`, call `LoseConnection`,
 * answer the new handshake with `LetIn` and run frames until the client is playing again. The
 * checks then look at the client's state and at the packets it sent. Order matters: what is told
 * before the loss tests memory, and what `Server.Receive` adds after `LetIn` belongs to the new
 * connection.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Zor.Content;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class ReconnectTests : ClientTest
{
    const double WholeGrace = 120;

    /// <summary>
    /// Returns once the client has opened another connection and sent something. The test then
    /// stands between the loss and the answer, and can let the client in, refuse it or throw it
    /// out.
    /// </summary>
    void LoseConnection()
    {
        var lost = Connections.Count;
        Server.Disconnect();
        Until(() => Connections.Count > lost && Server.Sent.Count > 0, 0.1);
    }

    [Fact]
    public void A_lost_character_comes_back_and_is_seen()
    {
        Enter();
        Hear(Spawn(8, EntityKind.Monster));
        LoseConnection();
        Assert.Equal(AppScreen.Connecting, ScreenNow);
        // The answer and the character arrive together, so nothing may throw the new world away afterwards.
        LetIn();
        Until(() => ScreenNow == AppScreen.Playing);
        Frame();
        Assert.NotNull(World.Get(Me));
        // The monster was not announced again on the new connection, so it must not linger from
        // the old world.
        Assert.Null(World.Get(8));
        Assert.Equal("Đã nối lại — Thôn", Notice);
    }

    [Fact]
    public void A_ticket_alone_leads_back_too()
    {
        Enter();
        // The answer holds a ticket and nothing about a character, so the number 1 in the
        // handshake has to come from what the client still knows. It is set before the loss
        // because the client asks for it while reconnecting.
        Service.Put("/auth/enter", $$"""{ "ticket": { "ticket": "vé", "endpoint": "127.0.0.1:1", "sessionKey": "{{GoodKey}}" } }""");
        LoseConnection();
        Assert.Equal(1, Server.Take<HandshakePacket>().Single().CharacterId);
    }

    [Fact]
    public void What_ended_while_the_line_was_down_is_over()
    {
        Enter();
        Hear(Spawn(8));
        Hear(new DuelStartedPacket { OpponentEntityId = 8, OpponentName = "Mây", Seconds = 60 });
        Hear(new TradeStatePacket { PartnerName = "Mây" });
        Hear(new PartyInvitePacket { FromName = "Mây" });
        // Closed by hand, so that the end of the test can show that this doesn't keep the next
        // trade's window shut.
        Client.Connection.Trade.Close();
        // Stun and duel both have 60 seconds to run, so if they are over afterwards, it is the
        // loss that ended them and not the clock.
        Hear(new EffectListPacket { Flags = EffectStateFlags.Stunned, SpeedFactor = 1, Entries = [new() { EffectId = 1, SecondsLeft = 60 }] });
        Hear(new StatChangedPacket { EntityId = Me, Hp = 0, MaxHp = 50 });
        LoseConnection();
        LetIn();
        Server.Receive(new StatChangedPacket { EntityId = Me, Hp = 0, MaxHp = 50 });
        Until(() => ScreenNow == AppScreen.Playing);
        // Only what is sent after the return may count as the new question to the server.
        Server.Sent.Clear();
        Frame();
        Assert.Equal((false, false, false), (Client.Connection.Duel.Running, Client.Connection.Trade.Visible, Client.Connection.Effects.Stunned));
        // The invitation came over the old line and can't be answered any more.
        Assert.False(Client.Character.Notices.Any);

        // Whoever still lies there is asked again what to do, and the next trade opens its window.
        Assert.Equal(ReviveChoice.Wait, Server.Take<ReviveIntentPacket>().Single().Choice);
        Hear(new TradeStatePacket { PartnerName = "Lan" });
        Assert.True(Client.Connection.Trade.Visible);
    }

    [Fact]
    public void What_the_server_has_told_of_a_character_lasts_as_long_as_the_character()
    {
        Enter();
        // Taken before anything is told: the measure both for the check that each value has
        // changed and for the empty state after a new login.
        var untold = Told();
        Hear(new GuildStatePacket { GuildId = 5, GuildName = "Trúc Lâm" });
        Hear(new GuildWarStatePacket { CanEnter = true });
        Hear(new MailBadgePacket { Unread = 2 });
        Hear(new LiveEventsPacket { Events = [new() { Id = 3 }] });
        Hear(new EventDetailPacket { Id = 3 });
        Hear(new DailyGiftStatePacket { AttendanceReady = true });
        Hear(new BookSlotsPacket { GoodsIds = [9, 0, 0, 0, 0] });
        Hear(new BagLockStatePacket { HasPassword = true });
        Client.Character.Social.BeginParty(1);
        Client.Character.Social.ApplyFriendPage(0, [new FriendView("Mây", 5, "", true, 0)]);
        var told = Told();
        // Pairs the values by position and wants each one to differ. A value that stayed the same
        // would make the later comparison prove nothing about it.
        Assert.All(told.Zip(untold), pair => Assert.NotEqual(pair.First, pair.Second));

        Client.Connection.Mail.Open();
        var pressed = default(Request);
        // A press that nobody has taken yet; the reconnect has to make it void.
        pressed.Ask();
        LoseConnection();
        LetIn();
        Until(() => ScreenNow == AppScreen.Playing);
        Frame();
        // None of it was told again after the loss, so it must have been kept.
        Assert.Equal(told, Told());
        // The window has closed, and what was pressed before, there or in a window that stays, is not sent any more.
        Assert.False(Client.Connection.Mail.Visible || pressed.Take());
        Assert.Empty(Server.Take<MailIntentPacket>());

        Client.ReturnToLogin();
        // Put in by hand, so that the test can enter again without going through the login form.
        LoginToken(Client) = "token";
        Enter();
        Assert.Equal(untold, Told());

        // Reads through `Client.Character` at each call and not through a kept reference, so it
        // sees whichever character the client holds by then. Both snapshots need the same order,
        // since they are compared by position.
        object[] Told()
        {
            var mine = Client.Character;
            return
            [
                mine.Social.GuildName, mine.Social.HasWarState, mine.Social.InParty, mine.Social.IsFriend("Mây"), Client.Connection.Mail.HasBadge,
                mine.Events.TryGet(3, out _, out _), mine.Gifts.AttendanceReady, mine.Books.GoodsIds[0], mine.BagLock.HasValue,
            ];
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0)]
    public void A_follower_goes_on_after_the_leader_unless_the_party_is_over(int party)
    {
        Enter();
        TellParty(1);
        ToggleFollow(Client);
        Frame();
        LoseConnection();
        LetIn();
        // The leader stands apart from the follower in the new world, so following needs a walking
        // goal.
        Server.Receive(Spawn(8, x: 20));
        Until(() => ScreenNow == AppScreen.Playing);
        Frame();
        // The party is told again only after the return. With 1 the follower has both an active
        // follow and a goal, with 0 neither.
        TellParty(party);
        Frame();
        Assert.Equal((party != 0, party != 0), (Client.Character.Follow.Active, Client.Connection.Walk.Goal != null));

        void TellParty(int id)
        {
            var social = Client.Character.Social;
            social.BeginParty(id);
            // Number 0 means no party, so nobody is added to it.
            if (id == 0) return;
            social.AddPartyMember(new PartyMemberView(Me, "E" + Me, PartyRank.Member, 3, 1, 1, 1, 1, true, "thon", 1));
            social.AddPartyMember(new PartyMemberView(8, "E8", PartyRank.Leader, 3, 1, 1, 1, 1, true, "thon", 1));
        }
    }

    [Fact]
    public void Potions_are_still_drunk_when_the_player_wants_them()
    {
        GoodsCatalog.Load(SampleConfig.Read("goods.json"));
        Assert.True(GoodsCatalog.Current.TryGet("BinhHPBe", out var potion));
        Enter();
        // The wish is told before the loss and not repeated, so drinking later shows that it was
        // kept, as was the potion in the bag.
        Hear(new LootFilterStatePacket { Filter = new LootFilter { HpPotionPercent = 80 } });
        Client.Character.Bag.Slots = [new SlotView(ItemKind.Goods, potion.Id, 9, 0, 0)];
        LoseConnection();
        LetIn();
        Until(() => ScreenNow == AppScreen.Playing);
        Client.Connection.AutoFight.Start();
        // 35 of 50 is 70 percent, below the wanted 80, so one potion is due.
        Hear(new StatChangedPacket { EntityId = Me, Level = 3, Hp = 35, MaxHp = 50 });
        Assert.Single(Server.Take<UseItemIntentPacket>());
    }

    [Fact]
    public void An_item_that_was_dragged_when_the_line_broke_lies_in_its_place_again()
    {
        Enter();
        var sheet = Client.Character.Sheet;
        Client.Character.Bag.Slots = [new SlotView(ItemKind.Goods, 1, 1, 0, 0), default];
        sheet.Visible = true;
        sheet.PlaceOnce();
        Frame();
        // Drawn once before the mouse is used, so that the window has been laid out where the
        // events will fall.
        Gui.Run(Client.DrawGui);
        var (item, place) = (Slot(0), Slot(1));
        Point(EventType.MouseDown, item);
        Point(EventType.MouseDrag, place);
        LoseConnection();
        // The button is let go while the line is down and once more after the return; neither may
        // finish the drag as a swap.
        Point(EventType.MouseUp, place);
        LetIn();
        Until(() => ScreenNow == AppScreen.Playing);
        Point(EventType.MouseUp, place);
        Frame();
        Assert.Empty(Server.Take<SwapBagIntentPacket>());

        // Slots lie 50 apart: the first at 361 and the second at 411 from the window's left edge,
        // both 89 below the top of its content.
        Vector2 Slot(int index) => sheet.WindowRect.Position + new Vector2(361 + 50 * index, 89 + UiWindow.ContentTop);

        // Runs the GUI alone, without a game frame, so that the event is handled at this very
        // point of the test.
        void Point(EventType type, Vector2 at)
        {
            Gui.Hear(type, at);
            Gui.Run(Client.DrawGui);
        }
    }

    /// <summary>Each class has a bar of its own, which the other one's must not replace on the server.</summary>
    [Fact]
    public void A_change_of_class_whose_answer_was_lost_has_happened()
    {
        Enter();
        Hear(new ScriptureStatePacket { ActiveRole = new RoleId(5) });
        var bar = Client.Character.Skills.Bar;
        // Skill 11 is in the bar of role 5 when the line breaks. The client comes back as role 6,
        // whose bar has 22 in its second place, so the result must be 0 and 22. Sending the old
        // bar now would overwrite that of role 6.
        bar.Assign(0, 11);
        LoseConnection();
        LetIn(role: 6);
        Server.Receive(new SkillBarPacket { SkillIds = [0, 22, 0, 0, 0, 0, 0, 0, 0, 0] });
        Until(() => ScreenNow == AppScreen.Playing);
        Frame();
        Assert.Equal((0, 22), (bar.SkillAt(0), bar.SkillAt(1)));
        Assert.Empty(Server.Take<SkillBarIntentPacket>());
    }

    [Fact]
    public void Silence_counts_as_a_loss()
    {
        Enter();
        // 9 seconds is longer than both silences tried below, so the time since resuming can't be
        // what decides. At 7.9 seconds of silence the client plays on, at 8.1 it reconnects.
        ResumedAt(Client) = Clock.RealTime - 9;
        Server.SecondsSilent = 7.9f;
        Frame();
        Assert.Equal(AppScreen.Playing, ScreenNow);
        Server.SecondsSilent = 8.1f;
        Frame();
        Assert.Equal(AppScreen.Connecting, ScreenNow);
    }

    [Theory]
    [InlineData(DisconnectReason.ServerFull, true)]
    [InlineData(DisconnectReason.TicketExpired, true)]
    [InlineData(DisconnectReason.AlreadyOnline, true)]
    [InlineData(DisconnectReason.ProtocolMismatch, false)]
    [InlineData(DisconnectReason.Banned, false)]
    public void A_refusal_is_tried_again_only_where_a_new_ticket_helps(DisconnectReason reason, bool again)
    {
        Enter();
        LoseConnection();
        // Counted after the loss, which has already opened one connection; a further one means
        // that the refusal was tried again.
        var tried = Connections.Count;
        Server.Receive(new HandshakeResultPacket { Rejection = reason }, isSealed: false);
        Until(() => Connections.Count > tried || ScreenNow == AppScreen.Disconnected, 0.1);
        Assert.Equal(again, Connections.Count > tried);
        if (!again) Assert.Equal(ScreenFlow.Describe(reason), Message);
    }

    [Fact]
    public void Whoever_is_thrown_out_while_reconnecting_stays_out()
    {
        Enter();
        LoseConnection();
        Server.Receive(new KickPacket { Reason = DisconnectReason.LoggedInElsewhere });
        Frame();
        var connections = Connections.Count;
        // 240 frames of half a second, 120 seconds in all, in which no further connection may be
        // opened.
        for (var seconds = 0.0; seconds < WholeGrace; seconds += 0.5) Frame(0.5);
        Assert.Equal((AppScreen.Disconnected, connections), (ScreenNow, Connections.Count));
    }

    [Theory]
    [InlineData("không phải khoá", 2)]
    [InlineData("AAAA", 2)]
    [InlineData(GoodKey, 1300)]
    public void A_ticket_that_is_none_ends_in_words(string key, int length)
    {
        // Either the key is unusable or, with a good key, the ticket is 1300 characters long. The
        // same fault is met twice: on first entering it leads back to the login form, and after a
        // loss in the world to the Disconnected screen. Both times there must be a message.
        Offer(key, new string('v', length));
        StartEntering();
        Until(() => ScreenNow == AppScreen.Login);
        Assert.NotEmpty(Message);

        Offer(GoodKey);
        Enter();
        Offer(key, new string('v', length));
        Server.Disconnect();
        Until(() => ScreenNow == AppScreen.Disconnected, 0.5);
        Assert.NotEmpty(Message);
    }

    /// <summary>
    /// Returns a reference to the private field, which lets the test move the moment into the past.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_resumedAt")] static extern ref double ResumedAt(ZorClient client);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "ToggleFollowLeader")] static extern void ToggleFollow(ZorClient client);
}
