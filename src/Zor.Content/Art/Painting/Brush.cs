using System.Numerics;
using SkiaSharp;

namespace Zor.Content;

/// <summary>
/// Paints shaded forms on a canvas whose unit is one base pixel. The sun stands at the upper left: every form gets a warm
/// rim there, a cool core shadow at the lower right and an outline in its own darkened colour.
/// </summary>
sealed class Brush(SKCanvas canvas) : IDisposable
{
    readonly SKPaint _paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };

    public SKCanvas Canvas => canvas;

    /// <summary>A solid form. Depth says how round it is, line how strong its outline is.</summary>
    public void Form(SKPath path, SKColor color, float depth = 1, float line = 0.4f)
    {
        var box = path.Bounds;
        var size = MathF.Min(box.Width, box.Height);
        if (line > 0) Stroke(path, color.Ink(), line * 2);
        canvas.Save();
        canvas.ClipPath(path, SKClipOperation.Intersect, antialias: true);
        using (var wash = SKShader.CreateLinearGradient(
            new SKPoint(box.Left + box.Width * 0.3f, box.Top), new SKPoint(box.Left + box.Width * 0.7f, box.Bottom),
            [color.Light(0.16f * depth), color, color.Shade(0.22f * depth)], [0, 0.45f, 1], SKShaderTileMode.Clamp))
        {
            Fill(color);
            _paint.Shader = wash;
            canvas.DrawRect(SKRect.Inflate(box, 1, 1), _paint);
            _paint.Shader = null;
        }

        if (depth > 0)
        {
            var band = Math.Clamp(size * 0.2f, 0.5f, 5) * depth;
            Edge(path, color.Shade(0.55f).Fade(0.7f), band, -band * 0.45f);
            Edge(path, color.Light(0.6f).Fade(0.62f), band * 0.5f, band * 0.42f);
        }

        canvas.Restore();
    }

    void Edge(SKPath path, SKColor color, float band, float shift)
    {
        canvas.Save();
        canvas.Translate(shift, shift);
        Soft(path, color, band * 0.55f, band);
        canvas.Restore();
    }

    public void Flat(SKPath path, SKColor color)
    {
        Fill(color);
        canvas.DrawPath(path, _paint);
    }

    public void Stroke(SKPath path, SKColor color, float width)
    {
        Pen(color, width);
        canvas.DrawPath(path, _paint);
    }

    public void Stroke(Vector2 from, Vector2 to, SKColor color, float width)
    {
        Pen(color, width);
        canvas.DrawLine(from.X, from.Y, to.X, to.Y, _paint);
    }

    public void Dot(float x, float y, float radius, SKColor color)
    {
        Fill(color);
        canvas.DrawCircle(x, y, radius, _paint);
    }

    public void Oval(float x, float y, float rx, float ry, SKColor color)
    {
        Fill(color);
        canvas.DrawOval(x, y, rx, ry, _paint);
    }

    /// <summary>A blurred fill, or a blurred line when a width is given: glows, shadows, mist.</summary>
    public void Soft(SKPath path, SKColor color, float blur, float width = 0)
    {
        if (width > 0) Pen(color, width);
        else Fill(color);
        using var filter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        _paint.MaskFilter = filter;
        canvas.DrawPath(path, _paint);
        _paint.MaskFilter = null;
    }

    /// <summary>The soft shadow of a thing where it touches the ground.</summary>
    public void Contact(float x, float y, float rx, float ry, float strength = 0.42f) =>
        Radial(x, y, rx, ry, Tone.Hex(0x1C1B33).Fade(strength), 0.25f);

    /// <summary>A round glow that fades from a solid core to nothing.</summary>
    public void Radial(float x, float y, float rx, float ry, SKColor color, float core = 0)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(1, ry / rx);
        using var fade = SKShader.CreateRadialGradient(default, rx,
            [color, color.Fade(0.55f), color.Fade(0.16f), color.Fade(0)], [core, core + (1 - core) * 0.35f, core + (1 - core) * 0.7f, 1], SKShaderTileMode.Clamp);
        Fill(SKColors.White);
        _paint.Shader = fade;
        canvas.DrawCircle(0, 0, rx, _paint);
        _paint.Shader = null;
        canvas.Restore();
    }

    /// <summary>A wash of colour that changes from top to bottom of a path.</summary>
    public void Wash(SKPath path, SKColor top, SKColor bottom)
    {
        var box = path.Bounds;
        using var shader = SKShader.CreateLinearGradient(new SKPoint(0, box.Top), new SKPoint(0, box.Bottom), [top, bottom], SKShaderTileMode.Clamp);
        Fill(SKColors.White);
        _paint.Shader = shader;
        canvas.DrawPath(path, _paint);
        _paint.Shader = null;
    }

    /// <summary>Until the result is disposed, paint stays inside the path.</summary>
    public Scope Inside(SKPath path)
    {
        canvas.Save();
        canvas.ClipPath(path, SKClipOperation.Intersect, antialias: true);
        return new Scope(canvas);
    }

    /// <summary>Until the result is disposed, the canvas is moved, turned and scaled about a point.</summary>
    public Scope Turned(float x, float y, float degrees = 0, float scaleX = 1, float scaleY = 0)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(degrees);
        canvas.Scale(scaleX, scaleY == 0 ? scaleX : scaleY);
        return new Scope(canvas);
    }

    /// <summary>Until the result is disposed, everything painted goes into one layer of the given opacity.</summary>
    public Scope Layer(float opacity)
    {
        using var paint = new SKPaint { Color = SKColors.White.Fade(opacity) };
        canvas.SaveLayer(paint);
        return new Scope(canvas);
    }

    void Fill(SKColor color)
    {
        _paint.Style = SKPaintStyle.Fill;
        _paint.Color = color;
    }

    void Pen(SKColor color, float width)
    {
        _paint.Style = SKPaintStyle.Stroke;
        _paint.StrokeWidth = width;
        _paint.Color = color;
    }

    public void Dispose() => _paint.Dispose();

    public readonly struct Scope(SKCanvas canvas) : IDisposable
    {
        public void Dispose() => canvas.Restore();
    }
}
