/*
 * Ties icon numbers to painting routines and turns each pair into a palette PNG in the output.
 * Equipment, Goods, Skills, States and Buttons yield numbers with delegates that draw around the
 * origin; All gathers them with their folders, and Save paints and stores them in parallel. The
 * delegates run after the list is complete, so each must capture its own values and not depend on
 * another having run. Equipment, goods and buttons pass through Fitted, which measures a trial
 * painting before it scales and centres the real one, while skills and states draw at their final
 * size.
 */
using System.Numerics;
using SkiaSharp;
using Zor.Shared;
using static Zor.Content.Palette;

namespace Zor.Content;

/// <summary>Which number has which icon: equipment, goods, skills, effects and the buttons of the interface.</summary>
static class IconSheet
{
    /// <summary>
    /// Bitmap pixels per drawing unit. Coordinates in the painters are in units, so changing this
    /// alters the sharpness and not the layout.
    /// </summary>
    const int Scale = 3;

    /// <summary>
    /// Indexed by grade, 0 to 4. Cards, mounts and eggs look their colour up here, so a higher
    /// grade needs a new entry first.
    /// </summary>
    static readonly SKColor[] Grades = [Tone.Hex(0xB8B4A8), Moss, Azure, Violet, Cinnabar];

    /// <summary>Skills that share an icon get the picture of the first.</summary>
    public static IEnumerable<(string Folder, int Id, Action<Brush> Paint)> All() =>
        [.. Equipment().Select(i => (ArtFolder.IconItem, i.Id, Fitted(i.Paint))), .. Goods().Select(i => (ArtFolder.IconItem, i.Id, Fitted(i.Paint))), .. Skills().DistinctBy(i => i.Id).Select(i => (ArtFolder.IconItem, i.Id, i.Paint)),
         .. Buttons().Select(i => (i.Folder, i.Id, Fitted(i.Paint))), .. States().Select(i => (ArtFolder.IconState, i.Id, i.Paint))];

    /// <summary>
    /// Items, skills and some buttons go to the same folder under their bare number. Two entries
    /// with one number there would write the same picture in no fixed order, as the icons are
    /// painted in parallel; only skills are thinned out by number beforehand.
    /// </summary>
    public static void Save(ArtOutput output) => Parallel.ForEach(All(), Painters.All, icon =>
    {
        // Every icon has a bitmap of its own, freed once it is encoded, so the threads share no
        // canvas.
        using var picture = Paint(icon.Paint);
        // The size handed on is in drawing units; the encoded bitmap has Scale pixels for each of
        // them.
        output.Picture(icon.Folder, icon.Id.ToString(), PalettePng.Encode(picture), IconArt.Size, IconArt.Size);
    });

    /// <summary>
    /// Moves the origin to the middle of the icon, which is why the painters here use coordinates
    /// on both sides of zero, with y growing downwards.
    /// </summary>
    public static SKBitmap Paint(Action<Brush> paint) => Picture.Paint(IconArt.Size, IconArt.Size, Scale, brush =>
    {
        using var _ = brush.Turned(IconArt.Size / 2f, IconArt.Size / 2f);
        paint(brush);
    });

    /// <summary>
    /// The same thing as large as its picture allows, and in its middle. Small things grow by a limited factor only, so that
    /// three sizes of a potion stay three sizes.
    /// </summary>
    static Action<Brush> Fitted(Action<Brush> paint) => brush =>
    {
        // Room is the longest side a fitted thing may have, Most the largest growth. A thing 25.5
        // units high gets 30.6 / 25.5 = 1.2; one of 10 units would get 3.06 and is held at 1.45.
        // Below about 21.1 units (30.6 / 1.45) the factor is the same for all, which keeps the
        // sizes of a series apart.
        const float Room = 30.6f, Most = 1.45f;
        // The painting runs twice, here to be measured and below to be shown, so it has to draw
        // the same thing each time.
        var solid = Solid(paint);
        var scale = MathF.Min(Most, Room / MathF.Max(solid.Width, solid.Height));
        // The shift is applied outside the scale, so the middle must be multiplied by the scale
        // too: a point p lands at (p - middle) * scale, and the middle itself at zero.
        using var _ = brush.Turned(-solid.MidX * scale, -solid.MidY * scale, 0, scale);
        paint(brush);
    };

    /// <summary>What the thing covers, without the glow and the shadow around it.</summary>
    static SKRect Solid(Action<Brush> paint)
    {
        // Three times the icon's size, so that a thing reaching beyond the icon's edge is still
        // measured whole.
        const int Reach = 3 * IconArt.Size;
        // Two pixels per unit here, whatever Scale is. The halves in the arithmetic below belong
        // to this 2 and must change with it.
        using var picture = Picture.Paint(Reach, Reach, 2, brush =>
        {
            using var _ = brush.Turned(Reach / 2f, Reach / 2f);
            paint(brush);
        });
        // Reads four bytes as one number, whose top byte is the alpha on a little-endian machine.
        // The index arithmetic below counts on rows that follow each other without padding.
        var pixels = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(picture.GetPixelSpan());
        // The bounds start inside out, and the first solid pixel sets all four. The painting must
        // therefore hold at least one such pixel for the result to be a real rectangle.
        float left = Reach, top = Reach, right = 0, bottom = 0;
        for (var i = 0; i < pixels.Length; i++)
        {
            // Alpha below 200 of 255 counts as glow or shadow and does not widen the bounds.
            if (pixels[i] >> 24 < 200) continue;
            // The remainder gives the column and the whole-number division the row; only then are
            // they halved into units. Column 101 starts at 50.5 and, being half a unit wide, ends
            // at 51, hence the 0.5 added on the right and at the bottom.
            float x = i % picture.Width / 2f, y = i / picture.Width / 2f;
            (left, top, right, bottom) = (MathF.Min(left, x), MathF.Min(top, y), MathF.Max(right, x + 0.5f), MathF.Max(bottom, y + 0.5f));
        }

        // Back from the corner of the trial picture to coordinates around its middle, the ones the
        // painter used.
        return new SKRect(left - Reach / 2f, top - Reach / 2f, right - Reach / 2f, bottom - Reach / 2f);
    }

