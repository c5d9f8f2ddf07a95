namespace Zor.Shared;

public sealed record GoodsCategory(string Key, string DisplayName, int Index)
{
    public override string ToString() => Key;
}

/// <summary>What a skill book gives while it sits in a book slot.</summary>
/// <param name="SetBonus">Further points once every slot holds a book; the smallest of the books counts.</param>
public sealed record GoodsBook(int Points, int SetBonus);

/// <summary>A thing that stacks in the bag and is not worn: a potion, a card, a material, a book.</summary>
public sealed class GoodsDefinition
{
    public required string Key { get; init; }
    public required ushort Id { get; init; }
    public required string DisplayName { get; init; }
    public required GoodsCategory Category { get; init; }
    public required ItemQuality Quality { get; init; }
    public int StackSize { get; init; }
    public int Price { get; init; }
    public bool Exchangeable { get; init; }
    public string Description { get; init; } = "";
    public int IconId { get; init; }
    public GoodsUse? Use { get; init; }
    public GoodsBook? Book { get; init; }

    public bool IsQuestItem => Category.Key == ItemUseRules.QuestCategory;
    public bool IsEventMaterial => Category.Key == ItemUseRules.EventMaterialCategory;
    public bool IsEventBox => Use?.Kind == GoodsUseKind.EventBox;

    /// <summary>Whether a shop takes it.</summary>
    public bool Sellable =>
        !IsQuestItem && !IsEventMaterial && !IsEventBox && Book is null && Use is null or { ExpireDays: 0 };

    public override string ToString() => Key;
}
