namespace Zor.Client;

/// <summary>A slot of the bag, the worn items or the storage as it is shown.</summary>
/// <param name="Id">0 for an empty slot.</param>
/// <param name="Gems">How many gems of each grade it holds, as <see cref="GemPack"/> packs them.</param>
public readonly record struct SlotView(ItemKind Kind, ushort Id, int Quantity, int Durability, ushort Gems)
{
    public bool IsEmpty => Id == 0;

    public bool IsEquipment => !IsEmpty && Kind < ItemKind.Goods;

    public bool LooksBroken => IsEquipment && Durability == 0;
}
