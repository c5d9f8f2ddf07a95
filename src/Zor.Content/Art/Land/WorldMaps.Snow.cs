using SkiaSharp;

namespace Zor.Content;

/// <summary>The still land of snow behind the old door.</summary>
static partial class WorldMaps
{
    static void SnowPlain(MapPlan plan)
    {
        var ground = plan.Ground;
        ground.Path(3.4f, -1, 35.5f, 16, 34, 30, 38, 46, 34, 64, 39, 80, 35, 97, 35.5f);
        ground.Clearing(17, 31.5f, 9, 4.6f);
        ground.Ice(50, 54, 17, 8);
        ground.Ice(70, 18, 10, 5);
        ground.Ice(2.6f, 36, -1, 38, 10, 34, 20, 37, 30, 42, 42, 46, 50);
        ground.Ice(2.2f, 62, 56, 74, 62, 84, 58, 97, 61);
        Hills(plan, Tone.Hex(0x5C7498), Tone.Hex(0xD3E0EE), 6);
        Border(plan, Tone.Hex(0x90A9C6));
        Grow(plan, 84, 3.6f, (x, row, i) => plan.Tree(i % 5 == 4 ? TreeKind.Frost : TreeKind.Fir, x, row, 74 + i % 4 * 12, Tone.Hex(0x3E6670), i % 3));
        Rocks(plan, 26, Tone.Hex(0x8E9EB4));
        Mist(plan, 10, Tone.Hex(0xE8F2FA));
    }
}
