using System.Globalization;

namespace Zor.Shared;

/// <summary>
/// The table of an art folder that gives the base size of each picture drawn larger than it is
/// shown: one line of name, width and height each, and comments behind '#'.
/// </summary>
public sealed class ArtSizes
{
    public const string FileName = "Sizes.bytes";

    public static readonly ArtSizes Empty = new();

    readonly Dictionary<string, (int Width, int Height)> _sizes = new(StringComparer.OrdinalIgnoreCase);

    ArtSizes()
    {
    }

    public int Count => _sizes.Count;

    /// <summary>Reads a table; any line that is wrong makes the whole of it a <see cref="FormatException"/>.</summary>
    public static ArtSizes Parse(string? text)
    {
        if (string.IsNullOrEmpty(text)) return Empty;
        var table = new ArtSizes();
        foreach (var raw in text.Split('\n'))
        {
            var line = raw.Trim();
            if (line.Length == 0 || line[0] == '#') continue;
            var parts = line.Split([' ', '\t'], StringSplitOptions.RemoveEmptyEntries);
            if (parts.Length != 3 || !TryReadSize(parts[1], out var width) || !TryReadSize(parts[2], out var height))
                throw new FormatException($"dòng kích thước sai: \"{line}\"");
            table._sizes[parts[0]] = (width, height);
        }

        return table;
    }

    public bool TryGet(string? name, out int width, out int height)
    {
        (int Width, int Height) size = default;
        var found = name is not null && _sizes.TryGetValue(name, out size);
        (width, height) = size;
        return found;
    }

    /// <summary>How much larger than its base size a picture is; pictures not listed are at base size.</summary>
    public ArtScale ScaleOf(string? name, int width, int height) =>
        TryGet(name, out var baseWidth, out var baseHeight)
            ? ArtScale.Of(width, height, baseWidth, baseHeight)
            : ArtScale.One;

    static bool TryReadSize(string text, out int size) =>
        int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out size) && size > 0;
}
