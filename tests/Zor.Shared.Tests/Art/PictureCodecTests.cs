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
        for (var y = 0; y < 3; y++)
            for (var x = 0; x < 5; x++)
                Assert.Equal(x == y ? 0u : Pixels.Rgba(Gray(x, y), Gray(x, y), Gray(x, y), 255),
                    (picture[x, y] >> 24) == 0 ? 0u : picture[x, y]);

        static byte Gray(int x, int y) => (byte)((x + y * 5) * 17);
    }

    [Fact]
    public void Packing_that_needs_a_dictionary_is_refused()
    {
        var file = PictureCodec.Encode(new(4, 4));
        var packed = file.AsSpan().IndexOf("IDAT"u8) + 4;
        (file[packed], file[packed + 1]) = (0x78, 0xBB);
        Assert.Null(PictureCodec.Decode(file));
    }
}
