namespace Zor.Client;

/// <summary>How pictures that face the camera stand on the ground, whatever the scale of the body that carries them.</summary>
public static class GroundLift
{
    const float Clearance = 0.03f;

    /// <summary>The tilt without a camera.</summary>
    public static readonly Quaternion DefaultTilt = Quaternion.CreateFromAxisAngle(Vector3.UnitX, 50 * MathF.PI / 180);

    /// <summary>Moves a picture toward the camera until its lowest point clears the ground.</summary>
    public static Vector3 Offset(Quaternion billboard, float lowest)
    {
        var back = Vector3.Transform(-Vector3.UnitZ, billboard);
        var rise = Clearance - Vector3.Transform(Vector3.UnitY, billboard).Y * lowest;
        return back.Y > 0.01f && rise > 0 ? back * (rise / back.Y) : Vector3.Zero;
    }

    /// <summary>The local scale that shows a picture at its own size on a scaled body.</summary>
    /// <param name="vertical">How much higher above the ground a point of the picture comes to lie on that body.</param>
    public static Vector3 UndoBodyScale(Vector3 bodyScale, Quaternion billboard, out float vertical)
    {
        var slant = Vector3.Transform(Vector3.UnitY, billboard).Y;
        slant *= slant;
        var height = MathF.Max(1e-4f, bodyScale.Y * slant + bodyScale.X * (1 - slant));
        vertical = bodyScale.Y / height;
        return new(1 / bodyScale.X, 1 / height, 1 / bodyScale.Z);
    }

    /// <summary>The lower edge of what is shown, from the picture's own place.</summary>
    public static float Lowest(SpriteRenderer? renderer) => renderer?.Sprite?.Bounds.Y ?? 0;
}
