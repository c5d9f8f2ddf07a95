namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly Target Target = new();
    }

    /// <summary>Whom the player means, and what the character does about it.</summary>
    internal sealed class Target
    {
        public int EntityId;

        /// <summary>The player chose the target, or a duel did: it isn't replaced by a nearer one.</summary>
        public bool Pinned;
        public bool Chased;

        /// <summary>The player holds the target while others come near.</summary>
        public bool Locked;

        /// <summary>The target that the fight chose by itself and may replace; 0 while the player's own choice stands.</summary>
        public int AutoPicked;

        public void Choose(int entityId, bool pinned, bool chase) => (EntityId, Pinned, Chased) = (entityId, pinned, chase);

        public void Drop() => (EntityId, Chased) = (0, false);
    }

    const float AutoTargetRange = 7;

    readonly TargetMarker _targetMarker = new();

    float DistanceSquaredTo(EntityView view)
    {
        var (x, z) = (view.ServerPosition.X - Here.X, view.ServerPosition.Z - Here.Z);
        return x * x + z * z;
    }

    /// <summary>Without a choice of the player the nearest living monster is the target.</summary>
    void TickAutoTarget()
    {
        var aim = _connection.Target;
        if (_world == null || MyEntityId == 0 || _connection.AutoFight.Active) return;
        var target = TargetId == 0 ? null : _world.Get(TargetId);
        // What held the fallen one doesn't pass on to the next.
        if (target == null || (!target.IsAlive && target.Kind != EntityKind.Player)) aim.Pinned = aim.Locked = false;
        else if (aim.Pinned || target.Kind == EntityKind.Player) return;

        var nearest = NearestMonster(AutoTargetRange);
        if (nearest?.EntityId != TargetId) aim.Choose(nearest?.EntityId ?? 0, pinned: false, chase: false);
    }

    /// <summary>Of the living ones within so many tiles.</summary>
    EntityView? NearestMonster(float range)
    {
        EntityView? nearest = null;
        var best = range * range;
        foreach (var view in _world!.All)
        {
            if (view.Kind != EntityKind.Monster || !view.IsAlive) continue;
            var distance = DistanceSquaredTo(view);
            if (distance <= best) (best, nearest) = (distance, view);
        }

        return nearest;
    }

    /// <summary>Repeated presses step outward through the players around.</summary>
    void PickNearestPlayer()
    {
        var current = _world?.Get(TargetId) is { Kind: EntityKind.Player } target ? DistanceSquaredTo(target) : -1;
        var picked = NearestPlayer(current) ?? NearestPlayer(-1);
        if (picked == null)
        {
            ShowNotice(Loc.T("Không có người chơi nào quanh đây."));
            return;
        }

        _connection.AutoFight.Stop();
        _connection.Target.Choose(picked.EntityId, pinned: true, chase: false);
        OpenPlayerMenu(picked.EntityId, picked.Name);
    }

    /// <summary>Of the others, those farther away than that.</summary>
    EntityView? NearestPlayer(float beyondSquared)
    {
        EntityView? nearest = null;
        var best = float.MaxValue;
        foreach (var view in _world?.All ?? [])
        {
            if (view.Kind != EntityKind.Player || view.EntityId == MyEntityId || view.EntityId == TargetId) continue;
            var distance = DistanceSquaredTo(view);
            if (distance > beyondSquared && distance < best) (best, nearest) = (distance, view);
        }

        return nearest;
    }
}
