/*
 * Carries the requests and answers for gift codes, the quiz, gem exchange, daily gifts, VIP
 * allowances, renaming and revival. A packet names its fields once, in Map, and the cursor passed
 * in either fills them or sends them, as its Reading flag tells. The order of calls in Map is
 * therefore the layout for both directions, and sender and receiver must be changed together.
 * Mostly a client intent is answered by a server result or state, while the VIP state has no
 * intent here. The packets decide nothing about the game; the bounds for lists and texts come from
 * GiftcodeRules and QuizRules.
 */
namespace Zor.Shared;

/// <summary>
/// The values follow position, from Ok at 0 to LevelTooLow at 8. A member put in the middle would
/// shift the later ones, and a peer built with the earlier list would misread them.
/// </summary>
public enum GiftcodeResult : byte { Ok, NotFound, Expired, UsedUp, AlreadyRedeemed, BagFull, TooFast, Disabled, LevelTooLow }

public enum QuizAction : byte { None, Start, Answer, Quit }

/// <summary>
/// Starts at 1, so Finished is 2 and Rejected is 3, and a state packet whose Phase was never set
/// holds 0, which matches no phase.
/// </summary>
public enum QuizPhase : byte { Question = 1, Finished, Rejected }

public enum QuizRejection : byte { None, Closed, AlreadyPlayed, NotNearNpc, Dead, Busy }

public enum ExchangeResult : byte { Ok, NotEnoughGems, BadAmount, Dead }

/// <summary>
/// Starts at 1, so an intent left at its default asks for neither gift.
/// </summary>
public enum DailyGiftKind : byte { Attendance = 1, Online }

public enum RenameResult : byte { Ok, NoCard, InvalidName, SameName, NameTaken, NameReserved, Busy, Failed }

/// <summary>
/// Wait is 0, so an intent whose Choice was never set reads as Wait and not as a wish to revive.
/// </summary>
public enum ReviveChoice : byte { Wait, InPlace, Town }

public enum ReviveOutcome : byte { Waiting, Revived, NotEnoughGems, NotHere, NotDead, Failed }

/// <summary>
/// The empty parameter list gives the struct a constructor that runs the field initialisers. A
/// default value skips it and leaves Code null, so create the packet with new.
/// </summary>
public record struct GiftcodeIntentPacket() : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.GiftcodeIntent;

    public string Code = "";

    /// <summary>The player has seen the rewards and wants them.</summary>
    public bool Confirm;

    public void Map(PacketCursor io)
    {
        // Writing changes Code on this packet too, so the sender is left holding the normalised
        // form that it sent.
        if (!io.Reading) Code = GiftcodeRules.Normalize(Code);
        io.Field(ref Code).Field(ref Confirm);
        // Normalised again on arrival, so the receiver works with the same form even if the sender
        // skipped that step.
        if (io.Reading) Code = GiftcodeRules.Normalize(Code);
    }
}

public record struct GiftcodeResultPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.GiftcodeResult;

    public GiftcodeResult Result;

    /// <summary>The rewards are shown, not yet given.</summary>
    public bool Preview;
    public long Gold, Gems;
    public GiftcodeRewardItem[] Items = [];

    public void Map(PacketCursor io) => io
        .Field(ref Result)
        .Field(ref Preview)
        .Field(ref Gold).Field(ref Gems)
        .List(ref Items, GiftcodeRules.MaxRewardItems);
}

public record struct GiftcodeRewardItem : IPacketPart
{
    public ushort GoodsId, Quantity;

    public void Map(PacketCursor io) => io.Field(ref GoodsId).Field(ref Quantity);
}

public record struct QuizIntentPacket() : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.QuizIntent;

    public QuizAction Action;
    public string NpcKey = "";

    /// <summary>The answer picked, and its question.</summary>
    public byte Choice, Index;

    public void Map(PacketCursor io) => io
        .Field(ref Action)
        .Field(ref NpcKey)
        .Field(ref Choice).Field(ref Index);
}

