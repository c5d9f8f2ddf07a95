using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net;
using LiteNetLib;
using Zor.Shared;
using DisconnectReason = Zor.Shared.DisconnectReason;

namespace Zor.Realm;

/// <summary>
/// The UDP side: one thread that takes what the network brought, answers it and moves the world on. It sleeps until something
/// arrives or is due. Other threads, the network's among them, reach the world only through <see cref="Post"/>.
/// </summary>
sealed class GameServer : IDisposable
{
    public const double TickSeconds = 0.05;

    /// <summary>The same while nobody is there: the calendar and unpaid orders can wait a little.</summary>
    const double IdleTickSeconds = 1;

    /// <summary>What arrives within so short a time is answered together.</summary>
    const double RoundSeconds = 0.002;
    const double HandshakeSeconds = 10;

    /// <summary>Even a frozen client's network answers; one that is silent for so long has noticed it too and looks for a new way.</summary>
    const int SilenceMilliseconds = 10_000;

    /// <summary>A minimised client confirms five times a second what has arrived.</summary>
    const float ResendMilliseconds = 250;

    readonly RealmOptions _options;
    readonly Doorkeeper _door;
    readonly GameWorld _world;
    readonly NetManager _manager;
    readonly Thread _thread;
    readonly ConcurrentQueue<Action> _posted = new();
    readonly AutoResetEvent _arrived = new(false);
    readonly ConcurrentDictionary<long, bool> _online = new();
    readonly Dictionary<NetPeer, Connection> _connections = [];
    readonly List<(double At, Action Run)> _delayed = [];
    readonly byte[] _received = new byte[ProtocolInfo.MaxPacketSize + PacketCrypto.Overhead];
    readonly byte[] _opened = new byte[ProtocolInfo.MaxPacketSize];
    readonly CancellationTokenSource _ended = new();
    double _ticked;
    volatile int _port;
    volatile bool _stopping;

    public GameServer(RealmOptions options, RealmContent content, Stores stores, byte[] ticketSecret)
    {
        _options = options;
        _world = new GameWorld(options, content, stores);
        _door = new Doorkeeper(options, stores, ticketSecret);

        var listener = new EventBasedNetListener();
        listener.ConnectionRequestEvent += Accept;
        listener.PeerConnectedEvent += peer =>
        {
            peer.ResendFixedDelay = ResendMilliseconds;
            Post(() => Welcome(peer));
        };
        listener.PeerDisconnectedEvent += (peer, _) => Post(() => Lose(peer));
        listener.NetworkReceiveEvent += (peer, reader, _, _) => Post(() =>
        {
            Receive(peer, reader);
            reader.Recycle();
        });
        _manager = new NetManager(listener)
        {
            UnsyncedEvents = true,
            UpdateTime = 200, // The loop brings one at once when there is something to send or to confirm.
            ReceivePollingTime = 100_000,
            MaxFragmentsCount = ProtocolInfo.MostFragments,
            DisconnectTimeout = SilenceMilliseconds,
            IPv6Enabled = false,
        };
        _thread = new Thread(Run) { Name = "Zor realm", IsBackground = true };
    }

    /// <summary>Seconds on a clock that only runs forward.</summary>
    public static double Now => (double)Stopwatch.GetTimestamp() / Stopwatch.Frequency;

    /// <summary>How long a tick of the world takes, averaged over the last hundred or so.</summary>
    public double TickMilliseconds { get; private set; }

    public int Port => _port;

    public int PlayerCount => _online.Count;

    public bool IsOnline(long characterId) => _online.ContainsKey(characterId);

    public void Start()
    {
        Listen(_options.GamePort);
        _thread.Start();
    }

    void Listen(int port)
    {
        if (!_manager.Start(IPAddress.Loopback, IPAddress.IPv6Loopback, port))
            throw new IOException($"the game server cannot listen on port {port}");
        _port = _manager.LocalPort;
    }

    /// <summary>A silent server is one that has vanished without a word: the library would answer for it otherwise.</summary>
    void ObeySilence()
    {
        if (_options.Switches.Silent == !_manager.IsRunning) return;
        if (!_options.Switches.Silent)
        {
            Listen(_port);
            return;
        }

        _manager.Stop(false);
        foreach (var peer in _connections.Keys.ToArray()) Lose(peer);
    }

    /// <summary>Runs something on the world's thread, soon.</summary>
    public void Post(Action action)
    {
        _posted.Enqueue(action);
        _arrived.Set();
    }

