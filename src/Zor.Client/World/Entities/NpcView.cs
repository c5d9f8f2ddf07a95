using System.Diagnostics;

namespace Zor.Client;

/// <summary>The people of the map, who come from the catalog and not from the server.</summary>
public sealed partial class NpcView
{
    const float BodyHeight = 2.2f, BodyRadius = 0.45f;

    /// <summary>How much of a frame dressing people may take, beside the last of them.</summary>
    const double DressingMs = 5;

    static readonly Vector3 BodyScale = new(0.9f, 1.1f, 0.9f);
    static readonly Color NpcColor = Color.FromBytes(247, 234, 0);

    readonly List<Person> _people = [];
    SceneObject? _root;

    /// <summary>A worker reads the sheets; until then nobody is seen.</summary>
    Task? _reading;

    /// <summary>How many are to be seen already.</summary>
    int _dressed;
    string _mapKey = "";

    /// <summary>An NPC where it stands; picture and player are missing while a capsule stands in for them.</summary>
    sealed class Person(NpcDefinition npc, SceneObject body)
    {
        public readonly NpcDefinition Npc = npc;
        public readonly SceneObject Body = body;
        public readonly Vector3 Anchor = new((float)npc.X, 0, (float)npc.Y);
        public SpriteRenderer? Picture;
        public SheetPlayer? Player;

        /// <summary>The tallest that it was ever drawn.</summary>
        public float LabelHeight;

        /// <summary>Where its name was drawn last, in GUI units.</summary>
        public Rect Label;
    }

    public IEnumerable<NpcDefinition> Npcs => _people.Select(person => person.Npc);

    /// <summary>The same people stay where they are; after a change of language they are others.</summary>
    public void Rebuild(string mapKey, IReadOnlyList<NpcDefinition>? npcs, SceneObject root)
    {
        if (npcs != null && mapKey.Length > 0 && mapKey == _mapKey && root == _root && npcs.SequenceEqual(Npcs)) return;
        Clear();
        if (npcs == null) return;
        (_mapKey, _root) = (mapKey, root);
        foreach (var npc in npcs) _people.Add(Place(npc, root));
        _reading = Task.Run(() =>
        {
            foreach (var npc in npcs) SheetOf(npc);
        });
    }

    public void Animate(float dt, Camera? camera)
    {
        if (_reading is { IsCompleted: true }) DressNext();
        var billboard = camera?.Rotation ?? GroundLift.DefaultTilt;
        var size = GroundLift.UndoBodyScale(BodyScale, billboard, out var vertical);
        foreach (var person in _people)
        {
            if (person.Picture is not { Object: { } figure } picture || person.Player is not { } player) continue;
            picture.Sprite = player.Tick(Standing(player.Source), dt);
            figure.Rotation = billboard;
            figure.LocalScale = size;
            figure.Position = person.Anchor + GroundLift.Offset(billboard, vertical * GroundLift.Lowest(picture));
            figure.Footing = person.Anchor;
        }
    }

    /// <summary>The nearest NPC whose picture is under a screen point.</summary>
    /// <param name="pad">How far beside the picture still counts, in pixels.</param>
    public NpcDefinition? BodyAt(Camera? camera, Vector2 screen, float pad, out float depth)
    {
        depth = float.MaxValue;
        NpcDefinition? nearest = null;
        foreach (var person in _people)
        {
            var seen = person.Picture is { Sprite: not null } picture ? picture : person.Body.Renderer!;
            if (!person.Body.Active || !PlayerAvatar.ScreenRectOf(camera, seen.Bounds, out var rect) || !rect.Grown(pad).Contains(screen))
                continue;
            var distance = Vector3.Dot(camera!.Object.Forward, person.Anchor - camera.Position);
            if (distance < depth) (depth, nearest) = (distance, person.Npc);
        }

        return nearest;
    }

    /// <summary>The NPC whose name is under a GUI point.</summary>
    public NpcDefinition? LabelAt(Vector2 point, float pad = 0)
    {
        foreach (var person in _people)
            if (person.Label.Width > 0 && person.Label.Grown(pad).Contains(point)) return person.Npc;
        return null;
    }

    public NpcDefinition? NpcFor(SceneObject body) => body.Owner as NpcDefinition;

    public void Clear()
    {
        foreach (var person in _people) person.Body.Destroy();
        _people.Clear();
        (_mapKey, _root, _reading, _dressed) = ("", null, null, 0);
    }

    static Person Place(NpcDefinition npc, SceneObject root)
    {
        var body = new SceneObject("NPC " + npc.Key, root)
        {
            LocalScale = BodyScale,
            Renderer = new ShapeRenderer(Shape.Capsule) { Color = NpcColor, Enabled = false },
            Owner = npc,
            Collider = new Capsule(default, BodyHeight / BodyScale.Y, BodyRadius / BodyScale.X),
        };
        var person = new Person(npc, body);
        body.LocalPosition = person.Anchor + Vector3.UnitY * (BodyHeight / 2);
        return person;
    }

    static int Standing(SheetSource sheet) => SheetAnimation.For(SheetAnimation.Stand, Direction8.S, true, sheet.AnimationCount);

    static SheetSource? SheetOf(NpcDefinition npc) => SheetSource.Load(ArtFolder.Npc, npc.SpriteId, npc.AnimId);

    /// <summary>A first frame has to be cut out of its sheet, and a town has a dozen people.</summary>
    void DressNext()
    {
        var start = Stopwatch.GetTimestamp();
        while (_dressed < _people.Count && Stopwatch.GetElapsedTime(start).TotalMilliseconds < DressingMs) Dress(_people[_dressed++]);
    }

    static void Dress(Person person)
    {
        if (SheetOf(person.Npc) is not { } sheet)
        {
            person.Body.Renderer!.Enabled = true;
            return;
        }

        (person.Picture, person.Player) = (new SpriteRenderer(), new SheetPlayer(sheet));
        person.Picture.Sprite = person.Player.Tick(Standing(sheet), 0);
        _ = new SceneObject(WorldView.SpriteChild, person.Body) { Renderer = person.Picture };
    }
}
