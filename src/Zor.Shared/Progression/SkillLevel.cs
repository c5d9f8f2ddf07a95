/*
 * Holds the data of one skill level and reads it from JSON. SkillCatalog calls Read for each entry
 * of a skill's "levels", passing the roles already read, and the helpers below turn nested or
 * named values into lists, maps and enums. Names that are not known and passives for roles that do
 * not learn the skill throw a ConfigException, which stops the loading of the whole catalog. A
 * level is fixed once read, except for its element and hit requirement, which SetMagic replaces.
 */
namespace Zor.Shared;

/// <summary>
/// Read from "targetType" by ReadName. Self is the zero value, so a level without that field
/// targets the caster.
/// </summary>
public enum SkillTarget : byte
{
    Self = 0,
    Enemy = 1,
    Ally = 2,
    Dead = 3,
    Target = 4,
    Owner = 5,
}

/// <summary>
/// Read from "targetRange"; without that field a level gets Single, the zero value.
/// </summary>
public enum SkillReach : byte
{
    Single = 0,
    Team = 1,
    Group = 2,
}

/// <summary>
/// A distance of 4 thus reaches 4 * 1.5 = 6 tiles.
/// </summary>
public static class SkillReachRules
{
    /// <summary>A level's distance times this is its reach in tiles.</summary>
    public const double DistanceScale = 1.5;
}

/// <summary>A buff or debuff that a skill applies.</summary>
public readonly record struct SkillEffectRef(int EffectId, bool Unresolved, int Times, int ChancePercent);

/// <summary>One level of a skill: its costs, what it does and how that looks.</summary>
public sealed class SkillLevel
{
    /// <summary>
    /// One empty map shared by the levels that have no table of their own, so PassiveEffectFor
    /// needs no null check.
    /// </summary>
    static readonly IReadOnlyDictionary<RoleId, int> NoRolePassives = new Dictionary<RoleId, int>();

    /// <summary>
    /// SkillDefinition.At searches for this number, not for a position in the list, so gaps are
    /// allowed and the first of two equal levels is the one found.
    /// </summary>
    public int Level { get; private init; }

    /// <summary>Describes the state before the skill is learnt; its costs count all the same.</summary>
    public bool Unlearned { get; private init; }

    /// <summary>The price of the next level, not of this one.</summary>
    public int NeedSkillPoint { get; private init; }

    /// <inheritdoc cref="NeedSkillPoint"/>
    public int NeedMoney { get; private init; }

    public double CooldownSeconds { get; private init; }
    public double ManaCost { get; private init; }
    public double HpCost { get; private init; }
    public double Distance { get; private init; }
    public double CastSeconds { get; private init; }
    public double Threat { get; private init; }
    public SkillTarget Target { get; private init; }
    public SkillReach Reach { get; private init; }
    public bool AreaOfEffect { get; private init; }
    public double AreaRadius { get; private init; }
    public int MaxTargets { get; private init; }
    public double WeaponDamageMultiplier { get; private init; }
    public double PhysicalDamage { get; private init; }
    public double MagicDamage { get; private init; }
    public double HealHp { get; private init; }
    public double HealMp { get; private init; }
    /// <summary>
    /// The passive for roles that have no entry in RolePassiveEffectIds.
    /// </summary>
    public int PassiveEffectId { get; private init; }
    public int TriggerEffectId { get; private init; }
    /// <summary>
    /// This and NeedHit have a setter instead of init, because SetMagic changes them after reading.
    /// </summary>
    public MagicElement Element { get; private set; }
    public bool NeedHit { get; private set; }
    public double RevivePercent { get; private init; }
    /// <summary>
    /// An absent field gives 1 here; Read makes this exception for no other number.
    /// </summary>
    public double MagicAttackScale { get; private init; }
    public double HealHpPercent { get; private init; }
    /// <summary>
    /// True only for the exact text "Magic" in "damageKind"; another text, another kind of value or
    /// none gives false. AreaAroundCaster follows the same rule with "Caster".
    /// </summary>
    public bool IsMagic { get; private init; }
    public bool AreaAroundCaster { get; private init; }
    /// <summary>
    /// Empty, not null, when the field is absent or not a string.
    /// </summary>
    public string Cleanses { get; private init; } = "";
    public int CleanseCount { get; private init; }
    public int CleanseChance { get; private init; }
    public int CleanseMaxLevel { get; private init; }
    public string Description { get; private init; } = "";
    public int CastSpriteId { get; private init; }
    public int CastAnimId { get; private init; }
    public int CastHeight { get; private init; }
    public int CastLayer { get; private init; }

    /// <summary>The cast art has an animation for each of four directions.</summary>
    public bool CastDirectional { get; private init; }

    public int HitSpriteId { get; private init; }
    public int HitAnimId { get; private init; }
    public int HitHeight { get; private init; }
    public IReadOnlyList<SkillEffectRef> Effects { get; private init; } = [];
    /// <summary>
    /// Its keys are roles that learn the skill, which ReadRolePassives enforces.
    /// </summary>
    public IReadOnlyDictionary<RoleId, int> RolePassiveEffectIds { get; private init; } = NoRolePassives;

    /// <summary>
    /// With a PassiveEffectId of 7 and a table that gives role A 9, A gets 9 and other roles get 7.
    /// An entry of 0 wins as well, since only its presence counts.
    /// </summary>
    public int PassiveEffectFor(RoleId role) => RolePassiveEffectIds.GetValueOrDefault(role, PassiveEffectId);

    /// <summary>
    /// Changes this object in place, so whoever holds the same level sees the new values. Parsing
    /// the skills again creates new levels from the texts, and a change made here has to be
    /// repeated on them.
    /// </summary>
    public void SetMagic(MagicElement element, bool needHit) => (Element, NeedHit) = (element, needHit);

