/*
 * Carries live events between server and client: the list of events, the details of one, its
 * ranking, the top-up rewards, and a player's craft or buy request with its result. Fields are
 * passed by ref to one Map method per type, so the same chain of calls serves reading and writing.
 * The order of those calls is the layout on the wire, and a change to it must reach client and
 * server together. Types without an opcode travel inside the lists of others. The event's id ties
 * details, requests, results and rankings to an entry of LiveEventsPacket.
 */
namespace Zor.Shared;

/// <summary>
/// The numbers come from the position, Unknown 0 to TopUpStreak 6, so add new types at the end; one
/// put in the middle renumbers those after it.
/// </summary>
public enum LiveEventType : byte { Unknown, ExperienceRate, CollectExchange, LevelRace, PowerRace, TopUpGift, TopUpStreak }

public enum EventAction : byte { None, Craft, Buy }

/// <summary>
/// None is 0, so an EventResultPacket whose Rejection was not set reports that nothing was refused.
/// </summary>
public enum EventRejection : byte
{
    None, NotRunning, NotNearNpc, NotEnoughMaterials, NotEnoughGems, BagFull, BadAmount, Dead, NotSold, Busy,
}

/// <summary>
/// The empty parentheses declare the constructor that C# demands for a field initialiser. It runs
/// for new LiveEventsPacket() but not for default, which leaves Events null.
/// </summary>
public record struct LiveEventsPacket() : IServerPacket
{
    public const int MaxEvents = 7, MaxTitleChars = 40;

    public static ServerOpcode Opcode => ServerOpcode.LiveEvents;

    public LiveEventInfo[] Events = [];

    public void Map(PacketCursor io) => io.List(ref Events, MaxEvents);
}

/// <summary>
/// A fresh array of these skips the initialiser and leaves each Title null, so fill every element
/// before the packet is written.
/// </summary>
public record struct LiveEventInfo() : IPacketPart
{
    public long Id;
    public LiveEventType Type;

    /// <summary>The rate of an experience event.</summary>
    public ushort MultiplierPercent;
    public string Title = "";
    /// <summary>
    /// Points in time rather than time left, so they stay right however long the client keeps the
    /// entry.
    /// </summary>
    public long StartsAtUnix, EndsAtUnix;

    public void Map(PacketCursor io) => io
        .Field(ref Id)
        .Field(ref Type)
        .Field(ref MultiplierPercent)
        .Sentence(ref Title, LiveEventsPacket.MaxTitleChars)
        .Field(ref StartsAtUnix).Field(ref EndsAtUnix);
}

public record struct EventRewardItem : IPacketPart
{
    public ItemKind Kind;
    public ushort ItemId, Count;

    public void Map(PacketCursor io) => io.Field(ref Kind).Field(ref ItemId).Field(ref Count);
}

/// <summary>
/// The two monster rules add up. With LevelWindow 10, a level 60 player can count monsters from
/// level 50 up; a MonsterMinLevel of 55 raises that floor to 55.
/// </summary>
public record struct EventDetailPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.EventDetail;

    public long Id;
    public string Notice = "";

    /// <summary>The level needed to take part, and that of the weakest monsters that count; 0 for none.</summary>
    public ushort MinLevel, MonsterMinLevel;

    /// <summary>Monsters count when they are at most this many levels below the player; 0 for all.</summary>
    public ushort LevelWindow;

    /// <summary>The goods that count as the event's boxes, and how many the player has.</summary>
    public ushort BoxGoodsId;
    public int MyBoxes;

    /// <summary>The NPCs who serve the event.</summary>
    public string[] NpcKeys = [];

    /// <summary>What one craft takes.</summary>
    public EventGoodsCount[] Cost = [];
    public EventShopEntry[] Shop = [];
    public EventRankTier[] Tiers = [];

    public void Map(PacketCursor io) => io
        .Field(ref Id)
        .Sentence(ref Notice, EventRules.MaxNoticeChars)
        .Field(ref MinLevel).Field(ref MonsterMinLevel)
        .Field(ref LevelWindow)
        .Field(ref BoxGoodsId)
        .Field(ref MyBoxes)
        .List(ref NpcKeys, EventRules.MaxNpcs)
        .List(ref Cost, EventRules.MaxCost)
        .List(ref Shop, EventRules.MaxShop)
        .List(ref Tiers, EventRules.MaxTiers);
}

/// <summary>
/// Names goods by id alone, where EventRewardItem needs an ItemKind as well, so the two are not
/// interchangeable.
/// </summary>
public record struct EventGoodsCount : IPacketPart
{
    public ushort GoodsId, Count;

    public void Map(PacketCursor io) => io.Field(ref GoodsId).Field(ref Count);
}

public record struct EventShopEntry : IPacketPart
{
    public ushort GoodsId;
    public int Gems;

