namespace Zor.Shared;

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
        foreach (var id in slots ?? [])
        {
            if (goods is null || !goods.TryGetById(id, out var item) || item.Book is not { } book) continue;
            points += book.Points;
            setBonus = Math.Min(setBonus, book.SetBonus);
            books++;
        }

        return books >= SlotCount ? points + setBonus : points;
    }
}
