using System.Numerics;

namespace Zor.Engine;

/// <summary>A glyph on its page: the top left corner relative to the pen and the size in pixels, y down.</summary>
internal readonly record struct CachedGlyph(Texture? Page, Vector2 Offset, Vector2 Size, Vector2 UvA, Vector2 UvC);

/// <summary>Rendered glyphs of all fonts and sizes on shared pages. Each is kept at four fractions of a pixel, so that letters sit evenly.</summary>
internal static class GlyphCache
{
    public const int Phases = 4;
    private const int PageSize = 1024, MostPages = 12;

    private static readonly Dictionary<ulong, CachedGlyph> Glyphs = [];
    private static readonly List<Texture> Pages = [];
    private static Shelves _shelves = new(PageSize);

    /// <summary>Grows when all glyphs were dropped.</summary>
    public static int Generation { get; private set; } = 1;

    /// <summary>Starts anew when many sizes have filled the pages; called between frames, when nothing refers to them.</summary>
    public static void Trim()
    {
        if (Pages.Count <= MostPages) return;
        foreach (var page in Pages) page.Destroy();
        Pages.Clear();
        Glyphs.Clear();
        Generation++;
    }

    /// <param name="size">Pixels for an em.</param>
    /// <param name="grow">Pixels by which the shape is grown.</param>
    /// <param name="rim">Only the grown part, to lie under the glyph itself.</param>
    public static CachedGlyph Get(in FontGlyph glyph, float size, int phase, bool slanted, float grow, bool rim)
    {
        uint eighths = (uint)Math.Clamp(MathF.Round(size * 8), 8, 4095);
        if (glyph.Thicken) grow += size * 0.02f;
        uint growth = (uint)Math.Clamp(MathF.Round(grow * 16), 0, 255);
        ulong key = (uint)glyph.Face.Id | (ulong)(uint)glyph.Index << 16 | (ulong)eighths << 33 | (ulong)growth << 45
            | (ulong)(uint)phase << 53 | (slanted ? 1UL << 55 : 0) | (rim ? 1UL << 56 : 0);
        if (Glyphs.TryGetValue(key, out var cached)) return cached;
        var bitmap = glyph.Face.Rasterize(glyph.Index, eighths / 8f, phase / (float)Phases, slanted);
        if (bitmap.Pixels != null && growth > 0) bitmap = Grow(bitmap, growth / 16f, rim);
        return Glyphs[key] = bitmap.Pixels == null ? default : Store(bitmap);
    }

    private static CachedGlyph Store(in GlyphBitmap bitmap)
    {
        // One clear pixel around each glyph keeps neighbours out when text is drawn turned.
        int width = bitmap.Width + 2, height = bitmap.Height + 2;
        if (width > PageSize || height > PageSize) return default;
        if (Pages.Count == 0 || !_shelves.TryPlace(width, height, out int x, out int y))
        {
            Pages.Add(new Texture(PageSize, PageSize));
            _shelves = new Shelves(PageSize);
            _shelves.TryPlace(width, height, out x, out y);
        }
        var rows = new uint[width * height];
        for (int row = 0; row < bitmap.Height; row++)
            for (int column = 0; column < bitmap.Width; column++)
                rows[(row + 1) * width + column + 1] = (uint)bitmap.Pixels![row * bitmap.Width + column] << 24 | 0xFFFFFF;
        Pages[^1].SetRegion(x, y, width, height, rows);
        Vector2 from = new(x + 1, y + 1), size = new(bitmap.Width, bitmap.Height);
        return new CachedGlyph(Pages[^1], new Vector2(bitmap.X, bitmap.Y), size, from / PageSize, (from + size) / PageSize);
    }

    /// <summary>Spreads the coverage by a radius with a soft edge. A rim leaves out what the glyph covers fully, so that faded text shows no double layer.</summary>
    private static GlyphBitmap Grow(in GlyphBitmap glyph, float radius, bool rim)
    {
        int reach = (int)MathF.Ceiling(radius);
        int width = glyph.Width + 2 * reach, height = glyph.Height + 2 * reach;
        var pixels = new byte[width * height];
        for (int dy = -reach; dy <= reach; dy++)
            for (int dx = -reach; dx <= reach; dx++)
            {
                float weight = Math.Clamp(1 + radius - MathF.Sqrt(dx * dx + dy * dy), 0, 1);
                if (weight <= 0) continue;
                for (int y = 0; y < glyph.Height; y++)
                    for (int x = 0; x < glyph.Width; x++)
                    {
                        ref byte target = ref pixels[(y + reach + dy) * width + x + reach + dx];
                        target = Math.Max(target, (byte)(glyph.Pixels![y * glyph.Width + x] * weight));
                    }
            }
        if (rim)
            for (int y = 0; y < glyph.Height; y++)
                for (int x = 0; x < glyph.Width; x++)
                    if (glyph.Pixels![y * glyph.Width + x] == 255) pixels[(y + reach) * width + x + reach] = 0;
        return new GlyphBitmap(glyph.X - reach, glyph.Y - reach, width, height, pixels);
    }
}
