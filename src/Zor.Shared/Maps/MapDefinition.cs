namespace Zor.Shared;

/// <summary>One map as the maps file describes it. Only its walk grid comes later.</summary>
public sealed class MapDefinition(
    string key, string displayName, PkRule pkRule, int zoneCapacity, int zoneCapacityHard, double entryX,
    double entryY, IReadOnlyList<MapGate> gates)
{
    public IReadOnlyList<MapGate> Gates => gates;
    public PkRule PkRule => pkRule;
    public string Key => key;
    public string DisplayName => displayName;

    /// <summary>How many players a zone of the map should hold, and how many it takes at most.</summary>
    public int ZoneCapacity => zoneCapacity;

    /// <inheritdoc cref="ZoneCapacity"/>
    public int ZoneCapacityHard => zoneCapacityHard;

    public double EntryX => entryX;
    public double EntryY => entryY;

    /// <summary>The layout file's id; 0 when the map has none.</summary>
    public int LayoutId { get; internal set; }

    /// <summary>Size in world units; 0 when the file does not say.</summary>
    public int Width { get; internal set; }

    /// <inheritdoc cref="Width"/>
    public int Height { get; internal set; }

    public int MonsterMinLevel { get; internal set; }
    public int MonsterMaxLevel { get; internal set; }

    /// <summary>The owning faction's key; empty when the map belongs to none.</summary>
    public string Faction { get; internal set; } = "";

    public bool Contested { get; internal set; }
    public double ExperienceMultiplier { get; internal set; } = 1;

    /// <summary>A floor of a dungeon, made anew for each party.</summary>
    public bool Instanced { get; internal set; }

    public string RespawnWhileAlive { get; internal set; } = "";

    public MapGrid? Grid { get; private set; }

    public (float X, float Y) EntryPoint => ((float)entryX, (float)entryY);

    public bool FactionsFight => pkRule == PkRule.Territory || (pkRule == PkRule.Duel && Contested);

    public bool IsForeignTerritoryFor(string? factionKey) =>
        pkRule == PkRule.Territory && !string.IsNullOrEmpty(factionKey) && factionKey != Faction;

    /// <summary>The first gate that holds the point.</summary>
    public MapGate? GateAt(double x, double y)
    {
        foreach (var gate in gates)
            if (gate.Contains(x, y)) return gate;
        return null;
    }

    /// <summary>The way on foot; it goes round gates in which it neither begins nor ends. Without a grid it is straight.</summary>
    public List<(float X, float Y)> FindPath(float fromX, float fromY, float toX, float toY, int maxExpanded) =>
        Grid?.FindPath(
            fromX, fromY, toX, toY, maxExpanded, [.. gates.Where(gate => !gate.Contains(fromX, fromY) && !gate.Contains(toX, toY))])
        ?? [(toX, toY)];

    /// <summary>Whether a straight way leads through a gate in which it neither begins nor ends.</summary>
    public bool HasGateBetween(float ax, float ay, float bx, float by)
    {
        for (var i = 0; i < gates.Count; i++)
            if (gates[i].IsCrossedBy(ax, ay, bx, by) && !gates[i].Contains(ax, ay) && !gates[i].Contains(bx, by)) return true;
        return false;
    }

    public void AttachGrid(MapGrid grid) => Grid = grid;

    public override string ToString() => key;
}
