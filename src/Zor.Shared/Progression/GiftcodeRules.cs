namespace Zor.Shared;

public static class GiftcodeRules
{
    public const int MaxCodeLength = 32, MaxRewardItems = 20, MinLevel = 20;
    public const double MinSecondsBetweenTries = 3;
    public const string NewbieCode = "MIRKOL";

    /// <summary>A code as it is stored, however the player typed it.</summary>
    public static string Normalize(string? code) =>
        MailRules.Clip(code?.Trim().ToUpperInvariant(), MaxCodeLength);

    /// <summary>Every code but the one for beginners asks for <see cref="MinLevel"/>.</summary>
    public static bool NeedsLevel(string? code) => code != NewbieCode;
}
