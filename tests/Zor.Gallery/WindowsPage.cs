/*
 * Keeps three windows in a list whose order is the drawing order, the last one on top, and draws a
 * prompt after them. A press inside a window only notes it in _raised; the next Tick moves it to
 * the end of the list. The prompt ends through Answer, whether by key or by button.
 */
using Zor.Engine;

namespace Zor.Gallery;

/// <summary>Three overlapping windows that come to the front when pressed, and a prompt above them all.</summary>
sealed class WindowsPage() : Page("Windows")
{
    sealed class Panel(string title, Rect place)
    {
        public readonly string Title = title;
        public Rect Place = place;
        public int Clicks;
        public string Note = "";
    }

    readonly List<Panel> _order = [new("Túi đồ", new(190, 110, 420, 300)), new("Nhân vật", new(420, 220, 420, 300)), new("Bang hội", new(650, 330, 420, 300))];
    readonly object _promptOwner = new();
    Panel? _raised;
    bool _asking = true, _wantsFocus = true;
    string _count = "1", _answer = "";

    public override void Tick()
    {
        // The move waits for Tick because the press arrives while Draw loops over _order, and
        // changing a list inside its foreach throws.
        if (_raised == null) return;
        _order.Remove(_raised);
        _order.Add(_raised);
        _raised = null;
    }

    public override void Draw()
    {
        // Window returns the place after any dragging, which must be stored or the window would
        // jump back. All three share the id 1 and are told apart by their owner.
        foreach (var panel in _order)
            panel.Place = Gui.Window(1, panel, panel.Place, _ => Body(panel), Gui.Skin.Window);
        if (Gui.Button(new Rect(20, 50, 160, 28), "Mở hộp hỏi")) (_asking, _wantsFocus) = (true, true);
        Gui.Label(new Rect(200, 50, 400, 28), _answer);
        if (_asking) Gui.Window(2, _promptOwner, new Rect(490, 290, 300, 130), _ => Prompt(), Gui.Skin.Window);
    }

    void Body(Panel panel)
    {
        // Checked before the controls, since a button that takes the press would use up the event.
        if (Gui.Current is { Type: EventType.MouseDown } && Gui.PointerIn(new Rect(default, panel.Place.Size))) _raised = panel;
        Gui.Box(new Rect(0, 0, panel.Place.Width, 26), panel.Title);
        if (Gui.Button(new Rect(20, 50, 240, 28), $"Bấm ({panel.Clicks})")) panel.Clicks++;
        Gui.SetNextName(panel.Title);
        panel.Note = Gui.TextField(new Rect(20, 90, 240, 24), panel.Note);
        // Starts at 310 and is 200 wide, so it passes the window's edge at 420.
        Gui.Button(new Rect(310, 200, 200, 28), "Bị cắt ở mép");
        Gui.DragWindow(new Rect(0, 0, 10000, 26));
    }

    void Prompt()
    {
        var e = Gui.Current!;
        if (e is { Type: EventType.KeyDown, Key: Key.Return or Key.KeypadEnter }) Answer($"Dùng {_count}");
        if (e is { Type: EventType.KeyDown, Key: Key.Escape }) Answer("Thôi");
        Gui.Box(new Rect(0, 0, 300, 130), "Dùng bao nhiêu?");
        Gui.SetNextName("count");
        _count = Gui.TextField(new Rect(20, 40, 260, 26), _count, 3);
        // Done once after each opening, so the focus isn't pulled back when the user moves it.
        if (_wantsFocus && e.Type == EventType.Layout)
        {
            Gui.Focus("count");
            _wantsFocus = false;
        }

        if (Gui.Button(new Rect(20, 84, 125, 30), "Dùng")) Answer($"Dùng {_count}");
        if (Gui.Button(new Rect(155, 84, 125, 30), "Thôi")) Answer("Thôi");
    }

    void Answer(string text)
    {
        (_asking, _answer) = (false, text);
        // Uses up the key or press, so that nothing behind the prompt reacts to it.
        Gui.Current!.Use();
        Gui.KeyboardControl = 0;
    }
}
