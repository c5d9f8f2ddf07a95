using System.Collections.Immutable;

namespace Zor.Shared;

/// <summary>What a complete set adds to its wearer.</summary>
public sealed class SetBonus
{
    /// <summary>The names of the values in the file, in the order in which they are listed to a player.</summary>
    public static readonly ImmutableArray<string> Fields =
    [
        "strength", "agility", "stamina", "intellect", "spirit", "lucky", "hp", "mp", "defense",
        "physicalCriticalLevel", "magicCriticalLevel", "hitLevel", "duckLevel",
        "sanctity", "umbra", "water", "fire", "soil",
    ];

    public static readonly SetBonus None = new(new int[18]);

    readonly int[] _values;

    internal SetBonus(int[] values)
    {
        _values = values;
        NonZero = [.. Fields.Zip(values, (field, value) => (field, value)).Where(pair => pair.value != 0)];
    }

    public int Strength => _values[0];
    public int Agility => _values[1];
    public int Stamina => _values[2];
    public int Intellect => _values[3];
    public int Spirit => _values[4];
    public int Lucky => _values[5];
    public int Hp => _values[6];
    public int Mp => _values[7];
    public int Defense => _values[8];
    public int PhysicalCriticalLevel => _values[9];
    public int MagicCriticalLevel => _values[10];
    public int HitLevel => _values[11];
    public int DuckLevel => _values[12];
    public MagicResistances Resistances => new(_values[13], _values[14], _values[15], _values[16], _values[17]);
    public Attributes Attributes => new(Strength, Agility, Stamina, Intellect, Spirit, Lucky);

    /// <summary>The values that add something, for a tooltip.</summary>
    public IReadOnlyList<(string Field, int Value)> NonZero { get; }

    /// <summary>The bonus as one more worn piece.</summary>
    public EquipmentStats ToEquipmentStats() => new(
        Defense, Resistances, Attributes, Hp, Mp, PhysicalCriticalLevel, MagicCriticalLevel,
        WeaponAttackBonus: 0, WeaponMagicAttack: 0, HitLevel, DuckLevel);
}
