namespace Zor.Client;

/// <summary>A titled list of choices that opens at a point and reports the picked one once.</summary>
public sealed class ContextMenu(string name) : IPanel
{
    const float Width = 190, RowGap = 2, Pad = 6, TitleHeight = 20;
    const int TitleSize = 14, LeastTitleSize = 10;

    static readonly Color ReasonColor = new(0.95f, 0.78f, 0.58f);
    static GuiStyle? _titleStyle, _blockedRow, _blockedReason;

    /// <summary>Rows lie close together: a thumb must not take the neighbour.</summary>
    static float RowHeight => TouchInput.Wanted ? 42 : 24;
    static float RowPitch => RowHeight + RowGap;

    readonly List<MenuItem> _items = [];
    Vector2 _origin;
    string _title = "";
    int _picked;
    string _pickedContext = "";

    public string Name { get; } = string.IsNullOrEmpty(name) ? "menu" : name;

    public bool Visible { get; private set; }

    /// <summary>Whom or what the menu was opened for.</summary>
    public string Context { get; private set; } = "";

    public Rect Bounds
    {
        get
        {
            if (!Visible) return default;
            var size = new Vector2(Width, _items.Count * RowPitch + TitleHeight + 2 * Pad);
            var room = Vector2.Max(Vector2.Zero, new Vector2(UiScale.Width, UiScale.Height) - size);
            return new Rect(Vector2.Clamp(_origin, Vector2.Zero, room), size);
        }
    }

    public void Open(Vector2 origin, string? title, string? context, IReadOnlyList<MenuItem> items)
    {
        (_origin, _title, Context, Visible) = (origin, title ?? "", context ?? "", true);
        Fill(items);
    }

    /// <summary>Whoever opened the menu lists its choices anew while it is open, so that it offers only what can be done now.</summary>
    public void Fill(IReadOnlyList<MenuItem> items)
    {
        _items.Clear();
        _items.AddRange(items);
    }

    public void Close()
    {
        Visible = false;
        _items.Clear();
        (_title, Context) = ("", "");
    }

    /// <summary>The id picked, 0 for none; once. It waits here also while the menu is closed or open for another.</summary>
    public int TakeChoice(out string context)
    {
        var picked = _picked;
        context = _pickedContext;
        (_picked, _pickedContext) = (0, "");
        return picked;
    }

    public bool ContainsMouse(Vector2 mouse) => Visible && Bounds.Contains(mouse);

    public void Draw()
    {
        if (!Visible || _items.Count == 0) return;
        var bounds = Bounds;
        Gui.Color = Gui.ContentColor = Gui.BackgroundColor = Color.White;
        Gui.Enabled = true;
        PanelText.DarkBox(bounds);
        var row = new Rect(bounds.X + Pad, bounds.Y + Pad, Width - 2 * Pad, TitleHeight);
        _titleStyle ??= new GuiStyle(UiSkin.Get().Label) { FontStyle = FontStyle.Bold, Clip = true };
        if (Gui.Painting) UiButton.FitText(_titleStyle, _title, TitleSize, LeastTitleSize, row.Width);
        Gui.Label(row, _title, _titleStyle);
        row = new Rect(Pad, Pad + TitleHeight, row.Width, RowHeight);
        foreach (var item in _items)
        {
            // A choice that comes or goes moves the others: a press on one is no click on the next.
            Gui.BeginGroup(bounds, item.Label);
            var clicked = item.Blocked is { Length: > 0 } ? DrawBlocked(row, item) : Gui.Button(row, item.Label);
            Gui.EndGroup();
            if (clicked)
            {
                (_picked, _pickedContext) = (item.Id, Context);
                Close();
                return;
            }

            row = row.Moved(0, RowPitch);
        }
    }

    /// <summary>The label makes room for the reason at the right end of the row.</summary>
    static bool DrawBlocked(Rect row, MenuItem item)
    {
        _blockedRow ??= new GuiStyle(Gui.Skin.Button) { Alignment = TextAnchor.MiddleLeft, Padding = new Border(8, 4, 0, 0) };
        _blockedReason ??= UiButton.PlainLabel(12, TextAnchor.MiddleRight, ReasonColor);
        Gui.Button(row, item.Label, _blockedRow, enabled: false);
        Gui.Label(new Rect(row.X + 6, row.Y, row.Width - 12, row.Height), item.Blocked, _blockedReason);
        return false;
    }
}
