namespace Zor.Client;

/// <summary>What a quest means to the own character now.</summary>
public enum QuestStatus
{
    /// <summary>Not offered: the level is too low, the faction is another, or a quest before it is not done.</summary>
    Unavailable,
    Available,
    InProgress,

    /// <summary>Can be handed in.</summary>
    Ready,
    Done,

    /// <summary>Done as often as a day allows.</summary>
    DoneToday,

    /// <summary>Outside its days.</summary>
    Closed,

    /// <summary>A repeatable quest far below the character's level.</summary>
    Outgrown,
}
