/*
 * Types into a plain field and a password field and checks text, caret, limit, clipboard and
 * keyboard focus. The constructor builds one GuiScript for both; tests steer it through _text,
 * _limit and _shown, which its drawing code reads in the next pass and _text also gets back from
 * there. Three tests that need other fields or only look at the events make a script of their own
 * or focus by name.
 */
namespace Zor.Engine.Tests;

public sealed class TextFieldTests
{
    static readonly Rect First = new(10, 10, 200, 24), Second = new(10, 50, 200, 24);

    string _text = "", _secret = "";
    int _limit = int.MaxValue;
    bool _shown = true;
    readonly GuiScript _script;

    public TextFieldTests() => _script = new GuiScript(() =>
    {
        if (_shown)
        {
            Gui.SetNextName("text");
            _text = Gui.TextField(First, _text, _limit);
        }

        Gui.SetNextName("secret");
        _secret = Gui.PasswordField(Second, _secret, '*', 12);
        // A claimed area with a button stands in for another window that a press can go to.
        Gui.Claim(new Rect(10, 90, 200, 24));
        Gui.Button(new Rect(10, 90, 100, 24), "OK");
    });

    /// <summary>
    /// With a limit of 4, "Tiến" is full once the accent has joined its ê. Backspace frees one
    /// place, a takes it, the dot below still joins that a, and m finds no room.
    /// </summary>
    [Fact]
    public void Accents_that_arrive_alone_join_their_letter_even_in_a_full_field()
    {
        _limit = 4;
        _script.Click(20, 20);
        _script.Type("Tiê\u0301n");
        _script.Press(Key.Backspace);
        _script.Type("a\u0323m");
        Assert.Equal("Tiếạ", _text);
    }

    /// <summary>
    /// The emoji takes two chars where one is free, so it is left out whole and c still fits. After
    /// Delete there is one free place again, again too little for the pair, and the control
    /// characters aren't text.
    /// </summary>
    [Fact]
    public void A_limit_never_splits_a_pair()
    {
        _limit = 3;
        _script.Click(20, 20);
        _script.Type("ab😀c");
        Assert.Equal("abc", _text);
        _script.Press(Key.Home);
        _script.Press(Key.Delete);
        _script.Type("\r\t😀");
        Assert.Equal("bc", _text);
    }

    [Fact]
    public void Keys_move_select_and_copy_but_never_out_of_a_password()
    {
        _script.Click(20, 20);
        _script.Type("đao kiếm");
        _script.Press(Key.Home);
        for (var i = 0; i < 3; i++) _script.Press(Key.Right, KeyModifiers.Shift);
        _script.Press(Key.X, KeyModifiers.Control);
        Assert.Equal((" kiếm", "đao"), (_text, App.Clipboard));
        _script.Press(Key.End);
        _script.Press(Key.V, KeyModifiers.Control);
        Assert.Equal(" kiếmđao", _text);

        _script.Click(20, 60);
        _script.Type("mật");
        _script.Press(Key.A, KeyModifiers.Control);
        _script.Press(Key.X, KeyModifiers.Control);
        // Cutting in the password field must change neither the field nor the clipboard, which
        // still holds the word cut before.
        Assert.Equal(("mật", "đao"), (_secret, App.Clipboard));
    }

    /// <summary>
    /// After "12a" the caret is at 3, behind the end of the new "12". After "1234" it is at 4, yet
    /// in "1,234" it must go on to 5: a caret at the end stays at the end.
    /// </summary>
    [Fact]
    public void The_caller_may_change_the_text_under_the_caret()
    {
        _script.Click(20, 20);
        _script.Type("12a");
        _text = "12";
        _script.Type("34");
        Assert.Equal("1234", _text);
        _text = "1,234";
        _script.Type("5");
        Assert.Equal("1,2345", _text);
    }

    [Fact]
    public void A_field_lets_go_of_the_keyboard_for_a_press_on_another_window_and_when_it_vanishes()
    {
        _script.Click(20, 20);
        _script.Click(20, 100);
        Assert.Equal(0, Gui.KeyboardControl);
        _script.Click(20, 20);
        Assert.True(Gui.IsFocused("text"));
        _shown = false;
        // One pass in which the field isn't drawn is enough to free the keyboard.
        _script.Frame();
        Assert.Equal(0, Gui.KeyboardControl);
    }

    [Theory]
    [InlineData(Key.Return)]
    [InlineData(Key.KeypadEnter)]
    [InlineData(Key.Tab)]
    [InlineData(Key.Escape)]
    public void Keys_of_forms_pass_through(Key key)
    {
        EventType left = default;
        GuiScript script = new(() =>
        {
            Gui.SetNextName("a");
            Gui.TextField(First, "x");
            // RawType finds the pass of the key; Type would differ from it if the field had used
            // the event up.
            if (Gui.Current!.RawType == EventType.KeyDown) left = Gui.Current.Type;
        });
        Gui.Focus("a");
        script.Press(key);
        Assert.Equal(EventType.KeyDown, left);
    }

    [Fact]
    public void The_keyboard_does_not_pass_to_the_field_that_takes_the_place_of_another()
    {
        var (name, guest, founded) = ("", "", false);
        GuiScript script = new(() =>
        {
            // Both fields have the same box and differ in their place argument alone. The new one
            // must not inherit the keyboard, so the g goes nowhere.
            if (founded) guest = Gui.TextField(First, guest, place: "invite");
            else name = Gui.TextField(First, name, place: "found");
        });
        script.Click(20, 20);
        script.Type("a");
        founded = true;
        script.Frame();
        script.Type("g");
        Assert.Equal(("a", ""), (name, guest));
    }

    /// <summary>
    /// Sixty letters are wider than the field, so End scrolls to the tail and Home back to the
    /// start. The press must count with that scrolling to put the caret at the right end.
    /// </summary>
    [Fact]
    public void A_press_places_the_caret_in_a_text_longer_than_its_field()
    {
        _text = new string('m', 60);
        Gui.Focus("text");
        _script.Press(Key.End);
        _script.Click(First.Right - 6, 20);
        _script.Type("!");
        Assert.EndsWith("!", _text);
        _script.Press(Key.Home);
        _script.Click(First.X + 5, 20);
        _script.Type("?");
        Assert.StartsWith("?", _text);
    }
}
