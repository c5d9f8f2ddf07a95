using SkiaSharp;
using static Zor.Content.Palette;

namespace Zor.Content;

/// <summary>The kin of the first monsters: what lives deeper in the fields, and in the lands behind the old door.</summary>
static partial class Bestiary
{
    static readonly SKColor Frost = Tone.Hex(0xBFE4F4), Sand = Tone.Hex(0xD8B078);

    static IEnumerable<SheetArt> Wilds()
    {
        yield return Beasts("Monster", 14, new(10, 7.2f, 5.4f, 6.4f, Tone.Hex(0x6E5244), Tone.Hex(0x8C6C58))
        {
            Ears = Ears.Small,
            Tail = Tail.Short,
            Snout = 0.95f,
            Neck = 0.6f,
            Mane = Tone.Hex(0x3C2C2A),
            Eyes = Cinnabar,
        });
        yield return Fire(15, 30, Tone.Hex(0x6FE0B4));
        yield return Beasts("Monster", 16, new(9.6f, 8.4f, 5.4f, 8, Tone.Hex(0x463C42), Paper)
        {
            Ears = Ears.Round,
            Tail = Tail.Short,
            Snout = 0.2f,
            Neck = 1.6f,
            Eyes = Rose,
        });
        yield return Bird(17, 14, Tone.Hex(0x3A3038), Tone.Hex(0x6E3428), Flame, Flame);
        yield return Beasts("Monster", 18, Wolf with { Coat = Tone.Hex(0x4A6490), Belly = Frost, Mane = Azure.Light(0.3f), Eyes = Frost, Glow = Azure });

        yield return Beasts("Monster", 33, new(8.4f, 4.8f, 7, 5.4f, Tone.Hex(0xE8F0F4), White) { Ears = Ears.Pointed, Tail = Tail.Bushy, Snout = 0.6f, Neck = 3, Eyes = Azure });
        yield return Beasts("Monster", 34, Wolf with { Length = 12, Body = 6.6f, Head = 6.4f, Coat = Tone.Hex(0xC8D8E4), Belly = White, Mane = Frost, Eyes = Azure });
        yield return Stone(35, Tone.Hex(0xCFE2EE), Azure);
        yield return People("Monster", 36, Guardian with { Attire = new(Cut.Robe, Tone.Hex(0x8FB4D0), White, Frost, 3), Glow = Frost, Scale = 1.1f });

        yield return Beasts("Monster", 37, new(12, 4.6f, 3.4f, 5, Sand, Tone.Hex(0xF0DDB0)) { Ears = Ears.None, Tail = Tail.Lizard, Snout = 0.9f, Neck = 0.8f, Stripes = Tone.Hex(0x8C5A3A), Eyes = Amber });
        yield return Bird(38, 19, Tone.Hex(0x8A6248), Tone.Hex(0x5A4238), Amber, null);
        yield return Beasts("Monster", 39, Tiger with { Coat = Sand, Stripes = null, Mane = Tone.Hex(0x9A5A30), Head = 8, Eyes = Amber });
        yield return Fire(40, 48, Tone.Hex(0x7FA8FF));

        foreach (var sheet in Heavenly()) yield return sheet;
    }

    static SheetArt Fire(int id, float size, SKColor color) => Sheet("Monster", id, new(-42, -70, 42, 10), brush =>
    {
        brush.Contact(0, 0, 14, 5);
        brush.Radial(0, -4, 12, 7, color.Fade(0.5f));
        brush.Form(Shape.Lump(0, -4, 8, 4, 0.14f, 4, 10), Tone.Hex(0x4A3A3C), 1.1f);
    }, (brush, away, motion, _) => CreatureArt.Flame(brush, size, color, away, motion));

    static SheetArt Bird(int id, float size, SKColor coat, SKColor wing, SKColor eyes, SKColor? spark)
    {
        var reach = MathF.Ceiling(size * 2.8f);
        return Sheet("Monster", id, new(-reach, -size * 3.8f, reach, 12), brush =>
        {
            using var _ = brush.Turned(0, size * 0.7f, 0, 1, 0.5f);
            CreatureArt.Winged(brush, size * 0.9f, coat, wing, eyes, false, View.Front, new(Act.Stand, 0.25f));
        }, (brush, away, motion, _) => CreatureArt.Winged(brush, size, coat, wing, eyes, false, away ? View.Back : View.Front, motion, spark));
    }

    static SheetArt Stone(int id, SKColor stone, SKColor core) => Sheet("Monster", id, new(-56, -92, 56, 12), brush =>
    {
        using var _ = brush.Turned(0, 0, 0, 1.1f, 0.42f);
        CreatureArt.Golem(brush, stone.Shade(0.2f), stone.Shade(0.2f), true, new(Act.Stand, 0));
    }, (brush, away, motion, _) => CreatureArt.Golem(brush, stone, core, away, motion));
}
