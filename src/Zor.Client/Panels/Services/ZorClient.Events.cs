namespace Zor.Client;

public sealed partial class ZorClient
{
    NpcDefinition? _eventNpc;

    /// <summary>Takes the messages of events and loot; false leaves the reader where it is.</summary>
    bool HandleEventPacket(ServerOpcode opcode, ref PacketReader reader)
    {
        if (opcode == ServerOpcode.EventDetail)
        {
            _eventBook.Apply(EventDetailPacket.Read(ref reader));
            // The event may be at the NPC whose dialogue is open.
            RefreshNpcDialog();
            return true;
        }

        return opcode is ServerOpcode.LootGained or ServerOpcode.EventResult or ServerOpcode.EventRanking or ServerOpcode.TopUpGiftDetail
            or ServerOpcode.TopUpStreakDetail;
    }

    void OpenEventPanel(long eventId, NpcDefinition npc)
    {
        _eventNpc = npc;
        _eventPanel.Open(eventId);
    }

    void TickEventPanel()
    {
    }

    static string EventItemName(ItemKind kind, ushort id) => ItemView.NameOf(kind, id) ?? Loc.T("Vật phẩm");

    static string EventNpcLabel(string npcKey)
    {
        if (!NpcCatalog.IsLoaded || !NpcCatalog.Current.TryGet(npcKey, out var npc)) return npcKey;
        return MapCatalog.IsLoaded && MapCatalog.Current.TryGet(npc.MapKey, out var map) ? $"{npc.DisplayName} ({map.DisplayName})" : npc.DisplayName;
    }
}
