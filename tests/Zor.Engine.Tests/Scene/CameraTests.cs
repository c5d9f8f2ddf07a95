/*
 * Checks how a Camera maps world points to the screen and back, and how Camera.Pick chooses a body
 * along a ray. The constructor sets up one fixed view, and the tests project points with
 * WorldToScreen, turn screen positions into rays with ScreenToRay, and compare the two. Scene
 * objects are reached through the static SceneObject.Roots, so Dispose destroys what a test left
 * there.
 */
using System.Numerics;

namespace Zor.Engine.Tests;

public sealed class CameraTests : IDisposable
{
    readonly Camera _camera = new() { Size = 6 };

    public CameraTests()
    {
        // Tilted as in the game, a little south of what it looks at.
        _camera.Position = new Vector3(50, 16.2f, 40 - 4.35f);
        // The camera is 16.2 above the ground and 4.35 south of z = 40, so a downward tilt of
        // atan2(16.2, 4.35), about 75 degrees, sends its middle ray to (50, 0, 40).
        _camera.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.Atan2(16.2f, 4.35f));
    }

    public void Dispose()
    {
        foreach (var root in SceneObject.Roots.ToArray()) root.Destroy();
    }

    [Fact]
    public void The_point_looked_at_is_in_the_middle_and_north_is_up()
    {
        var middle = _camera.WorldToScreen(new Vector3(50, 0, 40));
        Assert.Equal(Screen.Width / 2f, middle.X, 0.01f);
        Assert.Equal(Screen.Height / 2f, middle.Y, 0.01f);
        Assert.True(middle.Z > 0);
        Assert.True(_camera.WorldToScreen(new Vector3(50, 0, 41)).Y > middle.Y);
        Assert.True(_camera.WorldToScreen(new Vector3(51, 0, 40)).X > middle.X);
        // A point one step behind the camera has negative depth, which is how callers can tell it
        // from one in front.
        Assert.True(_camera.WorldToScreen(_camera.Position - _camera.Object.Forward).Z < 0);
    }

    [Fact]
    public void A_ray_through_a_projected_ground_point_comes_back_to_it()
    {
        var point = new Vector3(53.25f, 0, 37.5f);
        var screen = _camera.WorldToScreen(point);
        var found = _camera.ScreenToRay(new Vector2(screen.X, screen.Y)).AtHeight(0);
        Assert.True(Vector3.Distance(point, found!.Value) < 0.001f);
    }

    [Fact]
    public void A_click_picks_the_nearest_body_that_is_shown()
    {
        SceneObject Body(string name, float z) => new(name) { LocalPosition = new Vector3(50, 1, z), LocalScale = new Vector3(0.7f, 0.9f, 0.7f), Collider = new Capsule(default) };
        var near = Body("near", 40);
        var far = Body("far", 40.5f);
        var screen = _camera.WorldToScreen(near.Position);
        var ray = _camera.ScreenToRay(new Vector2(screen.X, screen.Y));
        Assert.Same(near, Camera.Pick(ray));
        // With the nearer body hidden, the same ray must go on to the one half a unit behind.
        near.Active = false;
        Assert.Same(far, Camera.Pick(ray));
        far.Destroy();
        Assert.Null(Camera.Pick(ray));
        Assert.Null(Camera.Pick(_camera.ScreenToRay(Vector2.Zero)));
    }
}
