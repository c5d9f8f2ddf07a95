/*
 * Carries movement between zones, maps and dungeons: the client's requests, and the server's zone
 * list, arrival, refusals and dungeon notices. Most packets are complete after Map. The zone list
 * is a header whose Count tells how many entries follow, written with WriteZone and read back with
 * ReadZone in the same order. An index from that list is what a client puts into
 * ChangeZoneIntentPacket, and the answer is then an arrival or a rejection that names a zone
 * index.
 */
namespace Zor.Shared;

public enum ZoneDoorState : byte { Unknown, Open, PartyOnly, Full }

public enum TravelRejection : byte
{
    None, NoSuchZone, ZoneFull, OtherMap, SameZone, LevelTooLow, GateSealed, NeedTicket, NotFromHere, NoSuchPlace,
    Busy,
}

public enum DungeonNotice : byte
{
    None, UnknownDungeon, NotNearNpc, LevelTooLow, NeedParty, Full, OtherMode, Locked, Dead, Escorting, LeavingSoon,
    GateSealed, ProgressSaved, NoHardMode, Cleared, Cooldown,
}

public record struct RequestZoneListPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.RequestZoneList;

    /// <summary>
    /// The request has no fields, so the opcode alone is the message. Map stays because the
    /// interface asks for it.
    /// </summary>
    public readonly void Map(PacketCursor io)
    {
    }
}

public record struct ChangeZoneIntentPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.ChangeZoneIntent;

    public ushort ZoneIndex;

    public void Map(PacketCursor io) => io.Field(ref ZoneIndex);
}

/// <summary>The zones (parallel copies) of the current map: the header, then as many zones.</summary>
public record struct ZoneListPacket() : IServerHeader
{
    /// <summary>
    /// Fits the byte Count, which ends at 255.
    /// </summary>
    public const int MaxZones = 64;

    public static ServerOpcode Opcode => ServerOpcode.ZoneList;

    public string MapKey = "";
    public string MapDisplayName = "";
    public ushort CurrentIndex;
    /// <summary>
    /// Must match the number of WriteZone calls that follow; a wrong number makes the reader stop
    /// early or read into what is not a zone.
    /// </summary>
    public byte Count;

    public void Map(PacketCursor io) => io
        .Field(ref MapKey)
        .Name(ref MapDisplayName)
        .Field(ref CurrentIndex)
        .Field(ref Count);

    public static void WriteZone(ref PacketWriter writer, ZoneListEntry zone) => zone.WriteBody(ref writer);

    /// <summary>
    /// Call it only after the header has been mapped, and Count times, since the entries carry no
    /// end mark.
    /// </summary>
    public static ZoneListEntry ReadZone(ref PacketReader reader) => ZoneListEntry.Read(ref reader);
}

public record struct ZoneListEntry : IPacketPart
{
    public ushort Index, PlayerCount;
    public ZoneDoorState Door;

    public void Map(PacketCursor io) => io.Field(ref Index).Field(ref PlayerCount).Field(ref Door);
}

/// <summary>The own character has arrived in another zone or on another map.</summary>
public record struct ZoneChangedPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.ZoneChanged;

    public string MapKey = "";
    public string MapDisplayName = "";
    public ushort ZoneIndex;
    public float X, Y;

    public void Map(PacketCursor io) => io
        .Field(ref MapKey)
        .Name(ref MapDisplayName)
        .Field(ref ZoneIndex)
        .Fixed(ref X).Fixed(ref Y);
}

public record struct TravelRejectedPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.TravelRejected;

    public TravelRejection Reason;
    public ushort ZoneIndex;

    public void Map(PacketCursor io) => io.Field(ref Reason).Field(ref ZoneIndex);
}

/// <summary>
/// The constructor makes NpcKey an empty string, the value for a journey without an NPC; a default
/// value of the struct would hold null instead.
/// </summary>
public record struct WorldTravelIntentPacket() : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.WorldTravelIntent;

    public byte Realm;
    public ushort Node;

    /// <summary>The NPC who is asked for the journey, empty when none.</summary>
    public string NpcKey = "";

    public void Map(PacketCursor io) => io.Field(ref Realm).Field(ref Node).Field(ref NpcKey);
}

public record struct DungeonIntentPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.DungeonIntent;

    public ushort DungeonId;
    public bool Hard;

    public void Map(PacketCursor io) => io.Field(ref DungeonId).Field(ref Hard);
}

public record struct DungeonNoticePacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.DungeonNotice;

    public ushort DungeonId;
    public DungeonNotice Notice;

    /// <summary>
    /// Seconds until the character leaves (<see cref="DungeonNotice.LeavingSoon"/>) or may run again
    /// (<see cref="DungeonNotice.Cooldown"/>); the runs left today (<see cref="DungeonNotice.Cleared"/>); otherwise 0.
    /// </summary>
    public ushort Seconds;

    /// <summary>
    /// The number means nothing without Notice: 2 beside Cleared is two runs left, but beside
    /// LeavingSoon it is two seconds.
    /// </summary>
    public void Map(PacketCursor io) => io.Field(ref DungeonId).Field(ref Notice).Field(ref Seconds);
}
