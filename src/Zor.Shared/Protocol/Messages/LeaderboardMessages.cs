/*
 * Asks for one page of a ranking board and carries the answer, which holds the receiver's own rank
 * and value besides the rows. Each Map names the fields in the order they travel and serves
 * reading and writing alike, so moving a field or changing its type alters the format in both
 * directions.
 */
namespace Zor.Shared;

public enum LeaderboardBoard : byte { Level, CombatPower, Enhance, BossKills, PvpWins, Guild, WorldBossKills }

public record struct LeaderboardIntentPacket : IClientPacket
{
    public static ClientOpcode Opcode => ClientOpcode.LeaderboardIntent;

    public LeaderboardBoard Board;
    public byte Page;

    public void Map(PacketCursor io) => io.Field(ref Board).Field(ref Page);
}

public record struct LeaderboardPacket() : IServerPacket
{
    public const int MaxNameChars = 24;

    /// <summary>Values by level are level × this plus a second quantity, so that one number orders both.</summary>
    public const long LevelScale = 1_000_000_000_000;

    public static ServerOpcode Opcode => ServerOpcode.Leaderboard;

    public LeaderboardBoard Board;
    public byte Page, PageCount;
    public ushort MyRank;
    /// <summary>
    /// Built like the rows' values. On a board by level, level 50 with a second quantity of 1,234
    /// is 50,000,000,001,234; that quantity must stay below LevelScale, or it would count as
    /// another level.
    /// </summary>
    public long MyValue;
    public LeaderboardRow[] Rows = [];

    public void Map(PacketCursor io) => io
        .Field(ref Board)
        .Field(ref Page).Field(ref PageCount)
        .Field(ref MyRank)
        .Field(ref MyValue)
        .List(ref Rows, LeaderboardRules.PageSize);
}

public record struct LeaderboardRow() : IPacketPart
{
    public ushort Rank;
    public string Name = "";

    /// <summary>The members of a guild; the role of a player.</summary>
    public ushort Extra;
    public long Value;

    public void Map(PacketCursor io) => io
        .Field(ref Rank)
        .Clipped(ref Name, LeaderboardPacket.MaxNameChars)
        .Field(ref Extra)
        .Field(ref Value);
}
