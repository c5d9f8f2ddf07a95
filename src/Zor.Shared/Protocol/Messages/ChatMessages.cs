/*
 * Defines the chat line that a client sends, the line that the server passes on, and the server's
 * refusals and notices. Each packet lists its fields once in Map, and that order is the order on
 * the wire, so both ends must share it. Only the broadcast has a layout that depends on its own
 * earlier fields.
 */
namespace Zor.Shared;

public enum ChatChannel : byte { Zone, World, Guild, Private, System, Party, Speaker }

public enum ChatRejection : byte
{
    None, TooFast, Empty, TooLong, TargetNotFound, NoGuild, ChannelNotAllowed, NoParty, NoSpeaker, OtherFaction,
}

public enum NoticeKind : byte { None, KickedFromGuild, GuildDisbanded, KickedFromParty, PartyDisbanded, GuildEventLocked }

/// <summary>
/// The empty parameter list lets new run the initialisers; default skips them and leaves the
/// strings null.
/// </summary>
public record struct ChatMessagePacket() : IClientPacket
{
    /// <summary>
    /// Map does not apply these limits; whoever fills or receives the packet has to.
    /// </summary>
    public const int MaxTextLength = 200, MaxTypedLength = 100, MaxTargetLength = 32;

    public static ClientOpcode Opcode => ClientOpcode.ChatMessage;

    public ChatChannel Channel;

    /// <summary>The recipient of a private line.</summary>
    public string Target = "";
    public string Text = "";

    /// <summary>The line shows the sender's item in this slot.</summary>
    public bool ShowItem;
    public byte ShowSlot;
    public bool ShowEquipped;

    public void Map(PacketCursor io) => io
        .Field(ref Channel)
        .Field(ref Target)
        .Field(ref Text)
        .Field(ref ShowItem)
        .Field(ref ShowSlot)
        .Field(ref ShowEquipped);
}

public record struct ChatBroadcastPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.Chat;

    public ChatChannel Channel;
    public string Sender = "", Target = "", Text = "";

    /// <summary>The line raises no unread counter.</summary>
    public bool Seen;
    public byte SenderVip;
    public bool HasItem;
    public ItemDetailPacket Item = new();

    /// <summary>
    /// Channel goes first because it decides how Text is coded, and HasItem goes before the item it
    /// announces. When reading, both are thus known before they are tested.
    /// </summary>
    public void Map(PacketCursor io)
    {
        io.Field(ref Channel).Field(ref Sender).Field(ref Target);
        if (Channel == ChatChannel.System) io.Sentence(ref Text);
        else io.Field(ref Text);
        io.Field(ref Seen).Field(ref SenderVip).Field(ref HasItem);
        // Without an item nothing more is written, and a reader keeps the empty Item.
        if (HasItem) io.Part(ref Item);
    }
}

public record struct ChatRejectedPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.ChatRejected;

    public ChatRejection Reason;
    public ChatChannel Channel;

    public void Map(PacketCursor io) => io.Field(ref Reason).Field(ref Channel);
}

public record struct NoticePacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.Notice;

    public NoticeKind Kind;

    /// <summary>The guild, party or player concerned.</summary>
    public string Subject = "";

    public void Map(PacketCursor io) => io.Field(ref Kind).Name(ref Subject);
}
