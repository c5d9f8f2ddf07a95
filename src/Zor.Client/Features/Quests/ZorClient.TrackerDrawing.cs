/*
 * Paints the tracker's header and its scrolling list, and registers what can be pressed in them.
 * BuildQuestTracker must have made the layers before a tick does anything. Each tick begins both
 * bands and both hit lists, draws if the tracker may show, and ends them, so a hidden tracker
 * leaves nothing behind. The header is drawn in HUD coordinates, while rows and scroll bar are
 * relative to the clip. Tab, scroll and collapsed state belong to the character.
 */
namespace Zor.Client;

/// <summary>How the quest tracker is painted, every frame, on the canvas of the HUD.</summary>
public sealed partial class ZorClient
{
    const float TrackerSlant = 13, TrackerBackdropPad = 8, TrackerWheelStep = 40;
    const int QuestLogIcon = 127;

    static readonly Color TrackerCream = new(1, 0.95f, 0.84f), TrackerTabText = new(1, 0.82f, 0.35f);
    static readonly Color TrackerGold = new(1, 0.9f, 0.35f), TrackerDaily = new(0.55f, 0.85f, 1), TrackerEvent = new(1, 0.62f, 0.25f);

    /// <summary>Where it was drawn last.</summary>
    Rect _trackerPlace;

    WorldBand? _trackerBand, _trackerListBand;
    Node? _trackerClip;
    UiHits? _trackerHits, _trackerRowHits;

    /// <summary>
    /// Event and daily quests have colours of their own; the rest take the caller's.
    /// </summary>
    static Color CategoryTint(QuestDefinition quest, Color other) => quest.Category switch
    {
        QuestCategory.Event => TrackerEvent,
        QuestCategory.Daily => TrackerDaily,
        _ => other,
    };

    /// <summary>What is made later lies above: the list over the header's plate, the buttons over what they press.</summary>
    void BuildQuestTracker(Node layer)
    {
        var root = UiPlace.Child(layer, "QuestTracker");
        _trackerBand = new WorldBand(UiPlace.Child(root, "Header"));
        _trackerHits = new UiHits(root, "HeaderHits", PressTracker);
        _trackerClip = UiPlace.Child(root, "ListClip");
        // Rows that are partly scrolled out are cut at the clip's edge.
        _trackerClip.Masks = true;
        _trackerListBand = new WorldBand(UiPlace.Child(_trackerClip, "List"));
        _trackerRowHits = new UiHits(_trackerClip, "RowHits", PressTrackerRow);
    }

    void TickQuestTracker(bool hud)
    {
        if (_trackerBand is not { } band || _trackerListBand is not { } list || _trackerClip == null) return;
        band.Begin();
        list.Begin();
        _trackerHits!.Begin();
        _trackerRowHits!.Begin();
        (_character.Tracker.Shown, _trackerPlace) = (null, default);
        // The clip shrinks to nothing until DrawTrackerBody places it, so a hidden, collapsed or
        // empty list has no area.
        UiPlace.At(_trackerClip, default);
        if (hud) DrawQuestTracker(HudLayout.Safe, band, list);
        band.End();
        list.End();
        _trackerHits.End();
        _trackerRowHits.End();
    }

    void DrawQuestTracker(Rect safe, WorldBand band, WorldBand list)
    {
        // These checks come before the refresh, so no rows are prepared while the tracker can't
        // show.
        if (Me is not { } me || !QuestCatalog.IsLoaded || _character.WorldMap.Visible || !TrackerWanted) return;
        RefreshTracker(me);
        var rect = TrackerRect(safe);
        // The tracker gives way to a panel that would overlap it; _trackerPlace then stays empty
        // for this frame.
        if (_trackerHidden || _panels.Overlaps(rect)) return;
        _trackerPlace = rect;
        var backdrop = rect.Grown(TrackerBackdropPad);
        band.Fill(backdrop, Color.Black.WithAlpha(backdrop.Contains(HudPaint.Mouse) ? 0.7f : 0.55f));
        // The backdrop is covered before tabs, diamond and collapse button add their own areas
        // over it.
        _trackerHits!.Cover(backdrop);
        DrawTrackerTabs(TrackerBarRect(safe), band);
        DrawTrackerDiamond(TrackerDiamondRect(safe), band);
        DrawTrackerCollapse(TrackerCollapseRect(safe), band);
        // The body begins below the header and the gap, and loses the same height, so its lower
        // edge stays that of the tracker.
        const float head = TrackerHeader + TrackerListGap;
        if (TrackerBodyShowing) DrawTrackerBody(rect with { Y = rect.Y + head, Height = rect.Height - head }, band, list);
    }

