using SkiaSharp;

namespace Zor.Content;

/// <summary>How clothes are cut: a villager's tunic, plates over a war coat, a fighter's short jacket, a scholar's wide robe.</summary>
enum Cut { Tunic, Plate, Jacket, Robe }

/// <summary>What clothes from beyond the old door are known by: the snow's, the desert's, and two of the land above the clouds.</summary>
enum Finery { None, Fur, Scarf, Wings, Rays }

/// <summary>The looks of one outfit. Rank 0 to 4 adds trims, shoulder pieces, patterns and at last a cape.</summary>
/// <param name="Ribbon">Floats around the head of the hidden classes; none for others.</param>
readonly record struct Attire(Cut Cut, SKColor Main, SKColor Under, SKColor Trim, int Rank = 0, SKColor Ribbon = default, Finery Finery = default)
{
    /// <summary>Of the hands.</summary>
    public SKColor Skin { get; init; } = Palette.Skin;

    /// <summary>There is no off hand, and its sleeve is tied up.</summary>
    public bool EmptySleeve { get; init; }

    public SKColor Metal => Rank switch
    {
        0 => Palette.Iron,
        1 => Palette.Steel,
        2 => Tone.Mix(Palette.Steel, Palette.Azure, 0.25f),
        3 => Palette.Gold,
        _ => Tone.Mix(Palette.Gold, Palette.Flame, 0.25f)
    };
}
