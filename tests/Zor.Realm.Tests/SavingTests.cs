using Zor.Shared;

namespace Zor.Realm.Tests;

/// <summary>What the file holds when the realm is gone, and what players are told when it can't.</summary>
public sealed class SavingTests : WorldTests
{
    /// <summary>Whether the realm is closed or killed: a round of the quiz, a paid war, and when friends were there.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task TheRealmsEndCostsNobodyAnything(bool killed)
    {
        var player = Enter(NewCharacter());
        _world.GuildHall.Found(player, "Bang Dở Trận");
        player.Guild!.WarRegistered = true;
        _world.War.StartRegistered();
        player.Quiz = new Quiz { Index = 3, Score = 2 };
        var saved = _world.Saved();
        if (killed) _world.SaveWhenDue(_now);
        else _world.Close();
        Assert.True(await saved);

        Assert.True(Assert.Single(_database.Load<Guild>("guilds"), guild => guild.Id == player.Guild.Id).WarRegistered);
        var kept = Assert.Single(_database.Load<CharacterData>("characters"));
        Assert.Equal((3, 2), (kept.Quiz?.Index, kept.Quiz?.Score));
        Assert.InRange(DateTime.UtcNow - kept.SeenAt, TimeSpan.Zero, TimeSpan.FromMinutes(2));
    }

    /// <summary>Whoever has a record may change it at any time.</summary>
    [Fact]
    public async Task AChangeAfterASaveIsInTheNext()
    {
        var character = NewCharacter();
        foreach (var gold in new[] { 1, 2 })
        {
            character.Gold = gold;
            Assert.True(await Save());
            Assert.Equal(gold, Assert.Single(_database.Load<CharacterData>("characters")).Gold);
        }
    }

    [Fact]
    public async Task AFullDiskIsToldAndCostsNothingOnceThereIsRoom()
    {
        var player = Enter(NewCharacter());
        Assert.True(await Save());
        LimitPages(1); // It can't be less than the file has.
        player.Data.Mails.Add(new MailRecord { Body = new string('x', 100_000) });
        player.Data.Gold = 777;
        Assert.False(await Save());
        Assert.Contains("can't be written", Assert.Single(_log));
        _log.Clear();
        Tick();
        Assert.Contains("Không lưu được", Told<ChatBroadcastPacket>().Text);

        LimitPages(1_000_000);
        Assert.True(await Save());
        Tick();
        Assert.StartsWith("Đã lưu lại được", Told<ChatBroadcastPacket>().Text);
        Assert.Equal(777, Assert.Single(_database.Load<CharacterData>("characters")).Gold);

        void LimitPages(int most) => _database.Transact(connection => connection.Ask<long>($"PRAGMA max_page_count = {most}"));
    }

    async Task<bool> Save()
    {
        var saved = _world.Saved();
        await TestPlayer.Until(() =>
        {
            _world.SaveWhenDue(_now);
            return saved.IsCompleted;
        });
        return await saved;
    }
}
