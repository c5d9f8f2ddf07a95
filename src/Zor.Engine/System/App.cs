namespace Zor.Engine;

/// <summary>What the client may ask of the platform and tell it.</summary>
public static class App
{
    /// <summary>One folder a user for caches, preferences and backdrops; a start switch moves it.</summary>
    public static string DataFolder { get; set; } = "";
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
    public static string Clipboard { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    /// <summary>Opens an http or https address in the browser; others are refused.</summary>
    public static void OpenUrl(string url) => throw new NotImplementedException();
    public static void Quit() => throw new NotImplementedException();
}