    /// <summary>
    /// Numbers are computed from family, grade and piece, and must match those the items carry. The
    /// first block fills 1001 to 1048: family 2 in grade 1 starts at 1001 + 24 + 4 = 1029 and takes
    /// four numbers up to 1032.
    /// </summary>
    static IEnumerable<(int Id, Action<Brush> Paint)> Equipment()
    {
        // The four families of armour count their pieces in the same order: head, body, hands, feet.
        for (var family = 0; family < 4; family++)
            for (var grade = 0; grade < 3; grade++)
                foreach (var piece in Suit(1001 + family * 12 + grade * 4, family, grade)) yield return piece;

        // The two families of the hidden classes have two grades and a coat above them.
        foreach (var (first, family) in new[] { (1201, 4), (1231, 5) })
        {
            // Each grade takes four numbers, so the first family has 1201 to 1208 and its single
            // coat follows at 1209.
            foreach (var piece in Suit(first, family, 0).Concat(Suit(first + 4, family, 1))) yield return piece;
            yield return (first + 8, brush => Coat(brush, Wardrobe.Armor[family].Looks[2]));
        }

        // Twelve numbers, 1049 to 1060, in runs of three: i / 3 is the family, so three neighbours
        // show the same coat.
        for (var i = 0; i < 12; i++)
        {
            // Declared inside the loop, so each delegate keeps its own attire. The loop counter is
            // one variable for the whole loop and would have its last value by the time the icon
            // is painted.
            var attire = Wardrobe.Armor[i / 3].Looks[3];
            yield return (1049 + i, brush => Coat(brush, attire));
        }

        (SKColor Metal, SKColor Gem, SKColor Bead)[] jewels = [(Bronze, Jade, Wood), (Steel, Azure, White), (Gold, Violet, Ice)];
        // Ring, necklace and pendant take turns, so a kind recurs every third number: the rings
        // are 1061, 1064 and 1067.
        for (var i = 0; i < 3; i++)
        {
            var (metal, gem, bead) = jewels[i];
            yield return (1061 + i * 3, brush => IconArt.Ring(brush, metal, gem));
            yield return (1062 + i * 3, brush => IconArt.Necklace(brush, bead, gem));
            var jade = i == 0 ? Stone : i == 1 ? Jade : Gold;
            yield return (1063 + i * 3, brush => IconArt.Pendant(brush, jade, gem));
        }

        yield return (1070, brush => IconArt.Ring(brush, Gold, Tone.Hex(0x7FD0F2)));

        // Beyond the door each ten levels have a suit of every family, and jewels; those of the hidden classes change with the land.
        (SKColor Metal, SKColor Gem, SKColor Bead, SKColor Jade)[] treasures =
            [(Steel, Ice, White, Ice), (Steel, Jade, Ice, Azure), (Gold, Flame, DeepJade, Amber), (White, Azure, Azure, White), (Gold, Cinnabar, Amber, Violet)];
        for (var tier = 0; tier < treasures.Length; tier++)
        {
            // A tier owns a block of one hundred numbers. The land is 0 for tiers 0 to 2 and 1 for
            // tiers 3 and 4.
            int first = 1300 + tier * 100, land = tier / 3;
            // Ten numbers per family, of which four are used: family 2 in tier 3 has 1621 to 1624,
            // with look 7 and hat 6. Hats run one index behind the looks, because the look drawn
            // above as a coat alone (index 3, or 2 for the hidden classes) is never paired with a
            // hat.
            for (var family = 0; family < 6; family++)
                foreach (var piece in family < 4 ? Suit(first + family * 10 + 1, family, 4 + tier, 3 + tier) : Suit(first + family * 10 + 1, family, 3 + land, 2 + land))
                    yield return piece;
            var (metal, gem, bead, jade) = treasures[tier];
            // The six families end at first + 54, so the jewels from 61 on stay clear of them.
            yield return (first + 61, brush => IconArt.Ring(brush, metal, gem));
            yield return (first + 62, brush => IconArt.Necklace(brush, bead, gem));
            yield return (first + 63, brush => IconArt.Pendant(brush, jade, gem));
        }

        var weapons = WeaponCatalog.Parse(SampleConfig.Read("weapons.json"), IdCatalog.Build(SampleConfig.Read("roles.json")));
        // Where weapons share an icon, the first in the catalogue decides the picture.
        foreach (var weapon in weapons.All.DistinctBy(weapon => weapon.IconId))
        {
            // Sprites are numbered from one above the animation sheet, looks from zero. With
            // AnimId 2300 and SpriteId 2303 the look is 2, and the kind below is (2300 - 2100) /
            // 100 = 2, so the order of WeaponKind must agree with the sheet numbers.
            int sheet = weapon.AnimId, look = weapon.SpriteId - weapon.AnimId - 1;
            var kind = (WeaponKind)((sheet - 2100) / 100);
            // The look is fetched when the icon is painted, so a weapon without a matching look
            // fails there and not while the list is built.
            yield return (weapon.IconId, brush => Weapon(brush, Wardrobe.Weapons(kind)[look]));
        }
    }

