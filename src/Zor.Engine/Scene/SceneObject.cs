using System.Numerics;

namespace Zor.Engine;

/// <summary>
/// An object of the world: x east, y up, z north, one unit a tile. World placing multiplies matrices, so uneven parent scales shear
/// as they should. What is destroyed is gone at once and tests as not <see cref="Alive"/>.
/// </summary>
public sealed class SceneObject
{
    public SceneObject(string name, SceneObject? parent = null) => throw new NotImplementedException();

    public string Name { get; set; } = "";
    public string Tag { get; set; } = "";
    /// <summary>Render layer; the camera may leave layers out.</summary>
    public int Layer { get; set; }
    public void SetLayerDeep(int layer) => throw new NotImplementedException();
    public SceneObject? Parent { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public IReadOnlyList<SceneObject> Children => throw new NotImplementedException();
    public SceneObject? Find(string name) => throw new NotImplementedException();
    public static SceneObject? FindInScene(string name) => throw new NotImplementedException();

    public Vector3 LocalPosition { get; set; }
    public Quaternion LocalRotation { get; set; } = Quaternion.Identity;
    public Vector3 LocalScale { get; set; } = Vector3.One;
    public Vector3 Position { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Quaternion Rotation { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Matrix4x4 WorldMatrix => throw new NotImplementedException();
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public bool Active { get; set; } = true;
    public bool ActiveInScene => throw new NotImplementedException();
    public bool Alive => throw new NotImplementedException();
    public void Destroy() => throw new NotImplementedException();

    /// <summary>What it shows; null = nothing.</summary>
    public Renderer? Renderer { get; set; }
    /// <summary>Renderers below this object sort among themselves and count as one sprite outside, with this order.</summary>
    public int? SortingGroup { get; set; }
    /// <summary>What rays hit.</summary>
    public Capsule? Collider { get; set; }
    /// <summary>The game's own record behind this object.</summary>
    public object? Owner { get; set; }

    /// <summary>Adds all renderers of the subtree, inactive ones included.</summary>
    public void CollectRenderers(List<Renderer> into) => throw new NotImplementedException();
}

/// <summary>An upright capsule in local units.</summary>
public sealed record Capsule(Vector3 Center, float Height = 2, float Radius = 0.5f);
