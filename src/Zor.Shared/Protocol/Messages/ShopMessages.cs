namespace Zor.Shared;

public enum ShopAction : byte { None, Open, Buy, Sell, BuyBack, OpenExchange, Exchange }

public enum ShopCurrency : byte { Gold, Gems, Material }

public enum ShopRejection : byte
{
    None, NotNearNpc, NotSold, NotEnoughGold, BagFull, NoItem, BadQuantity, Dead, NotEnoughGems, QuestItem, BuybackGone,
    NotEnoughMaterial, DailyLimit, BagLocked,
}

/// <summary>Each action fills only the fields that it needs.</summary>
public record struct ShopIntentPacket() : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.ShopIntent;

    public ShopAction Action;
    public ItemKind Kind;

    /// <summary>The item wanted; the <see cref="BuybackEntry.Id"/> of an item bought back.</summary>
    public ushort ItemId;
    public byte BagSlot;
    public ushort Quantity;
    public ShopCurrency PayWith;
    public string NpcKey = "";

    public void Map(PacketCursor io) => io
        .Field(ref Action)
        .Field(ref Kind)
        .Field(ref ItemId)
        .Field(ref BagSlot)
        .Field(ref Quantity)
        .Field(ref PayWith)
        .Field(ref NpcKey);
}

public record struct ShopEntry : IPacketPart
{
    public ItemKind Kind;
    public ushort ItemId;
    public ShopCurrency Currency;
    public int Price;

    /// <summary>
    /// Beside a price in gems: another price in gold, 0 for none. Beside a price in material: the one goods id that is
    /// taken, 0 for any.
    /// </summary>
    public int GoldPrice;

    public void Map(PacketCursor io) => io
        .Field(ref Kind)
        .Field(ref ItemId)
        .Field(ref Currency)
        .Field(ref Price)
        .Field(ref GoldPrice);
}

/// <summary>One page of a shop; <see cref="ShopContentsAssembler"/> joins them.</summary>
public record struct ShopContentsPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.ShopContents;

    public string NpcKey = "";
    public byte Page, PageCount;
    public ShopEntry[] Entries = [];

    public void Map(PacketCursor io) => io
        .Field(ref NpcKey)
        .Field(ref Page).Field(ref PageCount)
        .List(ref Entries, ShopRules.MaxEntries);

    /// <summary>A shop's goods as the messages that carry them; an empty shop is one empty page.</summary>
    public static List<ShopContentsPacket> Pages(string npcKey, IReadOnlyList<ShopEntry>? entries)
    {
        var pages = (entries ?? []).Take(ShopRules.MaxShopEntries).Chunk(ShopRules.MaxEntries).DefaultIfEmpty([]).ToList();
        return pages.Select((page, i) => new ShopContentsPacket
        {
            NpcKey = npcKey,
            Page = (byte)i,
            PageCount = (byte)pages.Count,
            Entries = page,
        }).ToList();
    }
}

public record struct BuybackEntry : IPacketPart
{
    public ushort Id;
    public ItemKind Kind;
    public ushort ItemId, Quantity, Durability;

    /// <summary>As in <see cref="ItemSlotEntry.Gems"/>.</summary>
    public ushort Gems;
    public long Price;
    public int SecondsLeft;

    public void Map(PacketCursor io) => io
        .Field(ref Id)
        .Field(ref Kind)
        .Field(ref ItemId).Field(ref Quantity).Field(ref Durability)
        .Field(ref Gems)
        .Field(ref Price)
        .Field(ref SecondsLeft);
}

public record struct BuybackListPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.BuybackList;

    public BuybackEntry[] Entries = [];

    public void Map(PacketCursor io) => io.List(ref Entries, BuybackRules.MaxEntries);
}

public record struct ShopRejectedPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.ShopRejected;

    public ShopAction Action;
    public ShopRejection Reason;

    public void Map(PacketCursor io) => io.Field(ref Action).Field(ref Reason);
}
