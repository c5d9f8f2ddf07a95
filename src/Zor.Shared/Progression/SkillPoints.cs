namespace Zor.Shared;

/// <summary>Skill points: earned by level, paid for skill levels. Learned skills map a skill id to its level.</summary>
public static class SkillPoints
{
    public const int PerLevel = 1;

    public static int Total(int level) => Math.Max(0, (level - 1) * PerLevel);

    public static int Spent(SkillCatalog? catalog, IReadOnlyDictionary<int, int>? learned)
    {
        int spent = 0;
        if (catalog is null || learned is null)
            return spent;
        foreach (var (id, level) in learned)
            if (catalog.TryGet(id, out var skill))
                for (int step = 0; step < level; step++)
                    spent += skill.CostToLearnNext(step)?.NeedSkillPoint ?? 0;
        return spent;
    }

    public static int Available(
        SkillCatalog? catalog, int level, IReadOnlyDictionary<int, int>? learned, int bookPoints = 0) =>
        Math.Max(0, bookPoints + Total(level) - Spent(catalog, learned));
}

/// <summary>The slots for skill books. They are kept among the learned skills, under ids that no skill has.</summary>
public static class SkillBookRules
{
    public const int SlotCount = 5;
    public const int StoredSkillIdBase = 900000000;

    public static bool IsStoredSlot(int skillId) => skillId is >= StoredSkillIdBase and < StoredSkillIdBase + SlotCount;

    /// <summary>What the books in the slots give; a full set adds the smallest of their set bonuses.</summary>
    public static int BonusPoints(GoodsCatalog? goods, IReadOnlyList<ushort>? slots)
    {
        int points = 0, books = 0, setBonus = int.MaxValue;
        foreach (ushort id in slots ?? [])
        {
            if (goods is null || !goods.TryGetById(id, out var item) || item.Book is not { } book)
                continue;
            points += book.Points;
            setBonus = Math.Min(setBonus, book.SetBonus);
            books++;
        }
        return books >= SlotCount ? points + setBonus : points;
    }
}
