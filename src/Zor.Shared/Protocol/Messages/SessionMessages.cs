namespace Zor.Shared;

/// <summary>Why the server refused a handshake or ended a session.</summary>
public enum DisconnectReason : byte
{
    Unknown, InvalidTicket, TicketExpired, WrongServer, ProtocolMismatch, AlreadyOnline, ServerFull, Kicked, Shutdown,
    UnknownCharacter, Banned, Idle, LoggedInElsewhere,
}

/// <summary>The first message of a session and the only one that the client sends unsealed.</summary>
public record struct HandshakePacket() : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.Handshake;

    public ushort ProtocolVersion = ProtocolInfo.Version;
    public string Ticket = "", ServerId = "";
    public long CharacterId;
    public ushort ViewRadius;

    public void Map(PacketCursor io) => io
        .Field(ref ProtocolVersion)
        .Field(ref Ticket).Field(ref ServerId)
        .Field(ref CharacterId)
        .Field(ref ViewRadius);
}

/// <summary>Either a rejection, and nothing else, or where the character stands.</summary>
public record struct HandshakeResultPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.HandshakeResult;

    public bool Accepted;
    public DisconnectReason Rejection;
    public int EntityId;
    public string ServerId = "", ServerDisplayName = "", MapKey = "", MapDisplayName = "";
    public int ZoneIndex;

    /// <summary>How long the server keeps the character in the world after a lost connection.</summary>
    public ushort ReconnectGraceSeconds;

    public void Map(PacketCursor io)
    {
        io.Field(ref Accepted);
        if (!Accepted)
        {
            io.Field(ref Rejection);
            return;
        }

        io.Field(ref EntityId)
            .Field(ref ServerId).Name(ref ServerDisplayName)
            .Field(ref MapKey).Name(ref MapDisplayName)
            .Field(ref ZoneIndex)
            .Field(ref ReconnectGraceSeconds);
    }
}

public record struct KickPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.Kick;

    public DisconnectReason Reason;

    public void Map(PacketCursor io) => io.Field(ref Reason);
}
