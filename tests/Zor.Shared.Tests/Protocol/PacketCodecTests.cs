/*
 * Checks how values are packed into and read from a message, where a failed call must leave the
 * position unmoved, and how a movement vector becomes one of eight facings with its art.
 */
namespace Zor.Shared.Tests;

public class PacketCodecTests
{
    /// <summary>
    /// A product ending in .5 goes to the even neighbour: 1234.5 gives 1234, but 1235.5 gives 1236.
    /// 400 × 100 exceeds a short and stops at 32767 instead of wrapping.
    /// </summary>
    [Theory]
    [InlineData(12.345f, 100, 1234)]
    [InlineData(12.355f, 100, 1236)]
    [InlineData(0.025f, 100, 2)]
    [InlineData(400, 100, 32767)]
    [InlineData(-400, 100, -32768)]
    [InlineData(-327.67f, 100, -32767)]
    public void Fixed_point_rounds_half_to_even_and_saturates(float value, float scale, short expected) =>
        Assert.Equal(expected, PacketWriter.Fixed16(value, scale));

    [Fact]
    public void A_short_read_fails_and_consumes_nothing()
    {
        // The reader may see three bytes from index 1. The array holds a fourth, so only the
        // window's end can stop this four-byte read.
        var reader = new PacketReader([9, 1, 2, 3, 9], 1, 3);
        Assert.Equal("Packet underflow", Assert.Throws<InvalidOperationException>(() => reader.ReadUInt()).Message);
        Assert.Equal(3, reader.Remaining);
    }

    [Fact]
    public void A_text_too_long_for_its_count_writes_nothing()
    {
        // Each ệ takes three bytes in UTF-8, and the resulting 90,000 would fit this buffer, so
        // lack of space is not what refuses the text.
        var writer = new PacketWriter(new byte[100000]);
        Assert.Throws<ArgumentException>("value", () => writer.WriteString(new string('ệ', 30000)));
        Assert.Equal(0, writer.Position);
    }

    [Theory]
    [InlineData(0, 1, Direction8.N, "N", false)]
    [InlineData(1, 1, Direction8.NE, "NE", false)]
    [InlineData(1, 0, Direction8.E, "E", false)]
    [InlineData(1, -1, Direction8.SE, "SE", false)]
    [InlineData(0, -1, Direction8.S, "S", false)]
    [InlineData(-1, -1, Direction8.SW, "SE", true)]
    [InlineData(-1, 0, Direction8.W, "E", true)]
    [InlineData(-1, 1, Direction8.NW, "NE", true)]
    [InlineData(-0.1f, 1, Direction8.N, "N", false)]
    [InlineData(0, 0, Direction8.S, "S", false)]
    // Halfway between two facings: 22.5°, 67.5° and 247.5°.
    [InlineData(0.38268343f, 0.92387953f, Direction8.N, "N", false)]
    [InlineData(0.92387953f, 0.38268343f, Direction8.E, "E", false)]
    [InlineData(-0.92387953f, -0.38268343f, Direction8.W, "E", true)]
    public void A_movement_gives_facing_and_art(float x, float y, Direction8 facing, string suffix, bool flipped)
    {
        // In 45° steps clockwise from north, ties go to the even step: 22.5° is 0.5 and gives N
        // (0), 67.5° is 1.5 and gives E (2), 247.5° is 5.5 and gives W (6).
        Assert.Equal(facing, DirectionUtil.FromVector(x, y));
        Assert.Equal(suffix, DirectionUtil.VisualSuffix(facing));
        Assert.Equal(flipped, DirectionUtil.FlipX(facing));
    }
}
