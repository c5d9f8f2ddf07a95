using Zor.Shared;

namespace Zor.Realm.Tests;

/// <summary>What is written is what happens, also when somebody does two things at once.</summary>
public sealed class DealTests : WorldTests
{
    [Fact]
    public void WhoAcceptsAnInvitationJoinsItsSender()
    {
        var (first, second, player) = (Enter(NewCharacter()), Enter(NewCharacter()), Enter(NewCharacter()));
        foreach (var inviter in new[] { first, second })
        {
            _world.GuildHall.Found(inviter, "Bang " + inviter.Name);
            Send(inviter, new GuildIntentPacket { Action = GuildAction.Invite, Target = player.Name });
            Send(inviter, new PartyIntentPacket { Action = PartyAction.Invite, Target = player.Name });
        }

        // Who has grown tired of waiting alone in the party founds it anew.
        Send(first, new PartyIntentPacket { Action = PartyAction.Leave });
        Send(player, new GuildIntentPacket { Action = GuildAction.Accept, Target = first.Name });
        Send(player, new PartyIntentPacket { Action = PartyAction.Accept, Target = first.Name });
        Assert.Equal(first.Guild, player.Guild);
        Assert.Equal([first, player], player.Party!.Members.Keys);
    }
}
