namespace Zor.Engine;

/// <summary>The platform log: standard output, and a file beside the player's data when the host sets one.</summary>
public static class Log
{
    /// <summary>Where lines go; tests replace it to read them.</summary>
    public static Action<string, string> Sink { get; set; } = (level, text) => Console.Error.WriteLine(level.Length == 0 ? text : $"{level}: {text}");

    public static void Info(string text) => Sink("", text);
    public static void Warn(string text) => Sink("warning", text);
    public static void Error(string text) => Sink("error", text);
    public static void Error(string what, Exception e) => Sink("error", $"{what}: {e}");
}
