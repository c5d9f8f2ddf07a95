using System.Text;
using Zor.Shared;

namespace Zor.Engine;

/// <summary>
/// Files that come with the program, asked for by path without extension ("Ui/Login/Sprite/tortoise", "Zor/BuildInfo").
/// The same object every time; a missing or damaged one gives null and one log line.
/// </summary>
public static class Resources
{
    static readonly string[] Pictures = [".png", ".jpg"];
    static readonly string[] Texts = [".txt", ".json"];

    static readonly Dictionary<string, Texture?> LoadedTextures = [];
    static readonly Dictionary<string, Task<Pixels?>> Coming = [];
    /// <summary>What was asked for in vain and has had its line in the log.</summary>
    static readonly HashSet<string> Missing = [];

    /// <summary>Folders searched in order; set by the program at start.</summary>
    public static List<string> Folders { get; } = [];

    public static Texture? Texture(string path)
    {
        if (LoadedTextures.TryGetValue(path, out var texture) && texture is null or { Alive: true }) return texture;
        return LoadedTextures[path] = Picture(path) is { } picture ? Engine.Texture.FromRgba(picture.Width, picture.Height, picture.Data) : null;
    }

    /// <summary>A picture's rows, for whoever makes a texture of his own of them. Not kept.</summary>
    public static Pixels? Picture(string path)
    {
        var picture = Coming.Remove(path, out var coming) ? coming.Result : PictureCodec.Decode(Wanted(path, Pictures));
        if (picture == null && Missing.Add(path)) Log.Warn($"{Find(path, Pictures)} is no picture");
        return picture;
    }

    /// <summary>Has workers decode pictures that will be asked for soon.</summary>
    public static void Prefetch(params ReadOnlySpan<string> paths)
    {
        foreach (var path in paths)
            if (Read(path, Pictures) is { } file) Coming[path] = Task.Run(() => PictureCodec.Decode(file));
    }

    public static string? Text(string path)
    {
        if (Wanted(path, Texts) is not { } file) return null;
        using var reader = new StreamReader(new MemoryStream(file), Encoding.UTF8);
        return reader.ReadToEnd();
    }

    static byte[]? Wanted(string path, string[] extensions)
    {
        var file = Read(path, extensions);
        if (file == null && Missing.Add(path)) Log.Info($"There is no {path}");
        return file;
    }

    static byte[]? Read(string path, string[] extensions)
    {
        if (Find(path, extensions) is not { } file) return null;
        try
        {
            return File.ReadAllBytes(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            if (Missing.Add(path)) Log.Warn($"{file} can't be read: {e.Message}");
            return null;
        }
    }

    static string? Find(string path, string[] extensions)
    {
        // Names may come from game data, which must not lead out of the folders.
        if (Path.IsPathRooted(path) || path.Split('/', '\\').Contains("..")) return null;
        foreach (var folder in Folders)
            foreach (var extension in extensions)
            {
                var file = Path.Combine(folder, path + extension);
                if (File.Exists(file)) return file;
            }

        return null;
    }
}
