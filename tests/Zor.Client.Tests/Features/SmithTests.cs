/*
 * Drives a blacksmith panel with scripted presses and checks what it asks of the server. The
 * constructor shows and binds the panel, places the first sword by a double click and takes the
 * quote request that follows, so a test begins with a placed item whose prices are not known yet.
 * The test then plays the server: Answer or Quote tells the levels of the holes, Bind hands over
 * the bag, and Fuse lets the time of an inlay pass. Asked takes the request that must be waiting
 * by then. A new _bag means nothing to the panel until Bind is called.
 */
using System.Numerics;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class SmithTests : ServiceTest
{
    const int Gold = 1000;

    readonly BlacksmithPanel _smith = new() { VipLevel = 5 };
    readonly ushort _gem;
    SlotView[] _bag;

    public SmithTests()
    {
        (_gem, _bag) = (GoodsId("DaPhuMaSo"), [Weapon("KiemThanhTruc"), Weapon("KiemSat")]);
        Show(_smith);
        _smith.Open(false);
        Bind();
        // Drops whatever opening and binding have asked for, so that the request checked below
        // comes from placing the sword.
        _smith.TakeRequest(out _);
        PlaceByDoubleClick(0);
        Assert.Equal(BlacksmithAction.Quote, Asked().Action);
    }

    void Bind(int gold = Gold) => _smith.Bind(_bag, [], gold, null, null);

    /// <summary>The bag begins under its title.</summary>
    void ClickList(int column) => Script.QuickClick(_smith.Bounds.X + 40 + 60 * column, _smith.Bounds.Y + 118);

    /// <summary>
    /// A single click on an item opens its menu, and a second one right after it places the item.
    /// The reset clears the state that these clicks leave in the GUI before the next ones.
    /// </summary>
    void PlaceByDoubleClick(int column)
    {
        for (var click = 0; click < 2; click++) ClickList(column);
        Gui.Reset();
        Script.Frame();
    }

    void ClickAction() => Script.Click(_smith.Bounds.Right - 60, _smith.Bounds.Bottom - 31);

    BlacksmithIntentPacket Asked()
    {
        Assert.True(_smith.TakeRequest(out var request));
        return request;
    }

    /// <summary>The work is done, and here is what the next would cost.</summary>
    void Answer(params sbyte[] holes)
    {
        _smith.Answer(BlacksmithRejection.None);
        Quote(holes);
    }

    /// <summary>
    /// A hole's number is its position among the levels: Quote(Chipped, Empty) fills hole 0 and
    /// leaves hole 1 free. An inlay costs 100 and a removal 50 in every hole, little beside the
    /// 1000 gold that Bind gives by default.
    /// </summary>
    void Quote(params sbyte[] holes) => _smith.Apply(new BlacksmithQuotePacket
    {
        Found = true,
        NextHole = BlacksmithQuotePacket.NoHole,
        Stones = [new() { ItemId = _gem, HoleFrom = 0, HoleTo = 2, Count = 9 }],
        Holes = [.. holes.Select(level => new BlacksmithHoleQuote { Level = level, InlayCost = 100, RemoveCost = 50, GemStoneIds = [_gem] })],
    });

    /// <summary>The gem lies in the bag behind the swords.</summary>
    void PlaceGem()
    {
        // The gem lands in column 2 because the bag holds two items here; with another number of
        // items the double click below would miss it.
        _bag = [.. _bag, Goods("DaPhuMaSo", 9)];
        Bind();
        PlaceByDoubleClick(2);
    }

    /// <summary>
    /// An inlay is not asked for when the button is pressed. It comes out in a frame drawn after
    /// the clock has moved on, provided that the panel still wants it.
    /// </summary>
    void Fuse()
    {
        Clock.Unscaled += 0.6;
        Script.Frame();
    }

    /// <summary>Covers the whole screen.</summary>
    sealed class Letter : IPanel
    {
        public string Name => "letter";
        public bool Visible { get; set; }
        public void Close() => Visible = false;
        /// <summary>
        /// Ignores where the pointer is, so that a visible letter covers every item below it.
        /// </summary>
        public bool ContainsMouse(Vector2 mouse) => Visible;
        public void Draw()
        {
        }
    }

    [Fact]
    public void A_tooltip_under_the_pointer_ends_when_something_opens_over_its_item()
    {
        var letter = new Letter();
        Show(letter);
        Script.Move(_smith.Bounds.X + 58, _smith.Bounds.Y + 136);
        for (var i = 0; i < 4; i++) Script.Frame();
        Assert.NotEqual(default, ItemInfoPopup.LayerRect);
        letter.Visible = true;
        for (var i = 0; i < 4; i++) Script.Frame();
        Assert.Equal(default, ItemInfoPopup.LayerRect);
    }

    /// <summary>
    /// Hole 0 holds a chipped gem, so the inlay goes to hole 1. The second half changes the bag
    /// while the next gem is still on its way.
    /// </summary>
    [Fact]
    public void A_gem_flies_into_the_item_that_was_meant_or_not_at_all()
    {
        Answer(GemLevel.Chipped, GemLevel.Empty);
        PlaceGem();
        ClickAction();
        Assert.False(_smith.TakeRequest(out _));
        Fuse();
        var request = Asked();
        Assert.Equal((BlacksmithAction.Inlay, 0, 1, _gem), (request.Action, request.Slot, request.Hole, request.StoneId));

        Answer(GemLevel.Chipped, GemLevel.Empty);
        ClickAction();
        // A copy with one gem now lies in slot 0, and the placed sword has slid to slot 1. An
        // inlay into slot 0 would hit the wrong sword, so a new quote is asked for and the inlay
        // is dropped.
        _bag = [_bag[0] with { Gems = 1 }, _bag[0], _bag[2]];
        Bind();
        Assert.Equal(BlacksmithAction.Quote, Asked().Action);
        Fuse();
        Assert.False(_smith.TakeRequest(out _));
    }

    /// <summary>
    /// A quote alone does not free the button after an inlay, since it may be older than the work.
    /// A refusal does, and the prices already known serve again.
    /// </summary>
    [Fact]
    public void The_next_work_waits_until_its_price_is_known()
    {
        Answer(GemLevel.Empty);
        PlaceGem();
        void Inlay()
        {
            ClickAction();
            Fuse();
        }

        Inlay();
        Assert.Equal(BlacksmithAction.Inlay, Asked().Action);
        // Asked for before the work, and so are its prices.
        Quote(GemLevel.Empty);
        Inlay();
        Assert.False(_smith.TakeRequest(out _));
        _smith.Answer(BlacksmithRejection.NotEnoughGold);
        Inlay();
        Assert.Equal(BlacksmithAction.Inlay, Asked().Action);
    }

    [Fact]
    public void An_item_stays_in_its_place_with_the_gem_that_the_smith_has_set()
    {
        // Slot 0 differs from before in its gem count alone. Had the panel let go of the sword,
        // there would be nothing to remove a gem from.
        _bag = [_bag[0] with { Gems = 1 }, _bag[1]];
        Bind();
        Answer(GemLevel.Chipped);
        Script.Click(_smith.Bounds.X + 302 + 18, _smith.Bounds.Y + 70 + 42);
        ClickAction();
        Assert.Equal(BlacksmithAction.Remove, Asked().Action);
    }

    /// <summary>Copies of a sword, each with so many gems. The first one is placed.</summary>
    [Theory]
    [InlineData("01", "11", true)]
    [InlineData("01", "1", false)]
    [InlineData("01", "10", false)]
    public void No_copy_that_slides_into_the_slot_is_taken_for_the_smiths_work(string before, string after, bool stays)
    {
        // The new bag is bound twice, so the verdict must also hold once nothing changes any more.
        // From "01" to "11" the first sword has gained a gem and stays. With "1" or "10" the
        // second sword has come to slot 0, and the panel raises a request.
        foreach (var copies in new[] { before, after, after })
        {
            _bag = [.. copies.Select(gems => Weapon("KiemThanhTruc") with { Gems = (ushort)(gems - '0') })];
            Bind();
        }

        Assert.Equal(!stays, _smith.TakeRequest(out _));
    }

    [Fact]
    public void The_better_piece_lies_where_the_smith_has_made_it()
    {
        _smith.Open(BlacksmithPanel.Mode.ThanBinh);
        _bag = [Weapon("KiemThienLong2"), Goods(ThanBinhForge.MaterialKey, 1)];
        Bind();
        ClickList(0);
        // Takes the request raised by placing the piece, or the next check would meet it instead
        // of the forging.
        Asked();
        ClickAction();
        Assert.Equal(BlacksmithAction.ThanBinh, Asked().Action);
        // The material is used up and slot 0 holds a piece of another kind. After a forging this
        // is the expected result, so nothing new is asked.
        _bag = [Weapon("KiemThienLong3")];
        Bind();
        Assert.False(_smith.TakeRequest(out _));
    }

    [Fact]
    public void A_good_gem_is_removed_after_a_question_and_a_chipped_one_at_once()
    {
        Answer(GemLevel.Chipped, GemLevel.Success, GemLevel.NotDrilled);
        // The holes stand 44 apart: hole 0 is clicked 320 from the left edge of the window and
        // hole 1 at 364.
        void Choose(int hole) => Script.Click(_smith.Bounds.X + 302 + 18 + 44 * hole, _smith.Bounds.Y + 70 + 42);
        Choose(0);
        ClickAction();
        Assert.Equal(BlacksmithAction.Remove, Asked().Action);

        Clock.Unscaled += 0.4;
        Answer(GemLevel.Empty, GemLevel.Success, GemLevel.NotDrilled);
        Choose(1);
        ClickAction();
        // New prices arrive while the question is open and must not close it: Escape still finds
        // it there.
        Answer(GemLevel.Empty, GemLevel.Success, GemLevel.NotDrilled);
        Assert.True(_smith.KeyEscape());
        ClickAction();
        Answer(GemLevel.Empty, GemLevel.Success, GemLevel.NotDrilled);
        Assert.False(_smith.TakeRequest(out _));
        // The question does not open on the choice that removes the gem, so the selection has to
        // be moved before Enter.
        _smith.KeyMove();
        Assert.True(_smith.KeyEnter());
        Assert.Equal(1, Asked().Hole);

        Answer(GemLevel.NotDrilled);
        Choose(0);
        ClickAction();
        Assert.False(_smith.TakeRequest(out _));
    }

    [Fact]
    public void A_gem_removed_by_a_quick_pair_of_presses_costs_no_new_one()
    {
        Answer(GemLevel.Chipped);
        PlaceGem();
        Script.Click(_smith.Bounds.X + 302 + 18, _smith.Bounds.Y + 70 + 42);
        Assert.True(_smith.KeyEnter());
        Assert.Equal(BlacksmithAction.Remove, Asked().Action);
        Answer(GemLevel.Empty);
        Script.Frame();
        // This Enter follows the removal too quickly. The panel takes the key but sets no gem, and
        // the same key works once Fuse has moved the clock on.
        Assert.True(_smith.KeyEnter());
        Fuse();
        Assert.False(_smith.TakeRequest(out _));
        Assert.True(_smith.KeyEnter());
        Fuse();
        Assert.Equal(BlacksmithAction.Inlay, Asked().Action);
    }

    [Fact]
    public void Escape_closes_a_menu_before_the_window()
    {
        ClickList(1);
        Assert.True(_smith.KeyEscape());
        Assert.False(_smith.KeyEscape());
    }

    [Fact]
    public void A_menu_shows_under_the_tooltip_of_the_item_before_and_ends_with_its_own()
    {
        var (first, second) = (new Vector2(_smith.Bounds.X + 58, _smith.Bounds.Y + 136), new Vector2(_smith.Bounds.X + 80, _smith.Bounds.Y + 136));
        Script.Move(first.X, first.Y);
        for (var i = 0; i < 4; i++) Script.Frame();
        Assert.True(ItemInfoPopup.LayerRect.Contains(second));
        Script.Click(second.X, second.Y);
        for (var i = 0; i < 4; i++) Script.Frame();
        Assert.Equal(default, ItemInfoPopup.LayerRect);

        // The swap puts another item under the open menu, which closes by itself and leaves
        // nothing for Escape.
        _bag = [_bag[1], _bag[0]];
        Bind();
        Assert.False(_smith.KeyEscape());
    }

    [Fact]
    public void Left_alone_it_works_until_every_hole_sparkles_or_the_gold_is_spent()
    {
        Answer(GemLevel.Empty, GemLevel.Empty);
        PlaceGem();
        Script.Click(_smith.Bounds.X + 302 + 8, _smith.Bounds.Bottom - 31);
        ClickAction();
        Fuse();
        Assert.Equal(BlacksmithAction.Inlay, Asked().Action);

        // A quote from before the change is waited out.
        Answer(GemLevel.Empty, GemLevel.Empty);
        Assert.False(_smith.TakeRequest(out _));
        _bag = [_bag[0] with { Gems = 1 }, .. _bag[1..]];
        Bind();
        Answer(GemLevel.Chipped, GemLevel.Empty);
        // A chipped gem is taken out again to make room for a new try, and no Fuse is needed for
        // that. Flash below counts as finished, so the work goes on to hole 1.
        Assert.Equal(BlacksmithAction.Remove, Asked().Action);
        Answer(GemLevel.Empty, GemLevel.Empty);
        Fuse();
        Assert.Equal(BlacksmithAction.Inlay, Asked().Action);
        Answer(GemLevel.Flash, GemLevel.Empty);
        Fuse();
        Assert.Equal(1, Asked().Hole);

        // A new try at hole 1 means a removal for 50 and an inlay for 100. The 120 gold would pay
        // for either but not for both, and the work stops.
        Bind(gold: 120);
        Answer(GemLevel.Flash, GemLevel.Success);
        Fuse();
        Assert.False(_smith.TakeRequest(out _));
    }
}
