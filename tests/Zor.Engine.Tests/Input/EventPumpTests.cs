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
