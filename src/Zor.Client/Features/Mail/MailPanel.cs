/*
 * Keeps the state of the mailbox and the queue of requests to the server. Clicks and Open put
 * requests in through Send, and the owner takes them out with TakeSend until it returns false.
 * Answers come back through ApplyList, ApplyDetail and ApplyResult, which update the list, the
 * letter and the message and may queue further requests. Bind has to run each frame with the
 * newest badge, which the title and buttons read.
 */
namespace Zor.Client;

/// <summary>The mailbox: the list of the mails and what the chosen one says and brings.</summary>
public sealed partial class MailPanel : IFramedPanel
{
    const double ListAgainSeconds = 1.5;

    readonly Queue<(MailAction Action, long MailId)> _queue = [];
    /// <summary>
    /// Replaced as a whole by ApplyList; in between, ApplyDetail sets Read flags in it.
    /// </summary>
    readonly List<MailHeader> _mails = [];

    /// <summary>The pages of a list that isn't complete yet.</summary>
    readonly List<MailHeader> _incoming = [];

    /// <summary>The mail that is read; 0 for none.</summary>
    long _selected;
    string _message = "";

    /// <summary>When a list that was refused is asked for again.</summary>
    double _listAgainAt = double.PositiveInfinity;

    /// <summary>An action that changes the mailbox has not been answered.</summary>
    Awaited _answer;

    public string Name => "mail";
    public bool Visible { get; private set; }
    public Rect Bounds => UiFrame.Place(Width, Height, 0.3f);
    public IReadOnlyList<MailHeader> Mails => _mails;
    public MailDetailPacket? Detail { get; private set; }
    public MailBadgePacket Badge { get; private set; }
    public bool HasBadge => Badge.Unread > 0 || Badge.Unclaimed > 0;

    /// <summary>
    /// The old list, selection and letter are still there from the last time and show until the new
    /// list arrives.
    /// </summary>
    public void Open()
    {
        (Visible, _message) = (true, "");
        // Drops a wait left from before, so that a change which was never answered doesn't keep
        // the buttons disabled.
        _answer.Answered();
        Send(MailAction.List, 0);
    }

    public void Toggle()
    {
        if (Visible) Close();
        else Open();
    }

    /// <summary>
    /// Relies on the order of MailAction: a value above Open counts as a change and blocks the
    /// buttons while it is unanswered.
    /// </summary>
    static bool IsChange(MailAction action) => action > MailAction.Open;

    void Send(MailAction action, long mailId)
    {
        _queue.Enqueue((action, mailId));
        if (IsChange(action)) _answer.Ask();
    }

    /// <summary>
    /// Requests leave in the order they were queued, also while the window is hidden. With an empty
    /// queue it returns false and default values.
    /// </summary>
    public bool TakeSend(out MailAction action, out long mailId)
    {
        if (Visible && Clock.Now >= _listAgainAt)
        {
            // Reset before sending, so that one refusal leads to one repeat; another refusal sets
            // the time again.
            _listAgainAt = double.PositiveInfinity;
            Send(MailAction.List, 0);
        }

        var taken = _queue.TryDequeue(out var asked);
        (action, mailId) = asked;
        return taken;
    }

    /// <summary>
    /// Detail is cleared so that the former letter can't show under the new title. 0 deselects and
    /// sends nothing. Choosing the same mail again loads it again.
    /// </summary>
    void Select(long mailId)
    {
        (_selected, Detail) = (mailId, null);
        if (mailId == 0) return;
        _bodyScroll = _giftScroll = Vector2.Zero;
        Send(MailAction.Open, mailId);
    }

    int IndexOf(long mailId)
    {
        for (var i = 0; i < _mails.Count; i++)
            if (_mails[i].MailId == mailId) return i;
        return -1;
    }

