using Zor.Shared;

namespace Zor.Realm;

/// <summary>Journeys over the world map, and dungeons, where every party has a run of its own.</summary>
sealed class TravelFeature(GameWorld world) : Feature(world)
{
    /// <summary>Time to gather what the boss has left.</summary>
    const int SecondsAfterBoss = 60;

    /// <summary>How long before the end it is announced: once the news of the victory has been read.</summary>
    const int NoticeSeconds = 50;

    const int RunsPerDay = 5;
    const int HardRunsPerDay = 3;

    const double LookSeconds = 1;

    readonly List<Closing> _closing = [];

    /// <summary>The run that each character was on last and may come back to, by its id.</summary>
    readonly Dictionary<long, DungeonRun> _lastRuns = [];
    double _lookAt;

    /// <param name="Players">Who was there when the boss fell, by their characters' ids: they wait for the end.</param>
    sealed record Closing(double At, DungeonRun Run, HashSet<long> Players)
    {
        public bool Announced { get; set; }
    }

    public override void Register(Handlers on)
    {
        on.On<WorldTravelIntentPacket>((player, intent) =>
        {
            if (Journey(player, intent) is var refusal and not TravelRejection.None)
                player.Send(new TravelRejectedPacket { Reason = refusal });
        });
        on.On<DungeonIntentPacket>((player, intent) =>
        {
            if (EnterDungeon(player, intent, out var wait) is var notice and not DungeonNotice.None)
                player.Send(new DungeonNoticePacket { DungeonId = intent.DungeonId, Notice = notice, Seconds = wait });
        });
    }

    TravelRejection Journey(Player player, WorldTravelIntentPacket intent)
    {
        var content = World.Content;
        if (content.WorldMap.NodeAt(intent.Realm, intent.Node) is not { } node
            || !content.Maps.TryGet(node.MapKey, out var map) || map.Instanced)
            return TravelRejection.NoSuchPlace;
        var refusal = World.Roads.Refusal(player, map);
        if (refusal != TravelRejection.None)
        {
            Roads.Refuse(player, refusal, map);
            return TravelRejection.None;
        }

        if (VipFeature.TeleportsLeft(player) > 0)
        {
            player.Data.Today.Add(VipFeature.FreeTeleports);
            World.Vip.SendState(player);
        }
        else if (!player.TrySpend(content.WorldMap.TicketKey))
        {
            return TravelRejection.NeedTicket;
        }

        var zone = World.OpenZone(map);
        var (x, y) = content.Npcs.TryGet(intent.NpcKey, out var npc) && npc.MapKey == map.Key ? Roads.Beside(zone, npc) : zone.FreeSpotNear(map.EntryPoint.X, map.EntryPoint.Y);
        World.Travel(player, zone, x, y);
        return TravelRejection.None;
    }

    /// <param name="wait">The seconds until the last run is over, when that is what keeps the player out.</param>
    DungeonNotice EnterDungeon(Player player, DungeonIntentPacket intent, out ushort wait)
    {
        wait = 0;
        var content = World.Content;
        if (!content.Dungeons.TryGetById(intent.DungeonId, out var dungeon) || !content.Maps.TryGet(dungeon.EntranceMap, out var floor))
            return DungeonNotice.UnknownDungeon;
        var notice = !player.Alive ? DungeonNotice.Dead
            : !dungeon.Npcs.Any(npc => World.IsNear(player, npc)) ? DungeonNotice.NotNearNpc
            : player.Level < dungeon.NeedLevel ? DungeonNotice.LevelTooLow
            : intent.Hard && !dungeon.HasHard ? DungeonNotice.NoHardMode
            : player.Escort != null ? DungeonNotice.Escorting
            : RunsLeft(player, dungeon, intent.Hard) <= 0 ? DungeonNotice.Locked
            : DungeonNotice.None;
        if (notice != DungeonNotice.None) return notice;
        if (World.Roads.Refusal(player, Way.Teleport, dungeon.NeedLevel) is var refusal and not TravelRejection.None)
        {
            player.Send(new TravelRejectedPacket { Reason = refusal });
            return DungeonNotice.None;
        }

        var over = _closing.Find(last => last.Run.Dungeon == dungeon && last.Run.Hard == intent.Hard && last.Players.Contains(player.Data.Id));
        wait = (ushort)Math.Ceiling(Math.Max(0, (over?.At ?? 0) - World.Now));
        if (wait > 0) return DungeonNotice.Cooldown;
        var modes = FriendsOf(player).Select(friend => friend.Zone.Owner).OfType<DungeonRun>()
            .Where(other => other.Dungeon == dungeon && !IsOver(other)).Select(other => other.Hard).ToList();
        if (modes.Count > 0 && !modes.Contains(intent.Hard)) return DungeonNotice.OtherMode;
        var run = RunFor(player, dungeon, intent.Hard);
        if (PlayersOn(run) >= dungeon.MaxPlayers) return DungeonNotice.Full;
        _lastRuns[player.Data.Id] = run;
        var copy = CopyFor(run, floor);
        var (x, y) = copy.FreeSpotNear(floor.EntryPoint.X, floor.EntryPoint.Y);
        World.Travel(player, copy, x, y);
        return DungeonNotice.None;
    }

    static IEnumerable<Player> FriendsOf(Player player) => player.Party?.Members.Keys ?? Enumerable.Empty<Player>();

