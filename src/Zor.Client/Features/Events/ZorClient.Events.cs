/*
 * Joins the event window to the server. Packets enter through the Apply methods, which update the
 * event book of the character and the panel of the connection. TickEventPanel works the other way:
 * while the window is visible it binds fresh data, then sends what the panel has gathered.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly EventBook Events = new();
    }

    partial class ConnectionScope
    {
        public readonly Events Events = new();
    }

    /// <summary>The window of an event.</summary>
    internal sealed class Events
    {
        public readonly EventPanel Panel = new();

        /// <summary>Whose dialogue opened the event's window.</summary>
        public NpcDefinition? Npc;
    }

    /// <summary>
    /// Kept after first use, so that binding on each tick creates no new delegates.
    /// </summary>
    Func<ushort, int>? _bagGoodsCount;
    Func<ItemKind, ushort, string>? _eventItemName;

    void ApplyEventDetail(EventDetailPacket detail)
    {
        _character.Events.Apply(detail);
        // The event may be at the NPC whose dialogue is open.
        RefreshNpcDialog();
    }

    void ApplyEventResult(EventResultPacket result)
    {
        // Only a success changes the book; the panel gets refusals too, because it words the
        // reason.
        if (result.Rejection == EventRejection.None) _character.Events.Apply(result);
        _connection.Events.Panel.Apply(result);
    }

    /// <summary>
    /// Without an NPC the window opens with an empty key, and the tick has no distance to check.
    /// </summary>
    void OpenEventPanel(long eventId, NpcDefinition? npc)
    {
        _connection.Events.Npc = npc;
        _connection.Events.Panel.Open(eventId, npc?.Key);
    }

    void TickEventPanel()
    {
        var events = _connection.Events;
        if (!events.Panel.Visible) return;
        // Leaving the NPC closes the window before anything is sent; intents still queued are
        // cleared by the next Open.
        if (events.Npc is { } npc && !WithinNpcRange(npc, ServiceLeaveRange))
        {
            events.Panel.Close();
            events.Npc = null;
            return;
        }

        events.Panel.Bind(_character.Events, _bagGoodsCount ??= BagGoodsCount, _eventItemName ??= EventItemName, _character.Bag.Gems);
        while (events.Panel.TakeIntent(out var intent)) Send(intent);
        if (events.Panel.TakeRanking(out var eventId, out var page)) Send(new EventRankingIntentPacket { EventId = eventId, Page = page });
    }

    static string EventItemName(ItemKind kind, ushort id) => ItemView.NameOf(kind, id) ?? Loc.T("Vật phẩm");

    /// <summary>
    /// Falls back step by step: the bare key for an unknown NPC, the name alone when its map is
    /// unknown.
    /// </summary>
    static string EventNpcLabel(string npcKey)
    {
        if (!NpcCatalog.IsLoaded || !NpcCatalog.Current.TryGet(npcKey, out var npc)) return npcKey;
        return MapCatalog.IsLoaded && MapCatalog.Current.TryGet(npc.MapKey, out var map) ? $"{npc.DisplayName} ({map.DisplayName})" : npc.DisplayName;
    }

    void ApplyLiveEvents(LiveEventsPacket events)
    {
        _character.News.Apply(events);
        _character.Events.Apply(events);
    }
}
