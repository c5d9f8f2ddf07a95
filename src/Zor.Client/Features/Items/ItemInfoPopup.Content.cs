/*
 * Builds, measures and paints the item text inside the tooltip window. In each event DrawLayer
 * calls EnsureStyles, then Tell, which keeps or rebuilds _content, then Measure, whose result
 * becomes _total; the window callback afterwards paints through DrawContent. All of this shares
 * static state, so one tooltip exists at a time. Measure and DrawRows walk the same parts with the
 * same widths and must be changed together, or the scroll range no longer fits the text.
 */
namespace Zor.Client;

public static partial class ItemInfoPopup
{
    const float IconSize = 44, RuleHeight = 9, PowerHeight = 20;
    const float AutoScrollSpeed = 22;
    const double AutoPauseSeconds = 1.5;

    static readonly Color RuleColor = new(1, 1, 1, 0.18f), GoldText = new(1, 0.8f, 0.3f);

    /// <summary>By <see cref="ItemInfoContent.Ink"/>.</summary>
    static GuiStyle[] _inks = [];
    static GuiStyle _name = null!, _power = null!;

    /// <summary>
    /// Null makes the next Tell rebuild it. Measure and DrawRows read it without a check, so Tell
    /// has to run before them.
    /// </summary>
    static ItemInfoContent? _content;

    /// <summary>What the content tells of.</summary>
    static Request _told;

    /// <summary>The content's height, and how much of it is seen.</summary>
    static float _total, _visible;
    static Vector2 _scroll;
    /// <summary>
    /// 1 moves towards the end of the text, -1 back to its start.
    /// </summary>
    static float _autoWay = 1;
    static double _autoPauseUntil;

    /// <summary>Call it when the player's equipment, a detail of it or a catalog has changed.</summary>
    public static void Refresh() => _content = null;

    /// <summary>Makes the texts anew when they would say something else.</summary>
    static void Tell(Request request)
    {
        // An unpinned tooltip is known by its place, a pinned one by its key, so a pinned cell may
        // move without the text jumping back to its top.
        var moved = request.Key == Unpinned ? !Same(request.Anchor, _told.Anchor) : request.Key != _told.Key;
        // On touch screens all items of a row share the place beside their menu.
        if (moved || !request.Slot.IsSame(_told.Slot)) (_scroll, _autoWay) = (default, 1);
        // Anchor and buttons are left out because the texts don't depend on them.
        var same = _content != null && request.Slot == _told.Slot && request.Detail == _told.Detail
            && request.Inspect == _told.Inspect && request.Compare == _told.Compare && request.Warning == _told.Warning;
        // Only after both comparisons, which need the previous request.
        _told = request;
        if (!same) _content = ItemInfoContent.Of(request.Slot, request.Detail, request.Inspect, request.Compare, request.Warning, Worn);
    }

    static void EnsureStyles()
    {
        if (_inks.Length > 0) return;
        _name = Style(Color.White, 14, FontStyle.Bold);
        _power = Style(GoldText, 14, FontStyle.Bold);
        _power.Padding = new Border(0, 0, 1, 1);
        // Indexed by casting Ink, so the order here must follow that enum. It is filled last, and
        // its length tells EnsureStyles that all styles exist.
        _inks =
        [
            Style(Color.White), Style(new(1, 0.72f, 0.3f)), Style(Light(GemDots.ColorOf(GemLevel.Success))), Style(Light(GemDots.ColorOf(GemLevel.Chipped))),
            Style(new(0.4f, 0.9f, 0.45f)), Style(new(1, 0.4f, 0.4f)), Style(new(0.7f, 0.7f, 0.74f), 13), Style(GoldText, 0, FontStyle.Bold),
        ];

        static GuiStyle Style(Color color, int size = 0, FontStyle? weight = null)
        {
            var style = new GuiStyle(UiSkin.Get().Label) { WordWrap = true };
            if (size > 0) style.FontSize = size;
            if (weight is { } font) style.FontStyle = font;
            style.SetTextColor(color);
            return style;
        }

        static Color Light(Color color) => Color.Lerp(color, Color.White, 0.25f);
    }

    /// <summary>The height of the content where its texts have this width.</summary>
    static float Measure(float width)
    {
        var content = _content!;
        var header = _name.Height(content.Name, width - IconSize - 6)
            + (content.KindLine.Length > 0 ? LineHeight(content.KindLine) : 0) + (content.Power.Length > 0 ? PowerHeight : 0);
        // The 12 is the Pad of 8 above the header plus the gap of 4 that DrawHeader adds below it.
        // A header of 56 without sockets or rows gives 56 + 12 + 8 = 76.
        var height = Math.Max(header, IconSize) + 12 + SocketsHeight(content) + Pad;
        foreach (var row in content.Rows) height += HeightOf(row, width);
        return height;
    }

