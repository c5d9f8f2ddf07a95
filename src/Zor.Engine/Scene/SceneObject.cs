using System.Numerics;

namespace Zor.Engine;

/// <summary>
/// An object of the world: x east, y up, z north, one unit a tile. World placing multiplies matrices, so uneven parent scales shear
/// as they should. What is destroyed is gone at once and tests as not <see cref="Alive"/>.
/// </summary>
public sealed class SceneObject
{
    static readonly List<SceneObject> RootObjects = [];

    readonly List<SceneObject> _children = [];
    SceneObject? _parent;
    Renderer? _renderer;

    public SceneObject(string name, SceneObject? parent = null)
    {
        (Name, _parent) = (name, parent);
        Siblings.Add(this);
    }

    public string Name { get; set; }

    /// <summary>A new parent keeps the local place, rotation and scale.</summary>
    public SceneObject? Parent
    {
        get => _parent;
        set
        {
            for (var above = value; above != null; above = above._parent)
                if (above == this) throw new ArgumentException($"{Name} can't hang below itself");
            if (!Alive || _parent == value) return;
            Siblings.Remove(this);
            _parent = value;
            Siblings.Add(this);
        }
    }
    public IReadOnlyList<SceneObject> Children => _children;
    internal static IReadOnlyList<SceneObject> Roots => RootObjects;

    /// <summary>The first child of that name; inactive ones count.</summary>
    public SceneObject? Find(string name) => _children.Find(child => child.Name == name);

    public Vector3 LocalPosition { get; set; }
    public Quaternion LocalRotation { get; set; } = Quaternion.Identity;
    public Vector3 LocalScale { get; set; } = Vector3.One;

    public Vector3 Position
    {
        get => _parent == null ? LocalPosition : Vector3.Transform(LocalPosition, _parent.WorldMatrix);
        set => LocalPosition = _parent != null && Matrix4x4.Invert(_parent.WorldMatrix, out var inverse) ? Vector3.Transform(value, inverse) : value;
    }

    public Quaternion Rotation
    {
        get => _parent == null ? LocalRotation : _parent.Rotation * LocalRotation;
        set => LocalRotation = _parent == null ? value : Quaternion.Inverse(_parent.Rotation) * value;
    }

    public Matrix4x4 WorldMatrix => _parent == null ? LocalMatrix : LocalMatrix * _parent.WorldMatrix;
    internal Matrix4x4 LocalMatrix
    {
        get
        {
            var matrix = Matrix4x4.CreateFromQuaternion(LocalRotation);
            (matrix.M11, matrix.M12, matrix.M13) = (matrix.M11 * LocalScale.X, matrix.M12 * LocalScale.X, matrix.M13 * LocalScale.X);
            (matrix.M21, matrix.M22, matrix.M23) = (matrix.M21 * LocalScale.Y, matrix.M22 * LocalScale.Y, matrix.M23 * LocalScale.Y);
            (matrix.M31, matrix.M32, matrix.M33) = (matrix.M31 * LocalScale.Z, matrix.M32 * LocalScale.Z, matrix.M33 * LocalScale.Z);
            matrix.Translation = LocalPosition;
            return matrix;
        }
    }

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    /// <summary>Its own flag.</summary>
    public bool Active { get; set; } = true;
    /// <summary>Its own flag and those of all above it.</summary>
    public bool ActiveInScene => Alive && Active && _parent is not { ActiveInScene: false };
    public bool Alive { get; private set; } = true;

    public void Destroy()
    {
        if (!Alive) return;
        Siblings.Remove(this);
        End();
    }

    void End()
    {
        Alive = false;
        _renderer?.Release();
        foreach (var child in _children) child.End();
        _children.Clear();
        _parent = null;
    }

    /// <summary>What it shows; null = nothing.</summary>
    public Renderer? Renderer
    {
        get => _renderer;
        set
        {
            if (_renderer != null) _renderer.Object = null;
            _renderer = value;
            if (value != null) value.Object = this;
        }
    }
    /// <summary>Renderers below this object sort among themselves and count as one sprite outside, with this order.</summary>
    public int? SortingGroup { get; set; }
    /// <summary>The point of the world on which its picture stands, when that is drawn from elsewhere: it decides what covers what.</summary>
    public Vector3? Footing { get; set; }
    /// <summary>What rays hit.</summary>
    public Capsule? Collider { get; set; }
    /// <summary>The game's own record behind this object.</summary>
    public object? Owner { get; set; }

    List<SceneObject> Siblings => _parent?._children ?? RootObjects;
}

/// <summary>An upright capsule in local units.</summary>
public sealed record Capsule(Vector3 Center, float Height = 2, float Radius = 0.5f);
