/*
 * Checks who gets a press when panels, windows and menus overlap, and how the parts of a double
 * click are kept from pressing twice. Play registers the panels in a PanelStack and returns a
 * script whose passes tick the stack and then draw it; the small panel classes count what reaches
 * them. Several tests move the static Clock by hand, since the time between two clicks decides
 * whether they belong together.
 */
using System.Numerics;
using Xunit;
using Zor.Engine;
using Zor.Engine.Tests;

namespace Zor.Client.Tests;

public sealed class PanelTests
{
    /// <summary>A button that fills its panel and counts its clicks.</summary>
    sealed class Panel(string name, Rect bounds) : IFramedPanel
    {
        public int Clicks, Keys;

        public string Name => name;
        public bool Visible { get; set; } = true;
        public Rect Bounds => bounds;
        public void Close() => Visible = false;
        public bool ContainsMouse(Vector2 mouse) => Visible && bounds.Contains(mouse);

        public void BringToFront()
        {
        }

        public void Draw()
        {
            if (!Visible) return;
            // Counted before the button and without asking for the top place, so it shows that a
            // key reaches covered panels too.
            if (Gui.Current is { Type: EventType.KeyDown }) Keys++;
            if (Gui.Button(bounds, name)) Clicks++;
        }
    }

    sealed class WindowPanel(int id, float x) : IPanel
    {
        public readonly UiWindow Window = new(id, 200, 100) { Visible = true };
        public int Clicks;

        public string Name => "window";
        public bool Visible => Window.Visible;
        public void Close() => Window.Visible = false;
        public bool ContainsMouse(Vector2 mouse) => Window.ContainsMouse(mouse);

        public void Draw()
        {
            // Runs at each draw but must take effect only at the first, or a dragged window would
            // jump back to y 100.
            Window.PlaceOnce(x, 100);
            Window.Draw("", _ =>
            {
                // The button leaves the top 20 units free, where the drag bar can take the press.
                if (Gui.Button(new Rect(0, 20, 200, 80), "")) Clicks++;
                UiWindow.DragBar();
            });
        }
    }

    readonly PanelStack _stack = new();

    /// <summary>
    /// Panels registered later start above earlier ones. The stack is ticked before it draws, so a
    /// change of visibility is noticed before input is handed out.
    /// </summary>
    GuiScript Play(params IPanel[] panels)
    {
        foreach (var panel in panels) _stack.Register(panel);
        return new GuiScript(() =>
        {
            TouchScroll.ReleaseStuckBar();
            _stack.Tick();
            _stack.DrawAll();
        });
    }

    [Fact]
    public void What_opened_last_gets_the_press_and_a_pressed_panel_comes_to_the_top()
    {
        Panel lower = new("lower", new(100, 100, 200, 100)), upper = new("upper", new(200, 100, 200, 100));
        var script = Play(lower, upper);

        // x 250 lies in both panels and x 150 in the lower one alone. The upper panel gets the
        // first click; the second raises the lower one, which then wins the third at the shared
        // spot.
        script.Click(250, 150);
        Assert.Equal((0, 1), (lower.Clicks, upper.Clicks));
        script.Click(150, 150);
        script.Click(250, 150);
        Assert.Equal((2, 1), (lower.Clicks, upper.Clicks));
        script.Press(Key.A);
        Assert.Equal((1, 1), (lower.Keys, upper.Keys));

        // The lower panel was pressed last, so it is the topmost and closes first.
        Assert.True(_stack.CloseTopmost());
        Assert.Equal((false, true), (lower.Visible, upper.Visible));
    }

    [Fact]
    public void Windows_and_panels_share_one_order_and_windows_of_one_number_keep_their_own_places()
    {
        // Both windows have the same number on purpose: places must be kept per window object and
        // not per number.
        WindowPanel first = new(9104, 100), second = new(9104, 200);
        Panel shop = new("shop", new(250, 100, 100, 200));
        var script = Play(first, second, shop);

        // At x 275 all three overlap and the shop, registered last, wins. At x 120 there is only
        // the first window, whose press lifts it above the shop for the third click.
        script.Click(275, 200);
        script.Click(120, 200);
        script.Click(275, 200);
        Assert.Equal((2, 0, 1), (first.Clicks, second.Clicks, shop.Clicks));

        // A press on the top strip and a drag of 200 down move the first window from 100 to 300;
        // the second must stay.
        script.Down(150, 110);
        script.Drag(150, 310);
        script.Up(150, 310);
        Assert.Equal((300, 100), (first.Window.Rect.Y, second.Window.Rect.Y));
    }

