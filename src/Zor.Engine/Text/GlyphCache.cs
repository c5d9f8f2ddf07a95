using System.Numerics;

namespace Zor.Engine;

/// <summary>A glyph on its page: the top left corner relative to the pen and the size in pixels, y down.</summary>
readonly record struct CachedGlyph(Texture? Page, Vector2 Offset, Vector2 Size, Vector2 UvA, Vector2 UvC);

/// <summary>Rendered glyphs of all fonts and sizes on shared pages. Each is kept at four fractions of a pixel, so that letters sit evenly.</summary>
static class GlyphCache
{
    public const int Phases = 4;
    /// <summary>Pixels of all glyphs together, about four pages, beyond which they are dropped.</summary>
    const int MostPixels = 16 << 20;

    static readonly Dictionary<ulong, CachedGlyph> Glyphs = [];
    static readonly List<AtlasSlot> Slots = [];
    static int _pixels;

    /// <summary>Grows when all glyphs were dropped.</summary>
    public static int Generation { get; private set; } = 1;

    /// <summary>Starts anew when many sizes have piled up; called between frames, when no list refers to them.</summary>
    public static void Trim()
    {
        if (_pixels <= MostPixels) return;
        foreach (var slot in Slots) Atlas.Plain.Release(slot);
        Slots.Clear();
        Glyphs.Clear();
        _pixels = 0;
        Generation++;
    }

    /// <param name="size">Pixels for an em.</param>
    /// <param name="grow">Pixels by which the shape is grown.</param>
    /// <param name="rim">Only the grown part, to lie under the glyph itself.</param>
    public static CachedGlyph Get(in FontGlyph glyph, float size, int phase, bool slanted, float grow, bool rim)
    {
        var eighths = (uint)Math.Clamp(MathF.Round(size * 8), 8, 4095);
        if (glyph.Thicken) grow += size * 0.02f;
        var growth = (uint)Math.Clamp(MathF.Round(grow * 16), 0, 255);
        var key = (uint)glyph.Face.Id | (ulong)(uint)glyph.Index << 16 | (ulong)eighths << 33 | (ulong)growth << 45
            | (ulong)(uint)phase << 53 | (slanted ? 1UL << 55 : 0) | (rim ? 1UL << 56 : 0);
        if (Glyphs.TryGetValue(key, out var cached)) return cached;
        var bitmap = glyph.Face.Rasterize(glyph.Index, eighths / 8f, phase / (float)Phases, slanted);
        if (bitmap.Pixels != null && growth > 0) bitmap = Grow(bitmap, growth / 16f, rim);
        return Glyphs[key] = bitmap.Pixels == null ? default : Store(bitmap);
    }

    static CachedGlyph Store(in GlyphBitmap bitmap)
    {
        if (Math.Max(bitmap.Width, bitmap.Height) > Atlas.PageHeight - 2) return default;
        var rows = new uint[(bitmap.Width + 2) * (bitmap.Height + 2)];
        for (var y = 0; y < bitmap.Height; y++)
            for (var x = 0; x < bitmap.Width; x++)
                rows[(y + 1) * (bitmap.Width + 2) + x + 1] = (uint)bitmap.Pixels![y * bitmap.Width + x] << 24 | 0xFFFFFF;
        var slot = Atlas.Plain.Take(bitmap.Width, bitmap.Height);
        slot.Page.SetRegion(0, slot.X - 1, slot.Y - 1, bitmap.Width + 2, bitmap.Height + 2, rows);
        Slots.Add(slot);
        _pixels += rows.Length;
        return new CachedGlyph(slot.Page, new Vector2(bitmap.X, bitmap.Y), new Vector2(bitmap.Width, bitmap.Height), slot.Origin, slot.Origin + slot.Extent);
    }

    /// <summary>Spreads the coverage by a radius with a soft edge. A rim leaves out what the glyph covers fully, so that faded text shows no double layer.</summary>
    static GlyphBitmap Grow(in GlyphBitmap glyph, float radius, bool rim)
    {
        var reach = (int)MathF.Ceiling(radius);
        int width = glyph.Width + 2 * reach, height = glyph.Height + 2 * reach;
        var pixels = new byte[width * height];
        for (var dy = -reach; dy <= reach; dy++)
            for (var dx = -reach; dx <= reach; dx++)
            {
                var weight = Math.Clamp(1 + radius - MathF.Sqrt(dx * dx + dy * dy), 0, 1);
                if (weight <= 0) continue;
                for (var y = 0; y < glyph.Height; y++)
                    for (var x = 0; x < glyph.Width; x++)
                    {
                        ref var target = ref pixels[(y + reach + dy) * width + x + reach + dx];
                        target = Math.Max(target, (byte)(glyph.Pixels![y * glyph.Width + x] * weight));
                    }
            }

        if (rim)
            for (var y = 0; y < glyph.Height; y++)
                for (var x = 0; x < glyph.Width; x++)
                    if (glyph.Pixels![y * glyph.Width + x] == 255) pixels[(y + reach) * width + x + reach] = 0;
        return new GlyphBitmap(glyph.X - reach, glyph.Y - reach, width, height, pixels);
    }
}
