/*
 * Sets a screen size, density and touch mode, then compares the HUD's rectangles and sizes with
 * worked numbers for desktop and touch. The layout reads static state, so Show has to run before
 * HudLayout.Safe is taken, and Dispose restores the defaults after each test.
 */
using Zor.Engine;

namespace Zor.Client.Tests;

public sealed class HudLayoutTests : IDisposable
{
    public void Dispose()
    {
        TouchInput.Forced = false;
        (Screen.Width, Screen.Height, Screen.Dpi) = (1280, 720, 0);
    }

    static void Show(int width, int height, bool touch, float dpi = 0)
    {
        (Screen.Width, Screen.Height, Screen.Dpi) = (width, height, dpi);
        TouchInput.Forced = touch;
    }

    [Fact]
    public void A_desktop_screen_has_fixed_sizes()
    {
        Show(1280, 720, touch: false);
        var safe = HudLayout.Safe;
        // The map ends at 1278, 2 units from the right edge; the money row ends 50 units left of
        // the map, and the target plate is centred on 640.
        Assert.Equal(new Rect(1158, 32, 120, 120), HudLayout.MiniMap(safe));
        Assert.Equal(new Rect(958, 2, 150, 26), HudLayout.MoneyRow(safe, 0));
        Assert.Equal(new Rect(510, 2, 260, 50), HudLayout.TargetPlate(safe));
        Assert.Equal((150, 34, 90), (HudLayout.ActionSize, HudLayout.QuickUseSize, HudLayout.JoystickRadius));
        // The sixth mate begins a second column.
        Assert.Equal(HudLayout.PartyRow(safe, 0, 0).Moved(214, 0), HudLayout.PartyRow(safe, 0, 5));
        // Inside the second column the follow button no longer depends on the row.
        Assert.Equal(HudLayout.PartyFollowButton(safe, 0, 5), HudLayout.PartyFollowButton(safe, 0, 7));
    }

    [Fact]
    public void A_touch_screen_draws_its_edge_and_its_combat_controls_together()
    {
        Show(1920, 1080, touch: true, dpi: 400);
        var safe = HudLayout.Safe;
        Assert.Equal(1.7f, UiScale.Factor, 4);
        Assert.Equal((58, 122, 137, 31), (HudLayout.SideButtonWidth, HudLayout.MiniMapSize, HudLayout.MoneyCellWidth, HudLayout.MoneyRowHeight));
        Assert.Equal((127, 61), (HudLayout.ActionSize, HudLayout.MobileSkillSize));
        Assert.Equal(119.7f, HudLayout.SkillArcRadius, 1);
        var ring = HudLayout.JoystickRing(safe);
        Assert.Equal((99.74f, 390.72f, 152f), (MathF.Round(ring.X, 2), MathF.Round(ring.Y, 2), ring.Width));

        // Without a known density, this low screen gets smaller side buttons and money cells.
        Show(800, 400, touch: true);
        Assert.Equal((48, 133, 28, 14), (HudLayout.SideButtonWidth, HudLayout.MoneyCellWidth, HudLayout.MoneyRowHeight, HudLayout.MoneyRowGap));
    }
}
