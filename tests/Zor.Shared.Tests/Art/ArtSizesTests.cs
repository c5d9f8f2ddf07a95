/*
 * Checks the table of laid-out picture sizes, the scale computed from it and the rule for reducing
 * oversized art.
 */
using Xunit;

namespace Zor.Shared.Tests;

public class ArtSizesTests
{
    [Fact]
    public void Table_gives_the_scale_of_a_picture()
    {
        var sizes = ArtSizes.Parse("  # note\r\n\r\n12 64\t96\r\nAb 10 10\nab 20 20\r\n");
        Assert.Equal(2, sizes.Count);
        // 128/64 and 192/96 give 2×2. The later "ab" line replaces "Ab", so 10/20 gives 0.5; an
        // unknown key or a negative scale falls back to 1.
        Assert.Equal(["2×2", "0.5×1", "1×1", "1×1"], new[]
        {
            sizes.ScaleOf("12", 128, 192), sizes.ScaleOf("AB", 10, 20), sizes.ScaleOf("13", 128, 192), new ArtScale(-3, 1),
        }.Select(scale => scale.ToString()));
    }

    [Theory]
    [InlineData("12 64")]
    [InlineData("12 64 0")]
    [InlineData("12 64 x")]
    [InlineData("1 2 3 4")]
    public void Wrong_line_breaks_the_table(string line) => Assert.Equal($"dòng kích thước sai: \"{line}\"",
        Assert.Throws<FormatException>(() => ArtSizes.Parse("1 2 3\n " + line)).Message);

    /// <summary>
    /// Both widths exceed 128, by 4.7 and 2.3 percent; the smaller excess is tolerated and leaves
    /// the target at 0.
    /// </summary>
    [Theory]
    [InlineData(134, true, 128)]
    [InlineData(131, false, 0)]
    public void Only_clearly_larger_art_is_reduced(int imageWidth, bool reduced, int width) => Assert.Equal(
        (reduced, width),
        (ArtScaleRule.TryTarget(64, 64, imageWidth, 128, 2, out var target, out _), target));
}
