using SkiaSharp;

namespace Zor.Content;

/// <summary>Which outfit, hat and weapon of the catalogs looks how.</summary>
static class Wardrobe
{
    /// <summary>What everyone wears who wears nothing else.</summary>
    public static readonly Attire Plain = new(Cut.Tunic, Tone.Hex(0xD9C9A3), Palette.White, Tone.Hex(0x8C5B45));
}
