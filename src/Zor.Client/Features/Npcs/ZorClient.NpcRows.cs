namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>What the NPC offers to the own character now.</summary>
    List<NpcDialogRow> BuildNpcRows(NpcDefinition npc)
    {
        if (Me is not { } me) return [];
        var rows = NpcDialogRows.Build(
            npc, me.Role, me.Level, ClassAdvancePanel.RequiredLevel, QuestCatalog.IsLoaded ? QuestCatalog.Current.AtNpc(npc.Key) : null, _character.Quests,
            DungeonCatalog.IsLoaded ? DungeonCatalog.Current.AtNpc(npc.Key) : null);
        AppendEventRows(npc, rows);
        return rows;
    }

    /// <summary>Events come first, before the NPC's own services.</summary>
    void AppendEventRows(NpcDefinition npc, List<NpcDialogRow> rows) =>
        rows.InsertRange(0, _character.Events.RunningAtNpc(npc.Key, Clock.UnixNow)
            .Select(running => new NpcDialogRow(NpcFunction.Event, Loc.T("Sự kiện: ") + running.Title, EventId: running.Id)));

    /// <summary>The NPC is on this map and within so many tiles.</summary>
    bool WithinNpcRange(NpcDefinition npc, double range) =>
        npc.MapKey == MapKey && npc.DistanceSquaredTo(Here.X, Here.Z) <= range * range;

    bool WithinNpcRange(string npcKey, double range) =>
        NpcCatalog.IsLoaded && NpcCatalog.Current.TryGet(npcKey, out var npc) && WithinNpcRange(npc, range);
}
