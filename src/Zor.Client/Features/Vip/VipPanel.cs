namespace Zor.Client;

/// <summary>The VIP window: how near the next level is, and what each level brings.</summary>
public sealed partial class VipPanel : IFramedPanel
{
    Request<bool> _opened, _retry, _topUp;
    VipDto? _vip;
    string _error = "";

    /// <summary>The level whose page is shown; 0 before one was chosen.</summary>
    int _shown;

    public string Name => "vip";
    public bool Visible { get; private set; }

    public void Open()
    {
        (Visible, _scroll) = (true, default);
        _shown = _vip != null ? VipProgress.DefaultShownLevel(_vip) : 0;
        _opened.Ask(true);
    }

    public bool TakeOpened() => Visible && _opened.Take(out _);
    public bool TakeRetry() => _retry.Take(out _);
    public bool TakeTopUp() => _topUp.Take(out _);

    public void SetLoading() => _error = "";

    public void SetVip(VipDto vip)
    {
        (_vip, _error) = (vip, "");
        if (_shown <= 0 || _shown > vip.MaxLevel) _shown = VipProgress.DefaultShownLevel(vip);
    }

    public void SetError(string error) => _error = error;

    public void Close()
    {
        Visible = false;
        _retry.Drop();
        _topUp.Drop();
    }

    public bool ContainsMouse(Vector2 mouse) => Visible && Bounds.Contains(mouse);
}
