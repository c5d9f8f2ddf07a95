using Zor.Shared;

namespace Zor.Realm;

/// <summary>What a killed monster leaves: experience and gold at once, things on the ground for a while.</summary>
sealed class LootFeature(GameWorld world) : Feature(world)
{
    /// <summary>At least; what a monster leaves lies until another one is due.</summary>
    const double PileSeconds = 60;
    const float PickupRange = 4;

    /// <summary>Any monster near the hunter's level may hold this chest, some times a day; VIP levels raise both.</summary>
    const string LuckyChest = "RuongNgoc";
    const double LuckyChance = 0.004;
    const int LuckyPerDay = 10;
    const int LuckyLevelGap = 10;

    readonly Dictionary<int, Pile> _piles = [];
    int _lastPile;

    /// <param name="Finders">The only characters who see it; without any it is for everybody.</param>
    sealed record Pile(int Id, Zone Zone, float X, float Y, List<ItemStack> Items, double GoneAt, long[] Finders);

    public override void Register(Handlers on)
    {
        on.On<PickupIntentPacket>(PickUp);
        on.On<LootFilterIntentPacket>(SetFilter);
    }

    public override void Enter(Player player)
    {
        SendFilter(player);
        Arrive(player);
    }

    /// <summary>The client forgets the piles with the zone.</summary>
    public override void Arrive(Player player)
    {
        foreach (var pile in _piles.Values) Show(player, pile);
    }

    public override void Killed(Entity victim, Entity? killer)
    {
        if (victim is not Monster { Hunter: { } owner } monster) return;
        var formula = World.Content.Stats.Formula;
        var hunters = World.Party.MembersNear(owner, monster);
        foreach (var hunter in hunters)
        {
            var experience = ExperienceMath.ExperienceFromMonster(
                hunter.Level, monster.Level, monster.Kind.BaseExperience(formula), hunters.Count, formula);
            experience = (int)(experience
                * formula.ExperienceMultiplier(hunter.Level)
                * formula.MonsterExperienceScale
                * World.Events.ExperienceFactor
                * monster.Zone.Map.ExperienceMultiplier
                * (monster.Zone.Map.IsForeignTerritoryFor(hunter.Data.Faction) ? formula.ForeignTerritoryExperiencePercent / 100 : 1));
            World.Sheet.Grant(hunter, hunter.Data.ExpBoostUntil > DateTime.UtcNow ? experience * ItemUseRules.ExpBoostMultiplier : experience);
        }

        if (monster.Kind.Money > 0) owner.Earn(monster.Kind.Money);
        Drop(monster, owner, hunters);
    }

    void Drop(Monster monster, Player owner, List<Player> hunters)
    {
        var items = Roll(monster.Kind).Take(LootPilePacket.MaxEntries).ToList();
        var seconds = Math.Max(PileSeconds, monster.Kind.RespawnSeconds);
        if (hunters is [{ Alive: true }]) items.AddRange(World.Quests.DropsFor(owner, monster).Take(LootPilePacket.MaxEntries - items.Count));
        else LeaveToEach(monster, hunters, seconds);
        items.AddRange(World.Events.DropsFor(owner, monster).Take(LootPilePacket.MaxEntries - items.Count));
        if (items.Count < LootPilePacket.MaxEntries && IsLucky(monster, owner)) items.Add(World.Content.Make(LuckyChest));
        // What lies for long waits for those who have fought for it, not for whoever passes.
        if (items.Count > 0) Leave(monster.Zone, monster.X, monster.Y, items, seconds, seconds > PileSeconds ? [.. hunters] : []);
    }

    /// <summary>
    /// A companion who took what another one's quest asks for could not hand it over: everybody finds the own beside the rest. The
    /// fallen, who might be carried out of a dungeon before they get up, have it at once.
    /// </summary>
    void LeaveToEach(Monster monster, List<Player> hunters, double seconds)
    {
        foreach (var hunter in hunters)
        {
            var wanted = World.Quests.DropsFor(hunter, monster).ToList();
            if (wanted.Count == 0) continue;
            if (hunter.Alive)
            {
                Leave(monster.Zone, monster.X + 1, monster.Y, wanted, seconds, hunter);
                continue;
            }

            World.Mail.Hand(hunter, monster.Name, wanted);
            Tell(hunter, monster.X, monster.Y, LootSource.Monster, wanted);
        }
    }

    /// <summary>What a monster of this kind leaves this time.</summary>
    public IEnumerable<ItemStack> Roll(MonsterDefinition kind) =>
        Rolls(kind).Select(drop => World.Content.Make(drop.ItemKey, World.Random.Next(1, drop.Max + 1)));

    bool IsLucky(Monster monster, Player owner)
    {
        var factor = 1 + VipPerks.ChestBonusPercent(owner.VipLevel) / 100.0;
        if (monster.Level < owner.Level - LuckyLevelGap || owner.Data.Today.Of(LuckyChest) >= LuckyPerDay * factor
            || World.Random.NextDouble() >= LuckyChance * factor)
            return false;
        owner.Data.Today.Add(LuckyChest);
        return true;
    }

