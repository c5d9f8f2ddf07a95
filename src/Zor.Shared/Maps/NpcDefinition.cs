namespace Zor.Shared;

public enum NpcFunction : byte
{
    None = 0,
    ClassAdvance = 1,
    Shop = 2,
    Blacksmith = 3,
    Quest = 4,
    Dungeon = 5,
    Quiz = 6,

    /// <summary>Offered by running events, never by the file.</summary>
    Event = 7,
}

public static class NpcRules
{
    /// <summary>Tiles within which a player may speak to an NPC.</summary>
    public const double InteractRange = 4;

    /// <summary>How much further away the player may drift before the dialogue closes.</summary>
    public const double InteractSlack = 1;

    /// <summary>How far from an NPC the windows of his services stay open and his orders are taken.</summary>
    public const double ServiceRange = 6;
}

public sealed class NpcDefinition
{
    public required string Key { get; init; }
    public required string MapKey { get; init; }
    public required string DisplayName { get; init; }
    public double X { get; init; }
    public double Y { get; init; }
    public required string Hello { get; init; }
    public required IReadOnlyList<NpcFunction> Functions { get; init; }
    public int SpriteId { get; init; }
    public int AnimId { get; init; }
    public bool Exchange { get; init; }

    /// <summary>Keeps the players' storage.</summary>
    public bool Storage { get; init; }

    public bool Offers(NpcFunction function) => Functions.Contains(function);

    public double DistanceSquaredTo(double x, double y) => (x - X) * (x - X) + (y - Y) * (y - Y);

    public override string ToString() => Key;
}
