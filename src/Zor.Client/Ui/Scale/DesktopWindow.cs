namespace Zor.Client;

/// <summary>What the frame pacing knows about the program's window.</summary>
public static class DesktopWindow
{
    public static bool Focused { get; private set; } = true;

    public static bool Minimized => App.Minimized;

    public static void NoteFocus(bool focused) => Focused = focused;
}
