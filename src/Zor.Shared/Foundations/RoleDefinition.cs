namespace Zor.Shared;

/// <summary>A role with the faction and base class it belongs to and the weapons it can hold.</summary>
public sealed record RoleDefinition(
    RoleId Role,
    string Key,
    string DisplayName,
    FactionId Faction,
    BaseClassId BaseClass,
    IReadOnlyList<WeaponType> Weapons)
{
    public bool CanHold(WeaponType weapon) => Weapons.Contains(weapon);

    public override string ToString() => Key;
}
