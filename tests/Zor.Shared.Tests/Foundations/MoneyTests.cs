namespace Zor.Shared.Tests;

public class MoneyTests
{
    [Theory]
    [InlineData(999, "999")]
    [InlineData(2_300, "2.3 N")]
    [InlineData(999_990, "999.9 N")]
    [InlineData(1_000_000, "1 Tr")]
    [InlineData(-1_990_000_000, "-1.9 T")]
    public void TheShortFormNeverTellsMoreThanThereIs(long amount, string told) => Assert.Equal(told, Money.Short(amount));
}
