/*
 * Brings textured triangles to the screen through a single sprite effect. Quad lists and the lone
 * quad of Copy and PrepareShader share one vertex and one index buffer, which Reserve creates and
 * enlarges, so it has to run before vertices are uploaded; meshes bring their own buffers. Each
 * path then calls Prepare for the common state and the shader, and only after that sets texture,
 * sampler and scissor, which may differ from call to call.
 */
using System.Numerics;
using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Zor.Engine;

/// <summary>Draws quad lists and meshes on the graphics device: one upload for each list, one call for each run of quads.</summary>
sealed class Painter : IDisposable
{
    /// <summary>
    /// Offsets in bytes: two floats of position, two of texture coordinate, then four colour bytes,
    /// 20 in all. QuadVertex must keep this order and size.
    /// </summary>
    static readonly VertexDeclaration QuadLayout = new(
        new VertexElement(0, VertexElementFormat.Vector2, VertexElementUsage.Position, 0),
        new VertexElement(8, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0),
        new VertexElement(16, VertexElementFormat.Color, VertexElementUsage.Color, 0));
    /// <summary>
    /// Without culling, a quad or mesh that its matrix mirrors is still drawn, though its corners
    /// then run the other way round.
    /// </summary>
    static readonly RasterizerState Plain = new() { CullMode = CullMode.None };
    static readonly RasterizerState Cut = new() { CullMode = CullMode.None, ScissorTestEnable = true };

    readonly GraphicsDevice _device;
    readonly SpriteEffect _effect;
    readonly EffectPass _pass;
    readonly Dictionary<int, SamplerState> _anisotropic = [];
    /// <summary>
    /// The first corner stays at the origin; DrawQuad rewrites the other three. All colour bits set
    /// means opaque white, which leaves the texture's own colours as they are.
    /// </summary>
    readonly QuadVertex[] _quad = [new(Vector2.Zero, Vector2.Zero, uint.MaxValue), default, default, default];
    DynamicVertexBuffer? _vertices;
    IndexBuffer? _indices;
    /// <summary>
    /// Counted in quads, not vertices; 0 until the first Reserve, and so long both buffers are
    /// null.
    /// </summary>
    int _capacity;

    public Painter(GraphicsDevice device)
    {
        _device = device;
        _effect = new SpriteEffect(device);
        _pass = _effect.CurrentTechnique.Passes[0];
        Device = device;
    }

    /// <summary>Null as long as there is no window.</summary>
    public static GraphicsDevice? Device { get; private set; }

