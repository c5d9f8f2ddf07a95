/*
 * Paints the game's art onto large PNG sheets so that it can be judged by eye. Write is the entry:
 * it picks the wanted families, calls one painter for each and saves the result in the folder.
 * Maps and scenes go through Flat, which lays buildings, decorations and people over the painted
 * ground; the other painters set out grids of cells. Sheets of animated art are painted in
 * parallel first and only then drawn, one after another, onto the shared canvas.
 */
using SkiaSharp;
using Zor.Shared;

namespace Zor.Content;

/// <summary>Pictures of whole families of art on one sheet, for the eye that judges them.</summary>
public static class ContactSheets
{
    /// <summary>
    /// An empty list of families means everything. Otherwise a name may be a sheet from the table
    /// below, "maps", "scenes", "interface" or the key of a single map; a name that matches nothing
    /// is passed over silently.
    /// </summary>
    public static void Write(string folder, string[] families, Action<string> log)
    {
        Directory.CreateDirectory(folder);
        var watch = System.Diagnostics.Stopwatch.StartNew();
        foreach (var plan in Maps(families))
        {
            using var sheet = Flat(plan);
            File.WriteAllBytes(Path.Combine(folder, plan.Map.Key + ".png"), PalettePng.Encode(sheet));
            // The stopwatch is never restarted, so the time is the total since Write began and not
            // the cost of this sheet.
            log($"{plan.Map.Key}: {sheet.Width} x {sheet.Height}, {plan.Decorations.Count} decorations, {plan.Buildings.Count} buildings, {watch.ElapsedMilliseconds} ms");
        }

        if (families.Length == 0 || families.Contains("scenes"))
            foreach (var (map, picture) in Scenes())
            {
                // Scenes yields lazily, so each picture is saved and disposed before the next is
                // painted, and one large bitmap at a time waits here.
                File.WriteAllBytes(Path.Combine(folder, "scene-" + map + ".png"), Picture.Png(picture));
                picture.Dispose();
            }

        if (families.Length == 0 || families.Contains("interface"))
        {
            var pictures = Path.Combine(folder, "interface");
            // Emptied first, so that pictures of art that has since been renamed or removed do not
            // linger among the new ones.
            if (Directory.Exists(pictures)) Directory.Delete(pictures, recursive: true);
            var output = new ArtOutput(pictures);
            foreach (var job in BuiltInArt.Jobs(output)) job();
            InGameArt.SavePictures(output);
        }

        (string Name, Func<SKBitmap> Paint)[] sheets =
        [
            ("avatar", Avatar),
            ("wardrobe", Clothes),
            ("monsters", () => Sheets(Bestiary.Monsters(), 3)),
            ("people", () => Sheets(Bestiary.Townspeople(), 1)),
            ("pets", () => Sheets(Bestiary.Pets(), 2)),
            ("mounts", Riders),
            ("effects", () => Sheets(EffectArt.Sheets(), 4)),
            ("ingame", () => Sheets(InGameArt.Sheets(), 1)),
            ("realms", () => Sheets(InGameArt.Realms(), 1)),
            ("icons", Icons),
            ("houses", Houses),
            ("trees", Trees),
        ];
        foreach (var (name, paint) in sheets)
        {
            // The table holds painters and not pictures, so a family skipped here costs no
            // painting.
            if (families.Length > 0 && !families.Contains(name)) continue;
            using var sheet = paint();
            File.WriteAllBytes(Path.Combine(folder, name + ".png"), Picture.Png(sheet));
            log($"{name}: {sheet.Width} x {sheet.Height}, {watch.ElapsedMilliseconds} ms");
        }
    }

    static IEnumerable<MapPlan> Maps(string[] families)
    {
        var maps = MapCatalog.Parse(SampleConfig.Read("maps.json"));
        // The filter stands behind Compose, so asking for one map still composes the others on the
        // way.
        return WorldMaps.Compose(maps, new Scenery()).Where(plan => families.Length == 0 || families.Contains("maps") || families.Contains(plan.Map.Key));
    }

