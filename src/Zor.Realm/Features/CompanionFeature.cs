using Zor.Shared;

namespace Zor.Realm;

/// <summary>
/// One helper for each faction, so that nobody needs a second player for parties, duels, trades, friends and a guild.
/// Helpers accept every invitation, follow their party and speak to the world through the same messages as any client.
/// </summary>
sealed partial class CompanionFeature(GameWorld world) : Feature(world)
{
    const int Level = 10;
    const double ThoughtSeconds = 0.5;
    const float Beside = 2.5f, FightingDistance = 1, Behind = 1.3f, OnTheSpot = 0.2f, Lost = 15, CallingDistance = 4;
    const double PatienceSeconds = 30;

    /// <summary>Time enough for a friend who can call back the fallen.</summary>
    const double LyingSeconds = 10;

    /// <summary>Who has seen the first rabbits may want company.</summary>
    const int LonelyLevel = 2;

    const string Company = "company", Membership = "membership";

    static readonly string[] Names = ["Lạc Thanh Vân", "Dạ Lan Hương", "Vô Danh Khách"];

    readonly List<Player> _helpers = [];
    readonly byte[] _buffer = new byte[ProtocolInfo.MaxPacketSize];
    double _thinkAt;

    public override void Register(Handlers on)
    {
    }

    public void Appear()
    {
        // From behind their friends they still reach what these fight.
        var farthest = World.Content.Roles.BaseClasses.All.MaxBy(each => World.Content.StarterWeapon(each.Key, Level)?.AttackRange)!;
        foreach (var (i, faction) in World.Content.Roles.Factions.All.Index())
        {
            var helper = MoveIn(Names[i % Names.Length], faction.Key, farthest.Key, Level);
            helper.VipLevel = VipPerks.TradeLevel;
            Dress(helper);
            _helpers.Add(helper);
            GoHome(helper);
            Found(helper, GuildsOfHelpers[i % GuildsOfHelpers.Length]);
            PostRival(RivalNames[i % RivalNames.Length], faction.Key);
        }
    }

    Player MoveIn(string name, string faction, string baseClass, int level)
    {
        var data = new CharacterData
        {
            Id = -1 - World.Characters.Residents.Count,
            Name = name,
            Faction = faction,
            BaseClass = baseClass,
            Sex = Sex.Female,
            Level = level,
        };
        World.PrepareNewCharacter(data);
        World.Characters.Residents.Add(data);
        var player = World.Enter(data, 1);
        player.LostAt = double.PositiveInfinity;
        return player;
    }

    /// <summary>In what the character's level allows, and with all the life that this gives.</summary>
    void Dress(Player player)
    {
        var content = World.Content;
        foreach (var slot in content.Items.All
            .Where(item => item.NeedLevel <= player.Level && item.Type.Allows(content.Roles, player.BaseClass)).GroupBy(item => item.Slot.Index))
            player.Worn[slot.Key] = content.Make(slot.MaxBy(item => item.NeedLevel)!.Key);
        if (content.WeaponOf(player.Worn[content.WeaponSlot]) is { } weapon && content.Weapons.BestFor(weapon.Type.Type, player.Level) is { } better)
            player.Worn[content.WeaponSlot] = content.Make(better.Key);
        BagFeature.GearChanged(player);
        player.Restore(player.MaxHp, player.MaxMp);
    }

    /// <summary>A friend of a higher level needs somebody who is up to it.</summary>
    void KeepUp(Player helper, int level)
    {
        if (level == helper.Level) return;
        World.Sheet.Reach(helper, level);
        Dress(helper);
    }

    /// <summary>Comes to the player and invites to a party, duel, trade or guild.</summary>
    public void Invite(Player player, string what)
    {
        if (_helpers.Find(helper => helper.Data.Faction == player.Data.Faction) is not { } helper) return;
        var (x, y) = player.Zone.FreeSpotNear(player.X + 2, player.Y);
        World.Travel(helper, player.Zone, x, y);
        helper.NeededAt = World.Now;
        switch (what)
        {
            case "duel":
                Say(helper, new DuelIntentPacket { Action = DuelAction.Invite, TargetName = player.Name });
                break;
            case "trade":
                Say(helper, new TradeIntentPacket { Action = TradeAction.Invite, TargetName = player.Name });
                break;
            default:
                Say(helper, new PartyIntentPacket { Action = PartyAction.Invite, Target = player.Name });
                break;
        }
    }

