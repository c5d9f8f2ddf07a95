namespace Zor.Client;

/// <summary>Where the parts of the playing screen lie. All is worked out anew from the screen, so it follows every resize.</summary>
public static class HudLayout
{
    const float ExperienceBarHeight = 6, ExperienceBarGap = 5;

    public static Rect Safe => UiScale.SafeArea;

    /// <summary>How far the touch layout is drawn together on low screens.</summary>
    public static float Compact => TouchMenu.Wanted ? 0.7f + 0.22f * Tallness : 1;

    public static float JoystickRadius => MathF.Round(90 * Compact);

    static float Tallness => Math.Clamp((UiScale.Height - 500) / 200, 0, 1);

    /// <summary>The lowest y that the HUD may use.</summary>
    public static float BottomOfContent(Rect safe) => Math.Max(safe.Bottom, UiScale.Height) - ExperienceBarHeight - ExperienceBarGap;

    public static Rect JoystickRing(Rect safe)
    {
        var radius = JoystickRadius;
        var lean = 0.7071f * radius;
        var lift = 0.3f + 0.7f * Tallness;
        return new Rect(safe.X + 46 + lean, BottomOfContent(safe) - 40 - 2 * radius - lean * lift, 2 * radius, 2 * radius);
    }
}
