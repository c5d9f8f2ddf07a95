/*
 * Shows two draggable sheets, a shop at a fixed place, a context menu and a prompt, to try which
 * of them gets the press. Open fills the PanelStack once; after that Tick runs the stack, collects
 * the menu's choice and handles Escape, while Draw sets skin and scale, draws the controls and the
 * stack, and puts the prompt last. The sheets share the page's one ContextMenu, so a single
 * TakeChoice in Tick serves both. Menu and prompt both write their result to _answer, which Draw
 * shows.
 */
using System.Numerics;
using Zor.Client;
using Zor.Engine;

namespace Zor.Gallery;

/// <summary>The game's windows: three panels that overlap, a menu over them and a prompt on top; what is on top gets the press.</summary>
sealed class PanelsPage() : Page("Panels")
{
    /// <summary>A panel in a window that can be dragged.</summary>
    sealed class Sheet : IPanel
    {
        readonly UiWindow _window;
        readonly Action<int> _body;
        readonly string[] _tabs = ["Thuộc tính", "Kỹ năng", "Danh hiệu"];
        readonly ContextMenu _menu;
        int _tab, _clicks;

        public Sheet(string title, int id, Vector2 place, ContextMenu menu)
        {
            Name = title;
            _menu = menu;
            _window = new UiWindow(id, 380, 250) { Visible = true };
            _window.PlaceAt(place.X, place.Y);
            // Kept in a field because turning the method into a delegate at each Draw would
            // allocate a new one every time.
            _body = DrawBody;
        }

        public string Name { get; }
        public bool Visible => _window.Visible;
        public void Open() => _window.Visible = true;
        public void Close() => _window.Visible = false;
        public bool ContainsMouse(Vector2 mouse) => _window.ContainsMouse(mouse);

        public void Draw()
        {
            _window.Draw(Name, _body);
            // Closing only hides the window, so the chosen tab and the click count are still there
            // when Open shows it again.
            if (_window.TakeClose()) Close();
        }

        void DrawBody(int id)
        {
            var picked = UiFrame.Tabs(new Rect(14, 26, 352, 26), _tabs, _tab, 6);
            // A negative result means that no tab was pressed in this event, and the old one
            // stays.
            if (picked >= 0) _tab = picked;
            for (var i = 0; i < 6; i++) UiSkin.DrawSlot(new Rect(14 + i * 46, 66, 40, 40));
            UiRule.HeaderCell(14, 116, 120, "Tên");
            UiRule.HeaderCell(140, 116, 120, "Cấp");
            UiRule.HeaderLine(14, 116, 352);
            Gui.Label(new Rect(20, 142, 120, 20), "Nguyệt Nữ Kiếm");
            Gui.Label(new Rect(190, 142, 60, 20), "Cấp 12");
            UiMoney.Right(new Rect(250, 140, 110, 22), true, "1,250,000", 20);
            if (UiButton.Draw(new Rect(14, 186, 110, 30), $"Luyện ({_clicks})")) _clicks++;
            // The menu opens outside the window's own coordinates, so the point is scaled and
            // moved by the window's origin. The button ends at 132 + 110 = 242, which leaves the
            // menu 8 units to its right.
            if (UiButton.Plain(new Rect(132, 186, 110, 30), "Thực đơn"))
                _menu.Open(_window.Origin + new Vector2(250, 186) * _window.Scale, "Trần Bích Vân", Name,
                    [new MenuItem(1, "Xem thông tin"), new MenuItem(2, "Mời vào đội"), new MenuItem(3, "Khiêu chiến", "khác phe"), new MenuItem(4, "Kết bạn")]);
            UiWindow.DragBar();
        }
    }

    /// <summary>A panel at a fixed place, which touch screens magnify.</summary>
    sealed class Shop : IFramedPanel
    {
        Vector2 _scroll;
        readonly RowMenu _menu = new();
        static readonly string[] Choices = ["Mua một", "Mua mười", "Xem trước"];

        public string Name => "Cửa hàng";
        public bool Visible { get; set; } = true;
        /// <summary>
        /// Worked out at each use, so the shop keeps 40 units from the right edge when
        /// UiScale.Width changes.
        /// </summary>
        public Rect Bounds => new(UiScale.Width - 420, 170, 380, 330);
        public void Close() => Visible = false;
        public bool ContainsMouse(Vector2 mouse) => Visible && Bounds.Contains(mouse);

