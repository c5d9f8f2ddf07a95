using System.Numerics;

namespace Zor.Engine;

public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    /// <summary>Where it meets the plane at this height; null when it never does.</summary>
    public Vector3? AtHeight(float y)
    {
        if (MathF.Abs(Direction.Y) < 1e-6f) return null;
        var t = (y - Origin.Y) / Direction.Y;
        return t < 0 ? null : Origin + Direction * t;
    }
}

/// <summary>An orthographic camera; screen points are pixels from the bottom left, z the depth along its forward axis.</summary>
public sealed class Camera
{
    /// <summary>The camera that paints the world; null before there is one.</summary>
    public static Camera? Main { get; set; }

    public SceneObject Object { get; } = new("Camera");
    public Vector3 Position { get => Object.Position; set => Object.Position = value; }
    public Quaternion Rotation { get => Object.Rotation; set => Object.Rotation = value; }
    /// <summary>Half the view's height in units.</summary>
    public float Size = 5;
    public float Near = 0.3f, Far = 200;
    public Color ClearColor = Color.Black;
    public bool Enabled = true;
    /// <summary>Paints at this share of the screen's resolution and is scaled up with hard pixels; 1 = directly.</summary>
    public float Resolution = 1;
    public float Aspect => (float)Screen.Width / Screen.Height;

    public Vector3 WorldToScreen(Vector3 world)
    {
        var offset = world - Position;
        var pixels = Screen.Height / (2 * Size);
        return new Vector3(
            Screen.Width / 2f + Vector3.Dot(offset, Object.Right) * pixels,
            Screen.Height / 2f + Vector3.Dot(offset, Object.Up) * pixels,
            Vector3.Dot(offset, Object.Forward));
    }

    public Ray ScreenToRay(Vector2 screen) => ViewportToRay(screen / new Vector2(Screen.Width, Screen.Height));

    /// <summary>0 to 1 on both axes from the bottom left.</summary>
    public Ray ViewportToRay(Vector2 viewport)
    {
        var across = Object.Right * ((viewport.X * 2 - 1) * Size * Aspect);
        var up = Object.Up * ((viewport.Y * 2 - 1) * Size);
        var forward = Object.Forward;
        return new Ray(Position + across + up + forward * Near, forward);
    }

    /// <summary>The nearest active object whose capsule the ray meets.</summary>
    public static SceneObject? Pick(Ray ray, float length = 200)
    {
        SceneObject? nearest = null;
        foreach (var root in SceneObject.Roots) Pick(root, Matrix4x4.Identity, ray, ref length, ref nearest);
        return nearest;
    }

    static void Pick(SceneObject one, in Matrix4x4 parent, Ray ray, ref float length, ref SceneObject? nearest)
    {
        if (!one.Active) return;
        var world = one.LocalMatrix * parent;
        if (one.Collider is { } capsule && Distance(ray, capsule, world) is { } distance && distance <= length) (length, nearest) = (distance, one);
        for (var i = 0; i < one.Children.Count; i++) Pick(one.Children[i], world, ray, ref length, ref nearest);
    }

    /// <summary>Where the ray enters the capsule: its wall, or else one of the balls at its ends. Null when it misses.</summary>
    static float? Distance(Ray ray, Capsule capsule, in Matrix4x4 world)
    {
        var axis = Vector3.TransformNormal(Vector3.UnitY, world);
        var wide = MathF.Max(Vector3.TransformNormal(Vector3.UnitX, world).Length(), Vector3.TransformNormal(Vector3.UnitZ, world).Length());
        var radius = capsule.Radius * wide;
        var center = Vector3.Transform(capsule.Center, world);
        var half = Vector3.Normalize(axis) * MathF.Max(0, capsule.Height * axis.Length() / 2 - radius);
        Vector3 bottom = center - half, along = half * 2, from = ray.Origin - bottom;
        var length2 = along.LengthSquared();
        if (length2 > 1e-9f)
        {
            // A cylinder is a circle once the part along its axis is taken away.
            var direction = ray.Direction - along * (Vector3.Dot(ray.Direction, along) / length2);
            var start = from - along * (Vector3.Dot(from, along) / length2);
            if (Enter(start, direction, radius) is { } wall)
            {
                var height = Vector3.Dot(from + ray.Direction * wall, along) / length2;
                if (height is >= 0 and <= 1) return wall;
            }
        }

        float? low = Enter(from, ray.Direction, radius), high = Enter(from - along, ray.Direction, radius);
        return low is { } a && high is { } b ? MathF.Min(a, b) : low ?? high;
    }

    /// <summary>The first t ≥ 0 at which a point moving from the start lies within the radius of the origin.</summary>
    static float? Enter(Vector3 start, Vector3 direction, float radius)
    {
        float a = direction.LengthSquared(), b = Vector3.Dot(start, direction), c = start.LengthSquared() - radius * radius;
        if (c <= 0) return 0;
        var root = b * b - a * c;
        return a > 1e-12f && root >= 0 && b < 0 ? (-b - MathF.Sqrt(root)) / a : null;
    }
}
