using System.Numerics;

namespace Zor.Engine;

/// <summary>The window's drawable area in pixels.</summary>
public static class Screen
{
    public static int Width { get; set; } = 1280;
    public static int Height { get; set; } = 720;
    /// <summary>0 on desktops: a dense monitor must not turn the window into a phone.</summary>
    public static float Dpi { get; set; }
    /// <summary>Origin bottom left. The whole screen unless the platform says otherwise.</summary>
    public static Rect SafeArea { get => _safeArea ?? new Rect(0, 0, Width, Height); set => _safeArea = value; }

    static Rect? _safeArea;
}
