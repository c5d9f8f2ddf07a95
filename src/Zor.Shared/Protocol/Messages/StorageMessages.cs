namespace Zor.Shared;

public enum StorageAction : byte { Open, Deposit, Withdraw, BuySlot, Sort }

public enum StorageRejection : byte
{
    None, NotNearNpc, Empty, StorageFull, BagFull, MaxSlots, NotEnoughGems, Trading, Busy, BagLocked,
}

public enum BagLockAction : byte { Query, Set, Unlock, Lock, Change, Remove }

public enum BagLockResult : byte { Ok, WrongPassword, Invalid, AlreadySet, NotSet, TooManyTries, Required, Busy, Failed }

public record struct StorageIntentPacket() : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.StorageIntent;

    public StorageAction Action;

    /// <summary>The bag slot of a deposit, the storage slot of a withdrawal.</summary>
    public byte Slot;
    public ushort Quantity;
    public string NpcKey = "";

    public void Map(PacketCursor io) => io
        .Field(ref Action)
        .Field(ref Slot)
        .Field(ref Quantity)
        .Field(ref NpcKey);
}

/// <summary>The storage: the header, then its occupied slots as <see cref="InventorySnapshotPacket"/> writes them.</summary>
public record struct StorageSnapshotPacket : IServerHeader
{
    public static ServerOpcode Opcode => ServerOpcode.StorageSnapshot;

    public StorageRejection Result;
    public byte Capacity, Count;

    public void Map(PacketCursor io) => io.Field(ref Result).Field(ref Capacity).Field(ref Count);
}

/// <summary>The bag lock is a password that guards taking items out of bag and storage.</summary>
public record struct BagLockIntentPacket() : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.BagLockIntent;

    public BagLockAction Action;
    public string Password = "", NewPassword = "";

    public void Map(PacketCursor io) => io.Field(ref Action).Field(ref Password).Field(ref NewPassword);
}

public record struct BagLockStatePacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.BagLockState;

    public BagLockResult Result;
    public BagLockAction Action;
    public bool HasPassword, Unlocked;

    /// <summary>Until a password may be tried again.</summary>
    public ushort SecondsLeft;
    public byte TriesLeft;

    public void Map(PacketCursor io)
    {
        var flags = (byte)((HasPassword ? 1 : 0) | (Unlocked ? 2 : 0));
        io.Field(ref Result).Field(ref Action).Field(ref flags).Field(ref SecondsLeft).Field(ref TriesLeft);
        HasPassword = (flags & 1) != 0;
        Unlocked = (flags & 2) != 0;
    }
}
