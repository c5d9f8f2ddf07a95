using Zor.Shared;

namespace Zor.Client;

/// <summary>A picture, or some rows of one without a copy of them.</summary>
public readonly record struct PixelRows(Pixels Picture, int First, int Height)
{
    public int Width => Picture.Width;

    public uint this[int x, int y] => Picture[x, First + y];

    public static implicit operator PixelRows(Pixels picture) => new(picture, 0, picture.Height);
}
