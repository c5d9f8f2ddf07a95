/*
 * Reads the monsters JSON into lists and indexes them by key and id. Load parses first and then
 * puts the result in the static slot that Current reads, so a file that fails to parse leaves the
 * slot untouched. Parse reads the tiers before the monsters because each monster must refer to a
 * known tier. Faults in the data are thrown, apart from a few loot and appearance numbers that
 * Lenient reads as 0.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zor.Shared;

/// <summary>The monsters and the tiers they belong to.</summary>
public sealed class MonsterCatalog
{
    public const string FileName = "config/monsters.json";

    /// <summary>
    /// One slot for the whole process: loading a catalogue replaces the one that callers of Current
    /// see.
    /// </summary>
    static readonly CatalogSlot<MonsterCatalog> Slot = new(FileName);

    readonly Dictionary<string, EntityTier> _tiers;
    readonly Dictionary<string, MonsterDefinition> _byKey;
    readonly Dictionary<ushort, MonsterDefinition> _byId;

    /// <summary>
    /// Private, so catalogues come only from Parse. ToDictionary throws on a duplicate, which makes
    /// uniqueness of keys and ids a condition of building one. Keys compare ordinally, so case
    /// matters.
    /// </summary>
    MonsterCatalog(List<EntityTier> tiers, List<MonsterDefinition> monsters)
    {
        Tiers = tiers;
        All = monsters;
        _tiers = tiers.ToDictionary(tier => tier.Key, StringComparer.Ordinal);
        _byKey = monsters.ToDictionary(monster => monster.Key, StringComparer.Ordinal);
        _byId = monsters.ToDictionary(monster => monster.Id);
    }

    public static MonsterCatalog Current => Slot.Current;
    public static bool IsLoaded => Slot.IsLoaded;
    public static MonsterCatalog Load(string json, string? origin = null) => Slot.Set(Parse(json, origin));
    /// <summary>
    /// The path isn't passed on as origin, so faults name the default FileName even when another
    /// file was read.
    /// </summary>
    public static MonsterCatalog LoadFromFile(string path) => Load(Slot.ReadFile(path));
    public static void ResetForTests() => Slot.Clear();

    public int Count => All.Count;
    public int TierCount => Tiers.Count;
    public IReadOnlyList<MonsterDefinition> All { get; }
    public IReadOnlyList<EntityTier> Tiers { get; }

    /// <summary>
    /// A null key gives false; the dictionary itself would throw on it.
    /// </summary>
    public bool TryGet(string? key, [NotNullWhen(true)] out MonsterDefinition? monster)
    {
        // The out value must be set here because the lookup is skipped for a null key.
        monster = null;
        return key is not null && _byKey.TryGetValue(key, out monster);
    }

    public bool TryGetById(ushort id, [NotNullWhen(true)] out MonsterDefinition? monster) =>
        _byId.TryGetValue(id, out monster);

    public bool TryGetTier(string? key, [NotNullWhen(true)] out EntityTier? tier)
    {
        tier = null;
        return key is not null && _tiers.TryGetValue(key, out tier);
    }

    /// <summary>Reads a monsters file without making it the current one.</summary>
    public static MonsterCatalog Parse(string json, string? origin = null)
    {
        var file = origin ?? FileName;
        var root = ConfigReader.ParseObject(file, json);

        var tiers = new List<EntityTier>();
        // One set serves all tier rows, which lets a repeated key be noticed while reading.
        var keys = new HashSet<string>(StringComparer.Ordinal);
        foreach (var element in ConfigReader.RequireArray(file, root, "tiers").Items)
        {
            var row = Row.Keyed(file, element, "tiers", keys);
            tiers.Add(new(row.Owner, row.Text("name"),
                Factor("hpFactor"), Factor("mpFactor"), Factor("attackFactor"), Factor("experienceFactor")));

            // The lower bound keeps factors above 0, so a tier can't wipe out a figure.
            double Factor(string field) => row.Number(field, 0.01, 10_000);
        }

        // Lets ReadMonster resolve a tier by key; it must be complete before the first monster is
        // read.
        var tiersByKey = tiers.ToDictionary(tier => tier.Key, StringComparer.Ordinal);
        var monsters = new List<MonsterDefinition>();
        // A fresh set, so a monster may carry the same key as a tier.
        keys = new(StringComparer.Ordinal);
        // Shared by all monster rows, as ids must be unique over the whole file and not just
        // within a row.
        var ids = new HashSet<long>();
        foreach (var element in ConfigReader.RequireArray(file, root, "monsters").Items)
            monsters.Add(ReadMonster(Row.Keyed(file, element, "monsters", keys), ids, tiersByKey));
        return new(tiers, monsters);
    }

    // The members stand in reading order.
    static MonsterDefinition ReadMonster(Row row, HashSet<long> ids, Dictionary<string, EntityTier> tiers)
    {
        // Initialisers run from top to bottom, so with several bad fields the topmost one is
        // reported. Moving a member changes which fault a user sees first. Stamina is read apart
        // from the other attributes because it must be at least 1, while they may be 0.
        return new()
        {
            Key = row.Owner,
            Id = (ushort)row.Id(ushort.MaxValue, ids),
            DisplayName = row.Text("name"),
            Level = row.Int("level", 1, 1000),
            Tier = row.Refer("tier", tiers,
                key => $"quái \"{row.Owner}\" thuộc bậc \"{key}\" không có trong bảng \"tiers\""),
            Behavior = row.Name<MonsterBehavior>("behavior",
                text => $"quái \"{row.Owner}\" có behavior \"{text}\"; chỉ nhận Passive/Aggressive"),
            Attributes = new(Attribute("strength"), Attribute("agility"), row.Int("stamina", 1, 1_000_000),
                Attribute("intellect"), Attribute("spirit"), Attribute("lucky")),
            Defense = Strength("defense"),
            MagicResist = Strength("magicResist"),
            MinAttack = Strength("minAttack"),
            MaxAttack = ReadMaxAttack(row),
            IsBoss = Flag(row, "boss"),
            Money = row.Int("money", 0, 100_000_000),
            AttackRange = row.Number("attackRange", 0.1, 1000),
            AttackInterval = row.Number("attackInterval", 0.1, 600),
            RespawnSeconds = row.Number("respawnSeconds", 0, 86_400),
            DropTable = ReadDrops(row),
            DropRollsMin = Lenient(row, "dropRollsMin"),
            DropRollsMax = Lenient(row, "dropRollsMax"),
            SpriteId = (ushort)Lenient(row, "spriteId"),
            AnimId = (ushort)Lenient(row, "animId"),
            ScalePercent = row.OptionalInt("scalePercent", 25, 400, absent: 100),
            KillerLoots = Flag(row, "killerLoots"),
            FieldSpawn = Flag(row, "fieldSpawn"),
            UnboxDrops = Flag(row, "unboxDrops"),
            GuaranteeLegendary = Flag(row, "guaranteeLegendary"),
            SkillId = Lenient(row, "skill"),
            HpScale = Scale("hpScale"),
            ExperienceScale = Scale("experienceScale"),
            DamageScale = Scale("damageScale"),
        };

        int Attribute(string field) => row.Int(field, 0, 1_000_000);
        int Strength(string field) => row.Int(field, 0, 10_000_000);
        // An absent scale reads as 1, which leaves the scaled figure unchanged; a given one must
        // lie between 0.01 and 1000.
        double Scale(string field) => row.OptionalNumber(field, 0.01, 1000, absent: 1);
    }

    /// <summary>
    /// Reads minAttack a second time to compare the two ends. Equal ends are allowed, as for a
    /// monster that always rolls the same attack; a reversed pair throws and points at minAttack.
    /// </summary>
    static int ReadMaxAttack(Row row)
    {
        var min = row.Int("minAttack", 0, 10_000_000);
        var max = row.Int("maxAttack", 0, 10_000_000);
        return min <= max
            ? max
            : throw row.Fault($"quái \"{row.Owner}\" có minAttack {min} lớn hơn maxAttack {max}", "minAttack");
    }

    static List<MonsterDrop> ReadDrops(Row row)
    {
        var table = row.Element.Member("dropTable");
        // A monster without a table simply has no drops, while a table of another kind than an
        // array is a fault.
        if (table is null) return [];
        if (table.Kind != JsonKind.Array)
            throw row.Fault($"\"dropTable\" của \"{row.Owner}\" phải là một mảng", "dropTable");
        var drops = new List<MonsterDrop>(table.Count);
        foreach (var element in table.Items)
        {
            if (element.Kind != JsonKind.Object)
                throw row.Fault($"mỗi dòng trong \"dropTable\" của \"{row.Owner}\" phải là một object", element);
            var drop = row.Inside(element, "dropTable");
            // Read ahead of the constructor call, so bad odds are reported before a bad item or
            // max.
            var odds = drop.Number("odds", 0, 1000);
            drops.Add(new(drop.Text("item"), odds, drop.Int("max", 1, 10_000)));
        }

        return drops;
    }

    /// <summary>
    /// Only a missing field counts as false. A number or a text such as "true" throws, in contrast
    /// to Lenient, which lets a wrong kind pass as 0.
    /// </summary>
    static bool Flag(Row row, string field) => row.Element.Member(field) switch
    {
        null => false,
        { Kind: JsonKind.Bool } value => value.AsBool,
        _ => throw row.Fault($"\"{field}\" của \"{row.Owner}\" phải là true/false", field),
    };

    /// <summary>A number that only the loot and the looks need: what is not one reads as 0.</summary>
    static int Lenient(Row row, string field) =>
        row.Element.Member(field) is { Kind: JsonKind.Number } value ? Num.Truncate(value.AsNumber) : 0;
}
