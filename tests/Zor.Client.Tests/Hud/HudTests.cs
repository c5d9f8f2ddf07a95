using System.Numerics;
using System.Runtime.CompilerServices;
using Zor.Content;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class HudTests : ClientTest
{
    public HudTests()
    {
        (Screen.Width, Screen.Height) = (1280, 720);
        Enter();
    }

    public override void Dispose()
    {
        GoodsCatalog.ResetForTests();
        SkillCatalogs.Forget();
        base.Dispose();
    }

    [Fact]
    public void Key_and_click_drink_the_best_potion_that_the_character_can_take()
    {
        GoodsCatalog.Load(SampleConfig.Read("goods.json"));
        // The third and strongest needs a higher level.
        Bag(Client) = [Potion(7), Potion(4), Potion(3), Potion(1), Potion(1)];
        Press(Key.D);
        Assert.Equal((byte)3, Server.Take<UseItemIntentPacket>().Single().BagSlot);
        Click(QuickUseRect(Client, 1).Center);
        Assert.Equal((byte)1, Server.Take<UseItemIntentPacket>().Single().BagSlot);

        Bag(Client) = [Potion(3)];
        Press(Key.F);
        Assert.Empty(Server.Take<UseItemIntentPacket>());
        Assert.Equal("Hết bình MP — mua ở Thần Y.", Notice);

        Bag(Client) = [Potion(3), Potion(2)];
        Press(Key.D);
        Assert.Equal("Cần cấp 7 để dùng Bình HP vừa.", Notice);
    }

    /// <summary>The server has one refusal for both.</summary>
    [Theory]
    [InlineData("CuongHuyet", 50, "Không đủ HP.")]
    [InlineData("CuongHuyet", 1, "Không đủ MP.")]
    [InlineData("ChemManh", 50, "Không đủ MP.")]
    public void A_skill_lacks_life_only_when_it_costs_some(string key, int mana, string told)
    {
        SkillCatalogs.LoadSkills(SampleConfig.Read("skills.json"), IdCatalog.Load(SampleConfig.Read("roles.json")));
        Assert.True(SkillCatalogs.Skills!.TryGet(key, out var skill));
        Client.Character.Skills.Learned[skill.Id] = 1;
        Client.Character.Skills.Bar.Assign(0, skill.Id);
        Hear(new StatChangedPacket { EntityId = Me, Hp = 20, MaxHp = 50, Mp = mana, MaxMp = 50 });
        Hear(new SkillRejectedPacket { Reason = SkillRejection.NotEnoughMana, SkillId = skill.Id });
        Assert.Equal(told, Notice);
    }

    [Fact]
    public void Enter_opens_the_chat_sends_the_line_and_stays_there()
    {
        Press(Key.C);
        Type("cchao [e1]\n");
        Assert.Equal(new ChatMessagePacket { Text = "chao [e1]", Target = "" }, Server.Take<ChatMessagePacket>().Single());

        // Spoken too fast: the line comes back.
        Hear(new ChatRejectedPacket { Reason = ChatRejection.TooFast });
        Type("\n");
        Assert.Equal("chao [e1]", Server.Take<ChatMessagePacket>().Single().Text);
        Type("\n");
        Assert.Empty(Server.Take<ChatMessagePacket>());
    }

    [Fact]
    public void A_line_comes_back_only_when_it_was_refused_itself_and_where_it_was_written()
    {
        Whisper("Lan", "mot\n");
        Say(Client, new ChatMessagePacket { Channel = ChatChannel.World, ShowItem = true });
        Hear(new ChatBroadcastPacket { Channel = ChatChannel.Private, Sender = "E7", Target = "Lan", Text = "mot", Seen = true });
        Hear(new ChatRejectedPacket { Reason = ChatRejection.TooFast, Channel = ChatChannel.World });
        Assert.Empty(Sent());

        Whisper("Lan", "hai\n");
        Whisper("Hung", "");
        Hear(new ChatRejectedPacket { Reason = ChatRejection.TooFast, Channel = ChatChannel.Private });
        Assert.Empty(Sent());

        Whisper("Hung", "ba\n");
        Hear(new ChatRejectedPacket { Reason = ChatRejection.TargetNotFound, Channel = ChatChannel.Private });
        Assert.Equal("ba", Sent().Single().Text);

        void Whisper(string to, string text)
        {
            Client.Character.Chat.Panel.BeginWhisper(Client.Character.Chat.Log, to);
            Frame();
            Type(text);
        }

        List<ChatMessagePacket> Sent()
        {
            Server.Sent.Clear();
            Type("\n");
            return Server.Take<ChatMessagePacket>();
        }
    }

    /// <summary>Some servers mark what others say as seen, and what comes back to its speaker not.</summary>
    [Fact]
    public void A_talk_goes_on_with_whom_it_began_whatever_others_whisper()
    {
        var chat = Client.Character.Chat;
        chat.Panel.BeginWhisper(chat.Log, "Lan");
        Frame();
        Type("chao\n");
        Hear(Whisper("Hung", "E7", seen: true));
        Assert.Equal("Lan", chat.Panel.PrivateTarget);
        Hear(Whisper("E7", "Linh", seen: false));
        Assert.Equal(("Linh", ""), (chat.Panel.PrivateTarget, chat.Log.LastUnreadFrom("E7")));

        // The same words to another one, and the answers come late.
        Type("chao\n");
        Clock.Now += 4;
        chat.Panel.BeginWhisper(chat.Log, "Hung");
        Frame();
        Type("chao\n");
        Clock.Now += 4;
        Hear(Whisper("E7", "Linh", seen: true));
        Assert.Equal("Hung", chat.Panel.PrivateTarget);

        static ChatBroadcastPacket Whisper(string from, string to, bool seen) =>
            new() { Channel = ChatChannel.Private, Sender = from, Target = to, Text = "chao", Seen = seen };
    }

    [Fact]
    public void Tab_holds_a_target_and_steps_on_until_none_is_left()
    {
        Hear(Spawn(31, EntityKind.Monster, x: 14));
        Hear(Spawn(32, EntityKind.Monster, x: 16));
        Hear(Spawn(33, EntityKind.Monster, x: 30));
        var held = new List<int>();
        for (var i = 0; i < 3; i++)
        {
            Press(Key.Tab);
            held.Add(Target(Client));
        }

        Assert.Equal([31, 32, 31], held);
        Hear(new StatChangedPacket { EntityId = 32, Hp = 0, MaxHp = 50 });
        Press(Key.Tab);
        Assert.Equal((false, "Bỏ khoá mục tiêu — không còn mục tiêu nào khác quanh đây."), (Locked(Client), Notice));
    }

    [Fact]
    public void A_click_on_a_plate_opens_its_menu()
    {
        Client.Character.Social.BeginParty(1);
        Client.Character.Social.AddPartyMember(new PartyMemberView(9, "Mây", PartyRank.Leader, 1, 1, 1, 1, 1, true, "thon", 1));
        Frame();
        Tap(PlayerHud.Bounds(HudLayout.Safe).Center);
        Assert.True(Client.Connection.SelfMenu.Visible);
        Client.Connection.SelfMenu.Close();
        Tap(HudLayout.PartyRow(HudLayout.Safe, 0, 0).Center);
        Assert.True(Client.Connection.PartyMenu.Visible);

        void Tap(Vector2 plate)
        {
            Frame(seconds: 1);
            Device.SetPointer(new(plate.X * UiScale.Factor, Screen.Height - plate.Y * UiScale.Factor));
            Device.SetButton(0, true);
            CanvasEvents.Push(EventType.MouseDown, plate * UiScale.Factor);
            Frame();
            Device.NextFrame();
            Device.SetButton(0, false);
            CanvasEvents.Push(EventType.MouseUp, plate * UiScale.Factor);
            Frame();
        }
    }

    [Fact]
    public void A_window_over_the_chat_takes_no_letter_from_whoever_types()
    {
        Press(Key.Return);
        Type("xin ");
        Hear(new TradeStatePacket { PartnerName = "Mây" });
        Frame();
        Type("bạn\nơi\n");
        Assert.Equal(["xin bạn", "ơi"], Server.Take<ChatMessagePacket>().Select(line => line.Text));
        Click(new Vector2(900, 600));
        Frame(seconds: 1);
        Assert.False(UiControls.AnyInputFocused);
        Press(Key.Return);
        Type("nhé\n");
        Assert.Equal("nhé", Assert.Single(Server.Take<ChatMessagePacket>()).Text);
    }

    [Fact]
    public void The_next_character_finds_windows_and_chat_as_the_player_has_set_them()
    {
        var panel = Client.Character.Chat.Panel;
        panel.BeginWhisper(Client.Character.Chat.Log, "Lan");
        Frame();
        Click(new Vector2(panel.Bounds.Right - 20, panel.LineBounds.Y - 17));
        Client.Connection.PartyHud.Collapsed = true;
        Client.Connection.Friends.Open(Client.Character.Social);
        Draw();
        var (height, place) = (panel.Height, Client.Connection.Friends.Window.Rect);
        Mouse(EventType.MouseDown, place.Position + new Vector2(100, 20));
        Mouse(EventType.MouseDrag, place.Position + new Vector2(60, 50));
        Mouse(EventType.MouseUp, place.Position + new Vector2(60, 50));

        Client.ReturnToLogin();
        LoginToken(Client) = "token";
        Enter();
        panel = Client.Character.Chat.Panel;
        Client.Connection.Friends.Open(Client.Character.Social);
        Assert.Equal(place.Moved(-40, 30), Client.Connection.Friends.Window.Rect);
        Assert.True(Client.Connection.PartyHud.Collapsed);
        Assert.Equal(
            (height, ChatChannel.Private, ChatChannel.Private, ""), (panel.Height, panel.Filter, panel.SendChannel, panel.PrivateTarget));
    }

    /// <summary>An enlarged chat lifts it, but not onto the buttons of the window.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_invitation_can_be_answered_over_an_open_window(bool chatEnlarged)
    {
        var chat = Client.Character.Chat.Panel.Bounds;
        Hear(new DuelInvitePacket { FromName = "Lan" });
        var letter = Client.Character.Notices.ButtonBounds(chat).Center;
        if (chatEnlarged) Click(new Vector2(chat.Right - 20, chat.Bottom - 47));
        Assert.Equal(chatEnlarged, Client.Character.Chat.Panel.Bounds != chat);
        Press(Key.B);
        Client.Character.Sheet.WindowRect = new Rect(letter - new Vector2(200), default);
        Draw();
        Mouse(EventType.MouseDown, letter);
        Mouse(EventType.MouseUp, letter);
        Assert.True(Client.Character.Notices.Open);
    }

    [Fact]
    public void A_long_name_leaves_room_for_the_time_of_the_duel()
    {
        var hud = new Node("Hud");
        new DuelBar(hud).Tick(true, "Nguyễn Mạnh Hùng", 299);
        var bar = hud.Children[0].Children;
        var time = (TextNode)bar.First(node => node.Name == "Time");
        Assert.EndsWith("4:59", time.Text);
        Assert.InRange(time.CanvasRect.X + time.PreferredWidth(time.Text), 0, bar.First(node => node.Name == "Surrender").CanvasRect.X);
    }

    [Fact]
    public void A_long_notice_is_cut_to_two_lines()
    {
        Gui.Skin = UiSkin.Get();
        var message = string.Join(' ', Enumerable.Repeat("Túi đã đầy", 30));
        var shown = Client.Connection.Notice.Fit(message, 500);
        Assert.EndsWith("…", shown);
        Assert.InRange(shown.Length, 80, 200);
        Assert.Equal("Túi đã đầy", Client.Connection.Notice.Fit("Túi đã đầy", 500));
    }

    [Fact]
    public void Dialogs_and_banners_leave_no_garbage_while_they_stand()
    {
        Hear(Spawn(31, x: 14));
        Hear(new DuelStartedPacket { OpponentEntityId = 31, OpponentName = "Mây", Seconds = 600 });
        Hear(new StatChangedPacket { EntityId = Me, Hp = 0, MaxHp = 50 });
        Hear(new ReviveResultPacket { Outcome = ReviveOutcome.Waiting, InPlaceGemCost = 20 });
        Hear(new DuelInvitePacket { FromName = "Lan" });
        Assert.InRange(Garbage.Of(Draw, FrameTests.MostBytes), 0, FrameTests.MostBytes);
    }

    static SlotView Potion(ushort id) => new(ItemKind.Goods, id, 5, 0, 0);

    void Draw()
    {
        Frame();
        QuadList.Screen.Clear();
        Gui.Run(Client.DrawGui);
    }

    void Mouse(EventType type, Vector2 point)
    {
        Gui.Hear(type, point * UiScale.Factor);
        Draw();
    }

    void Press(Key key)
    {
        Keyboard.Press(key, default);
        Frame();
        Device.SetKey(key, false);
        Frame();
    }

    void Type(string text)
    {
        foreach (var letter in text)
        {
            if (letter == '\n') Press(Key.Return);
            else Keyboard.Letter(letter);
        }
    }

    void Click(Vector2 point)
    {
        CanvasEvents.Push(EventType.MouseDown, point * UiScale.Factor);
        CanvasEvents.Push(EventType.MouseUp, point * UiScale.Factor);
        CanvasEvents.Run(default);
        Frame();
    }

    static ref SlotView[] Bag(ZorClient client) => ref client.Character.Bag.Slots;
    static ref int Target(ZorClient client) => ref client.Connection.Target.EntityId;
    static ref bool Locked(ZorClient client) => ref client.Connection.Target.Locked;
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "Say")] static extern void Say(ZorClient client, ChatMessagePacket line);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "QuickUseRect")] static extern Rect QuickUseRect(ZorClient client, int index);
}
