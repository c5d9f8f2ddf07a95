using System.Numerics;

namespace Zor.Engine;

/// <summary>How a picture meets a rectangle of another shape.</summary>
public enum Fit { Stretch, Inside, Crop }

/// <summary>Painting: only in a repaint, into the list that the host draws above every canvas.</summary>
public static partial class Gui
{
    /// <summary>Of a quarter circle.</summary>
    const int MostSteps = 16;

    static QuadList Quads => QuadList.Screen;
    /// <summary>This pass paints; in all others painting calls do nothing.</summary>
    public static bool Painting => Current is { Type: EventType.Repaint };
    /// <summary>From local coordinates to pixels.</summary>
    internal static Matrix3x2 LocalMatrix => Matrix3x2.CreateTranslation(_now.Origin) * _now.Matrix;

    /// <summary>The list, cut at the current clip.</summary>
    internal static QuadList ClippedQuads
    {
        get
        {
            Quads.Clip = _now.Clip;
            return Quads;
        }
    }

    public static void Draw(Rect rect, Texture? texture, Fit fit = Fit.Stretch)
    {
        if (texture != null) DrawFitted(rect, texture, new Rect(0, 0, texture.Width, texture.Height), fit);
    }

    public static void DrawSprite(Rect rect, Sprite? sprite, Fit fit = Fit.Stretch)
    {
        if (sprite != null) DrawFitted(rect, sprite.Texture, sprite.Region, fit);
    }

    /// <summary>uv counts from the texture's bottom left; a negative size mirrors.</summary>
    public static void DrawUv(Rect rect, Texture? texture, Rect uv)
    {
        if (Painting) ClippedQuads.Add(texture, LocalMatrix, rect, uv, Color);
    }

    public static void Fill(Rect rect, Color color)
    {
        if (Painting) ClippedQuads.Add(Texture.White, LocalMatrix, rect, color * Color);
    }

    /// <summary>Exactly this colour; radii: top left, top right, bottom right, bottom left.</summary>
    public static void DrawRounded(Rect rect, Texture? texture, Color color, Vector4 radii)
    {
        if (!Painting || rect.Width <= 0 || rect.Height <= 0 || color.A <= 0) return;
        var matrix = LocalMatrix;
        var scale = MathF.Max(1e-3f, MathF.Sqrt(MathF.Abs(matrix.GetDeterminant())));
        // The edge fades over one pixel, half of it inside the shape.
        RoundedFan(rect, texture ?? Texture.White, color.ToRgba(), radii, 0.5f / scale, matrix);
    }

    static void RoundedFan(Rect rect, Texture texture, uint color, Vector4 radii, float half, in Matrix3x2 matrix)
    {
        Span<QuadVertex> inner = stackalloc QuadVertex[4 * (MostSteps + 1) + 1], outer = stackalloc QuadVertex[4 * (MostSteps + 1) + 1];
        var most = MathF.Min(rect.Width, rect.Height) / 2;
        half = MathF.Min(half, most);
        var faded = color & 0x00FFFFFF;
        var count = 0;
        for (var corner = 0; corner < 4; corner++)
        {
            var radius = Math.Clamp(corner switch { 0 => radii.X, 1 => radii.Y, 2 => radii.Z, _ => radii.W }, 0, most);
            bool right = corner is 1 or 2, low = corner is 2 or 3, square = radius <= half;
            Vector2 centre = new(right ? rect.Right - radius : rect.X + radius, low ? rect.Bottom - radius : rect.Y + radius);
            // Enough steps that no chord strays from the arc by more than a fraction of a pixel; half is half a pixel.
            var steps = square ? 0 : Math.Clamp((int)MathF.Ceiling(1.4f * MathF.Sqrt(radius * 0.5f / half)), 2, MostSteps);
            for (var step = 0; step <= steps; step++)
            {
                var angle = MathF.PI * (1 + (corner + (float)step / Math.Max(1, steps)) / 2);
                // A square corner runs out to its point.
                Vector2 way = square ? new(right ? 1 : -1, low ? 1 : -1) : new(MathF.Cos(angle), MathF.Sin(angle));
                inner[count] = Vertex(centre + way * (radius - half), color, rect, matrix);
                outer[count++] = Vertex(centre + way * (radius + half), faded, rect, matrix);
            }
        }

        (inner[count], outer[count]) = (inner[0], outer[0]);
        var middle = Vertex(rect.Center, color, rect, matrix);
        var quads = ClippedQuads;
        for (var i = 0; i < count; i += 2) quads.Add(texture, middle, inner[i], inner[i + 1], inner[Math.Min(i + 2, count)]);
        for (var i = 0; i < count; i++) quads.Add(texture, inner[i], outer[i], outer[i + 1], inner[i + 1]);
    }

    static QuadVertex Vertex(Vector2 at, uint color, Rect rect, in Matrix3x2 matrix)
        => new(Vector2.Transform(at, matrix), new Vector2((at.X - rect.X) / rect.Width, 1 - (at.Y - rect.Y) / rect.Height), color);

    static void DrawFitted(Rect rect, Texture texture, Rect region, Fit fit)
    {
        if (!Painting || !texture.Alive || rect.Width <= 0 || rect.Height <= 0 || region.Width <= 0 || region.Height <= 0) return;
        float wanted = region.Width / region.Height, given = rect.Width / rect.Height;
        if (fit == Fit.Inside)
        {
            Vector2 size = wanted > given ? new(rect.Width, rect.Width / wanted) : new(rect.Height * wanted, rect.Height);
            rect = new Rect(rect.Center - size / 2, size);
        }
        else if (fit == Fit.Crop)
        {
            Vector2 size = wanted > given ? new(region.Height * given, region.Height) : new(region.Width, region.Width / given);
            region = new Rect(region.Center - size / 2, size);
        }

        Vector2 whole = new(texture.Width, texture.Height);
        ClippedQuads.Add(texture, LocalMatrix, rect, new Rect(region.Position / whole, region.Size / whole), Color);
    }
}
