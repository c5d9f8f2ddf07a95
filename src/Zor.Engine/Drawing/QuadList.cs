using System.Numerics;
using System.Runtime.InteropServices;

namespace Zor.Engine;

/// <summary>A corner of a quad as the graphics device reads it: pixels from the top left, texture coordinates from the page's top left.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct QuadVertex(Vector2 Position, Vector2 Uv, uint Color);

/// <summary>Consecutive quads of one texture. A scissor is set only where cutting the quads themselves was not possible.</summary>
public record struct QuadRun(Texture Texture, TextureFilter Filter, Rect? Scissor, int Start, int Count);

/// <summary>
/// What is to be painted, in order. GUI, canvas, text and world write into such lists and one renderer draws them, so that
/// all of it runs without a window. Positions are screen pixels from the top left; texture coordinates count from the bottom left.
/// </summary>
public sealed class QuadList
{
    static readonly Rect Everywhere = new(-1e6f, -1e6f, 2e6f, 2e6f);

    QuadVertex[] _vertices = new QuadVertex[1024];
    QuadRun[] _runs = new QuadRun[64];
    int _quads, _runCount;

    /// <summary>The list that canvases and then the GUI write into; the host clears it each frame and draws it above the world.</summary>
    public static QuadList Screen { get; } = new();

    /// <summary>What is added from now on is cut at this rectangle of pixels.</summary>
    public Rect Clip { get; set; } = Everywhere;
    public int Count => _quads;
    public ReadOnlySpan<QuadRun> Runs => _runs.AsSpan(0, _runCount);
    /// <summary>Four for each quad: top left, top right, bottom right, bottom left.</summary>
    public ReadOnlySpan<QuadVertex> Vertices => _vertices.AsSpan(0, _quads * 4);

    internal QuadVertex[] Buffer => _vertices;

    public void Clear()
    {
        Array.Clear(_runs, 0, _runCount);
        _quads = _runCount = 0;
        Clip = Everywhere;
    }

    public void ClearClip() => Clip = Everywhere;

    public void Add(Texture? texture, in Matrix3x2 matrix, Rect rect, Color color) => Add(texture, matrix, rect, Rect.Whole, color);

    /// <param name="uv">Negative sizes mirror.</param>
    public void Add(Texture? texture, in Matrix3x2 matrix, Rect rect, Rect uv, Color color)
    {
        if (texture is not { Alive: true } || color.A <= 0) return;
        var rgba = color.ToRgba();
        var a = Vector2.Transform(rect.Position, matrix);
        var c = Vector2.Transform(new(rect.Right, rect.Bottom), matrix);
        Vector2 uvA = new(uv.X, uv.Bottom), uvC = new(uv.Right, uv.Y);
        if (matrix.M12 == 0 && matrix.M21 == 0)
        {
            AddUpright(texture, a, c, texture.ToPage(uvA), texture.ToPage(uvC), rgba);
            return;
        }

        var b = Vector2.Transform(new(rect.Right, rect.Y), matrix);
        var d = Vector2.Transform(new(rect.X, rect.Bottom), matrix);
        Add(texture, new(a, uvA, rgba), new(b, new(uvC.X, uvA.Y), rgba), new(c, uvC, rgba), new(d, new(uvA.X, uvC.Y), rgba));
    }

    /// <summary>Any four-sided shape with a colour for each corner; two equal corners make a triangle.</summary>
    public void Add(Texture? texture, QuadVertex a, QuadVertex b, QuadVertex c, QuadVertex d)
    {
        if (texture is not { Alive: true }) return;
        var min = Vector2.Min(Vector2.Min(a.Position, b.Position), Vector2.Min(c.Position, d.Position));
        var max = Vector2.Max(Vector2.Max(a.Position, b.Position), Vector2.Max(c.Position, d.Position));
        if (min.X >= Clip.Right || min.Y >= Clip.Bottom || max.X <= Clip.X || max.Y <= Clip.Y) return;
        var inside = min.X >= Clip.X && min.Y >= Clip.Y && max.X <= Clip.Right && max.Y <= Clip.Bottom;
        var v = Next(texture, inside ? null : Clip);
        v[0] = a with { Uv = texture.ToPage(a.Uv) };
        v[1] = b with { Uv = texture.ToPage(b.Uv) };
        v[2] = c with { Uv = texture.ToPage(c.Uv) };
        v[3] = d with { Uv = texture.ToPage(d.Uv) };
    }

