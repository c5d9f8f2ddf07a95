namespace Zor.Shared;

public enum MountAction : byte { Ride = 1, Dismount, Select, Unselect, Forge, Refine, Unlock, SetLocks }

public enum MountRejection : byte
{
    None, NoMount, Dead, JustAttacked, NotOwned, NotEnoughFragments, CannotForge, NotEnoughGold, NotEnoughGems,
    BadLocks, LinesFull, BookFull,
}

public record struct MountIntentPacket : IClientPacket
{
    /// <summary>In <see cref="Option"/>: the mask of locked trait lines, and the wish to pay with gems.</summary>
    public const int LockMask = 255, PayWithGems = 256;

    public static ClientOpcode Opcode => ClientOpcode.MountIntent;

    public MountAction Action;
    public ushort Mount;
    public ushort Option;

    public void Map(PacketCursor io) => io.Field(ref Action).Field(ref Mount).Field(ref Option);
}

/// <summary>
/// The mounts owned. The arrays run in parallel, one entry for each of <see cref="Mounts"/>; an empty one stands for
/// its default. <see cref="Traits"/> has <see cref="MountRefine.MaxLines"/> for each mount.
/// </summary>
public record struct MountStatePacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.MountState;

    /// <summary>The mount selected, and the one ridden now.</summary>
    public ushort Active, Riding;
    public MountRejection Rejection;
    public ushort[] Mounts = [], Images = [];
    public uint[] SecondsLeft = [];

    /// <summary>Trait lines opened, and those that the mount can have.</summary>
    public byte[] Opened = [], Capacity = [];
    public MountTrait[] Traits = [];
    public byte[] Locks = [];

    /// <summary>The bytes that so many mounts take with so many lines open among them.</summary>
    public static int SizeOf(int mounts, int lines) => 7 + 11 * mounts + 4 * lines;

    public void Map(PacketCursor io)
    {
        io.Field(ref Active).Field(ref Riding).Field(ref Rejection);
        var count = io.Count(ref Mounts, MountRules.MaxMounts);
        if (io.Reading) MakeRoom(count);
        else FillDefaults(count);
        for (var i = 0; i < count; i++)
        {
            io.Field(ref Mounts[i]).Field(ref Images[i]).Field(ref SecondsLeft[i])
                .Field(ref Capacity[i]).Field(ref Opened[i]).Field(ref Locks[i]);
            var lines = Math.Min((int)Opened[i], MountRefine.MaxLines);
            for (var line = 0; line < lines; line++) io.Field(ref Traits[MountRefine.MaxLines * i + line]);
        }
    }

    void MakeRoom(int count)
    {
        Images = new ushort[count];
        SecondsLeft = new uint[count];
        Opened = new byte[count];
        Capacity = new byte[count];
        Locks = new byte[count];
        Traits = new MountTrait[MountRefine.MaxLines * count];
    }

    void FillDefaults(int count)
    {
        if (Images.Length == 0) Images = Mounts;
        if (Locks.Length == 0) Locks = new byte[count];
        if (Traits.Length == 0) Traits = new MountTrait[MountRefine.MaxLines * count];
        var (opened, capacity) = (Opened, Capacity);
        Opened = new byte[count];
        Capacity = new byte[count];
        for (var i = 0; i < count; i++)
        {
            Capacity[i] = capacity.Length == 0
                ? (byte)MountRefine.StandardLines
                : Math.Clamp(capacity[i], (byte)1, (byte)MountRefine.MaxLines);
            Opened[i] = opened.Length == 0 ? (byte)1 : Math.Clamp(opened[i], (byte)1, Capacity[i]);
        }
    }
}

/// <summary>What an entity rides now.</summary>
public record struct EntityMountPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.EntityMount;

    public int EntityId;
    public ushort Mount;

    public void Map(PacketCursor io) => io.Field(ref EntityId).Field(ref Mount);
}
