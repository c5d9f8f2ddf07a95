/*
 * Checks how a mount's trait line is rolled from three scripted draws, and what the cost, lock and
 * line lookups answer at and past the ends of their tables.
 */
using Xunit;

namespace Zor.Shared.Tests;

public class MountRefineTests
{
    /// <summary>The draws of one roll in order, and the line they give.</summary>
    [Theory]
    [InlineData(false, new[] { 0, 0, 0 }, 0, 0, 9)]
    [InlineData(false, new[] { 404, 0, 0 }, 0, 0, 9)]
    [InlineData(false, new[] { 405, 0, 0 }, 0, 1, 20)]
    [InlineData(false, new[] { 999, 6, 13 }, 6, 4, 57)]
    [InlineData(true, new[] { 949, 5, 0 }, 5, 3, 19)]
    [InlineData(true, new[] { 950, 5, 0 }, 5, 4, 28)]
    public void Draws_choose_quality_attribute_and_value(bool gems, int[] draws, int attribute, int quality, int value)
    {
        var drawn = 0;
        // The lambda caps each scripted draw at limit - 1, so Roll is never handed a number it did
        // not ask for; the first draw picks the quality, the second the attribute, the third the
        // value.
        var line = MountRefine.Roll(limit => Math.Min(draws[drawn++], limit - 1), gems);
        Assert.Equal(new MountTrait((byte)attribute, (byte)quality, (ushort)value), line);
        Assert.Equal(3, drawn);
    }

    [Fact]
    public void Costs_and_limits_hold_outside_their_tables()
    {
        // One line fewer than given may be locked: 3 gives 2, 8 gives 7, and 20 still gives 7.
        Assert.Equal([0, 2, 7, 7], new[] { 1, 3, 8, 20 }.Select(MountRefine.MaxLocksFor));
        Assert.Equal((150000, 1300000, 350), (MountRefine.GoldCost(-1), MountRefine.GoldCost(9), MountRefine.GemCost(9)));
        Assert.Equal([0, 500, 4000, 0], new[] { 0, 1, 7, 8 }.Select(MountRefine.UnlockGems));
        // Nine bits are set, yet 8 are counted.
        Assert.Equal(8, MountRefine.LockCount(0x1FF));
        Assert.Equal((3, 6), (MountRefine.LinesFor(3), MountRefine.LinesFor(4)));
        Assert.Equal([true, false, false], new MountTrait[] { new(0, 4, 122), new(0, 4, 121), new(0, 3, 92) }
            .Select(MountRefine.IsFull));
    }
}
