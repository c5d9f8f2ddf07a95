/*
 * Checks the friend, party and guild panels against a SocialState that the tests fill as the
 * server would. Show draws a panel inside a GuiScript, whose clicks go to fixed points of the
 * screen, and the commands that they cause are read with TakeCommand. Opening a panel can queue
 * requests of its own, so tests that look for the command of a later click empty the queue first.
 * The last tests look at memory and at the texts of GuildText and need no clicks.
 */
using System.Numerics;
using Zor.Content;
using Zor.Engine;
using Zor.Engine.Tests;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>The windows of friends, party and guild on a screen of 1280 × 720.</summary>
public sealed class SocialWindowTests
{
    const string Me = "Toi";

    readonly SocialState _social = new();

    /// <summary>
    /// Touch input and the GUI state are static and would carry over from an earlier test, so both
    /// are set before the script is made. The panel is drawn anew in each frame of the script.
    /// </summary>
    static GuiScript Show(IPanel panel)
    {
        TouchInput.Forced = false;
        Gui.Reset();
        return new GuiScript(() =>
        {
            Gui.Skin = UiSkin.Paper();
            panel.Draw();
        });
    }

    [Fact]
    public void Friends_are_asked_for_tab_by_tab_and_an_open_menu_covers_the_window()
    {
        var panel = new FriendPanel();
        _social.ApplyFriendPage(0, [new FriendView("Lan", 5, "", true, 0)]);
        panel.Open(_social);
        Assert.Equal([FriendAction.RequestList, FriendAction.RequestPending], Asked());
        var script = Show(panel);
        // The whisper entry lies 25 below the point where the row is clicked, inside the menu that
        // this click opens.
        var (row, whisper, blockedTab) = (new Vector2(430, 196), new Vector2(430, 221), new Vector2(708, 143));

        script.Click(row.X, row.Y);
        // The menu is open, so this click on the tab closes it and does nothing else. The tab's
        // request is missing until the tab is clicked without a menu.
        script.Click(blockedTab.X, blockedTab.Y);
        Assert.Empty(Asked());
        script.Click(row.X, row.Y);
        script.Click(whisper.X, whisper.Y);
        Assert.True(panel.Names.Take(out var choice, out var name));
        Assert.Equal((NameChoice.Whisper, "Lan"), (choice, name));

        script.Click(blockedTab.X, blockedTab.Y);
        // The second click finds the tab already chosen, and its list is not asked for again.
        script.Click(blockedTab.X, blockedTab.Y);
        Assert.Equal([FriendAction.RequestBlocked], Asked());

        // Empties the queue, so each check sees just the commands given since the one before.
        List<FriendAction> Asked()
        {
            var actions = new List<FriendAction>();
            while (panel.TakeCommand(out var command)) actions.Add(command.FriendAction);
            return actions;
        }
    }

    /// <summary>
    /// The click hits the button that sends away the mate in the second row. An assistant gets no
    /// command from the same spot.
    /// </summary>
    [Theory]
    [InlineData(PartyRank.Leader, true)]
    [InlineData(PartyRank.Assistant, false)]
    public void Only_the_leader_sends_mates_away(PartyRank rank, bool may)
    {
        var panel = new SocialPanel();
        _social.BeginParty(1);
        foreach (var (name, its) in new[] { (Me, rank), ("Lan", PartyRank.Member) })
            _social.AddPartyMember(new PartyMemberView(0, name, its, 5, 10, 10, 10, 10, true, "", 0));
        panel.Bind(_social, Me);
        panel.OpenParty();
        Show(panel).Click(783, 313);
        Assert.Equal(may, panel.TakeCommand(out var command));
        if (may) Assert.Equal(SocialCommand.Of(PartyAction.Kick, "Lan"), command);
    }

    /// <summary>By then the next one may have moved up under the pointer, and a rank that was given would be taken again.</summary>
    [Theory]
    [InlineData(713, PartyAction.Promote, "Lan", "Mai")]
    [InlineData(783, PartyAction.Kick, "Mai")]
    public void A_double_click_in_the_party_does_one_thing(float x, PartyAction action, params string[] left)
    {
        var panel = new SocialPanel();
        panel.Bind(_social, Me);
        panel.OpenParty();
        Fill("Lan", "Mai");
        var script = Show(panel);
        // One quick click is the first half of the double click. The command is taken and the
        // party filled with its outcome before the second half follows.
        script.QuickClick(x, 313);
        Assert.True(panel.TakeCommand(out var command));
        Assert.Equal(SocialCommand.Of(action, "Lan"), command);
        // After a kick Mai stands where Lan was, and a second command would send her away too.
        // After a promotion Lan is still there, and a second command would take the rank back.
        Fill(left);
        script.QuickClick(x, 313);
        Assert.False(panel.TakeCommand(out _));

        // Begins the party again with oneself as leader in the first row, so that the first mate
        // given stands in the second.
        void Fill(params string[] mates)
        {
            _social.BeginParty(1);
            foreach (var name in (string[])[Me, .. mates])
                _social.AddPartyMember(new PartyMemberView(0, name, name == Me ? PartyRank.Leader : PartyRank.Member, 5, 10, 10, 10, 10, true, "", 0));
        }
    }

