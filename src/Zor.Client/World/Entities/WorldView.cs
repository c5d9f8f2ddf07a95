namespace Zor.Client;

/// <summary>
/// The registry of the entities that the server has put into view. It owns their bodies, applies the server's messages to
/// them and moves them every frame. Messages about unknown entities do nothing.
/// </summary>
public sealed partial class WorldView(SceneObject root) : IDisposable
{
    /// <summary>The child of a body that carries its picture.</summary>
    public const string SpriteChild = "Hình";

    const float PlaceholderHead = 1.4f;

    readonly Dictionary<int, EntityView> _byId = [];

    /// <summary>A plain list, so that the many loops over it each frame allocate nothing. Only the registry changes it.</summary>
    public List<EntityView> All { get; } = [];

    public int Count => All.Count;

    public static Vector3 ToWorld(float x, float y) => new(x, 0, y);

    public static (float X, float Y) ToServer(Vector3 position) => (position.X, position.Z);

    /// <summary>Degrees about the vertical axis, from north by way of east.</summary>
    public static float Yaw(Direction8 facing) => facing switch
    {
        Direction8.SE => 135,
        Direction8.E => 90,
        Direction8.NE => 45,
        Direction8.N => 0,
        Direction8.NW => 315,
        Direction8.W => 270,
        Direction8.SW => 225,
        _ => 180,
    };

    public EntityView? Get(int entityId) => _byId.GetValueOrDefault(entityId);

    /// <summary>An entity that is known already loses its old body first.</summary>
    /// <param name="dressNow">Shows it in the next frame, at the cost of reading its art now.</param>
    public EntityView Spawn(EntitySpawnPacket packet, bool dressNow = false)
    {
        // Whoever only changes clothes must not vanish in between.
        dressNow |= _byId.ContainsKey(packet.EntityId);
        Despawn(packet.EntityId, DespawnReason.OutOfRange);
        var player = packet.Kind == EntityKind.Player;
        var role = player ? new RoleId(packet.ArchetypeId) : RoleId.None;
        var view = new EntityView
        {
            EntityId = packet.EntityId,
            Kind = packet.Kind,
            Name = packet.Name,
            ArchetypeId = packet.ArchetypeId,
            Role = role,
            RoleName = IdCatalog.IsLoaded && IdCatalog.Current.Roles.TryById(role, out var known) ? known.DisplayName : "",
            Faction = packet.Faction,
            BaseClass = packet.BaseClass,
            Sex = packet.Sex,
            GuildName = packet.GuildName ?? "",
            GuildIcon = packet.GuildIcon,
            Scale = packet.MonsterScale,
            Escorting = packet.Escorting,
            Level = packet.Level,
            Hp = packet.Hp,
            MaxHp = packet.MaxHp,
            ServerPosition = ToWorld(packet.X, packet.Y),
            Direction = packet.Direction,
            SpriteId = packet.SpriteId,
            AnimId = packet.AnimId,
            ArmorItemId = packet.ArmorItemId,
            HatItemId = packet.HatItemId,
            WeaponItemId = packet.WeaponItemId,
            WeaponGlowSprite = packet.WeaponGlowSprite,
            WeaponGlowAnim = packet.WeaponGlowAnim,
            ArmorGlowSprite = packet.ArmorGlowSprite,
            ArmorGlowAnim = packet.ArmorGlowAnim,
            MountId = packet.MountId,
            TitleId = packet.TitleId,
        };
        RentBody(view);
        if (dressNow) Dress(view);
        else DressLater(view);
        _byId[view.EntityId] = view;
        All.Add(view);
        if (player) SetPet(view.EntityId, packet.PetSprite, packet.PetName, packet.PetQuality);
        return view;
    }

    /// <summary>The dead stay until their killing blow has been shown.</summary>
    public void Despawn(int entityId, DespawnReason reason)
    {
        if (!_byId.Remove(entityId, out var view)) return;
        All.Remove(view);
        view.Pet?.Destroy();
        view.Pet = null;
        if (reason != DespawnReason.Died) Recycle(view);
        else _dying.Add(new(view, Math.Max(view.DeathHoldUntil, Clock.Now)));
    }

