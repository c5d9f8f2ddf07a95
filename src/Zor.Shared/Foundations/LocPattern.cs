using System.Globalization;
using System.Text.RegularExpressions;

namespace Zor.Shared;

/// <summary>
/// Matches server lines made from a source text with placeholders. Every placeholder takes at
/// least one character, and earlier ones take as little as lets the whole line match.
/// </summary>
sealed partial class LocPattern
{
    // Lines carry text that other players wrote. Only a repeated placeholder can make matching
    // go back and forth, and then no longer than this.
    const int MaxSteps = 20_000;
    const int MaxHoles = 100;

    readonly string[] _literals;
    readonly int[] _holes;
    readonly bool _hasRepeats;

    LocPattern(string[] literals, int[] holes, string translation)
    {
        _literals = literals;
        _holes = holes;
        _hasRepeats = holes.Distinct().Count() < holes.Length;
        Translation = translation;
        Holes = holes.Max() + 1;
        Weight = literals.Sum(literal => literal.Length);
    }

    internal string Translation { get; }

    /// <summary>The highest placeholder number + 1.</summary>
    internal int Holes { get; }

    /// <summary>How much fixed text there is; the more, the more specific the pattern.</summary>
    internal int Weight { get; }

    internal static LocPattern? Create(string source, string translation)
    {
        if (!source.Contains('{')) return null;
        var literals = new List<string>();
        var holes = new List<int>();
        var end = 0;
        foreach (Match hole in Hole().Matches(source))
        {
            if (!int.TryParse(hole.Groups[1].ValueSpan, NumberStyles.None, CultureInfo.InvariantCulture, out var number)
                || number >= MaxHoles)
                return null;
            literals.Add(Unbrace(source[end..hole.Index]));
            holes.Add(number);
            end = hole.Index + hole.Length;
        }

        if (holes.Count == 0) return null;
        literals.Add(Unbrace(source[end..]));
        return new([.. literals], [.. holes], translation);
    }

    /// <summary>What each placeholder number stands for in the line, or null when it does not match.</summary>
    internal string[]? Match(string line)
    {
        if (!line.StartsWith(_literals[0], StringComparison.Ordinal)) return null;
        var captures = new Range?[Holes];
        var steps = MaxSteps;
        return MatchFrom(line, 0, _literals[0].Length, captures, ref steps)
            ? Array.ConvertAll(captures, range => range is { } found ? line[found] : "")
            : null;
    }

    /// <summary>Removes alignment and format from every placeholder: {0,5:N0} becomes {0}.</summary>
    internal static string StripFormats(string translation) => Hole().Replace(translation, "{$1}");

    bool MatchFrom(string line, int hole, int start, Range?[] captures, ref int steps)
    {
        if (hole == _holes.Length) return start == line.Length;
        var number = _holes[hole];
        var literal = _literals[hole + 1];
        if (captures[number] is { } earlier)
        {
            var rest = line.AsSpan(start);
            var same = line.AsSpan()[earlier];
            return rest.StartsWith(same) && rest[same.Length..].StartsWith(literal)
                && MatchFrom(line, hole + 1, start + same.Length + literal.Length, captures, ref steps);
        }

        var isLast = hole == _holes.Length - 1;
        for (var end = start + 1; steps-- > 0; end++)
        {
            if (isLast) end = Math.Max(end, line.Length - literal.Length);
            end = end <= line.Length ? line.IndexOf(literal, end, StringComparison.Ordinal) : -1;
            if (end < 0) return false;
            captures[number] = start..end;
            if (MatchFrom(line, hole + 1, end + literal.Length, captures, ref steps)) return true;
            captures[number] = null;

            // When nothing refers back, a longer capture leaves the rest only less room.
            if (!_hasRepeats) return false;
        }

        return false;
    }

    static string Unbrace(string text) => text.Replace("{{", "{").Replace("}}", "}");

    [GeneratedRegex(@"\{(\d+)(,[^}:]*)?(:[^}]*)?\}", RegexOptions.CultureInvariant)]
    private static partial Regex Hole();
}
