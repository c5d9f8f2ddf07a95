/*
 * Keeps the gatherable objects of the active quests in step with the map, and gathers the nearest
 * one on request. SyncQuestSpots passes the unfinished quests that have spots to the view, which
 * TryGatherQuestSpot then searches.
 */
namespace Zor.Client;

/// <summary>The objects of the world that quests ask for.</summary>
public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly QuestSpotView QuestSpots = new();
        public double QuestSpotsSyncAt;
    }

    const double QuestSpotSyncSeconds = 0.5, SpotSeconds = 15;

    readonly List<QuestDefinition> _spotQuests = [];

    void SyncQuestSpots()
    {
        // Limits the work to twice a second, though the call may come more often.
        if (Clock.Now < _character.QuestSpotsSyncAt) return;
        _character.QuestSpotsSyncAt = Clock.Now + QuestSpotSyncSeconds;
        _spotQuests.Clear();
        // Without a catalog or a map the list stays empty, and the view is still synced with it.
        if (QuestCatalog.IsLoaded && MapKey.Length > 0)
            foreach (var id in _character.Quests.ActiveIds)
                if (QuestCatalog.Current.TryGetById(id, out var quest) && quest.Spots.Count > 0 && !Ready(quest)) _spotQuests.Add(quest);
        _character.QuestSpots.Sync(MapKey, _spotQuests, _root);
    }

    /// <summary>Gathers the nearest quest object; it hides at once, before the server's answer.</summary>
    bool TryGatherQuestSpot(Vector3 here)
    {
        if (!_character.QuestSpots.Nearest(here.X, here.Z, PickupRange, out var questId, out var index)) return false;
        // The spot's own respawn time needs the catalog; without it 15 seconds are assumed.
        var known = QuestCatalog.IsLoaded && QuestCatalog.Current.TryGetById(questId, out var quest) ? quest.SpotRespawnSeconds : SpotSeconds;
        _character.QuestSpots.MarkPicked(questId, index, known);
        SendQuestIntent(QuestAction.Gather, questId, (byte)index);
        return true;
    }
}
