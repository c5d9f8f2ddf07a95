using System.Diagnostics;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using LiteNetLib;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client;

/// <summary>
/// Game messages over LiteNetLib. The library's own thread raises its events and fills the queue; the main thread opens
/// and delivers what is in it.
/// </summary>
public sealed class UdpGameTransport : IGameTransport
{
    public const int MaxPacketSize = ProtocolInfo.MaxPacketSize;

    const int BufferSize = MaxPacketSize + PacketCrypto.Overhead;

    /// <summary>What is left of a burst waits for the next poll, so that entering a map doesn't stop the picture.</summary>
    const double PollMilliseconds = 20;

    /// <summary>It takes a few, but on a busy machine or a long way many more.</summary>
    const double FlushMilliseconds = 500;

    /// <summary>Of a burst, so many datagrams are confirmed at a time: the server holds back whatever follows 64 unconfirmed ones.</summary>
    const int ConfirmedTogether = 16;

    readonly record struct Packet(byte[] Buffer, int Length);

    readonly NetManager _manager;
    readonly Queue<Packet> _incoming = new();
    readonly Stack<byte[]> _free = new();
    readonly Lock _incomingLock = new();
    readonly Lock _sealLock = new();
    readonly byte[] _sealBuffer = new byte[BufferSize];
    readonly byte[] _openBuffer = new byte[BufferSize];

    volatile NetPeer? _peer;
    PacketCrypto? _crypto;
    int _reliableReceived;
    int _unconfirmed;
    bool _ended;
    bool _complainedOfSize;
    long _bytesReceived;
    long _bytesSent;

    public UdpGameTransport()
    {
        var listener = new EventBasedNetListener();
        listener.PeerConnectedEvent += HandlePeerConnected;
        listener.PeerDisconnectedEvent += HandlePeerDisconnected;
        listener.NetworkReceiveEvent += HandleDatagram;
        listener.DeliveryEvent += (_, _) => Interlocked.Decrement(ref _unconfirmed);
        _manager = new NetManager(listener)
        {
            AutoRecycle = false,
            UnsyncedEvents = true,
            UnsyncedDeliveryEvent = true,
            // What is sent, a burst that comes in and each poll bring an update at once. The rest may wait, so that a minimised
            // game lets the processor sleep.
            UpdateTime = 200,
            ReceivePollingTime = 100_000,
            MaxFragmentsCount = ProtocolInfo.MostFragments,
            DisconnectTimeout = ProtocolInfo.DisconnectTimeoutMs,
        };
    }

    public bool IsConnected => _peer?.ConnectionState == ConnectionState.Connected;

    public float SecondsSilent => (_peer?.TimeSinceLastPacket ?? 0) / 1000f;

    public long BytesReceived => Interlocked.Read(ref _bytesReceived);

    public long BytesSent => Interlocked.Read(ref _bytesSent);

    public bool AcceptPlaintext { get; set; }

    /// <summary>Datagrams that did not open: forged, damaged, repeated or never sealed.</summary>
    public int RejectedPackets { get; private set; }

    public void Connect(string endpoint, string ticket, string serverId, long characterId)
    {
        if (!TryParseEndpoint(endpoint, out var host, out var port))
        {
            Log.Error($"[Zor] Endpoint không đọc được: {endpoint}");
            return;
        }

        // Looking up a name may take many seconds.
        if (IPAddress.TryParse(host, out _)) Open(host, port);
        else Task.Run(() => Open(host, port));
    }

    void Open(string host, int port)
    {
        try
        {
            var server = NetUtils.MakeEndPoint(host, port);
            lock (_manager)
            {
                if (_ended) return;
                // A firewall may ask the player about a program that listens on all addresses.
                if (IPAddress.IsLoopback(server.Address)) _manager.Start(IPAddress.Loopback, IPAddress.IPv6Loopback, 0);
                else _manager.Start();
                _manager.Connect(server, ProtocolInfo.ConnectionKey);
            }
        }
        catch (Exception fault) when (fault is SocketException or ArgumentException or InvalidOperationException)
        {
            // A host without an address; the caller sees that the connection never comes.
            Log.Error($"[Zor] Không nối được tới {host}:{port}: {fault.Message}");
        }
    }

    /// <summary>Splits "host:port", with an optional scheme in front.</summary>
    public static bool TryParseEndpoint(string? endpoint, out string host, out int port)
    {
        const string schemeEnd = "://";
        endpoint ??= "";
        var scheme = endpoint.IndexOf(schemeEnd, StringComparison.Ordinal);
        if (scheme >= 0) endpoint = endpoint[(scheme + schemeEnd.Length)..];

        var colon = endpoint.LastIndexOf(':');
        host = colon > 0 ? endpoint[..colon] : "";
        port = 0;
        return colon > 0
            && int.TryParse(endpoint.AsSpan(colon + 1), NumberStyles.Integer, CultureInfo.InvariantCulture, out port)
            && port is > 0 and <= ushort.MaxValue;
    }

