/*
 * Draws the quest list anew at each Tick and keeps the presses for its owner to fetch. Tick opens
 * the bands and hit areas, Draw fits the list between minimap and floor and fills them, and the
 * closing calls end the pass. Tabs, collapsing, scrolling and rows live in the shared
 * TrackedQuests, which Press changes directly. Presses on the log button and on rows become
 * requests instead, taken through TakeLog and TakeGoTo.
 */
namespace Zor.Client;

/// <summary>
/// The list of quests under the minimap of the desktop layout: two tabs with the button of the quest log between them, and a few rows.
/// A click on a row asks to go on with its quest.
/// </summary>
public sealed class QuestTracker
{
    const float Width = 258, Header = 29, ListGap = 16, RowHeight = 51, Pitch = 53, EmptyRow = 28, Collapse = 33, Diamond = 43;
    const float Slant = 13, BackdropPad = 8, WheelStep = 40;
    const int MostRows = 5, QuestLogIcon = 127;

    /// <summary>Codes of the buttons in the header.</summary>
    const int ActiveHit = 0, OffersHit = 1, LogHit = 2, CollapseHit = 3;

    static readonly Color LineColor = new(0.82f, 0.82f, 0.86f);
    static readonly Color Tab = new(0, 0, 0, 0.7f), OpenTab = new(0.27f, 0.18f, 0.11f, 0.96f);
    static readonly Color DiamondFill = new(0.36f, 0.22f, 0.11f, 0.98f), CollapseFill = new(0.33f, 0.2f, 0.1f, 0.98f);
    static readonly Color Track = new(0.1f, 0.07f, 0.04f, 0.85f), Thumb = new(0.86f, 0.64f, 0.28f, 0.95f);

    readonly TrackedQuests _quests;
    readonly Func<Rect, bool> _covered;
    /// <summary>
    /// The header, the backdrop and the line for an empty list go to _band; rows and scroll bar go
    /// to _list, which lies in the clip and so uses coordinates that start at its corner.
    /// </summary>
    readonly WorldBand _band, _list;
    readonly Node _clip;
    readonly UiHits _hits, _rowHits;
    Request _log;
    Request<QuestDefinition> _goTo;

    /// <param name="covered">A window lies over a place.</param>
    public QuestTracker(Node layer, TrackedQuests quests, Func<Rect, bool> covered)
    {
        (_quests, _covered) = (quests, covered);
        // What is made later lies above: the list over the header's plate, the buttons over what they press.
        var root = UiPlace.Child(layer, "QuestTracker");
        _band = new WorldBand(UiPlace.Child(root, "Header"));
        _hits = new UiHits(root, "HeaderHits", Press);
        _clip = UiPlace.Child(root, "ListClip");
        _clip.Masks = true;
        _list = new WorldBand(UiPlace.Child(_clip, "List"));
        _rowHits = new UiHits(_clip, "RowHits", PressRow);
    }

    public static float Left => HudLayout.Safe.Right - 2 - Width;

    /// <summary>Where it was drawn last, with its dark ground; empty when it wasn't.</summary>
    public Rect Place { get; private set; }

    public bool TakeLog() => _log.Take();

    /// <summary>The quest to go on with, or to be taken.</summary>
    public bool TakeGoTo([NotNullWhen(true)] out QuestDefinition? quest) => _goTo.Take(out quest);

    /// <param name="floor">The lowest that it may reach.</param>
    public void Tick(bool visible, float floor)
    {
        _band.Begin();
        _list.Begin();
        _hits.Begin();
        _rowHits.Begin();
        // Reset before drawing, so that a hidden tracker, or one for which Draw finds no room,
        // leaves no place behind. The clip shrinks to nothing for the same reason, until DrawBody
        // lays it out.
        Place = default;
        UiPlace.At(_clip, default);
        if (visible) Draw(HudLayout.Safe, floor);
        _band.End();
        _list.End();
        _hits.End();
        _rowHits.End();
    }

    void Press(int code)
    {
        switch (code)
        {
            case CollapseHit: _quests.Collapsed = !_quests.Collapsed; break;
            case LogHit: _log.Ask(); break;
            // Both tabs end up here, as the other two codes have cases of their own.
            default: _quests.Open(offers: code == OffersHit); break;
        }
    }

    void PressRow(int index)
    {
        // The list can have become shorter since the row was drawn; a press on a row that is gone
        // is dropped.
        if (index < _quests.Rows.Count) _goTo.Ask(_quests.Rows[index].Quest);
    }