    public void Map(PacketCursor io) => io.Field(ref GoodsId).Field(ref Gems);
}

/// <summary>The reward of a range of ranks.</summary>
public record struct EventRankTier() : IPacketPart
{
    public ushort From, To;
    public ushort MinBoxes;
    public long Gold;
    public int Gems;
    public EventRewardItem[] Items = [];

    public void Map(PacketCursor io) => io
        .Field(ref From).Field(ref To)
        .Field(ref MinBoxes)
        .Field(ref Gold)
        .Field(ref Gems)
        .List(ref Items, EventRules.MaxTierItems);
}

/// <summary>
/// Map sends all fields whatever the Action, so a field that an action does not need still takes
/// its place on the wire.
/// </summary>
public record struct EventIntentPacket() : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.EventIntent;

    public EventAction Action;
    public long EventId;
    public ushort GoodsId, Count;
    public string NpcKey = "";

    public void Map(PacketCursor io) => io
        .Field(ref Action)
        .Field(ref EventId)
        .Field(ref GoodsId).Field(ref Count)
        .Field(ref NpcKey);
}

/// <summary>
/// Repeats the action and event id, which lets the client match the result to its request, and
/// brings the box count along.
/// </summary>
public record struct EventResultPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.EventResult;

    public EventAction Action;
    public EventRejection Rejection;
    public long EventId;
    public int MyBoxes;

    public void Map(PacketCursor io) => io
        .Field(ref Action)
        .Field(ref Rejection)
        .Field(ref EventId)
        .Field(ref MyBoxes);
}

public record struct EventRankingIntentPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.EventRankingIntent;

    public long EventId;
    public byte Page;

    public void Map(PacketCursor io) => io.Field(ref EventId).Field(ref Page);
}

public record struct EventRankingPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.EventRanking;

    public long EventId;
    public byte Page, PageCount;
    /// <summary>
    /// The receiver's own rank and boxes stand beside Rows because the page need not contain that
    /// player. This makes the packet right for one receiver only.
    /// </summary>
    public ushort MyRank;
    public int MyBoxes;
    public EventRankRow[] Rows = [];

    public void Map(PacketCursor io) => io
        .Field(ref EventId)
        .Field(ref Page).Field(ref PageCount)
        .Field(ref MyRank)
        .Field(ref MyBoxes)
        .List(ref Rows, EventRules.RankPageSize);
}

public record struct EventRankRow() : IPacketPart
{
    public ushort Rank;
    public string Name = "";
    public int Boxes;

    /// <summary>
    /// The name limit is the leaderboard's, so changing LeaderboardPacket.MaxNameChars changes
    /// these rows too.
    /// </summary>
    public void Map(PacketCursor io) => io
        .Field(ref Rank)
        .Clipped(ref Name, LeaderboardPacket.MaxNameChars)
        .Field(ref Boxes);
}

public record struct TopUpGiftDetailPacket() : IServerPacket
{
    /// <summary>
    /// MaxItems holds for each milestone, not for the packet: 16 milestones of 6 items allow 96
    /// items in all.
    /// </summary>
    public const int MaxMilestones = 16, MaxItems = 6;

    public static ServerOpcode Opcode => ServerOpcode.TopUpGiftDetail;

    public long Id;
    public TopUpGiftMilestone[] Milestones = [];

    public void Map(PacketCursor io) => io.Field(ref Id).List(ref Milestones, MaxMilestones);
}

public record struct TopUpGiftMilestone() : IPacketPart
{
    /// <summary>The total paid that reaches the milestone, in đồng.</summary>
    public long AmountVnd;
    public long Gold;
    public int Gems;
    public EventRewardItem[] Items = [];

    public void Map(PacketCursor io) => io
        .Field(ref AmountVnd)
        .Field(ref Gold)
        .Field(ref Gems)
        .List(ref Items, TopUpGiftDetailPacket.MaxItems);
}

public record struct TopUpStreakDetailPacket() : IServerPacket
{
    public const int MaxDays = 7, MaxItems = 6;

    public static ServerOpcode Opcode => ServerOpcode.TopUpStreakDetail;

    public long Id;

    /// <summary>What must be paid on a day for it to count.</summary>
    public long DailyVnd;
    public TopUpStreakReward[] Days = [];

    public void Map(PacketCursor io) => io.Field(ref Id).Field(ref DailyVnd).List(ref Days, MaxDays);
}

/// <summary>
/// Holds no day number, so the position in Days is all that tells the day. Keep the order, and keep
/// an entry for a day that gives nothing, or later rewards move to the wrong day.
/// </summary>
public record struct TopUpStreakReward() : IPacketPart
{
    public long Gold;
    public int Gems;
    public EventRewardItem[] Items = [];

    public void Map(PacketCursor io) => io
        .Field(ref Gold)
        .Field(ref Gems)
        .List(ref Items, TopUpStreakDetailPacket.MaxItems);
}
