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
        var chat = _character.Chat;
        if (_world!.Get(spawn.EntityId) is { Kind: EntityKind.Player } old && old.Name != spawn.Name) chat.Panel.Rename(chat.Log, old.Name, spawn.Name);
        var before = spawn.EntityId == MyEntityId ? Me : null;
        var view = _world.Spawn(spawn);
        if (spawn.EntityId != MyEntityId) return;
        _warmUp = true;
        SnapToServer(view.ServerPosition);
        // Nothing else may tell of a revival.
        if (view.IsAlive) TrackOwnLife(true);
        // A line that broke on the way to another class took the answer with it; the bar that the server tells next is that class's own.
        if (before == null && _character.Scriptures.ActiveRole is { IsNone: false } known && known != view.Role) _character.Skills.BarSwitchesClass = true;
        var waited = _character.Skills.BarWaitsForMe;
        if (waited) FillSkillBar();
        if (before == null || before.Role == view.Role) return;

        // The character has changed its class.
        if (!waited) FillSkillBar();
        _character.RoleKey = IdCatalog.IsLoaded && IdCatalog.Current.Roles.TryById(view.Role, out var role) ? role.Key : "";
        RebuildSkillBoard();
        _connection.Shop.ClassChanged();
    }

    void ApplyDespawn(EntityDespawnPacket despawn)
    {
        if (TargetId == despawn.EntityId) _connection.Target.Drop();
        _world!.Despawn(despawn.EntityId, despawn.Reason);
    }

    void ApplyEntityState(EntityStatePacket state)
    {
        _world!.ApplyState(state);
        if (state.EntityId == MyEntityId) _connection.Walk.Told = WorldView.ToWorld(state.X, state.Y);
    }

    void ReadEntityStates(ref PacketReader reader)
    {
        var batch = EntityStateBatchPacket.ReadHeader(ref reader);
        for (var i = 0; i < batch.Count; i++) ApplyEntityState(EntityStateBatchPacket.ReadEntity(ref reader, batch.Tick));
    }

    void ApplyEntityMount(EntityMountPacket packet) => _world!.SetMount(packet.EntityId, packet.Mount);

    void ApplyEntityPet(EntityPetPacket packet) => _world!.SetPet(packet.EntityId, packet.Sprite, packet.Name, packet.Quality);

    void ApplyEntityTitle(EntityTitlePacket packet) => _world!.SetTitle(packet.EntityId, packet.Title);

    void ApplyZoneChanged(ZoneChangedPacket change)
    {
        var place = _connection.Place;
        (place.MapKey, place.MapName, place.ZoneIndex) = (change.MapKey, change.MapDisplayName, change.ZoneIndex);
        _world?.Reset();
        _connection.GroundLoot.Piles.Clear();
        _connection.AutoFight.Stop();
        (_connection.Duel.AutoAttackTarget, _connection.Target.EntityId, _connection.Target.Chased) = (0, 0, false);
        // Whoever travels looks for the next gate at once.
        (_connection.Journey.AimAt, _character.Follow.ReplanAt) = (0, 0);
        if (OnWarMap)
        {
            // Called away on his way elsewhere, he would walk on, out of the war again.
            StopAutoTravel();
            StopFollowing();
        }

        SnapToServer(WorldView.ToWorld(change.X, change.Y));
        _connection.Zones.Forget();
        _connection.Journey.Teleport.Answered();
        RefreshGates();
        ShowNotice(ZoneLabel);
    }
}
