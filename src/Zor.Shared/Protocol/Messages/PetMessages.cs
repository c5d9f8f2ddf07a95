/*
 * Carries pet actions from the client, the full list of pets and fragments, the look of a carried
 * pet and the strikes pets make. PetStatePacket holds PetRecord objects, but on the wire each is a
 * PetEntry with narrower numbers: Of converts before writing and ToRecord after reading. The
 * conversion loses what does not fit, so a record read back can differ from the one sent.
 */
namespace Zor.Shared;

public enum PetAction : byte
{
    /// <summary>
    /// Starts at 1, which leaves 0 for a packet whose action was not set.
    /// </summary>
    Carry = 1, Uncarry, Feed, Revive, Evolve, AddPoint, ResetPoints, LearnBook, Equip, Unequip, Rename, Release, Fuse,
    UseExp,
}

public enum PetRejection : byte
{
    None, NotFound, RosterFull, CarryFull, Fainted, NotHungry, WrongFood, NeedGrowthFood, Egg, NotAdult, CannotEvolve,
    NoPoints, AbilityFull, NothingToReset, NoBookSkill, LevelTooLow, BagFull, WrongItem, BadName, HasEquipment,
    NotFainted, Dead, NotEnoughFragments, FusionLevelTooLow, LevelCapped,
}

public enum PetNotice : byte { None, Hatched, Fainted, LevelUp, Learned, Evolved, Obtained, AutoFed, OutOfFood }

public enum PetStrikeKind : byte { Attack, Skill, HealHp, HealMp }

/// <summary>
/// A new packet has 0 in BagSlot, not -1, so a sender whose action uses no item has to set -1
/// itself.
/// </summary>
public record struct PetIntentPacket() : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.PetIntent;

    public PetAction Action;
    public uint PetId;
    public byte Arg;

    /// <summary>The slot of the item that the action uses; -1 when it uses none.</summary>
    public short BagSlot;
    public string Name = "";

    public void Map(PacketCursor io) => io
        .Field(ref Action)
        .Field(ref PetId)
        .Field(ref Arg)
        .Field(ref BagSlot)
        .Field(ref Name);
}

/// <summary>All pets and pet fragments of the character.</summary>
public record struct PetStatePacket() : IServerPacket
{
    public const int MaxPets = 20, MaxSkills = 16;

    public static ServerOpcode Opcode => ServerOpcode.PetState;

    public PetRejection Rejection;
    public PetNotice Notice;

    /// <summary>The pet that the notice is about.</summary>
    public uint NoticePet;
    public PetRecord[] Pets = [];

    /// <summary>The number of fragments held of each species.</summary>
    public byte[] FragmentSpecies = [];
    public int[] FragmentCounts = [];

    public void Map(PacketCursor io)
    {
        io.Field(ref Rejection).Field(ref Notice).Field(ref NoticePet);
        // The records are turned into entries only for writing; a reader passes an empty array for
        // List to fill, and line by line the wire order stays the same for both.
        PetEntry[] pets = io.Reading ? [] : [.. Pets.Select(PetEntry.Of)];
        io.List(ref pets, MaxPets);
        // Pets is replaced only once the whole list has been read.
        if (io.Reading) Pets = [.. pets.Select(pet => pet.ToRecord())];

        // When writing, the limit also takes in the length of FragmentCounts, as the loop indexes
        // both arrays: with 5 species and 3 counts the limit is 3.
        var kinds = io.Count(ref FragmentSpecies, Math.Min(byte.MaxValue, FragmentCounts.Length));
        // The count read gives the size; the array has to exist before the loop takes references
        // to its elements.
        if (io.Reading) FragmentCounts = new int[kinds];
        // Species and count travel in pairs, not as two lists, so one count serves both arrays.
        for (var i = 0; i < kinds; i++) io.Field(ref FragmentSpecies[i]).Field(ref FragmentCounts[i]);
    }
}

/// <summary>A pet as it travels: the numbers are cut to what fits.</summary>
public record struct PetEntry() : IPacketPart
{
    public uint Id;
    public byte Species, Quality;
    public PetStage Stage;
    public bool Carried;
    public string Name = "";
    public byte Level;
    public ushort LevelMinutes, Feeding, HatchMinutes;
    public byte GrowthPoints;
    public ushort FightPoints;
    public byte HealthyMinutes;
    public byte Rage, Wit, Agile;
    public ushort[] Skills = [];
    public ushort[] Equip = [];

