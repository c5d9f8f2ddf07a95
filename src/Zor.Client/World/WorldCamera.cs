namespace Zor.Client;

/// <summary>The scale at which the world is rendered.</summary>
public static class WorldCamera
{
    public static float Scale { get; private set; } = 1;

    public static void SetScale(float scale)
    {
        Scale = Math.Clamp(scale, 0.25f, 1);
        if (Camera.Main is { } camera) camera.Resolution = Scale;
    }
}
