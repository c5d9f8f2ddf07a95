using System.Text;

namespace Zor.Client;

/// <summary>Reads cached configuration files into the catalogs.</summary>
public static class ConfigLoader
{
    /// <summary>Whether the cache may be read.</summary>
    public static ConfigSource Source { get; set; }

    /// <summary>Reads, translates and parses one file, then calls one of its two answers. Safe on any thread.</summary>
    public static void LoadJson(string name, Action<string> parse, Action loaded, Action<string> failed)
    {
        if (Source != ConfigSource.Cache || ConfigCache.CachedFilePath(name) is not { } path)
        {
            failed(Loc.T("chưa có ") + name + Loc.T(" trên máy — cần tải được dữ liệu từ máy chủ một lần"));
            return;
        }

        try
        {
            parse(Loc.Json(File.ReadAllText(path, Encoding.UTF8)));
        }
        catch (Exception e)
        {
            // The file comes from outside: whatever is wrong with it, the game goes on without its catalog.
            ConfigCache.DropIfDamaged(name);
            failed(e is JsonException ? $"{name} {e.Message}" : e.Message);
            return;
        }

        loaded();
    }
}
