namespace Zor.Client;

public readonly record struct GroundLootEntry(ItemKind Kind, ushort ItemId, int Quantity);

/// <summary>A pile of loot on the ground.</summary>
public sealed class GroundPile
{
    public int Id;
    public float X, Y;
    public List<GroundLootEntry> Entries = [];
}

/// <summary>The piles of loot that the server has told of on this map.</summary>
public sealed class GroundLootView
{
    readonly Dictionary<int, GroundPile> _piles = [];

    public int Count => _piles.Count;

    public Dictionary<int, GroundPile>.ValueCollection All => _piles.Values;

    /// <summary>Adds a pile, or replaces the one with the same id.</summary>
    public void Apply(GroundPile pile) => _piles[pile.Id] = pile;

    public void Remove(int pileId) => _piles.Remove(pileId);

    public void Clear() => _piles.Clear();

    /// <summary>The nearest pile within the range; 0 when none.</summary>
    public int Nearest(float x, float y, float range)
    {
        var nearest = 0;
        var best = range * range;
        foreach (var pile in _piles.Values)
        {
            var distance = (pile.X - x) * (pile.X - x) + (pile.Y - y) * (pile.Y - y);
            if (distance <= best) (best, nearest) = (distance, pile.Id);
        }

        return nearest;
    }
}
