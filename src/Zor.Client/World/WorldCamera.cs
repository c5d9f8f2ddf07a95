namespace Zor.Client;

/// <summary>
/// The world may be painted at a share of the screen's resolution while windows stay sharp. All that turns world points
/// into screen points, or the other way round, goes through here.
/// </summary>
public static class WorldCamera
{
    const float LeastScale = 0.25f;

    static Camera? _camera;

    public static float Scale { get; private set; } = 1;

    public static void Attach(Camera camera, float scale)
    {
        _camera = camera;
        SetScale(scale);
    }

    /// <summary>Does nothing before there is a world to scale.</summary>
    public static void SetScale(float scale)
    {
        if (_camera == null) return;
        _camera.Resolution = Scale = Math.Clamp(scale, LeastScale, 1);
    }

    /// <summary>Pixels of the whole screen from its bottom left, and the distance before the camera.</summary>
    public static Vector3 ToScreen(Camera camera, Vector3 point) => camera.WorldToScreen(point);

    /// <summary>A point of the world in GUI units from the top left; false behind the camera.</summary>
    public static bool TryToGui(Camera camera, Vector3 point, out Vector2 gui)
    {
        var screen = ToScreen(camera, point);
        gui = UiScale.ToGuiPoint(new(screen.X, screen.Y));
        return screen.Z > 0;
    }

    public static Ray Ray(Camera camera, Vector2 screen) => camera.ScreenToRay(screen);
}
