/*
 * Connects the character's quest log with the quest panel, the tracker, NPC signs and travel.
 * Server states go into the log through ApplyQuestState, which refreshes the views; intents leave
 * through SendQuestIntent. A hand-in also sets HandedIn, and TickHandedIn waits until the quest
 * has left the log before the page turns. A rejected submit clears that mark, so the page stays
 * where it is.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly QuestLog Quests = new();

        /// <summary>The quest being handed in; 0 for none.</summary>
        public ushort HandedIn;

        /// <summary>When the page of a quest that has been handed in turns.</summary>
        public double PageTurnsAt;
    }

    partial class ConnectionScope
    {
        public readonly QuestPanel QuestPanel = new();
    }

    /// <summary>A level reached by the reward, which may open the next quest, is told a moment after the quests.</summary>
    const double PageTurnSeconds = 0.25;

    /// <summary>
    /// May be null.
    /// </summary>
    Func<NpcDefinition, NpcQuestMark>? _questSign;

    /// <summary>What an NPC has to do with the own character's quests.</summary>
    NpcQuestMark QuestSignFor(NpcDefinition? npc) => Me is { } me && npc != null && QuestCatalog.IsLoaded
        ? _character.Quests.NpcMark(npc.Key, QuestCatalog.Current.AtNpc(npc.Key), me.Level)
        : NpcQuestMark.None;

    void TickQuestGoTo()
    {
        if (!_connection.QuestPanel.TakeGoTo(out var quest, out var npcKey)) return;
        NpcDefinition? npc = null;
        // A key that can't be resolved ends the request here, before the windows close; an empty
        // key means that the quest itself is the goal.
        if (npcKey.Length > 0 && !(NpcCatalog.IsLoaded && NpcCatalog.Current.TryGet(npcKey, out npc))) return;
        _connection.QuestPanel.Close();
        _connection.Npc.Dialog.Close();
        if (npc != null) TravelOrAsk(npc.MapKey, npc.X, npc.Y, npc, null, false);
        else if (quest != null) TrackQuest(quest);
    }

    /// <summary>Travels to where the quest goes on.</summary>
    void TrackQuest(QuestDefinition quest)
    {
        // The first goal that applies wins: a ready quest goes straight to the NPC who takes it
        // back. Otherwise a running escort leads to its destination, then comes the next spot to
        // gather, then the hint, and last the giver.
        var ready = Ready(quest);
        if (!ready && quest.Kind == QuestKind.Escort && _connection.QuestPanel.EscortQuestId == quest.Id)
            StartAutoTravel(quest.EscortMap, quest.EscortX, quest.EscortY, null);
        else if (!ready && Me is { Body.Position: var here } && _character.QuestSpots.Next(quest.Id, here.X, here.Z) is >= 0 and var spot)
            StartAutoTravel(MapKey, quest.Spots[spot].X, quest.Spots[spot].Y, null);
        else if (!ready && quest.HasHint) TravelOrAsk(quest.HintMap, quest.HintX, quest.HintY, null, quest, true);
        else if (NpcCatalog.IsLoaded && NpcCatalog.Current.TryGet(ready ? quest.SubmitKey : quest.GiverKey, out var npc))
            TravelOrAsk(npc.MapKey, npc.X, npc.Y, npc, quest, true);
    }

    /// <summary>The quest can be handed in.</summary>
    bool Ready(QuestDefinition quest) => _character.Quests.ProgressOf(quest) >= quest.TargetCount;

    void ToggleQuestLog() => Turn(_connection.QuestPanel, () =>
    {
        var questPanel = _connection.QuestPanel;
        if (questPanel.Visible) questPanel.Close();
        else if (Me is { } me) questPanel.OpenLog(_character.Quests, me.Level);
    });

    void ApplyQuestState(QuestStatePacket state)
    {
        // A state that the log doesn't accept neither refreshes the views nor delays the page.
        if (!_character.Quests.Apply(state)) return;
        RefreshQuests();
        // Each accepted state moves the turn a further 0.25 seconds away, so several in a row are
        // all taken in before the next quest is chosen.
        _character.PageTurnsAt = Clock.Now + PageTurnSeconds;
    }

    void TickHandedIn()
    {
        var done = _character.HandedIn;
        // Three things hold the page back: nothing handed in, the quest still active in the log,
        // or the pause not yet over.
        if (done == 0 || _character.Quests.IsActive(done) || Clock.Now < _character.PageTurnsAt) return;
        // Cleared before the offer, so that one hand-in turns the page once.
        _character.HandedIn = 0;
        OfferNextQuest(done);
    }

    /// <summary>After a quest has been handed in, its page turns to the next one that the same NPC has, or closes when there is none.</summary>
    void OfferNextQuest(ushort done)
    {
        var page = _connection.QuestPanel;
        // The player may have closed the page or opened another quest meanwhile; then it is left
        // alone.
        if (!page.Visible || page.Quest?.Id != done || Me is not { } me || page.Keeper?.Key is not { } npc || !QuestCatalog.IsLoaded) return;
        // The tuple compares rank first and the panel's order second, so a quest to hand in here
        // comes before one to take here. An NPC with no other quest gives null.
        var next = QuestCatalog.Current.AtNpc(npc).Where(quest => quest.Id != done).MinBy(quest => (Rank(quest), QuestPanel.Order(quest)));
        // Rank 2 means nothing to do at this NPC. Then the page closes, unless the quest just
        // handed in is available again.
        if (next != null && Rank(next) < 2) page.OpenQuest(next, _character.Quests, me.Level, npc);
        else if (_character.Quests.StatusOf(page.Quest, me.Level) != QuestStatus.Available) page.Close();

        int Rank(QuestDefinition quest) => _character.Quests.StatusOf(quest, me.Level) switch
        {
            QuestStatus.Ready when quest.SubmitKey == npc => 0,
            QuestStatus.Available when quest.GiverKey == npc => 1,
            _ => 2,
        };
    }

    /// <summary>Progress, bag or level have changed.</summary>
    void RefreshQuests()
    {
        // The panel's level is set before its refresh, which would otherwise work with the old
        // one.
        if (Me is { } me) _connection.QuestPanel.Level = me.Level;
        _connection.QuestPanel.Refresh();
        _tracked.Expire();
        RefreshNpcDialog();
    }

    void ApplyQuestRejected(QuestRejectedPacket rejected)
    {
        var quest = QuestCatalog.IsLoaded && QuestCatalog.Current.TryGetById(rejected.QuestId, out var known) ? known : null;
        // Takes back what SendQuestIntent set when the submit was sent.
        if (rejected.Action == QuestAction.Submit) (_character.Experience.QuestUntil, _character.HandedIn) = (0, 0);
        var gathers = rejected.Action == QuestAction.Gather;
        // TryGatherQuestSpot hid the object before the answer came, so a refusal shows it again.
        // For SpotEmpty it stays hidden, since there is nothing to gather.
        if (gathers && rejected.Reason != QuestRejection.SpotEmpty) _character.QuestSpots.PutBack(rejected.QuestId);
        ShowNotice(gathers && rejected.Reason == QuestRejection.BagFull
            ? Loc.T("Túi đầy — dọn túi rồi thử lại.")
            : NpcFunctionText.QuestRejected(rejected.Reason, quest));
    }

    void SendQuestIntent(QuestAction action, ushort questId, byte choice)
    {
        // Set before the packet leaves, so that the log's update finds the hand-in already marked.
        // Only a submit with an own entity in the world counts.
        if (MyEntityId != 0 && action == QuestAction.Submit)
            (_character.Experience.QuestUntil, _character.HandedIn) = (Clock.Now + RewardLabelSeconds, questId);
        Send(new QuestIntentPacket { Action = action, QuestId = questId, Choice = choice });
    }
}
