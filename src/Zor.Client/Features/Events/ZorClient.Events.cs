namespace Zor.Client;

public sealed partial class ZorClient
{
    const double EventNpcRange = 6;

    /// <summary>Whose dialogue opened the event's window.</summary>
    NpcDefinition? _eventNpc;

    Func<ushort, int>? _bagGoodsCount;
    Func<ItemKind, ushort, string>? _eventItemName;

    /// <summary>Takes the messages of events and loot; false leaves the reader where it is.</summary>
    bool HandleEventPacket(ServerOpcode opcode, ref PacketReader reader)
    {
        switch (opcode)
        {
            case ServerOpcode.LootGained:
                ShowLootGained(LootGainedPacket.Read(ref reader));
                return true;
            case ServerOpcode.EventDetail:
                _eventBook.Apply(EventDetailPacket.Read(ref reader));
                // The event may be at the NPC whose dialogue is open.
                RefreshNpcDialog();
                return true;
            case ServerOpcode.EventResult:
                var result = EventResultPacket.Read(ref reader);
                if (result.Rejection == EventRejection.None) _eventBook.Apply(result);
                _eventPanel.Apply(result);
                return true;
            case ServerOpcode.EventRanking:
                _eventPanel.Apply(EventRankingPacket.Read(ref reader));
                return true;
            case ServerOpcode.TopUpGiftDetail:
                _eventBook.Apply(TopUpGiftDetailPacket.Read(ref reader));
                return true;
            case ServerOpcode.TopUpStreakDetail:
                _eventBook.Apply(TopUpStreakDetailPacket.Read(ref reader));
                return true;
            default:
                return false;
        }
    }

    void OpenEventPanel(long eventId, NpcDefinition? npc)
    {
        _eventNpc = npc;
        _eventPanel.Open(eventId, npc?.Key);
    }

    void TickEventPanel()
    {
        if (!_eventPanel.Visible) return;
        if (_eventNpc is { } npc && !WithinNpcRange(npc, EventNpcRange))
        {
            _eventPanel.Close();
            _eventNpc = null;
            return;
        }

        _eventPanel.Bind(_eventBook, _bagGoodsCount ??= BagGoodsCount, _eventItemName ??= EventItemName, _myGems);
        while (_eventPanel.TakeIntent(out var intent)) Send(intent);
        if (_eventPanel.TakeRanking(out var eventId, out var page)) Send(new EventRankingIntentPacket { EventId = eventId, Page = page });
    }

    int BagGoodsCount(ushort goodsId)
    {
        var count = 0;
        foreach (var slot in _bag)
            if (slot.Kind == ItemKind.Goods && slot.Id == goodsId) count += slot.Quantity;
        return count;
    }

    static string EventItemName(ItemKind kind, ushort id) => ItemView.NameOf(kind, id) ?? Loc.T("Vật phẩm");

    static string EventNpcLabel(string npcKey)
    {
        if (!NpcCatalog.IsLoaded || !NpcCatalog.Current.TryGet(npcKey, out var npc)) return npcKey;
        return MapCatalog.IsLoaded && MapCatalog.Current.TryGet(npc.MapKey, out var map) ? $"{npc.DisplayName} ({map.DisplayName})" : npc.DisplayName;
    }
}
