namespace Zor.Client;

/// <summary>The window in which gift codes are redeemed.</summary>
public sealed class GiftcodePanel : IFramedPanel
{
    Request<(string Code, bool Confirm)> _send;

    public string Name => "giftcode";
    public bool Visible { get; private set; }
    public Rect Bounds => default;
    public GiftcodeResultPacket? Result { get; private set; }

    public void Open() => (Result, Visible) = (null, true);

    public void Apply(GiftcodeResultPacket result) => Result = result;

    public static string Describe(GiftcodeResultPacket result) => result.Result.ToString();

    public bool TakeSend(out string code, out bool confirm)
    {
        var taken = _send.Take(out var asked);
        (code, confirm) = (asked.Code ?? "", asked.Confirm);
        return taken;
    }

    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }
}
