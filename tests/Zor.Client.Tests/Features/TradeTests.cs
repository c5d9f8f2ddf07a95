/*
 * Plays one side of a trade against a TradePanel: scripted clicks and keys change the offer, Apply
 * and Rejected bring the server's answers, and TakeOffer and TakeCancel hand out what the client
 * would send. The constructor shows the panel, binds a bag of three slots and opens a trade with a
 * first state packet, so the tests begin with an empty offer. Most checks are about the time
 * between sending an offer and hearing of it, when the panel's own picture runs ahead of the
 * server's.
 */
using System.Numerics;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class TradeTests : ServiceTest
{
    readonly TradePanel _trade = new();
    readonly SlotView[] _bag;

    public TradeTests()
    {
        Show(_trade);
        // Column 0 is a stack of 20, which makes the panel ask how many; the two pieces of armour
        // go in at one click, with quantity 0.
        _trade.Bind(_bag = [Goods("BinhHPBe", 20), new SlotView(ItemKind.Armor, 1, 1, 10, 0), new SlotView(ItemKind.Armor, 2, 1, 10, 0)]);
        _trade.Apply(new TradeStatePacket { PartnerName = "Lan" });
    }

    Vector2 GoldField => _trade.Bounds.Position + new Vector2(100, 250);

    /// <summary>
    /// The click puts the keyboard into the gold field, and Return makes the typed sum part of the
    /// offer.
    /// </summary>
    void SetGold(string sum)
    {
        Script.Click(GoldField.X, GoldField.Y);
        Script.Type(sum);
        Script.Press(Key.Return);
    }

    /// <summary>
    /// Columns are 56 apart and the first is hit 30 from the left edge, so column 2 is clicked at
    /// 142.
    /// </summary>
    void ClickBag(int column) => Script.Click(_trade.Bounds.X + 30 + 56 * column, _trade.Bounds.Y + 310);

    [Fact]
    public void Quick_changes_add_up_and_a_refusal_takes_them_back()
    {
        ClickBag(1);
        ClickBag(2);
        ClickBag(0);
        // Of the stack one less, then the button that puts it in.
        Script.Click(_trade.Bounds.Center.X - 128, _trade.Bounds.Center.Y - 10);
        // The question starts at the whole stack, so one step less gives the 19 expected below.
        Script.Click(_trade.Bounds.Center.X, _trade.Bounds.Center.Y + 40);
        Assert.True(_trade.TakeOffer(out var slots, out var quantities, out _));
        Assert.Equal([1, 2, 0], slots);
        Assert.Equal([0, 0, 19], quantities.Select(quantity => (int)quantity));

        // Neither the partner's own changes nor somebody else's refusal answers it.
        _trade.Apply(new TradeStatePacket { PartnerName = "Lan", TheirGold = 5 });
        // The offer is still unanswered here, so the next click takes slot 2 out of [1, 2, 0] and
        // leaves [1, 0].
        _trade.Rejected(TradeRejection.Declined);
        ClickBag(2);
        Assert.True(_trade.TakeOffer(out slots, out _, out _));
        Assert.Equal([1, 0], slots);

        // This refusal does answer the offer: the panel falls back to what the server last
        // granted, which is nothing, and the next click starts again from an empty offer.
        _trade.Rejected(TradeRejection.ItemBound);
        ClickBag(1);
        Assert.True(_trade.TakeOffer(out slots, out _, out _));
        Assert.Equal([1], slots);
    }

    [Theory]
    [InlineData("less", 2000)]
    [InlineData("as before, and locked", 0)]
    [InlineData("nothing", 0)]
    public void The_next_offer_begins_with_what_the_server_grants(string answer, long granted)
    {
        SetGold("5000");
        Assert.True(_trade.TakeOffer(out _, out _, out var gold));
        Assert.Equal(5000, gold);
        if (answer == "less") _trade.Apply(new TradeStatePacket { PartnerName = "Lan", MyGold = 2000 });
        // Locking and unlocking with the gold still at 0 answers the offer too, so the 5000 must
        // be gone.
        if (answer.EndsWith("locked"))
            foreach (var flags in new[] { TradeFlags.MyLocked, default })
                _trade.Apply(new TradeStatePacket { PartnerName = "Lan", Flags = flags });
        // With no answer for five seconds the sum counts as not granted.
        if (answer == "nothing") Clock.Now += 5;
        _trade.Bind(_bag);
        // Another change is needed, as TakeOffer has something to hand out only when the offer
        // differs from what was sent.
        ClickBag(1);
        Assert.True(_trade.TakeOffer(out _, out _, out gold));
        Assert.Equal(granted, gold);
    }

    [Fact]
    public void Late_answers_undo_nothing_that_was_done_since()
    {
        ClickBag(1);
        _trade.TakeOffer(out _, out _, out _);
        ClickBag(2);
        _trade.TakeOffer(out _, out _, out _);
        // Answers only the first of two offers. Slot 2 went in later and must stay, hence [1, 2]
        // below.
        _trade.Apply(new TradeStatePacket { PartnerName = "Lan", Mine = [new() { BagSlot = 1 }] });
        SetGold("30");
        Assert.True(_trade.TakeOffer(out var slots, out _, out _));
        Assert.Equal([1, 2], slots);

        // The same offer in another order, while the next sum is typed.
        Script.Click(GoldField.X, GoldField.Y);
        Script.Type("70");
        // The order of the slots is taken over from the server, but the half-typed 70 survives the
        // packet, and the last 0 makes it 700.
        _trade.Apply(new TradeStatePacket { PartnerName = "Lan", MyGold = 30, Mine = [new() { BagSlot = 2 }, new() { BagSlot = 1 }] });
        Script.Type("0");
        Script.Press(Key.Return);
        Assert.True(_trade.TakeOffer(out slots, out _, out var gold));
        Assert.Equal([2, 1], slots);
        Assert.Equal(700, gold);
    }

    [Fact]
    public void The_question_how_many_is_answered_also_after_a_press_beside_it()
    {
        ClickBag(0);
        // This point lies in the gold field. The open question keeps the keyboard, so the 7
        // becomes the quantity and not a sum.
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
        // A state that was still on its way must not reopen the window. Only after ServerClosed
        // does a state packet count as a new trade.
        _trade.Apply(new TradeStatePacket { PartnerName = "Lan" });
        Assert.False(_trade.Visible);
        Assert.True(_trade.TakeCancel());
        _trade.ServerClosed();
        _trade.Apply(new TradeStatePacket { PartnerName = "Mai" });
        Assert.True(_trade.Visible);
    }

    /// <summary>
    /// Dots, commas and blanks are skipped, an empty text is 0, sums are cut to 100,000,000, and -1
    /// stands for text that is no sum, a negative number included.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("1.000,000 ", 1_000_000)]
    [InlineData("999999999999999999999", 100_000_000)]
    [InlineData("-5", -1)]
    [InlineData("12a", -1)]
    public void Gold_is_read_as_people_write_it(string text, long gold) => Assert.Equal(gold, TradeText.ParseGold(text));
}
