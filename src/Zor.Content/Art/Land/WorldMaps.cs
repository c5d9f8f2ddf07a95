using SkiaSharp;
using Zor.Shared;

namespace Zor.Content;

/// <summary>Composes every map of the sample world. Columns and rows count from the north-western corner.</summary>
static class WorldMaps
{
    public static List<MapPlan> Compose(MapCatalog maps, Scenery scenery)
    {
        var plans = new List<MapPlan>();
        var named = new[] { "quests.json", "spawns.json", "npcs.json" }.SelectMany(file => Places.In(SampleConfig.Read(file))).ToLookup(place => place.Map);
        foreach (var map in maps.All.Where(map => map.LayoutId > 0))
        {
            var plan = Begin(map, scenery);
            plan.Used.Add(new((float)map.EntryX, map.Height - (float)map.EntryY));
            foreach (var gate in map.Gates)
                plan.Used.Add(new((float)gate.X, map.Height - (float)gate.Y));
            foreach (var gate in maps.All.SelectMany(other => other.Gates).Where(gate => gate.ToMapKey == map.Key && gate.HasArrival))
                plan.Used.Add(new((float)gate.ToX, map.Height - (float)gate.ToY));
            foreach (var (_, x, y) in named[map.Key])
                plan.Used.Add(new((float)x, map.Height - (float)y));
            Draw(plan);
            plans.Add(plan);
        }
        return plans;
    }

    static MapPlan Begin(MapDefinition map, Scenery scenery) => map.Key switch
    {
        "LongThanh" => new(map, scenery, GroundTheme.Mountain, HouseStyle.Long, 3),
        "MaThanh" => new(map, scenery, GroundTheme.Moon, HouseStyle.Ma),
        "NguyetAnhTran" => new(map, scenery, GroundTheme.Lake, HouseStyle.Lake, 4),
        "UHonTran" => new(map, scenery, GroundTheme.Shrine, HouseStyle.Shrine, 3),
        "ManTocThon" => new(map, scenery, GroundTheme.Plain, HouseStyle.Plain),
        "CuongThiThon" => new(map, scenery, GroundTheme.Grave, HouseStyle.Grave, 5),
        "ThaoNguyenGio" => new(map, scenery, GroundTheme.Meadow, HouseStyle.Plain) { TileScale = 32 },
        "RungTrucXanh" => new(map, scenery, GroundTheme.Bamboo, HouseStyle.Lake, 5) { TileScale = 32 },
        "DamLayTim" => new(map, scenery, GroundTheme.Marsh, HouseStyle.Ma, 7) { TileScale = 32 },
        "RungTroTan" => new(map, scenery, GroundTheme.Ash, HouseStyle.Grave, 4) { TileScale = 32 },
        "HapCocPhongLoi" => new(map, scenery, GroundTheme.Storm, HouseStyle.Shrine, 1) { TileScale = 32 },
        "ChienTruongCoThanh" => new(map, scenery, GroundTheme.Ruin, HouseStyle.Long, 2) { TileScale = 32 },
        _ => new(map, scenery, GroundTheme.Crypt, HouseStyle.Crypt) { TileScale = 40 },
    };

    static void Draw(MapPlan plan)
    {
        switch (plan.Map.Key)
        {
            case "LongThanh": Capital(plan, dark: false); break;
            case "MaThanh": Capital(plan, dark: true); break;
            case "NguyetAnhTran": LakeTown(plan); break;
            case "UHonTran": ShrineTown(plan); break;
            case "ManTocThon": Huts(plan); break;
            case "CuongThiThon": Graveyard(plan); break;
            case "ThaoNguyenGio": Meadow(plan); break;
            case "RungTrucXanh": BambooForest(plan); break;
            case "DamLayTim": Marsh(plan); break;
            case "RungTroTan": Ash(plan); break;
            case "HapCocPhongLoi": Gorge(plan); break;
            case "ChienTruongCoThanh": Battlefield(plan); break;
            default: Crypt(plan); break;
        }
    }