    /// <summary>
    /// The run that friends are on. Or else the one that he was on last himself, so that he finds the floors as they were, also when he has lost his
    /// party with the connection; or that a friend was on, if nobody is there now. Or else a new one.
    /// </summary>
    DungeonRun RunFor(Player player, DungeonDefinition dungeon, bool hard)
    {
        var own = _lastRuns.GetValueOrDefault(player.Data.Id);
        return FriendsOf(player).Select(friend => friend.Zone.Owner as DungeonRun)
            .Append(own != null && PlayersOn(own) < dungeon.MaxPlayers ? own : null)
            .Concat(FriendsOf(player).Select(friend => _lastRuns.GetValueOrDefault(friend.Data.Id)).Where(run => run != null && PlayersOn(run) == 0))
            .FirstOrDefault(run => run?.Dungeon == dungeon && run.Hard == hard && !IsOver(run) && FloorsOf(run).Any()) ?? new DungeonRun(dungeon, hard);
    }

    bool IsOver(DungeonRun run) => _closing.Exists(last => last.Run == run);

    IEnumerable<Zone> FloorsOf(DungeonRun run) => World.Zones.Where(zone => zone.Owner == run);

    int PlayersOn(DungeonRun run) => FloorsOf(run).Sum(floor => floor.Players.Count);

    /// <summary>The player's own copy of a map that isn't open to all.</summary>
    public Zone CopyFor(Player player, MapDefinition map)
    {
        if (!World.Content.Dungeons.TryGetByMap(map.Key, out var dungeon)) return World.CopyFor(map, player.Data, null);
        if (player.Zone.Owner is DungeonRun now && now.Dungeon == dungeon) return CopyFor(now, map);
        return CopyFor(_lastRuns[player.Data.Id] = RunFor(player, dungeon, false), map);
    }

    Zone CopyFor(DungeonRun run, MapDefinition floor) => World.CopyFor(floor, run, run.Hard ? run.Dungeon : null);

    /// <summary>Who stands on his friends' run may come back to it, also if he had left them before.</summary>
    public void Join(Party party)
    {
        foreach (var player in party.Members.Keys)
            if (player.Zone.Owner is DungeonRun run && party.Members.Keys.Any(friend => _lastRuns.GetValueOrDefault(friend.Data.Id) == run))
                _lastRuns[player.Data.Id] = run;
    }

    /// <summary>Who leaves his friends leaves them the run that they have shared, though he may stay on it until he goes out.</summary>
    public void Part(Player player, Party party)
    {
        if (_lastRuns.TryGetValue(player.Data.Id, out var run) && party.Members.Keys.Any(friend => _lastRuns.GetValueOrDefault(friend.Data.Id) == run))
            _lastRuns.Remove(player.Data.Id);
    }

    /// <summary>Nobody comes back to this copy.</summary>
    static void GiveUp(Zone zone) => zone.Owner = zone;

    static string RunsOf(DungeonDefinition dungeon, bool hard) => "runs " + dungeon.Key + (hard ? " hard" : "");

    static int RunsLeft(Player player, DungeonDefinition dungeon, bool hard) =>
        (hard ? HardRunsPerDay : RunsPerDay) - player.Data.Today.Of(RunsOf(dungeon, hard));

    /// <summary>The death of the boss ends the run. It only counts for those who share in the prey.</summary>
    public override void Killed(Entity victim, Entity? killer)
    {
        if (victim is not Monster { Kind.IsBoss: true, Zone.Owner: DungeonRun { Dungeon: var dungeon } run } boss) return;
        _closing.Add(new Closing(World.Now + SecondsAfterBoss, run, [.. FloorsOf(run).SelectMany(floor => floor.Players).Select(player => player.Data.Id)]));
        foreach (var player in boss.Hunter is { } hunter ? World.Party.MembersNear(hunter, boss) : [])
        {
            player.Data.Today.Add(RunsOf(dungeon, run.Hard));
            if (run.Hard) player.Data.HardRuns[dungeon.Key] = DailyCounts.DayNumber;
            player.Send(new DungeonNoticePacket
            {
                DungeonId = dungeon.Id,
                Notice = DungeonNotice.Cleared,
                Seconds = (ushort)Math.Max(0, RunsLeft(player, dungeon, run.Hard)), // The text counts runs here.
            });
        }
    }

    public override void Tick(double now)
    {
        KeepFloors(now);
        for (var i = _closing.Count - 1; i >= 0; i--)
        {
            var last = _closing[i];
            if (!last.Announced && now >= last.At - NoticeSeconds) Announce(last);
            if (now < last.At) continue;
            _closing.RemoveAt(i);

            // All floors: from one that stays open the way would lead to another boss.
            foreach (var floor in FloorsOf(last.Run).ToArray())
            {
                foreach (var player in floor.Players.ToArray())
                    if (World.Roads.Outside(player) is var (map, x, y)) World.Travel(player, map, x, y);
                GiveUp(floor);
            }
        }
    }

    /// <summary>Whoever comes back finds the floors as his party has left them, as long as it is on any of them.</summary>
    void KeepFloors(double now)
    {
        if (now < _lookAt) return;
        _lookAt = now + LookSeconds;
        foreach (var zone in World.Zones)
            if (zone is { Owner: DungeonRun run, Players.Count: > 0 })
                foreach (var floor in FloorsOf(run)) floor.UsedAt = now;
    }

    void Announce(Closing last)
    {
        last.Announced = true;
        foreach (var player in FloorsOf(last.Run).SelectMany(floor => floor.Players))
            player.Send(new DungeonNoticePacket { Notice = DungeonNotice.LeavingSoon, Seconds = NoticeSeconds });
    }
}
