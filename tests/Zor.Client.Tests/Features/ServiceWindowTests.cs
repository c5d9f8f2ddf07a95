/*
 * Plays the windows for mail, gift codes, quiz, exchange, rankings and news against hand-made
 * packets, without a server. A test applies a packet to a panel, clicks at places reckoned from
 * the panel's bounds, and takes out the request that the panel wants to send. Taking a request
 * removes it, so a second take that yields nothing proves that nothing was sent twice. All panels
 * share one stack, which the script ticks and draws in each frame.
 */
using Zor.Engine;
using Zor.Engine.Tests;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>The windows of mail, rankings, quiz, exchange and news, clicked like a player would.</summary>
public sealed class ServiceWindowTests : ItemTest
{
    readonly PanelStack _stack = new();
    readonly GuiScript _script;
    readonly MailPanel _mail = new();
    readonly QuizPanel _quiz = new();
    readonly ExchangePanel _exchange = new();
    readonly LeaderboardPanel _ranks = new();
    readonly NewsPanel _news = new();
    readonly TopUpPanel _topUp = new();

    /// <summary>
    /// Real time in whole seconds, which moving the test's Clock does not change.
    /// </summary>
    static long Now => DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    public ServiceWindowTests()
    {
        foreach (var panel in (IPanel[])[_mail, _quiz, _exchange, _ranks, _news, _topUp]) _stack.Register(panel);
        _script = new GuiScript(() =>
        {
            _stack.Tick();
            _stack.DrawAll();
        });
    }

    static MailHeader Letter(long id, MailFlags flags = MailFlags.None) =>
        new() { MailId = id, Title = "Thư " + id, Sender = "Hệ thống", Flags = flags, ExpiresAtUnix = Now + 90_000 };

    /// <summary>
    /// Empties the mail panel's pending requests in the order they were made, so each call returns
    /// only what came up since the last one.
    /// </summary>
    List<(MailAction, long)> Asked()
    {
        var asked = new List<(MailAction, long)>();
        while (_mail.TakeSend(out var action, out var id)) asked.Add((action, id));
        return asked;
    }

    /// <summary>
    /// Rows are 52 apart and the first is hit 70 below the top edge: row 1 lies at 122.
    /// </summary>
    void ClickMail(int row) => _script.Click(_mail.Bounds.X + 60, _mail.Bounds.Y + 70 + 52 * row);
    void ClickDelete() => _script.Click(_mail.Bounds.X + 50, _mail.Bounds.Bottom - 22);

    [Fact]
    public void A_mail_is_read_emptied_and_only_then_deleted()
    {
        _mail.Open();
        _mail.ApplyList(new MailListPacket { Page = 0, PageCount = 2, Mails = [Letter(1, MailFlags.HasAttachment)] });
        // The list stays empty until the last of its pages has come.
        Assert.Empty(_mail.Mails);
        _mail.ApplyList(new MailListPacket { Page = 1, PageCount = 2, Mails = [Letter(2)] });
        Assert.Equal([(MailAction.List, 0)], Asked());

        _script.Frame();
        // Mail 2 is chosen first and mail 1 after it, so the answer about mail 2 comes too late
        // and must not be shown.
        ClickMail(1);
        ClickMail(0);
        Assert.Equal([(MailAction.Open, 2), (MailAction.Open, 1)], Asked());
        _mail.ApplyDetail(new MailDetailPacket { MailId = 2, Body = "Muộn" });
        Assert.Null(_mail.Detail);
        _mail.ApplyDetail(new MailDetailPacket { MailId = 1, Gold = 5, Items = [new() { Kind = ItemKind.Armor, Id = 1, Count = 1 }] });
        // Mail 1 still holds its gold and armor, so the click on delete sends nothing.
        ClickDelete();
        Assert.Empty(Asked());

        _script.Click(_mail.Bounds.Right - 217, _mail.Bounds.Bottom - 46 - 10 - 25);
        Assert.Equal([(MailAction.Claim, 1)], Asked());
        _mail.ApplyResult(new MailResultPacket { Action = MailAction.Claim, MailId = 1 });
        // A successful claim makes the panel ask for both the list and the open mail again, rather
        // than trust its old copy.
        Assert.Equal([(MailAction.List, 0), (MailAction.Open, 1)], Asked());
        // Now the header carries the Claimed flag, and the same click on delete goes through.
        _mail.ApplyList(new MailListPacket { PageCount = 1, Mails = [Letter(1, MailFlags.HasAttachment | MailFlags.Claimed)] });
        ClickDelete();
        Assert.Equal([(MailAction.Delete, 1)], Asked());
        _mail.ApplyResult(new MailResultPacket { Action = MailAction.Delete, MailId = 1 });
        Assert.Null(_mail.Detail);
    }

