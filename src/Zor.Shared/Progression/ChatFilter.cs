/*
 * Finds unwanted words in chat text and names, working on letters and digits that are folded to a
 * common form. Compact brings the word lists into that form when the filter is built, and
 * LettersOf does the same to the text while remembering where each letter stood. Mask and IsDirty
 * try MatchAt at each letter, and Mask uses the remembered positions to star the text itself.
 * IsCleanName adds the reserved pieces, which need no word boundary. The lists do not change after
 * the constructor.
 */
namespace Zor.Shared;

/// <summary>
/// Masks bad words in chat and judges names. It looks at letters and digits only, whatever their case, takes "đ" for
/// "d", and finds a word also when a few other characters stand between its letters.
/// </summary>
public sealed class ChatFilter
{
    /// <summary>
    /// Also the name used in faults when Parse gets no origin.
    /// </summary>
    public const string FileName = "config/chat_filter.json";

    /// <summary>The most characters that may stand between two letters of a word.</summary>
    public const int MaxGap = 2;

    /// <summary>
    /// Masks nothing and finds each name clean.
    /// </summary>
    public static readonly ChatFilter Empty = new([], []);

    readonly List<string> _words;
    readonly List<string> _reserved;

    /// <summary>
    /// Sorts the list it is given in place, so callers hand over one they have just built.
    /// </summary>
    ChatFilter(List<string> words, List<string> reserved)
    {
        // Longest first, because MatchAt takes the first word that fits. With "ab" and "abcd" the
        // text "ab cd" becomes "** **"; the other way round only "ab" would be starred.
        words.Sort((a, b) => b.Length.CompareTo(a.Length));
        _words = words;
        _reserved = reserved;
    }

    public int WordCount => _words.Count;

    public static ChatFilter LoadFromFile(string path) => Parse(ConfigReader.ReadFile(FileName, path));

    public static ChatFilter Parse(string json, string? origin = null)
    {
        var file = origin ?? FileName;
        var root = ConfigReader.ParseObject(file, json);
        // "words" must be there, while "reserved" may be left out.
        return new(ReadList(file, root, "words"), root.Member("reserved") is null ? [] : ReadList(file, root, "reserved"));
    }

    public static ChatFilter FromWords(IEnumerable<string> words, IEnumerable<string>? reserved) =>
        new(CompactAll(words), CompactAll(reserved ?? []));

    /// <summary>The text with bad words starred; blanks inside them stay.</summary>
    public string Mask(string? text)
    {
        if (string.IsNullOrEmpty(text) || _words.Count == 0) return text ?? "";
        // The positions in letters refer to the composed text, so it has to replace the argument
        // before they are taken. The result is the composed text even when nothing is starred.
        text = TypedText.Compose(text);
        var letters = LettersOf(text);
        char[]? masked = null;
        for (var k = 0; k < letters.Count; k++)
        {
            var last = MatchAt(text, letters, k);
            if (last < 0) continue;
            masked ??= text.ToCharArray();
            // Covers the characters between the letters as well: with the word "bad", "b.a d"
            // becomes "*** *".
            for (var i = letters[k].Index; i <= letters[last].Index; i++)
                if (!char.IsWhiteSpace(masked[i])) masked[i] = '*';
            // The loop's own step then moves past the match, so its letters are not tried again.
            k = last;
        }

        return masked is null ? text : new string(masked);
    }

    public bool IsDirty(string? text)
    {
        if (string.IsNullOrEmpty(text) || _words.Count == 0) return false;
        text = TypedText.Compose(text);
        var letters = LettersOf(text);
        for (var k = 0; k < letters.Count; k++)
            if (MatchAt(text, letters, k) >= 0) return true;
        return false;
    }

    /// <summary>A reserved piece makes a name unclean wherever it stands.</summary>
    public bool IsCleanName(string? name)
    {
        if (string.IsNullOrEmpty(name)) return true;
        // Blanks and signs are gone here, so the piece "gm" is found in "big man".
        var compact = Compact(name);
        return !IsDirty(name) && !_reserved.Exists(piece => compact.Contains(piece, StringComparison.Ordinal));
    }

    /// <summary>The last letter of the bad word that begins at letter k, or −1.</summary>
    int MatchAt(string text, List<Letter> letters, int k)
    {
        var start = letters[k].Index;
        // A word must begin at a boundary: "ass" is not found in "class", because an "l" stands
        // before it.
        if (start > 0 && char.IsLetterOrDigit(text[start - 1])) return -1;
        foreach (var word in _words)
        {
            var last = k + word.Length - 1;
            // The length test comes first because Spells indexes the letters without checking the
            // end.
            if (last >= letters.Count || !Spells(word, letters, k)) continue;
            var after = letters[last].Index + 1;
            // A word that runs on into another letter is no match, but shorter words still get
            // their turn. With "abc" and "ab", the text "ab cd" fails on "abc" because of the "d"
            // and then matches "ab".
            if (after == text.Length || !char.IsLetterOrDigit(text[after])) return last;
        }

        return -1;
    }

    /// <summary>
    /// Compares letter by letter and limits the distance between neighbours. With MaxGap 2 the
    /// positions may differ by 3: "b--a" passes and "b---a" does not. What stands between is never
    /// a letter or digit, as those are in the list themselves.
    /// </summary>
    static bool Spells(string word, List<Letter> letters, int k)
    {
        for (var i = 0; i < word.Length; i++)
            if (letters[k + i].Folded != word[i]
                || (i > 0 && letters[k + i].Index - letters[k + i - 1].Index > MaxGap + 1))
                return false;
        return true;
    }

    static List<string> ReadList(string file, JsonValue root, string name)
    {
        var list = new List<string>();
        foreach (var element in ConfigReader.RequireArray(file, root, name).Items)
        {
            if (element.Kind != JsonKind.String)
                throw new ConfigException(file, $"\"{name}\" chỉ chứa chuỗi", element.Line);
            var compact = Compact(element.AsString);
            // Entries with no letters or digits are dropped, since an empty reserved piece would
            // be contained in each name. Duplicates are judged after folding.
            if (compact.Length > 0 && !list.Contains(compact)) list.Add(compact);
        }

        return list;
    }

    static List<string> CompactAll(IEnumerable<string> words) =>
        [.. words.Select(Compact).Where(word => word.Length > 0)];

    /// <summary>
    /// Words and text must go through the same folding, or the exact comparisons in Spells and
    /// IsCleanName would miss.
    /// </summary>
    static string Compact(string? text) => string.IsNullOrEmpty(text)
        ? ""
        : string.Concat(LettersOf(TypedText.Compose(text)).Select(letter => letter.Folded));

    static List<Letter> LettersOf(string text)
    {
        var letters = new List<Letter>(text.Length);
        for (var i = 0; i < text.Length; i++)
            if (char.IsLetterOrDigit(text[i])) letters.Add(new(Fold(text[i]), i));
        return letters;
    }

    /// <summary>
    /// Lowering comes first, so "Đ" and "đ" both end as "d". One character stays one character,
    /// which keeps word lengths and letter counts comparable.
    /// </summary>
    static char Fold(char c) => char.ToLowerInvariant(c) is var lower && lower == 'đ' ? 'd' : lower;

    readonly record struct Letter(char Folded, int Index);
}
