using System.Globalization;

namespace Zor.Shared;

public enum ItemKind : byte { Armor, Weapon, Goods }

public enum EquipRejection : byte
{
    None, SlotEmpty, LevelTooLow, BagFull, WrongWeaponForRole, NotEnoughGems, WrongArmorForClass, BagLocked,
}

[Flags]
public enum ItemDetailFlags : byte
{
    None = 0, Bound = 1, Sealed = 2, Broken = 4,
}

public enum ItemUseRejection : byte
{
    None, SlotChanged, NotUsable, LevelTooLow, Dead, Cooldown, AlreadyFull, LevelCapped, BadChoice, BagFull,
    NothingToReset, Stunned, Silenced, PetRosterFull, LevelRaceRunning, MountBookFull,
}

/// <summary>An occupied slot of the bag, the worn items or the storage.</summary>
public record struct ItemSlotEntry : IPacketPart
{
    public byte Slot;
    public ItemKind Kind;
    public ushort ItemId, Quantity, Durability;

    /// <summary>How many of the item's holes hold a chipped, a normal and a sparkling gem, four bits each.</summary>
    public ushort Gems;

    public void Map(PacketCursor io) => io
        .Field(ref Slot)
        .Field(ref Kind)
        .Field(ref ItemId).Field(ref Quantity).Field(ref Durability)
        .Field(ref Gems);
}

/// <summary>
/// All that the character carries: the header, the occupied bag slots, the number of worn items and their slots.
/// </summary>
public record struct InventorySnapshotPacket : IServerHeader
{
    public const int MaxBagSlots = 100;

    public static ServerOpcode Opcode => ServerOpcode.InventorySnapshot;

    public byte BagCapacity, BagCount;
    public long Gold, Gems;

    public void Map(PacketCursor io) => io
        .Field(ref BagCapacity).Field(ref BagCount)
        .Field(ref Gold).Field(ref Gems);

    public static void WriteSlot(ref PacketWriter writer, ItemSlotEntry slot) => slot.WriteBody(ref writer);

    public static ItemSlotEntry ReadSlot(ref PacketReader reader) => ItemSlotEntry.Read(ref reader);

    public static void WriteEquipCount(ref PacketWriter writer, byte count) => writer.WriteByte(count);

    public static byte ReadEquipCount(ref PacketReader reader) => reader.ReadByte();
}

public record struct EquipIntentPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.EquipIntent;

    public byte BagSlot;

    public void Map(PacketCursor io) => io.Field(ref BagSlot);
}

public record struct UnequipIntentPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.UnequipIntent;

    public byte EquipSlot;

    public void Map(PacketCursor io) => io.Field(ref EquipSlot);
}

public record struct DropItemIntentPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.DropItemIntent;

    public byte BagSlot;
    public ushort Quantity;

    public void Map(PacketCursor io) => io.Field(ref BagSlot).Field(ref Quantity);
}

public record struct SwapBagIntentPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.SwapBagIntent;

    public byte From, To;

    public void Map(PacketCursor io) => io.Field(ref From).Field(ref To);
}

public record struct SplitBagIntentPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.SplitBagIntent;

    public byte Slot;

    /// <summary>The amount split off.</summary>
    public ushort Quantity;

    public void Map(PacketCursor io) => io.Field(ref Slot).Field(ref Quantity);
}

public record struct EquipRejectedPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.EquipRejected;

    public EquipRejection Reason;
    public byte Slot;

    public void Map(PacketCursor io) => io.Field(ref Reason).Field(ref Slot);
}

public record struct RequestItemDetailPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.RequestItemDetail;

    public byte Slot;
    public bool Equipped;

    /// <summary>Whose item; 0 is the own character.</summary>
    public int EntityId;

    public void Map(PacketCursor io) => io.Field(ref Slot).Field(ref Equipped).Field(ref EntityId);
}

/// <summary>Everything about one item; also shown in chat lines. Nothing follows when there is no item.</summary>
public record struct ItemDetailPacket() : IServerPacket
{
    public const int MaxHoles = 16;

