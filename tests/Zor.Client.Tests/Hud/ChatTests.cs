using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class ChatTests
{
    [Theory]
    [InlineData("hay [e5]!", "hay <sprite=4>!")]
    [InlineData("[e16][e01]", "<sprite=15><sprite=0>")]
    [InlineData("[e0][e17][e123][E5][e7", "[e0][e17][e123][E5][e7")]
    [InlineData("a<b", "a<\u200Bb")]
    public void Emotes_become_pictures_and_typed_tags_stay_text(string typed, string markup) => Assert.Equal(markup, ChatRichText.Build(typed));

    [Fact]
    public void Each_tab_shows_and_counts_its_own_lines()
    {
        var log = new ChatLog();
        foreach (var (channel, sender, target) in new[]
        {
            (ChatChannel.World, "Lan", ""), (ChatChannel.Speaker, "Lan", ""), (ChatChannel.Private, "Lan", "Toi"), (ChatChannel.Private, "TOI", "Lan"),
            (ChatChannel.Private, "Hung", "Toi"),
        })
            log.Add(channel, sender, target, "chào", seen: sender == "TOI", false, default, 0);

        Assert.Equal((2, 0, 2, 4), (log.Unread(ChatChannel.World), log.Unread(ChatChannel.Speaker), log.Unread(ChatChannel.Private), log.UnreadTotal));
        Assert.Equal(2, Count(ChatChannel.World, ""));
        Assert.Equal(2, Count(ChatChannel.Private, "lan"));
        Assert.Equal(3, Count(ChatChannel.Private, ""));
        Assert.Equal(5, Count(null, ""));

        int Count(ChatChannel? filter, string partner)
        {
            var lines = new List<ChatLog.Line>();
            log.CopyTo(lines, filter, partner, "Toi");
            return lines.Count;
        }
    }
}
