/*
 * Reads the numbers that govern pets from the "rules" object of a config and keeps them for the
 * rest of the program. PetRules.Read goes through one Row: first the single values with their
 * ranges, then a check across the feeding values, then the hunger steps and the pet qualities.
 * PetQualityRule.Read turns each entry of "qualities" into one rule, whose position in the list is
 * its index. Setters are private or init-only, so other classes can read the rules but not assign
 * them.
 */
namespace Zor.Shared;

/// <summary>What one pet quality is worth; its place in the list is the pet's quality index.</summary>
public sealed class PetQualityRule
{
    /// <summary>
    /// The key that PetSpecies compares its own quality with, letter for letter.
    /// </summary>
    public string Quality { get; private init; } = "";

    /// <summary>Damage in percent of the owner's attack at level 1 and at the level cap.</summary>
    public double PercentAtFirst { get; private init; }

    /// <inheritdoc cref="PercentAtFirst"/>
    public double PercentAtCap { get; private init; }

    /// <summary>Added to each of the owner's six attributes.</summary>
    public int AttributeBonus { get; private init; }

    /// <summary>Level minutes gained in a fed minute, in halves.</summary>
    public double LevelSpeed { get; private init; } = 1;

    /// <summary>
    /// Handed to Select by PetRules.Read, once for each entry of "qualities", so list positions
    /// follow the config.
    /// </summary>
    internal static PetQualityRule Read(Row row)
    {
        // The key is read first because the row is rebuilt with it as owner, and the fault below
        // quotes it.
        var quality = row.Text("quality");
        row = row.Inside(row.Element, owner: quality);
        // A missing "levelSpeed" means 1, the plain speed of one level minute a minute.
        var speed = row.OptionalNumber("levelSpeed", 1, 10, absent: 1);
        // Doubling turns the allowed steps of a half into whole numbers: 1.5 gives 3 and passes,
        // 1.25 gives 2.5 and is refused. Doubling a double is exact here, so no rounding can let a
        // wrong value through.
        if (!double.IsInteger(speed * 2))
            throw row.Fault($"\"levelSpeed\" của phẩm \"{quality}\" phải là số nguyên hoặc lẻ 0,5", "levelSpeed");
        return new()
        {
            Quality = quality,
            LevelSpeed = speed,
            PercentAtFirst = row.Number("percentAtFirst", 0, 1000),
            PercentAtCap = row.Number("percentAtCap", 0, 1000),
            AttributeBonus = row.Int("attributeBonus", 0, 100000),
        };
    }
}

/// <summary>The numbers that govern every pet.</summary>
public sealed class PetRules
{
    /// <summary>
    /// The values written beside the properties count only for a PetRules made with new() alone.
    /// Read assigns each property from the config, so changing a default here does not change rules
    /// that were read.
    /// </summary>
    public int RosterSize { get; private set; } = 10;
    public int CarrySlots { get; private set; } = 2;

    /// <summary>Minutes for which an egg must be carried.</summary>
    public int HatchMinutes { get; private set; } = 60;

    /// <summary>
    /// The cap on feeding. Read refuses a config in which HatchFeeding, ReviveFeeding or
    /// EvolveFeeding is above it; being equal is allowed, as with EvolveFeeding at 300 by default.
    /// </summary>
    public int FeedMax { get; private set; } = 300;
    /// <summary>
    /// May be 0 in the config, which means no loss of feeding per minute.
    /// </summary>
    public int FeedDecayPerMinute { get; private set; } = 2;
    public int HatchFeeding { get; private set; } = 250;
    public int ReviveFeeding { get; private set; } = 250;
    public int EvolveFeeding { get; private set; } = 300;
    public int GrowthPointsToEvolve { get; private set; } = 3;
    public int FightPointsPerEvolvePoint { get; private set; } = 15;
    /// <summary>
    /// May be 0, unlike FightPointsPerEvolvePoint, which is at least 1 and so can be divided by.
    /// </summary>
    public int MaxEvolvePoints { get; private set; } = 15;

    /// <summary>The feeding above which an adult's minutes count as healthy.</summary>
    public int HealthyAbove { get; private set; } = 200;

    public int HealthyMinutesPerFightPoint { get; private set; } = 60;
    public int AbilityMax { get; private set; } = 10;
    public double RagePercent { get; private set; } = 10;
    public double WitPercent { get; private set; } = 5;
    public double AgilePercent { get; private set; } = 3;
    public double AttackSeconds { get; private set; } = 2;
    public double ReachBonus { get; private set; } = 2;
    /// <summary>
    /// A share from 0 to 1, not a percentage: 0.7 stands for 70 percent. HealMpBelow is written the
    /// same way.
    /// </summary>
    public double HealHpBelow { get; private set; } = 0.7;
    public double HealMpBelow { get; private set; } = 0.5;
    public int AreaMaxTargets { get; private set; } = 8;
    /// <summary>
    /// Read keeps both heal divisors at 1 or more, so a division by them cannot meet zero.
    /// </summary>
    public double HealHpDivisor { get; private set; } = 20;
    public double HealMpDivisor { get; private set; } = 40;

