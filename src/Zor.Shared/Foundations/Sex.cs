/*
 * Turns a sex into its display text or its configuration word, and such a word back into a sex.
 * Key and Parse undo each other for Male and Female.
 */
namespace Zor.Shared;

public enum Sex : byte
{
    None = 0,
    Male = 1,
    Female = 2,
}

public static class SexNames
{
    public static string DisplayName(Sex sex) => sex switch
    {
        Sex.Male => Loc.T("Nam"),
        Sex.Female => Loc.T("Nữ"),
        _ => "—",
    };

    /// <summary>The word that configuration files and the account service use; empty for none.</summary>
    public static string Key(Sex sex) => IsValid(sex) ? sex.ToString() : "";

    /// <summary>
    /// Calling Equals on the literal makes a null key None instead of a failure. Case is ignored
    /// but spaces are not.
    /// </summary>
    public static Sex Parse(string? key) =>
        "Male".Equals(key, StringComparison.OrdinalIgnoreCase) ? Sex.Male
        : "Female".Equals(key, StringComparison.OrdinalIgnoreCase) ? Sex.Female
        : Sex.None;

    public static bool IsValid(Sex sex) => sex is Sex.Male or Sex.Female;
}
