/*
 * Stands between client and server as a UDP relay on the loopback address. A client connects to
 * Endpoint; one Pass loop sends its datagrams on to the server's port through the second socket,
 * and the other loop takes the answers back to the address last heard from. Both loops draw from
 * one seeded Random.
 */
using System.Net;
using System.Net.Sockets;

namespace Zor.Realm.Tests;

/// <summary>A bad road between a client and the game server: it loses, doubles and reorders datagrams, always in the same way.</summary>
sealed class LossyLink : IDisposable
{
    readonly Socket _client = Open();
    readonly Socket _server = Open();
    readonly IPEndPoint _target;
    readonly Random _random = new(7);
    readonly CancellationTokenSource _stop = new();
    volatile EndPoint? _clientAddress;

    public LossyLink(int port)
    {
        _target = new IPEndPoint(IPAddress.Loopback, port);
        _ = Pass(_client, data => _server.SendTo(data, _target));
        _ = Pass(_server, data =>
        {
            if (_clientAddress != null) _client.SendTo(data, _clientAddress);
        });
    }

    public string Endpoint => _client.LocalEndPoint!.ToString()!;

    /// <summary>Off until the session stands, so that a test does not wait for the handshake.</summary>
    public bool Bad { get; set; }

    public void Dispose()
    {
        _stop.Cancel();
        _client.Dispose();
        _server.Dispose();
    }

    static Socket Open()
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return socket;
    }

    async Task Pass(Socket from, Action<byte[]> send)
    {
        var buffer = new byte[2048];
        byte[]? held = null;
        while (!_stop.IsCancellationRequested)
        {
            var got = await from.ReceiveFromAsync(buffer, new IPEndPoint(IPAddress.Any, 0), _stop.Token);
            if (from == _client) _clientAddress = got.RemoteEndPoint;
            // The range copies the bytes, so a held datagram survives the next receive into the
            // same buffer.
            var data = buffer[..got.ReceivedBytes];
            // Of ten draws, 0 and 1 lose the datagram, 2 and 3 hold it back until another has
            // passed, 4 and 5 double it, and the rest pass it once. A 2 or 3 while one is held
            // doubles instead. When Bad is off, 9 is the plain way.
            var fate = Bad ? _random.Next(10) : 9;
            if (fate < 2) continue;
            if (fate < 4 && held == null)
            {
                held = data;
                continue;
            }

            send(data);
            if (fate < 6) send(data);
            if (held != null) send(held);
            held = null;
        }
    }
}
