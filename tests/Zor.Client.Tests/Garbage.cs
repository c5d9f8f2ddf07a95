namespace Zor.Client.Tests;

/// <summary>Bytes that a repeated step leaves behind. The least of some rounds counts: until the better code is compiled, values are boxed.</summary>
static class Garbage
{
    const int Rounds = 30, Steps = 100;

    public static long Of(Action step)
    {
        long least = long.MaxValue;
        for (int round = 0; round < Rounds && least > 0; round++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < Steps; i++) step();
            least = Math.Min(least, (GC.GetAllocatedBytesForCurrentThread() - before) / Steps);
            Thread.Sleep(20);
        }
        return least;
    }
}
