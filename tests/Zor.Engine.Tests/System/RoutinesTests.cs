/*
 * Checks how Routines steps nested enumerators. Start runs a routine up to its first wait, and
 * each Tick carries it on to the next one. Load and Boot write their progress into _steps, so the
 * tests can compare exactly what ran and when. Routines and the log sink are static, so Dispose
 * stops what still runs and restores the sink.
 */
using System.Collections;

namespace Zor.Engine.Tests;

public sealed class RoutinesTests : IDisposable
{
    readonly List<string> _steps = [];
    readonly Action<string, string> _sink = Log.Sink;

    public void Dispose()
    {
        Routines.StopAll();
        Log.Sink = _sink;
    }

    IEnumerator Load(int frames)
    {
        try
        {
            for (var i = 0; i < frames; i++)
            {
                _steps.Add($"load {i}");
                yield return null;
            }
        }
        finally
        {
            // Reached when the loop ends and also when a waiting enumerator is disposed, so it
            // shows whether a stopped routine let go of its resources.
            _steps.Add("released");
        }
    }

    IEnumerator Boot(int frames)
    {
        _steps.Add("start");
        yield return Load(frames);
        _steps.Add("loaded");
        yield return null;
        _steps.Add("end");
    }

    [Fact]
    public void A_nested_routine_that_never_waits_ends_in_the_same_step()
    {
        // With 0 frames Load ends without yielding, so Boot goes on to "loaded" within Start and
        // first waits at its own null.
        var routine = Routines.Start(Boot(0));
        Assert.Equal(["start", "released", "loaded"], _steps);
        Routines.Tick();
        Assert.Equal("end", _steps[^1]);
        Assert.True(routine.Done);
    }

    [Fact]
    public void The_parent_goes_on_in_the_step_in_which_the_nested_one_ends()
    {
        Routines.Start(Boot(1));
        Assert.Equal(["start", "load 0"], _steps);
        Routines.Tick();
        Assert.Equal(["released", "loaded"], _steps[2..]);
    }

    [Fact]
    public void Stopping_releases_what_the_innermost_holds()
    {
        // Boot is waiting on Load here, so stopping the outer routine must dispose the nested one
        // too for "released" to appear.
        Routines.Start(Boot(9)).Stop();
        Routines.Tick();
        Assert.Equal(["start", "load 0", "released"], _steps);
    }

    [Fact]
    public void A_failure_ends_only_its_own_chain()
    {
        Log.Sink = (level, text) => _steps.Add(level);
        IEnumerator Fail()
        {
            yield return null;
            throw new InvalidOperationException();
        }

        var failing = Routines.Start(Fail());
        var healthy = Routines.Start(Load(3));
        // In this step Fail throws, while Load(3) gets to its second of three frames and so isn't
        // done.
        Routines.Tick();
        Assert.True(failing.Done);
        Assert.False(healthy.Done);
        Assert.Contains("error", _steps);
    }
}
