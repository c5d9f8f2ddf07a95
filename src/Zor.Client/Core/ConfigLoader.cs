using System.Text;

namespace Zor.Client;

/// <summary>Reads cached configuration files into the catalogs.</summary>
public static class ConfigLoader
{
    /// <summary>Whether the cache may be read.</summary>
    public static ConfigSource Source { get; set; }

    /// <summary>Reads, translates and parses one file within its first step, then calls one of its two answers.</summary>
    public static IEnumerator LoadJson(string name, Action<string> parse, Action loaded, Action<string> failed)
    {
        if (Source != ConfigSource.Cache || ConfigCache.CachedFilePath(name) is not { } path)
        {
            failed(Loc.T("chưa có ") + name + Loc.T(" trên máy — cần tải được dữ liệu từ máy chủ một lần"));
            yield break;
        }

        try
        {
            parse(Loc.Json(File.ReadAllText(path, Encoding.UTF8)));
        }
        catch (Exception e)
        {
            // The file comes from outside: whatever is wrong with it, the game goes on without its catalog.
            failed(e.Message);
            yield break;
        }

        loaded();
    }

    /// <summary>The same on a worker, since some files take longer than a frame. The answers come on the main thread.</summary>
    public static IEnumerator LoadFile(string name, Action<string> parse, Action loaded, Action<string> failed)
    {
        string? problem = null;
        var reading = Task.Run(() =>
        {
            for (var steps = LoadJson(name, parse, static () => { }, message => problem = message); steps.MoveNext();) { }
        });
        while (!reading.IsCompleted) yield return null;
        if (problem == null) loaded();
        else failed(problem);
    }
}
