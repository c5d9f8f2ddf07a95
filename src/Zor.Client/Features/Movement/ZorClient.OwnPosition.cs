namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>How far the server's place may lie from the path that the client walked.</summary>
    const float ReconcileThreshold = 1.5f;

    void SnapToServer(Vector3 position)
    {
        _intendedPosition = position;
        var (x, y) = WorldView.ToServer(position);
        _moveTrail.Reset(Clock.Now, x, y);
        _moveTarget = null;
    }

    void Reconcile(EntityStatePacket state)
    {
        if (state.EntityId != _myEntityId) return;
        var (x, y) = WorldView.ToServer(_intendedPosition);
        if (_moveTrail.DistanceTo(Clock.Now, state.X, state.Y, x, y) <= ReconcileThreshold) return;
        SnapToServer(WorldView.ToWorld(state.X, state.Y));
        _reconcileCount++;
    }
}
