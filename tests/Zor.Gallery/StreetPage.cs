/*
 * Runs a piece of the game without a server: it makes up spawn and state packets and feeds them to
 * the client's own views. Open builds the camera, the world and the text canvas, and Enter fills
 * them for the chosen map; Draw calls Enter again when another map is picked. Tick moves everyone
 * through Walk, advances the views, lets Strike fire at intervals and writes the labels last.
 * _center, set by Enter, is the point that the camera, the walkers and the monsters are placed
 * around, and _blows decides who strikes whom and with what.
 */
using System.Numerics;
using Zor.Client;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Gallery;

/// <summary>A town as the game shows it: its ground and houses, its people and gates, players with every weapon who walk around a house, monsters under fire, and pets.</summary>
sealed class StreetPage() : Page("Street")
{
    static readonly Vector3 Offset = new(0, 16.2f, -4.35f);
    static readonly string[] Maps = ["LongThanh", "MaThanh", "RungTrucXanh", "HapCocPhongLoi", "DiaCungTang1"];
    /// <summary>One of each weapon type, then one on a horse and one on wings.</summary>
    static readonly (ushort Armor, ushort Hat, ushort Weapon, ushort Mount)[] Players =
        [(0, 0, 1, 0), (2, 1, 12, 0), (6, 5, 20, 0), (30, 29, 25, 0), (42, 41, 30, 0), (18, 17, 38, 0), (49, 0, 46, 0), (10, 9, 10, 201), (58, 0, 0, 204)];

    readonly MapGroundView _ground = new();
    readonly NpcView _npcs = new();
    readonly GateView _gates = new();
    readonly FloatingText _floating = new();
    readonly SkillEffectView _effects = new();
    readonly TargetMarker _ring = new();
    readonly MoveMarker _mark = new();
    SkillLevel[] _skills = [];
    CanvasRoot? _canvas;
    WorldBand? _band;
    double _nextBlow;
    /// <summary>
    /// Counts up with each strike; target, caster, skill and numbers are taken from it by
    /// remainders, so the show runs in a fixed order.
    /// </summary>
    int _blows;
    bool _atGate;
    /// <summary>In milliseconds, since the map was entered.</summary>
    double _longestFrame;
    SceneObject? _root;
    WorldView? _world;
    Camera? _camera;
    Vector3 _center;
    int _map;
    bool _still;

