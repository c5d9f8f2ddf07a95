/*
 * Open fills the menu, and Draw paints it and tests its rows for a click in the same pass. A click
 * stores the item's id with the menu's context and closes the menu; the owner collects both
 * afterwards through TakeChoice, which clears them. Bounds is worked out anew on each read, so
 * drawing and hit tests follow the same rectangle.
 */
namespace Zor.Client;

/// <summary>A titled list of choices that opens at a point and reports the picked one once.</summary>
public sealed class ContextMenu(string name) : IPanel
{
    public const float Width = 190;
    public const float RowHeight = 24;
    public const float Pad = 6;
    public const float TitleHeight = 20;
    const float RowPitch = RowHeight + 2;

    readonly List<MenuItem> _items = [];
    Vector2 _origin;
    string _title = "";
    /// <summary>
    /// Outlives Open and Close until TakeChoice resets it. An item with id 0 would read as no
    /// choice.
    /// </summary>
    int _picked;
    string _pickedContext = "";

    public string Name { get; } = string.IsNullOrEmpty(name) ? "menu" : name;

    public bool Visible { get; private set; }

    public string Context { get; private set; } = "";

    public Rect Bounds
    {
        get
        {
            if (!Visible) return default;
            // Three items give 3 * 26 + 6 + 20 + 6 = 110.
            var height = _items.Count * RowPitch + Pad + TitleHeight + Pad;
            // The inner Max keeps the upper limit from falling below 0, where Clamp would throw.
            var x = Math.Clamp(_origin.X, 0, Math.Max(0, UiScale.Width - Width));
            var y = _origin.Y < 0 ? 0 : Math.Min(_origin.Y, Math.Max(0, UiScale.Height - height));
            return new Rect(x, y, Width, height);
        }
    }

    public void Open(Vector2 origin, string? title, string? context, IReadOnlyList<MenuItem> items)
    {
        (_origin, _title, Context) = (origin, title ?? "", context ?? "");
        _items.Clear();
        _items.AddRange(items);
        Visible = true;
    }

    public void Close()
    {
        Visible = false;
        _items.Clear();
        (_title, Context) = ("", "");
    }

    /// <summary>The id picked, 0 for none; once.</summary>
    public int TakeChoice(out string context)
    {
        var picked = _picked;
        context = _pickedContext;
        (_picked, _pickedContext) = (0, "");
        return picked;
    }

    public bool ContainsMouse(Vector2 mouse) => Visible && Bounds.Contains(mouse);

    public void BringToFront()
    {
    }

    public void Draw()
    {
        if (!Visible || _items.Count == 0) return;
        var bounds = Bounds;
        Gui.Box(bounds);
        var row = new Rect(bounds.X + Pad, bounds.Y + Pad, Width - 2 * Pad, TitleHeight);
        Gui.Label(row, _title);
        row = new Rect(row.X, row.Bottom, row.Width, RowHeight);
        foreach (var item in _items)
        {
            if (item.Blocked is { Length: > 0 }) Gui.Label(row, item.Label + " — " + item.Blocked);
            else if (Gui.Button(row, item.Label))
            {
                (_picked, _pickedContext) = (item.Id, Context);
                // Only after the pick is stored, since this empties Context.
                Close();
                // Close has cleared the list being enumerated; another step of the loop would
                // throw.
                return;
            }

            row = row.Moved(0, RowPitch);
        }
    }
}
