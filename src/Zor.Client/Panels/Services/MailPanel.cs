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

    public void Open()
    {
        Visible = true;
        _queue.Enqueue((MailAction.List, 0));
    }

    public void ApplyList(MailListPacket page)
    {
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
        if (Visible && badge.Unread > Badge.Unread) _queue.Enqueue((MailAction.List, 0));
        Badge = badge;
    }

    public static string Describe(MailResultPacket result) => result.Result.ToString();

    public bool TakeSend(out MailAction action, out long mailId)
    {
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
