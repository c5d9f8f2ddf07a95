/*
 * Feeds the quest tracker with rows and acts on what was pressed in it. Each tick refreshes the
 * rows while the tracker is visible, ticks it with the room it has, and then takes its requests
 * for the log or for travel.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    readonly TrackedQuests _tracked = new();
    QuestTracker? _questTracker;

    void TickQuestTracker(bool hud)
    {
        // On touch screens a button takes its place.
        var visible = hud && Me != null && QuestCatalog.IsLoaded && !_character.WorldMap.Visible && !TouchMenu.Wanted;
        if (visible)
        {
            var quests = _connection.QuestPanel;
            // Whole seconds, rounded up (12.3 becomes 13), so the countdown makes the rows be
            // rewritten once a second and not every frame.
            _tracked.Refresh(_character.Quests, Me!.Level, (quests.EscortQuestId, (int)Math.Ceiling(quests.EscortSecondsLeft(Clock.Now))));
        }

        _questTracker!.Tick(visible, visible ? TrackerFloor(QuestTracker.Left) : 0);
        if (_questTracker.TakeLog()) ToggleQuestLog();
        if (!_questTracker.TakeGoTo(out var quest)) return;
        // An active quest leads to where it goes on, any other to the NPC who gives it.
        if (_character.Quests.IsActive(quest.Id)) TrackQuest(quest);
        else if (NpcCatalog.IsLoaded && NpcCatalog.Current.TryGet(quest.GiverKey, out var npc)) TravelOrAsk(npc.MapKey, npc.X, npc.Y, npc, quest, false);
    }

    /// <summary>The tracker reaches down to whatever lies at the bottom right.</summary>
    float TrackerFloor(float x)
    {
        // Stays at the maximum when nothing is in the way; otherwise it ends 6 above the highest
        // obstacle that reaches right of x.
        var floor = float.MaxValue;
        if (_skillBarShown) Avoid(DesktopBarRect(HudLayout.Safe));
        if (_quickUseShown) Avoid(QuickUseRect(1));
        if (_focusShown) Avoid(FocusButtonRect);
        if (MountHudShowing) Avoid(MountButtonRect);
        if (ChaosButtonShowing) Avoid(ChaosButtonRect);
        return floor;

        void Avoid(Rect rect)
        {
            if (rect.Width > 0 && rect.Right > x) floor = Math.Min(floor, rect.Y - 6);
        }
    }
}