    public void Draw(QuadList quads)
    {
        // Also keeps an empty first list from reaching the buffers, which Reserve(0) would not
        // create.
        if (quads.Count == 0) return;
        Reserve(quads.Count);
        // Discard gives up the old contents, so the driver need not wait for earlier draws that
        // still read them.
        _vertices!.SetData(quads.Buffer, 0, quads.Count * 4, SetDataOptions.Discard);
        Prepare(null);
        _device.SetVertexBuffer(_vertices);
        _device.Indices = _indices;
        foreach (ref readonly var run in quads.Runs)
        {
            // A texture that is not on the device costs only its own run; the others are still
            // drawn.
            if (run.Texture.Device is not { } texture) continue;
            _device.Textures[0] = texture;
            _device.SamplerStates[0] = Sampler(run.Filter, run.Texture.Anisotropy);
            SetScissor(run.Scissor);
            // Runs count in quads, each with six indices and two triangles: Start 10 and Count 3
            // give first index 60 and 6 triangles.
            _device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, run.Start * 6, run.Count * 2);
        }
    }

    /// <param name="toScreen">From the mesh's own space to pixels from the top left.</param>
    public void Draw(VertexBuffer vertices, IndexBuffer indices, Texture texture, in Matrix4x4 toScreen, TextureFilter filter)
    {
        if (texture.Device is not { } picture) return;
        Prepare(toScreen);
        _device.SetVertexBuffer(vertices);
        _device.Indices = indices;
        _device.Textures[0] = picture;
        _device.SamplerStates[0] = Sampler(filter, texture.Anisotropy);
        // Ends the cut that the last run of a quad list may have left on the device.
        SetScissor(null);
        _device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, 0, indices.IndexCount / 3);
    }

    /// <summary>Shows a finished picture over the whole target with hard pixels, whatever its alpha.</summary>
    public void Copy(Texture2D picture)
    {
        var target = _device.Viewport;
        DrawQuad(picture, TextureFilter.Point, BlendState.Opaque, target.Width, target.Height);
    }

    /// <summary>Paints nothing, but the driver gets its shader ready for this kind of texture.</summary>
    public void PrepareShader(Texture2D texture, TextureFilter filter) => DrawQuad(texture, filter, BlendState.NonPremultiplied, 0, 0);

    public void Dispose()
    {
        Device = null;
        _vertices?.Dispose();
        _indices?.Dispose();
        _effect.Dispose();
    }

    void DrawQuad(Texture2D texture, TextureFilter filter, BlendState blend, int width, int height)
    {
        Reserve(1);
        _quad[1] = new(new(width, 0), Vector2.UnitX, uint.MaxValue);
        _quad[2] = new(new(width, height), Vector2.One, uint.MaxValue);
        _quad[3] = new(new(0, height), Vector2.UnitY, uint.MaxValue);
        _vertices!.SetData(_quad, 0, 4, SetDataOptions.Discard);
        Prepare(null);
        // Has to follow Prepare, which sets the blending for straight alpha.
        _device.BlendState = blend;
        _device.SetVertexBuffer(_vertices);
        _device.Indices = _indices;
        _device.Textures[0] = texture;
        _device.SamplerStates[0] = Sampler(filter, 1);
        SetScissor(null);
        _device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, 0, 2);
    }

    void Prepare(Matrix4x4? transform)
    {
        _device.BlendState = BlendState.NonPremultiplied;
        _device.DepthStencilState = DepthStencilState.None;
        // With null the effect takes positions as pixels of the viewport from the top left; a
        // matrix is applied before that projection. Apply reads it, so it must be set first.
        _effect.TransformMatrix = transform;
        _pass.Apply();
    }

    void SetScissor(Rect? scissor)
    {
        _device.RasterizerState = scissor == null ? Plain : Cut;
        if (scissor is not { } rect) return;
        int left = (int)MathF.Round(rect.X), top = (int)MathF.Round(rect.Y);
        // Edges are rounded, not the size, so that neighbouring areas meet without gap or overlap:
        // X 10.4 and width 5.2 give 10 to 16, thus 6 pixels, where the rounded width would be 5.
        var area = new Xna.Rectangle(left, top, (int)MathF.Round(rect.Right) - left, (int)MathF.Round(rect.Bottom) - top);
        _device.ScissorRectangle = Xna.Rectangle.Intersect(area, _device.Viewport.Bounds);
    }

    SamplerState Sampler(TextureFilter filter, int anisotropy)
    {
        // Above 1, anisotropy decides alone and the filter is ignored. Those samplers are kept by
        // their level, so that runs do not create new ones.
        if (anisotropy <= 1)
            return filter switch
            {
                TextureFilter.Point => SamplerState.PointClamp,
                _ => SamplerState.LinearClamp,
            };
        if (!_anisotropic.TryGetValue(anisotropy, out var sampler))
            _anisotropic[anisotropy] = sampler = new SamplerState
            {
                Filter = Xna.Graphics.TextureFilter.Anisotropic,
                MaxAnisotropy = anisotropy,
                AddressU = TextureAddressMode.Clamp,
                AddressV = TextureAddressMode.Clamp,
            };
        return sampler;
    }

    void Reserve(int quads)
    {
        if (quads <= _capacity) return;
        // At least 4096, then the next power of two, so that growing lists seldom need new
        // buffers: 5000 quads make room for 8192.
        _capacity = (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(quads, 4096));
        _vertices?.Dispose();
        _indices?.Dispose();
        _vertices = new DynamicVertexBuffer(_device, QuadLayout, _capacity * 4, BufferUsage.WriteOnly);
        _indices = new IndexBuffer(_device, IndexElementSize.ThirtyTwoBits, _capacity * 6, BufferUsage.WriteOnly);
        var indices = new int[_capacity * 6];
        ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3];
        // Corners go round the quad, and both triangles share the first and third: quad 1 gets 4,
        // 5, 6 and 4, 6, 7. This depends on the quad's number alone, so the indices are uploaded
        // only when the buffers grow.
        for (var i = 0; i < indices.Length; i++) indices[i] = i / 6 * 4 + corners[i % 6];
        _indices.SetData(indices);
    }
}
