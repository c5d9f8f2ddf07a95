using System.Globalization;

namespace Zor.Engine;

/// <summary>The platform log: standard error, and a file beside the player's data when the program sets one. Any thread may write.</summary>
public static class Log
{
    /// <summary>At once on one data folder.</summary>
    const int MostGames = 9;

    static readonly Lock Gate = new();
    static readonly Dictionary<string, long> Told = [];
    static StreamWriter? _file;

    /// <summary>The file that keeps this run's lines; empty when there is none.</summary>
    public static string KeptIn { get; private set; } = "";

    /// <summary>Where lines go; tests replace it to read them.</summary>
    public static Action<string, string> Sink { get; set; } = (level, text) => Console.Error.WriteLine(level.Length == 0 ? text : $"{level}: {text}");

    public static void Info(string text) => Write("", text);
    public static void Warn(string text) => Write("warning", text);
    public static void Error(string text) => Write("error", text);

    /// <summary>With its trace; one that comes back every frame is written every ten seconds.</summary>
    public static void Error(string what, Exception e)
    {
        var text = $"{what}: {e}";
        if (IsNews(text)) Write("error", text);
    }

    /// <summary>For what strangers can bring about as often as they like: the same text is written every ten seconds.</summary>
    public static void WarnOfMany(string text)
    {
        if (IsNews(text)) Warn(text);
    }

    static bool IsNews(string text)
    {
        lock (Gate)
        {
            if (Told.TryGetValue(text, out var last) && Environment.TickCount64 - last < 10_000) return false;
            if (Told.Count > 100) Told.Clear();
            Told[text] = Environment.TickCount64;
            return true;
        }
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
    /// Keeps the lines of this run in a file too; those of the last run stay beside it. While another game writes there, a file of
    /// its own is taken.
    /// </summary>
    public static void KeepIn(string path, int game = 1)
    {
        var own = game == 1 ? path : Path.ChangeExtension(path, game + Path.GetExtension(path));
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
            // Outside Windows two writers may share what is open for readers, and other programs can read it all the same.
            var share = OperatingSystem.IsWindows() ? FileShare.Read : FileShare.None;
            var file = new FileStream(own, FileMode.OpenOrCreate, FileAccess.ReadWrite, share, bufferSize: 0);
            Try("The last log is lost", (file, Path.ChangeExtension(own, "last" + Path.GetExtension(own))), KeepLast);
            file.SetLength(0);
            _file = new StreamWriter(file) { AutoFlush = true };
            KeptIn = own;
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

    static void KeepLast((FileStream Log, string Path) last)
    {
        if (last.Log.Length == 0) return;
        using var copy = File.Create(last.Path);
        last.Log.CopyTo(copy);
    }

    /// <summary>
    /// A terminal that was closed or a full disk must not stop the game; the next line may find room again.
    /// </summary>
    static void Write(string level, string text)
    {
        try
        {
            Sink(level, text);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
        }

        lock (Gate)
            try
            {
                _file?.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:HH:mm:ss.fff} {level,-7} {text}"));
            }
            catch (IOException)
            {
            }
    }
}
