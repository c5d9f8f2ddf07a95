/*
 * Starts the local service through HomeService.Begin, waits for it with Await, and checks that a
 * failed start is explained and that a changed address is followed before any login is sent.
 */
namespace Zor.Client.Tests;

public sealed class HomeServiceTests : ClientTest
{
    /// <summary>Nobody should look at the network when a file is damaged.</summary>
    [Fact]
    public void AServiceThatCannotStartSaysWhy()
    {
        HomeService.Begin(_ => throw new InvalidDataException("/choi/realm.db: damaged"));
        var waiting = HomeService.Await();
        while (waiting.MoveNext()) Thread.Yield();
        var unreachable = new AuthError(0, "", "");
        Assert.Equal("Máy chủ trên máy không chạy được: /choi/realm.db: damaged", ZorClient.DescribeLoginFailure(unreachable));
        Assert.Equal(ZorClient.DescribeLoginFailure(unreachable), ZorClient.DescribeEnterFailure(unreachable));
    }

    /// <summary>It ran in another game, which has been closed.</summary>
    [Fact]
    public void WhoeverTakesThePortOfTheServiceIsToldNoLogin()
    {
        using var stranger = new FileServer();
        var url = stranger.Url;
        // The lambda reads the variable anew at each call, so changing url later moves the
        // service.
        HomeService.Begin(_ => url);
        var waiting = HomeService.Await();
        while (waiting.MoveNext()) Thread.Yield();

        url = Service.Url;
        Enter();
        // Waits for a request at the right place first; otherwise the stranger's empty list would
        // prove nothing.
        Until(() => Service.Requests.Contains("/payments/packs"));
        Assert.Empty(stranger.Requests);
    }
}
