/*
 * Spawns 36 player figures, nine acts in four directions each, into a WorldView seen by a tilted
 * camera. Open builds the scene and calls Dress, which resets the world and spawns every figure
 * with the chosen weapon and sex. Draw changes that choice and calls Dress again only when it
 * differs. Tick keeps the figures in their acts, and Close takes the world and the camera away.
 */
using System.Numerics;
using Zor.Client;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Gallery;

/// <summary>One player in every view and action, with the weapon of one's choice. A line shows the ground that each stands on.</summary>
sealed class AvatarPage() : Page("Avatar")
{
    const float Wide = 2.9f, High = 2.75f;
    static readonly (string Name, ushort Id)[] Weapons = [("Tay không", 0), ("Dao Găm", 3), ("Kiếm", 12), ("Chùy", 20), ("Cung", 25), ("Trượng", 30), ("Quạt", 38), ("Thương", 46)];
    static readonly Direction8[] Facings = [Direction8.N, Direction8.S, Direction8.W, Direction8.E];
    /// <summary>
    /// Each entry gives four neighbouring figures. The last differs from the first only in Hp,
    /// which is 0 of 1.
    /// </summary>
    static readonly (CharacterState State, ushort Mount, int Hp)[] Acts =
        [(CharacterState.Idle, 0, 1), (CharacterState.Run, 0, 1), (CharacterState.Attack, 0, 1), (CharacterState.Skill, 0, 1), (CharacterState.Idle, 201, 1), (CharacterState.Run, 201, 1), (CharacterState.Idle, 204, 1), (CharacterState.Run, 204, 1), (CharacterState.Idle, 0, 0)];

    SceneObject? _root;
    WorldView? _world;
    /// <summary>
    /// An index into Weapons, not an item id: 2 is the entry with id 12.
    /// </summary>
    int _weapon = 2;
    bool _woman;

    public override void Open()
    {
        SampleWorld.Load();
        _root = new SceneObject("World");
        var camera = Camera.Main = new Camera { Size = 8.2f, ClearColor = new Color(0.45f, 0.55f, 0.4f), Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, 1.3f) };
        // Forward follows from the rotation, so the rotation has to be set first. The camera then
        // backs 20 units away from its target along its own line of sight and shifts by -4 in z.
        camera.Position = new Vector3(0, 20, 0) - camera.Object.Forward * 20 + new Vector3(0, 0, -4);
        _world = new WorldView(_root);
        Dress();
    }

    public override void Close()
    {
        _world?.Dispose();
        _root?.Destroy();
        // Gallery shows its painted ground whenever there is no main camera, so clearing it here
        // brings the ground back for the next page.
        Camera.Main = null;
    }

    public override void Tick()
    {
        if (_world == null) return;
        // Whoever runs on the spot would soon be shown standing.
        foreach (var view in _world.All) view.LastMovedAt = Clock.Now;
        _world.Interpolate((float)Clock.Delta, 0, default, default, false);
    }

    public override void Draw()
    {
        // Toggle also returns true for the button that is already on, so the test against _weapon
        // keeps Dress from running every frame.
        for (var i = 0; i < Weapons.Length; i++)
            if (Gui.Toggle(new Rect(20 + i * 104, 40, 100, 24), i == _weapon, Weapons[i].Name, Gui.Skin.Button) && i != _weapon)
            {
                _weapon = i;
                Dress();
            }

        if (Gui.Toggle(new Rect(870, 42, 80, 20), _woman, "Nữ") == _woman) return;
        _woman = !_woman;
        Dress();
    }

    void Dress()
    {
        _world!.Reset();
        for (var i = 0; i < Acts.Length * Facings.Length; i++)
        {
            // Four figures share an act and the remainder picks the direction: i = 5 gives act 1,
            // Run, facing S.
            var (state, mount, hp) = Acts[i / 4];
            // Eight figures fill a row: i = 0 stands at x -10.15, z 5.1, and i = 8 starts the next
            // row at z 2.35. The ground's z goes into the packet's Y.
            var place = Place(i);
            var view = _world.Spawn(new EntitySpawnPacket
            {
                EntityId = i + 1,
                Kind = EntityKind.Player,
                Name = "Hiệp khách",
                Hp = hp,
                MaxHp = 1,
                X = place.X,
                Y = place.Z,
                Direction = Facings[i % 4],
                Sex = _woman ? Sex.Female : Sex.Male,
                Faction = new FactionId(1),
                ArmorItemId = (ushort)(_woman ? 18 : 0),
                HatItemId = (ushort)(_woman ? 17 : 0),
                WeaponItemId = Weapons[_weapon].Id,
                MountId = mount,
            });
            // The packet filled here carries no state, so it is set on the view after spawning.
            view.StateId = state;
            // The quad is turned a quarter about X to lie flat on the ground, 1.4 wide and 0.03
            // deep.
            _ = new SceneObject("Vạch", _root)
            {
                LocalPosition = place,
                LocalScale = new Vector3(1.4f, 0.03f, 1),
                LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI / 2),
                Renderer = new ShapeRenderer(Shape.Quad) { Color = Color.White.WithAlpha(0.4f) },
            };
        }
    }

    /// <summary>Two actions side by side, four views each.</summary>
    static Vector3 Place(int i) => new((i % 8 - 3.5f) * Wide, 0, 5.1f - i / 8 * High);
}
