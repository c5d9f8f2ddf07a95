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
    const long MaxArea = 8192 * 8192;

    /// <summary>Deflate packs at most so much to one: a short file cannot ask for a huge picture.</summary>
    const int BestPacking = 1032;

    public static Pixels? Decode(byte[]? file)
    {
        if (file is null) return null;
        try
        {
            using var stream = new MemoryStream(file, writable: false);
            if (ImageInfo.FromStream(stream) is not { Width: > 0 and <= MaxSide, Height: > 0 and <= MaxSide } info
                || (long)info.Width * info.Height > Math.Min(MaxArea, (long)file.Length * BestPacking))
                return null;
            var picture = ImageResult.FromMemory(file, ColorComponents.RedGreenBlueAlpha);
            return new(picture.Width, picture.Height, MemoryMarshal.Cast<byte, uint>(picture.Data).ToArray());
        }
        catch (Exception fault) when (fault is not OutOfMemoryException)
        {
            // The decoder answers damage with whatever its reading runs into.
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
}