    /// <summary>Officers stand above the members, so that a new one leaves his row to somebody else.</summary>
    [Fact]
    public void A_double_click_makes_one_officer()
    {
        var panel = new GuildPanel();
        _social.SetGuild(1, "Trúc Lâm", 1, GuildRank.President, 3, "");
        Fill(("Lan", GuildRank.Member), ("Mai", GuildRank.Member));
        panel.Open(_social);
        // Drops what opening the window has asked for; otherwise the checks below would read those
        // requests.
        while (panel.TakeCommand(out _)) { }

        var script = Show(panel);
        // Rows are 34 apart: the second is clicked at 207 in the test of the kick, and 241 is the
        // third, behind the president and Lan.
        script.QuickClick(915, 241);
        Assert.True(panel.TakeCommand(out var command));
        Assert.Equal(SocialCommand.Of(GuildAction.Promote, "Mai"), command);
        // Mai has risen to the second row and Lan has sunk to the third, right under the pointer.
        // The second half of the double click must not promote him as well.
        Fill(("Mai", GuildRank.Officer), ("Lan", GuildRank.Member));
        script.QuickClick(915, 241);
        Assert.False(panel.TakeCommand(out _));

        // Puts the president before the members given, who therefore start in the second row.
        void Fill(params (string Name, GuildRank Rank)[] members) => _social.ApplyRosterPage(0,
            [.. members.Prepend((Me, GuildRank.President)).Select(member => new GuildMemberView(member.Item1, member.Item2, 20, true, 0, 0))]);
    }

    [Fact]
    public void The_president_is_asked_before_a_member_is_sent_away()
    {
        var panel = new GuildPanel();
        _social.SetGuild(1, "Trúc Lâm", 1, GuildRank.President, 2, "");
        _social.ApplyRosterPage(0, [new GuildMemberView(Me, GuildRank.President, 20, true, 0, 0), new GuildMemberView("Lan", GuildRank.Member, 5, true, 0, 0)]);
        panel.Open(_social);
        while (panel.TakeCommand(out _)) { }

        var script = Show(panel);
        // The first click opens the question and sends nothing. The kick goes out with the click
        // on its answer.
        script.Click(979, 207);
        Assert.False(panel.TakeCommand(out _));
        script.Click(563, 404);
        Assert.True(panel.TakeCommand(out var command));
        Assert.Equal(SocialCommand.Of(GuildAction.Kick, "Lan"), command);
    }

    [Fact]
    public void Another_guild_brings_a_log_and_a_war_of_its_own()
    {
        var panel = new GuildPanel();
        _social.SetGuild(1, "Trúc Lâm", 1, GuildRank.Member, 1, "");
        _social.ApplyGuildLogPage(0, [new GuildLogView(GuildLogKind.Donate, "Lan", 5000, "", 0)]);
        _social.ApplyWarState(new GuildWarStatePacket(), 0);
        panel.Open(_social);
        var script = Show(panel);
        while (panel.TakeCommand(out _)) { }

        // A change of the guild's number clears the log and the war state at once. The panel then
        // gets a frame before its new requests are looked for, and the roster comes first among
        // them.
        _social.SetGuild(2, "Mai Trang", 1, GuildRank.Member, 1, "");
        script.Frame();
        Assert.Equal((0, false), (_social.GuildLog.Count, _social.HasWarState));
        Assert.True(panel.TakeCommand(out var command));
        Assert.Equal(SocialCommand.Of(GuildAction.RequestRoster), command);
        while (panel.TakeCommand(out _)) { }

        // Number 0 stands for having no guild, and the panel asks for the list of guilds instead
        // of a roster.
        _social.SetGuild(0, "", 0, GuildRank.Member, 0, "");
        script.Frame();
        Assert.True(panel.TakeCommand(out command));
        Assert.Equal(SocialCommand.Of(GuildAction.RequestList), command);
    }

