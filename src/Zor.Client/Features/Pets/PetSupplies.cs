/*
 * Tallies pet goods by kind: a count starts from the zero value and passes each bag slot through
 * With, which returns a copy with one number raised.
 */
namespace Zor.Client;

/// <summary>How many of each kind of pet goods the bag holds.</summary>
public readonly record struct PetSupplies(int NormalFood, int GrowthFood, int Essence, int Revives, int Books, int Resets, int ExpPills)
{
    /// <summary>
    /// The bare Food arm must stay below the two narrower ones, as it takes whatever food they
    /// leave. Kinds without a counter, such as Equip and Fragment, return the value unchanged.
    /// </summary>
    public PetSupplies With(GoodsPetUse use, int count) => use switch
    {
        { Kind: PetGoodsKind.Food, Food: PetFood.Normal } => this with { NormalFood = NormalFood + count },
        { Kind: PetGoodsKind.Food, Food: PetFood.Growth } => this with { GrowthFood = GrowthFood + count },
        { Kind: PetGoodsKind.Food } => this with { Essence = Essence + count },
        { Kind: PetGoodsKind.Revive } => this with { Revives = Revives + count },
        { Kind: PetGoodsKind.Book } => this with { Books = Books + count },
        { Kind: PetGoodsKind.Reset } => this with { Resets = Resets + count },
        { Kind: PetGoodsKind.Exp } => this with { ExpPills = ExpPills + count },
        _ => this,
    };
}
