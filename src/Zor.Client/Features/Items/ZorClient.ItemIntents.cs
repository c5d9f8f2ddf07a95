/*
 * Sends what the player wants done with items: equip, unequip, drop, dismantle, show off, and ask
 * for details. The methods change neither bag nor worn items; those are replaced when the server
 * sends a new inventory. Notices therefore take the item's name from the bag as it is before the
 * answer. Detail requests pass through a queue on the connection, which FlushItemDetailRequests
 * empties as far as its tokens reach.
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
        // Requests for item details leave through a token bucket, so that a window full of items can't flood the server.
        public readonly List<int> Queue = [];
        /// <summary>
        /// Holds the same keys as Queue, to find a duplicate without a search. Change both
        /// together.
        /// </summary>
        public readonly HashSet<int> Queued = [];
        /// <summary>
        /// Starts full, so the first 100 requests can leave at once.
        /// </summary>
        public double Tokens = ItemDetailBurst;
        public double RefilledAt;
    }

    const float ItemDetailPerSecond = 40, ItemDetailBurst = 100;
    const int WornBit = 256;

    void SendEquip(int bagSlot)
    {
        if (_transport is not { IsConnected: true }) return;
        WatchPowerChange();
        SendConnected(new EquipIntentPacket { BagSlot = (byte)bagSlot });
    }

    void SendUnequip(int equipSlot)
    {
        if (_transport is not { IsConnected: true }) return;
        WatchPowerChange();
        SendConnected(new UnequipIntentPacket { EquipSlot = (byte)equipSlot });
    }

    void SendDropItem(int bagSlot)
    {
        // Without a successful send there is nothing to announce.
        if (!SendConnected(new DropItemIntentPacket { BagSlot = (byte)bagSlot })) return;
        // The server refuses and asks for the code.
        if (_character.BagLock.State is { HasPassword: true, Unlocked: false }) return;
        var name = BagItemName(bagSlot);
        // A name that isn't empty also proves that bagSlot lies inside the array, so the index is
        // checked by then.
        if (name.Length > 0 && _character.Bag.Slots[bagSlot] is { IsEquipment: false, Quantity: > 1 } stack) name += " ×" + stack.Quantity;
        // Players count slots from 1: index 4 is told as 5.
        ShowNotice(name.Length > 0 ? Loc.T("Bỏ ") + name : Loc.T("Bỏ món ở ô ") + (bagSlot + 1));
    }

    void SendDismantle(int bagSlot, int expectedShards)
    {
        if (_transport is not { IsConnected: true }) return;
        var name = BagItemName(bagSlot);
        if (name.Length == 0) name = Loc.T("món ở ô ") + (bagSlot + 1);
        // Only prepared here. ApplyBlacksmithResult shows it once the server confirms, when the
        // item may no longer be in the bag to be named.
        _connection.DismantleNotice = Loc.T("Phân giải ") + name + ": +" + expectedShards + Loc.T(" Mảnh Vỡ Địa Cầu.");
        SendBlacksmithIntent(new BlacksmithIntentPacket { Action = BlacksmithAction.Dismantle, Slot = (byte)bagSlot });
    }

    /// <summary>Shows an item to the world's chat.</summary>
    void SendShowOff(byte slot, bool equipped)
    {
        var slots = equipped ? _character.Bag.Worn : _character.Bag.Slots;
        // Slots outside the array, empty ones and goods are ignored without a notice.
        if (slot >= slots.Length || !slots[slot].IsEquipment) return;
        Send(new ChatMessagePacket
        {
            Channel = ChatChannel.World,
            Text = "『" + ItemView.FullName(slots[slot]) + "』",
            ShowItem = true,
            ShowSlot = slot,
            ShowEquipped = equipped,
        });
    }

    void SendRequestItemDetail(byte slot, bool equipped)
    {
        if (_transport is not { IsConnected: true }) return;
        var key = (equipped ? WornBit : 0) + slot;
        // Asking again for a slot that still waits adds nothing. Its key leaves Queued on sending,
        // so it can be asked for anew afterwards.
        if (_connection.ItemDetails.Queued.Add(key)) _connection.ItemDetails.Queue.Add(key);
        FlushItemDetailRequests();
    }

    void FlushItemDetailRequests()
    {
        var now = Clock.Unscaled;
        // Half a second brings 20 tokens, and the cap keeps a long pause from saving up more than
        // 100.
        _connection.ItemDetails.Tokens = Math.Min(ItemDetailBurst, _connection.ItemDetails.Tokens + (now - _connection.ItemDetails.RefilledAt) * ItemDetailPerSecond);
        _connection.ItemDetails.RefilledAt = now;
        if (_connection.ItemDetails.Queue.Count == 0) return;
        if (_transport is not { IsConnected: true })
        {
            _connection.ItemDetails.Queue.Clear();
            _connection.ItemDetails.Queued.Clear();
            return;
        }

        var sent = 0;
        for (; sent < _connection.ItemDetails.Queue.Count && _connection.ItemDetails.Tokens >= 1; sent++, _connection.ItemDetails.Tokens--)
        {
            var key = _connection.ItemDetails.Queue[sent];
            _connection.ItemDetails.Queued.Remove(key);
            SendConnected(new RequestItemDetailPacket { Slot = (byte)key, Equipped = (key & WornBit) != 0 });
        }

        // Removes the sent ones in one go, since removing them inside the loop would shift the
        // indexes it walks over. The rest keep their order.
        _connection.ItemDetails.Queue.RemoveRange(0, sent);
    }

    /// <summary>Tells the server before the connection ends. Nothing may keep log-out and shutdown from going on.</summary>
    void SendLeave()
    {
        try
        {
            if (MyEntityId == 0 || _transport is not { IsConnected: true }) return;
            Send(ClientOpcode.Leave);
            // Pushes the message out now, because the connection is about to end.
            _transport.Flush();
        }
        catch (Exception e)
        {
            Log.Warn($"[Zor] Không gửi được lời chào: {e.Message}");
        }
    }

    /// <summary>Empty for an empty slot and one outside the bag.</summary>
    string BagItemName(int slot) => slot >= 0 && slot < _character.Bag.Slots.Length ? ItemView.FullName(_character.Bag.Slots[slot]) : "";
}
