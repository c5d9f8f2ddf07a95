namespace Zor.Client;

/// <summary>The bodies and labels of the map's NPCs.</summary>
public sealed class NpcView
{
    public void Rebuild(string mapKey, IReadOnlyList<NpcDefinition>? npcs, SceneObject root)
    {
    }

    public void Animate(float dt, Camera? camera)
    {
    }

    /// <summary>The nearest NPC whose body is under a screen point.</summary>
    public NpcDefinition? BodyAt(Camera camera, Vector2 screen) => null;

    /// <summary>The NPC whose label is under a GUI point.</summary>
    public NpcDefinition? LabelAt(Vector2 point) => null;

    public void Clear()
    {
    }
}
