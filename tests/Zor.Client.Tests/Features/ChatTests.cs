/*
 * Drives the chat panel with a log and a social state through hand-made input, and reads the
 * result from the log's counts, the panel's drafts and the canvas nodes. Lines go into the log
 * first, and a tick then lays them out, so a test that looks at nodes or clicks on them ticks
 * before. Keys and clicks go through static input classes, which is why the constructor puts the
 * static screen and interface state in order before it builds the canvas. Dispose takes the canvas
 * down again after each test.
 */
using System.Numerics;
using Zor.Engine;
using Zor.Engine.Tests;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class ChatTests : IDisposable
{
    /// <summary>
    /// The player's own name. Some lines below spell it TOI, and they must still count as his.
    /// </summary>
    const string Me = "Toi";

    readonly CanvasRoot _canvas = new("Test", 0);
    readonly ChatLog _log = new();
    readonly SocialState _social = new();
    readonly ChatPanel _chat = new();

    public ChatTests()
    {
        // These are static and outlive a test. The size of 1280 by 720 is what the positions and
        // ranges below are reckoned with.
        CanvasRoot.Arbiter = null;
        Gui.Reset();
        (Screen.Width, Screen.Height, Screen.Dpi) = (1280, 720, 0);
        TouchInput.Forced = false;
        _chat.Bind(_social);
        _chat.BuildCanvas(_canvas);
    }

    public void Dispose() => _canvas.Destroy();

    /// <summary>
    /// A tag's number is one above its sprite: [e5] gives sprite 4 and [e01] gives sprite 0. Zero,
    /// 17, three digits, a capital E or a missing bracket leave it as text. A typed &lt; gets a
    /// zero-width space behind it, so it can't begin a tag. An item's link closes the line's colour
    /// before it and opens it again after it, and here just the first of two bracketed names
    /// becomes a link.
    /// </summary>
    [Theory]
    [InlineData("hay [e5]!", "hay <sprite=4>!")]
    [InlineData("[e16][e01]", "<sprite=15><sprite=0>")]
    [InlineData("[e0][e17][e123][E5][e7", "[e0][e17][e123][E5][e7")]
    [InlineData("a<b", "a<\u200Bb")]
    [InlineData("『Kiếm』 『Đao』", "</color><link=\"item\"><color=#FF0000>『Kiếm』</color></link><color=#00FF00> 『Đao』")]
    [InlineData("『Kiếm", "『Kiếm")]
    public void Lines_become_mark_up_and_typed_tags_stay_text(string typed, string markup) =>
        Assert.Equal("<color=#00FF00>" + markup + "</color>", ChatRichText.Build(typed, "00FF00", -1, "FF0000"));

    /// <summary>
    /// A helper's line is found in the table under its text in curly quotes, which are taken off
    /// again. "Nam" has an entry without quotes, so a player who says that word keeps it.
    /// </summary>
    [Fact]
    public void Only_the_lines_of_helpers_are_translated()
    {
        Loc.Use("zh", new() { ["Nam"] = "男", ["“Đi thôi!”"] = "“走吧！”" });
        try
        {
            Assert.Equal(
                ["[Khu] Lan: Nam", "[Khu] Lan: 走吧！"],
                new[] { "Nam", "Đi thôi!" }.Select(text => ChatLog.Format(new ChatLog.Line(ChatChannel.Zone, "Lan", "", text))));
        }
        finally
        {
            // The language is static, so it must go back even when the assertion fails, or later
            // tests would read Chinese.
            Loc.Use("vi", null);
        }
    }

    [Fact]
    public void Words_that_wrap_do_not_stand_where_lines_begin()
    {
        // The text repeats the head of a line, so a wrapped part that began at the left edge would
        // pass for a message from Hung.
        _log.Add(ChatChannel.Zone, "Lan", "", string.Concat(Enumerable.Repeat("[Khu] Hung: chào ", 9)));
        Tick();
        var letters = ((ScrollNode)_canvas.Find("Chat")!.Find("Log")!).Content.Children.OfType<TextNode>().Single().Info.Characters;
        // Without this the next check would hold for a text that never wrapped, as it would have
        // no letters to look at.
        Assert.True(letters[^1].Line > 0);
        Assert.All(letters.Where(letter => letter.Line > 0), letter => Assert.True(letter.Box.X > letters[2].Box.X));
    }

    [Fact]
    public void Each_tab_shows_and_counts_its_own_lines()
    {
        foreach (var (channel, sender, target) in new[]
        {
            (ChatChannel.World, "Lan", ""), (ChatChannel.Speaker, "Lan", ""), (ChatChannel.Private, "Lan", Me), (ChatChannel.Private, "TOI", "Lan"),
            (ChatChannel.Private, "Hung", Me),
        })
            _log.Add(channel, sender, target, "chào", seen: sender == "TOI");

        // The speaker's line counts under World, which makes 2 there and 0 under Speaker. The
        // player's own whisper was added as seen, so of three private lines two are unread.
        Assert.Equal((2, 0, 2, 4), (_log.Unread(ChatChannel.World), _log.Unread(ChatChannel.Speaker), _log.Unread(ChatChannel.Private), _log.UnreadTotal));
        Assert.Equal((2, 2, 3, 5), (Count(ChatChannel.World, ""), Count(ChatChannel.Private, "lan"), Count(ChatChannel.Private, ""), Count(null, "")));

        var partners = new List<string>();
        _log.CopyWhisperPartners(partners, Me, 8);
        // Partners come with the latest first, and a whisper counts for its partner whichever of
        // the two sent it.
        Assert.Equal(["Hung", "Lan"], partners);
        _log.MarkReadFrom("LAN");
        Assert.Equal((0, 1), (_log.UnreadFrom("Lan"), _log.UnreadFrom("hung")));

        _chat.BeginWhisper(_log, "Lan");
        _log.Add(ChatChannel.Private, "Lan", Me, "đây");
        // A new name must reach senders and targets in the log as well as the open talk. If the
        // own name stayed behind, the old whispers would no longer be found for "Moi".
        foreach (var (old, name) in new[] { ("TOI", "Moi"), ("Lan", "Linh") }) _chat.Rename(_log, old, name);
        // The list still holds the names from before, so the copy has to clear it first.
        _log.CopyWhisperPartners(partners, "Moi", 8);
        Assert.Equal(["Linh", "Hung"], partners);
        Assert.Equal(("Linh", 1), (_chat.PrivateTarget, _log.UnreadFrom("Linh")));

        // No filter takes the lines of all channels, and an empty partner those of all partners.
        int Count(ChatChannel? filter, string partner)
        {
            var lines = new List<ChatLog.Line>();
            _log.CopyTo(lines, filter, partner, Me);
            return lines.Count;
        }
    }

    [Fact]
    public void A_talk_with_one_player_leaves_the_whispers_of_others_unread()
    {
        _chat.BeginWhisper(_log, "Lan");
        foreach (var sender in new[] { "Hung", "Lan" })
        {
            _log.Add(ChatChannel.Private, sender, Me, "chào");
            // Marks just what the open talk with Lan shows: her line is read, and that of Hung
            // stays unread.
            _chat.MarkShownRead(_log);
        }

        Assert.Equal(("Hung", 1), (_log.LastUnreadFrom(Me), _log.Unread(ChatChannel.Private)));
        // Turning to Hung is enough to read his line; no call to MarkShownRead follows.
        _chat.BeginWhisper(_log, "Hung");
        Assert.Equal(("", 0), (_log.LastUnreadFrom(Me), _log.Unread(ChatChannel.Private)));
    }

    [Fact]
    public void A_typed_line_is_sent_once_and_comes_back_when_refused()
    {
        _chat.BeginWhisper(_log, "Lan");
        // The spaces at both ends are cut before the line is sent.
        Type(" chào ");
        Keyboard.Press(Key.Return, default);
        Assert.True(_chat.TakeDraft(out var line));
        Assert.Equal((ChatChannel.Private, "Lan", "chào"), (line.Channel, line.Target, line.Text));
        // Taking a draft uses it up, so one Return can't send the line twice.
        Assert.False(_chat.TakeDraft(out _));

        // Whoever speaks with somebody else by now doesn't find it in his line.
        _chat.BeginWhisper(_log, "Hung");
        _chat.RestoreDraft(line);
        Assert.False(Send(out _));
        _chat.BeginWhisper(_log, "Lan");
        _chat.RestoreDraft(line);
        Assert.True(Send(out var again));
        Assert.Equal(line, again);

        // False means that Return found nothing to send, which shows that the restored line wasn't
        // put in the field.
        bool Send(out ChatMessagePacket sent)
        {
            Tick();
            Keyboard.Press(Key.Return, default);
            return _chat.TakeDraft(out sent);
        }
    }

    /// <summary>A small letter is said, and comes back as a capital or as other words (*); ! is a refusal, and . a long while.</summary>
    [Theory]
    [InlineData("aAb!", "b")]
    [InlineData("a*b!!", "b")]
    [InlineData("abcA!!", "bc")]
    [InlineData("ab!c!", "bc")] // Nothing comes back at all,
    [InlineData("ab!A.c!", "bc")] // or late.
    [InlineData("a.!", "")]
    public void Only_the_line_that_was_refused_is_given_back(string course, string refused)
    {
        var said = new SaidLines();
        var back = "";
        // In "abcA!!" the A answers a, so the first refusal gives b and the second c. In "ab!c!"
        // nothing was heard, yet the first refusal gives b and not a. In "a.!" the line has grown
        // too old, and a refusal without a line adds nothing.
        foreach (var step in course)
            if (char.IsLower(step)) said.Add(new ChatMessagePacket { Text = step.ToString() });
            else if (step == '!') back += said.TakeRefused(ChatChannel.Zone)?.Text;
            else if (step == '.') Clock.Now += 10;
            else said.Hear(new ChatBroadcastPacket { Text = char.ToLowerInvariant(step).ToString() });

        Assert.Equal(refused, back);
    }

    [Fact]
    public void Opened_under_a_window_it_does_not_take_the_keys_later()
    {
        _chat.Open(_log);
        _chat.TickCanvas(_log, Me, show: false);
        Tick();
        Type("d");
        Tick();
        // Had the letter landed in the chat's field, this would make a draft of it.
        _chat.RequestSend();
        Assert.False(_chat.TakeDraft(out _));
    }

    [Fact]
    public void Opening_brings_back_a_line_for_typing_that_was_folded_away()
    {
        for (var i = 0; i < 2; i++)
        {
            Tick();
            // The bounds are read after the tick on each turn, so the click follows the panel if
            // its size changes.
            Click(new Vector2(_chat.Bounds.Right - 20, _chat.Bounds.Bottom - 47));
        }

        Assert.True(_chat.BodyHidden);
        _chat.Open(_log);
        Assert.False(_chat.BodyHidden);
    }

    [Fact]
    public void A_click_on_a_line_opens_the_menu_of_who_said_it()
    {
        // Lan is blocked beforehand so that the menu offers to lift the block.
        _social.ApplyBlockPage(0, ["Lan"]);
        for (var i = 0; i < 3; i++) _log.Add(ChatChannel.Zone, Me, "", "của tôi");
        _log.Add(ChatChannel.Zone, "Lan", "", "chào");
        Tick();
        var row = _chat.Bounds.Position + new Vector2(40, 15);
        Click(row);
        Assert.False(_chat.MenuOpen);
        // Lan's line stands below the three of the player himself, on which a click opens no menu.
        Click(row + new Vector2(0, 54));
        Assert.True(_chat.MenuOpen);

        Clock.Frame++;
        // Near the screen's foot the whole menu still shows; its last row lifts the block.
        var script = new GuiScript(_chat.DrawOverlays);
        // 14 above the lower edge lies in the last row only if the menu was moved up to fit.
        script.Click(row.X, 720 - 14);
        Assert.True(_chat.Names.Take(out var choice, out var name));
        Assert.Equal((NameChoice.Unblock, "Lan", false), (choice, name, _chat.MenuOpen));
    }

    [Fact]
    public void The_list_for_whispers_stays_on_the_screen_however_many_friends_there_are()
    {
        // As many friends as the rules allow make the longest list; growing upwards unchecked, it
        // would begin above 0.
        _social.ApplyFriendPage(0, [.. Enumerable.Range(0, FriendRules.MaxFriends).Select(i => new FriendView("Bạn " + i, 1, "", true, 0))]);
        _chat.BeginWhisper(_log, "");
        Tick();
        var window = _canvas.Find("Chat")!;
        Click(window.Find("Target")!.CanvasRect.Center);
        Tick();
        var list = window.Find("Targets")!;
        Assert.True(list.Active);
        Assert.InRange(list.CanvasRect.Y, 0, 720);
    }

    /// <summary>Beside an open window the chat shows only while somebody types in it.</summary>
    [Fact]
    public void The_search_for_whom_to_whisper_to_belongs_to_the_chat()
    {
        _chat.BeginWhisper(_log, "");
        Tick();
        var button = _canvas.Find("Chat")!.Find("Target")!.CanvasRect.Center;
        ClickAndTick(button);
        Type("La");
        Assert.True(_chat.Typing);
        // The second click closes the list and gives the keys back to the line, so "La" stays out
        // of what is sent.
        ClickAndTick(button);
        Type("chào");
        Keyboard.Press(Key.Return, default);
        Assert.True(_chat.TakeDraft(out var line));
        Assert.Equal("chào", line.Text);

        ClickAndTick(button);
        Keyboard.Press(Key.Escape, default);
        Tick();
        // Escape closes just the list; the chat itself goes on typing.
        Assert.Equal((false, true), (_canvas.Find("Chat")!.Find("Targets")!.Active, _chat.Typing));

        void ClickAndTick(Vector2 point)
        {
            Clock.Unscaled += 1;
            Click(point);
            Tick();
        }
    }

    [Fact]
    public void New_lines_pull_the_log_down_unless_older_ones_are_read()
    {
        for (var i = 0; i < 20; i++) _log.Add(ChatChannel.Zone, "Lan", "", "dòng " + i);
        Tick();
        var scroll = (ScrollNode)_canvas.Find("Chat")!.Find("Log")!;
        Assert.Equal(0, scroll.Position);
        // Position 0 is the bottom of the log, so this stands for somebody reading older lines.
        scroll.Position = 0.5f;
        var stands = scroll.Content.Offset.Y;
        _log.Add(ChatChannel.Zone, "Lan", "", "mới");
        Tick();
        Assert.Equal(stands, scroll.Content.Offset.Y, 1f);

        // So close to the bottom counts as being there, and the next line pulls the log down.
        scroll.Position = 0.02f;
        _log.Add(ChatChannel.Zone, "Lan", "", "mới nữa");
        Tick();
        Assert.Equal(0, scroll.Position);
    }

    [Fact]
    public void Lines_that_a_full_log_drops_do_not_move_the_one_that_is_read()
    {
        for (var i = 0; i < ChatLog.Capacity; i++) _log.Add(ChatChannel.Zone, "Lan", "", "dòng " + i);
        Tick();
        var scroll = (ScrollNode)_canvas.Find("Chat")!.Find("Log")!;
        scroll.Position = 0.5f;
        // The < belongs to the closing tag and ends the number, so "dòng 1000" wouldn't match. The
        // node is kept over the ticks, which asks that a row stays with its line.
        var read = scroll.Content.Children.OfType<TextNode>().Single(row => row.Text.Contains("dòng 100<"));
        var stands = read.CanvasRect.Y;
        for (var i = 0; i < 3; i++)
        {
            _log.Add(ChatChannel.Zone, "Lan", "", "mới");
            Tick();
        }

        Assert.Equal(stands, read.CanvasRect.Y, 1f);
    }

    [Fact]
    public void Chat_that_stands_still_allocates_nothing()
    {
        for (var i = 0; i < 20; i++) _log.Add(ChatChannel.Private, "Lan", Me, "dòng " + i, false, false, default, 7);
        // The log is the same at every tick, so no row, text or list may be built anew.
        Assert.Equal(0, Garbage.Of(Tick));
    }

    [Fact]
    public void A_new_line_in_a_full_log_writes_only_itself()
    {
        for (var i = 0; i < ChatLog.Capacity + 5; i++) Add(i);
        Tick();
        var before = GC.GetAllocatedBytesForCurrentThread();
        Add(1000);
        Tick();
        // Counts this thread alone, so tests that run beside it don't disturb the sum. The bound
        // leaves room for one row, not for writing the whole log again.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 200_000);

        // Every row stands in its place, also the one that was the first.
        var rows = ((ScrollNode)_canvas.Find("Chat")!.Find("Log")!).Content.Children.OfType<TextNode>().OrderByDescending(row => row.CanvasRect.Y).ToList();
        Assert.Equal(ChatLog.Capacity, rows.Count);
        Assert.Contains("dòng 1000", rows[0].Text);
        Assert.Contains("dòng 6", rows[^1].Text);

        void Add(int i) => _log.Add(ChatChannel.Zone, "Lan", "", "dòng " + i);
    }

    void Tick() => _chat.TickCanvas(_log, Me, show: true);

    static void Type(string text)
    {
        foreach (var letter in text) Keyboard.Letter(letter);
    }

    /// <summary>
    /// Press and release are queued at one point and then handled in a single run, which makes them
    /// a click.
    /// </summary>
    static void Click(Vector2 point)
    {
        CanvasEvents.Push(EventType.MouseDown, point);
        CanvasEvents.Push(EventType.MouseUp, point);
        CanvasEvents.Run(point);
    }
}
