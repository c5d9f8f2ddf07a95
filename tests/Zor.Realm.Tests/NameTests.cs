/*
 * Tests which names are refused because they look like another's, and what happens to a name after
 * it is changed. Requests go in as packets, as from a client, while Characters.Rename and
 * GuildHall.Found prepare the scene directly. A player who renames himself by packet is given the
 * card "TheDoiTen" first.
 */
using Zor.Shared;

namespace Zor.Realm.Tests;

public sealed class NameTests : WorldTests
{
    /// <summary>"Đàm Thị Hiền" has a character and a guild already.</summary>
    [Theory]
    [InlineData("Đàm Thị Hiện", RenameResult.Ok)]
    [InlineData("Nguye\u0302\u0303n Tho\u031B\u0323", RenameResult.Ok)]
    [InlineData("李小龙传奇", RenameResult.Ok)]
    [InlineData("Đàm Thị Hie\u0302\u0300n", RenameResult.NameTaken)]
    [InlineData("ĐÀM  THỊ HIỀN\u200B\u3164", RenameResult.NameTaken)]
    [InlineData("Đàm Thị Hie\u0302\u0300\u0300n", RenameResult.InvalidName)] // Its second mark hides behind the first.
    [InlineData("Ðàm Thị Hiền", RenameResult.InvalidName)] // An Icelandic letter.
    [InlineData("Đàm Thị Нiền", RenameResult.InvalidName)] // A Russian one.
    [InlineData("Đàm Th\u0323ị Hiền", RenameResult.InvalidName)] // No Vietnamese h has a dot.
    [InlineData("\u3164\u3164\u3164\u3164\u3164", RenameResult.InvalidName)]
    [InlineData("Đàm Thị Hlền", RenameResult.NameTaken)] // With a small L.
    [InlineData("Thợ Rèn Thiết Tâm", RenameResult.NameTaken)] // A smith.
    [InlineData("Cổ Mộ Vương", RenameResult.NameTaken)] // A boss.
    public void NobodyCanLookLikeSomebodyElse(string name, RenameResult result)
    {
        // Taken means that the name reads like an existing one: capitals, doubled spaces and
        // invisible signs make no difference. Invalid means that its letters or marks are not
        // accepted at all, whoever may have the name.
        var (player, other) = (Enter(NewCharacter()), Enter(NewCharacter()));
        _world.Characters.Rename(other.Data, "Đàm Thị Hiền");
        _world.GuildHall.Found(other, "Đàm Thị Hiền".Normalize(System.Text.NormalizationForm.FormD)); // As guilds of old may have it.
        _world.Sheet.Reach(player, GuildRules.LevelToCreate);
        // Both cards are given beforehand, so that a refusal can only come from the name.
        foreach (var card in new[] { "TheDoiTen", GuildRules.FoundingCardKey }) player.TryReceive(_world.Content.Make(card));
        Send(player, new GuildIntentPacket { Action = GuildAction.Create, Target = name });
        // Guilds follow the same rule as characters. Where the name is good, the player's own
        // guild bears it by now, and that must not stop him from taking it himself.
        Assert.Equal(result == RenameResult.Ok, player.Guild != null);
        Send(player, new RenameIntentPacket { Name = name });
        Assert.Equal(result, Told<RenameResultPacket>().Result);
    }

    /// <summary>Out of sight nobody reads the new name.</summary>
    [Fact]
    public void WhoHasANewNameStillHearsTheOldOne()
    {
        var (player, friend) = (Enter(NewCharacter()), Enter(NewCharacter()));
        // Kept before the change, because friend.Name gives the new name afterwards.
        var old = friend.Name;
        _world.Characters.Rename(friend.Data, "Tên Mới");
        Send(player, new ChatMessagePacket { Channel = ChatChannel.Private, Target = old, Text = "Còn đó không?" });
        // The message sent to the old name arrives, and its line shows the new one.
        Assert.Equal("Tên Mới", Told<ChatBroadcastPacket>().Target);
        Send(player, new RequestPlayerInfoPacket { Name = old });
        // The answer about a player repeats the name that was asked for, so the one who asked can
        // match it.
        Assert.True(HasRead(ServerOpcode.PlayerInfo, old));
    }

    /// <summary>Or the guild would take in somebody who no longer exists.</summary>
    [Fact]
    public void ANewNameTakesAlongWhatTheOldOneAskedFor()
    {
        var (president, player) = (Enter(NewCharacter()), Enter(NewCharacter()));
        _world.GuildHall.Found(president, "Bang Đón Khách");
        Send(player, new GuildIntentPacket { Action = GuildAction.Apply, Target = "Bang Đón Khách" });
        player.TryReceive(_world.Content.Make("TheDoiTen"));
        Send(player, new RenameIntentPacket { Name = "Tên Mới" });
        // The application was made under the old name; the president accepts it under the new one,
        // the only one he can read now.
        Send(president, new GuildIntentPacket { Action = GuildAction.AcceptApplication, Target = "Tên Mới" });
        Assert.Same(president.Guild, player.Guild);
    }

    /// <summary>Or the invitation on the screen could not be accepted any more.</summary>
    [Fact]
    public void OthersReadTheNewNameAtOnceAndNobodyTakesAnOldOne()
    {
        var (player, other) = (Enter(NewCharacter()), Enter(NewCharacter()));
        var first = player.Name;
        Send(player, new FriendIntentPacket { Action = FriendAction.Invite, Target = other.Name });
        foreach (var name in new[] { "Tên Hai", "Tên Ba" })
        {
            // Each change of name needs a card of its own.
            player.TryReceive(_world.Content.Make("TheDoiTen"));
            Send(player, new RenameIntentPacket { Name = name });
            Assert.True(HasRead(ServerOpcode.FriendRequests, name));
        }

        // After two changes the first name and "Tên Hai" are both still closed to others, but the
        // player himself may go back to his first.
        foreach (var name in new[] { first, "Tên Hai" }) Assert.True(_world.Characters.IsTaken(name, other.Data));
        Assert.False(_world.Characters.IsTaken(first, player.Data));
    }
}
