/*
 * Lays out, scrolls and draws the chart of one meridian, and turns a click on its next node into a
 * request. DrawChart leads: Layout places the nodes, MoveChart settles the scroll from them, then
 * path, nodes and labels are drawn inside the scrolled page, and the corner, page buttons and tip
 * over it. A ChartState keeps scroll, target and chosen skill between drawings. The corner's width
 * is measured after the labels are drawn, so they go by the one painted before.
 */
namespace Zor.Client;

/// <summary>
/// The chart of a meridian: its nodes on a path that winds down tier by tier. The next one beats like a heart, and a click on it
/// opens it. Only what is in view is drawn.
/// </summary>
public sealed partial class ScripturePanel
{
    /// <summary>Where the player has left the chart of a meridian.</summary>
    sealed class ChartState
    {
        public Vector2 Scroll;

        /// <summary>The next drawing brings the next node into view.</summary>
        public bool Follows = true;

        /// <summary>Where a page button sends the chart; -1 when it rests.</summary>
        public float Target = -1;

        /// <summary>How many nodes were open when the chart was drawn last.</summary>
        public int Seen;

        /// <summary>The skill that the player has chosen; -1 for none.</summary>
        public int Skill = -1;
    }

    const int PerTier = ScriptureCatalog.NodesPerTier;
    /// <summary>
    /// With ten nodes to a tier TierHeight is 10 * 42 + 20 = 440, so the last node of a tier and
    /// the first of the next lie 62 apart instead of 42.
    /// </summary>
    const float NodeSize = 28, IconNode = 42, HitPad = 6, Spacing = 42, TierGap = 20, TierHeight = PerTier * Spacing + TierGap;
    const float Spread = 320, FirstNode = 50, EndPad = 30, BarRoom = 10, TipGap = 18, InView = 60, ScrollSpeed = 12;

    static readonly string[] ChartArt = ["scripture_doc", "scripture_nham"];
    static readonly Color[] LitColors = [new(0.35f, 0.95f, 0.5f), new(1, 0.8f, 0.25f)];
    static readonly Color[] InkColors = [new(0.05f, 0.42f, 0.16f), new(0.55f, 0.33f, 0.02f)];
    static readonly Color LabelBack = new(0.95f, 0.89f, 0.76f, 0.88f);

    /// <summary>The way of a tier's nodes from left to right; 0.5 is the middle. Further tiers begin again with the first row.</summary>
    static readonly float[][] Patterns =
    [
        [0.50f, 0.36f, 0.62f, 0.39f, 0.64f, 0.36f, 0.61f, 0.38f, 0.63f, 0.50f],
        [0.50f, 0.60f, 0.67f, 0.62f, 0.50f, 0.38f, 0.33f, 0.38f, 0.45f, 0.50f],
        [0.50f, 0.44f, 0.57f, 0.38f, 0.63f, 0.33f, 0.67f, 0.36f, 0.62f, 0.50f],
        [0.50f, 0.63f, 0.67f, 0.55f, 0.40f, 0.33f, 0.40f, 0.56f, 0.64f, 0.50f],
        [0.50f, 0.60f, 0.43f, 0.68f, 0.38f, 0.58f, 0.31f, 0.52f, 0.66f, 0.50f],
        [0.50f, 0.34f, 0.66f, 0.38f, 0.62f, 0.42f, 0.58f, 0.46f, 0.54f, 0.50f],
        [0.50f, 0.42f, 0.34f, 0.50f, 0.66f, 0.58f, 0.42f, 0.34f, 0.44f, 0.50f],
        [0.50f, 0.40f, 0.58f, 0.48f, 0.66f, 0.32f, 0.50f, 0.40f, 0.60f, 0.50f],
        [0.50f, 0.40f, 0.32f, 0.35f, 0.46f, 0.60f, 0.68f, 0.64f, 0.56f, 0.50f],
        [0.50f, 0.36f, 0.36f, 0.64f, 0.64f, 0.36f, 0.36f, 0.64f, 0.64f, 0.50f],
        [0.50f, 0.44f, 0.58f, 0.36f, 0.66f, 0.34f, 0.64f, 0.40f, 0.56f, 0.50f],
        [0.50f, 0.58f, 0.48f, 0.66f, 0.56f, 0.70f, 0.46f, 0.60f, 0.40f, 0.50f],
        [0.50f, 0.42f, 0.52f, 0.34f, 0.44f, 0.30f, 0.54f, 0.40f, 0.60f, 0.50f],
        [0.50f, 0.37f, 0.33f, 0.45f, 0.60f, 0.67f, 0.60f, 0.45f, 0.40f, 0.50f],
        [0.50f, 0.32f, 0.68f, 0.32f, 0.68f, 0.32f, 0.68f, 0.40f, 0.60f, 0.50f],
    ];

    readonly ChartState[] _charts = [new(), new()];
    readonly Sprite?[] _chartArt = new Sprite?[ChartArt.Length];
    Vector2[] _nodes = [];

    /// <summary>Of the corner that tells the tier in view.</summary>
    float _cornerWidth;

