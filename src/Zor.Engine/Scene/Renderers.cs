/*
 * Holds what a scene object can show, and how large it is. PaintOrder reads a renderer's rank,
 * order and colour to place it among the others, while Bounds carries the local box of each kind
 * into the world. Meshes also own buffers on the graphics device: SetMesh keeps the geometry in
 * memory, the next Paint uploads it, and Release drops the buffers but not the geometry, so that a
 * later Paint can build them again.
 */
using System.Numerics;
using Microsoft.Xna.Framework.Graphics;

namespace Zor.Engine;

/// <summary>Something an object shows. Painted by sorting order, then by distance along the camera's axis, far first.</summary>
public abstract class Renderer
{
    /// <summary>
    /// While null, Bounds takes local space for world space.
    /// </summary>
    public SceneObject? Object { get; internal set; }
    public bool Enabled = true;
    /// <summary>
    /// PaintOrder clamps it to 16 bits, so values beyond -32768 to 32767 no longer differ.
    /// </summary>
    public int Order;
    /// <summary>
    /// With alpha 0 it is left out of the paint order, as if disabled.
    /// </summary>
    public Color Color = Color.White;

    /// <summary>Axis-aligned world bounds: the lower corner and the upper one.</summary>
    public (Vector3 Min, Vector3 Max) Bounds
    {
        get
        {
            var (low, high) = LocalBounds;
            var world = Object?.WorldMatrix ?? Matrix4x4.Identity;
            Vector3 min = new(float.MaxValue), max = new(float.MinValue);
            // A rotation can make any corner the outermost, so all eight are transformed. The bits
            // of the number choose the sides: 5 is high X, low Y, high Z.
            for (var corner = 0; corner < 8; corner++)
            {
                var local = new Vector3((corner & 1) == 0 ? low.X : high.X, (corner & 2) == 0 ? low.Y : high.Y, (corner & 4) == 0 ? low.Z : high.Z);
                var point = Vector3.Transform(local, world);
                (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
            }

            return (min, max);
        }
    }

    internal abstract (Vector3 Min, Vector3 Max) LocalBounds { get; }

    /// <summary>Meshes come first, then shapes, then sprites.</summary>
    internal abstract int Rank { get; }

    internal virtual void Release() { }
}

public sealed class SpriteRenderer : Renderer
{
    public Sprite? Sprite;
    public bool FlipX;

    /// <summary>
    /// PaintOrder puts the rank into the top two bits of its key, above order and distance, so only
    /// 0 to 3 fit.
    /// </summary>
    internal override int Rank => 2;

    internal override (Vector3 Min, Vector3 Max) LocalBounds
    {
        get
        {
            // Without a sprite this is the default box. A flipped box that reached from -1 to 3
            // starts at -3.
            var box = Box;
            return (new Vector3(box.X, box.Y, 0), new Vector3(box.Right, box.Bottom, 0));
        }
    }

    /// <summary>Flipped about the pivot.</summary>
    internal Rect Box => Sprite?.Bounds is not { } box ? default : FlipX ? box with { X = -box.Right } : box;
}

public enum Shape { Capsule, Cube, Cylinder, Quad, Plane }

/// <summary>A simple shaded outline that stands in while art is missing.</summary>
public sealed class ShapeRenderer(Shape shape) : Renderer
{
    public Shape Shape { get; } = shape;

    internal override int Rank => 1;

    internal override (Vector3 Min, Vector3 Max) LocalBounds => Shape switch
    {
        Shape.Cube => (new Vector3(-0.5f), new Vector3(0.5f)),
        Shape.Quad => (new Vector3(-0.5f, -0.5f, 0), new Vector3(0.5f, 0.5f, 0)),
        Shape.Plane => (new Vector3(-5, 0, -5), new Vector3(5, 0, 5)),
        _ => (new Vector3(-0.5f, -1, -0.5f), new Vector3(0.5f, 1, 0.5f)),
    };
}

/// <summary>Textured triangles in local space, painted below all sprites: the ground.</summary>
public sealed class MeshRenderer : Renderer
{
    readonly record struct Vertex(Vector3 Position, Vector2 Uv, uint Color);

