/*
 * Holds one effect as the config describes it, with one property for each value that skills can
 * use. Read builds it in a single initializer from the element, while the id and kind come from
 * EffectCatalog, which has already checked the id for duplicates. Fields are read alike for each
 * kind, so which of them matter depends on Kind and not on what was read. Two helpers deal with
 * the stats and the operator, which need more than a plain read.
 */
using System.Globalization;

namespace Zor.Shared;

/// <summary>
/// The element itself does not state its kind; EffectCatalog derives it from the section in which
/// the element stands.
/// </summary>
public enum EffectKind : byte
{
    Static = 0,
    Dynamic = 1,
    Passive = 2,
    Trigger = 3,
}

/// <summary>How an effect's stats combine with a character's.</summary>
public enum EffectOperator : byte
{
    /// <summary>
    /// The value 0, and also what ReadOperator gives for an empty operator.
    /// </summary>
    Multiply = 0,
    Add = 1,
}

/// <summary>
/// A new value needs both a property here and a line in Read; without the latter it keeps its
/// default for each effect.
/// </summary>
public sealed class EffectDefinition
{
    public int Id { get; private init; }
    public EffectKind Kind { get; private init; }
    /// <summary>
    /// Empty, not null, for an effect without "stats", so it can be walked without a check.
    /// </summary>
    public IReadOnlyDictionary<string, double> Stats { get; private init; } = new Dictionary<string, double>();
    public string Name { get; private init; } = "";
    public string Description { get; private init; } = "";
    /// <summary>
    /// Comes from the key "buff"; a few properties are named differently from their keys, so search
    /// Read for the key.
    /// </summary>
    public bool IsBuff { get; private init; }
    public bool Stacks { get; private init; }
    public bool EndsOnDeath { get; private init; }
    public int ReplaceId { get; private init; }
    /// <summary>
    /// Null when the config gives no time, which keeps that case apart from a given 0.
    /// </summary>
    public double? KeepSeconds { get; private init; }
    public EffectOperator Operator { get; private init; }
    public string SpecialEffect { get; private init; } = "";
    public double HpReduce { get; private init; }
    public double MpReduce { get; private init; }
    public double HpRestore { get; private init; }
    public double MpRestore { get; private init; }

    /// <summary>The effect that a trigger fires.</summary>
    public int TriggerEffectId { get; private init; }

    /// <summary>
    /// Read applies no range to this, so code that uses it cannot count on 0 to 100.
    /// </summary>
    public int ChancePercent { get; private init; }
    public string Feature { get; private init; } = "";
    public int IconId { get; private init; }
    public int SpecialLevel { get; private init; }
    public int Level { get; private init; }
    public int FeatureLevel { get; private init; }
    public int MaxStacks { get; private init; }
    public double MpRestorePercent { get; private init; }
    public double HpRestorePercent { get; private init; }
    public double AbsorbPercent { get; private init; }
    public double HealHpPercent { get; private init; }
    public string HarmType { get; private init; } = "";
    public bool ClearedInFight { get; private init; }
    public string TargetType { get; private init; } = "";
    public string TargetRange { get; private init; } = "";
    public double AreaRadius { get; private init; }

    /// <summary>The event that fires a trigger.</summary>
    public string TriggerOn { get; private init; } = "";

    /// <summary>
    /// Comes from the key "areaOfEffect", just as TriggerOn comes from "trigger" and
    /// TriggerEffectId from "effectId".
    /// </summary>
    public bool TriggerArea { get; private init; }
    public int MaxTargets { get; private init; }
    public double HealHp { get; private init; }
    public double MagicDamage { get; private init; }
    public string MagicHarmType { get; private init; } = "";
    public double AttackedMpRestore { get; private init; }
    public double AttackedMagicDamage { get; private init; }
    public string AttackedHarmType { get; private init; } = "";
    public double LifestealPercent { get; private init; }
    public double LifestealCapPercent { get; private init; }
    public double CooldownSeconds { get; private init; }

