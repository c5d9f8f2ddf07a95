using System.Diagnostics.CodeAnalysis;

namespace Zor.Shared;

/// <summary>One identifier that the roles file declares.</summary>
public sealed record IdEntry<T>(T Id, string Key, string DisplayName) where T : struct
{
    public string Description { get; init; } = "";
    public string StarterWeapon { get; init; } = "";
    public string ShowcaseArmor { get; init; } = "";
    public string ShowcaseWeapon { get; init; } = "";

    /// <summary>Left out of the choices offered to a player.</summary>
    public bool Hidden { get; init; }

    public override string ToString() => Key;
}

/// <summary>The identifiers of one kind in file order, found by key and by id.</summary>
public sealed class IdTable<T> where T : struct
{
    readonly string _name;
    readonly Dictionary<string, IdEntry<T>> _byKey;
    readonly Dictionary<T, IdEntry<T>> _byId;

    public IdTable(string tableName, IReadOnlyList<IdEntry<T>> entries)
    {
        _name = tableName;
        All = entries;
        _byKey = entries.ToDictionary(entry => entry.Key, StringComparer.Ordinal);
        _byId = entries.ToDictionary(entry => entry.Id);
    }

    public int Count => All.Count;
    public IReadOnlyList<IdEntry<T>> All { get; }

    public bool Has(T id) => _byId.ContainsKey(id);
    public bool TryById(T id, [NotNullWhen(true)] out IdEntry<T>? entry) => _byId.TryGetValue(id, out entry);

    public bool TryByKey(string? key, [NotNullWhen(true)] out IdEntry<T>? entry)
    {
        entry = null;
        return key is not null && _byKey.TryGetValue(key, out entry);
    }

    /// <summary>The id declared under a key, which must exist.</summary>
    public T ByKey(string? key) => TryByKey(key, out var entry)
        ? entry.Id
        : throw new ConfigException(IdCatalog.FileName, $"bảng \"{_name}\" không có key \"{key}\"");

    public string KeyOf(T id) => TryById(id, out var entry) ? entry.Key : $"{_name}#{id}";
    public string DisplayName(T id) => TryById(id, out var entry) ? entry.DisplayName : KeyOf(id);
}