    /// <summary>A map as a player sees it from above, with everything that stands on it.</summary>
    static SKBitmap Flat(MapPlan plan, IEnumerable<(float X, float Row, Action Draw)>? people = null, Action<Brush>? share = null)
    {
        plan.Layout();
        var picture = plan.Paint();
        using var canvas = new SKCanvas(picture);
        // From here on a tile measures 16 units whatever its size in pixels: with a TileScale of
        // 32 the factor is 2, and tile 3 begins at unit 48, pixel 96.
        canvas.Scale(plan.TileScale / 16f);
        using var brush = new Brush(canvas);
        // Hands out the brush before anything in the list is drawn, because the draw actions of
        // people need it.
        share?.Invoke(brush);
        var stills = plan.Scenery.Stills.ToDictionary(still => still.Id);
        var movings = plan.Scenery.Movings.ToDictionary(moving => moving.Id);
        // Row is the lower edge of the tile a thing stands on and decides the order. Buildings are
        // placed by their top left corner: at Y 5 with a height of 40 the top is 96 - 40 = 56, so
        // the foot rests on unit 96, which is row 6.
        var things = new List<(float Row, float X, float Y, Action Draw)>();
        foreach (var b in plan.Buildings)
            things.Add((b.Y + 1, b.X * 16, b.Y * 16 + 16 - stills[b.ImageId].Height, () => stills[b.ImageId].Paint(brush)));
        // Decorations are painted from their foot, so their origin is the middle of the tile's
        // lower edge.
        foreach (var d in plan.Decorations)
            things.Add((d.Y + 1, d.X * 16 + 8, d.Y * 16 + 16, () => movings[d.ImageId].Paint(brush, 0.25f)));
        foreach (var (x, row, draw) in people ?? []) things.Add((row, x * 16, row * 16, draw));
        // Rows nearer the top are drawn first, so that things lower on the map cover them. The
        // sort is stable: within one row buildings come first, then decorations, then people.
        foreach (var thing in things.OrderBy(thing => thing.Row))
        {
            // Ends with each turn of the loop, which takes the shift back before the next thing is
            // placed.
            using var _ = brush.Turned(thing.X, thing.Y);
            thing.Draw();
        }

        // The caller owns the bitmap and must dispose it.
        return picture;
    }

