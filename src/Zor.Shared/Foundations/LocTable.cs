using System.Runtime.CompilerServices;

namespace Zor.Shared;

/// <summary>One language in use: its table, and what is derived from the table on first need.</summary>
sealed class LocTable(string language, Dictionary<string, string> table)
{
    readonly ConditionalWeakTable<string[], string[]> _arrays = [];
    LocPattern[]? _patterns;

    internal string Language { get; } = language;

    /// <summary>The translation of exactly this text, or null.</summary>
    internal string? Find(string vi) =>
        table.TryGetValue(vi, out var translation) && translation.Length > 0 ? translation : null;

    /// <summary>The translated copy of this very array.</summary>
    internal string[] Translate(string[] vi) =>
        _arrays.TryGetValue(vi, out var copy)
            ? copy
            : _arrays.GetValue(vi, source => Array.ConvertAll(source, text => Find(text) ?? text));

    /// <summary>The translation of one line of a server text, or null.</summary>
    internal string? TranslateLine(string line)
    {
        if (Find(line) is { } exact) return exact;
        _patterns ??= BuildPatterns();
        foreach (var pattern in _patterns)
            if (pattern.Match(line) is { } captures) return Fill(pattern, captures);
        return null;
    }

    string? Fill(LocPattern pattern, string[] captures)
    {
        var arguments = Array.ConvertAll<string, object?>(captures, text => Find(text) ?? text);
        return Loc.TryFormat(LocPattern.StripFormats(pattern.Translation), arguments);
    }

    /// <summary>The entries with placeholders, those with most fixed text first.</summary>
    LocPattern[] BuildPatterns() => table
        .Where(entry => entry.Value.Length > 0)
        .Select(entry => LocPattern.Create(entry.Key, entry.Value))
        .OfType<LocPattern>()
        .Where(pattern => pattern.Weight >= 2)
        .OrderByDescending(pattern => pattern.Weight)
        .ToArray();
}
