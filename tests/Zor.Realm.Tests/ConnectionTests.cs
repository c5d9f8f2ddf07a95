/*
 * Checks over a real loopback link that Connection ends it when too much stays unconfirmed: 2000
 * messages leave it connected, 20 000 have it shut down.
 */
using LiteNetLib;
using Zor.Shared;

namespace Zor.Realm.Tests;

public sealed class ConnectionTests
{
    [Theory]
    [InlineData(2000, ConnectionState.Connected)]
    [InlineData(20_000, ConnectionState.ShutdownRequested)]
    public async Task WhoNeverConfirmsAnythingIsLetGo(int messages, ConnectionState state)
    {
        NetPeer? peer = null;
        var listener = new EventBasedNetListener();
        listener.ConnectionRequestEvent += request => request.Accept();
        listener.PeerConnectedEvent += connected => peer = connected;
        var server = new NetManager(listener) { UnsyncedEvents = true };
        var client = new NetManager(new EventBasedNetListener());
        server.Start();
        client.Start();
        client.Connect("127.0.0.1", server.LocalPort, "");
        await TestPlayer.Until(() => peer != null);
        // The client goes without a word, so the server still takes the peer for connected while
        // nothing confirms the messages that follow.
        client.Stop(sendDisconnectMessages: false);

        var connection = new Connection(peer!, 0) { Crypto = new PacketCrypto(new byte[32], isServer: true) };
        for (var i = 0; i < messages; i++) connection.Send([1, 2, 3]);
        Assert.Equal(state, peer!.ConnectionState);
        server.Stop();
    }
}
