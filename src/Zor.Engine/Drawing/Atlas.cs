using System.Numerics;

namespace Zor.Engine;

/// <summary>A place on a shared page; the size is that of the picture without its border.</summary>
internal sealed record AtlasSlot(Texture Page, int X, int Y, int Width, int Height)
{
    public Vector2 Origin => new Vector2(X, Y) / Atlas.PageSize;
    public Vector2 Extent => new Vector2(Width, Height) / Atlas.PageSize;
}

/// <summary>
/// Shared pages for glyphs and small pictures, so that hundreds of them are drawn without changing the texture.
/// Each has a border of one pixel, which keeps its neighbours out when it is scaled.
/// </summary>
internal static class Atlas
{
    public const int PageSize = 2048;
    /// <summary>Longer sides get a texture of their own.</summary>
    public const int LongestSide = 256;

    private static readonly Dictionary<(int, int), Stack<AtlasSlot>> Free = [];
    private static Texture? _page;
    private static Shelves _shelves = new(PageSize);

    public static AtlasSlot Take(int width, int height)
    {
        if (Free.TryGetValue((width, height), out var free) && free.TryPop(out var slot)) return slot;
        if (_page == null || !_shelves.TryPlace(width + 2, height + 2, out int x, out int y))
        {
            _page = new Texture(PageSize, PageSize);
            _shelves = new Shelves(PageSize);
            _shelves.TryPlace(width + 2, height + 2, out x, out y);
        }
        return new AtlasSlot(_page, x + 1, y + 1, width, height);
    }

    /// <summary>The place is given to the next picture of the same size.</summary>
    public static void Release(AtlasSlot slot)
    {
        if (!Free.TryGetValue((slot.Width, slot.Height), out var free)) Free[(slot.Width, slot.Height)] = free = new();
        free.Push(slot);
    }

    /// <summary>Uploads the rows with a border that repeats their edge, as a clamped texture would.</summary>
    public static void Fill(AtlasSlot slot, ReadOnlySpan<uint> topDown)
    {
        int width = slot.Width + 2, height = slot.Height + 2;
        var rows = new uint[width * height];
        for (int y = 0; y < height; y++)
        {
            var source = topDown.Slice(Math.Clamp(y - 1, 0, slot.Height - 1) * slot.Width, slot.Width);
            var target = rows.AsSpan(y * width, width);
            source.CopyTo(target[1..]);
            (target[0], target[^1]) = (source[0], source[^1]);
        }
        slot.Page.SetRegion(slot.X - 1, slot.Y - 1, width, height, rows);
    }
}
