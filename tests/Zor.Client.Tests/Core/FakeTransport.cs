using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>A connection whose server is the test.</summary>
sealed class FakeTransport : IGameTransport
{
    readonly Queue<(byte[] Packet, bool IsSealed)> _incoming = [];

    public bool IsConnected { get; set; }
    public float SecondsSilent { get; set; }
    public long BytesReceived => 0;
    public long BytesSent => 0;
    public bool AcceptPlaintext { get; set; }
    public bool Disposed { get; private set; }

    /// <summary>What the client has sent since the last look, opcodes first.</summary>
    public List<byte[]> Sent { get; } = [];

    public void Connect(string endpoint, string ticket, string serverId, long characterId) => IsConnected = true;

    public void UseSessionKey(byte[] key) => Assert.Equal(32, key.Length);

    public void SendHandshake(ReadOnlySpan<byte> payload) => Sent.Add(payload.ToArray());

    public void SendReliable(ReadOnlySpan<byte> payload) => Sent.Add(payload.ToArray());

    /// <summary>Where the character said that it is. Steps and pings leave all the time, so they are not among the sent.</summary>
    public List<MoveInputPacket> Steps { get; } = [];

    public void SendUnreliable(ReadOnlySpan<byte> payload)
    {
        if (payload[0] != (byte)ClientOpcode.MoveInput) return;
        var reader = new PacketReader(payload.ToArray(), 1, payload.Length - 1);
        Steps.Add(PacketPart.Read<MoveInputPacket>(ref reader));
    }

    public bool Poll(PacketHandler onPacket)
    {
        while (!Disposed && _incoming.TryDequeue(out var next)) onPacket(next.Packet, next.IsSealed);
        return true;
    }

    public void Flush()
    {
    }

    public void Disconnect() => IsConnected = false;

    public void Dispose() => (IsConnected, Disposed) = (false, true);

    public void Receive<T>(T packet, bool isSealed = true) where T : struct, IServerPacket
    {
        var writer = new PacketWriter(new byte[ProtocolInfo.MaxPacketSize]);
        packet.Write(ref writer);
        Receive([.. writer.Written], isSealed);
    }

    public void Receive(byte[] packet, bool isSealed = true) => _incoming.Enqueue((packet, isSealed));

    /// <summary>The messages of one kind that were sent, which are then forgotten with all others.</summary>
    public List<T> Take<T>() where T : struct, IClientPacket
    {
        var packets = new List<T>();
        foreach (var sent in Sent)
        {
            if (sent[0] != (byte)T.Opcode) continue;
            var reader = new PacketReader(sent, 1, sent.Length - 1);
            packets.Add(PacketPart.Read<T>(ref reader));
        }

        Sent.Clear();
        return packets;
    }
}
