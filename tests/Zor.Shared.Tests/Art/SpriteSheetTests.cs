/*
 * Tests the binary sprite sheet format and the baking of frames into pictures. A sheet links
 * animations to a range of frames, frames to a pool of modules, and modules to clips cut from an
 * image; Bake follows those links and returns the picture with its origin and a damage mark.
 * OneFrame builds the smallest such chain for tests that care about one clip. Letters and Enlarged
 * turn pixels into readable strings and scale the source image up.
 */
using Xunit;

namespace Zor.Shared.Tests;

public class SpriteSheetTests
{
    static readonly uint Red = Pixels.Rgba(255, 0, 0, 255), Green = Pixels.Rgba(0, 255, 0, 255),
        Blue = Pixels.Rgba(0, 0, 255, 255), White = Pixels.Rgba(255, 255, 255, 255);

    static SpriteSheet OneFrame(SpriteSheet.Clip clip, params SpriteSheet.Module[] modules) =>
        new("sheet", [new(0, 0)], [new(0, 0)], [modules], [clip]);

    // Guards the file format itself: writer and reader could change together.
    [Fact]
    public void File_has_its_layout()
    {
        // Uneven values expose the byte order and widths: 258 must appear as 0102, -2 as FFFE in
        // two bytes and the frame's -1 as FF in one. The name is preceded by its length in UTF-8
        // bytes, 2 for "á". The ten closing zeros are five empty tables.
        var sheet = new SpriteSheet("á", [new(0, 1)], [new(0, -1), new(0, 3)], [[new(0, -2, 258, 2)]], [new(1, 2, 3, 4)]);
        const string Bytes = "0000 0002C3A1 01 00000001 0002 0000FF00000000 00000300000000 0000"
            + "0001 0001 0000FFFE010202 0000 01 0001 0001000200030004 00000000000000000000";
        Assert.Equal(Bytes.Replace(" ", ""), Convert.ToHexString(sheet.ToBytes()));

        var read = SpriteSheet.Parse(sheet.ToBytes());
        Assert.Equal(("á", sheet.Animations[0], sheet.Frames[1], sheet.Pools[0][0], sheet.Clips[0]),
            (read.Name, read.Animations[0], read.Frames[1], read.Pools[0][0], read.Clips[0]));
    }

    [Fact]
    public void Unused_tables_are_skipped()
    {
        var file = OneFrame(new(0, 0, 1, 1), new SpriteSheet.Module()).ToBytes();
        // The ten bytes of five empty counts are replaced by five tables holding one record each,
        // of 12, 8, 8, 12 and 4 bytes. A wrong record size would shift everything after it and end
        // in one of the two errors below.
        byte[] tables = [.. file[..^10], 0, 1, .. new byte[12], 0, 1, .. new byte[8], 0, 1, .. new byte[8],
            0, 1, .. new byte[12], 0, 1, .. new byte[4]];
        Assert.Single(SpriteSheet.Parse(tables).Frames);
        Assert.Equal($"hết dữ liệu ở byte {tables.Length - 2} (cần 2)",
            Assert.Throws<InvalidDataException>(() => SpriteSheet.Parse(tables[..^1])).Message);
        Assert.Equal("còn thừa 1 byte sau bảng cuối",
            Assert.Throws<InvalidDataException>(() => SpriteSheet.Parse([.. tables, 0])).Message);
    }

    [Fact]
    public void Steps_run_round()
    {
        var frames = new SpriteSheet.Frame[7];
        var sheet = new SpriteSheet("", [new(4, 6), new(3, 2), new(7, 6)], frames, [[new(999, 0, 0, 1)]], []);
        // Animation 0 covers frames 4 to 6, so step -1 wraps to 6 and step 7 to 5. Animation 1
        // ends before it starts and stays on its first frame, 3.
        Assert.Equal([6, 5, 3, 3], new[] { sheet.FrameOf(0, -1), sheet.FrameOf(0, 7), sheet.FrameOf(1, 5), sheet.FrameOf(1, 0) });
        // Clip 999 does not exist, yet a module whose last value is 1 is accepted and bakes to an
        // undamaged single pixel. With 0 there, a missing clip is refused by the constructor.
        Assert.Equal((1, 0, false), (sheet.Bake(0, new(1, 1)).Image.Width, sheet.Bake(0, new(1, 1)).OriginX, sheet.Bake(0, new(1, 1)).IsDamaged));
        Assert.Throws<InvalidDataException>(() => new SpriteSheet("", [new(0, 7)], frames, [[]], []));
        Assert.Throws<InvalidDataException>(() => new SpriteSheet("", [], frames, [[new(0, 0, 0, 0)]], []));
    }

