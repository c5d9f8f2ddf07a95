using Xunit;
using Zor.Engine;

namespace Zor.Client.Tests;

public sealed class ScaleTests : IDisposable
{
    public void Dispose()
    {
        TouchInput.Forced = false;
        (Screen.Width, Screen.Height, Screen.Dpi) = (1280, 720, 0);
    }

    [Theory]
    [InlineData(false, 1920, 1080, 0, 1.5)]
    [InlineData(false, 1440, 1080, 0, 1.5)]
    // Half of that screen has no room for things of this size.
    [InlineData(false, 960, 1080, 0, 1)]
    [InlineData(false, 1920, 0, 0, 1)]
    // Known inches: 2.7 of them want 2.22, which is too much.
    [InlineData(true, 1920, 1080, 400, 1.7)]
    [InlineData(true, 1920, 1080, 40, 1.6875)]
    // The last limit wins over the least scale.
    [InlineData(true, 1920, 400, 0, 0.8)]
    // A small dense screen is a phone, whatever the platform says.
    [InlineData(false, 1920, 1080, 270, 1.6875)]
    public void The_interface_is_as_large_as_the_screen_needs(bool touch, int width, int height, float dpi, float factor)
    {
        (Screen.Width, Screen.Height, Screen.Dpi) = (width, height, dpi);
        TouchInput.Forced = touch;

        Assert.Equal(factor, UiScale.Factor, 4);
    }

    [Fact]
    public void Touch_zoom_stays_inside_the_safe_area()
    {
        (Screen.Width, Screen.Height) = (1280, 720);
        Assert.False(UiZoom.Fit(new Rect(100, 100, 300, 240), out _, out _));
        // 720 pixels make 640 units.
        TouchInput.Forced = true;

        Assert.True(UiZoom.Fit(new Rect(0, 300, 300, 240), out var to, out var scale));
        Assert.Equal((1.5f, new Rect(12, 240, 450, 360)), (scale, to));
        Assert.False(UiZoom.Fit(UiScale.SafeArea, out _, out _));
    }

    [Fact]
    public void Two_quick_presses_start_automatic_attack()
    {
        TouchInput.Forced = true;
        TouchMenu menu = new();

        TouchAction Press(double at)
        {
            Clock.Unscaled = at;
            menu.Feed(ActionMode.Attack, false);
            return menu.Feed(ActionMode.Attack, true);
        }

        TouchAction[] answers = [Press(1), Press(1.3), Press(1.5), Press(2.1)];
        Assert.Equal([TouchAction.None, TouchAction.AutoAttack, TouchAction.None, TouchAction.None], answers);
    }
}
