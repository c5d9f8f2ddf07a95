/*
 * Echoes the time in a ping unchanged, so that the client can measure the round trip by its own
 * clock, and passes a wish to leave to the world.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Pings, and leaving.</summary>
sealed class SessionFeature(GameWorld world) : Feature(world)
{
    public override void Register(Handlers on)
    {
        on.On(ClientOpcode.Ping, (Player player, ref PacketReader reader) =>
        {
            var sentAt = reader.ReadLong();
            var writer = World.Writer();
            writer.WriteByte((byte)ServerOpcode.Pong);
            writer.WriteLong(sentAt);
            player.Send(writer.Written);
        });
        on.On(ClientOpcode.Leave, World.Leave);
    }
}
