/*
 * Plays through the rules of parties, invitations, applications and blocking against a world that
 * runs inside the test. Each test lets fresh characters enter, sends their intent packets one
 * after another, and then reads either the players' own data or the packets that were told to
 * them. The world and its clock `_now` are shared by the steps of a test, so the order of the
 * sends is the scenario itself. Where a party is needed, the first invitation founds it for its
 * sender.
 */
using Zor.Shared;

namespace Zor.Realm.Tests;

public sealed class PartyTests : WorldTests
{
    /// <summary>Whoever did the most and picks up first, each finds what the own quest asks for.</summary>
    [Fact]
    public void ASharedHuntServesTheQuestsOfAll()
    {
        var (hunter, friend) = (Enter(NewCharacter()), Enter(NewCharacter()));
        Send(hunter, new PartyIntentPacket { Action = PartyAction.Invite, Target = friend.Name });
        Send(friend, new PartyIntentPacket { Action = PartyAction.Accept });
        var quest = _world.Content.Quests.All.First(quest => quest.Drops.Count > 0);
        // The quest starts at a count of 0 for the friend, while the kills below are credited to
        // the hunter.
        friend.Data.Quests[quest.Id] = 0;
        _world.Content.Monsters.TryGet(quest.Drops[0].MonsterKey, out var kind);
        var camp = new SpawnPoint(hunter.Zone.Map, kind!, hunter.X, hunter.Y, 1, SpawnPoint.Once);
        for (var i = 0; i < 40; i++)
        {
            var monster = _world.Monsters.Spawn(hunter.Zone, camp);
            _world.Fight.Hurt(monster, monster.Hp, hunter);
            _world.Bury(monster, hunter);
        }

        // The pile ids are tried blindly from 1 to 80, and the hunter reaches for each one first.
        // If a pile served just the first finder, the friend would go short.
        for (var pile = 1; pile <= 80; pile++)
            foreach (var finder in new[] { hunter, friend }) Send(finder, new PickupIntentPacket { PileId = pile });
        // An exact match fails on a count that falls short as well as on one that runs past the
        // target.
        Assert.Equal(quest.TargetCount, friend.Data.Quests[quest.Id]);
    }

    /// <summary>The healer has struck nobody, and can't bend down for the seal. Who lay there before the fight had no part in it.</summary>
    [Fact]
    public void WhoFallsInTheFightWithAKingHasHisShare()
    {
        var (hunter, healer, idler) = (Enter(NewCharacter()), Enter(NewCharacter()), Enter(NewCharacter()));
        _world.Content.Quests.TryGet("ViVuaKhongTen", out var quest);
        foreach (var friend in new[] { healer, idler })
        {
            Send(hunter, new PartyIntentPacket { Action = PartyAction.Invite, Target = friend.Name });
            Send(friend, new PartyIntentPacket { Action = PartyAction.Accept });
            friend.Data.Quests[quest!.Id] = 0;
        }

        _world.Content.Monsters.TryGet(quest!.Drops[0].MonsterKey, out var kind);
        var king = _world.Monsters.Spawn(hunter.Zone, new SpawnPoint(hunter.Zone.Map, kind!, hunter.X, hunter.Y, 0, SpawnPoint.Once));
        // The order of the four blows is the point: the idler falls before the king has been hit,
        // the healer after the first hit and before the last.
        Strike(idler, idler.Hp, idler);
        Strike(king, 1, hunter);
        Strike(healer, healer.Hp, king);
        // The king's life is read at this moment, so the blow takes exactly what the first hit
        // left.
        Strike(king, king.Hp, hunter);
        _world.Bury(king, hunter);
        // One king yields one quest item for the fallen healer and none for the idler, though both
        // are in the party and have the quest open.
        Assert.Equal((1, 0), (healer.CountOf(quest.TargetKey), idler.CountOf(quest.TargetKey)));
        Assert.Equal((true, false), (healer.Data.Experience > 0, idler.Data.Experience > 0));

        void Strike(Entity victim, int damage, Entity striker)
        {
            // The clock moves on before the blow lands, so no two blows share a moment and the
            // world can tell what came before the fight.
            _world.Tick(_now += GameServer.TickSeconds);
            _world.Fight.Hurt(victim, damage, striker);
        }
    }

