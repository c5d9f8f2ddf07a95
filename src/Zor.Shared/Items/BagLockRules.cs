/*
 * Limits for a bag's code; IsValid wants exactly six ASCII digits, so null and other scripts'
 * digits fail.
 */
namespace Zor.Shared;

/// <summary>The code that locks a bag.</summary>
public static class BagLockRules
{
    public const int Length = 6;
    public const int MaxWrongTries = 5;
    public const int LockoutMinutes = 15;

    public static bool IsValid(string? password) => password?.Length == Length && password.All(char.IsAsciiDigit);
}
