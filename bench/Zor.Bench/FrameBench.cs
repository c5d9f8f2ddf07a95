/*
 * Runs the real client against a server that lives in this process. CrowdedLine takes the place of
 * the transport: it answers the handshake, spawns the crowd and then sends movement, while Frame
 * does by hand what the host would do in one frame. Run joins, warms up for 300 frames, and takes
 * the median of Frame and of Paint alone. Then it shuts the client down, clears the scene and
 * paints as many bare sprites with the same Paint for comparison.
 */
using System.Collections;
using System.Numerics;
using System.Runtime.CompilerServices;
using Zor.Client;
using Zor.Engine;
using Zor.Gallery;
using Zor.Shared;

namespace Zor.Bench;

/// <summary>
/// A whole frame of the running game on its busiest day: 50 dressed players and 150 monsters walk about in view, with
/// messages, names, health and the GUI; everything but what the driver does. Beside it as many bare sprites.
/// </summary>
static class FrameBench
{
    /// <summary>
    /// Someone(0) gets id 1, which is Me, so the client's own character is one of the 50 players.
    /// </summary>
    const int Players = 50, Entities = 200, Me = 1;
    const string Map = "LongThanh";

    public static void Run()
    {
        SampleWorld.Load();
        var line = new CrowdedLine();
        // The client gets the same line that Run holds, so Run can read Steps from it afterwards.
        var client = new ZorClient { MakeTransport = () => line };
        client.Launch();
        client.Flow.ToConnecting();
        var ticket = new TicketResponseDto("vé", "s1", "Cụm 1", "127.0.0.1:1", 0, Convert.ToBase64String(new byte[32]));
        // JoinServer is a routine, so joining goes on only as Frame calls Routines.Tick.
        Routines.Start(JoinServer(client, ticket, new CharacterSummaryDto(1, "Lan")));

        // The delegate is made once; naming client.DrawGui inside Frame would make a new one for
        // each frame and spoil the count of bytes.
        Action drawGui = client.DrawGui;
        var order = new PaintOrder();
        QuadList world = new(), screen = QuadList.Screen;
        // Figures are read and dressed in the background at first.
        for (var i = 0; i < 300; i++)
        {
            // The clock moves on by 5 seconds over the 300 frames, and the pauses give background
            // work at least 1.5 seconds of real time.
            Frame();
            Thread.Sleep(5);
        }

        // Steps rises only after the handshake, once the client no longer accepts plaintext. At
        // zero the figures would be those of a client that never got into the world, so there is
        // no point in going on.
        if (line.Steps == 0) throw new InvalidOperationException("the world was never entered");
        var (frame, bytes) = Measure.Median(Frame);
        var (painting, _) = Measure.Median(Paint);
        // The counts are those of the last Paint and the last Frame. They are taken here because
        // painting the bare sprites fills the world list anew.
        int sprites = world.Count, texts = screen.Count;
        client.Shutdown();
        // Walks over a copy, as destroying a root can change the list of roots.
        foreach (var root in SceneObject.Roots.ToArray()) root.Destroy();

        Camera.Main = new Camera { Size = 11, Position = new Vector3(0, 16, -4), Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, 1.31f) };
        var sprite = Sprite.Whole(new Texture(64, 64), 64);
        for (var i = 0; i < sprites; i++)
            _ = new SceneObject("Bare") { LocalPosition = new Vector3(i % 20 - 10, 0, i / 20 % 16 - 8), Renderer = new SpriteRenderer { Sprite = sprite } };
        var (bare, _) = Measure.Median(Paint);
        Console.WriteLine($"frame: {frame:0.00} ms for {Entities} entities in the running game ({bytes} bytes), {painting:0.00} of it for {sprites} sprites "
            + $"and {texts} pieces of names and GUI follow; as many bare sprites take {bare:0.00} ms");
        foreach (var root in SceneObject.Roots.ToArray()) root.Destroy();
        Camera.Main = null;

        // The order matters: the clock moves first so that all ticks see the same time, and
        // painting comes after them so that it shows where they have put things. The step is fixed
        // at 1/60 second, so a slow machine plays the same game as a fast one.
        void Frame()
        {
            Clock.Frame++;
            Clock.Delta = Clock.UnscaledDelta = 1 / 60.0;
            Clock.Now += Clock.Delta;
            Clock.Unscaled += Clock.Delta;
            client.FrameTick();
            Routines.Tick();
            client.LateFrameTick();
            CanvasRoot.LateTickAll();
            Paint();
            screen.Clear();
            CanvasRoot.PaintAll(screen);
            Gui.Run(drawGui);
            Device.NextFrame();
        }

