using Zor.Shared;

namespace Zor.Realm.Tests;

public class GuildWarTests
{
    [Fact]
    public async Task ALoneGuildFightsTheGuards()
    {
        await using var realm = new TestRealm();
        using var player = await realm.Enter("Bang Chủ Trẻ");
        player.Say("/level 20");
        player.Say("/war 1");
        Assert.Equal("ChienTruongCoThanh", (await player.Next<ZoneChangedPacket>()).MapKey);
        await player.Next<GuildWarStatePacket>(state => state.Phase == GuildWarPhase.Fighting && !state.CanEnter);
        await player.Next<GuildWarScorePacket>(score => score.Preparing && score.MyAlive == 1);
        await player.Next<GuildWarScorePacket>(score => !score.Preparing && score.EnemyAlive == 1);
        player.Send(new GuildIntentPacket { Action = GuildAction.Leave });
        Assert.Equal(GuildRejection.InGuildWar, (await player.Next<GuildRejectedPacket>()).Reason);

        player.Say("/kill");
        var end = await player.Next<GuildWarScorePacket>(score => score.Ended);
        Assert.Equal(GuildWarResult.Lost, end.Result);
        Assert.NotEqual("ChienTruongCoThanh", (await player.Next<ZoneChangedPacket>(patience: TimeSpan.FromSeconds(12))).MapKey);
        var after = await player.Next<GuildWarStatePacket>(state => state.Phase == GuildWarPhase.Closed && state.Boxes == 1);
        Assert.Equal(GuildWarResult.Lost, Assert.Single(after.History).Result);
        Assert.Equal("", realm.Log);
    }

    [Fact]
    public async Task OnlyTestAccountsCommandTheRealm()
    {
        await using var realm = new TestRealm();
        using var player = await TestPlayer.Enter(await realm.Ticket(await realm.NewCharacter("Khách Thường", account: "khach")));
        player.Say("/gold 999");
        Assert.Equal("/gold 999", (await player.Next<ChatBroadcastPacket>()).Text);
    }
}
