/*
 * Paints into new bitmaps, encodes them as full-colour PNG and measures their visible part. Paint
 * maps an area in base pixels onto a transparent bitmap and lends the painter a brush that is
 * disposed before the bitmap is returned, so the brush mustn't be kept. The caller owns the
 * bitmap.
 */
using SkiaSharp;

namespace Zor.Content;

/// <summary>Painted pictures and their PNG bytes.</summary>
static class Picture
{
    /// <summary>Paints a picture of a size in base pixels, some times larger.</summary>
    public static SKBitmap Paint(float width, float height, float scale, Action<Brush> paint) =>
        Paint(new SKRect(0, 0, width, height), scale, paint);

    public static SKBitmap Paint(SKRect area, float scale, Action<Brush> paint)
    {
        var bitmap = new SKBitmap(new SKImageInfo(
            (int)MathF.Round(area.Width * scale), (int)MathF.Round(area.Height * scale), SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        canvas.Scale(scale);
        // The move applies before the scale: with Left 10 and scale 3, x = 12 lands on pixel
        // column 6.
        canvas.Translate(-area.Left, -area.Top);
        using var brush = new Brush(canvas);
        paint(brush);
        return bitmap;
    }

    public static byte[] Png(SKBitmap bitmap)
    {
        using var pixels = bitmap.PeekPixels()!;
        using var data = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub | SKPngEncoderFilterFlags.Up | SKPngEncoderFilterFlags.Paeth, 6));
        return data!.ToArray();
    }

    /// <summary>The smallest rectangle that holds every visible pixel; empty when there is none.</summary>
    public static SKRectI Visible(SKBitmap bitmap)
    {
        var pixels = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        int width = bitmap.Width, left = width, top = -1, right = 0, bottom = 0;
        for (var y = 0; y < bitmap.Height; y++)
        {
            var row = pixels.Slice(y * (bitmap.RowBytes / 4), width);
            // Alpha is the highest byte, so this range covers alpha 0 to 2, the same pixels that
            // PalettePng empties.
            var first = row.IndexOfAnyExceptInRange(0u, 0x02FFFFFFu);
            if (first < 0) continue;
            top = top < 0 ? y : top;
            bottom = y + 1;
            left = Math.Min(left, first);
            // Right and bottom lie one past the last visible pixel, so their difference to left
            // and top is the size.
            right = Math.Max(right, row.LastIndexOfAnyExceptInRange(0u, 0x02FFFFFFu) + 1);
        }

        return top < 0 ? SKRectI.Empty : new SKRectI(left, top, right, bottom);
    }
}
