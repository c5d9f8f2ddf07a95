/*
 * Checks how equipment, mount, pose and direction choose an avatar's sheets, their order and their
 * animation, and where the picture and the name appear. The constructor loads the sample catalogs
 * and writes tiny sheets into the test's data folder, so the art that resolves is the art listed
 * there. The first tests ask AvatarLayers and AvatarOrders directly; the later ones build a
 * PlayerAvatar or a WorldView and move it through time.
 */
using System.Numerics;
using Xunit;
using Zor.Content;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class AvatarTests : DataFolderTest
{
    const ushort Sword = 9, IronArmor = 2, IronHat = 1, Horse = 201, PhoenixWings = 204;

    public AvatarTests()
    {
        // Loaded first because the weapon catalog needs these ids.
        var ids = IdCatalog.Load(SampleConfig.Read("roles.json"));
        ItemCatalog.Load(SampleConfig.Read("items.json"));
        WeaponCatalog.Load(SampleConfig.Read("weapons.json"), ids);
        GoodsCatalog.Load(SampleConfig.Read("goods.json"));
        // A look whose sheet isn't listed here has no art, which one of the cases below relies on.
        foreach (var sheet in (string[])
            ["Player/Body/351/351", "Player/Body/353/353", "Player/Body/354/353", "Player/Body/356/356", "Player/Body/357/356", "Player/Body/330/330",
            "Player/Hair/301/301", "Player/Hair/305/301", "Player/Hair/307/301", "Player/Hair/3101/3100", "Player/Armor/352/1025", "Player/Armor/1101/1100",
            "Player/Weapon/2201/2200", "Player/WeaponGlow/7/7", $"Mount/{Horse}/{Horse}", $"Mount/{PhoenixWings}/{PhoenixWings}"])
            AddSheet(sheet);
    }

    /// <summary>A sheet of 60 animations with one frame each, 16 × 16 pixels that stand on their origin.</summary>
    static void AddSheet(string key)
    {
        // The last part names the animation file and the one before it the picture.
        // "Player/Body/354/353" writes Anu/353.bytes and picture 354 in Player/Body, so several
        // pictures can share one animation file.
        var names = key.Split('/');
        var folder = string.Join('/', names[..^2]);
        var animations = Enumerable.Range(0, 60).Select(_ => new SpriteSheet.Animation(0, 0)).ToList();
        AddArt($"{folder}/Anu/{names[^1]}.bytes", new SpriteSheet("", animations, [new(0, 0)], [[new(0, -8, -16, 0)]], [new(0, 0, 16, 16)]).ToBytes());
        AddPicture(folder, int.Parse(names[^2]), 16, 16, uint.MaxValue);
    }

    /// <summary>
    /// The expected text lists leg, hair, armor, weapon and glow, with "-" for an empty slot. Armor
    /// changes the male leg sheet from 353 to 354, and the hat takes the hair's slot.
    /// </summary>
    [Theory]
    [InlineData(Sex.Male, 0, 0, 0, "353/353 305/301 352/1025 - -")]
    [InlineData(Sex.Male, IronArmor, IronHat, Sword, "354/353 3101/3100 1101/1100 2201/2200 7/7")]
    [InlineData(Sex.Female, 0, 0, 1, "354/353 307/301 352/1025 - -")] // the art of weapon 1 is missing, so nothing of it glows
    public void What_one_wears_decides_the_sheets(Sex sex, ushort armor, ushort hat, ushort weapon, string expected)
    {
        var layers = AvatarLayers.Resolve(new(new(1), sex, armor, hat, weapon, 7, 7, 0, 0))!;
        int[] slots = [AvatarLayers.Leg, AvatarLayers.Hair, AvatarLayers.Armor, AvatarLayers.Weapon, AvatarLayers.WeaponGlow];
        Assert.Equal(expected, string.Join(' ', slots.Select(slot => layers[slot] is { } sheet ? string.Join('/', sheet.Key.Split('/')[^2..]) : "-")));
    }

    /// <summary>
    /// Layer numbers run from the back to the front, so the first is drawn first. The slash rows
    /// have layer 8, riding drops layer 6, and dying leaves a single layer.
    /// </summary>
    [Theory]
    [InlineData("", AvatarLayers.Stand, AvatarLayers.Back, false, "4 3 2 9 0 1 6 5")]
    [InlineData("Kiem", AvatarLayers.Slash, AvatarLayers.Right, false, "0 1 3 2 4 8 6 5")]
    [InlineData("Kiem", AvatarLayers.Stand, AvatarLayers.Left, true, "5 4 9 3 2 0 1 6")] // wings behind everything
    [InlineData("Kiem", AvatarLayers.Stand, AvatarLayers.Back, true, "4 3 2 9 0 1 6 5")] // but before one's back
    [InlineData("Thuong", AvatarLayers.Stand, AvatarLayers.Front, false, "4 9 3 2 0 1 6 5")]
    [InlineData("Thuong", AvatarLayers.Walk, AvatarLayers.Back, false, "3 2 0 1 6 5 4 9")]
    [InlineData("Thuong", AvatarLayers.Slash, AvatarLayers.Front, false, "3 2 0 1 4 8 6 5")]
    [InlineData("Quat", AvatarLayers.RideStand, AvatarLayers.Back, false, "5 4 9 3 2 0 1")]
    [InlineData("Quat", AvatarLayers.Walk, AvatarLayers.Front, false, "4 9 3 2 0 1 6 5")]
    [InlineData("Quat", AvatarLayers.Slash, AvatarLayers.Front, false, "3 2 0 1 8 6 5 4 9")]
    [InlineData("Quat", AvatarLayers.Die, AvatarLayers.Front, false, "12")]
    public void Layers_lie_in_the_order_of_the_pose(string weapon, int action, int direction, bool wings, string expected) =>
        Assert.Equal(expected, string.Join(' ', AvatarOrders.For(action, direction, weapon, wings)));

    [Fact]
    public void Mounts_change_what_the_body_does()
    {
        var layers = AvatarLayers.Resolve(new(new(1), Sex.Male, 0, 0, Sword, 0, 0, 0, 0))!;
        // On foot, running uses the walking animation.
        Assert.Equal(AvatarLayers.Walk, layers.ActionFor(CharacterState.Run, alive: true));
        Assert.True(layers.SetMount(Horse));
        Assert.Equal(AvatarLayers.RideWalk, layers.ActionFor(CharacterState.Run, alive: true));

        Assert.True(layers.SetMount(PhoenixWings));
        // These wings are a mount too, but the body walks instead of riding and changes to its own
        // sheet, and the weapon has no animation.
        Assert.Equal((AvatarLayers.Walk, "Player/Body/356/356"), (layers.ActionFor(CharacterState.Run, alive: true), layers[AvatarLayers.Leg]!.Key));
        Assert.Equal(-1, layers.AnimationOf(AvatarLayers.Weapon, AvatarLayers.Stand, AvatarLayers.Front));
        Assert.Equal(5, layers.AnimationOf(AvatarLayers.Leg, AvatarLayers.Stand, AvatarLayers.Right));

        // An unknown mount is refused and also takes off the present one, so the standing body and
        // its plain sheet return.
        Assert.False(layers.SetMount(999));
        Assert.Equal((AvatarLayers.Stand, "Player/Body/353/353"), (layers.ActionFor(CharacterState.Idle, alive: true), layers[AvatarLayers.Leg]!.Key));
        // Death wins over the state that is passed in.
        Assert.Equal(AvatarLayers.Die, layers.ActionFor(CharacterState.Run, alive: false));
    }

    [Fact]
    public void Horse_and_rider_keep_step_after_a_blow()
    {
        // The constructor's sheets have one frame, with which rider and horse could never get out
        // of step. These have four, written over the riding body and the horse.
        foreach (var key in new[] { "Player/Body/351/351", $"Mount/{Horse}/{Horse}" })
        {
            var names = key.Split('/');
            SpriteSheet.Frame[] frames = [new(0, 0), new(0, 0), new(0, 0), new(0, 0)];
            var sheet = new SpriteSheet("", [.. Enumerable.Repeat(new SpriteSheet.Animation(0, 3), 60)], frames, [[new(0, -8, -16, 0)]], [new(0, 0, 16, 16)]);
            AddArt($"{string.Join('/', names[..^2])}/Anu/{names[^1]}.bytes", sheet.ToBytes());
        }

        // Forgets sheets already loaded, so that the new files are read.
        SheetSource.Clear();
        var body = new SceneObject("Body");
        var avatar = PlayerAvatar.Build(body, Vector3.One, new(new(1), Sex.Male, 0, 0, 0, 0, 0, 0, 0))!;
        avatar.SetMount(Horse);
        // Each state lasts five steps of 0.05, a quarter of a second. The blow in the middle is
        // what could part the rider's phase from the horse's.
        foreach (var state in new[] { CharacterState.Run, CharacterState.Attack, CharacterState.Run })
            for (var i = 0; i < 5; i++) avatar.Animate(state, true, Direction8.S, Quaternion.Identity, 0.05f);
        Assert.Equal(avatar.PhaseOf(AvatarLayers.Head), avatar.PhaseOf(AvatarLayers.Mount));
        body.Destroy();
    }

    [Fact]
    public void The_name_comes_down_with_a_flyer()
    {
        using var world = new WorldView(new SceneObject("World"));
        var camera = new Camera();
        var view = world.Spawn(new() { EntityId = 1, Kind = EntityKind.Player, Name = "", Hp = 1, MaxHp = 1, MountId = PhoenixWings }, dressNow: true);
        float NameHeight()
        {
            // The world has to advance a moment before the anchor shows a change of mount.
            world.Interpolate(0.01f, 0, default, default, false);
            return WorldView.HeadAnchor(view, camera, 0).Y;
        }

        var flying = NameHeight();
        world.SetMount(1, 0);
        // Without the wings the name must hang at least 0.4 lower, yet still 0.8 or more above the
        // ground.
        Assert.InRange(NameHeight(), 0.8f, flying - 0.4f);
    }

    /// <summary>The body is scaled unevenly and turned, and the picture must still stand upright on it at its own size.</summary>
    [Fact]
    public void An_avatar_stands_on_its_place_at_its_own_size()
    {
        var camera = new Camera { Size = 10, Position = new(0, 16.2f, -4.35f), Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, 1.3f) };
        var body = new SceneObject("Body") { LocalPosition = new(2, 0, 1), LocalScale = new(0.7f, 0.9f, 0.7f), LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, 2) };
        var avatar = PlayerAvatar.Build(body, body.LocalScale, new(new(1), Sex.Female, IronArmor, 0, 0, 0, 0, 0, 0))!;
        avatar.Animate(CharacterState.Idle, true, Direction8.S, camera.Rotation, 0.01f);

        Assert.True(avatar.TryScreenRect(camera, out var rect));
        var foot = camera.WorldToScreen(body.Position);
        // A camera size of 10 is half the visible height, so the screen spans 20 units. At 720
        // pixels one unit is 36, and the picture should be 32.4 wide and 29.16 high.
        var unit = Screen.Height / 20f;
        Assert.Equal(foot.X, rect.Center.X, 0.01f);
        // The foot lies on the rectangle's Y, so Y is the edge on which the picture stands.
        Assert.Equal(foot.Y, rect.Y, 0.01f);
        Assert.Equal(0.9f * unit, rect.Width, 0.01f);
        Assert.Equal(0.81f * unit, rect.Height, 0.01f);
        Assert.Equal(0.81f, avatar.Height, 0.001f);
        body.Destroy();
    }
}