    /// <summary>
    /// The remainder keeps any index inside the array; meridians 0 and 1 each have a state of their
    /// own.
    /// </summary>
    ChartState ChartOf(MeridianView view) => _charts[view.Index % _charts.Length];

    /// <summary>
    /// The entries of _chartArt are null until this has run.
    /// </summary>
    void FindChartArt()
    {
        for (var i = 0; i < ChartArt.Length; i++) _chartArt[i] = ArtLibrary.Sprite(ArtFolder.UiInGame, ChartArt[i]);
    }

    /// <summary>
    /// Places are in page coordinates, before scrolling. With ten nodes to a tier, node 12 is tier
    /// 1, place 2: its pattern value 0.67 puts it 0.17 * 320 = 54.4 right of the middle, at a
    /// height of 84 + 440 + 50 = 574.
    /// </summary>
    void Layout(int count, float middle)
    {
        if (_nodes.Length != count) _nodes = new Vector2[count];
        for (var i = 0; i < count; i++)
        {
            var (tier, place) = Math.DivRem(i, PerTier);
            _nodes[i] = new Vector2((Patterns[tier % Patterns.Length][place] - 0.5f) * Spread + middle, place * Spacing + tier * TierHeight + FirstNode);
        }
    }

    void DrawChart(Rect area, MeridianText text)
    {
        var (view, chart) = (text.View, ChartOf(text.View));
        if (Gui.Painting) DrawChartArt(area, view.Index % ChartArt.Length);
        var page = new Rect(0, 0, area.Width - BarRoom, view.TierCount * TierHeight + FirstNode + EndPad);
        // 0 when the whole page fits, which also turns both page buttons off.
        var furthest = Math.Max(0, page.Height - area.Height);
        Layout(view.NodeCount, page.Width / 2);
        // Needs the nodes from Layout, and must come before the scroll begins so that this drawing
        // already uses the new position.
        MoveChart(chart, view, area.Height, furthest);

        chart.Scroll = TouchScroll.Begin(area, chart.Scroll, page);
        // The margin of InView keeps nodes whose centre has just left the area, so that they don't
        // vanish while part of them still shows.
        var (top, bottom) = (chart.Scroll.Y - InView, chart.Scroll.Y + area.Height + InView);
        if (Gui.Painting) DrawPath(text, top, bottom);
        var hovered = -1;
        for (var i = 0; i < _nodes.Length; i++)
            if (_nodes[i].Y >= top && _nodes[i].Y <= bottom && DrawNode(i, text, page)) hovered = i;
        TouchScroll.End();

        if (Gui.Painting) DrawTierInView(area, text, chart.Scroll.Y);
        DrawPaging(area, chart, furthest);
        // The last, so that nothing lies over it.
        if (hovered >= 0 && !TouchScroll.Swiping) DrawTip(area with { Width = page.Width }, _nodes[hovered] + area.Position - chart.Scroll, text.Tip(hovered));
    }

    void DrawChartArt(Rect area, int index)
    {
        var side = new Vector2(Math.Min(area.Width, area.Height) * 0.95f);
        var tint = Gui.Color;
        // The alpha in force is multiplied in, so the art fades along with its surroundings. The
        // old colour is put back below, or everything drawn later would be tinted too.
        Gui.Color = Color.White.WithAlpha(0.75f * tint.A);
        ItemView.DrawIcon(new Rect(area.Center - side / 2, side), _chartArt[index], 0);
        Gui.Color = tint;
    }

    void MoveChart(ChartState chart, MeridianView view, float height, float furthest)
    {
        // Opening a node makes the chart follow again. Seen starts at 0, so progress made before
        // the first drawing counts as a change too.
        if (chart.Seen != view.Opened) (chart.Seen, chart.Follows) = (view.Opened, true);
        if (chart.Follows && _nodes.Length > 0)
        {
            // Centres the next node, or the last one when all are open: a node at 574 in an area
            // 300 high gives 574 - 150 = 424, held between 0 and furthest.
            chart.Scroll.Y = Math.Clamp(_nodes[Math.Min(view.Opened, _nodes.Length - 1)].Y - height / 2, 0, furthest);
            (chart.Follows, chart.Target) = (false, -1);
        }

        // The player's own swipe overrides a page button's glide.
        if (TouchScroll.Swiping) chart.Target = -1;
        if (!Gui.Painting || chart.Target < 0) return;
        // Covers a share of the remaining way that depends on the time passed, so the glide looks
        // alike at any frame rate: at 1/60 second it is 1 - e^-0.2, about 18%.
        chart.Scroll.Y += (chart.Target - chart.Scroll.Y) * (1 - MathF.Exp(-ScrollSpeed * (float)Clock.UnscaledDelta));
        // The easing alone would only come ever closer, so the last half unit is jumped and the
        // target cleared.
        if (Math.Abs(chart.Target - chart.Scroll.Y) < 0.5f) (chart.Scroll.Y, chart.Target) = (chart.Target, -1);
    }

