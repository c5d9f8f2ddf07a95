/*
 * Keeps the latest accepted quiz state and the player's next message to the server. Apply opens
 * the window by itself when a state arrives, and the owner collects the message through TakeSend.
 */
namespace Zor.Client;

/// <summary>The quiz window.</summary>
public sealed class QuizPanel : IFramedPanel, ISessionScoped
{
    Request<(QuizAction Action, byte Index, byte Choice)> _send;

    public string Name => "quiz";
    public bool Visible { get; private set; }
    public Rect Bounds => default;
    public QuizStatePacket State { get; private set; }

    public void Apply(QuizStatePacket state)
    {
        // A rejection carries a reason rather than a round to show, so it neither replaces the
        // running state nor opens the window; Describe turns it into text.
        if (state.Phase != QuizPhase.Rejected) (State, Visible) = (state, true);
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

    public bool TakeSend(out QuizAction action, out byte index, out byte choice)
    {
        // The out values are defaults when nothing was waiting, so check the result first.
        var taken = _send.Take(out var asked);
        (action, index, choice) = asked;
        return taken;
    }

    public void ResetForNewSession() => Close();
    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }
}
