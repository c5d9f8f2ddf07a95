namespace Zor.Client;

/// <summary>The ring below the current target: red for enemies, blue for others, as wide as the target is drawn.</summary>
public sealed class TargetMarker
{
    const int BelowEverybody = -9, PlayerSize = 1, RidingSize = 2;

    static readonly string[] Hostile = ["rselectMini", "rselectSmall", "rselectMiddle", "rselectMax"];
    static readonly string[] Friendly = ["bselectMini", "bselectSmall", "bselectMiddle", "bselectMax"];

    /// <summary>The widest picture, in base pixels, that each ring but the last fits around.</summary>
    static readonly int[] FitsBodyUpTo = [22, 40, 80];

    readonly SpriteRenderer _picture = new() { Order = BelowEverybody };
    SceneObject? _body;
    SheetPlayer? _player;
    EntityView? _target;
    bool _hostile, _isDressed;

    public void Tick(EntityView? target, bool hostile, float dt, Camera? camera, SceneObject root)
    {
        if (target?.Body is not { Alive: true } standing)
        {
            Hide();
            return;
        }

        if (_body is not { Alive: true }) _body = new SceneObject("Vòng mục tiêu", root) { Renderer = _picture };
        // The ring keeps its size while the target moves, so it doesn't pulse with every step. A newcomer's art is still being read.
        var isDressed = target.Figure?.Sprite != null;
        if (target != _target || hostile != _hostile || isDressed != _isDressed)
        {
            (_target, _hostile, _isDressed) = (target, hostile, isDressed);
            var name = (hostile ? Hostile : Friendly)[SizeFor(target)];
            _player = SheetSource.Load(ArtFolder.UiInGame, name, name) is { } sheet ? new(sheet) : null;
        }

        _picture.Sprite = _player?.Tick(0, dt);
        _body.Active = _picture.Sprite != null;
        if (_picture.Sprite is not { } ring) return;
        var billboard = camera?.Rotation ?? GroundLift.DefaultTilt;
        var middle = Vector3.Transform(new Vector3(ring.Bounds.Center, 0), billboard);
        _body.LocalRotation = billboard;
        _body.LocalPosition = standing.Position - middle;
        _body.Footing = standing.Position;
    }

    public void Hide()
    {
        _target = null;
        if (_body != null) _body.Active = false;
    }

    /// <summary>Which of the four rings suits an entity.</summary>
    public static int SizeFor(EntityView target)
    {
        if (target.Kind == EntityKind.Player) return target.MountId != 0 ? RidingSize : PlayerSize;
        if (target.Figure?.Sprite is not { } sprite) return PlayerSize;
        var width = sprite.Size.X * target.Scale * ArtLibrary.PixelsPerUnit;
        var size = Array.FindIndex(FitsBodyUpTo, most => width <= most);
        return size < 0 ? FitsBodyUpTo.Length : size;
    }
}
