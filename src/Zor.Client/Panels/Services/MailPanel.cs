/*
 * Holds the mailbox's state between the server and whoever shows it. Requests to the server wait
 * in a queue that the owner drains through TakeSend; answers come back through the Apply methods,
 * which replace or extend what is kept. Opening the window queues a request for the list, and so
 * does a rise of the unread count while it is open. ResetForNewSession drops waiting requests
 * along with the mail, so neither carries over to the next session.
 */
namespace Zor.Client;

/// <summary>The mailbox.</summary>
public sealed class MailPanel : IFramedPanel, ISessionScoped
{
    readonly Queue<(MailAction Action, long MailId)> _queue = [];
    readonly List<MailHeader> _mails = [];

    public string Name => "mail";
    public bool Visible { get; private set; }
    public Rect Bounds => default;
    public IReadOnlyList<MailHeader> Mails => _mails;
    public MailDetailPacket? Detail { get; private set; }
    public MailBadgePacket Badge { get; private set; }

    /// <summary>Something is unread or holds a gift.</summary>
    public bool HasBadge => Badge is { Unread: > 0 } or { Unclaimed: > 0 };

    public void Toggle()
    {
        if (Visible) Close();
        else Open();
    }

    public void Open()
    {
        Visible = true;
        _queue.Enqueue((MailAction.List, 0));
    }

    public void ApplyList(MailListPacket page)
    {
        // Page 0 starts a new list and later pages are appended, so pages have to arrive in order,
        // beginning with 0.
        if (page.Page == 0) _mails.Clear();
        _mails.AddRange(page.Mails);
    }

    public void ApplyDetail(MailDetailPacket detail) => Detail = detail;

    public void ApplyResult(MailResultPacket result)
    {
    }

    /// <summary>New mail while the window is open brings the list again.</summary>
    public void ApplyBadge(MailBadgePacket badge)
    {
        // Compared before Badge is overwritten, or the rise could not be seen. Going from 2 unread
        // to 3 asks again; from 3 to 2, or a change of Unclaimed alone, does not.
        if (Visible && badge.Unread > Badge.Unread) _queue.Enqueue((MailAction.List, 0));
        Badge = badge;
    }

    /// <summary>
    /// Claimed is the number of mails handled, for deleting as well as for claiming. A result
    /// without its own case reads as mail not found.
    /// </summary>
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

    public bool TakeSend(out MailAction action, out long mailId)
    {
        // On an empty queue asked is the default, so both out values are meaningless unless the
        // method returns true.
        var taken = _queue.TryDequeue(out var asked);
        (action, mailId) = asked;
        return taken;
    }

    public void ResetForNewSession()
    {
        Close();
        _queue.Clear();
        _mails.Clear();
        (Detail, Badge) = (null, default);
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