    /// <summary>
    /// Gives four consecutive numbers from first on, in the order head, body, hands, feet. Without
    /// a hatGrade the hat has the same grade as the coat.
    /// </summary>
    static IEnumerable<(int Id, Action<Brush> Paint)> Suit(int first, int family, int grade, int? hatGrade = null)
    {
        var attire = Wardrobe.Armor[family].Looks[grade];
        var hat = Wardrobe.Hats[family].Looks[hatGrade ?? grade];
        // Plate is coloured by its metal, so gloves and boots take that colour instead of the
        // cloth's and match the coat.
        SKColor main = attire.Cut == Cut.Plate ? attire.Metal : attire.Main, trim = attire.Trim;
        return
        [
            (first, brush => Hat(brush, hat)),
            (first + 1, brush => Coat(brush, attire)),
            (first + 2, brush => IconArt.Glove(brush, main, trim)),
            (first + 3, brush => IconArt.Boot(brush, main.Shade(0.15f), trim)),
        ];
    }

    static void Hat(Brush brush, HatLook hat)
    {
        using var _ = brush.Turned(0, hat.Kind == HatKind.Hood ? 0 : 7, 0, hat.Kind == HatKind.Straw ? 1.15f : 1.35f);
        // Painted before the hood, so that its opening shows a dark inside and not the empty
        // ground.
        if (hat.Kind == HatKind.Hood) brush.Flat(Shape.Oval(0, -1, 5.4f, 4.5f), Tone.Hex(0x2A2634));
        HatArt.Paint(brush, View.Front, hat, 0, bare: true);
    }

    static void Coat(Brush brush, Attire attire)
    {
        // Two nested frames, scale outside and shift inside, so the shift counts in scaled units.
        // It moves the figure down, as its origin lies at the feet and the garment above them
        // would otherwise sit in the upper half.
        using var _ = brush.Turned(0, 0, 0, attire.Cut == Cut.Robe ? 1.05f : 1.2f);
        using var up = brush.Turned(0, attire.Cut == Cut.Robe ? 16.6f : 18.6f);
        var pose = Pose.Of(Act.Stand, View.Front, 0);
        // The feet are set apart at fixed places and the ribbon is left out. Both are done on
        // copies, so the shared look in the wardrobe stays as it is.
        RobeArt.Paint(brush, pose with { FootA = new(-5, 0), FootB = new(5, 0) }, attire with { Ribbon = default }, false);
    }

    static void Weapon(Brush brush, WeaponLook look)
    {
        // The length to be fitted, by kind; the number after it is the point along the weapon that
        // should lie in the middle. Kinds not named fall to the last line of both lists, so a new
        // kind needs an entry in each.
        float reach = look.Kind switch
        {
            WeaponKind.DaoGam => 13,
            WeaponKind.Kiem => 24,
            WeaponKind.Chuy => 21,
            WeaponKind.Cung => 29,
            WeaponKind.Truong => 56,
            WeaponKind.Quat => 28,
            _ => 62
        };
        var middle = look.Kind switch
        {
            WeaponKind.DaoGam => 4.4f,
            WeaponKind.Kiem => 8,
            WeaponKind.Chuy => 6.5f,
            WeaponKind.Cung => -1,
            WeaponKind.Truong => 7.4f,
            WeaponKind.Quat => 6,
            _ => 10
        };
        // The two long kinds are fitted by 62% of their length and centred 11 units further along,
        // which draws them larger: Truong gets 34 / 34.7, about 0.98, instead of 0.61.
        if (look.Kind is WeaponKind.Truong or WeaponKind.Thuong) (reach, middle) = (reach * 0.62f, middle + 11);
        var scale = 34 / reach;
        // Weapons are drawn along the x axis; -45 degrees points them to the upper right, -90
        // straight up. The limit of 1.9 holds back DaoGam, which would get 34 / 13, about 2.6. On
        // a weapon's own icon Fitted still adjusts the size afterwards; in a badge this scale
        // counts directly.
        using var _ = brush.Turned(0, 0, look.Kind == WeaponKind.Quat ? -90 : -45, MathF.Min(1.9f, scale));
        // Inside the turned frame, so the shift runs along the weapon and the turn goes around its
        // middle.
        using var back = brush.Turned(-middle, 0);
        WeaponArt.Paint(brush, look);
    }

