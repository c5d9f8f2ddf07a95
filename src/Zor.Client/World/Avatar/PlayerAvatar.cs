namespace Zor.Client;

/// <summary>The layered picture of a player on the body of its entity.</summary>
public sealed partial class PlayerAvatar
{
    const float WorldScale = 0.9f, HeightScale = 0.9f;
    const float HoverPoints = 10, BobPoints = 2, ShadowShrink = 0.08f, ShadowHeight = 0.02f;

    /// <summary>The layers that one clicks on.</summary>
    static readonly int[] BodyLayers = [AvatarLayers.Head, AvatarLayers.Hair, AvatarLayers.Armor, AvatarLayers.Leg, AvatarLayers.Dead];

    static readonly Quaternion Flat = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI / 2);

    readonly AvatarLayers _layers;
    readonly SceneObject _body, _root;
    readonly Vector3 _bodyScale;
    readonly SpriteRenderer?[] _renderers = new SpriteRenderer?[AvatarLayers.Count];
    readonly SheetPlayer?[] _players = new SheetPlayer?[AvatarLayers.Count];
    SceneObject? _shadow;
    ushort _mount;
    float _lowest, _top, _liftPoints;

    PlayerAvatar(AvatarLayers layers, SceneObject body, Vector3 bodyScale)
    {
        (_layers, _body, _bodyScale) = (layers, body, bodyScale);
        _root = new SceneObject(WorldView.SpriteChild, body) { LocalScale = Vector3.One / bodyScale, SortingGroup = 0 };
        RestartLayers();
    }

    /// <summary>How far the drawn figure reaches above the ground point, for labels.</summary>
    public float Height => (_top + _liftPoints / ArtLibrary.PixelsPerUnit) * WorldScale * HeightScale;

    /// <summary>None while there is no art of players.</summary>
    public static PlayerAvatar? Build(SceneObject body, Vector3 bodyScale, AvatarLook look) =>
        AvatarLayers.Resolve(look) is { } layers ? new PlayerAvatar(layers, body, bodyScale) : null;

    /// <summary>Mounts, changes the mount, or dismounts for 0.</summary>
    public void SetMount(ushort sprite)
    {
        if (!_root.Alive || sprite == _mount) return;
        _shadow?.Destroy();
        _shadow = null;
        _liftPoints = 0;
        _mount = _layers.SetMount(sprite) ? sprite : (ushort)0;
        RestartLayers();
        if (_layers.Wings)
            _shadow = new SceneObject("WingShadow", _body) { Renderer = new SpriteRenderer { Sprite = WingShadow.Sprite, Order = -1 } };
    }

    /// <summary>Shows the next moment; called once a frame.</summary>
    public void Animate(CharacterState state, bool alive, Direction8 facing, Quaternion billboard, float dt)
    {
        int action = _layers.ActionFor(state, alive), direction = AvatarLayers.Dir4(facing);
        if (_layers.Wings && action == AvatarLayers.Walk && direction < AvatarLayers.Left) action = AvatarLayers.Stand;
        for (var i = 0; i < _renderers.Length; i++)
        {
            if (_renderers[i] is not { } renderer) continue;
            // What was hidden comes back together with the others' first frame.
            if (!renderer.Enabled) _players[i]?.Rewind();
            renderer.Enabled = false;
        }

        (_lowest, _top) = (0, 0);
        var order = _layers.OrderFor(action, direction);
        for (var i = 0; i < order.Length; i++) ShowLayer(order[i], i, action, direction, dt);
        Place(billboard);
    }

    /// <summary>How far a layer's animation has come, from 0 to 1.</summary>
    internal float PhaseOf(int layer) => _players[layer]?.Phase ?? 0;

    /// <summary>Prepares the frames of standing and walking, so that the first steps don't stall: one direction of a layer in each frame.</summary>
    public IEnumerator WarmUp()
    {
        for (var direction = 0; direction < 4; direction++)
            for (var layer = 0; layer < AvatarLayers.Count; layer++)
            {
                if (!_root.Alive)
                    yield break;
                if (_layers[layer] is not { } source) continue;
                source.WarmUp(_layers.AnimationOf(layer, AvatarLayers.Stand, direction));
                source.WarmUp(_layers.AnimationOf(layer, AvatarLayers.Walk, direction));
                yield return null;
            }
    }

    public void Destroy()
    {
        _shadow?.Destroy();
        _root.Destroy();
    }

    /// <summary>All layers start together: one that came later would be out of step with the others.</summary>
    void RestartLayers()
    {
        for (var layer = 0; layer < AvatarLayers.Count; layer++)
        {
            _players[layer] = _layers[layer] is { } sheet ? new SheetPlayer(sheet) : null;
            if (_players[layer] != null && _renderers[layer] == null)
                _renderers[layer] = new SpriteRenderer { Enabled = false };
            if (_renderers[layer] is { Object: null } renderer)
                _ = new SceneObject($"Lớp {layer}", _root) { Renderer = renderer };
        }
    }

    void ShowLayer(int layer, int place, int action, int direction, float dt)
    {
        var animation = _layers.AnimationOf(layer, action, direction);
        if (_renderers[layer] is not { Object: { } part } renderer || _players[layer] is not { } player || animation < 0)
            return;
        // Whoever flies sideways keeps still but for the wings.
        var still = _layers.Wings && action == AvatarLayers.Walk && layer != AvatarLayers.Mount;
        var sprite = still ? player.Source.FirstFrame(animation) : player.Tick(animation, dt);
        if (sprite == null) return;
        var bounds = sprite.Bounds;
        var scale = _layers.LayerScale(layer, action, direction);
        var at = new Vector2(_layers.NudgeX(layer, action, direction), _layers.NudgeY(layer, action, direction)) / ArtLibrary.PixelsPerUnit;
        // Scaled about the middle of its lower edge.
        at += (1 - scale) * new Vector2(bounds.X + bounds.Width / 2, bounds.Y);
        float spin = 0;
        if (layer == AvatarLayers.Weapon && _layers.SpinsFan(action) && FanSpin.Hub(player) is { } hub)
        {
            spin = FanSpin.Angle(direction);
            at += scale * (hub - Turn(hub, spin));
        }

        part.LocalPosition = new(at, 0);
        part.LocalScale = new(scale, scale, 1);
        part.LocalRotation = spin == 0 ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(Vector3.UnitZ, spin);
        (renderer.Sprite, renderer.Order, renderer.Enabled) = (sprite, place, true);
        _lowest = MathF.Min(_lowest, bounds.Y);
        // A blow swings the weapon high above the head, and the name would stay up there.
        if (!AvatarLayers.IsBlow(action)) _top = MathF.Max(_top, sprite.Crown);
    }

    /// <summary>Stands the figure on the ground, or lets it hover on its wings.</summary>
    void Place(Quaternion billboard)
    {
        var undo = GroundLift.UndoBodyScale(_bodyScale, billboard, out var vertical);
        vertical *= WorldScale * HeightScale;
        var beat = _layers.Wings ? MathF.Cos(MathF.Tau * PhaseOf(AvatarLayers.Mount)) : 0;
        _liftPoints = _layers.Wings ? HoverPoints + BobPoints * beat : 0;

        var ground = _body.Position;
        _root.Rotation = billboard;
        _root.LocalScale = undo * new Vector3(WorldScale, WorldScale * HeightScale, WorldScale);
        _root.Position = ground + GroundLift.Offset(billboard, vertical * _lowest)
            + Vector3.Transform(Vector3.UnitY, billboard) * (vertical * _liftPoints / ArtLibrary.PixelsPerUnit);
        _root.Footing = ground;
        if (_shadow == null) return;
        var size = (1 - ShadowShrink * beat) * WorldScale;
        _shadow.Rotation = Flat;
        _shadow.Position = ground + Vector3.UnitY * ShadowHeight;
        _shadow.LocalScale = new(size / _bodyScale.X, size / _bodyScale.Z, 1);
    }

    static Vector2 Turn(Vector2 point, float angle) => Vector2.Transform(point, Matrix3x2.CreateRotation(angle));
}