    /// <summary>
    /// Compares exactly, case included. An empty name matches the effects that have no special
    /// effect.
    /// </summary>
    public bool IsSpecial(string name) => SpecialEffect == name;

    /// <summary>
    /// Id and name with a space between, as in "12 Name", with the number written the same under
    /// each culture.
    /// </summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Id} {Name}");

    /// <summary>Initializers run in the order written, which is the order in which faults are reported.</summary>
    internal static EffectDefinition Read(JsonValue element, int id, EffectKind kind) => new()
    {
        Id = id,
        Kind = kind,
        Stats = ReadStats(element),
        Name = element.Text("name"),
        Description = element.Text("description"),
        IsBuff = element.Flag("buff"),
        Stacks = element.Flag("stacks"),
        EndsOnDeath = element.Flag("endsOnDeath"),
        ReplaceId = element.Int("replaceId"),
        KeepSeconds = element.Given("keepSeconds")?.AsNumber,
        Operator = ReadOperator(element),
        SpecialEffect = element.Text("specialEffect"),
        HpReduce = element.Number("hpReduce"),
        MpReduce = element.Number("mpReduce"),
        HpRestore = element.Number("hpRestore"),
        MpRestore = element.Number("mpRestore"),
        TriggerEffectId = element.Int("effectId"),
        ChancePercent = element.Int("chancePercent"),
        Feature = element.Text("feature"),
        IconId = element.Int("iconId"),
        SpecialLevel = element.Int("specialLevel"),
        Level = element.Int("level"),
        FeatureLevel = element.Int("featureLevel"),
        MaxStacks = element.Int("maxStacks"),
        MpRestorePercent = element.Number("mpRestorePercent"),
        HpRestorePercent = element.Number("hpRestorePercent"),
        AbsorbPercent = element.Number("absorbPercent"),
        HealHpPercent = element.Number("healHpPercent"),
        HarmType = element.Text("harmType"),
        ClearedInFight = element.Flag("clearedInFight"),
        TargetType = element.Text("targetType"),
        TargetRange = element.Text("targetRange"),
        AreaRadius = element.Number("areaRadius"),
        TriggerOn = element.Text("trigger"),
        TriggerArea = element.Flag("areaOfEffect"),
        MaxTargets = element.Int("maxTargets"),
        HealHp = element.Number("healHp"),
        MagicDamage = element.Number("magicDamage"),
        MagicHarmType = element.Text("magicHarmType"),
        AttackedMpRestore = element.Number("attackedMpRestore"),
        AttackedMagicDamage = element.Number("attackedMagicDamage"),
        AttackedHarmType = element.Text("attackedHarmType"),
        LifestealPercent = element.Number("lifestealPercent"),
        LifestealCapPercent = element.Number("lifestealCapPercent"),
        CooldownSeconds = element.Number("cooldownSeconds"),
    };

    /// <summary>
    /// Without "stats" the result is a new empty dictionary. Keys are taken as written, so stats
    /// that differ in case are separate, and a key that occurs twice would make ToDictionary throw.
    /// </summary>
    static Dictionary<string, double> ReadStats(JsonValue element) =>
        element.Given("stats")?.Members.ToDictionary(stat => stat.Key, stat => stat.Value.AsNumber) ?? [];

    /// <summary>
    /// Only the exact spellings count: "Add" adds, "Multiply" or nothing multiplies, and "add"
    /// throws. A misspelt operator thus stops the load instead of quietly multiplying.
    /// </summary>
    static EffectOperator ReadOperator(JsonValue element) => element.Text("operator") switch
    {
        "" or "Multiply" => EffectOperator.Multiply,
        "Add" => EffectOperator.Add,
        var text => throw new ConfigException(EffectCatalog.FileName,
            $"operator \"{text}\" chưa biết — chỉ có Multiply và Add", ConfigReader.LineOf(element, "operator")),
    };
}
