using System.Globalization;
using System.Text;

namespace Zor.Shared;

/// <summary>What players write, whatever their client makes of it.</summary>
public static class TypedText
{
    /// <summary>
    /// The text composed, in one line, with single spaces and without what can't be seen. What stands behind a line break or a long
    /// gap would look like somebody else's words.
    /// </summary>
    public static string Tidy(string text)
    {
        var tidy = new StringBuilder(text.Length);
        foreach (var rune in text.EnumerateRunes())
            if (IsBlank(rune))
            {
                if (tidy.Length > 0 && tidy[^1] != ' ') tidy.Append(' ');
            }
            else if (Rune.GetUnicodeCategory(rune) is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.OtherNotAssigned))
            {
                tidy.Append(rune);
            }

        return tidy.ToString().TrimEnd().Normalize();
    }

    /// <summary>Composed Unicode. What normalisation refuses is replaced first: half a surrogate pair, and U+FFFE.</summary>
    public static string Compose(string text)
    {
        if (text.AsSpan().ContainsAnyInRange('\uD800', '\uDFFF')) text = string.Concat(text.EnumerateRunes());
        return text.Replace('\uFFFE', '\uFFFD').Normalize();
    }

    /// <summary>Some letters, too, look like nothing and are as wide as others.</summary>
    static bool IsBlank(Rune rune) => Rune.IsWhiteSpace(rune) || rune.Value is 0x115F or 0x1160 or 0x2800 or 0x3164 or 0xFFA0;
}