    /// <summary>He has founded a party by inviting somebody who doesn't answer.</summary>
    [Fact]
    public void WhoIsAloneInHisPartyCanAskToJoinAnother()
    {
        var (leader, mate, loner) = (Enter(NewCharacter()), Enter(NewCharacter()), Enter(NewCharacter()));
        Send(leader, new PartyIntentPacket { Action = PartyAction.Invite, Target = mate.Name });
        Send(mate, new PartyIntentPacket { Action = PartyAction.Together, Target = leader.Name }); // Who is invited need not ask.
        // The invited character is never heard of again, which leaves the loner as the sole member
        // of a party he founded.
        Send(loner, new PartyIntentPacket { Action = PartyAction.Invite, Target = Enter(NewCharacter()).Name });
        // He names an ordinary member, yet the application is answered by the leader in the next
        // step.
        Send(loner, new PartyIntentPacket { Action = PartyAction.Together, Target = mate.Name });
        Send(leader, new PartyIntentPacket { Action = PartyAction.AcceptApplication, Target = loner.Name });
        // Leader, mate and loner make 3. Without a party the left side is null, which fails too.
        Assert.Equal(3, loner.Party?.Members.Count);
    }

    /// <summary>A place that somebody has left is no better for who comes next.</summary>
    [Fact]
    public void WhoHasBeenInThePartyLongestInheritsTheLead()
    {
        // The list fixes the four players. Left as a lazy query, each reading would let new
        // characters enter.
        var members = Enumerable.Range(0, 4).Select(_ => Enter(NewCharacter())).ToList();
        Join(members[1]);
        Join(members[2]);
        Send(members[1], new PartyIntentPacket { Action = PartyAction.Leave });
        // Member 3 comes in after member 1 has gone and may get the vacated place, ahead of member
        // 2 who has been there longer.
        Join(members[3]);
        Send(members[0], new PartyIntentPacket { Action = PartyAction.Leave });
        // The slice holds members 2 and 3 in that order. Going by places instead of time would
        // make member 3 the leader and turn the ranks round.
        Assert.Equal([PartyRank.Leader, PartyRank.Member], members[2..].Select(member => member.Party!.Members[member]));

        void Join(Player member)
        {
            Send(members[0], new PartyIntentPacket { Action = PartyAction.Invite, Target = member.Name });
            Send(member, new PartyIntentPacket { Action = PartyAction.Accept });
        }
    }

    /// <summary>Before the answer the one signs in again, and the other one's line is lost for a moment.</summary>
    [Fact]
    public void AnInvitationGoesOnWaiting()
    {
        var (player, friend) = (Enter(NewCharacter()), Enter(NewCharacter()));
        Send(player, new PartyIntentPacket { Action = PartyAction.Invite, Target = friend.Name });
        Send(Enter(NewCharacter()), new PartyIntentPacket { Action = PartyAction.Invite, Target = friend.Name });
        _world.Remove(player);
        // Signing in again makes a new player object from the same data, so the variable has to
        // follow it. The invitation must be found by name, as the object that sent it is gone.
        player = Enter(player.Data);
        Enter(friend.Data);
        // Two invitations were told when they were sent, and both are told again when the friend
        // comes back: 2 + 2 = 4.
        Assert.Equal(4, AllTold<PartyInvitePacket>().Count());
        // With two invitations waiting, the name decides which one is accepted.
        Send(friend, new PartyIntentPacket { Action = PartyAction.Accept, Target = player.Name });
        Assert.Equal(2, player.Party?.Members.Count);

        // Those of others have ended with it, as on the screen.
        Send(player, new PartyIntentPacket { Action = PartyAction.Leave });
        Send(friend, new PartyIntentPacket { Action = PartyAction.Leave });
        Enter(friend.Data);
        // The count runs on over the whole test, so an unchanged 4 means that this return repeated
        // no invitation.
        Assert.Equal(4, AllTold<PartyInvitePacket>().Count());
    }

