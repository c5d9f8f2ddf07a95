using System.Buffers.Binary;
using System.IO.Compression;

namespace Zor.Shared;

/// <summary>
/// PNG files to pixels and back. Art comes over the network, so a damaged file gives null, and no
/// file makes this reserve more than its pixels could need.
/// </summary>
public static class PictureCodec
{
    const int MaxSide = 16384;
    const int MaxArea = 8192 * 8192;
    const int ChunkFrame = 12;

    // Column and row where each pass of an interlaced picture starts, and its steps.
    static readonly (int X, int Y, int StepX, int StepY)[] Passes =
        [(0, 0, 8, 8), (4, 0, 8, 8), (0, 4, 4, 8), (2, 0, 4, 4), (0, 2, 2, 4), (1, 0, 2, 2), (0, 1, 1, 2)];

    static readonly uint[] CrcTable = [.. Enumerable.Range(0, 256).Select(MakeCrcEntry)];

    static ReadOnlySpan<byte> Signature => [137, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10];

    public static Pixels? Decode(byte[]? file)
    {
        try
        {
            return file is null ? null : Read(file);
        }
        catch (Exception fault) when (fault is InvalidDataException or IOException)
        {
            return null;
        }
    }

    public static byte[] Encode(Pixels picture)
    {
        if (picture.Data.Length == 0)
            throw new ArgumentException("ảnh rỗng", nameof(picture));
        var output = new MemoryStream();
        output.Write(Signature);
        var header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, picture.Width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), picture.Height);
        header[8] = 8;
        header[9] = (byte)ColorType.Rgba;
        WriteChunk(output, "IHDR"u8, header);

        var packed = new MemoryStream();
        using (var deflate = new ZLibStream(packed, CompressionLevel.Optimal, leaveOpen: true))
            WriteRows(picture, deflate);
        WriteChunk(output, "IDAT"u8, packed.GetBuffer().AsSpan(0, (int)packed.Length));
        WriteChunk(output, "IEND"u8, []);
        return output.ToArray();
    }

    enum ColorType : byte { Gray = 0, Rgb = 2, Palette = 3, GrayAlpha = 4, Rgba = 6 }

    /// <summary>What the chunks before the pixels say about them.</summary>
    sealed class Header
    {
        internal int Width, Height, Depth, Channels;
        internal ColorType Type;
        internal bool IsInterlaced;
        internal byte[] Palette = [], Transparency = [];
    }

    static Pixels Read(byte[] file)
    {
        if (!file.AsSpan().StartsWith(Signature))
            throw new InvalidDataException();
        Header? header = null;
        var packed = new MemoryStream();
        for (int at = Signature.Length; file.Length - at >= ChunkFrame;)
        {
            int length = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(at));
            if (length < 0 || length > file.Length - at - ChunkFrame)
                break;
            var type = file.AsSpan(at + 4, 4);
            var body = file.AsSpan(at + 8, length);
            if (header is null)
                header = type.SequenceEqual("IHDR"u8) ? ReadHeader(body) : throw new InvalidDataException();
            else if (type.SequenceEqual("PLTE"u8))
                header.Palette = body.ToArray();
            else if (type.SequenceEqual("tRNS"u8))
                header.Transparency = body.ToArray();
            else if (type.SequenceEqual("IDAT"u8))
                packed.Write(body);
            else if (type.SequenceEqual("IEND"u8))
                break;
            at += ChunkFrame + length;
        }
        if (header is null)
            throw new InvalidDataException();

        // Deflate packs at most 1032 to 1: a short file cannot ask for a huge picture.
        long rowBytes = ((long)header.Width * header.Channels * header.Depth + 7) / 8;
        if (rowBytes * header.Height / 1032 > packed.Length)
            throw new InvalidDataException();
        packed.Position = 0;
        using var rows = new ZLibStream(packed, CompressionMode.Decompress);
        var picture = new Pixels(header.Width, header.Height);
        if (!header.IsInterlaced)
            ReadPass(header, rows, picture, (0, 0, 1, 1));
        else
            foreach (var pass in Passes)
                ReadPass(header, rows, picture, pass);
        return picture;
    }

    static Header ReadHeader(ReadOnlySpan<byte> body)
    {
        if (body.Length != 13)
            throw new InvalidDataException();
        var header = new Header
        {
            Width = BinaryPrimitives.ReadInt32BigEndian(body),
            Height = BinaryPrimitives.ReadInt32BigEndian(body[4..]),
            Depth = body[8],
            Type = (ColorType)body[9],
            IsInterlaced = body[12] == 1,
        };
        header.Channels = header.Type switch
        {
            ColorType.Gray or ColorType.Palette => 1,
            ColorType.GrayAlpha => 2,
            ColorType.Rgb => 3,
            ColorType.Rgba => 4,
            _ => throw new InvalidDataException(),
        };
        bool isDepthKnown = header.Depth == 8
            || header.Depth == 16 && header.Type != ColorType.Palette
            || header.Depth is 1 or 2 or 4 && header.Channels == 1;
        bool isSizeSound = header.Width is > 0 and <= MaxSide && header.Height is > 0 and <= MaxSide
            && header.Width * header.Height <= MaxArea;
        return isDepthKnown && isSizeSound && body[10] == 0 && body[11] == 0 && body[12] <= 1
            ? header
            : throw new InvalidDataException();
    }

    static void ReadPass(Header header, Stream rows, Pixels picture, (int X, int Y, int StepX, int StepY) pass)
    {
        int width = (header.Width - pass.X + pass.StepX - 1) / pass.StepX;
        if (width <= 0)
            return;
        int pixelBytes = Math.Max(1, header.Channels * header.Depth / 8);
        var row = new byte[(width * header.Channels * header.Depth + 7) / 8];
        var above = new byte[row.Length];
        for (int y = pass.Y; y < header.Height; y += pass.StepY)
        {
            int filter = rows.ReadByte();
            rows.ReadExactly(row);
            Unfilter(filter, row, above, pixelBytes);
            if (header is { Type: ColorType.Rgba, Depth: 8, IsInterlaced: false })
                CopyRgba(row, picture.Data.AsSpan(y * picture.Width, width));
            else
                for (int x = 0; x < width; x++)
                    picture[pass.X + x * pass.StepX, y] = ReadPixel(header, row, x);
            (row, above) = (above, row);
        }
    }

    static void CopyRgba(ReadOnlySpan<byte> row, Span<uint> pixels)
    {
        for (int x = 0; x < pixels.Length; x++)
            pixels[x] = BinaryPrimitives.ReadUInt32LittleEndian(row[(x * 4)..]);
    }

    static uint ReadPixel(Header header, byte[] row, int x)
    {
        int at = x * header.Channels;
        var clear = header.Transparency;
        switch (header.Type)
        {
            case ColorType.Palette:
                int index = Sample(at);
                if (index * 3 + 2 >= header.Palette.Length)
                    throw new InvalidDataException();
                var color = header.Palette.AsSpan(index * 3, 3);
                return Pixels.Rgba(color[0], color[1], color[2], index < clear.Length ? clear[index] : (byte)255);
            case ColorType.Gray or ColorType.GrayAlpha:
                byte gray = Level(at);
                bool isClear = clear.Length >= 2 && header.Type == ColorType.Gray && Sample(at) == Clear(0);
                return Pixels.Rgba(gray, gray, gray,
                    header.Type == ColorType.GrayAlpha ? Level(at + 1) : isClear ? (byte)0 : (byte)255);
            case ColorType.Rgb:
                bool isKey = clear.Length >= 6
                    && Sample(at) == Clear(0) && Sample(at + 1) == Clear(1) && Sample(at + 2) == Clear(2);
                return Pixels.Rgba(Level(at), Level(at + 1), Level(at + 2), isKey ? (byte)0 : (byte)255);
            default:
                return Pixels.Rgba(Level(at), Level(at + 1), Level(at + 2), Level(at + 3));
        }

        int Clear(int channel) => BinaryPrimitives.ReadUInt16BigEndian(clear.AsSpan(channel * 2));

        int Sample(int i) => header.Depth switch
        {
            8 => row[i],
            16 => row[i * 2] << 8 | row[i * 2 + 1],
            _ => row[i * header.Depth / 8] >> 8 - header.Depth - i * header.Depth % 8 & (1 << header.Depth) - 1,
        };

        byte Level(int i) => header.Depth switch
        {
            8 => row[i],
            16 => row[i * 2],
            _ => (byte)(Sample(i) * 255 / ((1 << header.Depth) - 1)),
        };
    }

    static void Unfilter(int filter, byte[] row, byte[] above, int pixelBytes)
    {
        if (filter is < 0 or > 4)
            throw new InvalidDataException();
        if (filter == 0)
            return;
        for (int i = 0; i < row.Length; i++)
            row[i] += Predict(filter, row, above, i, pixelBytes);
    }

    /// <summary>What a row's filter expects at one byte, from the bytes to the left and above.</summary>
    static byte Predict(int filter, byte[] row, byte[] above, int i, int pixelBytes)
    {
        int left = i < pixelBytes ? 0 : row[i - pixelBytes];
        int up = above[i];
        switch (filter)
        {
            case 0: return 0;
            case 1: return (byte)left;
            case 2: return (byte)up;
            case 3: return (byte)((left + up) / 2);
        }
        int corner = i < pixelBytes ? 0 : above[i - pixelBytes];
        int byLeft = Math.Abs(up - corner), byUp = Math.Abs(left - corner), byCorner = Math.Abs(left + up - 2 * corner);
        return (byte)(byLeft <= byUp && byLeft <= byCorner ? left : byUp <= byCorner ? up : corner);
    }

    /// <summary>Writes each row with the filter that leaves the smallest differences.</summary>
    static void WriteRows(Pixels picture, Stream output)
    {
        ReadOnlySpan<int> filters = [0, 1, 2, 4];
        var row = new byte[picture.Width * 4];
        var above = new byte[row.Length];
        var (line, best) = (new byte[row.Length + 1], new byte[row.Length + 1]);
        for (int y = 0; y < picture.Height; y++)
        {
            for (int x = 0; x < picture.Width; x++)
                BinaryPrimitives.WriteUInt32LittleEndian(row.AsSpan(x * 4), picture[x, y]);
            long least = long.MaxValue;
            foreach (int filter in filters)
            {
                line[0] = (byte)filter;
                long sum = 0;
                for (int i = 0; i < row.Length && sum < least; i++)
                {
                    byte rest = (byte)(row[i] - Predict(filter, row, above, i, 4));
                    line[i + 1] = rest;
                    sum += Math.Abs((int)(sbyte)rest);
                }
                if (sum < least)
                    (least, line, best) = (sum, best, line);
            }
            output.Write(best);
            (row, above) = (above, row);
        }
    }

    static void WriteChunk(Stream output, ReadOnlySpan<byte> type, ReadOnlySpan<byte> body)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, body.Length);
        output.Write(number);
        output.Write(type);
        output.Write(body);
        BinaryPrimitives.WriteUInt32BigEndian(number, ~Crc(body, Crc(type, uint.MaxValue)));
        output.Write(number);
    }

    static uint Crc(ReadOnlySpan<byte> bytes, uint crc)
    {
        foreach (byte value in bytes)
            crc = CrcTable[(crc ^ value) & 255] ^ crc >> 8;
        return crc;
    }

    static uint MakeCrcEntry(int value)
    {
        uint entry = (uint)value;
        for (int bit = 0; bit < 8; bit++)
            entry = (entry & 1) != 0 ? 0xEDB88320 ^ entry >> 1 : entry >> 1;
        return entry;
    }
}
