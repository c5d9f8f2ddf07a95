namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>Between questions to a service that is in trouble or overrun.</summary>
    const float TopUpSlowPollSeconds = 30;

    const float TopUpPrefetchRetrySeconds = 60, TopUpQrSeconds = 30;

    TopUpPackListDto? _topUpPacks;

    /// <summary>Outlives the window, so that an open order is found again.</summary>
    TopUpOrderDto? _topUpOrder;

    /// <summary>The order that is not asked after any more.</summary>
    string? _topUpPollStopped;
    bool _topUpPrefetching, _topUpBusy, _topUpWasVisible;

    // Real times.
    double _topUpPrefetchAfter, _topUpNextPoll, _topUpFetchedAt;

    /// <summary>An answer to a question of an older generation is dropped.</summary>
    int _topUpGeneration;
    WebRequest? _topUpQrRequest;

    /// <summary>So that the window has its prices at once.</summary>
    IEnumerator PrefetchTopUpPacks()
    {
        _topUpPrefetching = true;
        TopUpPackListDto? packs = null;
        yield return AuthApi.ListTopUpPacks(AuthUrl, _loginToken, answer => packs = answer, null);
        _topUpPrefetching = false;
        _topUpPacks ??= packs;
        if (packs == null) _topUpPrefetchAfter = Clock.RealTime + TopUpPrefetchRetrySeconds;
    }

    IEnumerator LoadTopUpPacks(int generation)
    {
        _topUpBusy = true;
        TopUpPackListDto? packs = null;
        AuthError? error = null;
        yield return AuthApi.ListTopUpPacks(AuthUrl, _loginToken, answer => packs = answer, failure => error = failure);
        if (generation != _topUpGeneration) yield break;
        _topUpBusy = false;
        if (packs != null) _topUp.SetPacks(_topUpPacks = packs);
        else if (_topUpPacks == null) _topUp.SetPacksFailed(DescribeTopUpError(error));
    }

    IEnumerator CreateTopUpOrderFlow(int generation, string packKey)
    {
        _topUpBusy = true;
        TopUpOrderDto? order = null;
        AuthError? error = null;
        yield return AuthApi.CreateTopUpOrder(AuthUrl, _loginToken, ServerId, packKey, answer => order = answer, failure => error = failure);
        if (generation != _topUpGeneration) yield break;
        _topUpBusy = false;
        if (order == null) _topUp.SetError(DescribeTopUpError(error));
        else if (AcceptTopUpOrder(order, show: true)) yield return LoadTopUpQr(order.PayCode, order.QrUrl);
    }

    IEnumerator PollTopUpOrder(int generation, string payCode)
    {
        _topUpBusy = true;
        TopUpOrderDto? order = null;
        AuthError? error = null;
        yield return AuthApi.GetTopUpOrder(AuthUrl, _loginToken, payCode, answer => order = answer, failure => error = failure);
        if (generation != _topUpGeneration) yield break;
        _topUpBusy = false;
        if (_topUpOrder?.PayCode != payCode) yield break;
        if (order != null)
        {
            if (AcceptTopUpOrder(order, show: false)) yield return LoadTopUpQr(payCode, order.QrUrl);
        }
        else if (error is null or { Unreachable: true }) _topUpNextPoll = Clock.RealTime + TopUpStatus.PollSeconds;
        else
        {
            _topUp.SetError(DescribeTopUpError(error));
            if (error.Status is 429 or >= 500) _topUpNextPoll = Clock.RealTime + TopUpSlowPollSeconds;
            else _topUpPollStopped = payCode;
        }
    }

    /// <summary>The window takes the picture only for the order that it shows.</summary>
    IEnumerator LoadTopUpQr(string payCode, string url)
    {
        if (url.Length == 0)
        {
            _topUp.SetQrFailed(payCode);
            yield break;
        }

        _topUpQrRequest?.Dispose();
        using var request = _topUpQrRequest = WebRequest.Get(url, TopUpQrSeconds);
        while (!request.Done) yield return null;
        // Given up, or another order's picture took its place.
        if (request != _topUpQrRequest) yield break;
        _topUpQrRequest = null;
        if (request.Ok && Texture.Decode(request.Bytes) is { } qr) _topUp.SetQr(payCode, qr);
        else _topUp.SetQrFailed(payCode);
    }

    /// <returns>Whether the order's picture is needed.</returns>
    bool AcceptTopUpOrder(TopUpOrderDto order, bool show)
    {
        var delivered = order.Status == "delivered";
        if (delivered && _topUpOrder?.Status != "delivered")
        {
            _vipWanted = true;
            if (_firstTopUp is not { Granted: true }) _firstTopUpWanted = true;
        }

        (_topUpOrder, _topUpPollStopped, _topUpFetchedAt) = (order, null, Clock.RealTime);
        _topUpNextPoll = _topUpFetchedAt + TopUpStatus.PollSeconds;
        var changed = show ? _topUp.ShowOrder(order, _topUpFetchedAt) : _topUp.UpdateOrder(order, _topUpFetchedAt);
        return changed && !delivered;
    }

    /// <summary>The window was opened: an order that may still be paid comes back.</summary>
    void ResumeTopUpOrder()
    {
        if (_topUpOrder is not { } order || !TopUpStatus.ShouldPoll(order.Status, (float)(Clock.RealTime - _topUpFetchedAt), order.SecondsLeft)) return;
        (_topUpPollStopped, _topUpNextPoll) = (null, 0);
        if (_topUp.ShowOrder(order, _topUpFetchedAt)) Routines.Start(LoadTopUpQr(order.PayCode, order.QrUrl));
    }

    void StopTopUp()
    {
        (_topUpBusy, _topUpWasVisible) = (false, false);
        _topUpGeneration++;
        _topUpQrRequest?.Dispose();
        _topUpQrRequest = null;
    }

    void ResetTopUp()
    {
        StopTopUp();
        (_topUpOrder, _topUpPollStopped) = (null, null);
    }

    static string DescribeTopUpError(AuthError? error) => error?.Status == 401
        ? Loc.T("Phiên đăng nhập hết hạn — đăng nhập lại để nạp.")
        : TopUpStatus.ErrorText(error?.Status ?? 0, error?.Code ?? "");
}