    /// <summary>The old list stays until the last page of the new one is here.</summary>
    public void ApplyList(MailListPacket page)
    {
        // Page 0 starts afresh and drops what an unfinished list left. With a PageCount of 3,
        // pages 0 and 1 are just gathered and page 2 swaps the list in; pages must come in order.
        if (page.Page == 0) _incoming.Clear();
        _incoming.AddRange(page.Mails);
        if (page.Page + 1 < page.PageCount) return;
        _mails.Clear();
        _mails.AddRange(_incoming);
        _incoming.Clear();
        // The selected mail may be missing from the new list.
        if (IndexOf(_selected) < 0) Select(0);
    }

    public void ApplyDetail(MailDetailPacket detail)
    {
        // A late answer for a mail that was left meanwhile is ignored.
        if (detail.MailId != _selected) return;
        Detail = detail;
        // Marks the mail as read locally, so its row dims without another list.
        if (IndexOf(_selected) is >= 0 and var index) _mails[index] = _mails[index] with { Flags = _mails[index].Flags | MailFlags.Read };
    }

    public void ApplyResult(MailResultPacket result)
    {
        if (IsChange(result.Action)) _answer.Answered();
        _message = Describe(result);
        // Opening is answered with the mail itself; a result means that it can't be read.
        var gone = result.Action == MailAction.Open || result is { Action: MailAction.Delete, Result: MailResult.Ok };
        if (gone && result.MailId == _selected) Select(0);
        // No follow-up while hidden, as Open asks for the list anyway.
        if (!Visible) return;
        if (result.Action == MailAction.List)
        {
            // Returns before the Send below, which would repeat a refused list at once.
            _listAgainAt = Clock.Now + ListAgainSeconds;
            return;
        }

        Send(MailAction.List, 0);
        // Uses Send, not Select, so the present letter and its scroll position stay until the new
        // one arrives. A refused claim gets here too.
        if (result.Action == MailAction.Claim && result.MailId == _selected) Send(MailAction.Open, _selected);
    }

    /// <summary>Called every frame. New mail while the window is open brings the list again.</summary>
    public void Bind(MailBadgePacket badge)
    {
        // Compares with the former badge, so this comes before the assignment. Unread going from 2
        // to 3 asks for the list, from 3 to 2 doesn't.
        if (Visible && badge.Unread > Badge.Unread) Send(MailAction.List, 0);
        Badge = badge;
    }

    public static string Describe(MailResultPacket result) => result.Result switch
    {
        MailResult.Ok => result.Action switch
        {
            MailAction.Claim => Loc.T("Đã nhận quà."),
            MailAction.ClaimAll => Loc.T("Đã nhận quà của ") + result.Claimed + Loc.T(" thư."),
            MailAction.Delete => Loc.T("Đã xoá thư."),
            MailAction.DeleteRead => Loc.T("Đã xoá ") + result.Claimed + Loc.T(" thư."),
            _ => "Xong.",
        },
        MailResult.AlreadyClaimed => Loc.T("Thư này đã nhận quà rồi."),
        MailResult.BagFull => Loc.T("Túi không đủ chỗ — dọn túi rồi nhận lại (thư vẫn còn nguyên)."),
        MailResult.Expired => Loc.T("Thư đã hết hạn."),
        MailResult.Locked => Loc.T("Không xoá được: thư còn quà chưa nhận, hoặc là thư quan trọng."),
        MailResult.TooFast => Loc.T("Chậm lại một chút."),
        MailResult.NotLoaded => Loc.T("Thư đang tải — thử lại sau giây lát."),
        MailResult.Broken => Loc.T("Quà trong thư bị lỗi — hãy báo quản trị (thư vẫn còn nguyên)."),
        MailResult.PartlyClaimed => Loc.T("Đã nhận ") + result.Claimed + Loc.T(" thư — ") + result.Skipped + Loc.T(" thư còn lại không vừa túi."),
        MailResult.NothingToDo => Loc.T("Không có thư nào để làm."),
        _ => Loc.T("Không tìm thấy thư."),
    };

    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => Visible && Bounds.Contains(mouse);
}
