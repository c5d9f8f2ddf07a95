/*
 * Checks the events of the client at three levels: the book that stores and reckons, the panel
 * that turns clicks into orders and results into messages, and the whole client with its notices
 * about opened boxes. The first two are made directly and fed with packets, while the last enters
 * a game and hears them from the server. One shared detail supplies the costs and prices.
 */
using System.Runtime.CompilerServices;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class EventTests : ClientTest
{
    const string Npc = "ThanY";

    /// <summary>
    /// A box takes 3 of goods 70 and 2 of goods 71, and the shop sells both.
    /// </summary>
    static readonly EventDetailPacket Detail = new()
    {
        Id = 1,
        NpcKeys = [Npc],
        Cost = [new() { GoodsId = 70, Count = 3 }, new() { GoodsId = 71, Count = 2 }],
        Shop = [new() { GoodsId = 70, Gems = 4 }, new() { GoodsId = 71, Gems = 5 }],
    };

    static readonly EventRewardItem Hat = new() { Kind = ItemKind.Armor, ItemId = 9, Count = 3 };

    static LiveEventsPacket Listed(params long[] ids) =>
        new() { Events = [.. ids.Select(id => new LiveEventInfo { Id = id, Type = LiveEventType.CollectExchange, StartsAtUnix = 100, EndsAtUnix = 200 })] };

    static string Name(ItemKind kind, ushort id) => kind + " " + id;

    [Fact]
    public void The_book_keeps_what_belongs_to_listed_events()
    {
        var book = new EventBook();
        book.Apply(Detail);
        book.Apply(new TopUpGiftDetailPacket { Id = 2 });
        // The details came before the list. The list then decides what stays: event 1 does, gift 2
        // goes.
        book.Apply(Listed(1));
        Assert.False(book.TryGetGift(2, out _));
        book.Apply(new EventResultPacket { EventId = 1, MyBoxes = 6 });
        Assert.True(book.TryGet(1, out _, out var detail));
        Assert.Equal(6, detail.MyBoxes);
        // The start belongs to the event and the end doesn't: it runs at 100 and 199, but not at
        // 99 or 200.
        Assert.Equal([0, 1, 1, 0], new[] { 99L, 100, 199, 200 }.Select(now => book.RunningAtNpc(Npc, now).Count));
        book.Apply(Listed(3));
        Assert.False(book.TryGetDetail(1, out _));
    }

    [Fact]
    public void Boxes_are_counted_and_priced_by_their_materials()
    {
        // 10 of goods 70 are enough for 3 boxes and 5 of goods 71 for 2, so the scarcer one
        // decides.
        Assert.Equal(2, EventBook.Craftable(Detail, id => id == 70 ? 10 : 5));
        // 3 times 4 gems and 2 times 5 gems.
        Assert.Equal(22, EventBook.BoxPrice(Detail));
        // One material isn't sold here, so there is no price, rather than a sum of the rest.
        Assert.Equal(0, EventBook.BoxPrice(Detail with { Shop = [Detail.Shop[0]] }));
    }

    [Fact]
    public void Tiers_tell_their_ranks_and_rewards()
    {
        // Without an upper rank the tier is open and reads "trở đi"; an upper rank equal to the
        // lower names a single one. An item that comes once has no number before it.
        EventRankTier tier = new() { From = 4, MinBoxes = 3, Gold = 1000, Gems = 5, Items = [Hat, Hat with { Count = 1 }] };
        Assert.Equal("Hạng 4 trở đi (từ 3 hộp): 3 Armor 9 + Armor 9 + 5 ngọc + 1 000 vàng", EventBook.TierLine(tier, Name));
        Assert.Equal("hạng 4", EventBook.TierName(tier with { To = 4 }));
        Assert.Equal("hạng 4–9", EventBook.TierName(tier with { To = 9 }));
    }

    /// <summary>
    /// At most two units are told and the rest is dropped: 3700 seconds are an hour, a minute and
    /// 40 seconds that go unsaid.
    /// </summary>
    [Theory]
    [InlineData(59, "dưới 1 phút")]
    [InlineData(60, "1 phút")]
    [InlineData(3700, "1 giờ 1 phút")]
    [InlineData(90_000, "1 ngày 1 giờ")]
    public void Times_are_told_in_their_largest_units(int seconds, string text) => Assert.Equal(text, EventPanel.Span(seconds));

    [Fact]
    public void Orders_are_cut_to_what_one_message_may_ask()
    {
        var panel = new EventPanel();
        panel.Open(1, Npc);
        // Crafting is cut to 999 and buying to 9999, while an order for none isn't queued. Orders
        // leave in the order they were given.
        panel.Craft(1500);
        panel.Buy(70, 12_000);
        panel.Craft(0);
        Assert.True(panel.TakeIntent(out var craft));
        Assert.True(panel.TakeIntent(out var buy));
        Assert.Equal((EventAction.Craft, 999, Npc), (craft.Action, craft.Count, craft.NpcKey));
        Assert.Equal((EventAction.Buy, 70, 9999), (buy.Action, buy.GoodsId, buy.Count));
        Assert.False(panel.TakeIntent(out _));
    }

    [Fact]
    public void A_purchase_that_failed_is_not_covered_up_by_the_next_of_the_same_click()
    {
        var panel = new EventPanel();
        panel.Open(1, Npc);
        panel.Buy(70, 3);
        panel.Buy(71, 2);
        panel.Apply(new EventResultPacket { EventId = 1, Action = EventAction.Buy, Rejection = EventRejection.BagFull });
        panel.Apply(new EventResultPacket { EventId = 1, Action = EventAction.Buy });
        // The success of the second purchase arrives last, but the failure of the first stays to
        // be read until something is bought again.
        Assert.Equal(EventBook.Describe(EventRejection.BagFull), Message(panel));
        panel.Buy(70, 3);
        panel.Apply(new EventResultPacket { EventId = 1, Action = EventAction.Buy });
        Assert.Equal("Đã mua.", Message(panel));

        [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_message")] static extern ref string Message(EventPanel panel);
    }

    [Fact]
    public void An_opened_box_tells_all_it_held_and_nothing_of_the_box_before()
    {
        Enter();
        Hear(new LootGainedPacket { Source = LootSource.Box, Items = [Hat] });
        Assert.Equal("Nhận được: +3 Vật phẩm", Notice);
        Hear(new ItemUsedPacket { GoldGained = 5000 });
        // Both packets tell of one box, so the gold joins the items already shown.
        Assert.Equal("Nhận được: +3 Vật phẩm, +5,000 vàng", Notice);

        // The other way round the items come last, and must not turn up with the next box.
        Hear(new LootGainedPacket { Source = LootSource.Box, Items = [Hat] });
        // After a pause of 4 the items no longer count as part of the box that follows.
        Frame(4);
        Hear(new ItemUsedPacket { GemsGained = 2 });
        Assert.Equal("Nhận được: +2 ngọc", Notice);
    }
}