    /// <summary>
    /// Numbers in this list are written without the 3000 that the last line adds. That offset keeps
    /// them apart from the buttons: 115 here becomes 3115, while button 115 stays 115.
    /// </summary>
    static IEnumerable<(int Id, Action<Brush> Paint)> Goods()
    {
        SKColor red = Tone.Hex(0xE0463C), blue = Tone.Hex(0x3C7FE0);
        Action<Brush> Card(int grade, Action<Brush> emblem) => brush => IconArt.Card(brush, Grades[grade].Shade(0.15f), emblem);
        // The shift is in units of the surrounding frame, not scaled ones: an entry with scale
        // 0.26 and y 12 moves down by a full 12.
        Action<Brush> Small(float scale, Action<Brush> paint, float y = 0) => brush => { using var _ = brush.Turned(0, y, 0, scale); paint(brush); };
        // Head and neck fill the card, before a ground that no coat blends with.
        Action<Brush> Mount(int grade, int id) => Card(grade, brush =>
        {
            brush.Flat(Shape.Box(-7, -10, 14, 20), Grades[grade].Light(id is 204 or 205 ? 0.75f : 0.3f));
            using var _ = id == 204 ? brush.Turned(0, 3, 0, 0.3f) : brush.Turned(-9, 5, 0, 0.62f);
            Bestiary.Portrait(brush, id);
        });
        // The order is free, but each number may appear once only, here and in the additions
        // below, since nothing removes duplicates later.
        var list = new List<(int, Action<Brush>)>
        {
            (1, b => IconArt.Bottle(b, red, 0.66f)),
            (2, b => IconArt.Bottle(b, red, 0.84f)),
            (3, b => IconArt.Bottle(b, red, 1.05f)),
            (4, b => IconArt.Bottle(b, blue, 0.66f)),
            (5, b => IconArt.Bottle(b, blue, 0.84f)),
            (6, b => IconArt.Bottle(b, blue, 1.05f)),
            (7, IconArt.Bun),
            (8, b => IconArt.Bowl(b, Amber, Jade)),
            (20, b => IconArt.Gem(b, Tone.Hex(0xC98A3C), pearl: true)),
            (21, b => IconArt.Shard(b, Jade, 2)),
            (22, b => IconArt.Shard(b, Steel, 0)),
            (23, b => IconArt.Shard(b, Flame, 1)),
            (24, b => IconArt.Gem(b, Violet, pearl: true)),
            (25, b => IconArt.Book(b, Violet.Shade(0.3f), Ink)),
            (26, b => IconArt.Stone(b, DarkStone, Bronze)),
            (27, b => IconArt.Hide(b, Clay)),
            (28, IconArt.Fang),
            (29, b => IconArt.Herb(b, Leaf, Plum)),
            (30, b => IconArt.Hide(b, White)),
            (31, b => IconArt.Shard(b, Ice, 2)),
            (32, b => IconArt.Rice(b, Gold, Clay)),
            (33, b => IconArt.Tail(b, Clay.Shade(0.2f))),
            (34, b => IconArt.Skein(b, White, Azure)),
            (35, b => IconArt.Feather(b, Amber)),
            (40, b => IconArt.Gem(b, Stone, 5)),
            (41, b => IconArt.Gem(b, Azure, 5)),
            (42, b => IconArt.Gem(b, Moss)),
            (43, b => IconArt.Gem(b, Azure)),
            (44, b => IconArt.Gem(b, Violet, 8)),
            (50, b => IconArt.Hide(b, Tone.Hex(0x8B929C))),
            (51, b => IconArt.Lotus(b, White)),
            (52, Shoot),
            (53, IconArt.Letter),
            (54, Small(0.26f, b => TreeArt.Paint(b, TreeKind.Mushroom, 100, Violet, 0, 1), 12)),
            (55, Wing),
            (56, b => IconArt.Talisman(b, Lacquer)),
            (57, b => IconArt.Stone(b, Tone.Hex(0x4A3A3C), Flame)),
            (58, b => IconArt.Feather(b, Azure)),
            (59, b => IconArt.Tablet(b, Stone)),
            (60, b => IconArt.Seal(b, Jade)),
            (61, b => IconArt.Pouch(b, Tone.Hex(0x6E9A72))),
            (62, b => IconArt.Scroll(b, Clay)),
            (63, b => IconArt.Herb(b, DeepJade, Azure.Light(0.3f))),
            (170, IconArt.Firewood),
            (171, IconArt.Carrot),
            (172, b => IconArt.Fish(b, Tone.Hex(0xF2A860))),
            (173, b => IconArt.Hide(b, Tone.Hex(0xB9CDE0))),
            (174, b => IconArt.Gem(b, Tone.Hex(0x6FC3E6), 5)),
            (175, IconArt.Letter),
            (176, IconArt.Drumstick),
            (70, b => IconArt.Rice(b, White, Azure)),
            (71, b => IconArt.LeafPack(b, false)),
            (72, b => IconArt.Rice(b, Tone.Hex(0xB9C85A), Clay)),
            (73, b => IconArt.LeafPack(b, true)),
            (80, IconArt.Horn),
            (81, b => IconArt.Gem(b, Ice, 4)),
            (82, Card(2, b => IconArt.Letter(b))),
            (83, Card(2, Small(0.5f, b => Weapon(b, new(WeaponKind.Kiem, 2, Azure))))),
            (84, Card(2, Small(0.42f, Banner))),
            (85, b => IconArt.Pill(b, Jade, 3)),
            (100, b => IconArt.Book(b, Night, Lacquer)),
            (101, b => IconArt.Book(b, Lacquer, Gold)),
            (102, b => IconArt.Book(b, Clay, Lacquer)),
            (103, b => IconArt.Book(b, DeepJade, Lacquer)),
            (104, b => IconArt.Book(b, Azure, Lacquer)),
            (105, b => IconArt.Book(b, Rose, Lacquer)),
            (110, b => IconArt.Chest(b, Azure.Shade(0.2f), Gold)),
            (111, b => IconArt.Chest(b, Wood, Bronze)),
            (112, b => IconArt.Pouch(b, Clay)),
            (113, b => IconArt.Chest(b, Lacquer, Gold)),
            (114, b => IconArt.Chest(b, Rose, Amber, gift: true)),
            (115, b => IconArt.Chest(b, Wood.Light(0.1f), Steel)),
            (120, Mount(0, 201)),
            (121, Mount(1, 201)),
            (122, Mount(2, 201)),
            (123, Mount(3, 202)),
            (124, Mount(2, 203)),
            (125, Mount(3, 204)),
            (126, Mount(4, 204)),
            (127, Mount(3, 205)),
            (128, Mount(2, 206)),
            (146, b => IconArt.Rice(b, Clay, Wood)),
            (147, b => IconArt.Rice(b, Flame, Wood)),
            (148, b => IconArt.Gem(b, Amber, pearl: true)),
            (149, b => IconArt.Scroll(b, Jade)),
            (150, b => IconArt.Book(b, Moss.Shade(0.3f), Flame)),
            (151, b => IconArt.Pill(b, Ice, 3)),
            (152, b => Hat(b, new(HatKind.Helmet, 1, Lacquer, Bronze))),
            (153, b => Coat(b, new(Cut.Plate, Clay, Ink, Bronze))),
            (154, IconArt.Fang),
            (155, b => IconArt.FoxTail(b, Tone.Hex(0xD97636), Bronze)),
            (135, b => IconArt.Card(b, Tone.Hex(0x3F7FA8), brush => brush.Form(Shape.Lump(0, 0, 4.6f, 3.4f, 0.12f, 4, 9), White, 1, 0.4f))),
            (190, b => IconArt.Ring(b, Steel, Ice)),
            (191, b => IconArt.Antler(b, Tone.Hex(0xF0D8E4))),
            (192, IconArt.Letter),
            (193, b => IconArt.Feather(b, Flame)),
            (194, b => IconArt.Tablet(b, Tone.Hex(0xD8CFE4))),
            (195, b => IconArt.Seal(b, Gold)),
            (196, b => IconArt.Gem(b, Jade.Light(0.3f), pearl: true)),
            (197, b => IconArt.Scale(b, Tone.Hex(0x3F9E8C))),
            (198, b => IconArt.Herb(b, Bamboo, Amber)),
            (199, b => IconArt.Gem(b, Ice, pearl: true)),
            (156, b => { b.Radial(0, 0, 15, 15, Gold.Fade(0.7f)); IconArt.Fang(b, Gold); }),
        };
        for (var i = 0; i < 3; i++)
        {
            // A copy for the delegates, which run after the loop has ended; with i itself all
            // three sizes would be painted as if i were 3.
            var size = i;
            var sash = new[] { White, Amber, Violet }[i];
            // The gourds get 0.74, 0.89 and 1.04, the bottles below 0.66, 0.85 and 1.04.
            list.Add((9 + i, b => IconArt.Gourd(b, red, sash, 0.74f + size * 0.15f)));
            list.Add((12 + i, b => IconArt.Gourd(b, blue, sash, 0.74f + size * 0.15f)));
            list.Add((86 + i, b => IconArt.Bottle(b, Violet.Light(0.1f), 0.66f + size * 0.19f)));
            list.Add((89 + i, b => IconArt.Bottle(b, Flame, 0.66f + size * 0.19f)));
            list.Add((92 + i, b => IconArt.Pill(b, Moss, size + 1)));
        }

        list.Add((95, b => IconArt.Pill(b, Violet, 3)));
        for (var i = 0; i < 4; i++)
        {
            // Both the colour of the card and the number of stars, 1 to 4. The stars stand in a
            // column from -6 down, 4.4 apart, so the fourth is at 7.2.
            var grade = i + 1;
            list.Add((130 + i, b => IconArt.Card(b, Grades[grade].Shade(0.1f), brush =>
            {
                for (var star = 0; star < grade; star++) StarAt(brush, 0, -6 + star * 4.4f, 3, Amber);
            })));
        }

        list.Add((134, Card(3, Small(0.55f, b => IconArt.LeafPack(b, true)))));

        // A chest has the colour of its level, and before it lies what may be chosen: a weapon, a coat, a jewel, an epic weapon.
        SKColor[] levels = [Ice, Azure, Flame, Mist, Gold];
        for (var i = 0; i < levels.Length * 4; i++)
        {
            // Four kinds per level, with ten numbers from level to level: i = 13 is level 3, kind
            // 1, and gives 201 + 30 + 1 = 232, saved as 3232.
            int level = i / 4, kind = i % 4;
            list.Add((201 + level * 10 + kind, Chest(levels[level], kind)));
        }

        list.Add((245, Chest(Cinnabar, 3)));

        SKColor[] eggs = [Paper, Moss.Light(0.4f), Ice, Tone.Hex(0xD8B8F0), Tone.Hex(0xF0B0A0), Amber];
        for (var i = 0; i < 6; i++)
        {
            int egg = i, pet = 101 + i;
            // There are six eggs but five grades, so the last one takes Flame and does not reach
            // past the end of Grades.
            list.Add((140 + i, b => IconArt.Egg(b, eggs[egg], egg == 5 ? Flame : Grades[egg])));
            // Egg and pet run side by side: egg 3140 belongs to pet 101, whose own icon is 3160.
            list.Add((160 + i, b => { b.Radial(0, 2, 15, 14, Jade.Light(0.4f).Fade(0.6f)); using var _ = b.Turned(0, 9, 0, 1.12f); Bestiary.Portrait(b, pet); }));
        }

        // These entries also get the 3000 added, so they must come without it and with numbers not
        // used above.
        list.AddRange(DesertIcons.Goods);
        return list.Select(entry => (3000 + entry.Item1, entry.Item2));
    }

