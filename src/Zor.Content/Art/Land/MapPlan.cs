using SkiaSharp;
using Zor.Shared;

namespace Zor.Content;

/// <summary>
/// A map in the making: its ground, what stands on it and where nobody can walk. Cells and rows count from the north-western
/// corner, as on the finished picture.
/// </summary>
sealed class MapPlan(MapDefinition map, Scenery scenery, GroundTheme theme, HouseStyle style, int weather = 0) : IDisposable
{
    readonly bool[] _blocked = new bool[map.Width * map.Height];
    readonly List<MapLayout.Placed> _buildings = [];
    readonly List<MapLayout.Decoration> _decorations = [];
    readonly List<Action<Brush>> _overlays = [];
    readonly Dictionary<int, int> _widths = [];

    public MapDefinition Map => map;
    public Scenery Scenery => scenery;
    public HouseStyle Style => style;
    public GroundTheme Theme => theme;
    public int Width => map.Width;
    public int Height => map.Height;
    public GroundArt Ground { get; } = new(map.Width, map.Height, theme, map.LayoutId);
    public Dice Dice { get; } = new(map.LayoutId * 977);

    /// <summary>Screen pixels that one tile of the painted ground gets.</summary>
    public int TileScale { get; init; } = 48;

    public IReadOnlyList<MapLayout.Placed> Buildings => _buildings;
    public IReadOnlyList<MapLayout.Decoration> Decorations => _decorations;

    /// <summary>Paints flat things into the finished ground, in base pixels.</summary>
    public void Overlay(Action<Brush> paint) => _overlays.Add(paint);

    public void Block(int left, int top, int width, int height, bool blocked = true)
    {
        for (var y = Math.Max(0, top); y < Math.Min(Height, top + height); y++)
            for (var x = Math.Max(0, left); x < Math.Min(Width, left + width); x++) _blocked[y * Width + x] = blocked;
    }

    public bool IsBlocked(int x, int y) => (uint)x >= (uint)Width || (uint)y >= (uint)Height || _blocked[y * Width + x];

    /// <summary>Stands a building with its middle at a column and its foot at the lower edge of a row.</summary>
    /// <param name="solid">How many columns it blocks, if its picture is wider than itself.</param>
    public void Stand(Scenery.Still still, float middle, int row, int depth = 2, float shade = 1, int solid = 0)
    {
        int left = Math.Clamp((int)MathF.Round(middle - still.Width / 32f), 0, Width - 1), wide = (still.Width + 8) / 16;
        _buildings.Add(new(left, row, still.Id, 0));
        _widths[still.Id] = wide;
        if (solid == 0) solid = wide;
        Block(left + (wide - solid) / 2, row - depth + 1, solid, depth);
        if (depth > 1) CloseBehind(still, left + wide / 2f, row, depth);
        if (shade > 0) Ground.Shade(left + wide * 0.5f + 0.5f, row + 0.55f, wide * 0.56f, 1.5f, 0.62f * shade);
    }

    /// <summary>Nobody can go where a building would hide him from head to foot. It is narrower the higher it rises.</summary>
    void CloseBehind(Scenery.Still still, float middle, int row, int depth)
    {
        const float Person = 2.6f;
        float tall = still.Height / 16f, half = still.Width / 32f;
        for (var back = depth; back < tall - Person; back++)
        {
            var wide = half * (1 - 0.5f * back / tall) - 0.6f;
            int from = (int)MathF.Round(middle - wide), to = (int)MathF.Round(middle + wide);
            Block(from, row - back, to - from, 1);
        }
    }

    /// <summary>Places an animated thing; solid ones block the cell they stand on.</summary>
    public void Place(Scenery.Moving moving, float x, float row, bool solid = true)
    {
        int column = (int)x, line = (int)row;
        if (_decorations.Count == 255 || (uint)column >= (uint)Width || (uint)line >= (uint)Height) return;
        _decorations.Add(new() { ImageId = moving.Id, AnimId = moving.Id, X = column, Y = line });
        if (solid) Block(column, line, 1, 1);
    }

    public void House(float middle, int row, float width, float height, Sign sign = Sign.None, int tiers = 1, float crooked = 0) =>
        Stand(scenery.Building($"house {style.Roof} {width} {height} {sign} {tiers} {crooked}", width, height, brush => HouseArt.House(brush, width, height, style, tiers,
            sign, crooked)), middle, row, tiers > 1 ? 4 : 3);

    /// <summary>Where monsters live only young trees grow, unless one sees through their crowns: a fight must not happen behind leaves.</summary>
    public void Tree(TreeKind kind, float x, float row, float size, SKColor leaf, int shape = 0)
    {
        float young = kind == TreeKind.Bamboo ? 58 : 34;
        var airy = kind is TreeKind.Dead or TreeKind.Ember or TreeKind.Frost or TreeKind.DatePalm or TreeKind.Cactus;
        if (!airy && size > young && Camps.Exists(camp => Hides(camp, x, row, size / 16))) (size, shape) = (young, 0);

        var reach = size * 0.66f;
        Place(scenery.Decoration($"tree {kind} {size} {leaf} {shape}", new SKRect(-MathF.Ceiling(reach), -MathF.Ceiling(size * 1.22f), MathF.Ceiling(reach), 14), 3, 7,
            (brush, time) => TreeArt.Paint(brush, kind, size, leaf, MathF.Sin(time * MathF.Tau), shape + 1)), x, row);
    }

