/*
 * Checks that rain is drawn along its wind without allocating, and that it stops when the weather
 * changes. The weather view draws into the shared list of screen quads, so a test runs a frame and
 * then looks at that list.
 */
using Zor.Engine;
using Zor.Engine.Tests;

namespace Zor.Client.Tests;

public sealed class WeatherTests : DataFolderTest
{
    const int Rain = 1, Snow = 2;

    readonly WeatherView _weather = new();

    [Theory]
    [InlineData(2, 1)]
    [InlineData(3, -1)]
    public void Rain_falls_along_its_wind_for_ever_and_leaves_no_garbage(int layout, int wind)
    {
        GuiScript script = new(_weather.Draw);
        _weather.Set(Rain, layout);
        // The drops move by this step, so it must be set before the frames run.
        Clock.UnscaledDelta = 1 / 30.0;
        Assert.Equal(0, Garbage.Of(script.Frame));

        // Some of the ninety drops are still above the screen or beside it.
        Assert.InRange(QuadList.Screen.Count, 30, 90);
        var drops = QuadList.Screen.Vertices;
        // A drop is a quad of four corners, and i and i + 2 are opposite ones. Y grows downwards,
        // so the smaller is the top; the foot lies to its right for wind 1 and to its left for -1.
        for (var i = 0; i < drops.Length; i += 4)
        {
            var (top, foot) = (drops[i].Position, drops[i + 2].Position);
            if (top.Y > foot.Y) (top, foot) = (foot, top);
            Assert.Equal(wind, MathF.Sign(foot.X - top.X));
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(6)]
    [InlineData(Snow)] // Its pictures are missing here.
    public void A_change_of_weather_takes_the_rain_away(int code)
    {
        GuiScript script = new(_weather.Draw);
        _weather.Set(Rain, 2);
        // A frame of rain comes first, so that the change happens while drops are falling.
        script.Frame();
        _weather.Set(code, 2);
        script.Frame();
        Assert.Equal(0, QuadList.Screen.Count);
    }
}
