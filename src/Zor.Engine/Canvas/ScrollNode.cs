using System.Numerics;

namespace Zor.Engine;

/// <summary>Vertical scroll view: its viewport masks and takes the pointer, its content hangs from the top.</summary>
public sealed class ScrollNode : Node
{
    const float SmallestThumb = 16;

    Node? _bar;
    float _grab;

    public ScrollNode(string name, Node? parent = null) : base(name, parent)
    {
        Masks = ClickTarget = true;
        Content = new Node("Content", this) { AnchorMin = new Vector2(0, 1), AnchorMax = Vector2.One, Pivot = new Vector2(0.5f, 1) };
        Content.SizeDelta = Vector2.Zero;
    }

    public Node Content { get; }

    public float ContentHeight { get => Content.SizeDelta.Y; set => Content.SizeDelta.Y = value; }

    public float WheelStep = 18;

    /// <summary>0 = bottom, 1 = top; 0 when nothing scrolls.</summary>
    public float Position
    {
        get => Range > 0 ? 1 - Math.Clamp(Content.Offset.Y / Range, 0, 1) : 0;
        set => Content.Offset.Y = (1 - Math.Clamp(value, 0, 1)) * Range;
    }

    /// <summary>The track beside the view; its first child is the thumb. Hidden while nothing scrolls.</summary>
    public Node? Bar
    {
        get => _bar;
        set
        {
            if (value == _bar) return;
            if (_bar != null) (_bar.Pressed, _bar.Dragged) = (_bar.Pressed - Grab, _bar.Dragged - Pull);
            _bar = value;
            if (value == null) return;
            value.ClickTarget = true;
            value.Pressed += Grab;
            value.Dragged += Pull;
        }
    }

    float Range => MathF.Max(0, ContentHeight - CanvasRect.Height);

    internal void Wheel(float notches) => ScrollBy(notches * WheelStep);

    /// <summary>Units down the content.</summary>
    internal void ScrollBy(float units) => Content.Offset.Y = Math.Clamp(Content.Offset.Y + units, 0, Range);

    /// <summary>Content or viewport may have changed: the view never stands beyond the content's end, and the bar shows where it stands.</summary>
    internal override void Settle()
    {
        ScrollBy(0);
        if (_bar == null) return;
        _bar.Active = Range > 0;
        if (Range <= 0 || _bar.Children.Count == 0) return;
        var track = _bar.CanvasRect;
        var length = ThumbLength(track.Height);
        _bar.Children[0].PlaceAt(0, (1 - Position) * (track.Height - length), track.Width, length);
    }

    float ThumbLength(float track) => Math.Clamp(track * CanvasRect.Height / MathF.Max(1, ContentHeight), MathF.Min(SmallestThumb, track), track);

    void Grab(Press press)
    {
        var track = _bar!.CanvasRect;
        float length = ThumbLength(track.Height), thumb = (1 - Position) * (track.Height - length), at = PointerY(press) - track.Y;
        _grab = at >= thumb && at <= thumb + length ? at - thumb : length / 2;
        Pull(press);
    }

    void Pull(Press press)
    {
        var track = _bar!.CanvasRect;
        var room = track.Height - ThumbLength(track.Height);
        if (room > 0) Position = 1 - (PointerY(press) - _grab - track.Y) / room;
    }

    float PointerY(Press press) => (Screen.Height - press.Position.Y) / ScreenScale;
}
