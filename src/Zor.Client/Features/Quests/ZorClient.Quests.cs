namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly QuestLog Quests = new();
    }

    partial class ConnectionScope
    {
        public readonly QuestPanel QuestPanel = new();
    }

    Func<NpcDefinition, NpcQuestMark>? _questSign;

    /// <summary>What an NPC has to do with the own character's quests.</summary>
    NpcQuestMark QuestSignFor(NpcDefinition? npc) => Me is { } me && npc != null && QuestCatalog.IsLoaded
        ? _character.Quests.NpcMark(npc.Key, QuestCatalog.Current.AtNpc(npc.Key), me.Level)
        : NpcQuestMark.None;

    void TickQuestGoTo()
    {
        if (!_connection.QuestPanel.TakeGoTo(out var quest, out var npcKey)) return;
        NpcDefinition? npc = null;
        if (npcKey.Length > 0 && !(NpcCatalog.IsLoaded && NpcCatalog.Current.TryGet(npcKey, out npc))) return;
        _connection.QuestPanel.Close();
        _connection.Npc.Dialog.Close();
        if (npc != null) TravelOrAsk(npc.MapKey, npc.X, npc.Y, npc, null, false);
        else if (quest != null) TrackQuest(quest);
    }

    /// <summary>Travels to where the quest goes on.</summary>
    void TrackQuest(QuestDefinition quest)
    {
        var ready = Ready(quest);
        if (!ready && quest.Kind == QuestKind.Escort && _connection.QuestPanel.EscortQuestId == quest.Id)
            StartAutoTravel(quest.EscortMap, quest.EscortX, quest.EscortY, null);
        else if (!ready && quest.HasHint) TravelOrAsk(quest.HintMap, quest.HintX, quest.HintY, null, quest, true);
        else if (NpcCatalog.IsLoaded && NpcCatalog.Current.TryGet(ready ? quest.SubmitKey : quest.GiverKey, out var npc))
            TravelOrAsk(npc.MapKey, npc.X, npc.Y, npc, quest, true);
    }

    /// <summary>The quest can be handed in.</summary>
    bool Ready(QuestDefinition quest) => _character.Quests.ProgressOf(quest) >= quest.TargetCount;

    void ToggleQuestLog()
    {
        var questPanel = _connection.QuestPanel;
        if (questPanel.Visible) questPanel.Close();
        else if (Me is { } me)
        {
            _connection.Npc.Host = null;
            questPanel.OpenLog(_character.Quests, me.Level);
        }
    }

    void ApplyQuestState(QuestStatePacket state)
    {
        if (_character.Quests.Apply(state)) RefreshQuests();
    }

    /// <summary>Progress or bag have changed.</summary>
    void RefreshQuests()
    {
        _connection.QuestPanel.Refresh();
        _character.Tracked.Expire();
        RefreshNpcDialog();
    }

    void ApplyQuestRejected(QuestRejectedPacket rejected)
    {
        var quest = QuestCatalog.IsLoaded && QuestCatalog.Current.TryGetById(rejected.QuestId, out var known) ? known : null;
        _character.Experience.QuestUntil = 0;
        ShowNotice(NpcFunctionText.QuestRejected(rejected.Reason, quest));
    }

    void SendQuestIntent(QuestAction action, ushort questId, byte choice)
    {
        if (MyEntityId != 0 && action == QuestAction.Submit) _character.Experience.QuestUntil = Clock.Now + RewardLabelSeconds;
        Send(new QuestIntentPacket { Action = action, QuestId = questId, Choice = choice });
    }
}
