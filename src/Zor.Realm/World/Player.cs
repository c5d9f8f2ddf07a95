using Zor.Shared;

namespace Zor.Realm;

/// <summary>A character in the world, also while its connection is lost and its place is kept.</summary>
sealed partial class Player(int id, CharacterData data, GameWorld world) : Entity(id)
{
    public CharacterData Data => data;

    public override string Name => data.Name;

    public Connection? Connection { get; set; }

    /// <summary>When the connection was lost; meaningful only without one.</summary>
    public double LostAt { get; set; }

    public float ViewRadius { get; set; }

    /// <summary>What the client has been told of, the player itself included.</summary>
    public HashSet<Entity> Seen { get; } = [];

    public double SaveAt { get; set; }

    public FactionId Faction { get; } = world.Content.Roles.Factions.ByKey(data.Faction);
    public BaseClassId BaseClass { get; } = world.Content.Roles.BaseClasses.ByKey(data.BaseClass);

    public RoleId Role => world.Content.Roles.Roles.TryByKey(data.Role, out var role) ? role.Id : RoleId.None;

    public void Send<T>(T packet)
        where T : struct, IServerPacket
    {
        if (Connection != null)
            Connection.Send(world.Write(packet));
    }

    /// <summary>For messages that are written piece by piece into <see cref="GameWorld.Writer"/>.</summary>
    public void Send(ArraySegment<byte> message) => Connection?.Send(message);

    public override EntitySpawnPacket Spawn() => new()
    {
        EntityId = Id,
        Kind = EntityKind.Player,
        ArchetypeId = Role.Value,
        Name = data.Name,
        Level = Level,
        X = X,
        Y = Y,
        Direction = Facing,
        Hp = Hp,
        MaxHp = MaxHp,
        Faction = Faction,
        BaseClass = BaseClass,
        Sex = data.Sex,
    };

    /// <summary>Copies what changes all the time into the record that is kept.</summary>
    public CharacterData Snapshot()
    {
        data.Map = Zone.Map.Key;
        (data.X, data.Y, data.Hp) = (X, Y, Hp);
        return data;
    }
}
