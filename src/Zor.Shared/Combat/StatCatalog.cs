/*
 * Loads the statistics file, checks it against the id catalog and keeps the result as the current
 * catalog. Parse builds a catalog in a fixed order: the formula first, because the constructor
 * needs it, then the base classes, then the roles. Load puts the finished catalog in a static slot
 * that Current reads, so the ids must be loaded before the statistics. Afterwards Resolve picks a
 * role's own profile or falls back to that of its base class.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zor.Shared;

/// <summary>The statistics file: the formula, and a profile for each base class and for the roles that differ.</summary>
public sealed class StatCatalog
{
    public const string FileName = "config/stats.json";

    static readonly CatalogSlot<StatCatalog> Slot = new(FileName);

    readonly Dictionary<BaseClassId, StatProfile> _baseClasses = [];
    readonly Dictionary<BaseClassId, PowerWeights> _power = [];
    /// <summary>
    /// Holds just the roles the file lists. A role without a row is no error, since Resolve then
    /// takes the base class.
    /// </summary>
    readonly Dictionary<RoleId, StatProfile> _roles = [];

    StatCatalog(StatFormula formula) => Formula = formula;

    public static StatCatalog Current => Slot.Current;
    public static bool IsLoaded => Slot.IsLoaded;
    /// <summary>
    /// Parse finishes before Set is called, so a file with a fault throws and leaves the slot
    /// untouched.
    /// </summary>
    public static StatCatalog Load(string json, IdCatalog ids) => Slot.Set(Parse(json, ids));
    public static StatCatalog LoadFromFile(string path, IdCatalog ids) => Load(Slot.ReadFile(path), ids);
    public static void ResetForTests() => Slot.Clear();

    public StatFormula Formula { get; }
    public int BaseClassCount => _baseClasses.Count;
    public int RoleCount => _roles.Count;
    public IReadOnlyCollection<StatProfile> BaseClasses => _baseClasses.Values;
    public IReadOnlyCollection<StatProfile> Roles => _roles.Values;

    public bool TryGetBaseClass(BaseClassId id, [NotNullWhen(true)] out StatProfile? profile) =>
        _baseClasses.TryGetValue(id, out profile);

    public bool TryGetRole(RoleId id, [NotNullWhen(true)] out StatProfile? profile) =>
        _roles.TryGetValue(id, out profile);

    /// <summary>
    /// Null for an id without a row. Weights exist per base class, not per role, so a role's own
    /// profile doesn't change them.
    /// </summary>
    public PowerWeights? PowerWeightsOf(BaseClassId id) => _power.GetValueOrDefault(id);

    /// <summary>The profile of the role when it has one of its own, else that of the base class.</summary>
    public StatProfile Resolve(RoleId role, BaseClassId baseClass) =>
        TryGetRole(role, out var profile) || TryGetBaseClass(baseClass, out profile)
            ? profile
            : throw new ConfigException(FileName, $"không có chỉ số cho role {role} hay base class {baseClass}");

    /// <summary>Reads a statistics file without making it the current one.</summary>
    public static StatCatalog Parse(string json, IdCatalog ids)
    {
        if (ids is null) throw new ConfigException(FileName, "cần IdCatalog để kiểm tra key nghề");
        var root = ConfigReader.ParseObject(FileName, json);
        var catalog = new StatCatalog(StatFormula.Read(FileName, root));
        catalog.ReadBaseClasses(root, ids);
        catalog.ReadRoles(root, ids);
        return catalog;
    }

    void ReadBaseClasses(JsonValue root, IdCatalog ids)
    {
        var keys = new HashSet<string>(StringComparer.Ordinal);
        foreach (var element in ConfigReader.RequireArray(FileName, root, "baseClasses").Items)
        {
            // The set is shared by all rows of the table, so that Keyed can notice a key used
            // before.
            var row = Row.Keyed(FileName, element, "baseClasses", keys);
            if (!ids.BaseClasses.TryByKey(row.Owner, out var entry))
                throw row.Fault(
                    $"base class \"{row.Owner}\" không có trong bảng \"baseClasses\" của {IdCatalog.FileName}", "key");
            // Add throws on an id that is already there, where the indexer would let the later row
            // win silently.
            _baseClasses.Add(entry.Id, StatProfile.Read(row, ids));
            _power.Add(entry.Id, PowerWeights.Read(row));
        }

        // Runs after all rows are in. Each known base class must have a profile because Resolve
        // has nothing further to fall back on. No row exists to blame, so the error points at the
        // root.
        foreach (var entry in ids.BaseClasses.All)
            if (!_baseClasses.ContainsKey(entry.Id))
                throw new ConfigException(FileName,
                    $"thiếu chỉ số cho base class \"{entry.Key}\" (có trong {IdCatalog.FileName})", root.Line);
    }

    void ReadRoles(JsonValue root, IdCatalog ids)
    {
        var table = root.Member("roles");
        // The table of roles may be left out, unlike that of the base classes; if present it must
        // be an array.
        if (table is null) return;
        if (table.Kind != JsonKind.Array) throw new ConfigException(FileName, "\"roles\" phải là một mảng", table.Line);
        var keys = new HashSet<string>(StringComparer.Ordinal);
        foreach (var element in table.Items)
        {
            var row = Row.Keyed(FileName, element, "roles", keys);
            if (!ids.Roles.TryByKey(row.Owner, out var entry))
                throw row.Fault($"role \"{row.Owner}\" không có trong bảng \"roles\" của {IdCatalog.FileName}", "key");
            _roles.Add(entry.Id, StatProfile.Read(row, ids));
        }
    }
}
