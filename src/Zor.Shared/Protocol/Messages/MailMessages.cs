/*
 * Carries the mailbox: one intent for all actions, pages of mail headers, the content of a single
 * mail, the result of an action and the counts for a badge. A list holds only headers; body,
 * currency and attached items travel in MailDetailPacket, matched to its header by MailId. Each
 * Map fixes the order of the fields for reading and writing alike.
 */
namespace Zor.Shared;

public enum MailAction : byte { List, Open, Claim, ClaimAll, Delete, DeleteRead }

public enum MailKind : byte { System, Compensation, Reward, Notice }

[Flags]
public enum MailFlags : byte
{
    /// <summary>
    /// Each value is a bit of its own, so they combine: a mail that is read and has an attachment
    /// is 1 + 4 = 5. A new flag needs the next free bit, 16.
    /// </summary>
    None = 0, Read = 1, Claimed = 2, HasAttachment = 4, Locked = 8,
}

public enum MailResult : byte
{
    Ok, NotFound, AlreadyClaimed, BagFull, Expired, Locked, TooFast, NotLoaded, Broken, PartlyClaimed, NothingToDo,
}

public record struct MailIntentPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.MailIntent;

    public MailAction Action;
    public long MailId;

    /// <summary>
    /// MailId travels whatever the action is, so the length of the message does not depend on
    /// Action.
    /// </summary>
    public void Map(PacketCursor io) => io.Field(ref Action).Field(ref MailId);
}

public record struct MailHeader() : IPacketPart
{
    public long MailId;
    public MailKind Kind;
    public MailFlags Flags;
    public string Title = "";
    public string Sender = "";
    public long SentAtUnix, ExpiresAtUnix;

    public void Map(PacketCursor io) => io
        .Field(ref MailId)
        .Field(ref Kind)
        .Field(ref Flags)
        .Sentence(ref Title, MailRules.MaxTitleChars)
        .Clipped(ref Sender, MailRules.MaxSenderChars)
        .Field(ref SentAtUnix).Field(ref ExpiresAtUnix);
}

public record struct MailListPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.MailList;

    public byte Page, PageCount;
    public MailHeader[] Mails = [];

    /// <summary>
    /// The list is limited to 255 mails a message; Page and PageCount tell which part of the
    /// mailbox it is.
    /// </summary>
    public void Map(PacketCursor io) => io.Field(ref Page).Field(ref PageCount).List(ref Mails, byte.MaxValue);
}

public record struct MailDetailPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.MailDetail;

    public long MailId;
    public string Body = "";
    public long Gold, Gems;
    public MailAttachmentItem[] Items = [];

    public void Map(PacketCursor io) => io
        .Field(ref MailId)
        .Sentence(ref Body, MailRules.MaxBodyChars)
        .Field(ref Gold).Field(ref Gems)
        .List(ref Items, MailRules.MaxAttachmentItems);
}

public record struct MailAttachmentItem : IPacketPart
{
    public ItemKind Kind;
    public ushort Id, Count;

    public void Map(PacketCursor io) => io.Field(ref Kind).Field(ref Id).Field(ref Count);
}

public record struct MailResultPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.MailResult;

    public MailAction Action;
    public MailResult Result;
    public long MailId;

    /// <summary>How many mails a claim of all took and left.</summary>
    public byte Claimed, Skipped;

    /// <summary>
    /// Claimed and Skipped are sent with the result of each action, not just a claim of all, and as
    /// single bytes they count to 255 at most.
    /// </summary>
    public void Map(PacketCursor io) => io
        .Field(ref Action)
        .Field(ref Result)
        .Field(ref MailId)
        .Field(ref Claimed).Field(ref Skipped);
}

public record struct MailBadgePacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.MailBadge;

    public ushort Unread, Unclaimed, ExpiringSoon;

    public void Map(PacketCursor io) => io.Field(ref Unread).Field(ref Unclaimed).Field(ref ExpiringSoon);
}
