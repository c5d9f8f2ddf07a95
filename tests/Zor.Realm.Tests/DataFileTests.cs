/*
 * Starts realms on a data folder of their own to check that closing saves quickly and completely,
 * and that an unreadable file stops the start without being changed. Both tests first close a
 * realm, so that its data is in the file, and then open another on the same folder. Dispose
 * removes the folder after each test case.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Zor.Realm.Tests;

public sealed class DataFileTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("zor-realm").FullName;

    string DataFile => Path.Combine(_folder, "realm.db");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task ClosingSavesAtOnceWhateverStrangersDo()
    {
        string token;
        TimeSpan closing;
        using var stranger = new TcpClient();
        await using (var realm = new TestRealm(data: _folder))
        {
            token = await realm.NewCharacter("Người Về Muộn");
            using var player = await TestPlayer.Enter(await realm.Ticket(token));
            await stranger.ConnectAsync(IPAddress.Loopback, new Uri(realm.Host.AccountUrl).Port);
            // Promises 99 bytes and sends one, so the request stays open while the realm closes
            // and must not hold it up.
            await stranger.GetStream().WriteAsync("POST /auth/login HTTP/1.1\r\nHost: x\r\nContent-Type: application/json\r\nContent-Length: 99\r\n\r\n{"u8.ToArray());
            player.Say("/gold 777");
            // That is 500 from the start and 777 from the command. Waiting for the sum makes sure
            // that the gold has arrived before the realm closes.
            await player.Bag(bag => bag.Gold == 1277);
            var clock = Stopwatch.StartNew();
            await realm.Host.DisposeAsync();
            closing = clock.Elapsed;
        }

        Assert.True(closing < TimeSpan.FromSeconds(4), $"{closing}");
        await using var again = new TestRealm(data: _folder);
        using var back = await TestPlayer.Enter(await again.Ticket(token));
        Assert.Equal(1277, (await back.Bag(_ => true)).Gold);
    }

    /// <summary>The player's world is in there: whoever mends the file must find it as it was.</summary>
    [Theory]
    [InlineData("cut in the middle")]
    [InlineData("text")]
    [InlineData("a record that doesn't read")]
    public async Task AFileThatCannotBeReadIsNamedAndStaysAsItIs(string damage)
    {
        await using (var realm = new TestRealm(data: _folder)) await realm.NewCharacter("Người Cũ");
        var bytes = File.ReadAllBytes(DataFile);
        switch (damage)
        {
            case "cut in the middle": bytes = bytes[..(bytes.Length / 2)]; break;
            case "text": bytes.AsSpan(0, 100).Fill((byte)'?'); break;
            // Just the opening quote of one key is spoilt, so the file keeps its length and the
            // rest of its bytes.
            default: bytes[bytes.AsSpan().IndexOf("\"AccountId\":"u8)] = (byte)'?'; break;
        }

        File.WriteAllBytes(DataFile, bytes);
        var fault = Assert.Throws<InvalidDataException>(() => new TestRealm(data: _folder));
        Assert.StartsWith(DataFile, fault.Message);
        Assert.Equal(bytes, File.ReadAllBytes(DataFile));
    }
}
