/*
 * Decides which entity the player targets, held in _targetEntityId. TickAutoTarget follows the
 * nearest living monster while nothing is pinned, PickNearestPlayer pins a player on request, and
 * TickDuelFocus pins the opponent of a running duel. _targetPinned keeps the automatic choice from
 * replacing a living target. Distances are compared as squares, so a limit has to be squared as
 * well.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    const float AutoTargetRange = 7;

    /// <summary>The player holds the target while others come near.</summary>
    bool _focusLocked;

    float DistanceSquaredTo(EntityView view)
    {
        // Height is left out: only X and Z count.
        var (x, z) = (view.ServerPosition.X - _intendedPosition.X, view.ServerPosition.Z - _intendedPosition.Z);
        return x * x + z * z;
    }

    /// <summary>Without a choice of the player the nearest living monster is the target.</summary>
    void TickAutoTarget()
    {
        if (_world == null || _myEntityId == 0 || _autoFight.Active) return;
        var target = _targetEntityId == 0 ? null : _world.Get(_targetEntityId);
        // A pin ends once its target has left the world or has died, except that a dead player
        // stays the target. A living monster without a pin falls through and gives way to a nearer
        // one.
        if (target == null || (!target.IsAlive && target.Kind != EntityKind.Player)) _targetPinned = false;
        else if (_targetPinned || target.Kind == EntityKind.Player) return;

        EntityView? nearest = null;
        var best = AutoTargetRange * AutoTargetRange;
        foreach (var view in _world.All)
        {
            if (view.Kind != EntityKind.Monster || !view.IsAlive) continue;
            var distance = DistanceSquaredTo(view);
            if (distance <= best) (best, nearest) = (distance, view);
        }

        if (nearest?.EntityId == _targetEntityId) return;
        (_targetEntityId, _targetPinned, _chaseTarget) = (nearest?.EntityId ?? 0, false, false);
    }

    /// <summary>Repeated presses step outward through the players around.</summary>
    void PickNearestPlayer()
    {
        // A square is never negative, so -1 lets every distance through. With players 2, 5 and 9
        // away, repeated presses pick the squares 4, 25 and 81; then the second call starts again
        // at 4.
        var current = _world?.Get(_targetEntityId) is { Kind: EntityKind.Player } target ? DistanceSquaredTo(target) : -1;
        var picked = NearestPlayer(current) ?? NearestPlayer(-1);
        if (picked == null)
        {
            ShowNotice(Loc.T("Không có người chơi nào quanh đây."));
            return;
        }

        _autoFight.Stop();
        (_targetEntityId, _targetPinned, _chaseTarget) = (picked.EntityId, true, false);
        OpenPlayerMenu(picked.EntityId, picked.Name);
    }

    /// <summary>Of the others, those farther away than that.</summary>
    EntityView? NearestPlayer(float beyondSquared)
    {
        EntityView? nearest = null;
        var best = float.MaxValue;
        foreach (var view in _world?.All ?? [])
        {
            if (view.Kind != EntityKind.Player || view.EntityId == _myEntityId || view.EntityId == _targetEntityId) continue;
            var distance = DistanceSquaredTo(view);
            if (distance > beyondSquared && distance < best) (best, nearest) = (distance, view);
        }

        return nearest;
    }

    void TickDuelFocus()
    {
        // An open player menu holds this back, so the target does not change beneath it.
        if (!_connection.Duel.Running || _targetEntityId == _connection.Duel.OpponentId || _playerMenu.Visible) return;
        if (_world?.Get(_connection.Duel.OpponentId) is { IsAlive: true }) (_targetEntityId, _targetPinned) = (_connection.Duel.OpponentId, true);
    }
}
