using System.Numerics;

namespace Zor.Engine;

/// <summary>An axis-aligned rectangle; in the GUI y runs down from the top left.</summary>
public record struct Rect(float X, float Y, float Width, float Height)
{
    public Rect(Vector2 position, Vector2 size) : this(position.X, position.Y, size.X, size.Y) { }

    /// <summary>A whole texture, where coordinates are its parts.</summary>
    public static readonly Rect Whole = new(0, 0, 1, 1);

    public readonly float Right => X + Width;
    public readonly float Bottom => Y + Height;
    public readonly Vector2 Position => new(X, Y);
    public readonly Vector2 Size => new(Width, Height);
    public readonly Vector2 Center => new(X + Width / 2, Y + Height / 2);

    public static Rect FromEdges(float left, float top, float right, float bottom) => new(left, top, right - left, bottom - top);

    /// <summary>True inside; the left and top edges belong to the rectangle, the right and bottom ones don't.</summary>
    public readonly bool Contains(Vector2 point) => point.X >= X && point.X < Right && point.Y >= Y && point.Y < Bottom;

    public readonly bool Overlaps(Rect other) => other.X < Right && other.Right > X && other.Y < Bottom && other.Bottom > Y;

    public readonly Rect Moved(float x, float y) => new(X + x, Y + y, Width, Height);

    /// <summary>Grown by this much on every side; negative values shrink.</summary>
    public readonly Rect Grown(float by) => new(X - by, Y - by, Width + 2 * by, Height + 2 * by);

    public readonly Rect Intersect(Rect other)
    {
        float left = MathF.Max(X, other.X), top = MathF.Max(Y, other.Y);
        return new(left, top, MathF.Max(0, MathF.Min(Right, other.Right) - left), MathF.Max(0, MathF.Min(Bottom, other.Bottom) - top));
    }
}
