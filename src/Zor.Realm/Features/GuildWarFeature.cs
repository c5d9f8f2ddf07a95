/*
 * Once a second Tick looks at the clock and at the running matches. At the evening's hour
 * StartRegistered gathers the enrolled guilds and Pair sets them against each other in battlefield
 * zones; Watch then leads a match from preparation through the fight to its end, and Close sends
 * the fighters home and pairs the winners once the round's last match is gone. What players ask
 * for comes in through Act, which sends fresh state when the request went through. The list of
 * matches is the shared state: while it holds any match, a war is on and enrolment is closed.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>
/// The guild war: every evening the registered guilds meet in pairs, round after round, until one is left. A guild that
/// finds no opponent fights the guards of the battlefield, so that a lone guild has its war too.
/// </summary>
sealed class GuildWarFeature(GameWorld world) : Feature(world)
{
    /// <summary>
    /// Minutes after midnight, so 20 * 60 = 1200 is 20:00 by the local clock of the realm, since
    /// StartAfter is given DateTime.Now.
    /// </summary>
    const int StartMinute = 20 * 60;
    /// <summary>
    /// The seven lowest bits set (1 + 2 + 4 + ... + 64), one for each day of the week. It goes to
    /// the client as DaysMask; StartAfter doesn't read it.
    /// </summary>
    const byte EveryDay = 127;
    const int RegisterCost = 10_000;
    const double PreparationSeconds = 180;
    const double FightSeconds = 600;
    /// <summary>
    /// How long the fighters stay on the battlefield after End before Close takes them home.
    /// </summary>
    const double SecondsAfterEnd = 8;
    /// <summary>
    /// Locking, ending and closing are noticed at the next look, so they may come about this much
    /// late.
    /// </summary>
    const double LookSeconds = 1;
    const int WinnerBoxes = 3;
    const int WinnerGold = 20_000;
    const string BoxKey = "RuongNgoc";

    /// <summary>
    /// The matches of the current round. One that has ended stays in here until Close, and its
    /// guilds count as fighting until then.
    /// </summary>
    readonly List<GuildWarMatch> _matches = [];
    /// <summary>
    /// Winners of the matches already closed in this round; emptied when the last one closes.
    /// </summary>
    readonly List<Guild> _winners = [];
    /// <summary>
    /// A realm that comes up at 20:05 waits for the next day's war, for StartAfter looks ahead and
    /// doesn't catch up.
    /// </summary>
    DateTime _nextStart = StartAfter(DateTime.Now);
    int _round;
    double _lookAt;

    /// <summary>
    /// Found by its rule, not by a key. Without such a map Pair returns before it makes a match.
    /// </summary>
    MapDefinition? Battlefield => World.Content.Maps.All.FirstOrDefault(map => map.PkRule == PkRule.GuildWar);

    public override void Register(Handlers on)
    {
    }

    public override void Enter(Player player) => SendState(player);

    /// <summary>Who is on the battlefield needn't be let in, and who has left it may come back.</summary>
    public override void Arrive(Player player)
    {
        // CanEnter depends on the zone the player stands in, so a change of zone makes the state
        // he was sent before stale.
        if (player.Guild is { } guild && IsFighting(guild)) SendState(player);
    }

    public bool IsFighting(Guild guild) => MatchOf(guild) != null;

    /// <summary>Until the doors are locked nobody is an enemy.</summary>
    public static bool IsPreparing(Zone zone) => zone.Owner is GuildWarMatch { Locked: false };

    public GuildRejection Act(Player player, GuildAction action, string target)
    {
        // A request for the state comes first because it needs no guild. The other actions do, and
        // the methods below rely on the player being a member of the guild they are given.
        var refusal = action == GuildAction.RequestWar ? GuildRejection.None
            : player.Guild is not { } guild ? GuildRejection.NotInGuild
            : action switch
            {
                GuildAction.WarRegister => Enrol(player, guild),
                GuildAction.WarEnter => Join(player, guild),
                GuildAction.WarGiveBox => GiveBox(player, guild, target),
                _ => Withdraw(player),
            };
        // A refusal goes back to the caller, and no state is sent, for nothing has changed.
        if (refusal != GuildRejection.None) return refusal;
        // Open guild windows count the enrolled guilds and the boxes.
        if (action is GuildAction.WarRegister or GuildAction.WarGiveBox) SendStates();
        else SendState(player);
        return GuildRejection.None;
    }

    GuildRejection Enrol(Player player, Guild guild)
    {
        // The checks stand before the fee is taken, so a refused guild pays nothing. CanEnrol
        // repeats them except for the rank and must be kept in step.
        if (!GuildRules.CanRegisterWar(guild.Member(player.Name)!.Rank)) return GuildRejection.NoPermission;
        if (_matches.Count > 0) return GuildRejection.WarClosed;
        if (guild.WarRegistered) return GuildRejection.WarAlreadyRegistered;
        if (guild.Fund < RegisterCost) return GuildRejection.NotEnoughFund;
        guild.Fund -= RegisterCost;
        guild.WarRegistered = true;
        guild.Note(GuildLogKind.WarRegister, player.Name, RegisterCost);
        World.GuildHall.Refresh(guild);
        return GuildRejection.None;
    }

    GuildRejection Join(Player player, Guild guild)
    {
        // The pattern turns away both a guild without a match and one whose match is locked.
        if (MatchOf(guild) is not { Locked: false } match || EventLockLeft(player) > TimeSpan.Zero) return GuildRejection.WarNotJoinable;
        if (player.Zone == match.Zone) return GuildRejection.None;
        // A hindrance is told through Roads.Refuse and not as a guild rejection, so Act still gets
        // None and sends the state.
        if (Hindrance(player) is var hindrance and not TravelRejection.None) Roads.Refuse(player, hindrance, match.Zone.Map);
        else Bring(player, match);
        return GuildRejection.None;
    }

    /// <summary>Who is already outside has nothing to be told.</summary>
    GuildRejection Withdraw(Player player)
    {
        if (player.Zone.Owner is not GuildWarMatch match) return GuildRejection.None;
        // After the doors are locked nobody gets out this way; the end of the match brings the
        // fighters home.
        if (match.Locked) return GuildRejection.WarNotJoinable;
        World.Revive.ToTown(player);
        return GuildRejection.None;
    }

    GuildRejection GiveBox(Player player, Guild guild, string name)
    {
        if (guild.Member(player.Name)!.Rank != GuildRank.President) return GuildRejection.NoPermission;
        if (guild.WarBoxes == 0) return GuildRejection.WarNoBoxes;
        // The receiver must be in the guild and also be a known character, since the mail is
        // delivered to the character's data. Both are checked before the box is counted off.
        if (guild.Member(name) == null || World.Characters.ByName(name) is not { } member)
            return GuildRejection.TargetNotFound;
        guild.WarBoxes--;
        World.Mail.Deliver(
            member, MailKind.Reward, "Hộp quà bang chiến", $"Bang chủ {player.Name} gửi tặng.", 0, 0, World.Content.Make(BoxKey));
        return GuildRejection.None;
    }

    /// <summary>Opens a war for these guilds.</summary>
    public void Start(List<Guild> guilds, double preparationSeconds)
    {
        // A guild may stand in one match at a time, because MatchOf answers with the first it
        // finds.
        guilds = guilds.FindAll(guild => !IsFighting(guild));
        _round = 1;
        Pair(guilds, preparationSeconds);
    }

    void Pair(List<Guild> guilds, double preparationSeconds)
    {
        if (Battlefield is not { } map) return;
        // Pairs follow the order of the list: five guilds A to E give A-B, C-D and E alone, whose
        // match gets null as its second guild.
        foreach (var pair in guilds.Chunk(2))
        {
            var match = new GuildWarMatch(
                pair[0], pair.ElementAtOrDefault(1), World.CopyFor(map, pair, null), World.Now + preparationSeconds);
            // IsPreparing, Withdraw and Killed know a battlefield by this owner, so it has to be
            // set before anybody is brought in.
            match.Zone.Owner = match;
            _matches.Add(match);
            foreach (var player in MembersOf(match)) Call(player, match);
        }

        SendStates();
    }

    /// <summary>Everybody who can comes at once; others may follow until the doors are locked.</summary>
    void Call(Player player, GuildWarMatch match)
    {
        // Minutes are rounded up: 61 seconds left are told as 2, and the last seconds as 1 rather
        // than 0.
        if (EventLockLeft(player) is var left && left > TimeSpan.Zero)
            player.Send(new NoticePacket { Kind = NoticeKind.GuildEventLocked, Subject = $"{Math.Ceiling(left.TotalMinutes):0}" });
        else if (player.Trade == null && Hindrance(player) == TravelRejection.None) Bring(player, match);
    }

    /// <summary>What keeps a member from coming, though the doors are open. A trade ends when somebody leaves it for the war.</summary>
    TravelRejection Hindrance(Player player) => player.Duel != null ? TravelRejection.Busy : World.Roads.Refusal(player, Way.Teleport, 0);

    void Bring(Player player, GuildWarMatch match)
    {
        var map = match.Zone.Map;
        // The first guild gathers at a fifth of the width and the other at four fifths, both at
        // half the height: about x = 20 and x = 80 on a map 100 wide.
        var (x, y) = match.Zone.FreeSpotNear(map.Width * (player.Guild == match.First ? 0.2f : 0.8f), map.Height / 2f);
        World.Travel(player, match.Zone, x, y);
        SendScores(match);
    }

    public override void Tick(double now)
    {
        if (now < _lookAt) return;
        _lookAt = now + LookSeconds;
        if (DateTime.Now >= _nextStart)
        {
            // Moved to the next day before the war begins, so that the next look doesn't start it
            // again.
            _nextStart = StartAfter(DateTime.Now);
            StartRegistered();
        }

        // A copy, because Watch may close a match and Close may pair new ones, both of which
        // change the list. New matches are first watched at the next look.
        foreach (var match in _matches.ToArray()) Watch(match, now);
    }

    /// <summary>The evening's war. A guild of which nobody is there gets its fee back.</summary>
    public void StartRegistered()
    {
        var registered = World.Guilds.All.FindAll(guild => guild.WarRegistered);
        foreach (var guild in registered.FindAll(IsAbsent)) Refund(guild);
        // Filtered again because Refund has just cleared the flag of the absent guilds.
        Start(registered.FindAll(guild => guild.WarRegistered), PreparationSeconds);
    }

    /// <summary>
    /// Helpers don't count as somebody being there. With no players at all, All is true and the
    /// guild is absent.
    /// </summary>
    bool IsAbsent(Guild guild) => World.Players.All(player => player.IsHelper || player.Guild != guild);

    public bool CanEnrol(Guild guild) => _matches.Count == 0 && !guild.WarRegistered && guild.Fund >= RegisterCost;

    void Refund(Guild guild)
    {
        guild.WarRegistered = false;
        guild.Fund += RegisterCost;
        guild.Note(GuildLogKind.WarRegister, "", RegisterCost, "bang không có ai vào trận");
    }

    void Watch(GuildWarMatch match, double now)
    {
        match.Zone.UsedAt = now; // It waits for its fighters.
        // For a running match to pass this check and the next, EndedAt must lie beyond now until
        // End sets it.
        if (now >= match.EndedAt + SecondsAfterEnd)
        {
            Close(match);
            return;
        }

        if (now >= match.EndedAt) return;
        // From here on Join and Withdraw refuse and kills count. The fight gets its full length
        // from this look on, even if the lock came a little late.
        if (!match.Locked && now >= match.LocksAt)
        {
            match.Locked = true;
            match.EndsAt = now + FightSeconds;
            if (match.Second == null) PostGuards(match);
            SendStates();
        }

        var (first, second) = (match.Alive(match.First), match.Alive(match.Second));
        // An empty side ends nothing during the preparation. The sign of the order tells who is
        // ahead: 5 alive against 3 is positive, 4 against 4 when time runs out is 0.
        if (match.Locked && (first == 0 || second == 0 || now >= match.EndsAt)) End(match, first.CompareTo(second));
        // Also sent in the look that ended the match, so the final standing still goes out; later
        // looks return earlier.
        SendScores(match);
    }

    /// <summary>As many guards as fighters, of a kind that suits them.</summary>
    void PostGuards(GuildWarMatch match)
    {
        var fighters = match.Zone.Players.FindAll(player => player.Alive);
        if (fighters.Count == 0) return;
        var level = fighters.Average(fighter => fighter.Level);
        // The ordinary kind nearest to the average level: fighters of 30 and 40 average 35, so a
        // kind of level 36 is taken before one of 33. The content must have at least one such
        // kind.
        var kind = World.Content.Monsters.All.Where(kind => !kind.IsBoss && !kind.IsLeader).MinBy(kind => Math.Abs(kind.Level - level))!;
        var map = match.Zone.Map;
        var (x, y) = match.Zone.FreeSpotNear(map.Width * 0.8f, map.Height / 2f);
        var post = new SpawnPoint(map, kind, x, y, map.Width, SpawnPoint.Once);
        // One guard for each living fighter, set on that fighter from the start, at the place
        // where the second guild would stand.
        foreach (var fighter in fighters) World.Monsters.Spawn(match.Zone, post).Provoke(fighter, 1);
    }

    public override void Killed(Entity victim, Entity? killer)
    {
        if (victim.Zone.Owner is GuildWarMatch { Locked: true } match && killer != null) match.CountKill(killer);
    }

    void End(GuildWarMatch match, int order)
    {
        match.Order = order;
        match.EndedAt = World.Now;
        foreach (var guild in match.Guilds)
        {
            var opponent = GuildWarMatch.NameOf(match.Other(guild));
            var result = match.ResultFor(guild);
            // A winner is no longer enrolled either; it gets into the next round through _winners,
            // not through this flag.
            guild.WarRegistered = false;
            // Capped because SendState casts the count to a byte: 254 + 3 stays 255 and doesn't
            // wrap round to 1. Who didn't win gets one box.
            guild.WarBoxes = Math.Min(guild.WarBoxes + (result == GuildWarResult.Won ? WinnerBoxes : 1), byte.MaxValue);
            // Newest first, so the entry cut off at the end is the oldest.
            guild.Wars.Insert(0, new GuildWarRecord(opponent, result, DateTime.UtcNow));
            if (guild.Wars.Count > GuildWarStatePacket.MaxHistory) guild.Wars.RemoveAt(guild.Wars.Count - 1);
            guild.Note(GuildLogKind.WarResult, "", match.Kills(guild), $"{Told(result)} {opponent}");
            if (result == GuildWarResult.Won)
            {
                guild.Fund += WinnerGold;
                guild.Note(GuildLogKind.WarResult, "", WinnerGold, "thưởng");
            }

            World.GuildHall.Refresh(guild);
        }
    }

    static string Told(GuildWarResult result) => result switch
    {
        GuildWarResult.Won => "thắng",
        GuildWarResult.Lost => "thua",
        _ => "hoà",
    };

    /// <summary>Everybody goes home; when this was the round's last match, the winners meet.</summary>
    void Close(GuildWarMatch match)
    {
        // A copy, since sending players to town takes them out of the zone's list.
        foreach (var player in match.Zone.Players.ToArray())
        {
            if (!player.Alive) World.Revive.Raise(player, 1);
            World.Revive.ToTown(player);
        }

        _matches.Remove(match);
        if (match.Winner != null) _winners.Add(match.Winner);
        if (_matches.Count == 0)
        {
            var winners = _winners.FindAll(World.Guilds.All.Contains); // Who waits for the next round may disband.
            _winners.Clear();
            _round++;
            // Five guilds make three matches; three winners make two, and two winners meet in the
            // last one. With fewer than two left nothing is paired, the list stays empty and
            // guilds can enrol again.
            if (winners.Count > 1) Pair(winners, PreparationSeconds);
        }

        SendStates();
    }

    /// <summary>
    /// Enrolled but not yet in a match; this is what the client sees as registered and what the
    /// count is made of.
    /// </summary>
    bool Waits(Guild guild) => guild.WarRegistered && !IsFighting(guild);

    GuildWarMatch? MatchOf(Guild guild) => _matches.Find(match => match.Has(guild));

    List<Player> MembersOf(GuildWarMatch match) => [.. World.Players.Where(player => !player.IsHelper && match.Has(player.Guild))];

    static TimeSpan EventLockLeft(Player player) => player.Guild?.Member(player.Name) is { } self
        ? GuildRules.EventLockLeft(self.JoinedAt, player.Data.LeftGuildAt, DateTime.UtcNow)
        : TimeSpan.Zero;

    /// <summary>
    /// The result is later than now without exception: 19:59 gives today's 20:00, but 20:00 sharp
    /// gives tomorrow's, which is what lets Tick move on.
    /// </summary>
    static DateTime StartAfter(DateTime now)
    {
        var today = now.Date.AddMinutes(StartMinute);
        return today > now ? today : today.AddDays(1);
    }

    void SendScores(GuildWarMatch match)
    {
        // The score is made from the side of the player's own guild; onlookers of neither guild
        // get none.
        foreach (var player in match.Zone.Players)
            if (match.Has(player.Guild)) player.Send(match.ScoreFor(player.Guild!, World.Now));
    }

    /// <summary>Also guilds that stay away see whether a war is on, and when the next one begins.</summary>
    void SendStates()
    {
        foreach (var player in World.Players)
            if (player.Guild != null) SendState(player);
    }

    public void SendState(Player player)
    {
        // Works without a guild too: the flags are then false, the boxes 0 and the history empty.
        var guild = player.Guild;
        player.Send(new GuildWarStatePacket
        {
            Phase = _matches.Count > 0 ? GuildWarPhase.Fighting : GuildWarPhase.Closed,
            SecondsToNext = (int)(_nextStart - DateTime.Now).TotalSeconds,
            Registered = guild != null && Waits(guild),
            RegisteredCount = (byte)Math.Min(World.Guilds.All.Count(Waits), byte.MaxValue),
            RegisterCost = RegisterCost,
            StartMinute = StartMinute,
            DaysMask = EveryDay,
            Round = (byte)_round,
            CanEnter = guild != null && MatchOf(guild) is { Locked: false } match && match.Zone != player.Zone && EventLockLeft(player) <= TimeSpan.Zero,
            Boxes = (byte)(guild?.WarBoxes ?? 0),
            History =
            [
                .. (guild?.Wars ?? []).Select(war => new GuildWarHistoryEntry
                {
                    Opponent = war.Opponent, Result = war.Result, MinutesAgo = (int)(DateTime.UtcNow - war.At).TotalMinutes,
                }),
            ],
            EventLockSeconds = (int)EventLockLeft(player).TotalSeconds,
        });
    }
}
