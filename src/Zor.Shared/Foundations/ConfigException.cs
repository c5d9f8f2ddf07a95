using System.Globalization;

namespace Zor.Shared;

/// <summary>A fault in a configuration file, with the file's name and, when one applies, the line.</summary>
public sealed class ConfigException(string fileName, string message, int line)
    : Exception(Describe(fileName, message, line))
{
    public ConfigException(string fileName, string message) : this(fileName, message, 0)
    {
    }

    public string FileName { get; } = fileName;

    /// <summary>The line, from 1, of the offending value, or 0.</summary>
    public int Line { get; } = line;

    static string Describe(string fileName, string message, int line) => line <= 0
        ? $"{fileName} — {message}"
        : string.Create(CultureInfo.InvariantCulture, $"{fileName}{Loc.T(" dòng ")}{line} — {message}");
}
