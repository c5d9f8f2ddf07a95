namespace Zor.Shared;

/// <summary>
/// Holds the one current instance of a configuration catalog. Each catalog keeps a slot and puts
/// <c>Current</c>, <c>IsLoaded</c>, <c>Load</c>, <c>LoadFromFile</c> and <c>ResetForTests</c> on top.
/// </summary>
/// <param name="fileName">The name under which errors report the catalog.</param>
/// <param name="hint">Whether the not-loaded text says how to load it.</param>
public sealed class CatalogSlot<T>(string fileName, bool hint = true) where T : class
{
    T? _current;

    public bool IsLoaded => _current is not null;

    public T Current => _current ?? throw NotLoaded();

    /// <summary>Makes a parsed catalog the current one; readers of the earlier instance keep it.</summary>
    public T Set(T catalog) => _current = catalog;

    public void Clear() => _current = null;

    public string ReadFile(string path) => ConfigReader.ReadFile(fileName, path);

    ConfigException NotLoaded()
    {
        var name = typeof(T).Name;
        var text = name + " chưa được nạp.";
        return new(fileName, hint ? $"{text} Gọi {name}.Load/LoadFromFile lúc khởi động." : text);
    }
}
