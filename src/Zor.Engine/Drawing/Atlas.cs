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
    /// <summary>Half as high as wide: without a graphics card a larger page would stop the picture while it is made.</summary>
    public const int PageWidth = 2048, PageHeight = 1024;
    public static readonly Vector2 PageSize = new(PageWidth, PageHeight);

    /// <summary>For glyphs and pictures of a single level.</summary>
    public static readonly Atlas Plain = new(1, 256);
    /// <summary>For art that is drawn smaller than it is, down to an eighth.</summary>
    public static readonly Atlas Smooth = new(4, 512);

    /// <param name="Texture">On the device.</param>
    sealed record Page(Texture Texture, Shelves Shelves)
    {
        public int Pictures { get; set; }
    }

    readonly List<Page> _pages = [];
    readonly Dictionary<(int, int), Stack<AtlasSlot>> _free = [];
    /// <summary>One pixel in the smallest level. All places are multiples of it, so that no level has to cut one.</summary>
    readonly int _border = 1 << levels - 1;
    /// <summary>Rows on their way to the device; reused, since most pictures of a map come within a second.</summary>
    uint[] _rows = [];

    public int Levels => levels;
    /// <summary>Longer sides get a texture of their own.</summary>
    public int LongestSide => longestSide;

    public AtlasSlot Take(int width, int height)
    {
        if (!_free.TryGetValue((width, height), out var free) || !free.TryPop(out var slot)) slot = Place(width, height);
        PageOf(slot).Pictures++;
        return slot;
    }

    /// <summary>The place is given to the next picture of the same size. A page without pictures is freed.</summary>
    public void Release(AtlasSlot slot)
    {
        if (!_free.TryGetValue((slot.Width, slot.Height), out var free)) _free[(slot.Width, slot.Height)] = free = new();
        free.Push(slot);
        var page = PageOf(slot);
        if (--page.Pictures == 0) Free(page);
    }

    /// <summary>Uploads the rows of a level with a border that repeats their edge, as a clamped texture would.</summary>
    public void Fill(AtlasSlot slot, int level, ReadOnlySpan<uint> topDown)
    {
        int wide = Math.Max(1, slot.Width >> level), high = Math.Max(1, slot.Height >> level), border = _border >> level;
        int width = Room(slot.Width) >> level, height = Room(slot.Height) >> level;
        if (_rows.Length < width * height) _rows = new uint[width * height];
        var rows = _rows;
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

    AtlasSlot Place(int width, int height)
    {
        int wide = Room(width), high = Room(height), x = 0, y = 0;
        var page = _pages.Find(page => page.Shelves.TryPlace(wide, high, out x, out y));
        if (page == null)
        {
            page = new(new(PageWidth, PageHeight, levels > 1), new(PageWidth, PageHeight));
            page.Shelves.TryPlace(wide, high, out x, out y);
            _pages.Add(page);
        }

        return new(page.Texture, x + _border, y + _border, width, height);
    }

    void Free(Page page)
    {
        _pages.Remove(page);
        page.Texture.Destroy();
        foreach (var (size, slots) in _free.ToList())
        {
            AtlasSlot[] left = [.. slots.Where(slot => slot.Page != page.Texture)];
            if (left.Length == 0) _free.Remove(size);
            else if (left.Length < slots.Count) _free[size] = new(left);
        }
    }

    Page PageOf(AtlasSlot slot) => _pages.Find(page => page.Texture == slot.Page)!;

    /// <summary>A side with its borders.</summary>
    int Room(int side) => (side + 3 * _border - 1) / _border * _border;
}
