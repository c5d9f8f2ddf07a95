/*
 * Checks who gets the keys, words, presses and touches that EventPump hands out, above all when
 * many arrive in one slow frame. Tests queue Input records with Push; Frame then calls
 * Device.NextFrame and EventPump.Dispatch, which plays the input to the drawing code of the latest
 * GuiScript or to a canvas field. Often script.Frame follows, so that the GUI is drawn with the
 * new state. Gui, Device, Clock and EventPump are static: the constructor resets GUI, keys and
 * queue, and tests that switch Composition or HearsUsedKeys set them back.
 */
using System.Numerics;

namespace Zor.Engine.Tests;

public sealed class EventPumpTests
{
    public EventPumpTests()
    {
        Gui.Reset();
        // A key that an earlier test left down would not count as newly pressed.
        foreach (var key in Enum.GetValues<Key>()) Device.SetKey(key, false);
        // Without events this only runs frames, which gives input left in the queue the time to
        // go.
        Arrive();
    }

    /// <summary>Between two frames; what has to wait gets frames of its own.</summary>
    static void Arrive(params ReadOnlySpan<EventPump.Input> events)
    {
        foreach (var input in events) EventPump.Push(input);
        for (var i = 0; i < 6; i++) Frame();
    }

    static void Frame()
    {
        // Comes before Dispatch, so that after Frame a test can ask Device.KeyDown about the keys
        // that this very frame delivered.
        Device.NextFrame();
        EventPump.Dispatch(null!);
    }

    /// <summary>
    /// Makes presses only. Tests that need the same key again let it go through Device.SetKey.
    /// </summary>
    static EventPump.Input Key(Key key) => new(EventPump.Kind.Key, (int)key, Down: true);
    static EventPump.Input Word(string composed) => new(EventPump.Kind.Composition, Text: composed, Caret: composed.Length);
    static EventPump.Input Text(string text) => new(EventPump.Kind.Text, Text: text);
    static EventPump.Input Button(float x, float y, bool down) => new(EventPump.Kind.Button, 0, down, new Vector2(x, y));

