namespace Zor.Shared;

/// <summary>
/// One record of a configuration table while it is read: it carries the file, the table and the owner that every
/// error text names, so that a reader lists only fields and ranges. "Optional" fields are read when the member is
/// there, whatever it holds.
/// </summary>
public readonly struct Row(string file, JsonValue element, string table, string owner)
{
    public string File => file;

    public JsonValue Element => element;

    public string Table => table;

    /// <summary>The record's key, or what stands for it in error texts.</summary>
    public string Owner => owner;

    /// <summary>A record that starts with a "key": checks the element and the key.</summary>
    public static Row Keyed(string file, JsonValue element, string table, HashSet<string>? seen)
    {
        ConfigReader.RequireObjectElement(file, element, table);
        return new(file, element, table, ConfigReader.ReadKey(file, element, table, seen));
    }

    /// <summary>A value inside the record; error texts name the same table and owner unless told otherwise.</summary>
    public Row Inside(JsonValue value, string? table = null, string? owner = null) =>
        new(File, value, table ?? Table, owner ?? Owner);

    /// <summary>The elements of a member that must be a non-empty array of objects.</summary>
    public IEnumerable<Row> Objects(string field, string? table = null)
    {
        foreach (var value in Array(field))
        {
            ConfigReader.RequireObjectElement(File, value, field);
            yield return Inside(value, table);
        }
    }

    public long Id(long max, HashSet<long>? seen) => ConfigReader.ReadId(file, element, table, owner, max, seen);

    public string Text(string field) => ConfigReader.ReadString(file, element, field, table, owner);

    public string OptionalText(string field, string absent = "") => Has(field) ? Text(field) : absent;

    /// <summary>A value that is written by its exact name.</summary>
    /// <param name="unknown">The error text for another name.</param>
    public T Name<T>(string field, Func<string, string> unknown) where T : struct, Enum
    {
        var text = Text(field);
        return EnumNames.TryParse(text, out T value) ? value : throw Fault(unknown(text), field);
    }

    /// <summary>The row of another table that a field names.</summary>
    /// <param name="unknown">The error text for a key that the table lacks.</param>
    public T Refer<T>(string field, Dictionary<string, T> rows, Func<string, string> unknown)
    {
        var key = Text(field);
        return rows.TryGetValue(key, out var found) ? found : throw Fault(unknown(key), field);
    }

    public int Int(string field, int min, int max) => (int)Long(field, min, max);

    public int OptionalInt(string field, int min, int max, int absent = 0) =>
        Has(field) ? Int(field, min, max) : absent;

    public long Long(string field, long min, long max) =>
        ConfigReader.ReadInt(file, element, field, table, owner, min, max);

    public double Number(string field, double min, double max) =>
        ConfigReader.ReadNumber(file, element, field, table, owner, min, max);

    public double OptionalNumber(string field, double min, double max, double absent = 0) =>
        Has(field) ? Number(field, min, max) : absent;

    /// <summary>An optional number of any size, cut to a whole one; false for a value of another kind.</summary>
    public bool TryWhole(string field, out int number)
    {
        var value = element.Member(field);
        number = value is { Kind: JsonKind.Number } ? Num.Truncate(value.AsNumber) : 0;
        return value is null or { Kind: JsonKind.Number };
    }

    /// <summary>True or false; a value of another kind is the JSON value's own error.</summary>
    public bool OptionalFlag(string field) => element.Member(field)?.AsBool ?? false;

    public bool Has(string field) => element.Member(field) is not null;

    /// <summary>A member that must be a non-empty array.</summary>
    public IReadOnlyList<JsonValue> Array(string field) => ConfigReader.RequireArray(file, element, field).Items;

    public JsonValue Required(string field) => ConfigReader.RequireField(file, element, field);

    /// <summary>A fault at the line of a field, or of the record when it has no such field.</summary>
    public ConfigException Fault(string text, string? field = null) =>
        new(file, text, field is null ? element.Line : ConfigReader.LineOf(element, field));

    public ConfigException Fault(string text, JsonValue at) => new(file, text, at.Line);
}
