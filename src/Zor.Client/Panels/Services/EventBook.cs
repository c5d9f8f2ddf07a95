namespace Zor.Client;

/// <summary>The running events and their details as far as they are known.</summary>
public sealed class EventBook
{
    readonly List<LiveEventInfo> _events = [];

    public IReadOnlyList<LiveEventInfo> Events => _events;

    public void Apply(LiveEventsPacket packet)
    {
        _events.Clear();
        _events.AddRange(packet.Events);
    }
}
