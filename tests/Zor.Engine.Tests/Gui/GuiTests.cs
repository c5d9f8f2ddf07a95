/*
 * Plays presses, drags, wheel turns and letters on small GUIs and checks which control gets them.
 * A test hands its drawing code to a GuiScript, which runs it at once and again for the events
 * that follow, so the closures change captured variables that the asserts read afterwards. As the
 * drawing code runs several times, counters show whether a control answered once or more often.
 * The GUI state is static; creating a GuiScript resets it.
 */
using System.Numerics;

namespace Zor.Engine.Tests;

public sealed class GuiTests
{
    static readonly Rect Field = new(10, 10, 200, 24), Other = new(10, 50, 200, 24);

    /// <summary>
    /// The press at y 150 is 50 inside the view, which is row 2 (40 to 60). Moved by 5 it is still
    /// a click; moved by 6 it is a swipe that scrolls by 6.
    /// </summary>
    [Theory]
    [InlineData(5, true, 0)]
    [InlineData(6, false, 6)]
    public void A_press_in_a_list_clicks_its_row_or_swipes_the_list(int distance, bool clicks, int scrolled)
    {
        Rect view = new(100, 100, 200, 100), content = new(0, 0, 200, 400);
        Vector2 scroll = default, start = default;
        bool pressed = false, swiping = false;
        var clicked = -1;
        GuiScript script = new(() =>
        {
            var e = Gui.Current!;
            if (e.Type == EventType.MouseDown && view.Contains(e.Mouse)) (pressed, swiping, start) = (true, false, e.Mouse);
            // Once swiping, shorter moves count too; the distance of 6 only decides how a swipe
            // begins.
            if (e.Type == EventType.MouseDrag && pressed && (swiping || Vector2.Distance(e.Mouse, start) >= 6))
            {
                swiping = true;
                scroll.Y -= e.Delta.Y;
                e.Use();
            }

            if (e.Type == EventType.MouseUp && pressed)
            {
                // The release is used up before the rows are drawn, so no row takes it as a click.
                // The button that took the press must let go all the same, which the check of
                // HotControl shows.
                if (swiping) e.Use();
                pressed = false;
            }

            scroll = Gui.BeginScroll(view, scroll, content);
            for (var i = 0; i < 20; i++)
                if (Gui.Button(new Rect(0, i * 20, 200, 20), "row")) clicked = i;
            Gui.EndScroll();
        });

        script.Down(150, 150);
        script.Drag(150, 150 - distance);
        script.Up(150, 150 - distance);

        Assert.Equal(clicks, clicked == 2);
        Assert.Equal(scrolled, scroll.Y);
        Assert.Equal(0, Gui.HotControl);
    }

    [Fact]
    public void A_form_gets_its_first_focus_once_and_the_caret_behind_its_text()
    {
        string wanted = "Username", name = "bé";
        var requests = 0;
        GuiScript script = new(() =>
        {
            var layout = Gui.Current!.Type == EventType.Layout;
            if (layout && wanted.Length > 0)
            {
                // Counts how often the form has to ask: wanted is cleared only when the field
                // really has the focus, so a lost request would show as a second one.
                requests++;
                Gui.Focus(wanted);
            }

            Gui.SetNextName("Username");
            name = Gui.TextField(Field, name);
            if (!layout || wanted.Length == 0 || !Gui.IsFocused(wanted)) return;
            // Without this the caret's place would decide where the typed letters go; the test
            // wants them behind "bé".
            Gui.FocusedEditor!.MoveToEnd();
            wanted = "";
        });

        script.Type(" Tư");

        Assert.Equal("bé Tư", name);
        Assert.Equal(1, requests);
    }