    static float SocketsHeight(ItemInfoContent content) => GemDots.Height(content.Holes) is > 0 and var height ? height + 4 : 0;

    /// <summary>
    /// At a width of 1000 an ordinary line doesn't wrap, so its height is independent of the
    /// tooltip's width.
    /// </summary>
    static float LineHeight(string text) => _inks[(int)ItemInfoContent.Ink.Dim].Height(text, 1000);

    static float HeightOf(ItemInfoContent.Row row, float width) => row.Text == null ? RuleHeight : _inks[(int)row.Ink].Height(row.Text, width);

    static void DrawContent(Rect area, Request request)
    {
        // A text of 500 in an area of 400 scrolls: the width drops from 300 to 284, which leaves
        // the 268 for texts that DrawLayer measured with.
        var scrolls = area.Height + 0.5f < _total;
        var width = area.Width - (scrolls ? BarRoom : 0);
        if (scrolls)
        {
            // Runs before the position is remembered, so that its own movement isn't taken for a
            // swipe, which would start the pause.
            AutoScroll(_total - area.Height);
            var before = _scroll.Y;
            _scroll = TouchScroll.Begin(area, _scroll, new Rect(0, 0, width, _total));
            if (Math.Abs(_scroll.Y - before) > 0.01f) (_autoWay, _autoPauseUntil) = (_scroll.Y > before ? 1 : -1, Clock.Unscaled + AutoPauseSeconds);
        }
        else Gui.BeginGroup(area);

        if (Gui.Painting) DrawRows(width, request.Slot);
        if (scrolls) TouchScroll.End(true);
        else Gui.EndGroup();
    }

    /// <summary>On touch screens a long text moves by itself until it is swiped.</summary>
    static void AutoScroll(float range)
    {
        // Moves only while painting, because this code runs for several events a frame and would
        // otherwise go too fast.
        if (!TouchInput.Wanted || !Gui.Painting || TouchScroll.Swiping || Clock.Unscaled < _autoPauseUntil) return;
        _scroll.Y = Math.Clamp(_scroll.Y + (float)Clock.UnscaledDelta * _autoWay * AutoScrollSpeed, 0, Math.Max(0, range));
    }

    static void DrawRows(float width, SlotView slot)
    {
        var content = _content!;
        var text = width - 2 * Pad;
        var y = DrawHeader(content, slot, width, text - IconSize - 6);
        if (SocketsHeight(content) is > 0 and var sockets)
        {
            GemDots.Draw(new Rect(Pad, y, text, sockets), content.Holes);
            y += sockets;
        }

        foreach (var row in content.Rows)
        {
            var place = new Rect(Pad, y, text, HeightOf(row, text));
            if (row.Text == null) UiShape.Rounded(place with { Y = y + 4, Height = 1 }, RuleColor);
            else Gui.Label(place, row.Text, _inks[(int)row.Ink]);
            y += place.Height;
        }
    }

    /// <summary>Name, kind and power, with the icon to their right. Returns where the rest begins.</summary>
    static float DrawHeader(ItemInfoContent content, SlotView slot, float width, float text)
    {
        var y = Pad;
        // Tints the name alone; the colour is set back before the other lines.
        Gui.Color = ItemView.QualityColor(slot);
        Line(content.Name, _name, _name.Height(content.Name, text));
        Gui.Color = Color.White;
        if (content.KindLine.Length > 0) Line(content.KindLine, _inks[(int)ItemInfoContent.Ink.Dim], LineHeight(content.KindLine));
        if (content.Power.Length > 0) Line(content.Power, _power, PowerHeight);

        var icon = ItemView.Icon(slot);
        var box = new Rect(width - IconSize - Pad, Pad, IconSize, IconSize);
        Gui.Box(box, icon == null ? "?" : "");
        ItemView.DrawWash(box, slot, 1);
        ItemView.DrawIcon(box, icon, 4);
        // Sockets known from the content win over the gems that the slot itself carries.
        ItemView.DrawGems(box, content.Holes is { Length: > 0 } holes ? GemPack.Of(holes) : slot.Gems, 1);
        // With a short header the icon decides: 8 + 44 + 4 = 56.
        return Math.Max(y, Pad + IconSize) + 4;

        void Line(string line, GuiStyle style, float height)
        {
            Gui.Label(new Rect(Pad, y, text, height), line, style);
            y += height;
        }
    }
}