    /// <summary>
    /// The offsets follow the fields of Vertex: 12 bytes of position, 8 of uv, then the colour at
    /// 20. Change both together.
    /// </summary>
    static readonly VertexDeclaration Layout = new(
        new VertexElement(0, VertexElementFormat.Vector3, VertexElementUsage.Position, 0),
        new VertexElement(12, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0),
        new VertexElement(20, VertexElementFormat.Color, VertexElementUsage.Color, 0));

    /// <summary>
    /// Kept with the uv as given and colour 0; Upload derives the final values from them for each
    /// texture and colour.
    /// </summary>
    Vertex[] _vertices = [];
    int[] _triangles = [];
    (Vector3, Vector3) _bounds;
    (VertexBuffer Vertices, IndexBuffer Indices, Texture Texture, Color Color)? _device;

    public Texture? Texture;

    internal override int Rank => 0;
    internal override (Vector3 Min, Vector3 Max) LocalBounds => _bounds;

    /// <summary>uv counts from the texture's bottom left.</summary>
    public void SetMesh(ReadOnlySpan<Vector3> vertices, ReadOnlySpan<Vector2> uv, ReadOnlySpan<int> triangles)
    {
        // Checked before anything changes, so a refused mesh leaves the previous one in place.
        if (vertices.Length != uv.Length) throw new ArgumentException($"{vertices.Length} vertices have {uv.Length} texture coordinates");
        // Paint compares only texture and colour, and would go on drawing the old shape if its
        // buffers stayed.
        Release();
        _vertices = new Vertex[vertices.Length];
        _triangles = triangles.ToArray();
        // Starting from the first vertex keeps the origin out of the bounds, unless the mesh is
        // empty.
        Vector3 min = vertices.IsEmpty ? default : vertices[0], max = min;
        for (var i = 0; i < vertices.Length; i++)
        {
            _vertices[i] = new Vertex(vertices[i], uv[i], 0);
            (min, max) = (Vector3.Min(min, vertices[i]), Vector3.Max(max, vertices[i]));
        }

        _bounds = (min, max);
    }

    /// <param name="toScreen">From world space to pixels from the top left.</param>
    internal void Paint(GraphicsDevice device, Painter painter, in Matrix4x4 toScreen)
    {
        if (_triangles.Length == 0 || Texture is not { Alive: true } texture) return;
        // The colour is written into the vertices, so a new colour needs new buffers just as a new
        // texture does.
        if (_device is not { } buffers || buffers.Texture != texture || buffers.Color != Color) buffers = Upload(device, texture);
        painter.Draw(buffers.Vertices, buffers.Indices, texture.Page, toScreen, texture.Filter);
    }

    (VertexBuffer Vertices, IndexBuffer Indices, Texture Texture, Color Color) Upload(GraphicsDevice device, Texture texture)
    {
        Release();
        var color = Color.ToRgba();
        // The texture is drawn from its page, so the uv are converted to places on that page.
        var ready = Array.ConvertAll(_vertices, vertex => new Vertex(vertex.Position, texture.ToPage(vertex.Uv), color));
        var vertices = new VertexBuffer(device, Layout, ready.Length, BufferUsage.WriteOnly);
        vertices.SetData(ready);
        var indices = new IndexBuffer(device, IndexElementSize.ThirtyTwoBits, _triangles.Length, BufferUsage.WriteOnly);
        indices.SetData(_triangles);
        return (_device = (vertices, indices, texture, Color)).Value;
    }

    internal override void Release()
    {
        // May be called repeatedly: without buffers it does nothing, and null makes the next Paint
        // upload again.
        _device?.Vertices.Dispose();
        _device?.Indices.Dispose();
        _device = null;
    }
}
