namespace Zor.Client;

/// <summary>
/// What the player chose in the bag, on the body or in the storage. An order that comes later is meant for that item, and not for
/// what lies in its slot by then.
/// </summary>
readonly record struct PickedItem(int Slot, SlotView Item)
{
    public static PickedItem From(SlotView[] slots, int slot) => new(slot, (uint)slot < (uint)slots.Length ? slots[slot] : default);

    /// <summary>It is still there, however many there are.</summary>
    public bool LiesIn(SlotView[] slots) => !Item.IsEmpty && From(slots, Slot) == this;

    public bool Equals(PickedItem other) => Slot == other.Slot && Item.IsSame(other.Item);

    public override int GetHashCode() => HashCode.Combine(Slot, Item.Id);
}
