namespace Zor.Shared;

/// <summary>
/// Optional members of the large combat records: one that is missing or null takes its default, and one of another
/// kind is the JSON value's own error.
/// </summary>
static class JsonFields
{
    public static int Int(this JsonValue element, string field) =>
        Given(element, field) is { } value ? Num.Saturate(value.AsInteger) : 0;

    public static double Number(this JsonValue element, string field) => Given(element, field)?.AsNumber ?? 0;

    public static bool Flag(this JsonValue element, string field) => Given(element, field)?.AsBool ?? false;

    public static string Text(this JsonValue element, string field) => Given(element, field)?.AsString ?? "";

    /// <summary>The member when there is one and it is not null.</summary>
    public static JsonValue? Given(this JsonValue element, string field) =>
        element.Member(field) is { Kind: not JsonKind.Null } value ? value : null;
}
