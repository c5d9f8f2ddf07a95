/*
 * Checks the rules of social life: the masking of bad words in chat, which names a character may
 * bear, and what guild and VIP levels bring. The chat tests share one filter built from three
 * words and one reserved piece. The guild and VIP tests read plain lookups at the levels where the
 * answer changes and just outside the allowed range.
 */
using Xunit;

namespace Zor.Shared.Tests;

public class SocialTests
{
    static readonly ChatFilter Filter = ChatFilter.FromWords(["xấu", "xấuxí", "đen"], ["quantri"]);

    /// <summary>
    /// Up to two signs may stand between the letters and are masked with them, but three break the
    /// word, and spaces stay visible. A word inside a longer one is left alone.
    /// </summary>
    [Theory]
    [InlineData("Đồ XẤU!", "Đồ ***!")]
    [InlineData("x ấ u quá", "* * * quá")]
    [InlineData("x..ấ--u", "*******")]
    [InlineData("x...ấu", "x...ấu")]
    [InlineData("xấuhổ, txấu", "xấuhổ, txấu")]
    [InlineData("xấu xí", "*** **")] // the longest word first
    [InlineData("DEN", "***")]
    [InlineData("xa\u0302\u0301u", "***")] // the same letters, not composed
    public void Bad_words_are_masked_as_whole_words(string text, string masked)
    {
        Assert.Equal(masked, Filter.Mask(text));
        // No input holds a star, so a star in the expected text means that something was masked.
        Assert.Equal(masked.Contains('*'), Filter.IsDirty(text));
    }

    [Fact]
    public void What_is_no_character_does_no_harm()
    {
        // .NET throws when it normalises a lone surrogate, so such characters have to become
        // U+FFFD first; the bad word behind them is still found.
        Assert.Equal("a\ufffd\ufffd ***", Filter.Mask("a\ud800\ufffe xấu"));
        Assert.False(CharacterNameRules.IsValid(CharacterNameRules.Normalize("Phong\ufffe")));
    }

    [Fact]
    public void Reserved_pieces_spoil_a_name_anywhere()
    {
        // Spaces and case do not hide a reserved piece, even with letters before it and digits
        // after; the other name has "Văn" between the two halves.
        Assert.False(Filter.IsCleanName("BéQuan Tri99"));
        Assert.True(Filter.IsCleanName("Quan Văn Trị"));
        ConfigFaults.Check("""{ "words": ["a"], "reserved": ["b"] }""", "[\"b\"]", "§[]", "bảng \"reserved\" rỗng",
            json => ChatFilter.Parse(json));
    }

    [Theory]
    [InlineData("Lý Phong", true)]
    [InlineData("Lý  Phong", false)]
    [InlineData("Lý_Phong", false)]
    [InlineData("Lý Phong ", false)]
    [InlineData("Mây1", false)]
    [InlineData("ếếếếếếếếếếếếếếếếếế", false)] // 18 letters, but 54 bytes
    public void Names_are_words_of_letters(string name, bool valid) =>
        Assert.Equal(valid, CharacterNameRules.IsValid(name));

    [Fact]
    public void Guilds_grow_by_level()
    {
        // The cap starts at 20 and grows by 3 a level up to 6 (20 + 5 × 3 = 35), by 4 up to 15 (35
        // + 9 × 4 = 71) and by 5 up to 20 (71 + 5 × 5 = 96). Level 0 has none, and 25 counts as
        // 20.
        Assert.Equal([0, 20, 23, 35, 39, 71, 76, 96, 96], new[] { 0, 1, 2, 6, 7, 15, 16, 20, 25 }.Select(GuildRules.MemberCap));
        // The cost is the square of the level times 100000: 19 × 19 gives 36100000. Level 20 is
        // the last and costs 0.
        Assert.Equal([0, 100000, 36100000, 0], new[] { 0, 1, 19, 20 }.Select(GuildRules.UpgradeCost));
        var joined = DateTimeOffset.UnixEpoch;
        Assert.Equal(TimeSpan.Zero, GuildRules.EventLockLeft(joined, null, joined));
        // The lock lasts 24 hours, so 1 is left after 23; with null as the second time there is
        // none.
        Assert.Equal(TimeSpan.FromHours(1), GuildRules.EventLockLeft(joined, joined, joined.AddHours(23)));
        Assert.True(GuildRules.CompareRoster(GuildRank.Officer, 0, "b", GuildRank.Member, 9, "a") < 0);
        // With equal rank and number the name decides, ignoring case; by character codes "B" would
        // come before "a".
        Assert.True(GuildRules.CompareRoster(GuildRank.Member, 9, "a", GuildRank.Member, 9, "B") < 0);
    }

    [Fact]
    public void Vip_levels_bring_their_counts()
    {
        Assert.Equal([0, 20, 40, 60, 80, -1], new[] { 2, 3, 9, 10, 11, 20 }.Select(VipPerks.FreeTeleportsPerDay));
        Assert.Equal([0, 50, 60, 100], new[] { 3, 7, 9, 13 }.Select(VipPerks.ChestBonusPercent));
        Assert.Equal([0, 5, 10, 20], new[] { 5, 6, 10, 15 }.Select(VipPerks.RevivesInPlacePerDay));
        // Levels outside the range, such as -1, give an empty list instead of an exception.
        Assert.Equal([0, 0, 4, 2, 0], new[] { -1, 1, 5, 12, 13 }.Select(level => VipPerks.NewAt(level).Length));
    }
}
