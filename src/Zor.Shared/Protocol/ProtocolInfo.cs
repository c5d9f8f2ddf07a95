namespace Zor.Shared;

/// <summary>What both ends of a game session must agree on before the first message.</summary>
public static class ProtocolInfo
{
    public const ushort Version = 91;

    /// <summary>Size of a message buffer; no message may be longer.</summary>
    public const int MaxPacketSize = 1200;

    /// <summary>No message needs more than three datagrams, even on the narrowest link; the network library would join thousands.</summary>
    public const ushort MostFragments = 4;

    /// <summary>The game server accepts no connection without it.</summary>
    public const string ConnectionKey = "zor/1";

    public const int DisconnectTimeoutMs = 60000;
}
