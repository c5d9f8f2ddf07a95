namespace Zor.Client;

/// <summary>The quest log: a tab with the quests under way and one with those to be had.</summary>
public sealed partial class QuestPanel
{
    const float LogHeight = 320, AvailableHeight = 96, ButtonRoom = 70, BarRoom = 20;
    const int ShownAvailable = 6;

    static readonly Color RuleColor = new(0.35f, 0.20f, 0.05f, 0.30f);

    /// <summary>A quest in either list.</summary>
    sealed record Entry(QuestDefinition Quest, string Title, string Tags)
    {
        public bool Ready { get; init; }
        public string Aim { get; init; } = "";
        public string Where { get; init; } = "";
        public string Story { get; init; } = "";
        public float WhereHeight { get; init; }
        public float StoryHeight { get; init; }

        public float Height => Math.Max(WhereHeight + 61 + StoryHeight, 64) + 10;
    }

    readonly AvailableQuests _available = new();
    readonly List<QuestDefinition> _active = [];
    readonly List<Entry> _activeEntries = [], _availableEntries = [];
    string _logTitle = "", _activeTab = "", _availableTab = "";

    /// <summary>0 shows what is under way, 1 what can be taken.</summary>
    int _logTab;
    Vector2 _scroll;
    float _activeHeight;

    static float ContentWidth => Width - 2 * Pad - BarRoom;

    void TellLog()
    {
        _logTitle = Loc.T("Sổ nhiệm vụ · đã xong ") + _log.CompletedCount;
        _activeTab = Loc.T("Đang làm (") + _log.ActiveCount + "/" + QuestRules.MaxActive + ")";
        _availableTab = Loc.T("Chưa nhận (") + _available.Quests.Count + ")";
        _log.ListActive(_active);
        _activeEntries.Clear();
        foreach (var quest in _active) _activeEntries.Add(Accepted(quest));
        _activeHeight = _activeEntries.Sum(entry => entry.Height);
        _availableEntries.Clear();
        foreach (var quest in _available.Quests) _availableEntries.Add(Offered(quest));
    }

    Entry Accepted(QuestDefinition quest)
    {
        var ready = _log.ProgressOf(quest) >= quest.TargetCount;
        var where = ready ? "" : NpcFunctionText.Where(quest);
        var story = StoryOf(quest, ready ? QuestStatus.Ready : QuestStatus.InProgress, atSubmitter: false);
        if (story.Length == 0) story = quest.OfferText;
        EnsureStyles();
        return new Entry(quest, ready ? "? " + quest.DisplayName : quest.DisplayName, NpcFunctionText.Tags(quest, _log.TimesToday(quest.Id)))
        {
            Ready = ready,
            Aim = ObjectiveOf(quest) + (ready ? Loc.T(" — về trả ở ") + NpcFunctionText.NpcName(quest.SubmitKey) : ""),
            Where = where,
            Story = story,
            WhereHeight = HeightOf(where, _whereStyle),
            StoryHeight = HeightOf(story, _dim),
        };

        static float HeightOf(string text, GuiStyle style) => text.Length == 0 ? 0 : style.Height(text, ContentWidth - ButtonRoom);
    }

    Entry Offered(QuestDefinition quest) =>
        new(quest, AvailableQuests.TitleOf(quest), NpcFunctionText.Tags(quest, _log.TimesToday(quest.Id)))
        {
            Where = Loc.T("Nhận ở: ") + (NpcCatalog.IsLoaded && NpcCatalog.Current.TryGet(quest.GiverKey, out var npc)
                ? npc.DisplayName + " — " + NpcFunctionText.MapName(npc.MapKey)
                : quest.GiverKey),
        };

    void DrawLog(Rect box)
    {
        UiFrame.Title(box, _logTitle);
        var area = new Rect(box.X + Pad, box.Y + Top + 30, box.Width - 2 * Pad, LogHeight);
        DrawTab(area, 0, _activeTab);
        DrawTab(area, 1, _availableTab);
        var height = Math.Max(_logTab == 1 ? _availableEntries.Count * AvailableHeight : _activeHeight, 24);
        _scroll = TouchScroll.Begin(area, _scroll, new Rect(0, 0, ContentWidth, height));
        if (_logTab == 1) DrawAvailable();
        else DrawActive();
        TouchScroll.End(true);
        if (UiButton.Exact(new Rect(area.X, area.Bottom, area.Width, Row), Loc.T("Đóng"))) Close();
    }

    void DrawTab(Rect area, int tab, string label)
    {
        if (!UiFrame.Tab(new Rect(area.X + tab * area.Width / 2, area.Y - 30, area.Width / 2 - 2, 26), label, _logTab == tab)) return;
        (_logTab, _scroll) = (tab, Vector2.Zero);
    }

    void DrawActive()
    {
        if (_activeEntries.Count == 0) Gui.Label(new Rect(0, 0, ContentWidth, 22), Loc.T("Chưa nhận nhiệm vụ nào. Tới gặp NPC ở Thành Trì."), _dim);
        var y = 0f;
        foreach (var entry in _activeEntries)
        {
            if (y > 0) Gui.Fill(new Rect(0, y - 6, ContentWidth, 1), RuleColor);
            DrawAccepted(entry, y);
            y += entry.Height;
        }
    }

    void DrawAccepted(Entry entry, float y)
    {
        EnsureStyles();
        var line = new Rect(0, y, ContentWidth - ButtonRoom, 22);
        PanelText.Label(line, entry.Title, _name, InkOf(entry.Quest));
        Gui.Label(line with { Y = y + 22, Height = 19 }, entry.Tags, _dim);
        Gui.Label(line with { Y = y + 41, Height = 20 }, entry.Aim, _objectiveStyle);
        Gui.Label(line with { Y = y + 61, Height = entry.WhereHeight }, entry.Where, _whereStyle);
        Gui.Label(line with { Y = y + 61 + entry.WhereHeight, Height = entry.StoryHeight }, entry.Story, _dim);

        var button = new Rect(ContentWidth - 64, y + 4, 64, 24);
        if (UiButton.Exact(button, Loc.T("Bỏ"))) Act(QuestAction.Abandon, entry.Quest);
        if (UiButton.Exact(button.Moved(0, 26), entry.Ready ? Loc.T("Trả") : Loc.T("Đi tới"))) GoTo(entry.Quest, entry.Ready ? entry.Quest.SubmitKey : "");
    }

    void DrawAvailable()
    {
        if (_availableEntries.Count == 0) Gui.Label(new Rect(0, 0, ContentWidth, 22), Loc.T("Chưa có nhiệm vụ nào nhận được lúc này."), _dim);
        var first = Math.Max(0, (int)(_scroll.Y / AvailableHeight) - 1);
        for (var i = first; i < Math.Min(first + ShownAvailable, _availableEntries.Count); i++) DrawOffered(_availableEntries[i], i * AvailableHeight);
    }

    void DrawOffered(Entry entry, float y)
    {
        EnsureStyles();
        var line = new Rect(0, y, ContentWidth - 80, 22);
        PanelText.Label(line, entry.Title, _name, InkOf(entry.Quest));
        Gui.Label(line with { Y = y + 22, Height = 19 }, entry.Tags, _dim);
        Gui.Label(new Rect(0, y + 41, ContentWidth, 38), entry.Where, _dim);
        if (UiButton.Exact(new Rect(ContentWidth - 74, y + 4, 74, 24), Loc.T("Đi tới"))) GoTo(entry.Quest, entry.Quest.GiverKey);
        if (entry != _availableEntries[^1]) Gui.Fill(new Rect(0, y + 88, ContentWidth, 1), RuleColor);
    }
}
