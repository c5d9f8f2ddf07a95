using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Zor.Shared;

/// <summary>
/// The common kinds of PNG file, read by the runtime's own unpacker straight into the picture: 8 bits a channel, not interlaced,
/// with a palette or with colours. Damage shows as an <see cref="InvalidDataException"/> or <see cref="EndOfStreamException"/>.
/// </summary>
sealed class PngFile
{
    const int Rgb = 2, Palette = 3, Rgba = 6;

    readonly byte[] _file;
    readonly List<Range> _packed = [];
    readonly uint[] _colors = new uint[PalettePicture.MostColors];
    int _kind;

    PngFile(byte[] file) => _file = file;

    public int Width { get; private set; }
    public int Height { get; private set; }

    /// <summary>None of the common kinds.</summary>
    public bool IsRare { get; private set; }

    public bool HasPalette => _kind == Palette && !IsRare;

    /// <summary>Null when the file is no PNG. No pixel is unpacked yet.</summary>
    public static PngFile? Open(byte[] file)
    {
        if (!file.AsSpan().StartsWith((ReadOnlySpan<byte>)[137, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10])) return null;
        var png = new PngFile(file);
        for (var at = 8; at < file.Length;)
        {
            // Length, kind, body, checksum. A decoder that believes a wrong length reserves gigabytes for it.
            if (file.Length - at < 12 || BinaryPrimitives.ReadUInt32BigEndian(file.AsSpan(at)) is var length && length > file.Length - at - 12)
                throw new InvalidDataException("a chunk reaches beyond the file's end");
            var body = (at + 8)..(at + 8 + (int)length);
            var kind = file.AsSpan(at + 4, 4);
            if (kind.SequenceEqual("IEND"u8)) break;
            png.Read(kind, body);
            at = body.End.Value + 4;
        }

        return png;
    }

    public PalettePicture ReadPalette()
    {
        var data = new byte[Width * Height];
        Unpack(data, pixelBytes: 1);
        return new(Width, Height, data, _colors);
    }

    public Pixels ReadColors()
    {
        var pixels = new Pixels(Width, Height);
        var bytes = MemoryMarshal.AsBytes(pixels.Data.AsSpan());
        if (_kind == Rgba)
        {
            Unpack(bytes, pixelBytes: 4);
            return pixels;
        }

        // Three bytes a pixel go to the end of the picture and spread from there: no pixel overwrites one that is still to come.
        var colors = bytes[pixels.Data.Length..];
        Unpack(colors, pixelBytes: 3);
        for (var i = 0; i < pixels.Data.Length; i++)
            pixels.Data[i] = Pixels.Rgba(colors[3 * i], colors[3 * i + 1], colors[3 * i + 2], 255);
        return pixels;
    }

    void Read(ReadOnlySpan<byte> kind, Range range)
    {
        ReadOnlySpan<byte> body = _file.AsSpan(range);
        if (kind.SequenceEqual("IHDR"u8) && body.Length >= 13)
        {
            (Width, Height) = (BinaryPrimitives.ReadInt32BigEndian(body), BinaryPrimitives.ReadInt32BigEndian(body[4..]));
            _kind = body[9];
            IsRare = body[8] != 8 || _kind is not (Rgb or Palette or Rgba) || body[12] != 0;
        }
        else if (kind.SequenceEqual("PLTE"u8))
        {
            for (var i = 0; i < Math.Min(body.Length / 3, _colors.Length); i++)
                _colors[i] = Pixels.Rgba(body[3 * i], body[3 * i + 1], body[3 * i + 2], 255);
        }
        else if (kind.SequenceEqual("tRNS"u8))
        {
            // Outside a palette it names one colour that is clear.
            IsRare |= _kind != Palette;
            for (var i = 0; i < Math.Min(body.Length, _colors.Length); i++) _colors[i] = _colors[i] & 0xFFFFFF | (uint)body[i] << 24;
        }
        else if (kind.SequenceEqual("IDAT"u8)) _packed.Add(range);
    }

    /// <summary>Each row comes with the number of the filter that made it smaller.</summary>
    void Unpack(Span<byte> rows, int pixelBytes)
    {
        using var unpacker = new ZLibStream(Packed(), CompressionMode.Decompress);
        var length = Width * pixelBytes;
        Span<byte> above = new byte[length];
        for (; rows.Length > 0; rows = rows[length..])
        {
            var filter = unpacker.ReadByte();
            var row = rows[..length];
            unpacker.ReadExactly(row);
            TakeBack(filter, row, above, pixelBytes);
            above = row;
        }
    }

    MemoryStream Packed()
    {
        if (_packed.Count == 1)
        {
            var (start, length) = _packed[0].GetOffsetAndLength(_file.Length);
            return new(_file, start, length, writable: false);
        }

        var all = new MemoryStream(_file.Length);
        foreach (var part in _packed) all.Write(_file.AsSpan(part));
        all.Position = 0;
        return all;
    }

    static void TakeBack(int filter, Span<byte> row, ReadOnlySpan<byte> above, int pixelBytes)
    {
        switch (filter)
        {
            case 0: break;
            case 1:
                for (var i = pixelBytes; i < row.Length; i++) row[i] += row[i - pixelBytes];
                break;
            case 2:
                for (var i = 0; i < row.Length; i++) row[i] += above[i];
                break;
            case 3:
                for (var i = 0; i < row.Length; i++) row[i] += (byte)(((i < pixelBytes ? 0 : row[i - pixelBytes]) + above[i]) / 2);
                break;
            case 4:
                for (var i = 0; i < pixelBytes; i++) row[i] += above[i];
                for (var i = pixelBytes; i < row.Length; i++) row[i] += Nearest(row[i - pixelBytes], above[i], above[i - pixelBytes]);
                break;
            default: throw new InvalidDataException($"there is no filter {filter}");
        }
    }

    /// <summary>Which of the neighbours comes closest to left + up − corner.</summary>
    static byte Nearest(int left, int up, int corner)
    {
        int toLeft = Math.Abs(up - corner), toUp = Math.Abs(left - corner), toCorner = Math.Abs(left + up - 2 * corner);
        return (byte)(toLeft <= toUp && toLeft <= toCorner ? left : toUp <= toCorner ? up : corner);
    }
}
