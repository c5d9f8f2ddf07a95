/*
 * Answers a player's mail requests, puts new mails into mailboxes and keeps the client's badge of
 * counts up to date. Everything works on the mail list in the character's data, newest first.
 * Inbox hides mails that are gone, so listing, counting and claiming agree, while the records stay
 * until a later Enter purges them. Whatever changes a mailbox must end in SendBadge, as Register,
 * Enter and Deliver do; Tick covers mails that merely run out.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>The mailbox. Opening answers with the mail alone: a result would make the client's window forget or reload it.</summary>
sealed class MailFeature(GameWorld world) : Feature(world)
{
    const int MailsPerPage = 10;
    const double LookSeconds = 60;

    /// <summary>
    /// In World.Now seconds, while the field below is Unix time, to be compared with expiry dates.
    /// </summary>
    double _lookAt;
    long _lookedAtUnix = GameTicket.UtcNow;

    public override void Register(Handlers on) => on.On<MailIntentPacket>((player, intent) =>
    {
        if (intent.Action == MailAction.List)
        {
            SendList(player);
            return;
        }

        var mail = player.Data.Mails.Find(mail => mail.Id == intent.MailId);
        // Opening a missing or gone mail falls through to the switch and is answered there with
        // NotFound or Expired.
        if (intent.Action == MailAction.Open && mail is { IsGone: false })
        {
            player.Send(new MailDetailPacket
            {
                MailId = mail.Id,
                Body = mail.Body,
                Gold = mail.Gold,
                Gems = mail.Gems,
                Items =
                [
                    .. mail.Items.Select(item => new MailAttachmentItem
                    {
                        Kind = item.Kind, Id = item.Id, Count = (ushort)item.Quantity,
                    }),
                ],
            });
            if (!mail.Read)
            {
                mail.Read = true;
                SendBadge(player);
            }

            return;
        }

        // Not for the list and for reading, which the client asks for in the same breath.
        var tooFast = intent.Action != MailAction.Open && World.Now < player.NextMailAt;
        // Refused requests restart the wait too.
        player.NextMailAt = World.Now + MailRules.MinSecondsBetweenActions;
        var (count, skipped) = (0, 0);
        // The order of the arms matters. ClaimAll and DeleteRead need no mail id, so they come
        // before the null check, and that must precede every arm that reads the mail. Arms that
        // count nothing leave both numbers at 0.
        var result = intent.Action switch
        {
            _ when tooFast => MailResult.TooFast,
            MailAction.ClaimAll => ClaimAll(player, out count, out skipped),
            MailAction.DeleteRead => Delete(player, each => each.Read && (!each.HasAttachment || each.Claimed), out count),
            _ when mail == null => MailResult.NotFound,
            _ when mail.IsGone => MailResult.Expired,
            MailAction.Claim => Claim(player, mail),
            MailAction.Delete when mail.HasAttachment && !mail.Claimed => MailResult.Locked,
            MailAction.Delete => Delete(player, each => each == mail, out count),
            _ => MailResult.NotFound,
        };
        // Claimed also carries how many were deleted, capped: 300 deleted mails are reported as
        // 255. Skipped needs no cap, since ClaimAll handles at most 255 mails.
        player.Send(new MailResultPacket
        {
            Action = intent.Action,
            Result = result,
            MailId = intent.MailId,
            Claimed = (byte)Math.Min(count, byte.MaxValue),
            Skipped = (byte)skipped,
        });
        SendBadge(player);
    });

    public override void Enter(Player player)
    {
        var now = GameTicket.UtcNow;
        // Stamps a gone mail at the first entry that finds it gone and keeps that stamp later.
        // This must run before the purge: an unstamped 0 would look decades old and the mail would
        // be removed at once. The grace thus counts from that entry, not from the expiry.
        foreach (var mail in player.Data.Mails) mail.GoneSinceUnix = !mail.IsGone ? 0 : mail.GoneSinceUnix > 0 ? mail.GoneSinceUnix : now;
        player.Data.Mails.RemoveAll(mail => mail.IsGone && now - mail.GoneSinceUnix > MailRules.PurgeGraceDays * 86400);
        SendBadge(player);
    }

    /// <summary>Tells whoever plays on while a mail runs out.</summary>
    public override void Tick(double now)
    {
        if (now < _lookAt) return;
        _lookAt = now + LookSeconds;
        var before = _lookedAtUnix;
        _lookedAtUnix = GameTicket.UtcNow;
        // Only mails that ran out since the last look count. With looks at 1000 and 1060, one that
        // expired at 1030 is told at 1060, but not again at 1120.
        foreach (var player in World.Players)
            if (player.Data.Mails.Exists(mail => mail.IsGone && mail.ExpiresAtUnix >= before)) SendBadge(player);
    }

    /// <summary>What is listed, counted and can be claimed.</summary>
    static IEnumerable<MailRecord> Inbox(Player player) => player.Data.Mails.Where(mail => !mail.IsGone);

    /// <summary>Puts a mail into a mailbox, whether its owner is in the world or not.</summary>
    public void Deliver(
        CharacterData to, MailKind kind, string title, string body, long gold = 0, long gems = 0, params ItemStack[] items)
    {
        var now = GameTicket.UtcNow;
        // Inserting at the front keeps the newest first, which the trimming below relies on. In an
        // empty mailbox the id becomes 1.
        to.Mails.Insert(0, new MailRecord
        {
            Id = to.Mails.Select(mail => mail.Id).DefaultIfEmpty().Max() + 1,
            Kind = kind,
            Title = title,
            Body = body,
            Sender = "Hệ thống",
            SentAtUnix = now,
            ExpiresAtUnix = now + MailRules.DefaultLifetimeDays * 86400,
            Gold = gold,
            Gems = gems,
            Items = [.. items],
        });
        // Drops the oldest mail with nothing left to claim, one per delivery. If each mail still
        // holds something, none goes and the box grows past the limit.
        if (to.Mails.Count > MailRules.InboxLimit
            && to.Mails.FindLastIndex(mail => !mail.HasAttachment || mail.Claimed) is var old and >= 0)
            to.Mails.RemoveAt(old);
        // An owner who is away gets his badge from Enter.
        if (World.PlayerOf(to.Id) is { } player) SendBadge(player);
    }

    /// <summary>Gives somebody what he has found; what the bag has no room for comes by mail.</summary>
    public void Hand(Player player, string title, List<ItemStack> found)
    {
        const string why = "Túi của thiếu hiệp đã đầy nên đồ được gửi qua thư.";
        if (player.TryReceive(found)) return;
        // Splits what is still in the list so that no mail exceeds the attachment limit.
        foreach (var part in found.Chunk(MailRules.MaxAttachmentItems)) Deliver(player.Data, MailKind.Reward, title, why, 0, 0, part);
        ChatFeature.Tell(player, why);
    }

    /// <summary>
    /// Doesn't check whether the mail is gone; callers must have ruled that out.
    /// </summary>
    static MailResult Claim(Player player, MailRecord mail)
    {
        if (mail.Claimed || !mail.HasAttachment) return MailResult.AlreadyClaimed;
        // Items come before money: a full bag returns here with nothing earned and the mail
        // unclaimed, so he can try again.
        if (!player.TryReceive(mail.Items)) return MailResult.BagFull;
        player.Earn(mail.Gold, mail.Gems);
        mail.Claimed = mail.Read = true;
        return MailResult.Ok;
    }

    static MailResult ClaimAll(Player player, out int claimed, out int skipped)
    {
        claimed = skipped = 0;
        // Claim only sets flags on the mails; adding or removing one in this loop would break the
        // running enumeration.
        foreach (var mail in Inbox(player).Where(mail => mail.HasAttachment && !mail.Claimed).Take(byte.MaxValue))
            if (Claim(player, mail) == MailResult.Ok) claimed++;
            else skipped++;
        // Claimed mails and those without attachment were filtered out, so a skipped one can only
        // mean a full bag.
        return (claimed, skipped) switch
        {
            (0, 0) => MailResult.NothingToDo,
            (0, _) => MailResult.BagFull,
            (_, 0) => MailResult.Ok,
            _ => MailResult.PartlyClaimed,
        };
    }

    /// <summary>
    /// Gone mails are neither removed nor counted, even if they match.
    /// </summary>
    static MailResult Delete(Player player, Predicate<MailRecord> match, out int count) =>
        (count = player.Data.Mails.RemoveAll(mail => !mail.IsGone && match(mail))) > 0 ? MailResult.Ok : MailResult.NothingToDo;

    static void SendList(Player player)
    {
        // An empty inbox still yields one empty page, so the client gets an answer. 23 mails make
        // pages of 10, 10 and 3.
        var pages = Inbox(player).Chunk(MailsPerPage).DefaultIfEmpty([]).ToList();
        foreach (var (index, mails) in pages.Index())
            player.Send(new MailListPacket
            {
                Page = (byte)index,
                PageCount = (byte)pages.Count,
                Mails =
                [
                    .. mails.Select(mail => new MailHeader
                    {
                        MailId = mail.Id,
                        Kind = mail.Kind,
                        Flags = (mail.Read ? MailFlags.Read : 0) | (mail.Claimed ? MailFlags.Claimed : 0)
                            | (mail.HasAttachment ? MailFlags.HasAttachment : 0),
                        Title = mail.Title,
                        Sender = mail.Sender,
                        SentAtUnix = mail.SentAtUnix,
                        ExpiresAtUnix = mail.ExpiresAtUnix,
                    }),
                ],
            });
    }

    public static void SendBadge(Player player)
    {
        var mails = Inbox(player).ToList();
        var soon = GameTicket.UtcNow + MailRules.ExpiryWarningDays * 86400;
        // ExpiringSoon is a part of Unclaimed: a mail with nothing to lose gives no warning.
        player.Send(new MailBadgePacket
        {
            Unread = (ushort)mails.Count(mail => !mail.Read),
            Unclaimed = (ushort)mails.Count(mail => mail.HasAttachment && !mail.Claimed),
            ExpiringSoon = (ushort)mails.Count(mail => mail.HasAttachment && !mail.Claimed && mail.ExpiresAtUnix < soon),
        });
    }
}

sealed partial class Player
{
    public double NextMailAt { get; set; }
}
