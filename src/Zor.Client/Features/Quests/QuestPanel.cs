namespace Zor.Client;

/// <summary>
/// The window of one quest, in which it is taken, given up and handed in; or the quest log, with the quests under way and those
/// to be had.
/// </summary>
public sealed partial class QuestPanel : IServicePanel
{
    enum Mode { None, Quest, Log }

    const float Width = 480, Pad = 14, Row = 28, Top = 44;

    Mode _mode;
    QuestLog _log = new();
    Request<(QuestAction Action, ushort QuestId, byte Choice)> _action;
    Request<(QuestDefinition Quest, string NpcKey)> _goTo;
    double _escortEndsAt;

    /// <summary>Counts the changes of quests and bag, which the texts are written from.</summary>
    int _changes;

    GuiStyle? _bold, _body, _dim, _caption, _name, _dimCentre, _objectiveStyle, _whereStyle;

    public QuestPanel()
    {
        _logTexts = new(_ => TellLog());
        _pageTexts = new(told => TellPage(told.Quest));
    }

    public string Name => Loc.T("nhiệm vụ");
    public bool Visible => _mode != Mode.None;
    public Keeper? Keeper { get; set; }

    /// <summary>The character's.</summary>
    public int Level { get; set; }

    /// <summary>The quest whose NPC follows the player; 0 for none.</summary>
    public ushort EscortQuestId { get; private set; }

    public Rect Bounds => UiFrame.Centred(Width, Math.Min(_mode == Mode.Log ? LogHeight + 116 : PageHeight, HudLayout.Safe.Height - 8), 0.35f);

    /// <summary>How lists sort the categories.</summary>
    public static int Order(QuestDefinition quest) => Math.Min((int)quest.Category, 3);

    /// <summary>The quests of a day and of an event stand out.</summary>
    static Color InkOf(QuestDefinition quest) => quest.Category switch
    {
        QuestCategory.Daily => UiInk.Info,
        QuestCategory.Event => UiInk.Gold,
        _ => UiInk.Text,
    };

    /// <param name="npcKey">The NPC at which the quest is looked at; empty for none.</param>
    public void OpenQuest(QuestDefinition? quest, QuestLog? log, int level, string? npcKey)
    {
        if (quest == null) return;
        if (quest != Quest) _choice = -1;
        (Quest, _log, Level, _mode, _read) = (quest, log ?? new QuestLog(), level, Mode.Quest, default);
        Keeper = string.IsNullOrEmpty(npcKey) ? null : new(npcKey);
        Refresh();
    }

    public void OpenLog(QuestLog? log, int level)
    {
        (_log, Level, _mode, Keeper) = (log ?? new QuestLog(), level, Mode.Log, null);
        Refresh();
    }

    /// <summary>Call it when quests, bag or level have changed.</summary>
    public void Refresh()
    {
        _changes++;
        _available.Expire();
        if (Quest != null) _status = _log.StatusOf(Quest, Level);
    }

    public void Close()
    {
        (_mode, Keeper) = (Mode.None, null);
        _action.Drop();
    }

    public bool TakeAction(out QuestAction action, out ushort questId, out byte choice)
    {
        var taken = _action.Take(out var asked);
        (action, questId, choice) = asked;
        return taken;
    }

    /// <summary>An empty key asks to track the quest.</summary>
    public bool TakeGoTo(out QuestDefinition? quest, out string npcKey)
    {
        var taken = _goTo.Take(out var asked);
        (quest, npcKey) = (asked.Quest, asked.NpcKey ?? "");
        return taken;
    }

    void Act(QuestAction action, QuestDefinition quest, int choice = 0) => _action.Ask((action, quest.Id, (byte)choice));

    void GoTo(QuestDefinition quest, string npcKey) => _goTo.Ask((quest, npcKey));

    /// <summary>The news of an escort; the end of another than the one under way means nothing.</summary>
    public void SetEscort(ushort questId, float secondsLeft, bool running, double now)
    {
        if (running) (EscortQuestId, _escortEndsAt) = (questId, now + secondsLeft);
        else if (questId == EscortQuestId) EscortQuestId = 0;
    }

    /// <summary>Negative without an escort.</summary>
    public double EscortSecondsLeft(double now) => EscortQuestId == 0 ? -1 : Math.Max(0, _escortEndsAt - now);

    public static string Countdown(int seconds) => $"{seconds / 60}:{seconds % 60:00}";

    public bool ContainsMouse(Vector2 mouse) => Visible && Bounds.Contains(mouse);

    public void Draw()
    {
        if (!Visible) return;
        EnsureStyles();
        if (_mode == Mode.Log && _available.Refresh(_log, Level)) _changes++;
        var box = Bounds;
        UiFrame.Paint(box, "", 18);
        if (UiFrame.Close(box)) Close();
        else if (_mode == Mode.Log) DrawLog(box);
        else if (Quest != null) DrawPage(box, Quest);
    }

    /// <summary>The countdown of the escort in whole seconds, as the texts tell it.</summary>
    int EscortSeconds => (int)Math.Ceiling(EscortSecondsLeft(Clock.Now));

    /// <summary>The aim, with the time left while its NPC is being escorted.</summary>
    string ObjectiveOf(QuestDefinition quest)
    {
        var objective = NpcFunctionText.Objective(quest, _log.IsCompleted(quest.Id) ? quest.TargetCount : _log.ProgressOf(quest));
        return quest.Kind == QuestKind.Escort && quest.Id == EscortQuestId ? objective + Loc.T(" — còn ") + Countdown(EscortSeconds) : objective;
    }

    [MemberNotNull(nameof(_bold), nameof(_body), nameof(_dim), nameof(_caption), nameof(_name), nameof(_dimCentre), nameof(_objectiveStyle), nameof(_whereStyle))]
    void EnsureStyles()
    {
        _bold ??= Style(14, UiInk.Text, style => (style.FontStyle, style.WordWrap) = (FontStyle.Bold, false));
        _body ??= Style(0, UiInk.Text);
        _dim ??= Style(13, UiInk.Dim);
        _caption ??= Style(12, UiInk.Text, style => (style.Alignment, style.WordWrap, style.Clip, style.Padding) = (TextAnchor.UpperCenter, false, true, default));
        // Its colour comes from the tint.
        _name ??= Style(14, Color.White, style => (style.FontStyle, style.WordWrap) = (FontStyle.Bold, false));
        _dimCentre ??= Style(13, UiInk.Dim, style => style.Alignment = TextAnchor.UpperCenter);
        _objectiveStyle ??= Style(13, UiInk.Text);
        _whereStyle ??= Style(13, UiInk.Gold);

        static GuiStyle Style(int size, Color color, Action<GuiStyle>? change = null)
        {
            var style = new GuiStyle(UiSkin.Paper().Label) { FontSize = size, WordWrap = true };
            style.SetTextColor(color);
            change?.Invoke(style);
            return style;
        }
    }
}
