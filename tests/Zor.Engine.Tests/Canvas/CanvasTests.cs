/*
 * Plays mouse, touch and keyboard input into a small canvas and checks how nodes are placed, hit,
 * pressed, scrolled, edited and painted. The constructor sets up a screen of 1200 by 600 with a
 * scale of 2, so nodes live on a canvas of 600 by 300 units, and Dispose destroys the root after
 * each test. Mouse, Click, Type and Press each send input and then run the frame; the first two
 * take canvas points, while tests that call CanvasEvents directly pass screen pixels. Screen,
 * keyboard, device and log are static and outlive a test.
 */
using System.Numerics;

namespace Zor.Engine.Tests;

public sealed class CanvasTests : IDisposable
{
    const int Width = 1200, Height = 600;

    readonly CanvasRoot _root;

    public CanvasTests()
    {
        (Screen.Width, Screen.Height) = (Width, Height);
        // The arbiter is static and the hit test replaces it, so it is cleared here before each
        // test.
        CanvasRoot.Arbiter = null;
        _root = new CanvasRoot("Hud", 10) { ScaleFactor = 2 };
    }

    public void Dispose() => _root.Destroy();

    /// <summary>One frame with the mouse at a canvas point.</summary>
    static void Mouse(EventType type, float x, float y, int button = 0, float wheel = 0)
    {
        // Canvas points are doubled to pixels, so (50, 20) is sent as (100, 40). Event and frame
        // get the same place, otherwise hovering would disagree with the press.
        CanvasEvents.Push(type, new Vector2(x, y) * 2, button: button, wheel: wheel);
        CanvasEvents.Run(new Vector2(x, y) * 2);
    }

    /// <summary>
    /// Press and release come in two separate frames.
    /// </summary>
    static void Click(float x, float y, int button = 0)
    {
        Mouse(EventType.MouseDown, x, y, button);
        Mouse(EventType.MouseUp, x, y, button);
    }

    static void Type(string text)
    {
        foreach (var c in text) Keyboard.Letter(c);
        CanvasEvents.Run(default);
    }

    static void Press(Key key)
    {
        Keyboard.Press(key, default);
        CanvasEvents.Run(default);
    }

    /// <summary>
    /// Places a click target relative to its parent, or to the root if none is given. A child at
    /// (0, 0) of an area at (60, 60) therefore starts at (60, 60) on the canvas.
    /// </summary>
    Node Area(string name, Rect place, Node? parent = null)
    {
        Node node = new(name, parent ?? _root) { ClickTarget = true };
        node.PlaceAt(place);
        return node;
    }

    /// <summary>
    /// The columns are lower anchor, upper anchor, pivot, offset, size delta and the expected
    /// rectangle. Anchors and offsets count y upwards, the result counts it down from the top left.
    /// In the inset row the full 600 by 300 shrinks by 20 and 2 to 580 by 298, and the centred
    /// pivot leaves 10 and 1 on each side.
    /// </summary>
    public static TheoryData<Vector2, Vector2, Vector2, Vector2, Vector2, Rect> Places => new()
    {
        { new(0, 1), new(0, 1), new(0, 1), new(10, -20), new(100, 30), new(10, 20, 100, 30) }, // from the top left
        { new(0, 0), new(1, 1), new(0.5f, 0.5f), new(0, 0), new(0, 0), new(0, 0, 600, 300) }, // filling
        { new(0, 0), new(0.25f, 1), new(0, 0.5f), new(0, 0), new(0, 0), new(0, 0, 150, 300) }, // the left part
        { new(0, 0), new(1, 1), new(0.5f, 0.5f), new(0, 0), new(-20, -2), new(10, 1, 580, 298) }, // inset
        { new(0, 1), new(1, 1), new(0.5f, 1), new(0, 0), new(0, 500), new(0, 0, 600, 500) }, // hanging from the top
        { new(0, 1), new(0, 1), new(0.5f, 0.5f), new(50, -40), new(20, 20), new(40, 30, 20, 20) }, // centred on a point
    };

    [Theory, MemberData(nameof(Places))]
    public void Nodes_are_placed_by_anchors_and_pivot(Vector2 min, Vector2 max, Vector2 pivot, Vector2 offset, Vector2 delta, Rect expected)
    {
        Node node = new("n", _root) { AnchorMin = min, AnchorMax = max, Pivot = pivot, Offset = offset, SizeDelta = delta };
        Assert.Equal(expected, node.CanvasRect);
    }