    [Fact]
    public void A_prompt_over_a_panel_takes_the_press_and_the_panel_sees_ignore()
    {
        object owner = new();
        var open = true;
        Rect way = default;
        List<EventType> seen = [];
        int bought = 0, confirmed = 0;
        GuiScript script = new(() =>
        {
            Gui.Claim(new Rect(100, 100, 400, 300));
            // RawType keeps what really happened, while Type turns to Ignore for a panel that lies
            // under the prompt.
            if (Gui.Current!.RawType is EventType.MouseDown) seen.Add(Gui.Current.Type);
            if (Gui.Button(new Rect(200, 200, 100, 30), "Mua")) bought++;
            if (open) Gui.Window(9125, owner, new Rect(150, 150, 200, 100), _ =>
            {
                // At 50, 50 inside a window at 150, 150 this lies exactly over the panel's button
                // at 200, 200, so one click could hit either.
                if (Gui.Button(new Rect(50, 50, 100, 30), "OK")) confirmed++;
            }, open: way);
        });

        script.Click(250, 215);
        Assert.Equal((0, 1), (bought, confirmed));
        open = false;
        // Runs the GUI once without the prompt before the next press comes.
        script.Frame();
        script.Click(250, 215);
        Assert.Equal((1, 1), (bought, confirmed));
        Assert.Equal([EventType.Ignore, EventType.MouseDown], seen);

        // Where the prompt is open, the panel gets the press; the world behind both still doesn't.
        (open, way) = (true, new Rect(200, 200, 100, 30));
        script.Frame();
        script.Click(250, 215);
        Assert.Equal((2, 1, true), (bought, confirmed, Gui.Owns(new Vector2(170, 170))));
    }

    [Fact]
    public void A_shield_between_panels_hides_the_press_and_gives_it_back()
    {
        int below = 0, above = 0;
        GuiScript script = new(() =>
        {
            var e = Gui.Current!;
            var type = e.Type;
            // Hides mouse events from the first button only. The type is put back before the
            // second one, which has the same place and must then get the press.
            if (e.IsMouse) e.Type = EventType.Ignore;
            if (Gui.Button(Field, "")) below++;
            e.Type = type;
            if (Gui.Button(Field, "")) above++;
        });

        script.Click(20, 20);

        Assert.Equal((0, 1), (below, above));
    }

    /// <summary>
    /// At 20, 20 the button b comes before the area c and takes the press; at 500, 500 only the
    /// areas are hit. The first area, a, lies under the second claim and gets neither, although its
    /// box equals that of c.
    /// </summary>
    [Fact]
    public void The_first_call_gets_the_press_and_equal_boxes_over_the_whole_screen_are_told_apart()
    {
        Rect screen = new(0, 0, 1280, 720);
        var clicked = "";
        GuiScript script = new(() =>
        {
            Gui.Claim(screen);
            if (Gui.HitArea(screen)) clicked += "a";
            Gui.Claim(screen);
            if (Gui.Button(Field, "")) clicked += "b";
            if (Gui.HitArea(screen)) clicked += "c";
        });

        script.Click(20, 20);
        script.Click(500, 500);

        Assert.Equal("bc", clicked);
    }

    /// <summary>
    /// Four more rows are drawn before the button at the release than at the press. If controls
    /// were known by the order of their calls alone, the release would meet another control and the
    /// click would be lost.
    /// </summary>
    [Fact]
    public void A_click_survives_rows_that_appear_between_press_and_release()
    {
        int rows = 3, clicked = 0;
        GuiScript script = new(() =>
        {
            for (var i = 0; i < rows; i++) Gui.Button(new Rect(300, i * 30, 100, 24), "row");
            if (Gui.Button(Field, "OK")) clicked++;
        });

        script.Down(20, 20);
        rows = 7;
        script.Up(20, 20);

        Assert.Equal(1, clicked);
    }

    [Theory]
    [InlineData(500, 20, 0, true)] // released outside
    [InlineData(20, 20, 1, true)] // another mouse button
    [InlineData(20, 20, 0, false)] // disabled
    public void No_click(float releaseX, float releaseY, int button, bool enabled)
    {
        var clicked = false;
        GuiScript script = new(() =>
        {
            // Set in each pass, before the button that it is meant for.
            Gui.Enabled = enabled;
            clicked |= Gui.Button(Field, "OK");
        });

        script.Down(20, 20, button);
        script.Up(releaseX, releaseY, button);

        Assert.False(clicked);
        Assert.Equal(0, Gui.HotControl);
    }

