/*
 * Carries what client and server say about skills: the learned list, learning, casting, results,
 * the skill bar and the effects on characters. Most packets are whole after their Map.
 * SkillListPacket and SkillResultPacket are headers instead: Map handles only the fixed fields and
 * a count, and the caller then writes that many entries with WriteSkill or WriteTarget. The reader
 * maps the header first and calls ReadSkill or ReadTarget as often as the count says. The own
 * effect list and that of a watched entity share one entry type and one limit.
 */
namespace Zor.Shared;

public enum SkillRejection : byte
{
    None, UnknownSkill, WrongRole, MaxLevel, NotEnoughSkillPoints, NotEnoughMoney, MissingPrerequisite, NotLearned,
    OnCooldown, NotEnoughMana, OutOfRange, NoTarget, WrongTarget, PvpForbidden, Dead, Passive, Stunned, Silenced,
    Casting, Interrupted,
}

public enum SkillCastPhase : byte { Start, Cancel }

/// <summary>
/// Single bits that combine in one byte: Stunned with Silenced is 1 + 4 = 5. A further state needs
/// the next free power of two, 16.
/// </summary>
[Flags]
public enum EffectStateFlags : byte
{
    None = 0, Stunned = 1, Rooted = 2, Silenced = 4, Hidden = 8,
}

/// <summary>The learned skills: the header, then as many of them.</summary>
public record struct SkillListPacket : IServerHeader
{
    /// <summary>
    /// Stays below 255, the highest number that the byte Count can hold.
    /// </summary>
    public const int MaxSkillsPerPacket = 200;

    public static ServerOpcode Opcode => ServerOpcode.SkillList;

    public int SkillPoints;
    /// <summary>
    /// Must equal the number of entries written after the header; the reader has only this number
    /// to know where the list ends.
    /// </summary>
    public byte Count;

    public void Map(PacketCursor io) => io.Field(ref SkillPoints).Field(ref Count);

    public static void WriteSkill(ref PacketWriter writer, SkillListEntry skill) => skill.WriteBody(ref writer);

    public static SkillListEntry ReadSkill(ref PacketReader reader) => SkillListEntry.Read(ref reader);
}

public record struct SkillListEntry : IPacketPart
{
    public int SkillId;
    public byte Level;

    public void Map(PacketCursor io) => io.Field(ref SkillId).Field(ref Level);
}

public record struct LearnSkillIntentPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.LearnSkillIntent;

    public int SkillId;

    public void Map(PacketCursor io) => io.Field(ref SkillId);
}

public record struct UseSkillIntentPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.UseSkillIntent;

    public int SkillId, TargetEntityId;

    public void Map(PacketCursor io) => io.Field(ref SkillId).Field(ref TargetEntityId);
}

public record struct SkillRejectedPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.SkillRejected;

    public SkillRejection Reason;
    public int SkillId;

    public void Map(PacketCursor io) => io.Field(ref Reason).Field(ref SkillId);
}

/// <summary>What a skill did: the header, then every target that it reached.</summary>
public record struct SkillResultPacket : IServerHeader
{
    /// <summary>
    /// Fits the byte TargetCount, which ends at 255.
    /// </summary>
    public const int MaxTargetsPerPacket = 32;

    public static ServerOpcode Opcode => ServerOpcode.SkillResult;

    public int CasterEntityId, SkillId;
    public byte SkillLevel;
    public byte TargetCount;

    public void Map(PacketCursor io) => io
        .Field(ref CasterEntityId).Field(ref SkillId)
        .Field(ref SkillLevel)
        .Field(ref TargetCount);

    /// <summary>
    /// Call it after the header and once for each target counted in TargetCount; ReadTarget takes
    /// the entries back in the same order.
    /// </summary>
    public static void WriteTarget(ref PacketWriter writer, SkillTargetEntry target) => target.WriteBody(ref writer);

    public static SkillTargetEntry ReadTarget(ref PacketReader reader) => SkillTargetEntry.Read(ref reader);
}

