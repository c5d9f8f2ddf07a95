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

    public static string Describe(ExchangeResultPacket result) => result.Result.ToString();

    public bool TakeSend(out int gems) => _send.Take(out gems);
    public bool TakeTopUp() => _topUp.Take(out _);

    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }
}