    static void Capital(MapPlan plan, bool dark)
    {
        var ground = plan.Ground;
        ground.Road(4.6f, -1, 23.5f, 65, 23.5f);
        ground.Plaza(32, 24, 9, 5.6f);
        ground.Road(5.4f, 32, 24, 32, 12);
        ground.Yard(20, 12.4f, 24, 3);
        ground.Road(3.6f, 32, 24, 32, 49);
        ground.Path(2.2f, 9, 29.5f, 13, 31, 19, 33.5f, 28, 35, 38, 35, 48, 32.5f, 53, 28, 55, 24);
        ground.Path(2.2f, 10, 29, 9, 24);
        ground.Road(3, 16, 24, 16, 19);
        ground.Road(3, 50, 24, 50, 17);
        ground.River(3.6f, -1, 41, 12, 42.4f, 24, 40.6f, 32, 41.4f, 44, 42.6f, 54, 40.5f, 65, 41.6f);
        ground.Pond(49, 42, 6, 2.8f);
        Bridge(plan, 30, 38.4f, 4, 6);
        plan.Overlay(brush => PropArt.Medallion(brush, 32 * 16, 24 * 16, 62, plan.Theme.Stone[2], dark ? Palette.Violet : Palette.Lacquer));

        Hills(plan, dark ? Tone.Hex(0x2C2550) : Tone.Hex(0x4E6B78), dark ? Tone.Hex(0x6C5E98) : Palette.Mist, 6);
        plan.House(32, 11, 224, 172, tiers: 2);
        plan.House(21.5f, 12, 120, 96, Sign.Book);
        plan.House(42.5f, 12, 120, 96, Sign.Gate);
        Pagoda(plan, 54, 15, 5);
        Pagoda(plan, 10, 15, 5);
        plan.House(16, 17, 112, 90, Sign.Gourd);
        plan.House(5.5f, 30, 104, 78, Sign.Hammer);
        plan.House(18.6f, 30, 112, 76, Sign.Cloth);
        plan.House(26.2f, 32, 96, 76, Sign.Horse);
        plan.House(39.8f, 32, 96, 76, Sign.Chest);
        Stall(plan, 48, 28, dark ? Palette.Violet : Palette.Cinnabar);
        Stall(plan, 53, 30, dark ? Palette.Azure : Palette.Jade);
        Stall(plan, 44.5f, 29, dark ? Palette.Rose : Palette.Amber);
        plan.House(57, 36, 112, 88);
        plan.House(8, 37, 112, 84);
        Pavilion(plan, 20, 38);
        foreach (float x in (ReadOnlySpan<float>)[28.4f, 35.6f])
            plan.Prop("lion", 30, 40, x, 15, brush => PropArt.Lion(brush, dark ? Palette.DarkStone : Palette.Stone.Light(0.2f)));
        plan.Prop("well", 44, 50, 24, 21, brush => PropArt.Well(brush, plan.Style));
        plan.Live("anvil", new(-14, -24, 14, 6), 13, 28, PropArt.Anvil);
        plan.Prop("crates", 40, 36, 51, 32, brush => PropArt.Crates(brush, 0));
        plan.Prop("crates", 40, 36, 36, 33, brush => PropArt.Crates(brush, 0));

        Lanterns(plan, 6, 58, 7, 20.6f, 26.6f);
        foreach (float row in (ReadOnlySpan<float>)[17, 29, 35])
        {
            Lantern(plan, 28.5f, row);
            Lantern(plan, 35.4f, row);
        }
        foreach (float x in (ReadOnlySpan<float>)[24, 26.5f, 37.5f, 40])
            Flag(plan, x, 15.4f, dark ? Palette.Night : Palette.Lacquer, dark ? Palette.Violet.Light(0.3f) : Palette.Gold);
        Water(plan, 15, dark ? Tone.Hex(0xC8B6F0) : Palette.Plum);
        Border(plan, dark ? Tone.Hex(0x3A4468) : Palette.Pine);
        Grow(plan, dark ? 40 : 26, 3.4f, (x, row, i) =>
        {
            if (dark)
                plan.Tree(i % 3 == 0 ? TreeKind.Dead : i % 3 == 1 ? TreeKind.Willow : TreeKind.Blossom, x, row, 84 + i % 3 * 10, i % 3 == 1 ? Tone.Hex(0x6470A8) : Tone.Hex(0x8A5CB0), i % 2);
            else
                plan.Tree(i % 3 == 0 ? TreeKind.Blossom : TreeKind.Pine, x, row, 84 + i % 3 * 10, i % 3 == 0 ? Palette.Plum : Palette.Pine, i % 2);
        });
        Air(plan, 12, dark);
    }

    static void LakeTown(MapPlan plan)
    {
        var ground = plan.Ground;
        ground.Pond(6, 38, 9.5f, 8);
        ground.Pond(20, 45, 18, 4.4f);
        ground.River(3.4f, 34, 45, 44, 43, 54, 42, 66, 43);
        ground.River(2.8f, 8, 32, 9, 24, 11, 14, 9, 4);
        ground.Road(4, -1, 23.5f, 65, 23.5f);
        ground.Plaza(32, 23.5f, 7, 5);
        ground.Road(4, 32, 24, 32, 14);
        ground.Path(2.2f, 20, 24, 20, 20);
        ground.Path(2.2f, 44, 24, 44, 20);
        ground.Path(2.4f, 30, 26, 27, 30, 25, 34.5f);
        ground.Path(2.2f, 36, 26, 40, 31, 48, 32, 56, 30);
        Bridge(plan, 5.8f, 21, 7, 5, across: true);
        Bridge(plan, 11, 34.6f, 6, 2.6f, across: true);
        Bridge(plan, 44, 39.6f, 3.4f, 6);
        Hills(plan, Tone.Hex(0x4A7082), Palette.Mist, 5);
        plan.Overlay(brush => PropArt.Medallion(brush, 32 * 16, 23.6f * 16, 46, plan.Theme.Stone[2], Palette.Azure));

        plan.House(32, 13, 144, 108, Sign.Gate);
        plan.House(20.5f, 18, 112, 88, Sign.Gourd);
        plan.House(44, 18, 112, 88, Sign.Hammer);
        plan.House(55, 19, 104, 84);
        plan.House(54, 29, 112, 84);
        Pagoda(plan, 57, 13, 5);
        plan.House(4, 17, 80, 76);
        Pavilion(plan, 36, 34);
        plan.House(54, 38, 120, 88);
        plan.House(43, 38, 104, 80);
        Stall(plan, 25.5f, 28, Palette.Azure);
        Stall(plan, 39, 28, Palette.Jade);
        plan.Live("anvil", new(-14, -24, 14, 6), 47, 20, PropArt.Anvil);
        plan.Prop("boat lake", 64, 36, 7, 40, brush => PropArt.Boat(brush, plan.Style));
        plan.Prop("boat lake", 64, 36, 16, 45, brush => PropArt.Boat(brush, plan.Style));
        plan.Prop("well", 44, 50, 50, 22, brush => PropArt.Well(brush, plan.Style));
        plan.Prop("crates", 40, 36, 28, 33, brush => PropArt.Crates(brush, 0));

        Lanterns(plan, 19, 60, 7, 20.8f, 26.4f);
        Water(plan, 26, Palette.Plum);
        Border(plan, Palette.Leaf);
        Grow(plan, 34, 3.2f, (x, row, i) => plan.Tree(i % 4 == 0 ? TreeKind.Blossom : i % 4 == 3 ? TreeKind.Broad : TreeKind.Willow, x, row, 88 + i % 2 * 14, i % 4 == 0 ? Palette.Plum : Palette.Moss, i % 2));
        Reeds(plan, 14, Palette.Moss);
        Air(plan, 12, dark: false);
    }

