namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>No screen, however wide, shows more of the world than this.</summary>
    const float SmallestMapTiles = 40;
    const float LeastOrthoSize = 3;
    const float FollowSpeed = 8;

    /// <summary>Rays flatter than this meet the ground too far away to clamp by.</summary>
    const float LeastDescent = -0.05f;

    void FollowCamera()
    {
        if (_camera == null || Me is not { Body: { } body }) return;
        _camera.Size = FittedOrthoSize();
        var goal = ClampFocus(body.Position) + CameraOffset;
        _camera.Position = Vector3.Lerp(_camera.Position, goal, Math.Clamp((float)Clock.Delta * FollowSpeed, 0, 1));
    }

    float FittedOrthoSize()
    {
        var size = App.IsHandheld ? OrthoSizeHandheld : OrthoSizePc;
        if (_camera == null) return size;
        var length = CameraOffset.Length();
        var descent = length < 0.00001f ? 0 : Math.Abs(CameraOffset.Y / length);
        size = Math.Min(size, SmallestMapTiles / (2 * Math.Max(_camera.Aspect, 0.1f)));
        size = Math.Min(size, descent * SmallestMapTiles * 0.5f);
        return Math.Max(LeastOrthoSize, size);
    }

    /// <summary>Moves the point that the camera follows so that the view stays on the map; a smaller map is centred.</summary>
    Vector3 ClampFocus(Vector3 focus)
    {
        if (_camera == null || CurrentMap is not { Width: > 0, Height: > 0 } map) return focus;
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        for (var corner = 0; corner < 4; corner++)
        {
            var ray = _camera.ViewportToRay(new Vector2(corner & 1, corner >> 1));
            if (ray.Direction.Y > LeastDescent) return focus;
            // From the camera's place above the focus down to the ground.
            var from = ray.Origin - _camera.Position + CameraOffset;
            var hit = from - ray.Direction * (from.Y / ray.Direction.Y);
            var ground = new Vector2(hit.X, hit.Z);
            (low, high) = (Vector2.Min(low, ground), Vector2.Max(high, ground));
        }

        return new Vector3(ClampAxis(focus.X, low.X, high.X, map.Width), focus.Y, ClampAxis(focus.Z, low.Y, high.Y, map.Height));
    }

    static float ClampAxis(float focus, float low, float high, float size) =>
        high - low >= size ? size / 2 - (high + low) / 2
        : focus < -low ? -low
        : Math.Min(focus, size - high);

    /// <summary>From the point that the camera follows to the camera.</summary>
    public Vector3 CameraOffset { get; set; } = new(0, 16.2f, -4.35f);

    public float OrthoSizePc { get; set; } = 11;
    public float OrthoSizeHandheld { get; set; } = 9;
}
