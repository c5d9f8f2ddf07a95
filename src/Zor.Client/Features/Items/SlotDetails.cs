namespace Zor.Client;

/// <summary>What the server has told of the items in the bag or on the body. It is asked while a window shows them.</summary>
/// <param name="equipped">The items are worn.</param>
sealed class SlotDetails(bool equipped)
{
    readonly Dictionary<int, ItemDetailPacket> _known = [];
    bool _wanted;

    public ItemDetailPacket? this[int slot] => _known.TryGetValue(slot, out var detail) ? detail : null;

    public bool TryGet(int slot, out ItemDetailPacket detail) => _known.TryGetValue(slot, out detail);

    /// <returns>Whether it is of these items.</returns>
    public bool Apply(ItemDetailPacket detail)
    {
        if (detail.Equipped != equipped) return false;
        _known[detail.Slot] = detail;
        return true;
    }

    /// <summary>The server has told anew what lies there. What is known of an unchanged item holds until the next answer.</summary>
    public void Renew(SlotView[] before, SlotView[] now)
    {
        foreach (var slot in _known.Keys)
            if (slot >= before.Length || slot >= now.Length || !now[slot].IsSame(before[slot])) _known.Remove(slot);
        _wanted = true;
    }

    public void Forget() => _known.Clear();

    public void Remove(int slot) => _known.Remove(slot);

    public void Want() => _wanted = true;

    /// <summary>Asks for every piece of equipment, once each time that they were told.</summary>
    public void Ask(SlotView[] slots, Action<byte, bool>? request)
    {
        if (!_wanted || request == null) return;
        _wanted = false;
        for (var i = 0; i < slots.Length; i++)
            if (slots[i].IsEquipment) request((byte)i, equipped);
    }
}