    /// <summary>
    /// The chest is painted first and the choice over its lower right. Kinds 0 and 3 both end at
    /// the weapon, where kind also selects its second value; 3 has a violet trim and a glow, which
    /// must come before the weapon to lie behind it.
    /// </summary>
    static Action<Brush> Chest(SKColor color, int kind) => brush =>
    {
        IconArt.Chest(brush, color.Shade(0.1f), kind == 3 ? Violet : Gold);
        if (kind == 3) brush.Radial(4, 4, 12, 12, Plum.Fade(0.8f));
        using var _ = brush.Turned(5, 4, 0, 0.62f);
        if (kind == 1) Coat(brush, new(Cut.Robe, color, White, Lacquer, 1));
        else if (kind == 2) IconArt.Ring(brush, Gold, Cinnabar);
        else Weapon(brush, new(WeaponKind.Kiem, kind, Azure));
    };

    static void Shoot(Brush brush)
    {
        brush.Form(Shape.Smooth(-7, 11, -7, 11, -6.4f, 0, 0, -13, 0, -13, 6.4f, 0, 7, 11, 7, 11), Tone.Hex(0xC9B878), 1.2f);
        // From the bottom up and on alternate sides, so that each higher leaf overlaps the one
        // below it.
        foreach (var (y, side) in (ReadOnlySpan<(float, float)>)[(8, -1), (3, 1), (-2, -1), (-6, 1)])
            brush.Form(Shape.Leaf(new(-side * 6.4f, y + 3), new(side * 3.4f, y - 7), 2.6f), Bamboo.Shade(0.15f), 1, 0.35f);
    }

