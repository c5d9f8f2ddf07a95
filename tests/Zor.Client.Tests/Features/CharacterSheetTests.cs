/*
 * Plays mouse, touch and keyboard gestures on the character sheet and checks what it asks for. The
 * callbacks given to Connect write into one list, while swaps, splits, deposits and purchases are
 * fetched with the Take methods. Each gesture goes through the script, which draws the whole stack
 * of windows, and Pass moves the frame and the clock, since the sheet tells clicks, drags and
 * scrolling apart by time. Server updates are imitated by binding new slots.
 */
using System.Numerics;
using Zor.Engine;
using Zor.Engine.Tests;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class CharacterSheetTests : ItemTest
{
    readonly CharacterSheet _sheet = new();
    readonly PanelStack _stack = new();
    readonly List<string> _done = [];
    readonly GuiScript _script;
    SlotView[] _bag = new SlotView[30];
    SlotView[] _worn = new SlotView[5];

    public CharacterSheetTests()
    {
        _sheet.Connect(
            slot => _done.Add("equip " + slot), slot => _done.Add("take off " + slot), slot => _done.Add("drop " + slot), (_, _) => { },
            slot => _done.Add("show " + slot), slot => _done.Add("show worn " + slot), _done.Add);
        _sheet.UseItem = slot => _done.Add("use " + slot);
        _stack.Register(_sheet);
        (_bag[0], _bag[1], _bag[2]) = (IronSword, Goods("BinhHPBe", 9), Hat);
        // Worn slot 4 is the one for weapons, which the refusal of the hat below relies on.
        _worn[4] = WoodSword;
        Bind();
        _sheet.Visible = true;
        (Screen.Width, Screen.Height) = (1280, 720);
        // The screen has its size by now, and the points that the tests click are worked out from
        // where the window lies.
        _sheet.PlaceOnce();
        _script = new GuiScript(Draw);
    }

    /// <summary>
    /// Both values are static and would reach into the next test.
    /// </summary>
    public override void Dispose()
    {
        TouchInput.Forced = false;
        ItemInfoPopup.Worn = null;
        base.Dispose();
    }

    Vector2 Origin => _sheet.WindowRect.Position + new Vector2(0, UiWindow.ContentTop) * _sheet.WindowScale;

    void Draw()
    {
        // The tooltip is drawn last because it lies above the windows.
        _stack.Tick();
        _stack.DrawAll();
        ItemInfoPopup.DrawLayer();
    }

    void Bind() => _sheet.Bind(_worn, _bag, new CharacterIdentity("Lan", "Kiếm Hiệp", "Chính", 9, 100, 50), "");

    /// <summary>The server's next word about the bag.</summary>
    void Change(int slot, SlotView item)
    {
        // The array is copied, since writing into the one that was bound could change what the
        // sheet compares with.
        _bag = [.. _bag];
        _bag[slot] = item;
        Bind();
        Pass(0.02);
    }

    void Pass(double seconds)
    {
        Clock.Frame++;
        Clock.Unscaled += seconds;
        _script.Frame();
    }

    /// <summary>
    /// The middle of a cell, six to a row and 50 apart. Slot 7 is in column 1 of row 1, so it lies
    /// at (411, 139) before scaling.
    /// </summary>
    Vector2 Bag(int slot) => Origin + new Vector2(320 + 18 + 23 + 50 * (slot % 6), 66 + 23 + 50 * (slot / 6)) * _sheet.WindowScale;
    Vector2 Ring(int slot) => Origin + CharacterPanel.WornSlotRect(slot, new Vector2(160, 181)).Center * _sheet.WindowScale;

    void Click(Vector2 at)
    {
        _script.Click(at.X, at.Y);
        Pass(0.05);
    }

    void Drag(Vector2 from, Vector2 to, double hold = 0.2)
    {
        // The second of waiting keeps this press from joining an earlier click. The hold then
        // decides between dragging and scrolling, as a later test shows.
        Pass(1);
        _script.Down(from.X, from.Y);
        Pass(hold);
        _script.Drag((from.X + to.X) / 2, (from.Y + to.Y) / 2);
        _script.Drag(to.X, to.Y);
        _script.Up(to.X, to.Y);
        Pass(0.02);
    }

    /// <summary>Presses a button of the tooltip: they lie three in a row along its lower edge.</summary>
    void Press(int button, int count)
    {
        var popup = ItemInfoPopup.LayerRect;
        // Only the last row may be shorter, and its buttons share the full width. Button 2 of 4 is
        // the third in the upper of two rows: 8 + 284 × 2.5 / 3, about 245 from the left, and 56
        // above the lower edge.
        var (rows, inRow) = ((count + 2) / 3, Math.Min(3, count - button / 3 * 3));
        Click(new Vector2(popup.X + 8 + 284 * (button % 3 + 0.5f) / inRow, popup.Bottom - 2 - 34 * (rows - button / 3) + 14));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_double_click_does_what_the_item_is_for(bool touch)
    {
        TouchInput.Forced = touch;
        _script.Frame();
        foreach (var place in new[] { Bag(0), Bag(1), Ring(4) })
        {
            // Ends the series of clicks on the place before, so that each place gets a double
            // click of its own.
            Pass(1);
            // Where the tooltip or the menu of the first click lies over the cell.
            for (var click = 0; click < 2; click++)
            {
                _script.QuickClick(place.X + 18, place.Y + 18);
                Pass(0.05);
            }

            Assert.False(_sheet.MenuOpen);
        }

        Assert.Equal(["equip 0", "use 1", "take off 4"], _done);
    }

    [Fact]
    public void Quick_clicks_that_began_on_something_above_the_bag_do_nothing_in_it()
    {
        Pass(1);
        var place = Bag(0) + new Vector2(18);
        // The device counts its height from the bottom and the script from the top, hence the
        // subtraction.
        Device.SetPointer(place with { Y = Screen.Height - place.Y });
        Device.SetButton(0, true);
        // The first click of the series is taken here, as something above the bag would do, so
        // none of the quick clicks that follow may act on the item.
        ClickSeries.Take(1);
        for (var click = 0; click < 3; click++) _script.QuickClick(place.X, place.Y);
        Assert.Equal((0, false), (_done.Count, _sheet.MenuOpen));
    }

    [Fact]
    public void Escape_puts_away_an_items_menu_before_the_window()
    {
        Click(Bag(1));
        Assert.True(_sheet.MenuOpen && _stack.CloseTopmost());
        Assert.Equal((false, true), (_sheet.MenuOpen, _sheet.Visible));
        _stack.CloseTopmost();
        Assert.False(_sheet.Visible);
    }

    [Fact]
    public void Items_are_dragged_to_where_they_fit()
    {
        Drag(Bag(0), Bag(7));
        Assert.True(_sheet.TakeBagSwapRequest(out var from, out var to));
        Assert.Equal((0, 7), (from, to));
        // The drag ends in the cell where it began, which is no swap.
        Drag(Bag(0), Bag(0) + new Vector2(10, 0));
        Assert.False(_sheet.TakeBagSwapRequest(out _, out _));

        Drag(Bag(0), Ring(4));
        Drag(Bag(2), Ring(4));
        // Taking off names only the worn slot, not the cell where the item was let go.
        Drag(Ring(4), Bag(20));
        Assert.Equal(["equip 0", "Mũ Sắt không vào được ô Vũ khí.", "take off 4"], _done);
        Assert.False(_sheet.MenuOpen);

        _sheet.BagDepositMode = true;
        Drag(Bag(2), new Vector2(_sheet.WindowRect.Right + 100, 300));
        Assert.Equal(2, _sheet.TakeBagDeposit());
    }

    [Fact]
    public void What_took_an_items_place_is_neither_moved_nor_used()
    {
        Pass(1);
        _script.Down(Bag(0).X, Bag(0).Y);
        Pass(0.2);
        _script.Drag(Bag(7).X, Bag(7).Y);
        // The sword is gone while it is being dragged, so letting go must not move the hat that
        // took its place.
        Change(0, Hat);
        _script.Up(Bag(7).X, Bag(7).Y);
        Assert.False(_sheet.TakeBagSwapRequest(out _, out _));

        Pass(1);
        _script.QuickClick(Ring(4).X, Ring(4).Y);
        _worn = [.. _worn];
        // Another sword lies there between the two clicks. The second click must count as the
        // first on the new item, not as a double click.
        _worn[4] = IronSword;
        Bind();
        Assert.False(_sheet.MenuOpen);
        _script.QuickClick(Ring(4).X, Ring(4).Y);
        Assert.Empty(_done);
    }

    [Fact]
    public void What_is_dropped_outside_goes_only_after_a_question_about_the_same_item()
    {
        var (outside, confirm) = (new Vector2(100, 100), Origin + new Vector2(172 + 12 + 70, 163 + 94));
        Drag(Bag(0), outside);
        // While the question is open, a click on the bag below it opens no menu.
        Click(Bag(1));
        Assert.False(_sheet.MenuOpen);
        // With another item in the slot the question no longer holds, and confirming it must drop
        // nothing.
        Change(0, Hat);
        Click(confirm);
        Assert.Empty(_done);

        Drag(Bag(0), outside);
        Assert.True(_stack.CloseTopmost());
        Click(confirm);
        Assert.Empty(_done);
        Assert.True(_sheet.Visible);

        Drag(Bag(0), outside);
        Click(confirm);
        Assert.Equal(["drop 0"], _done);
    }

    [Fact]
    public void A_quick_move_up_or_down_scrolls_and_a_slow_one_drags()
    {
        Drag(Bag(0), Bag(12), hold: 0.05);
        Assert.False(_sheet.TakeBagSwapRequest(out _, out _));
        // Scrolls back to the top, since Bag works out its points for a list that is not scrolled.
        _script.Wheel(Bag(0).X, Bag(0).Y, -20);
        _script.Frame();
        Drag(Bag(0), Bag(12));
        Assert.True(_sheet.TakeBagSwapRequest(out _, out _));
    }

    [Fact]
    public void Throwing_away_takes_two_presses_and_a_changed_item_closes_its_menu()
    {
        Click(Bag(0));
        // The first press on the third of four buttons only arms it. Nothing is dropped until the
        // second.
        Press(2, 4);
        Assert.Empty(_done);
        Press(2, 4);
        Assert.Equal(["drop 0"], _done);

        Pass(1);
        Click(Bag(1));
        // A smaller number of the same potion leaves the menu open, and only another item closes
        // it.
        Change(1, Goods("BinhHPBe", 5));
        Assert.True(_sheet.MenuOpen);
        Change(1, Hat);
        Assert.False(_sheet.MenuOpen);
    }

    [Fact]
    public void What_is_known_of_an_item_holds_until_another_lies_there()
    {
        _sheet.ApplyDetail(Gems(0) with { Slot = 0 });
        // Bag slots and worn slots are told apart by Equipped, so this detail must survive the
        // change of bag slot 0 below.
        _sheet.ApplyDetail(Gems(0) with { Slot = 4, Equipped = true });
        Change(1, Goods("BinhHPBe", 5));
        Assert.True(_sheet.TryGetDetail(0, false, out _));
        Change(0, Hat);
        Assert.Equal((false, true), (_sheet.TryGetDetail(0, false, out _), _sheet.TryGetDetail(4, true, out _)));
    }

    [Fact]
    public void A_stack_is_split_by_no_more_than_leaves_one()
    {
        Click(Bag(1));
        Press(1, 4);
        var popup = ItemInfoPopup.LayerRect;
        Click(new Vector2(popup.X + 120, popup.Bottom - 2 - 34 - 19));
        // Selects the number already in the field, so that 99 replaces it. Of the 9 potions at
        // most 8 can be split off.
        _script.Press(Key.A, KeyModifiers.Control);
        _script.Type("99");
        Press(0, 2);
        Assert.True(_sheet.TakeBagSplitRequest(out var slot, out var count));
        Assert.Equal((1, 8), (slot, count));
    }

    [Fact]
    public void On_touch_screens_a_held_item_is_dragged_and_the_menu_covers_its_cells()
    {
        TouchInput.Forced = true;
        _script.Frame();
        Pass(1);
        var (from, to) = (Bag(0), Bag(8));
        _script.Down(from.X, from.Y);
        // On a touch screen this hold picks the item up, so the long way down is a drag and not
        // scrolling.
        Pass(0.4);
        _script.Drag(to.X, to.Y);
        _script.Up(to.X, to.Y);
        Assert.True(_sheet.TakeBagSwapRequest(out _, out _));

        // The box of the first item lies over the second row: its title hides the sword there.
        Change(6, IronSword);
        Pass(1);
        Click(Bag(0));
        Click(Bag(6) - new Vector2(0, 20 * _sheet.WindowScale));
        Click(Bag(6) - new Vector2(0, 20 * _sheet.WindowScale));
        Assert.DoesNotContain("equip 6", _done);
    }

    [Fact]
    public void A_press_on_the_touch_menu_buys_no_slot_below_it()
    {
        TouchInput.Forced = true;
        Change(24, IronSword);
        Pass(1);
        Click(Bag(24));
        // The bag has slots 0 to 29, so this is the cell just after the last, where a slot is
        // bought. The menu of slot 24 covers it, and the press must reach its button alone.
        Click(Bag(30));
        Assert.False(_sheet.TakeBagBuyRequest());
        Assert.Contains("equip 24", _done);
    }

    [Fact]
    public void An_open_sheet_with_its_tooltip_allocates_nothing()
    {
        Change(1, Coat);
        Click(Bag(0));
        Assert.NotEqual(default, ItemInfoPopup.LayerRect);
        // Without their icons, amounts of money are put together with words, and these texts have so many bytes.
        const long words = 304;
        Assert.Equal(words, Garbage.Of(
            () =>
            {
                // Emptied each time, because a list that kept growing would allocate memory itself
                // and spoil the count.
                QuadList.Screen.Clear();
                Gui.Run(Draw);
            },
            enough: words));
    }
}
