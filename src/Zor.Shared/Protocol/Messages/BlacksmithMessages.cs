namespace Zor.Shared;

public enum BlacksmithAction : byte { None, Quote, Repair, RepairAllWorn, Drill, Inlay, Remove, ThanBinh, Dismantle }

public enum BlacksmithRejection : byte
{
    None, NoItem, NoStone, WrongStone, NotEnoughGold, NoMoreHoles, HoleNotDrilled, HoleOccupied, HoleEmpty,
    NothingToRepair, GemLocked, CannotForge, NotEnoughMaterial, CannotDismantle, BagFull, NotNearNpc = 20, Dead,
    BagLocked,
}

public record struct BlacksmithIntentPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.BlacksmithIntent;

    public BlacksmithAction Action;
    public byte Slot;
    public bool Equipped;
    public byte Hole;

    /// <summary>The stone or gem used.</summary>
    public ushort StoneId;

    public void Map(PacketCursor io) => io
        .Field(ref Action)
        .Field(ref Slot)
        .Field(ref Equipped)
        .Field(ref Hole)
        .Field(ref StoneId);
}

/// <summary>Everything that the smith's window shows for one item.</summary>
public record struct BlacksmithQuotePacket() : IServerPacket
{
    public const byte NoHole = 255;
    public const int MaxHoles = 12, MaxStones = 32, MaxStoneKinds = 8;

    public static ServerOpcode Opcode => ServerOpcode.BlacksmithQuote;

    public byte Slot;
    public bool Equipped, Found;
    public long RepairCost, RepairAllWornCost;

    /// <summary>The hole that a drill would open; <see cref="NoHole"/> when none is left.</summary>
    public byte NextHole;
    public int DrillCost;
    public ushort[] DrillStoneIds = [];
    public BlacksmithHoleQuote[] Holes = [];
    public BlacksmithStone[] Stones = [];
    public BlacksmithStoneOdds[] Odds = [];

    public void Map(PacketCursor io) => io
        .Field(ref Slot)
        .Field(ref Equipped).Field(ref Found)
        .Field(ref RepairCost).Field(ref RepairAllWornCost)
        .Field(ref NextHole)
        .Field(ref DrillCost)
        .List(ref DrillStoneIds, MaxStoneKinds)
        .List(ref Holes, MaxHoles)
        .List(ref Stones, MaxStones)
        .List(ref Odds, MaxStones);
}

public record struct BlacksmithHoleQuote() : IPacketPart
{
    /// <summary>The gem in the hole; -1 marks a hole that is not drilled, 0 an empty one.</summary>
    public sbyte Level;
    public int InlayCost, RemoveCost;

    /// <summary>The gems that fit.</summary>
    public ushort[] GemStoneIds = [];

    public void Map(PacketCursor io) => io
        .Field(ref Level)
        .Field(ref InlayCost).Field(ref RemoveCost)
        .List(ref GemStoneIds, BlacksmithQuotePacket.MaxStoneKinds);
}

/// <summary>A stone that the player has, and the holes that it serves.</summary>
public record struct BlacksmithStone : IPacketPart
{
    public ushort ItemId;
    public bool Drill;
    public byte HoleFrom, HoleTo;
    public ushort Count;

    public void Map(PacketCursor io) => io
        .Field(ref ItemId)
        .Field(ref Drill)
        .Field(ref HoleFrom).Field(ref HoleTo)
        .Field(ref Count);
}

/// <summary>The chances of a chipped, a normal and a sparkling result, in percent.</summary>
public record struct BlacksmithStoneOdds : IPacketPart
{
    public ushort ItemId;
    public byte Chipped, Success, Flash;

    public void Map(PacketCursor io) => io
        .Field(ref ItemId)
        .Field(ref Chipped).Field(ref Success).Field(ref Flash);
}

public record struct BlacksmithResultPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.BlacksmithResult;

    public BlacksmithAction Action;
    public BlacksmithRejection Reason;

    /// <summary>The grade of the gem that an inlay produced.</summary>
    public sbyte GemLevel;

    public void Map(PacketCursor io) => io.Field(ref Action).Field(ref Reason).Field(ref GemLevel);
}
