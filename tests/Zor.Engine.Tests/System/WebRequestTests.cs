/*
 * Checks WebRequest against a real listener on the loopback address, and OutsideProxy's choice of
 * what goes direct. Ask starts a request, accepts its connection, writes a prepared raw answer and
 * waits until the request is done, so a test controls the exact bytes, the length and the moment
 * the connection ends. The tests then read the outcome from the request's properties, since
 * failures are reported there and not thrown.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Zor.Engine.Tests;

public sealed class WebRequestTests : IDisposable
{
    /// <summary>
    /// Port 0 lets the system choose a free port, which Ask reads back from LocalEndpoint.
    /// </summary>
    readonly TcpListener _server = new(IPAddress.Loopback, 0);

    public WebRequestTests() => _server.Start();

    public void Dispose() => _server.Dispose();

    /// <summary>Answers one request with these bytes and, unless it is to hang, closes.</summary>
    WebRequest Ask(string answer, double seconds = 5, bool hang = false, long mostBytes = 5000, bool packed = false)
    {
        var url = $"http://127.0.0.1:{((IPEndPoint)_server.LocalEndpoint).Port}/";
        var request = packed ? WebRequest.GetPack(url, seconds, mostBytes) : WebRequest.Get(url, seconds, mostBytes);
        // AcceptTcpClient would block for good if no connection came, so the wait is limited here
        // first.
        Assert.True(_server.Server.Poll(TimeSpan.FromSeconds(10), SelectMode.SelectRead), "nobody connected");
        using var client = _server.AcceptTcpClient();
        // Sixteen bytes are exactly "GET / HTTP/1.1" with its line end, so the answer isn't sent
        // before the request has begun to arrive.
        client.GetStream().ReadExactly(new byte[16]);
        client.GetStream().Write(Encoding.UTF8.GetBytes(answer));
        // Ending the sending side tells the client that no more bytes follow. When hanging, the
        // connection stays open until this method returns.
        if (!hang) client.Client.Shutdown(SocketShutdown.Send);
        var watch = Stopwatch.StartNew();
        while (!request.Done && watch.Elapsed.TotalSeconds < 10) Thread.Sleep(5);
        return request;
    }

    /// <summary>
    /// The first body is 8 bytes: 3 for the byte order mark, which Text leaves out, and 5 for
    /// "chào", whose "à" takes two. A 404 keeps its status and text, but a body that is cut short
    /// or can't be unpacked leaves status 0 and no text.
    /// </summary>
    [Theory]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 8\r\n\r\n\uFEFFchào", true, 200, "chào")]
    [InlineData("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\nnone", false, 404, "none")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 99\r\n\r\ncut off", false, 0, "")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 4\r\nContent-Encoding: gzip\r\n\r\nnone", false, 0, "")]
    public void Only_a_whole_answer_below_400_is_a_success(string answer, bool ok, int status, string text)
    {
        using var request = Ask(answer);
        Assert.Equal((ok, status, text), (request.Ok, request.Status, request.Text));
        Assert.Equal(ok, request.Error.Length == 0);
    }

    [Theory]
    [InlineData("Content-Length: 1001\r\n\r\n")]
    [InlineData("Connection: close\r\n\r\n")] // the length is not told beforehand
    public void An_answer_that_is_too_long_is_a_failure(string headers)
    {
        using var request = Ask("HTTP/1.1 200 OK\r\n" + headers + new string('a', 1001), mostBytes: 1000);
        // One byte over the limit of 1000 is enough. The status stays 200, but none of the body is
        // handed out.
        Assert.Equal((false, 200, 0), (request.Ok, request.Status, request.Bytes.Length));
    }

    /// <summary>A short answer that unpacks to gigabytes stays short.</summary>
    [Fact]
    public void Nobody_unpacks_a_pack_on_the_way()
    {
        // "none" isn't gzip data, so unpacking it would fail as it does for Get. Getting the text
        // back shows that GetPack leaves the bytes as they came.
        using var request = Ask("HTTP/1.1 200 OK\r\nContent-Length: 4\r\nContent-Encoding: gzip\r\n\r\nnone", packed: true);
        Assert.Equal("none", request.Text);
    }

    [Fact]
    public void The_time_out_covers_the_body_too()
    {
        // The first request of a process may take a second before it connects.
        Ask("HTTP/1.1 200 OK\r\nConnection: close\r\n\r\n").Dispose();
        // The headers and 4 of 99 bytes arrive, then nothing more, so the one-second limit has to
        // end the wait for the body.
        using var request = Ask("HTTP/1.1 200 OK\r\nContent-Length: 99\r\n\r\nslow", 1, hang: true);
        Assert.Equal((true, false, true), (request.Done, request.Ok, request.WentSilent));
    }

    [Fact]
    public void A_broken_address_is_a_failure_and_no_exception()
    {
        using var request = WebRequest.Get("http://", 1);
        Assert.True(SpinWait.SpinUntil(() => request.Done, 5000));
        Assert.NotEqual("", request.Error);
    }

    [Theory]
    [InlineData("http://127.0.0.1:5000/", true)]
    [InlineData("http://localhost:5000/", true)]
    [InlineData("http://[::1]:5000/", true)]
    [InlineData("http://intern.example/", true)]
    [InlineData("https://example.com/", false)]
    public void Only_this_machine_and_what_the_system_excepts_is_reached_without_the_proxy(string url, bool direct)
    {
        // The bypass list holds regular expressions, hence the escaped dot. It names just the one
        // host and BypassOnLocal is off, so the loopback rows don't rest on these settings.
        var system = new WebProxy("http://proxy.example:3128", BypassOnLocal: false, [@"intern\.example"]);
        Assert.Equal(direct, new OutsideProxy(system).IsBypassed(new(url)));
    }
}
