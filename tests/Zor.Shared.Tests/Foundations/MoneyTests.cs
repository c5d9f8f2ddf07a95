namespace Zor.Shared.Tests;

public class MoneyTests
{
    [Theory]
    [InlineData(999, "999")]
    [InlineData(1_234, "1.2 N")]
    [InlineData(1_960, "2 N")]
    // The unit goes by the amount, not by what it is rounded to.
    [InlineData(999_999, "1000 N")]
    [InlineData(1_000_000, "1 Tr")]
    [InlineData(-2_500_000_000, "-2.5 T")]
    public void TheShortFormIsRoundedToOneDecimal(long amount, string told) => Assert.Equal(told, Money.Short(amount));
}
