using System.Numerics;

namespace Zor.Engine;

/// <summary>A region of a texture with a pivot (fraction from the bottom left) and a density in pixels per world unit.</summary>
public sealed class Sprite(Texture texture, Rect region, Vector2 pivot, float pixelsPerUnit, Border border = default, string name = "")
{
    public Texture Texture { get; } = texture;
    /// <summary>Pixels of the texture, y counted from its bottom.</summary>
    public Rect Region { get; } = region;
    public Vector2 Pivot { get; } = pivot;
    public float PixelsPerUnit { get; } = pixelsPerUnit;
    /// <summary>Nine-slice borders in texels.</summary>
    public Border Border { get; } = border;
    public string Name { get; } = name;
    public bool Alive => Texture.Alive;

    /// <summary>World size in units.</summary>
    public Vector2 Size => Region.Size / PixelsPerUnit;
    /// <summary>The rectangle relative to the pivot in units, y up: Y is its lower edge.</summary>
    public Rect Bounds => new(-Pivot * Size, Size);
    /// <summary>How far above the pivot the picture itself reaches, in units. A glow around it may reach higher.</summary>
    public float Crown { get; init; } = (1 - pivot.Y) * region.Height / pixelsPerUnit;

    public static Sprite Whole(Texture texture, float pixelsPerUnit = 100, string name = "")
        => new(texture, new Rect(0, 0, texture.Width, texture.Height), new Vector2(0.5f), pixelsPerUnit, default, name);
}

/// <summary>Widths of the four sides: nine-slice borders, paddings, margins.</summary>
public record struct Border(float Left, float Right, float Top, float Bottom)
{
    public static Border All(float v) => new(v, v, v, v);
    public readonly float Horizontal => Left + Right;
    public readonly float Vertical => Top + Bottom;
}
