using System.Numerics;

namespace Zor.Engine;

/// <summary>A place on a shared page; the size is that of the picture without its border.</summary>
sealed record AtlasSlot(Texture Page, int X, int Y, int Width, int Height)
{
    public Vector2 Origin => new Vector2(X, Y) / Atlas.PageSize;
    public Vector2 Extent => new Vector2(Width, Height) / Atlas.PageSize;
}

/// <summary>
/// Shared pages for glyphs and small pictures, so that hundreds of them are drawn without changing the texture.
/// Each has a border, which keeps its neighbours out when it is scaled.
/// </summary>
/// <param name="levels">Mip levels that are kept of each picture; nothing is drawn so small that it needs more.</param>
sealed class Atlas(int levels, int longestSide)
{
    public const int PageSize = 2048;

    /// <summary>For glyphs and pictures of a single level.</summary>
    public static readonly Atlas Plain = new(1, 256);
    /// <summary>For art that is drawn smaller than it is, down to an eighth.</summary>
    public static readonly Atlas Smooth = new(4, 512);

    readonly Dictionary<(int, int), Stack<AtlasSlot>> _free = [];
    /// <summary>One pixel in the smallest level. All places are multiples of it, so that no level has to cut one.</summary>
    readonly int _border = 1 << levels - 1;
    Texture? _page;
    Shelves _shelves = new(PageSize);

    public int Levels => levels;
    /// <summary>Longer sides get a texture of their own.</summary>
    public int LongestSide => longestSide;

    public AtlasSlot Take(int width, int height)
    {
        if (_free.TryGetValue((width, height), out var free) && free.TryPop(out var slot)) return slot;
        int wide = Room(width), high = Room(height);
        if (_page == null || !_shelves.TryPlace(wide, high, out var x, out var y))
        {
            _page = new Texture(PageSize, PageSize, levels > 1);
            _shelves = new Shelves(PageSize);
            _shelves.TryPlace(wide, high, out x, out y);
        }

        return new AtlasSlot(_page, x + _border, y + _border, width, height);
    }

    /// <summary>The place is given to the next picture of the same size.</summary>
    public void Release(AtlasSlot slot)
    {
        if (!_free.TryGetValue((slot.Width, slot.Height), out var free)) _free[(slot.Width, slot.Height)] = free = new();
        free.Push(slot);
    }

    /// <summary>Uploads the rows of a level with a border that repeats their edge, as a clamped texture would.</summary>
    public void Fill(AtlasSlot slot, int level, ReadOnlySpan<uint> topDown)
    {
        int wide = Math.Max(1, slot.Width >> level), high = Math.Max(1, slot.Height >> level), border = _border >> level;
        int width = Room(slot.Width) >> level, height = Room(slot.Height) >> level;
        var rows = new uint[width * height];
        for (var y = 0; y < height; y++)
        {
            var source = topDown.Slice(Math.Clamp(y - border, 0, high - 1) * wide, wide);
            var target = rows.AsSpan(y * width, width);
            target[..border].Fill(source[0]);
            source.CopyTo(target[border..]);
            target[(border + wide)..].Fill(source[^1]);
        }

        slot.Page.SetRegion(level, (slot.X >> level) - border, (slot.Y >> level) - border, width, height, rows);
    }

    /// <summary>A side with its borders.</summary>
    int Room(int side) => (side + 3 * _border - 1) / _border * _border;
}