    static void ShrineTown(MapPlan plan)
    {
        var ground = plan.Ground;
        ground.Road(3.8f, -1, 23.5f, 65, 23.5f);
        ground.Plaza(32, 24, 8, 5.4f);
        ground.Road(4.4f, 32, 24, 32, 12);
        ground.Path(2.2f, 20, 24, 20, 20);
        ground.Path(2.2f, 44, 24, 44, 20);
        ground.Path(2.4f, 32, 27, 27, 31, 24, 35);
        ground.Road(3, 32, 26, 42, 34, 48, 38);
        ground.Plaza(49, 39, 6, 4);
        ground.Pond(11, 40, 8, 4);
        ground.Pond(12, 10, 5, 2.6f);
        Hills(plan, Tone.Hex(0x3E5266), Tone.Hex(0xB9C8CE), 6);
        plan.Overlay(brush => PropArt.Medallion(brush, 32 * 16, 24 * 16, 52, plan.Theme.Stone[2], Palette.Night));
        plan.Overlay(brush => PropArt.Medallion(brush, 49 * 16, 39 * 16, 34, plan.Theme.Stone[1], Palette.Night));

        plan.House(32, 13, 160, 140, tiers: 2);
        plan.House(20, 18, 112, 88, Sign.Gourd);
        plan.House(44, 18, 112, 88, Sign.Hammer);
        Pagoda(plan, 56, 15, 3);
        Pagoda(plan, 8, 18, 3);
        Gate(plan, 49, 35);
        Pavilion(plan, 14, 33);
        plan.House(56, 30, 104, 84);
        plan.House(35, 42, 104, 84);
        Stall(plan, 26, 29, Tone.Hex(0x6B8CA8));
        plan.Live("anvil", new(-14, -24, 14, 6), 47, 20, PropArt.Anvil);
        for (int i = 0; i < 6; i++)
            plan.Prop("stone lion grey", 30, 40, i % 2 == 0 ? 29 : 35, 15 + i / 2 * 2, brush => PropArt.Lion(brush, Palette.DarkStone));
        for (int i = 0; i < 9; i++)
            Braziers(plan, 44 + i % 3 * 5, 38 + i / 3 * 2, Tone.Hex(0x8FD8F0), i is 0 or 2 or 6 or 8);

        Lanterns(plan, 5, 60, 6, 20.8f, 26.4f);
        Water(plan, 8, Tone.Hex(0xD8E4F4));
        Border(plan, Tone.Hex(0x3F665E));
        Grow(plan, 38, 3.2f, (x, row, i) => plan.Tree(i % 3 == 0 ? TreeKind.Dead : TreeKind.Cypress, x, row, 78 + i % 3 * 12, Tone.Hex(0x3F665E), i % 2));
        Mist(plan, 16, Tone.Hex(0xDDE8EC));
        Air(plan, 10, dark: true);
    }

    static void Huts(MapPlan plan)
    {
        var ground = plan.Ground;
        ground.Path(4, 33, 24, 46, 23, 65, 23.5f);
        ground.Clearing(32, 24, 10, 6.5f);
        ground.Path(3, 32, 24, 32, 15);
        ground.Path(2.4f, 30, 24, 21, 21);
        ground.Path(2.4f, 36, 24, 43, 21);
        ground.Path(2.6f, 32, 26, 35, 31, 39, 34, 44, 40);
        ground.Path(2.4f, 26, 27, 16, 32, 9, 31);
        ground.River(3, 6, 5, 9, 14, 5, 24, 8, 34, 16, 40, 20, 49);
        ground.Pond(17, 41, 6, 3.6f);
        Hills(plan, Tone.Hex(0x9A7A5C), Tone.Hex(0xF0DDB4), 5);

        Hut(plan, 32, 14, 136, 112, horns: true);
        Hut(plan, 20.5f, 18, 104, 86, horns: false);
        Hut(plan, 44, 18, 104, 86, horns: false);
        Hut(plan, 53, 17, 96, 78, horns: true);
        Hut(plan, 16, 29, 96, 78, horns: false);
        Hut(plan, 47, 31, 104, 84, horns: true);
        Hut(plan, 30, 38, 96, 78, horns: false);
        Hut(plan, 55, 38, 96, 78, horns: false);
        foreach (var (x, row) in (ReadOnlySpan<(float, int)>)[(26.5f, 17), (37.5f, 17), (24, 27), (41, 27), (57, 21), (57, 27)])
            plan.Prop("totem" + row % 2, 52, 62, x, row, brush => PropArt.Totem(brush, row));
        plan.Live("campfire", new(-30, -40, 30, 16), 32, 26, (brush, time) => PropArt.Brazier(brush, time, Palette.Flame, bowl: false), frames: 6, delay: 1);
        plan.Live("anvil", new(-14, -24, 14, 6), 46, 20, PropArt.Anvil);
        for (int i = 0; i < 5; i++)
            plan.Prop("fence", 60, 20, 12 + i * 4, 45, brush => { using var _ = brush.Turned(-28, 0); PropArt.Fence(brush, 56, Palette.Wood); });
        plan.Prop("crates", 40, 36, 41, 31, brush => PropArt.Crates(brush, 0));
        plan.Prop("crates", 40, 36, 17, 20, brush => PropArt.Crates(brush, 0));

        foreach (var (x, row) in (ReadOnlySpan<(float, float)>)[(28, 21), (36.5f, 21), (28, 28), (36.5f, 28), (48, 21), (54, 26)])
            Braziers(plan, x, row, Palette.Flame, true);
        Water(plan, 10, Palette.Amber);
        Border(plan, Tone.Hex(0x8E9A48));
        Grow(plan, 36, 3.2f, (x, row, i) => plan.Tree(i % 3 == 0 ? TreeKind.Palm : i % 3 == 1 ? TreeKind.Broad : TreeKind.Maple, x, row, 74 + i % 3 * 10, i % 3 == 2 ? Palette.Autumn : Tone.Hex(0x8E9A48), i % 2));
        Rocks(plan, 10, Tone.Hex(0xB09A80));
        Reeds(plan, 8, Palette.Moss);
        Air(plan, 8, dark: false);
    }

