/*
 * Checks that a server list is read from JSON into a catalog looked up by key, and that the parse
 * refuses a second entry that shares an address or has a bad port. The bad entries come from text
 * replacement in the valid one.
 */
using Xunit;

namespace Zor.Shared.Tests;

public class ServerCatalogTests
{
    const string First = """{"key":"s1","name":"n","region":"r","host":"h","port":7000,"maxPlayers":9,"version":"1","status":"Online"}""";

    [Fact]
    public void Servers_are_read()
    {
        var catalog = ServerCatalog.Parse("{\"servers\":[" + First + "]}");
        Assert.True(catalog.TryGet("s1", out var server));
        // The lookup is case-sensitive.
        Assert.False(catalog.TryGet("S1", out _));
        Assert.Equal(("quic://h:7000", ServerStatus.Online), (server.Endpoint, server.InitialStatus));
    }

    [Theory]
    [InlineData("s1\"", "s2\"", "\"s2\" dùng chung địa chỉ h:7000 với \"s1\"")]
    [InlineData("s1\",\"name\":\"n\",\"region\":\"r\",\"host\":\"h\",\"port\":7000", "s2\",\"name\":\"n\",\"region\":\"r\",\"host\":\"h\",\"port\":0",
        "\"port\" của \"s2\" là 0, ngoài khoảng cho phép 1..65535")]
    public void Second_server_must_differ(string text, string change, string message) => Assert.Equal(
        "s.json dòng 2 — " + message,
        Assert.Throws<ConfigException>(() => ServerCatalog.Parse(
            "{\"servers\":[" + First + ",\n" + First.Replace(text, change) + "]}", "s.json")).Message);
}