    /// <summary>The share of its damage that a pet deals while its feeding is above a threshold; thresholds fall.</summary>
    public IReadOnlyList<(int Above, double Factor)> Hunger { get; private set; } = [];

    /// <summary>
    /// The order is part of the data, because PetRecord.Quality holds a position in this list and
    /// not a key.
    /// </summary>
    public IReadOnlyList<PetQualityRule> Qualities { get; private set; } = [];

    /// <summary>Initializers run in the order written, which is the order in which faults are reported.</summary>
    internal static PetRules Read(string file, JsonValue root)
    {
        // The numbers sit one level down, in the field "rules" of the root, and this must be there
        // before a row can be made over it.
        var value = ConfigReader.RequireField(file, root, "rules");
        var row = new Row(file, value, "rules", "");
        var rules = new PetRules
        {
            RosterSize = row.Int("rosterSize", 1, 100),
            CarrySlots = row.Int("carrySlots", 1, 4),
            HatchMinutes = row.Int("hatchMinutes", 1, 100000),
            FeedMax = row.Int("feedMax", 1, 100000),
            FeedDecayPerMinute = row.Int("feedDecayPerMinute", 0, 100000),
            HatchFeeding = row.Int("hatchFeeding", 1, 100000),
            ReviveFeeding = row.Int("reviveFeeding", 1, 100000),
            EvolveFeeding = row.Int("evolveFeeding", 1, 100000),
            GrowthPointsToEvolve = row.Int("growthPointsToEvolve", 1, 100),
            FightPointsPerEvolvePoint = row.Int("fightPointsPerEvolvePoint", 1, 100000),
            MaxEvolvePoints = row.Int("maxEvolvePoints", 0, 1000),
            HealthyAbove = row.Int("healthyAbove", 0, 100000),
            HealthyMinutesPerFightPoint = row.Int("healthyMinutesPerFightPoint", 1, 100000),
            AbilityMax = row.Int("abilityMax", 0, 100),
            RagePercent = row.Number("ragePercent", 0, 1000),
            WitPercent = row.Number("witPercent", 0, 1000),
            AgilePercent = row.Number("agilePercent", 0, 9),
            AttackSeconds = row.Number("attackSeconds", 0.2, 60),
            ReachBonus = row.Number("reachBonus", 0, 20),
            HealHpBelow = row.Number("healHpBelow", 0, 1),
            HealMpBelow = row.Number("healMpBelow", 0, 1),
            AreaMaxTargets = row.Int("areaMaxTargets", 1, 100),
            HealHpDivisor = row.Number("healHpDivisor", 1, 100000),
            HealMpDivisor = row.Number("healMpDivisor", 1, 100000),
        };
        // Needs three values and the cap together, so it waits until the initializer is done. With
        // feedMax 300 and feedings of 250, 250 and 300 the largest is 300 and passes; 301 would
        // throw.
        if (Math.Max(rules.HatchFeeding, Math.Max(rules.ReviveFeeding, rules.EvolveFeeding)) > rules.FeedMax)
            throw row.Fault("hatchFeeding / reviveFeeding / evolveFeeding vượt feedMax");
        // Read after the feeding check, so a fault there is reported before one in "hunger" or
        // "qualities".
        rules.Hunger = ReadHunger(row);
        // Keeps the order of the config array. Inserting an entry in the middle moves each later
        // quality up by one, and with it what a stored index means.
        rules.Qualities = [.. row.Objects("qualities", "qualities").Select(PetQualityRule.Read)];
        return rules;
    }

    /// <summary>
    /// Builds the steps in config order and insists that the thresholds fall strictly. A lookup can
    /// then walk from the start and stop at the first threshold below the pet's feeding: with steps
    /// at 200 and 100, a feeding of 150 passes over 200 and stops at 100.
    /// </summary>
    static List<(int Above, double Factor)> ReadHunger(Row rules)
    {
        var hunger = new List<(int Above, double Factor)>();
        foreach (var row in rules.Objects("hunger", "hunger"))
        {
            var above = row.Int("above", 0, 100000);
            // The first step has nothing before it to compare with. Equal thresholds are refused
            // too, since the second of them could never be reached: 200 then 100 passes, 100 then
            // 100 throws.
            if (hunger.Count > 0 && above >= hunger[^1].Above) throw row.Fault("\"hunger\" phải xếp ngưỡng giảm dần");
            hunger.Add((above, row.Number("factor", 0, 10)));
        }

        return hunger;
    }
}