    public void ApplyState(EntityStatePacket state)
    {
        if (Get(state.EntityId) is not { } view) return;
        var position = ToWorld(state.X, state.Y);
        if (Vector3.DistanceSquared(position, view.ServerPosition) > 1e-6f) view.LastMovedAt = Clock.Now;
        (view.ServerPosition, view.Direction, view.StateId) = (position, state.Direction, state.StateId);
    }

    public void ApplyStats(StatChangedPacket stats)
    {
        if (Get(stats.EntityId) is not { } view) return;
        (view.Level, view.MaxHp) = (stats.Level, stats.MaxHp);
        ApplyHp(stats.EntityId, stats.Hp);
    }

    public void ApplyAttack(AttackResultPacket attack) => ApplyHp(attack.TargetEntityId, attack.TargetHpAfter);

    public void ApplyHp(int entityId, int hp)
    {
        if (Get(entityId) is not { } view) return;
        view.Hp = hp;
        PaintBody(view);
    }

    /// <summary>Shows an action for a while, whatever the server's state.</summary>
    public void PlayAction(int entityId, CharacterState action, float seconds)
    {
        if (Get(entityId) is { } view) (view.Action, view.ActionUntil) = (action, Clock.Now + seconds);
    }

    /// <summary>Shows casting for a while; 0 ends it.</summary>
    public void SetCasting(int entityId, float seconds)
    {
        if (Get(entityId) is { } view) view.CastUntil = seconds > 0 ? Clock.Now + seconds : 0;
    }

    public void SetMount(int entityId, ushort mountId)
    {
        if (Get(entityId) is not { } view) return;
        view.MountId = mountId;
        view.Avatar?.SetMount(mountId);
        // Measured anew, or the name of a rider would stay up in the air after the ride.
        view.LabelHeight = 0;
    }

    public void SetTitle(int entityId, ushort titleId)
    {
        if (Get(entityId) is { } view) view.TitleId = titleId;
    }

    public void SetPet(int entityId, ushort sprite, string? name, byte quality)
    {
        if (Get(entityId) is not { } view) return;
        // A pet that nobody has named has the name of its kind.
        (view.PetName, view.PetQuality) = (Loc.T(name ?? ""), quality);
        if (sprite != view.PetSprite || view.Pet == null)
        {
            var start = view.Pet?.Position ?? view.Body?.Position ?? default;
            view.Pet?.Destroy();
            view.Pet = PetFollower.Create(sprite, root, start);
            view.PetSprite = sprite;
        }

        if (view.Pet is { } pet) (pet.Name, pet.Quality) = (view.PetName, quality);
    }

    public void PetStrike(int ownerId, int targetId)
    {
        if (Get(ownerId)?.Pet is { } pet && Get(targetId)?.Body is { } target) pet.Strike(target.Position);
    }

    /// <summary>The point above an entity's head where its labels hang.</summary>
    public static Vector3 HeadAnchor(EntityView view, Camera? camera, float pad)
    {
        var foot = view.Body?.Position ?? view.ServerPosition;
        view.LabelHeight = MathF.Max(view.LabelHeight, view.Avatar?.Height ?? StandingHeight(view));
        return view.LabelHeight <= 0 || camera == null ? foot + Vector3.UnitY * PlaceholderHead : foot + camera.Object.Up * (view.LabelHeight + pad);
    }

    /// <summary>A leader is drawn larger than its kind. Weapons swung in a blow reach above the head, and the name would stay up there.</summary>
    static float StandingHeight(EntityView view) => view.Sheet?.Source is { } sheet
        ? sheet.FirstFrame(SheetAnimation.For(SheetAnimation.Stand, Direction8.S, alive: true, sheet.AnimationCount))?.Crown * view.Scale ?? 0
        : 0;
}
