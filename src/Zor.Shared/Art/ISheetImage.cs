namespace Zor.Shared;

/// <summary>A picture from which the clips of a sprite sheet are cut.</summary>
public interface ISheetImage
{
    int Width { get; }
    int Height { get; }

    /// <summary>As many pixels of a row as the buffer holds; it is used where the picture doesn't keep them as colours.</summary>
    ReadOnlySpan<uint> Row(int x, int y, Span<uint> buffer);
}
