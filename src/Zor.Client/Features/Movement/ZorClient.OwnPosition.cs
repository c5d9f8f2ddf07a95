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
        // The server still hears of the steps before, and tells where they led.
        (walk.Told, walk.CompareFrom) = (null, Clock.Now + walk.Trail.WindowSeconds);
    }

    /// <summary>
    /// Compares the last place told with the trail, once all messages of the frame were read: after a lost datagram many come
    /// together, and the first are older than the trail.
    /// </summary>
    void Reconcile()
    {
        var walk = _connection.Walk;
        if (walk.Told is not { } place || Clock.Now < walk.CompareFrom) return;
        walk.Told = null;
        var (toldX, toldY) = WorldView.ToServer(place);
        var (x, y) = WorldView.ToServer(Here);
        if (walk.Trail.DistanceTo(Clock.Now, toldX, toldY, x, y) <= ReconcileThreshold) return;
        SnapToServer(place);
        walk.Corrections++;
    }
}
