/*
 * Draws a gear by geometry and keeps the sprite: Gear makes it on first use, and again once it is
 * no longer alive, with GearCoverage giving the mask's values.
 */
namespace Zor.Client;

/// <summary>Icons that are drawn by rule.</summary>
public static class UiIcons
{
    const int Size = 64, Samples = 4, Teeth = 8;
    const float Hole = 9, Ring = 22, Tip = 30, HalfTooth = 0.3298672f;

    static Sprite? _gear;

    public static Sprite Gear => _gear is { Alive: true } ? _gear : _gear = Sprite.Whole(TexelArt.Mask(Size, Size, GearCoverage), name: "gear");

    static float GearCoverage(int x, int y)
    {
        var covered = 0;
        for (var i = 0; i < Samples * Samples; i++)
            if (InGear(x - Size / 2 + (i % Samples + 0.5f) / Samples, y - Size / 2 + (i / Samples + 0.5f) / Samples)) covered++;
        // Of the 4 by 4 sample points in a texel, 8 inside give 0.5, which smooths the edge.
        return (float)covered / (Samples * Samples);
    }

    static bool InGear(float x, float y)
    {
        const float step = 2 * MathF.PI / Teeth;
        var distance = MathF.Sqrt(x * x + y * y);
        if (distance <= Ring) return distance >= Hole;
        // Half a step is added here and taken off below, so a tooth is centred on angle 0 and on
        // every further 45 degrees, each about 37.8 degrees wide.
        var angle = MathF.Atan2(y, x) + step / 2;
        return distance <= Tip && Math.Abs(angle - step * MathF.Floor(angle / step) - step / 2) <= HalfTooth;
    }
}
