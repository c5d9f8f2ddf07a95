/*
 * Lays out and draws the quest log with its two tabs. TellLog gathers both lists into LogTexts:
 * Accepted words and measures the quests under way, Offered words those to be had. DrawLog fetches
 * the texts from _logTexts by _changes and EscortSeconds, draws the tabs and the scrolled list,
 * and leaves the rows to DrawActive or DrawAvailable. Rows under way vary in height and are
 * stacked; offered ones have a fixed height, so only those near the view are drawn.
 */
namespace Zor.Client;

/// <summary>The quest log: a tab with the quests under way and one with those to be had.</summary>
public sealed partial class QuestPanel
{
    const float LogHeight = 320, AvailableHeight = 96, ButtonRoom = 70, BarRoom = 20;
    /// <summary>
    /// Covers the view of 314 with rows of 96: up to five can show in part, and one more is drawn
    /// above. Work it out again when LogHeight or AvailableHeight changes.
    /// </summary>
    const int ShownAvailable = 6;

    static readonly Color RuleColor = new(0.35f, 0.20f, 0.05f, 0.30f);

    /// <summary>A quest in either list.</summary>
    sealed record Entry(QuestDefinition Quest, string Title, string Tags)
    {
        public bool Ready { get; init; }
        public string Aim { get; init; } = "";
        public string Where { get; init; } = "";
        public string Story { get; init; } = "";
        public float AimHeight { get; init; }
        public float WhereHeight { get; init; }
        public float StoryHeight { get; init; }

        /// <summary>
        /// 41 is the title's 22 plus the tags' 19. The minimum of 64 holds the two buttons, which
        /// end at 54, and 10 is the gap to the next entry. Texts of 20, 0 and 38 give 99 + 10 =
        /// 109; an aim of 20 alone gives 64 + 10 = 74.
        /// </summary>
        public float Height => Math.Max(41 + AimHeight + WhereHeight + StoryHeight, 64) + 10;
    }

    sealed record LogTexts(string Title, string ActiveTab, string AvailableTab, Entry[] Active, Entry[] Available)
    {
        public float ActiveHeight { get; } = Active.Sum(entry => entry.Height);
    }

    readonly AvailableQuests _available = new();
    readonly Wording<(int Changes, int EscortSeconds), LogTexts> _logTexts;

    /// <summary>0 shows what is under way, 1 what can be taken.</summary>
    int _logTab;
    /// <summary>
    /// Shared by both tabs, so DrawTab sets it to zero on a switch.
    /// </summary>
    Vector2 _scroll;

    static float ContentWidth => Width - 2 * Pad - BarRoom;

    LogTexts TellLog()
    {
        var active = new List<QuestDefinition>();
        _log.ListActive(active);
        return new LogTexts(
            Loc.T("Sổ nhiệm vụ · đã xong ") + _log.CompletedCount, Loc.T("Đang làm (") + _log.ActiveCount + "/" + QuestRules.MaxActive + ")",
            Loc.T("Chưa nhận (") + _available.Quests.Count + ")", [.. active.Select(Accepted)], [.. _available.Quests.Select(Offered)]);
    }

    Entry Accepted(QuestDefinition quest)
    {
        var ready = _log.ProgressOf(quest) >= quest.TargetCount;
        // Left empty for a finished quest, whose aim names the one to return to instead.
        var where = ready ? "" : NpcFunctionText.Where(quest);
        var story = StoryOf(quest, ready ? QuestStatus.Ready : QuestStatus.InProgress, atSubmitter: false);
        // Without a story for this state, the text of the offer fills the place.
        if (story.Length == 0) story = quest.OfferText;
        // Has to come before the measuring below, which reads the styles.
        EnsureStyles();
        var aim = ObjectiveOf(quest) + (ready ? Loc.T(" — về trả ở ") + NpcFunctionText.NpcName(quest.SubmitKey) : "");
        return new Entry(quest, ready ? "? " + quest.DisplayName : quest.DisplayName, NpcFunctionText.Tags(quest, _log.TimesToday(quest.Id)))
        {
            Ready = ready,
            Aim = aim,
            Where = where,
            Story = story,
            AimHeight = Math.Max(HeightOf(aim, _objectiveStyle), 20),
            WhereHeight = HeightOf(where, _whereStyle),
            StoryHeight = HeightOf(story, _dim),
        };

        // Must measure at the width that DrawAccepted draws with, or the lines overlap. An empty
        // text takes no room, so what follows moves up.
        static float HeightOf(string text, GuiStyle style) => text.Length == 0 ? 0 : style.Height(text, ContentWidth - ButtonRoom);
    }

