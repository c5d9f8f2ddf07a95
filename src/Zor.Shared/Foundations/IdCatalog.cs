/*
 * Builds and serves the catalog of factions, base classes, weapons and roles. Build reads the four
 * tables, then resolves each role's keys into ids, and the private constructor derives the lookups
 * from the result. Load does the same and also puts the catalog into a static slot, from which
 * Current serves it. Reading Current before a load throws, whereas the Describe methods, which
 * give the id types their text, also work without a catalog.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Zor.Shared;

/// <summary>
/// The roles file: every faction, base class, weapon type and role, and which role belongs where.
/// All other catalogs refer to these entries by key.
/// </summary>
public sealed class IdCatalog
{
    /// <summary>
    /// Names the file in errors and does not decide where it is read from: LoadFromFile opens the
    /// path it is given.
    /// </summary>
    public const string FileName = "config/roles.json";

    /// <summary>
    /// Shared by the whole process, so a Load changes what Current and the ids' ToString give
    /// everywhere.
    /// </summary>
    static readonly CatalogSlot<IdCatalog> Slot = new(FileName);

    /// <summary>
    /// Lookup by id over the same definitions that AllRoles lists in file order.
    /// </summary>
    readonly Dictionary<RoleId, RoleDefinition> _roles;
    /// <summary>
    /// Holds an entry only for base classes that at least one role names; BaseClassWeapons returns
    /// an empty list for the rest.
    /// </summary>
    readonly Dictionary<BaseClassId, List<WeaponType>> _classWeapons = [];

    /// <summary>
    /// Expects checked input: Build is the caller, and ReadTable has already refused repeated ids.
    /// </summary>
    IdCatalog(
        IdTable<FactionId> factions,
        IdTable<BaseClassId> baseClasses,
        IdTable<WeaponType> weapons,
        IdTable<RoleId> roles,
        List<RoleDefinition> definitions,
        int classAdvanceLevel)
    {
        Factions = factions;
        BaseClasses = baseClasses;
        Weapons = weapons;
        Roles = roles;
        AllRoles = definitions;
        ClassAdvanceLevel = classAdvanceLevel;
        // Throws on a repeated role id, which the id set in ReadTable rules out beforehand.
        _roles = definitions.ToDictionary(definition => definition.Role);
        // Merges the weapons of all roles of a class, each kept once in order of first appearance.
        // Roles holding [1, 2] and [2, 3] give the class [1, 2, 3].
        foreach (var group in definitions.GroupBy(definition => definition.BaseClass))
            _classWeapons[group.Key] = group.SelectMany(definition => definition.Weapons).Distinct().ToList();
    }

    public static IdCatalog Current => Slot.Current;
    public static bool IsLoaded => Slot.IsLoaded;
    /// <summary>
    /// Build finishes before Set runs, so a file with a fault throws and leaves the earlier catalog
    /// current.
    /// </summary>
    public static IdCatalog Load(string json) => Slot.Set(Build(json));
    public static IdCatalog LoadFromFile(string path) => Load(Slot.ReadFile(path));
    public static void ResetForTests() => Slot.Clear();

    public IdTable<FactionId> Factions { get; }
    public IdTable<BaseClassId> BaseClasses { get; }
    public IdTable<WeaponType> Weapons { get; }
    public IdTable<RoleId> Roles { get; }

    /// <summary>The roles in file order.</summary>
    public IReadOnlyList<RoleDefinition> AllRoles { get; }

    /// <summary>The level at which a character chooses one of the roles of its base class.</summary>
    public int ClassAdvanceLevel { get; }

    public bool TryGetRole(RoleId role, [NotNullWhen(true)] out RoleDefinition? definition) =>
        _roles.TryGetValue(role, out definition);

    /// <summary>
    /// Scans all roles and makes a new list on each call, in file order; the list is empty when
    /// nothing matches.
    /// </summary>
    public List<RoleDefinition> RolesOf(FactionId faction, BaseClassId baseClass) =>
        AllRoles.Where(role => role.Faction == faction && role.BaseClass == baseClass).ToList();

    /// <summary>
    /// False for an undeclared role, which includes RoleId.None, since ids in the file start at 1.
    /// </summary>
    public bool RoleMatches(RoleId role, FactionId faction, BaseClassId baseClass) =>
        TryGetRole(role, out var definition) && definition.Faction == faction && definition.BaseClass == baseClass;

    /// <summary>Every weapon type that some role of the base class can hold.</summary>
    public IReadOnlyList<WeaponType> BaseClassWeapons(BaseClassId baseClass) =>
        _classWeapons.TryGetValue(baseClass, out var weapons) ? weapons : [];

    /// <summary>
    /// Whether a character can hold a weapon: by its role when it has one, else by the roles that
    /// its base class could become. A base class without roles may hold anything.
    /// </summary>
    public bool CanHoldWeapon(RoleId role, BaseClassId baseClass, WeaponType weapon)
    {
        // A declared role decides alone, and baseClass is then not looked at. RoleId.None is never
        // declared, so a character without a role goes on to the class rule.
        if (TryGetRole(role, out var definition)) return definition.CanHold(weapon);
        var weapons = BaseClassWeapons(baseClass);
        return weapons.Count == 0 || weapons.Contains(weapon);
    }

    /// <summary>
    /// This and the three methods below back ToString of the id types. The lambda picks the table
    /// only once Describe knows that a catalog is loaded.
    /// </summary>
    public static string DescribeFaction(byte id) => Describe(id, catalog => catalog.Factions, new FactionId(id));
    public static string DescribeBaseClass(byte id) => Describe(id, catalog => catalog.BaseClasses, new BaseClassId(id));
    public static string DescribeWeapon(byte id) => Describe(id, catalog => catalog.Weapons, new WeaponType(id));
    public static string DescribeRole(ushort id) => Describe(id, catalog => catalog.Roles, new RoleId(id));

    /// <summary>
    /// Takes the same id twice, as a number for the plain text and as T for the lookup.
    /// </summary>
    static string Describe<T>(int number, Func<IdCatalog, IdTable<T>> table, T id) where T : struct
    {
        // Answered without the catalog, so None has a text even before any load.
        if (number == 0) return "None";
        // IsLoaded must be tested first, because Current throws without a catalog. An id the table
        // lacks prints as digits, so 7 becomes "7".
        return IsLoaded && table(Current).TryById(id, out var entry)
            ? entry.Key
            : number.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Reads a roles file without making it the current one.</summary>
    public static IdCatalog Build(string json)
    {
        var root = ConfigReader.ParseObject(FileName, json);
        // The limit given to ReadTable matches the cast beside it: ids are checked to lie in
        // 1..255, or 1..65535 for roles, so the cast loses nothing.
        var factions = ReadTable(root, "factions", byte.MaxValue, id => new FactionId((byte)id));
        var baseClasses = ReadTable(root, "baseClasses", byte.MaxValue, id => new BaseClassId((byte)id));
        var weapons = ReadTable(root, "weapons", byte.MaxValue, id => new WeaponType((byte)id));
        var roles = ReadTable(root, "roles", ushort.MaxValue, id => new RoleId((ushort)id));

        var definitions = new List<RoleDefinition>(roles.Count);
        // Pairs by position, which holds because ReadTable adds exactly one entry per element in
        // file order or throws. The second pass comes after all tables are read, since roles refer
        // to the other three.
        foreach (var (entry, element) in roles.All.Zip(root.Required("roles").Items))
            definitions.Add(ReadRole(new(FileName, element, "roles", entry.Key), entry, factions, baseClasses, weapons));

        var level = new Row(FileName, root, "roles.json", "classAdvanceLevel").Int("classAdvanceLevel", 2, 1000);
        return new(factions, baseClasses, weapons, roles, definitions, level);
    }

    /// <summary>
    /// The key and id sets live for one call, so two tables may use the same key or id, but one
    /// table may not.
    /// </summary>
    static IdTable<T> ReadTable<T>(JsonValue root, string table, long maxId, Func<long, T> makeId) where T : struct
    {
        var entries = new List<IdEntry<T>>();
        var keys = new HashSet<string>(StringComparer.Ordinal);
        var ids = new HashSet<long>();
        foreach (var element in ConfigReader.RequireArray(FileName, root, table).Items)
        {
            var row = Row.Keyed(FileName, element, table, keys);
            entries.Add(new(makeId(row.Id(maxId, ids)), row.Owner, row.Text("name"))
            {
                Description = OptionalText(element, "description"),
                StarterWeapon = OptionalText(element, "starterWeapon"),
                ShowcaseArmor = OptionalText(element, "showcaseArmor"),
                ShowcaseWeapon = OptionalText(element, "showcaseWeapon"),
                Hidden = element.Member("hidden") is { Kind: JsonKind.Bool } hidden && hidden.AsBool,
            });
        }

        return new(table, entries);
    }

    /// <summary>
    /// Lenient, unlike the required "name": a missing member or one of another kind gives "" and no
    /// error.
    /// </summary>
    static string OptionalText(JsonValue element, string field) =>
        element.Member(field) is { Kind: JsonKind.String } text ? text.AsString : "";

    /// <summary>
    /// Resolves the keys of one role into ids. The first key without a declaration throws, so a
    /// finished definition refers only to declared entries.
    /// </summary>
    static RoleDefinition ReadRole(
        Row row,
        IdEntry<RoleId> role,
        IdTable<FactionId> factions,
        IdTable<BaseClassId> baseClasses,
        IdTable<WeaponType> weapons)
    {
        var factionKey = row.Text("faction");
        var baseClassKey = row.Text("baseClass");
        if (!factions.TryByKey(factionKey, out var faction)) throw Undeclared("faction", factionKey, "factions");
        if (!baseClasses.TryByKey(baseClassKey, out var baseClass))
            throw Undeclared("baseClass", baseClassKey, "baseClasses");

        var list = row.Element.Required("weapons");
        if (list.Count == 0)
            throw row.Fault(
                $"role \"{role.Key}\" có mảng \"weapons\" rỗng — mỗi nghề phải cầm được ít nhất một loại", list);
        // Keeps the file's order, and a weapon listed twice stays twice in this list.
        var held = new List<WeaponType>(list.Count);
        foreach (var item in list.Items)
        {
            if (!weapons.TryByKey(item.AsString, out var weapon)) throw Undeclared("weapon", item.AsString, "weapons");
            held.Add(weapon.Id);
        }

        return new(role.Id, role.Key, role.DisplayName, faction.Id, baseClass.Id, held);

        // The last argument names the field at fault. It equals kind except for a weapon, whose
        // key stands in the array "weapons".
        ConfigException Undeclared(string kind, string key, string table) => row.Fault(
            $"role \"{role.Key}\" trỏ tới {kind} \"{key}\" không có trong bảng \"{table}\"",
            kind == "weapon" ? "weapons" : kind);
    }
}
