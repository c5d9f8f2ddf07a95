/*
 * Paints the VIP badge as two nested leaves with a level and a caption, and for levels above 0 two
 * sparks that circle its rim. DrawVipBadge picks the colours and hands its rectangle to
 * DrawVipSparks, which turns the clock into distances along the rim; VipPoint turns each distance
 * into a position. VipPerimeter and VipPoint describe the same outline and must change together,
 * or the sparks would jump where a lap ends.
 */
using System.Globalization;

namespace Zor.Client;

/// <summary>The leaf beside the own plate with the VIP level; two sparks run along its rim for those who have one.</summary>
public sealed partial class ZorClient
{
    const float VipRadius = 11, VipBorder = 1.5f, VipTrailStep = 4, VipDotHead = 14, VipDotTail = 6;
    const int VipTrail = 9;
    const double VipLapSeconds = 3.2;

    static readonly Color VipBadgeIdle = new(0.75f, 0.75f, 0.75f), VipFill = new(0.1f, 0.07f, 0.03f, 0.88f);
    static readonly Color VipEdge = Color.FromBytes(232, 182, 74), VipNumber = Color.FromBytes(255, 216, 115), VipSpark = new(1, 0.96f, 0.78f);

    readonly Wording<int> _vipLevelText = new(level => level.ToString(CultureInfo.InvariantCulture));

    void DrawVipBadge(WorldBand band, WorldBand sparks, Rect rect)
    {
        var level = _character.Vip.Record?.Level ?? 0;
        var alpha = level > 0 ? 1 : 0.7f;
        var ink = level > 0 ? VipNumber : VipBadgeIdle;
        HudPaint.Leaf(band, rect, (level > 0 ? VipEdge : VipBadgeIdle).WithAlpha(alpha), VipRadius);
        // Inset by 1.5 with the radius down to 9.5, so the outer leaf stays visible as an even
        // rim.
        HudPaint.Leaf(band, rect.Grown(-VipBorder), VipFill, VipRadius - VipBorder);
        band.Text(new Rect(rect.X, rect.Y + 2, rect.Width, 0.6f * rect.Height), _vipLevelText.For(level), 19, ink, TextAnchor.MiddleCenter);
        band.Text(
            new Rect(rect.X, rect.Y + 0.6f * rect.Height - 3, rect.Width, 0.4f * rect.Height), "VIP", 9, ink, TextAnchor.MiddleCenter);
        if (level > 0) DrawVipSparks(sparks, rect);
    }

    /// <summary>Half a lap apart, each with a tail of dots that shrink and fade.</summary>
    static void DrawVipSparks(WorldBand band, Rect rect)
    {
        var perimeter = VipPerimeter(rect);
        var lap = (float)(Clock.Unscaled / VipLapSeconds % 1);
        for (var spark = 0; spark < 2; spark++)
            for (var dot = VipTrail - 1; dot >= 0; dot--)
            {
                // Tail dots can fall below 0 and the second spark can pass the end, so the way is
                // wrapped below: with a perimeter of 200, -8 becomes 192 and 250 becomes 50.
                var way = perimeter * (lap + spark * 0.5f) - VipTrailStep * dot;
                var strength = 1 - (float)dot / VipTrail;
                way -= perimeter * MathF.Floor(way / perimeter);
                HudPaint.Dot(band, VipPoint(rect, way), VipDotTail + (VipDotHead - VipDotTail) * strength, VipSpark.WithAlpha(strength * strength));
            }
    }

    /// <summary>Around a leaf: two corners are round, two are sharp.</summary>
    static float VipPerimeter(Rect rect) => 2 * (rect.Width + rect.Height - 2 * VipRadius) + VipRadius * MathF.PI;

    /// <summary>Clockwise along the rim, from where the upper edge begins.</summary>
    static Vector2 VipPoint(Rect rect, float way)
    {
        // Needs a way from 0 up to the perimeter. Each test takes off the stretch already passed,
        // so their order matters. For 40 by 30 the stretches are 29, 19 and 17.28: a way of 60
        // leaves 12 on the lower right arc, at 12 / 11 = 1.09 radians.
        var (across, down, arc) = (rect.Width - VipRadius, rect.Height - VipRadius, VipRadius * MathF.PI / 2);
        if (way < across) return new Vector2(rect.X + VipRadius + way, rect.Y);
        if ((way -= across) < down) return new Vector2(rect.Right, rect.Y + way);
        if ((way -= down) < arc) return OnArc(rect.Right - VipRadius, rect.Bottom - VipRadius, way / VipRadius);
        if ((way -= arc) < across) return new Vector2(rect.Right - VipRadius - way, rect.Bottom);
        if ((way -= across) < down) return new Vector2(rect.X, rect.Bottom - way);
        return OnArc(rect.X + VipRadius, rect.Y + VipRadius, (way - down) / VipRadius + MathF.PI);

        static Vector2 OnArc(float x, float y, float angle) => new(x + VipRadius * MathF.Cos(angle), y + VipRadius * MathF.Sin(angle));
    }
}
