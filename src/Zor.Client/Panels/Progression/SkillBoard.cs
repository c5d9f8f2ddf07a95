/*
 * Keeps the number of skill points for the skill window: Rebuild takes it from the caller, and
 * Clear sets it to 0.
 */
namespace Zor.Client;

/// <summary>The rows of the skill window.</summary>
public sealed class SkillBoard
{
    public int SkillPoints { get; private set; }

    public void Rebuild(
        SkillCatalog skills,
        RoleId role,
        BaseClassId baseClass,
        IReadOnlyDictionary<int, int> learned,
        int skillPoints,
        long gold,
        ScriptureCatalog? scriptures) => SkillPoints = skillPoints;

    public void Clear() => SkillPoints = 0;
}
