using Xunit;
using Zor.Shared;

namespace Zor.Client.Tests;

public class NetRulesTests
{
    [Theory]
    [InlineData(0, 3)]
    [InlineData(12.5f, 4)]
    [InlineData(45, 8)]
    [InlineData(1000, 12)]
    [InlineData(float.NaN, 12)]
    public void AttemptsCoverTheGracePeriod(float grace, int attempts)
    {
        Assert.Equal(attempts, ReconnectPolicy.AttemptsToCover(grace));
        Assert.Equal(50.5f, ReconnectPolicy.WindowFor(8));
    }

    [Theory]
    [InlineData("udp://10.0.0.5:7777", "10.0.0.5", 7777)]
    [InlineData("localhost:1", "localhost", 1)]
    [InlineData("localhost", null, 0)]
    [InlineData(":7777", null, 0)]
    [InlineData("host:no", null, 0)]
    [InlineData("host:70000", null, 0)]
    [InlineData("", null, 0)]
    public void Endpoints(string text, string? host, int port)
    {
        Assert.Equal(host != null, UdpGameTransport.TryParseEndpoint(text, out var readHost, out var readPort));
        if (host != null) Assert.Equal((host, port), (readHost, readPort));
    }

    [Fact]
    public void TopUpOrders()
    {
        Assert.Equal(69, TopUpStatus.SecondsLeftNow(100, 30.4f));
        Assert.True(TopUpStatus.ShouldPoll("pending", 700, 100));
        Assert.False(TopUpStatus.ShouldPoll("pending", 700.5f, 100));
        Assert.False(TopUpStatus.ShouldPoll("delivered", 0, 900));
        Assert.EndsWith("02:05", TopUpStatus.Describe("pending", 125));
        Assert.EndsWith("60:00", TopUpStatus.Describe("pending", 3600));
        Assert.Equal("Cổng nạp tạm đóng", TopUpStatus.ErrorText(503, ""));
        Assert.StartsWith("Không kết nối được", TopUpStatus.ErrorText(0, "not_found"));
    }

    [Fact]
    public void VipBar()
    {
        var vip = new VipDto { Level = 3, MaxLevel = 12, Points = 1500, NextPoints = 6000 };
        Assert.Equal(0.25f, VipProgress.Fraction(vip));
        Assert.Equal("1,500 / 6,000 ngọc", VipProgress.BarLabel(vip));
        Assert.Equal("Nạp thêm 4,500 ngọc để lên VIP 4", VipProgress.Hint(vip));
        Assert.True(VipProgress.IsMax(vip with { Level = 12 }));
    }
}