    [Fact]
    public void The_topmost_target_is_hit_unless_masked_filtered_hidden_or_owned_by_the_gui()
    {
        // Nodes added later lie above earlier ones, so low is hit only where nothing else takes
        // the point. The mask is half as wide as its child inside, which is cut off at 50.
        Node low = Area("low", new Rect(0, 0, 100, 100)), masked = Area("mask", new Rect(0, 0, 50, 50));
        masked.Masks = true;
        var inside = Area("inside", new Rect(0, 0, 100, 100), masked);
        // A wholly transparent picture still takes hits; only hiding it lets the point through.
        ImageNode picture = new("picture", _root) { ClickTarget = true, Color = Color.Clear };
        picture.PlaceAt(0, 0, 20, 20);
        Node round = Area("round", new Rect(60, 60, 40, 40)), core = Area("core", new Rect(0, 0, 40, 40), round);
        // The filter gets canvas points and covers the child as well: (62, 62) is about 25 from
        // the centre and falls through both to low.
        round.HitFilter = point => Vector2.Distance(point, new Vector2(80, 80)) <= 20;
        // The slop widens the target by 4 units on each side, so x 103 still hits and 105 doesn't.
        low.ClickSlop = Border.All(4);

        static string? Hit(float x, float y) => CanvasRoot.Hit(new Vector2(x, y) * 2)?.Name;
        Assert.Equal("picture", Hit(10, 10));
        picture.Visible = false;
        Assert.Equal(inside.Name, Hit(10, 10));
        Assert.Equal("low", Hit(55, 10));
        Assert.Equal(core.Name, Hit(80, 80));
        Assert.Equal("low", Hit(62, 62));
        Assert.Equal("low", Hit(103, 10));
        Assert.Null(Hit(105, 10));
        masked.Active = false;
        Assert.Equal("low", Hit(10, 10));
        // An arbiter that claims every point for the GUI leaves the canvas nothing to hit.
        CanvasRoot.Arbiter = _ => true;
        Assert.Null(Hit(10, 10));
    }

    [Theory]
    [InlineData(0, 0, 0, 1)] // released where it was pressed
    [InlineData(500, 0, 0, 1)] // slid off and back
    [InlineData(0, 500, 0, 0)] // released outside
    [InlineData(0, 0, 1, 0)] // the other button
    public void A_button_clicks_when_the_press_ends_on_it(float via, float end, int button, int clicks)
    {
        var clicked = 0;
        ImageNode face = new("face", _root);
        face.PlaceAt(10, 10, 50, 50);
        CanvasButton target = new(face) { Look = ButtonLook.Tint, Click = () => clicked++ };

        Mouse(EventType.MouseDown, 20, 20, button);
        Assert.Equal(button == 0, target.IsPressed);
        Mouse(EventType.MouseDrag, 20 + via, 20, button);
        // Sliding off ends the pressed look, but the press isn't forgotten: coming back before the
        // release still gives a click.
        Assert.Equal(button == 0 && via == 0, target.IsPressed);
        Mouse(EventType.MouseDrag, 20, 20, button);
        Mouse(EventType.MouseUp, 20 + end, 20, button);

        Assert.Equal(clicks, clicked);
        Assert.False(target.IsPressed);
    }

    /// <summary>A quick tap goes down and up within one frame.</summary>
    [Fact]
    public void The_press_of_a_button_that_its_click_removes_stays_with_the_canvas()
    {
        var area = Area("reply", new Rect(0, 0, 50, 50));
        area.Clicked = _ => area.Active = false;
        Gui.Reset();
        // The device counts y from the bottom and the events count it from the top, so both mean
        // the same point.
        Device.SetPointer(new Vector2(20, Screen.Height - 20));
        Device.SetButton(0, true);
        CanvasEvents.Push(EventType.MouseDown, new Vector2(20, 20));
        CanvasEvents.Push(EventType.MouseUp, new Vector2(20, 20));
        // No frame is run here, so the pushes alone must have delivered the click. The press still
        // isn't the world's, although the area that took it is gone.
        Assert.Equal((false, false), (area.Active, Device.PressedWorld(0)));
        // A fresh press with nothing below it belongs to the world. The button is then released
        // and the frame advanced, because the device's state is shared with other tests.
        Device.SetButton(0, false);
        Device.SetButton(0, true);
        Assert.True(Device.PressedWorld(0));
        Device.SetButton(0, false);
        Device.NextFrame();
    }