    static void Graveyard(MapPlan plan)
    {
        var ground = plan.Ground;
        ground.Path(3.8f, -1, 23.5f, 18, 24, 33, 23.5f);
        ground.Clearing(32, 24, 8.5f, 5.5f);
        ground.Path(2.8f, 32, 24, 32, 15);
        ground.Path(2.2f, 30, 24, 21, 21);
        ground.Path(2.2f, 36, 24, 43, 21);
        ground.Path(2.4f, 33, 26, 36, 31, 39, 34);
        ground.Path(2.4f, 38, 25, 48, 27, 56, 26);
        ground.Pond(13, 41, 8, 3.6f);
        Hills(plan, Tone.Hex(0x4C4250), Tone.Hex(0xB8A690), 5);

        plan.House(32, 14, 136, 104, Sign.Gate, crooked: 1.4f);
        plan.House(20.5f, 18, 108, 86, Sign.Gourd, crooked: -2.2f);
        plan.House(43.5f, 18, 108, 86, Sign.Hammer, crooked: 2);
        plan.House(10, 18, 96, 80, crooked: 2.6f);
        plan.House(34, 39, 104, 84, crooked: -1.8f);
        plan.House(22, 35, 96, 80, crooked: 2.2f);
        Gate(plan, 49, 25);
        for (int i = 0; i < 26; i++)
        {
            float x = 45 + i % 6 * 3 + plan.Dice.Next(-0.4f, 0.4f);
            int row = 30 + i / 6 * 3;
            Grave(plan, x, row, i % 7, Palette.Stone.Shade(0.12f));
        }
        plan.Live("anvil", new(-14, -24, 14, 6), 46, 20, PropArt.Anvil);
        plan.Prop("crates", 40, 36, 17, 20, brush => PropArt.Crates(brush, 0));
        plan.Prop("well", 44, 50, 26, 27, brush => PropArt.Well(brush, plan.Style));

        Lanterns(plan, 5, 30, 7, 20.8f, 26.6f);
        foreach (var (x, row) in (ReadOnlySpan<(float, float)>)[(44, 28), (62, 28), (53, 28), (44, 43), (62, 43)])
            Braziers(plan, x, row, Tone.Hex(0x9ADFA0), true);
        Water(plan, 6, Tone.Hex(0xC9C0A8));
        Border(plan, Tone.Hex(0x6E6A48));
        Grow(plan, 34, 3.2f, (x, row, i) => plan.Tree(i % 3 == 0 ? TreeKind.Maple : TreeKind.Dead, x, row, 76 + i % 3 * 12, Palette.Autumn, i % 3));
        Mist(plan, 10, Tone.Hex(0xE0D8C4));
        Air(plan, 8, dark: true);
    }

    static void Meadow(MapPlan plan)
    {
        var ground = plan.Ground;
        ground.Path(3.4f, -1, 35.5f, 14, 36.5f, 30, 32, 46, 37, 62, 34, 80, 37, 97, 35.5f);
        ground.Path(2.2f, 12, 36, 12, 30);
        ground.Path(2.2f, 46, 37, 50, 48, 44, 60);
        ground.Path(2.2f, 62, 34, 64, 20, 76, 12);
        ground.River(3.2f, 30, -1, 33, 10, 29, 20, 20, 20, 10, 16, -1, 18);
        ground.Pond(34, 62, 8, 4.4f);
        ground.Pond(88, 22, 5, 3);
        Hills(plan, Tone.Hex(0x5C8078), Tone.Hex(0xDCE8D8), 4);
        Hut(plan, 14.5f, 28, 96, 78, horns: false);
        plan.Live("campfire", new(-30, -40, 30, 16), 9, 31, (brush, time) => PropArt.Brazier(brush, time, Palette.Flame, bowl: false), frames: 6, delay: 1);
        for (int i = 0; i < 6; i++)
            plan.Prop("fence", 60, 20, 66 + i * 3.7f, 66, brush => { using var _ = brush.Turned(-28, 0); PropArt.Fence(brush, 56, Palette.Wood); });
        Water(plan, 14, Palette.Plum);
        Border(plan, Palette.Leaf);
        Grow(plan, 70, 4.4f, (x, row, i) => plan.Tree(i % 5 == 0 ? TreeKind.Blossom : i % 5 == 1 ? TreeKind.Willow : TreeKind.Broad, x, row, 78 + i % 3 * 12, i % 5 == 0 ? Palette.Plum : Palette.Leaf, i % 2));
        Rocks(plan, 22, Palette.Stone);
        Reeds(plan, 16, Palette.Moss);
        Air(plan, 26, dark: false);
    }

