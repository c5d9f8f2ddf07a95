namespace Zor.Client;

/// <summary>The flashes of skills on those who cast them and on those whom they hit.</summary>
public sealed class SkillEffectView
{
    const int MaxLive = 48, OverEverything = 50, BehindCaster = -1, BehindLayer = 2;

    readonly List<Effect> _live = [];

    /// <summary>One animation that plays once on an entity.</summary>
    /// <param name="Height">0 at its feet, 1 at its head.</param>
    sealed record Effect(SceneObject Body, SpriteRenderer Picture, SheetPlayer Player, int Animation, EntityView View, float Height)
    {
        public float SecondsLeft;
    }

    public int Count => _live.Count;

    /// <summary>Whoever is killed by the skill stays until its effect has played.</summary>
    public void Play(SkillLevel? level, EntityView? caster, IReadOnlyList<EntityView?> targets, SceneObject root)
    {
        if (level == null) return;
        if (caster != null && level.CastSpriteId > 0)
            Spawn(level.CastSpriteId, level.CastAnimId, level.CastDirectional ? AvatarLayers.Dir4(caster.Direction) : 0, caster,
                level.CastHeight, level.CastLayer == BehindLayer ? BehindCaster : OverEverything, root);
        if (level.HitSpriteId <= 0) return;
        foreach (var target in targets)
            if (target != null)
            {
                var seconds = Spawn(level.HitSpriteId, level.HitAnimId, 0, target, level.HitHeight, OverEverything, root);
                target.DeathHoldUntil = Math.Max(target.DeathHoldUntil, Clock.Now + seconds);
            }
    }

    public void Tick(float dt, Camera? camera)
    {
        var billboard = camera?.Rotation ?? Quaternion.Identity;
        var up = camera?.Object.Up ?? Vector3.UnitY;
        for (var i = _live.Count - 1; i >= 0; i--)
        {
            var effect = _live[i];
            if ((effect.SecondsLeft -= dt) <= 0 || effect.View.Body is not { Alive: true } carrier)
            {
                effect.Body.Destroy();
                _live.RemoveAt(i);
                continue;
            }

            effect.Picture.Sprite = effect.Player.Tick(effect.Animation, dt);
            var foot = carrier.Position;
            effect.Body.LocalPosition = foot + up * (effect.View.LabelHeight * effect.Height) + Vector3.UnitY * 0.02f;
            effect.Body.LocalRotation = billboard;
            effect.Body.Footing = foot;
        }
    }

    public void Clear()
    {
        foreach (var effect in _live) effect.Body.Destroy();
        _live.Clear();
    }

    /// <summary>Gives how many seconds the effect lasts; 0 when there is none.</summary>
    /// <param name="height">A code: 2 is the middle of the body, above that the head.</param>
    float Spawn(int spriteId, int animId, int animation, EntityView view, int height, int order, SceneObject root)
    {
        if (_live.Count >= MaxLive || view.Body is not { Alive: true }
            || SheetSource.Load(ArtFolder.Skill, spriteId, animId > 0 ? animId : spriteId) is not { AnimationCount: > 0 } sheet)
            return 0;
        animation = Math.Clamp(animation, 0, sheet.AnimationCount - 1);
        var picture = new SpriteRenderer { Order = order };
        var body = new SceneObject($"Hiệu ứng chiêu {spriteId}", root) { Renderer = picture };
        var seconds = SheetPlayer.Length(sheet.Sheet, animation);
        _live.Add(new(body, picture, new(sheet), animation, view, height >= 3 ? 1 : height == 2 ? 0.5f : 0) { SecondsLeft = seconds });
        return seconds;
    }
}