    public void UseSessionKey(byte[] key)
    {
        var crypto = new PacketCrypto(key, isServer: false);
        _crypto?.Dispose();
        _crypto = crypto;
    }

    public void SendHandshake(ReadOnlySpan<byte> payload) => SendRaw(payload, DeliveryMethod.ReliableOrdered);

    public void SendReliable(ReadOnlySpan<byte> payload) => Send(payload, DeliveryMethod.ReliableOrdered);

    public void SendUnreliable(ReadOnlySpan<byte> payload) => Send(payload, DeliveryMethod.Unreliable);

    public bool Poll(PacketHandler onPacket)
    {
        _manager.TriggerUpdate();
        var start = Stopwatch.GetTimestamp();
        while (Stopwatch.GetElapsedTime(start).TotalMilliseconds < PollMilliseconds)
        {
            if (!TryTake(out var packet)) return true;
            try
            {
                Deliver(packet, onPacket);
            }
            finally
            {
                Recycle(packet.Buffer);
            }
        }

        return false;
    }

    public void Flush()
    {
        // A connection that ends drops what the library's thread hasn't sent yet, and only the server's answer tells that it has.
        var start = Stopwatch.GetTimestamp();
        while (IsConnected && Volatile.Read(ref _unconfirmed) > 0 && Stopwatch.GetElapsedTime(start).TotalMilliseconds < FlushMilliseconds)
        {
            _manager.TriggerUpdate();
            Thread.Sleep(1);
        }
    }

    public void Disconnect()
    {
        _peer?.Disconnect();
        _peer = null;
        lock (_manager)
        {
            _ended = true;
            _manager.Stop();
        }

        // A message may end the session while it is handled: what came after it belongs to nobody.
        lock (_incomingLock)
            _incoming.Clear();
    }

    public void Dispose()
    {
        Disconnect();
        _crypto?.Dispose();
        _crypto = null;
    }

    void Send(ReadOnlySpan<byte> payload, DeliveryMethod delivery)
    {
        if (_crypto == null)
        {
            Log.Error("[Zor] Gửi gói khi chưa có khoá phiên — bỏ gói");
            return;
        }

        lock (_sealLock)
        {
            var length = _crypto.Seal(payload, _sealBuffer, delivery != DeliveryMethod.Unreliable);
            SendRaw(_sealBuffer.AsSpan(0, length), delivery);
        }
    }

    void SendRaw(ReadOnlySpan<byte> bytes, DeliveryMethod delivery)
    {
        var peer = _peer;
        if (peer == null) return;
        if (delivery == DeliveryMethod.Unreliable) peer.Send(bytes, 0, delivery);
        else
        {
            peer.SendWithDeliveryEvent(bytes, 0, delivery, this);
            Interlocked.Increment(ref _unconfirmed);
        }

        Interlocked.Add(ref _bytesSent, bytes.Length);
        _manager.TriggerUpdate();
    }

    void Deliver(Packet packet, PacketHandler onPacket)
    {
        var frame = new ArraySegment<byte>(packet.Buffer, 0, packet.Length);
        if (_crypto == null)
        {
            onPacket(frame, false);
            return;
        }

        var length = _crypto.Open(frame, _openBuffer);
        if (length >= 0)
        {
            onPacket(new ArraySegment<byte>(_openBuffer, 0, length), true);
            return;
        }

        RejectedPackets++;
        if (AcceptPlaintext) onPacket(frame, false);
    }

    bool TryTake(out Packet packet)
    {
        lock (_incomingLock)
            return _incoming.TryDequeue(out packet);
    }

    void Recycle(byte[] buffer)
    {
        lock (_incomingLock)
            _free.Push(buffer);
    }

    // The library's thread from here on.

    void HandlePeerConnected(NetPeer peer)
    {
        _peer = peer;
        Log.Info($"[Zor] Đã nối tới game server {peer.Address}:{peer.Port}");
    }

    void HandlePeerDisconnected(NetPeer peer, DisconnectInfo info)
    {
        _peer = null;
        Log.Warn($"[Zor] Mất kết nối: {info.Reason}");
    }

    void HandleDatagram(NetPeer peer, NetPacketReader reader, byte channel, DeliveryMethod delivery)
    {
        if (delivery == DeliveryMethod.ReliableOrdered && ++_reliableReceived % ConfirmedTogether == 0) _manager.TriggerUpdate();
        var length = reader.AvailableBytes;
        if (length > BufferSize)
        {
            if (!_complainedOfSize) Log.Error($"[Zor] Bỏ gói {length} byte — lớn hơn bộ đệm {BufferSize}");
            _complainedOfSize = true;
            reader.Recycle();
            return;
        }

        byte[]? buffer;
        lock (_incomingLock)
            _free.TryPop(out buffer);
        buffer ??= new byte[BufferSize];
        reader.GetBytes(buffer, length);
        reader.Recycle();
        Interlocked.Add(ref _bytesReceived, length);
        lock (_incomingLock)
            _incoming.Enqueue(new Packet(buffer, length));
    }
}
