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
        public bool HasChanged => Subject != null && Subject() != Before;
    }

    /// <summary>Whoever presses again so soon after the answer hasn't read yet what the next step costs.</summary>
    const double PriceReadingSeconds = 0.4;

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

    /// <summary>Several may wait for the same kind of message: the first one answers the first of them.</summary>
    void EndPurchases(ServerOpcode message)
    {
        var purchases = _connection.Purchases;
        purchases.RemoveAll(static purchase => !purchase.Waited.Waiting);
        var first = purchases.FindIndex(purchase => purchase.Answer == message || purchase.HasChanged);
        if (first < 0) return;
        var answered = purchases[first];
        purchases.RemoveAt(first);
        if (!answered.HasChanged) return;
        var reading = new Awaited();
        reading.Ask(PriceReadingSeconds);
        purchases.Add(new Purchase(answered.Request, ServerOpcode.None, null, 0, reading));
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
