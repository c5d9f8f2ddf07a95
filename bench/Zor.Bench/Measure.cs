using System.Diagnostics;

namespace Zor.Bench;

/// <summary>Times one thing over and over and keeps the median, after a warm-up.</summary>
static class Measure
{
    public static (double Milliseconds, long Bytes) Median(Action action, int runs = 200)
    {
        // The better code is compiled in the background, once the process has been quiet for a moment.
        for (var round = 0; round < 3; round++)
        {
            for (var i = 0; i < runs; i++) action();
            Thread.Sleep(150);
        }

        var times = new double[runs];
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < runs; i++)
        {
            var start = Stopwatch.GetTimestamp();
            action();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        Array.Sort(times);
        return (times[runs / 2], allocated / runs);
    }
}
