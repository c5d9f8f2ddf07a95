/*
 * Runs the web requests for buying gems as coroutines: fetching packs, creating an order and
 * polling it. Each flow started for the window is given a generation; StopTopUp raises the
 * counter, and a flow that wakes with an older number ends without touching the busy flag or the
 * panel. Orders from creating and from polling both go through AcceptTopUpOrder, which also
 * schedules the next poll.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    TopUpPackListDto? _topUpPacks;
    TopUpOrderDto? _topUpOrder;

    /// <summary>The order that is not asked after any more.</summary>
    string? _topUpPollStopped;
    bool _topUpPrefetching, _topUpBusy, _topUpWasVisible;

    // Real times.
    double _topUpPrefetchAfter, _topUpNextPoll, _topUpFetchedAt;

    /// <summary>An answer to a question of an older generation is dropped.</summary>
    int _topUpGeneration;

    IEnumerator PrefetchTopUpPacks()
    {
        _topUpPrefetching = true;
        TopUpPackListDto? packs = null;
        yield return AuthApi.ListTopUpPacks(AuthUrl, _loginToken, answer => packs = answer, null);
        _topUpPrefetching = false;
        // A list that LoadTopUpPacks stored during the wait is kept.
        _topUpPacks ??= packs;
        // Set after success and failure alike, so a failed prefetch is also held back for 60
        // seconds.
        _topUpPrefetchAfter = Clock.RealTime + 60;
    }

    IEnumerator LoadTopUpPacks(int generation)
    {
        _topUpBusy = true;
        AuthError? error = null;
        yield return AuthApi.ListTopUpPacks(AuthUrl, _loginToken, answer => _topUpPacks = answer, failure => error = failure);
        // The callback has already stored the packs by now; this guards only the busy flag and the
        // panel.
        if (generation != _topUpGeneration) yield break;
        _topUpBusy = false;
        // If an earlier list is still held, a failed reload shows no error.
        if (error == null) _topUp.SetPacks(_topUpPacks);
        else if (_topUpPacks == null) _topUp.Error = DescribeTopUpError(error);
    }

    IEnumerator CreateTopUpOrderFlow(int generation, string packKey)
    {
        _topUpBusy = true;
        AuthError? error = null;
        yield return AuthApi.CreateTopUpOrder(AuthUrl, _loginToken, ServerId, packKey, AcceptTopUpOrder, failure => error = failure);
        if (generation != _topUpGeneration) yield break;
        _topUpBusy = false;
        if (error != null) _topUp.Error = DescribeTopUpError(error);
    }

    IEnumerator PollTopUpOrder(int generation, string payCode)
    {
        _topUpBusy = true;
        AuthError? error = null;
        yield return AuthApi.GetTopUpOrder(AuthUrl, _loginToken, payCode, AcceptTopUpOrder, failure => error = failure);
        if (generation != _topUpGeneration) yield break;
        _topUpBusy = false;
        if (error == null) yield break;
        // No answer, too many requests and server errors may pass, so polling goes on. Another
        // status, such as 404, stops it for this pay code.
        var later = error.Status is 0 or 429 or >= 500;
        _topUpNextPoll = Clock.RealTime + (error.Unreachable ? TopUpStatus.PollSeconds : 30);
        if (!later) _topUpPollStopped = payCode;
        if (!error.Unreachable) _topUp.Error = DescribeTopUpError(error);
    }

    void AcceptTopUpOrder(TopUpOrderDto order)
    {
        _topUpOrder = order;
        _topUpFetchedAt = Clock.RealTime;
        _topUpNextPoll = _topUpFetchedAt + TopUpStatus.PollSeconds;
    }

    void ResumeTopUpOrder()
    {
    }

    void StopTopUp()
    {
        (_topUpBusy, _topUpWasVisible) = (false, false);
        // StopTopUp has already cleared the busy flag, which a newer flow may since have set; the
        // new number keeps older flows from clearing it.
        _topUpGeneration++;
    }

    void ResetTopUp()
    {
        StopTopUp();
        (_topUpOrder, _topUpPollStopped) = (null, null);
    }

    /// <summary>
    /// A null error is treated as status 0 with an empty code.
    /// </summary>
    static string DescribeTopUpError(AuthError? error) => error?.Status == 401
        ? Loc.T("Phiên đăng nhập hết hạn — đăng nhập lại để nạp.")
        : TopUpStatus.ErrorText(error?.Status ?? 0, error?.Code ?? "");
}
