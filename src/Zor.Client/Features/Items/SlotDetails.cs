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

    /// <summary>The items may have changed.</summary>
    /// <param name="keep">A slot whose detail stays until the new one comes; negative for none.</param>
    public void Forget(int keep = -1)
    {
        foreach (var slot in _known.Keys)
            if (slot != keep) _known.Remove(slot);
        _wanted = true;
    }

    public void Remove(int slot) => _known.Remove(slot);

    public void Want() => _wanted = true;

    /// <summary>Asks for every piece of equipment, once after each change.</summary>
    public void Ask(SlotView[] slots, Action<byte, bool>? request)
    {
        if (!_wanted || request == null) return;
        _wanted = false;
        for (var i = 0; i < slots.Length; i++)
            if (slots[i].IsEquipment) request((byte)i, equipped);
    }
}