    public override void Open()
    {
        SampleWorld.Load();
        _root = new SceneObject("World");
        // The angle follows from Offset, so the camera looks at the point it is offset from:
        // atan2(16.2, 4.35) is about 75 degrees.
        _camera = Camera.Main = new Camera { Size = 11, ClearColor = Color.Black, Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.Atan2(Offset.Y, -Offset.Z)) };
        _world = new WorldView(_root);
        _canvas = new CanvasRoot("World text", 0);
        _band = new WorldBand(_canvas);
        // Levels that share both sprites would look the same, so one of each pair is kept. Strike
        // takes a remainder by the length, so at least one level must have a hit sprite.
        _skills = [.. SkillCatalogs.Skills!.All.SelectMany(skill => skill.Levels).Where(level => level.HitSpriteId > 0).DistinctBy(level => (level.CastSpriteId, level.HitSpriteId))];
        Enter();
    }

    public override void Close()
    {
        _world?.Dispose();
        _npcs.Clear();
        _gates.Clear();
        _effects.Clear();
        _ground.Dispose();
        _canvas?.Destroy();
        _root?.Destroy();
        Camera.Main = null;
    }

    public override void Tick()
    {
        // Both fields are set by Open; before that there is nothing to move.
        if (_camera == null || _world == null) return;
        var dt = (float)Clock.Delta;
        _longestFrame = Math.Max(_longestFrame, Clock.Delta * 1000);
        // _still stops only the new positions; animation, strikes and labels go on.
        for (var i = 0; i < _world.All.Count && !_still; i++) Walk(_world.All[i], i);
        _world.Interpolate(dt, 0, default, default, false);
        _npcs.Animate(dt, _camera);
        _ground.Animate(dt, _camera);
        _gates.Animate(dt, _camera);
        // With _atGate on, the map must have at least one gate, as the first is taken without a
        // check.
        var gate = MapCatalog.Current.TryGet(Maps[_map], out var map) && _atGate ? map.Gates[0] : null;
        _camera.Position = (gate == null ? _center : new Vector3((float)gate.X + 6, 0, (float)gate.Y)) + Offset;
        if (Clock.Now > _nextBlow) Strike();
        // Every four blows move on to the next monster: blows 0 to 3 give 100, 4 to 7 give 101,
        // and 16 is back at 100. The ring's hostile flag flips at the same step.
        var target = _world.Get(100 + _blows / 4 % 4);
        _ring.Tick(target, hostile: _blows % 8 < 4, dt, _camera, _root!);
        _effects.Tick(dt, _camera);
        _mark.Tick(dt, arrived: false);
        DrawLabels(_camera, _world);
    }

    /// <summary>A skill from someone at one of the monsters, and the numbers that fly from it.</summary>
    void Strike()
    {
        // Counted from now and not from the last due time, so a long frame is followed by one blow
        // and not by a burst.
        _nextBlow = Clock.Now + 0.45;
        _blows++;
        var target = _world!.Get(100 + _blows / 4 % 4)!;
        var caster = _world.Get(1 + _blows % Players.Length)!;
        _effects.Play(_skills[_blows % _skills.Length], caster, [target], _root!);
        var head = WorldView.HeadAnchor(target, _camera, 0.6f);
        // The amount runs from 7 to 4006 and the sideways shift is -20, 0 or 20. Blow 1 gives kind
        // 2, the number 144 and no shift; every fifth blow is critical.
        _floating.AddNumber(head, (HitNumber)(1 + _blows % 3), _blows * 137 % 4000 + 7, Clock.Now, critical: _blows % 5 == 0, _blows % 3 * 20 - 20);
        if (_blows % 7 == 0) _floating.Add(head, "Trượt", Color.White, Clock.Now);
        _mark.Show(_center + new Vector3(_blows % 4 * 3 - 5, 0, -4), _center, _root!);
    }

    void DrawLabels(Camera camera, WorldView world)
    {
        _canvas!.ScaleFactor = UiScale.Factor;
        // Begin and End enclose all the text of one tick; gates, people, names and numbers share
        // the band.
        _band!.Begin();
        _gates.DrawLabels(camera, 10, _band);
        _npcs.DrawLabels(camera, npc => (NpcQuestMark)(npc.Key.Length % 5), _band);
        foreach (var view in world.All)
            if (WorldCamera.TryToGui(camera, WorldView.HeadAnchor(view, camera, 0.35f), out var point))
                _band.Text(new Rect(point.X - 70, point.Y - 18, 140, 18), view.Name, 14, Color.White, TextAnchor.UpperCenter, new Outline(Color.Black));
        _floating.Draw(camera, Clock.Now, _band);
        _band.End();
    }

    public override void Draw()
    {
        // The toggles act as a choice of one: pressing the current map is ignored, so it isn't
        // built again.
        for (var i = 0; i < Maps.Length; i++)
            if (Gui.Toggle(new Rect(20 + i * 120, 44, 116, 24), i == _map, Maps[i], Gui.Skin.Button) && i != _map)
            {
                _map = i;
                Enter();
            }

        _atGate = Gui.Toggle(new Rect(640, 70, 160, 24), _atGate, "Cổng");
        Gui.Label(new Rect(820, 44, 300, 24), $"Khung hình dài nhất: {_longestFrame:0} ms");
        _still = Gui.Toggle(new Rect(640, 44, 160, 24), _still, "Đứng lại");
    }

    void Enter()
    {
        // A name in Maps that the catalog lacks stops the page with an exception that carries the
        // name.
        var map = MapCatalog.Current.TryGet(Maps[_map], out var found) ? found : throw new InvalidOperationException(Maps[_map]);
        // The ids 1 to 9 and 100 to 103 are used again for each map, so the old entities go first.
        _world!.Reset();
        _longestFrame = 0;
        _ground.Show(map, _root!);
        _gates.Rebuild(map, _root!);
        _npcs.Rebuild(map.Key, NpcCatalog.Current.OnMap(map.Key), _root!);
        var layout = MapLayouts.Get(map.LayoutId)!;
        var middle = new Vector3(layout.Width / 2, 0, layout.Height / 2);
        // Finds the building nearest to a point 5 before the middle of the map. The layout counts
        // Y from the opposite edge, hence Height - Y. A layout without buildings would make MinBy
        // throw.
        _center = layout.Buildings.Select(house => new Vector3(house.X + 3, 0, layout.Height - house.Y)).MinBy(house => Vector3.Distance(house, middle - Vector3.UnitZ * 5));
        for (var i = 0; i < Players.Length; i++) SpawnPlayer(i);
        for (var i = 0; i < 4; i++)
            _world.Spawn(new EntitySpawnPacket
            {
                EntityId = 100 + i,
                Kind = EntityKind.Monster,
                Name = "Quái",
                Hp = 10,
                MaxHp = 10,
                SpriteId = (ushort)(i + 1),
                AnimId = (ushort)(i + 1),
                X = _center.X - 6 + i * 4,
                Y = _center.Z - 6,
                GuildIcon = i == 3 ? 150 : 0,
            });
    }

    void SpawnPlayer(int i)
    {
        // Ids are the index plus 1. All players start on _center, and Walk spreads them out. Every
        // third one has a pet: indexes 1, 4 and 7 get 111, 112 and 113.
        var (armor, hat, weapon, mount) = Players[i];
        _world!.Spawn(new EntitySpawnPacket
        {
            EntityId = i + 1,
            Kind = EntityKind.Player,
            Name = "Hiệp khách",
            Hp = 10,
            MaxHp = 10,
            X = _center.X,
            Y = _center.Z,
            Sex = i % 2 == 0 ? Sex.Male : Sex.Female,
            Faction = new FactionId((byte)(i % 3 == 0 ? 2 : 1)),
            ArmorItemId = armor,
            HatItemId = hat,
            WeaponItemId = weapon,
            MountId = mount,
            PetSprite = (ushort)(i % 3 == 1 ? 111 + i / 3 : 0),
        });
    }

    /// <summary>Players go round the house, so that they pass before and behind it; monsters go up and down.</summary>
    void Walk(EntityView view, int i)
    {
        // The nine players are spaced evenly over the circle, and at 0.4 radians a second a round
        // takes about 16 seconds.
        var angle = (float)Clock.Now * 0.4f + i * MathF.Tau / Players.Length;
        var place = view.Kind == EntityKind.Player
            ? _center + new Vector3(MathF.Cos(angle) * 6.5f, 0, 1.5f + MathF.Sin(angle) * 4.5f)
            : new Vector3(view.ServerPosition.X, 0, _center.Z - 6 + MathF.Sin((float)Clock.Now * 0.7f + i) * 1.5f);
        // Taken before the new state is applied, while ServerPosition still holds the last place;
        // the difference is the way the figure faces.
        var way = place - view.ServerPosition;
        _world!.ApplyState(new EntityStatePacket
        {
            EntityId = view.EntityId,
            X = place.X,
            Y = place.Z,
            StateId = CharacterState.Run,
            Direction = DirectionUtil.FromVector(way.X, way.Z),
        });
    }
}
