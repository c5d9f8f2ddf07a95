namespace Zor.Shared;

/// <summary>
/// One record of a configuration table while it is read: it carries the file, the table and the owner that every
/// error text names, so that a reader lists only fields and ranges. "Optional" fields are read when the member is
/// there, whatever it holds.
/// </summary>
public readonly struct Row(string file, JsonValue element, string table, string owner)
{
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

    public long Id(long max, HashSet<long>? seen) => ConfigReader.ReadId(file, element, table, owner, max, seen);

    public string Text(string field) => ConfigReader.ReadString(file, element, field, table, owner);

    public string OptionalText(string field, string absent = "") => Has(field) ? Text(field) : absent;

    public int Int(string field, int min, int max) => (int)Long(field, min, max);

    public int OptionalInt(string field, int min, int max, int absent = 0) =>
        Has(field) ? Int(field, min, max) : absent;

    public long Long(string field, long min, long max) =>
        ConfigReader.ReadInt(file, element, field, table, owner, min, max);

    public double Number(string field, double min, double max) =>
        ConfigReader.ReadNumber(file, element, field, table, owner, min, max);

    public double OptionalNumber(string field, double min, double max, double absent = 0) =>
        Has(field) ? Number(field, min, max) : absent;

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