    public override void Tick(double now)
    {
        if (now >= _thinkAt)
        {
            _thinkAt = now + ThoughtSeconds;
            foreach (var helper in _helpers) Think(helper, now);
            foreach (var rival in _rivals) Guard(rival, now);
        }

        foreach (var helper in _helpers)
            if (helper.Alive && FriendOf(helper) is { } friend) Follow(helper, friend);
        foreach (var rival in _rivals)
            if (EnemyOf(rival) is { } enemy) Approach(rival, enemy, FightingDistance);
    }

    static Player? FriendOf(Player helper) =>
        helper.Duel?.Other(helper) ?? helper.Party?.Members.Keys.FirstOrDefault(member => member != helper);

    /// <summary>She strikes what her friend strikes.</summary>
    Entity? PreyOf(Player helper) =>
        FriendOf(helper) is { Prey: Monster { Alive: true } prey } friend && prey.Cell >= 0 && prey.Zone == helper.Zone
        && World.Roads.IsFighting(friend)
            ? prey
            : null;

    void Think(Player helper, double now)
    {
        if (!helper.Alive)
        {
            if (now < helper.FoughtAt + LyingSeconds) return;
            World.Revive.Raise(helper, 1);
        }

        if (helper.PartyInvitations.Any) Say(helper, new PartyIntentPacket { Action = PartyAction.Accept });
        if (helper.DuelInvitations.Any) Say(helper, new DuelIntentPacket { Action = DuelAction.Accept });
        if (helper.TradeInvitations.Any) Say(helper, new TradeIntentPacket { Action = TradeAction.Accept });
        if (helper.Trade is { } trade) Barter(helper, trade);
        if (World.Players.FirstOrDefault(player => player.Data.FriendsAsked.ContainsKey(helper.Name)) is { } admirer)
            Say(helper, new FriendIntentPacket { Action = FriendAction.Accept, Target = admirer.Name });
        Lead(helper);
        OfferCompany(helper);
        Answer(helper);
        if ((helper.Duel?.Other(helper) ?? PreyOf(helper)) is { } enemy) Say(helper, new AttackIntentPacket { TargetEntityId = enemy.Id });

        if (FriendOf(helper) is { } friend) KeepUp(helper, Math.Max(Level, friend.Level));
        if (FriendOf(helper) != null || helper.Trade != null) helper.NeededAt = now;
        else if (now > helper.NeededAt + PatienceSeconds) GoHome(helper);
    }

    /// <summary>Once a day she asks whoever comes by alone; whoever goes with her leads the way and is asked into her guild, too.</summary>
    void OfferCompany(Player helper)
    {
        if (helper.Party == null && helper.Zone.Players.Find(player => MayJoin(player, helper)) is { } passer)
        {
            passer.Data.Today.Add(Company);
            helper.NeededAt = World.Now;
            Say(helper, new PartyIntentPacket { Action = PartyAction.Invite, Target = passer.Name });
        }

        if (helper.Party == null || helper.Duel != null || FriendOf(helper) is not { } friend) return;
        if (helper.Party.Members[helper] == PartyRank.Leader)
        {
            Say(helper, new PartyIntentPacket { Action = PartyAction.SetLeader, Target = friend.Name });
            Say(helper, new ChatMessagePacket { Channel = ChatChannel.Party, Text = Greeting });
        }

        if (friend.Guild != null || friend.Data.Today.Of(Membership) > 0) return;
        friend.Data.Today.Add(Membership);
        Say(helper, new GuildIntentPacket { Action = GuildAction.Invite, Target = friend.Name });
    }

    static bool MayJoin(Player player, Player helper) =>
        player is { IsHelper: false, Alive: true, Party: null, Duel: null, Trade: null, Level: >= LonelyLevel }
        && player.Data.Faction == helper.Data.Faction && player.Data.Today.Of(Company) == 0 && player.DistanceTo(helper) < CallingDistance;

    /// <summary>Waits where new players begin, far enough aside that both names can be read.</summary>
    void GoHome(Player helper)
    {
        helper.NeededAt = double.PositiveInfinity;
        KeepUp(helper, Level);
        if (helper.Party != null) Say(helper, new PartyIntentPacket { Action = PartyAction.Leave });
        var start = World.ZonesOf(World.StartOf(helper.Data))[0];
        var (x, y) = start.FreeSpotNear(start.Map.EntryPoint.X + 3, start.Map.EntryPoint.Y + 2);
        World.Travel(helper, start, x, y);
    }

