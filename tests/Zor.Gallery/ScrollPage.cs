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
        Gui.Label(new Rect(20, 50, 400, 22), $"Đã chọn: {_picked}");
        Rect view = new(20, 80, 300, 400);
        Gui.Box(view.Grown(3));
        _list = Gui.BeginScroll(view, _list, new Rect(0, 0, 300, _rows.Length * 26));
        for (int i = 0; i < _rows.Length; i++)
            if (Gui.Button(new Rect(0, i * 26, 300, 25), _rows[i])) _picked = _rows[i];
        Gui.EndScroll();

        Gui.Box(new Rect(347, 77, 406, 406));
        _outer = Gui.BeginScroll(new Rect(350, 80, 400, 400), _outer, new Rect(0, 0, 400, 900));
        for (int i = 0; i < 18; i++) Gui.Label(new Rect(10, i * 50, 380, 24), $"Khung ngoài, mục {i + 1}");
        Gui.Box(new Rect(147, 97, 206, 156));
        _inner = Gui.BeginScroll(new Rect(150, 100, 200, 150), _inner, new Rect(0, 0, 200, 520));
        for (int i = 0; i < 20; i++) Gui.Button(new Rect(4, i * 26, 192, 24), $"Trong {i + 1}");
        Gui.EndScroll();
        Gui.EndScroll();
    }
}
