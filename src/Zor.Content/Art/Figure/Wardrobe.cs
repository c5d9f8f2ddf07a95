/*
 * Holds the tables of looks for armour, hats and weapons and turns them into the full list of
 * avatar sheets. Sheets walks the tables and hands each row to AvatarSheets, together with the
 * picture names that Names counts up from the sheet number. A look's place in its row is therefore
 * its identity: the third of sheet 1100 is picture 1103. Weapon rows are not written out but built
 * by Weapons from one list of colours, and trails and glows are numbered in the same loops.
 */
using SkiaSharp;
using Zor.Shared;
using static Zor.Content.Palette;

namespace Zor.Content;

/// <summary>
/// How the equipment of the catalogs looks when it is worn. The looks of one family share a sheet, whose number the
/// pictures continue: 1100 has 1101 to 1109. First come those of the old lands, then one for each ten levels beyond the
/// door; the hidden classes and weapons change more seldom.
/// </summary>
static class Wardrobe
{
    /// <summary>What everyone wears who wears nothing else.</summary>
    public static readonly Attire Plain = new(Cut.Tunic, Tone.Hex(0xD9C9A3), White, Tone.Hex(0x8C5B45));

    /// <summary>
    /// These colours must stay above the tables that use them. Static fields are set in the order
    /// they are written, so a table placed earlier would read them as default, fully transparent
    /// colours.
    /// </summary>
    static readonly SKColor Storm = Tone.Hex(0x3F66A8), Bolt = Tone.Hex(0x7FD0F2);

    static readonly SKColor Aurora = Tone.Hex(0x7FE0B8), Sand = Tone.Hex(0xD9B277), Sky = Tone.Hex(0x9CC8EE);

    /// <summary>
    /// Add new looks at the end of a row, since one put in the middle would rename all that follow.
    /// The number after the colours is the rank, which changes the drawing and not just the order:
    /// RobeArt gives a robe a cape from rank 3 and other cuts from rank 4. Sheets 1500 and 1600
    /// pass one more colour after it, while the other rows skip that argument and name Finery
    /// directly.
    /// </summary>
    public static readonly (int Sheet, Attire[] Looks)[] Armor =
    [
        (1100, [
            new(Cut.Plate, Tone.Hex(0x8A4A42), Night, Bronze), new(Cut.Plate, Tone.Hex(0x3F7A70), Night, Bronze, 1),
            new(Cut.Plate, Tone.Hex(0xC07A34), Lacquer, Gold, 3), new(Cut.Plate, Storm, Night, Bolt, 4),
            new(Cut.Plate, Tone.Hex(0x5E7F9E), Night, Ice, 1, Finery: Finery.Fur),
            new(Cut.Plate, Tone.Hex(0x24505E), Night, Aurora, 2, Finery: Finery.Fur), new(Cut.Plate, Sand, Gold, Lacquer, 3, Finery: Finery.Scarf),
            new(Cut.Plate, White, Azure, Azure, 2, Finery: Finery.Wings), new(Cut.Plate, Tone.Hex(0x8E1F2E), Ink, Amber, 4),
        ]),
        (1200, [
            new(Cut.Robe, Tone.Hex(0xCFC4AE), White, Azure), new(Cut.Robe, Tone.Hex(0x5C86B8), White, Amber, 1),
            new(Cut.Robe, Tone.Hex(0x8FC4CE), White, Violet, 3), new(Cut.Robe, Storm, Bolt, Gold, 4),
            new(Cut.Robe, Tone.Hex(0xBFD8EA), White, Azure, 1, Finery: Finery.Fur),
            new(Cut.Robe, Tone.Hex(0x3A3F7A), Aurora, Aurora, 2, Finery: Finery.Fur),
            new(Cut.Robe, Tone.Hex(0xE08A4A), Paper, Lacquer, 2, Finery: Finery.Scarf), new(Cut.Robe, Sky, White, Gold, 2, Finery: Finery.Wings),
            new(Cut.Robe, Tone.Hex(0xC8352E), Amber, Gold, 4),
        ]),
        (1300, [
            new(Cut.Jacket, Tone.Hex(0x8C6244), Iron, Tone.Hex(0x5C4034)), new(Cut.Jacket, Tone.Hex(0x737E8C), Iron, Lacquer, 1),
            new(Cut.Jacket, Tone.Hex(0x3E3A5C), Night, Violet, 3), new(Cut.Jacket, Storm, Night, Bolt, 4),
            new(Cut.Jacket, Tone.Hex(0xD8CBBE), Iron, Tone.Hex(0xB06A4A), 1, Finery: Finery.Fur),
            new(Cut.Jacket, Tone.Hex(0x5A6068), Night, Aurora, 3, Finery: Finery.Fur),
            new(Cut.Jacket, Tone.Hex(0x5A3A2E), Sand, Flame, 3, Finery: Finery.Scarf),
            new(Cut.Jacket, Tone.Hex(0x2F4F7A), White, Rose, 2, Finery: Finery.Wings),
            new(Cut.Jacket, Tone.Hex(0x2A2440), Violet, Gold, 4),
        ]),
        (1400, [
            new(Cut.Robe, Tone.Hex(0xA89A7C), Straw, Clay), new(Cut.Robe, Tone.Hex(0xE0A0AE), White, Jade, 1), new(Cut.Robe, White, Ink, Cinnabar, 3),
            new(Cut.Robe, Storm, White, Bolt, 4), new(Cut.Robe, Tone.Hex(0xA8D4C0), White, DeepJade, 1, Finery: Finery.Fur),
            new(Cut.Robe, Tone.Hex(0xA23A5A), White, Plum, 2, Finery: Finery.Fur),
            new(Cut.Robe, Tone.Hex(0x4F9A7A), Sand, Amber, 2, Finery: Finery.Scarf), new(Cut.Robe, White, Azure, Azure, 2, Finery: Finery.Wings),
            new(Cut.Robe, Tone.Hex(0xF2D488), White, Jade, 4),
        ]),
        (1500, [
            new(Cut.Plate, Tone.Hex(0x8E2F3C), Night, Amber, 3, Amber), new(Cut.Plate, Lacquer, Ink, Gold, 4, Flame),
            new(Cut.Plate, Storm, Night, Bolt, 4, Bolt), new(Cut.Plate, Tone.Hex(0x3E6E94), Night, Ice, 2, Ice, Finery.Fur),
            new(Cut.Plate, White, Night, Violet, 4, Violet, Finery.Wings),
        ]),
        (1600, [
            new(Cut.Robe, Tone.Hex(0xF2D3DC), White, Rose, 1, Ice), new(Cut.Robe, White, Rose, Plum, 3, Rose),
            new(Cut.Robe, Storm, White, Gold, 4, Bolt), new(Cut.Robe, Tone.Hex(0xC4DCF2), White, Violet, 2, White, Finery.Fur),
            new(Cut.Robe, Tone.Hex(0xD8C4F0), White, Gold, 3, Sky, Finery.Wings),
        ]),
    ];

