/*
 * Owns the window, the graphics device and the painters, and drives the game frame by frame. The
 * constructor only states wishes for the window; Initialize makes what needs the device and then
 * starts the game. After that each Update advances the clocks, reads the screen, hands out input
 * and runs the game's ticks, and Draw paints world, canvases and GUI in that order. EndFrame
 * closes every frame and sleeps until the next is due, called from Draw or, while minimized, from
 * Update. OnExiting shuts the game down before the services it may still use.
 */
using Microsoft.Xna.Framework.Graphics;
using Zor.Shared;
using Xna = Microsoft.Xna.Framework;

namespace Zor.Engine;

/// <summary>The window and its frames: input, canvases, the game's tick, routines, the late tick, painting, the GUI.</summary>
sealed class GameWindow : Xna.Game
{
    const int LeastWidth = 960, LeastHeight = 540;
    /// <summary>A frame never counts for more, so that nothing jumps after the machine slept.</summary>
    const double LongestFrame = 0.333;
    /// <summary>
    /// 200 ms a frame stays below LongestFrame, so game time keeps pace with real time while
    /// minimized.
    /// </summary>
    const double MinimizedFrameRate = 5;
    /// <summary>The first moment belongs to the first screen.</summary>
    const int CompileAfterFrames = 30;

    readonly IGame _game;
    /// <summary>Made once, since each frame calls them.</summary>
    readonly Action _frameTick, _lateFrameTick, _drawGui;
    readonly FramePacer _pacer = new();
    Painter? _painter;
    WorldPainter? _world;
    RenderTarget2D? _picture;
    /// <summary>
    /// The real time at the last AdvanceClocks, from which the next delta is taken.
    /// </summary>
    double _last;
    /// <summary>
    /// The v-sync value last applied, compared with App.VSync, and the display's rate, 60 until
    /// Initialize has asked for it.
    /// </summary>
    int _vsync = 1, _refreshRate = 60;

    public GameWindow(IGame game, string title, int width, int height)
    {
        (_game, _frameTick, _lateFrameTick, _drawGui) = (game, game.FrameTick, game.LateFrameTick, game.DrawGui);
        var density = Sdl.Density();
        var (roomWidth, roomHeight) = Sdl.Room(density);
        // The manager registers itself with the game, so no reference is kept. A width of 1280 at
        // density 1.5 asks for 1920, cut to the room on the display. Where the room is below the
        // least size the least size wins, since Math.Clamp throws when its bounds cross.
        _ = new Xna.GraphicsDeviceManager(this)
        {
            PreferredBackBufferWidth = Math.Clamp((int)(width * density), LeastWidth, Math.Max(LeastWidth, roomWidth)),
            PreferredBackBufferHeight = Math.Clamp((int)(height * density), LeastHeight, Math.Max(LeastHeight, roomHeight)),
            PreferredDepthStencilFormat = DepthFormat.None,
            GraphicsProfile = GraphicsProfile.HiDef,
            HardwareModeSwitch = false,
        };
        Window.Title = title;
        Window.AllowUserResizing = true;
        IsMouseVisible = true;
        // One update a frame and no sleep of the framework's own: the pace is left to EndFrame.
        IsFixedTimeStep = false;
        InactiveSleepTime = TimeSpan.Zero;
    }

    protected override void Initialize()
    {
        base.Initialize();
        Sdl.Open = true;
        Sdl.SetMinimumSize(Window.Handle, LeastWidth, LeastHeight);
        Sdl.Center(Window.Handle);
        if (Resources.Picture("Icon") is { } icon) Sdl.SetIcon(Window.Handle, icon.Width, icon.Height, icon.Data);
        Sdl.KeepAwake();
        Sdl.SetComposition(Device.Composition);
        _refreshRate = Sdl.RefreshRate(Window.Handle);
        (App.GraphicsDevice, App.GraphicsVendor) = Sdl.Renderer();
        // Zero or less is no usable answer and leaves the limit of Texture as it is.
        if (Sdl.LongestTexture() is > 0 and var side) Texture.LongestSide = side;
        _painter = new Painter(GraphicsDevice);
        _world = new WorldPainter(GraphicsDevice, _painter);
        ReadScreen();
        EventPump.Start();
        // From here on GameHost.Run no longer turns an exception into exit code 1, as its filter
        // asks for a window that has not opened.
        GameHost.WindowOpened.TrySetResult();
        // Set after the set-up above, so that its time does not count in the first delta.
        _last = Clock.RealTime;
        Call("Start", _game.Start);
    }

    protected override void Update(Xna.GameTime time)
    {
        // Comes first, so that events, ticks and routines of this frame read the same time.
        AdvanceClocks();
        ReadScreen();
        EventPump.Dispatch(_game);
        // Turns the pointer's y round, which needs the height ReadScreen has just stored.
        CanvasEvents.Run(new(Device.Pointer.X, Screen.Height - Device.Pointer.Y));
        Call("FrameTick", _frameTick);
        Routines.Tick();
        Call("LateFrameTick", _lateFrameTick);
        CanvasRoot.LateTickAll();
        if (App.Minimized) SuppressDraw();
        ApplyVSync();
        // Draw is suppressed while minimized, so the frame has to end here; otherwise nothing
        // would slow the loop.
        if (App.Minimized) EndFrame();
        if (App.Quitting) Exit();
        if (Clock.Frame == 1) PaintUnseen();
        if (Clock.Frame == CompileAfterFrames) CodeWarmUp.Start(_game.GetType().Assembly, typeof(GameWindow).Assembly, typeof(Pixels).Assembly);
    }

