/*
 * Carries the growth of a character: scripture nodes and class switching, chaos searches, class
 * change and advancement, and skill books. In each area the client sends an intent, and a server
 * packet brings back the state, the result or a refusal. Each Map both reads and writes, so its
 * order of calls is the wire format for both ends. ChaosStatePacket is the one that steps through
 * arrays by hand and has to ask the cursor which way it is going.
 */
namespace Zor.Shared;

public enum ScriptureAction : byte { State, OpenNode, Switch }

/// <summary>
/// State is 0 and Ok is 1 here, while BookResult has them the other way round, so never carry a
/// number from one enum to the other.
/// </summary>
public enum ScriptureResult : byte
{
    State, Ok, Unavailable, LevelTooLow, Finished, LeadExceeded, NotEnoughCores, NotEnoughBooks, UnknownMeridian,
    NotUnlocked, SameClass, InCombat, OnCooldown, BagFull, Dead, Busy, Failed,
}

/// <summary>
/// Starts at 1, so an intent whose Action was not set holds 0, which is none of the named actions.
/// </summary>
public enum ChaosAction : byte { Search = 1, SearchGems, Buy, Invite }

public enum ChaosRejection : byte
{
    None, NoTurns, NotEnoughGems, MaxBought, NothingToInvite, NotFriends, TooMany, Dead, Failed, LevelTooLow,
    FriendLevelTooLow, FriendInviteFull,
}

/// <summary>
/// Ok is 0, so a ClassChangeResultPacket whose Result was not set reports success. Set it on every
/// path that refuses.
/// </summary>
public enum ClassChangeResult : byte
{
    Ok, NoCard, LevelTooLow, UnknownRole, WrongFaction, SameRole, NoEquivalent, Busy, Dead, Failed, UsingScriptureClass,
}

public enum ClassAdvanceRejection : byte { None, LevelTooLow, AlreadyAdvanced, UnknownRole, WrongBranch, NotNearNpc }

public enum BookResult : byte { Ok, State, BadSlot, NotABook }

public record struct ScriptureIntentPacket : IClientPacket
{
    /// <summary>Names the character's own class in place of a meridian's.</summary>
    public const byte HomeClass = 255;

    public static ClientOpcode Opcode => ClientOpcode.ScriptureIntent;

    public ScriptureAction Action;
    /// <summary>
    /// HomeClass shares this byte with the meridian numbers, so 255 must stay free of any real
    /// meridian.
    /// </summary>
    public byte Meridian;

    public void Map(PacketCursor io) => io.Field(ref Action).Field(ref Meridian);
}

public record struct ScriptureStatePacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.ScriptureState;

    public ScriptureResult Result;

    /// <summary>How many nodes are open on each meridian.</summary>
    public ushort[] Opened = [];

    /// <summary>The class in use, and the character's own.</summary>
    public RoleId ActiveRole, HomeRole;
    /// <summary>
    /// A ushort of seconds ends at 65,535, a little over 18 hours; a longer cooldown would not fit.
    /// </summary>
    public ushort SwitchCooldownSeconds;

    /// <summary>The skill just gained.</summary>
    public int NewSkillId;

    /// <summary>
    /// An entry of Opened is only a number of nodes, so its position tells the meridian. The limit
    /// of 255 entries gives indexes 0 to 254, and none of them meets HomeClass.
    /// </summary>
    public void Map(PacketCursor io) => io
        .Field(ref Result)
        .List(ref Opened, byte.MaxValue)
        .Field(ref ActiveRole).Field(ref HomeRole)
        .Field(ref SwitchCooldownSeconds)
        .Field(ref NewSkillId);
}

public record struct ChaosIntentPacket() : IClientPacket
{
    public const int MaxNames = 3;

    public static ClientOpcode Opcode => ClientOpcode.ChaosIntent;

    public ChaosAction Action;

    /// <summary>The friends invited.</summary>
    public string[] Names = [];

    public void Map(PacketCursor io) => io.Field(ref Action).List(ref Names, MaxNames, MaxNames);
}

