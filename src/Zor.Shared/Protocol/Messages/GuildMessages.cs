/*
 * Carries guild membership, applications, the guild's log and shop, and guild wars. The client
 * puts every guild action into one GuildIntentPacket; the server's packets bring the own guild's
 * state, refusals, notices, lists and war news. The roster, guild list, applications, profile and
 * log are paged: Map covers the header, and the sender then writes exactly Count rows with the
 * packet's own Write method, which the receiver takes back with the matching Read method. The
 * other packets are complete after Map. In both kinds the order of calls in Map is the wire
 * layout.
 */
namespace Zor.Shared;

/// <summary>
/// Numbering starts at 1, so an unset Action is no named action. BuyShop is 23 and WarRegister is
/// set to 25, which leaves 24 unused; without the explicit value, the war actions would all move
/// down by one.
/// </summary>
public enum GuildAction : byte
{
    Create = 1, Invite, Accept, Decline, Leave, Kick, Promote, Demote, Disband, Upgrade, RequestRoster, RequestList,
    Apply, AcceptApplication, DeclineApplication, RequestApplications, WithdrawApplication, SetMotto, RequestProfile,
    Donate, RequestLog, RequestShop, BuyShop, WarRegister = 25, RequestWar, WarEnter, WarLeave, WarGiveBox,
}

/// <summary>
/// GuildNotFound is 15 and AlreadyApplied is set to 17, so 16 has no name. Keep the explicit value,
/// as the reasons after it count on from there, up to WarNoBoxes at 36.
/// </summary>
public enum GuildRejection : byte
{
    None, TargetNotFound, AlreadyInGuild, NotInGuild, GuildFull, NoPermission, NoInvitePending, LevelTooLow,
    NotEnoughGold, NameTaken, NameInvalid, TooManyOfficers, PresidentMustDisband, MaxLevel, NotEnoughGems,
    GuildNotFound, AlreadyApplied = 17, NoApplicationPending, TooManyApplications, MottoTooLong, Blocked, NotEnoughFund,
    DonateLimit, NotEnoughContribution, ShopItemUnknown, BagFull, WarClosed, WarAlreadyRegistered, IconInvalid,
    AmountInvalid, GuildLevelTooLow, InGuildWar, NeedFoundingCard, OtherFaction, WarNotJoinable, WarNoBoxes,
}

/// <summary>
/// Starts at 1, so a log entry whose Kind was not set holds 0 and matches no kind.
/// </summary>
public enum GuildLogKind : byte { Donate = 1, ShopBuy, Upgrade, Icon, WarRegister, WarResult }

/// <summary>
/// The value 1 has no name here, so a test for "not Closed" is not the same as a test for Fighting.
/// </summary>
public enum GuildWarPhase : byte { Closed, Fighting = 2 }

/// <summary>
/// Draw is 0 and so also what an unset result looks like.
/// </summary>
public enum GuildWarResult : byte { Draw, Won, Lost }

public record struct GuildIntentPacket() : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.GuildIntent;

    public GuildAction Action;

    /// <summary>What the action is about: a player, a guild, the motto.</summary>
    public string Target = "";

    /// <summary>
    /// Action and Target are all that is sent. Whatever else an action needs, such as the amount of
    /// a donation, has to be put into Target as text and parsed by the receiver.
    /// </summary>
    public void Map(PacketCursor io) => io.Field(ref Action).Field(ref Target);
}

public record struct GuildInvitePacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.GuildInvite;

    public string FromName = "", GuildName = "";

    public void Map(PacketCursor io) => io.Field(ref FromName).Field(ref GuildName);
}

/// <summary>
/// Names only the reason, so the client must know by itself which of its actions was refused.
/// </summary>
public record struct GuildRejectedPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.GuildRejected;

    public GuildRejection Reason;

    public void Map(PacketCursor io) => io.Field(ref Reason);
}

