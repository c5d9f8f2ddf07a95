using Zor.Shared;

namespace Zor.Realm;

/// <summary>
/// One copy of a map with all that stands in it. It tells each player what comes into view, moves and goes out of view,
/// and finds neighbours by a coarse grid.
/// </summary>
sealed class Zone
{
    const int CellSize = 12;

    /// <summary>Ticks between two looks at who has come into view.</summary>
    const int ViewEvery = 4;

    /// <summary>An entity must go this much farther than it came, so that nothing flickers at the rim.</summary>
    const float RimWidth = 2;

    /// <summary>Who arrives stands so far from others that every name can be read.</summary>
    const float ElbowRoom = 1.5f;

    readonly GameWorld _world;
    readonly int _columns;
    readonly List<Entity>[] _cells;
    readonly Dictionary<int, Entity> _byId = [];
    readonly List<Entity> _gone = [];
    readonly List<Entity> _stirred = [];

    public Zone(GameWorld world, MapDefinition map, int index)
    {
        _world = world;
        Map = map;
        Index = index;
        _columns = (map.Width > 0 ? map.Width : 256) / CellSize + 1;
        var rows = (map.Height > 0 ? map.Height : 256) / CellSize + 1;
        _cells = new List<Entity>[_columns * rows];
        for (var i = 0; i < _cells.Length; i++) _cells[i] = [];
    }

    public MapDefinition Map { get; }

    /// <summary>Counts from 1.</summary>
    public int Index { get; }

    /// <summary>What this copy of the map is for: a dungeon's run, a guild war. Null when it is open to all.</summary>
    public object? Owner { get; set; }

    /// <summary>The dungeon whose hard mode is played here.</summary>
    public DungeonDefinition? HardOf { get; init; }

    public double UsedAt { get; set; }

    public List<Player> Players { get; } = [];

    /// <summary>Everything that is no player.</summary>
    public List<Entity> Others { get; } = [];

    public Entity? Find(int id) => _byId.GetValueOrDefault(id);

    /// <summary>Whether one of the monsters with that key lives; in hard mode another kind may stand for it.</summary>
    public bool Holds(string monsterKey) => monsterKey.Length > 0 && Living(monsterKey).Any();

    public IEnumerable<Monster> Living(string monsterKey) =>
        Others.OfType<Monster>().Where(monster => monster.Alive && monster.Home.Monster.Key == monsterKey);

    public void Add(Entity entity, float x, float y)
    {
        entity.Zone = this;
        _byId[entity.Id] = entity;
        if (entity is Player player) Players.Add(player);
        else Others.Add(entity);
        Place(entity, x, y);
    }

    public void Remove(Entity entity, DespawnReason reason)
    {
        if (entity is Player player)
        {
            Players.Remove(player);
            player.Seen.Clear();
        }
        else
        {
            Others.Remove(entity);
        }

        _byId.Remove(entity.Id);
        _cells[entity.Cell].Remove(entity);
        entity.Cell = -1;
        foreach (var viewer in Players)
            if (viewer.Seen.Remove(entity))
                viewer.Send(new EntityDespawnPacket { EntityId = entity.Id, Reason = reason });
    }

    public void Place(Entity entity, float x, float y)
    {
        (entity.X, entity.Y, entity.Stirred) = (x, y, true);
        var cell = CellOf(x, y);
        if (cell == entity.Cell) return;
        if (entity.Cell >= 0) _cells[entity.Cell].Remove(entity);
        _cells[cell].Add(entity);
        entity.Cell = cell;
    }

    /// <summary>Whether one may stand there; without a layout the whole map is open.</summary>
    public bool IsWalkable(float x, float y) => Map.Grid?.IsWalkable(x, y)
        ?? (x >= 0 && y >= 0 && (Map.Width == 0 || (x <= Map.Width && y <= Map.Height)));

    /// <summary>The nearest place where nobody stands yet, in ever wider rings; in a crowd the nearest one at all.</summary>
    public (float X, float Y) FreeSpotNear(float x, float y)
    {
        (float, float)? crowded = null;
        var region = Map.Grid?.RegionOf(x, y) ?? 0;
        for (var ring = 0; ring < 12; ring++)
            for (var side = 0; side < Math.Max(1, 8 * ring); side++)
            {
                var (sin, cos) = MathF.SinCos(side * MathF.PI / 4 / Math.Max(1, ring));
                var (spotX, spotY) = (x + cos * ring, y + sin * ring);
                if (!IsWalkable(spotX, spotY) || Map.GateAt(spotX, spotY) != null || (region != 0 && Map.Grid!.RegionOf(spotX, spotY) != region)) continue;
                if (!Near(spotX, spotY, ElbowRoom).Any()) return (spotX, spotY);
                crowded ??= (spotX, spotY);
            }

        return crowded ?? Map.EntryPoint;
    }

