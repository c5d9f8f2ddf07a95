/*
 * Reads how one base class or role grows and attacks, and how a base class weighs its attributes
 * for combat power. StatCatalog calls both readers with a row whose key it has already matched to
 * an id. A base class row passes through StatProfile.Read and PowerWeights.Read, so it carries
 * both sets of fields; a role row needs only the first.
 */
namespace Zor.Shared;

/// <summary>How a base class or a role grows and fights.</summary>
public sealed class StatProfile
{
    public required string Key { get; init; }
    public double StrengthPara { get; init; }
    public double AgilityPara { get; init; }
    public double StaminaPara { get; init; }
    public double IntellectPara { get; init; }
    public double SpiritPara { get; init; }
    public double LuckyPara { get; init; }

    /// <summary>How much strength (A) and agility (B) count in the physical attack.</summary>
    public double AttackParaA { get; init; }
    public double AttackParaB { get; init; }
    public double AttackParaWeapon { get; init; }

    /// <summary>
    /// A whole number, read with Int, unlike the fractional factors above.
    /// </summary>
    public int DefensePerSpirit { get; init; }

    /// <summary>0 leaves the factor of a critical hit to the formula.</summary>
    public double CriticalMultiplier { get; init; }

    public WeaponType PlaceholderWeapon { get; init; }

    /// <summary>
    /// A written criticalMultiplier must lie between 1 and 100, so a file leaves the choice to the
    /// formula by omitting the key, not by writing 0.
    /// </summary>
    internal static StatProfile Read(Row row, IdCatalog ids) => new()
    {
        Key = row.Owner,
        StrengthPara = row.Number("strengthPara", 0, 1000),
        AgilityPara = row.Number("agilityPara", 0, 1000),
        StaminaPara = row.Number("staminaPara", 0, 1000),
        IntellectPara = row.Number("intellectPara", 0, 1000),
        SpiritPara = row.Number("spiritPara", 0, 1000),
        LuckyPara = row.Number("luckyPara", 0, 1000),
        AttackParaA = row.Number("attackParaA", 0, 1000),
        AttackParaB = row.Number("attackParaB", 0, 1000),
        AttackParaWeapon = row.Number("attackParaWeapon", 0, 1000),
        DefensePerSpirit = row.Int("defensePerSpirit", 0, 1000),
        CriticalMultiplier = row.OptionalNumber("criticalMultiplier", 1, 100),
        PlaceholderWeapon = ReadWeapon(row, ids),
    };

    static WeaponType ReadWeapon(Row row, IdCatalog ids)
    {
        // No key means no weapon, but a key that is present must be known to the id catalog; a
        // misspelt one is a fault and doesn't turn into None.
        if (!row.Has("placeholderWeaponType")) return WeaponType.None;
        var key = row.Text("placeholderWeaponType");
        return ids.Weapons.TryByKey(key, out var weapon)
            ? weapon.Id
            : throw row.Fault(
                $"\"{row.Owner}\" dùng loại vũ khí \"{key}\" không có trong {IdCatalog.FileName}", "placeholderWeaponType");
    }

    public override string ToString() => Key;
}

/// <summary>How much each attribute of a base class counts in its combat power.</summary>
public sealed record PowerWeights(
    double Strength, double Agility, double Stamina, double Intellect, double Spirit, double Lucky)
{
    public static PowerWeights Read(Row row)
    {
        return new(Weight("powerStrength"), Weight("powerAgility"), Weight("powerStamina"),
            Weight("powerIntellect"), Weight("powerSpirit"), Weight("powerLucky"));

        // One range for all six, so the weights stay comparable; 0 takes an attribute out of the
        // sum.
        double Weight(string field) => row.Number(field, 0, 1000);
    }
}
