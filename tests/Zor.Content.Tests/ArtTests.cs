using Zor.Shared;

namespace Zor.Content.Tests;

/// <summary>Paints the whole world once and looks at the result as the client would.</summary>
public sealed class ArtTests(ArtTests.World world) : IClassFixture<ArtTests.World>
{
    public sealed class World : IDisposable
    {
        public string Folder { get; } = Directory.CreateTempSubdirectory("zor-art").FullName;
        public string Art => Path.Combine(Folder, "art");

        public World()
        {
            WorldArt.Build(Folder);
            foreach (string pack in Directory.GetFiles(Path.Combine(Folder, "assets")))
                AssetPack.ExtractTo(File.ReadAllBytes(pack), Path.Combine(Art, Path.GetFileNameWithoutExtension(pack)));
        }

        public void Dispose() => Directory.Delete(Folder, recursive: true);
    }

    [Theory]
    [InlineData("Player/Body", "351", "351", 36)]
    [InlineData("Player/Body", "354", "353", 45)]
    [InlineData("Player/Body", "357", "356", 6)]
    [InlineData("Player/Hair", "307", "301", 40)]
    [InlineData("Player/Armor", "352", "1025", 50)]
    public void Avatar_sheets_hold_every_animation(string folder, string sprite, string sheet, int animations)
    {
        Assert.Equal(animations, Sheet(folder, sprite, sheet).Animations.Count);
    }

    [Fact]
    public void Every_gate_person_and_quest_of_a_map_can_be_reached_on_foot()
    {
        var maps = MapCatalog.Parse(SampleConfig.Read("maps.json"));
        var npcs = NpcCatalog.Parse(SampleConfig.Read("npcs.json"), maps);
        var quests = QuestCatalog.Parse(SampleConfig.Read("quests.json"), npcs);
        foreach (var map in maps.All)
        {
            var layout = MapLayout.Parse(File.ReadAllBytes(Path.Combine(world.Art, "Map", "Layout", map.LayoutId + ".bytes")));
            var reached = Reach(layout, (int)map.EntryX, map.Height - 1 - (int)map.EntryY);
            var places = map.Gates.Select(gate => (gate.Key, gate.X, gate.Y)).Concat(npcs.All.Where(npc => npc.MapKey == map.Key).Select(npc => (npc.Key, npc.X, npc.Y)))
                .Concat(quests.All.SelectMany(PlacesOf).Where(place => place.Map == map.Key).Select(place => (place.Key, place.X, place.Y)));
            foreach (var (key, x, y) in places)
                Assert.True(reached.Contains(((int)x, map.Height - 1 - (int)y)), $"{map.Key}: {key}");
        }
    }

    static IEnumerable<(string Key, string Map, double X, double Y)> PlacesOf(QuestDefinition quest) =>
        quest.Spots.Select(spot => (quest.Key, spot.MapKey, spot.X, spot.Y))
            .Append((quest.Key, quest.HintMap, quest.HintX, quest.HintY))
            .Append((quest.Key, quest.EscortMap, quest.EscortX, quest.EscortY));

    static HashSet<(int X, int Y)> Reach(MapLayout layout, int x, int y)
    {
        var reached = new HashSet<(int, int)>();
        var next = new Queue<(int X, int Y)>([(x, y)]);
        while (next.TryDequeue(out var cell))
            if (!layout.IsBlocked(cell.X, cell.Y) && reached.Add(cell))
                foreach (var (dx, dy) in new[] { (1, 0), (-1, 0), (0, 1), (0, -1) })
                    next.Enqueue((cell.X + dx, cell.Y + dy));
        return reached;
    }

    SpriteSheet Sheet(string folder, string sprite, string sheet)
    {
        Assert.True(File.Exists(Path.Combine(world.Art, folder, "Sprite", sprite + ".png")), $"{folder}/{sprite}");
        return SpriteSheet.Parse(File.ReadAllBytes(Path.Combine(world.Art, folder, "Anu", sheet + ".bytes")));
    }
}
