namespace Zor.Client;

/// <summary>The markers of what quests gather on this map.</summary>
public sealed class QuestSpotView
{
    public void Sync(string mapKey, IReadOnlyList<QuestDefinition> quests, SceneObject root)
    {
    }

    public void Animate(float dt, Camera? camera)
    {
    }

    public void Clear()
    {
    }
}