    /// <returns>Whether the pointer is on the node.</returns>
    bool DrawNode(int node, MeridianText text, Rect page)
    {
        var view = text.View;
        var breakthrough = node % PerTier == PerTier - 1;
        var size = new Vector2(breakthrough ? IconNode : NodeSize);
        var place = new Rect(_nodes[node] - size / 2, size);
        if (Gui.Painting)
        {
            PaintNode(node, view, breakthrough);
            // text.Nodes ends with the next node; a later index would be out of its range.
            if (node <= view.Opened) DrawNodeLabel(place, node, text, page);
        }

        var hit = place.Grown(HitPad);
        // Without a click, or during a swipe, the node only reports whether the pointer is on it.
        if (!Gui.HitArea(hit) || TouchScroll.Swiping) return Gui.Hovers(hit);
        // A breakthrough node selects its tier's skill whether or not it is open; what follows
        // concerns the next node alone.
        if (breakthrough) ChartOf(view).Skill = node / PerTier;
        if (node != view.Opened || Waiting) return true;
        if (view.CanOpen) Ask(ScriptureAction.OpenNode, view.Index);
        else (_message, _messageGood) = (view.OpenBlocked, false);
        return true;
    }

    /// <summary>On the outer side of the path, unless the page ends there.</summary>
    void DrawNodeLabel(Rect place, int node, MeridianText text, Rect page)
    {
        var (bonus, next) = (text.Nodes[node], node == text.View.Opened);
        if (bonus.Length == 0) return;
        // The cost stands under the bonus of the next node, so the wider of the two sets the
        // width.
        var width = Math.Max(_small!.Size(bonus).X, next ? _small.Size(text.Cost).X : 0);
        var (left, right) = (place.X - HitPad - width, place.Right + HitPad);
        var leftFits = left >= page.X;
        // Nodes left of the middle get their label on the left if it fits, the others only if the
        // right side has no room. The 1 puts nodes on the middle line with the right side.
        var onLeft = leftFits && (place.Center.X < page.Center.X - 1 || right + width > page.Right);
        var height = next ? 30 : 15;
        var line = new Rect(Math.Max(page.X, onLeft ? left : Math.Min(right, page.Right - width)), place.Center.Y - height / 2f, width, 15);
        // Half a word would look out from under the corner.
        if (line.X - 4 < _cornerWidth && line.Y < ChartOf(text.View).Scroll.Y + Line + 4) return;
        UiShape.Rounded(new Rect(line.X - 4, line.Y - 1, width + 8, height + 2), LabelBack, new Vector4(5));
        var style = onLeft ? _smallRight! : _small;
        PanelText.Label(line, bonus, style, next ? UiInk.Dim : InkColors[text.View.Index % InkColors.Length]);
        if (next) PanelText.Label(line.Moved(0, 15), text.Cost, style, text.Affordable ? UiInk.Text : UiInk.Bad);
    }

    /// <summary>Above its node, or below it where the chart ends.</summary>
    void DrawTip(Rect area, Vector2 node, string tip)
    {
        if (!Gui.Painting) return;
        // Never wider than the area, because Math.Clamp below throws when its upper bound is less
        // than its lower one.
        var width = Math.Min(_tip!.Size(tip).X + 12, area.Width);
        var height = _tip.Height(tip, width - 12) + 7;
        var box = new Rect(Math.Clamp(node.X - width / 2, area.X, area.Right - width), node.Y - TipGap - height, width, height);
        if (box.Y < area.Y) box.Y = Math.Max(node.Y + TipGap, area.Y);
        PanelText.QuestionBox(box);
        Gui.Label(new Rect(box.X + 6, box.Y, width - 12, height), tip, _tip);
    }

    void DrawTierInView(Rect area, MeridianText text, float scroll)
    {
        // Without badges the upper bound below would be -1, and Math.Clamp would throw.
        if (text.Badges.Length == 0) return;
        // Takes the tier at the middle of the area: with ten nodes to a tier, a height of 300 and
        // a scroll of 424 give (150 + 424 - 30) / 440 = 1.24, so badge 1, the second. The clamp
        // covers the room above the first tier and below the last.
        var badge = text.Badges[Math.Clamp((int)MathF.Floor((area.Height / 2 + scroll - EndPad) / TierHeight), 0, text.Badges.Length - 1)];
        var place = new Rect(area.X + 4, area.Y + 2, _title!.Size(badge).X + 4, Line);
        _cornerWidth = place.Width + 8;
        UiShape.Rounded(place with { X = area.X, Width = _cornerWidth }, LabelBack, new Vector4(5));
        PanelText.Label(place, badge, _title, UiInk.Gold);
    }

    /// <summary>A tier up or down.</summary>
    static void DrawPaging(Rect area, ChartState chart, float furthest)
    {
        // A click during a glide counts from where the glide will end, so two quick clicks move
        // two tiers.
        var from = chart.Target >= 0 ? chart.Target : chart.Scroll.Y;
        var button = new Rect(area.Right - 44, area.Bottom - 62, 30, 28);
        if (UiButton.Step(button, "▲", from > 0.5f)) chart.Target = Math.Max(0, from - TierHeight);
        if (UiButton.Step(button.Moved(0, 32), "▼", from < furthest - 0.5f)) chart.Target = Math.Min(furthest, from + TierHeight);
    }
}
