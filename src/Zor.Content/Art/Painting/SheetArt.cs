using SkiaSharp;

namespace Zor.Content;

/// <summary>One painted picture in a frame, moved by whole base pixels and mirrored about the frame's upright axis.</summary>
readonly record struct Piece(int Picture, int X = 0, int Y = 0, bool Mirrored = false);

/// <summary>A frame of an animation: it holds for Delay + 1 ticks.</summary>
readonly record struct Cel(int Delay, params Piece[] Pieces);

/// <summary>
/// A sprite sheet in the making: pictures painted once, frames that place them, and several sprites (colour variants)
/// that share one sheet file, so that their pictures lie in the same places of their images.
/// </summary>
sealed class SheetArt(string folder, string sheet, params IReadOnlyList<string> sprites)
{
    readonly Dictionary<object, int> _known = [];
    readonly List<(SKRect Reach, Action<Brush, int> Paint)> _pictures = [];
    readonly List<Cel[]> _animations = [];
    SKRectI[] _bounds = [];
    SKBitmap?[,] _painted = new SKBitmap?[0, 0];

    public string Folder => folder;
    public string Sheet => sheet;
    public IReadOnlyList<string> Sprites => sprites;
    public IReadOnlyList<Cel[]> Animations => _animations;

    /// <summary>How much larger than its base size the sheet is painted.</summary>
    public int Scale { get; init; } = 4;

    /// <summary>Names a picture to paint; asking again for the same key gives the same picture.</summary>
    public int Picture(object key, SKRect reach, Action<Brush, int> paint)
    {
        if (_known.TryGetValue(key, out int picture))
            return picture;
        _pictures.Add((reach, paint));
        return _known[key] = _pictures.Count - 1;
    }

    public void Animation(params IEnumerable<Cel> cels) => _animations.Add([.. cels]);

    /// <summary>Repeats an earlier animation under the next index.</summary>
    public void Repeat(int animation) => _animations.Add(_animations[animation]);

    /// <summary>Paints every picture of every sprite and crops them to whole base pixels with a clear rim.</summary>
    public void Paint()
    {
        int count = _pictures.Count, variants = sprites.Count;
        _painted = new SKBitmap?[count, variants];
        var seen = new SKRectI[count, variants];
        Parallel.For(0, count * variants, i =>
        {
            int picture = i / variants, variant = i % variants;
            var (reach, paint) = _pictures[picture];
            var whole = Content.Picture.Paint(reach, Scale, brush => paint(brush, variant));
            var visible = Content.Picture.Visible(whole);
            int left = Math.Max(0, visible.Left / Scale - 1), top = Math.Max(0, visible.Top / Scale - 1);
            int right = Math.Min(whole.Width / Scale, visible.Right / Scale + 2), bottom = Math.Min(whole.Height / Scale, visible.Bottom / Scale + 2);
            if (visible.IsEmpty)
                (right, bottom) = (left + 1, top + 1);
            var part = new SKBitmap(new SKImageInfo((right - left) * Scale, (bottom - top) * Scale, SKColorType.Rgba8888, SKAlphaType.Premul));
            using (var canvas = new SKCanvas(part))
                canvas.DrawBitmap(whole, -left * Scale, -top * Scale, SKSamplingOptions.Default);
            whole.Dispose();
            _painted[picture, variant] = part;
            seen[picture, variant] = new SKRectI(left + (int)reach.Left, top + (int)reach.Top, right + (int)reach.Left, bottom + (int)reach.Top);
        });
        _bounds = new SKRectI[count];
        for (int picture = 0; picture < count; picture++)
        {
            var union = seen[picture, 0];
            for (int variant = 1; variant < variants; variant++)
                union.Union(seen[picture, variant]);
            _bounds[picture] = union;
        }
        _seen = seen;
    }

    SKRectI[,] _seen = new SKRectI[0, 0];

    /// <summary>Draws one frame with its origin at the canvas origin, for contact sheets.</summary>
    public void Draw(SKCanvas canvas, int variant, int animation, int frame)
    {
        var cels = _animations[animation];
        foreach (var piece in cels[frame % cels.Length].Pieces)
        {
            var at = _seen[piece.Picture, variant];
            canvas.Save();
            canvas.Translate(piece.X, piece.Y);
            if (piece.Mirrored)
                canvas.Scale(-1, 1);
            canvas.DrawBitmap(_painted[piece.Picture, variant]!, new SKRect(at.Left, at.Top, at.Right, at.Bottom), new SKSamplingOptions(SKCubicResampler.Mitchell));
            canvas.Restore();
        }
    }
}
