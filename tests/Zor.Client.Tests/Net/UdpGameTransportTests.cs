using System.Collections.Concurrent;
using System.Diagnostics;
using LiteNetLib;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class UdpGameTransportTests
{
    [Fact]
    public void WhatIsFlushedArrivesThoughTheConnectionEnds()
    {
        var heard = new ConcurrentQueue<int>();
        var listener = new EventBasedNetListener();
        listener.ConnectionRequestEvent += request => request.AcceptIfKey(ProtocolInfo.ConnectionKey);
        listener.NetworkReceiveEvent += (_, reader, _, _) => heard.Enqueue(reader.AvailableBytes);
        var server = new NetManager(listener) { UnsyncedEvents = true };
        Assert.True(server.Start());
        try
        {
            for (var session = 1; session <= 20; session++)
            {
                using var transport = new UdpGameTransport();
                transport.Connect("127.0.0.1:" + server.LocalPort, "", "", 0);
                Await(() => transport.IsConnected);
                transport.UseSessionKey(new byte[32]);
                transport.SendReliable([(byte)ClientOpcode.Leave]);
                transport.Flush();
                transport.Dispose();
                Await(() => heard.Count == session);
            }
        }
        finally
        {
            server.Stop();
        }
    }

    static void Await(Func<bool> reached)
    {
        for (var watch = Stopwatch.StartNew(); !reached(); Thread.Sleep(1)) Assert.True(watch.Elapsed.TotalSeconds < 5);
    }
}
