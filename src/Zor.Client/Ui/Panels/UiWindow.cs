namespace Zor.Client;

/// <summary>
/// The window of the larger panels: frame, title and close button around a group in which the panel draws its content.
/// On desktops its top band drags it; on touch screens it is magnified and always stands in the middle.
/// </summary>
public sealed class UiWindow
{
    /// <summary>The content begins this far below the window's top.</summary>
    public const float ContentTop = 23;
    const float FrameHeight = 41, FooterHeight = 18, DragHeight = 39;
    const float TouchScale = 1.5f, TouchMargin = 12;

    readonly Action<int> _run;
    Rect _rect;
    bool _placed, _moved, _closeClicked, _wantsFront;
    Action<int>? _body;
    string _title = "";

    /// <param name="id">Windows may share a number; each keeps its own place.</param>
    /// <param name="width">Of the content, as is the height.</param>
    public UiWindow(int id, float width, float height)
    {
        Id = id;
        _run = Run;
        Resize(width, height);
    }

    /// <summary>The window whose content is being drawn.</summary>
    public static UiWindow? Current { get; private set; }

    /// <summary>Set when a window that was drawn wants to lie on top; the panel stack takes it.</summary>
    internal static bool FrontWanted { get; set; }

    public int Id { get; }
    public bool Visible { get; set; }

    /// <summary>Where it stands since the player has moved it; none until he does.</summary>
    public Vector2? MovedTo => _moved ? _rect.Position : null;

    /// <summary>Room kept free beside the window on touch screens.</summary>
    public float CompanionWidth { get; set; }

    public float Width => _rect.Width;
    public float Height => _rect.Height - FrameHeight;

    public float Scale => TouchInput.Wanted && _rect is { Width: > 0, Height: > 0 }
        ? Math.Clamp(Math.Min((UiScale.Width - 2 * TouchMargin) / (_rect.Width + CompanionWidth), (UiScale.Height - 2 * TouchMargin) / _rect.Height), 1, TouchScale)
        : 1;

    /// <summary>On the screen, in GUI units.</summary>
    public Rect Rect => new(_rect.Position * Scale, _rect.Size * Scale);

    /// <summary>The content's top left corner on the screen.</summary>
    public Vector2 Origin => new Vector2(_rect.X, _rect.Y + ContentTop) * Scale;

    public void Resize(float width, float height) => _rect = _rect with { Width = width, Height = height + FrameHeight };

    public void PlaceAt(float x, float y)
    {
        _rect = new Rect(new Vector2(x, y) / Scale, _rect.Size);
        _placed = true;
    }

    /// <summary>Where the player had moved the one before it.</summary>
    public void MoveTo(Vector2 place)
    {
        PlaceAt(place.X, place.Y);
        _moved = true;
    }

    public void PlaceOnce(float x, float y)
    {
        if (!_placed) PlaceAt(x, y);
    }

    /// <param name="contentHeight">0 = the window's own.</param>
    public void PlaceCentredOnce(float contentHeight)
    {
        if (_placed) return;
        var size = new Vector2(_rect.Width, contentHeight > 0 ? contentHeight + FrameHeight : _rect.Height) * Scale;
        // Between two pixels its thin lines would blur.
        PlaceAt(MathF.Floor(Math.Max(0, (UiScale.Width - size.X) / 2)), MathF.Floor(Math.Max(0, (UiScale.Height - size.Y) / 2)));
    }

    /// <summary>Touch windows stay in the middle, together with their companion.</summary>
    public void SettleTouch()
    {
        if (!TouchInput.Wanted || !_placed) return;
        var room = Room - new Vector2(CompanionWidth, 0);
        _rect = new Rect(Vector2.Max(Vector2.Zero, room / 2), _rect.Size);
    }

    public void ClampToScreen() => _rect = new Rect(Vector2.Clamp(_rect.Position, Vector2.Zero, Vector2.Max(Vector2.Zero, Room)), _rect.Size);

    public void BringToFront() => _wantsFront = true;

    public bool ContainsMouse(Vector2 point) => Visible && Rect.Contains(point);

    /// <summary>True once after the close button was clicked; the panel closes itself.</summary>
    public bool TakeClose()
    {
        var clicked = _closeClicked;
        _closeClicked = false;
        return clicked;
    }

    /// <param name="body">Draws the content, from (0, 0) of a group that is as wide as the window. Keep the delegate: windows draw in every event.</param>
    public void Draw(string? title, Action<int> body)
    {
        if (!Visible) return;
        (_title, _body) = (title ?? "", body);
        SettleTouch();
        var (scale, matrix) = (Scale, Gui.Matrix);
        if (scale != 1) Gui.Matrix = Matrix3x2.CreateScale(scale) * matrix;
        var before = _rect.Position;
        _rect = Gui.Window(Id, this, _rect, _run);
        Gui.Matrix = matrix;
        _moved |= _rect.Position != before;
        ClampToScreen();
        if (!_wantsFront) return;
        (_wantsFront, FrontWanted) = (false, true);
    }

    /// <summary>The same for a window that first stands in the middle. True once after its close button was clicked.</summary>
    public bool DrawCentred(string title, Action<int> body)
    {
        PlaceCentredOnce(0);
        ClampToScreen();
        Draw(title, body);
        return TakeClose();
    }

    /// <summary>Called at the end of a body: on desktops the window's top band drags it.</summary>
    public static void DragBar()
    {
        if (!TouchInput.Wanted) Gui.DragWindow(new Rect(0, -ContentTop, 10000, DragHeight));
    }

    /// <summary>How far the window can move, in its own units.</summary>
    Vector2 Room => new Vector2(UiScale.Width, UiScale.Height) / Scale - _rect.Size;

    void Run(int id)
    {
        var (outer, skin) = (Current, Gui.Skin);
        var box = new Rect(Vector2.Zero, _rect.Size);
        Current = this;
        try
        {
            // The second half of a double click never raises this above the window that the first half opened.
            if (Gui.Current is { Type: EventType.MouseDown } press && box.Contains(press.Mouse) && !ClickSeries.GoesOn) BringToFront();
            Gui.Skin = UiSkin.Paper();
            UiFrame.Paint(box, _title, FooterHeight);
            _closeClicked |= UiFrame.Close(box);
            Gui.BeginGroup(Rect.FromEdges(0, ContentTop, box.Width, box.Height));
            _body!(id);
            Gui.EndGroup();
        }
        finally
        {
            (Current, Gui.Skin) = (outer, skin);
        }
    }
}
