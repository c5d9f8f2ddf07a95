/*
 * Keeps the list of running events that the server sent last, together with the window's open or
 * closed state. Bind hands over the event book and the two functions that name items and NPCs.
 */
namespace Zor.Client;

/// <summary>The window of the running events.</summary>
public sealed class NewsPanel : IFramedPanel, ISessionScoped
{
    EventBook? _book;
    Func<ItemKind, ushort, string>? _itemName;
    Func<string, string>? _npcLabel;

    public string Name => "news";
    public bool Visible { get; private set; }
    public Rect Bounds => default;
    public IReadOnlyList<LiveEventInfo> Events { get; private set; } = [];

    public void Bind(EventBook book, Func<ItemKind, ushort, string> itemName, Func<string, string> npcLabel) =>
        (_book, _itemName, _npcLabel) = (book, itemName, npcLabel);

    /// <summary>
    /// Replaces the list instead of merging, so an event missing from the packet is gone from
    /// Events.
    /// </summary>
    public void Apply(LiveEventsPacket packet) => Events = packet.Events;

    public void ResetForNewSession() => Close();
    /// <summary>An event is listed that the player has not seen.</summary>
    public bool HasBadge => false;

    public void Toggle() => Visible = !Visible;
    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }
}
