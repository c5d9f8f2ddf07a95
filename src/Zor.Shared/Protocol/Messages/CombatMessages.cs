/*
 * Defines the messages of fighting and of character numbers: attacks and their results, health and
 * mana, experience, boosts, and the sheet of another player. Map fixes the field order for writing
 * and reading alike. StatChangedBatchPacket and PlayerInfoPacket are headers that end in a count;
 * their rows are not part of Map and go through the static write and read methods, called as many
 * times as the count says.
 */
namespace Zor.Shared;

/// <summary>
/// Each value is one bit, so they combine: a critical hit that kills is 1 + 4 = 5, for which
/// Critical and Killed are true and Missed is false.
/// </summary>
[Flags]
public enum AttackFlags : byte
{
    None = 0, Critical = 1, Missed = 2, Killed = 4,
}

public enum PkRejection : byte { None, ForbiddenHere, SameFaction, OwnEscort, SameGuild }

[Flags]
public enum ExperienceFlags : byte
{
    None = 0, LeveledUp = 1,
}

public record struct AttackIntentPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.AttackIntent;

    public uint Tick;
    /// <summary>
    /// The client names only the target and the combo step; damage comes back in
    /// AttackResultPacket.
    /// </summary>
    public int TargetEntityId;

    /// <summary>Position in the attack combo.</summary>
    public byte ComboIndex;

    public void Map(PacketCursor io) => io.Field(ref Tick).Field(ref TargetEntityId).Field(ref ComboIndex);
}

public record struct AttackResultPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.AttackResult;

    public int AttackerEntityId, TargetEntityId;
    public int Damage;
    public AttackFlags Flags;
    /// <summary>
    /// The health left, not a difference, so a receiver can set it without knowing the value
    /// before.
    /// </summary>
    public int TargetHpAfter;

    public void Map(PacketCursor io) => io
        .Field(ref AttackerEntityId).Field(ref TargetEntityId)
        .Field(ref Damage)
        .Field(ref Flags)
        .Field(ref TargetHpAfter);

    public readonly bool Critical => Flags.HasFlag(AttackFlags.Critical);

    public readonly bool Missed => Flags.HasFlag(AttackFlags.Missed);

    public readonly bool Killed => Flags.HasFlag(AttackFlags.Killed);
}

public record struct AttackRejectedPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.AttackRejected;

    public PkRejection Reason;

    public void Map(PacketCursor io) => io.Field(ref Reason);
}

public record struct StatChangedPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.StatChanged;

    public int EntityId, Level;
    public int Hp, MaxHp, Mp, MaxMp;

    public void Map(PacketCursor io) => io
        .Field(ref EntityId).Field(ref Level)
        .Field(ref Hp).Field(ref MaxHp).Field(ref Mp).Field(ref MaxMp);
}

/// <summary>The health and mana of many entities: the header, then as many of them.</summary>
public record struct StatChangedBatchPacket : IServerHeader
{
    /// <summary>
    /// A row is the six ints of StatChangedPacket, 6 * 4 = 24 bytes, with no opcode. A full batch
    /// has 48 * 24 = 1152 bytes of rows.
    /// </summary>
    public const int BytesPerEntity = 24, MaxEntitiesPerPacket = 48;

    public static ServerOpcode Opcode => ServerOpcode.StatChangedBatch;

    public byte Count;

    /// <summary>
    /// Covers the header only. Exactly Count rows must follow, or the reader stops early or runs
    /// past the end.
    /// </summary>
    public void Map(PacketCursor io) => io.Field(ref Count);

    /// <summary>
    /// Call it after the header is written, once per entity. The row has the same field order as a
    /// single StatChangedPacket, so a field added there changes BytesPerEntity too.
    /// </summary>
    public static void WriteEntity(ref PacketWriter writer, StatChangedPacket stats) => stats.WriteBody(ref writer);

    /// <summary>
    /// Call it Count times after the header; each call moves the reader on by one row.
    /// </summary>
    public static StatChangedPacket ReadEntity(ref PacketReader reader) => StatChangedPacket.Read(ref reader);
}

public record struct ExperienceChangedPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.ExperienceChanged;

    public int EntityId, Level;

    /// <summary>What the character has and what the next level takes.</summary>
    public long Experience, Required;
    public int Gained;
    public ExperienceFlags Flags;

    /// <summary>
    /// Experience and Required are longs while Gained is an int, so a single gain has the smaller
    /// range.
    /// </summary>
    public void Map(PacketCursor io) => io
        .Field(ref EntityId).Field(ref Level)
        .Field(ref Experience).Field(ref Required)
        .Field(ref Gained)
        .Field(ref Flags);

    /// <summary>
    /// Compares the whole value, so it is true when LeveledUp is the only bit set.
    /// </summary>
    public readonly bool LeveledUp => Flags == ExperienceFlags.LeveledUp;
}

/// <summary>The full character sheet; also part of <see cref="PlayerInfoPacket"/>.</summary>
public record struct CharacterStatsPacket : IServerPacket
{
    /// <summary>
    /// One byte of opcode, 25 ints of 4 bytes and two Fixed values of 2 bytes: 1 + 100 + 4 = 105.
    /// Adding or removing a field in Map means working this out again.
    /// </summary>
    public const int Size = 105;

    public static ServerOpcode Opcode => ServerOpcode.CharacterStats;

