using System.Globalization;

namespace Zor.Engine;

/// <summary>The platform log: standard error, and a file beside the player's data when the program sets one. Any thread may write.</summary>
public static class Log
{
    /// <summary>At once on one data folder.</summary>
    const int MostGames = 9;

    static readonly Lock Gate = new();
    static readonly Dictionary<string, long> Failures = [];
    static StreamWriter? _file;

    /// <summary>Where lines go; tests replace it to read them.</summary>
    public static Action<string, string> Sink { get; set; } = (level, text) => Console.Error.WriteLine(level.Length == 0 ? text : $"{level}: {text}");

    public static void Info(string text) => Write("", text);
    public static void Warn(string text) => Write("warning", text);
    public static void Error(string text) => Write("error", text);

    /// <summary>With its trace; one that comes back every frame is written every ten seconds.</summary>
    public static void Error(string what, Exception e)
    {
        var text = $"{what}: {e}";
        lock (Gate)
        {
            if (Failures.TryGetValue(text, out var last) && Environment.TickCount64 - last < 10_000) return;
            if (Failures.Count > 100) Failures.Clear();
            Failures[text] = Environment.TickCount64;
        }

        Write("error", text);
    }

    /// <summary>One step of many: when it fails, its trace is logged and the others go on.</summary>
    public static void Try<T>(string what, T with, Action<T> step)
    {
        try
        {
            step(with);
        }
        catch (Exception e)
        {
            Error(what, e);
        }
    }

    /// <summary>
    /// Keeps the lines of this run in a file too, in place of those of the last run. While another game writes there, a file
    /// beside it is taken.
    /// </summary>
    public static void KeepIn(string path, int game = 1)
    {
        var own = game == 1 ? path : Path.ChangeExtension(path, game + Path.GetExtension(path));
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
            _file = new StreamWriter(new FileStream(own, FileMode.Create, FileAccess.Write, FileShare.Read)) { AutoFlush = true };
        }
        catch (IOException) when (game < MostGames)
        {
            KeepIn(path, game + 1);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Warn($"No log is kept: {e.Message}");
        }
    }

    static void Write(string level, string text)
    {
        Sink(level, text);
        if (_file == null) return;
        lock (Gate)
            try
            {
                _file.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:HH:mm:ss.fff} {level,-7} {text}"));
            }
            catch (IOException)
            {
                _file = null; // A full disk must not stop the game.
            }
    }
}
