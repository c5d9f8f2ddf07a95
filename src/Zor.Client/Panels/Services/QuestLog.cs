namespace Zor.Client;

/// <summary>The own character's quest progress as the server reported it last. A report under way never shows through.</summary>
public sealed class QuestLog
{
    const int NoReport = -1;

    readonly Dictionary<ushort, int> _active = [];
    readonly HashSet<ushort> _completed = [];
    readonly Dictionary<ushort, int> _timesToday = [];
    readonly List<ushort> _pendingCompleted = [];
    int _pendingNext = NoReport;

    /// <summary>The number of these goods in the bag.</summary>
    public Func<string, int>? BagCount { get; set; }

    /// <summary>The key of the own faction.</summary>
    public Func<string>? MyFaction { get; set; }

    /// <summary>Year × 10000 + month × 100 + day; 0 when unknown.</summary>
    public int Today { get; set; }

    /// <summary>Progress by quest id.</summary>
    public IReadOnlyDictionary<ushort, int> Active => _active;
    public int ActiveCount => _active.Count;
    public int CompletedCount => _completed.Count;

    /// <summary>The sign that shows a mark.</summary>
    public static string Sign(NpcQuestMark mark) => mark switch
    {
        NpcQuestMark.OfferLocked or NpcQuestMark.Offer => "!",
        NpcQuestMark.InProgress or NpcQuestMark.Ready => "?",
        _ => "",
    };

    /// <summary>There is something to do at once.</summary>
    public static bool Bright(NpcQuestMark mark) => mark is NpcQuestMark.Offer or NpcQuestMark.Ready;

    /// <summary>Takes one page; true when the report is complete and has replaced the state.</summary>
    public bool Apply(QuestStatePacket page)
    {
        if (page.Page == 0)
        {
            _pendingNext = 0;
            _pendingCompleted.Clear();
        }

        if (page.Page != _pendingNext) return false;
        _pendingCompleted.AddRange(page.Completed);
        if (++_pendingNext < Math.Max(1, (int)page.PageCount)) return false;

        var completed = _pendingCompleted.ToArray();
        Clear();
        _completed.UnionWith(completed);
        foreach (var quest in page.Active) _active[quest.QuestId] = quest.Progress;
        foreach (var quest in page.Repeats) _timesToday[quest.QuestId] = quest.TimesToday;
        Today = page.Today;
        return true;
    }

    public void Clear()
    {
        _active.Clear();
        _completed.Clear();
        _timesToday.Clear();
        _pendingCompleted.Clear();
        (_pendingNext, Today) = (NoReport, 0);
    }

    public bool IsActive(ushort id) => _active.ContainsKey(id);
    public bool IsCompleted(ushort id) => _completed.Contains(id);
    public int TimesToday(ushort id) => _timesToday.GetValueOrDefault(id);
    public int ProgressOf(ushort id) => _active.GetValueOrDefault(id);

    /// <summary>What is collected counts while it is in the bag.</summary>
    public int ProgressOf(QuestDefinition? quest) => quest == null ? 0
        : quest.Kind == QuestKind.Collect && IsActive(quest.Id) && BagCount != null
            ? Math.Min(BagCount(quest.TargetKey), quest.TargetCount)
            : ProgressOf(quest.Id);
}
