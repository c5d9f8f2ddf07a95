namespace Zor.Client;

/// <summary>
/// Edits which loot is sold at once, and when auto-fight drinks. The settings window shows it inside itself; it has a window of its
/// own as well. The server keeps the filter: what is edited here counts once it has confirmed it.
/// </summary>
public sealed partial class LootFilterPanel : IPanel
{
    const int WindowId = 9140;
    const float Width = 600, Height = 516, Pad = 14, Top = 34, LeastHeight = 200, ScreenMargin = 65;

    readonly UiWindow _window = new(WindowId, Width, Height);
    readonly Action<int> _body;
    LootFilter _draft = LootFilter.Default;

    /// <summary>A filter was sent, and the server hasn't answered yet.</summary>
    Awaited _answer;

    /// <summary>The settings window shows the editor.</summary>
    bool _embedded;
    Request _save;
    SlotView[] _bag = [];
    int _level = 1;
    RoleId _role;
    BaseClassId _baseClass;
    Vector2 _scroll;

    public LootFilterPanel() => _body = _ => DrawBody();

    public string Name => "loot-filter";
    public UiWindow Window => _window;
    public bool Visible => _window.Visible;

    /// <summary>As the server confirmed it last.</summary>
    public LootFilter Saved { get; private set; } = LootFilter.Default;

    /// <summary>The server's filter. What is being edited stays, unless it is the answer to it.</summary>
    public void Apply(LootFilter? filter)
    {
        Saved = filter ?? LootFilter.Default;
        if (_answer.Waiting || !(Visible || _embedded)) _draft = Saved.Clone();
        _answer.Answered();
    }

    /// <summary>Called every frame.</summary>
    public void Bind(SlotView[]? bag, int level, RoleId role, BaseClassId baseClass) =>
        (_bag, _level, _role, _baseClass) = (bag ?? [], level, role, baseClass);

    public bool TakeSave([NotNullWhen(true)] out LootFilter? filter)
    {
        filter = _save.Take() ? _draft.Clone() : null;
        return filter != null;
    }

    /// <summary>The saved filter would sell it.</summary>
    public bool Marks(SlotView slot) => LootFilterPreview.WouldSell(Saved, slot, _level, _role, _baseClass);

    public void BeginEmbedded() => (_embedded, _draft) = (true, Saved.Clone());

    public void EndEmbedded() => _embedded = false;

    public void DrawEmbedded(float x, float y, float width) => DrawContent(x, y, width, closeButton: false);

    public void Open()
    {
        _window.Visible = true;
        Fit();
        _window.PlaceCentredOnce(0);
        (_draft, _scroll) = (Saved.Clone(), default);
    }

    public void Toggle()
    {
        if (Visible) Close();
        else Open();
    }

    public void Close() => _window.Visible = false;

    public bool ContainsMouse(Vector2 mouse) => _window.ContainsMouse(mouse);

    public void Draw()
    {
        if (!Visible) return;
        Fit();
        _window.BringToFront();
        _window.Draw(Loc.T("Cài đặt nhặt đồ"), _body);
        if (_window.TakeClose()) Close();
    }

    void Fit()
    {
        _window.Resize(Width, Math.Min(Height, Math.Max(LeastHeight, UiScale.Height - ScreenMargin)));
        _window.ClampToScreen();
    }

    void DrawBody()
    {
        var width = _window.Width - 2 * Pad;
        if (_window.Height >= Height) DrawContent(Pad, Top, width, closeButton: true);
        else
        {
            var view = new Rect(0, Top, _window.Width, _window.Height - Top);
            _scroll = TouchScroll.Begin(view, _scroll, new Rect(0, 0, view.Width, Height - Top));
            DrawContent(Pad, 0, width, closeButton: true);
            TouchScroll.End(claim: true);
        }

        UiWindow.DragBar();
    }
}
