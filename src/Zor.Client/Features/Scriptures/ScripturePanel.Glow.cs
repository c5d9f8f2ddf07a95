/*
 * Paints the chart's path and nodes from three round masks, which Paint tints through Gui.Color.
 * DrawPath lays the lines, sparks and tier labels, while PaintNode sorts one node into open, next
 * or locked and hands it to the plain or the skill painter. Both read view.Opened as a count:
 * nodes below it are open, and the node whose index equals it is next. Movement is worked out from
 * Clock.RealTime at each call, so no animation state is kept. _nodes must be filled, from top to
 * bottom, and _small made before DrawPath runs.
 */
namespace Zor.Client;

/// <summary>The lights of the chart: orbs, lines of dots, and the sparks that run along what is open.</summary>
public sealed partial class ScripturePanel
{
    const float BeatSeconds = 1.2f, DotStep = 2.5f, SparkSpeed = 90;
    const int GlowSize = 64;

    static readonly Color Grey = new(0.62f, 0.62f, 0.64f), GreyEdge = new(0.25f, 0.25f, 0.27f), GreyLine = new(0.45f, 0.42f, 0.40f, 0.75f);
    static readonly Color Core = new(1, 0.98f, 0.88f), Shine = new(1, 1, 1, 0.85f), LockedIcon = new(0.58f, 0.58f, 0.6f);

    static Texture? _glow, _ring, _disc;

    /// <summary>
    /// Squaring the falloff makes the light gather in the middle: halfway out it is 0.5 * 0.5 =
    /// 0.25, and at the rim 0.
    /// </summary>
    static Texture GlowTexture => TexelArt.Keep(ref _glow, static () => TexelArt.Mask(GlowSize, GlowSize, static (x, y) =>
    {
        var light = TexelArt.Clamp01(1 - FromMiddle(x, y));
        return light * light;
    }));

    /// <summary>
    /// Brightest at 0.86 of the radius and gone 0.12 to either side, so the band lies between 0.74
    /// and 0.98 and isn't cut off by the texture's border.
    /// </summary>
    static Texture RingTexture => TexelArt.Keep(ref _ring, static () =>
        TexelArt.Mask(GlowSize, GlowSize, static (x, y) => TexelArt.Clamp01(1 - Math.Abs(FromMiddle(x, y) - 0.86f) / 0.12f)));

    /// <summary>With a firm edge, so that a node is seen at its whole size.</summary>
    static Texture DiscTexture => TexelArt.Keep(ref _disc, static () =>
        TexelArt.Mask(GlowSize, GlowSize, static (x, y) => TexelArt.Clamp01(8 * (1 - FromMiddle(x, y)))));

    /// <summary>
    /// Distance from the centre as a share of the radius: about 0 in the middle, 1 at the middle of
    /// a side and about 1.41 in a corner. The masks clamp because corners would otherwise give
    /// negative light.
    /// </summary>
    static float FromMiddle(int x, int y)
    {
        const float middle = (GlowSize - 1) / 2f;
        return Vector2.Distance(new Vector2(x, y), new Vector2(middle)) / middle;
    }

    void DrawPath(MeridianText text, float top, float bottom)
    {
        var view = text.View;
        var lit = LitColors[view.Index % LitColors.Length];
        // A segment is lit only when its far node is open, so the one leading to the next node
        // stays grey. Segments wholly above top or below bottom are skipped, which relies on Y
        // growing along _nodes.
        for (var i = 1; i < _nodes.Length; i++)
            if (_nodes[i].Y >= top && _nodes[i - 1].Y <= bottom) DottedLine(_nodes[i - 1], _nodes[i], i < view.Opened ? lit : GreyLine, i < view.Opened);
        // One spark for each tier with open nodes. If PerTier were 5 and Opened 7, the runs would
        // be nodes 0 to 4 and 5 to 6.
        for (var first = 0; first < view.Opened; first += PerTier) DrawSpark(first, Math.Min(view.Opened, first + PerTier) - 1, top, bottom, lit);
        for (var tier = 0; tier < text.Tiers.Length; tier++)
        {
            var y = tier * TierHeight + FirstNode - 12;
            if (y < top || y > bottom) continue;
            var ink = tier < view.CompletedTiers ? InkColors[view.Index % InkColors.Length] : UiInk.Dim;
            PanelText.Label(new Rect(6, y - 8, 80, 16), text.Tiers[tier], _small!, ink);
        }
    }

