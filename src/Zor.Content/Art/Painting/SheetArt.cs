using SkiaSharp;
using Zor.Shared;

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
    readonly List<(SKRect Reach, Action<Brush, int> Paint, bool Whole)> _pictures = [];
    readonly List<Cel[]> _animations = [];
    SKRectI[] _bounds = [];
    SKRectI[,] _seen = new SKRectI[0, 0];
    SKBitmap?[,] _painted = new SKBitmap?[0, 0];

    public string Sheet => sheet;
    public IReadOnlyList<Cel[]> Animations => _animations;

    /// <summary>How much larger than its base size the sheet is painted.</summary>
    public int Scale { get; init; } = 4;

    /// <summary>
    /// Names a picture to paint within some reach of the frame's origin; asking again for the same key gives the same
    /// picture. A whole picture keeps its full reach, others are cropped to what is visible.
    /// </summary>
    public int Picture(object key, SKRect reach, Action<Brush, int> paint, bool whole = false)
    {
        if (_known.TryGetValue(key, out var picture)) return picture;
        _pictures.Add((reach, paint, whole));
        return _known[key] = _pictures.Count - 1;
    }

    public void Animation(params IEnumerable<Cel> cels) => _animations.Add([.. cels]);

    /// <summary>Paints every picture of every sprite and crops them to whole base pixels with a clear rim.</summary>
    public void Paint()
    {
        int count = _pictures.Count, variants = sprites.Count;
        _painted = new SKBitmap?[count, variants];
        var seen = new SKRectI[count, variants];
        Parallel.For(0, count * variants, Painters.All, i =>
        {
            int picture = i / variants, variant = i % variants;
            var (reach, paint, keep) = _pictures[picture];
            var whole = Content.Picture.Paint(reach, Scale, brush => paint(brush, variant));
            var visible = keep ? new SKRectI(0, 0, whole.Width, whole.Height) : Content.Picture.Visible(whole);
            int left = Math.Max(0, visible.Left / Scale - 1), top = Math.Max(0, visible.Top / Scale - 1);
            int right = Math.Min(whole.Width / Scale, visible.Right / Scale + 2), bottom = Math.Min(whole.Height / Scale, visible.Bottom / Scale + 2);
            if (visible.IsEmpty) (right, bottom) = (left + 1, top + 1);
            var part = new SKBitmap(new SKImageInfo((right - left) * Scale, (bottom - top) * Scale, SKColorType.Rgba8888, SKAlphaType.Premul));
            using (var canvas = new SKCanvas(part))
                canvas.DrawBitmap(whole, -left * Scale, -top * Scale, SKSamplingOptions.Default);
            whole.Dispose();
            _painted[picture, variant] = part;
            seen[picture, variant] = new SKRectI(left + (int)reach.Left, top + (int)reach.Top, right + (int)reach.Left, bottom + (int)reach.Top);
        });
        _bounds = new SKRectI[count];
        for (var picture = 0; picture < count; picture++)
        {
            var union = seen[picture, 0];
            for (var variant = 1; variant < variants; variant++) union.Union(seen[picture, variant]);
            _bounds[picture] = union;
        }

        _seen = seen;
    }

    /// <summary>Writes the sheet file and one image for each sprite, all laid out alike.</summary>
    public void Save(ArtOutput output)
    {
        var (clips, width, height) = Pack();
        Parallel.For(0, sprites.Count, Painters.All, variant =>
        {
            using var image = new SKBitmap(new SKImageInfo(width * Scale, height * Scale, SKColorType.Rgba8888, SKAlphaType.Premul));
            using (var canvas = new SKCanvas(image))
            {
                canvas.Clear(SKColors.Transparent);
                for (var i = 0; i < clips.Length; i++)
                {
                    var at = _seen[i, variant];
                    canvas.DrawBitmap(_painted[i, variant]!, (clips[i].X + at.Left - _bounds[i].Left) * Scale, (clips[i].Y + at.Top - _bounds[i].Top) * Scale,
                        SKSamplingOptions.Default);
                }
            }

            output.Write($"{folder}/Sprite/{sprites[variant]}.png", PalettePng.Encode(image));
        });
        output.Write($"{folder}/Anu/{sheet}.bytes", Sheetfile(clips).ToBytes());
        foreach (var picture in _painted) picture?.Dispose();
    }

    /// <summary>Lays the pictures out on shelves, tallest first, in about a square.</summary>
    (SpriteSheet.Clip[] Clips, int Width, int Height) Pack()
    {
        int area = _bounds.Sum(b => b.Width * b.Height), limit = Math.Max(_bounds.Max(b => b.Width), (int)(Math.Sqrt(area) * 1.08));
        var clips = new SpriteSheet.Clip[_bounds.Length];
        int x = 0, y = 0, shelf = 0, width = 0;
        foreach (var i in Enumerable.Range(0, _bounds.Length).OrderByDescending(i => _bounds[i].Height).ThenBy(i => i))
        {
            var size = _bounds[i];
            if (x > 0 && x + size.Width > limit) (x, y, shelf) = (0, y + shelf, 0);
            clips[i] = new(x, y, size.Width, size.Height);
            x += size.Width;
            (shelf, width) = (Math.Max(shelf, size.Height), Math.Max(width, x));
        }

        return (clips, width, y + shelf);
    }

    SpriteSheet Sheetfile(SpriteSheet.Clip[] clips)
    {
        var animations = new List<SpriteSheet.Animation>();
        var frames = new List<SpriteSheet.Frame>();
        var pools = new List<SpriteSheet.Module[]>();
        var known = new Dictionary<Cel[], SpriteSheet.Animation>();
        foreach (var cels in _animations)
        {
            if (!known.TryGetValue(cels, out var animation))
            {
                known[cels] = animation = new(frames.Count, frames.Count + cels.Length - 1);
                foreach (var cel in cels)
                {
                    frames.Add(new(pools.Count, cel.Delay));
                    pools.Add([.. cel.Pieces.Select(ModuleOf)]);
                }
            }

            animations.Add(animation);
        }

        return new(sheet, animations, frames, pools, clips);
    }

    SpriteSheet.Module ModuleOf(Piece piece)
    {
        var at = _bounds[piece.Picture];
        return piece.Mirrored
            ? new(piece.Picture, piece.X - at.Right, piece.Y + at.Top, SpriteSheet.Module.FlagFor(RegionTransform.Mirror))
            : new(piece.Picture, piece.X + at.Left, piece.Y + at.Top, 0);
    }

    /// <summary>The longest side of any picture, in base pixels.</summary>
    public float Extent => _bounds.Max(b => Math.Max(b.Width, b.Height));

    /// <summary>Draws one frame with its origin at the canvas origin, for contact sheets.</summary>
    public void Draw(SKCanvas canvas, int variant, int animation, int frame)
    {
        var cels = _animations[animation];
        foreach (var piece in cels[frame % cels.Length].Pieces)
        {
            var at = _seen[piece.Picture, variant];
            canvas.Save();
            canvas.Translate(piece.X, piece.Y);
            if (piece.Mirrored) canvas.Scale(-1, 1);
            canvas.DrawBitmap(_painted[piece.Picture, variant]!, new SKRect(at.Left, at.Top, at.Right, at.Bottom), new SKSamplingOptions(SKCubicResampler.Mitchell));
            canvas.Restore();
        }
    }
}
