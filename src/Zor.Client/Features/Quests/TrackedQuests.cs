namespace Zor.Client;

/// <summary>What the quest tracker lists, and how the player has set it: that stays from one character to the next.</summary>
public sealed class TrackedQuests
{
    /// <summary>A quest with its two lines.</summary>
    public readonly record struct Row(QuestDefinition Quest, string Title, Color Tint, string Line);

    static readonly Color Gold = new(1, 0.9f, 0.35f), Daily = new(0.55f, 0.85f, 1), Event = new(1, 0.62f, 0.25f);

    readonly List<QuestDefinition> _active = [];
    readonly AvailableQuests _available = new();
    readonly List<Row> _activeRows = [], _availableRows = [];
    bool _stale = true;
    int _revision, _escortSeconds = -1;

    /// <summary>Whose quests are listed.</summary>
    QuestLog? _log;

    /// <summary>The list that is open: what can be taken, or else what is under way.</summary>
    public bool Offers { get; private set; }
    public List<Row> Rows => Offers ? _availableRows : _activeRows;
    public float Scroll { get; set; }

    /// <summary>Only the header shows.</summary>
    public bool Collapsed { get; set; }

    public void Open(bool offers)
    {
        if (offers != Offers) Scroll = 0;
        (Offers, Collapsed) = (offers, false);
    }

    /// <summary>Call it when quests or bag have changed.</summary>
    public void Expire()
    {
        _stale = true;
        _available.Expire();
    }

    /// <summary>Called every frame; the rows are written anew when something in them has changed.</summary>
    /// <param name="escort">The quest whose NPC follows the player, and the seconds that it has; 0 and -1 for none.</param>
    public void Refresh(QuestLog log, int level, (ushort Quest, int Seconds) escort)
    {
        if (log != _log) Expire();
        _stale |= _available.Refresh(log, level) || escort.Seconds != _escortSeconds || Loc.Revision != _revision;
        if (!_stale) return;
        (_log, _stale, _escortSeconds, _revision) = (log, false, escort.Seconds, Loc.Revision);
        log.ListActive(_active);
        _activeRows.Clear();
        foreach (var quest in _active) _activeRows.Add(Accepted(quest, log.ProgressOf(quest), escort));
        _availableRows.Clear();
        foreach (var quest in _available.Quests)
            _availableRows.Add(new(quest, AvailableQuests.TitleOf(quest), TintOf(quest, Gold), Loc.T("Nhận ở: ") + NpcFunctionText.NpcName(quest.GiverKey)));
    }

    static Row Accepted(QuestDefinition quest, int progress, (ushort Quest, int Seconds) escort)
    {
        if (progress >= quest.TargetCount) return new(quest, "✔ " + quest.DisplayName, Gold, Loc.T("✔ Về trả: ") + NpcFunctionText.NpcName(quest.SubmitKey));
        var line = NpcFunctionText.Objective(quest, progress);
        if (quest.Kind == QuestKind.Escort && quest.Id == escort.Quest) line += " · " + QuestPanel.Countdown(escort.Seconds);
        return new(quest, quest.DisplayName, TintOf(quest, Color.White), line);
    }

    static Color TintOf(QuestDefinition quest, Color other) => quest.Category switch
    {
        QuestCategory.Event => Event,
        QuestCategory.Daily => Daily,
        _ => other,
    };
}