    [Fact]
    public void After_a_refused_gift_code_the_next_one_is_typed_at_once()
    {
        var codes = new GiftcodePanel();
        _stack.Register(codes);
        codes.Open();
        _script.Frame();
        // Typed letters are sent in upper case.
        Assert.Equal("SAI", Sent("sai"));
        codes.Apply(new() { Result = GiftcodeResult.NotFound, Preview = true });
        _script.Frame();
        // Nothing is clicked or erased in between: the field must have the focus again and be
        // empty, or the code would read SAIMIRKOL or not be sent.
        Assert.Equal("MIRKOL", Sent("mirkol"));

        string Sent(string typed)
        {
            _script.Type(typed);
            _script.Press(Key.Return);
            codes.TakeSend(out var code, out _);
            return code;
        }
    }

    [Fact]
    public void A_refused_list_of_mails_is_asked_for_again_after_a_while()
    {
        _mail.Open();
        Assert.Equal([(MailAction.List, 0)], Asked());
        _mail.ApplyResult(new MailResultPacket { Action = MailAction.List, Result = MailResult.TooFast });
        Assert.Empty(Asked());
        // The refused request is not repeated at once, but after 2 seconds on the clock, and then
        // just once.
        Clock.Now += 2;
        Assert.Equal([(MailAction.List, 0)], Asked());
        Assert.Empty(Asked());
    }

    /// <summary>
    /// Time is cut down to whole days, then to whole hours: 25 hours give 1 day and 90 minutes give
    /// 1 hour. Anything under an hour, even a time already past, reads as about to expire.
    /// </summary>
    [Theory]
    [InlineData(25 * 3600 + 30, "còn 1 ngày")]
    [InlineData(90 * 60, "còn 1 giờ")]
    [InlineData(59 * 60, "sắp hết hạn")]
    [InlineData(-5, "sắp hết hạn")]
    public void A_mail_tells_how_long_it_stays(int seconds, string text) => Assert.Equal(text, MailPanel.Remaining(Now + seconds));

    static QuizStatePacket Question(byte index, byte seconds) =>
        new() { Phase = QuizPhase.Question, Index = index, Total = 5, Question = "?", Answers = ["Một", "Hai"], SecondsLeft = seconds };

    /// <summary>
    /// Answers are 40 apart and are measured up from the bottom edge of the window.
    /// </summary>
    void ClickAnswer(int answer) => _script.Click(_quiz.Bounds.Center.X, _quiz.Bounds.Bottom - 204 - 80 + 146 + 17 + 40 * answer);

    [Fact]
    public void A_question_takes_one_answer_in_time_and_closing_gives_the_round_up()
    {
        _quiz.Apply(Question(0, 10));
        ClickAnswer(1);
        // The first click has settled the answer, so choice 1 is sent and this second click
        // changes nothing.
        ClickAnswer(0);
        Assert.True(_quiz.TakeSend(out var action, out var index, out var choice));
        Assert.Equal((QuizAction.Answer, 0, 1), (action, index, choice));
        Assert.False(_quiz.TakeSend(out _, out _, out _));

        _quiz.Apply(Question(1, 10));
        // The question had 10 seconds left, so after 11 a click no longer answers it.
        Clock.Unscaled += 11;
        ClickAnswer(0);
        Assert.False(_quiz.TakeSend(out _, out _, out _));
        // A rejected answer does not end the round, which is why closing the window still has to
        // send Quit.
        _quiz.Apply(new QuizStatePacket { Phase = QuizPhase.Rejected });
        Assert.True(_quiz.InRound);
        _quiz.Close();
        Assert.True(_quiz.TakeSend(out action, out _, out _));
        Assert.Equal(QuizAction.Quit, action);

        // Once the quiz is finished there is no round to give up, and closing sends nothing.
        _quiz.Apply(new QuizStatePacket { Phase = QuizPhase.Finished });
        _quiz.Close();
        Assert.False(_quiz.TakeSend(out _, out _, out _));
    }

    [Fact]
    public void Gems_are_exchanged_as_far_as_there_are_any_and_once_at_a_time()
    {
        _exchange.Open();
        void Exchange() => _script.Click(_exchange.Bounds.X + 80, _exchange.Bounds.Bottom - 30);
        // Nine gems are too few for an exchange, so the click asks for nothing.
        _exchange.Bind(9);
        Exchange();
        Assert.False(_exchange.TakeSend(out _));
        _exchange.Bind(1000);
        // This button raises the amount to all 1000 gems.
        _script.Click(_exchange.Bounds.Right - 40, _exchange.Bounds.Y + 92);
        Exchange();
        // The first request is still waiting, so the second click adds none.
        Exchange();
        Assert.True(_exchange.TakeSend(out var gems));
        Assert.Equal(1000, gems);
        Assert.False(_exchange.TakeSend(out _));
    }

