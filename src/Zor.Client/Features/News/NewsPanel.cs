namespace Zor.Client;

/// <summary>The window of the events that run or are to come, with all that is known of the chosen one.</summary>
public sealed partial class NewsPanel : IFramedPanel
{
    readonly List<LiveEventInfo> _events = [];

    /// <summary>What was listed while the window was open.</summary>
    readonly HashSet<long> _seen = [];
    long _selected;

    EventBook? _book;
    Func<ItemKind, ushort, string>? _itemName;
    Func<string, string>? _npcLabel;

    public string Name => "news";
    public bool Visible { get; private set; }
    public Rect Bounds => UiFrame.Place(Width, Height, 0.3f);

    /// <summary>An event is listed that the player has not seen.</summary>
    public bool HasBadge
    {
        get
        {
            var now = Engine.Clock.UnixNow;
            foreach (var live in _events)
                if (now < live.EndsAtUnix && !_seen.Contains(live.Id)) return true;
            return false;
        }
    }

    public void Bind(EventBook book, Func<ItemKind, ushort, string> itemName, Func<string, string> npcLabel) =>
        (_book, _itemName, _npcLabel) = (book, itemName, npcLabel);

    public void Apply(LiveEventsPacket packet)
    {
        _events.Clear();
        _events.AddRange(packet.Events ?? []);
        if (Visible) SeeAll();
    }

    public void Open()
    {
        Visible = true;
        SeeAll();
    }

    public void Toggle()
    {
        if (Visible) Close();
        else Open();
    }

    void SeeAll()
    {
        foreach (var live in _events) _seen.Add(live.Id);
    }

    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => Visible && Bounds.Contains(mouse);
}
