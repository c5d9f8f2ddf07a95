/*
 * Checks that hex and named colour text parses into a packed number with alpha in the top byte and
 * red in the lowest, so #0070C0 gives 0xFFC07000.
 */
namespace Zor.Engine.Tests;

public class ColorTests
{
    [Theory]
    [InlineData("#0070C0", 0xFFC07000)]
    [InlineData("#0070C080", 0x80C07000)]
    [InlineData("#0a4", 0xFF44AA00)]
    [InlineData("#0a48", 0x8844AA00)]
    [InlineData("orange", 0xFF00A5FF)]
    [InlineData("#0070C", 0xFFFFFFFF)]
    [InlineData("no colour", 0xFFFFFFFF)]
    [InlineData(null, 0xFFFFFFFF)]
    public void Colours_of_files_are_read_and_others_are_white(string? text, uint rgba)
    {
        Color.TryParse(text, out var color);
        Assert.Equal(rgba, color.ToRgba());
    }
}