    /// <summary>
    /// Going from no guild to the first one must keep what has already arrived, unlike the change
    /// from one guild to another. The war state and the roster may come before the guild itself.
    /// </summary>
    [Fact]
    public void What_is_told_before_the_guild_itself_belongs_to_it()
    {
        _social.ApplyWarState(new GuildWarStatePacket { CanEnter = true }, 0);
        _social.ApplyRosterPage(0, [new GuildMemberView(Me, GuildRank.Member, 20, true, 0, 0)]);
        _social.SetGuild(1, "Trúc Lâm", 1, GuildRank.Member, 1, "");
        Assert.Equal((true, 1), (_social.HasWarState, _social.Roster.Count));
    }

    /// <summary>
    /// One's own faction is "Long", and a guild marked "Long Minh" counts as the same. A guild
    /// without a faction takes applications too.
    /// </summary>
    [Theory]
    [InlineData("Long", true)]
    [InlineData("Long Minh", true)]
    [InlineData("", true)]
    [InlineData("Ma", false)]
    public void Only_guilds_of_another_faction_take_no_applications(string faction, bool takes)
    {
        IdCatalog.Load(SampleConfig.Read("roles.json"));
        var panel = new GuildPanel { MyFaction = () => "Long" };
        _social.ApplyGuildListPage(0, [new GuildListRow("Trúc Lâm", 1, 1, 20, "Lan", false, 0, faction)]);
        panel.Open(_social);
        while (panel.TakeCommand(out _)) { }

        Show(panel).Click(975, 180);
        Assert.Equal(takes, panel.TakeCommand(out var command));
        if (takes) Assert.Equal(SocialCommand.Of(GuildAction.Apply, "Trúc Lâm"), command);
    }

    [Fact]
    public void Open_windows_allocate_nothing()
    {
        var (friends, party, guild) = (new FriendPanel(), new SocialPanel(), new GuildPanel());
        _social.ApplyFriendPage(0, [new FriendView("Lan", 5, "", true, 0)]);
        _social.BeginParty(1);
        _social.AddPartyMember(new PartyMemberView(0, Me, PartyRank.Leader, 5, 10, 10, 10, 10, true, "", 0));
        _social.SetGuild(1, "Trúc Lâm", 1, GuildRank.President, 1, "");
        _social.ApplyRosterPage(0, [new GuildMemberView(Me, GuildRank.President, 20, true, 0, 0)]);
        friends.Open(_social);
        party.Bind(_social, Me);
        party.OpenParty();
        guild.Open(_social);
        foreach (var panel in new IPanel[] { friends, party, guild })
        {
            var script = Show(panel);
            // The name stands on both sides, so it cannot fail the check, but it shows in the
            // message which window has allocated.
            Assert.Equal((panel.Name, 0), (panel.Name, Garbage.Of(script.Frame)));
        }
    }

    [Fact]
    public void The_guild_tells_days_and_times()
    {
        // Each day is one of seven bits. 127 sets them all, 65 = 64 + 1 sets the highest and the
        // lowest, which are the weekend, and 0 means that there is no schedule.
        Assert.Equal(["Mỗi ngày", "Thứ 7, Chủ nhật", "chưa có lịch"], new[] { 127, 65, 0 }.Select(GuildText.Days));
        // 90060 seconds are a day, an hour and a minute, and the minute is dropped beside the day.
        // 3720 are an hour and two minutes, and below an hour the text is a clock: 125 is 2:05.
        Assert.Equal(["1 ngày 1 giờ", "1 giờ 2 phút", "2:05"], new[] { 90060, 3720, 125 }.Select(GuildText.Duration));
        Assert.Equal("Thưởng bang chiến: +5,000 vào quỹ", GuildText.Describe(new GuildLogView(GuildLogKind.WarResult, "", 5000, "thưởng vô địch", 0)));
        // The last argument is the amount to buy: two at 150 make 300.
        Assert.Equal("150 điểm · bang cấp 5 · 300 cho 2", GuildText.Price(new GuildShopEntry { Price = 150, NeedGuildLevel = 5 }, 3, 2));
    }

    [Fact]
    public void The_guild_log_translates_the_goods_behind_their_number()
    {
        // The goods are looked up without the number before them, so "2 Loa nhỏ" is found under
        // "Loa nhỏ".
        Loc.Use("zh", new Dictionary<string, string> { [" đổi "] = " 兑换 ", ["Loa nhỏ"] = "小喇叭", [" điểm)"] = " 点)" });
        try
        {
            Assert.Equal("Lan 兑换 2 小喇叭 (40 点)", GuildText.Describe(new GuildLogView(GuildLogKind.ShopBuy, "Lan", 40, "2 Loa nhỏ", 0)));
        }
        finally
        {
            // The language is shared by the whole process. Without this step, even after a failed
            // check, tests that expect Vietnamese would get Chinese.
            Loc.Use("vi", null);
        }
    }
}
