namespace Zor.Client;

/// <summary>The first screen of all: one button starts the download of the game's data.</summary>
public sealed class SplashScreen
{
    public bool TakeTap() => false;

    public void Draw(bool booting, float progress, string status)
    {
    }
}
