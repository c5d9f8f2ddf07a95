namespace Zor.Client;

/// <summary>Version and addresses that the program was built with.</summary>
public static class BuildInfo
{
    public static string AuthUrl => "";

    /// <summary>The corner with version, language and data buttons.</summary>
    public static void Draw(Rect safe)
    {
    }
}
