namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>Every message is written here; it is free again when the transport has taken it.</summary>
    readonly byte[] _sendBuffer = new byte[ProtocolInfo.MaxPacketSize];

    /// <summary>Sends an intent of the own character; nothing leaves while it isn't in the world.</summary>
    void Send<T>(T packet) where T : struct, IClientPacket
    {
        if (MyEntityId != 0) SendConnected(packet);
    }

    /// <summary>An intent that is its opcode alone.</summary>
    void Send(ClientOpcode opcode)
    {
        if (MyEntityId == 0 || _transport is not { IsConnected: true } transport) return;
        _sendBuffer[0] = (byte)opcode;
        transport.SendReliable(_sendBuffer.AsSpan(0, 1));
    }

    /// <summary>False when there is no connection to send on.</summary>
    bool SendConnected<T>(T packet) where T : struct, IClientPacket
    {
        if (_transport is not { IsConnected: true } transport) return false;
        var writer = new PacketWriter(_sendBuffer);
        packet.Write(ref writer);
        transport.SendReliable(writer.Written);
        return true;
    }
}
