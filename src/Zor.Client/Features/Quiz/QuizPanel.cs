namespace Zor.Client;

/// <summary>The window of the daily quiz: a question with its countdown and answers, and what the round earned at its end.</summary>
public sealed partial class QuizPanel : IFramedPanel
{
    Request<(QuizAction Action, byte Index, byte Choice)> _send;

    /// <summary>Unscaled time at which the question runs out, and the seconds that it had.</summary>
    double _deadline;
    double _questionSeconds = 1;

    /// <summary>An action has not been answered.</summary>
    Awaited _answer;

    /// <summary>The player is asked whether to end the day's round.</summary>
    bool _confirmQuit;

    public string Name => "quiz";
    public bool Visible { get; private set; }
    public QuizStatePacket State { get; private set; }
    public bool InRound => Visible && State.Phase == QuizPhase.Question;

    /// <summary>A rejection leaves the window as it is.</summary>
    public void Apply(QuizStatePacket state)
    {
        _answer.Answered();
        if (state.Phase == QuizPhase.Rejected) return;
        if (state.Phase == QuizPhase.Question)
        {
            // The same question told again must not shrink its bar.
            var isNew = !InRound || state.Index != State.Index;
            _deadline = Clock.Unscaled + state.SecondsLeft;
            if (isNew || state.SecondsLeft > _questionSeconds) _questionSeconds = Math.Max(1, (int)state.SecondsLeft);
        }
        else _confirmQuit = false;

        (State, Visible) = (state, true);
        TellAnswers();
    }

    public static string Describe(QuizStatePacket state) => state.Reason switch
    {
        QuizRejection.Closed =>
            Loc.T("Vấn đáp mở lúc ") + QuizRules.Clock(state.OpenMinute) + "–" + QuizRules.Clock(state.CloseMinute) + Loc.T(" mỗi ngày."),
        QuizRejection.AlreadyPlayed => Loc.T("Hôm nay bạn đã tham gia vấn đáp, mai quay lại nhé."),
        QuizRejection.NotNearNpc => Loc.T("Hãy đứng gần NPC vấn đáp."),
        QuizRejection.Dead => Loc.T("Không thể trả lời khi đã gục."),
        QuizRejection.Busy => Loc.T("Máy chủ đang bận, thử lại sau giây lát."),
        _ => Loc.T("Không tham gia vấn đáp được."),
    };

    void Send(QuizAction action, byte index = 0, byte choice = 0)
    {
        _send.Ask((action, index, choice));
        _answer.Ask();
    }

    public bool TakeSend(out QuizAction action, out byte index, out byte choice)
    {
        var taken = _send.Take(out var asked);
        (action, index, choice) = asked;
        return taken;
    }

    /// <summary>Whoever closes the window in the middle of a round ends it for the day.</summary>
    public void Close()
    {
        if (InRound) Send(QuizAction.Quit);
        (Visible, _confirmQuit) = (false, false);
    }

    public bool ContainsMouse(Vector2 mouse) => Visible && Bounds.Contains(mouse);
}
