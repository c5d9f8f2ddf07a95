namespace Zor.Client;

/// <summary>
/// An answer of the server that something waits for. A lost answer must not lock a window for good, so the waiting ends by
/// itself after a while, and at once when the connection it was asked on is over.
/// </summary>
public struct Awaited
{
    const double LongestSeconds = 10;

    /// <summary>A number of its own; what was asked on an earlier one counts no more.</summary>
    internal static int Connection { get; private set; } = 1;

    int _askedOn;
    double _until;

    public readonly bool Waiting => _askedOn == Connection && Clock.Now < _until;

    public void Ask(double seconds = LongestSeconds) => (_askedOn, _until) = (Connection, Clock.Now + seconds);

    public void Answered() => _until = 0;

    /// <summary>Nothing that was asked before is answered any more, nor sent if it is still waiting for that.</summary>
    public static void ForgetAll() => Connection++;
}
