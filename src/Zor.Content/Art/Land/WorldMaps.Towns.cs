/*
 * Lays out six towns with five methods, since Capital serves two maps through its dark flag. Each
 * method cuts ways and water into plan.Ground, then adds hills, buildings and props at fixed
 * spots, and ends with helpers that scatter plants and small life by chance. The order matters:
 * Water and Reeds look for water that is already in the ground, Find keeps clear of buildings and
 * decorations already in the plan, and Border leaves gaps around the places in plan.Used.
 * Positions are in tiles, while overlay painters work in base pixels, 16 to a tile.
 */
using SkiaSharp;

namespace Zor.Content;

/// <summary>The six towns. What people do stands where the configuration puts the people.</summary>
static partial class WorldMaps
{
    /// <summary>
    /// Both capitals share this layout. The dark flag swaps colours, emblem, tree kinds and the
    /// life in the air, and raises the number of trees sought from 26 to 40. Roads, water and
    /// buildings ignore it, so moving one of them moves it in both maps.
    /// </summary>
    static void Capital(MapPlan plan, bool dark)
    {
        var ground = plan.Ground;
        // Running from column -1 to 65 carries the road past both edges of a map 64 columns wide,
        // so it does not stop short inside the picture.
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
        // Covers columns 30 to 34 and rows 38.4 to 44.4. The middle is 32, 41.4, which is the
        // river's own point under the southern road, so road, river and bridge have to move
        // together.
        Bridge(plan, 30, 38.4f, 4, 6);
        // Multiplying by 16 turns the plaza's middle at 32, 24 into base pixels. The emblem does
        // not follow the Plaza call by itself.
        plan.Overlay(brush => PropArt.Medallion(brush, 32 * 16, 24 * 16, 62, plan.Theme.Stone[2], dark ? Palette.Violet : Palette.Lacquer, dark ? PropArt.Emblem.Moon : PropArt.Emblem.Balance));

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
        // The pair stands 2.8 columns to either side of column 32, the middle of the avenue that
        // leads north from the plaza.
        foreach (var x in (ReadOnlySpan<float>)[29.2f, 34.8f])
            plan.Prop($"lion {dark}", 30, 40, x, 15, brush => PropArt.Lion(brush, dark ? Palette.DarkStone : Palette.Stone.Light(0.2f)));
        plan.Prop($"well {plan.Style.Roof}", 44, 50, 24, 21, brush => PropArt.Well(brush, plan.Style));
        // The four numbers bound the moving picture about its spot: 14 to either side, 24 above
        // and 6 below.
        plan.Live("anvil", new(-14, -24, 14, 6), 13, 28, PropArt.Anvil);
        plan.Prop("crates", 40, 36, 51, 32, brush => PropArt.Crates(brush, 0));
        plan.Prop("crates", 40, 36, 36, 33, brush => PropArt.Crates(brush, 0));

        Lanterns(plan, 6, 58, 7, 20.6f, 26.6f);
        foreach (var row in (ReadOnlySpan<float>)[18.4f, 29, 35])
        {
            Lantern(plan, 28.5f, row);
            Lantern(plan, 35.4f, row);
        }

        // Two flags stand on each side of the avenue, and the gap from column 27 to 36 leaves the
        // way to the great house open.
        foreach (var x in (ReadOnlySpan<float>)[25, 27, 36, 38])
            Flag(plan, x, 15.4f, dark ? Palette.Night : Palette.Lacquer, dark ? Palette.Violet.Light(0.3f) : Palette.Gold);
        Water(plan, 15, dark ? Tone.Hex(0xC8B6F0) : Palette.Plum);
        Border(plan, dark ? Tone.Hex(0x3A4468) : Palette.Pine);
        // The remainder of i by 3 picks kind, colour and height together. By day 0 gives a blossom
        // tree 84 high, while 1 and 2 give pines of 94 and 104. By night the same steps give a
        // dead tree, a willow and a blossom tree.
        Grow(plan, dark ? 40 : 26, 3.4f, (x, row, i) =>
        {
            if (dark)
                plan.Tree(i % 3 == 0 ? TreeKind.Dead : i % 3 == 1 ? TreeKind.Willow : TreeKind.Blossom, x, row, 84 + i % 3 * 10,
                    i % 3 == 1 ? Tone.Hex(0x6470A8) : Tone.Hex(0x8A5CB0), i % 2);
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
        // Carries the main road over the western stream: columns 5.8 to 12.8 and rows 21 to 26,
        // centred on the road's row 23.5. Bridges that are walked from west to east pass across:
        // true; the one at column 44 is walked from north to south and leaves it out.
        Bridge(plan, 5.8f, 21, 7, 5, across: true);
        Bridge(plan, 11, 34.6f, 6, 2.6f, across: true);
        Bridge(plan, 44, 39.6f, 3.4f, 6);
        Hills(plan, Tone.Hex(0x4A7082), Palette.Mist, 5);
        plan.Overlay(brush => PropArt.Medallion(brush, 32 * 16, 23.6f * 16, 46, plan.Theme.Stone[2], Palette.Azure, PropArt.Emblem.Lotus));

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
        plan.Live("anvil", new(-14, -24, 14, 6), 46, 20, PropArt.Anvil);
        // Both boats are set by hand on water dug above, this one in the western pond and the next
        // in the long southern one. Moving either pond would leave its boat on land.
        plan.Prop("boat lake", 64, 36, 7, 40, brush => PropArt.Boat(brush, plan.Style));
        plan.Prop("boat lake", 64, 36, 16, 45, brush => PropArt.Boat(brush, plan.Style));
        plan.Prop($"well {plan.Style.Roof}", 44, 50, 50, 22, brush => PropArt.Well(brush, plan.Style));
        plan.Prop("crates", 40, 36, 28, 33, brush => PropArt.Crates(brush, 0));

        Lantern(plan, 17, 20.8f);
        Lantern(plan, 22, 26.4f);
        // Starting at 47 lights only the eastern half of the road: 47 and 54 on the north side, 50
        // and 57 on the south. The two single lanterns above serve the west.
        Lanterns(plan, 47, 60, 7, 20.8f, 26.4f);
        Water(plan, 26, Palette.Plum);
        Border(plan, Palette.Leaf);
        // Of every four steps one is a blossom tree, two are willows and one is a broad tree. Only
        // the blossom takes the plum colour, and heights alternate between 88 and 102.
        Grow(plan, 34, 3.2f, (x, row, i) => plan.Tree(i % 4 == 0 ? TreeKind.Blossom : i % 4 == 3 ? TreeKind.Broad : TreeKind.Willow, x, row, 88 + i % 2 * 14,
            i % 4 == 0 ? Palette.Plum : Palette.Moss, i % 2));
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
        plan.Overlay(brush => PropArt.Medallion(brush, 32 * 16, 24 * 16, 52, plan.Theme.Stone[2], Palette.Night, PropArt.Emblem.Star));
        // Marks the middle of the smaller south-eastern plaza at 49, 39, so it has to keep the
        // same centre as that Plaza call.
        plan.Overlay(brush => PropArt.Medallion(brush, 49 * 16, 39 * 16, 34, plan.Theme.Stone[1], Palette.Night, PropArt.Emblem.Lotus));

        plan.House(32, 13, 160, 140, tiers: 2);
        plan.House(20, 18, 112, 88, Sign.Gourd);
        plan.House(44, 18, 112, 88, Sign.Hammer);
        Pagoda(plan, 56, 15, 3);
        Pagoda(plan, 8, 18, 3);
        // Stands on the northern rim of the small plaza, whose rows run from 35 to 43 around its
        // middle at 39.
        Gate(plan, 49, 35);
        Pavilion(plan, 14, 33);
        plan.House(56, 30, 104, 84);
        plan.House(35, 42, 104, 84);
        Stall(plan, 26, 29, Tone.Hex(0x6B8CA8));
        plan.Live("anvil", new(-14, -24, 14, 6), 46, 20, PropArt.Anvil);
        // Integer division makes pairs: i / 2 * 3 gives rows 14, 17 and 20, and the parity of i
        // puts one lion at column 29 and the other at 35, on both sides of the northern road.
        for (var i = 0; i < 6; i++)
            plan.Prop("stone lion grey", 30, 40, i % 2 == 0 ? 29 : 35, 14 + i / 2 * 3, brush => PropArt.Lion(brush, Palette.DarkStone));
        // Walks a grid of three by three with columns 44, 49, 54 and rows 38, 40, 42, but lights
        // only indices 0, 2, 6 and 8, its corners. The rest pass false and add nothing.
        for (var i = 0; i < 9; i++)
            Braziers(plan, 44 + i % 3 * 5, 38 + i / 3 * 2, Tone.Hex(0x8FD8F0), i is 0 or 2 or 6 or 8);

        Lanterns(plan, 5, 60, 6, 20.8f, 26.4f);
        // Five lanterns stand in a line at columns 18, 21, 24, 27 and 30.
        for (var x = 18; x <= 30; x += 3) Lantern(plan, x, 39.4f);
        Water(plan, 8, Tone.Hex(0xD8E4F4));
        Border(plan, Tone.Hex(0x3F665E));
        Grow(plan, 38, 3.2f, (x, row, i) => plan.Tree(i % 3 == 0 ? TreeKind.Dead : TreeKind.Cypress, x, row, 78 + i % 3 * 12, Tone.Hex(0x3F665E), i % 2));
        Mist(plan, 16, Tone.Hex(0xDDE8EC));
        Air(plan, 10, dark: true);
    }

    static void Huts(MapPlan plan)
    {
        var ground = plan.Ground;
        // Unlike the through roads of the other towns, this way begins in the clearing and leaves
        // only by the eastern edge.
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
        // An open fire is the brazier painter with its bowl left out, set in the middle of the
        // clearing.
        plan.Live("campfire", new(-30, -40, 30, 16), 32, 26, (brush, time) => PropArt.Brazier(brush, time, Palette.Flame, bowl: false), frames: 6, delay: 1);
        plan.Live("anvil", new(-14, -24, 14, 6), 46, 20, PropArt.Anvil);
        Fence(plan, 33, 45, 4);
        plan.Prop("crates", 40, 36, 41, 31, brush => PropArt.Crates(brush, 0));
        plan.Prop("crates", 40, 36, 17, 20, brush => PropArt.Crates(brush, 0));

        foreach (var (x, row) in (ReadOnlySpan<(float, float)>)[(28, 21), (36.5f, 21), (28, 28), (36.5f, 28), (48, 21), (54, 26)])
            Braziers(plan, x, row, Palette.Flame, true);
        Water(plan, 10, Palette.Amber);
        Border(plan, Tone.Hex(0x8E9A48));
        // Steps of three give a palm, a broad tree and a maple, 74, 84 and 94 high. Only the maple
        // takes the autumn colour.
        Grow(plan, 36, 3.2f, (x, row, i) => plan.Tree(i % 3 == 0 ? TreeKind.Palm : i % 3 == 1 ? TreeKind.Broad : TreeKind.Maple, x, row, 74 + i % 3 * 10,
            i % 3 == 2 ? Palette.Autumn : Tone.Hex(0x8E9A48), i % 2));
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
        // Stands over the path from the clearing to the graves, and Gate opens columns 47 to 50 on
        // row 25 for whoever walks it.
        Gate(plan, 49, 25);
        // Six graves fill a row, so 26 make four full rows and a last one of two. Columns run from
        // 45 to 60 and rows from 30 to 42, both in steps of 3.
        for (var i = 0; i < 26; i++)
        {
            // Chance moves a stone by up to 0.4 of a column, too little against a spacing of 3 for
            // neighbours to change places. Rows stay whole because Grave takes an int.
            var x = 45 + i % 6 * 3 + plan.Dice.Next(-0.4f, 0.4f);
            var row = 30 + i / 6 * 3;
            // Seven kinds over rows of six shift the pattern by one from row to row, so the same
            // stone does not stand straight below itself.
            Grave(plan, x, row, i % 7, Palette.Stone.Shade(0.12f));
        }

        plan.Live("anvil", new(-14, -24, 14, 6), 40, 20, PropArt.Anvil);
        plan.Prop("crates", 40, 36, 17, 20, brush => PropArt.Crates(brush, 0));
        plan.Prop($"well {plan.Style.Roof}", 44, 50, 26, 27, brush => PropArt.Well(brush, plan.Style));

        Lanterns(plan, 5, 30, 7, 20.8f, 26.6f);
        // These frame the graves from outside: rows 28 and 43 lie beyond the first and last row of
        // stones, and columns 44 and 62 beyond the outer ones.
        foreach (var (x, row) in (ReadOnlySpan<(float, float)>)[(44, 28), (62, 28), (53, 28), (44, 43), (62, 43)])
            Braziers(plan, x, row, Tone.Hex(0x9ADFA0), true);
        Water(plan, 6, Tone.Hex(0xC9C0A8));
        Border(plan, Tone.Hex(0x6E6A48));
        // One step in three is a maple of 76; the others are dead trees of 88 and 100. The last
        // argument also runs through 0, 1 and 2 here, where the other towns use two values.
        Grow(plan, 34, 3.2f, (x, row, i) => plan.Tree(i % 3 == 0 ? TreeKind.Maple : TreeKind.Dead, x, row, 76 + i % 3 * 12, Palette.Autumn, i % 3));
        Mist(plan, 10, Tone.Hex(0xE0D8C4));
        Air(plan, 8, dark: true);
    }
}