    [Fact]
    public void The_second_half_of_a_double_click_leaves_its_window_below_the_one_that_the_first_half_opened()
    {
        WindowPanel bag = new(1, 100), chest = new(2, 200);
        chest.Window.Visible = false;
        var script = Play(bag, chest);
        script.QuickClick(150, 200);
        chest.Window.Visible = true;
        script.Frame();
        // x 150 belongs to the bag alone. As the second half of a double click this neither counts
        // in the bag nor raises it over the chest that has just opened.
        script.QuickClick(150, 200);

        // After a second the next click stands alone. At x 250 both windows overlap, so the
        // chest's count proves that it stayed on top.
        Clock.Unscaled += 1;
        script.QuickClick(250, 200);
        Assert.Equal((1, 1), (bag.Clicks, chest.Clicks));
    }

    [Fact]
    public void The_second_half_of_a_double_click_on_the_ground_presses_no_menu_that_the_first_half_has_opened()
    {
        var (open, pressed) = (false, 0);
        GuiScript script = new(() => pressed += open && Gui.Button(new Rect(100, 102, 80, 30), "Khiêu chiến") ? 1 : 0);
        script.QuickClick(140, 100);
        // No control is drawn under the first click, so the test reports it to the series itself.
        ClickSeries.Take(1);
        open = true;
        script.Frame();
        // The button starts at y 102, so the first click at 100 missed it and this one at 104 hits
        // it. Four units apart, the two still make one double click.
        script.QuickClick(140, 104);
        Assert.Equal(0, pressed);
        Clock.Unscaled += 1;
        script.QuickClick(140, 104);
        Assert.Equal(1, pressed);
    }

    [Fact]
    public void A_double_click_that_slips_off_the_close_button_presses_nothing_that_the_window_has_hidden()
    {
        var (open, pressed) = (true, 0);
        GuiScript script = new(() =>
        {
            // Drawn before the window claims its area, so an open window covers the left part of
            // this button.
            if (Gui.Button(new Rect(170, 110, 40, 20), "Sắp xếp")) pressed++;
            if (!open) return;
            Gui.Claim(new Rect(100, 100, 100, 100));
            open = !Gui.Button(new Rect(150, 110, 20, 20), "✕");
        });
        // x 168 is on the close button, which ends at 170. The second half at 172 would hit the
        // button underneath, as the window no longer covers it.
        script.QuickClick(168, 120);
        script.QuickClick(172, 120);
        Assert.Equal((false, 0), (open, pressed));
    }

    [Fact]
    public void The_button_of_a_covered_window_raises_it_and_that_of_the_uppermost_may_close_it()
    {
        Panel sheet = new("sheet", new(100, 100, 200, 100)), titles = new("titles", new(200, 100, 200, 100));
        var script = Play(sheet, titles);
        script.Click(150, 150);
        Assert.False(_stack.Uncover(titles, from: sheet));
        // The click raises the sheet again, as pressing a button inside it would. Naming the sheet
        // as the origin keeps that press from counting as a cover over the titles.
        script.Click(150, 150);
        Assert.True(_stack.Uncover(titles, from: sheet));
        // Without an origin the sheet, pressed last, does count as a cover.
        Assert.False(_stack.Uncover(titles));
    }