    static void DottedLine(Vector2 from, Vector2 to, Color color, bool lit)
    {
        // Rounding up keeps the dots at most DotStep apart, and the loop includes both ends. A
        // line of 24 gives ceil(9.6) = 10 steps, so 11 dots 2.4 apart.
        var count = Math.Max(2, (int)MathF.Ceiling(Vector2.Distance(from, to) / DotStep));
        for (var i = 0; i <= count; i++)
        {
            var dot = Vector2.Lerp(from, to, (float)i / count);
            if (lit) Paint(dot, 11, GlowTexture, color.WithAlpha(0.35f));
            Paint(dot, lit ? 4 : 3, DiscTexture, color);
        }
    }

    /// <summary>Runs from the first open node of a tier to its last, again and again.</summary>
    void DrawSpark(int first, int last, float top, float bottom, Color lit)
    {
        // A tier with a single open node has no way to run. Leaving here also keeps its zero
        // length out of the remainder below.
        if (last <= first || _nodes[last].Y < top || _nodes[first].Y > bottom) return;
        var length = 0f;
        for (var i = first; i < last; i++) length += Vector2.Distance(_nodes[i], _nodes[i + 1]);
        // Distance covered so far, wrapped to the length of the run. The 13 per node index shifts
        // the tiers against each other so that their sparks don't move in step.
        var way = (float)((Clock.RealTime * SparkSpeed + first * 13) % length);
        for (var i = first; i < last; i++)
        {
            var step = Vector2.Distance(_nodes[i], _nodes[i + 1]);
            // Walks the segments, taking off each one passed. With steps of 30 and 40 and way at
            // 50, the first leaves 20, and 20 / 40 puts the spark halfway along the second.
            if (way <= step)
            {
                var spark = Vector2.Lerp(_nodes[i], _nodes[i + 1], way / step);
                Paint(spark, 16, GlowTexture, lit.WithAlpha(0.8f));
                Paint(spark, 6, GlowTexture, Core);
                return;
            }

            way -= step;
        }
    }

    /// <summary>A strong beat and a weaker second one; from 0 to 1.</summary>
    static float HeartBeat(float phase)
    {
        // The strong beat rises from phase 0, peaks at 0.08 and ends at 0.16. The weak one lies
        // between 0.21 and 0.39, and the rest of the cycle is still.
        var strong = Math.Max(0, 1 - Math.Abs(phase - 0.08f) / 0.08f);
        var weak = 0.7f * Math.Max(0, 1 - Math.Abs(phase - 0.3f) / 0.09f);
        var beat = TexelArt.Clamp01(Math.Max(strong, weak));
        // Smoothstep rounds off the corners of both triangles while 0 and 1 stay put. The weak
        // peak of 0.7 comes out as 0.49 * 1.6 = 0.784.
        return beat * beat * (3 - 2 * beat);
    }

    void PaintNode(int node, MeridianView view, bool breakthrough)
    {
        var (now, center, lit) = (Clock.RealTime, _nodes[node], LitColors[view.Index % LitColors.Length]);
        // Swings between 0 and 1. Each node lags 0.7 radians behind the one before it, so the glow
        // travels along the path as a wave.
        var breath = (float)Math.Sin(now * 2.6 - 0.7 * node) * 0.5f + 0.5f;
        var phase = (float)(now / BeatSeconds % 1);
        var (opened, next) = (node < view.Opened, node == view.Opened);
        if (breakthrough) PaintSkillNode(center, SkillIcon(view, node / PerTier), opened, next, lit, breath, phase);
        else PaintPlainNode(center, opened, next, lit, breath, phase);
    }