/// <summary>The own guild.</summary>
public record struct GuildStatePacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.GuildState;

    public long GuildId;
    public string GuildName = "";
    public byte GuildLevel;
    public GuildRank Rank;
    public ushort MemberCount;
    public string Motto = "";
    public long Fund;
    public int Icon;

    /// <summary>The own points: to spend, ever earned, and given today.</summary>
    public long Contribution, ContributedTotal, DonatedToday;

    /// <summary>
    /// Spending lowers Contribution but not ContributedTotal: after earning 500 points and spending
    /// 200, they are 300 and 500. These and Rank belong to one member, so the packet cannot be
    /// shared by the whole guild.
    /// </summary>
    public void Map(PacketCursor io) => io
        .Field(ref GuildId)
        .Field(ref GuildName)
        .Field(ref GuildLevel)
        .Field(ref Rank)
        .Field(ref MemberCount)
        .Field(ref Motto)
        .Field(ref Fund)
        .Field(ref Icon)
        .Field(ref Contribution).Field(ref ContributedTotal).Field(ref DonatedToday);
}

/// <summary>A page of the own guild's members: the header, then as many members.</summary>
public record struct GuildRosterPacket : IServerHeader
{
    /// <summary>
    /// With PageCount a byte, 255 pages of 20 announce at most 5,100 members.
    /// </summary>
    public const int MembersPerPage = 20;

    public static ServerOpcode Opcode => ServerOpcode.GuildRoster;

    public byte Page, PageCount, Count;

    public void Map(PacketCursor io) => io.Field(ref Page).Field(ref PageCount).Field(ref Count);

    /// <summary>
    /// Adds one member and does not touch Count, which was already written with the header and so
    /// must be right beforehand.
    /// </summary>
    public static void WriteMember(ref PacketWriter writer, GuildMemberEntry member) => member.WriteBody(ref writer);

    public static GuildMemberEntry ReadMember(ref PacketReader reader) => GuildMemberEntry.Read(ref reader);
}

/// <summary>
/// Serves as the row of both GuildRosterPacket and GuildProfilePacket, so a field added here
/// changes the layout of both.
/// </summary>
public record struct GuildMemberEntry() : IPacketPart
{
    public string Name = "";
    public GuildRank Rank;
    public ushort Level;
    public bool Online;
    /// <summary>
    /// Goes through Clamped16, so an absence of more than 65,535 minutes, about 45 days, is not
    /// sent exactly. Online decides whether the value matters.
    /// </summary>
    public int OfflineMinutes;
    public long Contributed;

    public void Map(PacketCursor io) => io
        .Field(ref Name)
        .Field(ref Rank)
        .Field(ref Level)
        .Field(ref Online)
        .Clamped16(ref OfflineMinutes)
        .Field(ref Contributed);
}

/// <summary>A page of all guilds: the header, then as many guilds.</summary>
public record struct GuildListPacket : IServerHeader
{
    public const int GuildsPerPage = 20;

    public static ServerOpcode Opcode => ServerOpcode.GuildList;

    public byte Page, PageCount, Count;

    public void Map(PacketCursor io) => io.Field(ref Page).Field(ref PageCount).Field(ref Count);

    public static void WriteGuild(ref PacketWriter writer, GuildListEntry guild) => guild.WriteBody(ref writer);

    public static GuildListEntry ReadGuild(ref PacketReader reader) => GuildListEntry.Read(ref reader);
}

/// <summary>
/// Applied depends on who receives the row, so a page built for one player is not right for
/// another.
/// </summary>
public record struct GuildListEntry() : IPacketPart
{
    public string Name = "";
    public byte Level;
    public ushort MemberCount, Capacity;
    public string PresidentName = "";

    /// <summary>The receiver has applied to this guild.</summary>
    public bool Applied;
    public int Icon;

    /// <summary>The key of the faction.</summary>
    public string Faction = "";

    public void Map(PacketCursor io) => io
        .Field(ref Name)
        .Field(ref Level)
        .Field(ref MemberCount).Field(ref Capacity)
        .Field(ref PresidentName)
        .Field(ref Applied)
        .Field(ref Icon)
        .Field(ref Faction);
}

