using System.Diagnostics;

namespace Zor.Client.Tests;

/// <summary>Bytes that a repeated step leaves behind. The least of all rounds counts: until the better code is compiled, which a busy machine puts off, values are boxed.</summary>
static class Garbage
{
    const int Steps = 100;
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    /// <param name="enough">No need to wait for less.</param>
    public static long Of(Action step, long enough = 0)
    {
        long least = long.MaxValue, start = Stopwatch.GetTimestamp();
        while (least > enough && Stopwatch.GetElapsedTime(start) < Patience)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < Steps; i++) step();
            least = Math.Min(least, (GC.GetAllocatedBytesForCurrentThread() - before) / Steps);
            Thread.Sleep(20);
        }

        return least;
    }
}