public record struct QuizStatePacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.QuizState;

    public QuizPhase Phase;
    public QuizRejection Reason;

    /// <summary>Minutes of the day.</summary>
    public ushort OpenMinute, CloseMinute;
    public byte Index, Total, Score;
    public string Question = "";
    public string[] Answers = [];
    public int RewardGems;
    public byte SecondsLeft;

    /// <summary>
    /// Nothing here branches on Phase, so a rejection still carries the question, the answers and
    /// the counters, at their defaults if the sender left them.
    /// </summary>
    public void Map(PacketCursor io)
    {
        io.Field(ref Phase).Field(ref Reason)
            .Field(ref OpenMinute).Field(ref CloseMinute)
            .Field(ref Index).Field(ref Total).Field(ref Score)
            .Sentence(ref Question, QuizRules.MaxQuestionChars);
        // The loop indexes Answers directly, so when reading, Count must already have made the
        // array long enough for the number it returns.
        var answers = io.Count(ref Answers, QuizRules.MaxAnswers, QuizRules.MaxAnswers);
        for (var i = 0; i < answers; i++)
        {
            // Maps a copy and stores it back only when reading. The array is shared with whoever
            // built the packet, so writing must not put a text changed by Sentence into it.
            var answer = Answers[i];
            io.Sentence(ref answer, QuizRules.MaxAnswerChars);
            if (io.Reading) Answers[i] = answer;
        }

        io.Field(ref RewardGems).Field(ref SecondsLeft);
    }
}

/// <summary>Turns gems into gold.</summary>
public record struct ExchangeIntentPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.ExchangeIntent;

    public int Gems;

    public void Map(PacketCursor io) => io.Field(ref Gems);
}

public record struct ExchangeResultPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.ExchangeResult;

    public ExchangeResult Result;
    public int Gems;
    public long Gold;

    public void Map(PacketCursor io) => io.Field(ref Result).Field(ref Gems).Field(ref Gold);
}

public record struct DailyGiftIntentPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.DailyGiftIntent;

    public DailyGiftKind Kind;

    public void Map(PacketCursor io) => io.Field(ref Kind);
}

public record struct DailyGiftStatePacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.DailyGiftState;

    public bool AttendanceReady;
    public byte AttendanceDay;
    public bool OnlineReady;
    public ushort OnlineMinutes;

    public void Map(PacketCursor io) => io
        .Field(ref AttendanceReady)
        .Field(ref AttendanceDay)
        .Field(ref OnlineReady)
        .Field(ref OnlineMinutes);
}

public record struct VipStatePacket : IServerPacket
{
    /// <summary>
    /// The highest ushort value is taken as the mark, so a real number of teleports must stay at
    /// 65534 or below.
    /// </summary>
    public const ushort Unlimited = 65535;

    public static ServerOpcode Opcode => ServerOpcode.VipState;

    public byte Level;

    /// <summary><see cref="Unlimited"/> for no limit.</summary>
    public ushort FreeTeleportsLeft;
    public byte RevivesLeft;

    public void Map(PacketCursor io) => io.Field(ref Level).Field(ref FreeTeleportsLeft).Field(ref RevivesLeft);
}

public record struct RenameIntentPacket() : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.RenameIntent;

    public string Name = "";

    public void Map(PacketCursor io) => io.Field(ref Name);
}

public record struct RenameResultPacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.RenameResult;

    public RenameResult Result;
    public string Name = "";

    public void Map(PacketCursor io) => io.Field(ref Result).Field(ref Name);
}

public record struct ReviveIntentPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.ReviveIntent;

    public ReviveChoice Choice;

    public void Map(PacketCursor io) => io.Field(ref Choice);
}

public record struct ReviveResultPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.ReviveResult;

    public ReviveChoice Choice;
    public ReviveOutcome Outcome;
    public int InPlaceGemCost;

    public void Map(PacketCursor io) => io.Field(ref Choice).Field(ref Outcome).Field(ref InPlaceGemCost);
}