    public void Map(PacketCursor io) => io
        .Field(ref Id)
        .Field(ref Species).Field(ref Quality)
        .Field(ref Stage)
        .Field(ref Carried)
        .Field(ref Name)
        .Field(ref Level)
        .Field(ref LevelMinutes).Field(ref Feeding).Field(ref HatchMinutes)
        .Field(ref GrowthPoints)
        .Field(ref FightPoints)
        .Field(ref HealthyMinutes)
        .Field(ref Rage).Field(ref Wit).Field(ref Agile)
        .List(ref Skills, PetStatePacket.MaxSkills)
        .Slots(ref Equip, PetRecord.EquipSlots);

    /// <summary>
    /// Builds the entry to send. Skills is copied into a new array, while Equip is assigned without
    /// a copy here, so treat the entry's Equip as the pet's own and do not change it.
    /// </summary>
    public static PetEntry Of(PetRecord pet) => new()
    {
        Id = pet.Id,
        Species = pet.Species,
        Quality = pet.Quality,
        Stage = pet.Stage,
        Carried = pet.Carried,
        Name = pet.Name,
        Level = Byte(pet.Level),
        LevelMinutes = Short(pet.LevelMinutes),
        Feeding = Short(pet.Feeding),
        HatchMinutes = Short(pet.HatchMinutes),
        GrowthPoints = Byte(pet.GrowthPoints),
        FightPoints = Short(pet.FightPoints),
        HealthyMinutes = Byte(pet.HealthyMinutes),
        Rage = (byte)pet.Rage,
        Wit = (byte)pet.Wit,
        Agile = (byte)pet.Agile,
        Skills = [.. pet.Skills],
        Equip = pet.Equip,
    };

    /// <summary>
    /// Builds a new record from an entry. Both arrays must be non-null, which holds for an entry
    /// made with new() but not for a default one.
    /// </summary>
    public readonly PetRecord ToRecord()
    {
        var pet = new PetRecord
        {
            Id = Id,
            Species = Species,
            Quality = Quality,
            Stage = Stage,
            Carried = Carried,
            Name = Name,
            Level = Level,
            LevelMinutes = LevelMinutes,
            Feeding = Feeding,
            HatchMinutes = HatchMinutes,
            GrowthPoints = GrowthPoints,
            FightPoints = FightPoints,
            HealthyMinutes = HealthyMinutes,
            Rage = Rage,
            Wit = Wit,
            Agile = Agile,
        };
        // Skills are added to the list that the new record already has, not assigned.
        pet.Skills.AddRange(Skills);
        // The record brings its own Equip array, and CopyTo throws if the entry has more slots
        // than that. With fewer, the remaining slots keep the value they had in the new record.
        Equip.CopyTo(pet.Equip, 0);
        return pet;
    }

    /// <summary>
    /// Clamping keeps an excess at the nearest end: 300 becomes 255 and -5 becomes 0, where a bare
    /// cast would wrap 300 to 44.
    /// </summary>
    static byte Byte(int value) => (byte)Math.Clamp(value, 0, byte.MaxValue);

    /// <summary>
    /// The same for 16 bits: 70,000 minutes arrive as 65,535.
    /// </summary>
    static ushort Short(int value) => (ushort)Math.Clamp(value, 0, ushort.MaxValue);
}

/// <summary>What an entity's carried pet looks like.</summary>
public record struct EntityPetPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.EntityPet;

    public int EntityId;
    public ushort Sprite;
    public string Name = "";
    public byte Quality;

    public void Map(PacketCursor io) => io
        .Field(ref EntityId)
        .Field(ref Sprite)
        .Field(ref Name)
        .Field(ref Quality);
}

public record struct PetStrikePacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.PetStrike;

    public int Owner, Target;
    public PetStrikeKind Kind;
    public ushort Skill;

    /// <summary>Damage or healing.</summary>
    public int Amount;
    public AttackFlags Flags;
    public int TargetHpAfter;

    /// <summary>
    /// Amount carries both damage and healing, so a receiver needs Kind to tell how to apply it.
    /// </summary>
    public void Map(PacketCursor io) => io
        .Field(ref Owner).Field(ref Target)
        .Field(ref Kind)
        .Field(ref Skill)
        .Field(ref Amount)
        .Field(ref Flags)
        .Field(ref TargetHpAfter);
}