    /// <summary>Nine slices: corners keep their size (one texel is one unit), edges and middle stretch. Too small a rectangle shrinks the borders.</summary>
    /// <param name="region">Pixels of the texture from its bottom left.</param>
    public void AddSliced(Texture? texture, in Matrix3x2 matrix, Rect rect, Rect region, Border border, Color color)
    {
        if (texture is not { Alive: true }) return;
        rect = OnPixels(matrix, rect);
        var shrinkX = border.Horizontal > rect.Width ? rect.Width / border.Horizontal : 1;
        var shrinkY = border.Vertical > rect.Height ? rect.Height / border.Vertical : 1;
        Span<float> x = [rect.X, rect.X + border.Left * shrinkX, rect.Right - border.Right * shrinkX, rect.Right];
        Span<float> y = [rect.Y, rect.Y + border.Top * shrinkY, rect.Bottom - border.Bottom * shrinkY, rect.Bottom];
        Span<float> u = [region.X, region.X + border.Left, region.Right - border.Right, region.Right];
        Span<float> v = [region.Bottom, region.Bottom - border.Top, region.Y + border.Bottom, region.Y];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
            {
                var cell = Rect.FromEdges(x[column], y[row], x[column + 1], y[row + 1]);
                if (cell.Width <= 0 || cell.Height <= 0) continue;
                var uv = Rect.FromEdges(u[column] / texture.Width, v[row + 1] / texture.Height, u[column + 1] / texture.Width, v[row] / texture.Height);
                Add(texture, matrix, cell, uv, color);
            }
    }

    /// <summary>Moves the edges to whole pixels: on a reduced interface a thin line between them would vanish.</summary>
    static Rect OnPixels(in Matrix3x2 matrix, Rect rect)
    {
        if (matrix.M12 != 0 || matrix.M21 != 0 || matrix.M11 == 0 || matrix.M22 == 0) return rect;
        float x = Snap(rect.X, matrix.M11, matrix.M31), right = Snap(rect.Right, matrix.M11, matrix.M31);
        float y = Snap(rect.Y, matrix.M22, matrix.M32), bottom = Snap(rect.Bottom, matrix.M22, matrix.M32);
        return x < right && y < bottom ? Rect.FromEdges(x, y, right, bottom) : rect;

        static float Snap(float value, float scale, float offset) => (MathF.Round(value * scale + offset) - offset) / scale;
    }

    /// <summary>An axis-aligned quad in pixels, cut at the clip rectangle together with its coordinates, which are those of the page.</summary>
    internal void AddUpright(Texture texture, Vector2 a, Vector2 c, Vector2 uvA, Vector2 uvC, uint rgba)
    {
        if (a.X > c.X) (a.X, c.X, uvA.X, uvC.X) = (c.X, a.X, uvC.X, uvA.X);
        if (a.Y > c.Y) (a.Y, c.Y, uvA.Y, uvC.Y) = (c.Y, a.Y, uvC.Y, uvA.Y);
        var clip = Clip;
        if (!(a.X < clip.Right && a.Y < clip.Bottom && c.X > clip.X && c.Y > clip.Y)) return;
        if (a.X < clip.X || a.Y < clip.Y || c.X > clip.Right || c.Y > clip.Bottom)
        {
            var perPixel = (uvC - uvA) / (c - a);
            var from = Vector2.Max(a, clip.Position);
            var to = Vector2.Min(c, new(clip.Right, clip.Bottom));
            (uvA, uvC) = (uvA + (from - a) * perPixel, uvC + (to - c) * perPixel);
            (a, c) = (from, to);
        }

        var v = Next(texture, null);
        v[0] = new(a, uvA, rgba);
        v[1] = new(new(c.X, a.Y), new(uvC.X, uvA.Y), rgba);
        v[2] = new(c, uvC, rgba);
        v[3] = new(new(a.X, c.Y), new(uvA.X, uvC.Y), rgba);
    }

    Span<QuadVertex> Next(Texture texture, Rect? scissor)
    {
        var page = texture.Page;
        if (_runCount == 0 || !Continues(_runs[_runCount - 1], page, texture.Filter, scissor))
        {
            if (_runCount == _runs.Length) Array.Resize(ref _runs, _runCount * 2);
            _runs[_runCount++] = new QuadRun(page, texture.Filter, scissor, _quads, 0);
        }

        _runs[_runCount - 1].Count++;
        if (_quads * 4 == _vertices.Length) Array.Resize(ref _vertices, _vertices.Length * 2);
        return _vertices.AsSpan(_quads++ * 4, 4);
    }

    static bool Continues(in QuadRun run, Texture page, TextureFilter filter, Rect? scissor)
        => ReferenceEquals(run.Texture, page) && run.Filter == filter && run.Scissor == scissor;
}