    /// <summary>Gives nothing, takes everything.</summary>
    void Barter(Player helper, Trade trade)
    {
        var partner = trade.Of(trade.Other(helper));
        if (partner.Locked && !trade.Of(helper).Locked)
            Say(helper, new TradeIntentPacket { Action = TradeAction.Lock });
        else if (partner.Confirmed) Say(helper, new TradeIntentPacket { Action = TradeAction.Confirm });
    }

    void Follow(Player helper, Player friend)
    {
        // Dungeons and wars belong to those who fight them.
        if (friend.Zone.Owner != null) return;
        if (friend.Zone != helper.Zone || helper.DistanceTo(friend) > Lost)
        {
            var (besideX, besideY) = friend.Zone.FreeSpotNear(friend.X + 3, friend.Y);
            World.Travel(helper, friend.Zone, besideX, besideY);
            return;
        }

        if (helper.Duel != null) Approach(helper, friend, FightingDistance);
        else if (!World.Roads.IsFighting(friend) || !StandBehind(helper, friend)) Approach(helper, friend, Beside);
    }

    /// <summary>
    /// Her friend's automatic fight leaves to her what she stands nearer to, and would go on to another pack. So she stays behind
    /// him as the next monsters see him, and out of the way of the one he fights. False when there is none.
    /// </summary>
    bool StandBehind(Player helper, Player friend)
    {
        const int Places = 16;
        var pack = friend.Zone.Near(friend.X, friend.Y, Lost).OfType<Monster>()
            .Where(monster => monster.Alive).OrderBy(friend.DistanceTo).ToList();
        if ((pack.Find(monster => monster == friend.Aim) ?? pack.FirstOrDefault()) is not { } prey) return false;
        pack.Remove(prey);
        var settled = helper.Pose != CharacterState.Run && helper.DistanceTo(friend) < Beside && helper.DistanceTo(prey) > FightingDistance
            && (pack.Count == 0 || helper.DistanceTo(pack[0]) > friend.DistanceTo(pack[0]) + OnTheSpot);
        if (settled) return true;

        var (x, y) = Enumerable.Range(0, Places).Select(PlaceOf)
            .Where(place => prey.DistanceTo(place.X, place.Y) > FightingDistance).MaxBy(Shelter);
        if (friend.Zone.Map.Grid is { } grid) (x, y) = grid.Resolve(friend.X, friend.Y, x, y);
        Approach(helper, x, y, OnTheSpot);
        return true;

        (float X, float Y) PlaceOf(int i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Places);
            return (friend.X + cos * Behind, friend.Y + sin * Behind);
        }

        // How much further than he she would be from them, above all from the nearest.
        float Shelter((float X, float Y) place) => pack.Sum(monster =>
            (monster.DistanceTo(place.X, place.Y) - monster.DistanceTo(friend)) / MathF.Pow(monster.DistanceTo(friend) + 0.1f, 4));
    }

    void Approach(Player helper, Entity goal, float within) => Approach(helper, goal.X, goal.Y, within);

    /// <summary>Takes steps as small as a player's, for a longer one would look like a leap.</summary>
    void Approach(Player helper, float goalX, float goalY, float within)
    {
        var distance = helper.DistanceTo(goalX, goalY);
        var way = Math.Max(0, distance - within);
        // The last message tells that the walk has ended.
        if (way == 0 && helper.Pose != CharacterState.Run) return;
        var step = way == 0 ? 0 : Math.Min(way, MovementRules.PlayerSpeed * (float)GameServer.TickSeconds) / distance;
        var (x, y) = (helper.X + (goalX - helper.X) * step, helper.Y + (goalY - helper.Y) * step);
        if (helper.Zone.Map.Grid is { } grid) (x, y) = grid.Resolve(helper.X, helper.Y, x, y);
        Say(helper, new MoveInputPacket { X = x, Y = y, Direction = DirectionUtil.FromVector(goalX - helper.X, goalY - helper.Y) });
    }

    void Say<T>(Player helper, T packet)
        where T : struct, IClientPacket
    {
        var writer = new PacketWriter(_buffer);
        packet.Write(ref writer);
        World.Handlers.Handle(helper, writer.Written);
    }
}

sealed partial class Player
{
    public bool IsHelper => Data.Id < 0;

    /// <summary>Who has whispered to this helper and waits for an answer.</summary>
    public Player? AskedBy { get; set; }

    /// <summary>When somebody last had a use for this helper.</summary>
    public double NeededAt { get; set; }
}
