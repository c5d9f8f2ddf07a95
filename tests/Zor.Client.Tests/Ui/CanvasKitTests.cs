using System.Numerics;
using Zor.Engine;

namespace Zor.Client.Tests;

public sealed class CanvasKitTests : IDisposable
{
    readonly CanvasRoot _canvas = new("Test", 0);

    public CanvasKitTests()
    {
        // A client that ran before in this process would still claim its points, and its clicks go on.
        CanvasRoot.Arbiter = null;
        Gui.Reset();
        Show(touch: false);
    }

    public void Dispose()
    {
        _canvas.Destroy();
        Show(touch: false);
    }

    static void Show(bool touch)
    {
        (Screen.Width, Screen.Height, Screen.Dpi) = (1280, 720, 0);
        TouchInput.Forced = touch;
    }

    static void Pointer(EventType type, float x, float y, int button = 0, int pointer = CanvasEvents.Mouse)
    {
        CanvasEvents.Push(type, new Vector2(x, y), pointer, button);
        CanvasEvents.Run(pointer == CanvasEvents.Mouse ? new Vector2(x, y) : new Vector2(-1));
    }

    [Fact]
    public void A_round_button_clicks_when_the_press_ends_inside_its_circle()
    {
        var button = UiRoundButton.Create(_canvas, "Mail");
        var clicks = 0;
        button.Clicked = () => clicks++;
        button.Show(new Rect(100, 100, 60, 60), null, "Thư", "M", badge: true);

        Pointer(EventType.MouseDown, 104, 104);
        Assert.False(button.Held);
        Pointer(EventType.MouseUp, 104, 104);
        Pointer(EventType.MouseDown, 130, 130, button: 1);
        Pointer(EventType.MouseUp, 130, 130, button: 1);
        Assert.Equal(0, clicks);

        Pointer(EventType.MouseDown, 130, 130);
        Assert.True(button.Held);
        Pointer(EventType.MouseDrag, 300, 130);
        Pointer(EventType.MouseUp, 300, 130);
        Assert.Equal((false, 0), (button.Held, clicks));

        Pointer(EventType.MouseDown, 130, 130);
        Pointer(EventType.MouseDrag, 300, 130);
        Pointer(EventType.MouseDrag, 130, 130);
        Pointer(EventType.MouseUp, 130, 130);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Fingers_may_miss_a_round_button_a_little_but_not_a_disc()
    {
        var round = UiRoundButton.Create(_canvas, "Mail");
        var disc = UiDiscButton.Create(_canvas, "Attack", 20);
        int mail = 0, attack = 0;
        (round.Clicked, disc.Clicked) = (() => mail++, () => attack++);
        foreach (var touch in new[] { false, true })
        {
            Show(touch);
            var unit = UiScale.Factor;
            _canvas.ScaleFactor = unit;
            round.Show(new Rect(100, 100, 60, 60), null, "", "", false);
            disc.Show(new Rect(200, 100, 60, 60), null, "Đánh", Color.White);
            foreach (var x in new[] { 97, 197 })
            {
                Pointer(EventType.MouseDown, x * unit, 130 * unit, pointer: 4);
                if (touch && x == 97) Assert.Equal(4, round.HeldPointer);
                Pointer(EventType.MouseUp, x * unit, 130 * unit, pointer: 4);
            }

            Assert.Equal((touch ? 1 : 0, 0), (mail, attack));
        }
    }

    [Fact]
    public void Without_its_pictures_the_joystick_is_made_of_boxes()
    {
        var bar = new MobileActionBar(_canvas, _ => { }, () => { }, _ => { }, () => { }, () => { }, _ => { }, () => { });
        bar.ShowJoystick(new Rect(100, 400, 200, 200), new Vector2(50, 0), active: true);
        var (ring, knob) = (Part("StickBase"), Part("StickKnob"));
        Assert.Equal((UiSprites.Box, true, new Rect(100, 400, 200, 200)), (ring.Sprite, ring.Sliced, ring.CanvasRect));
        Assert.Equal((UiSprites.Box, true, new Rect(222, 472, 56, 56)), (knob.Sprite, knob.Sliced, knob.CanvasRect));

        ImageNode Part(string name) => (ImageNode)_canvas.Find("MobileActionBar")!.Find(name)!;
    }

    [Fact]
    public void A_pooled_hit_area_reports_the_code_of_this_frame()
    {
        var picked = new List<int>();
        var hits = new UiHits(_canvas, "Hits", picked.Add);
        Lay(10, 11, 12);
        Lay(20, 21);
        foreach (var x in new[] { 5, 25, 45 })
        {
            Pointer(EventType.MouseDown, x, 5);
            Pointer(EventType.MouseUp, x, 5);
        }

        Assert.Equal([20, 21], picked);

        void Lay(params int[] codes)
        {
            hits.Begin();
            for (var i = 0; i < codes.Length; i++) hits.Add(new Rect(i * 20, 0, 20, 20), codes[i]);
            hits.End();
        }
    }

    [Fact]
    public void A_band_hides_what_a_frame_leaves_over_and_snaps_to_pixels()
    {
        (Screen.Width, Screen.Height) = (2560, 1440);
        var band = new WorldBand(_canvas);
        Paint(3);
        Paint(1);
        var texts = _canvas.Find("Texts")!.Children.Cast<TextNode>().ToList();
        Assert.Equal([true, false, false], texts.Select(text => text.Visible));
        // Halves of a pixel go to the even one.
        Assert.Equal(new Vector2(10, -11), texts[0].Offset);
        Paint(2);
        Assert.Equal([true, true, false], texts.Select(text => text.Visible));

        void Paint(int count)
        {
            band.Begin();
            for (var i = 0; i < count; i++) band.Text(new Rect(10.25f, 10.75f, 50, 20), "Cấp " + i, 14, Color.White);
            band.End();
        }
    }

    [Theory]
    [InlineData(0, 0, 0, 0)]
    [InlineData(0.05f, 1, 5, 0.05f)]
    [InlineData(0.5f, 2, 42, 0.42f)]
    [InlineData(1.7f, 2, 92, 0.92f)]
    public void A_slanted_bar_is_cut_at_its_ratio(float ratio, int pieces, float body, float shown)
    {
        var band = new WorldBand(_canvas);
        band.Begin();
        HudPaint.SlantedBar(band, new Rect(0, 0, 100, 10), ratio, true, 8, Color.White);
        band.End();
        var raws = _canvas.Find("Raws")!.Children.Cast<RawImageNode>().ToList();
        Assert.Equal(pieces, raws.Count);
        if (pieces == 0) return;
        Assert.Equal((body, shown), (raws[0].SizeDelta.X, raws[0].Uv.Width), Near);
        if (pieces == 2) Assert.Equal((body - 1, 9f), (raws[1].Offset.X, raws[1].SizeDelta.X), Near);
    }

    static bool Near((float, float) a, (float, float) b) => Math.Abs(a.Item1 - b.Item1) < 1e-3f && Math.Abs(a.Item2 - b.Item2) < 1e-3f;
}
