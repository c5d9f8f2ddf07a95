using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class TradeTests : ServiceTest
{
    readonly TradePanel _trade = new();

    public TradeTests()
    {
        Show(_trade);
        _trade.Bind([Goods("BinhHPBe", 20), new SlotView(ItemKind.Armor, 1, 1, 10, 0), new SlotView(ItemKind.Armor, 2, 1, 10, 0)]);
        _trade.Apply(new TradeStatePacket { PartnerName = "Lan" });
    }

    void ClickBag(int column) => Script.Click(_trade.Bounds.X + 30 + 56 * column, _trade.Bounds.Y + 310);

    [Fact]
    public void Quick_changes_add_up_and_a_refusal_takes_them_back()
    {
        ClickBag(1);
        ClickBag(2);
        ClickBag(0);
        // Of the stack one less, then the button that puts it in.
        Script.Click(_trade.Bounds.Center.X - 128, _trade.Bounds.Center.Y - 10);
        Script.Click(_trade.Bounds.Center.X, _trade.Bounds.Center.Y + 40);
        Assert.True(_trade.TakeOffer(out var slots, out var quantities, out _));
        Assert.Equal([1, 2, 0], slots);
        Assert.Equal([0, 0, 19], quantities.Select(quantity => (int)quantity));

        // Neither the partner's own changes nor somebody else's refusal answers it.
        _trade.Apply(new TradeStatePacket { PartnerName = "Lan", TheirGold = 5 });
        _trade.Rejected(TradeRejection.Declined);
        ClickBag(2);
        Assert.True(_trade.TakeOffer(out slots, out _, out _));
        Assert.Equal([1, 0], slots);

        _trade.Rejected(TradeRejection.ItemBound);
        ClickBag(1);
        Assert.True(_trade.TakeOffer(out slots, out _, out _));
        Assert.Equal([1], slots);
    }

    [Fact]
    public void The_question_how_many_is_answered_also_after_a_press_beside_it()
    {
        ClickBag(0);
        Script.Click(_trade.Bounds.X + 100, _trade.Bounds.Y + 250);
        Script.Type("7");
        Script.Press(Key.Return);
        Assert.True(_trade.TakeOffer(out _, out var quantities, out _));
        Assert.Equal(7, Assert.Single(quantities));
    }

    [Fact]
    public void Leaving_ends_the_trade_whatever_the_server_still_says()
    {
        _trade.Close();
        _trade.Apply(new TradeStatePacket { PartnerName = "Lan" });
        Assert.False(_trade.Visible);
        Assert.True(_trade.TakeCancel());
        _trade.ServerClosed();
        _trade.Apply(new TradeStatePacket { PartnerName = "Mai" });
        Assert.True(_trade.Visible);
    }

    [Theory]
    [InlineData("", 0)]
    [InlineData("1.000,000 ", 1_000_000)]
    [InlineData("999999999999999999999", 100_000_000)]
    [InlineData("-5", -1)]
    [InlineData("12a", -1)]
    public void Gold_is_read_as_people_write_it(string text, long gold) => Assert.Equal(gold, TradeText.ParseGold(text));
}
