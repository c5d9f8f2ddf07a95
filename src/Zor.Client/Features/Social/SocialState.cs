/*
 * Keeps what the client knows of party, guild, friends, blocked names and enemies, for windows and
 * checks to read. The Set, Begin and Apply methods write it as messages come in; paged lists go
 * through ApplyPage, which empties a list at page 0 and appends after that. A party is told by
 * BeginParty and then one AddPartyMember for each member. An id of 0 means no party or no guild,
 * and the membership checks rest on that.
 */
namespace Zor.Client;

/// <summary>
/// The client's copy of party, guild and friends as the server told them last. Lists are made once, only emptied and
/// refilled: readers may keep them. A paged list starts again with its page 0.
/// </summary>
public sealed class SocialState
{
    readonly List<PartyMemberView> _party = [];
    readonly List<GuildMemberView> _roster = [];
    readonly List<GuildMemberView> _profileMembers = [];
    readonly List<FriendView> _friends = [];
    readonly List<FriendView> _friendInvitesIn = [];
    readonly List<FriendView> _friendInvitesOut = [];
    readonly List<GuildListRow> _guildList = [];
    readonly List<ApplicantView> _guildApplicants = [];
    readonly List<ApplicantView> _partyApplicants = [];
    readonly List<string> _blocked = [];
    readonly List<EnemyView> _enemies = [];
    readonly List<GuildLogView> _guildLog = [];
    readonly List<GuildShopEntry> _guildShop = [];

    /// <summary>
    /// These properties hand out the lists themselves, not copies. A kept reference shows later
    /// refills, but a foreach that is still running when its list changes will throw.
    /// </summary>
    public IReadOnlyList<PartyMemberView> Party => _party;
    public IReadOnlyList<GuildMemberView> Roster => _roster;
    public IReadOnlyList<GuildMemberView> ProfileMembers => _profileMembers;
    public IReadOnlyList<FriendView> Friends => _friends;
    public IReadOnlyList<FriendView> FriendInvitesIn => _friendInvitesIn;
    public IReadOnlyList<FriendView> FriendInvitesOut => _friendInvitesOut;
    public IReadOnlyList<GuildListRow> GuildList => _guildList;
    public IReadOnlyList<ApplicantView> GuildApplicants => _guildApplicants;
    public IReadOnlyList<ApplicantView> PartyApplicants => _partyApplicants;
    public IReadOnlyList<string> Blocked => _blocked;
    public IReadOnlyList<EnemyView> Enemies => _enemies;
    public IReadOnlyList<GuildLogView> GuildLog => _guildLog;
    public IReadOnlyList<GuildShopEntry> GuildShop => _guildShop;

    public int PartyId { get; private set; }

    public long GuildId { get; private set; }
    public string GuildName { get; private set; } = "";
    public int GuildLevel { get; private set; }
    public string GuildMotto { get; private set; } = "";
    public GuildRank GuildRank { get; private set; }
    public int GuildMemberCount { get; private set; }
    public long GuildFund { get; private set; }
    public int GuildIcon { get; private set; }

    /// <summary>The own points: to spend, ever earned, and the gold given today.</summary>
    public long MyContribution { get; private set; }
    public long MyContributedTotal { get; private set; }
    public long MyDonatedToday { get; private set; }

    // The guild that the player looks at.
    public string ProfileName { get; private set; } = "";
    public int ProfileLevel { get; private set; }
    public int ProfileMemberCount { get; private set; }
    public int ProfileCapacity { get; private set; }
    public string ProfilePresident { get; private set; } = "";
    public string ProfileMotto { get; private set; } = "";

    /// <summary>
    /// WarState and WarStateAt mean something only while this is true; leaving a guild resets this
    /// flag and not the two values.
    /// </summary>
    public bool HasWarState { get; private set; }
    public GuildWarStatePacket WarState { get; private set; }
    public double WarStateAt { get; private set; }

    /// <summary>
    /// Derived from the id, so it turns as soon as BeginParty is called, before any member has been
    /// added.
    /// </summary>
    public bool InParty => PartyId != 0;
    public bool InGuild => GuildId != 0;
    public int FriendInviteCount => _friendInvitesIn.Count;

    public bool IsPartyMate(string? name)
    {
        // Without a party or a name the answer is no. The player himself counts too if the server
        // lists him, which is why MatesInto leaves him out by name.
        if (!InParty || string.IsNullOrEmpty(name)) return false;
        foreach (var member in _party)
            if (CharacterNameRules.Same(member.Name, name)) return true;
        return false;
    }

    /// <summary>
    /// The empty check matters for players without a guild, whose guild name must not be taken for
    /// a match.
    /// </summary>
    public bool IsMyGuild(string? guildName) => InGuild && !string.IsNullOrEmpty(guildName) && CharacterNameRules.Same(GuildName, guildName);

    public bool IsBlocked(string? name)
    {
        if (string.IsNullOrEmpty(name)) return false;
        foreach (var blocked in _blocked)
            if (CharacterNameRules.Same(blocked, name)) return true;
        return false;
    }

    /// <summary>
    /// Looks only at confirmed friends; open requests in either direction don't count.
    /// </summary>
    public bool IsFriend(string? name)
    {
        if (string.IsNullOrEmpty(name)) return false;
        foreach (var friend in _friends)
            if (CharacterNameRules.Same(friend.Name, name)) return true;
        return false;
    }

