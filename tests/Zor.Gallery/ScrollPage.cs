/*
 * Draws a list of 200 buttons on the left and two nested scroll views on the right. Each
 * BeginScroll takes the old offset and returns the new one, which has to be stored in its own
 * field for the next event.
 */
using System.Numerics;
using Zor.Engine;

namespace Zor.Gallery;

/// <summary>A long list, and a view inside a view. The wheel moves the inner one first.</summary>
sealed class ScrollPage() : Page("Scroll")
{
    readonly string[] _rows = [.. Enumerable.Range(1, 200).Select(i => $"Dòng {i}: bí kíp thứ {i}")];
    Vector2 _list, _outer, _inner;
    string _picked = "chưa chọn";

    public override void Draw()
    {
        Group(new Rect(16, 46, 612, 658), $"Đã chọn: {_picked}");
        Rect view = new(32, 84, 580, 604);
        // The content is 200 * 34 = 6800 high, against a view of 604.
        _list = Gui.BeginScroll(view, _list, new Rect(0, 0, view.Width, _rows.Length * 34));
        for (var i = 0; i < _rows.Length; i++)
            if (Gui.Button(new Rect(0, i * 34, view.Width, 30), _rows[i])) _picked = _rows[i];
        Gui.EndScroll();

        Group(new Rect(644, 46, 620, 658), "Khung trong khung");
        _outer = Gui.BeginScroll(new Rect(660, 84, 588, 604), _outer, new Rect(0, 0, 588, 1200));
        for (var i = 0; i < 24; i++) Gui.Label(new Rect(10, i * 50, 200, 24), $"Khung ngoài, mục {i + 1}");
        Gui.Box(new Rect(217, 97, 326, 366));
        // The last button ends at 4 + 19 * 34 + 30 = 680, which leaves a margin of 4 below as
        // above.
        _inner = Gui.BeginScroll(new Rect(220, 100, 320, 360), _inner, new Rect(0, 0, 320, 684));
        for (var i = 0; i < 20; i++) Gui.Button(new Rect(4, 4 + i * 34, 312, 30), $"Trong {i + 1}");
        Gui.EndScroll();
        Gui.EndScroll();
    }
}