    /// <summary>
    /// The clip reaches 100 in both directions. A 200 × 300 image fits twice across and three times
    /// down, and the smaller factor counts; 201 cannot be halved evenly, so the scale falls back to
    /// 1.
    /// </summary>
    [Theory]
    [InlineData(200, 200, 2)]
    [InlineData(200, 300, 2)]
    [InlineData(201, 200, 1)]
    [InlineData(150, 150, 1)]
    public void Sheet_scale_is_a_whole_divisor(int width, int height, int scale) =>
        Assert.Equal(scale, OneFrame(new(0, 50, 100, 50)).ScaleFor(new Pixels(width, height)));

    [Theory]
    [InlineData(0, "RGBW")]
    [InlineData(2, "GRWB")]
    [InlineData(4, "BWRG")]
    [InlineData(6, "WBGR")]
    public void Flags_mirror_a_clip_at_every_size(int flag, string expected)
    {
        // The clip skips the transparent first column and reads R G over B W. Flag 2 swaps left
        // and right, 4 top and bottom, 6 both.
        var image = new Pixels(3, 2, [0, Red, Green, 0, Blue, White]);
        var sheet = OneFrame(new(1, 0, 2, 2), new SpriteSheet.Module(0, -1, 5, flag));
        var plain = sheet.Bake(0, image);
        Assert.Equal((2, 2, 1, -5), (plain.Image.Width, plain.Image.Height, plain.OriginX, plain.OriginY));
        Assert.Equal(expected, Letters(plain.Image.Data));

        var large = sheet.Bake(0, Enlarged(image, 2), 2);
        Assert.Equal((4, 4, 2, -10), (large.Image.Width, large.Image.Height, large.OriginX, large.OriginY));
        // One pixel is taken from each 2 × 2 block, at differing places within it, to catch blocks
        // that are shifted or mixed.
        Assert.Equal(expected, Letters([large.Image[0, 1], large.Image[2, 0], large.Image[1, 3], large.Image[3, 2]]));

        var small = sheet.Bake(0, Enlarged(image, 2), new ArtScale(2, 2), 1);
        Assert.Equal(expected, Letters(small.Image.Data));
    }

    [Fact]
    public void Modules_join_in_one_picture()
    {
        var sheet = new SpriteSheet("", [], [new(0, 0)], [[new(0, -10, 0, 0), new(1, 5, 0, 0)]], [new(0, 0, 20, 10), new(0, 0, 10, 10)]);
        var baked = sheet.Bake(0, new(20, 10));
        // The modules cover -10..10 and 5..15, together 25 wide, and the origin is the distance to
        // the left edge. At scale 1.5 the width 37.5 is rounded up to 38.
        Assert.Equal((25, 10), (baked.Image.Width, baked.OriginX));
        Assert.Equal(38, sheet.Bake(0, new Pixels(20, 10), ArtScale.One, 1.5).Image.Width);
    }

    [Theory]
    [InlineData(-5, 10, 0)]
    [InlineData(0, 0, 0)]
    [InlineData(10, 10, 32000)]
    public void Damaged_sizes_make_no_picture(int width, int height, int distance)
    {
        // The second module sits at the given distance, so 32000 would stretch the picture to
        // about a billion pixels. A damaged frame gives one pixel instead of an exception.
        var baked = OneFrame(new(0, 0, width, height), new(0, 0, 0, 0), new(0, distance, distance, 0)).Bake(0, new(9, 9));
        Assert.Equal((1, true), (baked.Image.Data.Length, baked.IsDamaged));
    }

    static string Letters(uint[] pixels) =>
        string.Concat(pixels.Select(pixel => pixel == Red ? 'R' : pixel == Green ? 'G' : pixel == Blue ? 'B' : pixel == White ? 'W' : '.'));

    static Pixels Enlarged(Pixels picture, int scale)
    {
        var result = new Pixels(picture.Width * scale, picture.Height * scale);
        for (var y = 0; y < result.Height; y++)
            for (var x = 0; x < result.Width; x++) result[x, y] = picture[x / scale, y / scale];
        return result;
    }
}
