/*
 * Holds the limits and formulas of guilds as constants and pure functions; nothing here keeps
 * state or changes a guild. Member caps build on the gain per level, fund costs grow with the
 * square of the level, and the rank checks at the end compare enum values, so their answers depend
 * on the order in which GuildRank declares its ranks.
 */
namespace Zor.Shared;

public static class GuildRules
{
    public const int LevelToCreate = 20;

    /// <summary>What the founding card costs in gems.</summary>
    public const int GemsToCreate = 1080;

    public const string FoundingCardKey = "TheThanhLapBang";
    public const int MaxLevel = 20;
    public const int MinNameLength = 2;
    public const int MaxNameLength = 24;
    public const int MaxMottoLength = 60;
    public const int MaxOfficers = 5;
    public const int BaseMemberCap = 20;
    public const int MinMemberGainPerLevel = 3;
    public const int MaxMemberGainPerLevel = 5;
    public const int UpgradeCostBase = 100000;
    public const int MaxApplications = 5;
    public const int GoldPerContribution = 100;
    public const int MinDonation = 100;
    public const long MaxDonationPerDay = 100_000;
    public const int MaxShopQuantity = 999;
    public const int LogRows = 50;

    /// <summary>Who leaves one guild for another waits so long before its events.</summary>
    public const int EventLockAfterHopHours = 24;

    /// <summary>Members that reaching a level adds: rising evenly from 3 to 5, rounded half up.</summary>
    public static int MemberGainForLevel(int level) => level is < 2 or > MaxLevel
        ? 0
        : MinMemberGainPerLevel
            + (2 * (MaxMemberGainPerLevel - MinMemberGainPerLevel) * (level - 2) + MaxLevel - 2) / (2 * (MaxLevel - 2));

    /// <summary>
    /// Adds the gain of each level from 2 up to the given one to the base. Level 1 gives 20, level
    /// 2 gives 23 and level 20 gives 96; higher levels count as MaxLevel, and 0 or less gives no
    /// places.
    /// </summary>
    public static int MemberCap(int level)
    {
        if (level <= 0) return 0;
        var cap = BaseMemberCap;
        for (var reached = 2; reached <= Math.Min(level, MaxLevel); reached++) cap += MemberGainForLevel(reached);
        return cap;
    }

    /// <summary>What the next level costs the guild's fund; 0 when there is none.</summary>
    public static long UpgradeCost(int level) =>
        level is <= 0 or >= MaxLevel ? 0 : (long)level * level * UpgradeCostBase;

    /// <summary>
    /// Whole hundreds only: 250 gold gives 2, and the smallest donation of 100 gives 1.
    /// </summary>
    public static long ContributionFor(long gold) => gold / GoldPerContribution;

    /// <summary>The member list: by rank, then contribution, then name.</summary>
    public static int CompareRoster(
        GuildRank rankA, long contributionA, string nameA, GuildRank rankB, long contributionB, string nameB)
    {
        // The operands are swapped so that higher ranks come first; the next line does the same
        // for contribution, while names ascend regardless of case.
        var order = rankB.CompareTo(rankA);
        if (order == 0) order = contributionB.CompareTo(contributionA);
        return order != 0 ? order : string.Compare(nameA, nameB, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>
    /// Counts from joining, and only for someone who has left a guild before; the time of leaving
    /// itself is not used. Joined 10 hours ago gives 14 hours, and a lock that has run out gives
    /// zero, never a negative span.
    /// </summary>
    public static TimeSpan EventLockLeft(DateTimeOffset joinedAt, DateTimeOffset? lastLeftGuildAt, DateTimeOffset now)
    {
        var left = joinedAt.AddHours(EventLockAfterHopHours) - now;
        return lastLeftGuildAt is not null && left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    public static bool CanInvite(GuildRank rank) => rank > GuildRank.Member;
    public static bool CanKick(GuildRank rank) => rank > GuildRank.Member;
    public static bool CanRegisterWar(GuildRank rank) => rank == GuildRank.President;
    public static bool CanDisband(GuildRank rank) => rank == GuildRank.President;
    public static bool CanPromote(GuildRank rank) => rank == GuildRank.President;
}
