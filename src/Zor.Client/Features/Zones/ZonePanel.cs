/*
 * Draws the zone list of a ZoneBoard and remembers which row was clicked. Bind supplies the board,
 * the character's map and the time; Draw sizes the window and calls DrawBody through it, which
 * draws a row for each zone. A click only sets _picked, and Tick hands that over and clears it, so
 * ZorClient does the sending outside the drawing. A list that belongs to another map is never
 * shown: Fresh switches to a waiting text instead.
 */
namespace Zor.Client;

/// <summary>The window in which the player picks another zone of the map. It sends nothing.</summary>
public sealed class ZonePanel : IPanel
{
    const int WindowId = 9102;
    const float Width = 320, HeaderHeight = 46, FooterHeight = 42, RowHeight = 24, RowGap = 2, SideMargin = 8, ChipSize = 10;
    const float FootMargin = 8, WaitingHeight = 72;

    static readonly Color OpenColor = new(0.35f, 0.85f, 0.45f), PartyColor = new(0.95f, 0.72f, 0.25f), FullColor = new(0.9f, 0.3f, 0.25f);
    static readonly Color UnknownColor = new(0.55f, 0.55f, 0.58f), CurrentRowColor = new(0.45f, 0.75f, 1), RejectedRowColor = new(0.95f, 0.35f, 0.3f);

    /// <summary>
    /// Made at first use while drawing, because Style reads the current skin.
    /// </summary>
    static GuiStyle? _here, _onBar, _wrapped;

    readonly UiWindow _window = new(WindowId, Width, 88);
    readonly Action<int> _body;
    readonly Wordings<ushort> _names = new(index => Loc.T("khu ") + index), _players = new(count => count + Loc.T(" người"));
    /// <summary>
    /// The text is built from the board and not from the key, so the key must hold whatever Summary
    /// shows: the map's name and the number of rows. HasData can be left out, since the text is
    /// asked for only while the list is fresh.
    /// </summary>
    readonly Wording<(string Map, int Zones)> _summary;
    ZoneBoard _board = new();
    string _mapKey = "";
    double _now;
    int _picked;

    public ZonePanel()
    {
        _body = _ => DrawBody();
        _summary = new(_ => _board.Summary);
    }

    public string Name => Loc.T("khu");
    public UiWindow Window => _window;

    public bool Visible
    {
        get => _window.Visible;
        set => _window.Visible = value;
    }

    /// <summary>The list tells about the map on which the character stands.</summary>
    bool Fresh => _board.DescribesMap(_mapKey);

    /// <summary>
    /// The board is held by reference, so a list applied later shows without another call. The key
    /// and the time are values as of this call: unless they are renewed, a refused row stays
    /// highlighted and a change of map goes unnoticed.
    /// </summary>
    public void Bind(ZoneBoard board, string mapKey, double now) => (_board, _mapKey, _now) = (board, mapKey, now);

    /// <summary>The zone picked, once; 0 when none.</summary>
    public int Tick()
    {
        // Closing doesn't drop a pick made before it; that is still returned below.
        if (_window.TakeClose()) Close();
        var picked = _picked;
        _picked = 0;
        return picked;
    }

    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => _window.ContainsMouse(mouse);

    public void Draw()
    {
        if (!Visible) return;
        // An empty list still gets the room of one row. Three zones give 46 + 3 * 26 + 8 = 132;
        // the current zone alone gives 46 + 26 + 42 = 114 with its footer; waiting gives 72 + 8 =
        // 80.
        var content = Fresh ? HeaderHeight + (RowHeight + RowGap) * Math.Max(1, _board.Rows.Length) : WaitingHeight;
        _window.Resize(Width, content + (Fresh && _board.NothingElseText.Length > 0 ? FooterHeight : FootMargin));
        _window.PlaceCentredOnce(0);
        _window.ClampToScreen();
        _window.Draw(Loc.T("Chọn khu"), _body);
    }

    void DrawBody()
    {
        var row = new Rect(SideMargin, HeaderHeight, Width - 2 * SideMargin, RowHeight);
        var summary = Fresh ? _summary.For((_board.MapDisplayName, _board.Rows.Length)) : Loc.T("đang hỏi lại cho map vừa tới...");
        Gui.Label(new Rect(10, 24, 284, 20), summary);
        if (!Fresh) Gui.Label(row, _board.HasData ? Loc.T("  (bảng cũ thuộc map khác)") : Loc.T("  đang hỏi server..."));
        else
        {
            for (var i = 0; i < _board.Rows.Length; i++) DrawRow(row.Moved(0, (RowHeight + RowGap) * i), i);
            // With another zone to go to there is no footer room and this spot overlaps the last
            // row, but the text is then empty.
            Gui.Label(new Rect(10, _window.Height - 38, 300, 34), _board.NothingElseText, _wrapped ??= Style(wraps: true));
        }

        UiWindow.DragBar();
    }

    void DrawRow(Rect row, int number)
    {
        var zone = _board.Rows[number];
        var here = _board.IsCurrent(zone.Index);
        // Gui.Color is shared, so the incoming tint is multiplied for each part and put back
        // afterwards.
        var tint = Gui.Color;
        if (here)
        {
            Gui.Color = tint * CurrentRowColor;
            Gui.Box(row);
        }
        else
        {
            if (_board.IsRejected(zone.Index, _now)) Gui.Color = tint * RejectedRowColor;
            // Stores the zone's index, not the row number. Full and party-only zones can be
            // clicked as well; their door only changes the label and colour.
            if (UiButton.Exact(row, "")) _picked = zone.Index;
        }

        Gui.Color = tint;
        // The button above has to run in other events too, to notice clicks; the rest only paints.
        if (!Gui.Painting) return;
        var text = new Rect(row.X + 6, row.Y + 3, 58, 20);
        var (players, chip) = (text.Moved(60, 0) with { Width = 64 }, new Rect(text.X + 128, row.Y + 7, ChipSize, ChipSize));
        var (label, door) = (text.Moved(144, 0) with { Width = 86 }, DoorColor(zone.Door));
        var onBar = _onBar ??= Style(color: Color.White);
        Gui.Fill(chip, door);
        if (here)
        {
            Gui.Label(text, _names.For(number, zone.Index));
            Gui.Label(players, _players.For(number, zone.PlayerCount));
            PanelText.Label(label, ZoneBoard.DoorLabel(zone.Door), onBar, UiInk.OnPaper(door));
            Gui.Label(new Rect(row.Right - 104, text.Y, 98, text.Height), Loc.T("đang ở đây"), _here ??= Style(TextAnchor.UpperRight));
            return;
        }

        PanelText.Shadowed(text, _names.For(number, zone.Index), onBar);
        PanelText.Shadowed(players, _players.For(number, zone.PlayerCount), onBar);
        // The style's text is white, so multiplying by the door's colour gives that colour.
        Gui.Color = tint * door;
        PanelText.Shadowed(label, ZoneBoard.DoorLabel(zone.Door), onBar);
        Gui.Color = tint;
    }

    static Color DoorColor(ZoneDoorState door) => door switch
    {
        ZoneDoorState.Open => OpenColor,
        ZoneDoorState.PartyOnly => PartyColor,
        ZoneDoorState.Full => FullColor,
        _ => UnknownColor,
    };

    static GuiStyle Style(TextAnchor anchor = TextAnchor.UpperLeft, bool wraps = false, Color? color = null)
    {
        var style = new GuiStyle(Gui.Skin.Label) { Alignment = anchor, WordWrap = wraps, Clip = false };
        if (color is { } given) style.SetTextColor(given);
        return style;
    }
}
