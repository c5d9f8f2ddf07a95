/*
 * Holds the colours as static fields, built once from hexadecimal numbers when the class is
 * initialised; the static import of Tone lets the list call Hex by its bare name.
 */
using SkiaSharp;
using static Zor.Content.Tone;

namespace Zor.Content;

/// <summary>The world's colours: ink, jade, lacquer red, old gold, mist. Everything is painted from these.</summary>
static class Palette
{
    /// <summary>
    /// One declaration covers the whole list: its modifiers and type apply to each name down to the
    /// semicolon, so a new colour goes between two commas.
    /// </summary>
    public static readonly SKColor
        Paper = Hex(0xF1E6CC), Mist = Hex(0xDCE6E4), Ink = Hex(0x2B2738),
        Jade = Hex(0x5FA98A), DeepJade = Hex(0x2F6B5C), Moss = Hex(0x7C9A4E), Grass = Hex(0x86A95A), Leaf = Hex(0x4F8551),
        Pine = Hex(0x2F5C4A), Bamboo = Hex(0x8FB25A), Autumn = Hex(0xD98A3D), Maple = Hex(0xC4523A), Plum = Hex(0xE79AB0),
        Lacquer = Hex(0xB23A36), Cinnabar = Hex(0xD5533B), Gold = Hex(0xE3B04B), Amber = Hex(0xF2C46A),
        Wood = Hex(0x8A5A3C), DarkWood = Hex(0x5A3A2E), Straw = Hex(0xC9A866), Clay = Hex(0x9A7350),
        Stone = Hex(0x9AA0A0), DarkStone = Hex(0x62666F), Plaster = Hex(0xE9DDC4),
        DeepWater = Hex(0x2E6377), Ice = Hex(0xA9D3E2), Flame = Hex(0xF08A3C), Violet = Hex(0x7E5BA6),
        Night = Hex(0x35345C), Steel = Hex(0xB9C3CC), Iron = Hex(0x7A838D), Bronze = Hex(0xA9794A), Skin = Hex(0xF3CDA8),
        Hair = Hex(0x3A2E3A), White = Hex(0xF7F3EA), Azure = Hex(0x4F86C0), Rose = Hex(0xD9657A), Bone = Hex(0xE6DBC0);
}
