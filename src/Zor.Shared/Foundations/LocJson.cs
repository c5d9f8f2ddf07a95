using System.Globalization;
using System.Text;

namespace Zor.Shared;

/// <summary>
/// Replaces the display texts inside raw configuration JSON by their translations and leaves
/// everything else as it was. It follows the structure without judging it: the strict reader
/// parses the result.
/// </summary>
public static class LocJson
{
    /// <summary>Members whose strings a player reads.</summary>
    static readonly HashSet<string> DisplayFields =
        new(["name", "description", "offer", "progress", "done", "hello", "mountName"], StringComparer.Ordinal);

    /// <summary>Members inside which every string is read by a player, at any depth.</summary>
    static readonly HashSet<string> DisplayContainers = new(["text"], StringComparer.Ordinal);

    public static string Rewrite(string json, Func<string, string?> map)
    {
        if (string.IsNullOrEmpty(json)) return json;
        StringBuilder? output = null;
        var copied = 0;
        Walk(json, (start, end, value) =>
        {
            if (map(value) is not { } translation || translation == value) return;
            output ??= new(json.Length + json.Length / 4);
            output.Append(json, copied, start - copied);
            Escape(translation, output);
            copied = end;
        });
        return output is null ? json : output.Append(json, copied, json.Length - copied).ToString();
    }

    /// <summary>
    /// Visits every display string in text order with the index of its opening quotation mark, the
    /// index behind its closing one, and its decoded value.
    /// </summary>
    public static void Walk(string json, Action<int, int, string> visit)
    {
        var open = new Stack<Container>();
        string? member = null;
        var expectsKey = false;
        var i = 0;
        while (i < json.Length)
        {
            switch (json[i])
            {
                case '"':
                    var start = i;
                    var text = ReadString(json, ref i);
                    if (expectsKey) member = text;
                    else if (open.TryPeek(out var holder) && holder.Shows(member) && HasLetter(text))
                        visit(start, i, text);
                    continue;
                case '{' or '[':
                    var isObject = json[i] == '{';
                    var inDisplay = false;
                    if (!open.TryPeek(out var outer)) member = null;
                    else
                    {
                        if (!outer.IsObject) member = outer.Key;
                        inDisplay = outer.InDisplay || (member is not null && DisplayContainers.Contains(member));
                    }

                    open.Push(new(isObject, member, inDisplay));
                    member = null;
                    expectsKey = isObject;
                    break;
                case '}' or ']':
                    open.TryPop(out _);
                    member = null;
                    expectsKey = false;
                    break;
                case ',':
                    expectsKey = open.TryPeek(out var innermost) && innermost.IsObject;
                    if (expectsKey) member = null;
                    break;
                case ':':
                    expectsKey = false;
                    break;
            }

            i++;
        }
    }

    /// <summary>
    /// Reads the JSON string at <paramref name="index"/> leniently, and leaves the index behind its
    /// closing quotation mark.
    /// </summary>
    public static string ReadString(string text, ref int index)
    {
        if (index >= text.Length || text[index] != '"') throw new FormatException($"cần chuỗi JSON ở ký tự {index}");
        var from = ++index;
        StringBuilder? builder = null;
        while (true)
        {
            var length = text.AsSpan(index).IndexOfAny('"', '\\');
            if (length < 0) throw Unclosed();
            index += length + 1;
            if (text[index - 1] == '"')
                return builder is null
                    ? text[from..(index - 1)]
                    : builder.Append(text, from, index - 1 - from).ToString();
            if (index >= text.Length) throw Unclosed();
            builder ??= new();
            builder.Append(text, from, index - 1 - from).Append(ReadEscape(text, ref index));
            from = index;
        }

        static FormatException Unclosed() => new("chuỗi JSON không đóng");
    }

    /// <summary>Appends a text as a JSON string with its quotation marks.</summary>
    public static void Escape(string value, StringBuilder output)
    {
        output.Append('"');
        foreach (var c in value)
        {
            _ = c switch
            {
                '\t' => output.Append("\\t"),
                '\n' => output.Append("\\n"),
                '\r' => output.Append("\\r"),
                '"' or '\\' => output.Append('\\').Append(c),
                < ' ' => output.Append("\\u").Append(((int)c).ToString("x4", CultureInfo.InvariantCulture)),
                _ => output.Append(c),
            };
        }

        output.Append('"');
    }

    public static bool HasLetter(string text) => text.Any(char.IsLetter);

    static char ReadEscape(string text, ref int index)
    {
        var c = text[index++];
        switch (c)
        {
            case 'b': return '\b';
            case 'f': return '\f';
            case 'n': return '\n';
            case 'r': return '\r';
            case 't': return '\t';
            case 'u':
                if (text.Length - index < 4) throw new FormatException($"\\u hỏng ở ký tự {index - 1}");
                index += 4;
                return (char)ushort.Parse(text.AsSpan(index - 4, 4), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
            default: return c;
        }
    }

    /// <param name="Key">The member under which the container stands; an array hands its own on to its elements.</param>
    readonly record struct Container(bool IsObject, string? Key, bool InDisplay)
    {
        internal bool Shows(string? member) =>
            InDisplay || ((IsObject ? member : Key) is { } field && DisplayFields.Contains(field));
    }
}
