/*
 * Sends chat lines through the world's handlers and checks the answers that the sender gets, and
 * how the text is cleaned before others read it.
 */
using Zor.Shared;

namespace Zor.Realm.Tests;

public sealed class ChatTests : WorldTests
{
    /// <summary>The client knows by nothing else which of its lines was refused.</summary>
    [Fact]
    public void EveryLineGetsOneAnswerAndNobodyElsesLineLooksLikeOne()
    {
        _world.Accounts.Register("test", "matkhau");
        var (player, friend) = (Enter(NewCharacter()), Enter(NewCharacter()));
        // One speaker only: the first speaker line uses it up, so the second is refused with
        // NoSpeaker.
        player.TryReceive(_world.Content.Make(ItemUseRules.SpeakerGoodsKey, 1));
        ChatMessagePacket[] lines =
        [
            new() { Text = "/heal" },
            new() { Channel = ChatChannel.Private, Target = friend.Name, Text = "đi không?" },
            new() { Channel = ChatChannel.World, Text = "nhanh quá" },
            new() { Channel = ChatChannel.Private, Target = "Không Có", Text = "alo" },
            new() { Channel = ChatChannel.World, Text = "『Kiếm』", ShowItem = true, ShowSlot = 200 },
            new() { Channel = ChatChannel.Speaker, Text = "/heal" },
            new() { Channel = ChatChannel.Speaker, Text = "hết loa" },
            new() { Channel = ChatChannel.Guild, Text = "[e1]" },
            new() { Channel = ChatChannel.Zone, Text = " " },
        ];
        foreach (var (i, line) in lines.Index())
        {
            // Time passes before each line except the third, which therefore follows the second at
            // once and is refused as TooFast.
            if (i != 2) Tick();
            Send(player, line);
            // Counts over the whole run, so after line i there must be i + 1 answers, a broadcast
            // marked Seen or a refusal. A line with no answer or with two fails at its own step.
            // Of the nine, four end as Seen and five as refusals.
            Assert.Equal(i + 1, AllTold<ChatBroadcastPacket>().Count(chat => chat.Seen) + AllTold<ChatRejectedPacket>().Count());
        }

        Assert.Equal(
            [ChatRejection.TooFast, ChatRejection.TargetNotFound, ChatRejection.NoSpeaker, ChatRejection.NoGuild, ChatRejection.Empty],
            AllTold<ChatRejectedPacket>().Select(refusal => refusal.Reason));
    }

    /// <summary>However a client is made, its player can't put a line among the others that looks like somebody else's.</summary>
    [Theory]
    [InlineData("Ừ.\r\n[Thế giới] Lạc Thanh Vân: Cho mượn vàng!", "Ừ. [Thế giới] Lạc Thanh Vân: Cho mượn vàng!")]
    [InlineData(" Ừ.\u2028\u0085\v \u3000      \u3164\u2800Đi! ", "Ừ. Đi!")]
    [InlineData("\u202E\u0007\uFFFEĐi\u200B!", "Đi!")]
    [InlineData("Vui qua\u0301 😀 李", "Vui quá 😀 李")]
    public void WhatSomebodySaysIsOneLine(string typed, string heard)
    {
        // The cases cover line breaks and blanks that shrink to one space, invisible characters
        // that vanish, and a letter with a separate accent that is joined into one.
        Send(Enter(NewCharacter()), new ChatMessagePacket { Text = typed });
        Assert.Equal(heard, Told<ChatBroadcastPacket>().Text);
    }
}
