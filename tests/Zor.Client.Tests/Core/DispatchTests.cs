/*
 * Plays a server by hand and checks what the client makes of each packet: the screen, the notices,
 * the combat line, the gains and the character's place. Server.Receive only queues a packet; the
 * client acts on it when a frame polls the transport, so every check comes after Frame, Until,
 * Hear or HearBag. Sealed packets are the default, and only the handshake tests send open ones.
 * Most tests begin with Enter, while those about the handshake go through Knock and LetIn step by
 * step.
 */
using System.Runtime.CompilerServices;
using Zor.Content;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class DispatchTests : ClientTest
{
    /// <summary>
    /// Only the health differs between calls, so a test that goes from 0 to 50 changes nothing but
    /// death and life.
    /// </summary>
    static StatChangedPacket Health(int hp) => new() { EntityId = Me, Level = 3, Hp = hp, MaxHp = 50, Mp = 5, MaxMp = 9 };

    [Fact]
    public void While_the_handshake_is_open_only_its_answer_is_believed()
    {
        Knock();
        // The fake transport hands open packets on with their flag instead of dropping them, so it
        // is the client that must ignore these two. A believed kick would leave the connecting
        // screen, and a believed spawn would put 99 in the world.
        Server.Receive(new KickPacket { Reason = DisconnectReason.Banned }, isSealed: false);
        Server.Receive(Spawn(99), isSealed: false);
        Frame();
        Assert.Equal(AppScreen.Connecting, ScreenNow);
        Assert.Null(World.Get(99));
        LetIn();
        Until(() => ScreenNow == AppScreen.Playing);
        Assert.False(Server.AcceptPlaintext);
    }

    /// <summary>
    /// Two reasons lead back to the login screen, the others to the screen for a lost connection.
    /// The last row casts a bare number to show that such a reason still gets a general sentence.
    /// </summary>
    [Theory]
    [InlineData(DisconnectReason.TicketExpired, AppScreen.Login, "Phiên đăng nhập đã hết hạn. Đăng nhập lại.")]
    [InlineData(DisconnectReason.Banned, AppScreen.Login, "Tài khoản này đã bị khoá. Liên hệ hỗ trợ nếu bạn cho là nhầm.")]
    [InlineData(DisconnectReason.Idle, AppScreen.Disconnected, "Bạn đã đứng yên quá lâu nên bị ngắt kết nối.")]
    [InlineData(DisconnectReason.ServerFull, AppScreen.Disconnected, "Máy chủ đang đầy. Thử lại sau ít phút.")]
    [InlineData((DisconnectReason)200, AppScreen.Disconnected, "Mất kết nối tới máy chủ.")]
    public void A_kick_says_why_and_ends_the_session(DisconnectReason reason, AppScreen screen, string message)
    {
        Enter();
        Server.Receive(new KickPacket { Reason = reason });
        // Queued behind the kick for the same frame. The transport stops handing out packets once
        // it is disposed, so after a return to login this spawn must not fill the world again.
        Server.Receive(Spawn(8));
        Frame();
        Assert.Equal((screen, message), (ScreenNow, Message));
        Assert.False(Server.IsConnected);
        // At the login screen nothing of the session is left, not even what came right after the kick.
        if (screen == AppScreen.Login) Assert.Equal((0, true), (World.Count, Server.Disposed));
    }

    [Fact]
    public void A_broken_message_is_logged_once_and_harms_no_other()
    {
        Enter();
        // Entering may have logged lines of its own, and the count below must start from nothing.
        Logged.Clear();
        for (var i = 0; i < 3; i++)
        {
            // The opcode promises a spawn but only two bytes follow. The whole spawn queued after
            // it must still appear, which shows that one bad packet does not end the polling.
            Server.Receive([(byte)ServerOpcode.EntitySpawn, 1, 2]);
            Server.Receive(Spawn(20 + i));
            Frame();
            Frame();
            Assert.NotNull(World.Get(20 + i));
        }

        Assert.Single(Logged, line => line.Contains("Gói hỏng"));
        // A lone opcode byte of 0, 3 or 200 must not add a second line to the log.
        foreach (var unknown in new byte[] { 0, 3, 200 }) Server.Receive([unknown]);
        Frame();
        Assert.Single(Logged, line => line.Contains("Gói hỏng"));
    }

    [Fact]
    public void The_next_character_does_not_inherit_a_death()
    {
        Enter();
        Hear(Health(0));
        Assert.Equal("bạn đã gục — chờ server cho hồi sinh", CombatLine(Client));
        Hear(Health(50));
        Assert.Equal("hồi sinh", CombatLine(Client));
        Hear(Health(0));
        // Leaves as much of the death behind as possible: health at zero, a line on the screen and
        // an open revival dialog.
        Hear(new ReviveResultPacket { Outcome = ReviveOutcome.Waiting });
        ReturnToLogin(Client);
        LoginToken(Client) = "token";
        Enter();
        // If the old zero were still remembered, this 50 would look like a revival and bring the
        // line back.
        Hear(Health(50));
        Assert.Equal("", CombatLine(Client));
        Assert.False(ReviveOpen(Client));
    }

    [Fact]
    public void The_own_figure_alone_may_tell_of_the_revival()
    {
        Enter();
        Hear(Health(0));
        Hear(new ReviveResultPacket { Outcome = ReviveOutcome.Waiting });
        Assert.True(ReviveOpen(Client));
        // The spawn of the own entity counts as the revival. It has to close the dialog as well as
        // change the line, and the death after it must be noticed afresh.
        Hear(Spawn(Me));
        Assert.Equal((false, "hồi sinh"), (ReviveOpen(Client), CombatLine(Client)));
        Hear(Health(0));
        Assert.Equal("bạn đã gục — chờ server cho hồi sinh", CombatLine(Client));
    }

    [Fact]
    public void Nobody_reports_a_place_that_the_server_has_not_told_yet()
    {
        Knock();
        // Sent by hand so that the client starts to play without a spawn of its own character. Its
        // place is unknown until Hear brings one with x 12, and that must be the first place it
        // reports.
        Server.Receive(new HandshakeResultPacket { Accepted = true, EntityId = Me, MapKey = "thon" }, isSealed: false);
        Until(() => ScreenNow == AppScreen.Playing);
        Frame(2);
        Assert.Empty(Server.Steps);
        Hear(Spawn(Me, x: 12));
        Assert.Equal(12, Assert.Single(Server.Steps).X);
    }

    [Fact]
    public void The_own_place_is_corrected_beyond_a_step_and_a_half()
    {
        Enter();
        // The character stands at x 10. At 11.5 it is off by exactly 1.5 and left alone; at 11.52
        // it is moved once; the same place again finds it already there, so the count stays 1.
        foreach (var (x, corrections) in new[] { (11.5f, 0), (11.52f, 1), (11.52f, 1) })
        {
            Frame(1); // Whoever was just put somewhere is left in peace.
            Hear(new EntityStatePacket { EntityId = Me, X = x, Y = 10 });
            Assert.Equal(corrections, Corrections(Client));
        }
    }

    [Fact]
    public void Gains_are_told_but_not_what_was_there_before()
    {
        Enter();
        // The first snapshot only sets the starting amount. From 100 to 350 gives the line of
        // +250, and the fall to 200 gives none.
        HearBag(100);
        HearBag(350);
        HearBag(200);
        Hear(new ExperienceChangedPacket { EntityId = Me, Gained = 1200 });
        // The experience that comes with a new level adds no line to this feed.
        Hear(new ExperienceChangedPacket { EntityId = Me, Gained = 9, Level = 4, Flags = ExperienceFlags.LeveledUp });
        Assert.Equal(["+250 vàng", "+1,200 EXP"], Gains(Client).Lines.Select(line => line.Text));
    }

    [Fact]
    public void Worn_items_that_break_are_named()
    {
        Enter();
        HearBag(0, Worn(0, 60005, 1), Worn(1, 60006, 0), Worn(2, 60007, 3));
        // Only slot 0 counts: the same item went from 1 to 0. Slot 1 was at 0 before, and slot 2
        // now holds another item, so its 0 is no break.
        HearBag(0, Worn(0, 60005, 0), Worn(1, 60006, 0), Worn(2, 60008, 0));
        Assert.Equal("#60005 đã gãy — không còn cộng chỉ số. Sửa ở Thợ Rèn.", Notice);

        static ItemSlotEntry Worn(byte slot, ushort id, ushort durability) => new() { Slot = slot, ItemId = id, Quantity = 1, Durability = durability };
    }

    /// <summary>Not every server repeats them in the character's figures.</summary>
    [Fact]
    public void The_points_for_skills_come_with_their_list()
    {
        Enter();
        var writer = new PacketWriter(new byte[ProtocolInfo.MaxPacketSize]);
        new SkillListPacket { SkillPoints = 3 }.WriteHeader(ref writer);
        // Queued without a frame; Hear then delivers both packets in this order. The figures come
        // last with no skill points set, and must not overwrite the 3.
        Server.Receive([.. writer.Written]);
        Hear(new CharacterStatsPacket { EntityId = Me, Level = 4 });
        Assert.Equal(3, Client.Character.Skills.Points);
    }

    [Fact]
    public void Tooltips_compare_with_what_is_worn_though_the_sheet_was_never_opened()
    {
        ItemCatalog.Load(SampleConfig.Read("items.json"));
        Enter();
        var hat = ItemCatalog.Current.All.First(item => item.Slot == ItemCatalog.Current.Slots[0]);
        HearBag(0, new ItemSlotEntry { Kind = ItemKind.Armor, Slot = 0, ItemId = hat.Id, Quantity = 1, Durability = 9 });
        // The hook is static and has to be filled although no window was opened. A durability of 9
        // proves that it found the piece from the snapshot.
        Assert.True(ItemInfoPopup.Worn!(new SlotView(ItemKind.Armor, hat.Id, 1, 50, 0), out var worn, out _));
        Assert.Equal(9, worn.Durability);
    }

    [Theory]
    [InlineData(60, 4)]
    [InlineData(61, 7)]
    public void A_line_of_the_system_stays_as_long_as_it_takes_to_read(int length, double seconds)
    {
        Enter();
        var text = new string('a', length);
        Hear(new ChatBroadcastPacket { Channel = ChatChannel.System, Text = text });
        // Sixty letters stay 4 seconds, one more makes it 7. The difference is rounded to
        // milliseconds because the clock's sums are not exact.
        Assert.Equal((text, seconds), (Notice, Math.Round(Client.Connection.Notice.Until - Clock.Now, 3)));
    }

    /// <summary>
    /// Writes the snapshot piece by piece: the header, the count of worn items, then that many
    /// slots. The count is one byte, so no more than 255 fit. The frame at the end makes the client
    /// read it before the method returns.
    /// </summary>
    void HearBag(long gold, params ItemSlotEntry[] worn)
    {
        var writer = new PacketWriter(new byte[ProtocolInfo.MaxPacketSize]);
        new InventorySnapshotPacket { BagCapacity = 20, Gold = gold }.WriteHeader(ref writer);
        InventorySnapshotPacket.WriteEquipCount(ref writer, (byte)worn.Length);
        foreach (var slot in worn) InventorySnapshotPacket.WriteSlot(ref writer, slot);
        Server.Receive([.. writer.Written]);
        Frame();
    }

    static ref string CombatLine(ZorClient client) => ref client.Connection.Lines.Combat;
    static bool ReviveOpen(ZorClient client) => client.Connection.Revive.Dialog.Visible;
    static ref int Corrections(ZorClient client) => ref client.Connection.Walk.Corrections;
    static GainFeed Gains(ZorClient client) => client.Connection.Gains;
    /// <summary>
    /// Bound by name when it is called, so renaming the method in the client still compiles and
    /// only fails when the test runs.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "ReturnToLogin")] static extern void ReturnToLogin(ZorClient client);
}
