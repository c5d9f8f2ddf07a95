/*
 * Holds the values that the social lists show, and lets some rows word their own elapsed time.
 * Such a text uses the largest unit that fits, and integer division drops the remainder. Guild
 * members and friends count in minutes, applicants in seconds.
 */
namespace Zor.Client;

// The rows of the social lists, copied from the messages.

public readonly record struct PartyMemberView(
    int EntityId, string Name, PartyRank Rank, int Level, int Hp, int MaxHp, int Mp, int MaxMp, bool SameZone, string MapKey, int ZoneIndex);

public readonly record struct GuildMemberView(string Name, GuildRank Rank, int Level, bool Online, int OfflineMinutes, long Contributed)
{
    /// <summary>
    /// Online wins over the minutes, and 0 or less reads as just now. 90 minutes give 1 hour. The
    /// last bound is 8 * 1440 - 1, so 11519 still gives 7 days and 11520 gives the text for more
    /// than 7.
    /// </summary>
    public string LastSeen => Online ? Loc.T("đang online") : OfflineMinutes <= 0 ? Loc.T("vừa xong")
        : OfflineMinutes < 60 ? OfflineMinutes + Loc.T(" phút trước")
        : OfflineMinutes < 1440 ? OfflineMinutes / 60 + Loc.T(" tiếng trước")
        : OfflineMinutes <= 11519 ? OfflineMinutes / 1440 + Loc.T(" ngày trước")
        : Loc.T("quá 7 ngày");
}

public readonly record struct ApplicantView(string Name, int Level, int WaitedSeconds)
{
    /// <summary>
    /// 3599 seconds give 59 minutes and 86400 give 1 day; the days have no upper bound.
    /// </summary>
    public string Waited => WaitedSeconds < 60 ? WaitedSeconds + Loc.T(" giây")
        : WaitedSeconds < 3600 ? WaitedSeconds / 60 + Loc.T(" phút")
        : WaitedSeconds < 86400 ? WaitedSeconds / 3600 + Loc.T(" giờ")
        : WaitedSeconds / 86400 + Loc.T(" ngày");
}

public readonly record struct GuildListRow(
    string Name, int Level, int MemberCount, int Capacity, string President, bool Applied, int Icon, string Faction)
{
    public bool HasRoom => MemberCount < Capacity;
}

/// <summary>A friend, or a friend request; the minutes are those offline, or those waited.</summary>
public readonly record struct FriendView(string Name, int Level, string ClassName, bool Online, int Minutes)
{
    /// <summary>
    /// Zero is handled before Humanise, whose text for just now must not get the word for "ago"
    /// appended.
    /// </summary>
    public string LastSeen => Online ? Loc.T("đang online") : Minutes <= 0 ? Loc.T("vừa xong") : Humanise(Minutes) + Loc.T(" trước");

    public string Waited => Humanise(Minutes);

    public static string Humanise(int minutes) => minutes <= 0 ? Loc.T("vừa xong")
        : minutes < 60 ? minutes + Loc.T(" phút")
        : minutes < 1440 ? minutes / 60 + Loc.T(" tiếng")
        : minutes <= 11519 ? minutes / 1440 + Loc.T(" ngày")
        : Loc.T("quá 7 ngày");
}

public readonly record struct GuildLogView(GuildLogKind Kind, string Actor, long Amount, string Detail, int MinutesAgo);

/// <summary>A player of another faction who killed me.</summary>
public readonly record struct EnemyView(string Name, int Level, int Kills, long LastKilledUnix);
