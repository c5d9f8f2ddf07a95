/*
 * Reads the people whom quests have escorted from JSON text into a table by key, giving the
 * allowed range along with each number.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Somebody whom a quest has brought to a place.</summary>
sealed record EscortKind(string Key, string Name, int Level, int Hp, float Speed, ushort SpriteId, ushort AnimId)
{
    const string FileName = "config/escorts.json";

    public static Dictionary<string, EscortKind> ParseAll(string json)
    {
        // One set for the whole file, handed to Row.Keyed with each row. ToDictionary would also
        // throw on a repeated key.
        var keys = new HashSet<string>();
        return ConfigReader.RequireArray(FileName, ConfigReader.ParseObject(FileName, json), "escorts").Items.Select(element =>
        {
            ConfigReader.RequireObjectElement(FileName, element, "escorts");
            var row = Row.Keyed(FileName, element, "escorts", keys);
            return new EscortKind(
                row.Owner,
                row.Text("name"),
                row.Int("level", 1, 1000),
                row.Int("hp", 1, 10_000_000),
                (float)row.Number("speed", 0.5, 10),
                (ushort)row.Int("spriteId", 0, ushort.MaxValue),
                (ushort)row.Int("animId", 0, ushort.MaxValue));
        }).ToDictionary(kind => kind.Key);
    }
}
