namespace Zor.Shared;

public enum EntityKind : byte { Player, Monster, Escort }

public enum DespawnReason : byte { LeftWorld, Died, OutOfRange }

/// <summary>Where the client's own character stands; sent unreliable while it moves.</summary>
public record struct MoveInputPacket : IClientPacket
{
    public const int Size = 12;

    public static ClientOpcode Opcode => ClientOpcode.MoveInput;

    /// <summary>Counts the inputs and wraps at 65536.</summary>
    public ushort Sequence;
    public uint Tick;
    public float X, Y;
    public Direction8 Direction;

    public void Map(PacketCursor io) => io
        .Field(ref Sequence)
        .Field(ref Tick)
        .Fixed(ref X).Fixed(ref Y)
        .Field(ref Direction);
}

/// <summary>An entity comes into view, with all that is needed to draw it.</summary>
public record struct EntitySpawnPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.EntitySpawn;

    public int EntityId;
    public EntityKind Kind;

    /// <summary>The monster or NPC kind; the role of a player.</summary>
    public ushort ArchetypeId;
    public string Name = "";
    public int Level;
    public float X, Y;
    public Direction8 Direction;
    public int Hp, MaxHp;
    public FactionId Faction;
    public BaseClassId BaseClass;
    public Sex Sex;
    public string GuildName = "";

    /// <summary>Of a monster: its size in percent (<see cref="MonsterScale"/>).</summary>
    public int GuildIcon;
    public bool Escorting;
    public ushort SpriteId, AnimId;
    public ushort ArmorItemId, HatItemId, WeaponItemId;
    public ushort WeaponGlowSprite, WeaponGlowAnim, ArmorGlowSprite, ArmorGlowAnim;
    public ushort MountId;
    public ushort PetSprite;
    public string PetName = "";
    public byte PetQuality;
    public ushort TitleId;

    public void Map(PacketCursor io) => io
        .Field(ref EntityId)
        .Field(ref Kind)
        .Field(ref ArchetypeId)
        .Name(ref Name, Kind != EntityKind.Player)
        .Field(ref Level)
        .Fixed(ref X).Fixed(ref Y)
        .Field(ref Direction)
        .Field(ref Hp).Field(ref MaxHp)
        .Field(ref Faction)
        .Field(ref BaseClass)
        .Field(ref Sex)
        .Field(ref GuildName)
        .Field(ref GuildIcon)
        .Field(ref Escorting)
        .Field(ref SpriteId).Field(ref AnimId)
        .Field(ref ArmorItemId).Field(ref HatItemId).Field(ref WeaponItemId)
        .Field(ref WeaponGlowSprite).Field(ref WeaponGlowAnim).Field(ref ArmorGlowSprite)
        .Field(ref ArmorGlowAnim)
        .Field(ref MountId)
        .Field(ref PetSprite)
        .Field(ref PetName)
        .Field(ref PetQuality)
        .Field(ref TitleId);

    public readonly float MonsterScale =>
        Kind == EntityKind.Monster && GuildIcon is >= 25 and <= 400 ? GuildIcon / 100f : 1;
}

public record struct EntityDespawnPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.EntityDespawn;

    public int EntityId;
    public DespawnReason Reason;

    public void Map(PacketCursor io) => io.Field(ref EntityId).Field(ref Reason);
}

/// <summary>Where an entity is now and what it does.</summary>
public record struct EntityStatePacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.EntityState;

    public int EntityId;
    public uint Tick;
    public float X, Y;
    public Direction8 Direction;
    public CharacterState StateId;

    public void Map(PacketCursor io) => MapPose(io.Field(ref EntityId).Field(ref Tick));

    /// <summary>A row of a batch, which gives the tick once for all.</summary>
    internal void MapRow(PacketCursor io) => MapPose(io.Field(ref EntityId));

    void MapPose(PacketCursor io) => io.Fixed(ref X).Fixed(ref Y).Field(ref Direction).Field(ref StateId);
}

/// <summary>The states of many entities at one tick: the header, then as many entities.</summary>
public record struct EntityStateBatchPacket : IServerHeader
{
    public const int BytesPerEntity = 10, MaxEntitiesPerPacket = 64;

    public static ServerOpcode Opcode => ServerOpcode.EntityStateBatch;

    public uint Tick;
    public byte Count;

    public void Map(PacketCursor io) => io.Field(ref Tick).Field(ref Count);

    public static void WriteEntity(ref PacketWriter writer, EntityStatePacket state) =>
        state.MapRow(new PacketCursor(ref writer));

    public static EntityStatePacket ReadEntity(ref PacketReader reader, uint tick)
    {
        var state = new EntityStatePacket { Tick = tick };
        state.MapRow(new PacketCursor(ref reader));
        return state;
    }
}
