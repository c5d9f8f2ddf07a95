using System.Diagnostics;

namespace Zor.Engine;

/// <summary>What the client may ask of the platform and tell it.</summary>
public static class App
{
    static string _clipboard = "";

    /// <summary>One folder a user for caches, preferences and backdrops; a start switch moves it.</summary>
    public static string DataFolder { get; set; }
        = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Zor");
    public static string Version { get; set; } = "0.1.0";
    public static string[] Arguments { get; set; } = [];
    public static bool IsMobile { get; set; }
    public static bool IsHandheld => IsMobile;
    public static bool Focused { get; set; } = true;
    public static bool Minimized { get; set; }
    /// <summary>0 = off.</summary>
    public static int VSync { get; set; } = 1;
    /// <summary>-1 = as fast as v-sync allows.</summary>
    public static int TargetFrameRate { get; set; } = -1;
    public static string GraphicsDevice { get; set; } = "";
    /// <summary>PCI vendor, 0 when unknown.</summary>
    public static int GraphicsVendor { get; set; }
    /// <summary>Without a window it is this program's own.</summary>
    public static string Clipboard
    {
        get => Sdl.Open ? Sdl.Clipboard : _clipboard;
        set
        {
            _clipboard = value;
            if (Sdl.Open) Sdl.Clipboard = value;
        }
    }

    /// <summary>Opens an http or https address in the browser; others are refused.</summary>
    public static void OpenUrl(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
        {
            Log.Warn($"Not a web address: {url}");
            return;
        }

        try
        {
            Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true })?.Dispose();
        }
        catch (Exception e) when (e is System.ComponentModel.Win32Exception or InvalidOperationException or IOException)
        {
            Log.Warn($"No browser opened {address}: {e.Message}");
        }
    }

    /// <summary>For what the game's own window can't say any more, or never could. Waits until the player has closed the box.</summary>
    public static void Alert(string title, string text) => Sdl.Alert(title, text);

    /// <summary>The window closes after this frame.</summary>
    public static void Quit() => Quitting = true;

    internal static bool Quitting { get; set; }
}
