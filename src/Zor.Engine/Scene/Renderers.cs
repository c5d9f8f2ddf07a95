using System.Numerics;

namespace Zor.Engine;

/// <summary>Something an object shows. Painted by sorting order, then by distance along the camera's axis, far first.</summary>
public abstract class Renderer
{
    public SceneObject? Object { get; internal set; }
    public bool Enabled = true;
    public int Order;
    public Color Color = Color.White;
    /// <summary>Axis-aligned world bounds: the lower corner and the upper one.</summary>
    public abstract (Vector3 Min, Vector3 Max) Bounds { get; }
}

public sealed class SpriteRenderer : Renderer
{
    public Sprite? Sprite;
    public bool FlipX;
    public override (Vector3 Min, Vector3 Max) Bounds => throw new NotImplementedException();
}

public enum Shape { Capsule, Cube, Cylinder, Quad, Plane }

/// <summary>A simple shaded outline that stands in while art is missing.</summary>
public sealed class ShapeRenderer(Shape shape) : Renderer
{
    public Shape Shape { get; } = shape;
    public override (Vector3 Min, Vector3 Max) Bounds => throw new NotImplementedException();
}

/// <summary>Textured triangles in local space, painted below all sprites: the ground.</summary>
public sealed class MeshRenderer : Renderer
{
    public Texture? Texture;
    public override (Vector3 Min, Vector3 Max) Bounds => throw new NotImplementedException();
    /// <summary>uv counts from the texture's bottom left.</summary>
    public void SetMesh(ReadOnlySpan<Vector3> vertices, ReadOnlySpan<Vector2> uv, ReadOnlySpan<int> triangles) => throw new NotImplementedException();
}