    /// <summary>Runs something on the world's thread and brings back what it gives.</summary>
    public Task<T> Ask<T>(Func<GameWorld, T> question)
    {
        var answer = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        Post(() =>
        {
            try
            {
                answer.SetResult(question(_world));
            }
            catch (Exception e)
            {
                answer.SetException(e);
            }
        });
        return answer.Task.WaitAsync(_ended.Token);
    }

    /// <summary>Whether everything that has happened in the world up to now is on the disk, once that is known.</summary>
    public async Task<bool> Saved() => await (await Ask(world => world.Saved()));

    public void Kick(long characterId, DisconnectReason reason) => Post(() =>
    {
        if (_world.PlayerOf(characterId)?.Connection is { } connection) KickOut(connection, reason);
    });

    /// <summary>Who signs in may be somebody else than who opened the bag, and the character may still be there with it.</summary>
    public void LockBag(long accountId) => Post(() =>
    {
        foreach (var player in _world.Players)
            if (player.Data.AccountId == accountId) player.LockBag();
    });

    /// <summary>Ends the connection without a reason, or sends a message that is cut off.</summary>
    public void Disturb(long characterId, bool drop) => Post(() =>
    {
        if (_world.PlayerOf(characterId)?.Connection is not { } connection) return;
        if (drop) connection.Close();
        else connection.Send([(byte)ServerOpcode.EntitySpawn, 1]);
    });

    /// <summary>Players are not sent away: whoever loses the connection looks for the realm where it goes on.</summary>
    public void Dispose()
    {
        _stopping = true;
        _arrived.Set();
        if (_thread.IsAlive) _thread.Join();
        _ended.Cancel();
        _manager.Stop();
    }

    void Run()
    {
        _ticked = Now;
        while (!_stopping) Guarded(Round);
        Guarded(_world.Close);
    }

    void Round()
    {
        var begun = Now;
        var busy = !_posted.IsEmpty || _world.SaveWanted;
        Guarded(ObeySilence);
        // A client asks at the very moment when a potion or a skill is ready again: the last tick's time would refuse it.
        _world.Now = begun;
        for (var count = _posted.Count; count > 0 && _posted.TryDequeue(out var action); count--) Guarded(action);
        RunDelayed();

        var pause = _connections.Count > 0 || !_online.IsEmpty ? TickSeconds : IdleTickSeconds;
        if (Now >= _ticked + pause)
        {
            Guarded(Tick);
            _ticked = Math.Max(_ticked + pause, Now - pause);
        }

        Guarded(() => _world.SaveWhenDue(Now));
        if (busy || HasUnsent()) _manager.TriggerUpdate();

        if (busy) Sleep(begun + RoundSeconds);
        if (!_posted.IsEmpty) return;
        var now = Now;
        var due = _world.SaveWanted ? now : _ticked + pause;
        foreach (var (at, _) in _delayed) due = Math.Min(due, at);
        // In whole milliseconds: waking a moment too early would take one more round.
        if (due > now) _arrived.WaitOne((int)Math.Ceiling((due - now) * 1000));
    }

    bool HasUnsent()
    {
        foreach (var peer in _connections.Keys)
            if (peer.GetPacketsCountInReliableQueue(0, ordered: true) > 0) return true;
        return false;
    }

    static void Sleep(double until)
    {
        if (until - Now is var left and > 0) Thread.Sleep(TimeSpan.FromSeconds(left));
    }

    void Tick()
    {
        var now = Now;
        foreach (var connection in _connections.Values.ToArray())
            if (!connection.Proven && now - connection.ConnectedAt > HandshakeSeconds) connection.Close();
        _world.Tick(now);
        TickMilliseconds += ((Now - now) * 1000 - TickMilliseconds) / 100;

        foreach (var id in _online.Keys)
            if (_world.PlayerOf(id) == null) _online.TryRemove(id, out _);
    }

    void RunDelayed()
    {
        for (var i = _delayed.Count - 1; i >= 0; i--)
            if (Now >= _delayed[i].At)
            {
                var run = _delayed[i].Run;
                _delayed.RemoveAt(i);
                Guarded(run);
            }
    }

