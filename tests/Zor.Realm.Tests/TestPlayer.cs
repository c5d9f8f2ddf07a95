using System.Diagnostics;
using Zor.Client;
using Zor.Shared;

namespace Zor.Realm.Tests;

public sealed record Belongings(long Gold, long Gems, List<ItemSlotEntry> Items)
{
    public int Count(ushort goodsId) => Items.Where(item => item.Kind == ItemKind.Goods && item.ItemId == goodsId).Sum(item => item.Quantity);
}

/// <summary>A client without a window: the real transport, and a record of everything the server said.</summary>
public sealed class TestPlayer : IDisposable
{
    /// <summary>Long enough for a machine that is busy with other work.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    readonly byte[] _buffer = new byte[ProtocolInfo.MaxPacketSize];
    readonly List<byte[]> _received = [];

    TestPlayer(EnterResponseDto enter)
    {
        CharacterId = enter.Character!.CharacterId;
        Transport.Connect(enter.Ticket!.Endpoint, enter.Ticket.Ticket, enter.Ticket.ServerId, CharacterId);
    }

    public UdpGameTransport Transport { get; } = new();

    public long CharacterId { get; }

    public int EntityId { get; private set; }

    public HandshakeResultPacket Handshake { get; private set; }

    public static async Task<TestPlayer> Enter(EnterResponseDto enter)
    {
        var player = await Shake(enter);
        Assert.True(player.Handshake.Accepted, $"refused: {player.Handshake.Rejection}");
        return player;
    }

    /// <summary>Connects and waits for the handshake's answer, whatever it is.</summary>
    public static async Task<TestPlayer> Shake(EnterResponseDto enter)
    {
        var player = new TestPlayer(enter);
        await Until(() => player.Transport.IsConnected);
        player.Transport.UseSessionKey(Convert.FromBase64String(enter.Ticket!.SessionKey));
        player.Transport.AcceptPlaintext = true;
        player.SendHandshake(new HandshakePacket
        {
            Ticket = enter.Ticket.Ticket,
            ServerId = enter.Ticket.ServerId,
            CharacterId = player.CharacterId,
            ViewRadius = 22,
        });
        player.Handshake = await player.Next<HandshakeResultPacket>();
        player.EntityId = player.Handshake.EntityId;
        player.Transport.AcceptPlaintext = false;
        return player;
    }

    public void Send<T>(T packet)
        where T : struct, IClientPacket
    {
        var writer = new PacketWriter(_buffer);
        packet.Write(ref writer);
        SentOpcodes.Add(T.Opcode);
        Transport.SendReliable(writer.Written);
    }

    public void Send(ClientOpcode opcode)
    {
        SentOpcodes.Add(opcode);
        Transport.SendReliable([(byte)opcode]);
    }

    public HashSet<ClientOpcode> SentOpcodes { get; } = [ClientOpcode.Handshake];

    /// <summary>Waits for the next message of that kind; earlier ones of other kinds stay to be asked for.</summary>
    public Task<T> Next<T>(Func<T, bool>? match = null, TimeSpan? patience = null)
        where T : struct, IServerPacket => Next(T.Opcode, match, patience);

    /// <summary>The same for messages with rows behind their header.</summary>
    public Task<T> NextList<T>(Func<T, bool>? match = null)
        where T : struct, IServerHeader => Next(T.Opcode, match, null);

    async Task<T> Next<T>(ServerOpcode opcode, Func<T, bool>? match, TimeSpan? patience)
        where T : struct, IPacketPart
    {
        var found = default(T);
        await Until(
            () =>
            {
                Transport.Poll((packet, _) => _received.Add(packet.ToArray()));
                for (var i = 0; i < _received.Count; i++)
                {
                    if (_received[i][0] != (byte)opcode) continue;
                    var reader = new PacketReader(_received[i], 1, _received[i].Length - 1);
                    found = PacketPart.Read<T>(ref reader);
                    if (match != null && !match(found)) continue;
                    _received.RemoveAt(i);
                    return true;
                }

                return false;
            },
            $"{typeof(T).Name}; there were {string.Join(", ", _received.Select(m => (ServerOpcode)m[0]).Distinct())}",
            patience);
        return found;
    }

    /// <summary>The last message of that kind, if one has come; it and all before it are forgotten.</summary>
    public T? Latest<T>()
        where T : struct, IServerPacket
    {
        Transport.Poll((packet, _) => _received.Add(packet.ToArray()));
        var last = _received.FindLast(message => message[0] == (byte)T.Opcode);
        _received.Clear();
        if (last == null) return null;
        var reader = new PacketReader(last, 1, last.Length - 1);
        return PacketPart.Read<T>(ref reader);
    }

