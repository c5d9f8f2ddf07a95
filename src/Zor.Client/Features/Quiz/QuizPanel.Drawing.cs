/*
 * Draws the quiz window from the state that Apply stored: during a round the question, its
 * countdown and the answers, afterwards the reward. Presses are not handled here but go through
 * Send or Close, which queue an action for TakeSend. While an action is unanswered, or the player
 * is asked about quitting, the answers are locked.
 */
namespace Zor.Client;

public sealed partial class QuizPanel
{
    const float Width = 460, Pad = 14, Line = 24, AnswerHeight = 34, AnswerPitch = 40, BarHeight = 8;
    const double HurrySeconds = 5;

    static readonly Color BarBack = new(0, 0, 0, 0.6f), BarGold = new(1, 0.8f, 0.35f), BarBad = new(1, 0.5f, 0.45f);

    static GuiStyle? _answerStyle;

    /// <summary>
    /// The index counts from 0, so index 2 of 10 reads 3/10.
    /// </summary>
    readonly Wording<(byte Index, byte Total)> _title = new(told => Loc.T("Vấn đáp — câu ") + (told.Index + 1) + "/" + told.Total);
    readonly Wording<int> _score = new(score => Loc.T("Trả lời đúng: ") + score + Loc.T(" câu"));
    readonly Wording<int> _countdown = new(seconds =>
        seconds > 0 ? Loc.T("Còn ") + seconds + Loc.T(" giây") : Loc.T("Hết giờ — đang chuyển câu…"));
    readonly Wording<int> _reward = new(gems =>
        gems > 0 ? Loc.T("Phần thưởng: ") + gems + Loc.T(" ngọc — đã gửi vào Thư.") : Loc.T("Lần này chưa đủ điểm nhận thưởng, mai cố gắng nhé!"));

    /// <summary>With their letters.</summary>
    string[] _answers = [];

    bool Finished => State.Phase == QuizPhase.Finished;
    /// <summary>
    /// Stays at 0 once the deadline has passed, until the server sends the next state.
    /// </summary>
    double SecondsLeft => Math.Max(0, _deadline - Clock.Unscaled);
    /// <summary>
    /// Measured at the width the text will have, which is less than 460 on a narrow screen. At
    /// least one line is kept, even without a question.
    /// </summary>
    float QuestionHeight =>
        Math.Max(Line, PanelText.ParagraphHeight(State.Question ?? "", Math.Min(Width, HudLayout.Safe.Width - 16) - 2 * Pad));

    /// <summary>
    /// Grows with the content: four answers and a question of one line give 160 + 24 + 204 = 388.
    /// The 204 holds header, countdown and the quit row.
    /// </summary>
    public Rect Bounds => UiFrame.Place(Width, Finished ? 170 : _answers.Length * AnswerPitch + QuestionHeight + 204, 0.35f);

    /// <summary>A button whose answer may take two lines.</summary>
    static GuiStyle AnswerStyle =>
        _answerStyle ??= new GuiStyle(UiSkin.Get().Button) { WordWrap = true, Alignment = TextAnchor.MiddleLeft, Padding = new Border(10, 10, 2, 2), FontSize = 13 };

    /// <summary>
    /// Built once for each state that Apply accepts, not at every draw; the first answer gets "A.
    /// ". Missing answers give an empty array, and so no buttons.
    /// </summary>
    void TellAnswers() => _answers = [.. (State.Answers ?? []).Select((answer, i) => (char)('A' + i) + ". " + answer)];

    public void Draw()
    {
        if (!Visible) return;
        var box = Bounds;
        UiFrame.Paint(box, Finished ? Loc.T("Vấn đáp — kết thúc") : _title.For((State.Index, State.Total)), 18);
        if (UiFrame.Close(box))
        {
            // Within a round the cross only asks, because closing ends the day's round; at the end
            // it closes at once.
            if (Finished) Close();
            else _confirmQuit = true;
        }

        var content = Rect.FromEdges(box.X + Pad, box.Y + 72, box.Right - Pad, box.Bottom);
        PanelText.Line(content with { Y = box.Y + 42, Height = Line }, _score.For(State.Score), UiInk.Good);
        if (Finished) DrawEnd(content);
        else DrawQuestion(content);
    }

    void DrawQuestion(Rect area)
    {
        var left = SecondsLeft;
        var hurry = left <= HurrySeconds;
        var line = area with { Height = Line };
        // Rounded up, so 0.4 seconds still read as 1, and the text for time run out appears only
        // at 0.
        PanelText.Right(line, _countdown.For((int)Math.Ceiling(left)), hurry ? UiInk.Bad : UiInk.Gold);
        var bar = line with { Y = area.Y + Line, Height = BarHeight };
        Gui.Fill(bar, BarBack);
        // _questionSeconds is at least 1, so the division holds; the clamp keeps the bar inside
        // its frame.
        Gui.Fill(bar with { Width = bar.Width * (float)Math.Clamp(left / _questionSeconds, 0, 1) }, hurry ? BarBad : BarGold);
        var question = area with { Y = area.Y + 40, Height = QuestionHeight };
        PanelText.Paragraph(question, State.Question, UiInk.Text);
        // Locked once time is up, while an earlier action awaits its reply, and while quitting is
        // being confirmed. This keeps a second press from sending another answer.
        DrawAnswers(area with { Y = question.Bottom + 10, Height = AnswerHeight }, left > 0 && !_answer.Waiting && !_confirmQuit);
        DrawQuit(area with { Y = area.Bottom - 44, Height = 30 });
    }

    void DrawAnswers(Rect row, bool open)
    {
        // The choice is the answer's position, and State.Index tells the server which question it
        // belongs to.
        for (var i = 0; i < _answers.Length; i++, row.Y += AnswerPitch)
            if (Gui.Button(row, _answers[i], AnswerStyle, enabled: open)) Send(QuizAction.Answer, State.Index, (byte)i);
    }

    void DrawQuit(Rect row)
    {
        var hint = row with { Y = row.Y - 26, Height = Line };
        var right = row with { X = row.Right - 120, Width = 120 };
        if (!_confirmQuit)
        {
            PanelText.Line(hint, Loc.T("Đóng bảng là kết thúc lượt hôm nay. Hết giờ thì câu tính sai."), UiInk.Dim);
            // Opens the question below instead of quitting; nothing is sent yet.
            if (UiButton.Draw(right, Loc.T("Thôi"), !_answer.Waiting)) _confirmQuit = true;
            return;
        }

        PanelText.Line(hint, Loc.T("Kết thúc lượt hôm nay? Điểm đang có được chốt, không chơi lại được."), UiInk.Bad);
        // Close sends the quit because the round is still on. From DrawEnd it sends nothing, as
        // the phase is then Finished.
        if (UiButton.Draw(row with { Width = 130 }, Loc.T("Kết thúc lượt"))) Close();
        if (UiButton.Draw(right, Loc.T("Chơi tiếp"))) _confirmQuit = false;
    }

    void DrawEnd(Rect area)
    {
        PanelText.Paragraph(area with { Height = 44 }, _reward.For(State.RewardGems), State.RewardGems > 0 ? UiInk.Gold : UiInk.Text);
        if (UiButton.Draw(new Rect(area.Right - 100, area.Bottom - 44, 100, 30), Loc.T("Đóng"))) Close();
    }
}
