using Zor.Shared;

namespace Zor.Realm.Tests;

public sealed class CompanionTests : WorldTests
{
    /// <summary>Party, guild and friend of somebody who is alone in the realm.</summary>
    [Fact]
    public void ALonePlayerFindsCompany()
    {
        var player = Enter(NewCharacter());
        _world.Sheet.Reach(player, 2);
        Tick();
        var helper = Told<PartyInvitePacket>().FromName;
        Send(player, new PartyIntentPacket { Action = PartyAction.Accept });
        Tick();
        Assert.Equal(PartyRank.Leader, player.Party?.Members[player]);

        Assert.Equal(helper, Told<GuildInvitePacket>().FromName);
        Send(player, new GuildIntentPacket { Action = GuildAction.Accept });
        Send(player, new FriendIntentPacket { Action = FriendAction.Invite, Target = helper });
        Tick();
        Assert.Equal((helper, true), (player.Guild?.President.Name, player.Guild?.WarRegistered));
        Assert.Equal([helper], player.Data.Friends);
    }
}
