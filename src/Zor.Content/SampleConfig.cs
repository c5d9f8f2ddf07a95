namespace Zor.Content;

/// <summary>The sample world's configuration files, which the assembly carries.</summary>
public static class SampleConfig
{
    public static IReadOnlyList<string> Names { get; } =
        [.. typeof(SampleConfig).Assembly.GetManifestResourceNames()
            .Where(name => name.EndsWith(".json", StringComparison.Ordinal)).Order(StringComparer.Ordinal)];

    public static string Read(string name)
    {
        using var stream = typeof(SampleConfig).Assembly.GetManifestResourceStream(name)
            ?? throw new FileNotFoundException($"{name} is not in the sample world", name);
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }

    /// <summary>Writes all files into a folder.</summary>
    public static void WriteTo(string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (string name in Names)
            File.WriteAllText(Path.Combine(folder, name), Read(name));
    }
}