    void Draw(Rect safe, float floor)
    {
        // An empty list counts as one row, which holds the line saying so.
        var shown = _quests.Collapsed ? 0 : Math.Clamp(_quests.Rows.Count, 1, MostRows);
        var place = Fit(safe, floor, ref shown);
        // Gives up when not even the header fits above the floor or a window covers the place. Fit
        // has to run first, as it may have moved the place up and lowered the number of rows.
        if (floor < place.Y + Header || _covered(place)) return;
        var backdrop = Place = place.Grown(BackdropPad);
        _band.Fill(backdrop, Color.Black.WithAlpha(backdrop.Contains(HudPaint.Mouse) ? 0.7f : 0.55f));
        // Covers the whole ground before the single buttons are added to the same hits.
        _hits.Cover(backdrop);
        var bar = place with { Width = Width - Collapse - 1, Height = Header };
        // The tabs come first: the diamond then covers the place where they meet, and the plate of
        // the collapse button covers the end of the second.
        DrawTabs(bar);
        DrawDiamond(new Rect(bar.Center - new Vector2(Diamond / 2), new Vector2(Diamond)));
        DrawCollapse(new Rect(place.Right - Collapse, place.Y, Collapse, Header));
        if (shown > 0) DrawBody(Rect.FromEdges(place.X, place.Y + Header + ListGap, place.Right, place.Bottom));
    }

    /// <summary>Under the minimap; where the bottom bar comes too near it moves up, and then shows fewer rows.</summary>
    Rect Fit(Rect safe, float floor, ref int shown)
    {
        var map = HudLayout.MiniMap(safe).Bottom;
        var place = new Rect(Left, Math.Max(map + 40, safe.Y + 0.32f * safe.Height), Width, Header);
        var head = _quests.Collapsed ? Header : Header + ListGap + 4;
        // Say the list starts at 300 with 5 rows, the map ends at 220 and the floor is 500. It
        // needs 300 + 49 + 265 = 614, so it moves up to 235, the highest allowed, and (500 - 235 -
        // 49) / 53 leaves 4 rows.
        if (floor < place.Y + head + Pitch * shown)
        {
            // The diamond stands 7 above the header, so 15 under the map keeps 8 free between
            // them.
            place.Y = Math.Max(map + (Diamond - Header) / 2 + 8, floor - head - Pitch * shown);
            shown = Math.Clamp((int)MathF.Floor((floor - place.Y - head) / Pitch), 0, shown);
        }

        // Height was only the header's so far. The 4 at the end are the margins of 2 that DrawBody
        // takes off above and below the rows.
        if (shown > 0) place.Height += ListGap + (_quests.Rows.Count > 0 ? Pitch * shown : EmptyRow) + 4;
        return place;
    }

    void DrawTabs(Rect bar)
    {
        string active = Loc.T("Đang làm"), available = Loc.T("Chưa nhận");
        // The tabs meet under the diamond, and their labels keep clear of it.
        float half = bar.Width / 2, room = half - Slant - Diamond / 2 - 12;
        // Both labels take the smaller of the two sizes, so that they match. With a bar of 224,
        // room is 65.5, and each label ends 12 short of the diamond.
        var size = Math.Min(HudPaint.Fit(_band, active, 13, 8, room - 8), HudPaint.Fit(_band, available, 13, 8, room));
        DrawTab(ActiveHit, active, new Rect(bar.X + Slant + 8, bar.Y, room - 8, bar.Height));
        DrawTab(OffersHit, available, new Rect(bar.X + half + Diamond / 2 + 12, bar.Y, room, bar.Height));

        void DrawTab(int tab, string label, Rect text)
        {
            var isOpen = _quests.Offers == (tab == OffersHit) && !_quests.Collapsed;
            // The code of the tab serves as its position, so ActiveHit and OffersHit have to stay
            // 0 and 1. The plates overlap by 15 to close the slanted seam, while the areas to
            // press meet exactly in the middle.
            var place = new Rect(bar.X + half * tab, bar.Y, half, bar.Height);
            const float lap = Slant / 2 + 1;
            HudPaint.Parallelogram(_band, place with { X = place.X - lap * tab, Width = half + lap }, isOpen ? OpenTab : Tab, Slant);
            _band.Text(text, label, size, isOpen ? UiSkin.LightGold : UiSkin.Light, TextAnchor.MiddleCenter);
            _hits.Add(place, tab);
        }
    }

