namespace Zor.Client;

public sealed partial class ZorClient
{
    const float ItemDetailPerSecond = 40, ItemDetailBurst = 100;
    const int WornBit = 256;

    // Requests for item details leave through a token bucket, so that a window full of items can't flood the server.
    readonly List<int> _itemDetailQueue = [];
    readonly HashSet<int> _itemDetailQueued = [];
    double _itemDetailTokens = ItemDetailBurst;
    double _itemDetailRefilledAt;

    /// <summary>Shown when the server has dismantled the item.</summary>
    string _dismantleNotice = "";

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
        if (!SendConnected(new DropItemIntentPacket { BagSlot = (byte)bagSlot })) return;
        // The server refuses and asks for the code.
        if (_bagLock is { HasPassword: true, Unlocked: false }) return;
        var name = BagItemName(bagSlot);
        if (name.Length > 0 && _bag[bagSlot] is { IsEquipment: false, Quantity: > 1 } stack) name += " ×" + stack.Quantity;
        ShowNotice(name.Length > 0 ? Loc.T("Bỏ ") + name : Loc.T("Bỏ món ở ô ") + (bagSlot + 1));
    }

    void SendDismantle(int bagSlot, int expectedShards)
    {
        if (_transport is not { IsConnected: true }) return;
        var name = BagItemName(bagSlot);
        if (name.Length == 0) name = Loc.T("món ở ô ") + (bagSlot + 1);
        _dismantleNotice = Loc.T("Phân giải ") + name + ": +" + expectedShards + Loc.T(" Mảnh Vỡ Địa Cầu.");
        SendBlacksmithIntent(new BlacksmithIntentPacket { Action = BlacksmithAction.Dismantle, Slot = (byte)bagSlot });
    }

    /// <summary>Shows an item to the world's chat.</summary>
    void SendShowOff(byte slot, bool equipped)
    {
        var slots = equipped ? _worn : _bag;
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
        if (_itemDetailQueued.Add(key)) _itemDetailQueue.Add(key);
        FlushItemDetailRequests();
    }

    void FlushItemDetailRequests()
    {
        var now = Clock.Unscaled;
        _itemDetailTokens = Math.Min(ItemDetailBurst, _itemDetailTokens + (now - _itemDetailRefilledAt) * ItemDetailPerSecond);
        _itemDetailRefilledAt = now;
        if (_itemDetailQueue.Count == 0) return;
        if (_transport is not { IsConnected: true })
        {
            _itemDetailQueue.Clear();
            _itemDetailQueued.Clear();
            return;
        }

        var sent = 0;
        for (; sent < _itemDetailQueue.Count && _itemDetailTokens >= 1; sent++, _itemDetailTokens--)
        {
            var key = _itemDetailQueue[sent];
            _itemDetailQueued.Remove(key);
            SendConnected(new RequestItemDetailPacket { Slot = (byte)key, Equipped = (key & WornBit) != 0 });
        }

        _itemDetailQueue.RemoveRange(0, sent);
    }

    /// <summary>Tells the server before the connection ends. Nothing may keep log-out and shutdown from going on.</summary>
    void SendLeave()
    {
        try
        {
            if (_myEntityId == 0 || _transport is not { IsConnected: true }) return;
            Send(ClientOpcode.Leave);
            _transport.Flush();
        }
        catch (Exception e)
        {
            Log.Warn($"[Zor] Không gửi được lời chào: {e.Message}");
        }
    }

    /// <summary>Empty for an empty slot and one outside the bag.</summary>
    string BagItemName(int slot) => slot >= 0 && slot < _bag.Length ? ItemView.FullName(_bag[slot]) : "";
}
