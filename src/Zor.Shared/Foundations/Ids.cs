/*
 * Wraps the catalog numbers in separate types, so that the compiler refuses, say, a weapon where a
 * faction is expected. Equality, order and hash rest on the number alone, while ToString asks
 * IdCatalog and so can change when another catalog is loaded.
 */
namespace Zor.Shared;

// The four small numbers that describe what a character is. 0 means none in each, and each prints
// as the key that the loaded roles file gives it.

public readonly record struct FactionId(byte Value) : IComparable<FactionId>
{
    /// <summary>
    /// Has no initializer because the default of the struct already has Value 0; an unset field or
    /// array element therefore equals None.
    /// </summary>
    public static readonly FactionId None;

    public bool IsNone => Value == 0;
    public int CompareTo(FactionId other) => Value.CompareTo(other.Value);
    public override int GetHashCode() => Value;
    public override string ToString() => IdCatalog.DescribeFaction(Value);
}

public readonly record struct BaseClassId(byte Value) : IComparable<BaseClassId>
{
    public static readonly BaseClassId None;

    public bool IsNone => Value == 0;
    public int CompareTo(BaseClassId other) => Value.CompareTo(other.Value);
    public override int GetHashCode() => Value;
    public override string ToString() => IdCatalog.DescribeBaseClass(Value);
}

public readonly record struct WeaponType(byte Value) : IComparable<WeaponType>
{
    public static readonly WeaponType None;

    public bool IsNone => Value == 0;
    public int CompareTo(WeaponType other) => Value.CompareTo(other.Value);
    public override int GetHashCode() => Value;
    public override string ToString() => IdCatalog.DescribeWeapon(Value);
}

/// <summary>
/// The one id here that is two bytes wide; IdCatalog.Build limits role ids to ushort.MaxValue to
/// match.
/// </summary>
public readonly record struct RoleId(ushort Value) : IComparable<RoleId>
{
    public static readonly RoleId None;

    public bool IsNone => Value == 0;
    public int CompareTo(RoleId other) => Value.CompareTo(other.Value);
    public override int GetHashCode() => Value;
    public override string ToString() => IdCatalog.DescribeRole(Value);
}