    /// <summary>One message or one feature that fails must not end the world.</summary>
    void Guarded(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            _options.Faults.Note("Realm", e);
        }
    }

    /// <summary>
    /// On the network's thread: the library says yes before it knows the new peer, and would turn away a client that is quick to
    /// answer if it could read that answer meanwhile.
    /// </summary>
    static void Accept(ConnectionRequest request) => request.AcceptIfKey(ProtocolInfo.ConnectionKey);

    /// <summary>When too many are there, the one goes who has not said for the longest time who he is.</summary>
    void Welcome(NetPeer peer)
    {
        _connections[peer] = new Connection(peer, Now);
        if (_connections.Count <= _options.MaxConnections) return;
        var stranger = _connections.Where(each => !each.Value.Proven).MinBy(each => each.Value.ConnectedAt).Key;
        stranger.Disconnect();
        Lose(stranger);
    }

    void Lose(NetPeer peer)
    {
        if (!_connections.Remove(peer, out var connection)) return;
        if (connection.Player is { } player && player.Connection == connection) _world.Lose(player, Now);
        connection.Crypto?.Dispose();
    }

    void Receive(NetPeer peer, NetPacketReader reader)
    {
        var length = reader.AvailableBytes;
        if (!_connections.TryGetValue(peer, out var connection)
            || length == 0
            || length > _received.Length
            || !connection.MayReceive(Now))
            return;
        reader.GetBytes(_received, length);
        var frame = new ArraySegment<byte>(_received, 0, length);

        try
        {
            if (connection.Crypto == null) TakeHandshake(connection, frame);
            else if (connection.Crypto.Open(frame, _opened) is var opened and > 0)
                TakeMessage(connection, new ArraySegment<byte>(_opened, 0, opened));
        }
        catch (Exception e)
        {
            // Whatever a client sends may cost that client its answer, and nobody else anything.
            _options.Faults.Note($"message of {connection.Player?.Data.Name ?? "a stranger"}", e);
        }
    }

    void TakeMessage(Connection connection, ArraySegment<byte> message)
    {
        var player = connection.Player!;
        if (_world.PlayerOf(player.Data.Id) != player)
        {
            connection.Close(); // The character has left the world meanwhile.
            return;
        }

        if (!connection.Proven)
        {
            connection.Proven = true;
            if (player.Connection != connection) Attach(connection);
        }

        if (player.Connection == connection)
        {
            _world.Handlers.Handle(player, message);
            _world.Settle(player);
        }
    }

    void TakeHandshake(Connection connection, ArraySegment<byte> message)
    {
        var reader = new PacketReader(message);
        if (reader.ReadByte() != (byte)ClientOpcode.Handshake) return;
        var handshake = HandshakePacket.Read(ref reader);
        if (_options.Switches.HandshakeDelay is var delay && delay > TimeSpan.Zero)
            _delayed.Add((Now + delay.TotalSeconds, () => Answer(connection, handshake)));
        else Answer(connection, handshake);
    }

    void Answer(Connection connection, HandshakePacket handshake)
    {
        if (connection.Crypto != null) return;
        var admission = _door.Check(handshake, id => _world.PlayerOf(id) != null, PlayerCount);
        if (admission.Character == null)
        {
            connection.SendPlain(_world.Write(new HandshakeResultPacket { Rejection = admission.Refusal }));
            return;
        }

        var player = _world.Enter(admission.Character, handshake.ViewRadius);
        _online[player.Data.Id] = true;
        connection.Player = player;
        connection.Crypto = new PacketCrypto(admission.Key, isServer: true);
        connection.SendPlain(_world.Write(new HandshakeResultPacket
        {
            Accepted = true,
            EntityId = player.Id,
            ServerId = _options.ServerId,
            ServerDisplayName = _options.ServerName,
            MapKey = player.Zone.Map.Key,
            MapDisplayName = player.Zone.Map.DisplayName,
            ZoneIndex = player.Zone.Index,
            ReconnectGraceSeconds = (ushort)_options.ReconnectGrace.TotalSeconds,
        }));

        // A handshake can be read on the wire, so a living session gives way only to a client that holds the key.
        if (player.Connection == null) Attach(connection);
    }

    void Attach(Connection connection)
    {
        var player = connection.Player!;
        if (player.Connection is { } old)
        {
            player.Connection = null;
            KickOut(old, DisconnectReason.LoggedInElsewhere);
        }

        _world.Attach(player, connection);
    }

    void KickOut(Connection connection, DisconnectReason reason)
    {
        connection.Send(_world.Write(new KickPacket { Reason = reason }));

        // The reason must arrive before the connection ends.
        _delayed.Add((Now + 0.5, connection.Close));
    }
}
