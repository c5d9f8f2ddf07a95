/*
 * Runs one page at a time and passes it the game's calls: Start opens the first, FrameTick ticks
 * it and DrawGui draws it below a row of tabs. Choosing another tab closes the old page and opens
 * the new one before that same drawing goes on.
 */
using System.Numerics;
using Zor.Engine;

namespace Zor.Gallery;

/// <summary>The frame around the pages: a tab for each, and F12 for a picture of the screen.</summary>
sealed class Gallery(Page[] pages) : IGame
{
    /// <summary>
    /// Needs at least one page.
    /// </summary>
    Page _page = pages[0];
    /// <summary>Something to paint on, so that dark rims and shadows show.</summary>
    readonly CanvasRoot _ground = new("Ground", -50);

    /// <summary>
    /// Pages are laid out for a height of 720; at 1080 the scale is 1.5.
    /// </summary>
    public static float Scale => Screen.Height / 720f;

    public void Start()
    {
        if (Font.FromSystem("Noto Sans CJK SC", "Microsoft YaHei", "PingFang SC", "WenQuanYi Micro Hei") is { } chinese) Font.Default.Fallbacks.Add(chinese);
        _ = new RawImageNode("Fill", _ground) { Texture = Texture.FromRgba(1, 2, [new Color(0.2f, 0.3f, 0.36f).ToRgba(), new Color(0.42f, 0.4f, 0.33f).ToRgba()]) };
        _page.Open();
    }

    public void FrameTick()
    {
        if (Device.KeyDown(Key.F12)) GameHost.Screenshot(Path.Combine(Path.GetTempPath(), $"gallery-{_page.Name}.png"));
        // Composed input is on only while a control holds the keyboard.
        Device.Composition = Gui.KeyboardControl != 0;
        _page.Tick();
        _ground.Enabled = Camera.Main == null;
    }

    public void LateFrameTick() { }

    public void DrawGui()
    {
        Gui.Matrix = Matrix3x2.CreateScale(Scale);
        // The pointer is in pixels, so the 40 units are scaled too. A page that fills the screen
        // shows the tabs only while the pointer is up there.
        var tabs = !_page.FillsScreen || Gui.Pointer.Y < 40 * Scale;
        for (var i = 0; tabs && i < pages.Length; i++)
            if (Gui.Toggle(new Rect(8 + i * 105, 8, 101, 26), pages[i] == _page, pages[i].Name, Gui.Skin.Button) && pages[i] != _page)
            {
                // Close must come first: pages clear shared state there, such as Camera.Main,
                // which would wipe what the new page had just set.
                _page.Close();
                _page = pages[i];
                _page.Open();
            }

        _page.Draw();
    }

    public void OnPause(bool paused) { }
    public void OnFocusChanged(bool focused) { }
    public void Shutdown() { }
}
