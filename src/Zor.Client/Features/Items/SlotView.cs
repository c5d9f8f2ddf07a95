namespace Zor.Client;

/// <summary>A slot of the bag, the worn items or the storage as it is shown.</summary>
/// <param name="Id">0 for an empty slot.</param>
/// <param name="Gems">How many gems of each grade it holds, as <see cref="GemPack"/> packs them.</param>
public readonly record struct SlotView(ItemKind Kind, ushort Id, int Quantity, int Durability, ushort Gems)
{
    public bool IsEmpty => Id == 0;

    public bool IsEquipment => !IsEmpty && Kind < ItemKind.Goods;

    /// <summary>
    /// Whether it is what a menu or question was opened for. Weapons, armour and goods count separately, and copies differ
    /// by their gems; number and wear may have changed meanwhile.
    /// </summary>
    public bool IsSame(SlotView other) => (Kind, Id, Gems) == (other.Kind, other.Id, other.Gems);

    public bool LooksBroken => IsEquipment && Durability == 0;
}
