using System.Numerics;

namespace Zor.Engine.Tests;

/// <summary>Plays events on a GUI without a window, one frame each. A warning or error in the log, an exception for one, fails the test.</summary>
sealed class GuiScript
{
    readonly Action _draw;
    string? _failure;

    public GuiScript(Action draw)
    {
        _draw = draw;
        Log.Sink = (level, text) => _failure ??= level.Length > 0 ? text : null;
        Gui.Reset();
        (Screen.Width, Screen.Height) = (1280, 720);
        Frame();
    }

    public void Frame()
    {
        QuadList.Screen.Clear();
        Gui.Run(_draw);
        Assert.Null(_failure);
    }

    public void Move(float x, float y)
    {
        Gui.Pointer = new Vector2(x, y);
        Frame();
    }

    public void Down(float x, float y, int button = 0) => Mouse(EventType.MouseDown, x, y, button);
    public void Drag(float x, float y) => Mouse(EventType.MouseDrag, x, y, 0);
    public void Up(float x, float y, int button = 0) => Mouse(EventType.MouseUp, x, y, button);

    public void Click(float x, float y)
    {
        Down(x, y);
        Up(x, y);
    }

    /// <summary>Soon after the last one, as a double click's second half.</summary>
    public void QuickClick(float x, float y)
    {
        Clock.Unscaled += 0.1;
        Device.SetPointer(new Vector2(x, Screen.Height - y));
        Device.SetButton(0, true);
        Device.SetButton(0, false);
        Click(x, y);
    }

    public void Wheel(float x, float y, float notches)
    {
        Gui.Hear(EventType.ScrollWheel, new Vector2(x, y), delta: new Vector2(0, notches));
        Frame();
    }

    public void Press(Key key, KeyModifiers modifiers = 0)
    {
        Gui.Hear(EventType.KeyDown, key: key, modifiers: modifiers);
        Frame();
    }

    /// <summary>Characters as an input method sends them, without keys.</summary>
    public void Type(string text)
    {
        foreach (var c in text) Gui.Hear(EventType.KeyDown, character: c);
        Frame();
    }

    void Mouse(EventType type, float x, float y, int button)
    {
        Gui.Hear(type, new Vector2(x, y), button, delta: type == EventType.MouseDrag ? new Vector2(x, y) - Gui.Pointer : default);
        Frame();
    }
}
