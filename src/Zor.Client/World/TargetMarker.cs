namespace Zor.Client;

/// <summary>The ring under the current target.</summary>
public sealed class TargetMarker
{
    public void Tick(EntityView? target, bool hostile, float dt, Camera? camera, SceneObject root)
    {
    }
}
