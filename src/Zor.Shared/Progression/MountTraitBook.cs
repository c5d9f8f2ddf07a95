/*
 * Keeps the refine lines, open-line count and lock mask of each mount, and turns them into saved
 * text and back. Entries are made only on the first change; until then a mount reads as having one
 * open, empty line and no locks. Changing methods check their arguments first and answer false
 * without touching the book. New values come from MountRefine.Roll through the caller's random
 * source, and costs are not charged here.
 */
using System.Globalization;
using System.Numerics;
using System.Text;

namespace Zor.Shared;

/// <summary>The refine lines of one player's mounts, under the keys of the mount book.</summary>
public sealed class MountTraitBook
{
    readonly SortedDictionary<ushort, Entry> _entries = [];

    public int Count => _entries.Count;

    /// <summary>How many lines of the mount are open.</summary>
    public int Opened(ushort mount) => _entries.TryGetValue(mount, out var entry) ? entry.Opened : 1;

    /// <summary>
    /// The cast to uint turns a negative index into a huge one, so a single comparison refuses both
    /// ends.
    /// </summary>
    public MountTrait Line(ushort mount, int line) =>
        (uint)line < MountRefine.MaxLines && _entries.TryGetValue(mount, out var entry) ? entry.Lines[line] : default;

    /// <summary>The mask of lines that keep their value on refining.</summary>
    public int Locks(ushort mount) => _entries.TryGetValue(mount, out var entry) ? entry.Locks : 0;

    /// <summary>Only open lines can be locked, and never all of them.</summary>
    public static bool ValidLocks(int opened, int lockMask) =>
        opened > 0 && lockMask >= 0
        && lockMask >> Math.Min(opened, MountRefine.MaxLines) == 0
        && BitOperations.PopCount((uint)lockMask) < opened;

    public bool SetLocks(ushort mount, int lockMask)
    {
        if (mount == 0 || !ValidLocks(Opened(mount), lockMask)) return false;
        // Clearing the locks of a mount without an entry succeeds without making one, because a
        // missing entry already reads as 0.
        if (lockMask != 0 || _entries.ContainsKey(mount)) EntryOf(mount).Locks = lockMask;
        return true;
    }

    /// <summary>
    /// Sums the whole array, which is right because slots that are not open stay empty and add 0.
    /// </summary>
    public Attributes Bonus(ushort mount) =>
        _entries.TryGetValue(mount, out var entry) ? MountRefine.Sum(entry.Lines) : Attributes.Zero;

    public int Resist(ushort mount) =>
        _entries.TryGetValue(mount, out var entry) ? MountRefine.SumResist(entry.Lines) : 0;

    /// <summary>Draws every open line anew that is not locked.</summary>
    public bool Refine(ushort mount, int lockMask, Func<int, int> next, bool gems)
    {
        // With 3 open lines, mask 3 locks two and passes; 7 would lock all three and 8 names a
        // closed line, so both are refused.
        if (mount == 0 || !ValidLocks(Opened(mount), lockMask)) return false;
        var entry = EntryOf(mount);
        // The mask is kept after the draw, so Locks reports it next time and Format saves it.
        entry.Locks = lockMask;
        for (var line = 0; line < entry.Opened; line++)
            if ((lockMask >> line & 1) == 0) entry.Lines[line] = MountRefine.Roll(next, gems);
        return true;
    }

    /// <summary>Gives a new mount its first line.</summary>
    public bool EnsureFirst(ushort mount, Func<int, int> next)
    {
        // A first line that has a value is never drawn again, so repeated calls are harmless.
        if (mount == 0 || !Line(mount, 0).IsEmpty) return false;
        EntryOf(mount).Lines[0] = MountRefine.Roll(next, gems: false);
        return true;
    }

    /// <summary>
    /// Opens the next line and fills it at once with the gem chances; the limit is the smaller of
    /// the capacity and MaxLines.
    /// </summary>
    public bool Unlock(ushort mount, int capacity, Func<int, int> next)
    {
        if (mount == 0 || Opened(mount) >= Math.Min(capacity, MountRefine.MaxLines)) return false;
        var entry = EntryOf(mount);
        // The old count is the new line's index: with 3 open, slot 3 is filled and the count
        // becomes 4.
        entry.Lines[entry.Opened++] = MountRefine.Roll(next, gems: true);
        return true;
    }

