/*
 * Checks the vertices, texture coordinates and runs that QuadList builds on the CPU. xUnit makes a
 * new instance for each test, so a Clip set in one doesn't reach another.
 */
using System.Numerics;

namespace Zor.Engine.Tests;

public class QuadListTests
{
    readonly QuadList _quads = new();
    readonly Texture _big = new(512, 512);

    [Fact]
    public void A_clipped_quad_shows_the_part_of_the_picture_that_is_left()
    {
        _quads.Clip = new Rect(50, 0, 100, 25);
        _quads.Add(_big, Matrix3x2.CreateScale(2), new Rect(0, 0, 50, 50), Color.White);
        // Scaled by 2 the quad covers 0 to 100; the clip leaves x from 50 and y up to 25, hence u
        // from 0.5 and v up to 0.25.
        Assert.Equal((new Vector2(50, 0), new Vector2(0.5f, 0)), (_quads.Vertices[0].Position, _quads.Vertices[0].Uv));
        Assert.Equal((new Vector2(100, 25), new Vector2(1, 0.25f)), (_quads.Vertices[2].Position, _quads.Vertices[2].Uv));
    }

    [Fact]
    public void A_mirrored_picture_is_clipped_on_its_own_side()
    {
        _quads.Clip = new Rect(0, 0, 25, 100);
        _quads.Add(_big, Matrix3x2.Identity, new Rect(0, 0, 100, 100), new Rect(1, 0, -1, 1), Color.White);
        // Here u falls from 1 to 0 over 100 units, so the cut at 25 leaves 1 to 0.75.
        Assert.Equal((1, 0.75f), (_quads.Vertices[0].Uv.X, _quads.Vertices[1].Uv.X));
    }

    [Fact]
    public void Small_pictures_share_a_run_and_destroyed_ones_draw_nothing()
    {
        Texture one = new(8, 8), other = new(20, 5);
        _quads.Add(one, Matrix3x2.Identity, new Rect(0, 0, 8, 8), Color.White);
        _quads.Add(other, Matrix3x2.Identity, new Rect(0, 0, 8, 8), Color.White);
        Assert.Equal(1, _quads.Runs.Length);
        one.Destroy();
        _quads.Add(one, Matrix3x2.Identity, new Rect(0, 0, 8, 8), Color.White);
        Assert.Equal(2, _quads.Count);
    }
}
