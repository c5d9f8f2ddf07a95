/*
 * Turns JSON text into checked values for the configuration catalogs, reporting a bad field as a
 * ConfigException with the file name and a line. ParseObject comes first and yields the root,
 * RequireArray picks a table from it, RequireObjectElement checks an element, and the field
 * readers then take single values out of that element. The class holds no state: uniqueness of
 * keys and ids rests on the sets that the caller passes in and keeps for the length of one table.
 */
using static System.FormattableString;

namespace Zor.Shared;

/// <summary>
/// Strict field readers for configuration files. A file is an object whose tables are arrays of
/// records; every reader checks one thing and throws a <see cref="ConfigException"/> that names
/// the file, the line and the record.
/// </summary>
public static class ConfigReader
{
    /// <summary>The whole text of a file, which must exist.</summary>
    public static string ReadFile(string fileName, string path) => File.Exists(path)
        ? File.ReadAllText(path)
        : throw new ConfigException(fileName, "không tìm thấy file: " + path);

    /// <summary>
    /// Makes both ways of failing, bad JSON and a root of the wrong kind, arrive as a
    /// ConfigException, so a caller has one exception type to handle.
    /// </summary>
    public static JsonValue ParseObject(string fileName, string json)
    {
        // Must come before the parse: JsonReader.Parse answers null with an ArgumentNullException,
        // which the catch below does not cover.
        if (json is null) throw new ConfigException(fileName, "nội dung file rỗng (null)");
        JsonValue root;
        try
        {
            root = JsonReader.Parse(json);
        }
        catch (JsonException fault)
        {
            // The line is passed on as a number too, so that ConfigException.Line is filled in and
            // not just the text.
            throw new ConfigException(fileName, "JSON hỏng: " + fault.Message, fault.Line);
        }

        // An empty object passes here; missing tables and fields are found later by the readers
        // that ask for them.
        return root.Kind == JsonKind.Object
            ? root
            : throw new ConfigException(fileName, "gốc của file phải là một object", root.Line);
    }

    /// <summary>The table <paramref name="name"/> of the root: an array with at least one element.</summary>
    public static JsonValue RequireArray(string fileName, JsonValue root, string name)
    {
        // An absent table has no line of its own, so the error points to the line of the root.
        var table = root.Member(name)
            ?? throw new ConfigException(fileName, $"thiếu bảng \"{name}\"", root.Line);
        if (table.Kind != JsonKind.Array)
            throw new ConfigException(fileName, $"\"{name}\" phải là một mảng", table.Line);
        // An empty table is an error, so callers can count on at least one element.
        if (table.Count == 0) throw new ConfigException(fileName, $"bảng \"{name}\" rỗng", table.Line);
        return table;
    }

    /// <summary>
    /// Call this before reading fields from an element, so that a bare number or string in a table
    /// is reported as such and not as a missing field.
    /// </summary>
    public static void RequireObjectElement(string fileName, JsonValue element, string table)
    {
        if (element.Kind != JsonKind.Object)
            throw new ConfigException(fileName, $"mỗi mục của \"{table}\" phải là object", element.Line);
    }

    /// <summary>
    /// Only absence fails here. A member written as null is present, and is turned down by the kind
    /// check of the reader that called this.
    /// </summary>
    public static JsonValue RequireField(string fileName, JsonValue element, string field) =>
        element.Member(field)
        ?? throw new ConfigException(fileName, $"thiếu trường bắt buộc \"{field}\"", element.Line);

    /// <summary>The record's "key": ASCII letters, digits and '_', unique among <paramref name="seen"/>.</summary>
    public static string ReadKey(string fileName, JsonValue element, string table, HashSet<string>? seen)
    {
        // The checks run from coarse to fine: present, a string, not empty, allowed characters,
        // unique. "iron_2" passes, while "iron-2" stops at '-'.
        var value = RequireField(fileName, element, "key");
        if (value.Kind != JsonKind.String) throw Fault($"\"key\" trong bảng \"{table}\" phải là chuỗi");
        var key = value.AsString;
        if (key.Length == 0) throw Fault($"\"key\" trong bảng \"{table}\" không được rỗng");
        foreach (var c in key)
            if (!char.IsAsciiLetterOrDigit(c) && c != '_')
                throw Fault($"key \"{key}\" trong bảng \"{table}\" chứa ký tự '{c}'; chỉ cho phép ASCII [A-Za-z0-9_]");
        // Add both tests and records the key, so a key enters the set only after it has passed the
        // other checks. With a null set, uniqueness is not checked.
        if (seen is not null && !seen.Add(key)) throw Fault($"key \"{key}\" bị trùng trong bảng \"{table}\"");
        return key;

        // Captures value, so it may be called only once value is assigned; the error then points
        // to the key's own line.
        ConfigException Fault(string text) => new(fileName, text, value.Line);
    }

