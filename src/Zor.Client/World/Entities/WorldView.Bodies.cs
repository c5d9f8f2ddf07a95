using System.Diagnostics;

namespace Zor.Client;

public sealed partial class WorldView
{
    const string Heading = "Huong";
    const float DeathFadeSeconds = 0.35f;

    /// <summary>How much of a frame dressing newcomers may take, beside the last of them.</summary>
    const double DressingMs = 3;

    static readonly Vector3 BodyScale = new(0.7f, 0.9f, 0.7f);
    static readonly Color PlayerColor = new(0.25f, 0.6f, 0.9f), MonsterColor = new(0.8f, 0.25f, 0.2f), DeadColor = new(0.3f, 0.3f, 0.32f);

    readonly Stack<SceneObject> _pool = [];

    /// <summary>Entities that are gone but whose bodies are still seen.</summary>
    readonly List<Dying> _dying = [];

    /// <summary>Entities whose sheets are being read.</summary>
    readonly List<(EntityView View, Task Reading)> _undressed = [];

    /// <param name="Until">When the body begins to shrink.</param>
    readonly record struct Dying(EntityView View, double Until);

    public int PooledCount => _pool.Count;

    /// <summary>Destroys all bodies and forgets all entities.</summary>
    public void Reset()
    {
        foreach (var view in All)
        {
            view.Pet?.Destroy();
            view.Body?.Destroy();
            view.Body = null;
        }

        foreach (var (view, _) in _dying) view.Body?.Destroy();
        foreach (var body in _pool) body.Destroy();
        _byId.Clear();
        All.Clear();
        _undressed.Clear();
        _dying.Clear();
        _pool.Clear();
    }

    public void Dispose() => Reset();

    void RentBody(EntityView view)
    {
        if (!_pool.TryPop(out var body)) body = MakeBody();
        body.Name = $"{view.Name} #{view.EntityId}";
        body.Active = true;
        body.LocalPosition = view.ServerPosition;
        body.LocalRotation = Turned(view.Direction);
        body.Owner = view;
        body.Renderer!.Color = LivingColor(view);
        view.Body = body;
    }

    /// <summary>A capsule with a nose to show its facing. It is seen only while art is missing, but it is what one clicks on.</summary>
    SceneObject MakeBody()
    {
        var body = new SceneObject("", root)
        {
            LocalScale = BodyScale,
            Renderer = new ShapeRenderer(Shape.Capsule),
            Collider = new Capsule(default),
        };
        _ = new SceneObject(Heading, body)
        {
            LocalPosition = new(0, 0, 0.75f),
            LocalScale = new(0.25f, 0.25f, 0.9f),
            Renderer = new ShapeRenderer(Shape.Cube),
        };
        return body;
    }

    /// <summary>Takes off all that belonged to the entity, so that the next one finds a clean body.</summary>
    void Recycle(EntityView view)
    {
        if (view.Body is not { Alive: true } body) return;
        view.Avatar?.Destroy();
        view.Figure?.Object?.Destroy();
        (view.Avatar, view.Figure, view.Sheet, view.Body) = (null, null, null, null);
        ShowPlaceholder(body, true);
        body.Active = false;
        body.LocalScale = BodyScale;
        body.Owner = null;
        _pool.Push(body);
    }

    /// <summary>Reads the sheets of an entity on a worker. It is dressed when they are there, so that a crowd never stops the game.</summary>
    void DressLater(EntityView view)
    {
        ShowPlaceholder(view.Body!, false);
        var look = AvatarLook.Of(view);
        _undressed.Add((view, Task.Run(() =>
        {
            if (view.Kind == EntityKind.Player) AvatarLayers.Resolve(look)?.SetMount(view.MountId);
            else SheetOf(view);
        })));
    }

    void DressNext(Quaternion billboard)
    {
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < _undressed.Count && Stopwatch.GetElapsedTime(start).TotalMilliseconds < DressingMs;)
        {
            var (view, reading) = _undressed[i];
            if (!reading.IsCompleted)
            {
                i++;
                continue;
            }

            _undressed.RemoveAt(i);
            if (view.Body == null) continue;
            Dress(view);
            // Its first frames are baked here, where the time is watched.
            Animate(view, view.ShownState, view.Direction, billboard, 0);
        }
    }

    static SheetSource? SheetOf(EntityView view) =>
        SheetSource.Load(view.Kind == EntityKind.Monster ? ArtFolder.Monster : ArtFolder.Npc, view.SpriteId, view.AnimId);

    static void Dress(EntityView view)
    {
        var body = view.Body!;
        if (view.Kind == EntityKind.Player)
        {
            view.Avatar = PlayerAvatar.Build(body, BodyScale, AvatarLook.Of(view));
            view.Avatar?.SetMount(view.MountId);
        }
        else if (SheetOf(view) is { } sheet)
        {
            view.Sheet = new SheetPlayer(sheet);
            view.Figure = new SpriteRenderer();
            _ = new SceneObject(SpriteChild, body) { Renderer = view.Figure };
        }

        ShowPlaceholder(body, view.Avatar == null && view.Figure == null);
    }

    static void ShowPlaceholder(SceneObject body, bool shown)
    {
        body.Renderer!.Enabled = shown;
        body.Find(Heading)!.Renderer!.Enabled = shown;
    }

    static void PaintBody(EntityView view)
    {
        if (view.Body?.Renderer is { } capsule) capsule.Color = view.IsAlive ? LivingColor(view) : DeadColor;
    }

    static Color LivingColor(EntityView view) => view.Kind == EntityKind.Monster ? MonsterColor : PlayerColor;

    static Quaternion Turned(Direction8 facing) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, Yaw(facing) * MathF.PI / 180);
}
