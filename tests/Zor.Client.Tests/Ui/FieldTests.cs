/*
 * Plays pointer and keyboard scripts against immediate-mode controls and checks the scrolling
 * list, the text fields, the number limits and the phone keyboard. Each script gets a drawing
 * callback, which reads the input and writes the result into fields or captured locals, so the
 * tests assert on those after the script has run. The list tests share DrawList and its scroll and
 * click fields; xUnit builds a new instance for each test case, so these start fresh. The keyboard
 * test swaps a static object and has to put it back.
 */
using System.Numerics;
using Xunit;
using Zor.Engine;
using Zor.Engine.Tests;

namespace Zor.Client.Tests;

public sealed class FieldTests
{
    /// <summary>
    /// The 40 rows of 20 units fill the 800 of the content, and 200 of them are in view, so the
    /// scroll ends at 600. The content is 20 units narrower than the view, which leaves x from 280
    /// to 300 for the bar.
    /// </summary>
    static readonly Rect View = new(100, 100, 200, 200), Content = new(0, 0, 180, 800);

    Vector2 _scroll;
    /// <summary>
    /// Row 0 is a real answer, so -1 stands for no click.
    /// </summary>
    int _clicked = -1, _confirmed;

    void DrawList()
    {
        TouchScroll.ReleaseStuckBar();
        _scroll = TouchScroll.Begin(View, _scroll, Content);
        for (var i = 0; i < 40; i++)
            if (Gui.Button(new Rect(0, i * 20, 180, 20), "")) _clicked = i;
        TouchScroll.End();
    }

    [Theory]
    [InlineData(5, 2, 0)]
    [InlineData(6, -1, 6)]
    public void A_press_in_a_list_clicks_a_row_or_swipes(int distance, int clicked, int scrolled)
    {
        GuiScript script = new(DrawList);

        // The press lands 50 units into the view, on row 2 (40 to 60). A move of 5 still clicks
        // that row; a move of 6 scrolls by 6 and clicks nothing.
        script.Down(150, 150);
        script.Drag(150, 150 - distance);
        script.Up(150, 150 - distance);

        Assert.Equal((clicked, scrolled), (_clicked, (int)_scroll.Y));
        // Ten units into the view is row 0 with either scroll, 10 or 16 into the content, so this
        // shows that a swipe doesn't swallow the next click.
        script.Click(150, 110);
        Assert.Equal(0, _clicked);
    }

    [Fact]
    public void The_bar_jumps_to_the_pointer_and_follows_it_to_the_end()
    {
        GuiScript script = new(DrawList);

        // On the bar, halfway down the view, hence half of 600. The drag then leaves the view far
        // below, and the scroll must stop at its end.
        script.Down(285, 200);
        Assert.Equal(300, _scroll.Y);
        script.Drag(500, 900);
        script.Up(500, 900);

        Assert.Equal(600, _scroll.Y);
    }

    [Fact]
    public void A_list_under_a_prompt_leaves_the_prompt_its_click()
    {
        object owner = new();
        GuiScript script = new(() =>
        {
            // The list is drawn first and its bar lies under the prompt at the clicked point. Had
            // it taken the press, the scroll would have jumped away from 0.
            DrawList();
            Gui.Window(1, owner, new Rect(250, 150, 100, 50), _ =>
            {
                if (Gui.Button(new Rect(0, 0, 100, 50), "OK")) _confirmed++;
            });
        });

        script.Click(290, 170);

        Assert.Equal((1, 0), (_confirmed, _scroll.Y));
    }

    [Fact]
    public void Tab_goes_around_the_form_and_the_caret_stands_behind_what_was_typed()
    {
        FieldFocus focus = new("name", "password");
        string name = "bé", password = "";
        GuiScript script = new(() =>
        {
            focus.Begin();
            Gui.SetNextName("name");
            name = UiInput.Text(new Rect(10, 10, 200, 32), name, 10);
            Gui.SetNextName("password");
            password = UiInput.Password(new Rect(10, 50, 200, 32), password, '*', 10);
            focus.End();
        });

        // Nothing was clicked, so the form itself must have focused the first field, with the
        // caret behind "bé". The second Tab wraps from the password to the name, and Shift+Tab
        // wraps back.
        script.Type(" Tư");
        script.Press(Key.Tab);
        script.Frame();
        script.Type("1");
        script.Press(Key.Tab);
        script.Frame();
        script.Type("!");
        script.Press(Key.Tab, KeyModifiers.Shift);
        script.Frame();
        script.Type("2");

        Assert.Equal(("bé Tư!", "12"), (name, password));
    }

    /// <summary>
    /// Text above the maximum is rewritten, while "abc" and "0" count as 1 and stay as typed.
    /// </summary>
    [Theory]
    [InlineData("abc", 1, "abc")]
    [InlineData("999", 99, "99")]
    [InlineData("0", 1, "0")]
    [InlineData("42", 42, "42")]
    public void A_number_stays_within_its_limits(string typed, int number, string shown)
    {
        Assert.Equal(number, UiInput.ClampNumber(ref typed, 1, 99));
        Assert.Equal(shown, typed);
    }

    [Fact]
    public void A_phones_keyboard_fills_the_field_until_the_form_is_gone()
    {
        Phone phone = new();
        var digits = "7";
        var shown = true;
        ScreenKeyboard.Current = phone;
        try
        {
            GuiScript script = new(() =>
            {
                if (shown) digits = UiInput.Digits(new Rect(10, 10, 200, 32), digits, 3);
            });
            script.Click(50, 25);
            // With a limit of 3, "12a34" gives "12": dropping the letter before cutting to length
            // would have given "123".
            phone.Text = "12a34";
            script.Frame();
            Assert.Equal("12", digits);
            // A value changed by the program must reach the keyboard's own text, or the old digits
            // would come back from there.
            digits = "";
            script.Frame();
            Assert.Equal("", phone.Text);

            shown = false;
            // The field stays undrawn across several frame numbers; when it is drawn again, the
            // keyboard must have closed and not reopened by itself.
            Clock.Frame += 3;
            script.Frame();
            shown = true;
            script.Frame();
            Assert.False(phone.Visible);
        }
        finally
        {
            ScreenKeyboard.Current = new ScreenKeyboard();
        }
    }

    /// <summary>A keyboard with a text of its own.</summary>
    sealed class Phone : ScreenKeyboard
    {
        bool _open;

        public override bool Supported => true;
        public override bool Visible => _open;
        public override string Text { get; set; } = "";

        public override void Open(string text, bool numberPad, bool correction, bool secure, string placeholder, int limit)
        {
            // Checked at the moment the field opens the keyboard: a number pad, no correction, and
            // the field's own limit.
            Assert.Equal((true, false, 3), (numberPad, correction, limit));
            (_open, Text) = (true, text);
        }

        public override void Hide() => _open = false;
    }
}