    static void BambooForest(MapPlan plan)
    {
        var ground = plan.Ground;
        ground.Path(3, -1, 35.5f, 12, 34, 26, 38, 42, 33, 58, 38, 74, 34, 97, 35.5f);
        ground.Path(2.2f, 14, 34, 14, 28);
        ground.Path(2.2f, 42, 33, 46, 22, 60, 16, 84, 14);
        ground.Path(2.2f, 58, 38, 54, 52, 42, 62);
        ground.River(2.8f, 36, -1, 32, 14, 36, 26, 31, 44, 36, 58, 30, 73);
        Bridge(plan, 29.6f, 34, 8, 4.6f, across: true);
        ground.Pond(70, 54, 7, 4);
        Hills(plan, Tone.Hex(0x3C6A5C), Tone.Hex(0xCFE4D0), 4);
        Pavilion(plan, 18, 26);
        Gate(plan, 88, 32);
        Water(plan, 16, Palette.White);
        Border(plan, Tone.Hex(0x5A8F52));
        Grow(plan, 118, 3.4f, (x, row, i) => plan.Tree(i % 7 == 0 ? TreeKind.Pine : TreeKind.Bamboo, x, row, 84 + i % 4 * 9, i % 7 == 0 ? Palette.Pine : Palette.Bamboo.Shade(i % 3 * 0.1f), i % 2));
        Rocks(plan, 26, Tone.Hex(0x8FA08F));
        Mist(plan, 10, Tone.Hex(0xE4F2E0));
        Air(plan, 20, dark: false);
    }

    static void Marsh(MapPlan plan)
    {
        var ground = plan.Ground;
        ground.Path(3.6f, -1, 35.5f, 16, 33, 32, 38, 48, 34, 64, 38, 80, 35, 97, 35.5f);
        ground.Path(2.2f, 84, 35, 84, 30);
        ground.Path(2.2f, 48, 34, 44, 20, 30, 12);
        ground.Path(2.2f, 32, 38, 30, 52, 18, 60);
        foreach (var (x, row, rx, ry) in (ReadOnlySpan<(float, float, float, float)>)[(14, 18, 8, 4), (60, 18, 9, 4.4f), (46, 50, 9, 4.6f), (72, 56, 9, 4.4f), (12, 48, 6, 3.4f), (84, 16, 6, 3), (28, 66, 8, 3)])
            ground.Pond(x, row, rx, ry);
        Hills(plan, Tone.Hex(0x4A3A62), Tone.Hex(0xB9A6C8), 4);
        Hut(plan, 80, 28, 96, 78, horns: false);
        Water(plan, 30, Tone.Hex(0xD59BE0));
        Border(plan, Tone.Hex(0x5E5A86));
        Grow(plan, 74, 4, (x, row, i) => plan.Tree(i % 4 == 0 ? TreeKind.Dead : i % 4 == 1 ? TreeKind.Willow : TreeKind.Mushroom, x, row, i % 4 > 1 ? 52 + i % 3 * 12 : 88, i % 4 == 1 ? Tone.Hex(0x7A6CA0) : i % 2 == 0 ? Palette.Violet : Tone.Hex(0x4C9C98), i % 2));
        Rocks(plan, 14, Tone.Hex(0x7E7A94));
        Reeds(plan, 30, Tone.Hex(0x7A8A94));
        Mist(plan, 16, Tone.Hex(0xD8C8EC));
        Air(plan, 22, dark: true);
    }

    static void Ash(MapPlan plan)
    {
        var ground = plan.Ground;
        ground.Path(3.4f, -1, 35.5f, 14, 38, 30, 33, 48, 37, 66, 33, 82, 36, 97, 35.5f);
        ground.Path(2.2f, 82, 36, 82, 28);
        ground.Path(2.2f, 48, 37, 52, 50, 64, 60);
        ground.Path(2.2f, 30, 33, 28, 20, 16, 12);
        ground.River(2.2f, 58, -1, 55, 10, 60, 20, 54, 26);
        ground.Pond(52, 25, 5, 2.6f);
        ground.River(2, 20, 73, 24, 62, 18, 54, 22, 48);
        ground.Pond(80, 60, 7, 3.6f);
        Hills(plan, Tone.Hex(0x4C3434), Tone.Hex(0xB08A78), 4);
        Border(plan, Tone.Hex(0x5C4A48));
        Grow(plan, 96, 3.8f, (x, row, i) => plan.Tree(i % 3 == 0 ? TreeKind.Ember : TreeKind.Dead, x, row, 76 + i % 4 * 10, Palette.Flame, i % 4));
        Rocks(plan, 30, Tone.Hex(0x6E6468));
        for (int i = 0; i < 12; i++)
            if (Find(plan, 3) is { } at)
                plan.Live("embers", new(-30, -40, 30, 16), at.X, at.Y, (brush, time) => PropArt.Brazier(brush, time, Palette.Flame, bowl: false), frames: 6, delay: 1);
        Air(plan, 20, dark: true, Palette.Flame);
    }

    static void Gorge(MapPlan plan)
    {
        var ground = plan.Ground;
        ground.Path(4, -1, 35.5f, 20, 36, 48, 36, 76, 36, 97, 35.5f);
        ground.Plaza(48, 36, 8, 5.6f);
        ground.Path(2.6f, 48, 36, 48, 28);
        ground.Path(2.6f, 48, 38, 44, 52, 30, 62);
        ground.Path(2.6f, 52, 36, 66, 24, 80, 14);
        ground.River(4, 24, -1, 26, 12, 22, 24, 27, 36, 22, 48, 26, 60, 23, 73);
        ground.River(4, 72, -1, 70, 14, 74, 26, 69, 36, 74, 50, 70, 60, 73, 73);
        Bridge(plan, 20, 33, 10, 5.4f, across: true);
        Bridge(plan, 66, 33, 10, 5.4f, across: true);
        Bridge(plan, 68, 20, 8, 4, across: true);
        plan.Overlay(brush => PropArt.Medallion(brush, 48 * 16, 36 * 16, 54, plan.Theme.Stone[2], Palette.Azure));
        Hills(plan, Tone.Hex(0x3C4A66), Tone.Hex(0xA9B8C8), 6);
        Gate(plan, 12, 32);
        Gate(plan, 84, 32);
        Flag(plan, 16, 33, Palette.Lacquer, Palette.Gold);
        Flag(plan, 80, 33, Palette.Night, Palette.Violet.Light(0.3f));
        foreach (var (x, row) in (ReadOnlySpan<(float, float)>)[(41, 32), (55, 32), (41, 40), (55, 40)])
            Braziers(plan, x, row, Palette.Azure.Light(0.3f), true);
        Water(plan, 14, Palette.White);
        Border(plan, Tone.Hex(0x4C6258));
        Rocks(plan, 76, Tone.Hex(0x8490A0));
        Grow(plan, 46, 4, (x, row, i) => plan.Tree(i % 3 == 0 ? TreeKind.Dead : TreeKind.Pine, x, row, 80 + i % 3 * 12, Tone.Hex(0x3F6258), i % 2));
        for (int i = 0; i < 12; i++)
            if (Find(plan, 3) is { } at)
                Ruin(plan, at.X, (int)at.Y, i % 5);
        Mist(plan, 12, Tone.Hex(0xD8E2EC));
    }

