/*
 * Holds plain compile-time constants, grouped by feature and without logic. C# copies a const into
 * each assembly that uses it, so a changed value reaches client and server only when both are
 * rebuilt.
 */
namespace Zor.Shared;

// Limits of single features that client and server must agree on.

public static class BuybackRules
{
    public const int KeepHours = 24, MaxEntries = 20;
}

public static class DuelRules
{
    public const double InviteRange = 20;
    public const double InviteSeconds = 30, InviteCooldownSeconds = 3, DurationSeconds = 180;
}

public static class EventRules
{
    public const int MaxCraftPerIntent = 999, MaxBuyPerIntent = 9999;
    /// <summary>
    /// A top of 50 at 10 rows a page fills five pages.
    /// </summary>
    public const int RankPageSize = 10, RankTop = 50;
    public const int MaxNoticeChars = 160;
    public const int MaxNpcs = 4, MaxCost = 5, MaxShop = 5, MaxTiers = 5, MaxTierItems = 6;
    public const int MaxLootGained = 8;
}

public static class ExchangeRules
{
    /// <summary>
    /// The largest exchange gives 100,000 × 1000 = 100,000,000 gold, which still fits an int.
    /// </summary>
    public const int GoldPerGem = 1000, MaxGemsPerExchange = 100_000;
}

public static class LeaderboardRules
{
    /// <summary>
    /// Five pages of 10 rows reach down to place 50.
    /// </summary>
    public const int PageSize = 10, MaxPages = 5, BoardCount = 7;
    public const int CacheSeconds = 60, MinLevel = 15;
}

public static class QuestRules
{
    public const int MaxActive = 10;
    public const int MaxRunsPerPage = 300, MaxRunLength = 256, MaxRepeatEntries = 60;

    /// <summary>How far a character may outgrow a repeatable quest.</summary>
    public const int RepeatOutgrownLevels = 10;
    public const double EscortMaxDistance = 15, EscortCheckSeconds = 5;
}

public static class ReviveRules
{
    public const int InPlaceGemCost = 20;
}
