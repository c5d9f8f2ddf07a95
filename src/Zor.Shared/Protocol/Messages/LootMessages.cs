/*
 * Describes piles of loot on the ground, the request to pick one up and its refusal, the report of
 * what was gained, and the loot filter in both directions. PileId ties a pile to its pickup
 * request and its removal. A pile goes out as a header with the entries written after it one by
 * one, whereas the other messages are complete in their own Map. Both filter messages hand their
 * field to LootFilterPacket.Map, so they share one format.
 */
namespace Zor.Shared;

public enum PickupRejection : byte { None, Gone, TooFar, BagFull }

public enum LootSource : byte { Monster, Box, AutoSold }

/// <summary>Loot on the ground: the header, then what lies there.</summary>
public record struct LootPilePacket : IServerHeader
{
    public const int MaxEntries = 12;

    public static ServerOpcode Opcode => ServerOpcode.LootPile;

    public int PileId;
    public float X, Y;
    public byte Count;

    /// <summary>
    /// Covers the header alone. The sender follows it with exactly Count calls of WriteEntry, and
    /// the receiver makes as many of ReadEntry; any other number leaves the two sides out of step.
    /// </summary>
    public void Map(PacketCursor io) => io.Field(ref PileId).Fixed(ref X).Fixed(ref Y).Field(ref Count);

    public static void WriteEntry(ref PacketWriter writer, LootPileEntry entry) => entry.WriteBody(ref writer);

    public static LootPileEntry ReadEntry(ref PacketReader reader) => LootPileEntry.Read(ref reader);
}

public record struct LootPileEntry : IPacketPart
{
    public ItemKind Kind;
    public ushort ItemId, Quantity;

    public void Map(PacketCursor io) => io.Field(ref Kind).Field(ref ItemId).Field(ref Quantity);
}

public record struct LootPileGonePacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.LootPileGone;

    public int PileId;

    public void Map(PacketCursor io) => io.Field(ref PileId);
}

public record struct PickupIntentPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.PickupIntent;

    public int PileId;

    public void Map(PacketCursor io) => io.Field(ref PileId);
}

public record struct PickupRejectedPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.PickupRejected;

    public PickupRejection Reason;

    public void Map(PacketCursor io) => io.Field(ref Reason);
}

public record struct LootGainedPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.LootGained;

    public LootSource Source;
    public float X, Y;
    public EventRewardItem[] Items = [];

    /// <summary>What the loot filter sold the items for; only with <see cref="LootSource.AutoSold"/>.</summary>
    public long Gold;

    public void Map(PacketCursor io)
    {
        // Source has to travel before Gold, because the reader decides by the value just read
        // whether Gold follows. Gold set with another source is not sent.
        io.Field(ref Source).Fixed(ref X).Fixed(ref Y).List(ref Items, EventRules.MaxLootGained);
        if (Source == LootSource.AutoSold) io.Field(ref Gold);
    }
}

/// <summary>The loot filter as the messages in both directions carry it: a count and its saved form.</summary>
public static class LootFilterPacket
{
    public const int MaxValues = 32;

    internal static void Map(PacketCursor io, ref LootFilter filter)
    {
        // The filter is null in a packet made by default rather than new(), since field
        // initializers do not run then; such a packet sends the default filter. A reader starts
        // with an empty array, which Count has to size before the loop takes references into it.
        var values = io.Reading ? [] : (filter ?? LootFilter.Default).Encode();
        var count = io.Count(ref values, MaxValues, MaxValues);
        for (var i = 0; i < count; i++) io.Field(ref values[i]);
        if (io.Reading) filter = LootFilter.Decode(values);
    }
}

public record struct LootFilterIntentPacket() : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.LootFilterIntent;

    public LootFilter Filter = LootFilter.Default;

    public void Map(PacketCursor io) => LootFilterPacket.Map(io, ref Filter);
}

public record struct LootFilterStatePacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.LootFilterState;

    public LootFilter Filter = LootFilter.Default;

    public void Map(PacketCursor io) => LootFilterPacket.Map(io, ref Filter);
}
