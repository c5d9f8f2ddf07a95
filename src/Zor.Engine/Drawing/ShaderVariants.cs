using Microsoft.Xna.Framework.Graphics;

namespace Zor.Engine;

/// <summary>
/// Where the processor paints, the driver builds its shader anew for each kind of texture and of target it meets. That takes some
/// 30 ms every time, until the driver finds them on the disk, and a new screen may need several at once.
/// </summary>
static class ShaderVariants
{
    /// <summary>A side that is a power of two differs from one that isn't.</summary>
    static readonly (int Width, int Height)[] Sizes = [(2, 2), (3, 3), (2, 3), (3, 2)];
    static readonly (TextureFilter Filter, bool Levels)[] Kinds = [(TextureFilter.Bilinear, false), (TextureFilter.Trilinear, true), (TextureFilter.Point, false)];

    /// <summary>To be called before the first frame.</summary>
    public static void Build(GraphicsDevice device, Painter painter)
    {
        using var target = new RenderTarget2D(device, 1, 1);
        foreach (var (filter, levels) in Kinds)
            foreach (var (width, height) in Sizes)
            {
                using var texture = new Texture2D(device, width, height, levels, SurfaceFormat.Color);
                device.SetRenderTarget(target);
                painter.PrepareShader(texture, filter);
                device.SetRenderTarget(null);
                painter.PrepareShader(texture, filter);
            }
    }
}
