using System.Numerics;

namespace Zor.Client.Tests;

public sealed class MiniMapTests
{
    [Theory]
    // A small map is shown whole, wherever the player stands.
    [InlineData(20, 20, 2, 3, 10, 10, 8.833f)]
    // On a large one the view stops at the edge.
    [InlineData(200, 100, 100, 50, 100, 50, 30)]
    [InlineData(200, 100, 5, 98, 33.962f, 66.038f, 30)]
    // Without a size it follows the player.
    [InlineData(0, 0, 5, 5, 5, 5, 30)]
    public void The_view_keeps_to_the_map(float width, float height, float x, float y, float middleX, float middleY, float radius)
    {
        var view = MiniMapView.Fit(new Vector2(width, height), x, y, 60, 7);
        Assert.Equal((middleX, middleY, radius), (view.X, view.Y, view.Radius), (a, b) =>
            Math.Abs(a.Item1 - b.Item1) + Math.Abs(a.Item2 - b.Item2) + Math.Abs(a.Item3 - b.Item3) < 0.01f);
    }

    [Fact]
    public void Far_gates_stand_on_the_rim_and_north_is_up()
    {
        var view = MiniMapView.Fit(default, 50, 50, 60, 7);
        Assert.Equal(new Vector2(0, -53), view.PlaceInside(50, 150));
        Assert.Equal(new Vector2(26.5f, 0), view.PlaceInside(65, 50));
        Assert.False(view.Reaches(50, 150));
    }
}
