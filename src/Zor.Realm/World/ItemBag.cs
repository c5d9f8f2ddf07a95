using Zor.Shared;

namespace Zor.Realm;

/// <summary>
/// Numbered slots with items: a bag or a storage. Whatever is put in goes in whole or not at all, so that nothing is ever
/// lost or doubled half-way.
/// </summary>
sealed class ItemBag(ItemStack?[] slots, Func<ItemStack, int> stackSize)
{
    ItemStack?[] _slots = slots;

    /// <summary>The slots as they are kept.</summary>
    public ItemStack?[] Slots => _slots;

    public int Capacity => _slots.Length;

    public IEnumerable<(int Slot, ItemStack Item)> Items
    {
        get
        {
            for (var i = 0; i < _slots.Length; i++)
                if (_slots[i] is { } item) yield return (i, item);
        }
    }

    public ItemStack? this[int slot] => (uint)slot < (uint)_slots.Length ? _slots[slot] : null;

    public void Set(int slot, ItemStack? item) => _slots[slot] = item;

    public void Grow(int slots) => Array.Resize(ref _slots, slots);

    public int FreeSlots => _slots.Count(item => item == null);

    public int CountOf(ItemKind kind, ushort id) =>
        Items.Where(entry => entry.Item.Kind == kind && entry.Item.Id == id).Sum(entry => entry.Item.Quantity);

    /// <summary>Adds everything, filling open stacks first, or nothing when there is too little room.</summary>
    public bool TryAdd(IEnumerable<ItemStack> items)
    {
        var trial = new ItemBag(new ItemStack?[Capacity], stackSize);
        foreach (var (slot, item) in Items) trial._slots[slot] = item.Copy(item.Quantity);
        var added = items.ToList();
        if (!added.All(item => trial.Put(item.Copy(item.Quantity)))) return false;

        // What lies here already stays the same object: an open trade knows it by that.
        foreach (var item in added) Put(item.Copy(item.Quantity));
        return true;
    }

    public bool TryAdd(ItemStack item) => TryAdd([item]);

    /// <summary>Takes some of a slot; 0 takes all. Null when the slot holds too few.</summary>
    public ItemStack? Take(int slot, int quantity)
    {
        var item = this[slot];
        if (item == null || quantity < 0 || quantity > item.Quantity) return null;
        if (quantity == 0 || quantity == item.Quantity)
        {
            _slots[slot] = null;
            return item;
        }

        item.Quantity -= quantity;
        return item.Copy(quantity);
    }

    /// <summary>Uses up that many of some goods, or none when there are too few.</summary>
    public bool TrySpend(ushort goodsId, int quantity)
    {
        if (quantity < 0 || CountOf(ItemKind.Goods, goodsId) < quantity) return false;
        foreach (var (slot, item) in Items)
        {
            if (item.Kind != ItemKind.Goods || item.Id != goodsId || quantity == 0) continue;
            var taken = Math.Min(quantity, item.Quantity);
            Take(slot, taken);
            quantity -= taken;
        }

        return true;
    }

    /// <summary>
    /// Does something whole, or puts everything back and answers false. What is handed over first may so make the room for what
    /// comes. The items stay the same objects.
    /// </summary>
    public bool Attempt(Func<bool> deed)
    {
        var before = Array.ConvertAll(_slots, item => (Item: item, Quantity: item?.Quantity ?? 0));
        if (deed()) return true;
        foreach (var (slot, (item, quantity)) in before.Index())
        {
            _slots[slot] = item;
            if (item != null) item.Quantity = quantity;
        }

        return false;
    }

    public void Swap(int from, int to)
    {
        if (_slots[from] is { } moved && _slots[to] is { } there && from != to && there.StacksWith(moved))
        {
            var room = Math.Min(stackSize(there) - there.Quantity, moved.Quantity);
            if (room > 0)
            {
                there.Quantity += room;
                Take(from, room);
                return;
            }
        }

        (_slots[from], _slots[to]) = (_slots[to], _slots[from]);
    }

    /// <summary>Equipment first, then goods, each kind together in full stacks.</summary>
    public void Sort()
    {
        var sorted = new ItemBag(new ItemStack?[Capacity], stackSize);
        foreach (var (_, item) in Items
            .OrderBy(entry => entry.Item.Kind switch { ItemKind.Weapon => 0, ItemKind.Armor => 1, _ => 2 })
            .ThenBy(entry => entry.Item.Id)
            .ThenByDescending(entry => entry.Item.Quantity)
            .ToArray())
            sorted.Put(item);
        _slots = sorted._slots;
    }

    bool Put(ItemStack item)
    {
        var limit = item.Kind == ItemKind.Goods ? stackSize(item) : 1;
        if (item.Kind == ItemKind.Goods)
            foreach (var (_, there) in Items)
                if (there.StacksWith(item) && there.Quantity < limit)
                {
                    var room = Math.Min(limit - there.Quantity, item.Quantity);
                    there.Quantity += room;
                    item.Quantity -= room;
                    if (item.Quantity == 0) return true;
                }

        while (item.Quantity > 0)
        {
            var free = Array.IndexOf(_slots, null);
            if (free < 0) return false;
            var part = Math.Min(limit, item.Quantity);
            _slots[free] = part == item.Quantity ? item : item.Copy(part);
            if (part == item.Quantity) return true;
            item.Quantity -= part;
        }

        return true;
    }
}
