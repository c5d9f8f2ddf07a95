/*
 * Keeps the calendar of weekly events and runs the festival in it. Whether an event is on is
 * decided by IsRunning alone, where a state set by Toggle outranks the clock. While the festival
 * is on, DropsFor gives materials for kills and Act lets players craft boxes from them or buy
 * more. Every few seconds Tick takes those whose festival is over, rewards them by rank, and only
 * then clears their boxes and materials, since the ranking reads the boxes. When the set of
 * running events has changed, it sends everyone the news again through Enter.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>
/// The events of the week. In the festival monsters drop goods, an NPC makes gift boxes of them, and who makes most is
/// rewarded at its end; on weekends experience comes faster.
/// </summary>
sealed class EventFeature(GameWorld world) : Feature(world)
{
    /// <summary>
    /// Of each material, not of all together: with four materials a box costs twelve pieces.
    /// </summary>
    const int PerBox = 3;
    /// <summary>
    /// The price of a single piece of material.
    /// </summary>
    const int GemsEach = 3;
    const double DropChance = 0.15;
    /// <summary>
    /// How many levels a monster may be below the player and still drop. There is no limit upwards.
    /// </summary>
    const int LevelWindow = 10;
    /// <summary>
    /// The least gold in a box. OpenBox draws from here up to three times as much, the upper end
    /// left out: 300 to 899.
    /// </summary>
    const int RewardGold = 300;
    const double LookSeconds = 5;

    static readonly WeeklyEvent Festival =
        new(1, LiveEventType.CollectExchange, "Hội bánh chưng", DayOfWeek.Wednesday, Days: 5);

    static readonly WeeklyEvent Weekend =
        new(2, LiveEventType.ExperienceRate, "Cuối tuần luyện công", DayOfWeek.Saturday, Days: 2, Percent: 150);

    /// <summary>
    /// What is described to clients and looked at by Tick. An id that isn't in here runs only when
    /// forced.
    /// </summary>
    static readonly WeeklyEvent[] Calendar = [Festival, Weekend, TopUpEvents.Gift, TopUpEvents.Streak, .. RaceFeature.Races];

    /// <summary>What a gift box may hold besides its gold: now and then a heavenly book.</summary>
    public static readonly GoodsLootRow[] BoxFinds =
    [
        new(80, [], 0, 0, 5),
        new(6, [new("SachKinh", 1, [])], 0, 0, 0),
        new(5, [new("SachPhongVan", 1, [])], 0, 0, 0),
        new(5, [new("SachHoTam", 1, [])], 0, 0, 0),
        new(2, [new("SachDiaLinh", 1, [])], 0, 0, 0),
        new(2, [new("SachNhanHoa", 1, [])], 0, 0, 0),
    ];

    /// <summary>
    /// Made at the first reading and kept, since the items come from World.Content. The best tier
    /// must stay first, because Reward takes the first one that fits.
    /// </summary>
    public EventRankTier[] Tiers => field ??=
    [
        new() { From = 1, To = 1, MinBoxes = 10, Gold = 20_000, Gems = 200, Items = [World.Content.Reward("TheVuaBanhChung"), World.Content.Reward("SachVoVong")] },
        new() { From = 2, To = 3, MinBoxes = 5, Gold = 10_000, Gems = 100, Items = [World.Content.Reward("SachDiaLinh")] },
        new() { From = 4, To = 10, MinBoxes = 3, Gold = 5_000, Gems = 30, Items = [World.Content.Reward("SachPhongVan")] },
    ];

    /// <summary>
    /// On or off by event id, as Toggle has set it. An entry is never taken out, so from the first
    /// Toggle on the clock no longer decides for that event.
    /// </summary>
    readonly Dictionary<long, bool> _forced = [];
    /// <summary>
    /// The ids that ran at the last look. It starts empty, so the first look that finds an event
    /// running tells everyone.
    /// </summary>
    HashSet<long> _running = [];
    double _lookAt;

    /// <summary>
    /// Built anew at each reading, so read it once where it is used more than once. The box itself
    /// is left out.
    /// </summary>
    List<GoodsDefinition> Materials =>
        [.. World.Content.Goods.InCategory(ItemUseRules.EventMaterialCategory).Where(goods => !goods.IsEventBox)];

    /// <summary>
    /// Null when the content has no box; then the festival's detail isn't sent, nothing drops and
    /// Act refuses.
    /// </summary>
    GoodsDefinition? Box => World.Content.Goods.All.FirstOrDefault(goods => goods.IsEventBox);

    /// <summary>A trader of each faction.</summary>
    string[] Npcs =>
    [
        .. from map in World.Content.Maps.All
           where map.Faction.Length > 0 && World.Content.Maps.HomeFor(map.Faction) == map
           let trader = World.Content.Npcs.OnMap(map.Key).Find(npc => npc.Offers(NpcFunction.Shop))
           where trader != null
           select trader.Key,
    ];

    public override void Register(Handlers on)
    {
        // Each intent is answered, also a refused one. Act runs before MyBoxes is read, so the
        // count includes the boxes just made.
        on.On<EventIntentPacket>((player, intent) => player.Send(new EventResultPacket
        {
            Action = intent.Action,
            Rejection = Act(player, intent),
            EventId = intent.EventId,
            MyBoxes = player.Data.EventBoxes,
        }));
        on.On<EventRankingIntentPacket>((player, intent) => player.Send(Ranking(player, intent)));
    }

    public override void Enter(Player player)
    {
        // Tick calls this again for players already in the world, so it must do nothing but send.
        player.Send(new LiveEventsPacket { Events = [.. Calendar.Select(Describe)] });
        if (Box != null)
            player.Send(new EventDetailPacket
            {
                Id = Festival.Id,
                Notice = "Đánh quái nhặt nguyên liệu, mang về thành đổi hộp quà.",
                MinLevel = 1,
                LevelWindow = LevelWindow,
                BoxGoodsId = Box.Id,
                MyBoxes = player.Data.EventBoxes,
                NpcKeys = Npcs,
                Cost = [.. Materials.Take(EventRules.MaxCost).Select(goods => new EventGoodsCount { GoodsId = goods.Id, Count = PerBox })],
                Shop = [.. Materials.Take(EventRules.MaxShop).Select(goods => new EventShopEntry { GoodsId = goods.Id, Gems = GemsEach })],
                Tiers = Tiers,
            });
        // The window of the news tells the rewards only of events whose detail it has.
        player.Send(new EventDetailPacket { Id = TopUpEvents.Gift.Id });
        player.Send(new EventDetailPacket { Id = TopUpEvents.Streak.Id });
        player.Send(TopUpEvents.GiftDetail);
        player.Send(TopUpEvents.StreakDetail);
    }

    /// <summary>Starts an event out of its time, or ends it.</summary>
    public void Toggle(long id) => _forced[id] = !IsRunning(id);

    /// <summary>
    /// The calendar goes by the server's local time. An unknown id finds no event, and null == true
    /// is false.
    /// </summary>
    public bool IsRunning(long id) =>
        _forced.TryGetValue(id, out var on) ? on : Array.Find(Calendar, each => each.Id == id)?.IsRunning(DateTime.Now) == true;

    /// <summary>How much more experience monsters give.</summary>
    public double ExperienceFactor => IsRunning(Weekend.Id) ? Weekend.Percent / 100.0 : 1;

    /// <summary>A forced event shows a time of its own, since the client goes by that.</summary>
    LiveEventInfo Describe(WeeklyEvent each)
    {
        // An event forced on is shown from a minute ago until tomorrow. One forced off is shown a
        // week later than its regular time, so that the client takes it as still to come.
        var (start, end) = each.Window(DateTime.Now);
        if (_forced.TryGetValue(each.Id, out var on))
            (start, end) = on ? (DateTime.Now.AddMinutes(-1), DateTime.Now.AddDays(1)) : (start.AddDays(7), end.AddDays(7));
        return new LiveEventInfo
        {
            Id = each.Id,
            Type = each.Type,
            MultiplierPercent = each.Percent,
            Title = each.Title,
            StartsAtUnix = new DateTimeOffset(start).ToUnixTimeSeconds(),
            EndsAtUnix = new DateTimeOffset(end).ToUnixTimeSeconds(),
        };
    }

    public override void Tick(double now)
    {
        if (now < _lookAt) return;
        _lookAt = now + LookSeconds;
        var makers = TakeFinishers(Festival);
        Reward(Festival, Ranked(makers), Tiers, maker => $"với {maker.EventBoxes} hộp quà");
        // Must follow Reward, which still reads the boxes for rank, tier and letter.
        ClearAway(makers);

        var running = Calendar.Select(each => each.Id).Where(IsRunning).ToHashSet();
        // Compared as sets, so that players hear of it only when an event has begun or ended.
        if (running.SetEquals(_running)) return;
        _running = running;
        foreach (var player in World.Players) Enter(player);
    }

    /// <summary>
    /// Whoever is in the world during an event takes part in it; this gives back, once each, those whose event is over. A realm
    /// that sleeps through the end finds them when it wakes, even in the next week's event. A clock that is set back neither ends
    /// what hasn't begun nor begins anew what is over.
    /// </summary>
    public List<CharacterData> TakeFinishers(WeeklyEvent each)
    {
        var isForced = _forced.ContainsKey(each.Id);
        // The start of the present window names this week's event; default stands for none
        // running.
        var running = IsRunning(each.Id) ? each.Window(DateTime.Now).Start : default;
        // Over is whatever has another start than the one running. Whoever joined last week is
        // found during this week's event as well, since the starts differ. A start that lies
        // ahead, after the clock was set back, is left alone unless the event is forced.
        var finishers = World.Characters.FindAll(character =>
            character.TakesPart.TryGetValue(each.Id, out var start) && start != running && (isForced || start <= DateTime.Now));
        // The move to TookPart is what gives each back only once, and what bars a second start in
        // the same window below.
        foreach (var character in finishers)
            if (character.TakesPart.Remove(each.Id, out var start)) character.TookPart[each.Id] = start;
        // Comes after the finishers are taken out; the other way round, the new start would
        // overwrite the old one and last week's reward would be lost. Only those in the world are
        // entered, and no helpers.
        if (running != default)
            foreach (var player in World.Players)
                if (!player.IsHelper && (isForced || player.Data.TookPart.GetValueOrDefault(each.Id) != running))
                    player.Data.TakesPart[each.Id] = running;
        return finishers;
    }

    /// <summary>
    /// Sends each of those in the ranking what its place has earned, or the next lower reward when it hasn't made enough for that.
    /// </summary>
    public void Reward(WeeklyEvent each, IEnumerable<CharacterData> ranked, EventRankTier[] tiers, Func<CharacterData, string> merit)
    {
        foreach (var (index, character) in ranked.Index())
        {
            // Takes the first tier that reaches down to the place and whose MinBoxes is met.
            // Second place with 4 boxes misses the 5 of its own tier and gets the one for places 4
            // to 10, which asks for 3.
            var tier = Array.Find(tiers, tier => index + 1 <= tier.To && character.EventBoxes >= tier.MinBoxes);
            // When no tier fits, as for place 11, Find gives the default, whose To is 0. Mail goes
            // by the character's data, so the winner need not be in the world.
            if (tier.To > 0)
                World.Mail.Deliver(
                    character, MailKind.Reward, each.Title, $"Hạng {index + 1} {merit(character)}.", tier.Gold, tier.Gems,
                    [.. tier.Items.Select(item => World.Content.Make(item.Kind, item.ItemId, item.Count))]);
        }
    }

    /// <summary>The festival's boxes count no more, and its materials are gone, wherever they lie.</summary>
    void ClearAway(List<CharacterData> makers)
    {
        foreach (var character in makers)
        {
            character.EventBoxes = 0;
            var player = World.PlayerOf(character.Id);
            // For a player in the world the live slots count, for others the saved ones. Gift
            // boxes stay; only materials are removed.
            foreach (var slots in new[] { player?.Bag.Slots ?? character.Bag, player?.Storage.Slots ?? character.Storage })
                for (var i = 0; i < slots.Length; i++)
                    if (World.Content.GoodsOf(slots[i]) is { IsEventMaterial: true, IsEventBox: false }) slots[i] = null;
            if (player != null) player.BagChanged = true;
        }
    }

    EventRejection Act(Player player, EventIntentPacket intent)
    {
        // Also binds the box that Craft needs, so Craft never sees a null.
        if (intent.EventId != Festival.Id || !IsRunning(Festival.Id) || Box is not { } box)
            return EventRejection.NotRunning;
        if (!player.Alive) return EventRejection.Dead;
        if (player.Trade != null) return EventRejection.Busy;
        // The NPC must be one of the traders told to the client, and the player must stand near
        // it.
        if (!Npcs.Contains(intent.NpcKey) || !World.IsNear(player, intent.NpcKey)) return EventRejection.NotNearNpc;
        // Whatever isn't Craft is handled as a purchase, here and below.
        var limit = intent.Action == EventAction.Craft ? EventRules.MaxCraftPerIntent : EventRules.MaxBuyPerIntent;
        // Must come before the count is multiplied by a price.
        if (intent.Count < 1 || intent.Count > limit) return EventRejection.BadAmount;
        return intent.Action == EventAction.Craft ? Craft(player, box, intent.Count) : Buy(player, intent.GoodsId, intent.Count);
    }

    EventRejection Craft(Player player, GoodsDefinition box, int count)
    {
        // The same selection as the Cost sent by Enter, so that the player pays what the client
        // shows.
        var materials = Materials.Take(EventRules.MaxCost).ToList();
        // Two boxes need 6 of each material.
        if (materials.Exists(goods => player.Bag.CountOf(ItemKind.Goods, goods.Id) < PerBox * count))
            return EventRejection.NotEnoughMaterials;
        // Materials are spent before the boxes are received, so that slots emptied by it can hold
        // them. If either step fails, the answer is BagFull and no box is counted.
        if (!player.Bag.Attempt(() => materials.TrueForAll(goods => player.Bag.TrySpend(goods.Id, PerBox * count))
            && player.TryReceive(World.Content.Make(ItemKind.Goods, box.Id, count))))
            return EventRejection.BagFull;
        player.Data.EventBoxes += count;
        // Settles ties in the ranking: it is the time at which the present count was reached.
        player.Data.EventBoxesAt = DateTime.UtcNow;
        return EventRejection.None;
    }

    EventRejection Buy(Player player, ushort goodsId, int count)
    {
        if (!Materials.Exists(goods => goods.Id == goodsId)) return EventRejection.NotSold;
        // Checked first but paid last, so that a full bag costs no gems. Three pieces cost 9.
        if (player.Data.Gems < GemsEach * count) return EventRejection.NotEnoughGems;
        if (!player.TryReceive(World.Content.Make(ItemKind.Goods, goodsId, count))) return EventRejection.BagFull;
        player.TrySpendGems(GemsEach * count);
        return EventRejection.None;
    }

    /// <summary>What a gift box holds.</summary>
    public GoodsLootRow OpenBox() => WeightedDraw.Pick(BoxFinds, row => row.Weight, World.Random.NextDouble()) with
    {
        Gold = World.Random.Next(RewardGold, RewardGold * 3),
        Gems = World.Random.Next(3),
    };

    public IEnumerable<ItemStack> DropsFor(Player owner, Monster monster)
    {
        // A player of level 40 gets drops from monsters of level 30 and up. Being an iterator, it
        // rolls only when the caller goes through the result.
        if (monster.Level < owner.Level - LevelWindow || World.Random.NextDouble() >= DropChance || !IsRunning(Festival.Id) || Box == null)
            yield break;
        var materials = Materials;
        // Without materials there would be nothing to index.
        if (materials.Count > 0)
            yield return World.Content.Make(ItemKind.Goods, materials[World.Random.Next(materials.Count)].Id);
    }

    /// <summary>Of equals the one who got there first is ahead.</summary>
    static List<CharacterData> Ranked(IEnumerable<CharacterData> characters) =>
    [
        .. characters.Where(character => character.EventBoxes > 0)
            .OrderByDescending(character => character.EventBoxes).ThenBy(character => character.EventBoxesAt),
    ];

    EventRankingPacket Ranking(Player player, EventRankingIntentPacket intent)
    {
        // Ranks all characters, whether or not they are in the world.
        var ranks = Ranked(World.Characters.Read(character => character));
        var shown = Math.Min(ranks.Count, EventRules.RankTop);
        // Rounds up: 25 rows at 10 a page make (25 + 9) / 10 = 3 pages. An empty ranking still has
        // one.
        var pages = Math.Max(1, (shown + EventRules.RankPageSize - 1) / EventRules.RankPageSize);
        // Pages count from 0, so a request for page 9 of 3 gets page 2.
        var page = Math.Min(intent.Page, pages - 1);
        // MyRank is looked up in the whole ranking, beyond the rows shown too; IndexOf gives -1
        // for those without boxes, which becomes 0. Index comes before Skip, so that with 10 a
        // page the second page begins at rank 11.
        return new EventRankingPacket
        {
            EventId = intent.EventId,
            Page = (byte)page,
            PageCount = (byte)pages,
            MyRank = (ushort)(ranks.IndexOf(player.Data) + 1),
            MyBoxes = player.Data.EventBoxes,
            Rows =
            [
                .. ranks.Take(shown).Index().Skip(page * EventRules.RankPageSize).Take(EventRules.RankPageSize)
                    .Select(row => new EventRankRow
                    {
                        Rank = (ushort)(row.Index + 1), Name = row.Item.Name, Boxes = row.Item.EventBoxes,
                    }),
            ],
        };
    }
}