    /// <summary>What a player sees on a wide screen in every map: its people, some fighters and its monsters, at their true sizes.</summary>
    static IEnumerable<(string Map, SKBitmap Picture)> Scenes()
    {
        var folk = Bestiary.Townspeople().ToDictionary(sheet => sheet.Sheet);
        var beasts = Bestiary.Monsters().ToDictionary(sheet => sheet.Sheet);
        Parallel.ForEach((IEnumerable<SheetArt>)[.. folk.Values, .. beasts.Values], sheet => sheet.Paint());
        var looks = Places.Records(SampleConfig.Read("monsters.json"), "monsters").ToDictionary(monster => monster.GetProperty("key").GetString()!, monster => monster.Int("spriteId").ToString());
        // Resolves each spawn to its sheet through the monster's sprite id; a spawn naming an
        // unknown monster or sprite throws here. A map without spawns later gives an empty
        // sequence, since a lookup does not throw for a missing key.
        var spawns = Places.Records(SampleConfig.Read("spawns.json"), "spawns").ToLookup(spawn => spawn.GetProperty("map").GetString()!, spawn => beasts[looks[spawn.GetProperty("monster").GetString()!]]);
        var npcs = Places.Records(SampleConfig.Read("npcs.json"), "npcs").ToLookup(npc => npc.GetProperty("map").GetString()!);

        foreach (var plan in Maps(["maps"]))
        {
            // Filled by the callback given to Flat below. The lambdas capture the variable and not
            // its value, so they may be built now but must not run before Flat has shared its
            // brush.
            Brush brush = null!;
            var dice = new Dice(plan.Map.LayoutId);
            // The view's middle, in tiles. Entry points count upwards from the bottom while rows
            // count down from the top, so height 60 and EntryY 10 give row 48. The margin of 20
            // keeps the 19.6 tiles on either side inside the map, and Clamp throws for a map
            // narrower than 40.
            float x = Math.Clamp((float)plan.Map.EntryX, 20, plan.Width - 20), row = plan.Height - (float)plan.Map.EntryY - 2;
            var people = new List<(float, float, Action)>();
            foreach (var npc in npcs[plan.Map.Key])
                people.Add((npc.Int("x"), plan.Height - npc.Int("y"), () => folk[npc.Int("spriteId").ToString()].Draw(brush.Canvas, 0, 2, 0)));
            // Each spawn puts two beasts near the entry. The running number alternates between
            // animations 2 and 4 and shifts the frame, so that a pair does not move in step.
            foreach (var (beast, i) in spawns[plan.Map.Key].SelectMany(beast => (SheetArt[])[beast, beast]).Select((beast, i) => (beast, i)))
                people.Add((x + dice.Next(-17, 17), row + dice.Next(-9, 9), () => beast.Draw(brush.Canvas, 0, 2 + i % 2 * 2, i)));
            for (var i = 0; i < 8; i++)
            {
                // Views run 0, 1, 3, 3 and repeat; 2 is never used. Fighters 0, 3 and 6 stand and
                // the others walk.
                var pose = Pose.Of(i % 3 == 0 ? Act.Stand : Act.Walk, (View)(i % 4 == 2 ? 3 : i % 4), i % 4);
                // Fighters 0 to 3 wear look 1 of the four families, and 4 to 7 wear look 3 of the
                // same four.
                var person = new Person(Wardrobe.Armor[i % 4].Looks[i / 4 * 2 + 1], new(i % 3 == 0 ? Palette.Hair : Tone.Hex(0x5B3F6E), Palette.Lacquer, i % 2 == 1))
                {
                    // Seven weapon kinds for eight fighters: the last returns to kind 0, but takes
                    // entry 2 where the first had entry 1.
                    Weapon = Wardrobe.Weapons((WeaponKind)(i % 7))[i / 4 + 1],
                };
                people.Add((x + dice.Next(-15, 15), row + dice.Next(-7, 8), () => PersonArt.Paint(brush, person, pose)));
            }

            using var whole = Flat(plan, people, shared => brush = shared);
            // Not disposed here, because it is handed to whoever walks the sequence.
            var screen = new SKBitmap(1920, 1080);
            using var canvas = new SKCanvas(screen);
            // Makes every tile 49 pixels wide whatever the map's own scale. The screen then holds
            // about 39.2 by 22 tiles, and half of that gives the 19.6 and 11 below. Those offsets
            // are in pixels of the whole map, since the scaling is applied after them.
            canvas.Scale(49f / plan.TileScale);
            canvas.DrawBitmap(whole, -(x - 19.6f) * plan.TileScale, -(row - 11) * plan.TileScale, new SKSamplingOptions(SKFilterMode.Linear));
            yield return (plan.Map.Key, screen);
        }
    }

    /// <summary>One row for each sheet: some frames of every animation.</summary>
    static SKBitmap Sheets(IEnumerable<SheetArt> sheets, int frames)
    {
        // Listed once, so that the sheets painted in the next step are the same objects that are
        // drawn later, even if the source builds them anew on each pass.
        var all = sheets.ToList();
        Parallel.ForEach(all, sheet => sheet.Paint());
        // The largest sheet sets the cell for all, and the one with the most animations sets the
        // columns, so shorter sheets leave blanks. An empty sequence makes Max throw.
        int cell = (int)all.Max(sheet => sheet.Extent) + 4, columns = all.Max(sheet => sheet.Animations.Count) * frames;
        // Puts as many sheets side by side as fit in 2600 pixels, but at least one. With cell 60
        // and 6 columns that is 2600 / 720 = 3, and 7 sheets then take (7 + 2) / 3 = 3 rows.
        int perRow = cell > 500 ? 1 : Math.Max(1, 2600 / (cell * columns * 2)), rows = (all.Count + perRow - 1) / perRow;
        return Picture.Paint(cell * columns * perRow, rows * cell, 2, brush =>
        {
            brush.Canvas.Clear(Palette.Grass);
            for (var i = 0; i < all.Count; i++)
                for (var column = 0; column < all[i].Animations.Count * frames; column++)
                {
                    // Large art starts at the left edge of its row for every column, so it needs a
                    // single animation and frame to avoid overlap. Small art has its origin in the
                    // middle of the cell, 86 percent down, where the feet stand.
                    using var _ = cell > 500 ? brush.Turned(0, i * cell) : brush.Turned((i % perRow * columns + column + 0.5f) * cell, (i / perRow + 0.86f) * cell);
                    // With 3 frames, column 4 shows animation 1 at frame 2: every second frame is
                    // taken, to make the movement easier to see.
                    all[i].Draw(brush.Canvas, 0, column / frames, column % frames * 2);
                }
        });
    }

