using Zor.Shared;

namespace Zor.Client;

/// <summary>How often and when a lost session is tried again while the server keeps the character's place. Times are seconds.</summary>
public static class ReconnectPolicy
{
    public const float DefaultGraceSeconds = 45;
    public const float FirstDelay = 0.5f;
    public const float MaxDelay = 10;
    public const int MinAttempts = 3;
    public const int MaxAttempts = 12;

    /// <summary>The pause before an attempt, counted from 0.</summary>
    public static float DelayBefore(int attempt) => attempt <= 0 ? FirstDelay : Math.Min(2f * attempt, MaxDelay);

    public static int AttemptsToCover(float graceSeconds = DefaultGraceSeconds)
    {
        var attempts = 0;
        var covered = 0f;
        do
            covered += DelayBefore(attempts++);
        while (attempts < MaxAttempts && !(covered >= graceSeconds));
        return Math.Max(MinAttempts, attempts);
    }

    public static float WindowFor(int attempts)
    {
        var seconds = 0f;
        for (var i = 0; i < attempts; i++) seconds += DelayBefore(i);
        return seconds;
    }

    public static string Describe(int attempt, int attempts, float secondsUntilNext) => secondsUntilNext > 0.5f
        ? Loc.F("Mất kết nối — thử lại sau {0:F0} giây (lần {1}/{2})", secondsUntilNext, attempt, attempts)
        : Loc.F("Mất kết nối — đang nối lại (lần {0}/{1})", attempt, attempts);
}
