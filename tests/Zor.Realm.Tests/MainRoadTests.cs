/*
 * Walks the whole way of a new player against a running realm: register, choose a server, create a
 * character, enter by ticket, see another arrive, walk and leave. The steps build on each other,
 * as the token, the ticket and the other's position are each used by later ones.
 */
using Zor.Shared;

namespace Zor.Realm.Tests;

public class MainRoadTests
{
    [Fact]
    public async Task FromRegistrationToWalkingBesideAnother()
    {
        await using var realm = new TestRealm();
        var login = await realm.Call<LoginResponseDto>("/auth/register", new LoginRequestDto("lyminhlong", "matkhau"));
        var servers = await realm.Call<ServerListDto>("/servers");
        var server = Assert.Single(servers.Reply!.Servers);
        var token = login.Reply!.Token;
        // An account without a character gets a status instead of entry, so the same call is made
        // again after the creation.
        Assert.Equal("need_character", (await realm.Ticket(token)).Status);

        var created = await realm.Call<CharacterSummaryDto>(
            "/characters", new CreateCharacterRequestDto(server.ServerId, "Lý Minh Long", "Long", "Martial", "Male"), token);
        Assert.Equal("Võ Sĩ", created.Reply!.BaseClassName);

        using var first = await TestPlayer.Enter(await realm.Ticket(token));
        using var second = await realm.Enter("Ngọc Hoa");
        // The first spawn a player reads is his own; the other's is then picked out by entity id.
        var own = await first.Next<EntitySpawnPacket>();
        Assert.Equal((first.EntityId, "Lý Minh Long"), (own.EntityId, own.Name));
        var vitals = await first.Next<StatChangedPacket>(stats => stats.EntityId == first.EntityId);
        Assert.Equal((vitals.MaxHp, vitals.MaxMp), (vitals.Hp, vitals.Mp));
        var other = await first.Next<EntitySpawnPacket>(spawn => spawn.EntityId == second.EntityId);
        Assert.Equal("Ngọc Hoa", other.Name);

        second.Send(new MoveInputPacket { X = other.X + 0.3f, Y = other.Y, Direction = Direction8.E });
        var seen = await first.NextState(second.EntityId, state => state.X > other.X);
        // The position may come back slightly rounded, hence the tolerance of 0.011.
        Assert.Equal(other.X + 0.3f, seen.X, 0.011f);

        second.Send(ClientOpcode.Leave);
        var gone = await first.Next<EntityDespawnPacket>();
        Assert.Equal((second.EntityId, DespawnReason.LeftWorld), (gone.EntityId, gone.Reason));

        // A step that comes after the farewell must not bring back a ghost.
        first.Forget();
        second.Send(new MoveInputPacket { X = other.X, Y = other.Y });
        // That nothing comes can only be seen by waiting; 400 ms give the realm time to handle the
        // step.
        await Task.Delay(400);
        Assert.DoesNotContain(ServerOpcode.EntitySpawn, first.Waiting);
        Assert.Equal("", realm.Log);
    }
}