    /// <summary>Every mount under its rider, standing and on its way, as the game lays them over each other.</summary>
    static SKBitmap Riders()
    {
        var mounts = Bestiary.Mounts().ToList();
        Parallel.ForEach(mounts, sheet => sheet.Paint());
        return Picture.Paint(8 * 72, mounts.Count * 72, 4, brush =>
        {
            brush.Canvas.Clear(Palette.Grass);
            for (var i = 0; i < mounts.Count * 8; i++)
            {
                var (mount, animation) = (mounts[i / 8], i % 8);
                // Mounts with fewer than eight animations leave the rest of their row empty.
                if (animation >= mount.Animations.Count) continue;
                // Animations come in groups of four views. Fewer than eight of them is taken as
                // the sign of a flying mount, whose rider stands instead of sitting.
                var (view, flies) = ((View)(animation % 4), mount.Animations.Count < 8);
                using var _ = brush.Turned((i % 8 + 0.5f) * 72, (i / 8 + 0.92f) * 72);
                // The mount lies under its rider, except for a ridden one seen from the front,
                // where it is drawn afterwards and covers the rider's legs.
                if (view != View.Front || flies) Mount();
                var act = flies ? Act.Stand : animation < 4 ? Act.RideStand : Act.RideWalk;
                // The left view is the right pose mirrored by a width of -1, which is why the pose
                // is asked for as Right.
                using (brush.Turned(0, 0, 0, view == View.Left ? -1 : 1, 1))
                    PersonArt.Paint(brush, new(Wardrobe.Armor[i / 8 % 4].Looks[1], new(Palette.Hair, Palette.Lacquer, i / 8 % 2 == 1)), Pose.Of(act, view == View.Left ? View.Right : view, 1));
                if (view == View.Front && !flies) Mount();

                void Mount()
                {
                    // Applies the person's width and height factors to the mount; the scope ends
                    // with this function, so the rider keeps its own scale.
                    using var narrow = brush.Turned(0, 0, 0, PersonArt.Width, PersonArt.Height);
                    mount.Draw(brush.Canvas, 0, animation, 1);
                }
            }
        });
    }

    static SKBitmap Icons()
    {
        var icons = IconSheet.All().ToList();
        // Adding 23 rounds up to full rows of 24: 50 icons need 3 rows.
        return Picture.Paint(24 * 36, (icons.Count + 23) / 24 * 36, 2, brush =>
        {
            brush.Canvas.Clear(Tone.Hex(0x45301F));
            for (var i = 0; i < icons.Count; i++)
            {
                // Half a cell of 36 is added because icons are painted around their middle.
                using var _ = brush.Turned(i % 24 * 36 + 18, i / 24 * 36 + 18);
                icons[i].Paint(brush);
            }
        });
    }

    static SKBitmap Houses() => Picture.Paint(900, 620, 2, brush =>
    {
        brush.Canvas.Clear(Palette.Grass);
        // The shift is undone when the function returns, so every position below counts from the
        // sheet's corner and not from the building before it.
        void At(float x, float y, Action paint) { using var _ = brush.Turned(x, y); paint(); }

        At(10, 20, () => HouseArt.House(brush, 112, 92, HouseStyle.Long, 1, Sign.Gourd));
        At(140, 0, () => HouseArt.House(brush, 180, 150, HouseStyle.Long, 2));
        At(340, 30, () => HouseArt.House(brush, 96, 84, HouseStyle.Lake, 1, Sign.Hammer));
        At(450, 0, () => HouseArt.Pagoda(brush, 90, 190, HouseStyle.Lake, 5));
        At(560, 20, () => HouseArt.Gate(brush, 150, 110, HouseStyle.Long));
        At(730, 40, () => HouseArt.Pavilion(brush, 96, 90, HouseStyle.Long));
        At(10, 220, () => HouseArt.House(brush, 112, 92, HouseStyle.Ma, 1, Sign.Book));
        At(140, 200, () => HouseArt.House(brush, 180, 150, HouseStyle.Ma, 2));
        At(340, 230, () => HouseArt.House(brush, 96, 84, HouseStyle.Grave, 1, Sign.Cloth, -2.5f));
        At(450, 200, () => HouseArt.Pagoda(brush, 90, 150, HouseStyle.Shrine, 3));
        At(560, 220, () => HouseArt.Gate(brush, 150, 110, HouseStyle.Shrine));
        At(730, 240, () => HouseArt.Hut(brush, 96, 80, HouseStyle.Plain, true));
    });

