/*
 * Brings an e-mail address to one form and then screens its shape; Problem expects the output of
 * Normalize, because it refuses surrounding spaces instead of trimming them.
 */
namespace Zor.Shared;

public static class EmailRules
{
    public const int MaxLength = 254;

    const string Invalid = "invalid_email";

    public static string Normalize(string? email) => email?.Trim().ToLowerInvariant() ?? "";

    /// <summary>"invalid_email" for a normalised address that cannot be one, else null.</summary>
    public static string? Problem(string email)
    {
        if (email.Length is < 3 or > MaxLength || email.Any(c => c is < '!' or > '~')) return Invalid;

        var at = email.IndexOf('@');
        if (at <= 0 || at != email.LastIndexOf('@')) return Invalid;

        var domain = email.AsSpan(at + 1);
        return domain.IndexOf('.') > 0 && domain[^1] != '.' ? null : Invalid;
    }
}