    [Fact]
    public void Quick_clicks_go_up_each_step_but_buy_no_more_than_one_can_mean()
    {
        var (bought, steps) = (0, 0);
        GuiScript script = new(() =>
        {
            if (UiButton.Exact(new Rect(100, 100, 80, 30), "Mua")) bought++;
            if (UiButton.Step(new Rect(300, 100, 30, 30), "+")) steps++;
        });
        for (var click = 1; click <= 5; click++)
        {
            script.QuickClick(140, 115);
            // Click 1 buys, clicks 2 to 4 are swallowed as its continuation, and click 5 buys
            // again.
            Assert.Equal(click < 5 ? 1 : 2, bought);
        }

        for (var click = 0; click < 5; click++) script.QuickClick(315, 115);
        Assert.Equal(5, steps);

        Clock.Unscaled += 1;
        script.QuickClick(140, 115);
        // A slow frame between its halves doesn't make two clicks of a double click.
        Clock.Unscaled += Clock.UnscaledDelta = 0.6;
        script.QuickClick(140, 115);
        // Two from the series and one from the click after the pause; the click after the slow
        // frame adds none.
        Assert.Equal(3, bought);
        Clock.UnscaledDelta = 0;
    }

    [Fact]
    public void Each_of_two_check_boxes_beside_each_other_is_ticked_at_once()
    {
        bool[] ticked = [false, false, false];
        GuiScript script = new(() =>
        {
            for (var i = 0; i < ticked.Length; i++) ticked[i] = Gui.Toggle(new Rect(100, 100 + 22 * i, 80, 22), ticked[i], "Công");
        });
        // The boxes begin at 100, 122 and 144, so the first three clicks hit one each, though they
        // are close in place and time. The fourth repeats the third and must be swallowed, or it
        // would untick the last box.
        foreach (var y in (float[])[118, 126, 147, 147]) script.QuickClick(140, y);
        Assert.Equal([true, true, true], ticked);

        // A right click and a left one are no double click.
        foreach (var button in (int[])[1, 0])
        {
            Clock.Unscaled += 0.1;
            Device.SetButton(button, true);
            Device.SetButton(button, false);
        }

        Assert.False(ClickSeries.GoesOn);
    }

    /// <summary>The press brings it to the top.</summary>
    [Fact]
    public void A_field_half_under_another_window_is_written_in_after_one_click()
    {
        var text = "";
        Framed friends = new(Ask, new(100, 100, 300, 100));
        Panel trade = new("trade", new(200, 100, 300, 100));
        var script = Play(friends, trade);
        // x 130 is outside the trade panel, so this one click both raises the friends panel and
        // focuses its field.
        script.Click(130, 125);
        script.Type("hai");
        Assert.Equal(("hai", 0), (text, trade.Clicks));

        // Nobody writes in what lies under something else.
        script.Click(450, 150);
        // The click at x 450 has put the trade panel on top. Hiding it lets the field be focused,
        // and showing it again covers that focused field, so "ba" must get lost.
        trade.Visible = false;
        script.Frame();
        script.Click(130, 125);
        trade.Visible = true;
        script.Frame();
        script.Frame();
        script.Type("ba");
        Assert.Equal("hai", text);

        void Ask()
        {
            // The claim comes before the field: it keeps what was drawn earlier from this area,
            // while the field drawn after it still gets its click.
            Gui.Claim(new Rect(105, 105, 290, 42));
            text = UiInput.Text(new Rect(110, 110, 280, 32), text);
        }
    }