    [Fact]
    public void The_release_goes_to_whoever_was_pressed_and_two_fingers_press_apart()
    {
        List<string> seen = [];
        foreach (var name in (string[])["a", "b"])
        {
            var node = Area(name, new Rect(name == "a" ? 0 : 100, 0, 50, 50));
            node.Pressed = press => seen.Add($"{name} down {press.Pointer}");
            node.Released = press => seen.Add($"{name} up {press.Pointer}");
        }

        CanvasEvents.Push(EventType.MouseDown, new Vector2(20, 20), pointer: 4);
        CanvasEvents.Push(EventType.MouseDown, new Vector2(220, 20), pointer: 7);
        // The mouse is put outside the screen, so that only the two fingers are over a node.
        CanvasEvents.Run(new Vector2(-1));
        Assert.True(CanvasRoot.IsOver(4) && CanvasRoot.IsOver(7) && !CanvasRoot.IsOver(CanvasEvents.Mouse));
        // Finger 4 lifts far away from where it went down, yet the release must reach a.
        CanvasEvents.Push(EventType.MouseUp, new Vector2(900, 500), pointer: 4);
        CanvasEvents.Push(EventType.MouseUp, new Vector2(220, 20), pointer: 7);
        CanvasEvents.Run(new Vector2(-1));

        Assert.Equal(["a down 4", "b down 7", "a up 4", "b up 7"], seen);
        Assert.False(CanvasRoot.IsOver(4));
    }

    [Fact]
    public void A_row_takes_clicks_while_its_scroll_view_gets_drag_and_wheel()
    {
        var clicked = 0;
        ScrollNode view = new("log", _root) { Bar = new Node("bar", _root) };
        view.PlaceAt(0, 0, 200, 100);
        view.Bar.PlaceAt(200, 0, 8, 100);
        Node thumb = new("thumb", view.Bar), row = Area("row", new Rect(0, 0, 200, 400), view.Content);
        row.Clicked = _ => clicked++;
        view.ContentHeight = 400;

        Click(50, 50);
        Mouse(EventType.MouseDown, 50, 90);
        Mouse(EventType.MouseDrag, 50, 60);
        Mouse(EventType.MouseUp, 50, 60);
        // The content overflows the view by 300 units and position 1 is the top, so dragging 30
        // upwards gives 1 - 30/300 = 0.9. The drag adds no click to the one before it.
        Assert.Equal((1, 0.9f), (clicked, view.Position));
        Mouse(EventType.ScrollWheel, 50, 50, wheel: 1);
        Assert.Equal(0.84f, view.Position, 4);
        view.Position = 0;
        Assert.Equal(new Rect(0, -300, 200, 400), row.CanvasRect);

        // Painting brings the thumb up to date. A view of 100 over 400 gives a quarter of the bar,
        // 25 units, which at position 0 lies at the bottom, from 75 on.
        CanvasRoot.PaintAll(new QuadList());
        Assert.Equal(new Rect(200, 75, 8, 25), thumb.CanvasRect);
        // The thumb has 100 - 25 = 75 units to travel, so moving it up by 37.5 leads to position
        // 0.5.
        Mouse(EventType.MouseDown, 204, 90);
        Mouse(EventType.MouseDrag, 204, 52.5f);
        Mouse(EventType.MouseUp, 204, 52.5f);
        Assert.Equal(0.5f, view.Position, 4);

        // Content shorter than the view hides the bar and returns to the top, whatever the
        // position was.
        view.ContentHeight = 50;
        CanvasRoot.PaintAll(new QuadList());
        Assert.False(view.Bar.Active);
        Assert.Equal(0, row.CanvasRect.Y);
    }

