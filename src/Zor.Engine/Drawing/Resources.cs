namespace Zor.Engine;

/// <summary>
/// Files that come with the program, asked for by path without extension ("Ui/Login/Sprite/tortoise", "Zor/BuildInfo").
/// The same object every time; a missing one gives null and one log line at most.
/// </summary>
public static class Resources
{
    /// <summary>Folders searched in order; set by the program at start.</summary>
    public static List<string> Folders { get; } = [];

    public static Texture? Texture(string path) => throw new NotImplementedException();
    public static Sprite? Sprite(string path) => throw new NotImplementedException();
    public static string? Text(string path) => throw new NotImplementedException();
    public static byte[]? Bytes(string path) => throw new NotImplementedException();
}
