using Zor.Shared;

namespace Zor.Realm;

/// <summary>The races of the week: who has the highest level and the greatest power when one ends gets a reward by mail.</summary>
sealed class RaceFeature(GameWorld world) : Feature(world)
{
    const ushort Winners = 10;
    const double LookSeconds = 10;

    /// <summary>While it runs nobody swallows levels; it is short, and on the days when experience comes faster.</summary>
    public static readonly WeeklyEvent Levels =
        new(5, LiveEventType.LevelRace, "Đua top cấp", DayOfWeek.Saturday, Days: 2, Percent: Winners);

    static readonly WeeklyEvent Power =
        new(6, LiveEventType.PowerRace, "Đua top lực chiến", DayOfWeek.Monday, Days: 6, Percent: Winners);

    public static readonly WeeklyEvent[] Races = [Levels, Power];

    public EventRankTier[] Tiers => field ??=
    [
        new() { From = 1, To = 1, Gold = 10_000, Gems = 100, Items = [World.Content.Reward("TheVoSong"), World.Content.Reward("ManhThanBinh")] },
        new() { From = 2, To = 3, Gold = 5_000, Gems = 50, Items = [World.Content.Reward("SachNhanHoa")] },
        new() { From = 4, To = Winners, Gold = 2_000, Gems = 20, Items = [World.Content.Reward("SachHoTam")] },
    ];

    double _lookAt;

    public override void Register(Handlers on)
    {
    }

    public override void Enter(Player player)
    {
        foreach (var race in Races) player.Send(new EventDetailPacket { Id = race.Id, Tiers = Tiers });
    }

    public override void Tick(double now)
    {
        if (now < _lookAt) return;
        _lookAt = now + LookSeconds;
        foreach (var race in Races)
        {
            var board = race.Type == LiveEventType.PowerRace ? LeaderboardBoard.CombatPower : LeaderboardBoard.Level;
            var ranked = World.Events.TakeFinishers(race).OrderByDescending(racer => World.Leaderboard.ValueOf(racer, board));
            World.Events.Reward(race, ranked, Tiers, _ => "lúc kết thúc");
        }
    }
}