    /// <summary>
    /// Level and guild values pack two numbers, with the level in units of 10^12: 3_000_002_500_000
    /// is level 3 and a remainder of 2,500,000. Enhance counts tenths of a percent and stops at
    /// 65535, so 70,000 reads as 6553,5%.
    /// </summary>
    [Theory]
    [InlineData(LeaderboardBoard.Level, 57_000_000_123_456, "Cấp 57")]
    [InlineData(LeaderboardBoard.Guild, 3_000_002_500_000, "Cấp 3 · 2,500,000")]
    [InlineData(LeaderboardBoard.Enhance, 125, "+12,5%")]
    [InlineData(LeaderboardBoard.Enhance, 70_000, "+6553,5%")]
    [InlineData(LeaderboardBoard.PvpWins, 1234, "1,234")]
    public void Rankings_read_their_values(LeaderboardBoard board, long value, string text) =>
        Assert.Equal(text, LeaderboardPanel.Describe(board, value));

    [Fact]
    public void The_row_of_a_ranking_offers_what_fits_the_player()
    {
        var social = new SocialState();
        // The blocked name is Lan and the row says lan. The menu must still offer to unblock, so
        // names are compared without regard to case.
        social.ApplyBlockPage(0, ["Lan"]);
        _ranks.Bind(social, "Thanh");
        _ranks.Open();
        Assert.True(_ranks.TakeRequest(out var board, out _));
        Assert.Equal(LeaderboardBoard.Level, board);
        _ranks.Apply(new LeaderboardPacket { Board = LeaderboardBoard.Guild, Rows = [new() { Rank = 1, Name = "Bang" }] });
        _ranks.Apply(new LeaderboardPacket { Rows = [new() { Rank = 1, Name = "lan" }, new() { Rank = 2, Name = "Thanh" }] });

        _script.Frame();
        // The middle of the first row; the next row lies 26 lower.
        var row = (X: _ranks.Bounds.X + 100, Y: _ranks.Bounds.Y + 80 + 26 + 13);
        _script.Click(row.X, row.Y);
        // Inspect, whisper, befriend, unblock.
        _script.Click(row.X, row.Y + 13 + 3 + 3.5f * 22);
        Assert.True(_ranks.Names.Take(out var choice, out var name));
        Assert.Equal((NameChoice.Unblock, "lan"), (choice, name));

        // The second row is the player's own, Thanh, and a click where its menu would be yields no
        // choice.
        _script.Click(row.X, row.Y + 26);
        _script.Click(row.X, row.Y + 26 + 13 + 3 + 1.5f * 22);
        Assert.False(_ranks.Names.Take(out _, out _));
    }

    [Fact]
    public void News_are_new_until_they_were_seen()
    {
        // The first event has already ended and the second is still running, so the badge stems
        // from the second.
        LiveEventsPacket events = new() { Events = [new() { Id = 1, EndsAtUnix = Now - 1 }, new() { Id = 2, Title = "Hội", EndsAtUnix = Now + 999 }] };
        _news.Apply(events);
        Assert.True(_news.HasBadge);
        _news.Toggle();
        _script.Frame();
        _news.Toggle();
        Assert.False(_news.HasBadge);
    }

    [Fact]
    public void Open_windows_allocate_nothing()
    {
        _mail.Open();
        _mail.ApplyList(new MailListPacket { PageCount = 1, Mails = [Letter(1, MailFlags.HasAttachment)] });
        // The mail must be chosen before its detail is applied, since details of another mail are
        // dropped.
        ClickMail(0);
        _mail.ApplyDetail(new MailDetailPacket { MailId = 1, Body = "Quà", Items = [new() { Kind = ItemKind.Armor, Id = 1, Count = 1 }] });
        _quiz.Apply(Question(0, 200));
        _exchange.Open();
        _ranks.Open();
        _ranks.Apply(new LeaderboardPacket { MyRank = 1, Rows = [new() { Rank = 1, Name = "Lan" }] });
        _news.Apply(new LiveEventsPacket { Events = [new() { Id = 2, Title = "Hội", EndsAtUnix = Now + 9999 }] });
        _news.Open();
        _topUp.Open();
        _topUp.ShowOrder(new TopUpOrderDto("ZOR1", Status: "expired"), 0);
        _script.Frame();
        // The delegate is made before the measurement, because making it inside would count as
        // garbage.
        Action draw = _stack.DrawAll;
        Assert.Equal(0, Garbage.Of(() =>
        {
            // Emptied before each run, so that the quads do not pile up and make the list grow.
            QuadList.Screen.Clear();
            Gui.Run(draw);
        }));
    }
}