    [Fact]
    public void A_node_that_fails_stops_neither_the_frame_nor_its_neighbours()
    {
        List<string> log = [];
        Log.Sink = (_, text) => log.Add(text);
        Node bad = Area("bad", new Rect(0, 0, 50, 50)), good = Area("good", new Rect(100, 0, 50, 50));
        int ticks = 0, entered = 0;
        (bad.LateTick, good.LateTick) = (() => throw new InvalidOperationException("late"), () => ticks++);
        (bad.Entered, good.Entered) = (_ => throw new InvalidOperationException("hover"), _ => entered++);

        // The first frame hovers bad and the second good. Together with the late tick, bad throws
        // twice, and each exception must end as one log entry while good gets both of its calls.
        CanvasEvents.Run(new Vector2(20, 20));
        CanvasEvents.Run(new Vector2(220, 20));
        CanvasRoot.LateTickAll();

        Assert.Equal((1, 1, 2), (ticks, entered, log.Count));
    }

    [Fact]
    public void Switching_off_a_node_tells_all_that_were_shown_below_it()
    {
        List<string> told = [];
        Node parent = Area("parent", default), shown = Area("shown", default, parent), hidden = Area("hidden", default, parent);
        hidden.Active = false;
        foreach (var node in (Node[])[parent, shown, hidden]) node.SwitchedOff = () => told.Add(node.Name);

        parent.Active = false;
        // The node was already out of sight through its parent, so switching it off now must not
        // tell it a second time.
        shown.Active = false;

        Assert.Equal(["parent", "shown"], told);
    }

    [Fact]
    public void An_input_field_takes_vietnamese_submits_and_leaves()
    {
        List<string> events = [];
        InputNode input = new("input", _root) { Limit = 6, Changed = text => events.Add(text), Submitted = text => events.Add(text + "!") };
        input.PlaceAt(10, 10, 200, 24);
        // Returning the null character rejects the letter, here a c at the very start.
        input.Filter = (text, position, c) => c is 'c' && text.Length == 0 ? '\0' : c;

        Type("lost");
        Assert.False(InputNode.AnyFocused);
        Click(50, 20);
        // The c is filtered out, and after six letters the limit drops the space and the digit.
        // Rejected letters raise no change, which leaves six changes and the submitted text.
        Type("cđổi áo 1");
        Press(Key.Return);
        Assert.Equal(["đ", "đổ", "đổi", "đổi ", "đổi á", "đổi áo", "đổi áo!"], events);
        Assert.False(input.Editing);

        Click(50, 20);
        Assert.True(input.Editing);
        Click(500, 200);
        Assert.False(input.Editing);
        input.StartEditing();
        Press(Key.Escape);
        Assert.Equal((false, "đổi áo"), (input.Editing, input.Text));
        // Dragging across the whole text selects it, so the next letter replaces everything and
        // adds the eighth event.
        Mouse(EventType.MouseDown, 11, 20);
        Mouse(EventType.MouseDrag, 200, 20);
        Mouse(EventType.MouseUp, 200, 20);
        Type("e");
        Assert.Equal("e", input.Text);
        input.SetSilently("");
        // Another control that takes the keyboard ends the editing. The count below stays at eight
        // because SetSilently reports no change.
        Gui.KeyboardControl = 7;
        Assert.False(input.Editing);
        Assert.Equal(8, events.Count);
    }

    [Fact]
    public void Rich_text_counts_what_is_shown()
    {
        var smile = Sprite.Whole(new Texture(20, 20));
        TextNode row = new("row", _root) { Rich = true, Wrap = true, Sprites = [smile] };
        row.PlaceAt(0, 0, 500, 20);
        row.Text = "<color=#FF0000>  <alpha=#00>V<alpha=#FF> </color><link=\"item\">『Đao』</link><sprite=0><sprite=9>1 <\u200B2<b>";

        var info = row.Info;

        // Tags vanish from the characters. A sprite counts as one character, and one whose number
        // isn't in the list becomes a zero-width placeholder. A less-than sign that starts no tag
        // is shown as it is.
        Assert.Equal("  V 『Đao』\uFFFC\u200B1 <\u200B2<b>", string.Concat(info.Characters.Select(c => c.Value)));
        // The link starts at character 4 and spans 5, counted in what is shown and not in the
        // source text with its tags.
        Assert.Equal(new TextInfo.Link("item", 4, 5), Assert.Single(info.Links));
        Assert.True(info.Characters[2].Box.Width > 5, "an invisible letter still has its place");
        Assert.Equal(0, info.Characters[10].Box.Width);
        Assert.Equal(row.PreferredWidth(row.Text), info.Characters[^1].Box.Right, 2);
    }
}
