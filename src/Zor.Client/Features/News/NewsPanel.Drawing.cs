/*
 * Draws the events that are not over as a list on the left and the card of the selected one on the
 * right. Each Draw first rebuilds _shown from _events, then settles the selection with Chosen, and
 * only then paints both sides. The card's text comes from _lines, keyed by event, minute and book
 * revision, while heights and scroll areas are measured anew at every draw.
 */
namespace Zor.Client;

public sealed partial class NewsPanel
{
    const float Width = 680, Height = 470, Pad = 12, Line = 22, CardPad = 8, CardInner = 6, ListWidth = 210, RowHeight = 44, RowPitch = 48;

    /// <summary>The events that are not over, in the order of the list.</summary>
    readonly List<LiveEventInfo> _shown = [];

    /// <summary>The lines of an event's card. They tell the time left, so they grow old by the minute.</summary>
    readonly Wording<(LiveEventInfo Live, long Minute, int Book), List<string>> _lines;
    Vector2 _scroll, _listScroll;

    /// <summary>
    /// The wording itself uses only the event and the clock; the minute and the book are in the key
    /// so that a change of either asks for new lines.
    /// </summary>
    public NewsPanel() => _lines = new(told => LinesOf(told.Live, Engine.Clock.UnixNow));

    void ListEvents(long now)
    {
        _shown.Clear();
        // An event is over in the very second of its end.
        foreach (var live in _events)
            if (now < live.EndsAtUnix) _shown.Add(live);
    }

    /// <summary>The event whose card is shown; the first one when the one selected is over.</summary>
    LiveEventInfo Chosen()
    {
        // Needs at least one event in _shown, which Draw makes sure of by returning early on an
        // empty list.
        foreach (var live in _shown)
            if (live.Id == _selected) return live;
        _selected = _shown[0].Id;
        return _shown[0];
    }

    public void Draw()
    {
        if (!Visible) return;
        var now = Engine.Clock.UnixNow;
        ListEvents(now);
        var box = Bounds;
        UiFrame.Paint(box, Loc.T("Tin tức & sự kiện"), 18);
        if (UiFrame.Close(box)) Close();
        var body = UiFrame.Body(box, 18);
        if (_shown.Count == 0)
        {
            PanelText.Line(body with { Height = Line }, Loc.T("Hiện chưa có sự kiện nào."), UiInk.Text);
            return;
        }

        var chosen = Chosen();
        // Two fifths of the body, but 210 at most, a limit reached at a body width of 525.
        var list = body with { Width = Math.Min(body.Width * 0.4f, ListWidth) };
        DrawList(list, now);
        DrawCard(Rect.FromEdges(list.Right + Pad, body.Y, body.Right, body.Bottom), chosen, now);
    }

    void DrawList(Rect area, long now)
    {
        UiFrame.Inset(area);
        var height = _shown.Count * RowPitch;
        // Rows give up 12 of their width only when they overflow the area: ten rows need a height
        // of 480.
        var width = area.Width - (height > area.Height ? 12 : 0);
        _listScroll = TouchScroll.Begin(area, _listScroll, new Rect(0, 0, width, Math.Max(area.Height, height)));
        for (var i = 0; i < _shown.Count; i++) DrawRow(new Rect(0, i * RowPitch, width, RowHeight), _shown[i], now);
        TouchScroll.End(true);
    }

    void DrawRow(Rect row, LiveEventInfo live, long now)
    {
        // A new choice starts its card at the top. Draw fetched the chosen event before the list,
        // so the card itself changes at the next Draw.
        if (UiFrame.Row(row, live.Id == _selected)) (_selected, _scroll) = (live.Id, Vector2.Zero);
        var coming = now < live.StartsAtUnix;
        var line = new Rect(8, row.Y + 2, row.Width - 16, Line);
        PanelText.Line(line, live.Title, coming ? UiInk.Info : UiInk.Gold);
        PanelText.Line(line.Moved(0, 18), coming ? Loc.T("Sắp tới") : Loc.T("Đang diễn ra"), UiInk.Dim);
    }

    void DrawCard(Rect area, LiveEventInfo chosen, long now)
    {
        UiFrame.Inset(area);
        // Whole minutes: 119 seconds give 1 and 120 give 2, so the key holds still within a
        // minute. Without a book the revision counts as 0.
        var lines = _lines.For((chosen, now / 60, _book?.Revision ?? 0));
        var view = new Rect(area.X + CardPad, area.Y + CardInner, area.Width - 2 * CardPad, area.Height - 2 * CardInner);
        var width = view.Width - 14;
        var height = 0f;
        // The scroll area needs the full height before any line is drawn; both loops use HeightOf
        // with the same width, so the sum fits what is painted.
        for (var i = 0; i < lines.Count; i++) height += HeightOf(lines, i, width);
        _scroll = TouchScroll.Begin(view, _scroll, new Rect(0, 0, width, Math.Max(view.Height, height)));
        var line = new Rect(0, 0, width, 0);
        var title = now < chosen.StartsAtUnix ? UiInk.Info : UiInk.Gold;
        // The step down comes after the body has set the height, so each line moves the next by
        // its own height.
        for (var i = 0; i < lines.Count; i++, line.Y += line.Height)
        {
            line.Height = HeightOf(lines, i, width);
            PanelText.Paragraph(line, lines[i], i switch { 0 => title, 2 => UiInk.Dim, _ => UiInk.Text });
        }

        TouchScroll.End(true);
    }

    /// <summary>The first lines stand a little apart.</summary>
    static float HeightOf(List<string> lines, int index, float width) =>
        Math.Max(Line, PanelText.ParagraphHeight(lines[index], width)) + (index < 3 ? 2 : 0);
}
