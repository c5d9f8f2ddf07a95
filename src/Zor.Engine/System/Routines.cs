using System.Collections;

namespace Zor.Engine;

/// <summary>
/// Iterators resumed once a frame on the main thread. Yield null to wait a frame, or another iterator to run it to its end:
/// it starts at once and its parent goes on in the same step when it ends. An exception ends the chain and is logged.
/// </summary>
public static class Routines
{
    static readonly List<Routine> Running = [];

    /// <summary>Runs the first step now.</summary>
    public static Routine Start(IEnumerator steps)
    {
        var routine = new Routine(steps);
        routine.Step();
        if (!routine.Done) Running.Add(routine);
        return routine;
    }

    /// <summary>Resumes every routine once; the host calls it each frame, tests call it by hand.</summary>
    public static void Tick()
    {
        // Those that are started meanwhile have had their step of this frame.
        var count = Running.Count;
        for (var i = 0; i < count && i < Running.Count; i++) Running[i].Step();
        Running.RemoveAll(static routine => routine.Done);
    }

    public static void StopAll()
    {
        foreach (var routine in Running.ToArray()) routine.Stop();
    }
}

public sealed class Routine
{
    /// <summary>The routine and those it waits for, innermost last.</summary>
    readonly Stack<IEnumerator> _chain = new();
    bool _stepping;

    internal Routine(IEnumerator steps) => _chain.Push(steps);

    public bool Done { get; private set; }

    internal void Step()
    {
        if (Done || _stepping) return;
        _stepping = true;
        try
        {
            while (!Done && Advance()) { }
        }
        catch (Exception e)
        {
            Log.Error("A routine failed", e);
            Done = true;
        }

        _stepping = false;
        if (Done) Abandon();
    }

    /// <summary>Abandons it: every iterator of the chain is disposed, so that its finally blocks run.</summary>
    public void Stop()
    {
        Done = true;
        // A routine that stops itself is disposed when its step returns.
        if (!_stepping) Abandon();
    }

    /// <summary>True when there is more to do in this step.</summary>
    bool Advance()
    {
        var current = _chain.Peek();
        if (current.MoveNext())
        {
            if (current.Current is not IEnumerator nested) return false;
            _chain.Push(nested);
            return true;
        }

        (_chain.Pop() as IDisposable)?.Dispose();
        Done |= _chain.Count == 0;
        return true;
    }

    void Abandon()
    {
        while (_chain.TryPop(out var steps))
            try
            {
                (steps as IDisposable)?.Dispose();
            }
            catch (Exception e)
            {
                Log.Error("A routine failed to clean up", e);
            }
    }
}
