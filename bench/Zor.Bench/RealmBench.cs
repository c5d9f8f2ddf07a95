/*
 * Starts a realm in this process on a temporary folder, registers an account and a character for
 * each walker over HTTP, and connects them all by UDP. One loop then steps the walkers in turn for
 * 20 seconds; each step polls the network, moves, pings and flushes. A walker passes from
 * connected to handshake to in the world, and sends moves and pings only in that last state. At
 * the end the pings and byte counts kept by the walkers are printed beside the realm's own tick
 * time.
 */
using System.Diagnostics;
using System.Net.Http.Headers;
using System.Net.Http.Json;
using LiteNetLib;
using Zor.Content;
using Zor.Realm;
using Zor.Shared;

namespace Zor.Bench;

/// <summary>200 walkers among some 300 monsters: how long a tick of the world takes, and how soon a ping is answered.</summary>
static class RealmBench
{
    const int Walkers = 200;

    /// <summary>Milliseconds in which everybody enters, which is another matter.</summary>
    const double WarmUp = 5000;

    /// <summary>
    /// Walkers are dealt out by index, so these three maps get 67, 67 and 66 of the 200.
    /// </summary>
    static readonly string[] Maps = ["ThaoNguyenGio", "RungTrucXanh", "HapCocPhongLoi"];

    /// <summary>
    /// The benchmark table takes plain actions, so this blocks until the asynchronous run is over.
    /// </summary>
    public static void Run() => RunAsync().GetAwaiter().GetResult();

