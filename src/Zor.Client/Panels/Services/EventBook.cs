namespace Zor.Client;

/// <summary>The running events and their details as far as they are known.</summary>
public sealed class EventBook
{
    readonly List<LiveEventInfo> _events = [];
    readonly Dictionary<long, EventDetailPacket> _details = [];

    public IReadOnlyList<LiveEventInfo> Events => _events;

    public void Apply(LiveEventsPacket packet)
    {
        _events.Clear();
        _events.AddRange(packet.Events);
        foreach (var id in _details.Keys.Where(id => !_events.Exists(live => live.Id == id)).ToList()) _details.Remove(id);
    }

    public void Apply(EventDetailPacket detail) => _details[detail.Id] = detail;

    public static bool IsRunning(LiveEventInfo live, long now) => live.StartsAtUnix <= now && now < live.EndsAtUnix;

    /// <summary>The collecting events that this NPC serves now.</summary>
    public List<LiveEventInfo> RunningAtNpc(string npcKey, long now) => _events.FindAll(live =>
        live.Type == LiveEventType.CollectExchange && IsRunning(live, now)
        && _details.TryGetValue(live.Id, out var detail) && detail.NpcKeys.Contains(npcKey));
}
