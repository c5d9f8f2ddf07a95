using System.Text.Json;

namespace Zor.Content;

/// <summary>Loose looks into the configuration files, for questions that no catalog answers.</summary>
public static class Places
{
    /// <summary>The records of one table.</summary>
    public static IEnumerable<JsonElement> Records(string json, string table) =>
        JsonDocument.Parse(json).RootElement.GetProperty(table).EnumerateArray();

    public static int Int(this JsonElement record, string name) =>
        record.ValueKind == JsonValueKind.Object && record.TryGetProperty(name, out var value) ? value.GetInt32() : 0;

    public static JsonElement Last(this JsonElement record, string list) => record.GetProperty(list).EnumerateArray().Last();

    /// <summary>Every place that a file names on a map, at any depth: objects with "map", "x" and "y".</summary>
    public static IEnumerable<(string Map, double X, double Y)> In(string json) => In(JsonDocument.Parse(json).RootElement);

    static IEnumerable<(string Map, double X, double Y)> In(JsonElement element)
    {
        if (element.ValueKind == JsonValueKind.Array) return element.EnumerateArray().SelectMany(In);
        if (element.ValueKind != JsonValueKind.Object) return [];
        var inner = element.EnumerateObject().SelectMany(member => In(member.Value));
        return element.TryGetProperty("map", out var map) && element.TryGetProperty("x", out var x) && element.TryGetProperty("y", out var y)
            ? inner.Prepend((map.GetString()!, x.GetDouble(), y.GetDouble()))
            : inner;
    }
}
