using Zor.Shared;

namespace Zor.Realm;

/// <summary>Two guilds on one battlefield, or one guild against the battlefield's guards.</summary>
sealed class GuildWarMatch(Guild first, Guild? second, Zone zone, double locksAt)
{
    const string Guards = "Hộ Vệ Cổ Thành";

    readonly Dictionary<string, int> _kills = [];

    public Guild First => first;
    public Guild? Second => second;
    public Zone Zone => zone;
    public double LocksAt => locksAt;

    /// <summary>Nobody gets in any more, and the fight is on.</summary>
    public bool Locked { get; set; }

    public double EndsAt { get; set; }

    /// <summary>Infinite while it lasts.</summary>
    public double EndedAt { get; set; } = double.PositiveInfinity;

    /// <summary>Above 0 when the first side has won, below 0 when the second has.</summary>
    public int Order { get; set; }

    public Guild? Winner => Order > 0 ? first : Order < 0 ? second : null;

    public IEnumerable<Guild> Guilds => second == null ? [first] : [first, second];

    public bool Has(Guild? guild) => guild != null && (guild == first || guild == second);

    /// <summary>How many of a side still stand; without a guild these are the guards.</summary>
    public int Alive(Guild? side) => side == null
        ? zone.Others.Count(other => other.Alive)
        : zone.Players.Count(player => player.Alive && player.Guild == side);

    public Guild? Other(Guild side) => side == first ? second : first;

    public static string NameOf(Guild? side) => side?.Name ?? Guards;

    public int Kills(Guild? side) => _kills.GetValueOrDefault(NameOf(side));

    public void CountKill(Entity killer) =>
        _kills[NameOf((killer as Player)?.Guild)] = Kills((killer as Player)?.Guild) + 1;

    public GuildWarScorePacket ScoreFor(Guild side, double now) => new()
    {
        MyGuild = side.Name,
        EnemyGuild = NameOf(Other(side)),
        MyAlive = (ushort)Alive(side),
        EnemyAlive = (ushort)Alive(Other(side)),
        MyKills = (ushort)Kills(side),
        EnemyKills = (ushort)Kills(Other(side)),
        SecondsLeft = (ushort)Math.Clamp((Locked ? EndsAt : locksAt) - now, 0, ushort.MaxValue),
        Ended = EndedAt <= now,
        Result = ResultFor(side),
        Preparing = !Locked,
    };

    public GuildWarResult ResultFor(Guild side) =>
        Order == 0 ? GuildWarResult.Draw : Winner == side ? GuildWarResult.Won : GuildWarResult.Lost;
}
