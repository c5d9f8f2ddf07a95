/*
 * Describes lands purely as data: nothing here draws. Each theme hands five colour arrays and a
 * light colour to the constructor, then sets a trait in braces only where it departs from the
 * default. The themes are static and built once, taking named colours from Palette and the rest
 * from Tone.Hex, and all code that reads a theme shares that one object. Its properties are fixed
 * after construction, but the array elements are not, so writing into a ramp would change that
 * land for all its readers. Record equality compares the arrays by reference, so equal colours in
 * separate arrays do not make equal themes.
 */
using SkiaSharp;
using static Zor.Content.Palette;

namespace Zor.Content;

/// <summary>The colours of one map's ground, each ramp from dark to light, and what grows on it.</summary>
sealed record GroundTheme(SKColor[] Grass, SKColor[] Path, SKColor[] Stone, SKColor[] Water, SKColor[] Flowers, SKColor Light)
{
    /// <summary>How many tufts and flowers stand on an average tile.</summary>
    public float Tufts { get; init; } = 2.2f;

    /// <summary>Whether the land lies above the clouds, which are then what other lands have as water.</summary>
    public bool Sky { get; init; }
    /// <summary>How high the wind has piled up the ground: crests, each with a bright and a dark side, and ripples between them.</summary>
    public float Dunes { get; init; }

    /// <summary>Whether the ground is a crust over fire, which shines through its cracks in places.</summary>
    public bool Smoulders { get; init; }

    /// <summary>The tint and strength of the shadows that clouds and mountains throw over the land.</summary>
    public SKColor Shadow { get; init; } = Tone.Hex(0x2A2F5A);

