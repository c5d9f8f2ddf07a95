/*
 * Turns the command line into one immutable record, or null when a part of it can't be read. Read
 * walks the arguments from left to right and copies the record with each switch it knows, so a
 * repeated switch keeps its last value. Size checks the one value that has a form of its own.
 */
using System.Globalization;

namespace Zor.Desktop;

/// <summary>The switches of the command line; all are for development.</summary>
sealed record Options
{
    public const string Usage = """
        usage: Zor [--data FOLDER] [--service URL] [--touch] [--size WIDTHxHEIGHT]
          --data     keeps everything of the player in this folder
          --service  signs in at this account service and starts no realm
          --touch    lays the game out for fingers
          --size     of the window, 1280x720 unless said otherwise
        """;

    public string? DataFolder { get; init; }
    public string? Service { get; init; }
    public bool Touch { get; init; }
    public int Width { get; init; } = 1280;
    public int Height { get; init; } = 720;

    /// <summary>Null when the line can't be read. What begins with a single dash is the client's own.</summary>
    public static Options? Read(string[] arguments)
    {
        var options = new Options();
        for (var i = 0; i < arguments.Length; i++)
        {
            var value = i + 1 < arguments.Length ? arguments[i + 1] : null;
            switch (arguments[i])
            {
                // The extra step of i jumps over the value just used. At the end of the line value
                // is null, so a bare --data matches no case above the default and the whole line
                // is refused.
                case "--data" when value != null: options = options with { DataFolder = Path.GetFullPath(value) }; i++; break;
                case "--service" when value != null: options = options with { Service = value }; i++; break;
                case "--touch": options = options with { Touch = true }; break;
                case "--size" when Size(value) is var (width, height): options = options with { Width = width, Height = height }; i++; break;
                case ['-', not '-', ..]: break;
                default: return null;
            }
        }

        return options;
    }

    /// <summary>
    /// Digits only, without signs or spaces, and a small x: 320x240 passes, 319x240, +800x600 and
    /// 800x600x2 give null.
    /// </summary>
    static (int Width, int Height)? Size(string? text)
    {
        var sides = (text ?? "").Split('x');
        return sides.Length == 2
            && int.TryParse(sides[0], NumberStyles.None, CultureInfo.InvariantCulture, out var width) && width is >= 320 and <= 16384
            && int.TryParse(sides[1], NumberStyles.None, CultureInfo.InvariantCulture, out var height) && height is >= 240 and <= 16384
            ? (width, height) : null;
    }
}
