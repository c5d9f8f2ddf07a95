namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly FloatingText Floating = new();
    }

    /// <summary>The own figure's steps are prepared once it is dressed, and not in the busy frame that enters a map.</summary>
    bool _warmUp;

    void ApplySpawn(EntitySpawnPacket spawn)
    {
        var before = spawn.EntityId == MyEntityId ? Me : null;
        var view = _world!.Spawn(spawn);
        if (spawn.EntityId != MyEntityId) return;
        _warmUp = true;
        SnapToServer(view.ServerPosition);
        var waited = _character.Skills.BarWaitsForMe;
        if (waited) FillSkillBar();
        if (before == null || before.Role == view.Role) return;

        // The character has changed its class.
        if (!waited) FillSkillBar();
        RoleKey = IdCatalog.IsLoaded && IdCatalog.Current.Roles.TryById(view.Role, out var role) ? role.Key : "";
        RebuildSkillBoard();
    }

    void ApplyDespawn(EntityDespawnPacket despawn)
    {
        if (TargetId == despawn.EntityId) _connection.Target.Drop();
        _world!.Despawn(despawn.EntityId, despawn.Reason);
    }

    void ApplyEntityState(EntityStatePacket state)
    {
        _world!.ApplyState(state);
        Reconcile(state);
    }

    void ReadEntityStates(ref PacketReader reader)
    {
        var batch = EntityStateBatchPacket.ReadHeader(ref reader);
        for (var i = 0; i < batch.Count; i++) ApplyEntityState(EntityStateBatchPacket.ReadEntity(ref reader, batch.Tick));
    }

    void ApplyEntityMount(EntityMountPacket packet) => _world!.SetMount(packet.EntityId, packet.Mount);

    void ApplyEntityPet(EntityPetPacket packet) => _world!.SetPet(packet.EntityId, packet.Sprite, packet.Name, packet.Quality);

    void ApplyEntityTitle(EntityTitlePacket packet) => _world!.SetTitle(packet.EntityId, packet.Title);

    void ReadZoneList(ref PacketReader reader)
    {
        var list = ZoneListPacket.ReadHeader(ref reader);
        var zones = new ZoneListEntry[list.Count];
        for (var i = 0; i < zones.Length; i++) zones[i] = ZoneListPacket.ReadZone(ref reader);
        _connection.Zones.Board.Apply(list.MapKey, list.MapDisplayName, list.CurrentIndex, zones);
    }

    void ApplyZoneChanged(ZoneChangedPacket change)
    {
        (_connection.Place.MapKey, _connection.Place.MapName, _connection.Place.ZoneIndex) = (change.MapKey, change.MapDisplayName, change.ZoneIndex);
        _world?.Reset();
        _connection.GroundLoot.Piles.Clear();
        _connection.AutoFight.Stop();
        (_connection.Duel.AutoAttackTarget, _connection.Target.EntityId, _connection.Target.Chased) = (0, 0, false);
        // Whoever travels looks for the next gate at once.
        (_connection.Journey.AimAt, _connection.Follow.ReplanAt) = (0, 0);
        SnapToServer(WorldView.ToWorld(change.X, change.Y));
        _connection.Zones.Forget();
        RefreshGates();
        ShowNotice(ZoneLabel);
    }

    void ApplyTravelRejected(TravelRejectedPacket rejected)
    {
        ShowNotice(ZoneBoard.Describe(rejected.Reason, rejected.ZoneIndex));
        _connection.Zones.Board.MarkRejected(rejected.ZoneIndex, Clock.Now);
        OnFollowTravelRejected();
        if (!_connection.Journey.Active) return;
        // Whoever isn't let through a gate would walk up to it for ever.
        StopAutoTravel();
        _connection.Walk.Goal = null;
    }

    /// <summary>The leader went where this character may not go.</summary>
    void OnFollowTravelRejected()
    {
        if (!_connection.Follow.Active || !_connection.Follow.Traveling) return;
        if (_connection.Follow.Moving) _connection.Walk.Goal = null;
        (_connection.Follow.Active, _connection.Follow.Moving, _connection.Follow.Traveling) = (false, false, false);
        ShowNotice(Loc.T("Không theo được đội trưởng — đã tắt \"Theo đội trưởng\"."));
    }

    void ReadLootPile(ref PacketReader reader)
    {
        var header = LootPilePacket.ReadHeader(ref reader);
        var pile = new GroundPile { Id = header.PileId, X = header.X, Y = header.Y };
        for (var i = 0; i < header.Count; i++)
        {
            var entry = LootPilePacket.ReadEntry(ref reader);
            pile.Entries.Add(new GroundLootEntry(entry.Kind, entry.ItemId, entry.Quantity));
        }

        _connection.GroundLoot.Piles.Apply(pile);
    }

    static string DescribePickup(PickupRejection reason) => Loc.T(reason switch
    {
        PickupRejection.Gone => "Không còn gì ở đó nữa.",
        PickupRejection.TooFar => "Đứng gần hơn mới nhặt được.",
        PickupRejection.BagFull => "Túi đầy — đồ đã rơi xuống đất. Bỏ bớt một món rồi nhặt lại.",
        _ => "Không nhặt được.",
    });

    void ApplyDungeonNotice(DungeonNoticePacket notice)
    {
        var text = NpcFunctionText.Dungeon(notice.Notice, notice.DungeonId, notice.Seconds);
        if (text.Length > 0) ShowNotice(text);
    }
}