    static void Battlefield(MapPlan plan)
    {
        var ground = plan.Ground;
        ground.Road(5, -1, 29.5f, 81, 29.5f);
        ground.Road(5, 40, 8, 40, 61);
        ground.Plaza(40, 30, 11, 8);
        ground.Plaza(14, 14, 6, 4);
        ground.Plaza(66, 46, 6, 4);
        ground.Path(3, 14, 14, 26, 22, 34, 28);
        ground.Path(3, 66, 46, 54, 38, 46, 32);
        plan.Overlay(brush => PropArt.Medallion(brush, 40 * 16, 30 * 16, 76, plan.Theme.Stone[2], Palette.Lacquer));
        Hills(plan, Tone.Hex(0x7A6A60), Tone.Hex(0xE4D4BC), 5);
        for (int i = 0; i < 54; i++)
            if (Find(plan, 2.6f) is { } at)
                Ruin(plan, at.X, (int)at.Y, i % 5);
        for (int i = 0; i < 8; i++)
        {
            float x = 40 + MathF.Cos(i * MathF.PI / 4 + 0.4f) * 13, row = 30 + MathF.Sin(i * MathF.PI / 4 + 0.4f) * 9.5f;
            Flag(plan, x, row, i % 2 == 0 ? Palette.Lacquer : Palette.Night, i % 2 == 0 ? Palette.Gold : Palette.Violet.Light(0.3f));
        }
        foreach (var (x, row) in (ReadOnlySpan<(float, float)>)[(34, 24), (46, 24), (34, 36), (46, 36), (10, 12), (18, 12), (62, 44), (70, 44)])
            Braziers(plan, x, row, Palette.Flame, true);
        Border(plan, Tone.Hex(0x8A8A50));
        Grow(plan, 30, 4, (x, row, i) => plan.Tree(i % 2 == 0 ? TreeKind.Dead : TreeKind.Maple, x, row, 80 + i % 3 * 10, Palette.Autumn, i % 3));
        Rocks(plan, 20, Palette.Stone);
    }

    static void Crypt(MapPlan plan)
    {
        bool deep = plan.Map.LayoutId == 32;
        var ground = plan.Ground;
        ground.Road(5, 0, 23.5f, 64, 23.5f);
        ground.Yard(3, 16, 10, 15);
        ground.Yard(15, 6, 25, 13);
        ground.Yard(15, 29, 25, 13);
        ground.Yard(43, 8, 19, 32);
        ground.Road(4, 21, 17, 21, 31);
        ground.Road(4, 33, 17, 33, 31);
        ground.Pond(27.5f, deep ? 36 : 12, 3.6f, 2);
        plan.Overlay(brush => PropArt.Medallion(brush, 54 * 16, 24 * 16, deep ? 88 : 60, plan.Theme.Stone[2], Palette.Jade));
        Walls(plan);
        int i = 0;
        foreach (var (x, row) in (ReadOnlySpan<(float, int)>)[(17, 9), (38, 9), (17, 17), (38, 17), (17, 32), (38, 32), (17, 40), (38, 40), (45, 11), (60, 11), (45, 38), (60, 38), (45, 19), (60, 19), (45, 30), (60, 30), (5, 18), (11, 18), (5, 29), (11, 29)])
        {
            plan.Prop("pillar crypt", 32, 60, x, row, brush => PropArt.Ruin(brush, 4, plan.Theme.Stone[3]));
            Braziers(plan, x + 2, row, deep ? Tone.Hex(0x8FF0C8) : Palette.Flame, i++ % 2 == 0);
        }
        for (int grave = 0; grave < 10; grave++)
            Grave(plan, 23 + grave % 5 * 2.4f, deep ? 10 + grave / 5 * 4 : 35 + grave / 5 * 4, grave % 3, plan.Theme.Stone[3]);
        if (deep)
            plan.House(53, 13, 176, 140, tiers: 2);
        Mist(plan, 14, Tone.Hex(0x8FB8A8));
        Air(plan, 16, dark: true, Palette.Jade.Light(0.4f));
    }