    public static ServerOpcode Opcode => ServerOpcode.ItemDetail;

    public byte Slot;
    public bool Equipped;

    /// <summary>Answers the inspection of another player.</summary>
    public bool Inspect;
    public bool Found;
    public ItemKind Kind;
    public ushort ItemId;
    public ushort Durability, MaxDurability;
    public ItemDetailFlags Flags;

    /// <summary>The grade of the gem in each hole.</summary>
    public sbyte[] Holes = [];

    /// <summary>Kills counted on the item for its bloody enhancement.</summary>
    public int BloodyPveKills, BloodyPvpKills;
    public ushort EnhancePermille, ChippedPermille, SuccessPermille;
    public byte BloodyPveLevel, BloodyPvpLevel, BloodyMaxLevel;
    public int CombatPower;

    public readonly bool Bound => Flags.HasFlag(ItemDetailFlags.Bound);

    public readonly bool IsSealed => Flags.HasFlag(ItemDetailFlags.Sealed);

    public readonly bool Broken => Flags.HasFlag(ItemDetailFlags.Broken);

    public static ItemDetailPacket Empty(byte slot, bool equipped, bool inspect) =>
        new() { Slot = slot, Equipped = equipped, Inspect = inspect };

    public void Map(PacketCursor io)
    {
        io.Field(ref Slot).Field(ref Equipped).Field(ref Inspect).Field(ref Found);
        if (!Found) return;
        io.Field(ref Kind).Field(ref ItemId)
            .Field(ref Durability).Field(ref MaxDurability)
            .Field(ref Flags)
            .List(ref Holes, MaxHoles, MaxHoles)
            .Field(ref BloodyPveKills).Field(ref BloodyPvpKills)
            .Field(ref EnhancePermille).Field(ref ChippedPermille).Field(ref SuccessPermille)
            .Field(ref BloodyPveLevel).Field(ref BloodyPvpLevel).Field(ref BloodyMaxLevel)
            .Field(ref CombatPower);
    }
}

public record struct UseItemIntentPacket() : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.UseItemIntent;

    public byte BagSlot;

    /// <summary>The goods that the player saw in that slot.</summary>
    public ushort GoodsId;

    /// <summary>The option picked of a choice item.</summary>
    public byte Choice;
    public byte Count = 1;

    public void Map(PacketCursor io)
    {
        io.Field(ref BagSlot).Field(ref GoodsId).Field(ref Choice);
        if (!io.Reading || io.Remaining > 0) io.Field(ref Count);
        if (io.Reading) Count = Math.Max(Count, (byte)1);
    }
}

/// <summary>
/// What the use of an item brought. It also tells those who enter what still rests from before: goods, or without an item the skills
/// of a <see cref="SkillDefinition.CooldownKey"/>.
/// </summary>
public record struct ItemUsedPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.ItemUsed;

    public ushort GoodsId;
    public string CooldownGroup = "";
    public float CooldownSeconds;
    public int HpGained, MpGained, GemsGained;
    public long GoldGained;

    public void Map(PacketCursor io) => io
        .Field(ref GoodsId)
        .Field(ref CooldownGroup)
        .Tenths(ref CooldownSeconds)
        .Field(ref HpGained).Field(ref MpGained).Field(ref GemsGained)
        .Field(ref GoldGained);

    /// <summary>The skills that rest; 0 when it is goods, whose groups may have numbers for names.</summary>
    public int SkillKey
    {
        readonly get => GoodsId == 0 && int.TryParse(CooldownGroup, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var key) ? key : 0;
        set => CooldownGroup = value.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>A cool-down as it travels: never shorter than it is.</summary>
    public static ushort Tenths(float seconds) => (ushort)Math.Clamp(MathF.Ceiling(seconds * 10), 0, ushort.MaxValue);
}

public record struct ItemUseRejectedPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.ItemUseRejected;

    public ItemUseRejection Reason;
    public ushort GoodsId;
    public float SecondsLeft;

    public void Map(PacketCursor io) => io.Field(ref Reason).Field(ref GoodsId).Tenths(ref SecondsLeft);
}
