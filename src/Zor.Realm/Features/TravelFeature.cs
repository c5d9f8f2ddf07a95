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

    sealed record Closing(double At, DungeonRun Run)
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

        var run = RunFor(player, dungeon);
        var over = _closing.Find(last => last.Run == run)?.At ?? 0;
        wait = (ushort)Math.Ceiling(Math.Max(0, over - World.Now));
        if (wait > 0) return DungeonNotice.Cooldown;
        var others = FloorsOf(run).Where(zone => zone.HardOf != null != intent.Hard).ToList();
        if (others.Exists(zone => zone.Players.Count > 0)) return DungeonNotice.OtherMode;
        if (IsFull(run)) return DungeonNotice.Full;
        others.ForEach(GiveUp);
        var (x, y) = floor.EntryPoint;
        World.Travel(player, World.CopyFor(floor, run, intent.Hard ? dungeon : null), x, y);
        return DungeonNotice.None;
    }

    /// <summary>
    /// The run that friends are on, or else the one that the player or a friend was on last: so the floors are as they were, also
    /// for somebody who has lost his party with the connection.
    /// </summary>
    DungeonRun RunFor(Player player, DungeonDefinition dungeon)
    {
        List<Player> friends = player.Party == null ? [player] : [player, .. player.Party.Members.Keys];
        return friends.Select(friend => friend.Zone.Owner as DungeonRun)
            .Concat(friends.Select(friend => _lastRuns.GetValueOrDefault(friend.Data.Id)))
            .FirstOrDefault(run => run?.Dungeon == dungeon && FloorsOf(run).Any()) ?? new DungeonRun(dungeon);
    }

    IEnumerable<Zone> FloorsOf(DungeonRun run) => World.Zones.Where(zone => zone.Owner == run);

    /// <summary>The player's own copy of a map that isn't open to all.</summary>
    public Zone CopyFor(Player player, MapDefinition map)
    {
        if (!World.Content.Dungeons.TryGetByMap(map.Key, out var dungeon)) return World.CopyFor(map, player.Data, null);
        var run = RunFor(player, dungeon);
        return World.CopyFor(map, run, FloorsOf(run).FirstOrDefault()?.HardOf);
    }

    public override void Arrive(Player player)
    {
        if (player.Zone.Owner is DungeonRun run) _lastRuns[player.Data.Id] = run;
    }

    /// <summary>Who is on a run of his own when he joins friends in the same dungeon comes to them.</summary>
    public void Join(Player player, Party party)
    {
        if (HostOf(player, party) is not { } host) return;
        var (x, y) = host.Zone.FreeSpotNear(host.X, host.Y);
        World.Travel(player, host.Zone, x, y);
    }

    /// <summary>Whether there is no room for him there, as at the dungeon's door; he then learns it.</summary>
    public bool Refuses(Player player, Party party)
    {
        if (HostOf(player, party)?.Zone.Owner is not DungeonRun run || !IsFull(run)) return false;
        player.Send(new DungeonNoticePacket { DungeonId = run.Dungeon.Id, Notice = DungeonNotice.Full });
        return true;
    }

    static Player? HostOf(Player player, Party party) => player.Zone.Owner is DungeonRun own
        ? party.Members.Keys.FirstOrDefault(friend => friend.Zone.Owner is DungeonRun run && run != own && run.Dungeon == own.Dungeon)
        : null;

    bool IsFull(DungeonRun run) => FloorsOf(run).Sum(floor => floor.Players.Count) >= run.Dungeon.MaxPlayers;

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

    /// <summary>The death of the boss ends the run.</summary>
    public override void Killed(Entity victim, Entity? killer)
    {
        if (victim is not Monster { Kind.IsBoss: true, Zone.Owner: DungeonRun { Dungeon: var dungeon } run }) return;
        _closing.Add(new Closing(World.Now + SecondsAfterBoss, run));
        foreach (var player in victim.Zone.Players)
        {
            var hard = victim.Zone.HardOf != null;
            player.Data.Today.Add(RunsOf(dungeon, hard));
            if (hard) player.Data.HardRuns[dungeon.Key] = DailyCounts.DayNumber;
            player.Send(new DungeonNoticePacket
            {
                DungeonId = dungeon.Id,
                Notice = DungeonNotice.Cleared,
                Seconds = (ushort)Math.Max(0, RunsLeft(player, dungeon, hard)), // The text counts runs here.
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
