using System.Collections;

namespace Zor.Engine;

/// <summary>
/// Iterators resumed once a frame on the main thread. Yield null to wait a frame, or another iterator to run it to its end:
/// it starts at once and its parent goes on in the same step when it ends. An exception ends the chain and is logged.
/// </summary>
public static class Routines
{
    /// <summary>Runs the first step now.</summary>
    public static Routine Start(IEnumerator steps) => throw new NotImplementedException();

    /// <summary>Resumes every routine once; the host calls it each frame, tests call it by hand.</summary>
    public static void Tick() => throw new NotImplementedException();

    public static void StopAll() => throw new NotImplementedException();
}

public sealed class Routine
{
    public bool Done { get; internal set; }
    /// <summary>Abandons it: every iterator of the chain is disposed, so that its finally blocks run.</summary>
    public void Stop() => throw new NotImplementedException();
}
