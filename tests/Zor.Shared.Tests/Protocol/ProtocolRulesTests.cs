/*
 * Fixes the results of the shared rules for prices, exchange costs, gift codes and names, and of
 * the code that splits shops, quests and friend lists into pages. The rule tests compare calls
 * with known values. The paging tests check that the pages together hold the expected entries in
 * order; shop pages also go through an assembler, which returns true once the last page completes
 * the set.
 */
namespace Zor.Shared.Tests;

public class ProtocolRulesTests
{
    /// <summary>
    /// A piece at half durability brings 29 against 57 when whole. The price stops at 1, even with
    /// negative durability and a maximum of 0, where a plain division would fail.
    /// </summary>
    [Theory]
    [InlineData(1000, 50, 100, 29)]
    [InlineData(1000, 100, 100, 57)]
    [InlineData(35, 100, 100, 2)]
    [InlineData(10, 100, 100, 1)]
    [InlineData(1000, -5, 0, 1)]
    public void Worn_equipment_sells_for_less(int price, int durability, int maximum, long expected) =>
        Assert.Equal(expected, ShopRules.SellPrice(price, durability, maximum));

    /// <summary>
    /// The price of one piece is rounded first, to at least 1, and then multiplied: 10 / 3 gives 3,
    /// times 5 is 15. The last row is 666,666,667 × 999, which needs a long.
    /// </summary>
    [Theory]
    [InlineData(10, 5, 15)]
    [InlineData(1, 4, 4)]
    [InlineData(2_000_000_000, 999, 666_000_000_333)]
    public void Consumables_sell_for_a_third(int price, int quantity, long expected) =>
        Assert.Equal(expected, ShopRules.ConsumableSellPrice(price, quantity));

    [Theory]
    [InlineData(39, 50)]
    [InlineData(40, 150)]
    [InlineData(45, 150)]
    [InlineData(90, 600)]
    public void Legendary_equipment_costs_by_level(int needLevel, int expected)
    {
        Assert.True(MaterialExchangeRules.TryOffer("ManhVoDiaCau", out var offer));
        Assert.Equal(expected, MaterialExchangeRules.CostFor(offer, needLevel));
    }

    /// <summary>
    /// The first tier takes 50, the others share the rest in whole numbers and the last also gets
    /// the remainder: with seven tiers 50 / 6 is 8, and five eights leave 10.
    /// </summary>
    [Theory]
    [InlineData(5, "50 12 12 12 14")]
    [InlineData(7, "50 8 8 8 8 8 10")]
    public void Tier_weights_sum_to_a_hundred(int tiers, string expected) =>
        Assert.Equal(expected, string.Join(' ', MaterialExchangeRules.TierWeights(tiers)));

    [Fact]
    public void A_gift_code_is_read_however_it_is_typed()
    {
        Assert.Equal("MIRKOL", GiftcodeRules.Normalize(" mirkol\t"));
        Assert.Equal(new string('A', 32), GiftcodeRules.Normalize(new string('a', 33)));
        Assert.False(GiftcodeRules.NeedsLevel("MIRKOL"));
    }

    /// <summary>
    /// The limit counts encoded bytes, not characters. In the last row the emoji no longer fits, so
    /// it goes whole, and the b behind it goes too.
    /// </summary>
    [Theory]
    [InlineData("ngắn", "ngắn")]
    [InlineData("ệệệệệệệệệệệệệệệệệệệệệệệệệệệệệệ", "ệệệệệệệệệệệệệệệệệệệệệ")]
    [InlineData("ệệệệệệệệệệệệệệệệệệệệa😀b", "ệệệệệệệệệệệệệệệệệệệệa")]
    public void A_name_is_cut_between_characters(string name, string expected) =>
        Assert.Equal(expected, PartyStatePacket.FitName(name));

