namespace Zor.Client;

public sealed partial class ZorClient
{
    const double ChaseReplanSeconds = 0.75;
    const float ChaseReplanDrift = 1, ChaseWaypointReached = 0.2f;

    /// <summary>The character stops well inside its range, and attack messages do the rest.</summary>
    const float ChaseReach = 0.85f, ChaseMinReach = 0.4f;

    /// <summary>The way around walls to a target, whose it is, where the target was then, and when to look again.</summary>
    readonly Queue<Vector3> _chasePath = new();
    int _chasePathFor;
    Vector3 _chasePathGoal;
    double _chasePathAt;

    /// <summary>The direction to the chased target; zero without one and within reach of it.</summary>
    Vector3 ChaseDirection()
    {
        if (!_chaseTarget || _targetEntityId == 0 || !_hasMyStats || _myStats.AttackRange <= 0) return Vector3.Zero;
        if (_world?.Get(_targetEntityId) is not { IsAlive: true } target) return Vector3.Zero;
        if (target.Kind == EntityKind.Player && !IsDuelOpponent(_targetEntityId)) return Vector3.Zero;

        var reach = Math.Max(_myStats.AttackRange * ChaseReach, ChaseMinReach);
        if (DistanceSquaredTo(target) <= reach * reach)
        {
            DropChasePath();
            return Vector3.Zero;
        }

        var next = ChaseWaypoint(target) is { } point && Vector3.DistanceSquared(point, _intendedPosition) > 0.000001f ? point : target.ServerPosition;
        return Flat(next - _intendedPosition);
    }

    /// <summary>The next point of the way around walls; none when the target can be walked to in a straight line.</summary>
    Vector3? ChaseWaypoint(EntityView target)
    {
        var goal = target.ServerPosition;
        if (CurrentGrid is not { } grid || grid.LineWalkable(_intendedPosition.X, _intendedPosition.Z, goal.X, goal.Z))
        {
            DropChasePath();
            return null;
        }

        if (_chasePathFor != target.EntityId || Clock.Now >= _chasePathAt
            || Vector3.DistanceSquared(goal, _chasePathGoal) > ChaseReplanDrift * ChaseReplanDrift)
        {
            _chasePath.Clear();
            QueuePath(grid, goal, _chasePath);
            (_chasePathFor, _chasePathGoal, _chasePathAt) = (target.EntityId, goal, Clock.Now + ChaseReplanSeconds);
        }

        while (_chasePath.TryPeek(out var next))
        {
            if (Vector3.DistanceSquared(next, _intendedPosition) > ChaseWaypointReached * ChaseWaypointReached) return next;
            _chasePath.Dequeue();
        }

        return null;
    }

    void DropChasePath()
    {
        _chasePath.Clear();
        _chasePathFor = 0;
    }

    /// <summary>The length of the way that is left to a target; -1 when none is planned.</summary>
    float ChaseRemaining(int targetId)
    {
        if (_chasePathFor != targetId || _chasePath.Count == 0) return -1;
        var (length, from) = (0f, _intendedPosition);
        foreach (var point in _chasePath)
        {
            length += MoveTrail.Distance(from.X, from.Z, point.X, point.Z);
            from = point;
        }

        return length;
    }
}
