/*
 * Paints a black elliptical shadow on first use and shares its sprite from then on, painting it
 * again only when the sprite is no longer alive.
 */
namespace Zor.Client;

/// <summary>The soft shadow below someone who flies.</summary>
static class WingShadow
{
    const int Width = 64, Height = 32, PixelsPerUnit = 32;
    const float Darkness = 0.45f;

    static Sprite? _sprite;

    public static Sprite Sprite => _sprite is { Alive: true } ? _sprite : _sprite = Engine.Sprite.Whole(Paint(), PixelsPerUnit);

    static Texture Paint()
    {
        var rows = new uint[Width * Height];
        for (var i = 0; i < rows.Length; i++)
        {
            float u = (i / Width + 0.5f) / Height * 2 - 1, v = (i % Width + 0.5f) / Width * 2 - 1;
            var inside = MathF.Max(0, 1 - u * u - v * v);
            // Only the top byte, alpha, is set: about 114 in the middle, 0 from the ellipse's edge
            // outwards.
            rows[i] = (uint)(Darkness * MathF.Pow(inside, 1.5f) * 255) << 24;
        }

        return Texture.FromRgba(Width, Height, rows);
    }
}
