/*
 * Carries a trade between two players: the client's intents, and the server's invitation, state,
 * closing and rejection. One intent type serves all actions, with its offer in two arrays that
 * belong together by index. The state is told from the receiver's side, as mine and theirs, and
 * the two lists differ in layout: own items go in a short form, the partner's in full. The short
 * form is also the start of the full one, so a change to it affects both.
 */
namespace Zor.Shared;

public enum TradeAction : byte { None, Invite, Accept, Decline, Cancel, SetOffer, Lock, Unlock, Confirm }

/// <summary>
/// The bits combine, seen from the receiver: 5 is MyLocked with TheirLocked. For the partner's
/// message the My and Their bits have to be swapped.
/// </summary>
[Flags]
public enum TradeFlags : byte
{
    None = 0, MyLocked = 1, MyConfirmed = 2, TheirLocked = 4, TheirConfirmed = 8,
}

/// <summary>
/// Completed is 0, so a closing packet whose Reason was never set reports a completed trade; set it
/// for every other ending.
/// </summary>
public enum TradeCloseReason : byte { Completed, Cancelled, PartnerGone, Failed }

public enum TradeRejection : byte
{
    None, TargetNotFound, TargetIsSelf, TooFar, Busy, TargetBusy, NoInvite, Declined, TooManyItems, TooMuchGold,
    NotEnoughGold, ItemBound, ItemMissing, Locked, NotLocked, BagFull, NotTrading, TooFrequent, Dead, Blocked,
    VipTooLow, TargetVipTooLow, OtherFaction, BagLocked,
}

public record struct TradeIntentPacket() : IClientPacket
{
    /// <summary>
    /// One more than an offer may hold, so a list cut to this length still shows that it was too
    /// long.
    /// </summary>
    public const int MaxSlotsRead = TradeRules.MaxItems + 1;

    public static ClientOpcode Opcode => ClientOpcode.TradeIntent;

    public TradeAction Action;
    public string TargetName = "";
    public long Gold;

    /// <summary>The bag slots offered, and how many pieces of each.</summary>
    public byte[] Slots = [];
    public ushort[] Quantities = [];

    public void Map(PacketCursor io)
    {
        io.Field(ref Action).Field(ref TargetName).Field(ref Gold);
        var offered = io.Count(ref Slots, TradeRules.MaxItems);
        for (var i = 0; i < offered; i++) io.Field(ref Slots[i]);

        // The quantities are missing in an offer of an older form.
        if (io.Reading && io.Remaining < 2 * offered) offered = 0;
        // Takes one ushort for each slot offered. Three slots need 6 bytes; with only 5 left,
        // offered is 0 here while Slots keeps its three, so a receiver must be ready for fewer
        // quantities than slots.
        io.Slots(ref Quantities, offered);
        // The cut below is for reading only; a writer keeps its arrays as they are.
        if (!io.Reading) return;
        Slots = [.. Slots.Take(MaxSlotsRead)];
        Quantities = [.. Quantities.Take(MaxSlotsRead)];
    }
}

public record struct TradeInvitePacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.TradeInvite;

    public string FromName = "";

    public void Map(PacketCursor io) => io.Field(ref FromName);
}

/// <summary>An offered item. The owner sees it without what follows <see cref="Durability"/>.</summary>
public record struct TradeEntry() : IPacketPart
{
    public byte BagSlot;
    public ItemKind Kind;
    public ushort ItemId, Quantity;
    public ushort Durability, MaxDurability;
    public int BloodyPveKills, BloodyPvpKills;
    public ushort EnhancePermille, ChippedPermille, SuccessPermille;
    public byte BloodyPveLevel, BloodyPvpLevel, BloodyMaxLevel;
    public sbyte[] Holes = [];

    public void Map(PacketCursor io)
    {
        MapShort(io);
        io.Field(ref MaxDurability)
            .Clamped16(ref BloodyPveKills).Clamped16(ref BloodyPvpKills)
            .Field(ref EnhancePermille).Field(ref ChippedPermille).Field(ref SuccessPermille)
            .Field(ref BloodyPveLevel).Field(ref BloodyPvpLevel).Field(ref BloodyMaxLevel)
            .List(ref Holes, TradeStatePacket.MaxHoles);
    }

    /// <summary>
    /// Used alone for the receiver's own items and as the first part of Map, so both forms begin
    /// alike.
    /// </summary>
    internal void MapShort(PacketCursor io) =>
        io.Field(ref BagSlot).Field(ref Kind).Field(ref ItemId).Field(ref Quantity).Field(ref Durability);
}

public record struct TradeStatePacket() : IServerPacket
{
    public const int MaxHoles = 12;

    public static ServerOpcode Opcode => ServerOpcode.TradeState;

    public string PartnerName = "";
    public TradeFlags Flags;
    public long MyGold, TheirGold;
    public TradeEntry[] Mine = [], Theirs = [];

    public void Map(PacketCursor io)
    {
        io.Field(ref PartnerName).Field(ref Flags).Field(ref MyGold).Field(ref TheirGold);
        var count = io.Count(ref Mine, TradeRules.MaxItems);
        for (var i = 0; i < count; i++)
        {
            // A fresh array element has not run the initialisers, and its Holes would be null. The
            // constructor makes it empty, and since the short form never fills it, it stays so.
            if (io.Reading) Mine[i] = new TradeEntry();
            Mine[i].MapShort(io);
        }

        // These go through the entry's full Map, as the receiver has no other view of the
        // partner's items in this message.
        io.List(ref Theirs, TradeRules.MaxItems);
    }
}

public record struct TradeClosedPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.TradeClosed;

    public TradeCloseReason Reason;

    /// <summary>Why the trade failed.</summary>
    public TradeRejection Detail;
    public string PartnerName = "";

    public void Map(PacketCursor io) => io.Field(ref Reason).Field(ref Detail).Field(ref PartnerName);
}

public record struct TradeRejectedPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.TradeRejected;

    public TradeRejection Reason;

    /// <summary>The name concerned.</summary>
    public string Subject = "";

    public void Map(PacketCursor io) => io.Field(ref Reason).Field(ref Subject);
}
