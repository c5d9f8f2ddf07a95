/*
 * Holds the state behind an event's window and turns the player's choices into requests for its
 * owner to collect. Open chooses the event and starts on the craft tab, and Bind hands in what is
 * shown. Craft and Buy queue intents that TakeIntent gives out one at a time, while AskRanking
 * leaves a page for TakeRanking. Answers come back through the two Apply methods, which ignore
 * those for an event other than the open one.
 */
namespace Zor.Client;

/// <summary>
/// The window of a collecting event: boxes are made of materials that monsters drop, missing materials are bought, and whoever
/// makes the most boxes ranks first.
/// </summary>
public sealed partial class EventPanel : IFramedPanel
{
    const double RankRefreshSeconds = 30;
    const int CraftTab = 0, BuyTab = 1, RankTab = 2;

    readonly Queue<EventIntentPacket> _intents = [];
    Request<byte> _rankRequest;
    double _rankAskedAt;

    EventBook? _book;
    /// <summary>
    /// Until the first Bind each count is 0 and each item has the same general name, so neither
    /// delegate is null.
    /// </summary>
    Func<ushort, int> _have = static _ => 0;
    Func<ItemKind, ushort, string> _itemName = static (_, _) => Loc.T("Vật phẩm");
    long _gems;

    /// <summary>Where the window was opened; the server checks that the player stands there.</summary>
    string _npcKey = "";
    int _tab;
    string _message = "";
    bool _messageBad;
    EventRankingPacket? _ranking;

    public string Name => Loc.T("sự kiện");
    public bool Visible { get; private set; }
    public Rect Bounds => UiFrame.Place(Width, Height, 0.3f);
    public long EventId { get; private set; }

    /// <summary>
    /// Reopening starts afresh: the message, the ranking and the intents not yet taken are dropped.
    /// </summary>
    public void Open(long eventId, string? npcKey)
    {
        (Visible, EventId, _npcKey, _message, _messageBad, _ranking) = (true, eventId, npcKey ?? "", "", false, null);
        Show(CraftTab);
        _intents.Clear();
    }

    public void Close() => Visible = false;

    public void Bind(EventBook book, Func<ushort, int> have, Func<ItemKind, ushort, string> itemName, long gems) =>
        (_book, _have, _itemName, _gems) = (book, have, itemName, gems);

    /// <summary>
    /// Each visit to the ranking tab asks for page 0 again; the ranking already held stays until
    /// the answer replaces it.
    /// </summary>
    void Show(int tab)
    {
        (_tab, _scroll) = (tab, Vector2.Zero);
        if (tab == RankTab) AskRanking(0);
    }

    void AskRanking(int page)
    {
        _rankRequest.Ask((byte)page);
        _rankAskedAt = Clock.Unscaled;
    }

    public bool TakeIntent(out EventIntentPacket intent) => _intents.TryDequeue(out intent);

    public bool TakeRanking(out long eventId, out byte page)
    {
        eventId = EventId;
        return _rankRequest.Take(out page);
    }

    /// <summary>
    /// A count above the limit is cut down to it, not split into several intents.
    /// </summary>
    public void Craft(int count) => Ask(EventAction.Craft, 0, Math.Min(count, EventRules.MaxCraftPerIntent));

    public void Buy(ushort goodsId, int count) => Ask(EventAction.Buy, goodsId, Math.Min(count, EventRules.MaxBuyPerIntent));

    /// <summary>
    /// Clearing the message also clears the error flag, so successes of the new request can show
    /// again after an earlier refusal.
    /// </summary>
    void Ask(EventAction action, ushort goodsId, int count)
    {
        // Must come before the cast to ushort, which would turn -1 into 65535.
        if (count <= 0) return;
        (_message, _messageBad) = ("", false);
        _intents.Enqueue(new EventIntentPacket { Action = action, EventId = EventId, GoodsId = goodsId, Count = (ushort)count, NpcKey = _npcKey });
    }

    /// <summary>One click may buy several materials: what went wrong with one of them isn't covered up by the next.</summary>
    public void Apply(EventResultPacket result)
    {
        // With three purchases of which the second is refused, the third one's success is skipped
        // and the refusal stays; a further refusal would replace it.
        if (result.EventId != EventId || (_messageBad && result.Rejection == EventRejection.None)) return;
        _messageBad = result.Rejection != EventRejection.None;
        _message = _messageBad ? EventBook.Describe(result.Rejection)
            : result.Action == EventAction.Craft
                ? Loc.T("Chế hộp thành công — bạn đã chế tổng cộng ") + EventBook.Number(result.MyBoxes) + Loc.T(" hộp.")
            : Loc.T("Đã mua.");
        // A craft changes the player's box count, so the page being looked at is asked for again.
        if (!_messageBad && result.Action == EventAction.Craft && _tab == RankTab) AskRanking(_ranking?.Page ?? 0);
    }

    public void Apply(EventRankingPacket ranking)
    {
        if (ranking.EventId == EventId) _ranking = ranking;
    }

    public bool ContainsMouse(Vector2 mouse) => Visible && Bounds.Contains(mouse);
}
