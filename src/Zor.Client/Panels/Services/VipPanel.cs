namespace Zor.Client;

/// <summary>The VIP window.</summary>
public sealed class VipPanel : IFramedPanel, ISessionScoped
{
    Request<bool> _opened, _retry, _topUp;

    public string Name => "vip";
    public bool Visible { get; private set; }
    public Rect Bounds => default;

    public void Open()
    {
        Visible = true;
        _opened.Ask(true);
    }

    public bool TakeOpened() => Visible && _opened.Take(out _);
    public bool TakeRetry() => _retry.Take(out _);
    public bool TakeTopUp() => _topUp.Take(out _);

    public void ResetForNewSession() => Close();

    public void Close()
    {
        Visible = false;
        _retry.Drop();
        _topUp.Drop();
    }

    public bool ContainsMouse(Vector2 mouse) => false;

    public void Draw()
    {
    }
}
