namespace Zor.Client;

/// <summary>Reads cached configuration files into the catalogs.</summary>
public static class ConfigLoader
{
    /// <summary>Whether the cache may be read.</summary>
    public static ConfigSource Source { get; set; }
}