    void DrawTrackerTabs(Rect bar, WorldBand band)
    {
        string active = Loc.T("Đang làm"), available = Loc.T("Chưa nhận");
        // The tabs meet under the diamond, and their labels keep clear of it.
        float half = bar.Width / 2, room = half - TrackerSlant - TrackerDiamond / 2 - 12;
        // Both labels get the smaller of the two fitting sizes, so they look alike. The first has
        // 8 less room because it starts 8 further in.
        var size = Math.Min(HudPaint.Fit(band, active, 13, 8, room - 8), HudPaint.Fit(band, available, 13, 8, room));
        Tab(0, active, new Rect(bar.X + TrackerSlant + 8, bar.Y, room - 8, bar.Height));
        Tab(1, available, new Rect(bar.X + half + TrackerDiamond / 2 + 12, bar.Y, room, bar.Height));

        void Tab(int tab, string label, Rect text)
        {
            // While the list is collapsed neither tab looks open.
            var isOpen = tab == _character.Tracker.Tab && !_character.Tracker.Collapsed;
            var place = new Rect(bar.X + half * tab, bar.Y, half, bar.Height);
            // Half the slant plus 1 is 7.5. The first plate ends that far right of the middle and
            // the second starts that far left of it, so their slanted edges meet without a gap.
            // The pressed areas stay exact halves.
            const float lap = TrackerSlant / 2 + 1;
            HudPaint.Parallelogram(
                band, place with { X = place.X - lap * tab, Width = half + lap }, isOpen ? TrackerActive : TrackerDark, TrackerSlant);
            band.Text(text, label, size, isOpen ? TrackerTabText : TrackerCream, TextAnchor.MiddleCenter);
            _trackerHits!.Add(place, tab);
        }
    }

    /// <summary>The glowing button of the quest log.</summary>
    void DrawTrackerDiamond(Rect diamond, WorldBand band)
    {
        // The inner term runs from 0 to 1, so the glow runs from 0.55 to 1, about once every two
        // seconds. Unscaled time keeps it going whatever the game's time scale.
        var pulse = 0.55f + 0.45f * (0.5f + 0.5f * (float)Math.Sin(3.2 * Clock.Unscaled));
        HudPaint.Diamond(band, diamond.Grown(7), new Color(1, 0.78f, 0.3f, 0.22f * pulse));
        HudPaint.Diamond(band, diamond.Grown(3.5f), new Color(1, 0.82f, 0.38f, 0.75f * pulse));
        HudPaint.Diamond(band, diamond, TrackerDiamondFill);
        // Without the sprite a short word takes its place, so the button can still be recognised.
        if (ArtLibrary.Sprite(ArtFolder.IconItem, QuestLogIcon) is { } icon)
        {
            var size = MathF.Round(0.52f * diamond.Width);
            var place = new Rect(MathF.Round(diamond.Center.X - size / 2), MathF.Round(diamond.Center.Y - size / 2), size, size);
            band.Image(ItemView.IconFit(place, icon), icon, Color.White);
        }
        else band.Text(diamond, Loc.T("Sổ"), 15, Color.White, TextAnchor.MiddleCenter);

        _trackerHits!.Add(diamond, LogHit);
    }

