namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>How far the server's place may lie from the path that the client walked.</summary>
    const float ReconcileThreshold = 1.5f;

    void SnapToServer(Vector3 position)
    {
        _connection.Walk.Position = position;
        var (x, y) = WorldView.ToServer(position);
        _connection.Walk.Trail.Reset(Clock.Now, x, y);
        _connection.Walk.Goal = null;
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
