using System.Globalization;

namespace Zor.Shared;

/// <summary>A fault in a JSON text, or in how its tree is read, with the line it belongs to.</summary>
public sealed class JsonException(string message, int line)
    : Exception(string.Create(CultureInfo.InvariantCulture, $"{Loc.T("dòng ")}{line} — {message}"))
{
    public int Line { get; } = line;
}
