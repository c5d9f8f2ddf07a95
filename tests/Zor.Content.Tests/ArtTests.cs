/*
 * Paints the world's art once into a temporary folder, unpacks every asset pack and inspects the
 * unpacked files, so painting, packing and parsing are tested together. The World fixture does the
 * costly work in its constructor and is shared by the tests, which find their files under its Art
 * folder. Some tests look up the sprites, sheets and icons that the sample configuration refers
 * to, through Records, Wants and Sheet. Others load the painted map layouts through LayoutOf and
 * walk them, by flood fill or by the game's own path finding. The repaint test writes too, but
 * into a subfolder of its own.
 */
using System.Text.Json;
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
            // Build has to come first, since it writes the packs into the assets folder. Each pack
            // is unpacked into a folder with the pack's name, which becomes the first part of
            // paths such as Player/Body.
            WorldArt.Build(Folder);
            foreach (var pack in Directory.GetFiles(Path.Combine(Folder, "assets")))
                AssetPack.ExtractTo(File.ReadAllBytes(pack), Path.Combine(Art, Path.GetFileNameWithoutExtension(pack)));
        }

        /// <summary>
        /// Removes the unpacked art and also whatever the repaint test wrote, because that lies
        /// inside the same folder.
        /// </summary>
        public void Dispose() => Directory.Delete(Folder, recursive: true);
    }

    /// <summary>
    /// The image is looked up under Sprite and the animation table under Anu, and the two names may
    /// differ, as in 354 with 353. The counts here are exact, unlike the minimum that Wants checks.
    /// </summary>
    [Theory]
    [InlineData("Player/Body", "351", "351", 36)]
    [InlineData("Player/Body", "354", "353", 45)]
    [InlineData("Player/Body", "357", "356", 6)]
    [InlineData("Player/Hair", "307", "301", 40)]
    [InlineData("Player/Armor", "352", "1025", 50)]
    [InlineData("Ui/InGame", "rselectMini", "rselectMini", 1)]
    [InlineData("Ui/InGame", "bselectMax", "bselectMax", 1)]
    [InlineData("Ui/InGame", "mousepoint", "mousepoint", 8)]
    [InlineData("Ui/InGame", "transport2", "transport2", 1)]
    [InlineData("Ui/InGame", "rnum", "rnum", 11)]
    [InlineData("Ui/InGame", "gnum", "gnum", 11)]
    [InlineData("Ui/InGame", "ynum", "ynum", 11)]
    [InlineData("Ui/InGame", "flag", "flag", 1)]
    [InlineData("Ui/InGame", "inlayui", "inlayui", 5)]
    [InlineData("Ui/InGame", "bubbles", "weatherp", 4)]
    [InlineData("Ui/InGame", "weatherf", "weatherf", 5)]
    [InlineData("Ui/InGame", "wathers", "wathers", 5)]
    [InlineData("Ui/InGame", "yun", "yun", 3)]
    public void Sheets_with_fixed_names_hold_every_animation(string folder, string sprite, string sheet, int animations)
    {
        Assert.Equal(animations, Sheet(folder, sprite, sheet).Animations.Count);
    }

    [Fact]
    public void Everything_that_the_configuration_shows_is_painted()
    {
        // Only items in the slot Ao are armour with at least 50 animations; those in the other
        // slots are looked up as hair with at least 40. Items without a positive spriteId show
        // nothing and are left out.
        foreach (var item in Records("items.json", "items").Where(item => item.Int("spriteId") > 0))
            Wants(item.GetProperty("slot").GetString() == "Ao" ? "Player/Armor" : "Player/Hair", item, "spriteId", "animId", item.GetProperty("slot").GetString() == "Ao" ? 50 : 40);
        foreach (var weapon in Records("weapons.json", "weapons"))
        {
            // The number of animations depends on the weapon's type. A type that isn't listed
            // falls back to 28, so a new type with more animations needs its own case to be
            // checked in full.
            var animations = weapon.GetProperty("type").GetString() switch { "DaoGam" => 32, "Cung" => 36, "Truong" => 40, _ => 28 };
            Wants("Player/Weapon", weapon, "spriteId", "animId", animations);
            Wants("Player/WeaponTrail", weapon, "lightId", "lightAnimId", 4);
        }

        foreach (var tier in Records("glow.json", "glow"))
        {
            Wants("Player/WeaponGlow", tier.GetProperty("weapon"), "spriteId", "animId", 112);
            Wants("Player/ArmorGlow", tier.GetProperty("armor"), "spriteId", "animId", 1);
        }

        // Grounds are named by layoutId and not by map key, so maps with the same layout share one
        // file.
        foreach (var map in Records("maps.json", "maps"))
            Assert.True(File.Exists(Path.Combine(world.Art, "Map", "Ground", map.Int("layoutId") + ".bytes")), $"{map.GetProperty("key")} has no ground");
        foreach (var monster in Records("monsters.json", "monsters"))
            Wants("Monster", monster, "spriteId", "animId", 7);
        foreach (var npc in Records("npcs.json", "npcs").Concat(Records("escorts.json", "escorts")))
            Wants("Npc", npc, "spriteId", "animId", 7);
        // The member's name serves for both the image and the sheet, because a pet's age has one
        // number for the two.
        foreach (var species in Records("pets.json", "species"))
            foreach (var age in new[] { "childSprite", "adultSprite" }) Wants("Pet", species, age, age, 12);
        foreach (var file in new[] { "skills.json", "monster-skills.json", "scripture-skills.json" })
            foreach (var level in Records(file, "skills").SelectMany(skill => skill.GetProperty("levels").EnumerateArray()))
            {
                // The flag may be missing from a level and then counts as false. A directional
                // cast needs four animations, any other just one.
                var directional = level.TryGetProperty("castDirectional", out var flag) && flag.GetBoolean();
                Wants("Skill", level, "castSpriteId", "castAnimId", directional ? 4 : 1);
                Wants("Skill", level, "hitSpriteId", "hitAnimId", 1);
            }

        // Goods without a use are filtered out before GetProperty, which would throw for them.
        foreach (var use in Records("goods.json", "goods").Where(goods => goods.TryGetProperty("use", out _)).Select(goods => goods.GetProperty("use")))
        {
            // The mere presence of wings, whatever its value, lowers the required count from 8 to
            // 6.
            Wants("Mount", use, "mount", "mount", use.TryGetProperty("wings", out _) ? 6 : 8);
            Assert.True(use.Int("sprite") == 0 || File.Exists(Path.Combine(world.Art, "Title", "Sprite", use.Int("sprite") + ".png")));
        }

        // Icons of items, weapons, goods and skills share one folder, so equal numbers there mean
        // the same picture. Both tables of effects use the State folder.
        foreach (var (file, table, folder) in new[] { ("items.json", "items", "Item"), ("weapons.json", "weapons", "Item"), ("goods.json", "goods", "Item"), ("skills.json", "skills", "Item"), ("effects.json", "static", "State"), ("effects.json", "dynamic", "State") })
            foreach (var icon in Records(file, table).Select(record => record.Int("iconId")).Where(icon => icon > 0))
                Assert.True(File.Exists(Path.Combine(world.Art, "Icon", folder, "Sprite", icon + ".png")), $"{file}: icon {icon}");
    }

    static IEnumerable<JsonElement> Records(string file, string table) => Places.Records(SampleConfig.Read(file), table);

    /// <summary>
    /// An id of zero or below means that the record has no such picture, and nothing is checked.
    /// Otherwise the sheet needs at least the given number: with 36 wanted, 40 pass and 35 fail.
    /// </summary>
    void Wants(string folder, JsonElement record, string sprite, string sheet, int animations)
    {
        if (record.Int(sprite) > 0)
            Assert.True(Sheet(folder, record.Int(sprite).ToString(), record.Int(sheet).ToString()).Animations.Count >= animations, $"{folder}/{record.Int(sheet)}");
    }

    [Fact]
    public void Every_place_that_the_world_names_can_be_reached_on_foot()
    {
        var maps = MapCatalog.Parse(SampleConfig.Read("maps.json"));
        // A lookup gives an empty sequence for a map that none of the three files names, so such a
        // map is still checked for its gates.
        var places = new[] { "npcs.json", "quests.json", "spawns.json" }.SelectMany(file => Places.In(SampleConfig.Read(file))).ToLookup(place => place.Map);
        foreach (var map in maps.All)
        {
            var layout = LayoutOf(map);
            // World coordinates count y from the opposite end to the layout's rows, so y is
            // mirrored: with a height of 100, y 0.5 is cut to 0 and becomes row 99. The targets
            // below must be converted in the same way.
            var reached = Reach(layout, (int)map.EntryX, map.Height - 1 - (int)map.EntryY);
            foreach (var (x, y) in map.Gates.Select(gate => (gate.X, gate.Y)).Concat(places[map.Key].Select(place => (place.X, place.Y))))
                Assert.True(reached.Contains(((int)x, map.Height - 1 - (int)y)), $"{map.Key}: {x}, {y}");
        }
    }

    /// <summary>
    /// Who is sent from one place of a map to another doesn't run into a gate that happens to lie between, not even from right beside it.
    /// </summary>
    [Fact]
    public void No_way_leads_through_a_gate_by_chance()
    {
        var maps = MapCatalog.Parse(SampleConfig.Read("maps.json"));
        var places = new[] { "npcs.json", "quests.json", "spawns.json" }.SelectMany(file => Places.In(SampleConfig.Read(file))).ToLookup(place => place.Map, place => (place.X, place.Y));
        // Keyed by the map that a gate leads to, this gives the points where travellers arrive on
        // each map.
        var arrivals = maps.All.SelectMany(map => map.Gates).ToLookup(gate => gate.ToMapKey, gate => (gate.ToX, gate.ToY));
        foreach (var map in maps.All)
        {
            // The grid must be attached before the searches below, since IsOpen reads map.Grid and
            // would fail on null.
            map.AttachGrid(MapGrid.From(LayoutOf(map)));
            // Four spots just outside each gate: one at x 50 with a radius of 1.5 gives 51.8 and
            // 48.2 at its own height. IsOpen later drops those in walls or inside a gate.
            var beside = from gate in map.Gates
                         from side in new[] { (X: 1, Y: 0), (X: -1, Y: 0), (X: 0, Y: 1), (X: 0, Y: -1) }
                         select (X: gate.X + side.X * (gate.Radius + 0.3), Y: gate.Y + side.Y * (gate.Radius + 0.3));
            foreach (var (x, y) in arrivals[map.Key].Concat(places[map.Key]).Concat(beside.Where(IsOpen)).Distinct())
                foreach (var (toX, toY) in map.Gates.Select(gate => (gate.X, gate.Y)).Concat(places[map.Key]).Distinct())
                {
                    var (fromX, fromY) = ((float)x, (float)y);
                    foreach (var (cornerX, cornerY) in map.FindPath(fromX, fromY, (float)toX, (float)toY, 40000))
                    {
                        // Each leg of the path is sampled in steps of two percent, so a leg of 10
                        // units is looked at every 0.2 units.
                        for (var part = 0f; part <= 1; part += 0.02f)
                        {
                            var gate = map.GateAt(float.Lerp(fromX, cornerX, part), float.Lerp(fromY, cornerY, part));
                            // Touching a gate is allowed only if it holds the start or the
                            // destination, as when somebody walks to that very gate.
                            Assert.True(gate == null || gate.Contains(toX, toY) || gate.Contains(x, y), $"{map.Key}: from {x}, {y} to {toX}, {toY}");
                        }

                        (fromX, fromY) = (cornerX, cornerY);
                    }
                }

            bool IsOpen((double X, double Y) spot) => map.Grid!.IsWalkable((float)spot.X, (float)spot.Y) && map.GateAt(spot.X, spot.Y) == null;
        }
    }

    /// <summary>A few quick families stand for all: each game asks for the packs again whose bytes changed.</summary>
    [Fact]
    public void The_same_source_paints_the_same_bytes()
    {
        // The folder lies within the fixture's, so Dispose clears it too.
        var again = Path.Combine(world.Folder, "again");
        var output = new ArtOutput(again);
        IconSheet.Save(output);
        foreach (var sheet in Bestiary.Pets().Concat(InGameArt.Sheets()))
        {
            sheet.Paint();
            sheet.Save(output);
        }

        // The loop goes over the repainted files, so only these families are compared. A file that
        // the first run didn't produce fails as well, because reading it throws.
        foreach (var file in Directory.GetFiles(again, "*", SearchOption.AllDirectories))
            Assert.Equal(File.ReadAllBytes(Path.Combine(world.Art, Path.GetRelativePath(again, file))), File.ReadAllBytes(file));
    }

    MapLayout LayoutOf(MapDefinition map) => MapLayout.Parse(File.ReadAllBytes(Path.Combine(world.Art, "Map", "Layout", map.LayoutId + ".bytes")));

    /// <summary>
    /// Flood fill over the four direct neighbours, without diagonal steps. A blocked start gives an
    /// empty set. There is no bounds check here: the search ends at the border only because
    /// IsBlocked reports cells beyond it as blocked.
    /// </summary>
    static HashSet<(int X, int Y)> Reach(MapLayout layout, int x, int y)
    {
        var reached = new HashSet<(int, int)>();
        var next = new Queue<(int X, int Y)>([(x, y)]);
        // A cell can be queued by several neighbours, but Add returns false from the second time
        // on, which keeps the search from running in circles.
        while (next.TryDequeue(out var cell))
            if (!layout.IsBlocked(cell.X, cell.Y) && reached.Add(cell))
                foreach (var (dx, dy) in new[] { (1, 0), (-1, 0), (0, 1), (0, -1) })
                    next.Enqueue((cell.X + dx, cell.Y + dy));
        return reached;
    }

    /// <summary>
    /// The image is checked first, so that a missing one is reported by name. The returned sheet
    /// comes from the animation table alone.
    /// </summary>
    SpriteSheet Sheet(string folder, string sprite, string sheet)
    {
        Assert.True(File.Exists(Path.Combine(world.Art, folder, "Sprite", sprite + ".png")), $"{folder}/{sprite}");
        return SpriteSheet.Parse(File.ReadAllBytes(Path.Combine(world.Art, folder, "Anu", sheet + ".bytes")));
    }
}