        public void Draw()
        {
            if (!Visible) return;
            UiFrame.Paint(Bounds, Name, 40);
            if (UiFrame.Close(Bounds)) Close();
            var body = UiFrame.Body(Bounds, 40);
            Rect content = new(0, 0, body.Width - 12, 20 * 34);
            _scroll = TouchScroll.Begin(body, _scroll, content);
            for (var i = 0; i < 20; i++)
            {
                Rect row = new(0, i * 34, content.Width, 34);
                UiSkin.DrawSlot(new Rect(0, row.Y + 2, 30, 30));
                Gui.Label(new Rect(40, row.Y + 7, 150, 20), $"Hồi Khí Đan {i + 1}");
                UiMoney.Right(new Rect(150, row.Y, 100, 34), i % 3 > 0, (i * 1250 + 300).ToString("#,##0"), 18);
                // The row lies in scrolled content but the menu is drawn outside it, so the scroll
                // is taken off: row 5 at 170, scrolled by 100, gives body.Y + 70 + 30. The row's
                // index is the key that tells Toggle which row asked.
                if (UiButton.Exact(new Rect(262, row.Y + 4, 76, 26), "Mua")) _menu.Toggle(i.ToString(), new Rect(body.X + 100, body.Y + row.Y - _scroll.Y + 30, 0, 0));
                UiRule.BetweenRows(0, row.Bottom, content.Width, i, 20);
            }

            TouchScroll.End(true);
            // Drawn after the scroll view has ended, in the coordinates used for its anchor and
            // over the rows.
            _menu.Draw(Choices);
            UiMoney.Left(UiFrame.Footer(Bounds, 40), true, "12,345,678", 20);
        }
    }

    readonly PanelStack _stack = new();
    readonly ContextMenu _menu = new("menu");
    readonly Shop _shop = new();
    readonly object _prompt = new();
    Sheet[] _sheets = [];
    Action<int>? _promptBody;
    bool _asking = true;
    string _count = "1", _answer = "";
    readonly FieldFocus _focus = new("count");

    public override void Open()
    {
        if (!Environment.GetCommandLineArgs().Contains("--plain")) SampleWorld.Load();
        // The page can be opened again, and the filled array shows that the panels are already
        // registered; a second pass would register them twice.
        if (_sheets.Length > 0) return;
        _promptBody = DrawPrompt;
        _sheets = [new Sheet("Nhân vật", 9101, new(60, 110), _menu), new Sheet("Thú cưng", 9141, new(240, 240), _menu)];
        foreach (var sheet in _sheets) _stack.Register(sheet);
        _stack.Register(_shop);
        _stack.RegisterMenu(_menu);
    }

    /// <summary>
    /// The flag is static and would otherwise stay on for the pages opened next.
    /// </summary>
    public override void Close() => TouchInput.Forced = false;

    public override void Tick()
    {
        _stack.Tick();
        var choice = _menu.TakeChoice(out var of);
        // The items are numbered from 1, so that 0 can stand for no choice.
        if (choice > 0) _answer = $"{of}: mục {choice}";
        // While the prompt is up, Escape belongs to DrawPrompt and must not close a panel as well.
        if (Device.KeyDown(Key.Escape) && !_asking) _stack.CloseTopmost();
    }

    public override void Draw()
    {
        TouchScroll.ReleaseStuckBar();
        UiInput.End();
        Gui.Skin = UiSkin.Get();
        UiScale.Apply();
        TouchInput.Forced = Gui.Toggle(new Rect(20, 50, 150, 24), TouchInput.Forced, "Màn hình chạm");
        if (UiButton.Draw(new Rect(180, 48, 120, 28), "Mở lại"))
        {
            foreach (var sheet in _sheets) sheet.Open();
            _shop.Visible = true;
        }

        if (UiButton.Draw(new Rect(310, 48, 120, 28), "Hộp hỏi")) (_asking, _count) = (true, "1");
        Gui.Label(new Rect(440, 52, 400, 22), _answer);
        _stack.DrawAll();
        if (_asking) Gui.Window(9125, _prompt, new Rect(UiScale.Width / 2 - 150, UiScale.Height / 2 - 70, 300, 140), _promptBody!);
    }

    void DrawPrompt(int id)
    {
        var e = Gui.Current!;
        Rect box = new(0, 0, 300, 140);
        // The keys are read before the field is drawn, so it doesn't matter whether the field uses
        // up the event.
        bool confirmed = e is { Type: EventType.KeyDown, Key: Key.Return or Key.KeypadEnter }, cancelled = e is { Type: EventType.KeyDown, Key: Key.Escape };
        UiFrame.PaintDark(box, "Dùng bao nhiêu?", 18);
        _focus.Begin();
        Gui.SetNextName("count");
        _count = UiInput.Digits(new Rect(20, 44, 260, 36), _count, 3);
        _focus.End();
        // The |= keeps an answer given by key and still evaluates its right side, so both buttons
        // are drawn in every event.
        confirmed |= UiButton.Draw(new Rect(20, 92, 125, 30), "Dùng");
        cancelled |= UiButton.Plain(new Rect(155, 92, 125, 30), "Thôi");
        if (!confirmed && !cancelled) return;
        // Three digits can be typed, but the number is clamped to 1 to 99 before it is shown.
        _answer = confirmed ? $"Dùng {UiInput.ClampNumber(ref _count, 1, 99)}" : "Thôi";
        _asking = false;
        _focus.Reset();
        Gui.KeyboardControl = 0;
        e.Use();
    }
}
