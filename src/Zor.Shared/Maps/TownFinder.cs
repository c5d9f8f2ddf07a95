namespace Zor.Shared;

/// <summary>Finds the town to which a faction's people return.</summary>
public static class TownFinder
{
    /// <summary>A peaceful map of the faction without monsters; with an NPC catalog it must have a shop too.</summary>
    public static bool IsTown(MapDefinition? map, NpcCatalog? npcs, string? factionKey) =>
        map is { Instanced: false, PkRule: PkRule.Duel, Contested: false, MonsterMaxLevel: 0, Faction.Length: > 0 }
        && map.Faction == factionKey
        && (npcs is null || npcs.OnMap(map.Key).Exists(npc => npc.Offers(NpcFunction.Shop)));

    /// <summary>
    /// Whether the people of a camp trade on a map that belongs to nobody and that nobody fights about. It takes in whoever
    /// falls there: the next town may lie several lands away.
    /// </summary>
    public static bool IsCampLand(MapDefinition map, NpcCatalog npcs) =>
        map is { Instanced: false, PkRule: PkRule.Duel, Contested: false, Faction.Length: 0 }
        && npcs.OnMap(map.Key).Exists(npc => npc.Offers(NpcFunction.Shop));

    /// <summary>The nearest town through gates that the level may pass, else the faction's home map.</summary>
    public static MapDefinition? Nearest(
        MapCatalog? maps, NpcCatalog? npcs, MapDefinition? from, string? factionKey, int level)
    {
        if (maps is null) return null;
        var queue = new Queue<MapDefinition>();
        var visited = new HashSet<string>();
        if (from is not null && visited.Add(from.Key)) queue.Enqueue(from);
        while (queue.TryDequeue(out var map))
        {
            if (IsTown(map, npcs, factionKey)) return map;
            foreach (var gate in map.Gates)
                if (gate.ToMap is { Instanced: false } next && gate.NeedLevel <= level && visited.Add(next.Key))
                    queue.Enqueue(next);
        }

        return maps.HomeFor(factionKey);
    }
}