    public int EntityId, Level;
    public int MinPhysicalAttack, MaxPhysicalAttack, MagicAttack, Defense;
    public int HitLevel, CriticalLevel, DuckLevel, MagicCriticalLevel;
    public int ResistSanctity, ResistUmbra, ResistWater, ResistFire, ResistSoil;
    public int Strength, Agility, Stamina, Intellect, Spirit, Lucky;
    public int MaxHp, MaxMp;
    /// <summary>
    /// Sent through Fixed in 2 bytes each, so what is read back can differ slightly from the float
    /// that was set.
    /// </summary>
    public float AttackRange, AttackInterval;
    public int SkillPoints, CombatPower;

    public void Map(PacketCursor io) => io
        .Field(ref EntityId).Field(ref Level)
        .Field(ref MinPhysicalAttack).Field(ref MaxPhysicalAttack).Field(ref MagicAttack).Field(ref Defense)
        .Field(ref HitLevel).Field(ref CriticalLevel).Field(ref DuckLevel).Field(ref MagicCriticalLevel)
        .Field(ref ResistSanctity).Field(ref ResistUmbra).Field(ref ResistWater).Field(ref ResistFire)
        .Field(ref ResistSoil)
        .Field(ref Strength).Field(ref Agility).Field(ref Stamina).Field(ref Intellect).Field(ref Spirit)
        .Field(ref Lucky)
        .Field(ref MaxHp).Field(ref MaxMp)
        .Fixed(ref AttackRange).Fixed(ref AttackInterval)
        .Field(ref SkillPoints).Field(ref CombatPower);
}

/// <summary>Damage that an effect does over time.</summary>
public record struct EffectDamagePacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.EffectDamage;

    public int SourceEntityId, TargetEntityId;
    public int Damage, TargetHpAfter;

    public void Map(PacketCursor io) => io
        .Field(ref SourceEntityId).Field(ref TargetEntityId)
        .Field(ref Damage).Field(ref TargetHpAfter);
}

/// <summary>
/// Carries the time left rather than an end time, so the receiver counts down without sharing the
/// server's clock.
/// </summary>
public record struct ExpBoostPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.ExpBoost;

    public uint SecondsLeft;
    public byte Multiplier;

    public void Map(PacketCursor io) => io.Field(ref SecondsLeft).Field(ref Multiplier);
}

/// <summary>
/// Has the same layout as ExpBoostPacket; only the opcode tells the two apart.
/// </summary>
public record struct DamageBoostPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.DamageBoost;

    public uint SecondsLeft;
    public byte Multiplier;

    public void Map(PacketCursor io) => io.Field(ref SecondsLeft).Field(ref Multiplier);
}

/// <summary>Asks about a player in view by entity id, or about any other by name.</summary>
public record struct RequestPlayerInfoPacket() : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.RequestPlayerInfo;

    public int EntityId;
    public string Name = "";

    /// <summary>
    /// Both fields travel whichever of them the request uses.
    /// </summary>
    public void Map(PacketCursor io) => io.Field(ref EntityId).Field(ref Name);
}

public record struct PlayerInfoMissingPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.PlayerInfoMissing;

    public string Name = "";

    public void Map(PacketCursor io) => io.Field(ref Name);
}

/// <summary>Another player's sheet: the header, then the worn items.</summary>
public record struct PlayerInfoPacket() : IServerHeader
{
    /// <summary>
    /// Bounds the rows that WornCount announces; Map itself does not check it.
    /// </summary>
    public const int MaxWornSlots = 16;

    public static ServerOpcode Opcode => ServerOpcode.PlayerInfo;

    public int EntityId;
    public string Name = "";
    public int Level;
    public FactionId Faction;
    public BaseClassId BaseClass;
    public RoleId Role;
    public Sex Sex;
    public int Hp, MaxHp, Mp, MaxMp;
    public string GuildName = "";
    public bool Online;
    /// <summary>
    /// The sheet is nested whole through its own Map, so a change to CharacterStatsPacket changes
    /// this message as well.
    /// </summary>
    public CharacterStatsPacket Stats;
    /// <summary>
    /// Last in Map, so that the worn items follow directly after their count.
    /// </summary>
    public byte WornCount;

    public void Map(PacketCursor io) => io
        .Field(ref EntityId)
        .Field(ref Name)
        .Field(ref Level)
        .Field(ref Faction)
        .Field(ref BaseClass)
        .Field(ref Role)
        .Field(ref Sex)
        .Field(ref Hp).Field(ref MaxHp).Field(ref Mp).Field(ref MaxMp)
        .Field(ref GuildName)
        .Field(ref Online)
        .Part(ref Stats)
        .Field(ref WornCount);

    /// <summary>
    /// Writes one worn item behind the header; call it WornCount times.
    /// </summary>
    public static void WriteWorn(ref PacketWriter writer, WornEntry item) => item.WriteBody(ref writer);

    /// <summary>
    /// The counterpart of WriteWorn, to be called WornCount times once the header has been read.
    /// </summary>
    public static WornEntry ReadWorn(ref PacketReader reader) => WornEntry.Read(ref reader);
}

public record struct WornEntry : IPacketPart
{
    public byte Slot;
    public ItemKind Kind;
    public ushort ItemId;

    public void Map(PacketCursor io) => io.Field(ref Slot).Field(ref Kind).Field(ref ItemId);
}
