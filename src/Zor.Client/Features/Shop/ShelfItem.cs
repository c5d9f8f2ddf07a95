namespace Zor.Client;

/// <summary>The kinds that a shop's goods can be narrowed to.</summary>
enum ShelfGroup : byte { All, Weapon, Armour, Jewelry, Goods }

/// <summary>A row of a shop with all that its place on the shelf depends on.</summary>
/// <param name="Entry">Its index among the shop's rows.</param>
/// <param name="Section">Sections lie in this order, each under its title.</param>
readonly record struct ShelfItem(int Entry, ShelfGroup Group, int Section, string SectionTitle, ushort Id)
{
    public int NeedLevel { get; init; }

    /// <summary>-1 for goods and for what the catalogs don't know.</summary>
    public int QualityRank { get; init; } = -1;
    public string QualityKey { get; init; } = "";

    /// <summary>Goods only: 0 heals, 1 restores something else, 2 is no medicine.</summary>
    public int GoodsLine { get; init; }

    /// <summary>Goods only.</summary>
    public long Price { get; init; }

    /// <summary>The player's character can't use it.</summary>
    public bool Unfit { get; init; }
}
