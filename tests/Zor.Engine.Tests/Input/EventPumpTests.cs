using System.Numerics;

namespace Zor.Engine.Tests;

public sealed class EventPumpTests
{
    static void Arrive(params ReadOnlySpan<EventPump.Input> events)
    {
        foreach (var input in events) EventPump.Push(input);
        EventPump.Dispatch(null!);
    }

    static EventPump.Input Key(Key key) => new(EventPump.Kind.Key, (int)key, Down: true);
    static EventPump.Input Word(string composed) => new(EventPump.Kind.Composition, Text: composed, Caret: composed.Length);
    static EventPump.Input Button(float x, float y, bool down) => new(EventPump.Kind.Button, 0, down, new Vector2(x, y));

    [Theory]
    [InlineData(true, "")] // Return only took the word over
    [InlineData(false, "Cô Tiên")]
    public void Keys_belong_to_the_input_method_while_it_composes(bool hearsUsedKeys, string sentAtOnce)
    {
        string text = "Cô ", sent = "";
        GuiScript script = new(() =>
        {
            text = Gui.TextField(new Rect(10, 10, 200, 24), text);
            if (Gui.Current is { Type: EventType.KeyDown, Key: Engine.Key.Return }) sent = text;
        });
        script.Click(200, 20);
        (EventPump.HearsUsedKeys, var before) = (hearsUsedKeys, EventPump.HearsUsedKeys);

        Arrive(new EventPump.Input(EventPump.Kind.Composition, Text: "Tiên"));
        Arrive(Key(Engine.Key.Return), new EventPump.Input(EventPump.Kind.Text, Text: "Tiên"));
        script.Frame();
        Assert.Equal(("Cô Tiên", sentAtOnce, ""), (text, sent, Device.CompositionText));
        Arrive(Key(Engine.Key.Return));
        script.Frame();
        Assert.Equal("Cô Tiên", sent);
        EventPump.HearsUsedKeys = before;
    }

    [Fact]
    public void A_press_puts_the_composed_word_into_its_field_once()
    {
        string name = "Cô Ba", secret = "";
        GuiScript script = new(() =>
        {
            name = Gui.TextField(new Rect(10, 10, 200, 24), name);
            secret = Gui.PasswordField(new Rect(10, 50, 200, 24), secret);
        });
        script.Click(200, 20);
        script.Press(Engine.Key.Left, KeyModifiers.Shift);
        script.Press(Engine.Key.Left, KeyModifiers.Shift);
        Device.Composition = true;

        Arrive(Word("Tiên"));
        Assert.Equal("Cô Tiên", Gui.FocusedEditor!.ComposedText);
        // The field that got the keyboard hides what it holds: an input method leaves it alone, but for a letter of that very moment.
        Arrive(Button(20, 60, true), Word("a"), Button(20, 60, false));
        script.Frame();
        Assert.False(Device.Composes);
        Arrive(new EventPump.Input(EventPump.Kind.Text, Text: "n"));
        script.Frame();
        Assert.Equal(("Cô Tiên", "an"), (name, secret));

        // Some methods send a word that was taken from them once more.
        Arrive(Button(200, 20, true), Button(200, 20, false));
        script.Frame();
        Arrive(Word("n"), Button(200, 20, true), Button(200, 20, false), Word(""), new EventPump.Input(EventPump.Kind.Text, Text: "n"));
        script.Frame();
        Assert.Equal("Cô Tiênn", name);
        Device.Composition = false;
        CanvasEvents.Run(default);
    }

    [Fact]
    public void The_letters_of_a_canvas_field_are_no_hotkeys()
    {
        var heard = "";
        GuiScript script = new(() =>
        {
            if (Gui.Current is { Type: EventType.KeyDown, Character: not '\0' and var letter }) heard += letter;
        });
        CanvasRoot canvas = new("Chat", 0);
        InputNode field = new("field", canvas);
        field.StartEditing();
        Arrive(Word("bạn"), Key(Engine.Key.Escape), new EventPump.Input(EventPump.Kind.Text, Text: "bạn"));
        CanvasEvents.Run(default);
        script.Frame();
        Assert.Equal(("bạn", "", false), (field.Text, heard, field.Editing));
        canvas.Destroy();
    }

    /// <summary>Both halves of a double click wait until a slow frame is over.</summary>
    [Fact]
    public void The_second_click_of_a_slow_frame_does_not_press_what_the_first_has_opened()
    {
        int opened = 0, deeds = 0;
        GuiScript script = new(() =>
        {
            if (opened > 0) deeds += Gui.Button(new Rect(0, 0, 100, 100), "Buy") ? 1 : 0;
            else if (Gui.Button(new Rect(0, 0, 100, 100), "Open")) opened++;
        });

        Arrive(Button(50, 50, true), Button(50, 50, false), Button(50, 50, true), Button(50, 50, false));
        script.Frame();
        Assert.Equal((1, 0), (opened, deeds));
        Clock.Unscaled += Clock.UnscaledDelta = 0.6;
        Arrive();
        script.Frame();
        Assert.Equal(0, deeds);

        Clock.Unscaled += 1;
        Clock.UnscaledDelta = 0;
        Arrive(Button(50, 50, true), Button(50, 50, false));
        script.Frame();
        Assert.Equal(1, deeds);
        CanvasEvents.Run(default);
    }

    [Fact]
    public void What_is_typed_after_Return_in_a_slow_frame_goes_into_the_field_that_it_opens()
    {
        CanvasRoot canvas = new("Chat", 0);
        InputNode field = new("field", canvas);
        Arrive(Key(Engine.Key.Return), Key(Engine.Key.G), new EventPump.Input(EventPump.Kind.Text, Text: "g"));
        CanvasEvents.Run(default);
        Assert.Equal((true, false), (Device.KeyDown(Engine.Key.Return), Device.KeyDown(Engine.Key.G)));
        field.StartEditing();
        Arrive();
        CanvasEvents.Run(default);
        Assert.Equal("g", field.Text);
        canvas.Destroy();
        Gui.Reset();
        foreach (var key in (Key[])[Engine.Key.Return, Engine.Key.G]) Device.SetKey(key, false);
        Device.NextFrame();
    }

    [Fact]
    public void A_finger_is_the_mouse_of_the_gui_and_itself_on_the_canvas()
    {
        var clicked = 0;
        GuiScript script = new(() =>
        {
            if (Gui.Button(new Rect(0, 0, 100, 100), "")) clicked++;
        });
        CanvasRoot.Arbiter = null;
        CanvasRoot canvas = new("Touch", 0);
        List<int> pointers = [];
        Node node = new("node", canvas) { ClickTarget = true, Clicked = press => pointers.Add(press.Pointer) };
        Vector2 place = new(50, 50), share = place / new Vector2(Screen.Width, Screen.Height);

        Arrive(new EventPump.Input(EventPump.Kind.Finger, 3, Position: share, Phase: TouchPhase.Began), new EventPump.Input(EventPump.Kind.Button, 0, true, place, ByFinger: true));
        Assert.Equal((TouchPhase.Began, new Vector2(50, Screen.Height - 50)), (Device.Touches[0].Phase, Device.Touches[0].Position));
        Arrive(new EventPump.Input(EventPump.Kind.Finger, 3, Position: share, Phase: TouchPhase.Ended), new EventPump.Input(EventPump.Kind.Button, 0, false, place, ByFinger: true));
        CanvasEvents.Run(place);
        script.Frame();
        canvas.Destroy();

        Assert.Equal(1, clicked);
        Assert.Equal([3], pointers);
    }
}