    protected override void Draw(Xna.GameTime time)
    {
        var keep = GameHost.ScreenshotPath != null;
        // Bound before painting, because WorldPainter paints a full-resolution scene on whatever
        // target is set.
        if (keep) GraphicsDevice.SetRenderTarget(Picture());
        PaintFrame(keep ? _picture : null);
        if (keep) SavePicture();
        EndFrame();
    }

    protected override void OnExiting(object sender, Xna.ExitingEventArgs args)
    {
        Call("Shutdown", _game.Shutdown);
        Routines.StopAll();
        EventPump.Stop();
        // Only after Shutdown, so that the game can still reach the system's clipboard there.
        Sdl.Open = false;
        base.OnExiting(sender, args);
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            // Before the base class, which takes the graphics device down with it.
            _picture?.Dispose();
            _world?.Dispose();
            _painter?.Dispose();
        }

        base.Dispose(disposing);
    }

    /// <summary>The first update comes before the window's first frame. It gets letters, pictures and shaders ready, so that frame is as quick as any other.</summary>
    void PaintUnseen()
    {
        // Some drivers give the back buffer its window's size only with the next swap.
        GraphicsDevice.Clear(Xna.Color.Black);
        GraphicsDevice.Present();
        ShaderVariants.Build(GraphicsDevice, _painter!);
        // Runs the game's DrawGui as well, so frame 1 may call it twice.
        PaintFrame(null);
    }

    /// <param name="target">Null = the window.</param>
    void PaintFrame(RenderTarget2D? target)
    {
        _world!.Paint(target);
        var screen = QuadList.Screen;
        screen.Clear();
        CanvasRoot.PaintAll(screen);
        Gui.Run(_drawGui);
        _painter!.Draw(screen);
    }

    /// <summary>
    /// The static lambda gets the entry as an argument and captures nothing, so calls in each frame
    /// allocate no closure.
    /// </summary>
    static void Call(string name, Action entry) => Log.Try(name, entry, static entry => entry());

    void AdvanceClocks()
    {
        var now = Clock.RealTime;
        Clock.UnscaledDelta = now - _last;
        Clock.Unscaled = now;
        // After ten seconds of sleep UnscaledDelta is 10 but Delta 0.333, so Now falls behind
        // Unscaled for good.
        Clock.Delta = Math.Min(Clock.UnscaledDelta, LongestFrame);
        Clock.Now += Clock.Delta;
        Clock.Frame++;
        _last = now;
    }

    void ReadScreen()
    {
        // At least 1, since Picture and WorldPainter make render targets of this size and zero is
        // refused.
        var size = GraphicsDevice.PresentationParameters;
        (Screen.Width, Screen.Height) = (Math.Max(1, size.BackBufferWidth), Math.Max(1, size.BackBufferHeight));
        App.Minimized = Sdl.IsMinimized(Window.Handle);
    }

    void ApplyVSync()
    {
        if (_vsync == App.VSync) return;
        _vsync = App.VSync;
        // The graphics manager would apply all its settings and put the window where it thinks it belongs.
        GraphicsDevice.PresentationParameters.PresentationInterval = _vsync > 0 ? PresentInterval.One : PresentInterval.Immediate;
        Sdl.SetSwapInterval(_vsync > 0 ? 1 : 0);
    }

    /// <summary>V-sync alone is no brake where the system ignores it, so no frame rate goes beyond that of the display.</summary>
    void EndFrame()
    {
        Device.NextFrame();
        GlyphCache.Trim();
        TextLayout.Trim();
        // Slightly faster than the display: 60 gives 61.2, a wait of 16.3 ms instead of 16.7, so
        // that v-sync sets the beat and the sleep doesn't miss it.
        var rate = App.TargetFrameRate > 0 ? App.TargetFrameRate : _refreshRate * 1.02;
        _pacer.Wait(App.Minimized ? Math.Min(rate, MinimizedFrameRate) : rate);
    }

    RenderTarget2D Picture()
    {
        if (_picture?.Width == Screen.Width && _picture.Height == Screen.Height) return _picture;
        _picture?.Dispose();
        return _picture = new RenderTarget2D(GraphicsDevice, Screen.Width, Screen.Height);
    }

    void SavePicture()
    {
        // The picture must be unbound before GetData may read it. The copy then shows the player
        // the frame that went into it instead of the window.
        GraphicsDevice.SetRenderTarget(null);
        _painter!.Copy(_picture!);
        var rows = new uint[_picture!.Width * _picture.Height];
        _picture.GetData(rows);
        // Alpha is the top byte; blending may have left it below full, which would make the PNG
        // see-through. 0x80123456 becomes 0xFF123456.
        for (var i = 0; i < rows.Length; i++) rows[i] |= 0xFF000000;
        try
        {
            File.WriteAllBytes(GameHost.ScreenshotPath!, PictureCodec.Encode(new Pixels(_picture.Width, _picture.Height, rows)));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"The picture of the screen can't be written: {e.Message}");
        }

        // Also reached when the write failed with a fault caught above, so a bad path is tried
        // once and not in every frame.
        GameHost.ScreenshotPath = null;
    }
}