    /// <summary>
    /// Numbered like the armour, so the first hat of 3100 is 3101. The rows have eight looks, or
    /// four in 3500 and 3600, one fewer than the armour sheet that ends in the same hundreds; the
    /// position of a hat therefore need not match that of the armour it goes with.
    /// </summary>
    public static readonly (int Sheet, HatLook[] Looks)[] Hats =
    [
        (3100, [
            new(HatKind.Helmet, 0, Lacquer, Bronze), new(HatKind.Helmet, 1, Tone.Hex(0x3F7A70), Bronze), new(HatKind.Helmet, 3, Flame, Lacquer),
            new(HatKind.Helmet, 1, Azure, Ice, Finery.Fur), new(HatKind.Helmet, 2, Aurora, DeepJade, Finery.Fur),
            new(HatKind.Turban, 3, Sand, Lacquer), new(HatKind.Helmet, 2, White, Azure, Finery.Wings),
            new(HatKind.Helmet, 4, Cinnabar, Lacquer, Finery.Rays),
        ]),
        (3200, [
            new(HatKind.Band, 0, Azure, White), new(HatKind.Crown, 1, Azure, Amber), new(HatKind.Crown, 3, Violet, Ice),
            new(HatKind.Crown, 1, Ice, Azure, Finery.Fur), new(HatKind.Crown, 2, Aurora, Violet, Finery.Fur), new(HatKind.Turban, 2, Flame, Azure),
            new(HatKind.Crown, 3, Azure, Sky, Finery.Wings), new(HatKind.Crown, 4, Cinnabar, Flame, Finery.Rays),
        ]),
        (3300, [
            new(HatKind.Band, 0, Tone.Hex(0x6E4A38), Iron), new(HatKind.Hood, 1, Tone.Hex(0x737E8C), Lacquer),
            new(HatKind.Hood, 3, Tone.Hex(0x3E3A5C), Violet), new(HatKind.Hood, 1, Tone.Hex(0xD8CBBE), White),
            new(HatKind.Hood, 2, Tone.Hex(0x5A6068), Aurora), new(HatKind.Turban, 2, Tone.Hex(0x5A3A2E), Flame),
            new(HatKind.Band, 2, Tone.Hex(0x2F4F7A), Rose, Finery.Wings), new(HatKind.Band, 3, Tone.Hex(0x2A2440), Violet, Finery.Rays),
        ]),
        (3400, [
            new(HatKind.Straw, 0, Clay, Clay), new(HatKind.Crown, 1, Rose, Jade), new(HatKind.Crown, 3, Cinnabar, White),
            new(HatKind.Crown, 1, Jade, White, Finery.Fur), new(HatKind.Crown, 2, Plum, Rose, Finery.Fur),
            new(HatKind.Turban, 2, Tone.Hex(0x4F9A7A), Amber), new(HatKind.Crown, 3, White, Azure, Finery.Wings),
            new(HatKind.Crown, 4, Jade, White, Finery.Rays),
        ]),
        (3500, [
            new(HatKind.Helmet, 3, Amber, Lacquer), new(HatKind.Helmet, 4, Flame, Ink), new(HatKind.Helmet, 2, Ice, Night, Finery.Fur),
            new(HatKind.Helmet, 4, Violet, White, Finery.Wings),
        ]),
        (3600, [
            new(HatKind.Crown, 2, Rose, Ice), new(HatKind.Crown, 4, Plum, Rose), new(HatKind.Crown, 2, Violet, White, Finery.Fur),
            new(HatKind.Crown, 4, Violet, Amber, Finery.Wings),
        ]),
    ];

