namespace Zor.Client;

/// <summary>The running events and their details as far as the server has told them, and what the events' texts have in common.</summary>
public sealed partial class EventBook
{
    readonly List<LiveEventInfo> _events = [];
    readonly Dictionary<long, EventDetailPacket> _details = [];
    readonly Dictionary<long, TopUpGiftDetailPacket> _gifts = [];
    readonly Dictionary<long, TopUpStreakDetailPacket> _streaks = [];

    /// <summary>Changes whenever something in the book does.</summary>
    public int Revision { get; private set; }

    /// <summary>What is known of events that are no longer listed is forgotten.</summary>
    public void Apply(LiveEventsPacket packet)
    {
        _events.Clear();
        _events.AddRange(packet.Events ?? []);
        Prune(_details);
        Prune(_gifts);
        Prune(_streaks);
        Revision++;
    }

    void Prune<T>(Dictionary<long, T> known)
    {
        foreach (var id in known.Keys.Where(id => !_events.Exists(live => live.Id == id)).ToList()) known.Remove(id);
    }

    public void Apply(EventDetailPacket detail) => Keep(_details, detail.Id, detail);
    public void Apply(TopUpGiftDetailPacket gift) => Keep(_gifts, gift.Id, gift);
    public void Apply(TopUpStreakDetailPacket streak) => Keep(_streaks, streak.Id, streak);

    /// <summary>Counts the boxes that the player has made.</summary>
    public void Apply(EventResultPacket result)
    {
        if (_details.TryGetValue(result.EventId, out var detail)) Keep(_details, detail.Id, detail with { MyBoxes = result.MyBoxes });
    }

    void Keep<T>(Dictionary<long, T> known, long id, T value)
    {
        known[id] = value;
        Revision++;
    }

    /// <summary>A listed event and its detail; false when either is missing.</summary>
    public bool TryGet(long id, out LiveEventInfo live, out EventDetailPacket detail)
    {
        (live, detail) = (default, default);
        foreach (var listed in _events)
        {
            if (listed.Id != id) continue;
            live = listed;
            return _details.TryGetValue(id, out detail);
        }

        return false;
    }

    public bool TryGetDetail(long id, out EventDetailPacket detail) => _details.TryGetValue(id, out detail);
    public bool TryGetGift(long id, out TopUpGiftDetailPacket gift) => _gifts.TryGetValue(id, out gift);
    public bool TryGetStreak(long id, out TopUpStreakDetailPacket streak) => _streaks.TryGetValue(id, out streak);

    public static bool IsRunning(LiveEventInfo live, long now) => live.StartsAtUnix <= now && now < live.EndsAtUnix;

    /// <summary>The collecting events that this NPC serves now.</summary>
    public List<LiveEventInfo> RunningAtNpc(string? npcKey, long now) => _events.FindAll(live =>
        live.Type == LiveEventType.CollectExchange && IsRunning(live, now) && !string.IsNullOrEmpty(npcKey)
        && _details.TryGetValue(live.Id, out var detail) && detail.NpcKeys.Contains(npcKey));

    /// <summary>How many boxes the materials at hand make.</summary>
    public static int Craftable(EventDetailPacket detail, Func<ushort, int>? have)
    {
        if (have == null || detail.Cost == null) return 0;
        var boxes = int.MaxValue;
        foreach (var cost in detail.Cost)
            if (cost.Count != 0) boxes = Math.Min(boxes, have(cost.GoodsId) / cost.Count);
        return boxes == int.MaxValue ? 0 : boxes;
    }

    /// <summary>What the materials of one box cost in gems; 0 when not all are sold.</summary>
    public static long BoxPrice(EventDetailPacket detail)
    {
        var price = 0L;
        foreach (var cost in detail.Cost ?? [])
        {
            var piece = PriceOf(detail, cost.GoodsId);
            if (piece <= 0) return 0;
            price += (long)cost.Count * piece;
        }

        return price;
    }

    static int PriceOf(EventDetailPacket detail, ushort goodsId)
    {
        foreach (var entry in detail.Shop ?? [])
            if (entry.GoodsId == goodsId) return entry.Gems;
        return 0;
    }
}
