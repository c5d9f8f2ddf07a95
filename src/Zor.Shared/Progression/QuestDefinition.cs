namespace Zor.Shared;

public enum QuestKind : byte
{
    Kill = 0,
    Collect = 1,
    Escort = 2,
    Talk = 3,
    Explore = 4,
}

public enum QuestCategory : byte
{
    Main = 0,
    Side = 1,
    Daily = 2,
    Event = 3,
}

public sealed record QuestRewardItem(ItemKind Kind, string Key, int Count);

/// <summary>A monster that drops what the quest collects.</summary>
public sealed record QuestDrop(string MonsterKey, double Odds);

/// <summary>A place where something can be picked up.</summary>
public sealed record QuestSpot(string MapKey, double X, double Y);

/// <summary>One quest. Nothing of it changes once the file is read.</summary>
public sealed class QuestDefinition
{
    public string Key { get; internal init; } = "";
    public ushort Id { get; internal init; }
    public string DisplayName { get; internal init; } = "";
    public int NeedLevel { get; internal init; }

    /// <summary>The only faction that may take the quest; empty for all.</summary>
    public string Faction { get; internal set; } = "";

    public QuestKind Kind { get; internal init; }
    public QuestCategory Category { get; internal init; }
    public string GiverKey { get; internal init; } = "";
    public string SubmitKey { get; internal init; } = "";

    /// <summary>The quest that must be done before.</summary>
    public QuestDefinition? Requires { get; internal set; }

    /// <summary>A monster, goods or escorted NPC, by kind.</summary>
    public string TargetKey { get; internal init; } = "";

    public string TargetName { get; internal init; } = "";
    public int TargetCount { get; internal init; }
    public IReadOnlyList<QuestDrop> Drops { get; internal init; } = [];
    public IReadOnlyList<QuestSpot> Spots { get; internal init; } = [];

    /// <summary>How long a picked spot stays empty.</summary>
    public int SpotRespawnSeconds { get; internal set; }

    public int SpotImageId { get; internal set; }
    public double ExploreRadius { get; internal set; }
    public string EscortStartNpc { get; internal set; } = "";
    public int EscortMinutes { get; internal set; }
    public string EscortMap { get; internal set; } = "";
    public double EscortX { get; internal set; }
    public double EscortY { get; internal set; }
    public double EscortRange { get; internal set; }

    /// <summary>Where the quest is done; empty when nobody says.</summary>
    public string HintMap { get; internal set; } = "";

    public double HintX { get; internal set; }
    public double HintY { get; internal set; }
    public string TeleportMap { get; internal set; } = "";
    public double TeleportX { get; internal set; }
    public double TeleportY { get; internal set; }

    /// <summary>0 for a quest that is done once.</summary>
    public int RepeatPerDay { get; internal set; }

    /// <summary>The first and last day, as day numbers; 0 is open.</summary>
    public int WindowFrom { get; internal set; }

    /// <inheritdoc cref="WindowFrom"/>
    public int WindowTo { get; internal set; }

    public int RewardExp { get; internal init; }
    public long RewardGold { get; internal init; }
    public IReadOnlyList<QuestRewardItem> RewardItems { get; internal set; } = [];

    /// <summary>The player takes one of these.</summary>
    public IReadOnlyList<QuestRewardItem> ChooseItems { get; internal set; } = [];

    public string OfferText { get; internal init; } = "";
    public string ProgressText { get; internal init; } = "";
    public string DoneText { get; internal init; } = "";

    public string TargetMonsterKey => Kind == QuestKind.Kill ? TargetKey : "";
    public bool HasHint => !string.IsNullOrEmpty(HintMap);
    public bool HasTeleport => !string.IsNullOrEmpty(TeleportMap);
    public bool Repeatable => RepeatPerDay > 0;

    /// <summary>Repeatable quests are no longer for those far above their level.</summary>
    public bool OutgrownAt(int level) =>
        Repeatable && Category != QuestCategory.Event && level - NeedLevel > QuestRules.RepeatOutgrownLevels;

    public bool OpenOn(int today) =>
        (WindowFrom == 0 || today >= WindowFrom) && (WindowTo == 0 || today <= WindowTo);

    public bool OpenTo(string faction) => Faction.Length == 0 || Faction == faction;

    public override string ToString() => Key;
}
