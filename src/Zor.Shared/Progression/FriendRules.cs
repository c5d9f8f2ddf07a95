namespace Zor.Shared;

public static class FriendRules
{
    public const int MaxFriends = 50;
    public const int MaxBlocked = 50;
    public const int MaxEnemies = 50;

    /// <summary>Requests sent and not yet answered.</summary>
    public const int MaxPendingSent = 20;

    /// <summary>Length of a name that is searched for.</summary>
    public const int MinNameLength = 2;

    /// <inheritdoc cref="MinNameLength"/>
    public const int MaxNameLength = 24;
}
