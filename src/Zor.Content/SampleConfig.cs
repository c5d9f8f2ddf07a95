using Zor.Shared;

namespace Zor.Content;

/// <summary>
/// The sample world's configuration files, which the assembly carries. The quest rewards are computed from the
/// statistics, so that a client always shows what the realm pays.
/// </summary>
public static class SampleConfig
{
    public static IReadOnlyList<string> Names { get; } =
        [.. typeof(SampleConfig).Assembly.GetManifestResourceNames()
            .Where(name => name.EndsWith(".json", StringComparison.Ordinal))
            .Append(QuestExperienceTable.FileName).Order(StringComparer.Ordinal)];

    public static string Read(string name)
    {
        if (name == QuestExperienceTable.FileName) return QuestRewards();
        using var stream = typeof(SampleConfig).Assembly.GetManifestResourceStream(name)
            ?? throw new FileNotFoundException($"{name} is not in the sample world", name);
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }

    /// <summary>Writes all files into a folder.</summary>
    public static void WriteTo(string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var name in Names) File.WriteAllText(Path.Combine(folder, name), Read(name));
    }

    static string QuestRewards()
    {
        var formula = StatCatalog.Parse(Read("stats.json"), IdCatalog.Build(Read("roles.json"))).Formula;
        return QuestExperienceTable.ToJson(new FormulaQuestExperienceRules(formula), formula.LevelCap);
    }
}
