/*
 * Runs the whole engine loop with the test class itself as the game, saves a screenshot and
 * compares single pixels of it. Start builds two textures and a green camera, DrawGui paints them,
 * and FrameTick asks for the screenshot and quits once the file exists. The callbacks write their
 * names into _calls, from which the test reads their order after the run.
 */
namespace Zor.Engine.Tests;

/// <summary>A real frame on the graphics device, read back. The test command asks for a window off the screen.</summary>
public sealed class FrameTests : IGame, IDisposable
{
    const uint Red = 0xFF0000FF, Green = 0xFF00FF00, Blue = 0xFFFF0000, White = 0xFFFFFFFF;

    readonly string _file = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName() + ".png");
    readonly List<string> _calls = [];
    Texture? _corners, _large;

    public void Dispose()
    {
        Camera.Main = null;
        File.Delete(_file);
    }

    [Fact]
    public void Pictures_stand_upright_and_blend_with_straight_alpha()
    {
        Assert.Equal(0, GameHost.Run(this, "Test", 960, 540));
        var frame = Texture.Decode(File.ReadAllBytes(_file), keepCopy: true)!;
        uint At(int x, int y) => frame.Copy![y * frame.Width + x];
        // Both pictures are drawn 40 units wide, so 10 and 30 are the middles of their quarters.
        foreach (var left in new[] { 0, 100 })
            Assert.Equal([Red, Green, Blue, White], [At(left + 10, 10), At(left + 30, 10), At(left + 10, 30), At(left + 30, 30)]);
        // Red at half alpha over black leaves about 255 * 0.5 = 0x80 in the red byte, under full
        // alpha.
        Assert.Equal(0xFF000080, At(210, 10));
        Assert.Equal(0xFF00FF00, At(900, 500));
        Assert.Equal(["Start", "FrameTick", "LateFrameTick", "Gui"], _calls.Distinct().Take(4));
        Assert.Equal("Shutdown", _calls[^1]);
    }

    void IGame.Start()
    {
        _calls.Add("Start");
        Camera.Main = new Camera { ClearColor = new Color(0, 1, 0) };
        _corners = Texture.FromRgba(2, 2, [Red, Green, Blue, White], TextureFilter.Point);
        var rows = new uint[512 * 512];
        for (var i = 0; i < rows.Length; i++) rows[i] = (i % 512 < 256, i < rows.Length / 2) switch { (true, true) => Red, (false, true) => Green, (true, false) => Blue, _ => White };
        _large = Texture.FromRgba(512, 512, rows);
    }

    void IGame.FrameTick()
    {
        _calls.Add("FrameTick");
        if (Clock.Frame > 3 && !File.Exists(_file)) GameHost.Screenshot(_file);
        if (File.Exists(_file)) App.Quit();
        // Thrown in each tick: LateFrameTick and Gui must still turn up in _calls, and Run must
        // still return 0.
        throw new InvalidOperationException("A failing tick must not stop the frame");
    }

    void IGame.LateFrameTick() => _calls.Add("LateFrameTick");

    void IGame.DrawGui()
    {
        _calls.Add("Gui");
        Gui.Draw(new Rect(0, 0, 40, 40), _corners);
        Gui.Draw(new Rect(100, 0, 40, 40), _large);
        Gui.Fill(new Rect(200, 0, 40, 40), Color.Black);
        Gui.Fill(new Rect(200, 0, 40, 40), new Color(1, 0, 0, 0.5f));
    }

    void IGame.OnPause(bool paused) { }
    void IGame.OnFocusChanged(bool focused) { }
    void IGame.Shutdown() => _calls.Add("Shutdown");
}
