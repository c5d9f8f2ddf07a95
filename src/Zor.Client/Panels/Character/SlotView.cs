namespace Zor.Client;

/// <summary>A slot of the bag, the worn items or the storage as it is shown.</summary>
public readonly record struct SlotView(ItemKind Kind, ushort ItemId, int Quantity, int Durability, ushort Gems)
{
    public bool IsEmpty => ItemId == 0;

    public bool IsEquipment => !IsEmpty && Kind != ItemKind.Goods;
}
