/*
 * Keeps title entries by id and measures their ends against the Unix seconds that the caller
 * passes in, so it reads no clock itself. Grant creates or prolongs an entry; Select, SetPicks and
 * CopyValid then work on entries that still run. Ended entries stay in the book with their picks,
 * so Active may name a title that has run out, and Usable gives the one that counts now. Format
 * and Parse turn the book into text and back.
 */
using System.Globalization;
using System.Text;

namespace Zor.Shared;

/// <summary>One player's titles: until when, which bonuses were picked, which title is worn.</summary>
public sealed class TitleBook
{
    /// <summary>The end of a title that never ends.</summary>
    public const long Permanent = 0;

    /// <summary>
    /// Being a long, it makes days * SecondsPerDay a 64-bit product.
    /// </summary>
    public const long SecondsPerDay = 86400;

    /// <summary>
    /// Sorted, so CopyValid and Format go by ascending id. Id 0 never gets in, as Grant and Parse
    /// both refuse it.
    /// </summary>
    readonly SortedDictionary<ushort, Entry> _entries = [];

    /// <summary>The title worn; 0 for none.</summary>
    public ushort Active { get; private set; }

    public int Count => _entries.Count;

    /// <summary>Whether there is no room for a title; ended ones take room too. Ask before taking the card.</summary>
    public bool IsFullFor(ushort title) => Count >= TitleRules.MaxTitles && !_entries.ContainsKey(title);

    /// <summary>Gives or prolongs a title. <paramref name="optionCount"/> is how many bonuses it offers.</summary>
    public bool Grant(ushort title, int days, long nowUnix, int optionCount)
    {
        if (title == 0 || IsFullFor(title)) return false;
        if (!_entries.TryGetValue(title, out var entry))
            _entries[title] = entry = new() { Until = nowUnix, Picks = TitleRules.DefaultPicks(optionCount) };
        else if (!TitleRules.ValidPicks(entry.Picks, optionCount)) entry.Picks = TitleRules.DefaultPicks(optionCount);
        // A running title gains days after its present end, an ended one from now: with 100
        // seconds left, 7 days give now + 100 + 604800. A permanent title stays permanent.
        if (days <= 0) entry.Until = Permanent;
        else if (entry.Until != Permanent) entry.Until = Math.Max(entry.Until, nowUnix) + days * SecondsPerDay;
        // Comes after the new end is set. The title is put on only when the worn one is none or
        // has ended.
        if (!Owns(Active, nowUnix)) Active = title;
        return true;
    }

    public bool Owns(ushort title, long nowUnix) => _entries.TryGetValue(title, out var entry) && entry.Runs(nowUnix);

    /// <summary>
    /// Finds ended titles too. The end is 0 both for a missing title and for a permanent one, so
    /// only the result tells them apart.
    /// </summary>
    public bool TryGetUntil(ushort title, out long until)
    {
        var found = _entries.TryGetValue(title, out var entry);
        until = entry?.Until ?? 0;
        return found;
    }

    public ushort Usable(long nowUnix) => Owns(Active, nowUnix) ? Active : (ushort)0;

    public bool Select(ushort title, long nowUnix)
    {
        if (!Owns(title, nowUnix)) return false;
        Active = title;
        return true;
    }

    public void Unselect() => Active = 0;

    /// <summary>
    /// Hands out a copy, so a change to it does not reach the book.
    /// </summary>
    public byte[]? Picks(ushort title) => _entries.TryGetValue(title, out var entry) ? [.. entry.Picks] : null;

    public bool SetPicks(ushort title, byte[] picks, int optionCount, long nowUnix)
    {
        // Owns also proves that the key exists for the indexer below.
        if (!Owns(title, nowUnix) || !TitleRules.ValidPicks(picks, optionCount)) return false;
        _entries[title].Picks = [.. picks];
        return true;
    }

    public void CopyValid(long nowUnix, List<(ushort Title, long Until)> into)
    {
        into.Clear();
        foreach (var (title, entry) in _entries)
            if (entry.Runs(nowUnix)) into.Add((title, entry.Until));
    }

    /// <summary>
    /// Title 7 worn, permanent, with the first three bonuses gives "7|7=0:0.1.2". Ended titles are
    /// written too.
    /// </summary>
    public string Format()
    {
        var text = new StringBuilder().Append(CultureInfo.InvariantCulture, $"{Active}|");
        text.AppendJoin(';', _entries.Select(pair => string.Create(CultureInfo.InvariantCulture,
            $"{pair.Key}={pair.Value.Until}:{string.Join('.', pair.Value.Picks)}")));
        return text.ToString();
    }

    /// <summary>Reads a saved book; whatever cannot be read is left out.</summary>
    public static TitleBook Parse(string? text)
    {
        var book = new TitleBook();
        var halves = (text ?? "").Split('|', 2);
        if (halves.Length < 2) return book;
        foreach (var part in halves[1].Split(';'))
        {
            int equals = part.IndexOf('='), colon = part.IndexOf(':');
            // In "7=0:0.1.2" the id ends at index 1 and the end time at index 3. A part that fails
            // any test is skipped alone.
            if (equals > 0 && equals < colon && SavedText.TryParse(part[..equals], out ushort title) && title != 0
                && SavedText.TryParse(part[(equals + 1)..colon], out long until)
                && ReadPicks(part[(colon + 1)..].Split('.')) is { } picks)
                book._entries[title] = new() { Until = until, Picks = picks };
        }

        // Needs the entries read first, since a worn title must be among them.
        if (SavedText.TryParse(halves[0], out ushort active) && book._entries.ContainsKey(active)) book.Active = active;
        return book;
    }

    static byte[]? ReadPicks(string[] numbers)
    {
        var picks = new byte[TitleRules.PickCount];
        if (numbers.Length != picks.Length) return null;
        for (var i = 0; i < picks.Length; i++)
            if (!SavedText.TryParse(numbers[i], out picks[i])) return null;
        return picks;
    }

    sealed class Entry
    {
        public long Until { get; set; }

        /// <summary>Places in the title's list of bonuses.</summary>
        public required byte[] Picks { get; set; }

        /// <summary>
        /// The end is exclusive: at Until itself the title has ended.
        /// </summary>
        public bool Runs(long nowUnix) => Until == Permanent || Until > nowUnix;
    }
}
