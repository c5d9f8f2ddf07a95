/*
 * Keeps the loot piles in view as a flat list keyed by pile id. Apply and Remove keep one pile for
 * each id, and Nearest searches the list from a given point.
 */
namespace Zor.Client;

public readonly record struct GroundLootEntry(ItemKind Kind, ushort ItemId, int Quantity);

/// <summary>A pile of loot on the ground.</summary>
public sealed class GroundPile
{
    public int Id;
    public float X, Y;
    public List<GroundLootEntry> Entries = [];
}

/// <summary>The piles in view.</summary>
public sealed class GroundLootView
{
    readonly List<GroundPile> _piles = [];

    public IReadOnlyList<GroundPile> Piles => _piles;

    public void Apply(GroundPile pile)
    {
        // A repeated id replaces the old pile instead of standing beside it.
        Remove(pile.Id);
        _piles.Add(pile);
    }

    public void Remove(int pileId) => _piles.RemoveAll(pile => pile.Id == pileId);

    public void Clear() => _piles.Clear();

    /// <summary>The nearest pile within the range; 0 when none.</summary>
    public int Nearest(float x, float y, float range)
    {
        var nearest = 0;
        // Squares are compared to spare the root: range 2 accepts up to 4, the edge included, and
        // among equals the later pile wins.
        var best = range * range;
        foreach (var pile in _piles)
        {
            var distance = (pile.X - x) * (pile.X - x) + (pile.Y - y) * (pile.Y - y);
            if (distance > best) continue;
            (best, nearest) = (distance, pile.Id);
        }

        return nearest;
    }
}
