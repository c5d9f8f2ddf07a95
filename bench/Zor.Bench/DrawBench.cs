/*
 * Measures the engine's painter against MonoGame's own sprite batch inside a real window. The host
 * calls FrameTick; its second call prints the start time, runs Compare and quits. Compare makes
 * each picture twice, once as an engine texture and once as a plain one, then draws the content of
 * _quads both ways into the same render target. Fill builds that list, and DrawBare reads its
 * finished vertices, so both ways cover the same places.
 */
using System.Diagnostics;
using System.Numerics;
using Microsoft.Xna.Framework.Graphics;
using Zor.Engine;
using Texture = Zor.Engine.Texture;
using Xna = Microsoft.Xna.Framework;

namespace Zor.Bench;

/// <summary>3,000 quads of 200 small pictures and 300 outlined texts, beside the same quads in a bare sprite batch. Also how soon the window stands.</summary>
sealed class DrawBench : IGame
{
    const int Pictures = 200, Quads = 3000, Texts = 300, Side = 24;

    readonly Texture[] _pictures = new Texture[Pictures];
    readonly string[] _texts = new string[Texts];
    readonly QuadList _quads = new();
    int _frame;

    public static void Run()
    {
        if (GameHost.Run(new DrawBench(), "Zor Bench") != 0) Console.WriteLine("draw: skipped without a display");
    }

    /// <summary>The first picture is on the screen when the second frame begins.</summary>
    public void FrameTick()
    {
        // Nothing happens in the first tick, and later ones return at once, so Compare runs a
        // single time even if the host ticks again after Quit.
        if (++_frame != 2) return;
        var seconds = (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;
        Console.WriteLine($"draw: the first picture shows {seconds:0.00} s after the start of the process (at most 1 is wanted)");
        Compare();
        App.Quit();
    }

    void Compare()
    {
        var device = Painter.Device!;
        var painter = new Painter(device);
        var target = new RenderTarget2D(device, Screen.Width, Screen.Height);
        var pixel = new uint[1];
        var single = new Texture2D[Pictures];
        for (var i = 0; i < Pictures; i++)
        {
            var rows = new uint[Side * Side];
            // Adding i gives each picture its own content; i stays below 200, so only the lowest
            // byte changes.
            Array.Fill(rows, 0x80FF0000u + (uint)i);
            _pictures[i] = Texture.FromRgba(Side, Side, rows);
            single[i] = new Texture2D(device, Side, Side);
            single[i].SetData(rows);
        }

        for (var i = 0; i < Texts; i++) _texts[i] = $"Đại hiệp {i} Nguyễn";

        // The list has to be filled once before the next lines, since the glyph page is taken from
        // its last run. Fill adds the texts after the pictures, so that run belongs to a text.
        Fill();
        var batch = new SpriteBatch(device);
        var page = _quads.Runs[^1].Texture.Device!;
        // Both ways go through this frame, so clearing, switching targets and reading back cost
        // them the same, and the difference in bytes is left to the drawing itself.
        void Frame(Action draw)
        {
            device.SetRenderTarget(target);
            device.Clear(Xna.Color.Black);
            draw();
            device.SetRenderTarget(null);
            // Reading a pixel waits until all is drawn.
            target.GetData(0, new Xna.Rectangle(0, 0, 1, 1), pixel, 0, 1);
        }

        var (ours, bytes) = Measure.Median(() => Frame(DrawOurs));
        var (bare, bareBytes) = Measure.Median(() => Frame(DrawBare));
        Console.WriteLine($"draw: {ours:0.00} ms for {_quads.Count} quads ({bytes - bareBytes} bytes more than the bare batch), {ours / bare:0.00} × the same quads in a bare sprite batch ({bare:0.00} ms); at most 1.30 is wanted");

        // Our figure includes building the list anew, text layout and all, while DrawBare starts
        // from the vertices that the last Fill left.
        void DrawOurs()
        {
            Fill();
            painter.Draw(_quads);
        }

        void DrawBare()
        {
            // Deferred keeps the order of the calls, so texts stay on top of the pictures as in
            // our list.
            batch.Begin(SpriteSortMode.Deferred, BlendState.NonPremultiplied, SamplerState.LinearClamp);
            var vertices = _quads.Vertices;
            for (var i = 0; i < _quads.Count; i++)
            {
                // A quad has four vertices, and the first and third are opposite corners. Quad
                // 3000, the first of the texts, reads vertices 12000 and 12002.
                ref readonly var a = ref vertices[i * 4];
                ref readonly var c = ref vertices[i * 4 + 2];
                var place = new Xna.Rectangle((int)a.Position.X, (int)a.Position.Y, (int)(c.Position.X - a.Position.X), (int)(c.Position.Y - a.Position.Y));
                if (i < Quads) batch.Draw(single[i % Pictures], place, Xna.Color.White);
                else
                {
                    // Uv runs from 0 to 1 over the page, so it is multiplied by the page's size to
                    // get pixels. The source takes the size of the place, which draws glyphs one
                    // to one.
                    var source = new Xna.Rectangle((int)(a.Uv.X * page.Width), (int)(a.Uv.Y * page.Height), place.Width, place.Height);
                    batch.Draw(page, place, source, new Xna.Color(a.Color));
                }
            }

            batch.End();
        }
    }

    void Fill()
    {
        // The factors scatter the quads without chance, so each call gives the same picture: quad
        // 100 lies at X = 3700 % 1200 = 100 and Y = 5300 % 680 = 540. Neighbours in the list have
        // different textures.
        _quads.Clear();
        for (var i = 0; i < Quads; i++)
            _quads.Add(_pictures[i % Pictures], Matrix3x2.Identity, new Rect(i * 37 % 1200, i * 53 % 680, Side, Side), Color.White);
        for (var i = 0; i < Texts; i++)
            TextLayout.Get(_texts[i], size: 14).Draw(_quads, Matrix3x2.Identity, new Rect(i * 71 % 1100, i * 29 % 690, 200, 20), TextAnchor.UpperLeft, Color.White, new Outline(Color.Black));
    }

    public void Start() { }
    public void LateFrameTick() { }
    public void DrawGui() { }
    public void OnPause(bool paused) { }
    public void OnFocusChanged(bool focused) { }
    public void Shutdown() { }
}
