using System.Diagnostics.CodeAnalysis;
using Zor.Shared;

namespace Zor.Realm;

/// <summary>
/// The world itself: its zones, the characters in it and the features that make it a game.
/// Only the game server's thread may touch it.
/// </summary>
sealed class GameWorld
{
    const double SaveSeconds = 10;
    const float MinViewRadius = 5;
    const float MaxViewRadius = 40;

    readonly byte[] _sendBuffer = new byte[ProtocolInfo.MaxPacketSize];
    readonly Dictionary<string, List<Zone>> _zones = new(StringComparer.Ordinal);
    readonly Dictionary<long, Player> _players = [];
    readonly Feature[] _features;
    int _lastEntityId;
    uint _tick;

    public GameWorld(RealmOptions options, RealmContent content, AccountStore accounts, CharacterStore characters)
    {
        Options = options;
        Content = content;
        Accounts = accounts;
        Characters = characters;

        // On entering, players are told of each in this order.
        _features =
        [
            new SessionFeature(this),
            new MovementFeature(this),
            new ZoneFeature(this),
        ];
        foreach (var feature in _features)
            feature.Register(Handlers);
    }

    public RealmOptions Options { get; }
    public RealmContent Content { get; }
    public AccountStore Accounts { get; }
    public CharacterStore Characters { get; }
    public Handlers Handlers { get; } = new();
    public Random Random { get; } = new();

    /// <summary>Seconds, taken once a tick.</summary>
    public double Now { get; private set; } = GameServer.Now;

    public IReadOnlyCollection<Player> Players => _players.Values;

    public IEnumerable<Zone> Zones => _zones.Values.SelectMany(zones => zones);

    public Player? PlayerOf(long characterId) => _players.GetValueOrDefault(characterId);

    public Player? PlayerNamed(string name) =>
        Players.FirstOrDefault(player => player.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    public int NextEntityId() => ++_lastEntityId;

    /// <summary>A writer over the one send buffer: the message must be sent before the next is begun.</summary>
    public PacketWriter Writer() => new(_sendBuffer);

    public ArraySegment<byte> Write<T>(T packet)
        where T : struct, IServerPacket
    {
        var writer = Writer();
        packet.Write(ref writer);
        return writer.Written;
    }

    public void PrepareNewCharacter(CharacterData character)
    {
        var start = StartOf(character);
        character.Map = start.Key;
        (character.X, character.Y) = start.EntryPoint;
    }

    /// <summary>The character's body in the world: the one that is still there, or a new one.</summary>
    public Player Enter(CharacterData character, int viewRadius)
    {
        if (!_players.TryGetValue(character.Id, out var player))
        {
            player = new Player(NextEntityId(), character, this) { LostAt = Now, SaveAt = Now + SaveSeconds };
            _players.Add(character.Id, player);
            player.Level = character.Level;
            player.MaxHp = 100;
            player.Hp = character.Hp > 0 ? Math.Min(character.Hp, player.MaxHp) : player.MaxHp;
            var map = Content.Maps.TryGet(character.Map, out var last) && !last.Instanced ? last : StartOf(character);
            var zone = OpenZone(map);
            var (x, y) = map == last && zone.IsWalkable(character.X, character.Y)
                ? (character.X, character.Y)
                : map.EntryPoint;
            zone.Add(player, x, y);
        }
        player.ViewRadius = Math.Clamp(viewRadius, MinViewRadius, MaxViewRadius);
        return player;
    }

    /// <summary>Gives the player a connection and tells it everything, as on a first entry.</summary>
    public void Attach(Player player, Connection connection)
    {
        player.Connection = connection;
        player.Seen.Clear();
        ShowSelf(player);
        foreach (var feature in _features)
            Guarded(() => feature.Enter(player));
        player.Zone.RefreshView(player);
    }

    /// <summary>The connection is gone; the character keeps its place for a while.</summary>
    public void Lose(Player player, double now)
    {
        player.Connection = null;
        player.LostAt = now;
    }

    public void Remove(Player player)
    {
        foreach (var feature in _features)
            Guarded(() => feature.Leave(player));
        Characters.Save(player.Snapshot());
        player.Zone.Remove(player, DespawnReason.LeftWorld);
        _players.Remove(player.Data.Id);
    }

    public void Travel(Player player, Zone zone, float x, float y)
    {
        player.Zone.Remove(player, DespawnReason.OutOfRange);
        zone.Add(player, x, y);
        player.Send(new ZoneChangedPacket
        {
            MapKey = zone.Map.Key,
            MapDisplayName = zone.Map.DisplayName,
            ZoneIndex = (ushort)zone.Index,
            X = x,
            Y = y,
        });

        // The client has emptied its world and waits for everything again.
        ShowSelf(player);
        zone.RefreshView(player);
    }

    public void Travel(Player player, MapDefinition map, float x, float y) => Travel(player, OpenZone(map), x, y);

    public List<Zone> ZonesOf(MapDefinition map)
    {
        if (!_zones.TryGetValue(map.Key, out var zones))
            _zones[map.Key] = zones = [new Zone(this, map, 1)];
        return zones;
    }

    /// <summary>The first zone with room, or a new one.</summary>
    public Zone OpenZone(MapDefinition map)
    {
        var zones = ZonesOf(map);
        var open = zones.Find(zone => zone.Players.Count < map.ZoneCapacity);
        if (open == null)
            zones.Add(open = new Zone(this, map, zones.Count + 1));
        return open;
    }

    public void Tick(double now)
    {
        Now = now;
        _tick++;
        foreach (var feature in _features)
            Guarded(() => feature.Tick(now));

        foreach (var zone in Zones)
        {
            if (zone.Players.Count == 0)
                continue;
            if (_tick % 2 == 0)
                foreach (var player in zone.Players)
                    zone.RefreshView(player);
            zone.SendStates(_tick);
        }

        foreach (var player in Players.ToArray())
            if (player.Connection == null && now - player.LostAt > Options.ReconnectGrace.TotalSeconds)
                Remove(player);
            else if (now >= player.SaveAt)
            {
                player.SaveAt = now + SaveSeconds;
                Characters.Save(player.Snapshot());
            }
    }

    public void SaveAll()
    {
        foreach (var player in Players)
            Characters.Save(player.Snapshot());
    }

    MapDefinition StartOf(CharacterData character) =>
        Content.Maps.StartFor(character.Faction) ?? Content.Maps.HomeFor(character.Faction) ?? Content.Maps.All[0];

    static void ShowSelf(Player player)
    {
        player.Seen.Add(player);
        player.Send(player.Spawn());
    }

    void Guarded(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            Options.Log(e.ToString());
        }
    }
}