    static void Wing(Brush brush)
    {
        using var _ = brush.Turned(-10, 2, 0, 1.15f);
        brush.Form(Shape.Smooth(0, 0, 0, 0, 5, -9, 19, -10, 19, -10, 15.6f, -1, 12.4f, -3, 10.6f, 4, 7.4f, 1, 4, 7, 2.4f, 3), Tone.Hex(0x6A4A78), 1);
        brush.Stroke(Shape.Line(0, 0, 5, -8, 18, -9.4f), Night, 1.7f);
    }

    static void Whirl(Brush brush)
    {
        for (var i = 0; i < 3; i++)
        {
            // Three copies of one arm, 120 degrees apart. The light in the middle comes after the
            // loop to cover the place where they meet.
            using var _ = brush.Turned(0, 0, i * 120, 1);
            brush.Soft(Shape.Ribbon([new(2, 0), new(9, -5), new(6, -13), new(-3, -13)], t => 3.4f * (1 - t * 0.8f)), i == 0 ? Violet : i == 1 ? Azure : Rose, 0.7f);
        }

        brush.Radial(0, 0, 7, 7, SKColors.White.Fade(0.9f));
    }

    static void Notice(Brush brush)
    {
        IconArt.Scroll(brush, Lacquer);
        using var _ = brush.Turned(6, -5, 0, 0.9f);
        // A tapering bar with a dot beneath it: an exclamation mark over the upper right of the
        // scroll.
        brush.Form(Shape.Polygon(-2, -8, 2, -8, 1.2f, 1.4f, -1.2f, 1.4f), Amber, 1, 0.5f);
        brush.Form(Shape.Oval(0, 5, 1.8f, 1.8f), Amber, 1, 0.5f);
    }

