namespace Zor.Client;

/// <summary>The quest tracker under the minimap of the desktop layout: where it lies, what it lists and what its buttons do.</summary>
public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly Tracker Tracker = new();
    }

    /// <summary>What the quest tracker lists, and how the player has set it.</summary>
    internal sealed class Tracker
    {
        public readonly List<QuestDefinition> Quests = [];
        public readonly AvailableQuests Available = new();
        public readonly List<TrackerRow> ActiveRows = [];
        public readonly List<TrackerRow> AvailableRows = [];

        /// <summary>0 shows what is under way, 1 what can be taken.</summary>
        public int Tab;
        public float Scroll;
        public bool Collapsed;

        /// <summary>Quests or bag have changed since the rows were written.</summary>
        public bool Stale = true;
        public QuestCatalog? Catalog;
        public int Seconds = -1;

        /// <summary>The list whose rows were drawn last; none when there were none.</summary>
        public List<TrackerRow>? Shown;
    }

    const float TrackerWidth = 258, TrackerHeader = 29, TrackerListGap = 16, TrackerRowHeight = 51, TrackerPitch = 53, TrackerEmptyRow = 28;
    const float TrackerCollapse = 33, TrackerDiamond = 43;
    const int TrackerRows = 5;

    /// <summary>Codes of the buttons in the header; 0 and 1 are the tabs.</summary>
    const int LogHit = 2, CollapseHit = 3;

    /// <summary>A quest with its two lines.</summary>
    internal readonly record struct TrackerRow(QuestDefinition Quest, string Title, Color Tint, string Line);

    /// <summary>No row fits, or not even the header; <see cref="TrackerRect"/> finds out.</summary>
    bool _trackerSquashed, _trackerHidden;

    Func<NpcDefinition, NpcQuestMark>? _questSign;

    /// <summary>On touch screens a button takes its place.</summary>
    static bool TrackerWanted => !TouchMenu.Wanted;

    bool TrackerBodyShowing => !_character.Tracker.Collapsed && !_trackerSquashed;

    List<TrackerRow> TrackerList => _character.Tracker.Tab == 1 ? _character.Tracker.AvailableRows : _character.Tracker.ActiveRows;

    /// <summary>What an NPC has to do with the own character's quests.</summary>
    NpcQuestMark QuestSignFor(NpcDefinition? npc) => Me is { } me && npc != null && QuestCatalog.IsLoaded
        ? _character.Quests.NpcMark(npc.Key, QuestCatalog.Current.AtNpc(npc.Key), me.Level)
        : NpcQuestMark.None;

    bool AnyQuestReady => _character.Quests.AnyReady;

    /// <summary>Under the minimap; where the bottom bar comes too near it moves up, and then shows fewer rows.</summary>
    Rect TrackerRect(Rect safe)
    {
        var map = HudLayout.MiniMap(safe).Bottom;
        var place = new Rect(safe.Right - 2 - TrackerWidth, Math.Max(map + 40, safe.Y + 0.32f * safe.Height), TrackerWidth, TrackerHeader);
        var count = TrackerList.Count;
        var ceiling = TrackerCeiling(place.X, safe);
        var (head, pitch) = _character.Tracker.Collapsed ? (TrackerHeader, 0) : (TrackerHeader + TrackerListGap + 4, TrackerPitch);
        var shown = Math.Clamp(count, 1, TrackerRows);
        (_trackerSquashed, _trackerHidden) = (false, false);
        if (ceiling < place.Y + head + pitch * shown)
        {
            place.Y = Math.Max(map + (TrackerDiamond - TrackerHeader) / 2 + 8, ceiling - head - pitch * shown);
            if (pitch > 0)
            {
                shown = Math.Clamp((int)MathF.Floor((ceiling - place.Y - head) / pitch), 0, shown);
                _trackerSquashed = shown == 0;
            }

            _trackerHidden = ceiling < place.Y + TrackerHeader;
        }

        if (TrackerBodyShowing) place.Height += TrackerListGap + (count > 0 ? pitch * shown : TrackerEmptyRow) + 4;
        return place;
    }

    /// <summary>The lowest that the tracker may reach: down to whatever lies at the bottom right.</summary>
    float TrackerCeiling(float x, Rect safe)
    {
        var ceiling = float.MaxValue;
        if (_skillBarShown) Avoid(DesktopBarRect(safe));
        if (_quickUseShown) Avoid(QuickUseRect(1));
        if (_focusShown) Avoid(FocusButtonRect);
        if (MountHudShowing) Avoid(MountButtonRect);
        if (ChaosButtonShowing) Avoid(ChaosButtonRect);
        return ceiling;

        void Avoid(Rect rect)
        {
            if (rect.Width > 0 && rect.Right > x) ceiling = Math.Min(ceiling, rect.Y - 6);
        }
    }

    Rect TrackerBarRect(Rect safe) => TrackerRect(safe) with { Width = TrackerWidth - TrackerCollapse - 1, Height = TrackerHeader };

    Rect TrackerCollapseRect(Rect safe)
    {
        var tracker = TrackerRect(safe);
        return new Rect(tracker.Right - TrackerCollapse, tracker.Y, TrackerCollapse, TrackerHeader);
    }

    Rect TrackerDiamondRect(Rect safe) => new(TrackerBarRect(safe).Center - new Vector2(TrackerDiamond / 2), new Vector2(TrackerDiamond));

    /// <summary>Writes the rows anew when something in them has changed.</summary>
    void RefreshTracker(EntityView me)
    {
        var tracker = _character.Tracker;
        var seconds = (int)Math.Ceiling(_connection.QuestPanel.EscortSecondsLeft(Clock.Now));
        if (tracker.Stale) tracker.Available.Expire();
        tracker.Stale |= seconds != tracker.Seconds || tracker.Catalog != QuestCatalog.Current;
        if (!tracker.Available.Refresh(_character.Quests, me.Level) && !tracker.Stale) return;
        (tracker.Stale, tracker.Seconds, tracker.Catalog) = (false, seconds, QuestCatalog.Current);
        _character.Quests.ListActive(tracker.Quests);
        tracker.ActiveRows.Clear();
        foreach (var quest in tracker.Quests) tracker.ActiveRows.Add(ActiveRow(quest));
        tracker.AvailableRows.Clear();
        foreach (var quest in tracker.Available.Quests)
            tracker.AvailableRows.Add(new(
                quest, "! " + quest.DisplayName + Loc.T("  (cấp ") + quest.NeedLevel + ")", CategoryTint(quest, TrackerGold),
                Loc.T("Nhận ở: ") + NpcFunctionText.NpcName(quest.GiverKey)));
    }

    TrackerRow ActiveRow(QuestDefinition quest)
    {
        if (Ready(quest)) return new(quest, "✔ " + quest.DisplayName, TrackerGold, Loc.T("✔ Về trả: ") + NpcFunctionText.NpcName(quest.SubmitKey));
        var line = NpcFunctionText.Objective(quest, _character.Quests.ProgressOf(quest));
        if (quest.Kind == QuestKind.Escort && quest.Id == _connection.QuestPanel.EscortQuestId) line += " · " + QuestPanel.Countdown(_character.Tracker.Seconds);
        return new(quest, quest.DisplayName, CategoryTint(quest, Color.White), line);
    }

    void PressTracker(int code)
    {
        var tracker = _character.Tracker;
        switch (code)
        {
            case CollapseHit: tracker.Collapsed = !tracker.Collapsed; break;
            case LogHit: ToggleQuestLog(); break;
            default:
                if (code != tracker.Tab) tracker.Scroll = 0;
                (tracker.Tab, tracker.Collapsed) = (code, false);
                break;
        }
    }

    /// <summary>Sends the character on with a quest, or to whoever gives it.</summary>
    void PressTrackerRow(int index)
    {
        if (_character.Tracker.Shown is not { } rows || index < 0 || index >= rows.Count) return;
        var quest = rows[index].Quest;
        if (rows == _character.Tracker.ActiveRows) TrackQuest(quest);
        else if (NpcCatalog.IsLoaded && NpcCatalog.Current.TryGet(quest.GiverKey, out var npc)) TravelOrAsk(npc.MapKey, npc.X, npc.Y, npc, quest, false);
    }
}