/// <summary>Somebody new asks to join the own guild.</summary>
public record struct GuildApplicationPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.GuildApplication;

    /// <summary>
    /// This announces a single applicant. GuildApplicationsPacket, one letter longer, is the paged
    /// list and has an opcode of its own.
    /// </summary>
    public string FromName = "";
    public int FromLevel;

    public void Map(PacketCursor io) => io.Field(ref FromName).Field(ref FromLevel);
}

/// <summary>A page of those who ask to join: the header, then as many applicants.</summary>
public record struct GuildApplicationsPacket : IServerHeader
{
    public const int PerPage = 20;

    public static ServerOpcode Opcode => ServerOpcode.GuildApplications;

    public byte Page, PageCount, Count;

    public void Map(PacketCursor io) => io.Field(ref Page).Field(ref PageCount).Field(ref Count);

    /// <summary>
    /// One call for each applicant, after the header and in the order in which they should be read
    /// back.
    /// </summary>
    public static void WriteApplication(ref PacketWriter writer, ApplicationEntry application) =>
        application.WriteBody(ref writer);

    public static ApplicationEntry ReadApplication(ref PacketReader reader) => ApplicationEntry.Read(ref reader);
}

/// <summary>Any guild, with a page of its members: the header, then as many members.</summary>
public record struct GuildProfilePacket() : IServerHeader
{
    public const int MembersPerPage = 20;

    public static ServerOpcode Opcode => ServerOpcode.GuildProfile;

    public string GuildName = "";
    public byte GuildLevel;
    public ushort MemberCount, Capacity;
    public string President = "", Motto = "";
    public int Icon;
    public byte Page, PageCount, Count;

    /// <summary>
    /// The guild's own fields come before the page numbers and are repeated on each page, so a page
    /// can be shown without an earlier one. Count stays last, directly before the member rows.
    /// </summary>
    public void Map(PacketCursor io) => io
        .Field(ref GuildName)
        .Field(ref GuildLevel)
        .Field(ref MemberCount).Field(ref Capacity)
        .Field(ref President).Field(ref Motto)
        .Field(ref Icon)
        .Field(ref Page).Field(ref PageCount).Field(ref Count);

    public static void WriteMember(ref PacketWriter writer, GuildMemberEntry member) => member.WriteBody(ref writer);

    public static GuildMemberEntry ReadMember(ref PacketReader reader) => GuildMemberEntry.Read(ref reader);
}

/// <summary>A page of what happened in the guild: the header, then as many rows.</summary>
public record struct GuildLogPacket : IServerHeader
{
    /// <summary>
    /// The log has 25 rows a page where the other guild lists have 20, so take the size from the
    /// packet at hand.
    /// </summary>
    public const int RowsPerPage = 25;

    public static ServerOpcode Opcode => ServerOpcode.GuildLog;

    public byte Page, PageCount, Count;

    public void Map(PacketCursor io) => io.Field(ref Page).Field(ref PageCount).Field(ref Count);

    public static void WriteRow(ref PacketWriter writer, GuildLogEntry row) => row.WriteBody(ref writer);

    public static GuildLogEntry ReadRow(ref PacketReader reader) => GuildLogEntry.Read(ref reader);
}

/// <summary>
/// Amount and Detail travel for every Kind, so an entry that has no use for one still sends it.
/// </summary>
public record struct GuildLogEntry() : IPacketPart
{
    public GuildLogKind Kind;
    public string Actor = "";
    public long Amount;
    public string Detail = "";
    /// <summary>
    /// An age, not a time: it is right when the page is sent and gets older while the client shows
    /// it. Map uses NotNegative here, so do not use values below zero as a signal.
    /// </summary>
    public int MinutesAgo;

    public void Map(PacketCursor io) => io
        .Field(ref Kind)
        .Field(ref Actor)
        .Field(ref Amount)
        .Field(ref Detail)
        .NotNegative(ref MinutesAgo);
}

public record struct GuildShopPacket() : IServerPacket
{
    /// <summary>
    /// The shop is not paged, so this limit is also the most goods that one shop can show.
    /// </summary>
    public const int MaxEntries = 60;

