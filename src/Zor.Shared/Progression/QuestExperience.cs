using System.Globalization;

namespace Zor.Shared;

/// <summary>
/// The experience that a quest pays. Either the quests of a level share out a part of what the level needs, each in
/// proportion to its own reward, or each pays its reward times the level's multiplier.
/// </summary>
public sealed class QuestExperience
{
    readonly QuestCatalog _quests;
    readonly Dictionary<string, long> _oneTimeWeights = [];

    public QuestExperience(QuestCatalog quests, QuestExperienceRules rules)
    {
        ArgumentNullException.ThrowIfNull(quests);
        ArgumentNullException.ThrowIfNull(rules);
        _quests = quests;
        Rules = rules;
    }

    public QuestExperienceRules Rules { get; }

    public int Reward(string? faction, int level, QuestDefinition quest, int today)
    {
        var share = LevelShare(faction, level, quest, today);
        return share < 0 ? Legacy(level, quest) : share;
    }

    public int Legacy(int level, QuestDefinition quest) => Num.RoundEven(Rules.Multiplier(level) * quest.RewardExp);

    /// <summary>−1 when the quest does not share.</summary>
    public int LevelShare(string? faction, int level, QuestDefinition quest, int today)
    {
        if (!Rules.ByLevelShare || quest.Category == QuestCategory.Event) return -1;
        if (quest.RewardExp <= 0) return 0;
        var shareLevel = quest.Repeatable ? level : quest.NeedLevel;
        if (shareLevel < Rules.ShareFromLevel)
            return Math.Max(1, Num.RoundEven(Rules.Multiplier(level) * quest.RewardExp * Rules.LowLevelScale));

        var percent = quest.Repeatable ? Rules.DailyPercent(shareLevel) : Rules.SharePercent(shareLevel);
        var weight = quest.Repeatable
            ? DailyWeight(faction ?? "", level, today)
            : OneTimeWeight(faction ?? "", quest.NeedLevel);
        return percent <= 0 || weight <= 0
            ? 0
            : Math.Max(1, Num.RoundEven(percent / 100 * Rules.Required(shareLevel) * quest.RewardExp / weight));
    }

    /// <summary>Every run of every repeatable quest that such a player can do today.</summary>
    long DailyWeight(string faction, int level, int today)
    {
        long weight = 0;
        foreach (var quest in _quests.All)
            if (quest.Repeatable && Shares(quest, faction) && level >= quest.NeedLevel && !quest.OutgrownAt(level)
                && quest.OpenOn(today))
                weight += (long)quest.RepeatPerDay * quest.RewardExp;
        return weight;
    }

    /// <summary>Kept for good, and under a lock: servers ask from several threads.</summary>
    long OneTimeWeight(string faction, int needLevel)
    {
        var key = string.Create(CultureInfo.InvariantCulture, $"{faction}/{needLevel}");
        lock (_oneTimeWeights)
        {
            if (!_oneTimeWeights.TryGetValue(key, out var weight))
            {
                foreach (var quest in _quests.All)
                    if (!quest.Repeatable && quest.NeedLevel == needLevel && Shares(quest, faction))
                        weight += quest.RewardExp;
                _oneTimeWeights.Add(key, weight);
            }

            return weight;
        }
    }

    static bool Shares(QuestDefinition quest, string faction) =>
        quest.Category != QuestCategory.Event && quest.RewardExp > 0 && quest.OpenTo(faction);
}
