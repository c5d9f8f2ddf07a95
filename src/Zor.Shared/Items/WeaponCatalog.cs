/*
 * Reads the weapon types, qualities and weapons from JSON and finds them again by key, id or type.
 * Parse reads the two small tables first, because each weapon row refers to them by key, and then
 * builds the weapons on top. Load puts the parsed catalog in the shared slot that Current reads,
 * while Parse leaves the slot alone. The IdCatalog must be loaded beforehand, since the weapon
 * types have to agree with its list in both directions. The first fault stops the reading with an
 * exception, so no partial catalog comes out.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zor.Shared;

/// <summary>The weapons, with a row for every weapon type of the roles file.</summary>
public sealed class WeaponCatalog
{
    public const string FileName = "config/weapons.json";

    /// <summary>
    /// Holds the one catalog that Current, IsLoaded, Load and ResetForTests share, so a new Load or
    /// a reset is seen by all code that goes through Current.
    /// </summary>
    static readonly CatalogSlot<WeaponCatalog> Slot = new(FileName);

    readonly Dictionary<WeaponType, WeaponTypeStats> _types;
    readonly Dictionary<string, WeaponDefinition> _byKey;
    readonly Dictionary<ushort, WeaponDefinition> _byId;

    /// <summary>
    /// Builds the three indexes once from the finished lists. ToDictionary throws on a repeated
    /// type, key or id, without a line of the config to point at, so repeats should be caught while
    /// the rows are read. The lists are kept, not copied, and must not be changed afterwards.
    /// </summary>
    WeaponCatalog(List<WeaponTypeStats> types, List<ItemQuality> qualities, List<WeaponDefinition> weapons)
    {
        Types = types;
        Qualities = qualities;
        All = weapons;
        _types = types.ToDictionary(type => type.Type);
        _byKey = weapons.ToDictionary(weapon => weapon.Key, StringComparer.Ordinal);
        _byId = weapons.ToDictionary(weapon => weapon.Id);
    }

    public static WeaponCatalog Current => Slot.Current;
    public static bool IsLoaded => Slot.IsLoaded;
    /// <summary>
    /// The slot is set only after Parse has returned, so a refused file leaves the earlier catalog
    /// current.
    /// </summary>
    public static WeaponCatalog Load(string json, IdCatalog ids) => Slot.Set(Parse(json, ids));
    public static WeaponCatalog LoadFromFile(string path, IdCatalog ids) => Load(Slot.ReadFile(path), ids);
    public static void ResetForTests() => Slot.Clear();

    public int Count => All.Count;
    public int TypeCount => Types.Count;
    public IReadOnlyList<WeaponDefinition> All { get; }
    public IReadOnlyList<WeaponTypeStats> Types { get; }
    public IReadOnlyList<ItemQuality> Qualities { get; }

    public bool TryGetType(WeaponType type, [NotNullWhen(true)] out WeaponTypeStats? stats) =>
        _types.TryGetValue(type, out stats);

    public bool TryGet(string? key, [NotNullWhen(true)] out WeaponDefinition? weapon)
    {
        weapon = null;
        return key is not null && _byKey.TryGetValue(key, out weapon);
    }

    public bool TryGetById(ushort id, [NotNullWhen(true)] out WeaponDefinition? weapon) =>
        _byId.TryGetValue(id, out weapon);

    /// <summary>The plain weapon of a type that comes closest to the level from below.</summary>
    public WeaponDefinition? BestFor(WeaponType type, int level) => All
        .Where(weapon => weapon.Type.Type == type && weapon.NeedLevel <= level && weapon.Quality.Index == 0)
        .MaxBy(weapon => weapon.NeedLevel);

    /// <summary>Reads a weapons file without making it the current one.</summary>
    public static WeaponCatalog Parse(string json, IdCatalog ids)
    {
        // A missing IdCatalog is reported as a ConfigException, not as an ArgumentNullException,
        // so callers that handle config errors see this one too.
        if (ids is null) throw new ConfigException(FileName, "cần IdCatalog để kiểm tra key loại vũ khí");
        var root = ConfigReader.ParseObject(FileName, json);

        var types = ReadTypes(root, ids);
        var typesByKey = types.ToDictionary(type => type.Key, StringComparer.Ordinal);
        var qualities = new List<ItemQuality>();
        // Fills the list given to it and returns the lookup by key. The list goes to the catalog,
        // the lookup serves the weapon rows.
        var qualitiesByKey = ItemQuality.ReadTable(FileName, root, qualities);

        var weapons = new List<WeaponDefinition>();
        // Shared by all weapon rows, so that a key or an id used by an earlier weapon is known
        // when a later one is read.
        var keys = new HashSet<string>(StringComparer.Ordinal);
        var seenIds = new HashSet<long>();
        foreach (var element in ConfigReader.RequireArray(FileName, root, "weapons").Items)
            weapons.Add(ReadWeapon(Row.Keyed(FileName, element, "weapons", keys), seenIds, typesByKey, qualitiesByKey));
        return new(types, qualities, weapons);
    }

    /// <summary>
    /// Checks both directions: a row must name a weapon type that the IdCatalog knows, and each
    /// type known there must have a row. The numeric type comes from the IdCatalog, so the weapons
    /// config refers to types by key alone.
    /// </summary>
    static List<WeaponTypeStats> ReadTypes(JsonValue root, IdCatalog ids)
    {
        var types = new List<WeaponTypeStats>();
        var keys = new HashSet<string>(StringComparer.Ordinal);
        foreach (var element in ConfigReader.RequireArray(FileName, root, "weaponTypes").Items)
        {
            var row = Row.Keyed(FileName, element, "weaponTypes", keys);
            if (!ids.Weapons.TryByKey(row.Owner, out var entry))
                throw row.Fault(
                    $"loại vũ khí \"{row.Owner}\" không có trong bảng \"weapons\" của {IdCatalog.FileName}", "key");
            // The lower bound of 0.1 keeps the time between attacks above zero, so code may divide
            // by it.
            types.Add(new(entry.Id, row.Owner, row.Text("name"), row.Number("immobilityTime", 0.1, 60)));
        }

        // This can run only after all rows are read, when the key set is complete. If the
        // IdCatalog has types A and B and just A has a row, the fault names B. It points at the
        // root, as a missing row has no line of its own.
        foreach (var entry in ids.Weapons.All)
            if (!keys.Contains(entry.Key))
                throw new ConfigException(FileName,
                    $"thiếu thông số cho loại vũ khí \"{entry.Key}\" (có trong {IdCatalog.FileName})", root.Line);
        return types;
    }

    /// <summary>
    /// Type and quality keys are turned into the objects read before, so weapons of one type share
    /// one WeaponTypeStats. A key that is in neither table is refused with the message given beside
    /// it.
    /// </summary>
    static WeaponDefinition ReadWeapon(
        Row row, HashSet<long> ids, Dictionary<string, WeaponTypeStats> types, Dictionary<string, ItemQuality> qualities)
    {
        // The limit passed to Id is that of ushort, to match the cast.
        var id = (ushort)row.Id(ushort.MaxValue, ids);
        var type = row.Refer("type", types,
            key => $"vu khi \"{row.Owner}\" thuoc loai \"{key}\" khong co trong bang \"weaponTypes\"");
        var quality = row.Refer("quality", qualities,
            key => $"vu khi \"{row.Owner}\" co pham chat \"{key}\" khong co trong bang \"qualities\"");
        var name = row.Text("name");
        var needLevel = row.Int("needLevel", 1, 1000);
        var attack = ReadRange(row, "minAttack", "maxAttack", field => row.Int(field, 0, 1_000_000));
        // Magic damage goes through Whole, which sets no bounds here, while attack must lie
        // between 0 and 1,000,000. For both, the order of the two ends is checked by ReadRange.
        var magic = ReadRange(row, "magicMinDamage", "magicMaxDamage", field => Whole(row, field));
        return new()
        {
            Key = row.Owner,
            Id = id,
            DisplayName = name,
            Type = type,
            Quality = quality,
            NeedLevel = needLevel,
            MinAttack = attack.Min,
            MaxAttack = attack.Max,
            MagicMinDamage = magic.Min,
            MagicMaxDamage = magic.Max,
            AttackRange = row.Number("attackRange", 0.1, 1000),
            Durability = row.Int("durability", 1, 10_000_000),
            Price = row.Int("price", 0, 1_000_000_000),
            Bind = row.Name<BindType>("bindType", text =>
                $"vu khi \"{row.Owner}\" co bindType \"{text}\" khong hop le (None / OnPickup / OnEquip)"),
            Exchangeable = ReadExchangeable(row),
            Stamina = Whole(row, "stamina"),
            Agility = Whole(row, "agility"),
            Strength = Whole(row, "strength"),
            Intellect = Whole(row, "intellect"),
            Spirit = Whole(row, "spirit"),
            Lucky = Whole(row, "lucky"),
            PhysicalCriticalLevel = Whole(row, "physicalCriticalLevel"),
            MagicCriticalLevel = Whole(row, "magicCriticalLevel"),
            SpriteId = Whole(row, "spriteId"),
            AnimId = Whole(row, "animId"),
            IconId = Whole(row, "iconId"),
            LightId = Whole(row, "lightId"),
            LightAnimId = Whole(row, "lightAnimId"),
        };
    }

    /// <summary>
    /// The reader is passed in so that fields with different limits can share the check. Equal ends
    /// are allowed: 10 and 10 pass, while 12 and 10 are refused with the fault placed on the lower
    /// field.
    /// </summary>
    static (int Min, int Max) ReadRange(Row row, string minField, string maxField, Func<string, int> read)
    {
        var min = read(minField);
        var max = read(maxField);
        return min <= max
            ? (min, max)
            : throw row.Fault($"vu khi \"{row.Owner}\" co {minField} {min} lon hon {maxField} {max}", minField);
    }

    /// <summary>
    /// The field must be written and must be a JSON true or false. The string "true" or the number
    /// 1 is refused rather than converted.
    /// </summary>
    static bool ReadExchangeable(Row row)
    {
        var value = row.Required("exchangeable");
        return value.Kind == JsonKind.Bool
            ? value.AsBool
            : throw row.Fault($"\"exchangeable\" cua \"{row.Owner}\" phai la true hoac false", "exchangeable");
    }

    /// <summary>
    /// Reads a number for which no range is set at this point, such as a stat or a sprite id.
    /// Callers that need limits use row.Int instead.
    /// </summary>
    static int Whole(Row row, string field) => row.TryWhole(field, out var number)
        ? number
        : throw row.Fault($"\"{field}\" cua \"{row.Owner}\" phai la so", field);
}
