/*
 * Keeps one EntityView for each entity id and updates it from server packets. Spawn creates the
 * view, the Apply methods look it up through Get and change it in place, and Despawn or Reset
 * removes it. Packets about an id that is not in the list are dropped without an error.
 */
namespace Zor.Client;

/// <summary>The registry of the entities in view, by entity id.</summary>
public sealed class WorldView(SceneObject root) : IDisposable
{
    readonly List<EntityView> _all = [];

    public SceneObject Root => root;

    public IReadOnlyList<EntityView> All => _all;

    public int Count => _all.Count;

    /// <summary>
    /// The server's flat y becomes the world's z, with height 0: (3, 7) turns into (3, 0, 7).
    /// ToServer reverses this and loses the height.
    /// </summary>
    public static Vector3 ToWorld(float x, float y) => new(x, 0, y);

    public static (float X, float Y) ToServer(Vector3 position) => (position.X, position.Z);

    /// <summary>
    /// Walks the list from the start, so each lookup costs time in proportion to the entities in
    /// view.
    /// </summary>
    public EntityView? Get(int entityId) => _all.Find(view => view.EntityId == entityId);

    public EntityView Spawn(EntitySpawnPacket packet)
    {
        // An id that spawns again gets a new view, and this keeps the old one from staying in the
        // list, where Get would find it first. References to the old view held elsewhere go stale.
        Despawn(packet.EntityId, DespawnReason.OutOfRange);
        var view = new EntityView
        {
            EntityId = packet.EntityId,
            Kind = packet.Kind,
            Name = packet.Name,
            Role = packet.Kind == EntityKind.Player ? new RoleId(packet.ArchetypeId) : RoleId.None,
            Faction = packet.Faction,
            BaseClass = packet.BaseClass,
            Level = packet.Level,
            Hp = packet.Hp,
            MaxHp = packet.MaxHp,
            ServerPosition = ToWorld(packet.X, packet.Y),
            Direction = packet.Direction,
        };
        _all.Add(view);
        return view;
    }

    /// <summary>
    /// The reason has no influence here; an unknown id removes nothing.
    /// </summary>
    public void Despawn(int entityId, DespawnReason reason) => _all.RemoveAll(view => view.EntityId == entityId);

    public void ApplyState(EntityStatePacket state)
    {
        if (Get(state.EntityId) is not { } view) return;
        view.ServerPosition = ToWorld(state.X, state.Y);
        view.Direction = state.Direction;
        view.StateId = state.StateId;
    }

    public void ApplyStats(StatChangedPacket stats)
    {
        if (Get(stats.EntityId) is { } view) (view.Level, view.Hp, view.MaxHp) = (stats.Level, stats.Hp, stats.MaxHp);
    }

    /// <summary>
    /// Takes over the target's health after the blow as the server states it, with no subtraction
    /// here, so a repeated packet does no harm.
    /// </summary>
    public void ApplyAttack(AttackResultPacket attack) => ApplyHp(attack.TargetEntityId, attack.TargetHpAfter);

    public void ApplyHp(int entityId, int hp)
    {
        if (Get(entityId) is { } view) view.Hp = hp;
    }

    public void PlayAction(int entityId, CharacterState action, float seconds)
    {
    }

    public void PetStrike(int ownerId, int targetId)
    {
    }

    public void SetCasting(int entityId, float seconds)
    {
    }

    public void SetMount(int entityId, ushort mountId)
    {
    }

    public void SetTitle(int entityId, ushort titleId)
    {
    }

    public void SetPet(int entityId, ushort sprite, string name, byte quality)
    {
    }

    /// <summary>The point above an entity's head where labels hang.</summary>
    public Vector3 HeadAnchor(EntityView view, Camera? camera, float pad) => view.ServerPosition;

    public void Interpolate(float dt, int myEntityId, Vector3 myPosition, Direction8 myFacing, bool moving)
    {
    }

    public void Reset() => _all.Clear();

    public void Dispose() => Reset();
}