    /// <summary>Everything that is not paved becomes solid rock with a lit face toward the south.</summary>
    static void Walls(MapPlan plan)
    {
        for (int row = 0; row < plan.Height; row++)
            for (int column = 0; column < plan.Width; column++)
                if (!plan.Ground.IsPaved(column + 0.5f, row + 0.5f))
                    plan.Block(column, row, 1, 1);
        plan.Overlay(brush =>
        {
            var rock = plan.Theme.Stone[0].Shade(0.5f);
            for (int row = 0; row < plan.Height; row++)
                for (int column = 0; column < plan.Width; column++)
                {
                    if (plan.Ground.IsPaved(column + 0.5f, row + 0.5f) || plan.Ground.IsWater(column + 0.5f, row + 0.5f))
                        continue;
                    float x = column * 16, y = row * 16;
                    brush.Flat(Shape.Box(x - 0.5f, y - 0.5f, 17, 17), rock);
                    if (Noise.Cell(column, row, 8) < 0.3f)
                        brush.Stroke(Shape.Line(x, y + 4, x + 9, y + 8, x + 14, y + 16, x + 26, y + 17), rock.Shade(0.4f), 1);
                    if (!plan.Ground.IsPaved(column + 0.5f, row + 1.5f) || row == plan.Height - 1)
                        continue;
                    for (int brick = 0; brick < 4; brick++)
                        for (int half = 0; half < 2; half++)
                            brush.Form(Shape.Box(x + half * 8 - brick % 2 * 3, y - 15 + brick * 7.4f, 7.8f, 7.1f, 0.8f), plan.Theme.Stone[1].Shade(0.1f * brick), 0.8f, 0.35f);
                    brush.Form(Shape.Box(x - 0.5f, y - 19, 17, 5, 0.5f), plan.Theme.Stone[3], 0.7f, 0.35f);
                    brush.Soft(Shape.Box(x - 1, y + 15, 18, 7), Palette.Ink.Fade(0.6f), 2.5f);
                }
        });
    }

    /// <summary>Ink mountains rise behind the northern edge.</summary>
    static void Hills(MapPlan plan, SKColor ink, SKColor mist, int rows)
    {
        plan.Block(0, 0, plan.Width, rows - 1);
        plan.Overlay(brush =>
        {
            using var _ = brush.Turned(0, (rows - 1) * 16);
            PropArt.Mountains(brush, plan.Width * 16, rows * 17, ink, mist, plan.Map.LayoutId);
            // Mist rolls down from the slopes and hides where they end.
            brush.Wash(Shape.Box(0, -14, plan.Width * 16, 15), mist.Fade(0), mist.Fade(0.9f));
            brush.Wash(Shape.Box(0, 1, plan.Width * 16, 34), mist.Fade(0.9f), mist.Fade(0));
            for (float x = 0; x < plan.Width * 16; x += 38)
                brush.Radial(x + plan.Dice.Next(-16, 16), plan.Dice.Next(2, 20), plan.Dice.Next(34, 70), plan.Dice.Next(10, 20), mist.Fade(0.5f));
        });
    }

    /// <summary>Treetops close the other three edges, open only where a gate stands.</summary>
    static void Border(MapPlan plan, SKColor leaf)
    {
        int width = plan.Width, height = plan.Height;
        var crowns = new List<(float X, float Y, float R)>();
        void Crown(float x, float row)
        {
            if (plan.Used.Any(p => MathF.Abs(p.Y - row) < 3.6f && MathF.Abs(p.X - x) < 6))
                return;
            crowns.Add((x * 16, row * 16, plan.Dice.Next(15, 23)));
            plan.Block((int)MathF.Floor(x), (int)row, 1, 1);
        }
        for (float row = 5; row < height; row += 1.1f)
        {
            Crown(plan.Dice.Next(0, 0.9f), row);
            Crown(width - plan.Dice.Next(0.1f, 0.9f), row);
        }
        for (float x = 0; x < width; x += 1.1f)
            Crown(x, height - plan.Dice.Next(0.1f, 0.8f));
        plan.Overlay(brush =>
        {
            int i = 0;
            foreach (var (x, y, r) in crowns.OrderBy(c => c.Y))
                TreeArt.Canopy(brush, i % 3 == 0 ? leaf.Light(0.1f) : i % 3 == 1 ? leaf : leaf.Shade(0.15f), x, y, r, i++);
        });
    }

    static void Bridge(MapPlan plan, float left, float top, float width, float height, bool across = false)
    {
        plan.Ground.Bridge(left, top, width, height);
        plan.Used.Add(new(left + width / 2, top + height / 2));
        plan.Overlay(brush => PropArt.Bridge(brush, left * 16, top * 16, width * 16, height * 16, plan.Style.Wood.Light(0.2f), across));
    }

    static void Pagoda(MapPlan plan, float x, int row, int tiers) =>
        plan.Stand(plan.Scenery.Building($"pagoda {plan.Style.Roof} {tiers}", 96, 60 + tiers * 28, brush => HouseArt.Pagoda(brush, 96, 60 + tiers * 28, plan.Style, tiers)), x, row, 3);

    static void Pavilion(MapPlan plan, float x, int row) =>
        plan.Stand(plan.Scenery.Building($"pavilion {plan.Style.Roof}", 96, 88, brush => HouseArt.Pavilion(brush, 96, 88, plan.Style)), x, row, 3);

    static void Hut(MapPlan plan, float x, int row, float width, float height, bool horns) =>
        plan.Stand(plan.Scenery.Building($"hut {plan.Style.Roof} {width} {horns}", width, height, brush => HouseArt.Hut(brush, width, height, plan.Style, horns)), x, row, 3);

    /// <summary>A gate across a way: only its outer columns stand in one's path.</summary>
    static void Gate(MapPlan plan, float x, int row)
    {
        plan.Stand(plan.Scenery.Building($"gate {plan.Style.Roof}", 144, 108, brush => HouseArt.Gate(brush, 144, 108, plan.Style)), x, row, 1, 0.4f);
        plan.Block((int)x - 2, row, 4, 1, blocked: false);
    }

    static void Ruin(MapPlan plan, float x, int row, int kind) =>
        plan.Prop("ruin" + kind, 60, 56, x, row, brush => PropArt.Ruin(brush, kind, Palette.Stone));

    static void Grave(MapPlan plan, float x, int row, int kind, SKColor stone) =>
        plan.Prop($"grave {stone} {kind}", 30, 30, x, row, brush => PropArt.Grave(brush, kind, stone));

    static void Stall(MapPlan plan, float x, int row, SKColor cloth) =>
        plan.Prop($"stall {cloth} {plan.Style.Wood}", 60, 52, x, row, brush => PropArt.Stall(brush, plan.Style, cloth, cloth.Red));