    static SKBitmap Trees()
    {
        var kinds = Enum.GetValues<TreeKind>();
        return Picture.Paint(60 + kinds.Length * 90, 340, 2, brush =>
        {
            brush.Canvas.Clear(Palette.Grass);
            foreach (var kind in kinds)
                for (var wind = 0; wind < 2; wind++)
                {
                    // The column comes from the enum's value and not from the loop, while the
                    // width comes from the number of kinds; the values must therefore run from 0
                    // without gaps to stay on the sheet.
                    var i = (int)kind;
                    using var _ = brush.Turned(60 + i * 90, 150 + wind * 160);
                    TreeArt.Paint(brush, kind, 110, LeafOf(kind), wind, i + wind * 3);
                }
        });
    }

    /// <summary>A colour that each kind wears on some map.</summary>
    static SKColor LeafOf(TreeKind kind) => kind switch
    {
        TreeKind.Pine or TreeKind.Fir => Palette.Pine,
        TreeKind.Blossom => Palette.Plum,
        TreeKind.Maple => Palette.Maple,
        TreeKind.Bamboo => Palette.Bamboo,
        TreeKind.Cypress => Palette.DeepJade,
        TreeKind.Mushroom => Palette.Violet,
        TreeKind.Frost => Palette.Ice,
        TreeKind.Willow or TreeKind.Reeds or TreeKind.Cactus => Palette.Moss,
        _ => Palette.Leaf,
    };

    /// <summary>Every look of every family, with its hat and the weapons in turn.</summary>
    static SKBitmap Clothes() => Picture.Paint(9 * 3 * 56, 6 * 74, 2, brush =>
    {
        brush.Canvas.Clear(Palette.Grass);
        for (var family = 0; family < Wardrobe.Armor.Length; family++)
            for (var look = 0; look < Wardrobe.Armor[family].Looks.Length; look++)
                foreach (var view in (View[])[View.Back, View.Front, View.Right])
                {
                    // Three columns for each look: Min folds the highest view number into the
                    // third. A view numbered 1 of look 2 stands in column 7, at 28 + 7 * 56 = 420.
                    using var _ = brush.Turned(28 + (look * 3 + Math.Min((int)view, 2)) * 56, 66 + family * 74);
                    var pose = Pose.Of(Act.Stand, view, 0);
                    // One family index serves armour, hats and, cast to a kind, weapons, so these
                    // tables must keep the same order.
                    var (attire, hats) = (Wardrobe.Armor[family].Looks[look], Wardrobe.Hats[family].Looks);
                    var weapon = Wardrobe.Weapons((WeaponKind)family)[Math.Min(look, 6)];
                    // Except from the front the weapon is painted first, so that the body covers
                    // it; from the front it comes last, over the robe and hat.
                    if (view != View.Front) WeaponArt.Held(brush, pose, weapon);
                    LegArt.Paint(brush, pose, Palette.Night, Palette.DarkWood);
                    RobeArt.Paint(brush, pose, attire, woman: false);
                    using (brush.Turned(pose.Head.X, pose.Head.Y))
                    {
                        HeadArt.Paint(brush, view, striking: false);
                        // Looks 2 and 3 share hat 2, and later looks move down by one, so look 4
                        // wears hat 3. The clamp gives the last hat to looks beyond the table.
                        HatArt.Paint(brush, view, hats[Math.Clamp(look - (look > 2 ? 1 : 0), 0, hats.Length - 1)], pose.Sway);
                    }

                    if (view == View.Front) WeaponArt.Held(brush, pose, weapon);
                }
    });