    void DrawTrackerCollapse(Rect button, WorldBand band)
    {
        // The plate reaches 17 further left than the button, slant included, but only the button's
        // own rectangle can be pressed.
        var plate = Rect.FromEdges(button.X - 1 - TrackerSlant - 3, button.Y, button.Right, button.Bottom);
        HudPaint.Parallelogram(band, plate, TrackerCollapseFill, TrackerSlant);
        float x = MathF.Round(plate.Center.X), y = MathF.Round(button.Center.Y);
        band.Fill(new Rect(x - 5, y - 1, 10, 2), TrackerCream);
        // The upright stroke turns the minus into a plus while the list is collapsed.
        if (_character.Tracker.Collapsed) band.Fill(new Rect(x - 1, y - 5, 2, 10), TrackerCream);
        _trackerHits!.Add(button, CollapseHit);
    }

    void DrawTrackerBody(Rect box, WorldBand band, WorldBand list)
    {
        var tracker = _character.Tracker;
        var rows = TrackerList;
        var view = new Rect(box.X, box.Y + 2, box.Width, box.Height - 4);
        if (rows.Count == 0)
        {
            // The empty text goes on the header's band, as the list's clip isn't placed in this
            // case.
            var text = tracker.Tab == 1 ? Loc.T("Chưa có nhiệm vụ nhận được") : Loc.T("Chưa nhận nhiệm vụ nào");
            TrackerLabel(band, new Rect(view.X + 8, view.Y, view.Width - 16, TrackerEmptyRow), text, 14, 8, TrackerLineColor);
            return;
        }

        var content = TrackerPitch * rows.Count;
        // The half unit of tolerance keeps rounding from bringing up a scroll bar for a list that
        // just fits.
        var scrolls = content > view.Height + 0.5f;
        if (view.Contains(HudPaint.Mouse)) tracker.Scroll -= TrackerWheelStep * Device.Wheel;
        // Clamped every frame, even without the wheel, because the list or the view may have
        // shrunk since. Rows of 500 in a view of 200 allow 0 to 300.
        tracker.Scroll = Math.Clamp(tracker.Scroll, 0, Math.Max(0, content - view.Height));
        UiPlace.At(_trackerClip!, view);
        tracker.Shown = rows;
        for (var i = 0; i < rows.Count; i++)
        {
            // Relative to the clip, hence no view.X or view.Y. The row is 12 narrower when the
            // scroll bar needs its place.
            var row = new Rect(2, TrackerPitch * i - tracker.Scroll, view.Width - (scrolls ? 16 : 4), TrackerRowHeight);
            // Rows wholly outside the view are neither drawn nor pressable. The others register
            // their index in the full list, not among the visible rows.
            if (row.Bottom < 0 || row.Y > view.Height) continue;
            _trackerRowHits!.Add(row, i);
            DrawTrackerRow(list, row, rows[i]);
        }

        if (scrolls) DrawTrackerBar(list, view, content);
    }

    static void DrawTrackerRow(WorldBand list, Rect rect, TrackerRow row)
    {
        var line = new Rect(rect.X + 6, rect.Y + 3, rect.Width - 12, 22);
        TrackerLabel(list, line, row.Title, 16, 12, row.Tint * HudPaint.SkinText);
        TrackerLabel(list, line.Moved(0, 20), row.Line, 14, 12, TrackerLineColor);
    }

    void DrawTrackerBar(WorldBand list, Rect view, float content)
    {
        // The thumb takes the share of the track that the view has of the content: 200 of 500
        // gives 80. At least 16 remain, so that a long list still has a visible thumb.
        var thumb = Math.Max(16, view.Height * view.Height / content);
        var track = new Rect(view.Width - 8, 0, 6, view.Height);
        list.Fill(track, TrackerBarTrack);
        // At the greatest scroll the thumb's lower edge meets the track's. The divisor is above
        // zero, since the bar is drawn only when the content is taller than the view.
        list.Fill(track with { Y = (view.Height - thumb) * _character.Tracker.Scroll / (content - view.Height), Height = thumb }, TrackerBarThumb);
    }

    static void TrackerLabel(WorldBand band, Rect rect, string text, float size, float least, Color color) =>
        band.Text(rect, text, HudPaint.Fit(band, text, size, least, rect.Width), color, TextAnchor.MiddleLeft, HudPaint.TextRim);
}
