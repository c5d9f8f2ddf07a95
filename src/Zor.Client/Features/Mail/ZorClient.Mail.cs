/*
 * Connects the mail panel to the client: TickMail hands it the latest badge and sends its queued
 * requests, while results and badges from the server pass through the Apply methods, which also
 * raise notices.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        /// <summary>None until the server has told it.</summary>
        public MailBadgePacket? MailBadge;
    }

    partial class ConnectionScope
    {
        public readonly MailPanel Mail = new();
    }

    void ApplyMailBadge(MailBadgePacket badge)
    {
        // Read before the badge is stored; the first badge of a character may warn of expiring
        // gifts, later ones refresh the account news.
        var seen = _character.MailBadge != null;
        _character.MailBadge = badge;
        // New mail in the middle of a session may be what a top-up brought.
        if (seen) RequestAccountNews();
        else if (badge.ExpiringSoon > 0) ShowNotice(Loc.T("Bạn có ") + badge.ExpiringSoon + Loc.T(" thư chứa quà sắp hết hạn — mở Thư để nhận."));
    }

    void ApplyMailResult(MailResultPacket result)
    {
        _connection.Mail.ApplyResult(result);
        if (!_connection.Mail.Visible) ShowNotice(MailPanel.Describe(result));
    }

    void SendMailIntent(MailAction action, long mailId) => Send(new MailIntentPacket { Action = action, MailId = mailId });

    void TickMail()
    {
        _connection.Mail.Bind(_character.MailBadge.GetValueOrDefault());
        while (_connection.Mail.TakeSend(out var action, out var mailId)) SendMailIntent(action, mailId);
    }
}