    /// <summary>Types a line, which may be a command of the realm's director.</summary>
    public void Say(string line) => Send(new ChatMessagePacket { Text = line });

    /// <summary>Goes where a monster lives and then right to it.</summary>
    public async Task<EntitySpawnPacket> Meet(string map, int x, int y, Func<EntitySpawnPacket, bool> match)
    {
        Say($"/go {map} {x} {y}");
        var monster = await Next(match);
        Say($"/go {map} {(int)monster.X} {(int)monster.Y}");
        return await Next<EntitySpawnPacket>(spawn => spawn.EntityId == monster.EntityId);
    }

    /// <summary>Waits for a message of a kind whose content does not matter.</summary>
    public async Task Next(ServerOpcode opcode)
    {
        await Until(
            () =>
            {
                Transport.Poll((packet, _) => _received.Add(packet.ToArray()));
                return _received.RemoveAll(message => message[0] == (byte)opcode) > 0;
            },
            $"{opcode}; there were {string.Join(", ", _received.Select(m => (ServerOpcode)m[0]).Distinct())}");
    }

    /// <summary>Waits until a batch of states shows the entity so.</summary>
    public async Task<EntityStatePacket> NextState(int entityId, Func<EntityStatePacket, bool> match)
    {
        var found = default(EntityStatePacket);
        await Until(() =>
        {
            var seen = false;
            Transport.Poll((packet, _) =>
            {
                _received.Add(packet.ToArray());
                if (packet[0] != (byte)ServerOpcode.EntityStateBatch) return;
                var reader = new PacketReader(packet[1..]);
                var header = PacketPart.Read<EntityStateBatchPacket>(ref reader);
                for (var i = 0; i < header.Count; i++)
                {
                    var state = EntityStateBatchPacket.ReadEntity(ref reader, header.Tick);
                    if (state.EntityId != entityId || !match(state)) continue;
                    found = state;
                    seen = true;
                }
            });
            return seen;
        });
        return found;
    }

    /// <summary>The next account of gold and bag, once it looks as expected.</summary>
    public async Task<Belongings> Bag(Func<Belongings, bool> match)
    {
        var found = new Belongings(0, 0, []);
        await Until(() =>
        {
            Transport.Poll((packet, _) => _received.Add(packet.ToArray()));
            foreach (var message in _received.Where(message => message[0] == (byte)ServerOpcode.InventorySnapshot))
            {
                var reader = new PacketReader(message[1..]);
                var header = PacketPart.Read<InventorySnapshotPacket>(ref reader);
                var items = new List<ItemSlotEntry>();
                for (var i = 0; i < header.BagCount; i++) items.Add(InventorySnapshotPacket.ReadSlot(ref reader));
                found = new Belongings(header.Gold, header.Gems, items);
                if (match(found)) return true;
            }

            return false;
        });
        return found;
    }

    /// <summary>The kinds of all messages that nobody has asked for yet, in the order of their coming.</summary>
    public List<ServerOpcode> Waiting
    {
        get
        {
            Transport.Poll((packet, _) => _received.Add(packet.ToArray()));
            return [.. _received.Select(message => (ServerOpcode)message[0])];
        }
    }

    /// <summary>Waits for a message and tells where it stands in that order, leaving it there.</summary>
    public async Task<int> PlaceOf<T>(Predicate<T> match)
        where T : struct, IServerPacket
    {
        var place = -1;
        await Until(() =>
        {
            Transport.Poll((packet, _) => _received.Add(packet.ToArray()));
            place = _received.FindIndex(message =>
            {
                var reader = new PacketReader(message, 1, message.Length - 1);
                return message[0] == (byte)T.Opcode && match(PacketPart.Read<T>(ref reader));
            });
            return place >= 0;
        });
        return place;
    }

    /// <summary>Forgets what has come, so that the next wait is for something new.</summary>
    public void Forget()
    {
        Transport.Poll((_, _) => { });
        _received.Clear();
    }

    public static async Task Until(Func<bool> done, string what = "it", TimeSpan? patience = null)
    {
        var clock = Stopwatch.StartNew();
        while (!done())
        {
            Assert.True(clock.Elapsed < (patience ?? Patience), $"waited in vain for {what}");
            await Task.Delay(5);
        }
    }

    public void Dispose() => Transport.Dispose();

    void SendHandshake(HandshakePacket packet)
    {
        var writer = new PacketWriter(_buffer);
        packet.Write(ref writer);
        Transport.SendHandshake(writer.Written);
    }
}
