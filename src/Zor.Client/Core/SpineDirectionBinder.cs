namespace Zor.Client;

/// <summary>
/// Names the clip of a skeletal animation for an action and a facing. Clips exist for five facings; those to the west are
/// mirrored.
/// </summary>
public sealed class SpineDirectionBinder
{
    CharacterState _state;
    Direction8 _facing;

    public string AnimationName { get; private set; } = BuildName(CharacterState.Idle, Direction8.S);

    public bool FlipX { get; private set; }

    public void Set(CharacterState state, Direction8 facing)
    {
        if (state == _state && facing == _facing) return;
        (_state, _facing) = (state, facing);
        Rebuild();
    }

    public void Rebuild() => (FlipX, AnimationName) = (DirectionUtil.FlipX(_facing), BuildName(_state, _facing));

    public static string BuildName(CharacterState state, Direction8 facing) => state switch
    {
        CharacterState.Run => "run_" + DirectionUtil.VisualSuffix(facing),
        CharacterState.Jump => "jump_loop",
        CharacterState.Fall => "fall",
        CharacterState.Attack => "attack_01",
        CharacterState.Hit => "hit",
        CharacterState.Death => "death",
        CharacterState.Skill => "skill_01",
        _ => "idle_" + DirectionUtil.VisualSuffix(facing),
    };
}
