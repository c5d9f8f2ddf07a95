/*
 * Builds vector paths from a few points and measures. The smooth forms work out an outline and
 * pass it to Curve, which joins the points with cubic segments; Polygon, Oval, Box and Leaf draw
 * their segments directly. Join and Turned derive paths from finished ones. Nothing is kept
 * between calls, and Lump takes its irregularity from a seed, so equal arguments give equal
 * shapes.
 */
using System.Numerics;
using SkiaSharp;

namespace Zor.Content;

/// <summary>Paths that a painter thinks in: smooth outlines through a few points, tapering limbs, leaves and arcs.</summary>
static class Shape
{
    public static SKPoint At(Vector2 v) => new(v.X, v.Y);

    /// <summary>
    /// With y growing downwards, as on the canvas, 0 degrees points right and 90 points down.
    /// </summary>
    public static Vector2 Polar(float degrees, float length) =>
        new(MathF.Cos(degrees * MathF.PI / 180) * length, MathF.Sin(degrees * MathF.PI / 180) * length);

    /// <summary>A closed smooth outline through x, y pairs. A point given twice in a row makes a corner.</summary>
    public static SKPath Smooth(params ReadOnlySpan<float> xy) => Curve(xy, closed: true);

    /// <summary>An open smooth line through x, y pairs.</summary>
    public static SKPath Line(params ReadOnlySpan<float> xy) => Curve(xy, closed: false);

    public static SKPath Smooth(IReadOnlyList<Vector2> points)
    {
        Span<float> xy = new float[points.Count * 2];
        for (var i = 0; i < points.Count; i++) (xy[2 * i], xy[2 * i + 1]) = (points[i].X, points[i].Y);
        return Curve(xy, closed: true);
    }

    /// <summary>
    /// Needs at least one pair; an odd value at the end is ignored. Each segment runs from b to c,
    /// while the neighbours a and d give the direction at its ends. A closed outline wraps round
    /// for them, and an open line repeats its end point, which makes its ends count as corners.
    /// </summary>
    static SKPath Curve(ReadOnlySpan<float> xy, bool closed)
    {
        var n = xy.Length / 2;
        using var path = new SKPathBuilder();
        path.MoveTo(xy[0], xy[1]);
        for (var i = 0; i < (closed ? n : n - 1); i++)
        {
            int a = closed ? (i + n - 1) % n : Math.Max(0, i - 1), b = i;
            int c = (i + 1) % n, d = closed ? (i + 2) % n : Math.Min(n - 1, i + 2);
            float bx = xy[2 * b], by = xy[2 * b + 1], cx = xy[2 * c], cy = xy[2 * c + 1];
            // The gap between doubled points has no length; the segments on either side make the
            // corner.
            if (bx == cx && by == cy) continue;
            // A doubled point has no tangent, so the outline turns there at once.
            bool cornerB = xy[2 * a] == bx && xy[2 * a + 1] == by, cornerC = xy[2 * d] == cx && xy[2 * d + 1] == cy;
            // A sixth of the distance between a point's neighbours makes the handle: with a = -6,
            // b = 0 and c = 6 it reaches to 2, a third of the way to c. Corners aim a third of the
            // way straight at the other end.
            var k = 1 / 6f;
            path.CubicTo(
                cornerB ? bx + (cx - bx) * 0.33f : bx + (cx - xy[2 * a]) * k, cornerB ? by + (cy - by) * 0.33f : by + (cy - xy[2 * a + 1]) * k,
                cornerC ? cx - (cx - bx) * 0.33f : cx - (xy[2 * d] - bx) * k, cornerC ? cy - (cy - by) * 0.33f : cy - (xy[2 * d + 1] - by) * k,
                cx, cy);
        }

        if (closed) path.Close();
        return path.Detach();
    }

