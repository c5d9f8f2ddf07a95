using System.Runtime.InteropServices;
using StbImageSharp;
using StbImageWriteSharp;
using ColorComponents = StbImageSharp.ColorComponents;

namespace Zor.Shared;

/// <summary>
/// PNG and JPEG files to pixels, and pixels to PNG. Art comes over the network, so a damaged file gives null, and no
/// file makes this reserve more than its pixels could need.
/// </summary>
public static class PictureCodec
{
    const int MaxSide = 16384;

    /// <summary>Half a gigabyte in memory, which the painted ground of a large map may need.</summary>
    const long MaxArea = 1 << 27;

    /// <summary>Deflate packs at most so much to one: a short file cannot ask for a huge picture.</summary>
    const int BestPacking = 1032;

    public static Pixels? Decode(byte[]? file, int longestSide = MaxSide) => Read(file, longestSide) switch
    {
        PalettePicture picture => picture.ToPixels(),
        var picture => picture as Pixels,
    };

    /// <summary>The picture as small as its file allows: one of 256 colours keeps its palette.</summary>
    public static ISheetImage? Read(byte[]? file, int longestSide = MaxSide)
    {
        if (file is null) return null;
        try
        {
            var png = PngFile.Open(file);
            var (width, height) = png is null ? SizeOf(file) : (png.Width, png.Height);
            if (width <= 0 || height <= 0 || Math.Max(width, height) > longestSide
                || (long)width * height > Math.Min(MaxArea, (long)file.Length * BestPacking))
                return null;
            return png switch
            {
                { HasPalette: true } => png.ReadPalette(),
                { IsRare: false } => png.ReadColors(),
                _ => ReadOther(file),
            };
        }
        catch (Exception fault) when (fault is not OutOfMemoryException)
        {
            // The decoders answer damage with whatever their reading runs into.
            return null;
        }
    }

    public static byte[] Encode(Pixels picture)
    {
        if (picture.Data.Length == 0) throw new ArgumentException("ảnh rỗng", nameof(picture));
        using var file = new MemoryStream();
        new ImageWriter().WritePng(MemoryMarshal.AsBytes(picture.Data.AsSpan()).ToArray(), picture.Width, picture.Height,
            StbImageWriteSharp.ColorComponents.RedGreenBlueAlpha, file);
        return file.ToArray();
    }

    static (int Width, int Height) SizeOf(byte[] file)
    {
        using var stream = new MemoryStream(file, writable: false);
        return ImageInfo.FromStream(stream) is { } info ? (info.Width, info.Height) : default;
    }

    static Pixels ReadOther(byte[] file)
    {
        var picture = ImageResult.FromMemory(file, ColorComponents.RedGreenBlueAlpha);
        return new(picture.Width, picture.Height, MemoryMarshal.Cast<byte, uint>(picture.Data).ToArray());
    }
}
