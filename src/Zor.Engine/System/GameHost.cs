namespace Zor.Engine;

/// <summary>Opens the window and runs the frame loop until it closes. An exception out of one call is logged and ends only that call.</summary>
public static class GameHost
{
    internal static string? ScreenshotPath { get; set; }

    /// <summary>Done when the window is open.</summary>
    public static Task Opened => WindowOpened.Task;

    internal static TaskCompletionSource WindowOpened { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

    /// <summary>The window's icon is the built-in picture "Icon".</summary>
    /// <returns>The exit code: 1 when no window could be opened; the log says why.</returns>
    public static int Run(IGame game, string title, int width = 1280, int height = 720)
    {
        try
        {
            if (!Sdl.Start()) throw new PlatformNotSupportedException("there is no display");
            using var window = new GameWindow(game, title, width, height);
            window.Run();
            return 0;
        }
        catch (Exception fault) when (!Opened.IsCompleted)
        {
            Log.Error($"{title} can't open its window", fault);
            return 1;
        }
    }

    /// <summary>The last finished frame as a PNG at this path, written after the frame it was asked in.</summary>
    public static void Screenshot(string path) => ScreenshotPath = path;
}
