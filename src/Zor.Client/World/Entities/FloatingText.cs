namespace Zor.Client;

public enum HitNumber : byte { None, Dealt, Taken, Healed }

/// <summary>Texts and numbers that rise above a point of the world and fade.</summary>
public sealed partial class FloatingText
{
    const int Cap = 24;
    const double Life = 1.2;
    const float SamePlace = 0.5f;

    static readonly Color CriticalColor = new(1, 0.72f, 0.15f);

    /// <param name="OffsetX">In GUI units, as is the other one.</param>
    /// <param name="Number">With it the value is drawn in painted digits; the text is for where they are missing.</param>
    public readonly record struct Entry(
        Vector3 Where, string Text, Color Color, double Until, bool Big, float OffsetX, float OffsetY, HitNumber Number, int Value);

    readonly List<Entry> _entries = new(Cap);

    public IReadOnlyList<Entry> Entries => _entries;

    public void Add(Vector3 where, string text, Color color, double now, bool big = false, float offsetX = 0, float offsetY = 0)
    {
        if (!string.IsNullOrEmpty(text))
            Add(new Entry(where, text, color, now + Life, big, offsetX, offsetY, HitNumber.None, 0));
    }

    public void AddNumber(Vector3 where, HitNumber kind, int value, double now, bool critical, float offsetX)
    {
        if (kind == HitNumber.None || value <= 0) return;
        var sign = kind switch { HitNumber.Healed => "+", HitNumber.Taken => "-", _ => "" };
        var color = critical && kind == HitNumber.Dealt ? CriticalColor : FallbackColor(kind);
        Add(new Entry(where, sign + Money.Format(value), color, now + Life, critical, offsetX, 0, kind, value));
    }

    /// <summary>The colour of a number without painted digits.</summary>
    public static Color FallbackColor(HitNumber kind) => kind switch
    {
        HitNumber.Taken => new(1, 0.38f, 0.33f),
        HitNumber.Healed => new(0.45f, 0.95f, 0.5f),
        _ => new(1, 0.97f, 0.9f),
    };

    public void Clear() => _entries.Clear();

    void Add(Entry entry)
    {
        if (_entries.Count >= Cap) _entries.RemoveAt(0);
        PushUp(entry);
        _entries.Add(entry);
    }

    /// <summary>What was told of the same place just before makes room: two blows of one moment must not read as one number.</summary>
    void PushUp(in Entry entry)
    {
        var (now, edge) = (entry.Until - Life, entry.OffsetY - HeightOf(entry));
        for (var i = _entries.Count - 1; i >= 0; i--)
        {
            var older = _entries[i];
            if (Vector3.DistanceSquared(older.Where, entry.Where) > SamePlace * SamePlace) continue;
            var risen = older.OffsetY - Rise * (float)((now - older.Until) / Life + 1);
            if (risen > edge) _entries[i] = older with { OffsetY = older.OffsetY + edge - risen };
            edge = Math.Min(edge, risen) - HeightOf(older);
        }
    }

    static float HeightOf(in Entry entry) => entry.Big ? 60 : 28;
}
