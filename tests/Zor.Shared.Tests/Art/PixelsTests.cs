/*
 * Covers the arithmetic on Pixels: blending, copying regions with a transform, resizing and the
 * checks in the constructor. Expected colours are worked out by hand, except for Blit, whose
 * result is compared with a slow loop over single pixels.
 */
using Xunit;

namespace Zor.Shared.Tests;

public class PixelsTests
{
    static readonly uint Red = Pixels.Rgba(255, 0, 0, 255);

    [Fact]
    public void Blending_follows_alpha()
    {
        uint white = Pixels.Rgba(255, 255, 255, 255), veil = Pixels.Rgba(0, 0, 0, 128);
        Assert.Equal(Pixels.Rgba(127, 127, 127, 255), Pixels.Over(veil, white));
        Assert.Equal(white, Pixels.Over(Pixels.Rgba(9, 9, 9, 0), white));
        var glow = Pixels.Rgba(250, 120, 40, 60);
        Assert.Equal(glow, Pixels.Over(glow, 0));
        // A width of 0 is raised to 1. Red and a transparent pixel average to full red at half
        // alpha; a plain average would darken the red as well.
        Assert.Equal(Pixels.Rgba(255, 0, 0, 128), new Pixels(2, 1, [Red, 0]).Resampled(0, 1)[0, 0]);
    }

    // Blit takes shortcuts, so it is held against the plain definition, over every edge too.
    [Fact]
    public void Blit_equals_its_definition()
    {
        var source = new Pixels(5, 4);
        for (var i = 0; i < source.Data.Length; i++)
            source.Data[i] = Pixels.Rgba((byte)(i * 10), 7, 0, (byte)(i % 3 == 0 ? 255 : i % 3 * 90));
        // The shifts push the region past the edges of source and target, (0, 1) is empty and (6,
        // 6) is larger than the source. Source alphas cycle through 255, 90 and 180, so opaque and
        // blended pixels both occur.
        for (var transform = 0; transform <= 8; transform++)
            for (var shift = -4; shift <= 5; shift++)
                foreach (var (w, h) in new[] { (3, 2), (2, 4), (0, 1), (6, 6) })
                {
                    var (fast, plain) = (Checkered(), Checkered());
                    fast.Blit(source, shift, 1 - shift, w, h, transform, shift, 2);
                    var swap = RegionTransform.SwapsAxes(transform);
                    // This loop walks the target and asks where each pixel comes from. When the
                    // axes swap, a 3 × 2 region covers 3 rows of 2.
                    for (var i = 0; i < (swap ? w : h); i++)
                        for (var j = 0; j < (swap ? h : w); j++)
                        {
                            var (x, y) = RegionTransform.Source(transform, j, i, w, h);
                            x += shift;
                            y += 1 - shift;
                            if (x >= 0 && x < source.Width && y >= 0 && y < source.Height)
                                plain.Put(shift + j, 2 + i, source[x, y]);
                        }

                    Assert.Equal(plain.Data, fast.Data);
                }

        static Pixels Checkered() => new(6, 5, [.. Enumerable.Range(0, 30).Select(i => i % 2 == 0 ? Red : 0)]);
    }

    [Fact]
    public void Wrong_sizes_are_refused()
    {
        Assert.Equal("kích thước âm", Assert.Throws<ArgumentException>(() => new Pixels(-1, 4)).Message);
        Assert.Equal("số điểm không khớp kích thước", Assert.Throws<ArgumentException>(() => new Pixels(2, 2, new uint[3])).Message);
    }

    [Fact]
    public void Downscale_keeps_brightness()
    {
        uint white = Pixels.Rgba(255, 255, 255, 255), black = Pixels.Rgba(0, 0, 0, 255);
        Assert.Equal(Pixels.Rgba(255, 255, 255, 128), Downscale.Linear(new(2, 2, [white, 0, 0, white]), 1, 1)[0, 0]);
        // Averaging happens in linear light: half the light of white is 188 in sRGB, where
        // averaging the stored values would give about 128.
        Assert.Equal(Pixels.Rgba(188, 188, 188, 255), Downscale.Linear(new(2, 1, [white, black]), 1, 1)[0, 0]);
    }
}