    [Fact]
    public void An_open_menu_takes_its_clicks_from_every_panel_and_reports_the_pick_once()
    {
        Panel panel = new("panel", new(100, 100, 300, 300));
        ContextMenu menu = new("menu");
        _stack.RegisterMenu(menu);
        var script = Play(panel);
        menu.Open(new(120, 120), "Ai đó", "Ai đó", [new(7, "Mời"), new(8, "Khiêu chiến", "khác phe")]);
        // Registered after the menu has opened, at the same spot, to show that a later panel
        // doesn't get above the menu.
        Panel late = new("late", new(100, 100, 300, 300));
        _stack.Register(late);
        script.Frame();

        // This entry carries a reason, "khác phe", so clicking it picks nothing and leaves the
        // menu open. The entry above it can be picked.
        script.Click(200, 185);
        Assert.True(menu.Visible);
        script.Click(200, 158);

        Assert.Equal((0, 0), (panel.Clicks, late.Clicks));
        Assert.Equal((7, "Ai đó"), (menu.TakeChoice(out var context), context));
        // Taking the choice clears it; 0 means that nothing was picked.
        Assert.Equal(0, menu.TakeChoice(out _));
        Assert.False(menu.Visible);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_press_that_opens_a_panel_presses_nothing_in_it(bool isMenu)
    {
        Panel panel = new("panel", new(100, 100, 200, 100)) { Visible = false };
        if (isMenu) _stack.RegisterMenu(panel);
        var script = isMenu ? Play() : Play(panel);
        // The panel appears between press and release. Its button never saw the press, so the
        // release alone must not click it; the next full click does.
        script.Down(150, 150);
        panel.Visible = true;
        script.Up(150, 150);
        Assert.Equal(0, panel.Clicks);
        script.Click(150, 150);
        Assert.Equal(1, panel.Clicks);
    }

    [Fact]
    public void A_shield_holds_inside_windows()
    {
        WindowPanel window = new(1, 100);
        _stack.Register(window);
        // The script below draws without ticking, so the stack is ticked once by hand.
        _stack.Tick();
        var shielded = true;
        GuiScript script = new(() => GuiShield.Draw(shielded, _stack.DrawAll));

        script.Click(150, 200);
        Assert.Equal(0, window.Clicks);
        shielded = false;
        script.Click(150, 200);
        Assert.Equal(1, window.Clicks);
    }

    [Fact]
    public void A_panel_that_fails_takes_no_other_with_it()
    {
        Panel sound = new("sound", new(100, 100, 200, 100));
        _stack.Register(new Broken());
        _stack.Register(sound);
        _stack.Tick();
        Log.Sink = (_, _) => { };
        // Driven without GuiScript: a first pass draws, then press and release are reported, and
        // the second pass hands them out.
        Gui.Reset();
        Gui.Run(_stack.DrawAll);
        Gui.Hear(EventType.MouseDown, new(150, 150));
        Gui.Hear(EventType.MouseUp, new(150, 150));
        Gui.Run(_stack.DrawAll);

        Assert.Equal(1, sound.Clicks);
    }

    [Fact]
    public void An_open_window_with_a_list_and_a_form_allocates_nothing()
    {
        UiWindow window = new(1, 300, 300) { Visible = true };
        Vector2 scroll = default;
        // Both delegates are made once, outside the measured part, because creating them there
        // would count as garbage.
        Action<int> body = _ =>
        {
            scroll = TouchScroll.Begin(new Rect(0, 30, 300, 100), scroll, new Rect(0, 0, 290, 400));
            for (var i = 0; i < 10; i++) UiButton.Draw(new Rect(0, i * 40, 200, 30), "Mua");
            TouchScroll.End();
            UiInput.Text(new Rect(10, 140, 200, 32), "tên", 10);
            UiInput.Digits(new Rect(10, 180, 200, 32), "12", 10);
            UiWindow.DragBar();
        };
        _stack.Register(new Framed(() => window.Draw("Túi", body), new(0, 0, 300, 300)));
        Action draw = _stack.DrawAll;
        GuiScript script = new(draw);
        // One frame beforehand lets first-time allocations happen before the measurement.
        script.Frame();

        Assert.Equal(0, Garbage.Of(() =>
        {
            // Emptied before each measured pass, so that quads don't pile up and make the list
            // grow.
            QuadList.Screen.Clear();
            Gui.Run(draw);
        }));
    }

    sealed class Framed(Action draw, Rect bounds) : IFramedPanel
    {
        public string Name => "framed";
        public bool Visible => true;
        public Rect Bounds => bounds;

        public void Close()
        {
        }

        public bool ContainsMouse(Vector2 mouse) => bounds.Contains(mouse);

        public void BringToFront()
        {
        }

        public void Draw() => draw();
    }

    sealed class Broken : IPanel
    {
        public string Name => "broken";
        public bool Visible => true;

        public void Close()
        {
        }

        public bool ContainsMouse(Vector2 mouse) => false;

        public void BringToFront()
        {
        }

        public void Draw()
        {
            // Throws with its group still open. Unless the stack closes it, the next panel would
            // be drawn inside this 10 by 10 area and miss its click.
            Gui.BeginGroup(new Rect(500, 500, 10, 10));
            throw new InvalidOperationException("Broken");
        }
    }
}
