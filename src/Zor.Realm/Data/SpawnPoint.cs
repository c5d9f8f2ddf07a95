using Zor.Shared;

namespace Zor.Realm;

/// <summary>Where monsters of one kind live: some of them, within a radius. With a count of <see cref="Once"/> none comes back.</summary>
sealed record SpawnPoint(MapDefinition Map, MonsterDefinition Monster, float X, float Y, float Radius, int Count)
{
    public const int Once = 0;

    /// <summary>Far enough for a fight, and too short to reach the people of the camps, where players rest and read.</summary>
    const float Leash = 15;

    /// <summary>A boss doesn't let go so soon. No camp is so near to one.</summary>
    const float BossLeash = 50;

    const string FileName = "config/spawns.json";

    /// <summary>How far apart those who live there keep, in tiles: some are several tiles wide.</summary>
    public float Room { get; init; } = 1;

    /// <summary>How far from the middle those who live there follow an enemy.</summary>
    public float Reach => MathF.Max(Monster.IsBoss ? BossLeash : Leash, Radius);

    public static List<SpawnPoint> ParseAll(string json, MapCatalog maps, MonsterCatalog monsters)
    {
        var points = new List<SpawnPoint>();
        foreach (var element in ConfigReader.RequireArray(FileName, ConfigReader.ParseObject(FileName, json), "spawns").Items)
        {
            ConfigReader.RequireObjectElement(FileName, element, "spawns");
            var row = new Row(FileName, element, "spawns", "?");
            if (!maps.TryGet(row.Text("map"), out var map)) throw row.Fault("không có bản đồ này", "map");
            if (!monsters.TryGet(row.Text("monster"), out var monster)) throw row.Fault("không có quái này", "monster");
            points.Add(new SpawnPoint(
                map,
                monster,
                (float)row.Number("x", 0, 327),
                (float)row.Number("y", 0, 327),
                (float)row.Number("radius", 0, 100),
                (int)row.Int("count", 1, 200))
            {
                Room = (float)row.OptionalNumber("room", 0, 10, 1),
            });
        }

        return points;
    }
}
