using SkiaSharp;
using Zor.Shared;

namespace Zor.Content;

/// <summary>
/// The pictures that maps share: still ones for buildings, animated sheets for trees, lamps and water. A map asks for what
/// it needs by a key; what is asked for twice is painted once.
/// </summary>
sealed class Scenery
{
    public const int Scale = 4;

    /// <summary>A still picture in base pixels whose lower left corner stands on a cell.</summary>
    public sealed record Still(int Id, int Width, int Height, Action<Brush> Paint);

    /// <summary>An animated thing about its foot; time runs from 0 to 1 over its frames.</summary>
    public sealed record Moving(int Id, SKRect Reach, int Frames, int Delay, Action<Brush, float> Paint);

    readonly Dictionary<string, Still> _stills = [];
    readonly Dictionary<string, Moving> _movings = [];

    public IReadOnlyCollection<Still> Stills => _stills.Values;
    public IReadOnlyCollection<Moving> Movings => _movings.Values;

    public Still Building(string key, float width, float height, Action<Brush> paint)
    {
        if (!_stills.TryGetValue(key, out var still))
            _stills[key] = still = new(_stills.Count + 1, (int)width, (int)height, paint);
        return still;
    }

    public Moving Decoration(string key, SKRect reach, int frames, int delay, Action<Brush, float> paint)
    {
        if (!_movings.TryGetValue(key, out var moving))
            _movings[key] = moving = new(_movings.Count + 1, reach, frames, delay, paint);
        return moving;
    }

    public void Save(ArtOutput output) => Parallel.Invoke(Painters.All,
        () => Parallel.ForEach(_stills.Values, Painters.All, still =>
        {
            using var picture = Picture.Paint(still.Width, still.Height, Scale, still.Paint);
            output.Picture(ArtFolder.MapBuilding, still.Id.ToString(), PalettePng.Encode(picture), still.Width, still.Height);
        }),
        () => Parallel.ForEach(_movings.Values, Painters.All, moving =>
        {
            var sheet = new SheetArt(ArtFolder.MapDecorate, moving.Id.ToString(), moving.Id.ToString());
            sheet.Animation([.. Enumerable.Range(0, moving.Frames).Select(frame =>
                new Cel(moving.Delay, new Piece(sheet.Picture(frame, moving.Reach, (brush, _) => moving.Paint(brush, frame / (float)moving.Frames)))))]);
            sheet.Paint();
            sheet.Save(output);
        }));
}
