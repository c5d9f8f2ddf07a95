/*
 * Counts one frame per Tick and, once at least five seconds have passed, logs the average rate and
 * starts a new count.
 */
using System.Globalization;

namespace Zor.Client;

/// <summary>A line about frames and machine every few seconds, for the start switch -zor-perf.</summary>
public static class PerfLog
{
    const double Period = 5;

    static readonly bool Enabled = App.Arguments.Contains("-zor-perf");
    static double _since = -1;
    static int _frames;

    public static void Tick(bool minimized)
    {
        if (!Enabled) return;
        var now = Clock.RealTime;
        // The first period begins at the first Tick, so time spent starting up doesn't lower the
        // rate.
        if (_since < 0) _since = now;
        _frames++;
        if (now - _since < Period) return;
        // Divides by the time really passed: 300 frames in 6 seconds give 50.0.
        Log.Info(string.Format(
            CultureInfo.InvariantCulture,
            "[Zor] perf fps={0:F1} target={1} vsync={2} focused={3} minimized={4} cores={5} gpu={6} (0x{7:X4})",
            _frames / (now - _since),
            App.TargetFrameRate,
            App.VSync,
            App.Focused,
            minimized,
            Environment.ProcessorCount,
            App.GraphicsDevice,
            App.GraphicsVendor));
        (_since, _frames) = (now, 0);
    }
}
