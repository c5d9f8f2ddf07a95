/*
 * Lets a player manage friends, open requests, blocked names and enemies through one intent
 * packet, with paged lists and a refusal coming back from the server. The Map of a page packet
 * covers its header only. The sender sets Count, writes the header, then calls the packet's row
 * writer once for each row; the receiver reads the header and calls the matching row reader Count
 * times. If Count and the rows written differ, the receiver leaves rows unread or reads past them.
 */
namespace Zor.Shared;

/// <summary>
/// These values travel as numbers given by position, from None 0 to RemoveEnemy 12, so a new action
/// belongs at the end.
/// </summary>
public enum FriendAction : byte
{
    None, RequestList, RequestPending, Invite, Accept, Decline, Withdraw, Remove, Block, Unblock, RequestBlocked,
    RequestEnemies, RemoveEnemy,
}

public enum FriendRejection : byte
{
    None, NotFound, Self, AlreadyFriends, AlreadyInvited, NoRequest, ListFull, TargetListFull, TooManyPending,
    NameInvalid, AlreadyBlocked, NotBlocked, BlockListFull, Blocked, OtherFaction,
}

public record struct FriendIntentPacket() : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.FriendIntent;

    public FriendAction Action;
    /// <summary>
    /// The sole argument of each action. There is no field for a page number, so a list request
    /// cannot name a page except through this text.
    /// </summary>
    public string Target = "";

    public void Map(PacketCursor io) => io.Field(ref Action).Field(ref Target);
}

/// <summary>A page of the friends: the header, then as many friends.</summary>
public record struct FriendListPacket : IServerHeader
{
    /// <summary>
    /// Has to fit in Count, which is a byte. PageCount is one too, so 255 pages of 20 limit a full
    /// list to 5,100 friends.
    /// </summary>
    public const int FriendsPerPage = 20;

    public static ServerOpcode Opcode => ServerOpcode.FriendList;

    public byte Page, PageCount, Count;

    public void Map(PacketCursor io) => io.Field(ref Page).Field(ref PageCount).Field(ref Count);

    /// <summary>
    /// Writes one row and leaves the header alone, so call it after the header, on the same writer.
    /// </summary>
    public static void WriteFriend(ref PacketWriter writer, FriendEntry friend) => friend.WriteBody(ref writer);

    public static FriendEntry ReadFriend(ref PacketReader reader) => FriendEntry.Read(ref reader);
}

public record struct FriendEntry() : IPacketPart
{
    public string Name = "";
    public ushort Level;
    public string ClassName = "";
    public bool Online;
    /// <summary>
    /// Sent even for a friend who is online, so look at Online first. Sixteen bits hold no more
    /// than 65,535 minutes, about 45 days, so a longer absence does not arrive exactly.
    /// </summary>
    public int OfflineMinutes;

    public void Map(PacketCursor io) => io
        .Field(ref Name)
        .Field(ref Level)
        .Field(ref ClassName)
        .Field(ref Online)
        .Clamped16(ref OfflineMinutes);
}

/// <summary>A page of open friend requests: the header, then as many requests.</summary>
public record struct FriendRequestsPacket : IServerHeader
{
    public const int RequestsPerPage = 20;

    public static ServerOpcode Opcode => ServerOpcode.FriendRequests;

    public byte Page, PageCount, Count;

    /// <summary>The requests are to the receiver, not from it.</summary>
    public bool Incoming;

    /// <summary>
    /// Incoming belongs to the header and so holds for the whole page; received and sent requests
    /// need separate packets. The rows look the same either way, so nothing in them would reveal a
    /// wrong flag.
    /// </summary>
    public void Map(PacketCursor io) => io
        .Field(ref Page).Field(ref PageCount).Field(ref Count)
        .Field(ref Incoming);

    public static void WriteRequest(ref PacketWriter writer, FriendRequestEntry request) => request.WriteBody(ref writer);

    public static FriendRequestEntry ReadRequest(ref PacketReader reader) => FriendRequestEntry.Read(ref reader);
}

/// <summary>
/// Has no id, so the name is what a later Accept, Decline or Withdraw can put into
/// FriendIntentPacket.Target.
/// </summary>
public record struct FriendRequestEntry() : IPacketPart
{
    public string Name = "";
    public ushort Level;
    public string ClassName = "";
    public int WaitedMinutes;

    public void Map(PacketCursor io) => io
        .Field(ref Name)
        .Field(ref Level)
        .Field(ref ClassName)
        .Clamped16(ref WaitedMinutes);
}

/// <summary>
/// Gives neither the action nor the name it was about, so the client has to remember what it asked
/// for.
/// </summary>
public record struct FriendRejectedPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.FriendRejected;

    public FriendRejection Reason;

    public void Map(PacketCursor io) => io.Field(ref Reason);
}

/// <summary>A page of the names blocked: the header, then as many names.</summary>
public record struct BlockListPacket : IServerHeader
{
    /// <summary>
    /// Differs from the 20 of the other lists here, so page arithmetic must use each packet's own
    /// constant: with full pages, the 26th name opens the second page.
    /// </summary>
    public const int NamesPerPage = 25;

    public static ServerOpcode Opcode => ServerOpcode.BlockList;

    public byte Page, PageCount, Count;

    public void Map(PacketCursor io) => io.Field(ref Page).Field(ref PageCount).Field(ref Count);

    public static void WriteName(ref PacketWriter writer, BlockListEntry name) => name.WriteBody(ref writer);

    public static BlockListEntry ReadName(ref PacketReader reader) => BlockListEntry.Read(ref reader);
}

public record struct BlockListEntry() : IPacketPart
{
    public string Name = "";

    public void Map(PacketCursor io) => io.Field(ref Name);
}

/// <summary>A page of those who killed the receiver: the header, then as many rows.</summary>
public record struct EnemyListPacket : IServerHeader
{
    public const int RowsPerPage = 20;

    public static ServerOpcode Opcode => ServerOpcode.EnemyList;

    public byte Page, PageCount, Count;

    public void Map(PacketCursor io) => io.Field(ref Page).Field(ref PageCount).Field(ref Count);

    public static void WriteRow(ref PacketWriter writer, EnemyEntry enemy) => enemy.WriteBody(ref writer);

    public static EnemyEntry ReadRow(ref PacketReader reader) => EnemyEntry.Read(ref reader);
}

public record struct EnemyEntry() : IPacketPart
{
    public string Name = "";
    /// <summary>
    /// Ints, unlike the ushort Level of FriendEntry, which is why Map sends both through Clamped16;
    /// a kill count too large for 16 bits is not sent exactly.
    /// </summary>
    public int Level, Kills;
    /// <summary>
    /// A point in time, where the rows of friends and requests carry elapsed minutes, so a reader
    /// must work out the age itself.
    /// </summary>
    public long LastKilledUnix;

    public void Map(PacketCursor io) => io
        .Field(ref Name)
        .Clamped16(ref Level).Clamped16(ref Kills)
        .Field(ref LastKilledUnix);
}