    static void Lantern(MapPlan plan, float x, float row) =>
        plan.Live($"lantern {plan.Style.Glow}", new(-24, -56, 34, 14), x, row, (brush, time) => PropArt.LanternPost(brush, plan.Style, MathF.Sin(time * MathF.Tau)), delay: 4);

    static void Lanterns(MapPlan plan, int from, int to, int step, float north, float south)
    {
        for (int x = from; x <= to; x += step)
        {
            if (Math.Abs(x - plan.Width / 2) < 9)
                continue;
            Lantern(plan, x, north);
            Lantern(plan, x + 3, south);
        }
    }

    static void Flag(MapPlan plan, float x, float row, SKColor cloth, SKColor trim) =>
        plan.Live($"flag {cloth}", new(-8, -62, 28, 8), x, row, (brush, time) => PropArt.Flag(brush, time, cloth, trim), frames: 6);

    static void Braziers(MapPlan plan, float x, float row, SKColor flame, bool here)
    {
        if (here)
            plan.Live($"brazier {flame}", new(-28, -54, 28, 16), x, row, (brush, time) => PropArt.Brazier(brush, time, flame), frames: 6, delay: 1);
    }

    /// <summary>A free wild place away from what has been scattered before, or none.</summary>
    static SKPoint? Find(MapPlan plan, float room, bool tall = false)
    {
        for (int attempt = 0; attempt < 60; attempt++)
        {
            float x = plan.Dice.Next(2, plan.Width - 2), row = plan.Dice.Next(7, plan.Height - 2);
            if (plan.IsWild(x, row) && !(tall && (plan.Hides(x, row) || attempt < 40 && Noise.Smooth(x * 0.16f, row * 0.2f, plan.Map.LayoutId) < 0.5f)) && !plan.Decorations.Any(d => MathF.Abs(d.X - x) < room && MathF.Abs(d.Y - row) < room) && !plan.Buildings.Any(b => MathF.Abs(b.X + 1 - x) < 2 && MathF.Abs(b.Y - row) < 2))
                return new SKPoint(x, row);
        }
        return null;
    }

    static void Grow(MapPlan plan, int count, float room, Action<float, float, int> plant)
    {
        for (int i = 0; i < count; i++)
            if (Find(plan, room, tall: true) is { } at)
            {
                plant(at.X, at.Y, i);
                plan.Ground.Shade((int)at.X + 1, (int)at.Y + 1, 2.4f, 1.2f, 0.3f);
            }
    }

    static void Rocks(MapPlan plan, int count, SKColor stone)
    {
        for (int i = 0; i < count; i++)
            if (Find(plan, 2) is { } at)
            {
                float size = i % 3 == 0 ? 30 : 18;
                int kind = i % 3;
                plan.Prop($"rock {stone} {kind}", size * 2, size * 1.4f + 6, at.X, (int)at.Y, brush => PropArt.Rock(brush, size, stone, kind + 3));
            }
    }

    static void Reeds(MapPlan plan, int count, SKColor leaf)
    {
        for (int i = 0; i < count * 12 && count > 0; i++)
        {
            float x = plan.Dice.Next(2, plan.Width - 2), row = plan.Dice.Next(7, plan.Height - 2);
            if (plan.Ground.IsWater(x, row) || !plan.Ground.IsWater(x + 1.2f, row) && !plan.Ground.IsWater(x, row - 1) || !plan.IsWild(x, row))
                continue;
            plan.Tree(TreeKind.Reeds, x, row, 34, leaf, i % 2);
            count--;
        }
    }

    /// <summary>Lotus and glints on the water.</summary>
    static void Water(MapPlan plan, int count, SKColor petal)
    {
        for (int i = 0; i < count * 40 && count > 0; i++)
        {
            float x = plan.Dice.Next(1, plan.Width - 1), row = plan.Dice.Next(6, plan.Height - 1);
            if (!plan.Ground.IsWater(x, row) || !plan.Ground.IsWater(x + 1, row) || !plan.Ground.IsWater(x - 1.2f, row) || !plan.Ground.IsWater(x + 1.6f, row) || !plan.Ground.IsWater(x, row - 1) || !plan.Ground.IsWater(x, row + 1.2f))
                continue;
            if (count % 3 == 0)
                plan.Live($"lotus {petal}", new(-20, -16, 20, 12), x, row, (brush, time) => PropArt.Lotus(brush, time, petal, 0), solid: false, delay: 5);
            else
                plan.Live("glints", new(-26, -14, 26, 14), x, row, (brush, time) => PropArt.Sparkle(brush, time, SKColors.White), solid: false, frames: 8, delay: 2);
            count--;
        }
    }

    static void Mist(MapPlan plan, int count, SKColor color)
    {
        for (int i = 0; i < count; i++)
            plan.Live($"mist {color}", new(-66, -34, 68, 10), plan.Dice.Next(3, plan.Width - 3), plan.Dice.Next(8, plan.Height - 2), (brush, time) => PropArt.Mist(brush, time, color), solid: false, frames: 10, delay: 4);
    }

    /// <summary>Butterflies by day, fireflies by night.</summary>
    static void Air(MapPlan plan, int count, bool dark, SKColor? color = null)
    {
        var tint = color ?? (dark ? Palette.Amber : Palette.Amber);
        for (int i = 0; i < count; i++)
            if (Find(plan, 2) is { } at)
            {
                if (dark)
                    plan.Live($"fireflies {tint}", new(-34, -50, 34, 4), at.X, at.Y, (brush, time) => PropArt.Fireflies(brush, time, tint), solid: false, frames: 12, delay: 2);
                else
                    plan.Live($"butterflies {tint}", new(-22, -34, 22, 2), at.X, at.Y, (brush, time) => PropArt.Butterflies(brush, time, tint), solid: false, frames: 16, delay: 1);
            }
    }
}
