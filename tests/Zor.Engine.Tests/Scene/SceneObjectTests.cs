/*
 * Checks the order in which a scene is painted and how world placement passes through a parent.
 * Show adds a sprite to the scene, Painted sorts what is there for the tilted camera and returns
 * the names from first painted to last, and the tests compare that list. The scene is shared
 * static state, so Dispose clears its roots between tests.
 */
using System.Numerics;

namespace Zor.Engine.Tests;

public sealed class SceneObjectTests : IDisposable
{
    readonly Camera _camera = new();
    readonly Sprite _sprite = Sprite.Whole(new Texture(4, 4), 16);

    /// <summary>
    /// Tilted 1.3 radians down, the camera still looks towards +Z, so a greater z is farther away:
    /// z = 5 lies about 1.34 deep, z = 1 about 0.27.
    /// </summary>
    public SceneObjectTests() => _camera.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, 1.3f);

    public void Dispose()
    {
        foreach (var root in SceneObject.Roots.ToArray()) root.Destroy();
    }

    SceneObject Show(string name, float z, int order = 0, SceneObject? parent = null)
        => new(name, parent) { LocalPosition = new Vector3(0, 0, z), Renderer = new SpriteRenderer { Sprite = _sprite, Order = order } };

    /// <summary>
    /// Sorts into a new PaintOrder at each call, so a list reflects the scene as it is at that
    /// moment.
    /// </summary>
    string[] Painted()
    {
        var order = new PaintOrder();
        order.Sort(_camera);
        return [.. Enumerable.Range(0, order.Count).Select(i => order[i].Renderer.Object!.Name)];
    }

    [Fact]
    public void Far_sprites_are_painted_first_within_their_order()
    {
        Show("effect", 9, 50);
        Show("near", 1);
        Show("far", 5);
        Show("mark", 0, -10);
        // These two have no sprite order, yet come before even the sprite with order -10.
        new SceneObject("ground") { Renderer = new MeshRenderer() };
        new SceneObject("body") { Renderer = new ShapeRenderer(Shape.Capsule) };
        Assert.Equal(["ground", "body", "mark", "far", "near", "effect"], Painted());
    }

    [Fact]
    public void The_layers_of_an_avatar_stay_together_between_its_neighbours()
    {
        // Inside the group the orders 2 and 7 decide between coat and sword. Against its
        // neighbours the avatar counts as one thing at z = 3, so the sword's 7 doesn't lift it
        // over "before" at z = 2.
        var avatar = new SceneObject("avatar") { LocalPosition = new Vector3(0, 0, 3), SortingGroup = 0 };
        Show("sword", 0, 7, avatar);
        Show("coat", 0, 2, avatar);
        Show("behind", 4);
        Show("before", 2);
        Assert.Equal(["behind", "coat", "sword", "before"], Painted());
    }

    [Fact]
    public void Hidden_and_destroyed_objects_are_not_painted()
    {
        var parent = new SceneObject("parent");
        var child = Show("child", 0, parent: parent);
        // Hiding the parent is enough: the child's own Active is left alone, but ActiveInScene
        // takes the parents into account.
        parent.Active = false;
        Assert.Empty(Painted());
        Assert.False(child.ActiveInScene);
        parent.Destroy();
        Assert.False(child.Alive);
    }

    [Fact]
    public void World_places_and_turns_hold_below_an_uneven_turned_parent()
    {
        var parent = new SceneObject("parent")
        {
            LocalPosition = new Vector3(3, 1, 2),
            LocalScale = new Vector3(0.7f, 0.9f, 0.7f),
            LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, 0.8f),
        };
        // Position and Rotation are world values, so the setters must undo the parent's place,
        // turn and scale to find the local ones.
        var child = new SceneObject("child", parent) { Position = new Vector3(-4, 5, 6), Rotation = _camera.Rotation };
        Assert.True(Vector3.Distance(new Vector3(-4, 5, 6), child.Position) < 1e-4f);
        Assert.True(Vector3.Distance(_camera.Object.Forward, child.Forward) < 1e-4f);
        // The picture's upward edge is squeezed by the parent after it was turned, so it is sheared and not just shortened.
        var up = Vector3.TransformNormal(Vector3.UnitY, child.WorldMatrix);
        // The parent scales x and z alike by 0.7, so its turn about Y drops out. The camera's up,
        // about (0, 0.267, 0.964), becomes about (0, 0.241, 0.675).
        var expected = new Vector3(0, 0.9f * _camera.Object.Up.Y, 0.7f * _camera.Object.Up.Z);
        Assert.True(Vector3.Distance(expected, up) < 1e-4f, $"{up}");
    }
}
