using SkiaSharp;
using Zor.Shared;
using static Zor.Content.Palette;

namespace Zor.Content;

/// <summary>
/// How the equipment of the catalogs looks when it is worn. The looks of one family share a sheet, whose number the
/// pictures continue: 1100 has 1101 to 1104.
/// </summary>
static class Wardrobe
{
    /// <summary>What everyone wears who wears nothing else.</summary>
    public static readonly Attire Plain = new(Cut.Tunic, Tone.Hex(0xD9C9A3), White, Tone.Hex(0x8C5B45));

    static readonly SKColor Storm = Tone.Hex(0x3F66A8), Bolt = Tone.Hex(0x7FD0F2);

    public static readonly (int Sheet, Attire[] Looks)[] Armor =
    [
        (1100, [new(Cut.Plate, Tone.Hex(0x8A4A42), Night, Bronze), new(Cut.Plate, Tone.Hex(0x3F7A70), Night, Bronze, 1), new(Cut.Plate, Tone.Hex(0xC07A34), Lacquer, Gold,
            3), new(Cut.Plate, Storm, Night, Bolt, 4)]),
        (1200, [new(Cut.Robe, Tone.Hex(0xCFC4AE), White, Azure), new(Cut.Robe, Tone.Hex(0x5C86B8), White, Amber, 1), new(Cut.Robe, Tone.Hex(0x8FC4CE), White, Violet, 3),
            new(Cut.Robe, Storm, Bolt, Gold, 4)]),
        (1300, [new(Cut.Jacket, Tone.Hex(0x8C6244), Iron, Tone.Hex(0x5C4034)), new(Cut.Jacket, Tone.Hex(0x737E8C), Iron, Lacquer, 1), new(Cut.Jacket, Tone.Hex(0x3E3A5C),
            Night, Violet, 3), new(Cut.Jacket, Storm, Night, Bolt, 4)]),
        (1400, [new(Cut.Robe, Tone.Hex(0xA89A7C), Straw, Clay), new(Cut.Robe, Tone.Hex(0xE0A0AE), White, Jade, 1), new(Cut.Robe, White, Ink, Cinnabar, 3), new(Cut.Robe,
            Storm, White, Bolt, 4)]),
        (1500, [new(Cut.Plate, Tone.Hex(0x8E2F3C), Night, Amber, 3, Amber), new(Cut.Plate, Lacquer, Ink, Gold, 4, Flame), new(Cut.Plate, Storm, Night, Bolt, 4, Bolt)]),
        (1600, [new(Cut.Robe, Tone.Hex(0xF2D3DC), White, Rose, 1, Ice), new(Cut.Robe, White, Rose, Plum, 3, Rose), new(Cut.Robe, Storm, White, Gold, 4, Bolt)]),
    ];

    public static readonly (int Sheet, HatLook[] Looks)[] Hats =
    [
        (3100, [new(HatKind.Helmet, 0, Lacquer, Bronze), new(HatKind.Helmet, 1, Tone.Hex(0x3F7A70), Bronze), new(HatKind.Helmet, 3, Flame, Lacquer)]),
        (3200, [new(HatKind.Band, 0, Azure, White), new(HatKind.Crown, 1, Azure, Amber), new(HatKind.Crown, 3, Violet, Ice)]),
        (3300, [new(HatKind.Band, 0, Tone.Hex(0x6E4A38), Iron), new(HatKind.Hood, 1, Tone.Hex(0x737E8C), Lacquer), new(HatKind.Hood, 3, Tone.Hex(0x3E3A5C), Violet)]),
        (3400, [new(HatKind.Straw, 0, Clay, Clay), new(HatKind.Crown, 1, Rose, Jade), new(HatKind.Crown, 3, Cinnabar, White)]),
        (3500, [new(HatKind.Helmet, 3, Amber, Lacquer), new(HatKind.Helmet, 4, Flame, Ink)]),
        (3600, [new(HatKind.Crown, 2, Rose, Ice), new(HatKind.Crown, 4, Plum, Rose)]),
    ];

    static readonly SKColor[] Hues = [Bronze, Jade, Violet, Bolt, Flame];

    /// <summary>Weapons by kind: sheets 2100 to 2700. The sword alone has a fifth look.</summary>
    public static int WeaponSheet(WeaponKind kind) => 2100 + 100 * (int)kind;

    public static WeaponLook[] Weapons(WeaponKind kind) =>
        [.. Enumerable.Range(0, kind == WeaponKind.Kiem ? 5 : 4).Select(i => new WeaponLook(kind, i, Hues[i]))];

    public static IEnumerable<SheetArt> Sheets()
    {
        yield return AvatarSheets.Head();
        yield return AvatarSheets.Hair();
        yield return AvatarSheets.Legs();
        yield return AvatarSheets.FlyingLegs();
        yield return AvatarSheets.Corpse();
        yield return AvatarSheets.Armor("1025", ["352"], [Plain]);
        foreach (var (sheet, looks) in Armor)
            yield return AvatarSheets.Armor(sheet.ToString(), Names(sheet, looks.Length), looks);
        foreach (var (sheet, looks) in Hats)
            yield return AvatarSheets.Hats(ArtFolder.PlayerHair, sheet.ToString(), Names(sheet, looks.Length), looks);
        foreach (var kind in Enum.GetValues<WeaponKind>())
        {
            var looks = Weapons(kind);
            yield return AvatarSheets.Weapons(WeaponSheet(kind).ToString(), kind, Names(WeaponSheet(kind), looks.Length), looks);
            foreach (var (first, hue) in new (int, SKColor)[] { (4001, Steel), (4011, Bolt) })
                yield return AvatarSheets.Trail((first + (int)kind).ToString(), (first + (int)kind).ToString(), kind, hue);
        }

        foreach (var (tier, hue, strength) in new (int, SKColor, float)[] { (1, Jade.Light(0.3f), 0.55f), (2, Bolt, 0.75f), (3, Flame.Light(0.15f), 0.95f) })
        {
            yield return AvatarSheets.WeaponGlow((5000 + tier).ToString(), (5000 + tier).ToString(), hue, strength);
            yield return AvatarSheets.ArmorGlow((5100 + tier).ToString(), (5100 + tier).ToString(), hue, strength);
        }
    }

    static string[] Names(int sheet, int count) => [.. Enumerable.Range(1, count).Select(i => (sheet + i).ToString())];
}