    /// <summary>
    /// One colour for each weapon look, shared by all kinds. Its length sets how many pictures
    /// every weapon sheet has: seven here, so 2100 yields 2101 to 2107. An eighth colour would add
    /// a picture to each sheet.
    /// </summary>
    static readonly SKColor[] Hues = [Bronze, Jade, Violet, Bolt, Aurora, Plum, Flame];

    /// <summary>Weapons by kind: sheets 2100 to 2700.</summary>
    public static int WeaponSheet(WeaponKind kind) => 2100 + 100 * (int)kind;

    /// <summary>
    /// The position serves as rank but stops at 4, so the seven looks get 0, 1, 2, 3, 4, 4, 4 and
    /// the last three differ in colour alone.
    /// </summary>
    public static WeaponLook[] Weapons(WeaponKind kind) => [.. Hues.Select((hue, i) => new WeaponLook(kind, Math.Min(i, 4), hue))];

    /// <summary>
    /// An iterator: no sheet is made until the caller asks for it, and going through the result
    /// twice makes them all again.
    /// </summary>
    public static IEnumerable<SheetArt> Sheets()
    {
        yield return AvatarSheets.Head();
        yield return AvatarSheets.Hair();
        yield return AvatarSheets.Legs();
        yield return AvatarSheets.FlyingLegs();
        yield return AvatarSheets.Corpse();
        // The plain clothes stand outside the Armor table because their picture, 352, does not
        // continue the number of its sheet.
        yield return AvatarSheets.Armor("1025", ["352"], [Plain]);
        foreach (var (sheet, looks) in Armor)
            yield return AvatarSheets.Armor(sheet.ToString(), Names(sheet, looks.Length), looks);
        // Hats go under the folder of the player's hair, which the other calls here do not name.
        foreach (var (sheet, looks) in Hats)
            yield return AvatarSheets.Hats(ArtFolder.PlayerHair, sheet.ToString(), Names(sheet, looks.Length), looks);
        // Sheet numbers come from the numeric value of each kind: value 3 gives weapon sheet 2400
        // and trails 4004 and 4014. Reordering the enum would move the pictures of the kinds to
        // other numbers.
        foreach (var kind in Enum.GetValues<WeaponKind>())
        {
            var looks = Weapons(kind);
            yield return AvatarSheets.Weapons(WeaponSheet(kind).ToString(), kind, Names(WeaponSheet(kind), looks.Length), looks);
            // Two trails for each kind, one in Steel and one in Bolt. Their numbers start ten
            // apart, so kinds must keep to values below 10, or the first series would run into the
            // second.
            foreach (var (first, hue) in new (int, SKColor)[] { (4001, Steel), (4011, Bolt) })
                yield return AvatarSheets.Trail((first + (int)kind).ToString(), (first + (int)kind).ToString(), kind, hue);
        }

        // Three tiers of glow, each brighter than the last. A tier gives its weapon and armour the
        // same colour and strength, under numbers a hundred apart: tier 2 is 5002 and 5102.
        foreach (var (tier, hue, strength) in new (int, SKColor, float)[] { (1, Jade.Light(0.3f), 0.55f), (2, Bolt, 0.75f), (3, Flame.Light(0.15f), 0.95f) })
        {
            yield return AvatarSheets.WeaponGlow((5000 + tier).ToString(), (5000 + tier).ToString(), hue, strength);
            yield return AvatarSheets.ArmorGlow((5100 + tier).ToString(), (5100 + tier).ToString(), hue, strength);
        }
    }

    /// <summary>
    /// Counts from one, so sheet 3500 with 4 looks gives 3501 to 3504 and the bare sheet number is
    /// never a picture. Callers pass the length of the looks to keep one name for each; a count of
    /// zero gives an empty array.
    /// </summary>
    static string[] Names(int sheet, int count) => [.. Enumerable.Range(1, count).Select(i => (sheet + i).ToString())];
}
