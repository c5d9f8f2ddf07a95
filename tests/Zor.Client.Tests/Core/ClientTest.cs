/*
 * Runs a real ZorClient against a local FileServer and FakeTransport connections, with time that
 * moves only through Frame. The constructor prepares the service and launches the client. Enter
 * then goes the whole way into the world: Knock starts the sign-in and waits for the handshake,
 * LetIn plays the server's answer, and Until turns frames until the client is playing. After that,
 * tests feed messages with Hear and read the results from the properties.
 */
using System.Collections;
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Text.Json;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>A whole client without a window: the test is the account service, the game server and the clock.</summary>
public abstract class ClientTest : DataFolderTest
{
    protected const int Me = 7;
    protected const string GoodKey = "AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA=";
    const double FrameSeconds = 1 / 60.0;

    internal readonly FileServer Service = new();
    /// <summary>
    /// Each connection attempt adds one, and Server is the latest; before the first attempt Server
    /// throws.
    /// </summary>
    internal readonly List<FakeTransport> Connections = [];
    protected readonly ZorClient Client;

    protected ClientTest()
    {
        HomeService.Begin(_ => Service.Url);
        Offer(GoodKey);
        Client = new ZorClient
        {
            MakeTransport = () =>
            {
                Connections.Add(new FakeTransport());
                return Connections[^1];
            },
        };
        Client.Launch();
        // Set after Launch, so it replaces whatever Launch leaves there.
        LoginToken(Client) = "token";
    }

    internal FakeTransport Server => Connections[^1];
    protected AppScreen ScreenNow => Flow(Client).Screen;
    protected string Message => Flow(Client).Message;
    protected string Notice => Client.Connection.Notice.Message;
    protected WorldView World => WorldOf(Client)!;

    public override void Dispose()
    {
        // Routines stop first, so none goes on against a client or service that has been shut
        // down.
        Routines.StopAll();
        Client.Shutdown();
        Service.Dispose();
        base.Dispose();
    }

    /// <summary>What the account service gives whoever wants to enter.</summary>
    protected void Offer(string sessionKey, string ticket = "vé") => Service.Put("/auth/enter", JsonSerializer.Serialize(
        new EnterResponseDto("", new CharacterSummaryDto(1, "Lan"), new TicketResponseDto(ticket, "s1", "Một", "127.0.0.1:1", 0, sessionKey)),
        AccountJson.Options));

    protected void Frame(double seconds = FrameSeconds)
    {
        // The clock moves before the ticks, so they all see the new time. Frame(5) ticks once with
        // both deltas at 5, then leaves UnscaledDelta at 1/60.
        Clock.Frame++;
        (Clock.Delta, Clock.UnscaledDelta) = (seconds, seconds);
        Clock.Now += seconds;
        Clock.Unscaled += seconds;
        Client.FrameTick();
        Routines.Tick();
        Client.LateFrameTick();
        Device.NextFrame();
        // A longer time stands for many frames, not for a slow one.
        Clock.UnscaledDelta = Math.Min(seconds, FrameSeconds);
    }

    /// <summary>Calls to the account service take their real time; all else goes by the frames.</summary>
    protected void Until(Func<bool> reached, double frameSeconds = FrameSeconds)
    {
        // The limit is ten seconds of real time, however much game time the frames add.
        var watch = Stopwatch.StartNew();
        while (!reached())
        {
            Assert.True(watch.Elapsed.TotalSeconds < 10, $"still on {ScreenNow}: {Message}\n{string.Join('\n', Logged)}");
            Frame(frameSeconds);
            // Gives the account service's threads time to answer between frames.
            Thread.Sleep(1);
        }
    }

    protected void StartEntering() => Routines.Start(EnterWorldFlow(Client));

    /// <summary>Signs in up to the open handshake.</summary>
    protected void Knock()
    {
        // An earlier connection doesn't count, so Knock also works for signing in again. The count
        // is tested first, since Server needs at least one connection.
        var before = Connections.Count;
        StartEntering();
        Until(() => Connections.Count > before && Server.Sent.Count > 0);
    }

    protected void Enter()
    {
        Knock();
        LetIn();
        Until(() => ScreenNow == AppScreen.Playing);
        // Drops what was sent while entering, so a test sees only what follows.
        Server.Sent.Clear();
    }

    /// <summary>The server's answer and the own character, in one datagram after the other.</summary>
    protected void LetIn(ushort role = 0)
    {
        Server.Receive(
            new HandshakeResultPacket { Accepted = true, EntityId = Me, MapKey = "thon", MapDisplayName = "Thôn", ZoneIndex = 1, ReconnectGraceSeconds = 45 },
            isSealed: false);
        // Carries the entity id that the handshake has just assigned, which marks it as the
        // player's own character.
        Server.Receive(Spawn(Me) with { ArchetypeId = role });
    }

    protected static EntitySpawnPacket Spawn(int id, EntityKind kind = EntityKind.Player, float x = 10, float y = 10) =>
        new() { EntityId = id, Kind = kind, Name = "E" + id, Level = 3, X = x, Y = y, Hp = 50, MaxHp = 50 };

    /// <summary>Handles one message now.</summary>
    protected void Hear<T>(T packet) where T : struct, IServerPacket
    {
        Server.Receive(packet);
        Frame();
    }

    /// <summary>
    /// The field accessors return references, which lets the constructor assign the login token.
    /// Names are resolved at run time, so a renamed member fails only when called.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_flow")] static extern ref ScreenFlow Flow(ZorClient client);
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_world")] static extern ref WorldView? WorldOf(ZorClient client);
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_loginToken")] protected static extern ref string LoginToken(ZorClient client);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "EnterWorldFlow")] static extern IEnumerator EnterWorldFlow(ZorClient client);
}
