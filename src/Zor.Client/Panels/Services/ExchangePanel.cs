/*
 * Holds the state of the gem exchange and words its results. Requests to exchange or to top up
 * wait until the owner takes them, and the answer comes back through Apply, which turns it into
 * Message.
 */
namespace Zor.Client;

/// <summary>The window that turns gems into gold.</summary>
public sealed class ExchangePanel : IFramedPanel
{
    Request<int> _send;
    Request<bool> _topUp;

    public string Name => "exchange";
    public bool Visible { get; private set; }
    public Rect Bounds => default;
    public string Message { get; private set; } = "";

    public void Apply(ExchangeResultPacket result) => Message = Describe(result);

    /// <summary>
    /// The Ok text uses the amounts in the result, not those asked for. The upper limit comes from
    /// ExchangeRules, so the text follows the rule when it changes.
    /// </summary>
    public static string Describe(ExchangeResultPacket result) => result.Result switch
    {
        ExchangeResult.Ok =>
            Loc.T("Đã đổi ") + Money.Format(result.Gems) + Loc.T(" ngọc lấy ") + Money.Format(result.Gold) + Loc.T(" vàng."),
        ExchangeResult.NotEnoughGems => Loc.T("Không đủ ngọc."),
        ExchangeResult.BadAmount => Loc.T("Mỗi lần đổi từ 1 tới ") + Money.Format(ExchangeRules.MaxGemsPerExchange) + Loc.T(" ngọc."),
        ExchangeResult.Dead => Loc.T("Không đổi được lúc đang gục."),
        _ => Loc.T("Không đổi được."),
    };

    public bool TakeSend(out int gems) => _send.Take(out gems);
    public bool TakeTopUp() => _topUp.Take(out _);

    public void Toggle() => Visible = !Visible;
    /// <summary>
    /// Message is kept, so the last result is still there when the window opens again.
    /// </summary>
    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }
}