    public static ServerOpcode Opcode => ServerOpcode.GuildShop;

    /// <summary>The points that the receiver can spend.</summary>
    public long Contribution;
    public GuildShopEntry[] Entries = [];

    public void Map(PacketCursor io) => io.Field(ref Contribution).List(ref Entries, MaxEntries);
}

public record struct GuildShopEntry : IPacketPart
{
    public ushort GoodsId;
    public int Price;
    /// <summary>
    /// Of the same type as GuildStatePacket.GuildLevel, with which the client can compare it.
    /// </summary>
    public byte NeedGuildLevel;

    public void Map(PacketCursor io) => io.Field(ref GoodsId).Field(ref Price).Field(ref NeedGuildLevel);
}

public record struct GuildWarStatePacket() : IServerPacket
{
    public const int MaxHistory = 10;

    public static ServerOpcode Opcode => ServerOpcode.GuildWarState;

    public GuildWarPhase Phase;
    /// <summary>
    /// Time left rather than a point in time, so the client has to count down from the moment the
    /// packet arrives.
    /// </summary>
    public int SecondsToNext;
    public bool Registered;
    public byte RegisteredCount;
    public long RegisterCost;

    /// <summary>The minute of the day when the war starts, and a bit for each day of the week that has one.</summary>
    public ushort StartMinute;
    /// <summary>
    /// Seven days fit in the eight bits of a byte. Both ends must agree on which bit stands for
    /// which day.
    /// </summary>
    public byte DaysMask;
    public byte Round;
    public bool CanEnter;
    public byte Boxes;
    public GuildWarHistoryEntry[] History = [];

    /// <summary>For how long guild events are locked.</summary>
    public int EventLockSeconds;

    /// <summary>
    /// StartMinute counts from midnight: 20:30 is 20 * 60 + 30 = 1230, and the last minute of a day
    /// is 1439. EventLockSeconds is sent after History, so its offset varies with the number of
    /// wars listed.
    /// </summary>
    public void Map(PacketCursor io) => io
        .Field(ref Phase)
        .Field(ref SecondsToNext)
        .Field(ref Registered)
        .Field(ref RegisteredCount)
        .Field(ref RegisterCost)
        .Field(ref StartMinute)
        .Field(ref DaysMask)
        .Field(ref Round)
        .Field(ref CanEnter)
        .Field(ref Boxes)
        .List(ref History, MaxHistory)
        .NotNegative(ref EventLockSeconds);
}

/// <summary>
/// Opponent and Result are seen from the receiver's guild, so the same war is Won in one guild's
/// history and Lost in the other's.
/// </summary>
public record struct GuildWarHistoryEntry() : IPacketPart
{
    public string Opponent = "";
    public GuildWarResult Result;
    public int MinutesAgo;

    public void Map(PacketCursor io) => io.Field(ref Opponent).Field(ref Result).Field(ref MinutesAgo);
}

/// <summary>
/// Written from one side: "My" is the receiver's guild, so the two guilds need separate packets
/// with the names, counts and Result turned round.
/// </summary>
public record struct GuildWarScorePacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.GuildWarScore;

    public string MyGuild = "", EnemyGuild = "";
    public ushort MyAlive, EnemyAlive;
    public ushort MyKills, EnemyKills;
    /// <summary>
    /// As a ushort it can count down from 65,535 seconds at most, about 18 hours.
    /// </summary>
    public ushort SecondsLeft;
    public bool Ended;
    /// <summary>
    /// Look at Ended first. A Result that was not set reads as Draw, which a running fight must not
    /// be taken for.
    /// </summary>
    public GuildWarResult Result;
    public bool Preparing;

    public void Map(PacketCursor io) => io
        .Field(ref MyGuild).Field(ref EnemyGuild)
        .Field(ref MyAlive).Field(ref EnemyAlive)
        .Field(ref MyKills).Field(ref EnemyKills)
        .Field(ref SecondsLeft)
        .Field(ref Ended)
        .Field(ref Result)
        .Field(ref Preparing);
}
