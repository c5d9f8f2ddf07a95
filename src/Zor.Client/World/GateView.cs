namespace Zor.Client;

/// <summary>The markers of the map's gates.</summary>
public sealed class GateView
{
    public void Rebuild(MapDefinition? map, SceneObject root)
    {
    }

    public void Animate(float dt, Camera? camera)
    {
    }

    public void Clear()
    {
    }
}