    public static SKPath Polygon(params ReadOnlySpan<float> xy)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(xy[0], xy[1]);
        for (var i = 2; i + 1 < xy.Length; i += 2) path.LineTo(xy[i], xy[i + 1]);
        path.Close();
        return path.Detach();
    }

    public static SKPath Oval(float x, float y, float rx, float ry)
    {
        using var path = new SKPathBuilder();
        path.AddOval(new SKRect(x - rx, y - ry, x + rx, y + ry));
        return path.Detach();
    }

    public static SKPath Box(float left, float top, float width, float height, float round = 0)
    {
        using var path = new SKPathBuilder();
        path.AddRoundRect(new SKRoundRect(new SKRect(left, top, left + width, top + height), round, round));
        return path.Detach();
    }

    /// <summary>A limb from a to b that tapers from one radius to another.</summary>
    public static SKPath Limb(Vector2 a, float ra, Vector2 b, float rb)
    {
        var along = b - a;
        var length = along.Length();
        // Points this close give no direction to divide by, so a circle of the first radius stands
        // in.
        if (length < 0.01f) return Oval(a.X, a.Y, ra, ra);
        along /= length;
        var side = new Vector2(-along.Y, along.X);
        // Goes down one side, round the far end and back. From (0, 0) with radius 2 to (10, 0)
        // with radius 1, the points are (0, 2), (3, 1.8), (10, 1), (11, 0) and their mirror
        // images, then (-1.8, 0) behind the start.
        return Smooth([
            a + side * ra, a + side * ra * 0.9f + along * length * 0.3f, b + side * rb, b + along * rb, b - side * rb,
            a - side * ra * 0.9f + along * length * 0.3f, a - side * ra, a - along * ra * 0.9f]);
    }

    /// <summary>A ribbon along a spine whose half width changes from one end to the other.</summary>
    public static SKPath Ribbon(IReadOnlyList<Vector2> spine, Func<float, float> halfWidth)
    {
        // Takes two points or more, as the position given to halfWidth runs from 0 to 1 in steps
        // of 1 / (n - 1).
        var n = spine.Count;
        var outline = new Vector2[2 * n];
        for (var i = 0; i < n; i++)
        {
            // The direction comes from the neighbours on both sides, or from one at the ends. The
            // tiny addition keeps a zero vector out of Normalize when they coincide.
            var along = Vector2.Normalize(spine[Math.Min(n - 1, i + 1)] - spine[Math.Max(0, i - 1)] + new Vector2(1e-5f, 0));
            var side = new Vector2(-along.Y, along.X) * halfWidth(i / (n - 1f));
            outline[i] = spine[i] + side;
            // The second side is stored backwards, so that the outline returns along it: of three
            // points, the first fills places 0 and 5, the last 2 and 3.
            outline[2 * n - 1 - i] = spine[i] - side;
        }

        return Smooth(outline);
    }

    /// <summary>A pointed leaf, blade or flame from root to tip.</summary>
    public static SKPath Leaf(Vector2 root, Vector2 tip, float halfWidth, float bend = 0)
    {
        var along = tip - root;
        var side = new Vector2(-along.Y, along.X) / Math.Max(0.01f, along.Length());
        var middle = root + along * 0.45f + side * bend;
        using var path = new SKPathBuilder();
        path.MoveTo(At(root));
        // A quadratic curve gets only halfway to its control point, so the doubled offset yields
        // the wanted half width, and bend shifts the middle by half its value.
        path.QuadTo(At(middle + side * halfWidth * 2), At(tip));
        path.QuadTo(At(middle - side * halfWidth * 2), At(root));
        path.Close();
        return path.Detach();
    }

    /// <summary>A rounded lump whose edge is broken by noise: rocks, bushes, clouds.</summary>
    public static SKPath Lump(float x, float y, float rx, float ry, float rough, int seed, int points = 14)
    {
        var outline = new Vector2[points];
        for (var i = 0; i < points; i++)
        {
            // The radius varies between 1 - rough and 1 + rough: a cell of 0.75 with rough 0.2
            // gives 1.1.
            var r = 1 + rough * (Noise.Cell(i, 3, seed) * 2 - 1);
            var direction = Polar(i * 360f / points, r);
            outline[i] = new Vector2(x + direction.X * rx, y + direction.Y * ry);
        }

        return Smooth(outline);
    }

    public static SKPath Join(params ReadOnlySpan<SKPath> parts)
    {
        var joined = parts[0];
        // Op gives null when the union fails; the part is then left out and the shape so far
        // stays. A single part comes back as the same object.
        foreach (var part in parts[1..]) joined = joined.Op(part, SKPathOp.Union) ?? joined;
        return joined;
    }

    public static SKPath Turned(this SKPath path, SKMatrix matrix)
    {
        using var builder = new SKPathBuilder();
        builder.AddPath(path, in matrix);
        return builder.Detach();
    }
}
