/*
 * Describes one weapon as the catalog holds it, together with its type and the moment it binds to
 * its owner; the values are set while WeaponCatalog reads its rows and cannot be assigned
 * afterwards.
 */
namespace Zor.Shared;

/// <summary>When a weapon becomes its owner's own and can no longer be traded.</summary>
public enum BindType : byte
{
    None = 0,
    /// <summary>
    /// Trade is refused for such a weapon even while it is not yet marked as bound; see
    /// TradeRules.Tradeable.
    /// </summary>
    OnPickup = 1,
    /// <summary>
    /// Can still be traded until it is bound, provided that Exchangeable is true.
    /// </summary>
    OnEquip = 2,
}

/// <summary>A weapon type of the roles file with its rhythm.</summary>
/// <param name="ImmobilityTime">Seconds between two attacks.</param>
public sealed record WeaponTypeStats(WeaponType Type, string Key, string DisplayName, double ImmobilityTime)
{
    public override string ToString() => Key;
}

public sealed class WeaponDefinition
{
    public required string Key { get; init; }
    public required ushort Id { get; init; }
    public required string DisplayName { get; init; }
    public required WeaponTypeStats Type { get; init; }
    public required ItemQuality Quality { get; init; }
    public int NeedLevel { get; init; }
    /// <summary>
    /// ReadRange makes sure that this is not above MaxAttack, and likewise for the magic pair.
    /// </summary>
    public int MinAttack { get; init; }
    public int MaxAttack { get; init; }
    public int MagicMinDamage { get; init; }
    public int MagicMaxDamage { get; init; }

    /// <summary>Reach in tiles.</summary>
    public double AttackRange { get; init; }

    public int Durability { get; init; }
    /// <summary>
    /// Serves as the shop price when a shop row gives none, and as the base of the resale value.
    /// </summary>
    public int Price { get; init; }
    public BindType Bind { get; init; }
    public bool Exchangeable { get; init; }
    public int Stamina { get; init; }
    public int Agility { get; init; }
    public int Strength { get; init; }
    public int Intellect { get; init; }
    public int Spirit { get; init; }
    public int Lucky { get; init; }
    public int PhysicalCriticalLevel { get; init; }
    public int MagicCriticalLevel { get; init; }
    public int SpriteId { get; init; }
    public int AnimId { get; init; }
    public int IconId { get; init; }
    public int LightId { get; init; }
    public int LightAnimId { get; init; }

    /// <summary>
    /// The arguments go by position and in another order than the properties above: Strength comes
    /// first and Stamina third. The two critical levels are not part of it.
    /// </summary>
    public Attributes Bonus => new(Strength, Agility, Stamina, Intellect, Spirit, Lucky);

    public double ImmobilityTime => Type.ImmobilityTime;

    public override string ToString() => Key;
}
