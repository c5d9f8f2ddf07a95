namespace Zor.Client;

/// <summary>Where the own character was in the last moments, for comparing with what the server says.</summary>
public sealed class MoveTrail
{
    public void Reset(double now, float x, float y)
    {
    }

    public void SetRoundTrip(int milliseconds)
    {
    }

    /// <summary>From a server position to the nearest point of the recent path.</summary>
    public float DistanceTo(double now, float x, float y, float nowX, float nowY) =>
        MathF.Sqrt((x - nowX) * (x - nowX) + (y - nowY) * (y - nowY));
}
