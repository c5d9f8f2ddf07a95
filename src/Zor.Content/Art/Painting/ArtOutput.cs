using System.Collections.Concurrent;
using System.Text;

namespace Zor.Content;

/// <summary>Where painted files go, with the table of base sizes that each folder gets in the end. Safe to use from many threads.</summary>
sealed class ArtOutput(string root)
{
    readonly ConcurrentDictionary<string, ConcurrentDictionary<string, (int Width, int Height)>> _sizes = [];

    /// <summary>Each name can be written once: of two pictures for it, the slower painter's would stay.</summary>
    public void Write(string path, byte[] bytes)
    {
        var full = Path.Combine(root, path);
        Directory.CreateDirectory(Path.GetDirectoryName(full)!);
        using var file = new FileStream(full, FileMode.CreateNew);
        file.Write(bytes);
    }

    /// <summary>Writes a plain picture that is painted larger than its base size.</summary>
    public void Picture(string folder, string name, byte[] png, int width, int height)
    {
        Write($"{folder}/Sprite/{name}.png", png);
        _sizes.GetOrAdd(folder, _ => [])[name] = (width, height);
    }

    public void WriteSizes()
    {
        foreach (var (folder, sizes) in _sizes)
        {
            var lines = sizes.OrderBy(s => s.Key, StringComparer.Ordinal).Select(s => $"{s.Key} {s.Value.Width} {s.Value.Height}\n");
            Write($"{folder}/Sizes.bytes", Encoding.UTF8.GetBytes(string.Concat(lines)));
        }
    }
}
