/*
 * Turns a bitmap into the bytes of an indexed PNG. Encode undoes premultiplied alpha in place,
 * then Quantise sorts the pixels into coarse bins, has Cut divide these into at most 256 boxes and
 * averages each box into a palette colour. Pack replaces each pixel by the palette index of its
 * bin, and Chunk frames the parts of the file. Quantise and Pack must see the same pixel values,
 * since only counted bins get a lookup entry. The work tables belong to the thread, so the
 * returned lookup holds only until the next picture there.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Zor.Content;

/// <summary>
/// Packs paintings into PNG files of 256 colours, a third of the size of full colour. The colours are the picture's own,
/// found by median cut: a painting with a limited palette loses nothing that can be seen.
/// </summary>
static class PalettePng
{
    /// <summary>
    /// Five bits for each of four channels make a 20-bit bin number, hence tables of 1,048,576
    /// entries.
    /// </summary>
    const int Bits = 5, Levels = 1 << Bits, Bins = 1 << 4 * Bits, Colors = 256;

    // Large tables that every picture needs; each thread keeps its own and leaves them zero.
    [ThreadStatic] static int[]? _index;
    /// <summary>
    /// Entries of earlier pictures stay in here; Pack reads only bins that Quantise has just set.
    /// </summary>
    [ThreadStatic] static byte[]? _lookup;

    /// <summary>Takes the painting apart where it stands, since a copy of a map's ground is large: nobody can show it afterwards.</summary>
    public static byte[] Encode(SKBitmap picture)
    {
        int width = picture.Width, height = picture.Height;
        // Each pixel becomes one number with red in the lowest byte and alpha in the highest. Rows
        // must have no padding, because the later steps find them by width alone.
        var pixels = MemoryMarshal.Cast<byte, uint>(picture.GetPixelSpan());
        if (picture.AlphaType != SKAlphaType.Opaque) Straighten(pixels, width);
        var (palette, lookup) = Quantise(pixels);
        var packed = Pack(pixels, width, lookup);

        var output = new MemoryStream((int)packed.Length + 4 * Colors + 128);
        output.Write([137, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10]);
        var header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), height);
        (header[8], header[9]) = (8, 3);
        Chunk(output, "IHDR"u8, header);
        Chunk(output, "PLTE"u8, [.. palette.SelectMany(c => (byte[])[(byte)c, (byte)(c >> 8), (byte)(c >> 16)])]);
        // One alpha for each palette entry; PNG wants it after PLTE and before IDAT, and an opaque
        // palette does without.
        if (palette.Any(c => c >> 24 < 255)) Chunk(output, "tRNS"u8, [.. palette.Select(c => (byte)(c >> 24))]);
        // The stream's buffer can be longer than what was written, so it is cut to Length.
        Chunk(output, "IDAT"u8, packed.GetBuffer().AsSpan(0, (int)packed.Length));
        Chunk(output, "IEND"u8, []);
        return output.ToArray();
    }

    static MemoryStream Pack(ReadOnlySpan<uint> pixels, int width, byte[] lookup)
    {
        var packed = new MemoryStream(pixels.Length / 2);
        // Disposal on return flushes the last compressed bytes, and leaveOpen keeps the stream
        // readable for the caller.
        using var deflate = new ZLibStream(packed, CompressionLevel.Optimal, leaveOpen: true);
        // The first byte stays 0, PNG's mark for a row without a filter.
        var row = new byte[width + 1];
        for (var start = 0; start < pixels.Length; start += width)
        {
            for (var x = 0; x < width; x++) row[x + 1] = lookup[Bin(pixels[start + x])];
            deflate.Write(row);
        }

        return packed;
    }

    /// <summary>Takes colour apart from coverage. Soft edges are dithered a little, so that they don't show steps.</summary>
    static void Straighten(Span<uint> pixels, int width)
    {
        for (var i = 0; i < pixels.Length; i++)
        {
            uint c = pixels[i], a = c >> 24;
            if (a is 0 or 255) continue;
            int x = i % width, y = i / width;
            // Adds -3, -1, 1 or 3 by position: an alpha of 128 runs 125, 127, 129, 131 along the
            // top row, and the next row is shifted by two. The limit of 254 keeps a soft pixel
            // from turning fully opaque.
            var coverage = (uint)Math.Clamp((int)a + ((x + 2 * y) % 4 * 2 - 3), 0, 254);
            pixels[i] = a < 3 ? 0 : Channel(c, a) | Channel(c >> 8, a) << 8 | Channel(c >> 16, a) << 16 | coverage << 24;
        }
    }

    /// <summary>
    /// Divides alpha out again, rounded: 64 at alpha 128 gives (16320 + 64) / 128 = 128. The cap
    /// holds values that exceed their alpha.
    /// </summary>
    static uint Channel(uint value, uint alpha) => Math.Min(255, ((value & 255) * 255 + alpha / 2) / alpha);

    /// <summary>
    /// Keeps the top five bits of each channel, red lowest and alpha highest; Cut relies on this
    /// order when it shifts by axis.
    /// </summary>
    static int Bin(uint c) => (int)(c >> 3 & 31 | (c >> 11 & 31) << Bits | (c >> 19 & 31) << 2 * Bits | c >> 27 << 3 * Bits);

    static (uint[] Palette, byte[] Lookup) Quantise(ReadOnlySpan<uint> pixels)
    {
        var index = _index ??= new int[Bins];
        foreach (var c in pixels) index[Bin(c)]++;
        int[] used = [.. Enumerable.Range(0, Bins).Where(bin => index[bin] > 0)];
        var counts = new long[used.Length];
        // The right side is read first, so the count is saved before the bin's entry changes from
        // a count to its position in the list.
        for (var i = 0; i < used.Length; i++) (counts[i], index[used[i]]) = (index[used[i]], i);
        var sums = new long[used.Length * 4];
        foreach (var c in pixels)
        {
            var at = index[Bin(c)] * 4;
            for (var channel = 0; channel < 4; channel++) sums[at + channel] += c >> 8 * channel & 255;
        }

        // Cut reorders the used bins, so a box is a range of the new order. Counts and sums are
        // still found, since index leads from the bin itself to its first position.
        var boxes = Cut(used, bin => counts[index[bin]]);
        var palette = new uint[boxes.Count];
        Span<long> total = stackalloc long[4];
        for (var i = 0; i < boxes.Count; i++)
        {
            long n = 0;
            total.Clear();
            foreach (var bin in used.AsSpan(boxes[i].From, boxes[i].To - boxes[i].From))
            {
                n += counts[index[bin]];
                for (var channel = 0; channel < 4; channel++) total[channel] += sums[index[bin] * 4 + channel];
            }

            for (var channel = 0; channel < 4; channel++)
                palette[i] |= (uint)((total[channel] + n / 2) / n) << 8 * channel;
        }

        var lookup = _lookup ??= new byte[Bins];
        foreach (var bin in used)
        {
            // Each bin is matched by its true average against the whole palette, so it may land on
            // the colour of another box. On a tie the lower index stays.
            int at = index[bin] * 4, least = int.MaxValue;
            var n = counts[index[bin]];
            int r = (int)(sums[at] / n), g = (int)(sums[at + 1] / n), b = (int)(sums[at + 2] / n), a = (int)(sums[at + 3] / n);
            for (var i = 0; i < palette.Length; i++)
            {
                var c = palette[i];
                int dr = (int)(c & 255) - r, dg = (int)(c >> 8 & 255) - g, db = (int)(c >> 16 & 255) - b, da = (int)(c >> 24) - a;
                // What is hardly there may have any colour, but nothing may gain or lose presence.
                var distance = (3 * dr * dr + 5 * dg * dg + 2 * db * db) * (a + 8) / 256 + 10 * da * da;
                if (distance < least) (least, lookup[bin]) = (distance, (byte)i);
            }
        }

        // The next picture on this thread counts from zero; clearing just the used bins spares a
        // pass over the whole table.
        foreach (var bin in used) index[bin] = 0;
        return (palette, lookup);
    }

    /// <summary>Cuts the used bins into boxes, always the most crowded and widest one next.</summary>
    static List<(int From, int To)> Cut(int[] used, Func<int, long> count)
    {
        var boxes = new List<(int From, int To)> { (0, used.Length) };
        var spreads = new List<(int Axis, double Score)> { Spread(boxes[0]) };
        while (boxes.Count < Colors)
        {
            var best = 0;
            for (var i = 1; i < boxes.Count; i++)
                if (spreads[i].Score > spreads[best].Score) best = i;
            // A score of zero means that only boxes of a single bin are left, so the palette may
            // have fewer than 256 colours.
            if (spreads[best].Score <= 0) break;
            var (from, to) = boxes[best];
            var shift = spreads[best].Axis * Bits;
            // Orders the range along the widest axis; the bin number breaks ties, so that the same
            // picture gives the same cut.
            Array.Sort(used, from, to - from, Comparer<int>.Create((a, b) =>
                (a >> shift & Levels - 1) != (b >> shift & Levels - 1) ? (a >> shift & Levels - 1) - (b >> shift & Levels - 1) : a - b));
            long half = 0, total = 0;
            for (var i = from; i < to; i++) total += count(used[i]);
            // Looks for the bin where half the pixels are reached, but stops early enough to leave
            // one for the second box: counts 1, 1, 1, 5 are cut into three bins and one.
            var cut = from;
            while (cut < to - 2 && (half += count(used[cut])) < total / 2) cut++;
            boxes[best] = (from, cut + 1);
            boxes.Add((cut + 1, to));
            spreads[best] = Spread(boxes[best]);
            spreads.Add(Spread(boxes[^1]));
        }

        return boxes;

        (int Axis, double Score) Spread((int From, int To) box)
        {
            if (box.To - box.From < 2) return default;
            Span<int> low = [31, 31, 31, 31], high = [0, 0, 0, 0];
            long n = 0;
            for (var i = box.From; i < box.To; i++)
            {
                n += count(used[i]);
                for (var axis = 0; axis < 4; axis++)
                {
                    var value = used[i] >> axis * Bits & Levels - 1;
                    (low[axis], high[axis]) = (Math.Min(low[axis], value), Math.Max(high[axis], value));
                }
            }

            var widest = 0;
            for (var axis = 1; axis < 4; axis++)
                if (high[axis] - low[axis] > high[widest] - low[widest]) widest = axis;
            // The power lets width weigh more than crowding: 1024 pixels over 2 levels score 2 *
            // 16, as much as 32 pixels over 8 levels with 8 * 4.
            return (widest, (high[widest] - low[widest]) * Math.Pow(n, 0.4));
        }
    }

    static void Chunk(Stream output, ReadOnlySpan<byte> type, ReadOnlySpan<byte> body)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, body.Length);
        output.Write(number);
        output.Write(type);
        output.Write(body);
        // The checksum covers type and body but not the length, as PNG requires.
        BinaryPrimitives.WriteUInt32BigEndian(number, Crc(type, body));
        output.Write(number);
    }

    static readonly uint[] CrcTable = [.. Enumerable.Range(0, 256).Select(n =>
    {
        var c = (uint)n;
        for (var k = 0; k < 8; k++) c = (c & 1) != 0 ? 0xEDB88320 ^ c >> 1 : c >> 1;
        return c;
    })];

    static uint Crc(ReadOnlySpan<byte> type, ReadOnlySpan<byte> body)
    {
        // Type and body run through one checksum, so they needn't be joined first; it starts with
        // all bits set and is inverted at the end.
        var crc = uint.MaxValue;
        foreach (var b in type) crc = CrcTable[(crc ^ b) & 255] ^ crc >> 8;
        foreach (var b in body) crc = CrcTable[(crc ^ b) & 255] ^ crc >> 8;
        return ~crc;
    }
}
