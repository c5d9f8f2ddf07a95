using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Zor.Shared;

/// <summary>
/// The translation of everything a player reads. Texts are written in Vietnamese, and the exact
/// Vietnamese text is also the key of its translation.
/// </summary>
public static class Loc
{
    public const string Vietnamese = "vi";
    public const string Chinese = "zh";

    // Workers translate too while the main thread may switch the language, so every call reads
    // this once and never sees half a switch.
    static volatile LocTable? _table;

    public static string Language => _table?.Language ?? Vietnamese;

    /// <summary>Whether a translation table is in use, that is, the language is not Vietnamese.</summary>
    public static bool Active => _table is not null;

    /// <summary>Raised at every switch, so that whoever keeps translated texts can tell they are old.</summary>
    public static int Revision { get; private set; }

    /// <summary>Call it when the data have been read anew: the names in them may have changed.</summary>
    public static void Expire() => Revision++;

    /// <summary>Switches the language. Without a table the language is Vietnamese.</summary>
    public static void Use(string? language, Dictionary<string, string>? table)
    {
        _table = string.IsNullOrEmpty(language) || language == Vietnamese || table is null
            ? null
            : new LocTable(language, table);
        Expire();
    }

    /// <summary>The translation of one text, or the text itself when there is none.</summary>
    [return: NotNullIfNotNull(nameof(vi))]
    public static string? T(string? vi) =>
        _table is { } table && !string.IsNullOrEmpty(vi) && table.Find(vi) is { } translation ? translation : vi;

    /// <summary>Marks a text of a static table that is translated later, when it is shown.</summary>
    public static string N(string vi) => vi;

    /// <summary>The translated copy of a static array, made once per language.</summary>
    [return: NotNullIfNotNull(nameof(vi))]
    public static string[]? Array(string[]? vi) =>
        _table is { } table && vi is not null ? table.Translate(vi) : vi;

    /// <summary>Formats a translated format text; a malformed translation falls back on the source.</summary>
    public static string F(string viFormat, params object?[] arguments)
    {
        var format = T(viFormat);
        return TryFormat(format, arguments) ?? TryFormat(viFormat, arguments) ?? viFormat;
    }

    /// <summary>
    /// Translates a text that the game server composed, line by line, also where it carries names
    /// and numbers.
    /// </summary>
    [return: NotNullIfNotNull(nameof(text))]
    public static string? Server(string? text)
    {
        if (_table is not { } table || string.IsNullOrEmpty(text)) return text;
        if (table.Find(text) is { } whole) return whole;
        if (!text.Contains('\n')) return table.TranslateLine(text) ?? text;

        var lines = text.Split('\n');
        var replaced = false;
        for (var i = 0; i < lines.Length; i++)
        {
            var line = lines[i].TrimEnd('\r');
            if (line.Length > 0 && table.TranslateLine(line) is { } translation)
            {
                lines[i] = translation;
                replaced = true;
            }
        }

        return replaced ? string.Join('\n', lines) : text;
    }

    /// <summary>Translates the display fields inside the text of a configuration file.</summary>
    public static string Json(string json) => _table is { } table ? LocJson.Rewrite(json, table.Find) : json;

    /// <summary>
    /// Reads a translation resource, one object of source texts and translations, into a table.
    /// A later entry for the same text wins; empty translations are left out.
    /// </summary>
    public static Dictionary<string, string> ParseTable(string? json, Dictionary<string, string>? into = null)
    {
        into ??= new(StringComparer.Ordinal);
        if (string.IsNullOrEmpty(json)) return into;
        var index = SkipSpace(json, 0);
        if (At(json, index) != '{') throw new FormatException("bảng dịch phải là một object JSON");
        do
        {
            index = SkipSpace(json, index + 1);
            if (At(json, index) == '}') return into;
            var key = LocJson.ReadString(json, ref index);
            index = SkipSpace(json, index);
            if (At(json, index) != ':') throw new FormatException($"thiếu ':' trong bảng dịch ở ký tự {index}");
            index = SkipSpace(json, index + 1);
            var value = LocJson.ReadString(json, ref index);
            if (value.Length > 0) into[key] = value;
            index = SkipSpace(json, index);
        }
        while (At(json, index) == ',');
        return At(json, index) == '}' ? into : throw new FormatException($"bảng dịch hỏng ở ký tự {index}");
    }

    internal static string? TryFormat(string format, object?[] arguments)
    {
        try
        {
            return string.Format(CultureInfo.CurrentCulture, format, arguments);
        }
        catch (FormatException)
        {
            return null;
        }
    }

    static int SkipSpace(string text, int index)
    {
        while (index < text.Length && char.IsWhiteSpace(text[index])) index++;
        return index;
    }

    static char At(string text, int index) => index < text.Length ? text[index] : '\0';
}
