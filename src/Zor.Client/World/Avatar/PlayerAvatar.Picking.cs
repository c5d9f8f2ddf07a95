namespace Zor.Client;

public sealed partial class PlayerAvatar
{
    /// <summary>The part of the screen that the body covers, in pixels from the bottom left; weapons and glow don't count.</summary>
    public bool TryScreenRect(Camera? camera, out Rect rect)
    {
        rect = default;
        var found = false;
        foreach (var layer in BodyLayers)
        {
            if (_renderers[layer] is not { Enabled: true, Sprite: not null } renderer || !ScreenRectOf(camera, renderer.Bounds, out var part))
                continue;
            rect = found ? Union(rect, part) : part;
            found = true;
        }

        return found;
    }

    /// <summary>Where bounds in the world lie on the screen; false when any of it is behind the camera.</summary>
    public static bool ScreenRectOf(Camera? camera, (Vector3 Min, Vector3 Max) bounds, out Rect rect)
    {
        rect = default;
        if (camera == null) return false;
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        for (var corner = 0; corner < 8; corner++)
        {
            var point = WorldCamera.ToScreen(camera, new(
                (corner & 1) == 0 ? bounds.Min.X : bounds.Max.X,
                (corner & 2) == 0 ? bounds.Min.Y : bounds.Max.Y,
                (corner & 4) == 0 ? bounds.Min.Z : bounds.Max.Z));
            if (point.Z < 0) return false;
            var flat = new Vector2(point.X, point.Y);
            (low, high) = (Vector2.Min(low, flat), Vector2.Max(high, flat));
        }

        rect = new(low, high - low);
        return true;
    }

    static Rect Union(Rect a, Rect b) => Rect.FromEdges(
        MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y), MathF.Max(a.Right, b.Right), MathF.Max(a.Bottom, b.Bottom));
}
