namespace Zor.Client;

/// <summary>A turning sign that something is under way.</summary>
public static class LoadingSpinner
{
    public static void Draw(float x, float y)
    {
    }

    /// <summary>Covers an area and swallows its clicks.</summary>
    public static void DrawOverlay(Rect area, string caption, bool dim)
    {
    }
}