    /// <summary>
    /// Compares the name exactly as the row holds it, without the name rules used by the checks
    /// above.
    /// </summary>
    public bool IsPartyApplicant(string name) => _partyApplicants.Exists(applicant => applicant.Name == name);

    public bool IsGuildApplicant(string name) => _guildApplicants.Exists(applicant => applicant.Name == name);

    /// <summary>The party without the player; the caller owns the list.</summary>
    public void MatesInto(List<PartyMemberView> destination, string? myName)
    {
        // Emptied first, so the caller can pass the same list again and again. With a null name no
        // member is left out.
        destination.Clear();
        foreach (var member in _party)
            if (member.Name != myName) destination.Add(member);
    }

    /// <summary>Starts the party anew; 0 for none.</summary>
    public void BeginParty(int partyId)
    {
        PartyId = partyId;
        // The members must be added again after this, even when the id stays the same. Applicants
        // survive such a refresh and go only when the party itself is gone.
        _party.Clear();
        if (partyId == 0) _partyApplicants.Clear();
    }

    /// <summary>
    /// Appends without looking for duplicates, so BeginParty has to come first or the old members
    /// stay in the list.
    /// </summary>
    public void AddPartyMember(PartyMemberView member) => _party.Add(member);

    public void SetPartyApplicants(IReadOnlyList<ApplicantView> rows) => ApplyPage(_partyApplicants, 0, rows);

    public void SetGuild(long id, string? name, int level, GuildRank rank, int memberCount, string? motto)
    {
        // It belonged to the guild that was left. The first guild's war and members may be told before the guild itself.
        if (InGuild && id != GuildId)
        {
            _roster.Clear();
            _guildApplicants.Clear();
            _guildLog.Clear();
            HasWarState = false;
        }

        (GuildId, GuildName, GuildMotto) = (id, name ?? "", motto ?? "");
        (GuildLevel, GuildRank, GuildMemberCount) = (level, rank, memberCount);
    }

    public void SetGuildEconomy(long fund, int icon, long contribution, long total, long donatedToday) =>
        (GuildFund, GuildIcon, MyContribution, MyContributedTotal, MyDonatedToday) = (fund, icon, contribution, total, donatedToday);

    /// <summary>
    /// Pages are appended in the order of arrival and not told apart, so page 1 applied twice gives
    /// its rows twice.
    /// </summary>
    public void ApplyRosterPage(int page, IReadOnlyList<GuildMemberView> rows) => ApplyPage(_roster, page, rows);

    public void ApplyGuildListPage(int page, IReadOnlyList<GuildListRow> rows) => ApplyPage(_guildList, page, rows);

    public void ApplyGuildApplicantPage(int page, IReadOnlyList<ApplicantView> rows) => ApplyPage(_guildApplicants, page, rows);

    public void ApplyGuildLogPage(int page, IReadOnlyList<GuildLogView> rows) => ApplyPage(_guildLog, page, rows);

    public void ApplyGuildProfilePage(
        int page, string? name, int level, int memberCount, int capacity, string? president, string? motto, IReadOnlyList<GuildMemberView> rows)
    {
        // Only the member rows are paged. The values below are overwritten by each page, with null
        // turned into an empty text.
        ApplyPage(_profileMembers, page, rows);
        (ProfileName, ProfileLevel, ProfileMemberCount, ProfileCapacity) = (name ?? "", level, memberCount, capacity);
        (ProfilePresident, ProfileMotto) = (president ?? "", motto ?? "");
    }

    public void ClearGuildProfile()
    {
        _profileMembers.Clear();
        ProfileName = ProfilePresident = ProfileMotto = "";
        ProfileLevel = ProfileMemberCount = ProfileCapacity = 0;
    }

    public void ApplyGuildShop(GuildShopPacket packet)
    {
        // The shop comes in one piece, so it is applied as page 0 and replaces the old entries;
        // null entries leave it empty.
        ApplyPage(_guildShop, 0, packet.Entries ?? []);
        // SetGuildEconomy writes this same value, so whichever message came last decides.
        MyContribution = packet.Contribution;
    }

    /// <summary>
    /// The time is taken on the caller's clock, so an age must be worked out against that same
    /// clock.
    /// </summary>
    public void ApplyWarState(GuildWarStatePacket packet, double now) => (WarState, WarStateAt, HasWarState) = (packet, now, true);

    public void ApplyFriendPage(int page, IReadOnlyList<FriendView> rows) => ApplyPage(_friends, page, rows);

    /// <summary>
    /// The two directions are paged separately: page 0 of one leaves the other as it is.
    /// </summary>
    public void ApplyFriendInvitePage(int page, bool incoming, IReadOnlyList<FriendView> rows) =>
        ApplyPage(incoming ? _friendInvitesIn : _friendInvitesOut, page, rows);

    public void ApplyBlockPage(int page, IReadOnlyList<string> names) => ApplyPage(_blocked, page, names);

    public void ApplyEnemyPage(int page, IReadOnlyList<EnemyView> rows) => ApplyPage(_enemies, page, rows);

    static void ApplyPage<T>(List<T> list, int page, IReadOnlyList<T> rows)
    {
        // The rows must not be the target list itself, since clearing it would empty them before
        // they are added. An empty page 0 is how a list becomes empty.
        if (page == 0) list.Clear();
        list.AddRange(rows);
    }
}
