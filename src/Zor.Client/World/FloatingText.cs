/*
 * Stamps texts and numbers with an end time and lists them oldest first; an entry past its Until
 * stays listed until newer ones push it out or the list is cleared.
 */
namespace Zor.Client;

public enum HitNumber : byte { None, Dealt, Taken, Healed }

/// <summary>Texts and numbers that rise above a point of the world.</summary>
public sealed class FloatingText : ISessionScoped
{
    const int Most = 24;
    const double Seconds = 1;

    public readonly record struct Entry(
        Vector3 Where, string Text, Color Color, double Until, bool Big, float OffsetX, float OffsetY, HitNumber Number, int Value);

    readonly List<Entry> _entries = [];

    public IReadOnlyList<Entry> Entries => _entries;

    public void Add(Vector3 where, string text, Color color, double now, bool big = false, float offsetX = 0, float offsetY = 0)
    {
        if (!string.IsNullOrEmpty(text)) Add(new Entry(where, text, color, now + Seconds, big, offsetX, offsetY, HitNumber.None, 0));
    }

    /// <summary>
    /// The text stays empty, since kind and value carry the number; a value of zero or less adds
    /// nothing.
    /// </summary>
    public void AddNumber(Vector3 where, HitNumber kind, int value, double now, bool critical, float offsetX)
    {
        if (kind != HitNumber.None && value > 0) Add(new Entry(where, "", Color.White, now + Seconds, critical, offsetX, 0, kind, value));
    }

    public void Clear() => _entries.Clear();

    public void ResetForNewSession() => Clear();

    void Add(Entry entry)
    {
        // Entries come in only here, one at a time, so the count never passes 24: the 25th first
        // drops index 0, the oldest.
        if (_entries.Count == Most) _entries.RemoveAt(0);
        _entries.Add(entry);
    }
}
