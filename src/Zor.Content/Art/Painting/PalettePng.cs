using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Zor.Content;

/// <summary>
/// Packs large opaque paintings into PNG files of 256 colours, a third of the size of full colour. Median cut over the
/// picture's own colours: a painting with a limited palette loses nothing that can be seen.
/// </summary>
static class PalettePng
{
    const int Bits = 5, Bins = 1 << 3 * Bits;

    public static byte[] Encode(SKBitmap picture)
    {
        int width = picture.Width, height = picture.Height;
        var pixels = MemoryMarshal.Cast<byte, uint>(picture.GetPixelSpan());
        var (colors, lookup) = Quantise(pixels);

        var output = new MemoryStream();
        output.Write([137, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10]);
        var header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), height);
        (header[8], header[9]) = (8, 3);
        Chunk(output, "IHDR"u8, header);
        Chunk(output, "PLTE"u8, colors);
        var packed = new MemoryStream();
        using (var deflate = new ZLibStream(packed, CompressionLevel.Optimal, leaveOpen: true))
        {
            var row = new byte[width + 1];
            for (int y = 0; y < height; y++)
            {
                var line = pixels.Slice(y * width, width);
                for (int x = 0; x < width; x++)
                    row[x + 1] = lookup[Bin(line[x])];
                deflate.Write(row);
            }
        }
        Chunk(output, "IDAT"u8, packed.GetBuffer().AsSpan(0, (int)packed.Length));
        Chunk(output, "IEND"u8, []);
        return output.ToArray();
    }

    static int Bin(uint c) => (int)(c >> 3 & 31 | (c >> 11 & 31) << Bits | (c >> 19 & 31) << 2 * Bits);

    static (byte[] Colors, byte[] Lookup) Quantise(ReadOnlySpan<uint> pixels)
    {
        var count = new int[Bins];
        var sums = new long[Bins * 3];
        for (int i = 0; i < pixels.Length; i += 3)
        {
            uint c = pixels[i];
            int bin = Bin(c);
            count[bin]++;
            sums[bin * 3] += c & 255;
            sums[bin * 3 + 1] += c >> 8 & 255;
            sums[bin * 3 + 2] += c >> 16 & 255;
        }
        var used = Enumerable.Range(0, Bins).Where(bin => count[bin] > 0).ToArray();
        var boxes = new List<(int From, int To)> { (0, used.Length) };
        while (boxes.Count < 256)
        {
            int best = -1, bestAxis = 0;
            double bestScore = 0;
            for (int i = 0; i < boxes.Count; i++)
            {
                var (axis, score) = Spread(boxes[i]);
                if (score > bestScore)
                    (best, bestAxis, bestScore) = (i, axis, score);
            }
            if (best < 0)
                break;
            var (from, to) = boxes[best];
            int shift = bestAxis * Bits;
            Array.Sort(used, from, to - from, Comparer<int>.Create((a, b) => (a >> shift & 31) != (b >> shift & 31) ? (a >> shift & 31) - (b >> shift & 31) : a - b));
            long half = 0, total = 0;
            for (int i = from; i < to; i++)
                total += count[used[i]];
            int cut = from;
            while (cut < to - 2 && (half += count[used[cut]]) < total / 2)
                cut++;
            boxes[best] = (from, cut + 1);
            boxes.Add((cut + 1, to));
        }

        var colors = new byte[boxes.Count * 3];
        for (int i = 0; i < boxes.Count; i++)
        {
            long n = 0, r = 0, g = 0, b = 0;
            foreach (int bin in used.AsSpan(boxes[i].From, boxes[i].To - boxes[i].From))
                (n, r, g, b) = (n + count[bin], r + sums[bin * 3], g + sums[bin * 3 + 1], b + sums[bin * 3 + 2]);
            (colors[i * 3], colors[i * 3 + 1], colors[i * 3 + 2]) = ((byte)(r / n), (byte)(g / n), (byte)(b / n));
        }
        var lookup = new byte[Bins];
        Parallel.For(0, Bins, bin =>
        {
            int r = (bin & 31) * 8 + 4, g = (bin >> Bits & 31) * 8 + 4, b = (bin >> 2 * Bits) * 8 + 4, nearest = int.MaxValue;
            for (int i = 0; i < colors.Length; i += 3)
            {
                int dr = colors[i] - r, dg = colors[i + 1] - g, db = colors[i + 2] - b, distance = 3 * dr * dr + 5 * dg * dg + 2 * db * db;
                if (distance < nearest)
                    (nearest, lookup[bin]) = (distance, (byte)(i / 3));
            }
        });
        return (colors, lookup);

        (int Axis, double Score) Spread((int From, int To) box)
        {
            if (box.To - box.From < 2)
                return default;
            Span<int> low = [31, 31, 31], high = [0, 0, 0];
            long n = 0;
            for (int i = box.From; i < box.To; i++)
            {
                n += count[used[i]];
                for (int axis = 0; axis < 3; axis++)
                {
                    int value = used[i] >> axis * Bits & 31;
                    (low[axis], high[axis]) = (Math.Min(low[axis], value), Math.Max(high[axis], value));
                }
            }
            int widest = 0;
            for (int axis = 1; axis < 3; axis++)
                if (high[axis] - low[axis] > high[widest] - low[widest])
                    widest = axis;
            return (widest, (high[widest] - low[widest]) * Math.Sqrt(n));
        }
    }

    static void Chunk(Stream output, ReadOnlySpan<byte> type, ReadOnlySpan<byte> body)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, body.Length);
        output.Write(number);
        output.Write(type);
        output.Write(body);
        BinaryPrimitives.WriteUInt32BigEndian(number, Crc(type, body));
        output.Write(number);
    }

    static readonly uint[] CrcTable = [.. Enumerable.Range(0, 256).Select(n =>
    {
        uint c = (uint)n;
        for (int k = 0; k < 8; k++)
            c = (c & 1) != 0 ? 0xEDB88320 ^ c >> 1 : c >> 1;
        return c;
    })];

    static uint Crc(ReadOnlySpan<byte> type, ReadOnlySpan<byte> body)
    {
        uint crc = uint.MaxValue;
        foreach (byte b in type)
            crc = CrcTable[(crc ^ b) & 255] ^ crc >> 8;
        foreach (byte b in body)
            crc = CrcTable[(crc ^ b) & 255] ^ crc >> 8;
        return ~crc;
    }
}