public record struct ChaosStatePacket() : IServerPacket
{
    public const int MaxRewards = 4;

    public static ServerOpcode Opcode => ServerOpcode.ChaosState;

    public ChaosRejection Rejection;
    public byte TurnsLeft, TurnsTotal;
    /// <summary>
    /// The limit travels with the current value, as with the turns, so the client can show both
    /// without knowing the rule.
    /// </summary>
    public byte Bought, MaxBought;
    public int NextBuyPrice, GemCost;

    /// <summary>Something new is waiting.</summary>
    public bool Fresh;
    public bool CanInvite;

    /// <summary>Friends that may be invited, and those that the last action invited.</summary>
    public byte InviteMax, Invited;

    /// <summary>The rewards just found, in parallel arrays.</summary>
    public ushort[] RewardGoods = [], RewardCounts = [];

    public void Map(PacketCursor io)
    {
        io.Field(ref Rejection)
            .Field(ref TurnsLeft).Field(ref TurnsTotal)
            .Field(ref Bought).Field(ref MaxBought)
            .Field(ref NextBuyPrice).Field(ref GemCost)
            .Field(ref Fresh).Field(ref CanInvite)
            .Field(ref InviteMax).Field(ref Invited);
        // The count comes from RewardGoods alone. When reading, this call must also leave that
        // array with room for count entries, since the loop below passes its elements by ref.
        var count = io.Count(ref RewardGoods, MaxRewards);
        // Count does not know the second array, so it is created here; otherwise the loop would
        // index the empty default and throw at the first reward. When writing, nothing is created,
        // and RewardCounts must already be at least as long as RewardGoods.
        if (io.Reading) RewardCounts = new ushort[count];
        // Goods and counts alternate on the wire: two rewards give goods 0, count 0, goods 1,
        // count 1. Two separate lists would be another format.
        for (var i = 0; i < count; i++) io.Field(ref RewardGoods[i]).Field(ref RewardCounts[i]);
    }
}

public record struct ClassChangeIntentPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.ClassChangeIntent;

    public RoleId Role;

    public void Map(PacketCursor io) => io.Field(ref Role);
}

public record struct ClassChangeResultPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.ClassChangeResult;

    public ClassChangeResult Result;
    public RoleId Role;

    /// <summary>The item concerned.</summary>
    public string ItemName = "";

    public void Map(PacketCursor io) => io.Field(ref Result).Field(ref Role).Name(ref ItemName);
}

/// <summary>
/// Has the same body as ClassChangeIntentPacket, so only the opcode tells a request to advance from
/// a request to change class.
/// </summary>
public record struct ClassAdvanceIntentPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.ClassAdvanceIntent;

    public RoleId Role;

    public void Map(PacketCursor io) => io.Field(ref Role);
}

public record struct ClassAdvanceRejectedPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.ClassAdvanceRejected;

    public ClassAdvanceRejection Reason;

    public void Map(PacketCursor io) => io.Field(ref Reason);
}

/// <summary>Puts a skill book from the bag into one of the book slots.</summary>
public record struct BookIntentPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.BookIntent;

    /// <summary>
    /// Two indexes into different places, the book slots and the bag. Both are bytes, so swapping
    /// them compiles and moves the wrong thing.
    /// </summary>
    public byte Slot, BagSlot;

    public void Map(PacketCursor io) => io.Field(ref Slot).Field(ref BagSlot);
}

public record struct BookSlotsPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.BookSlots;

    public BookResult Result;

    /// <summary>The book in each slot, 0 for none.</summary>
    public ushort[] GoodsIds = [];
    public int BonusPoints;

    /// <summary>
    /// The position in GoodsIds is the slot, so the zeros must stay: 5, 0, 7 means that the middle
    /// slot is empty, and dropping the 0 would move book 7.
    /// </summary>
    public void Map(PacketCursor io) => io.Field(ref Result).Slots(ref GoodsIds, SkillBookRules.SlotCount).Field(ref BonusPoints);
}
