namespace Zor.Client;

/// <summary>The effects of skills on casters and targets.</summary>
public sealed class SkillEffectView
{
    public void Play(SkillLevel? level, EntityView? caster, IReadOnlyList<EntityView?> targets, SceneObject root)
    {
    }

    public void Tick(float dt, Camera? camera)
    {
    }

    public void Clear()
    {
    }
}
