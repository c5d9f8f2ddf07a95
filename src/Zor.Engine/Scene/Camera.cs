using System.Numerics;

namespace Zor.Engine;

public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    /// <summary>Where it meets the plane at this height; null when it never does.</summary>
    public Vector3? AtHeight(float y)
    {
        if (MathF.Abs(Direction.Y) < 1e-6f) return null;
        float t = (y - Origin.Y) / Direction.Y;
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

    public Vector3 WorldToScreen(Vector3 world) => throw new NotImplementedException();
    public Ray ScreenToRay(Vector2 screen) => throw new NotImplementedException();
    /// <summary>0 to 1 on both axes from the bottom left.</summary>
    public Ray ViewportToRay(Vector2 viewport) => throw new NotImplementedException();
    /// <summary>The nearest active object whose capsule the ray meets.</summary>
    public static SceneObject? Pick(Ray ray, float length = 200) => throw new NotImplementedException();
}
