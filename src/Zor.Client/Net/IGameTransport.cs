namespace Zor.Client;

/// <summary>
/// Takes one message from the game server. The bytes are valid only during the call. <paramref name="isSealed"/> is false
/// for a message that anybody could have sent; only the handshake's answer may be believed then.
/// </summary>
public delegate void PacketHandler(ArraySegment<byte> packet, bool isSealed);

/// <summary>The connection to a game server. Main thread only; a new one is made for every attempt.</summary>
public interface IGameTransport : IDisposable
{
    bool IsConnected { get; }

    /// <summary>Seconds since the last datagram from the server.</summary>
    float SecondsSilent { get; }

    long BytesReceived { get; }

    long BytesSent { get; }

    void Connect(string endpoint, string ticket, string serverId, long characterId);

    /// <summary>Installs the 32-byte key that seals everything but the handshake.</summary>
    void UseSessionKey(byte[] key);

    /// <summary>Whether unsealed messages are delivered too: on only until the handshake's answer has come.</summary>
    bool AcceptPlaintext { get; set; }

    void SendHandshake(ReadOnlySpan<byte> payload);

    void SendReliable(ReadOnlySpan<byte> payload);

    void SendUnreliable(ReadOnlySpan<byte> payload);

    /// <summary>Delivers the messages that have arrived, in order. False when the rest of a long burst comes with the next call.</summary>
    bool Poll(PacketHandler onPacket);

    /// <summary>Waits, for a moment at most, until everything has left.</summary>
    void Flush();

    void Disconnect();
}
