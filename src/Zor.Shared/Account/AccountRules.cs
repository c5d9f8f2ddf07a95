namespace Zor.Shared;

/// <summary>The rules for account names and passwords, shared by the sign-in screens and the account service.</summary>
public static class AccountRules
{
    public const int MinUsernameLength = 3;
    public const int MaxUsernameLength = 32;
    public const int MinPasswordLength = 6;
    public const int MaxPasswordLength = 128;

    public static string Normalize(string? username) => username?.Trim() ?? "";

    /// <summary>The code of what is wrong with a normalised name, or null.</summary>
    public static string? UsernameProblem(string username)
    {
        if (username.Length is < MinUsernameLength or > MaxUsernameLength) return "invalid_username_length";
        return username.All(IsAllowed) ? null : "invalid_username_chars";
    }

    public static bool IsAllowed(char c) => char.IsAsciiLetterOrDigit(c) || c is '-' or '.' or '_';

    /// <summary>The code of what is wrong with a password, or null. Passwords are taken as typed.</summary>
    public static string? PasswordProblem(string? password) => password?.Length switch
    {
        null or 0 => "missing_credentials",
        < MinPasswordLength => "password_too_short",
        > MaxPasswordLength => "password_too_long",
        _ => null,
    };
}
