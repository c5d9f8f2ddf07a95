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

    QuestExperience? _experience;
    QuestCatalog? _experienceQuests;

    /// <summary>The number of these goods in the bag.</summary>
    public Func<string, int>? BagCount { get; set; }

    /// <summary>The key of the own faction.</summary>
    public Func<string>? MyFaction { get; set; }

    /// <summary>Year × 10000 + month × 100 + day; 0 when unknown.</summary>
    public int Today { get; set; }

    /// <summary>The quests under way.</summary>
    public Dictionary<ushort, int>.KeyCollection ActiveIds => _active.Keys;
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

    /// <summary>Something waits to be handed in.</summary>
    public bool AnyReady
    {
        get
        {
            if (!QuestCatalog.IsLoaded) return false;
            foreach (var id in _active.Keys)
                if (QuestCatalog.Current.TryGetById(id, out var quest) && ProgressOf(quest) >= quest.TargetCount) return true;
            return false;
        }
    }

    /// <summary>Lists the accepted quests: what can be handed in first, then by category.</summary>
    public void ListActive(List<QuestDefinition> quests)
    {
        quests.Clear();
        if (!QuestCatalog.IsLoaded) return;
        foreach (var id in _active.Keys)
            if (QuestCatalog.Current.TryGetById(id, out var quest)) quests.Add(quest);
        quests.Sort((a, b) => Rank(a).CompareTo(Rank(b)));

        (bool, int, ushort) Rank(QuestDefinition quest) => (ProgressOf(quest) < quest.TargetCount, QuestPanel.Order(quest), quest.Id);
    }

    /// <summary>An accepted quest stays accepted, whatever would bar it now.</summary>
    public QuestStatus StatusOf(QuestDefinition? quest, int level)
    {
        if (quest == null) return QuestStatus.Unavailable;
        if (IsCompleted(quest.Id)) return QuestStatus.Done;
        if (IsActive(quest.Id)) return ProgressOf(quest) >= quest.TargetCount ? QuestStatus.Ready : QuestStatus.InProgress;
        if (quest.OutgrownAt(level)) return QuestStatus.Outgrown;
        if (Today != 0 && !quest.OpenOn(Today)) return QuestStatus.Closed;
        if (quest.Repeatable && TimesToday(quest.Id) >= quest.RepeatPerDay) return QuestStatus.DoneToday;
        return level >= quest.NeedLevel && !WrongFaction(quest) && PreviousDone(quest) ? QuestStatus.Available : QuestStatus.Unavailable;
    }

    public bool WrongFaction(QuestDefinition quest) => MyFaction?.Invoke() is { Length: > 0 } mine && !quest.OpenTo(mine);

    /// <summary>The strongest mark that the quests of an NPC put over its head.</summary>
    public NpcQuestMark NpcMark(string? npcKey, IReadOnlyList<QuestDefinition>? quests, int level)
    {
        var strongest = NpcQuestMark.None;
        if (string.IsNullOrEmpty(npcKey) || quests == null) return strongest;
        for (var i = 0; i < quests.Count; i++)
        {
            var mark = MarkOf(quests[i], npcKey, level);
            if (mark > strongest) strongest = mark;
        }

        return strongest;
    }

    NpcQuestMark MarkOf(QuestDefinition quest, string npcKey, int level)
    {
        var (gives, takes) = (quest.GiverKey == npcKey, quest.SubmitKey == npcKey);
        return StatusOf(quest, level) switch
        {
            QuestStatus.Unavailable when gives && level < quest.NeedLevel && PreviousDone(quest) => NpcQuestMark.OfferLocked,
            QuestStatus.Available when gives => NpcQuestMark.Offer,
            QuestStatus.InProgress when takes => NpcQuestMark.InProgress,
            QuestStatus.Ready when takes => NpcQuestMark.Ready,
            _ => NpcQuestMark.None,
        };
    }

    bool PreviousDone(QuestDefinition quest) => quest.Requires is not { } before || IsCompleted(before.Id);

    /// <summary>The quest's state at a glance, for lists.</summary>
    public string Marker(QuestDefinition quest, int level) => StatusOf(quest, level) switch
    {
        QuestStatus.Available => "!",
        QuestStatus.InProgress => quest.TargetCount < 2 ? "…" : $"({ProgressOf(quest)}/{quest.TargetCount})",
        QuestStatus.Ready => "?",
        QuestStatus.Done or QuestStatus.DoneToday => "✔",
        _ => "·",
    };

    /// <summary>The experience that the quest pays on that day; its own number while the tables are missing.</summary>
    public int ExperienceOf(QuestDefinition? quest, int level, int today)
    {
        if (quest == null) return 0;
        if (QuestExperienceTable.Current is not { } table || !QuestCatalog.IsLoaded) return quest.RewardExp;
        // Every load replaces the tables.
        if (_experience?.Rules != table || _experienceQuests != QuestCatalog.Current)
            (_experienceQuests, _experience) = (QuestCatalog.Current, new QuestExperience(QuestCatalog.Current, table));
        return _experience.Reward(MyFaction?.Invoke() is { Length: > 0 } mine ? mine : quest.Faction, level, quest, today);
    }
}