public record struct SkillTargetEntry : IPacketPart
{
    public int EntityId;
    public int Damage, HpAfter;
    public bool Died;
    public AttackFlags Flags;

    public void Map(PacketCursor io) => io
        .Field(ref EntityId)
        .Field(ref Damage).Field(ref HpAfter)
        .Field(ref Died)
        .Field(ref Flags);
}

public record struct SkillCastPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.SkillCast;

    public int CasterEntityId, SkillId;
    public SkillCastPhase Phase;
    public ushort DurationMs;

    public void Map(PacketCursor io) => io
        .Field(ref CasterEntityId).Field(ref SkillId)
        .Field(ref Phase)
        .Field(ref DurationMs);
}

/// <summary>The skill bar that the server keeps.</summary>
public record struct SkillBarPacket : IServerPacket
{
    public const int Slots = 10;

    public static ServerOpcode Opcode => ServerOpcode.SkillBar;

    /// <summary>One id for each slot, 0 empty; null when the character has never saved a bar.</summary>
    public int[]? SkillIds;

    public void Map(PacketCursor io)
    {
        // The flag keeps a bar never saved apart from one saved with empty slots, since both would
        // look alike as ids.
        var saved = SkillIds is not null;
        var ids = SkillIds ?? [];
        // The slots are mapped whether or not saved is true, so the layout is the same in both
        // cases. A null bar goes as false followed by the slots of an empty array.
        io.Field(ref saved).Slots(ref ids, Slots);
        // When false was read, the ids that came with it are dropped, so null on the sending side
        // is null again here.
        SkillIds = saved ? ids : null;
    }
}

public record struct SkillBarIntentPacket() : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.SkillBarIntent;

    public int[] SkillIds = [];

    /// <summary>
    /// Uses the slot count of SkillBarPacket, so both directions agree on it. There is no saved
    /// flag, so an intent cannot express a null bar.
    /// </summary>
    public void Map(PacketCursor io) => io.Slots(ref SkillIds, SkillBarPacket.Slots);
}

/// <summary>
/// Used by EffectListPacket and TargetEffectsPacket alike, so a change to its Map changes the
/// layout of both.
/// </summary>
public record struct ActiveEffectEntry : IPacketPart
{
    public int EffectId;
    public ushort SecondsLeft;
    public byte Stacks;

    /// <summary>Damage that the effect can still absorb.</summary>
    public int AbsorbLeft;

    public void Map(PacketCursor io) => io
        .Field(ref EffectId)
        .Field(ref SecondsLeft)
        .Field(ref Stacks)
        .Field(ref AbsorbLeft);
}

/// <summary>The effects on the own character.</summary>
public record struct EffectListPacket() : IServerPacket
{
    public const int MaxEntries = 24;

    /// <summary>
    /// The opcode is called EffectChanged, unlike the type; search for both names when following
    /// this message.
    /// </summary>
    public static ServerOpcode Opcode => ServerOpcode.EffectChanged;

    public EffectStateFlags Flags;
    /// <summary>
    /// Has no initialiser and so starts at 0 in a new packet; the sender has to set it along with
    /// the entries.
    /// </summary>
    public float SpeedFactor;
    public ActiveEffectEntry[] Entries = [];

    public void Map(PacketCursor io) => io.Field(ref Flags).Fixed(ref SpeedFactor).List(ref Entries, MaxEntries);
}

/// <summary>Asks to follow the effects on an entity; 0 stops it.</summary>
public record struct WatchEffectsIntentPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.WatchEffectsIntent;

    public int EntityId;

    public void Map(PacketCursor io) => io.Field(ref EntityId);
}

public record struct TargetEffectsPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.TargetEffects;

    public int EntityId;
    public ActiveEffectEntry[] Entries = [];

    /// <summary>
    /// Carries neither flags nor speed, unlike the own character's list, but keeps to the same
    /// limit of 24 entries.
    /// </summary>
    public void Map(PacketCursor io) => io.Field(ref EntityId).List(ref Entries, EffectListPacket.MaxEntries);
}
