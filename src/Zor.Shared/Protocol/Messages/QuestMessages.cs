/*
 * Carries quest actions and refusals, the character's quest state and the progress of an escort.
 * Completed quests can be many, so they travel as runs of consecutive ids, spread over pages. A
 * sender calls Pages on the whole state and sends each packet it returns; Map then packs Completed
 * into runs, and the reader expands them to ids again. Active, Repeats and Today are repeated on
 * each page, so a receiver has to gather only Completed across pages.
 */
namespace Zor.Shared;

public enum QuestAction : byte { None, Accept, Submit, Abandon, Gather }

public enum QuestRejection : byte
{
    None, UnknownQuest, NotNearNpc, LevelTooLow, RequiresPrevious, AlreadyActive, AlreadyCompleted, NotActive,
    NotFinished, TooManyActive, Dead, BagFull, NotOpen, DailyLimit, EscortBusy, ChoiceInvalid, WrongFaction, NotHere,
    SpotEmpty, Outgrown,
}

public enum EscortOutcome : byte { Running, Arrived, NpcDied, TimeUp, TooFar, OwnerDied, Abandoned, Left }

public record struct QuestIntentPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.QuestIntent;

    public QuestAction Action;
    public ushort QuestId;

    /// <summary>The reward chosen, or the spot gathered from.</summary>
    public byte Choice;

    public void Map(PacketCursor io) => io.Field(ref Action).Field(ref QuestId).Field(ref Choice);
}

public record struct QuestProgressEntry : IPacketPart
{
    public ushort QuestId, Progress;

    public void Map(PacketCursor io) => io.Field(ref QuestId).Field(ref Progress);
}

public record struct QuestRepeatEntry : IPacketPart
{
    public ushort QuestId;
    public byte TimesToday;

    public void Map(PacketCursor io) => io.Field(ref QuestId).Field(ref TimesToday);
}

/// <summary>A run of consecutive quest ids; it travels with its length less one.</summary>
public record struct QuestRun : IPacketPart
{
    public ushort First;
    /// <summary>
    /// The length less one, so a byte covers runs of 1 to 256 ids: First 10 with More 2 means 10,
    /// 11 and 12.
    /// </summary>
    public byte More;

    public void Map(PacketCursor io) => io.Field(ref First).Field(ref More);
}

/// <summary>The character's quests. Everything but the completed ones is the same on each page.</summary>
public record struct QuestStatePacket() : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.QuestState;

    public byte Page, PageCount;
    public QuestProgressEntry[] Active = [];

    /// <summary>Travels as runs of consecutive ids.</summary>
    public ushort[] Completed = [];
    public QuestRepeatEntry[] Repeats = [];

    /// <summary>The server's date as year × 10000 + month × 100 + day; 0 for unknown.</summary>
    public int Today;

    public void Map(PacketCursor io)
    {
        io.Field(ref Page).Field(ref PageCount).List(ref Active, QuestRules.MaxActive);
        // The runs sit between Active and Repeats, so both branches must consume or produce
        // exactly that stretch.
        if (io.Reading) Completed = ReadRuns(io);
        else WriteRuns(io);
        io.List(ref Repeats, QuestRules.MaxRepeatEntries).Field(ref Today);
    }

    /// <summary>Joins neighbours as far as a run reaches; the ids should be sorted.</summary>
    public static List<QuestRun> Runs(IEnumerable<ushort>? completed)
    {
        var runs = new List<QuestRun>();
        foreach (var id in completed ?? [])
        {
            // On an empty list this gives a run with First 0 and More 0, which id 1 would seem to
            // continue. The test of runs.Count keeps that from reaching runs[^1], which would
            // throw.
            var last = runs.LastOrDefault();
            // A run grows only by the id right after its end and while it is shorter than
            // MaxRunLength. If the limit allows, 3, 4, 5, 9 give First 3 with More 2 and First 9
            // with More 0. A repeated or unsorted id starts a run of its own.
            if (runs.Count > 0 && last.More + 1 < QuestRules.MaxRunLength && id == last.First + last.More + 1)
                runs[^1] = last with { More = (byte)(last.More + 1) };
            else runs.Add(new QuestRun { First = id });
        }

        return runs;
    }

    /// <summary>The whole state as the messages that carry it.</summary>
    public readonly List<QuestStatePacket> Pages()
    {
        // A lambda in a struct cannot capture this, so it works on a copy. The pages share the
        // Active and Repeats arrays of that copy.
        var whole = this;
        // Sorting and removing duplicates gives the longest runs. Without completed quests
        // DefaultIfEmpty still yields one page, so the active quests get sent. The pages stop at
        // 255 because PageCount is a byte.
        var pages = Runs(Completed.Distinct().Order()).Chunk(QuestRules.MaxRunsPerPage).DefaultIfEmpty([])
            .Take(byte.MaxValue).ToList();
        return pages.Select((runs, i) => whole with
        {
            Page = (byte)i,
            PageCount = (byte)pages.Count,
            Completed = Expand(runs),
        }).ToList();
    }

    /// <summary>
    /// The sum is made in int, and ids past the ushort range are dropped instead of wrapping: First
    /// 65,535 with More 2 yields only 65,535.
    /// </summary>
    static ushort[] Expand(IEnumerable<QuestRun> runs) =>
    [
        .. runs.SelectMany(run => Enumerable.Range(run.First, run.More + 1)).Where(id => id <= ushort.MaxValue)
            .Select(id => (ushort)id),
    ];

    readonly void WriteRuns(PacketCursor io)
    {
        var runs = Runs(Completed);
        // Sends no more runs than a page holds, so a state with more of them has to go through
        // Pages first. The count written is the limited one, matching the runs that follow.
        var count = (ushort)Math.Min(runs.Count, QuestRules.MaxRunsPerPage);
        io.Field(ref count);
        foreach (var run in runs.Take(count)) run.Map(io);
    }

    static ushort[] ReadRuns(PacketCursor io)
    {
        ushort count = 0;
        io.Field(ref count);
        var runs = new List<QuestRun>();
        for (var i = 0; i < count; i++)
        {
            var run = new QuestRun();
            // Filled before it is added, because the list stores a copy of the struct.
            run.Map(io);
            runs.Add(run);
        }

        return Expand(runs);
    }
}

public record struct QuestRejectedPacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.QuestRejected;

    public QuestAction Action;
    public QuestRejection Reason;
    public ushort QuestId;

    public void Map(PacketCursor io) => io.Field(ref Action).Field(ref Reason).Field(ref QuestId);
}

public record struct EscortStatePacket : IServerPacket
{
    public static ServerOpcode Opcode => ServerOpcode.EscortState;

    public ushort QuestId;
    public int NpcEntityId;
    public ushort SecondsLeft;
    public EscortOutcome Outcome;

    public void Map(PacketCursor io) => io
        .Field(ref QuestId)
        .Field(ref NpcEntityId)
        .Field(ref SecondsLeft)
        .Field(ref Outcome);
}
