using Microsoft.Xna.Framework.Graphics;

namespace Zor.Engine;

/// <summary>Opens the window and runs the frame loop until it closes. An exception out of one call is logged and ends only that call.</summary>
public static class GameHost
{
    internal static string? ScreenshotPath { get; set; }

    /// <summary>The window's icon is the built-in picture "Icon".</summary>
    /// <returns>The exit code: 1 when there is no display.</returns>
    public static int Run(IGame game, string title, int width = 1280, int height = 720)
    {
        if (!Sdl.Start())
        {
            Console.Error.WriteLine($"{title} needs a display, and there is none.");
            return 1;
        }

        try
        {
            using var window = new GameWindow(game, title, width, height);
            window.Run();
            return 0;
        }
        catch (NoSuitableGraphicsDeviceException e)
        {
            Console.Error.WriteLine($"{title} needs OpenGL, and this display has none: {e.Message}");
            return 1;
        }
    }

    /// <summary>The last finished frame as a PNG at this path, written after the frame it was asked in.</summary>
    public static void Screenshot(string path) => ScreenshotPath = path;
}
