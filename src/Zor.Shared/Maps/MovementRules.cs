namespace Zor.Shared;

/// <summary>How fast players walk, and how much of that the game server lets them save up.</summary>
public static class MovementRules
{
    /// <summary>World units a second.</summary>
    public const float PlayerSpeed = 5.9136f;

    public const float SpeedTolerance = 1.08f;
    public const float BudgetCapSeconds = 0.5f;
}