    static async Task RunAsync()
    {
        var folder = Directory.CreateTempSubdirectory("zor-bench").FullName;
        SampleConfig.WriteTo(Path.Combine(folder, "config"));
        // The block ends the realm before its folder is deleted below. The limit on registrations
        // is raised to the number of walkers, since they all sign up from this one machine within
        // moments.
        await using (var realm = RealmHost.Start(new RealmOptions
        {
            ContentFolder = folder,
            DataFolder = Path.Combine(folder, "data"),
            MaxRegistrationsPerHour = Walkers,
            Log = Console.WriteLine,
        }))
        {
            var tickets = new TicketResponseDto[Walkers];
            var characters = new long[Walkers];
            // Registrations finish in any order; writing by index keeps each ticket with its own
            // character.
            await Parallel.ForAsync(0, Walkers, async (i, _) => (characters[i], tickets[i]) = await Register(realm.AccountUrl, i));
            var walkers = tickets.Select((ticket, i) => new Walker(ticket, characters[i], Maps[i % Maps.Length])).ToList();

            var clock = Stopwatch.StartNew();
            var last = 0.0;
            while (clock.Elapsed.TotalSeconds < 20)
            {
                var now = clock.Elapsed.TotalMilliseconds;
                // The network library gets the milliseconds since the last round, because in
                // manual mode it does not keep time by itself.
                foreach (var walker in walkers) walker.Step((float)(now - last), now);
                last = now;
                Thread.Sleep(5);
            }

            // Sorted, so that the middle entry is the median: of 3000 pings, entry 1500 is the
            // median and entry 2970 starts the slowest hundredth. At least one pong must have come
            // after the warm-up, or the indexing throws.
            var pings = walkers.SelectMany(walker => walker.Pings).Order().ToList();
            Console.WriteLine(
                $"realm: {realm.TickMilliseconds:0.0} ms a tick (under 5), "
                + $"pings {pings[pings.Count / 2]:0} ms, the slowest of a hundred {pings[pings.Count * 99 / 100]:0} ms (under 20), "
                + $"{walkers.Average(walker => walker.Received) / 20 / 1024:0.0} KB/s for each of {Walkers} walkers");
            foreach (var walker in walkers) walker.Dispose();
        }

        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// The order matters: registering yields the token, the token lets the character be created,
    /// and entering then yields the ticket for the UDP connection.
    /// </summary>
    static async Task<(long, TicketResponseDto)> Register(string url, int number)
    {
        using var http = new HttpClient { BaseAddress = new Uri(url) };
        var login = await Post<LoginResponseDto>("/auth/register", new LoginRequestDto($"testwalker{number}", "matkhau"));
        // Set after the first post, which has no token yet, and sent along with the two that
        // follow.
        http.DefaultRequestHeaders.Authorization = new AuthenticationHeaderValue("Bearer", login.Token);
        await Post<CharacterSummaryDto>(
            "/characters", new CreateCharacterRequestDto("s1", $"Walker {number}", "Long", "Martial", "Male"));
        var enter = await Post<EnterResponseDto>("/auth/enter", new EnterRequestDto("s1"));
        return (enter.Character!.CharacterId, enter.Ticket!);

        async Task<T> Post<T>(string path, object body)
        {
            // The runtime type is passed because the body is declared as object here.
            using var answer = await http.PostAsync(path, JsonContent.Create(body, body.GetType(), options: AccountJson.Options));
            return (await answer.EnsureSuccessStatusCode().Content.ReadFromJsonAsync<T>(AccountJson.Options))!;
        }
    }

    /// <summary>A client without threads of its own, so that 200 of them measure the server and not themselves.</summary>
    sealed class Walker : IDisposable
    {
        readonly NetManager _manager;
        readonly PacketCrypto _crypto;
        readonly TicketResponseDto _ticket;
        readonly long _character;
        readonly string _map;
        /// <summary>
        /// The three buffers are reused for each message: plain text going out, the sealed frame,
        /// and what comes in. That works because one thread drives a walker and each message is
        /// finished before the next begins.
        /// </summary>
        readonly byte[] _message = new byte[ProtocolInfo.MaxPacketSize];
        readonly byte[] _frame = new byte[ProtocolInfo.MaxPacketSize + PacketCrypto.Overhead];
        readonly byte[] _opened = new byte[ProtocolInfo.MaxPacketSize + PacketCrypto.Overhead];
        NetPeer? _peer;
        bool _inWorld;
        double _nextMove, _nextPing, _now, _pingAt;
        float _x, _y;
        readonly double _angle;

        public Walker(TicketResponseDto ticket, long character, string map)
        {
            (_ticket, _character, _map) = (ticket, character, map);
            // The character's number serves as the starting angle, so walkers head in different
            // directions.
            _angle = character;
            _crypto = new PacketCrypto(Convert.FromBase64String(ticket.SessionKey), isServer: false);
            var listener = new EventBasedNetListener();
            listener.PeerConnectedEvent += Shake;
            listener.NetworkReceiveEvent += Receive;
            _manager = new NetManager(listener) { AutoRecycle = true, IPv6Enabled = false };
            // Port 0 lets the system choose a free port, which many clients on one machine need.
            _manager.StartInManualMode(0);
            _manager.Connect("127.0.0.1", int.Parse(ticket.Endpoint.Split(':')[1]), ProtocolInfo.ConnectionKey);
        }

        public List<double> Pings { get; } = [];
        public double Received { get; private set; }

        public void Dispose()
        {
            _manager.Stop();
            _crypto.Dispose();
        }

        public void Step(float elapsed, double now)
        {
            _now = now;
            _manager.PollEvents();
            if (_inWorld && now >= _nextMove)
            {
                _nextMove = now + 50;
                // The heading turns one radian in 3 seconds. Steps of 0.25 every 50 ms make 5
                // units a second, so the walk is a circle with a radius of about 15 that closes
                // after some 19 seconds.
                var turn = _angle + now / 3000;
                _x += (float)Math.Cos(turn) * 0.25f;
                _y += (float)Math.Sin(turn) * 0.25f;
                Send(new MoveInputPacket { X = _x, Y = _y }, DeliveryMethod.Unreliable);
            }

            if (_inWorld && now >= _nextPing)
            {
                _nextPing = now + 1000;
                _pingAt = now;
                var writer = new PacketWriter(_message);
                writer.WriteByte((byte)ClientOpcode.Ping);
                writer.WriteLong(0);
                Seal(writer.Written, DeliveryMethod.Unreliable);
            }

            // Comes last so that what was queued above leaves in this round and not in the next,
            // which would lengthen the measured pings.
            _manager.ManualUpdate(elapsed);
        }

        void Shake(NetPeer peer)
        {
            _peer = peer;
            var writer = new PacketWriter(_message);
            new HandshakePacket
            {
                Ticket = _ticket.Ticket,
                ServerId = _ticket.ServerId,
                CharacterId = _character,
                ViewRadius = 22,
            }.Write(ref writer);
            // Sent directly and not through Seal: the handshake is the one message that goes out
            // unsealed.
            peer.Send(writer.Written, 0, DeliveryMethod.ReliableOrdered);
        }

        void Receive(NetPeer peer, NetPacketReader reader, byte channel, DeliveryMethod delivery)
        {
            var length = reader.AvailableBytes;
            Received += length;
            reader.GetBytes(_opened, length);
            // The first message counts as the answer to the handshake by its mere arrival and is
            // not opened. The walker then asks to be taken to its map.
            if (!_inWorld)
            {
                _inWorld = true;
                Send(new ChatMessagePacket { Text = "/go " + _map }, DeliveryMethod.ReliableOrdered);
                return;
            }

            // Opens the frame in place, behind its counter; a negative result means it could not
            // be opened, and it is dropped.
            if (_crypto.Open(_opened.AsSpan(0, length), _opened.AsSpan(PacketCrypto.CounterLength)) < 0) return;
            var body = new ArraySegment<byte>(_opened, PacketCrypto.CounterLength + 1, length);
            var message = new PacketReader(body);
            switch ((ServerOpcode)_opened[PacketCrypto.CounterLength])
            {
                case ServerOpcode.Pong:
                    // Both times are those of a round's start, so a ping sent in the round at 6000
                    // ms and answered by the one at 6006 counts as 6 ms, the loop's sleep
                    // included.
                    if (_now > WarmUp) Pings.Add(_now - _pingAt);
                    break;
                case ServerOpcode.ZoneChanged:
                    // Takes over the place the server chose, so that the next moves continue from
                    // there and not from the old map's coordinates.
                    var zone = PacketPart.Read<ZoneChangedPacket>(ref message);
                    (_x, _y) = (zone.X, zone.Y);
                    break;
            }
        }

        void Send<T>(T packet, DeliveryMethod delivery)
            where T : struct, IClientPacket
        {
            var writer = new PacketWriter(_message);
            packet.Write(ref writer);
            Seal(writer.Written, delivery);
        }

        void Seal(ReadOnlySpan<byte> message, DeliveryMethod delivery)
        {
            var length = _crypto.Seal(message, _frame, delivery != DeliveryMethod.Unreliable);
            // Only the sealed length is sent, since the buffer may hold remains of a longer frame
            // behind it. Shake must have stored the peer before.
            _peer!.Send(_frame.AsSpan(0, length), 0, delivery);
        }
    }
}
