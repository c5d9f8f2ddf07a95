namespace Zor.Client.Tests;

public class HomeServiceTests
{
    /// <summary>Nobody should look at the network when a file is damaged.</summary>
    [Fact]
    public void AServiceThatCannotStartSaysWhy()
    {
        HomeService.Begin(_ => throw new InvalidDataException("/choi/realm.db: damaged"));
        var waiting = HomeService.Await();
        while (waiting.MoveNext()) Thread.Yield();
        var unreachable = new AuthError(0, "", "");
        HomeService.Renew();
        Assert.Equal("Máy chủ trên máy không chạy được: /choi/realm.db: damaged", ZorClient.DescribeLoginFailure(unreachable));
        Assert.Equal(ZorClient.DescribeLoginFailure(unreachable), ZorClient.DescribeEnterFailure(unreachable));
    }
}
