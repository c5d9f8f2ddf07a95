namespace Zor.Shared;

/// <summary>
/// A grade of items. Armour, weapons and goods each have a table of their own, in the same order: rules compare
/// qualities by their place in it.
/// </summary>
/// <param name="Color">As written in the file ("#808080"); what cannot be parsed is shown white.</param>
public sealed record ItemQuality(string Key, string DisplayName, string Color, int Index)
{
    public override string ToString() => Key;

    internal static Dictionary<string, ItemQuality> ReadTable(string fileName, JsonValue root, List<ItemQuality> inOrder)
    {
        var byKey = new Dictionary<string, ItemQuality>(StringComparer.Ordinal);
        var keys = new HashSet<string>(StringComparer.Ordinal);
        foreach (var element in ConfigReader.RequireArray(fileName, root, "qualities").Items)
        {
            var row = Row.Keyed(fileName, element, "qualities", keys);
            var quality = new ItemQuality(row.Owner, row.Text("name"), row.Text("color"), inOrder.Count);
            inOrder.Add(quality);
            byKey.Add(quality.Key, quality);
        }

        return byKey;
    }
}
