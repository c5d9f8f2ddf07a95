namespace Zor.Client;

public sealed partial class NewsPanel
{
    const float Width = 680, Height = 470, Pad = 12, Line = 22, CardPad = 8, CardInner = 6, ListWidth = 210, RowHeight = 44, RowPitch = 48;

    /// <summary>The events that are not over, in the order of the list.</summary>
    readonly List<LiveEventInfo> _shown = [];

    /// <summary>The one whose card is shown, and the card's lines.</summary>
    LiveEventInfo _chosen;
    List<string> _lines = [];

    /// <summary>The texts tell the time left, so they grow old by the minute.</summary>
    (long Minute, int Book, int Language) _told;
    bool _textsStale = true;
    Vector2 _scroll, _listScroll;

    void UpdateTexts(long now)
    {
        var told = (now / 60, _book?.Revision ?? 0, Loc.Revision);
        if (!_textsStale && told == _told) return;
        (_textsStale, _told) = (false, told);
        _shown.Clear();
        foreach (var live in _events)
            if (now < live.EndsAtUnix) _shown.Add(live);
        if (_shown.Count == 0) return;
        _chosen = _shown[Math.Max(0, _shown.FindIndex(live => live.Id == _selected))];
        _selected = _chosen.Id;
        _lines = LinesOf(_chosen, now);
    }

    void Select(long id) => (_selected, _scroll, _textsStale) = (id, Vector2.Zero, true);

    public void Draw()
    {
        if (!Visible) return;
        var now = ServiceWindow.UnixNow;
        UpdateTexts(now);
        var box = Bounds;
        UiFrame.Paint(box, Loc.T("Tin tức & sự kiện"), 18);
        if (UiFrame.Close(box)) Close();
        var body = UiFrame.Body(box, 18);
        if (_shown.Count == 0)
        {
            ServiceWindow.Line(body with { Height = Line }, Loc.T("Hiện chưa có sự kiện nào."), UiInk.Text);
            return;
        }

        var list = body with { Width = Math.Min(body.Width * 0.4f, ListWidth) };
        DrawList(list, now);
        DrawCard(Rect.FromEdges(list.Right + Pad, body.Y, body.Right, body.Bottom), now);
    }

    void DrawList(Rect area, long now)
    {
        UiFrame.Inset(area);
        var height = _shown.Count * RowPitch;
        var width = area.Width - (height > area.Height ? 12 : 0);
        _listScroll = TouchScroll.Begin(area, _listScroll, new Rect(0, 0, width, Math.Max(area.Height, height)));
        for (var i = 0; i < _shown.Count; i++) DrawRow(new Rect(0, i * RowPitch, width, RowHeight), _shown[i], now);
        TouchScroll.End(true);
    }

    void DrawRow(Rect row, LiveEventInfo live, long now)
    {
        if (ServiceWindow.Row(row, live.Id == _selected)) Select(live.Id);
        var coming = now < live.StartsAtUnix;
        var line = new Rect(8, row.Y + 2, row.Width - 16, Line);
        ServiceWindow.Line(line, live.Title, coming ? UiInk.Info : UiInk.Gold);
        ServiceWindow.Line(line.Moved(0, 18), coming ? Loc.T("Sắp tới") : Loc.T("Đang diễn ra"), UiInk.Dim);
    }

    void DrawCard(Rect area, long now)
    {
        UiFrame.Inset(area);
        var view = new Rect(area.X + CardPad, area.Y + CardInner, area.Width - 2 * CardPad, area.Height - 2 * CardInner);
        var width = view.Width - 14;
        var height = 0f;
        for (var i = 0; i < _lines.Count; i++) height += HeightOf(i, width);
        _scroll = TouchScroll.Begin(view, _scroll, new Rect(0, 0, width, Math.Max(view.Height, height)));
        var line = new Rect(0, 0, width, 0);
        var title = now < _chosen.StartsAtUnix ? UiInk.Info : UiInk.Gold;
        for (var i = 0; i < _lines.Count; i++, line.Y += line.Height)
        {
            line.Height = HeightOf(i, width);
            ServiceWindow.Paragraph(line, _lines[i], i switch { 0 => title, 2 => UiInk.Dim, _ => UiInk.Text });
        }

        TouchScroll.End(true);
    }

    /// <summary>The first lines stand a little apart.</summary>
    float HeightOf(int index, float width) => Math.Max(Line, ServiceWindow.ParagraphHeight(_lines[index], width)) + (index < 3 ? 2 : 0);
}