    /// <summary>
    /// The outer content begins at 12, 274, so the pointer at 50, 20 lies over the inner view. That
    /// one can scroll by 160 - 100 = 60: the first notch moves it by 50, the second by the 10 that
    /// are left, and the third goes to the outer view.
    /// </summary>
    [Fact]
    public void The_wheel_moves_the_innermost_view_and_at_its_end_the_outer_one()
    {
        Vector2 outer = default, inner = default;
        GuiScript script = new(() =>
        {
            outer = Gui.BeginScroll(new Rect(0, 0, 300, 300), outer, new Rect(12, 274, 300, 1000));
            inner = Gui.BeginScroll(new Rect(12, 274, 200, 100), inner, new Rect(0, 0, 200, 160));
            Gui.EndScroll();
            Gui.EndScroll();
        });

        List<(float, float)> places = [];
        for (var i = 0; i < 3; i++)
        {
            script.Wheel(50, 20, 1);
            places.Add((outer.Y, inner.Y));
        }

        Assert.Equal([(0, 50), (0, 60), (50, 60)], places);
    }

    [Fact]
    public void What_is_scrolled_or_clipped_away_is_not_hit()
    {
        var clicked = false;
        GuiScript script = new(() =>
        {
            Gui.BeginGroup(new Rect(0, 0, 100, 100));
            // Reaches from 80 to 180, but the group ends at 100: a press at 150 is inside the
            // button and still no hit, one at 90 is.
            clicked |= Gui.Button(new Rect(80, 0, 100, 100), "");
            Gui.EndGroup();
        });

        script.Click(150, 50);
        Assert.False(clicked);
        script.Click(90, 50);
        Assert.True(clicked);
    }

    [Fact]
    public void A_window_is_dragged_by_its_band_also_when_scaled()
    {
        object owner = new();
        Rect place = new(100, 100, 200, 100);
        var closed = 0;
        GuiScript script = new(() =>
        {
            Gui.Matrix = Matrix3x2.CreateScale(2);
            place = Gui.Window(1, owner, place, _ =>
            {
                // Drawn before DragWindow, whose band covers the same place, so that a press here
                // closes instead of dragging.
                if (Gui.Button(new Rect(180, 4, 16, 16), "×")) closed++;
                Gui.BeginGroup(new Rect(0, 23, 200, 77));
                // The band is given in the group's coordinates: -23 is the window's top edge, so
                // it covers the window from 0 to 39, partly above the group that it is called in.
                Gui.DragWindow(new Rect(0, -23, 10000, 39));
                Gui.EndGroup();
            });
        });

        script.Down(300, 210);
        script.Drag(340, 250);
        script.Drag(360, 250);
        script.Up(360, 250);
        // At a scale of 2 the pointer's way of 60, 40 is 30, 20 for the window, which goes from
        // 100, 100 to 130, 120.
        Assert.Equal(new Rect(130, 120, 200, 100), place);

        script.Click((place.X + 185) * 2, (place.Y + 10) * 2);
        Assert.Equal(1, closed);
    }

    /// <summary>
    /// The panel throws with a scaled matrix, a disabled GUI and an open group. The click that
    /// follows only counts if none of these is carried into the next event.
    /// </summary>
    [Fact]
    public void A_failing_panel_spoils_neither_focus_nor_the_next_event()
    {
        var fail = false;
        var clicked = 0;
        GuiScript script = new(() =>
        {
            if (Gui.Button(Field, "OK")) clicked++;
            if (!fail) return;
            Gui.Matrix = Matrix3x2.CreateScale(3);
            Gui.Enabled = false;
            Gui.BeginGroup(new Rect(500, 500, 1, 1));
            throw new InvalidOperationException("panel");
        });
        List<string> log = [];
        // Replaces the sink of GuiScript, which would fail the test at the logged exception. The
        // panel fails in several frames, but one line is expected.
        Log.Sink = (_, text) => log.Add(text);

        fail = true;
        script.Frame();
        script.Click(20, 20);

        Assert.Equal(1, clicked);
        Assert.Single(log);
    }

    [Fact]
    public void Hover_stops_where_something_lies_above()
    {
        object owner = new();
        List<bool> hover = [];
        GuiScript script = new(() =>
        {
            if (Gui.Current!.Type == EventType.Repaint) hover.Add(Gui.Hovers(Field));
            Gui.Window(1, owner, new Rect(0, 0, 50, 50), _ => { });
        });
        // The script's constructor has already drawn a frame; its entry doesn't belong to the
        // moves below.
        hover.Clear();

        script.Move(20, 20);
        script.Move(100, 20);

        // The window covers 0 to 50 and so hides the field at x 20, but not at x 100.
        Assert.Equal([false, true], hover);
    }
}
