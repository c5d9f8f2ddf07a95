/*
 * Defines the messages of a duel: the client sends one intent packet for inviting, answering and
 * giving up, and the server replies with an invitation, a start, an end or a refusal. Names
 * identify the players, and the start adds the opponent's entity id. Map gives the field order for
 * both directions.
 */
namespace Zor.Shared;

public enum DuelAction : byte { None, Invite, Accept, Decline, Surrender }

public enum DuelResult : byte { Draw, Won, Lost }

public enum DuelEndReason : byte { Defeated, Surrendered, TimeUp, Left }

/// <summary>
/// Values follow from position, so a new reason belongs at the end; one put in the middle would
/// renumber those after it.
/// </summary>
public enum DuelRejection : byte
{
    None, TargetNotFound, TargetIsSelf, TooFar, AlreadyInDuel, TargetBusy, NoInvite, Dead, Declined, NotInDuel,
    TooFrequent, InCombat, Blocked, OtherFaction,
}

public record struct DuelIntentPacket() : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.DuelIntent;

    public DuelAction Action;
    public string TargetName = "";

    /// <summary>
    /// The name is mapped for each action, and stays empty unless it is set.
    /// </summary>
    public void Map(PacketCursor io) => io.Field(ref Action).Field(ref TargetName);
}

public record struct DuelInvitePacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.DuelInvite;

    public string FromName = "";

    public void Map(PacketCursor io) => io.Field(ref FromName);
}

public record struct DuelStartedPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.DuelStarted;

    public int OpponentEntityId;
    public string OpponentName = "";
    public ushort Seconds;

    public void Map(PacketCursor io) => io
        .Field(ref OpponentEntityId)
        .Field(ref OpponentName)
        .Field(ref Seconds);
}

public record struct DuelEndedPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.DuelEnded;

    /// <summary>
    /// Won and Lost are seen from the receiver's side, as is OpponentName, so the two duellists
    /// need different packets.
    /// </summary>
    public DuelResult Result;
    public DuelEndReason Reason;
    public string OpponentName = "";

    /// <summary>The duellists were restored, so the skills are ready again.</summary>
    public bool Refilled;

    public void Map(PacketCursor io) => io
        .Field(ref Result)
        .Field(ref Reason)
        .Field(ref OpponentName)
        .Field(ref Refilled);
}

public record struct DuelRejectedPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.DuelRejected;

    public DuelRejection Reason;
    public string Subject = "";

    public void Map(PacketCursor io) => io.Field(ref Reason).Field(ref Subject);
}