    /// <summary>The record's "id", from 1 (0 means none everywhere), unique among <paramref name="seen"/>.</summary>
    public static long ReadId(
        string fileName, JsonValue element, string table, string key, long maxId, HashSet<long>? seen)
    {
        var value = RequireField(fileName, element, "id");
        if (value.Kind != JsonKind.Number) throw Fault($"\"id\" của \"{key}\" trong bảng \"{table}\" phải là số");
        // Tests the value and not the spelling: 3.0 and 3e0 count as whole, 3.5 does not. It
        // precedes AsInteger so that no fraction reaches the conversion.
        if (!double.IsInteger(value.AsNumber))
            throw Fault($"\"id\" của \"{key}\" trong bảng \"{table}\" phải là số nguyên");
        var id = value.AsInteger;
        // Zero is below the range as well, but gets its own text because it is reserved for None.
        if (id == 0) throw Fault($"\"{key}\" trong bảng \"{table}\" dùng id 0; 0 dành riêng cho None");
        // Callers cast the result to a narrower type, so maxId must not exceed what that type
        // holds.
        if (id < 0 || id > maxId)
            throw Fault(Invariant($"id {id} của \"{key}\" trong bảng \"{table}\" nằm ngoài khoảng cho phép 1..{maxId}"));
        if (seen is not null && !seen.Add(id)) throw Fault(Invariant($"id {id} bị trùng trong bảng \"{table}\""));
        return id;

        ConfigException Fault(string text) => new(fileName, text, value.Line);
    }

    /// <summary>
    /// Returns the text as it stands, without trimming: "" is refused, but a single space is
    /// accepted.
    /// </summary>
    public static string ReadString(
        string fileName, JsonValue element, string field, string table, string ownerKey)
    {
        var value = RequireField(fileName, element, field);
        if (value.Kind != JsonKind.String)
            throw new ConfigException(fileName, Describe(field, table, ownerKey) + " phải là chuỗi", value.Line);
        var text = value.AsString;
        return text.Length > 0
            ? text
            : throw new ConfigException(fileName, Describe(field, table, ownerKey) + " không được rỗng", value.Line);
    }

    /// <summary>
    /// Both bounds are inclusive: with 1 and 10, the values 1 and 10 pass while 0 and 11 fail. A
    /// value such as 2.0 is accepted as the integer 2.
    /// </summary>
    public static long ReadInt(
        string fileName, JsonValue element, string field, string table, string ownerKey, long min, long max)
    {
        var value = RequireNumber(fileName, element, field, table, ownerKey);
        if (!double.IsInteger(value.AsNumber))
            throw new ConfigException(fileName, Describe(field, table, ownerKey) + " phải là số nguyên", value.Line);
        var number = value.AsInteger;
        if (number < min || number > max)
            throw new ConfigException(fileName,
                Invariant($"\"{field}\" của \"{ownerKey}\" là {number}, ngoài khoảng cho phép {min}..{max}"), value.Line);
        return number;
    }

    public static double ReadNumber(
        string fileName, JsonValue element, string field, string table, string ownerKey, double min, double max)
    {
        var value = RequireNumber(fileName, element, field, table, ownerKey);
        var number = value.AsNumber;
        // Needed before the range test: NaN compares false with both bounds and would pass it.
        if (!double.IsFinite(number))
            throw new ConfigException(fileName, $"\"{field}\" của \"{ownerKey}\" không phải một số hữu hạn", value.Line);
        if (number < min || number > max)
            throw new ConfigException(fileName,
                Invariant($"\"{field}\" của \"{ownerKey}\" là {number}, ngoài khoảng cho phép {min}..{max}"), value.Line);
        return number;
    }

    /// <summary>The line of the member when there is one, else that of the element.</summary>
    public static int LineOf(JsonValue element, string field) => element.Member(field)?.Line ?? element.Line;

    /// <summary>
    /// Shared first step of ReadInt and ReadNumber. It hands back the JsonValue and not the number,
    /// because both still need its line for their own errors.
    /// </summary>
    static JsonValue RequireNumber(string fileName, JsonValue element, string field, string table, string ownerKey)
    {
        var value = RequireField(fileName, element, field);
        return value.Kind == JsonKind.Number
            ? value
            : throw new ConfigException(fileName, Describe(field, table, ownerKey) + " phải là số", value.Line);
    }

    static string Describe(string field, string table, string ownerKey) =>
        $"\"{field}\" của \"{ownerKey}\" trong bảng \"{table}\"";
}