    static SKBitmap Avatar()
    {
        Attire[] attires =
        [
            Wardrobe.Plain, new(Cut.Plate, Palette.Lacquer, Palette.Night, Palette.Gold, 2), new(Cut.Jacket, Palette.Night, Palette.Steel, Palette.Violet, 1),
            new(Cut.Robe, Palette.Jade, Palette.White, Palette.Gold, 3), new(Cut.Plate, Palette.Night, Palette.Night, Palette.Flame, 4),
        ];
        // Stands in step with the five attires above and the five hats below; the row's look picks
        // a variant by this position.
        string[] names = ["352", "2", "3", "4", "5"];
        SheetArt head = AvatarSheets.Head(), hair = AvatarSheets.Hair(), legs = AvatarSheets.Legs(), armor = AvatarSheets.Armor("1025", names, attires);
        var hats = AvatarSheets.Hats(ArtFolder.PlayerHair, "1", names, [new(HatKind.Band, 1, Palette.Lacquer, Palette.Gold), new(HatKind.Helmet, 3, Palette.Lacquer, Palette.Gold),
            new(HatKind.Hood, 2, Palette.Night, Palette.Violet), new(HatKind.Crown, 3, Palette.Jade, Palette.Gold), new(HatKind.Straw, 0, Palette.Lacquer, Palette.Gold)]);
        var weapons = Enum.GetValues<WeaponKind>().Select((kind, i) => AvatarSheets.Weapons("w", kind, ["w"], [new(kind, i % 5, new[] { Palette.Flame, Palette.Azure,
            Palette.Violet, Palette.Jade, Palette.Gold }[i % 5])])).ToArray();
        Parallel.ForEach([head, hair, legs, armor, hats, .. weapons], sheet => sheet.Paint());
        Act[] acts = [Act.Stand, Act.Walk, Act.Slash, Act.Stab, Act.Shoot, Act.Cast];
        // The act that each of the seven weapon kinds shows in the third slot, indexed by kind.
        int[] perWeapon = [7, 3, 3, 8, 9, 3, 3];
        return Picture.Paint(24 * 64, 7 * 3 * 74, 2, brush =>
        {
            brush.Canvas.Clear(Palette.Grass);
            for (var row = 0; row < 21; row++)
            {
                // Three rows, one for each view, belong to one weapon kind. Row 16 is kind 5 with
                // look 0, seen in view 3.
                int who = row / 3, look = who % 5, column = 0;
                var view = new[] { 1, 3, 0 }[row % 3];
                var slots = new[] { Act.Stand, Act.Walk, (Act)perWeapon[who], Act.RideStand, who < 3 ? Act.Cast : Act.Slash };
                foreach (var act in slots)
                    for (var frame = 0; frame < Pose.Frames(act); frame++)
                    {
                        // The head and leg sheets have one block fewer: acts 4 and 5 share block
                        // 4, and later acts move down by one.
                        int r = (int)act, a = r > 4 ? r - 1 : r;
                        // Armour has five columns for each act, with two for view 1, chosen by odd
                        // or even kind. Views 2 and 3 therefore move to columns 3 and 4; the legs
                        // leave the same gap.
                        var armorColumn = view > 1 ? view + 1 : view == 1 && who % 2 == 1 ? 2 : view;
                        // The column advances with every frame across all slots, so the frames of
                        // one row together must not exceed the 24 cells of the sheet's width.
                        using var _ = brush.Turned(32 + column++ * 64, 64 + row * 74);
                        void Draw(SheetArt sheet, int variant, int animation)
                        {
                            // A sheet without this animation is left out instead of failing, so
                            // the other layers still appear.
                            if (animation < sheet.Animations.Count) sheet.Draw(brush.Canvas, variant, animation, frame);
                        }

                        // Together with the test after the head this draws the weapon exactly
                        // once: beneath the body when walking or when standing in any view but 1,
                        // and above it in all later acts.
                        var weaponFirst = view != 1 || act == Act.Walk;
                        if (weaponFirst && act <= Act.Walk) Draw(weapons[who], 0, view + 4 * r);
                        Draw(legs, look == 0 ? 0 : 1, (view > 1 ? view + 1 : view) + 5 * a);
                        Draw(armor, look, armorColumn + 5 * r);
                        Draw(head, 0, view + 4 * a);
                        // Kinds 0 to 3 show the hair of the same number; 4 to 6 wear hats 1 to 3
                        // in its place, so hat 0 does not appear.
                        if (who < 4) Draw(hair, who, view + 4 * r); else Draw(hats, who - 3, view + 4 * r);
                        if (!weaponFirst || act > Act.Walk) Draw(weapons[who], 0, view + 4 * r);
                    }
            }
        });
    }
}
