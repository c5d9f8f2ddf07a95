namespace Zor.Client;

/// <summary>Whether the touch layout is used.</summary>
public static class TouchInput
{
    public static bool Forced { get; set; }

    public static bool Wanted => Forced || App.IsMobile || App.IsHandheld || UiScale.IsHandheld;
}
