using System.Text;

namespace Zor.Shared;

/// <summary>What a character may be called: words of letters and digits with single spaces between them.</summary>
public static class CharacterNameRules
{
    public const int MinLength = 5;
    public const int MaxLength = 24;
    public const int MaxBytes = 48;

    /// <summary>Some keyboards send a letter and its marks one by one; the name is the same.</summary>
    public static string Normalize(string? name) => TypedText.Compose(name?.Trim() ?? "");

    /// <summary>Nobody may be called like somebody else in other letters only.</summary>
    public static bool Same(string? one, string? other) => string.Equals(one, other, StringComparison.OrdinalIgnoreCase);

    /// <summary>Nor so that it only looks the same: the game writes a capital I like a small l, and one and zero almost like l and O.</summary>
    public static bool LookAlike(string one, string other) => Shape(one) == Shape(other);

    static string Shape(string name) => name.ToLowerInvariant().Replace('i', 'l').Replace('1', 'l').Replace('0', 'o');

    /// <summary>Expects a normalised name.</summary>
    public static bool IsValid(string? name) =>
        name is { Length: >= MinLength and <= MaxLength } && Encoding.UTF8.GetByteCount(name) <= MaxBytes && AreWords(name);

    /// <summary>
    /// Whether players here can write the name, and tell it from others: it has Latin letters with the marks of Vietnamese, Han and
    /// digits. Other scripts have letters that look the same, or like nothing at all.
    /// </summary>
    public static bool IsLegible(string name)
    {
        if (!AreWords(name)) return false;
        const string marks = "\u0300\u0301\u0302\u0303\u0306\u0309\u031B\u0323", vowels = "aeiouyAEIOUY";
        var onVowel = false;
        foreach (var c in name.Normalize(NormalizationForm.FormD))
        {
            // On other letters a mark is easily overlooked.
            if (onVowel && marks.Contains(c)) continue;
            if (!char.IsAsciiLetterOrDigit(c) && c is not (' ' or 'đ' or 'Đ' or (>= '\u3400' and <= '\u9FFF'))) return false;
            onVowel = vowels.Contains(c);
        }

        return true;
    }

    /// <summary>Letters and digits, with single spaces between words and none at the ends.</summary>
    internal static bool AreWords(string text)
    {
        var afterSpace = true;
        foreach (var c in text)
        {
            if (c == ' ' ? afterSpace : !char.IsLetterOrDigit(c)) return false;
            afterSpace = c == ' ';
        }

        return !afterSpace;
    }
}
