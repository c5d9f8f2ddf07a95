using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.IO.MemoryMappedFiles;
using static StbTrueTypeSharp.StbTrueType;

namespace Zor.Engine;

/// <summary>The glyph outlines and metrics of one face. All measures are in ems, so that they scale linearly.</summary>
abstract unsafe class Face
{
    /// <summary>Beyond this a line of text would not fit the rows that the interface reserves for it.</summary>
    const float TallestLine = 1.25f;

    static int _count;

    public int Id { get; } = Interlocked.Increment(ref _count);
    public float Ascent { get; private set; } = 0.97f;
    public float Descent { get; private set; } = 0.24f;
    public float LineHeight => Ascent + Descent;
    /// <summary>Ems for one unit of the outlines.</summary>
    protected float Unit { get; init; } = 0.001f;

    /// <summary>0 when the face lacks the character.</summary>
    public abstract int Glyph(int codepoint);
    public abstract float Advance(int glyph);
    public virtual float Kerning(int left, int right) => 0;
    protected abstract int Outline(int glyph, out stbtt_vertex* vertices);
    protected virtual void Release(stbtt_vertex* vertices) { }

    protected void SetHeight(float ascent, float descent)
    {
        var shrink = MathF.Min(1, TallestLine / (ascent + descent));
        (Ascent, Descent) = (ascent * shrink, descent * shrink);
    }

    /// <summary>Coverage of a glyph at a size in pixels; x and y are its top left corner relative to the pen, y down.</summary>
    public GlyphBitmap Rasterize(int glyph, float size, float shiftX, bool slanted)
    {
        var count = Outline(glyph, out var vertices);
        if (count == 0) return default;
        try
        {
            if (slanted)
                for (var i = 0; i < count; i++) Slant(ref vertices[i]);
            var scale = size * Unit;
            var (left, bottom, right, top) = Extent(vertices, count);
            int x0 = (int)MathF.Floor(left * scale + shiftX), x1 = (int)MathF.Ceiling(right * scale + shiftX);
            int y0 = (int)MathF.Floor(-top * scale), y1 = (int)MathF.Ceiling(-bottom * scale);
            if (x1 <= x0 || y1 <= y0) return default;
            var pixels = new byte[(x1 - x0) * (y1 - y0)];
            fixed (byte* p = pixels)
            {
                var target = new stbtt__bitmap { w = x1 - x0, h = y1 - y0, stride = x1 - x0, pixels = p };
                stbtt_Rasterize(&target, 0.35f, vertices, count, scale, scale, shiftX, 0, x0, y0, 1, null, false);
            }

            return new GlyphBitmap(x0, y0, x1 - x0, y1 - y0, pixels);
        }
        finally
        {
            Release(vertices);
        }
    }

    static void Slant(ref stbtt_vertex v)
    {
        v.x += (short)(v.y / 5);
        v.cx += (short)(v.cy / 5);
        v.cx1 += (short)(v.cy1 / 5);
    }

    /// <summary>A box around all points, those that steer curves included.</summary>
    static (float Left, float Bottom, float Right, float Top) Extent(stbtt_vertex* vertices, int count)
    {
        float left = float.MaxValue, bottom = float.MaxValue, right = float.MinValue, top = float.MinValue;
        void Take(int x, int y)
        {
            (left, right) = (MathF.Min(left, x), MathF.Max(right, x));
            (bottom, top) = (MathF.Min(bottom, y), MathF.Max(top, y));
        }

        for (var i = 0; i < count; i++)
        {
            Take(vertices[i].x, vertices[i].y);
            if (vertices[i].type >= STBTT_vcurve) Take(vertices[i].cx, vertices[i].cy);
            if (vertices[i].type == STBTT_vcubic) Take(vertices[i].cx1, vertices[i].cy1);
        }

        return (left, bottom, right, top);
    }
}

/// <summary>Coverage from 0 to 255, rows top-down. The default value is an empty glyph.</summary>
readonly record struct GlyphBitmap(int X, int Y, int Width, int Height, byte[]? Pixels);

/// <summary>A face of a TrueType or OpenType file that stays mapped into memory.</summary>
sealed unsafe class FileFace : Face
{
    static readonly ConcurrentDictionary<(string Path, int Index), FileFace?> Loaded = new();
    readonly stbtt_fontinfo _info;

    FileFace(stbtt_fontinfo info)
    {
        _info = info;
        Unit = stbtt_ScaleForMappingEmToPixels(info, 1);
        int ascent, descent, gap;
        stbtt_GetFontVMetrics(info, &ascent, &descent, &gap);
        SetHeight(ascent * Unit, -descent * Unit);
    }

    /// <summary>The data must stay where they are.</summary>
    public static FileFace? FromMemory(byte* data, int index = 0)
    {
        var info = new stbtt_fontinfo();
        var offset = stbtt_GetFontOffsetForIndex(data, index);
        return offset >= 0 && stbtt_InitFont(info, data, offset) != 0 ? new FileFace(info) : null;
    }

    /// <summary>Null and a log line when the file is no font or not a whole one.</summary>
    public static FileFace? FromFile(string path, int index) => Loaded.GetOrAdd((path, index), static key =>
    {
        try
        {
            using var file = MemoryMappedFile.CreateFromFile(key.Path, FileMode.Open, null, 0, MemoryMappedFileAccess.Read);
            var view = file.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read);
            byte* data = null;
            view.SafeMemoryMappedViewHandle.AcquirePointer(ref data);
            CheckTables(new ReadOnlySpan<byte>(data, (int)new FileInfo(key.Path).Length), stbtt_GetFontOffsetForIndex(data, key.Index));
            if (FromMemory(data, key.Index) is { } face) return face;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            // Said below.
        }

        Log.Warn($"No font in {key.Path}");
        return null;
    });

    /// <summary>Reading a table that lies beyond the end of its file would end the program, so such a file is an error here.</summary>
    static void CheckTables(ReadOnlySpan<byte> file, int start)
    {
        var directory = file[start..];
        for (var i = BinaryPrimitives.ReadUInt16BigEndian(directory[4..]) - 1; i >= 0; i--)
        {
            var entry = directory.Slice(12 + i * 16, 16);
            _ = file.Slice(BinaryPrimitives.ReadInt32BigEndian(entry[8..]), BinaryPrimitives.ReadInt32BigEndian(entry[12..]));
        }
    }

    public override int Glyph(int codepoint) => stbtt_FindGlyphIndex(_info, codepoint);

    public override float Advance(int glyph)
    {
        int advance, bearing;
        stbtt_GetGlyphHMetrics(_info, glyph, &advance, &bearing);
        return advance * Unit;
    }

    public override float Kerning(int left, int right) => stbtt_GetGlyphKernAdvance(_info, left, right) * Unit;

    protected override int Outline(int glyph, out stbtt_vertex* vertices)
    {
        stbtt_vertex* shape = null;
        var count = stbtt_GetGlyphShape(_info, glyph, &shape);
        vertices = shape;
        return count;
    }

    protected override void Release(stbtt_vertex* vertices) => stbtt_FreeShape(_info, vertices);
}
