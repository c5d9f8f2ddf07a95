/*
 * Checks how a finger's distance becomes a push on the stick, and how the time between taps on
 * attack turns on automatic fighting.
 */
namespace Zor.Client.Tests;

public sealed class JoystickTests
{
    /// <summary>
    /// At 5 the knob moves but nothing is pushed. Half of the radius gives 0.41, not 0.5, because
    /// strength is counted from the edge of the dead zone. At 200 both knob and strength stop at
    /// the rim.
    /// </summary>
    [Theory]
    [InlineData(5, 0, 5)]
    [InlineData(32, 0.41, 32)]
    [InlineData(64, 1, 64)]
    [InlineData(200, 1, 64)]
    public void The_push_grows_from_the_dead_zone_to_the_rim(float finger, double strength, float knob)
    {
        Joystick.Radius = 64;
        var stick = new Joystick();
        stick.Begin(100, 100);
        stick.Move(100, 100 + finger);
        Assert.Equal(strength, stick.Magnitude, 0.005);
        Assert.Equal(strength > 0, stick.Pushing);
        Assert.Equal((0, strength > 0 ? 1 : 0, knob), (stick.DirectionX, stick.DirectionY, stick.OffsetY));
        stick.End();
        Assert.False(stick.Pushing);
    }

    [Fact]
    public void Two_quick_taps_on_attack_start_fighting_by_itself()
    {
        TouchInput.Forced = true;
        var menu = new TouchMenu();
        Assert.Equal(TouchAction.None, Tap(0));
        Assert.Equal(TouchAction.AutoAttack, Tap(0.3));
        // A third tap begins a new pair.
        Assert.Equal(TouchAction.None, Tap(0.2));
        Assert.Equal(TouchAction.None, Tap(0.5));
        TouchInput.Forced = false;

        TouchAction Tap(double after)
        {
            // The button is let go first, so that each tap is a new press.
            menu.Feed(ActionMode.Attack, false);
            Engine.Clock.Unscaled += after;
            return menu.Feed(ActionMode.Attack, true);
        }
    }
}