    /// <summary>The glowing button of the quest log.</summary>
    void DrawDiamond(Rect diamond)
    {
        // Swings between 0.55 and 1, so the glow never goes out. It is drawn from the outermost
        // diamond inwards, each covering the middle of the last.
        var pulse = 0.55f + 0.45f * (0.5f + 0.5f * (float)Math.Sin(3.2 * Clock.Unscaled));
        HudPaint.Diamond(_band, diamond.Grown(7), new Color(1, 0.78f, 0.3f, 0.22f * pulse));
        HudPaint.Diamond(_band, diamond.Grown(3.5f), new Color(1, 0.82f, 0.38f, 0.75f * pulse));
        HudPaint.Diamond(_band, diamond, DiamondFill);
        if (ArtLibrary.Sprite(ArtFolder.IconItem, QuestLogIcon) is { } icon)
        {
            var size = MathF.Round(0.52f * diamond.Width);
            var place = new Rect(MathF.Round(diamond.Center.X - size / 2), MathF.Round(diamond.Center.Y - size / 2), size, size);
            _band.Image(ItemView.IconFit(place, icon), icon, Color.White);
        }
        else _band.Text(diamond, Loc.T("Sổ"), 15, Color.White, TextAnchor.MiddleCenter);

        _hits.Add(diamond, LogHit);
    }

    void DrawCollapse(Rect button)
    {
        // Reaches 17 to the left of the button, under which the slanted end of the second tab
        // disappears; only the button itself can be pressed.
        var plate = Rect.FromEdges(button.X - 1 - Slant - 3, button.Y, button.Right, button.Bottom);
        HudPaint.Parallelogram(_band, plate, CollapseFill, Slant);
        float x = MathF.Round(plate.Center.X), y = MathF.Round(button.Center.Y);
        _band.Fill(new Rect(x - 5, y - 1, 10, 2), UiSkin.Light);
        // The upright stroke turns the minus into a plus while the list is collapsed.
        if (_quests.Collapsed) _band.Fill(new Rect(x - 1, y - 5, 2, 10), UiSkin.Light);
        _hits.Add(button, CollapseHit);
    }

    void DrawBody(Rect box)
    {
        var rows = _quests.Rows;
        var view = new Rect(box.X, box.Y + 2, box.Width, box.Height - 4);
        if (rows.Count == 0)
        {
            var text = _quests.Offers ? Loc.T("Chưa có nhiệm vụ nhận được") : Loc.T("Chưa nhận nhiệm vụ nào");
            // Goes to the header's band, because the clip of the list is still empty here and
            // would hide it.
            Label(_band, new Rect(view.X + 8, view.Y, view.Width - 16, EmptyRow), text, 14, 8, LineColor);
            return;
        }

        var content = Pitch * rows.Count;
        // When all rows are shown, content and view are equally high; the half unit keeps rounding
        // from bringing up a bar.
        var scrolls = content > view.Height + 0.5f;
        if (view.Contains(HudPaint.Mouse)) _quests.Scroll -= WheelStep * Device.Wheel;
        // Clamped on every drawing and not just after the wheel, as the list may have become
        // shorter. Seven rows in a view of five scroll by at most 371 - 265 = 106.
        _quests.Scroll = Math.Clamp(_quests.Scroll, 0, Math.Max(0, content - view.Height));
        UiPlace.At(_clip, view);
        for (var i = 0; i < rows.Count; i++)
        {
            var row = new Rect(2, Pitch * i - _quests.Scroll, view.Width - (scrolls ? 16 : 4), RowHeight);
            // Rows wholly outside are left out; those partly outside are drawn and cut by the
            // clip.
            if (row.Bottom < 0 || row.Y > view.Height) continue;
            _rowHits.Add(row, i);
            DrawRow(row, rows[i]);
        }

        if (scrolls) DrawBar(view, content);
    }

    void DrawRow(Rect rect, TrackedQuests.Row row)
    {
        var line = new Rect(rect.X + 6, rect.Y + 3, rect.Width - 12, 22);
        Label(_list, line, row.Title, 16, 12, row.Tint * HudPaint.SkinText);
        Label(_list, line.Moved(0, 20), row.Line, 14, 12, LineColor);
    }

    void DrawBar(Rect view, float content)
    {
        // The thumb's share of the track is the view's share of the content: 265 of 371 gives
        // about 189, and at the full scroll of 106 it ends at the bottom. DrawBody calls this only
        // when the content is higher than the view, so the division below has no zero.
        var thumb = Math.Max(16, view.Height * view.Height / content);
        var track = new Rect(view.Width - 8, 0, 6, view.Height);
        _list.Fill(track, Track);
        _list.Fill(track with { Y = (view.Height - thumb) * _quests.Scroll / (content - view.Height), Height = thumb }, Thumb);
    }

    /// <summary>
    /// Shrinks the text from size towards least to fit the width.
    /// </summary>
    static void Label(WorldBand band, Rect rect, string text, float size, float least, Color color) =>
        band.Text(rect, text, HudPaint.Fit(band, text, size, least, rect.Width), color, TextAnchor.MiddleLeft, HudPaint.TextRim);
}
