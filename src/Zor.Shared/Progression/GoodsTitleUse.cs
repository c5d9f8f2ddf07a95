namespace Zor.Shared;

/// <summary>The title that a title card gives.</summary>
public sealed class GoodsTitleUse
{
    const int MaxOptions = byte.MaxValue;

    public ushort Id { get; private init; }
    public string Name { get; private init; } = "";

    /// <summary>Days that one card grants; 0 is for good.</summary>
    public int Days { get; private init; }

    /// <summary>The banner's art; 0 when it has none.</summary>
    public int Sprite { get; private init; }

    public int Frames { get; private init; } = 1;
    public IReadOnlyList<TitleStatOption> Stats { get; private init; } = [];

    /// <summary>The card's own quality, known to the goods catalog only.</summary>
    public int QualityIndex { get; internal set; }

    /// <summary>Reads the title fields of the "use" object of the goods with this key.</summary>
    public static GoodsTitleUse Read(string fileName, JsonValue use, string key)
    {
        var row = new Row(fileName, use, "goods", key);
        var id = row.Int("title", 1, ushort.MaxValue);
        var name = row.Text("titleName");
        if (string.IsNullOrWhiteSpace(name))
            throw row.Fault($"thẻ danh hiệu \"{key}\" có \"titleName\" rỗng", "titleName");
        return new()
        {
            Id = (ushort)id,
            Name = name,
            Days = row.Int("days", 0, 3650),
            Sprite = row.OptionalInt("sprite", 0, ushort.MaxValue),
            Frames = row.OptionalInt("frames", 1, 16, absent: 1),
            Stats = ReadStats(row),
        };
    }

    /// <summary>Whether two cards of one title agree on what the title is.</summary>
    public bool SameDefinition(GoodsTitleUse? other) =>
        other is not null && Name == other.Name && Sprite == other.Sprite && Frames == other.Frames
        && Stats.SequenceEqual(other.Stats);

    static List<TitleStatOption> ReadStats(Row use)
    {
        var key = use.Owner;
        var stats = new List<TitleStatOption>();
        foreach (var row in use.Objects("stats"))
        {
            var name = row.Text("stat");
            var stat = TitleRules.StatIndex(name);
            if (stat < 0)
                throw row.Fault($"\"stats\" của \"{key}\" có chỉ số lạ \"{name}\" — phải là một trong: "
                    + string.Join(", ", TitleRules.StatKeys));
            if (stats.Exists(option => option.Stat == stat))
                throw row.Fault($"\"stats\" của \"{key}\" ghi \"{name}\" hai lần");
            stats.Add(new((byte)stat, row.Int("percent", 1, 100)));
        }

        if (stats.Count < TitleRules.PickCount)
            throw use.Fault(
                $"\"stats\" của \"{key}\" phải có ít nhất {TitleRules.PickCount} dòng để người chơi chọn", "stats");
        if (stats.Count > MaxOptions) throw use.Fault($"\"stats\" của \"{key}\" quá {MaxOptions} dòng", "stats");
        return stats;
    }
}
