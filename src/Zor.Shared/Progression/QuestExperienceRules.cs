namespace Zor.Shared;

/// <summary>The numbers, by level, from which quest experience is computed.</summary>
public abstract class QuestExperienceRules
{
    /// <summary>Whether quests share out a part of their level's experience.</summary>
    public abstract bool ByLevelShare { get; }

    /// <summary>Below this level they do not yet.</summary>
    public abstract int ShareFromLevel { get; }

    /// <summary>What a day's repeatable quests pay together, in percent of the player's level.</summary>
    public abstract double DailyPercent(int level);

    public abstract double LowLevelScale { get; }

    /// <summary>The experience that finishes the level.</summary>
    public abstract long Required(int level);

    public abstract double Multiplier(int level);

    /// <summary>What the one-time quests of a level pay together, in percent of it.</summary>
    public abstract double SharePercent(int level);
}

/// <summary>The numbers as the servers' own formula has them.</summary>
public sealed class FormulaQuestExperienceRules : QuestExperienceRules
{
    readonly StatFormula _formula;

    public FormulaQuestExperienceRules(StatFormula formula)
    {
        ArgumentNullException.ThrowIfNull(formula);
        _formula = formula;
    }

    public override bool ByLevelShare => _formula.QuestRewardsByLevelShare;
    public override int ShareFromLevel => _formula.QuestLevelShareFromLevel;
    public override double DailyPercent(int level) => _formula.DailyQuestSharePercent(level);
    public override double LowLevelScale => _formula.QuestLowLevelExperienceScale;
    public override long Required(int level) => ExperienceMath.RequiredForLevel(level, _formula);
    public override double Multiplier(int level) => _formula.ExperienceMultiplier(level);
    public override double SharePercent(int level) => _formula.QuestLevelSharePercent(level);
}
