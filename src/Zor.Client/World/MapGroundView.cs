namespace Zor.Client;

/// <summary>The baked picture of the map's ground.</summary>
public sealed class MapGroundView : IDisposable
{
    public float Width { get; private set; }
    public float Height { get; private set; }
    public Texture? Texture { get; private set; }

    /// <summary>The map's flat picture with decoration and buildings; safe on any thread.</summary>
    public static Pixels? BakePixels(MapDefinition map) => null;

    /// <summary>True when there is ground art to show.</summary>
    public bool Show(MapDefinition? map, SceneObject root) => false;

    public void Animate(float dt, Camera? camera)
    {
    }

    public void Dispose()
    {
    }
}