    /// <summary>Initializers run in the order written, which is the order in which faults are reported.</summary>
    internal static SkillLevel Read(JsonValue level, string skill, IReadOnlyList<RoleId> roles, IdCatalog ids) => new()
    {
        Effects = ReadEffects(level),
        Level = Num.Saturate(level.Required("level").AsInteger),
        Unlearned = level.Flag("unlearned"),
        NeedSkillPoint = level.Int("needSkillPoint"),
        NeedMoney = level.Int("needMoney"),
        CooldownSeconds = level.Number("cooldownSeconds"),
        ManaCost = level.Number("manaCost"),
        HpCost = level.Number("hpCost"),
        Distance = level.Number("distance"),
        CastSeconds = level.Number("castSeconds"),
        Threat = level.Number("threat"),
        Target = ReadName<SkillTarget>(level, "targetType"),
        Reach = ReadName<SkillReach>(level, "targetRange"),
        AreaOfEffect = level.Flag("areaOfEffect"),
        AreaRadius = level.Number("areaRadius"),
        MaxTargets = level.Int("maxTargets"),
        WeaponDamageMultiplier = level.Number("weaponDamageMultiplier"),
        PhysicalDamage = level.Number("physicalDamage"),
        MagicDamage = level.Number("magicDamage"),
        HealHp = level.Number("healHp"),
        HealMp = level.Number("healMp"),
        PassiveEffectId = level.Int("passiveEffectId"),
        TriggerEffectId = level.Int("triggerEffectId"),
        Element = MagicElements.FromHarmType(TextOnly(level, "magicHarmType")),
        NeedHit = level.Flag("needHit"),
        RevivePercent = level.Number("revivePercent"),
        MagicAttackScale = level.Member("magicAttackScale") is null ? 1 : level.Number("magicAttackScale"),
        HealHpPercent = level.Number("healHpPercent"),
        IsMagic = TextOnly(level, "damageKind") == "Magic",
        AreaAroundCaster = TextOnly(level, "areaBase") == "Caster",
        Cleanses = TextOnly(level, "cleanses") ?? "",
        CleanseCount = level.Int("cleanseCount"),
        CleanseChance = level.Int("cleanseChance"),
        CleanseMaxLevel = level.Int("cleanseMaxLevel"),
        Description = TextOnly(level, "description") ?? "",
        CastSpriteId = level.Int("castSpriteId"),
        CastAnimId = level.Int("castAnimId"),
        CastHeight = level.Int("castHeight"),
        CastLayer = level.Int("castLayer"),
        CastDirectional = level.Flag("castDirectional"),
        HitSpriteId = level.Int("hitSpriteId"),
        HitAnimId = level.Int("hitAnimId"),
        HitHeight = level.Int("hitHeight"),
        RolePassiveEffectIds = ReadRolePassives(level, skill, roles, ids),
    };

    /// <summary>Some texts are simply passed over when they are of another kind.</summary>
    static string? TextOnly(JsonValue level, string field) =>
        level.Member(field) is { Kind: JsonKind.String } text ? text.AsString : null;

    static List<SkillEffectRef> ReadEffects(JsonValue level)
    {
        var effects = new List<SkillEffectRef>();
        // No list means no effects. Named arguments are evaluated as written, so a missing "kind"
        // is reported before a missing "id", though EffectId is the first parameter.
        foreach (var element in level.Given("effects")?.Items ?? [])
            effects.Add(new(
                Unresolved: element.Required("kind").AsString == "Unresolved",
                EffectId: Num.Saturate(element.Required("id").AsInteger),
                Times: element.Int("times"),
                ChancePercent: element.Int("chancePercent")));
        return effects;
    }

    /// <summary>
    /// An absent field gives the enum's zero value, but a name that is not known throws with its
    /// line, so that a misspelt target does not quietly become Self.
    /// </summary>
    static T ReadName<T>(JsonValue level, string field) where T : struct, Enum
    {
        if (level.Given(field) is not { } value) return default;
        return EnumNames.TryParse(value.AsString, out T named)
            ? named
            : throw new ConfigException(SkillCatalog.FileName, $"{field} \"{value.AsString}\" chưa biết", value.Line);
    }

    /// <summary>
    /// Maps role keys to effect ids. The skill's key is passed in only to name the skill in faults.
    /// </summary>
    static IReadOnlyDictionary<RoleId, int> ReadRolePassives(
        JsonValue level, string skill, IReadOnlyList<RoleId> roles, IdCatalog ids)
    {
        if (level.Given("rolePassiveEffectIds") is not { } table) return NoRolePassives;
        // Checked before the members are walked, so that a list or number here is reported as a
        // fault of this skill.
        if (table.Kind != JsonKind.Object)
            throw new ConfigException(
                SkillCatalog.FileName, $"skill \"{skill}\": rolePassiveEffectIds phải là object", table.Line);
        var passives = new Dictionary<RoleId, int>();
        foreach (var (name, value) in table.Members)
        {
            // The role must exist and also learn this skill. A monster skill without roles can
            // therefore have no entries at all.
            if (!ids.Roles.TryByKey(name, out var role) || !roles.Contains(role.Id))
                throw new ConfigException(SkillCatalog.FileName,
                    $"skill \"{skill}\": rolePassiveEffectIds có role \"{name}\" không học được chiêu này", value.Line);
            // The indexer lets a later value for the same role replace an earlier one, where Add
            // would throw.
            passives[role.Id] = Num.Saturate(value.AsInteger);
        }

        return passives;
    }
}
