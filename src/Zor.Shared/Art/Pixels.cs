namespace Zor.Shared;

/// <summary>
/// A picture in memory: rows from the top down, straight alpha, each pixel packed as
/// R | G &lt;&lt; 8 | B &lt;&lt; 16 | A &lt;&lt; 24.
/// </summary>
public sealed class Pixels : ISheetImage
{
    public Pixels(int width, int height)
        : this(width, height, new uint[(long)Math.Max(0, width) * Math.Max(0, height)])
    {
    }

    /// <summary>Takes over the array.</summary>
    public Pixels(int width, int height, uint[] data)
    {
        if (width < 0 || height < 0) throw new ArgumentException("kích thước âm");
        if (data is null || data.Length != (long)width * height)
            throw new ArgumentException("số điểm không khớp kích thước");
        Width = width;
        Height = height;
        Data = data;
    }

    public int Width { get; }
    public int Height { get; }
    public uint[] Data { get; }

    public uint this[int x, int y]
    {
        get => Data[x + y * Width];
        set => Data[x + y * Width] = value;
    }

    public ReadOnlySpan<uint> Row(int x, int y, Span<uint> buffer) => Data.AsSpan(x + y * Width, buffer.Length);

    public static uint Rgba(byte r, byte g, byte b, byte a) => r | (uint)g << 8 | (uint)b << 16 | (uint)a << 24;

    /// <summary>One pixel blended over another. What shows through counts by its own alpha, or glows would get a dark rim.</summary>
    public static uint Over(uint top, uint bottom)
    {
        var a = top >> 24;
        var rest = (255 - a) * (bottom >> 24) / 255;
        var alpha = a + rest;
        if (alpha == 0) return bottom;
        var r = (a * (top & 255) + rest * (bottom & 255)) / alpha;
        var g = (a * (top >> 8 & 255) + rest * (bottom >> 8 & 255)) / alpha;
        var b = (a * (top >> 16 & 255) + rest * (bottom >> 16 & 255)) / alpha;
        return r | g << 8 | b << 16 | alpha << 24;
    }

    /// <summary>Blends a colour over one pixel; outside the picture nothing happens.</summary>
    public void Put(int x, int y, uint color)
    {
        if ((uint)x < (uint)Width && (uint)y < (uint)Height) Blend(ref Data[x + y * Width], color);
    }

    /// <summary>
    /// Draws the w × h region of another picture at (dx, dy). What lies outside either picture is left out.
    /// </summary>
    public void Blit(Pixels src, int sx, int sy, int w, int h, int transform, int dx, int dy)
    {
        // Every transform walks the source in straight lines, so the parts to draw can be cut out
        // beforehand and the loops only add steps.
        var swap = RegionTransform.SwapsAxes(transform);
        var origin = RegionTransform.Source(transform, 0, 0, w, h);
        var (x, y) = (sx + origin.X, sy + origin.Y);
        var right = RegionTransform.Source(transform, 1, 0, w, h);
        var down = RegionTransform.Source(transform, 0, 1, w, h);
        var columnStep = swap ? right.Y - origin.Y : right.X - origin.X;
        var rowStep = swap ? down.X - origin.X : down.Y - origin.Y;

        var (firstColumn, columns) = swap
            ? Overlap(h, dx, Width, y, columnStep, src.Height)
            : Overlap(w, dx, Width, x, columnStep, src.Width);
        var (firstRow, rows) = swap
            ? Overlap(w, dy, Height, x, rowStep, src.Width)
            : Overlap(h, dy, Height, y, rowStep, src.Height);

        var columnStride = swap ? columnStep * src.Width : columnStep;
        var rowStride = swap ? rowStep : rowStep * src.Width;
        for (var i = firstRow; i < rows; i++)
        {
            var from = x + y * src.Width + i * rowStride + firstColumn * columnStride;
            var to = dx + firstColumn + (dy + i) * Width;
            for (var j = firstColumn; j < columns; j++, from += columnStride, to++) Blend(ref Data[to], src.Data[from]);
        }
    }

    /// <summary>
    /// Shrinks or enlarges a rectangle of a picture by averaging, each pixel weighted by its alpha.
    /// </summary>
    public static Pixels Resample(Pixels src, double x, double y, double w, double h, int outW, int outH)
    {
        var result = new Pixels(Math.Max(1, outW), Math.Max(1, outH));
        if (src.Data.Length == 0) return result;
        var columns = Spans(x, w, result.Width, src.Width);
        var rows = Spans(y, h, result.Height, src.Height);
        for (var r = 0; r < result.Height; r++)
            for (var c = 0; c < result.Width; c++) result[c, r] = Mean(src, columns[c], rows[r]);
        return result;
    }

    public Pixels Resampled(int width, int height) => Resample(this, 0, 0, Width, Height, width, height);

    /// <summary>The value held to 0 .. max − 1.</summary>
    public static int Clamp(int value, int max) => Math.Max(0, Math.Min(value, max - 1));

    static void Blend(ref uint pixel, uint color)
    {
        var alpha = color >> 24;
        if (alpha == 255) pixel = color;
        else if (alpha != 0) pixel = Over(color, pixel);
    }

    /// <summary>
    /// Which steps of a row or column, from and up to, lie inside the target as well as the source.
    /// </summary>
    static (int From, int To) Overlap(int length, int target, int targetSize, int source, int step, int sourceSize)
    {
        var from = Math.Max(0, -target);
        var to = Math.Min(length, targetSize - target);
        return step > 0
            ? (Math.Max(from, -source), Math.Min(to, sourceSize - source))
            : (Math.Max(from, source - sourceSize + 1), Math.Min(to, source + 1));
    }

    static (int From, int To)[] Spans(double start, double length, int count, int size)
    {
        var spans = new (int, int)[count];
        for (var i = 0; i < count; i++)
        {
            var from = Clamp((int)Math.Floor(length / count * i + start), size);
            var to = Math.Clamp((int)Math.Ceiling(length / count * (i + 1) + start), 0, size);
            spans[i] = (from, Math.Max(from + 1, to));
        }

        return spans;
    }

    static uint Mean(Pixels src, (int From, int To) columns, (int From, int To) rows)
    {
        ulong alpha = 0, red = 0, green = 0, blue = 0;
        for (var y = rows.From; y < rows.To; y++)
        {
            foreach (var pixel in src.Data.AsSpan(columns.From + y * src.Width, columns.To - columns.From))
            {
                var a = pixel >> 24;
                alpha += a;
                red += (pixel & 255) * a;
                green += (pixel >> 8 & 255) * a;
                blue += (pixel >> 16 & 255) * a;
            }
        }

        if (alpha == 0) return 0;
        var count = (ulong)(columns.To - columns.From) * (ulong)(rows.To - rows.From);
        return Rgba((byte)(red / alpha), (byte)(green / alpha), (byte)(blue / alpha), (byte)((alpha + count / 2) / count));
    }
}
