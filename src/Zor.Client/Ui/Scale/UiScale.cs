namespace Zor.Client;

/// <summary>GUI units: screen pixels divided by one scale. Nothing is cached, so a resize takes effect at once.</summary>
public static class UiScale
{
    const float ReferencePixels = 720;
    /// <summary>Desktop windows narrower than 4:3 go by their width, or the HUD would lie on itself.</summary>
    const float ReferenceWidth = 960;
    const float ReferenceInches = 6;
    const float MinFactor = 1;
    const float MaxFactor = 2;
    const float HandheldInches = 5;
    const float TouchShrink = 0.85f;
    const float MinGuiHeight = 500;
    const float MaxTouchGuiHeight = 640;
    const float LeastDpi = 40;

    /// <summary>The screen's height; 0 when the platform doesn't know.</summary>
    public static float ScreenInches => Screen.Dpi > LeastDpi ? Screen.Height / Screen.Dpi : 0;

    public static bool IsHandheld => ScreenInches is > 0 and < HandheldInches;

    public static float Factor
    {
        get
        {
            float height = Screen.Height;
            if (!TouchInput.Wanted) return height <= 0 ? 1 : Math.Min(height / ReferencePixels, Screen.Width / ReferenceWidth);
            var inches = ScreenInches;
            var factor = Math.Clamp(inches > 0 ? ReferenceInches / inches : height / ReferencePixels, MinFactor, MaxFactor);
            factor = Math.Max(TouchShrink * factor, height / MaxTouchGuiHeight);
            return height > 0 ? Math.Min(factor, height / MinGuiHeight) : factor;
        }
    }

    public static float Width => Screen.Width / Factor;

    public static float Height => Screen.Height / Factor;

    /// <summary>From the top left, in GUI units.</summary>
    public static Rect SafeArea
    {
        get
        {
            var factor = Factor;
            var safe = Screen.SafeArea;
            return safe.Width <= 0 || safe.Height <= 0
                ? new Rect(0, 0, Screen.Width / factor, Screen.Height / factor)
                : new Rect(safe.X / factor, (Screen.Height - safe.Bottom) / factor, safe.Width / factor, safe.Height / factor);
        }
    }

    /// <summary>What is drawn from here on uses GUI units.</summary>
    public static void Apply() => Gui.Matrix = Matrix3x2.CreateScale(Factor);

    public static Vector2 ToGui(Vector2 pixels) => pixels / Factor;

    /// <summary>For the pointer and fingers, whose pixels count from the bottom left.</summary>
    public static Vector2 ToGuiPoint(Vector2 screen) => ToGui(new Vector2(screen.X, Screen.Height - screen.Y));
}
