/*
 * Tests PictureCodec from both ends: pictures it writes must come back unchanged, and PNG data
 * given as base64 must decode to pixels computed by a formula. The remaining tests build or damage
 * files by hand and expect null for them. Two of these also measure the bytes allocated on the
 * current thread, since a file must not be able to claim a large buffer just by stating a large
 * size.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using Xunit;

namespace Zor.Shared.Tests;

public class PictureCodecTests
{
    // The same 5 × 3 picture as other programs write it.
    public static readonly TheoryData<string> Samples = new(
        // Palette of 4 bits
        "iVBORw0KGgoAAAANSUhEUgAAAAUAAAADBAMAAACpGNjLAAAALVBMVEUAAAAREREiIiIzMzNERERVVVVmZmZ3d3eIiIiZmZmqqqq7u7vMzMzd3d3u7u7T4JNIAAAAAXRSTlMAQObYZgAAABRJREFUeJxjYFR2YAiomMCwmvcBAA6AA1XA9N53AAAAAElFTkSuQmCC",
        // Gray and alpha of 16 bits
        "iVBORw0KGgoAAAANSUhEUgAAAAUAAAADEAQAAAChr9EwAAAAKUlEQVQI12NkYGBgEBT8/19QkIEBhhlDQ///FxRkZESWYAkNhalESAAAd7gM7SyKxLgAAAAASUVORK5CYII=",
        // RGBA, interlaced
        "iVBORw0KGgoAAAANSUhEUgAAAAUAAAADCAYAAAEsMfVuAAAAN0lEQVQI1yXGMQHAMAzEwDcEURCWUAjJUDC479CbLkmSc06jdt57VUftAFUzu/vn3ltggAIB8gFf+hD2Yvd0zwAAAABJRU5ErkJggg==");

    [Fact]
    public void Pixels_survive_the_file()
    {
        var random = new Random(5);
        foreach (var (width, height) in new[] { (1, 1), (33, 7), (200, 100) })
        {
            var picture = new Pixels(width, height);
            // Stretches of 25 noisy pixels alternate with 25 that repeat the row number in all
            // four bytes, so both poorly and well compressible data pass through. The fixed seed
            // makes a failure repeatable.
            for (var i = 0; i < picture.Data.Length; i++)
                picture.Data[i] = i % 50 < 25 ? (uint)random.Next() : (uint)(i / width * 0x01010101);
            var read = PictureCodec.Decode(PictureCodec.Encode(picture));
            Assert.Equal((width, height), (read!.Width, read.Height));
            Assert.Equal(picture.Data, read.Data);
        }
    }

    [Theory, MemberData(nameof(Samples))]
    public void Every_kind_of_png_is_read(string base64)
    {
        var picture = PictureCodec.Decode(Convert.FromBase64String(base64))!;
        Assert.Equal((5, 3), (picture.Width, picture.Height));
        // The diagonal is transparent. Formats may keep different colours under zero alpha, so
        // such pixels are reduced to 0 before comparing. Elsewhere the grey is a multiple of 17,
        // which is a 4-bit value widened to 8 bits and therefore exact at every depth used here.
        for (var y = 0; y < 3; y++)
            for (var x = 0; x < 5; x++)
                Assert.Equal(x == y ? 0u : Pixels.Rgba(Gray(x, y), Gray(x, y), Gray(x, y), 255),
                    (picture[x, y] >> 24) == 0 ? 0u : picture[x, y]);

        static byte Gray(int x, int y) => (byte)((x + y * 5) * 17);
    }

    [Theory]
    [InlineData("iVBORw0KGgoAAAANSUhEUgAAAAcAAAAFCAIAAAAG+GGPAAAAFElEQVR42mNgYPifyf8hhOezIfsPIBtIAssZGkcAAABbSURBVNmM9pzfnvxhceP6duIHhxbbrzVfePiY/jHd/c1qwfFj81duIOfnf8YQni/2nN+Zf/5vZGBgUGf7Lcr8l4WR4dM/pod/WFmA8kATXv8FSjMCSV/ur0ASADZFMmCjJUhqAAAAAElFTkSuQmCC")]
    [InlineData("iVBORw0KGgoAAAANSUhEUgAAAAcAAAAFCAMAAAC+RAbqAAAAMFBMVEUAAP8HAf4OAv0VA/wcBPsjBfoqBvkxB/g4CPc/CfZGCvVNC/RUDPNbDfJiDvFpD/DYMqO7AAAAMElEQVR42gXBCQoAIAgAMI+wLKH//7MgSLMNYFqFaqjejyyi2zalKScI4/OSHhkjPtibD1ARs273AAAAAElFTkSuQmCC")]
    public void Colours_and_palettes_are_read_through_every_filter(string base64)
    {
        var file = Convert.FromBase64String(base64);
        var picture = PictureCodec.Decode(file)!;
        Assert.Equal((7, 5), (picture.Width, picture.Height));
        for (var i = 0; i < 35; i++)
        {
            // The value stays within 0..15, so sixteen palette entries cover it. At x = 1, y = 1
            // the sum is 101, the value 5 and the colour (35, 5, 250).
            int x = i % 7, y = i / 7, value = (x * x * 31 + y * y * 57 + x * y * 13) % 16;
            Assert.Equal(Pixels.Rgba((byte)(7 * value), (byte)value, (byte)(255 - value), 255), picture[x, y]);
        }
    }

    /// <summary>104 by 72 tiles, painted six times as large as they are laid out.</summary>
    [Fact]
    public void The_ground_of_a_large_map_is_read_and_a_short_file_that_asks_for_as_much_is_not()
    {
        const int Width = 9984, Height = 6912;
        using var packed = new MemoryStream();
        // Each row is one filter byte plus one palette index per pixel. The packer must be
        // disposed before ToArray, or the end of the compressed data would be missing.
        using (var packer = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            for (var row = 0; row < Height; row++) packer.Write(new byte[1 + Width]);
        Assert.Equal((Width, Height), PictureCodec.Read(Palette(packed.ToArray())) is { } ground ? (ground.Width, ground.Height) : default);

        // The picture would need about 69 million bytes even at one byte per pixel. The limit of
        // one million leaves room for the test's own copies of the packed data, which fall inside
        // the measurement.
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Null(PictureCodec.Read(Palette(packed.ToArray()[..5000])));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1_000_000);

        // 137 stands outside the UTF-8 literal because it would be encoded there as two bytes. The
        // sizes are big-endian: 9984 is 39 × 256 and 6912 is 27 × 256.
        static byte[] Palette(byte[] rows) =>
        [
            137, .. "PNG\r\n\u001a\n"u8, .. Chunk("IHDR"u8, [0, 0, Width >> 8, Width & 255, 0, 0, Height >> 8, Height & 255, 8, 3, 0, 0, 0]), .. Chunk("IDAT"u8, rows),
        ];

        // The length counts the body alone, without the kind or the four closing bytes where the
        // checksum belongs, which stay zero.
        static byte[] Chunk(ReadOnlySpan<byte> kind, byte[] body)
        {
            var length = new byte[4];
            BinaryPrimitives.WriteInt32BigEndian(length, body.Length);
            return [.. length, .. kind, .. body, 0, 0, 0, 0];
        }
    }

    [Fact]
    public void A_wrong_length_reserves_nothing()
    {
        var file = PictureCodec.Encode(new(4, 4));
        foreach (var chunk in new[] { "IHDR", "IDAT" })
        {
            var damaged = file.ToArray();
            // The length sits in the four bytes before the chunk name. Setting its highest byte to
            // 0x6F claims about 1.86 billion bytes, still positive as a signed number, so a check
            // for negative lengths would not catch it.
            damaged[damaged.AsSpan().IndexOf(System.Text.Encoding.ASCII.GetBytes(chunk)) - 4] = 0x6F;
            var before = GC.GetAllocatedBytesForCurrentThread();
            Assert.Null(PictureCodec.Decode(damaged));
            Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100_000);
        }
    }

    [Fact]
    public void Packing_that_needs_a_dictionary_is_refused()
    {
        var file = PictureCodec.Encode(new(4, 4));
        // 0x78BB is divisible by 31, so the zlib header check still holds and the dictionary flag
        // (0x20) is what gets the file refused.
        var packed = file.AsSpan().IndexOf("IDAT"u8) + 4;
        (file[packed], file[packed + 1]) = (0x78, 0xBB);
        Assert.Null(PictureCodec.Decode(file));
    }
}