    /// <summary>Each row by its own chance, or so many rows with the odds as weights.</summary>
    IEnumerable<MonsterDrop> Rolls(MonsterDefinition kind)
    {
        if (kind.DropRollsMax <= 0 || !kind.HasDropTable)
            return kind.DropTable.Where(drop => World.Random.NextDouble() < drop.Odds);
        var rolls = World.Random.Next(Math.Min(kind.DropRollsMin, kind.DropRollsMax), kind.DropRollsMax + 1);
        return Enumerable.Range(0, rolls).Select(_ => WeightedDraw.Pick(kind.DropTable, drop => drop.Odds, World.Random.NextDouble()));
    }

    public void Leave(Zone zone, float x, float y, List<ItemStack> items, double seconds = PileSeconds, params Player[] finders)
    {
        var pile = new Pile(++_lastPile, zone, x, y, items, World.Now + seconds, [.. finders.Select(finder => finder.Data.Id)]);
        _piles.Add(pile.Id, pile);
        foreach (var player in zone.Players) Show(player, pile);
    }

    public override void Tick(double now)
    {
        foreach (var pile in _piles.Values)
            if (now >= pile.GoneAt) Clear(pile);
    }

    static bool Sees(Player player, Pile pile) => pile.Zone == player.Zone && (pile.Finders.Length == 0 || pile.Finders.Contains(player.Data.Id));

    void Show(Player player, Pile pile)
    {
        if (!Sees(player, pile)) return;
        var writer = World.Writer();
        new LootPilePacket { PileId = pile.Id, X = pile.X, Y = pile.Y, Count = (byte)pile.Items.Count }.WriteHeader(ref writer);
        foreach (var item in pile.Items)
            LootPilePacket.WriteEntry(ref writer, new LootPileEntry
            {
                Kind = item.Kind,
                ItemId = item.Id,
                Quantity = (ushort)item.Quantity,
            });
        player.Send(writer.Written);
    }

    void Clear(Pile pile)
    {
        _piles.Remove(pile.Id);
        foreach (var player in pile.Zone.Players) player.Send(new LootPileGonePacket { PileId = pile.Id });
    }

    void PickUp(Player player, PickupIntentPacket intent)
    {
        var refusal = !_piles.TryGetValue(intent.PileId, out var pile) || !Sees(player, pile) ? PickupRejection.Gone
            : player.DistanceTo(pile.X, pile.Y) > PickupRange || !player.Alive ? PickupRejection.TooFar
            : PickupRejection.None;
        if (refusal == PickupRejection.None)
        {
            // What is sold at once needs no room, and what finds none stays.
            var sold = pile!.Items.Where(item => Sells(player, item)).ToList();
            var kept = pile.Items.Except(sold).Where(item => player.TryReceive(item)).ToList();
            Tell(player, pile.X, pile.Y, LootSource.Monster, kept);
            Sell(player, pile, sold);
            var taken = pile.Items.RemoveAll(item => sold.Contains(item) || kept.Contains(item));
            if (pile.Items.Count == 0)
            {
                Clear(pile);
                return;
            }

            if (taken > 0)
                foreach (var viewer in pile.Zone.Players) Show(viewer, pile);
            refusal = PickupRejection.BagFull;
        }

        player.Send(new PickupRejectedPacket { Reason = refusal });
    }

    bool Sells(Player player, ItemStack item)
    {
        var content = World.Content;
        var filter = player.LootFilter;
        return filter.Sells(content.ArmorOf(item), player.Level, player.BaseClass, content.Roles)
            || filter.Sells(content.WeaponOf(item), player.Level, player.Role, player.BaseClass, content.Roles)
            || filter.Sells(content.GoodsOf(item));
    }

    void Sell(Player player, Pile pile, List<ItemStack> sold)
    {
        player.Earn(sold.Sum(World.Content.SellValue));
        Tell(player, pile.X, pile.Y, LootSource.AutoSold, sold);
    }

    /// <summary>Shows what somebody has got, or what it was sold for at once, in as many messages as it takes.</summary>
    public void Tell(Player player, float x, float y, LootSource source, List<ItemStack> items)
    {
        foreach (var part in items.Chunk(EventRules.MaxLootGained))
            player.Send(new LootGainedPacket
            {
                Source = source,
                X = x,
                Y = y,
                Items = [.. part.Select(RealmContent.Reward)],
                Gold = source == LootSource.AutoSold ? part.Sum(World.Content.SellValue) : 0,
            });
    }

    static void SetFilter(Player player, LootFilterIntentPacket intent)
    {
        player.LootFilter = intent.Filter;
        player.Data.LootFilter = player.LootFilter.Encode();
        SendFilter(player);
    }

    static void SendFilter(Player player) => player.Send(new LootFilterStatePacket { Filter = player.LootFilter });
}

sealed partial class Player
{
    LootFilter? _lootFilter;

    public LootFilter LootFilter
    {
        get => _lootFilter ??= LootFilter.Decode(Data.LootFilter);
        set => _lootFilter = value;
    }
}
