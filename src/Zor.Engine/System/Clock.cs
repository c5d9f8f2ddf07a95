namespace Zor.Engine;

/// <summary>All clocks in seconds, latched once a frame except <see cref="RealTime"/>. Doubles, since a client may hang online for days.</summary>
public static class Clock
{
    public static int Frame { get; set; }
    /// <summary>Game time: notices, cooldowns, send schedules.</summary>
    public static double Now { get; set; }
    public static double Delta { get; set; }
    /// <summary>Unscaled time: animations of the interface, double taps.</summary>
    public static double Unscaled { get; set; }
    public static double UnscaledDelta { get; set; }
    /// <summary>Since the start of the program, read at the call.</summary>
    public static double RealTime => System.Diagnostics.Stopwatch.GetElapsedTime(Start).TotalSeconds;
    /// <summary>Seconds since 1970, in which servers name moments; read at the call.</summary>
    public static long UnixNow => DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    static readonly long Start = System.Diagnostics.Stopwatch.GetTimestamp();
}
