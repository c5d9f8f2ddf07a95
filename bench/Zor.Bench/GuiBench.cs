/*
 * Measures the two GUI systems one after the other on the same grid of places and texts. The first
 * half draws immediate controls through Gui.Run, with one mouse event heard before each pass. The
 * second half builds a tree of canvas nodes once and times only events, ticks and painting. Both
 * paint into QuadList.Screen, which each pass clears first, as it would otherwise grow from run to
 * run.
 */
using System.Numerics;
using Zor.Engine;

namespace Zor.Bench;

/// <summary>A pass over 500 controls (layout, one input event, repaint) and a canvas of 500 nodes; a steady frame allocates nothing.</summary>
static class GuiBench
{
    const int Controls = 500, Columns = 10;
    const double Budget = 1;

    public static void Run()
    {
        string[] texts = [.. Enumerable.Range(0, Controls).Select(i => $"Kỹ năng {i}")];
        var name = "Nguyễn";
        // name and on live outside the delegate, so what a control returns in one pass is what it
        // is given in the next. All toggles share on.
        var on = false;
        Action draw = () =>
        {
            for (var i = 0; i < Controls; i++)
            {
                // Control 57 lies at X = 7 * 126 = 882 and Y = 5 * 14 = 70. Rows are 14 apart but
                // 24 high, so each overlaps the next.
                Rect place = new(i % Columns * 126, i / Columns * 14, 120, 24);
                switch (i % 5)
                {
                    case 0: Gui.Label(place, texts[i]); break;
                    case 1: Gui.Box(place, texts[i]); break;
                    case 2: on = Gui.Toggle(place, on, texts[i]); break;
                    // Only control 3 is a text field; 8, 13 and so on fall through to the buttons,
                    // which makes 199 of them.
                    case 3 when i == 3: name = Gui.TextField(place, name); break;
                    default: Gui.Button(place, texts[i]); break;
                }
            }
        };
        Vector2 mouse = new(640, 360);
        Report("gui", Measure.Median(() =>
        {
            QuadList.Screen.Clear();
            mouse.X = 1280 - mouse.X;
            Gui.Hear(EventType.MouseDrag, mouse);
            Gui.Run(draw);
        }));

        CanvasRoot root = new("Hud", 0);
        for (var i = 0; i < Controls; i++) MakeNode(root, i, texts[i]);
        Report("canvas", Measure.Median(() =>
        {
            QuadList.Screen.Clear();
            CanvasEvents.Run(mouse);
            CanvasRoot.LateTickAll();
            CanvasRoot.PaintAll(QuadList.Screen);
        }));
        root.Destroy();
    }

    static void MakeNode(Node root, int i, string text)
    {
        // Gives 167 images, 167 texts and 166 raw images. The constructor takes the parent, so the
        // node needs no further adding.
        Node node = (i % 3) switch
        {
            0 => new ImageNode("image", root) { Sprite = Picture, Sliced = true, ClickTarget = true },
            1 => new TextNode("text", root) { Text = text, Outline = new Outline(Color.Black) },
            _ => new RawImageNode("raw", root) { Texture = Texture.White },
        };
        node.PlaceAt(i % Columns * 126, i / Columns * 14, 120, 24);
    }

    /// <summary>
    /// One sprite serves all image nodes. Its borders of 3 leave a middle of 6 by 6 to stretch.
    /// </summary>
    static readonly Sprite Picture = new(new Texture(12, 12), new Rect(0, 0, 12, 12), new Vector2(0.5f), 100, Border.All(3));

    static void Report(string name, (double Milliseconds, long Bytes) result)
        => Console.WriteLine($"{name}: {result.Milliseconds:0.000} ms for {Controls} controls ({result.Milliseconds / Budget:0.00} × the budget), {result.Bytes} bytes a frame");
}