    /// <summary>
    /// Grass and stone have four steps here, path three and flowers three, but water varies: Cloud
    /// and Dream, the two with Sky set, have five steps and the others three. Code that picks a
    /// water colour must therefore go by the array's length, not a fixed index. Mountain, Lake and
    /// Plain set no traits and keep 2.2 tufts and the default shadow. Tufts range from 0.1 on Tower
    /// to 3 on Meadow and Bamboo. Only Desert has Dunes and only Ash has Smoulders, and Ash's water
    /// runs from dark red through orange to yellow. Flowers are separate choices, not a ramp.
    /// </summary>
    public static readonly GroundTheme
        Mountain = new([Hex(0x5E8348), Hex(0x7A9F55), Hex(0x94B566), Hex(0xAEC77A)], [Hex(0x9C8058), Hex(0xB99B6C), Hex(0xD0B485)],
            [Hex(0x8E8F93), Hex(0xB4B2AC), Hex(0xCFCABD), Hex(0xE2DCCB)], [Hex(0x2F6F80), Hex(0x4F97A0), Hex(0x86BFBB)], [White, Plum, Amber], Hex(0xFFF3CF)),
        Lake = new([Hex(0x4F8056), Hex(0x6A9C62), Hex(0x88B573), Hex(0xA8CB88)], [Hex(0xA58D68), Hex(0xC2AB82), Hex(0xD9C69C)],
            [Hex(0x8A9795), Hex(0xAAB4AD), Hex(0xC6CDC0), Hex(0xDDE0D0)], [Hex(0x2C5F7C), Hex(0x4A8CA4), Hex(0x8CC3C6)], [White, Plum, Hex(0xB8A6E0)], Hex(0xF4F5E0)),
        Plain = new([Hex(0x7F8E45), Hex(0x9DA652), Hex(0xB7BB64), Hex(0xCFCB7E)], [Hex(0x7E5C3A), Hex(0x98744A), Hex(0xB08C60)],
            [Hex(0x94867A), Hex(0xB3A594), Hex(0xCDBFA9), Hex(0xDFD2BC)], [Hex(0x3B7A7C), Hex(0x5FA29A), Hex(0x98C7B2)], [Flame, Amber, White], Hex(0xFFEFC0)),
        Moon = new([Hex(0x39405C), Hex(0x4C5572), Hex(0x616C86), Hex(0x7A859B)], [Hex(0x54485C), Hex(0x6C5E70), Hex(0x877889)],
            [Hex(0x4A4A63), Hex(0x646480), Hex(0x80809A), Hex(0x9C9BB2)], [Hex(0x2B2552), Hex(0x4A3F7E), Hex(0x8474B4)], [Hex(0xC79BE8), Hex(0x9DB4F0), Rose],
                Hex(0xD9CFFF))
        { Shadow = Hex(0x120E30) },
        Shrine = new([Hex(0x4A6660), Hex(0x60807A), Hex(0x7B9A90), Hex(0x9AB3A6)], [Hex(0x776F6C), Hex(0x948B84), Hex(0xB0A69C)],
            [Hex(0x6A7478), Hex(0x87919A), Hex(0xA3ABAE), Hex(0xBDC3C2)], [Hex(0x2F4F62), Hex(0x4B7484), Hex(0x87A9AE)], [White, Hex(0xA9C7E8), Hex(0xC9B4DC)],
                Hex(0xE6EEF0))
        { Shadow = Hex(0x1C2440) },
        Grave = new([Hex(0x5C5A48), Hex(0x746F55), Hex(0x8C8564), Hex(0xA49A76)], [Hex(0x6A5648), Hex(0x836C58), Hex(0x9C836A)],
            [Hex(0x6C6A70), Hex(0x87848A), Hex(0xA09C9E), Hex(0xB8B3B0)], [Hex(0x3A4A44), Hex(0x5A6C5C), Hex(0x869478)], [Lacquer, Hex(0xBFA9C9), White],
                Hex(0xF0E2C4))
        { Shadow = Hex(0x211A33), Tufts = 1.5f },
        Meadow = new([Hex(0x6B9446), Hex(0x89B052), Hex(0xA3C462), Hex(0xBFD77C)], [Hex(0xA3845A), Hex(0xBE9E70), Hex(0xD6B98A)],
            [Hex(0x8F9490), Hex(0xAEB0A8), Hex(0xC9C8BB), Hex(0xDCD8C8)], [Hex(0x347C90), Hex(0x57A6AE), Hex(0x94CFC6)], [White, Amber, Rose], Hex(0xFFF5CC))
        { Tufts = 3 },
        Bamboo = new([Hex(0x3C6B47), Hex(0x528656), Hex(0x6DA066), Hex(0x8CBA78)], [Hex(0x86764F), Hex(0xA39365), Hex(0xBFB07E)],
            [Hex(0x6F8378), Hex(0x8FA191), Hex(0xADBBA7), Hex(0xC6D0BC)], [Hex(0x2A6670), Hex(0x479092), Hex(0x82BFB2)], [White, Amber, Jade.Light(0.4f)],
                Hex(0xEFF6C8))
        { Tufts = 3 },
        Marsh = new([Hex(0x4B4A62), Hex(0x615F78), Hex(0x7B7790), Hex(0x9690A4)], [Hex(0x655560), Hex(0x7F6D76), Hex(0x9A878C)],
            [Hex(0x62637A), Hex(0x7E7F94), Hex(0x999AAC), Hex(0xB2B2C0)], [Hex(0x40305E), Hex(0x654C86), Hex(0x9E7FB4)], [Hex(0xD59BE0), Hex(0x8FD6C0), Hex(0xE8B0D0)],
                Hex(0xE8DAF6))
        { Shadow = Hex(0x1A1238), Tufts = 2.6f },
        Ash = new([Hex(0x3E363A), Hex(0x5A4E4E), Hex(0x7C6E68), Hex(0xA4938A)], [Hex(0x6A4238), Hex(0x8C5E4A), Hex(0xAC8066)],
            [Hex(0x5A585E), Hex(0x757278), Hex(0x8F8B8F), Hex(0xA8A3A4)], [Hex(0x8C2A1A), Hex(0xE0662A), Hex(0xFFC45A)], [Flame, Amber, Hex(0xB0A6A0)],
                Hex(0xFFDCC0))
        { Shadow = Hex(0x1E1226), Tufts = 1.1f, Smoulders = true },
        Storm = new([Hex(0x5A6858), Hex(0x728068), Hex(0x8B977B), Hex(0xA5AE92)], [Hex(0x7A6A58), Hex(0x95846E), Hex(0xB09E86)],
            [Hex(0x636C7C), Hex(0x7F8896), Hex(0x9BA3AE), Hex(0xB6BDC4)], [Hex(0x274A72), Hex(0x3F74A0), Hex(0x7FB2D0)], [Hex(0xA8D0F0), White, Amber],
                Hex(0xE4ECF4))
        { Shadow = Hex(0x141E40), Tufts = 1.6f },
        Crypt = new([Hex(0x33383F), Hex(0x434A50), Hex(0x555D61), Hex(0x6A7273)], [Hex(0x45403C), Hex(0x5A5349), Hex(0x716858)],
            [Hex(0x4A5254), Hex(0x626A68), Hex(0x7C827A), Hex(0x969A8C)], [Hex(0x1E4A48), Hex(0x2F7A6C), Hex(0x6FC3A0)], [Jade, Amber, Bone],
                Hex(0xFFE3B0))
        { Shadow = Hex(0x0A0C1E), Tufts = 0.3f },
        Snow = new([Hex(0x7890B4), Hex(0x9DB4D0), Hex(0xC0D2E3), Hex(0xE4EEF5)], [Hex(0x757C92), Hex(0x8E94A8), Hex(0xABB1C0)],
            [Hex(0x6E7E94), Hex(0x8C9CAE), Hex(0xA9B8C6), Hex(0xC8D5DE)], [Hex(0x16344E), Hex(0x28587A), Hex(0x7FB4CC)], [White, Hex(0xD4EEF6), Rose], Hex(0xFFEBD8))
        { Shadow = Hex(0x25305E), Tufts = 0.9f },
        Ruin = new([Hex(0x75744A), Hex(0x8E8A58), Hex(0xA79F6A), Hex(0xBEB480)], [Hex(0x8C6E50), Hex(0xA88766), Hex(0xC2A27F)],
            [Hex(0x8C8478), Hex(0xA89F90), Hex(0xC2B8A6), Hex(0xD6CCB8)], [Hex(0x3A6A70), Hex(0x5C9090), Hex(0x92B8AE)], [Lacquer, White, Amber], Hex(0xFFE8C4))
        { Tufts = 1.6f },
        Cloud = new([Hex(0x4C8A66), Hex(0x6CA874), Hex(0x94C584), Hex(0xC4DF9A)], [Hex(0xB29C7C), Hex(0xCDBA98), Hex(0xE4D6B8)],
            [Hex(0x8E9AA4), Hex(0xB6BEC0), Hex(0xD9DAD2), Hex(0xF3EEDF)], [Hex(0x8FA8DA), Hex(0xC2CFEC), Hex(0xE9EAF4), Hex(0xFFFAF0), Hex(0xFFFDF8)], [White, Plum, Amber], Hex(0xFFF0C4))
        { Shadow = Hex(0x4A5490), Sky = true },
        Dream = new([Hex(0x27486A), Hex(0x3A6684), Hex(0x5A8CA0), Hex(0x8CBEC4)], [Hex(0x5A5484), Hex(0x7A74A4), Hex(0xA09AC4)],
            [Hex(0x5E6490), Hex(0x8288B4), Hex(0xA8ACD2), Hex(0xD4D4EE)], [Hex(0x171C4A), Hex(0x343E84), Hex(0x6E78BE), Hex(0xB8B8E8), Hex(0xF0E4FA)],
            [Hex(0xFFE6A8), Hex(0xC8E4FF), Plum], Hex(0xC8CCFF))
        { Shadow = Hex(0x0C0E30), Sky = true },
        Desert = new([Hex(0xA66E40), Hex(0xCB9558), Hex(0xE2B270), Hex(0xF4D398)], [Hex(0x9C6A48), Hex(0xB58058), Hex(0xCB996E)],
            [Hex(0x94705A), Hex(0xB48F72), Hex(0xCFAE8C), Hex(0xE4C9A6)], [Hex(0x1B7384), Hex(0x2FA3A6), Hex(0x8CDCC4)], [Flame, White, Rose], Hex(0xFFE9B4))
        { Shadow = Hex(0x4A2A4E), Tufts = 0.16f, Dunes = 1 },
        Tower = new([Hex(0x7A5238), Hex(0x98704C), Hex(0xB48C62), Hex(0xCCA87A)], [Hex(0x7E5A44), Hex(0x98745A), Hex(0xB08E70)],
            [Hex(0x7C5C50), Hex(0x9C7A68), Hex(0xBA9880), Hex(0xD6B89C)], [Hex(0x123E50), Hex(0x1F7A80), Hex(0x7FE8D8)], [Amber, White, Flame], Hex(0xFFDFA8))
        { Shadow = Hex(0x1E1030), Tufts = 0.1f };

    /// <summary>Ice looks the same wherever a lake has frozen.</summary>
    public static readonly SKColor[] Ice = [Hex(0x4A7E9E), Hex(0x6CA3BE), Hex(0x9BC8DA), Hex(0xE2F4F9)];

    /// <summary>
    /// Lets the tables above write a bare Hex beside the bare Palette names, which come in through
    /// the static using. It only passes the number on, so Hex(0x2A2F5A) equals the
    /// Tone.Hex(0x2A2F5A) that Shadow starts with. Because it is a method and not a stored
    /// delegate, the static fields can call it whatever their order in the type.
    /// </summary>
    static SKColor Hex(uint rgb) => Tone.Hex(rgb);
}
