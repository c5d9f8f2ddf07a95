/*
 * Asks the server for item details at a limited rate and hands the answers to the view that needs
 * them. SendRequestItemDetail queues a request and flushes at once; FlushItemDetailRequests sends
 * as many as there are tokens and leaves the rest for a later flush. The queue and the tokens
 * belong to the connection.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly ItemDetails ItemDetails = new();
    }

    /// <summary>Requests for item details leave through a token bucket, so that a window full of items can't flood the server.</summary>
    internal sealed class ItemDetails
    {
        public readonly List<int> Queue = [];
        public readonly HashSet<int> Queued = [];
        public double Tokens = ItemDetailBurst;
        public double RefilledAt;
    }

    const float ItemDetailPerSecond = 40, ItemDetailBurst = 100;
    const int WornBit = 256;

    void SendRequestItemDetail(byte slot, bool equipped)
    {
        if (_transport is not { IsConnected: true }) return;
        // One number holds both parts: worn slot 3 becomes 259, and the cast to byte at sending
        // gives 3 again.
        var key = (equipped ? WornBit : 0) + slot;
        if (_connection.ItemDetails.Queued.Add(key)) _connection.ItemDetails.Queue.Add(key);
        FlushItemDetailRequests();
    }

    void FlushItemDetailRequests()
    {
        var itemDetails = _connection.ItemDetails;
        var now = Clock.Unscaled;
        itemDetails.Tokens = Math.Min(ItemDetailBurst, itemDetails.Tokens + (now - itemDetails.RefilledAt) * ItemDetailPerSecond);
        itemDetails.RefilledAt = now;
        if (itemDetails.Queue.Count == 0) return;
        if (_transport is not { IsConnected: true })
        {
            // Both go together: a key left in Queued would keep that slot from being queued again.
            itemDetails.Queue.Clear();
            itemDetails.Queued.Clear();
            return;
        }

        var sent = 0;
        for (; sent < itemDetails.Queue.Count && itemDetails.Tokens >= 1; sent++, itemDetails.Tokens--)
        {
            var key = itemDetails.Queue[sent];
            itemDetails.Queued.Remove(key);
            SendConnected(new RequestItemDetailPacket { Slot = (byte)key, Equipped = (key & WornBit) != 0 });
        }

        itemDetails.Queue.RemoveRange(0, sent);
    }

    void ApplyItemDetail(ItemDetailPacket detail)
    {
        // Details of an inspected player must not land among the own items.
        if (detail.Inspect) _connection.PlayerInfo.ApplyDetail(detail);
        else _character.Sheet.ApplyDetail(detail);
    }
}
