namespace Zor.Shared;

/// <summary>One skill, with who learns it and its levels.</summary>
public sealed class SkillDefinition
{
    public string Key { get; internal init; } = "";
    public int Id { get; internal init; }
    public string DisplayName { get; internal init; } = "";

    /// <summary>Cast by the player; the others work by themselves.</summary>
    public bool Active { get; internal init; }

    public bool IsMonsterSkill { get; internal init; }
    public bool IsScripture { get; internal init; }
    public int Rank { get; internal init; }
    public int MaxLevel { get; internal init; }

    /// <summary>Skills of one group, if it is not 0, cool down together.</summary>
    public int CooldownGroup { get; internal init; }

    /// <summary>What cools down: the group, or the skill alone under a negative number.</summary>
    public int CooldownKey => CooldownGroup != 0 ? CooldownGroup : -Id;

    public int IconId { get; internal init; }
    public int RequiresSkillId { get; internal init; }
    public int RequiresSkillLevel { get; internal init; }
    public IReadOnlyList<RoleId> Roles { get; internal init; } = [];
    public IReadOnlyList<SkillLevel> Levels { get; internal init; } = [];

    /// <summary>The base classes all of whose roles learn the skill, so that it can be learnt before choosing one.</summary>
    public IReadOnlyList<BaseClassId> BaseClasses { get; internal init; } = [];

    public bool LearnableBy(RoleId role) => Roles.Contains(role);

    public bool LearnableBy(RoleId role, BaseClassId baseClass) =>
        role.IsNone ? BaseClasses.Contains(baseClass) : Roles.Contains(role);

    public SkillLevel? At(int level)
    {
        foreach (var record in Levels)
            if (record.Level == level) return record;
        return null;
    }

    /// <summary>The record that holds the price of the level after this one; none at the last level.</summary>
    public SkillLevel? CostToLearnNext(int level) => At(level + 1) is { } next ? At(level) ?? next : null;

    public override string ToString() => Key;
}
