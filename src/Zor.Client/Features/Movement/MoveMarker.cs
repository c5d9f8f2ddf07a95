/*
 * Marks a walk's goal on the ground for a short time. Show places the mark, restarts its age and
 * picks an animation by the direction of the walk; Tick then has to run each frame to age it and
 * choose its picture. Without the sheet a painted ring shrinks and fades instead. Hide only
 * switches the scene object off, and the next Show uses it again while it is alive.
 */
namespace Zor.Client;

/// <summary>The mark on the ground where a click sends the character. It goes by itself, or when the character arrives.</summary>
public sealed class MoveMarker
{
    const float Lifetime = 1.2f, LeastSeconds = 0.25f, Height = 0.03f;
    const int BelowEverybody = -10, RingSize = 32;

    static readonly Quaternion Flat = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI / 2);

    static Sprite? _ring;

    readonly SpriteRenderer _picture = new() { Order = BelowEverybody };
    SceneObject? _body;
    SheetPlayer? _player;
    int _animation, _clicks;
    /// <summary>
    /// Starts at the full lifetime; Show sets it to 0.
    /// </summary>
    float _age = Lifetime;

    /// <summary>What marks the place while there is no art of it.</summary>
    public static Sprite Ring => _ring is { Alive: true } ? _ring : _ring = Sprite.Whole(PaintRing(), ArtLibrary.PixelsPerUnit);

    /// <param name="from">Where the character stands: the mark points away from there.</param>
    public void Show(Vector3 point, Vector3 from, SceneObject root)
    {
        if (_body is not { Alive: true })
            _body = new SceneObject("Dấu chân", root) { Renderer = _picture, LocalRotation = Flat };
        _body.LocalPosition = point with { Y = Height };
        // The ring shrinks the body in Tick, and the sheet never sets a scale, so an earlier ring
        // would leave it small.
        _body.LocalScale = Vector3.One;
        _body.Active = true;
        _age = 0;

        float dx = point.X - from.X, dz = point.Z - from.Z;
        // The longer axis decides, and a tie goes to Z. From (0, 0) to X 3, Z 1 gives 6, then 7 at
        // the next such click if its turn is odd.
        var direction = MathF.Abs(dx) > MathF.Abs(dz) ? dx < 0 ? 4 : 6 : dz > 0 ? 0 : 2;
        // Each direction has two variants that take turns.
        _animation = direction + _clicks++ % 2;
        _player = SheetSource.Load(ArtFolder.UiInGame, "mousepoint", "mousepoint") is { } sheet ? new(sheet) : null;
    }

    public void Tick(float dt, bool arrived)
    {
        if (_body is not { Active: true }) return;
        _age += dt;
        // Arrival counts only after LeastSeconds, so a click close by still shows the mark for a
        // moment.
        if (_age >= Lifetime || arrived && _age > LeastSeconds)
        {
            Hide();
            return;
        }

        if (_player != null)
        {
            (_picture.Sprite, _picture.Color) = (_player.Tick(_animation, dt), Color.White);
            return;
        }

        var age = _age / Lifetime;
        (_picture.Sprite, _picture.Color) = (Ring, Color.White.WithAlpha(1 - age));
        // From 1.2 down to 0.5; halfway through its life the ring has scale 0.85 and half its
        // alpha.
        _body.LocalScale = new(1.2f - 0.7f * age);
    }

    public void Hide()
    {
        if (_body != null) _body.Active = false;
    }

    static Texture PaintRing()
    {
        const float Middle = (RingSize - 1) / 2f;
        var gold = Color.FromBytes(255, 240, 150, 230).ToRgba();
        var rows = new uint[RingSize * RingSize];
        for (var i = 0; i < rows.Length; i++)
        {
            // The distance from the middle at 15.5, as a share of it: the band lies about 11.2 to
            // 14.7 pixels out, the dot within 2.8. Other pixels stay 0.
            var radius = Vector2.Distance(new(i % RingSize, i / RingSize), new(Middle)) / Middle;
            if (radius is > 0.72f and < 0.95f or < 0.18f) rows[i] = gold;
        }

        return Texture.FromRgba(RingSize, RingSize, rows, TextureFilter.Point);
    }
}
