using System.Diagnostics;

namespace Zor.Engine;

/// <summary>Sleeps until the next frame is due. Nothing spins: a late wake-up is made good by the frame after it.</summary>
sealed class FramePacer
{
    long _next = Stopwatch.GetTimestamp();

    public void Wait(double framesPerSecond)
    {
        long frame = (long)(Stopwatch.Frequency / framesPerSecond), now = Stopwatch.GetTimestamp();
        _next += frame;
        // After a long frame the lost ones are not made up for.
        if (_next < now - frame) _next = now;
        var milliseconds = (_next - now) * 1000.0 / Stopwatch.Frequency;
        if (milliseconds >= 1) Thread.Sleep((int)milliseconds);
    }
}
