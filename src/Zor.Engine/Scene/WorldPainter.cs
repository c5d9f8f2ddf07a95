/*
 * Draws what the enabled main camera sees, or only clears to black when there is none. Paint picks
 * where the scene goes, PaintScene takes the sorted items from _order, lets meshes paint
 * themselves and gathers the others as quads, and both use the matrix of ToScreen. With a camera
 * resolution below 1 the scene goes to _small first, which is kept between frames and then copied
 * to the target.
 */
using System.Numerics;
using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Zor.Engine;

/// <summary>Paints what the main camera sees. Without a depth buffer: all is drawn back to front.</summary>
sealed class WorldPainter(GraphicsDevice device, Painter painter) : IDisposable
{
    readonly PaintOrder _order = new();
    readonly QuadList _quads = new();
    RenderTarget2D? _small;

    /// <param name="target">Where the frame goes; null = the window.</param>
    public void Paint(RenderTarget2D? target)
    {
        var camera = Camera.Main is { Enabled: true } main ? main : null;
        if (camera == null || camera.Resolution >= 1)
        {
            // Nothing binds a target on this path, so the caller must have done it, as
            // GameWindow.Draw does for a screenshot.
            device.Clear(ToXna(camera?.ClearColor ?? Color.Black));
            if (camera != null) PaintScene(camera, Screen.Width, Screen.Height);
            return;
        }

        var small = Small(camera.Resolution);
        device.SetRenderTarget(small);
        device.Clear(ToXna(camera.ClearColor));
        PaintScene(camera, small.Width, small.Height);
        device.SetRenderTarget(target);
        painter.Copy(small);
    }

    public void Dispose() => _small?.Dispose();

    void PaintScene(Camera camera, int width, int height)
    {
        var view = ToScreen(camera, width, height);
        _order.Sort(camera);
        _quads.Clear();
        for (var i = 0; i < _order.Count; i++)
        {
            ref readonly var item = ref _order[i];
            if (item.Renderer is MeshRenderer mesh) mesh.Paint(device, painter, item.World * view);
            else WorldQuads.Add(_quads, item, view, width, height);
        }

        painter.Draw(_quads);
    }

    /// <summary>World space to pixels from the top left; z is dropped.</summary>
    internal static Matrix4x4 ToScreen(Camera camera, int width, int height)
    {
        // Size is half the visible height in units: 720 pixels and a size of 5 give 72 pixels a
        // unit. Up is negated because pixels count downward, and the last row of the matrix puts
        // the eye in the middle.
        var scale = height / (2 * camera.Size);
        Vector3 right = camera.Object.Right * scale, up = camera.Object.Up * -scale, eye = camera.Position;
        return new Matrix4x4(
            right.X, up.X, 0, 0,
            right.Y, up.Y, 0, 0,
            right.Z, up.Z, 0, 0,
            width / 2f - Vector3.Dot(eye, right), height / 2f - Vector3.Dot(eye, up), 0, 1);
    }

    RenderTarget2D Small(float resolution)
    {
        // At least one pixel each way, however low the resolution; 1280 by 720 at 0.5 gives 640 by
        // 360.
        int width = Math.Max(1, (int)MathF.Round(Screen.Width * resolution)), height = Math.Max(1, (int)MathF.Round(Screen.Height * resolution));
        if (_small?.Width == width && _small.Height == height) return _small;
        _small?.Dispose();
        return _small = new RenderTarget2D(device, width, height);
    }

    static Xna.Color ToXna(Color color) => new(color.R, color.G, color.B, 1f);
}
