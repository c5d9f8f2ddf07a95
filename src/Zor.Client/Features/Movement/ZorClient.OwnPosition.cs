namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>How far the server's place may lie from the path that the client walked.</summary>
    const float ReconcileThreshold = 1.5f;

    void SnapToServer(Vector3 position)
    {
        var walk = _connection.Walk;
        walk.Position = position;
        var (x, y) = WorldView.ToServer(position);
        walk.Trail.Reset(Clock.Now, x, y);
        walk.Goal = null;
    }

    void Reconcile(EntityStatePacket state)
    {
        if (state.EntityId != MyEntityId) return;
        var (x, y) = WorldView.ToServer(Here);
        if (_connection.Walk.Trail.DistanceTo(Clock.Now, state.X, state.Y, x, y) <= ReconcileThreshold) return;
        SnapToServer(WorldView.ToWorld(state.X, state.Y));
        _connection.Walk.Corrections++;
    }
}
