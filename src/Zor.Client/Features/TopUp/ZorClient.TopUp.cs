namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly TopUp TopUp = new();
    }

    /// <summary>The order of a top-up, and its window. Times are real ones.</summary>
    internal sealed class TopUp
    {
        public readonly TopUpPanel Panel = new();

        /// <summary>Outlives the window, so that an open order is found again.</summary>
        public TopUpOrderDto? Order;
        public double FetchedAt, NextPoll;

        /// <summary>The order that is not asked after any more.</summary>
        public string? PollStopped;
        public bool Busy, WasVisible;

        /// <summary>Renewed when the window closes: an answer to an older question is dropped.</summary>
        public object Questions = new();
        public WebRequest? QrRequest;
    }

    /// <summary>Between questions to a service that is in trouble or overrun.</summary>
    const float TopUpSlowPollSeconds = 30;
    const float TopUpPrefetchRetrySeconds = 60, TopUpQrSeconds = 30;
    const int TopUpQrBytes = 1 << 20, TopUpQrSide = 2048;

    /// <summary>The prices are the same for everybody.</summary>
    TopUpPackListDto? _topUpPacks;
    bool _topUpPrefetching;
    double _topUpPrefetchAfter;

    void TickTopUp()
    {
        var (topUp, now) = (_character.TopUp, Clock.RealTime);
        if (_topUpPacks == null && !_topUpPrefetching && now >= _topUpPrefetchAfter) Routines.Start(PrefetchTopUpPacks());
        if (topUp.Panel.Visible) TickTopUpWindow(topUp, now);
        else if (topUp.WasVisible) StopTopUp(topUp);
    }

    void TickTopUpWindow(TopUp topUp, double now)
    {
        if (!topUp.WasVisible)
        {
            topUp.WasVisible = true;
            ResumeTopUpOrder(topUp);
        }

        if (topUp.Panel.TakeOpenMail())
        {
            topUp.Panel.Close();
            StopTopUp(topUp);
            _connection.Mail.Open();
            return;
        }

        if (topUp.Busy) return;
        if (topUp.Panel.TakeNeedsPacks())
        {
            if (_topUpPacks != null) topUp.Panel.SetPacks(_topUpPacks);
            Routines.Start(LoadTopUpPacks(topUp));
        }
        else if (topUp.Panel.TakePack(out var packKey)) Routines.Start(CreateTopUpOrderFlow(topUp, packKey));
        else if (topUp.Order is { } order && order.PayCode != topUp.PollStopped && now >= topUp.NextPoll
            && TopUpStatus.ShouldPoll(order.Status, (float)(now - topUp.FetchedAt), order.SecondsLeft))
            Routines.Start(PollTopUpOrder(topUp, order.PayCode));
    }

    /// <summary>So that the window has its prices at once.</summary>
    IEnumerator PrefetchTopUpPacks()
    {
        _topUpPrefetching = true;
        TopUpPackListDto? packs = null;
        yield return AskService(url => AuthApi.ListTopUpPacks(url, _loginToken, answer => packs = answer, null));
        _topUpPrefetching = false;
        _topUpPacks ??= packs;
        if (packs == null) _topUpPrefetchAfter = Clock.RealTime + TopUpPrefetchRetrySeconds;
    }

    IEnumerator LoadTopUpPacks(TopUp topUp)
    {
        var asked = topUp.Questions;
        topUp.Busy = true;
        TopUpPackListDto? packs = null;
        AuthError? error = null;
        yield return AskService(url => AuthApi.ListTopUpPacks(url, _loginToken, answer => packs = answer, failure => error = failure));
        if (asked != topUp.Questions) yield break;
        topUp.Busy = false;
        if (packs != null) topUp.Panel.SetPacks(_topUpPacks = packs);
        else if (_topUpPacks == null) topUp.Panel.SetPacksFailed(DescribeTopUpError(error));
    }

    IEnumerator CreateTopUpOrderFlow(TopUp topUp, string packKey)
    {
        var asked = topUp.Questions;
        topUp.Busy = true;
        TopUpOrderDto? order = null;
        AuthError? error = null;
        yield return AskService(url => AuthApi.CreateTopUpOrder(url, _loginToken, ServerId, packKey, answer => order = answer, failure => error = failure));
        if (asked != topUp.Questions) yield break;
        topUp.Busy = false;
        if (order == null) topUp.Panel.SetError(DescribeTopUpError(error));
        else if (AcceptTopUpOrder(topUp, order, show: true)) yield return LoadTopUpQr(topUp, order.PayCode, order.QrUrl);
    }

    IEnumerator PollTopUpOrder(TopUp topUp, string payCode)
    {
        var asked = topUp.Questions;
        topUp.Busy = true;
        TopUpOrderDto? order = null;
        AuthError? error = null;
        yield return AskService(url => AuthApi.GetTopUpOrder(url, _loginToken, payCode, answer => order = answer, failure => error = failure));
        if (asked != topUp.Questions) yield break;
        topUp.Busy = false;
        if (topUp.Order?.PayCode != payCode) yield break;
        if (order != null)
        {
            if (AcceptTopUpOrder(topUp, order, show: false)) yield return LoadTopUpQr(topUp, payCode, order.QrUrl);
        }
        else if (error is null or { Unreachable: true }) topUp.NextPoll = Clock.RealTime + TopUpStatus.PollSeconds;
        else
        {
            topUp.Panel.SetError(DescribeTopUpError(error));
            if (error.Status is 429 or >= 500) topUp.NextPoll = Clock.RealTime + TopUpSlowPollSeconds;
            else topUp.PollStopped = payCode;
        }
    }

    /// <summary>The window takes the picture only for the order that it shows.</summary>
    static IEnumerator LoadTopUpQr(TopUp topUp, string payCode, string url)
    {
        if (!IsSafeQrUrl(url))
        {
            topUp.Panel.SetQrFailed(payCode);
            yield break;
        }

        topUp.QrRequest?.Dispose();
        using var request = topUp.QrRequest = WebRequest.Get(url, TopUpQrSeconds, TopUpQrBytes);
        while (!request.Done) yield return null;
        var reading = Task.Run(() => request.Ok ? PictureCodec.Decode(request.Bytes, TopUpQrSide) : null);
        while (!reading.IsCompleted) yield return null;

        // Given up, or another order's picture took its place.
        if (request != topUp.QrRequest) yield break;
        topUp.QrRequest = null;
        if (reading.Result is { } qr) topUp.Panel.SetQr(payCode, Texture.FromRgba(qr.Width, qr.Height, qr.Data));
        else topUp.Panel.SetQrFailed(payCode);
    }

    /// <summary>Players pay to the account in this picture: nobody on the way may change it.</summary>
    static bool IsSafeQrUrl(string url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var address) && (address.Scheme == "https" || address is { Scheme: "http", IsLoopback: true });

    /// <returns>Whether the order's picture is needed.</returns>
    bool AcceptTopUpOrder(TopUp topUp, TopUpOrderDto order, bool show)
    {
        var delivered = order.Status == "delivered";
        if (delivered && topUp.Order?.Status != "delivered") RequestAccountNews();
        (topUp.Order, topUp.PollStopped, topUp.FetchedAt) = (order, null, Clock.RealTime);
        topUp.NextPoll = topUp.FetchedAt + TopUpStatus.PollSeconds;
        var changed = show ? topUp.Panel.ShowOrder(order, topUp.FetchedAt) : topUp.Panel.UpdateOrder(order, topUp.FetchedAt);
        return changed && !delivered;
    }

    /// <summary>The window was opened: an order that may still be paid comes back.</summary>
    static void ResumeTopUpOrder(TopUp topUp)
    {
        if (topUp.Order is not { } order || !TopUpStatus.ShouldPoll(order.Status, (float)(Clock.RealTime - topUp.FetchedAt), order.SecondsLeft)) return;
        (topUp.PollStopped, topUp.NextPoll) = (null, 0);
        if (topUp.Panel.ShowOrder(order, topUp.FetchedAt)) Routines.Start(LoadTopUpQr(topUp, order.PayCode, order.QrUrl));
    }

    static void StopTopUp(TopUp topUp)
    {
        (topUp.Busy, topUp.WasVisible, topUp.Questions) = (false, false, new object());
        topUp.QrRequest?.Dispose();
        topUp.QrRequest = null;
    }

    static string DescribeTopUpError(AuthError? error) => error?.Status == 401
        ? Loc.T("Phiên đăng nhập hết hạn — đăng nhập lại để nạp.")
        : TopUpStatus.ErrorText(error?.Status ?? 0, error?.Code ?? "");
}