    /// <summary>
    /// HearsUsedKeys says whether keys that the input method used up are reported too. If so, the
    /// first Return merely accepted the word and nothing is sent; if not, it is a real Return and
    /// must send the text with the word in it, though its key came first.
    /// </summary>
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
        Arrive(Key(Engine.Key.Return), Text("Tiên"));
        script.Frame();
        Assert.Equal(("Cô Tiên", sentAtOnce, ""), (text, sent, Device.CompositionText));
        // Nothing is being composed any more, so this Return sends in both cases.
        Arrive(Key(Engine.Key.Return));
        script.Frame();
        Assert.Equal("Cô Tiên", sent);
        EventPump.HearsUsedKeys = before;
    }

    /// <summary>The keys of a frame arrive ahead of the words that an input method made in it; without one each letter follows its key.</summary>
    [Fact]
    public void Return_sends_what_was_typed_before_it_in_a_slow_frame()
    {
        CanvasRoot canvas = new("Chat", 0);
        InputNode field = new("field", canvas);
        List<string> sent = [];
        field.Submitted = text =>
        {
            sent.Add(text);
            field.Text = "";
            // Submitting ends with an empty field that is edited again, so that what follows the
            // Return has somewhere to go.
            field.StartEditing();
        };
        field.StartEditing();
        (EventPump.HearsUsedKeys, var before) = (false, EventPump.HearsUsedKeys);
        // The Return is queued first but must wait for both words: "Cô " and "Tiên" are sent
        // together.
        Arrive(Key(Engine.Key.Return), Word("Cô"), Text("Cô "), Word(""), Word("Tiên"), Text("Tiên"), Word(""));
        // Here the letters follow their keys, so the order counts: the Return sends the a alone,
        // and the b stays in the field for the next line.
        Arrive(Key(Engine.Key.A), Text("a"), Key(Engine.Key.Return), Key(Engine.Key.B), Text("b"), Word(""));
        EventPump.HearsUsedKeys = before;
        Assert.Equal(["Cô Tiên", "a"], sent);
        canvas.Destroy();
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
        // Twice Shift and Left select "Ba", which the composed word then replaces in what the
        // field shows.
        script.Press(Engine.Key.Left, KeyModifiers.Shift);
        script.Press(Engine.Key.Left, KeyModifiers.Shift);
        Device.Composition = true;

        Arrive(Word("Tiên"));
        Assert.Equal("Cô Tiên", Gui.FocusedEditor!.ComposedText);
        // The field that got the keyboard hides what it holds: an input method leaves it alone, but for a letter of that very moment.
        Arrive(Button(20, 60, true), Word("a"), Button(20, 60, false));
        script.Frame();
        // The press has moved the keyboard to the password field, where composing is off.
        Assert.False(Device.Composes);
        Arrive(Text("n"));
        script.Frame();
        // The word went into the name field once, at the press. The a of that moment and the n
        // sent later both belong to the password.
        Assert.Equal(("Cô Tiên", "an"), (name, secret));

        // Some methods send a word that was taken from them once more.
        Arrive(Button(200, 20, true), Button(200, 20, false));
        script.Frame();
        // The press puts the n into the field; the same n, sent again as text, must be dropped.
        Arrive(Word("n"), Button(200, 20, true), Button(200, 20, false), Word(""), Text("n"));
        script.Frame();
        Assert.Equal("Cô Tiênn", name);
        Device.Composition = false;
        CanvasEvents.Run(default);
    }

    /// <summary>Some methods send it as soon as they may compose again.</summary>
    [Fact]
    public void A_letter_cut_off_with_its_field_does_not_turn_up_in_the_next_one()
    {
        var text = "";
        GuiScript script = new(() => text = Gui.TextField(new Rect(10, 10, 200, 24), text));
        Device.Composition = true;
        Arrive(Word("a"));
        // Switching composition off drops the word that no field has taken.
        Device.Composition = false;
        script.Click(200, 20);
        Device.Composition = true;
        // This text has no composed word of its own before it, so it is the dropped a sent late.
        // The next line composes an a anew, and only that one counts.
        Arrive(Text("a"));
        Arrive(Word("a"), Word(""), Text("a"));
        script.Frame();
        Device.Composition = false;
        Assert.Equal("a", text);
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
        Arrive(Word("bạn"), Key(Engine.Key.Escape), Text("bạn"));
        CanvasEvents.Run(default);
        script.Frame();
        // Escape was queued before the text, yet the word is in the field when editing ends. None
        // of its letters reached the GUI as a hotkey.
        Assert.Equal(("bạn", "", false), (field.Text, heard, field.Editing));
        canvas.Destroy();
    }

    [Fact]
    public void A_field_that_vanishes_in_the_middle_of_a_word_keeps_it_once()
    {
        CanvasRoot canvas = new("Chat", 0);
        InputNode field = new("field", canvas);
        field.StartEditing();
        Device.Composition = true;
        Arrive(Text("hai "), Word("ba"));
        // Hiding the field in the middle of the word ends the editing and keeps "ba" as ordinary
        // text.
        field.Active = false;
        Device.Composition = false;
        Assert.Equal(("hai ba", false), (field.Text, field.Editing));

        field.Active = Device.Composition = true;
        field.StartEditing();
        // "ba" is the word that the field already holds, sent once more, and is dropped; " bốn" is
        // new and goes in.
        Arrive(Text("ba"), Text(" bốn"));
        Assert.Equal("hai ba bốn", field.Text);
        Device.Composition = false;
        canvas.Destroy();
    }

    /// <summary>Both halves of a double click wait until a slow frame is over.</summary>
    [Fact]
    public void The_second_click_of_a_slow_frame_does_not_press_what_the_first_has_opened()
    {
        int opened = 0, deeds = 0;
        GuiScript script = new(() =>
        {
            // Has the same box as the button that opened it, so a second click would buy if it
            // came through.
            if (opened > 0) deeds += Gui.Button(new Rect(0, 0, 100, 100), "Buy") ? 1 : 0;
            else if (Gui.Button(new Rect(0, 0, 100, 100), "Open")) opened++;
        });

        foreach (var down in (bool[])[true, false, true, false]) EventPump.Push(Button(50, 50, down));
        for (var i = 0; i < 4; i++)
        {
            Frame();
            script.Frame();
            // Lets each round be a slow frame of 0.6 seconds. Time alone must not make the second
            // click count, since clock and frame length grow together.
            Clock.Unscaled += Clock.UnscaledDelta = 0.6;
        }

        Assert.Equal((1, 0), (opened, deeds));

        // After a pause and with quick frames again, a new click is meant for the new button and
        // must press it.
        Clock.Unscaled += 1;
        Clock.UnscaledDelta = 0;
        Arrive(Button(50, 50, true), Button(50, 50, false));
        script.Frame();
        Assert.Equal(1, deeds);
        CanvasEvents.Run(default);
    }

    /// <summary>A hotkey opens the field; its own letter doesn't get into it, and all that is typed behind it does.</summary>
    [Fact]
    public void What_is_typed_after_a_hotkey_in_a_slow_frame_goes_into_the_field_that_it_opens()
    {
        CanvasRoot canvas = new("Chat", 0);
        InputNode field = new("field", canvas);
        foreach (var letter in "cco")
        {
            // The cast works as the letter keys have the value of their small letter: 'c' is
            // Key.C.
            EventPump.Push(Key((Key)letter));
            EventPump.Push(Text(letter.ToString()));
        }

        Frame();
        // Only the first c is delivered as a hotkey; the keys behind it wait for a frame, in which
        // the field may have opened.
        Assert.Equal((true, false), (Device.KeyDown(Engine.Key.C), Device.KeyDown(Engine.Key.O)));
        field.StartEditing();
        Frame();
        // The second c and the o. The text of the first c was dropped along with its hotkey.
        Assert.Equal("co", field.Text);
        canvas.Destroy();
    }

    /// <summary>
    /// Line is the field on the canvas, Field the one in the GUI, Question what Gui.Ask draws, and
    /// World whoever asks Device.KeyDown.
    /// </summary>
    public enum Taker { Line, Field, Question, World, Nobody }

    /// <summary>Who has the keyboard, the key, and who gets it.</summary>
    [Theory]
    [InlineData(Taker.World, false, Engine.Key.Return, Taker.World)]
    [InlineData(Taker.World, false, Engine.Key.B, Taker.World)]
    [InlineData(Taker.World, true, Engine.Key.Return, Taker.Question)]
    [InlineData(Taker.World, true, Engine.Key.Escape, Taker.Question)]
    [InlineData(Taker.World, true, Engine.Key.B, Taker.Nobody)]
    [InlineData(Taker.Line, false, Engine.Key.Return, Taker.Line)]
    [InlineData(Taker.Line, true, Engine.Key.Return, Taker.Line)]
    [InlineData(Taker.Line, true, Engine.Key.Escape, Taker.Line)]
    [InlineData(Taker.Line, true, Engine.Key.Tab, Taker.Nobody)]
    [InlineData(Taker.Line, false, Engine.Key.F1, Taker.World)]
    [InlineData(Taker.Field, true, Engine.Key.Return, Taker.Field)]
    [InlineData(Taker.Field, true, Engine.Key.B, Taker.Nobody)]
    [InlineData(Taker.Field, true, Engine.Key.Escape, Taker.World)] // closes the window around the field
    [InlineData(Taker.Question, true, Engine.Key.Return, Taker.Question)]
    [InlineData(Taker.Question, true, Engine.Key.B, Taker.Nobody)]
    public void A_key_has_one_taker(Taker keyboard, bool asked, Key key, Taker expected)
    {
        List<Taker> takers = [];
        string text = "", answer = "";
        var open = false;
        var question = new object();
        GuiScript script = new(() =>
        {
            text = Gui.TextField(new Rect(10, 10, 200, 24), text);
            // Limits this to when the field just drawn has the keyboard; otherwise it would take
            // the Return that belongs to the world.
            if (Gui.InLastField) Hear(Taker.Field, Engine.Key.Return);
            if (!open) return;
            Gui.Ask(question, _ =>
            {
                answer = Gui.TextField(new Rect(10, 50, 200, 24), answer, place: "answer");
                Hear(Taker.Question, Engine.Key.Return);
                Hear(Taker.Question, Engine.Key.Escape);
            });
        });
        CanvasRoot canvas = new("Chat", 0);
        InputNode line = new("line", canvas) { Submitted = _ => takers.Add(Taker.Line) };
        open = asked;
        script.Frame();
        // A press at y 20 gives the keyboard to the text field, one at y 60 to the answer field of
        // the question. For World nobody is pressed.
        if (keyboard == Taker.Line) line.StartEditing();
        else if (keyboard != Taker.World) script.Click(20, keyboard == Taker.Field ? 20 : 60);

        EventPump.Push(Key(key));
        Frame();
        if (Device.KeyDown(key)) takers.Add(Taker.World);
        // The line reports no Escape, but stops editing, which counts as having taken the key.
        if (key == Engine.Key.Escape && keyboard == Taker.Line && !line.Editing) takers.Add(Taker.Line);
        // Compares the whole list, so a key that two takers got fails as well as one that got to
        // the wrong taker.
        Assert.Equal(expected == Taker.Nobody ? [] : [expected], takers);
        canvas.Destroy();

        void Hear(Taker taker, Key wanted)
        {
            if (Gui.Current is not { Type: EventType.KeyDown } e || e.Key != wanted) return;
            takers.Add(taker);
            e.Use();
        }
    }

    /// <summary>
    /// The keyboard goes from the text to the first question, then to the second, and back in
    /// reverse: "?" is heard by the second, 5 joins the 1 in the first, and "chào" ends up behind
    /// "xin ".
    /// </summary>
    [Fact]
    public void A_question_gives_the_keyboard_back_to_whoever_had_it()
    {
        string text = "", count = "", heard = "";
        object howMany = new(), invitation = new();
        HashSet<object> open = [];
        GuiScript script = new(() =>
        {
            text = Gui.TextField(new Rect(10, 10, 200, 24), text);
            if (open.Contains(howMany)) Gui.Ask(howMany, _ => count = Gui.TextField(new Rect(10, 50, 200, 24), count, place: "count"));
            if (open.Contains(invitation)) Gui.Ask(invitation, _ => heard += Gui.Current is { Type: EventType.KeyDown, Character: var letter } ? letter : "");
        });
        script.Click(20, 20);
        script.Type("xin ");
        Turn(howMany);
        script.Click(20, 60);
        script.Type("1");
        // On the button of the invitation.
        script.Click(700, 300);
        Turn(invitation);
        script.Type("?");
        Turn(invitation);
        script.Type("5");
        Turn(howMany);
        script.Type("chào");
        Assert.Equal(("xin chào", "15", "?"), (text, count, heard));

        void Turn(object question)
        {
            // Opens a closed question and closes an open one; the frame after it lets the GUI
            // notice.
            if (!open.Remove(question)) open.Add(question);
            script.Frame();
        }
    }

    /// <summary>Each had the keyboard from the other.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    [InlineData(0, 0)] // both at once
    public void Two_questions_between_which_the_player_goes_to_and_fro_give_it_back_at_last(int firstClosed, int secondClosed)
    {
        var text = "";
        List<string> open = [];
        GuiScript script = new(() =>
        {
            text = Gui.TextField(new Rect(10, 10, 200, 24), text);
            // The two questions claim areas that don't touch, so that the presses at 350 and 550
            // go to one and the other in turn.
            foreach (var question in open.ToArray()) Gui.Ask(question, name => Gui.Claim(new Rect(name == "0" ? 300 : 500, 0, 100, 100)));
        });
        script.Click(20, 20);
        foreach (var name in (string[])["0", "1"])
        {
            open.Add(name);
            script.Frame();
        }

        foreach (var x in (float[])[350, 550, 350]) script.Click(x, 50);
        open.Remove(firstClosed.ToString());
        // For equal numbers this frame is left out, so that both questions vanish in the same
        // pass.
        if (firstClosed != secondClosed) script.Frame();
        open.Clear();
        script.Frame();
        script.Type("chào");
        Assert.Equal("chào", text);
    }

    [Fact]
    public void Whoever_presses_beside_a_question_no_longer_answers_it()
    {
        var answers = 0;
        var question = new object();
        GuiScript script = new(() => Gui.Ask(question, _ =>
        {
            Gui.Claim(new Rect(0, 0, 100, 100));
            if (Gui.Current is { Type: EventType.KeyDown } e) e.Use();
            else return;
            answers++;
        }));
        // A press at 500 is beside the question and one at 50 inside it. Beside it the Return goes
        // to the world, inside it is answered, and after AskAnew it is answered again in spite of
        // the press beside it.
        foreach (var (x, askedAgain, expected) in ((float, bool, int)[])[(500, false, 0), (50, false, 1), (500, true, 2)])
        {
            script.Click(x, 50);
            Clock.Unscaled += 1;
            if (askedAgain) Gui.AskAnew(question);
            script.Frame();
            EventPump.Push(Key(Engine.Key.Return));
            Frame();
            Assert.Equal((expected, expected == 0), (answers, Device.KeyDown(Engine.Key.Return)));
            // Without the release, the Return of the next round would be no new press.
            Device.SetKey(Engine.Key.Return, false);
        }
    }

    /// <summary>A window that opened by itself has taken the field, or the field has gone.</summary>
    [Fact]
    public void Who_goes_on_writing_presses_no_hotkeys_when_his_field_is_taken_from_him()
    {
        string text = "", heard = "";
        var open = true;
        GuiScript script = new(() =>
        {
            if (open) text = Gui.TextField(new Rect(10, 10, 200, 24), text);
            else if (Gui.Current is { Type: EventType.KeyDown, Character: not '\0' and var letter }) heard += letter;
        });
        script.Click(200, 20);
        Write("ba");
        open = false;
        script.Frame();
        // Three letters and the Return are swallowed: the field is gone and the writer hasn't
        // noticed. The c that comes next is a hotkey again.
        Write("nê \n");
        Assert.Equal(("ba", ""), (text, heard));
        Write("c");
        Assert.Equal("c", heard);

        open = true;
        script.Click(200, 20);
        Write("n");
        open = false;
        script.Frame();
        // After a pause of more than a second the player is no longer taken to be writing, so the
        // b is heard.
        Clock.Unscaled += 1.1;
        Write("b");
        Assert.Equal(("ban", "cb"), (text, heard));

        void Write(string keys)
        {
            foreach (var letter in keys)
            {
                var key = letter == '\n' ? Engine.Key.Return : (Key)letter;
                // Input methods send some letters without a key.
                if (char.IsAscii(letter)) EventPump.Push(Key(key));
                if (letter != '\n') EventPump.Push(Text(letter.ToString()));
                Frame();
                if (Device.KeyDown(key)) heard += letter;
                Device.SetKey(key, false);
                Clock.Unscaled += 0.2;
            }
        }
    }

    /// <summary>The question stays open until the server has judged.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Hotkeys_live_as_soon_as_a_question_is_answered(bool byReturn)
    {
        string code = "", heard = "";
        var (open, answered) = (true, false);
        var question = new object();
        GuiScript script = new(() =>
        {
            if (!open) return;
            Gui.Ask(question, _ =>
            {
                code = Gui.TextField(new Rect(10, 10, 200, 24), code);
                if (!Gui.Button(new Rect(10, 50, 100, 24), "Open") && Gui.Current is not { Type: EventType.KeyDown, Key: Engine.Key.Return }) return;
                answered = true;
                // The question is still drawn, as open stays true, but it gives up the keyboard
                // from here on.
                Gui.AskNoMore(question);
            });
        });
        script.Click(20, 20);
        // Goes into the code field, which has the keyboard; that is why heard has no 1 at the end.
        Press('1');
        // In the same frame as the answer: that must be seen first.
        if (byReturn) EventPump.Push(Key(Engine.Key.Return));
        else foreach (var down in (bool[])[true, false]) EventPump.Push(Button(20, 60, down));
        EventPump.Push(Key(Engine.Key.L));
        while (!answered) Frame();
        // The L was queued with the answer but must still wait, since the GUI has to be drawn once
        // with the answer before the key is handed out.
        Assert.False(Device.HasNewKey);
        script.Frame();
        Frame();
        Assert.True(Device.KeyDown(Engine.Key.L));
        foreach (var letter in "sh") Press(letter);
        open = false;
        script.Frame();
        Press('g');
        // The s and h were heard while the question was still drawn, the g after it had closed.
        Assert.Equal("shg", heard);

        void Press(char letter)
        {
            Clock.Unscaled += 0.25;
            EventPump.Push(Key((Key)letter));
            Frame();
            if (Device.KeyDown((Key)letter)) heard += letter;
            Device.SetKey((Key)letter, false);
        }
    }

    /// <summary>
    /// The question takes the keyboard in the middle of a word. The last change from "Tiên" to
    /// "Tiến" must still reach the name field, while the b and the Return typed later belong to the
    /// question.
    /// </summary>
    [Fact]
    public void What_opens_by_itself_leaves_the_word_that_is_being_composed_to_its_field()
    {
        var name = "";
        bool asked = false, answered = false;
        var question = new object();
        GuiScript script = new(() =>
        {
            name = Gui.TextField(new Rect(10, 10, 200, 24), name);
            if (asked) Gui.Ask(question, _ => answered |= Gui.HearsKeys && Gui.Current is { Type: EventType.KeyDown, Key: Engine.Key.Return });
        });
        script.Click(200, 20);
        Device.Composition = true;
        Arrive(Word("Tiên"));
        asked = true;
        script.Frame();
        // The last letter was under way.
        Arrive(Word("Tiến"));
        script.Frame();
        Clock.Unscaled += 0.5;
        // The input method ends the word without sending any text, and the field must keep it
        // nevertheless.
        Arrive(Word(""));
        script.Frame();
        Device.Composition = false;
        Arrive(Key(Engine.Key.B), Text("b"), Key(Engine.Key.Return));
        Assert.Equal(("Tiến", true), (name, answered));
    }

    [Fact]
    public void The_second_half_of_a_double_Return_does_not_go_past_the_question_that_the_first_has_answered()
    {
        var open = true;
        var question = new object();
        GuiScript script = new(() =>
        {
            // Stays true for any event but a Return; for that one Use marks it used and returns
            // true, which makes open false.
            if (open) Gui.Ask(question, _ => open &= Gui.Current is not { Type: EventType.KeyDown, Key: Engine.Key.Return } e || !Use(e));
        });
        // The first Return answers the question. The second, 0.1 seconds later, is taken for the
        // other half of a double press and goes to nobody; the third, after a full second, is a
        // hotkey.
        foreach (var (pause, heard) in ((double, bool)[])[(0, false), (0.1, false), (1, true)])
        {
            Clock.Unscaled += pause;
            EventPump.Push(Key(Engine.Key.Return));
            Frame();
            Assert.Equal((false, heard), (open, Device.KeyDown(Engine.Key.Return)));
            Device.SetKey(Engine.Key.Return, false);
            script.Frame();
        }

        static bool Use(GuiEvent e)
        {
            e.Use();
            return true;
        }
    }

    [Fact]
    public void Of_many_clicks_in_a_slow_frame_only_the_last_ones_wait()
    {
        var clicked = 0;
        // With repeats, quick clicks in a row count one by one, so the number shows how many were
        // let through.
        GuiScript script = new(() => clicked += Gui.HitArea(new Rect(0, 0, 100, 100), out _, repeats: true) ? 1 : 0);
        // Even numbers press and odd ones release, which makes fifty clicks, of which three
        // survive.
        for (var i = 0; i < 100; i++) EventPump.Push(Button(50, 50, i % 2 == 0));
        // One frame for each queued event, so that nothing is still waiting when the clicks are
        // counted.
        for (var i = 0; i < 100; i++) Frame();
        script.Frame();
        Assert.Equal(3, clicked);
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
        // The mouse only knows whole pixels.
        Vector2 place = new(50, 50), share = new Vector2(50.4f, 50.7f) / new Vector2(Screen.Width, Screen.Height);

        EventPump.Push(new EventPump.Input(EventPump.Kind.Finger, 3, Position: share, Phase: TouchPhase.Began));
        // The same touch is also reported as a mouse button. ByFinger marks it, so that the GUI
        // gets a click from it and the canvas doesn't count it as a second pointer.
        EventPump.Push(new EventPump.Input(EventPump.Kind.Button, 0, true, place, ByFinger: true));
        Frame();
        // The touch keeps its fraction of 50.4, where the mouse has 50, and a first touch doesn't
        // continue a series of clicks.
        Assert.Equal((TouchPhase.Began, 50.4f, false), (Device.Touches[0].Phase, Device.Touches[0].Position.X, ClickSeries.GoesOn));
        Arrive(new EventPump.Input(EventPump.Kind.Finger, 3, Position: share, Phase: TouchPhase.Ended), new EventPump.Input(EventPump.Kind.Button, 0, false, place, ByFinger: true));
        CanvasEvents.Run(place);
        script.Frame();
        canvas.Destroy();

        Assert.Equal(1, clicked);
        // One click by pointer 3, the number of the finger, and none by the mouse that goes with
        // it.
        Assert.Equal([3], pointers);
    }
}
