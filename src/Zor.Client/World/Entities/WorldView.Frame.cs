namespace Zor.Client;

public sealed partial class WorldView
{
    /// <summary>How fast bodies close up to where the server has them.</summary>
    const float EaseSpeed = 12;

    /// <summary>How a monster glows while it draws breath for a stroke: whoever sees it in time can step back.</summary>
    static readonly Color CastGlow = new(1, 0.45f, 0.4f);

    /// <summary>Moves, turns and animates every body. The own one stands where the client predicts it.</summary>
    public void Interpolate(float dt, int myEntityId, Vector3 myPosition, Direction8 myFacing, bool moving)
    {
        var billboard = Camera.Main?.Rotation ?? GroundLift.DefaultTilt;
        DressNext(billboard);
        var ease = Math.Clamp(dt * EaseSpeed, 0, 1);
        foreach (var view in All)
        {
            if (view.Body is not { Alive: true } body) continue;
            var mine = myEntityId != 0 && view.EntityId == myEntityId;
            var facing = mine ? myFacing : view.Direction;
            body.LocalPosition = mine ? myPosition : Vector3.Lerp(body.LocalPosition, view.ServerPosition, ease);
            body.LocalRotation = Quaternion.Slerp(body.LocalRotation, Turned(facing), ease);

            var state = view.ShownState;
            // The server learns later than the player's own eyes that the character walks or stands.
            if (mine) state = moving ? CharacterState.Run : state == CharacterState.Run ? CharacterState.Idle : state;
            Animate(view, state, facing, billboard, dt);
            view.Pet?.Tick(body.LocalPosition, facing, billboard, dt);
        }

        TickDying(billboard, dt);
    }

    static void Animate(EntityView view, CharacterState state, Direction8 facing, Quaternion billboard, float dt)
    {
        view.Avatar?.Animate(state, view.IsAlive, facing, billboard, dt);
        if (view.Figure is not { Object: { } picture } figure || view.Sheet is not { } sheet) return;
        var action = state switch
        {
            CharacterState.Attack or CharacterState.Skill => SheetAnimation.Attack,
            CharacterState.Run => SheetAnimation.Walk,
            _ => SheetAnimation.Stand,
        };
        figure.Sprite = sheet.Tick(SheetAnimation.For(action, facing, view.IsAlive, sheet.Source.AnimationCount), dt);
        figure.Color = Clock.Now < view.CastUntil && view.IsAlive ? Color.Lerp(Color.White, CastGlow, 0.5f + 0.5f * (float)Math.Sin(10 * Clock.Now)) : Color.White;
        var ground = view.Body!.LocalPosition;
        picture.Rotation = billboard;
        picture.LocalScale = GroundLift.UndoBodyScale(BodyScale, billboard, out var vertical) * view.Scale;
        picture.Position = ground + GroundLift.Offset(billboard, GroundLift.Lowest(figure) * vertical * view.Scale);
        picture.Footing = ground;
    }

    /// <summary>The dead go on lying there until their time has come, then they shrink away.</summary>
    void TickDying(Quaternion billboard, float dt)
    {
        for (var i = _dying.Count - 1; i >= 0; i--)
        {
            var (view, until) = _dying[i];
            var left = 1 - (float)(Clock.Now - until) / DeathFadeSeconds;
            if (view.Body is { Alive: true } body && left > 0)
            {
                if (left >= 1) Animate(view, view.ShownState, view.Direction, billboard, dt);
                else body.LocalScale = BodyScale * left;
                continue;
            }

            Recycle(view);
            _dying.RemoveAt(i);
        }
    }
}
