namespace Zor.Client;

/// <summary>The window in which gems are bought by bank transfer: the price list, the transfer of one order, and the word of its success.</summary>
public sealed partial class TopUpPanel : IFramedPanel
{
    public enum Screen { Packs, Qr, Done }

    Request<bool> _needsPacks, _openMail;
    Request<string> _pack;

    /// <summary>Null until a price list came.</summary>
    TopUpPackDto[]? _packs;

    /// <summary>Nothing can be bought now.</summary>
    bool _packsClosed;

    /// <summary>There was no price list to be had, which may be tried again.</summary>
    bool _packsFailed;

    /// <summary>An order is being made.</summary>
    bool _waiting;
    string _error = "";

    /// <summary>Kept while the player looks at the price list again.</summary>
    TopUpOrderDto? _order;

    /// <summary>In real time; the order's countdown runs from it.</summary>
    double _fetchedAt;

    /// <summary>Owned by the window.</summary>
    Texture? _qr;
    bool _qrFailed;

    public string Name => "topup";
    public bool Visible { get; private set; }
    public Screen Shown { get; private set; }

    /// <summary>Empty without an order.</summary>
    public string CurrentPayCode => _order?.PayCode ?? "";

    public void Toggle()
    {
        if (Visible) Close();
        else Open();
    }

    public void Open()
    {
        (Visible, _order, _waiting) = (true, null, false);
        ReleaseQr();
        Show(Screen.Packs);
        AskForPacks();
    }

    public void Close()
    {
        (Visible, _order, _waiting) = (false, null, false);
        _pack.Drop();
        _openMail.Drop();
        ReleaseQr();
    }

    public bool TakeNeedsPacks() => _needsPacks.Take(out _) && Visible;
    public bool TakeOpenMail() => _openMail.Take(out _);
    public bool TakePack([NotNullWhen(true)] out string? key) => _pack.Take(out key);

    public void SetPacks(TopUpPackListDto? list)
    {
        (_packs, _packsFailed, _packsClosed) = (list?.Items ?? [], false, list is not { Enabled: true });
        _error = _packsClosed ? TopUpStatus.ErrorText(503, "payments_disabled") : "";
    }

    public void SetPacksFailed(string error) => (_packs, _packsFailed, _packsClosed, _error) = ([], true, true, error);

    /// <summary>Ends the waiting too, so a pack that was chosen meanwhile has to be chosen again.</summary>
    public void SetError(string error)
    {
        (_error, _waiting) = (error, false);
        _pack.Drop();
    }

    /// <summary>Turns to an order that was made or found again.</summary>
    /// <returns>Whether it is another one than before, whose picture is needed.</returns>
    public bool ShowOrder(TopUpOrderDto order, double fetchedAt) => Apply(order, fetchedAt, show: true);

    /// <summary>News of an order; they don't take the player away from the price list, unless the gems have come.</summary>
    /// <inheritdoc cref="ShowOrder"/>
    public bool UpdateOrder(TopUpOrderDto order, double fetchedAt) => Apply(order, fetchedAt, show: false);

    /// <summary>The window owns the picture from here on; one that comes too late is destroyed.</summary>
    public void SetQr(string payCode, Texture qr)
    {
        if (!Visible || _order?.PayCode != payCode)
        {
            qr.Destroy();
            return;
        }

        ReleaseQr();
        _qr = qr;
    }

    public void SetQrFailed(string payCode) => _qrFailed |= _order?.PayCode == payCode;

    public bool ContainsMouse(Vector2 mouse) => Visible && Bounds.Contains(mouse);

    bool Apply(TopUpOrderDto order, double fetchedAt, bool show)
    {
        if (!Visible) return false;
        var changed = _order?.PayCode != order.PayCode;
        if (changed)
        {
            ReleaseQr();
            _scroll = default;
        }

        (_order, _fetchedAt) = (order, fetchedAt);
        if (show) _waiting = false;
        // Why no other order could be made has to stay readable beside the prices.
        if (changed || show || Shown != Screen.Packs) _error = "";
        if (order.Status == "delivered") Shown = Screen.Done;
        else if (changed || show) Shown = Screen.Qr;
        return changed;
    }

    void Show(Screen screen) => (Shown, _error, _scroll) = (screen, "", default);

    void AskForPacks()
    {
        (_packs, _packsClosed, _packsFailed, _error) = (null, false, false, "");
        _needsPacks.Ask(true);
    }

    void ReleaseQr()
    {
        _qr?.Destroy();
        (_qr, _qrFailed) = (null, false);
    }
}
