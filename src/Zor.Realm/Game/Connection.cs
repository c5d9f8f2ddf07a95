using LiteNetLib;
using Zor.Shared;

namespace Zor.Realm;

/// <summary>One client's connection: plain until its handshake is accepted, sealed from then on.</summary>
sealed class Connection(NetPeer peer, double now)
{
    /// <summary>More messages a second than any client sends; what comes beyond them is dropped.</summary>
    const double MessagesPerSecond = 200;
    const double Burst = 400;

    /// <summary>Nobody on a bad line has so much left to confirm; who never does would fill the memory.</summary>
    const int MostWaiting = 5000;

    readonly byte[] _buffer = new byte[ProtocolInfo.MaxPacketSize + PacketCrypto.Overhead];
    double _allowance = Burst;
    double _countedAt = now;

    public double ConnectedAt { get; } = now;

    public PacketCrypto? Crypto { get; set; }

    public Player? Player { get; set; }

    /// <summary>Whether a sealed message has opened, which only the ticket's owner can send.</summary>
    public bool Proven { get; set; }

    public void SendPlain(ReadOnlySpan<byte> message) => peer.Send(message, 0, DeliveryMethod.ReliableOrdered);

    public void Send(ReadOnlySpan<byte> message)
    {
        if (peer.GetPacketsCountInReliableQueue(0, ordered: true) > MostWaiting) Close();
        var length = Crypto!.Seal(message, _buffer, reliable: true);
        peer.Send(_buffer.AsSpan(0, length), 0, DeliveryMethod.ReliableOrdered);
    }

    public void Close() => peer.Disconnect();

    public bool MayReceive(double at)
    {
        _allowance = Math.Min(Burst, _allowance + (at - _countedAt) * MessagesPerSecond);
        _countedAt = at;
        if (_allowance < 1) return false;
        _allowance--;
        return true;
    }
}
