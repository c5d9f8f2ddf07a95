namespace Zor.Shared;

/// <summary>A place on the body that holds one worn piece.</summary>
public sealed record EquipmentSlot(string Key, string DisplayName, int Index)
{
    public override string ToString() => Key;
}

/// <summary>A kind of armour and the base classes that may wear it; an empty list means all.</summary>
public sealed record ArmorType(string Key, string DisplayName, IReadOnlyList<string> BaseClasses)
{
    public bool Allows(IdCatalog ids, BaseClassId baseClass) =>
        BaseClasses.Count == 0 || BaseClasses.Contains(ids.BaseClasses.KeyOf(baseClass));

    public override string ToString() => Key;
}

/// <summary>A piece of armour or jewellery.</summary>
public sealed class ItemDefinition
{
    public required string Key { get; init; }
    public required ushort Id { get; init; }
    public required string DisplayName { get; init; }
    public required EquipmentSlot Slot { get; init; }
    public required ArmorType Type { get; init; }
    public required ItemQuality Quality { get; init; }
    public MagicResistances Resistances { get; init; }
    public int NeedLevel { get; init; }
    public int Defense { get; init; }
    public int Durability { get; init; }
    public int Price { get; init; }
    public int Strength { get; init; }
    public int Agility { get; init; }
    public int Stamina { get; init; }
    public int Intellect { get; init; }
    public int Spirit { get; init; }
    public int Lucky { get; init; }
    public int Hp { get; init; }
    public int Mp { get; init; }
    public int PhysicalCriticalLevel { get; init; }
    public int MagicCriticalLevel { get; init; }
    public int HitLevel { get; init; }
    public int DuckLevel { get; init; }
    public double PhysicalDamagePercent { get; init; }
    public double MagicDamagePercent { get; init; }

    /// <summary>One of <see cref="ClassLines.All"/>, or none for a piece that suits everyone.</summary>
    public string? ClassLine { get; init; }

    public int SpriteId { get; init; }
    public int AnimId { get; init; }
    public int IconId { get; init; }

    public Attributes Bonus => new(Strength, Agility, Stamina, Intellect, Spirit, Lucky);

    /// <summary>The name without the class line in brackets that a piece made for one line carries.</summary>
    public string BaseName
    {
        get
        {
            var cut = ClassLine is null ? -1 : DisplayName.LastIndexOf(" (", StringComparison.Ordinal);
            return cut > 0 ? DisplayName[..cut] : DisplayName;
        }
    }

    public override string ToString() => Key;
}
