namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly Chase Chase = new();
    }

    /// <summary>The way around walls to a target.</summary>
    internal sealed class Chase
    {
        /// <summary>The way around walls to a target, whose it is, where the target was then, and when to look again.</summary>
        public readonly Queue<Vector3> Path = new();
        public int For;
        public Vector3 Goal;
        public double ReplanAt;
    }

    const double ChaseReplanSeconds = 0.75;
    const float ChaseReplanDrift = 1, ChaseWaypointReached = 0.2f;

    /// <summary>The character stops well inside its range, and attack messages do the rest.</summary>
    const float ChaseReach = 0.85f, ChaseMinReach = 0.4f;

    /// <summary>The direction to the chased target; zero without one and within reach of it.</summary>
    Vector3 ChaseDirection()
    {
        var stats = _character.Stats;
        if (!_connection.Target.Chased || TargetId == 0 || !stats.Known || stats.Sheet.AttackRange <= 0) return Vector3.Zero;
        if (_world?.Get(TargetId) is not { IsAlive: true } target) return Vector3.Zero;
        if (target.Kind == EntityKind.Player && !IsDuelOpponent(TargetId)) return Vector3.Zero;

        var reach = Math.Max(stats.Sheet.AttackRange * ChaseReach, ChaseMinReach);
        if (DistanceSquaredTo(target) <= reach * reach)
        {
            DropChasePath();
            return Vector3.Zero;
        }

        var next = ChaseWaypoint(target) is { } point && Vector3.DistanceSquared(point, Here) > 0.000001f ? point : target.ServerPosition;
        return Flat(next - Here);
    }

    /// <summary>The next point of the way around walls; none when the target can be walked to in a straight line.</summary>
    Vector3? ChaseWaypoint(EntityView target)
    {
        var chase = _connection.Chase;
        var goal = target.ServerPosition;
        if (CurrentMap is not { Grid: { } grid } map
            || (grid.LineWalkable(Here.X, Here.Z, goal.X, goal.Z) && !map.HasGateBetween(Here.X, Here.Z, goal.X, goal.Z)))
        {
            DropChasePath();
            return null;
        }

        if (chase.For != target.EntityId || Clock.Now >= chase.ReplanAt
            || Vector3.DistanceSquared(goal, chase.Goal) > ChaseReplanDrift * ChaseReplanDrift)
        {
            chase.Path.Clear();
            QueuePath(map, goal, chase.Path);
            (chase.For, chase.Goal, chase.ReplanAt) = (target.EntityId, goal, Clock.Now + ChaseReplanSeconds);
        }

        while (chase.Path.TryPeek(out var next))
        {
            if (Vector3.DistanceSquared(next, Here) > ChaseWaypointReached * ChaseWaypointReached) return next;
            chase.Path.Dequeue();
        }

        return null;
    }

    void DropChasePath()
    {
        _connection.Chase.Path.Clear();
        _connection.Chase.For = 0;
    }

    /// <summary>The length of the way that is left to a target; -1 when none is planned.</summary>
    float ChaseRemaining(int targetId)
    {
        var chase = _connection.Chase;
        if (chase.For != targetId || chase.Path.Count == 0) return -1;
        var (length, from) = (0f, Here);
        foreach (var point in chase.Path)
        {
            length += MoveTrail.Distance(from.X, from.Z, point.X, point.Z);
            from = point;
        }

        return length;
    }
}