    public void Prop(string key, float width, float height, float middle, int row, Action<Brush> paint, int depth = 1, int solid = 0) =>
        Stand(scenery.Building(key, width, height, brush =>
        {
            using var _ = brush.Turned(width / 2, height - 4);
            paint(brush);
        }), middle, row, depth, shade: 0, solid);

    public void Live(string key, SKRect reach, float x, float row, Action<Brush, float> paint, bool solid = true, int frames = 4, int delay = 2) =>
        Place(scenery.Decoration(key, reach, frames, delay, paint), x, row, solid);

    /// <summary>Whether a thing may be scattered here: dry, unpaved, not yet taken and away from the places that people use.</summary>
    public bool IsWild(float x, float row, float room = 2)
    {
        if (IsBlocked((int)x, (int)row) || Stops(x, row) || Ground.IsPaved(x, row) || Ground.IsPaved(x, row - 1) || Ground.IsPaved(x, row + 1))
            return false;
        return !Used.Any(p => MathF.Abs(p.X - x) < room + 0.5f && MathF.Abs(p.Y - row) < room + 0.5f);
    }

    /// <summary>Whether something tall would stand in front of a house, a person or a road.</summary>
    public bool Hides(float x, float row) =>
        _buildings.Any(b => row > b.Y && row - b.Y < 6 && x > b.X - 2.5f && x < b.X + _widths[b.ImageId] + 2.5f)
        || Used.Any(p => row > p.Y && row - p.Y < 6 && MathF.Abs(x - p.X) < 3)
        || Ground.IsPaved(x, row - 2) || Ground.IsPaved(x - 1.5f, row) || Ground.IsPaved(x + 1.5f, row);

    static bool Hides(SKRect camp, float x, float row, float tall) => x > camp.Left - 1 && x < camp.Right + 1 && row > camp.Top && row < camp.Bottom + tall * 0.6f;

    /// <summary>Where monsters live, as columns and rows.</summary>
    public List<SKRect> Camps { get; } = [];

    /// <summary>Gates, arrival points and people, as columns and rows.</summary>
    public List<SKPoint> Used { get; } = [];

    /// <summary>Whether one who walks over a cell may get wet feet or run into a wall; the middle alone would let people stand a step into a river.</summary>
    bool IsClosed(int x, int y) => Stops(x + 0.5f, y + 0.5f) || Stops(x + 0.2f, y + 0.2f) || Stops(x + 0.8f, y + 0.2f) || Stops(x + 0.2f, y + 0.8f) || Stops(x + 0.8f, y + 0.8f);

    bool Stops(float x, float row) => Ground.IsWater(x, row) || Ground.IsRock(x, row);

    /// <summary>The finished layout. Water and rock block; the places that people use never do.</summary>
    public MapLayout Layout()
    {
        for (var y = 0; y < Height; y++)
            for (var x = 0; x < Width; x++) _blocked[y * Width + x] |= IsClosed(x, y);
        foreach (var place in Used)
            Block((int)MathF.Round(place.X) - 1, (int)MathF.Round(place.Y) - 1, 2, 2, blocked: false);
        return new MapLayout
        {
            Id = map.LayoutId,
            Name = map.DisplayName,
            TilesetId = 1,
            Width = Width,
            Height = Height,
            Weather = weather,
            SpawnX = (int)map.EntryX,
            SpawnY = Height - 1 - (int)map.EntryY,
            Blocked = _blocked,
            Buildings = _buildings,
            Decorations = _decorations,
            Ground = [.. Enumerable.Repeat(-1, Width * Height)],
            GroundTransform = new int[Width * Height],
        };
    }

    public SKBitmap Paint()
    {
        var picture = Ground.Paint(TileScale);
        using var canvas = new SKCanvas(picture);
        canvas.Scale(TileScale / 16f);
        using var brush = new Brush(canvas);
        foreach (var overlay in _overlays) overlay(brush);
        if (TileScale < 48) Sharpen(picture);
        return picture;
    }

    /// <summary>Large maps have fewer pixels a tile. Clearer edges make up for it when a large screen stretches them.</summary>
    static void Sharpen(SKBitmap picture)
    {
        var all = picture.GetPixelSpan();
        var stride = picture.RowBytes;
        byte[] above = all[..stride].ToArray(), here = [.. above];
        for (var row = 1; row < picture.Height - 1; row++)
        {
            var line = all.Slice(row * stride, stride);
            var below = all.Slice((row + 1) * stride, stride);
            (above, here) = (here, above);
            line.CopyTo(here);
            // Each channel moves away from the mean of its four neighbours; the alphas are all alike.
            for (var i = 4; i < stride - 4; i++)
            {
                var beyond = 4 * here[i] - here[i - 4] - here[i + 4] - above[i] - below[i];
                line[i] = (byte)Math.Clamp(here[i] + beyond / 4, 0, 255);
            }
        }
    }

    public void Dispose() => Ground.Dispose();
}
