/*
 * Checks how entities live in the world view: they get a body, move, are shown in a state, die and
 * hand the body back for reuse. The tests send it the server's packets and then let time pass,
 * mostly through Pass, which moves the clock and the view together. The pet's follower is tested
 * here too, on its own. The clock is static, so Dispose sets it back to 0.
 */
using System.Numerics;
using Xunit;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class WorldViewTests : DataFolderTest
{
    readonly SceneObject _root = new("World");
    readonly WorldView _world;

    public WorldViewTests()
    {
        // Far from 0, so times that were never set lie well in the past.
        Clock.Now = 100;
        _world = new WorldView(_root);
    }

    public override void Dispose()
    {
        _root.Destroy();
        Clock.Now = 0;
        base.Dispose();
    }

    /// <summary>
    /// GuildIcon 150 shows a monster at one and a half times its size; for a player it has no such
    /// effect.
    /// </summary>
    EntityView Spawn(int id, EntityKind kind = EntityKind.Monster) =>
        _world.Spawn(new() { EntityId = id, Kind = kind, Name = "Sói", Hp = 5, MaxHp = 5, X = 3, Y = 4, GuildIcon = 150 }, dressNow: true);

    void Pass(double seconds)
    {
        // Both have to move: holds are compared with the clock, while the movement takes the step.
        // The own id is 0, so nobody here is treated as oneself.
        Clock.Now += seconds;
        _world.Interpolate((float)seconds, 0, default, default, false);
    }

    [Fact]
    public void An_entity_has_one_body_and_leaves_it_clean()
    {
        var first = Spawn(1);
        // A second spawn with an id replaces the first, whose view loses its body, so the root
        // still has one child.
        var again = Spawn(1);
        Assert.Same(again, Assert.Single(_world.All));
        Assert.Null(first.Body);
        Assert.Same(again.Body, Assert.Single(_root.Children));
        Assert.Equal((1.5f, new Vector3(3, 0, 4)), (again.Scale, again.Body!.Position));

        _world.Despawn(1, DespawnReason.OutOfRange);
        // The body isn't destroyed but pooled, and the player spawned next takes it over at plain
        // size. Reset empties the pool as well.
        Assert.Equal((0, 1), (_world.Count, _world.PooledCount));
        Assert.Equal(1, Spawn(2, EntityKind.Player).Scale);
        Assert.Single(_root.Children);
        _world.Reset();
        Assert.Equal((0, 0, 0), (_world.Count, _world.PooledCount, _root.Children.Count));
    }

    [Fact]
    public void The_dead_lie_until_the_blow_has_been_shown_and_then_shrink()
    {
        var view = Spawn(1);
        var body = view.Body!;
        // Must be set before the despawn, which would otherwise let the body shrink at once.
        view.DeathHoldUntil = Clock.Now + 0.5;
        _world.ApplyHp(1, 0);
        _world.Despawn(1, DespawnReason.Died);
        var whole = body.LocalScale.Y;
        Pass(0.4);
        Assert.Equal((true, whole), (body.Active, body.LocalScale.Y));
        // Someone new with the same id gets a body of its own.
        Assert.NotSame(body, Spawn(1).Body);
        Pass(0.275);
        // 0.675 seconds have passed, 0.175 more than the hold, and that is half of the 0.35 a body
        // takes to shrink.
        Assert.Equal(whole / 2, body.LocalScale.Y, 0.001f);
        Pass(0.2);
        // A pooled body is hidden and has its full height back, or its next owner would appear
        // flattened.
        Assert.Equal((false, whole, 1), (body.Active, body.LocalScale.Y, _world.PooledCount));
    }

    [Theory]
    [InlineData(CharacterState.Run, 0.1, 0, 0, true, CharacterState.Run)]
    [InlineData(CharacterState.Run, 0.3, 0, 0, true, CharacterState.Idle)] // got stuck
    [InlineData(CharacterState.Run, 0.1, 1, 0, true, CharacterState.Run)] // casts on the run
    [InlineData(CharacterState.Run, 0.3, 1, 0, true, CharacterState.Skill)]
    [InlineData(CharacterState.Idle, 0.3, 1, 1, true, CharacterState.Attack)]
    [InlineData(CharacterState.Death, 0.3, 1, 1, false, CharacterState.Death)]
    public void What_is_shown(CharacterState state, double movedAgo, double castFor, double actFor, bool alive, CharacterState shown)
    {
        var view = new EntityView
        {
            StateId = state,
            LastMovedAt = Clock.Now - movedAgo,
            CastUntil = Clock.Now + castFor,
            Action = CharacterState.Attack,
            ActionUntil = Clock.Now + actFor,
            Hp = alive ? 1 : 0,
        };
        Assert.Equal(shown, view.ShownState);
    }

    [Fact]
    public void Others_ease_to_the_server_and_the_own_body_stands_as_predicted()
    {
        var (other, mine) = (Spawn(1), Spawn(2));
        _world.ApplyState(new() { EntityId = 1, X = 4, Y = 4, Direction = Direction8.E });
        _world.Interpolate(1 / 24f, 2, new(9, 0, 9), Direction8.N, true);
        // A 24th of a second covers half of the way from x 3 to 4. The own body takes the position
        // it is handed, without easing.
        Assert.Equal(new Vector3(3.5f, 0, 4), other.Body!.Position);
        Assert.Equal(new Vector3(9, 0, 9), mine.Body!.Position);
        // A very long step ends on the target and not beyond it.
        _world.Interpolate(5, 2, new(9, 0, 9), Direction8.N, true);
        Assert.Equal(new Vector3(4, 0, 4), other.Body.Position);
        Assert.Equal(1, other.Body.Forward.X, 0.001f);
    }

    /// <summary>It stands 32 pixels tall in a glow of 8 more, swings its club to twice that height, and is shown at one and a half times its size.</summary>
    [Fact]
    public void The_name_of_a_leader_hangs_above_its_head_whatever_it_does()
    {
        // The first five animations show the standing frame, the other two the swing. The standing
        // frame takes picture rows 0 to 39, of which 8 are faint glow, so the head is at 32; the
        // swing takes the 72 solid rows below the glow.
        AddArt("Monster/Anu/6.bytes", new SpriteSheet("", [.. Enumerable.Range(0, 7).Select(i => new SpriteSheet.Animation(i / 5, i / 5))], [new(0, 0), new(1, 0)],
            [[new(0, 0, -40, 0)], [new(1, 0, -72, 0)]], [new(0, 0, 1, 40), new(0, 8, 1, 72)]).ToBytes());
        AddPicture("Monster", 6, 1, 80, [.. Enumerable.Repeat(0x40FFFFFFu, 8), .. Enumerable.Repeat(uint.MaxValue, 72)]);
        var leader = _world.Spawn(new() { EntityId = 1, Kind = EntityKind.Monster, Name = "", Hp = 5, MaxHp = 5, GuildIcon = 150, SpriteId = 6, AnimId = 6 }, dressNow: true);
        _world.PlayAction(1, CharacterState.Attack, 1);
        Pass(0.1);
        Assert.Equal(72 / 16f, leader.Figure!.Sprite!.Crown);
        // The sprite's own crown follows the swing, 72 pixels, but the name keeps to the standing
        // height: 1.5 × 32 / 16 = 3 units.
        Assert.Equal(1.5f * 32 / 16, WorldView.HeadAnchor(leader, new Camera(), 0).Y, 0.001f);
    }

    /// <summary>The owner faces north, so the pet's place is 1.3 to the south and 0.7 to the west of it.</summary>
    [Theory]
    [InlineData(7.5f, 0, AvatarLayers.Front)] // too far behind: it is there at once
    [InlineData(6.9f, 6.9f - 2.07f, AvatarLayers.Left + 4)]
    [InlineData(1, 0.4f, AvatarLayers.Left + 4)]
    [InlineData(0.2f, 0.2f, AvatarLayers.Back)]
    public void A_pet_keeps_up_with_its_owner(float away, float left, int animation)
    {
        // One frame for each animation, so the sprite on show tells which animation is playing.
        AddArt("Pet/Anu/5.bytes", new SpriteSheet("", [.. Enumerable.Range(0, 12).Select(i => new SpriteSheet.Animation(i, i))],
            [.. Enumerable.Range(0, 12).Select(_ => new SpriteSheet.Frame(0, 0))], [[new(0, 0, 0, 0)]], [new(0, 0, 1, 1)]).ToBytes());
        AddPicture("Pet", 5, 1, 1, uint.MaxValue);
        var place = new Vector3(-0.7f, 0, -1.3f);
        // It starts to the east of its place, so it walks west and shows its left side.
        var pet = PetFollower.Create(5, _root, place + Vector3.UnitX * away)!;
        pet.Tick(Vector3.Zero, Direction8.N, Quaternion.Identity, 0.1f);
        Assert.Equal(left, pet.Position.X - place.X, 0.001f);
        Assert.Equal(place.Z, pet.Position.Z, 0.001f);
        Assert.Same(SheetSource.Load("Pet", 5, 5)!.Frame(animation), ((SpriteRenderer)_root.Children[0].Renderer!).Sprite);
    }
}