    /// <summary>
    /// Sets no heights, because DrawAvailable places these rows by AvailableHeight and does not ask
    /// for Height.
    /// </summary>
    Entry Offered(QuestDefinition quest) =>
        new(quest, AvailableQuests.TitleOf(quest), NpcFunctionText.Tags(quest, _log.TimesToday(quest.Id)))
        {
            // The giver's key is shown when the catalog is not loaded or lacks the NPC.
            Where = Loc.T("Nhận ở: ") + (NpcCatalog.IsLoaded && NpcCatalog.Current.TryGet(quest.GiverKey, out var npc)
                ? npc.DisplayName + " — " + NpcFunctionText.MapName(npc.MapKey)
                : quest.GiverKey),
        };

    void DrawLog(Rect box)
    {
        var texts = _logTexts.For((_changes, EscortSeconds));
        UiFrame.Title(box, texts.Title);
        var area = new Rect(box.X + Pad, box.Y + Top + 30, box.Width - 2 * Pad, LogHeight);
        DrawTab(area, 0, texts.ActiveTab);
        DrawTab(area, 1, texts.AvailableTab);
        // At least 24, so that the note for an empty list, 22 high, fits. Ten offers make 960.
        var height = Math.Max(_logTab == 1 ? texts.Available.Length * AvailableHeight : texts.ActiveHeight, 24);
        // From here to End the rows count their positions from the top of the content, not of the
        // window.
        _scroll = TouchScroll.Begin(area with { Height = area.Height - 6 }, _scroll, new Rect(0, 0, ContentWidth, height));
        if (_logTab == 1) DrawAvailable(texts.Available);
        else DrawActive(texts.Active);
        TouchScroll.End(true);
        if (UiButton.Exact(new Rect(area.X, area.Bottom, area.Width, Row), Loc.T("Đóng"))) Close();
    }

    void DrawTab(Rect area, int tab, string label)
    {
        if (!UiFrame.Tab(new Rect(area.X + tab * area.Width / 2, area.Y - 30, area.Width / 2 - 2, 26), label, _logTab == tab)) return;
        (_logTab, _scroll) = (tab, Vector2.Zero);
    }

    void DrawActive(Entry[] entries)
    {
        if (entries.Length == 0) Gui.Label(new Rect(0, 0, ContentWidth, 22), Loc.T("Chưa nhận nhiệm vụ nào. Tới gặp NPC ở Thành Trì."), _dim);
        // Each entry starts where the heights before it add up to, so Height must agree with what
        // DrawAccepted draws.
        var y = 0f;
        foreach (var entry in entries)
        {
            // The line lies in the gap of 10 that ends the entry before; the first entry has none
            // above it.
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
        Gui.Label(line with { Y = y + 41, Height = entry.AimHeight }, entry.Aim, _objectiveStyle);
        // The texts follow in the order and with the heights that Entry.Height adds up; change
        // both together.
        var below = y + 41 + entry.AimHeight;
        Gui.Label(line with { Y = below, Height = entry.WhereHeight }, entry.Where, _whereStyle);
        Gui.Label(line with { Y = below + entry.WhereHeight, Height = entry.StoryHeight }, entry.Story, _dim);

        var button = new Rect(ContentWidth - 64, y + 4, 64, 24);
        if (UiButton.Exact(button, Loc.T("Bỏ"))) Act(QuestAction.Abandon, entry.Quest);
        // A finished quest leads to the one who takes it; otherwise GoTo gets an empty key along
        // with the quest.
        if (UiButton.Exact(button.Moved(0, 26), entry.Ready ? Loc.T("Trả") : Loc.T("Đi tới"))) GoTo(entry.Quest, entry.Ready ? entry.Quest.SubmitKey : "");
    }

    void DrawAvailable(Entry[] entries)
    {
        if (entries.Length == 0) Gui.Label(new Rect(0, 0, ContentWidth, 22), Loc.T("Chưa có nhiệm vụ nào nhận được lúc này."), _dim);
        // Starts one row above the first visible one: at a scroll of 250 that is row 2, so rows 1
        // to 6 are drawn. Max keeps the index from falling below 0 at the top.
        var first = Math.Max(0, (int)(_scroll.Y / AvailableHeight) - 1);
        for (var i = first; i < Math.Min(first + ShownAvailable, entries.Length); i++) DrawOffered(entries[i], i * AvailableHeight, isLast: i == entries.Length - 1);
    }

    void DrawOffered(Entry entry, float y, bool isLast)
    {
        EnsureStyles();
        var line = new Rect(0, y, ContentWidth - 80, 22);
        PanelText.Label(line, entry.Title, _name, InkOf(entry.Quest));
        Gui.Label(line with { Y = y + 22, Height = 19 }, entry.Tags, _dim);
        Gui.Label(new Rect(0, y + 41, ContentWidth, 38), entry.Where, _dim);
        if (UiButton.Exact(new Rect(ContentWidth - 74, y + 4, 74, 24), Loc.T("Đi tới"))) GoTo(entry.Quest, entry.Quest.GiverKey);
        // The line at 88 falls between the text, which ends at 79, and the next row at 96.
        if (!isLast) Gui.Fill(new Rect(0, y + 88, ContentWidth, 1), RuleColor);
    }
}
