namespace Zor.Shared;

/// <summary>A picture of at most 256 colours, kept with one byte a pixel: a quarter of what <see cref="Pixels"/> take.</summary>
public sealed class PalettePicture(int width, int height, byte[] data, uint[] colors) : ISheetImage
{
    public const int MostColors = 256;

    public int Width => width;
    public int Height => height;

    public ReadOnlySpan<uint> Row(int x, int y, Span<uint> buffer)
    {
        Paint(data.AsSpan(x + y * width, buffer.Length), buffer);
        return buffer;
    }

    public Pixels ToPixels()
    {
        var pixels = new Pixels(width, height);
        Paint(data, pixels.Data);
        return pixels;
    }

    void Paint(ReadOnlySpan<byte> from, Span<uint> to)
    {
        // There is a colour for every byte, so that no pixel needs a check of its own.
        ReadOnlySpan<uint> table = colors.AsSpan(0, MostColors);
        for (var i = 0; i < from.Length; i++) to[i] = table[from[i]];
    }
}