    /// <summary>
    /// An empty shop still sends one page, 180 goods make no empty third page, and 400 are cut to
    /// the 360 that four pages hold.
    /// </summary>
    [Theory]
    [InlineData(0, "0")]
    [InlineData(180, "90 90")]
    [InlineData(400, "90 90 90 90")]
    public void A_shop_travels_in_pages(int goods, string sizes)
    {
        var entries = Enumerable.Range(0, goods).Select(i => new ShopEntry { ItemId = (ushort)i }).ToArray();
        var pages = ShopContentsPacket.Pages("ThoRen", entries);
        Assert.Equal(sizes, string.Join(' ', pages.Select(page => page.Entries.Length)));

        var assembler = new ShopContentsAssembler();
        var whole = new ShopContentsPacket();
        // ToList runs the Add calls here, so that whole is filled before it is read below.
        var ends = pages.Select(page => assembler.Add(page, out whole)).ToList();
        Assert.Equal(pages.Count - 1, ends.IndexOf(true));
        Assert.Equal(entries.Take(ShopRules.MaxShopEntries), whole.Entries);
    }

    [Fact]
    public void A_shop_page_out_of_order_starts_over()
    {
        var pages = ShopContentsPacket.Pages("ThoRen", new ShopEntry[200]);
        var assembler = new ShopContentsAssembler();
        // Page 2 straight after page 0 breaks the sequence, so page 1 can't complete it. Page 0
        // then starts a new one in the same assembler.
        Assert.Equal([false, false, false], new[] { pages[0], pages[2], pages[1] }.Select(p => assembler.Add(p, out _)));
        Assert.Equal([false, false, true], pages.Select(page => assembler.Add(page, out _)));
    }

    [Fact]
    public void Completed_quests_travel_as_runs()
    {
        Assert.Equal("1+2 7+1 10+0", Runs(1, 2, 3, 7, 8, 10));
        // A run is a first id and how many follow it, at most 255. Ids 1 to 256 fill the first
        // run, and 257 with 43 more reaches 300.
        Assert.Equal("1+255 257+43", Runs([.. Enumerable.Range(1, 300)]));

        // One run for every second id: more than a page holds.
        ushort[] odd = [.. Enumerable.Range(0, 700).Select(i => (ushort)(2 * i + 1)).Reverse()];
        var pages = new QuestStatePacket { Completed = odd, Today = 20250101 }.Pages();
        Assert.Equal([300, 300, 100], pages.Select(page => page.Completed.Length));
        Assert.Equal(odd.Order(), pages.SelectMany(page => page.Completed));
        Assert.All(pages, page => Assert.Equal((3, 20250101), (page.PageCount, page.Today)));

        static string Runs(params int[] ids) =>
            string.Join(' ', QuestStatePacket.Runs(ids.Select(id => (ushort)id)).Select(run => $"{run.First}+{run.More}"));
    }

    [Fact]
    public void A_page_ends_before_its_message_is_full()
    {
        var name = string.Concat(Enumerable.Repeat("ệ", 16));
        var friends = Enumerable.Range(0, 30).Select(i => new FriendEntry { Name = name, Level = (ushort)i, ClassName = name }).ToArray();
        // Split gets the measured size of each row, the header's size and the row limit, and
        // returns index ranges. Writing each range out below proves that it fits one message.
        var pages = PacketPages.Split([.. friends.Select(friend => Write(false, friend))], Write(true), FriendListPacket.FriendsPerPage);
        Assert.Equal(friends, pages.SelectMany(page => friends[page]));
        foreach (var page in pages) Write(true, friends[page]);

        // Rows of size 0 leave only the row limit to end a page. An empty list still yields one
        // empty range.
        Assert.Equal([0..20, 20..30], PacketPages.Split(new int[30], 0, 20));
        Assert.Equal([0..0], PacketPages.Split([], 0, 20));

        // Fails when the message is full.
        static int Write(bool header, params FriendEntry[] rows)
        {
            var writer = new PacketWriter(new byte[ProtocolInfo.MaxPacketSize]);
            if (header) new FriendListPacket { Count = (byte)rows.Length }.WriteHeader(ref writer);
            foreach (var row in rows) FriendListPacket.WriteFriend(ref writer, row);
            return writer.Position;
        }
    }
}