    public IEnumerable<Entity> Near(float x, float y, float radius)
    {
        var (left, right) = (ColumnOf(x - radius), ColumnOf(x + radius));
        var (bottom, top) = (RowOf(y - radius), RowOf(y + radius));
        for (var row = bottom; row <= top; row++)
            for (var column = left; column <= right; column++)
                foreach (var entity in _cells[row * _columns + column])
                    if (entity.DistanceTo(x, y) <= radius) yield return entity;
    }

    public void SendToViewers<T>(Entity entity, T packet)
        where T : struct, IServerPacket => SendToViewers(entity, _world.Write(packet));

    public void SendToViewers(Entity entity, ArraySegment<byte> message)
    {
        foreach (var viewer in Players)
            if (viewer.Seen.Contains(entity)) viewer.Send(message);
    }

    /// <summary>Tells one player of all that came into or went out of view.</summary>
    public void RefreshView(Player player)
    {
        if (player.Connection == null) return;
        foreach (var entity in Near(player.X, player.Y, player.ViewRadius))
            if (Relations.Sees(player, entity) && player.Seen.Add(entity)) player.Send(entity.Spawn());

        _gone.Clear();
        foreach (var entity in player.Seen)
            if (entity.DistanceTo(player) > player.ViewRadius + RimWidth || !Relations.Sees(player, entity)) _gone.Add(entity);
        foreach (var entity in _gone)
        {
            player.Seen.Remove(entity);
            player.Send(new EntityDespawnPacket { EntityId = entity.Id, Reason = DespawnReason.OutOfRange });
        }
    }

    /// <summary>Shows somebody who has been hidden, before anybody hears of his blow.</summary>
    public void Reveal(Entity entity)
    {
        foreach (var viewer in Players)
            if (viewer.Connection != null && entity.DistanceTo(viewer) <= viewer.ViewRadius && viewer.Seen.Add(entity))
                viewer.Send(entity.Spawn());
    }

    /// <summary>Tells every player what has changed in view since the last tick.</summary>
    public void Tell(uint tick)
    {
        foreach (var player in Players) player.Rest(_world.Now);
        foreach (var entity in Others) entity.Rest(_world.Now);
        foreach (var player in Players)
        {
            if (player.Connection == null) continue;
            if (tick % ViewEvery == 0) RefreshView(player);
            SendStates(player, tick);
        }

        foreach (var player in Players) Calm(player);
        foreach (var entity in Others) Calm(entity);
    }

    void Calm(Entity entity)
    {
        if (entity.VitalsChanged) SendToViewers(entity, entity.Vitals());
        entity.VitalsChanged = entity.Stirred = false;
    }

    void SendStates(Player player, uint tick)
    {
        _stirred.Clear();
        foreach (var entity in player.Seen)
            if (entity.Stirred) _stirred.Add(entity);

        for (var start = 0; start < _stirred.Count; start += EntityStateBatchPacket.MaxEntitiesPerPacket)
        {
            var count = Math.Min(_stirred.Count - start, EntityStateBatchPacket.MaxEntitiesPerPacket);
            var writer = _world.Writer();
            new EntityStateBatchPacket { Tick = tick, Count = (byte)count }.WriteHeader(ref writer);
            for (var i = start; i < start + count; i++)
            {
                var entity = _stirred[i];
                EntityStateBatchPacket.WriteEntity(ref writer, new EntityStatePacket
                {
                    EntityId = entity.Id,
                    X = entity.X,
                    Y = entity.Y,
                    Direction = entity.Facing,
                    StateId = entity.Pose,
                });
            }

            player.Send(writer.Written);
        }
    }

    int ColumnOf(float x) => Math.Clamp((int)(x / CellSize), 0, _columns - 1);

    int RowOf(float y) => Math.Clamp((int)(y / CellSize), 0, _cells.Length / _columns - 1);

    int CellOf(float x, float y) => RowOf(y) * _columns + ColumnOf(x);
}