    /// <summary>His client still shows whoever waited when the line broke.</summary>
    [Fact]
    public void WhoComesBackReadsThatNobodyWaitsToJoinAnyMore()
    {
        var (leader, applicant) = (Enter(NewCharacter()), Enter(NewCharacter()));
        // An unanswered invitation is enough to give the leader a party that somebody can apply
        // to.
        Send(leader, new PartyIntentPacket { Action = PartyAction.Invite, Target = Enter(NewCharacter()).Name });
        Send(applicant, new PartyIntentPacket { Action = PartyAction.Apply, Target = leader.Name });
        _world.Lose(leader, _now);
        // The applicant goes while the leader's line is down, so the leader can't hear of it until
        // he returns.
        _world.Remove(applicant);
        Enter(leader.Data);
        var list = LastList(ServerOpcode.PartyApplications);
        // The list has to be sent even when it is empty. Sending nothing would leave the old name
        // on the returning client's screen.
        Assert.Equal(0, PartyApplicationsPacket.ReadHeader(ref list).Count);
    }

    /// <summary>
    /// Covers both directions: the player has asked one of the two and has been asked by the other,
    /// and then blocks both.
    /// </summary>
    [Fact]
    public void WhoIsBlockedCanNoLongerAnswerNorWaitForAnAnswer()
    {
        var (player, other, third) = (Enter(NewCharacter()), Enter(NewCharacter()), Enter(NewCharacter()));
        Send(player, new FriendIntentPacket { Action = FriendAction.Invite, Target = other.Name });
        Send(third, new FriendIntentPacket { Action = FriendAction.Invite, Target = player.Name });
        foreach (var blocked in new[] { other, third })
            Send(player, new FriendIntentPacket { Action = FriendAction.Block, Target = blocked.Name });
        Send(other, new FriendIntentPacket { Action = FriendAction.Accept, Target = player.Name });
        Assert.Empty(player.Data.Friends);
        // Blocking also clears the request on the side of the one who made it, not just the
        // player's own view of it.
        Assert.Empty(third.Data.FriendsAsked);
    }

    /// <summary>
    /// The friend is lost but not removed by the test, and a private message serves as the probe:
    /// it must be refused as if nobody of that name were there.
    /// </summary>
    [Fact]
    public void WhoHasLostTheConnectionIsOfflineToFriends()
    {
        var (player, friend) = (Enter(NewCharacter()), Enter(NewCharacter()));
        _world.Lose(friend, _now);
        Send(player, new ChatMessagePacket { Channel = ChatChannel.Private, Target = friend.Name, Text = "Còn đó không?" });
        Assert.Equal(ChatRejection.TargetNotFound, Told<ChatRejectedPacket>().Reason);
    }

    [Fact]
    public void WhoAcceptsAnInvitationJoinsItsSender()
    {
        var (first, second, player) = (Enter(NewCharacter()), Enter(NewCharacter()), Enter(NewCharacter()));
        foreach (var inviter in new[] { first, second })
        {
            // The guild is named after its founder, so the two guilds get different names.
            _world.GuildHall.Found(inviter, "Bang " + inviter.Name);
            Send(inviter, new GuildIntentPacket { Action = GuildAction.Invite, Target = player.Name });
            Send(inviter, new PartyIntentPacket { Action = PartyAction.Invite, Target = player.Name });
        }

        // Who has grown tired of waiting alone in the party founds it anew, and who waits himself gives up his own.
        Send(player, new PartyIntentPacket { Action = PartyAction.Invite, Target = Enter(NewCharacter()).Name });
        // The first inviter leaves the party he waited in, and his invitation must still hold when
        // the player accepts it below.
        Send(first, new PartyIntentPacket { Action = PartyAction.Leave });
        Send(player, new GuildIntentPacket { Action = GuildAction.Accept, Target = first.Name });
        Send(player, new PartyIntentPacket { Action = PartyAction.Accept, Target = first.Name });
        Assert.Equal(first.Guild, player.Guild);
        // The player has left the party he founded himself, and the inviter stands first in the
        // new one.
        Assert.Equal([first, player], player.Party!.Members.Keys);
    }
}
