namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly Events Events = new();
    }

    /// <summary>The events of the server, and the window of one.</summary>
    internal sealed class Events
    {
        public readonly EventBook Book = new();
        public readonly EventPanel Panel = new();

        /// <summary>Whose dialogue opened the event's window.</summary>
        public NpcDefinition? Npc;
    }

    const double EventNpcRange = 6;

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
                _connection.Events.Book.Apply(EventDetailPacket.Read(ref reader));
                // The event may be at the NPC whose dialogue is open.
                RefreshNpcDialog();
                return true;
            case ServerOpcode.EventResult:
                var result = EventResultPacket.Read(ref reader);
                if (result.Rejection == EventRejection.None) _connection.Events.Book.Apply(result);
                _connection.Events.Panel.Apply(result);
                return true;
            case ServerOpcode.EventRanking:
                _connection.Events.Panel.Apply(EventRankingPacket.Read(ref reader));
                return true;
            case ServerOpcode.TopUpGiftDetail:
                _connection.Events.Book.Apply(TopUpGiftDetailPacket.Read(ref reader));
                return true;
            case ServerOpcode.TopUpStreakDetail:
                _connection.Events.Book.Apply(TopUpStreakDetailPacket.Read(ref reader));
                return true;
            default:
                return false;
        }
    }

    void OpenEventPanel(long eventId, NpcDefinition? npc)
    {
        _connection.Events.Npc = npc;
        _connection.Events.Panel.Open(eventId, npc?.Key);
    }

    void TickEventPanel()
    {
        if (!_connection.Events.Panel.Visible) return;
        if (_connection.Events.Npc is { } npc && !WithinNpcRange(npc, EventNpcRange))
        {
            _connection.Events.Panel.Close();
            _connection.Events.Npc = null;
            return;
        }

        _connection.Events.Panel.Bind(_connection.Events.Book, _bagGoodsCount ??= BagGoodsCount, _eventItemName ??= EventItemName, _character.Bag.Gems);
        while (_connection.Events.Panel.TakeIntent(out var intent)) Send(intent);
        if (_connection.Events.Panel.TakeRanking(out var eventId, out var page)) Send(new EventRankingIntentPacket { EventId = eventId, Page = page });
    }

    int BagGoodsCount(ushort goodsId)
    {
        var count = 0;
        foreach (var slot in _character.Bag.Slots)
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
