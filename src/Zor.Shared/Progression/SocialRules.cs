using System.Text;

namespace Zor.Shared;

/// <summary>What a character may be called.</summary>
public static class CharacterNameRules
{
    public const int MinLength = 5;
    public const int MaxLength = 24;

    /// <summary>The most that a name may take in UTF-8.</summary>
    public const int MaxBytes = 48;

    public static string Normalize(string? name) => name?.Trim() ?? "";

    public static bool IsValid(string? name) =>
        name is { Length: >= MinLength and <= MaxLength }
        && Encoding.UTF8.GetByteCount(name) <= MaxBytes
        && Words.AreClean(name, char.IsLetterOrDigit);
}

internal static class Words
{
    /// <summary>Words of allowed characters with one space between them, and none at the ends.</summary>
    public static bool AreClean(string text, Func<char, bool> allowed)
    {
        for (int i = 0; i < text.Length; i++)
            if (text[i] == ' ' ? i == 0 || i == text.Length - 1 || text[i - 1] == ' ' : !allowed(text[i]))
                return false;
        return true;
    }
}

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
    public const int MaxShopQuantity = 999;
    public const int LogRows = 50;

    /// <summary>Who leaves one guild for another waits so long before its events.</summary>
    public const int EventLockAfterHopHours = 24;

    /// <summary>Members that reaching a level adds: rising evenly from 3 to 5, rounded half up.</summary>
    public static int MemberGainForLevel(int level) => level is < 2 or > MaxLevel
        ? 0
        : MinMemberGainPerLevel
            + (2 * (MaxMemberGainPerLevel - MinMemberGainPerLevel) * (level - 2) + MaxLevel - 2) / (2 * (MaxLevel - 2));

    public static int MemberCap(int level)
    {
        if (level <= 0)
            return 0;
        int cap = BaseMemberCap;
        for (int reached = 2; reached <= Math.Min(level, MaxLevel); reached++)
            cap += MemberGainForLevel(reached);
        return cap;
    }

    /// <summary>What the next level costs the guild's fund; 0 when there is none.</summary>
    public static long UpgradeCost(int level) =>
        level is <= 0 or >= MaxLevel ? 0 : (long)level * level * UpgradeCostBase;

    public static long ContributionFor(long gold) => gold / GoldPerContribution;

    /// <summary>The member list: by rank, then contribution, then name.</summary>
    public static int CompareRoster(
        GuildRank rankA, long contributionA, string nameA, GuildRank rankB, long contributionB, string nameB)
    {
        int order = rankB.CompareTo(rankA);
        if (order == 0)
            order = contributionB.CompareTo(contributionA);
        return order != 0 ? order : string.Compare(nameA, nameB, StringComparison.OrdinalIgnoreCase);
    }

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

public static class PartyRules
{
    public const int MaxMembers = 10;
    public const int MaxAssistants = 2;
    public const int MembersPerSubGroup = 10;

    public static bool CanInvite(PartyRank rank) => rank > PartyRank.Member;
    public static bool CanKick(PartyRank rank) => rank == PartyRank.Leader;
}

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