    /// <summary>
    /// Null when the tier has no skill, the skill isn't known or it has no icon; PaintSkillNode
    /// then fills the place with a plain disc.
    /// </summary>
    static Texture? SkillIcon(MeridianView view, int tier) =>
        tier < view.Skills.Length && Definition(view.Skills[tier].Id) is { IconId: > 0 and var icon } ? ArtLibrary.RoundIcon(ArtFolder.IconItem, icon) : null;

    static void PaintPlainNode(Vector2 center, bool opened, bool next, Color lit, float breath, float phase)
    {
        const float size = NodeSize;
        if (opened)
        {
            Paint(center, size * (breath * 0.5f + 2.3f), GlowTexture, lit.WithAlpha(breath * 0.3f + 0.35f));
            Orb(center, size, Color.Lerp(lit, Color.Black, 0.45f), lit);
            Paint(center, size * 0.75f, GlowTexture, Core.WithAlpha(breath * 0.25f + 0.75f));
        }
        else if (next)
        {
            var beat = HeartBeat(phase);
            // The ring widens and fades over one beat: from 1.2 times the node's size at 0.9 alpha
            // to 2.8 times at none, so the jump back to the start isn't seen.
            Paint(center, size * (phase * 1.6f + 1.2f), RingTexture, lit.WithAlpha((1 - phase) * 0.9f));
            Paint(center, size * (beat * 0.9f + 1.8f), GlowTexture, lit.WithAlpha(beat * 0.45f + 0.25f));
            Orb(center, size * (1 + beat * 0.22f), GreyEdge, Color.Lerp(Grey, lit, beat * 0.5f + 0.35f));
        }
        else Orb(center, size, GreyEdge, Grey);
    }

    /// <summary>The node of a breakthrough carries the skill that it opens.</summary>
    static void PaintSkillNode(Vector2 center, Texture? icon, bool opened, bool next, Color lit, float breath, float phase)
    {
        var size = IconNode;
        if (opened) Paint(center, size * (breath * 0.35f + 2), GlowTexture, lit.WithAlpha(breath * 0.3f + 0.35f));
        else if (next)
        {
            var beat = HeartBeat(phase);
            Paint(center, size * (phase * 1.2f + 1.1f), RingTexture, lit.WithAlpha((1 - phase) * 0.9f));
            Paint(center, size * (beat * 0.6f + 1.6f), GlowTexture, lit.WithAlpha(beat * 0.4f + 0.2f));
            // Only the size used from here on swells, so that backing and icon pulse together; the
            // ring and glow above have their own scales.
            size *= 1 + beat * 0.12f;
        }

        Paint(center, size * 1.18f, DiscTexture, opened ? Color.Lerp(lit, Color.Black, 0.35f) : GreyEdge);
        if (icon != null) Paint(center, size, icon, opened ? Color.White : LockedIcon);
        else Paint(center, size, DiscTexture, opened ? lit : Grey);
        if (opened) Paint(center, size * 1.18f, RingTexture, lit.WithAlpha(breath * 0.4f + 0.6f));
    }

    static void Orb(Vector2 center, float size, Color edge, Color fill)
    {
        Paint(center, size, DiscTexture, edge);
        Paint(center, size * 0.8f, DiscTexture, fill);
        // The highlight sits up and to the left of the centre, which makes the flat discs look
        // round.
        Paint(center - new Vector2(0.14f * size), size * 0.35f, GlowTexture, Shine);
    }

    static void Paint(Vector2 center, float size, Texture texture, Color color)
    {
        // The alpha is multiplied by the one already set, so a faded window fades its lights too,
        // while the colour itself is replaced. The old tint is put back for whatever is drawn
        // next.
        var tint = Gui.Color;
        Gui.Color = color.WithAlpha(color.A * tint.A);
        Gui.Draw(new Rect(center - new Vector2(size / 2), new Vector2(size)), texture);
        Gui.Color = tint;
    }
}
