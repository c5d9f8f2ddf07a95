namespace Zor.Client;

/// <summary>
/// The scroll view of every list. It moves by the wheel, by swiping its content and by a slim bar that is easier to grab than
/// it looks. A release after a swipe clicks nothing. There is one pointer, so the state of its press is kept once.
/// </summary>
public static class TouchScroll
{
    const float DragThreshold = 6, BarWidth = 8, BarHitWidth = 18, LeastThumb = 24;

    static readonly Color TrackColor = new(0.08f, 0.05f, 0.03f, 0.85f);
    static readonly Color ThumbEdge = new(0.1f, 0.05f, 0.02f);
    static readonly Color ThumbFill = new(0.86f, 0.61f, 0.22f);

    readonly record struct Frame(Rect View, Rect Content, Vector2 Scroll);

    static readonly Stack<Frame> Open = [];

    /// <summary>The view that was pressed and may be swiped; 0 for none.</summary>
    static int _pressed;
    static Vector2 _pressedAt;

    /// <summary>No swipe begins until the next release.</summary>
    static bool _suppressed;

    /// <summary>The controls that hold the pointer for a swipe and for a bar.</summary>
    static int _swipeHot, _barHot;

    /// <summary>Where on the thumb it was grabbed.</summary>
    static float _grab;

    /// <summary>The list moves under the finger, so its rows are not being clicked.</summary>
    public static bool Swiping { get; private set; }

    /// <returns>The new scroll position.</returns>
    public static Vector2 Begin(Rect view, Vector2 scroll, Rect content)
    {
        int bar = Gui.GetId("scroll bar", view), swipe = Gui.GetId("swipe", view);
        if (Gui.Current is { } e)
        {
            DragBar(e, bar, view, content, ref scroll);
            Swipe(e, swipe, view, content, ref scroll);
        }

        scroll = Gui.BeginScroll(view, scroll, content);
        Open.Push(new Frame(view, content, scroll));
        return scroll;
    }

    /// <param name="claim">Keeps a press that no row took from what lies behind the list.</param>
    public static void End(bool claim = false)
    {
        Gui.EndScroll();
        if (!Open.TryPop(out var frame)) return;
        var id = Gui.GetId("claim", frame.View);
        if (claim && !_suppressed && Gui.Current is { Type: EventType.MouseDown, Button: 0 } e && Gui.PointerIn(frame.View))
        {
            Gui.HotControl = _swipeHot = id;
            e.Use();
        }

        DrawBar(frame);
    }

    /// <summary>For a panel that begins a drag of its own out of the list.</summary>
    public static void Cancel()
    {
        StopSwipe();
        _suppressed = true;
    }

    public static void Resume() => _suppressed = false;

    /// <summary>Called at the start of each event: a release lost outside the program's window must not leave a bar or swipe stuck.</summary>
    public static void ReleaseStuckBar()
    {
        // Of a panel that failed in the event before.
        Open.Clear();
        if (Gui.Current is not { RawType: EventType.MouseDown }) return;
        StopSwipe();
        Release(ref _swipeHot);
        Release(ref _barHot);
    }

    /// <summary>Reads the raw event, so that a bar that was grabbed goes on where something else lies above it. A press up there is no grab.</summary>
    static void DragBar(GuiEvent e, int id, Rect view, Rect content, ref Vector2 scroll)
    {
        switch (e.RawType)
        {
            case EventType.MouseDown when !_suppressed && e is { Type: EventType.MouseDown, Button: 0 } && content.Height > view.Height
                && Gui.PointerIn(new Rect(view.Right - BarHitWidth, view.Y, BarHitWidth, view.Height)):
                var (top, length) = Thumb(view, scroll.Y, content);
                var onThumb = e.Mouse.Y >= top && e.Mouse.Y <= top + length;
                _grab = onThumb ? e.Mouse.Y - top : length / 2;
                scroll.Y = BarScroll(view, content, e.Mouse.Y);
                Gui.HotControl = _barHot = id;
                StopSwipe();
                e.Use();
                break;
            case EventType.MouseUp when _barHot == id:
                // A button above the list may have taken the press since; then the release is its own.
                if (Gui.HotControl == id) e.Use();
                Release(ref _barHot);
                break;
            case EventType.MouseDrag when _barHot == id && Gui.HotControl == id:
                scroll.Y = BarScroll(view, content, e.Mouse.Y);
                e.Use();
                break;
        }
    }

    static void Swipe(GuiEvent e, int id, Rect view, Rect content, ref Vector2 scroll)
    {
        switch (e.Type)
        {
            // The press itself stays for the rows.
            case EventType.MouseDown when !_suppressed && Gui.PointerIn(view):
                (_pressed, _pressedAt, Swiping) = (id, e.Mouse, false);
                break;
            case EventType.MouseDrag when !_suppressed && _pressed == id:
                if (!Swiping && Vector2.DistanceSquared(e.Mouse, _pressedAt) < DragThreshold * DragThreshold) break;
                Swiping = true;
                // The row under the finger is let go.
                Gui.HotControl = _swipeHot = id;
                scroll = Vector2.Clamp(scroll - e.Delta, Vector2.Zero, Vector2.Max(Vector2.Zero, content.Size - view.Size));
                e.Use();
                break;
            case EventType.MouseUp:
                _suppressed = false;
                if (_pressed != id) break;
                if (Swiping) e.Use();
                StopSwipe();
                Release(ref _swipeHot);
                break;
        }
    }

    static void StopSwipe() => (_pressed, Swiping) = (0, false);

    static void Release(ref int held)
    {
        if (held != 0 && Gui.HotControl == held) Gui.HotControl = 0;
        held = 0;
    }

    static (float Top, float Length) Thumb(Rect view, float scroll, Rect content)
    {
        var length = Math.Clamp(view.Height * view.Height / Math.Max(content.Height, 1), Math.Min(LeastThumb, view.Height), view.Height);
        var range = content.Height - view.Height;
        return (view.Y + (range > 0 ? (view.Height - length) * Math.Clamp(scroll / range, 0, 1) : 0), length);
    }

    static float BarScroll(Rect view, Rect content, float pointer)
    {
        var room = view.Height - Thumb(view, 0, content).Length;
        return room <= 0 ? 0 : Math.Max(0, content.Height - view.Height) * Math.Clamp((pointer - _grab - view.Y) / room, 0, 1);
    }

    static void DrawBar(Frame frame)
    {
        if (!Gui.Painting || frame.Content.Height <= frame.View.Height + 0.5f) return;
        var (top, length) = Thumb(frame.View, frame.Scroll.Y, frame.Content);
        var track = frame.View with { X = frame.View.Right - BarWidth, Width = BarWidth };
        var thumb = track with { Y = top, Height = length };
        Gui.Fill(track, TrackColor);
        Gui.Fill(thumb, ThumbEdge);
        Gui.Fill(thumb.Grown(-1), ThumbFill);
    }
}
