/*
 * Carries what players ask of a party, invitations, refusals, the state of the own party and the
 * list of applicants. State and applications are headers with a count, after which the sender
 * writes the entries one at a time and the receiver reads the same number. Names of members are
 * cut to a byte limit on the way out, which bounds their share of the message.
 */
namespace Zor.Shared;

public enum PartyAction : byte
{
    /// <summary>
    /// Starts at 1, so a packet whose action was not set holds 0, which is no action. The numbers
    /// travel as bytes: inserting a value in the middle would renumber those after it.
    /// </summary>
    Invite = 1, Accept, Decline, Leave, Kick, Promote, SetLeader, Apply, AcceptApplication, DeclineApplication,
    WithdrawApplication, Together, TeleportTo,
}

public enum PartyRejection : byte
{
    None, TargetNotFound, AlreadyInParty, NotInParty, PartyFull, NoPermission, NoInvitePending, CannotInviteSelf,
    TooManyAssistants, TargetHasNoParty, AlreadyApplied, NoApplicationPending, Blocked, OtherFaction, CannotTeleport,
}

public record struct PartyIntentPacket() : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.PartyIntent;

    public PartyAction Action;
    public string Target = "";

    public void Map(PacketCursor io) => io.Field(ref Action).Field(ref Target);
}

public record struct PartyInvitePacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.PartyInvite;

    public string FromName = "";

    public void Map(PacketCursor io) => io.Field(ref FromName);
}

public record struct PartyRejectedPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.PartyRejected;

    public PartyRejection Reason;

    public void Map(PacketCursor io) => io.Field(ref Reason);
}

/// <summary>The own party: the header, then its members.</summary>
public record struct PartyStatePacket : IServerHeader
{
    public const int MaxMembers = 10, MaxNameBytes = 64;

    public static ServerOpcode Opcode => ServerOpcode.PartyState;

    public int PartyId;
    public byte MemberCount;

    /// <summary>
    /// The members are not part of this: MemberCount must equal the number of WriteMember calls
    /// that follow, for the receiver reads that many.
    /// </summary>
    public void Map(PacketCursor io) => io.Field(ref PartyId).Field(ref MemberCount);

    public static void WriteMember(ref PacketWriter writer, PartyMemberEntry member) => member.WriteBody(ref writer);

    public static PartyMemberEntry ReadMember(ref PacketReader reader) => PartyMemberEntry.Read(ref reader);

    /// <summary>As many whole characters of a name as its share of the message holds.</summary>
    public static string FitName(string? name)
    {
        if (name is null) return "";
        var bytes = 0;
        var length = 0;
        foreach (var rune in name.EnumerateRunes())
        {
            // The limit counts UTF-8 bytes while the cut is made in UTF-16 units, so both are
            // summed. Going rune by rune keeps surrogate pairs whole. Of 22 characters with three
            // bytes each, the last brings the sum to 66, above 64, and the first 21 are returned.
            bytes += rune.Utf8SequenceLength;
            if (bytes > MaxNameBytes) return name[..length];
            // Added only after the check, so that length leaves out the rune that did not fit.
            length += rune.Utf16SequenceLength;
        }

        return name;
    }
}

public record struct PartyMemberEntry() : IPacketPart
{
    public int EntityId;
    public string Name = "";
    public PartyRank Rank;
    public ushort Level;
    public int Hp, MaxHp, Mp, MaxMp;

    /// <summary>The member is in the receiver's zone.</summary>
    public bool SameZone;
    public string MapKey = "";
    public ushort ZoneIndex;

    public void Map(PacketCursor io)
    {
        // Cuts the name before it is written, and turns null into an empty string. A reader skips
        // this, since the field is about to be overwritten.
        if (!io.Reading) Name = PartyStatePacket.FitName(Name);
        io.Field(ref EntityId).Field(ref Name).Field(ref Rank).Field(ref Level)
            .Field(ref Hp).Field(ref MaxHp).Field(ref Mp).Field(ref MaxMp)
            .Field(ref SameZone).Field(ref MapKey).Field(ref ZoneIndex);
    }
}

/// <summary>Who asks to join: the header, then the applicants.</summary>
public record struct PartyApplicationsPacket : IServerHeader
{
    public const int MaxApplications = 10;

    public static ServerOpcode Opcode => ServerOpcode.PartyApplications;

    public byte Count;

    /// <summary>
    /// Count must match the WriteApplication calls that follow this header.
    /// </summary>
    public void Map(PacketCursor io) => io.Field(ref Count);

    public static void WriteApplication(ref PacketWriter writer, ApplicationEntry application) =>
        application.WriteBody(ref writer);

    public static ApplicationEntry ReadApplication(ref PacketReader reader) => ApplicationEntry.Read(ref reader);
}

/// <summary>A player who asks to join a party or a guild.</summary>
public record struct ApplicationEntry() : IPacketPart
{
    public string Name = "";
    public ushort Level;
    public int WaitedSeconds;

    public void Map(PacketCursor io) => io.Field(ref Name).Field(ref Level).Field(ref WaitedSeconds);
}
