/*
 * Turns the enhancement JSON into a catalog of hole prices, gem factors, stones and kill bonuses.
 * Load runs Parse first and puts the result in the static slot only if nothing threw, so a bad
 * file does not reach Current through it. Price queries look up a hole, counted from 0, and the
 * overloads with an item level multiply that price by the level's fee. EnhanceMath takes Holes,
 * ModulusAt and Bloody from here to total an item's gems and kills.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zor.Shared;

/// <summary>The bonus that a weapon earns by kills.</summary>
public sealed record BloodyEnhanceRules(
    int MaxLevel, int PveBaseCount, int PvpBaseCount, double AttackPercentPerLevel, int CriticalLevelPerLevel);

/// <summary>The blacksmith's numbers: gem holes, what gems add, stones and costs.</summary>
public sealed class EnhanceCatalog
{
    public const string FileName = "config/enhance.json";

    /// <summary>The cost of what cannot be done.</summary>
    public const int NotAvailable = int.MaxValue;

    static readonly CatalogSlot<EnhanceCatalog> Slot = new(FileName);

    readonly Dictionary<string, EnhanceStone> _stonesByKey = new(StringComparer.Ordinal);
    int[] _drillCosts = [];
    int[] _inlayCosts = [];
    int[] _removeCosts = [];
    StepTable _feeMultipliers = StepTable.Empty;

    EnhanceCatalog()
    {
    }

    public static EnhanceCatalog Current => Slot.Current;
    public static bool IsLoaded => Slot.IsLoaded;
    public static EnhanceCatalog Load(string json) => Slot.Set(Parse(json));
    public static EnhanceCatalog LoadFromFile(string path) => Load(Slot.ReadFile(path));
    public static void ResetForTests() => Slot.Clear();

    public int Holes { get; private set; }

    /// <summary>The first hole whose gems count by <see cref="High"/>.</summary>
    public int HighSide { get; private set; }

    public GemModulus Normal { get; private set; }
    public GemModulus High { get; private set; }
    public int RepairPriceDivisor { get; private set; }
    public IReadOnlyList<EnhanceStone> Stones { get; private set; } = [];
    /// <summary>
    /// Parse fills this from required members, so a parsed catalog has it even though the type
    /// allows null.
    /// </summary>
    public BloodyEnhanceRules? Bloody { get; private set; }

    public bool TryGetStone(string? key, [NotNullWhen(true)] out EnhanceStone? stone)
    {
        stone = null;
        return key is not null && _stonesByKey.TryGetValue(key, out stone);
    }

    /// <summary>
    /// With HighSide 4, positions 0 to 3 use Normal and 4 onward use High; with 0, every position
    /// from the first uses High.
    /// </summary>
    public GemModulus ModulusAt(int position) => position < HighSide ? Normal : High;

    public int DrillCost(int hole) => CostAt(_drillCosts, hole);
    public int InlayCost(int hole) => CostAt(_inlayCosts, hole);
    public int RemoveCost(int hole) => CostAt(_removeCosts, hole);
    /// <summary>
    /// The result is at least 1: a price of 30 with a multiplier of 0.01 gives 0.3, which rounds to
    /// 0 and is lifted to 1.
    /// </summary>
    public int DrillCost(int hole, int itemLevel) => Scaled(DrillCost(hole), itemLevel);
    public int InlayCost(int hole, int itemLevel) => Scaled(InlayCost(hole), itemLevel);
    public int RemoveCost(int hole, int itemLevel) => Scaled(RemoveCost(hole), itemLevel);

    public double FeeMultiplier(int itemLevel) => _feeMultipliers.Of(itemLevel, 1);

    /// <summary>
    /// As an unsigned number a negative hole becomes huge, so one comparison turns away both ends
    /// of the range.
    /// </summary>
    static int CostAt(int[] costs, int hole) => (uint)hole < (uint)costs.Length ? costs[hole] : NotAvailable;

    // What has a price never becomes free and never reads as not available.
    int Scaled(int cost, int itemLevel) => cost == NotAvailable
        ? NotAvailable
        : (int)Math.Clamp(Num.RoundAway(cost * FeeMultiplier(itemLevel)), 1, NotAvailable - 1);

    /// <summary>Reads an enhancement file without making it the current one.</summary>
    public static EnhanceCatalog Parse(string json)
    {
        var root = ConfigReader.ParseObject(FileName, json);
        var catalog = new EnhanceCatalog
        {
            Holes = ReadInt(root, "enhance", "holes", 1, 64),
            HighSide = ReadInt(root, "enhance", "highSide", 0, 64),
        };
        if (catalog.HighSide > catalog.Holes)
            throw new ConfigException(FileName,
                $"highSide {catalog.HighSide} lớn hơn số lỗ {catalog.Holes} — bảng hệ số cao sẽ không bao giờ dùng tới",
                ConfigReader.LineOf(root, "highSide"));
        catalog.Normal = ReadModulus(root, "normalModulus");
        catalog.High = ReadModulus(root, "highModulus");
        catalog.RepairPriceDivisor = ReadInt(root, "enhance", "repairPriceDivisor", 1, 10_000);
        // Holes has to be read before the price lists, because each must have exactly one price
        // per hole.
        catalog._drillCosts = ReadCosts(root, "drillCosts", catalog.Holes);
        catalog._inlayCosts = ReadCosts(root, "inlayCosts", catalog.Holes);
        catalog._removeCosts = ReadCosts(root, "removeCosts", catalog.Holes);
        catalog._feeMultipliers = ReadFees(root);
        catalog.Stones = [.. ConfigReader.RequireArray(FileName, root, "stones").Items.Select(ReadStone)];
        // A later stone with the same key replaces the earlier one in this index, while Stones
        // lists both.
        foreach (var stone in catalog.Stones) catalog._stonesByKey[stone.Key] = stone;
        catalog.Bloody = ReadBloody(root);
        return catalog;
    }

    /// <summary>
    /// Unlike Row.Keyed, this takes the owner as given, for values that have no "key" of their own.
    /// </summary>
    static Row Owned(JsonValue element, string table, string owner) => new(FileName, element, table, owner);

    /// <summary>A number that error texts call by its own name.</summary>
    static int ReadInt(JsonValue element, string table, string name, int min, int max) =>
        Owned(element, table, name).Int(name, min, max);

    static JsonValue RequireObject(JsonValue root, string name)
    {
        var member = ConfigReader.RequireField(FileName, root, name);
        ConfigReader.RequireObjectElement(FileName, member, name);
        return member;
    }

    /// <summary>
    /// The factors are fractions, not percents: EnhanceMath multiplies a base value by their sum,
    /// so 0.05 adds five percent.
    /// </summary>
    static GemModulus ReadModulus(JsonValue root, string name)
    {
        var row = Owned(RequireObject(root, name), name, name);
        return new(row.Number("nut", 0, 100), row.Number("thanh", 0, 100), row.Number("lapLanh", 0, 100));
    }

    static int[] ReadCosts(JsonValue root, string name, int holes)
    {
        var list = ConfigReader.RequireField(FileName, root, name);
        if (list.Kind != JsonKind.Array) throw new ConfigException(FileName, $"\"{name}\" phải là một mảng", list.Line);
        // Fractions are cut, so 12.9 costs 12. A number too large stops at int.MaxValue, the same
        // value as NotAvailable.
        int[] costs = [.. list.Items.Select(cost => cost.Kind == JsonKind.Number
            ? Num.Truncate(cost.AsNumber)
            : throw new ConfigException(FileName, $"\"{name}\" chỉ được chứa số", cost.Line))];
        return costs.Length == holes
            ? costs
            : throw new ConfigException(FileName, $"\"{name}\" có {costs.Length} giá nhưng có {holes} lỗ", list.Line);
    }

    static StepTable ReadFees(JsonValue root)
    {
        const string Name = "feeLevelMultipliers";
        var steps = root.Member(Name);
        // The member may be left out, but one that is present and not an array is an error.
        if (steps is null) return StepTable.Empty;
        return steps.Kind == JsonKind.Array
            ? StepTable.Read(FileName, steps, new(Name, "fromLevel", 1, "multiplier", 0.01, 1000, Name, "?"))
            : throw new ConfigException(FileName, $"\"{Name}\" phải là một mảng", steps.Line);
    }

    static EnhanceStone ReadStone(JsonValue element)
    {
        ConfigReader.RequireObjectElement(FileName, element, "stones");
        // The key is read under the table's name, since the stone has no other name yet; the
        // second row then lets later errors name the stone.
        var key = Owned(element, "stones", "stones").Text("key");
        var row = Owned(element, "stones", key);
        var use = row.Text("use");
        if (use is not ("Drill" or "Inlay"))
            throw row.Fault($"đá \"{key}\" có use \"{use}\" không hợp lệ (Drill / Inlay)", "use");
        // Both ends are included and count from 0, so 0 to 63 spans the 64 holes that "holes"
        // permits at most. Equal ends make a stone for a single hole.
        var from = row.Int("holesFrom", 0, 63);
        var to = row.Int("holesTo", 0, 63);
        if (from > to) throw row.Fault($"đá \"{key}\" có holesFrom {from} lớn hơn holesTo {to}", "holesFrom");
        // A drill stone returns before "chances" is looked up, so it needs none and carries zeros.
        return use == "Drill"
            ? new(key, StoneUse.Drill, from, to, 0, 0, 0)
            : ReadInlayStone(row, from, to);
    }

    static EnhanceStone ReadInlayStone(Row row, int from, int to)
    {
        var member = row.Required("chances");
        ConfigReader.RequireObjectElement(FileName, member, "chances");
        var chances = Owned(member, "chances", row.Owner);
        var chipped = chances.Int("nut", 0, 100);
        var success = chances.Int("thanh", 0, 100);
        var flash = chances.Int("lapLanh", 0, 100);
        var sum = chipped + success + flash;
        // EnhanceStone.LevelFor gives Flash to whatever roll the other two leave, so only a sum of
        // 100 makes the flash chance true. With 30, 60 and 10, rolls 1 to 30 are chipped, 31 to 90
        // succeed and 91 to 100 flash.
        return sum == 100
            ? new(row.Owner, StoneUse.Inlay, from, to, chipped, success, flash)
            : throw row.Fault($"đá \"{row.Owner}\" có tổng tỉ lệ {sum}, phải bằng 100", "chances");
    }

    static BloodyEnhanceRules ReadBloody(JsonValue root)
    {
        var bloody = RequireObject(root, "bloody");
        // A limit of 100 fits the byte in which EnhanceMath.Summarize hands levels out.
        var maxLevel = ReadInt(bloody, "bloody", "maxLevel", 1, 100);
        var pve = ReadInt(bloody, "bloody", "pveBaseCount", 1, 1_000_000);
        var pvp = ReadInt(bloody, "bloody", "pvpBaseCount", 1, 1_000_000);
        // What each level gives stands in a second required member of the root, yet its range
        // errors name the "bloody" table too.
        var reward = RequireObject(root, "_placeholder_bloody_reward");
        return new(maxLevel, pve, pvp,
            Owned(reward, "bloody", "attackPercentPerLevel").Number("attackPercentPerLevel", 0, 1000),
            ReadInt(reward, "bloody", "criticalLevelPerLevel", 0, 1000));
    }
}
