namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly List<Purchase> Purchases = [];
    }

    /// <summary>A request that costs something and that the server hasn't answered yet.</summary>
    /// <param name="Answer">The message that answers it, or refuses it when the answer is a change.</param>
    /// <param name="Subject">What the request is to change, as it is known now.</param>
    internal readonly record struct Purchase(object Request, ServerOpcode Answer, Func<int>? Subject, int Before, Awaited Waited)
    {
        public bool IsAnsweredBy(ServerOpcode message) => message == Answer || !Waited.Waiting || (Subject != null && Subject() != Before);
    }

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

    /// <summary>
    /// Sends what costs something. A second press while the answer is out would pay again, and often more than the player was told:
    /// so the very same request counts only once until then.
    /// </summary>
    void SendOnce<T>(T packet, ServerOpcode answer, Func<int>? subject = null) where T : struct, IClientPacket
    {
        if (TryBegin(packet, answer, subject)) Send(packet);
    }

    /// <summary>False while the same request waits for its answer.</summary>
    bool TryBegin(object request, ServerOpcode answer, Func<int>? subject)
    {
        var purchases = _connection.Purchases;
        if (purchases.Exists(other => other.Waited.Waiting && other.Request.Equals(request))) return false;
        var waited = new Awaited();
        waited.Ask();
        purchases.Add(new Purchase(request, answer, subject, subject?.Invoke() ?? 0, waited));
        return true;
    }

    void EndPurchase(object request) => _connection.Purchases.RemoveAll(purchase => purchase.Request.Equals(request));

    void EndPurchases(ServerOpcode message) => _connection.Purchases.RemoveAll(purchase => purchase.IsAnsweredBy(message));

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