    /// <summary>
    /// Mount 12 with three open lines, the first locked and the second empty, becomes
    /// "12=3+1:0.1.25,,4.2.30"; entries are joined by semicolons in key order.
    /// </summary>
    public string Format()
    {
        var text = new StringBuilder();
        foreach (var (mount, entry) in _entries)
        {
            if (text.Length > 0) text.Append(';');
            text.Append(CultureInfo.InvariantCulture, $"{mount}={entry.Opened}");
            if (entry.Locks != 0) text.Append(CultureInfo.InvariantCulture, $"+{entry.Locks}");
            text.Append(':');
            // At least three fields are written even if fewer lines are open; ReadEntry takes only
            // the open ones.
            var count = Math.Max(MountRefine.StandardLines, entry.Opened);
            text.AppendJoin(',', entry.Lines.Take(count).Select(line => line.IsEmpty
                ? ""
                : string.Create(CultureInfo.InvariantCulture, $"{line.Attribute}.{line.Quality}.{line.Value}")));
        }

        return text.ToString();
    }

    /// <summary>Reads a saved book; whatever cannot be read is left out.</summary>
    public static MountTraitBook Parse(string? text)
    {
        var book = new MountTraitBook();
        foreach (var part in (text ?? "").Split(';'))
        {
            int equals = part.IndexOf('='), colon = part.IndexOf(':');
            // A part needs '=' before ':' and a key other than 0; an empty text fails here and
            // leaves the book empty. A repeated mount replaces the earlier entry.
            if (equals > 0 && equals < colon && SavedText.TryParse(part[..equals], out ushort mount) && mount != 0
                && ReadEntry(part[(equals + 1)..colon], part[(colon + 1)..]) is { } entry)
                book._entries[mount] = entry;
        }

        return book;
    }

    /// <summary>
    /// Only an unreadable line count rejects the entry. The count is clamped to 1–8, invalid locks
    /// become 0, and an unreadable line turns empty but keeps its position, so the lock bits still
    /// match.
    /// </summary>
    static Entry? ReadEntry(string head, string lines)
    {
        var counts = head.Split('+', 2);
        if (!SavedText.TryParse(counts[0], out int opened)) return null;
        var entry = new Entry { Opened = Math.Clamp(opened, 1, MountRefine.MaxLines) };
        if (counts.Length > 1 && SavedText.TryParse(counts[1], out int locks) && ValidLocks(entry.Opened, locks))
            entry.Locks = locks;
        foreach (var (i, field) in lines.Split(',').Take(entry.Opened).Index())
            entry.Lines[i] = ReadLine(field.Split('.'));
        return entry;
    }

    /// <summary>
    /// The bounds on attribute and quality keep both usable as indexes into MountRefine's tables.
    /// </summary>
    static MountTrait ReadLine(string[] numbers) =>
        numbers.Length == 3
        && SavedText.TryParse(numbers[0], out byte attribute) && attribute <= MountRefine.ResistKind
        && SavedText.TryParse(numbers[1], out byte quality) && quality < MountRefine.QualityCount
        && SavedText.TryParse(numbers[2], out ushort value)
            ? new(attribute, quality, value)
            : default;

    /// <summary>
    /// Adds an entry when there is none, and Format would save it, so call this only after the
    /// arguments have been checked.
    /// </summary>
    Entry EntryOf(ushort mount)
    {
        if (!_entries.TryGetValue(mount, out var entry)) _entries[mount] = entry = new();
        return entry;
    }

    sealed class Entry
    {
        public int Opened { get; set; } = 1;
        /// <summary>
        /// Fixed at the maximum length; slots from Opened onward must stay empty.
        /// </summary>
        public MountTrait[] Lines { get; } = new MountTrait[MountRefine.MaxLines];
        public int Locks { get; set; }
    }
}
