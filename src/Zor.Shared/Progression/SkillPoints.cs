namespace Zor.Shared;

/// <summary>Skill points: earned by level, paid for skill levels. Learned skills map a skill id to its level.</summary>
public static class SkillPoints
{
    public const int PerLevel = 1;

    public static int Total(int level) => Math.Max(0, (level - 1) * PerLevel);

    public static int Spent(SkillCatalog? catalog, IReadOnlyDictionary<int, int>? learned)
    {
        var spent = 0;
        if (catalog is null || learned is null) return spent;
        foreach (var (id, level) in learned)
            if (catalog.TryGet(id, out var skill))
                for (var step = 0; step < level; step++) spent += skill.CostToLearnNext(step)?.NeedSkillPoint ?? 0;
        return spent;
    }

    public static int Available(
        SkillCatalog? catalog, int level, IReadOnlyDictionary<int, int>? learned, int bookPoints = 0) =>
        Math.Max(0, bookPoints + Total(level) - Spent(catalog, learned));
}