    static void Cup(Brush brush)
    {
        brush.Form(Shape.Smooth(-8, -12, -8, -12, 8, -12, 8, -12, 7, -1, 2, 3.6f, -2, 3.6f, -7, -1), Gold, 1.2f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            brush.Stroke(Shape.Line(side * 8, -10, side * 12, -7, side * 10, -2, side * 6, -1), Gold, 1.6f);
        brush.Form(Shape.Box(-1.6f, 3, 3.2f, 5, 0.5f), Gold.Shade(0.15f), 1, 0.35f);
        brush.Form(Shape.Box(-6.4f, 7.6f, 12.8f, 4.4f, 1), Lacquer, 1);
        StarAt(brush, 0, -5.4f, 4, White);
    }

    static void Couple(Brush brush)
    {
        // The second head is painted over the first where they overlap, so the order decides who
        // stands in front.
        foreach (var (x, woman, hair) in new[] { (-5f, false, Hair), (5f, true, Tone.Hex(0x5A3A30)) })
        {
            using var _ = brush.Turned(x, 3, 0, 0.82f);
            HeadArt.Paint(brush, View.Front, striking: false);
            HairArt.Paint(brush, View.Front, new(hair, woman ? Plum : Lacquer, woman), 0);
        }
    }

    static void Banner(Brush brush)
    {
        using var _ = brush.Turned(-9, 26);
        PropArt.Flag(brush, 0.2f, Lacquer, Gold);
    }

    static void StarAt(Brush brush, float x, float y, float size, SKColor color)
    {
        // Ten corners as x and y pairs, 36 degrees apart and starting at the top. Even corners lie
        // at the full size and odd ones at 0.45 of it, so size 4 alternates between 4 and 1.8 and
        // gives five points.
        var points = new float[20];
        for (var i = 0; i < 10; i++)
            (points[2 * i], points[2 * i + 1]) = (x + Shape.Polar(i * 36 - 90, i % 2 == 0 ? size : size * 0.45f).X, y + Shape.Polar(i * 36 - 90,
                i % 2 == 0 ? size : size * 0.45f).Y);
        brush.Form(Shape.Polygon(points), color, 1, 0.3f);
    }

    /// <summary>A skill shows its sign on the colour of its class.</summary>
    static IEnumerable<(int Id, Action<Brush> Paint)> Skills()
    {
        // The order of the files matters: All keeps the first skill for each icon, so one in an
        // earlier file wins over a later one.
        foreach (var file in new[] { "skills.json", "monster-skills.json", "scripture-skills.json" })
            foreach (var skill in Places.Records(SampleConfig.Read(file), "skills"))
            {
                // The line is the hundreds digit of the id: 1234 gives 2. It selects the
                // background and, in Flash, the fallback picture.
                int id = skill.Int("id"), icon = skill.Int("iconId"), line = id / 100 % 10;
                // The sprites are taken from the last level, so the icon shows the skill as it
                // looks when fully raised.
                var level = skill.Last("levels");
                int hit = level.Int("hitSpriteId"), cast = level.Int("castSpriteId");
                if (icon > 0) yield return (icon, brush => Skill(brush, id, line, hit, cast));
            }
    }

    /// <summary>
    /// One colour for each possible hundreds digit, 0 to 9. The list must keep ten entries, as the
    /// digit is used as an index without a check.
    /// </summary>
    static readonly SKColor[] ClassHues = [Ink, Tone.Hex(0x8A3030), Tone.Hex(0x2F5C96), Tone.Hex(0x4A3A7A), Tone.Hex(0x2F6E58), Ink, Ink, Ink, Tone.Hex(0x8A6A2A),
        Tone.Hex(0x4A3440)];

    static void Skill(Brush brush, int id, int line, int hit, int cast)
    {
        // The tile is 30.4 units wide and sets the icon's size itself, because skills do not pass
        // through Fitted.
        var tile = Shape.Box(-15.2f, -15.2f, 30.4f, 30.4f, 4);
        var hue = ClassHues[line];
        brush.Form(tile, hue, 0.9f, 0.6f);
        // Clips glow and sign to the rounded tile. The block ends before the two frames are drawn,
        // so they lie on top and hide the cut edge.
        using (brush.Inside(tile))
        {
            brush.Radial(-3, -4, 22, 22, hue.Light(0.45f).Fade(0.8f));
            if (SkillIcons.TryGet(id, out var sign))
            {
                using var _ = brush.Turned(0, 0, 0, 0.92f);
                sign(brush);
            }
            else Flash(brush, id, line, hit, cast);
        }

        brush.Stroke(Shape.Box(-14.4f, -14.4f, 28.8f, 28.8f, 3.4f), Gold.Fade(0.9f), 1.1f);
        brush.Stroke(Shape.Box(-13.4f, -13.4f, 26.8f, 26.8f, 2.8f), hue.Shade(0.7f).Fade(0.7f), 0.7f);
    }

    /// <summary>What the skill shows in a fight, for those without a sign of their own.</summary>
    static void Flash(Brush brush, int id, int line, int hit, int cast)
    {
        if (line == 8 && hit == 0 && cast == 0)
            using (brush.Turned(0, 0, 0, 0.78f)) IconArt.Book(brush, Night, Gold);
        // With both sprites, only odd ids show the cast as well, beneath the hit. This and the
        // tilt below tell apart skills that share an effect.
        if (cast > 0 && (hit == 0 || id % 2 == 1))
            using (brush.Turned(0, cast == 22 ? 0 : 9.4f, 0, cast is 21 or 25 ? 0.42f : 0.44f))
                EffectArt.Casts[cast](brush, 0.42f);
        // The tilt runs from -16 to 16 degrees in steps of 8: id 1203 gives 3 * 8 - 16 = 8.
        if (hit > 0)
            using (brush.Turned(0, hit is 6 or 8 or 9 ? 7 : 0, id % 5 * 8 - 16, hit is 8 or 9 ? 0.42f : 0.5f))
                EffectArt.Hits[hit](brush, 0.42f);
    }

    static IEnumerable<(int Id, Action<Brush> Paint)> States()
    {
        // The disc is 29.2 units wide and is not fitted afterwards, so an emblem has to stay
        // within a radius of about 13 to keep off the rim.
        Action<Brush> Badge(SKColor color, Action<Brush> emblem) => brush =>
        {
            brush.Form(Shape.Oval(0, 0, 14.6f, 14.6f), color, 1, 0.7f);
            brush.Stroke(Shape.Oval(0, 0, 13.4f, 13.4f), color.Light(0.6f), 0.9f);
            emblem(brush);
        };
        // The same arrow turned by half a circle points down. It sits at the lower right, to leave
        // the main sign readable.
        Action<Brush> Arrow(bool up, SKColor color) => brush =>
        {
            using var _ = brush.Turned(6.6f, 6, up ? 0 : 180, 0.6f);
            brush.Form(Shape.Polygon(0, -9, 8, 0, 3.4f, 0, 3.4f, 8, -3.4f, 8, -3.4f, 0, -8, 0), color, 1, 0.7f);
        };
        Action<Brush> Sword = brush => { using var _ = brush.Turned(0, 0, 0, 0.72f); Weapon(brush, new(WeaponKind.Kiem, 1, Amber)); };
        Action<Brush> Shield = brush => brush.Form(Shape.Smooth(-7, -7, 0, -9, 7, -7, 6.4f, 2, 0, 9.4f, -6.4f, 2), Steel, 1.2f);
        Action<Brush> Effect(Action<Brush, float> effect, float scale, float y = 0) => brush => { using var _ = brush.Turned(0, y, 0, scale); effect(brush, 0.42f); };
        SKColor good = Tone.Hex(0x3F7A54), bad = Tone.Hex(0x8A3444);
        // Adding delegates runs them in order on the same brush, so the arrow lies over the sword.
        // This works because the sword restores its frame before the arrow starts.
        yield return (1, Badge(good, Sword + Arrow(true, Amber)));
        yield return (2, Badge(good, Shield + Arrow(true, Amber)));
        yield return (3, Badge(good, brush => { using var _ = brush.Turned(-1, 0, -8, 0.78f); IconArt.Boot(brush, Wood, Amber); }));
        yield return (4, Badge(Tone.Hex(0x4A3A7A), Effect(EffectArt.Casts[28], 0.4f, 8)));
        yield return (5, Badge(bad, brush => brush.Form(Shape.Smooth(0, -10, 0, -10, 6.6f, 2, 4.6f, 7.6f, 0, 9.4f, -4.6f, 7.6f, -6.6f, 2), Cinnabar, 1.3f)));
        yield return (6, Badge(bad, brush => PropArt.Flames(brush, 0, 8, 6.6f, 16, 0.3f, Flame)));
        yield return (7, Badge(bad, brush =>
        {
            for (var i = -1; i <= 1; i++)
                brush.Form(Shape.Ribbon([new(i * 5, 10), new(i * 6 + 2, 2), new(i * 3 - 2, -4), new(i * 4, -9)], t => 1.7f * (1 - t * 0.7f)), Leaf, 1, 0.4f);
        }));
        yield return (8, Badge(Tone.Hex(0x4A6A2A), Effect(EffectArt.Hits[7], 0.42f)));
        // Three stars around the middle, at -90, 30 and 150 degrees and 5.6 units out.
        yield return (9, Badge(bad, brush => { for (var i = 0; i < 3; i++) StarAt(brush, Shape.Polar(i * 120 - 90, 5.6f).X, Shape.Polar(i * 120 - 90, 5.6f).Y, 4, Amber); }));
        yield return (10, Badge(bad, brush =>
        {
            brush.Form(Shape.Smooth(-7, -3, 0, -5.4f, 7, -3, 4, 4, 0, 5.4f, -4, 4), Rose, 1);
            brush.Stroke(new Vector2(-8, 8), new Vector2(8, -8), White, 2.4f);
        }));
        yield return (11, Badge(bad, Shield + Arrow(false, Cinnabar)));
        yield return (12, Badge(Tone.Hex(0x9A7A2A), Effect(EffectArt.Casts[27], 0.36f, 8)));
        yield return (13, Badge(Tone.Hex(0x2F5C96), brush => { brush.Radial(0, 0, 12, 12, Ice.Fade(0.9f)); brush.Form(Shape.Oval(0, 0, 4.6f, 4.6f), Ice, 1.2f, 0.4f); }));
        yield return (14, Badge(good, Effect(EffectArt.Hits[11], 0.46f)));
        yield return (16, Badge(Tone.Hex(0x6A4A8A), brush => { using var _ = brush.Turned(0, 0, 0, 0.72f); IconArt.Book(brush, Night, Gold); }));
    }

    /// <summary>The icons that the interface asks for by number.</summary>
    static IEnumerable<(string Folder, int Id, Action<Brush> Paint)> Buttons()
    {
        // Numbers are unique per folder only. Those for IconItem share their range with equipment
        // and skills and have to avoid both.
        yield return (ArtFolder.IconItem, 99, brush => IconArt.Gem(brush, Tone.Hex(0xE0508A), 6));
        yield return (ArtFolder.IconItem, 115, Whirl);
        yield return (ArtFolder.IconItem, 127, Notice);
        yield return (ArtFolder.IconItem, 165, brush => IconArt.Egg(brush, Tone.Hex(0xF4E6C4), Violet));
        yield return (ArtFolder.IconItem, 324, brush => IconArt.Chest(brush, Azure, Amber, gift: true));
        yield return (ArtFolder.IconItem, 352, brush => { IconArt.Chest(brush, Lacquer, Gold, gift: true); IconArt.Coin(brush, 9, 8, 5.4f); });
        yield return (ArtFolder.IconItem, 793, Cup);
        // Shrunk before it is measured, since the flag is drawn for a larger scene; Fitted then
        // gives it its final size.
        yield return (ArtFolder.IconSystem, 6, brush => { using var _ = brush.Turned(0, 0, 0, 0.52f); Banner(brush); });
        yield return (ArtFolder.IconSystem, 10, brush => { IconArt.Scroll(brush, Azure); });
        yield return (ArtFolder.IconSystem, 11, Couple);
        yield return (ArtFolder.IconSystem, 14, brush => IconArt.Pouch(brush, Lacquer));
        yield return (ArtFolder.IconSystem, 19, IconArt.Letter);
        yield return (ArtFolder.IconSystem, 26, brush =>
        {
            brush.Form(Shape.Box(-11, -9, 22, 20, 2), Paper, 0.8f);
            brush.Form(Shape.Box(-11, -10.4f, 22, 6.4f, 2), Lacquer, 1);
            // Six days in two rows of three: the remainder picks the column, the quotient the row.
            // Number 4, the middle of the lower row, is the marked one.
            for (var i = 0; i < 6; i++)
                brush.Flat(Shape.Box(-8 + i % 3 * 6, -1 + i / 3 * 5.4f, 4, 3.4f, 0.6f), i == 4 ? Cinnabar : Paper.Shade(0.3f));
            foreach (var x in (ReadOnlySpan<float>)[-5.4f, 5.4f])
                brush.Form(Shape.Box(x - 1, -13, 2, 5, 0.8f), Gold, 1, 0.3f);
        }
        );
    }
}
