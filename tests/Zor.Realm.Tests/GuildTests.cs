/*
 * Checks the guild's daily book-keeping and what its people are told, by sending intents to the
 * world and reading the packets that answer. Each test founds its own guild first, since
 * everything else needs a president.
 */
using Zor.Shared;

namespace Zor.Realm.Tests;

public sealed class GuildTests : WorldTests
{
    [Fact]
    public void ADayHasALimitOfDonations()
    {
        var player = Enter(NewCharacter());
        _world.GuildHall.Found(player, "Bang Hào Phóng");
        player.Earn(2 * GuildRules.MaxDonationPerDay);
        var gold = player.Data.Gold;
        // With M as the limit: M - 100 is taken, 101 would go one over and is refused, 100 fills
        // the day exactly, and the next 100 is refused. The largest long must be refused, too,
        // without an overflow in the sum.
        Donate(GuildRules.MaxDonationPerDay - 100, 101, 100, 100, long.MaxValue);
        Assert.Equal((GuildRules.MaxDonationPerDay, gold - GuildRules.MaxDonationPerDay), (player.Guild!.Fund, player.Data.Gold));

        player.Data.Today = new DailyCounts(); // After midnight.
        // Asking for the log brings a fresh GuildStatePacket, where the count must have started
        // again at zero.
        Send(player, new GuildIntentPacket { Action = GuildAction.RequestLog });
        Assert.Equal(0, Told<GuildStatePacket>().DonatedToday);

        // What is left of this day makes no point.
        Donate(GuildRules.MaxDonationPerDay - 50, 100);
        // On the second day M - 50 is taken, and the 100 is refused as a whole instead of being
        // cut to the remaining 50. The fund thus holds 2M - 50, and the player has paid exactly
        // that.
        Assert.Equal((2 * GuildRules.MaxDonationPerDay - 50, gold + 50 - 2 * GuildRules.MaxDonationPerDay), (player.Guild!.Fund, player.Data.Gold));

        void Donate(params long[] amounts)
        {
            // The amount travels as text in Target.
            foreach (var amount in amounts) Send(player, new GuildIntentPacket { Action = GuildAction.Donate, Target = $"{amount}" });
        }
    }

    [Fact]
    public void AGuildSeesItsMembersGrowAndGo()
    {
        var (president, member) = (Enter(NewCharacter()), Enter(NewCharacter()));
        _world.GuildHall.Found(president, "Bang Đèn");
        Send(president, new GuildIntentPacket { Action = GuildAction.Invite, Target = member.Name });
        Send(member, new GuildIntentPacket { Action = GuildAction.Accept, Target = president.Name });
        _world.Sheet.Reach(member, 7);
        Assert.Equal((7, true), AsListed());
        _world.Remove(member);
        // A member who signs out keeps his row and his level; only the online mark goes.
        Assert.Equal((7, false), AsListed());

        (int Level, bool Online) AsListed()
        {
            // The reader moves on with each call, so the header and the president's row have to be
            // read before the member's.
            var reader = LastList(ServerOpcode.GuildRoster);
            GuildRosterPacket.ReadHeader(ref reader);
            GuildRosterPacket.ReadMember(ref reader); // The president comes first.
            var row = GuildRosterPacket.ReadMember(ref reader);
            return (row.Level, row.Online);
        }
    }

    [Fact]
    public void AGuildTellsWhomItDeclines()
    {
        var (president, player) = (Enter(NewCharacter()), Enter(NewCharacter()));
        _world.GuildHall.Found(president, "Bang Kén Chọn");
        Send(player, new GuildIntentPacket { Action = GuildAction.Apply, Target = "Bang Kén Chọn" });
        Send(president, new GuildIntentPacket { Action = GuildAction.DeclineApplication, Target = player.Name });
        // The declined player isn't in the guild, so he learns of it through a chat line that
        // names it.
        Assert.Contains("Bang Kén Chọn", Told<ChatBroadcastPacket>().Text);
    }
}
