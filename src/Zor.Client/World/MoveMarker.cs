namespace Zor.Client;

/// <summary>The marker where a click sends the character.</summary>
public sealed class MoveMarker
{
    public void Show(Vector3 point, Vector3 from, SceneObject root)
    {
    }

    public void Tick(float dt, bool arrived)
    {
    }
}