        // Reads Camera.Main anew each time, because the client's camera gives way to the bench's
        // own. Without a camera the list stays empty.
        void Paint()
        {
            world.Clear();
            if (Camera.Main is not { } camera) return;
            var view = WorldPainter.ToScreen(camera, Screen.Width, Screen.Height);
            order.Sort(camera);
            // Objects with a MeshRenderer are left out, so the count of sprites to match holds
            // only what WorldQuads adds.
            for (var i = 0; i < order.Count; i++)
                if (order[i].Renderer is not MeshRenderer) WorldQuads.Add(world, order[i], view, Screen.Width, Screen.Height);
        }
    }

    /// <summary>
    /// Gives access to a method of ZorClient that isn't public. The first parameter is the object
    /// it is called on; name and signature must match the method there, or the call throws at run
    /// time.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "JoinServer")]
    static extern IEnumerator JoinServer(ZorClient client, TicketResponseDto ticket, CharacterSummaryDto character);

    /// <summary>A server that lets in at once and tells twenty times a second where everybody is.</summary>
    sealed class CrowdedLine : IGameTransport
    {
        /// <summary>
        /// One buffer serves all packets, so the receiver has to be done with the span when
        /// onPacket returns: the next packet overwrites it.
        /// </summary>
        readonly byte[] _buffer = new byte[ProtocolInfo.MaxPacketSize];
        bool _knocked;

        public int Steps { get; private set; }
        public bool IsConnected { get; private set; }
        public float SecondsSilent => 0;
        public long BytesReceived => 0;
        public long BytesSent => 0;
        public bool AcceptPlaintext { get; set; }

        public void Connect(string endpoint, string ticket, string serverId, long characterId) => IsConnected = true;
        public void UseSessionKey(byte[] key) { }
        public void SendHandshake(ReadOnlySpan<byte> payload) => _knocked = true;
        public void SendReliable(ReadOnlySpan<byte> payload) { }
        public void SendUnreliable(ReadOnlySpan<byte> payload) { }
        public void Flush() { }
        public void Disconnect() => IsConnected = false;
        public void Dispose() => IsConnected = false;

        /// <summary>
        /// The poll after a handshake brings the answer and all spawns, and clears _knocked so that
        /// they come once. Later polls send movement when Clock.Frame divides by 3, which is 20
        /// times a second at 60 frames.
        /// </summary>
        public bool Poll(PacketHandler onPacket)
        {
            if (_knocked)
            {
                _knocked = false;
                // The answer goes out as unsealed and what follows as sealed, so the client must
                // have left plaintext behind before TellSteps begins.
                Tell(onPacket, new HandshakeResultPacket { Accepted = true, EntityId = Me, MapKey = Map, MapDisplayName = "Minh Sa Địa Thành" }, isSealed: false);
                for (var i = 0; i < Entities; i++) Tell(onPacket, Someone(i));
            }
            else if (!AcceptPlaintext && Clock.Frame % 3 == 0) TellSteps(onPacket);
            return true;
        }

        void Tell<T>(PacketHandler onPacket, T packet, bool isSealed = true) where T : struct, IServerPacket
        {
            var writer = new PacketWriter(_buffer);
            packet.Write(ref writer);
            onPacket(writer.Written, isSealed);
        }

        void TellSteps(PacketHandler onPacket)
        {
            Steps++;
            // Begins at 1, so the client's own character is never moved from here. The other 199
            // are split by the packet's limit: with a limit of 50, say, the counts would be 50,
            // 50, 50 and 49.
            for (var first = 1; first < Entities; first += EntityStateBatchPacket.MaxEntitiesPerPacket)
            {
                var count = Math.Min(EntityStateBatchPacket.MaxEntitiesPerPacket, Entities - first);
                var writer = new PacketWriter(_buffer);
                new EntityStateBatchPacket { Count = (byte)count }.WriteHeader(ref writer);
                for (var i = first; i < first + count; i++)
                {
                    // The place is fixed and only X swings around it: Steps 0 adds 3, Steps 30
                    // adds 0 and Steps 60 adds 3 again, so a walk there and back takes 60 steps or
                    // 3 seconds.
                    var (x, y) = Place(i);
                    EntityStateBatchPacket.WriteEntity(ref writer, new EntityStatePacket
                    {
                        EntityId = i + 1,
                        X = x + MathF.Abs(Steps % 60 - 30) * 0.1f,
                        Y = y,
                        Direction = (Direction8)(i % 8),
                        StateId = CharacterState.Run,
                    });
                }

                onPacket(writer.Written, true);
            }
        }

        /// <summary>All stand in view around the middle of the map.</summary>
        static (float X, float Y) Place(int i) => i == 0 ? (32, 24) : (15 + i % 20 * 1.6f, 15 + i / 20 * 1.8f);

        /// <summary>
        /// Players leave Kind at its default. The remainders spread the looks: ten monster figures,
        /// twelve armours and hats, and a mount for one player in five.
        /// </summary>
        static EntitySpawnPacket Someone(int i)
        {
            var (x, y) = Place(i);
            var one = new EntitySpawnPacket { EntityId = i + 1, Name = "Bạn " + i, Level = 9, Hp = 70, MaxHp = 90, X = x, Y = y };
            return i >= Players
                ? one with { Kind = EntityKind.Monster, SpriteId = (ushort)(1 + i % 10), AnimId = (ushort)(1 + i % 10) }
                : one with { Sex = (Sex)(1 + i % 2), Faction = new FactionId(1), ArmorItemId = (ushort)(2 + i % 12 * 4), HatItemId = (ushort)(1 + i % 12 * 4), WeaponItemId = (ushort)(1 + i), MountId = (ushort)(i % 5 == 0 ? 201 : 0) };
        }
    }
}
