namespace Zor.Engine;

/// <summary>Opens the window and runs the frame loop until it closes. An exception out of one call is logged and ends only that call.</summary>
public static class GameHost
{
    /// <returns>The exit code: 1 when there is no display.</returns>
    public static int Run(IGame game, string title, int width = 1280, int height = 720) => throw new NotImplementedException();

    /// <summary>The last finished frame as a PNG at this path, written after the frame it was asked in.</summary>
    public static void Screenshot(string path) => throw new NotImplementedException();
}
