/*
 * Calls the client's sending methods directly and counts which packets leave, so it covers the
 * rules between a press and the network: limits on the rate, waiting for an answer, and the need
 * for a character in the world. The fake server collects packets in Sent, and Take returns one
 * kind but clears all of them, so each count starts anew. The last tests check how a player or
 * monster is chosen as target.
 */
using System.Runtime.CompilerServices;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class IntentTests : ClientTest
{
    [Fact]
    public void Item_details_are_asked_for_once_and_not_in_a_flood()
    {
        Enter();
        Frame(10);
        for (var slot = 0; slot < 150; slot++) AskDetail(Client, (byte)slot, false);
        // These fifty are still waiting in line, so asking again must not queue them twice.
        for (var waiting = 100; waiting < 150; waiting++) AskDetail(Client, (byte)waiting, false);
        // After ten quiet seconds a burst of 100 may leave at once. The rest go at 40 a second: 20
        // in the next half second, and the last 30 need 0.75.
        Assert.Equal(100, Server.Take<RequestItemDetailPacket>().Count);
        Frame(0.5);
        Assert.Equal(20, Server.Take<RequestItemDetailPacket>().Count);
        // A little more than the time for thirty, whatever the clock has summed up so far.
        Frame(0.76);
        Assert.Equal(149, Server.Take<RequestItemDetailPacket>()[^1].Slot);

        // What was asked while the line was down is not asked after it.
        Server.IsConnected = false;
        // Asks for a worn item, which was not asked for above, so it cannot be taken for a repeat.
        AskDetail(Client, 1, true);
        Server.IsConnected = true;
        Frame();
        Assert.Empty(Server.Take<RequestItemDetailPacket>());
    }

    [Fact]
    public void Intents_need_a_character_in_the_world_and_zones_only_a_connection()
    {
        Knock();
        Server.Sent.Clear();
        SendParty(Client, PartyAction.Leave, "");
        AskZones(Client);
        // The party packet is dropped, not kept for later; the zone list needs no character and
        // leaves.
        Assert.Equal([(byte)ClientOpcode.RequestZoneList], Server.Sent.Select(packet => packet[0]));
        LetIn();
        Until(() => ScreenNow == AppScreen.Playing);
        Server.Sent.Clear();
        SendParty(Client, PartyAction.Invite, null);
        // A null name must not throw; the packet equals one whose target was never set.
        Assert.Equal(new PartyIntentPacket { Action = PartyAction.Invite }, Server.Take<PartyIntentPacket>().Single());
    }

    [Fact]
    public void What_costs_something_is_asked_for_once_until_it_is_answered()
    {
        Enter();
        // Counts packets of every kind since the last count and then clears them, so anything else
        // the client sends reliably would be counted too.
        int Sent(params Action[] presses)
        {
            foreach (var press in presses) press();
            var count = Server.Sent.Count;
            Server.Sent.Clear();
            return count;
        }

        void Upgrade() => SendGuild(Client, GuildAction.Upgrade, "");
        void Learn(int skill) => SendLearn(Client, skill);
        void Give(PetAction action) => SendPet(Client, action, 1, 0, 3, "");
        var guild = new GuildStatePacket { GuildId = 1, GuildLevel = 1 };
        Hear(guild);
        Assert.Equal(1, Sent(Upgrade, Upgrade));
        // Somebody has joined: that is no answer.
        Hear(guild with { MemberCount = 2 });
        Assert.Equal(0, Sent(Upgrade));
        // The higher level is the answer, but presses stay blocked for a moment so that a quick
        // second click does not pay the new price. Half a second later one goes through.
        Hear(guild with { GuildLevel = 2 });
        // The price has only just changed.
        Assert.Equal(0, Sent(Upgrade));
        Frame(0.5f);
        Assert.Equal(1, Sent(Upgrade, Upgrade));
        // A refusal is an answer as well, and frees the button without that pause.
        Hear(new GuildRejectedPacket { Reason = GuildRejection.NotEnoughFund });
        Assert.Equal(1, Sent(Upgrade));

        // Each skill waits on its own: 1 and 2 leave, the second 1 does not.
        Assert.Equal(2, Sent(() => Learn(1), () => Learn(2), () => Learn(1)));
        // A refused cast is no answer either.
        Hear(new SkillRejectedPacket { Reason = SkillRejection.NoTarget, SkillId = 1 });
        Hear(new SkillRejectedPacket { Reason = SkillRejection.NotEnoughMoney, SkillId = 2 });
        // Only skill 2 was answered, so it leaves again while 1 still waits.
        Assert.Equal(1, Sent(() => Learn(1), () => Learn(2)));

        Assert.Equal(2, Sent(() => Give(PetAction.UseExp), () => Give(PetAction.LearnBook), () => Give(PetAction.UseExp)));
        Hear(new PetStatePacket());
        // One pet state answers both earlier actions. They leave again, and of the two new presses
        // for a point only the first does: three in all.
        Assert.Equal(3, Sent(() => Give(PetAction.UseExp), () => Give(PetAction.LearnBook), () => Give(PetAction.AddPoint), () => Give(PetAction.AddPoint)));

        // An answer that got lost must not lock the button for good.
        Frame(11);
        Assert.Equal(1, Sent(() => Learn(1)));
    }

    [Fact]
    public void Who_has_left_before_the_answer_is_no_longer_waited_for()
    {
        Enter();
        Hear(Spawn(21));
        Inspect(Client, "e21");
        Assert.Equal(new RequestPlayerInfoPacket { EntityId = 21 }, Server.Take<RequestPlayerInfoPacket>().Single());
        Assert.True(Inspected(Client).Visible);
        // The packet is sent without a name, so the one in the notice must come from what the
        // client kept when it asked.
        Hear(new PlayerInfoMissingPacket());
        Assert.Equal((false, "Không tra được thông tin của e21."), (Inspected(Client).Visible, Notice));
    }

    [Fact]
    public void Players_are_picked_from_near_to_far_and_round_again()
    {
        Enter();
        // The own character stands at x 10, so the distances are 9, 3 and 5. The order is 22, 23,
        // 21, and the fourth press starts over at 22.
        foreach (var (id, away) in new[] { (21, 9f), (22, 3f), (23, 5f) }) Hear(Spawn(id, x: 10 + away));
        var picked = new List<int>();
        for (var press = 0; press < 4; press++)
        {
            PickPlayer(Client);
            picked.Add(Target(Client));
        }

        Assert.Equal([22, 23, 21, 22], picked);
    }

    [Fact]
    public void The_nearest_monster_in_reach_is_the_target_until_one_is_pinned()
    {
        Enter();
        // Eight away is out of reach and leaves the target at 0, which means none; six away is
        // within it.
        Hear(Spawn(30, EntityKind.Monster, x: 18));
        Assert.Equal(0, Target(Client));
        Hear(Spawn(31, EntityKind.Monster, x: 16));
        Assert.Equal(31, Target(Client));
        Pinned(Client) = true;
        // Only two away, yet the pinned target stays. Its death then has to release the pin, or 32
        // would not be chosen.
        Hear(Spawn(32, EntityKind.Monster, x: 12));
        Assert.Equal(31, Target(Client));
        Hear(new StatChangedPacket { EntityId = 31, Hp = 0, MaxHp = 50 });
        Assert.Equal(32, Target(Client));
    }

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "InspectByName")] static extern void Inspect(ZorClient client, string name);
    static PlayerInfoPanel Inspected(ZorClient client) => client.Connection.PlayerInfo;
    static ref int Target(ZorClient client) => ref client.Connection.Target.EntityId;
    static ref bool Pinned(ZorClient client) => ref client.Connection.Target.Pinned;
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "SendRequestItemDetail")] static extern void AskDetail(ZorClient client, byte slot, bool equipped);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "SendPartyIntent")] static extern void SendParty(ZorClient client, PartyAction action, string? target);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "SendGuildIntent")] static extern void SendGuild(ZorClient client, GuildAction action, string? target);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "SendLearnSkill")] static extern void SendLearn(ZorClient client, int skill);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "SendPetIntent")] static extern void SendPet(ZorClient client, PetAction action, uint pet, byte arg, int bagSlot, string name);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "SendRequestZoneList")] static extern void AskZones(ZorClient client);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "PickNearestPlayer")] static extern void PickPlayer(ZorClient client);
}
