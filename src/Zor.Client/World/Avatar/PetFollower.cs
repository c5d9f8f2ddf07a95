/*
 * Moves and animates a pet's picture beside its owner, wholly on the client. Create loads the art,
 * and Tick, called with the frame's time, first lets Follow update position and facing, then picks
 * the animation and places the scene object. Strike only sets a facing and an end time, which
 * later Ticks read. Destroy removes the scene object.
 */
namespace Zor.Client;

/// <summary>A pet that walks behind and beside its owner. Only a picture: the server knows no place of it.</summary>
public sealed class PetFollower
{
    const int Walk = 1, Fight = 2;
    const float Behind = 1.3f, Aside = 0.7f, Settle = 0.35f, SnapDistance = 7, MinSpeed = 6, ArtScale = 0.9f;
    const double StrikeSeconds = 0.5;

    readonly SceneObject _root;
    readonly SpriteRenderer _renderer = new();
    readonly SheetPlayer _sheet;
    readonly float _scale;
    Direction8 _facing;
    bool _moving;
    double _strikeUntil;
    /// <summary>
    /// The tallest crown seen so far; it only grows, so the name does not bob with the animation.
    /// </summary>
    float _height;

    PetFollower(ushort sprite, SheetSource sheet, SceneObject parent, Vector3 start)
    {
        (Sprite, Position, _sheet) = (sprite, start, new(sheet));
        _scale = ArtScale * (PetCatalog.IsLoaded ? (float)PetCatalog.Current.SpriteScale(sprite) : 1);
        _root = new SceneObject($"Pet {sprite}", parent) { Renderer = _renderer };
    }

    public ushort Sprite { get; }
    public string Name { get; set; } = "";
    public byte Quality { get; set; }
    public Vector3 Position { get; private set; }

    /// <summary>None when the sprite is 0 or its art is missing.</summary>
    public static PetFollower? Create(ushort sprite, SceneObject parent, Vector3 start) =>
        SheetSource.Load(ArtFolder.Pet, sprite, sprite) is { } sheet ? new PetFollower(sprite, sheet, parent, start) : null;

    public void Tick(Vector3 owner, Direction8 ownerFacing, Quaternion billboard, float dt)
    {
        var strikes = Clock.Now < _strikeUntil;
        Follow(owner, ownerFacing, strikes, dt);

        int view = AvatarLayers.Dir4(_facing), last = _sheet.Source.AnimationCount - 1;
        var animation = view + 4 * (strikes ? Fight : _moving ? Walk : 0);
        // Blows start at animation 8. In a sheet of 8 the last is 7, so a blow to the left, 10, is
        // shown as standing, 2.
        if (strikes && Math.Min(animation, last) < 4 * Fight) animation = view;
        _renderer.Sprite = _sheet.Tick(animation, dt);

        _root.LocalRotation = billboard;
        _root.LocalScale = new(_scale);
        _root.LocalPosition = Position + GroundLift.Offset(billboard, _scale * GroundLift.Lowest(_renderer));
        _root.Footing = Position;
    }

    /// <summary>Turns to a target and strikes.</summary>
    public void Strike(Vector3 target)
    {
        var way = target - Position;
        // A target on the same spot gives no direction, so the facing stays.
        if (way.LengthSquared() > 1e-4f) _facing = FacingOf(way);
        _strikeUntil = Clock.Now + StrikeSeconds;
    }

    /// <summary>The point above its head where its name hangs.</summary>
    public Vector3 HeadAnchor(Camera? camera, float pad)
    {
        if (_renderer.Sprite is { } sprite) _height = MathF.Max(_height, sprite.Crown * _scale);
        return camera == null || _height <= 0 ? Position + Vector3.UnitY : Position + camera.Object.Up * (_height + pad);
    }

    public void Destroy() => _root.Destroy();

    /// <summary>
    /// Gives one of four facings, by the longer axis; a tie goes to north or south.
    /// </summary>
    public static Direction8 FacingOf(Vector3 way) => MathF.Abs(way.X) > MathF.Abs(way.Z)
        ? way.X > 0 ? Direction8.E : Direction8.W
        : way.Z > 0 ? Direction8.N : Direction8.S;

    public static Vector3 DirectionVector(Direction8 facing)
    {
        var (sin, cos) = MathF.SinCos(WorldView.Yaw(facing) * MathF.PI / 180);
        return new(sin, 0, cos);
    }

    void Follow(Vector3 owner, Direction8 ownerFacing, bool strikes, float dt)
    {
        var ahead = DirectionVector(ownerFacing);
        // With the owner looking along +Z, the goal is 0.7 towards -X and 1.3 towards -Z from the
        // owner.
        var goal = owner - Behind * ahead + Aside * new Vector3(-ahead.Z, 0, ahead.X);
        var way = new Vector3(goal.X - Position.X, 0, goal.Z - Position.Z);
        var distance = way.Length();
        // Within 0.35 of the goal the pet rests, which also keeps the division below away from
        // zero.
        _moving = distance is > Settle and <= SnapDistance;
        // Too far behind, the pet jumps to the goal and takes its height as well; ordinary steps
        // stay level.
        if (distance > SnapDistance) Position = goal;
        else if (_moving) Position += way * (MathF.Min(MathF.Max(MinSpeed, 3 * distance) * dt, distance) / distance);
        // During a strike the facing set by Strike holds, even while the pet moves.
        if (!strikes && distance <= SnapDistance) _facing = _moving ? FacingOf(way) : ownerFacing;
    }
}
