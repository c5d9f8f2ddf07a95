/*
 * Answers blacksmith requests for an item in the bag or among the worn gear. A quote only reads
 * prices and usable stones. Any other action goes through one chain of checks, where the first
 * refusal wins, and ends in the method for that action. Those methods return None on success, and
 * the paid ones change the item only after the payment has gone through. The handler then reports
 * the result and marks bag and gear as changed. Quote uses the same cost helpers as the actions,
 * so shown and charged prices are worked out alike.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>The blacksmith: repairs, holes, gems, the legendary forge and taking legendary pieces apart.</summary>
sealed class SmithFeature(GameWorld world) : Feature(world)
{
    const int NoGem = GemLevel.Empty;

    public override void Register(Handlers on) => on.On<BlacksmithIntentPacket>((player, intent) =>
    {
        // A quote changes nothing, so it is answered here, skips the checks below and gets no
        // result packet.
        if (intent.Action == BlacksmithAction.Quote)
        {
            player.Send(Quote(player, intent.Slot, intent.Equipped));
            return;
        }

        // The cast makes var an sbyte, as the out parameter of Work needs; otherwise gem would be
        // an int. It ends as NoGem unless Inlay succeeds.
        var gem = (sbyte)NoGem;
        // The first condition that holds decides, so the order matters. Dismantle stands before
        // the distance check because it needs no smith, and RepairAllWorn before ItemOf because it
        // uses no slot.
        var refusal = !player.Alive ? BlacksmithRejection.Dead
            : intent.Action == BlacksmithAction.Dismantle ? Dismantle(player, intent)
            : !World.IsNearFunction(player, NpcFunction.Blacksmith) && player.VipLevel < PortableFrom(intent.Action)
                ? BlacksmithRejection.NotNearNpc
            : intent.Action == BlacksmithAction.RepairAllWorn ? RepairAll(player)
            : ItemOf(player, intent.Slot, intent.Equipped) is { } item ? Work(player, intent, item, out gem)
            : BlacksmithRejection.NoItem;
        player.Send(new BlacksmithResultPacket { Action = intent.Action, Reason = refusal, GemLevel = gem });
        if (refusal == BlacksmithRejection.BagLocked) player.SendLockRequired();
        if (refusal != BlacksmithRejection.None) return;
        // Reached only on success. RepairAllWorn counts as a gear change by itself, since it works
        // on worn pieces whatever Equipped says.
        player.BagChanged = true;
        if (intent.Equipped || intent.Action == BlacksmithAction.RepairAllWorn) BagFeature.GearChanged(player);
    });

    /// <summary>The VIP level that needs no smith for this.</summary>
    static int PortableFrom(BlacksmithAction action) => action is BlacksmithAction.Repair or BlacksmithAction.RepairAllWorn
        ? VipPerks.PortableShopLevel
        : VipPerks.PortableSmithLevel;

    /// <summary>
    /// Goods come back as null, just like an empty slot, so Work only meets gear. Dismantle reads
    /// the bag itself because it also accepts chests, which are goods.
    /// </summary>
    static ItemStack? ItemOf(Player player, int slot, bool equipped)
    {
        var item = equipped ? player.Worn.ElementAtOrDefault(slot) : player.Bag[slot];
        return item?.Kind == ItemKind.Goods ? null : item;
    }

    BlacksmithRejection Work(Player player, BlacksmithIntentPacket intent, ItemStack item, out sbyte gem)
    {
        gem = NoGem;
        switch (intent.Action)
        {
            case BlacksmithAction.Repair:
                return Repair(player, [item]);
            case BlacksmithAction.Drill:
                return Drill(player, item, intent.StoneId);
            case BlacksmithAction.Inlay:
                return Inlay(player, item, intent.Hole, intent.StoneId, out gem);
            case BlacksmithAction.Remove:
                return RemoveGem(player, item, intent.Hole);
            case BlacksmithAction.ThanBinh:
                return Forge(player, intent, item);
            // Quote, Dismantle and RepairAllWorn are handled before Work, so they do not need a
            // case here.
            default:
                return BlacksmithRejection.NoItem;
        }
    }

    /// <summary>
    /// The price shrinks with the share of durability lost. With a price of 1000, durability 30 of
    /// 50 and a divisor of 10, it is 1000 * 20 / 50 / 10 = 40. A damaged piece costs at least 1,
    /// even where the division rounds down to 0.
    /// </summary>
    long RepairCost(ItemStack item)
    {
        // Returning 0 when nothing is missing also keeps a piece with both values at zero away
        // from the division. The product is computed as a long so that a high price does not
        // overflow.
        var missing = item.MaxDurability - item.Durability;
        return missing <= 0 ? 0
            : Math.Max(1, (long)World.Content.PriceOf(item) * missing / item.MaxDurability / World.Content.Enhance.RepairPriceDivisor);
    }

    /// <summary>
    /// OfType drops the empty worn slots, which are null.
    /// </summary>
    BlacksmithRejection RepairAll(Player player) => Repair(player, [.. player.Worn.OfType<ItemStack>()]);

    BlacksmithRejection Repair(Player player, List<ItemStack> items)
    {
        // Since a damaged piece costs at least 1, a sum of zero means that nothing is worn down.
        // The gold is taken in one sum, so too little of it repairs none of the pieces.
        var cost = items.Sum(RepairCost);
        if (cost == 0) return BlacksmithRejection.NothingToRepair;
        if (!player.TrySpendGold(cost)) return BlacksmithRejection.NotEnoughGold;
        foreach (var item in items) item.Durability = item.MaxDurability;
        return BlacksmithRejection.None;
    }

    BlacksmithRejection Drill(Player player, ItemStack item, ushort stoneId)
    {
        // The number of holes is also the index of the next one: with two holes drilled, the new
        // one has index 2, and both stone and price are judged by that index.
        var hole = item.Holes.Length;
        if (hole >= World.Content.Enhance.Holes) return BlacksmithRejection.NoMoreHoles;
        var refusal = Pay(player, StoneUse.Drill, stoneId, hole, World.Content.Enhance.DrillCost(hole, LevelOf(item)), out _);
        if (refusal != BlacksmithRejection.None) return refusal;
        item.Holes = [.. item.Holes, GemLevel.Empty];
        item.Bound = true;
        return BlacksmithRejection.None;
    }

    BlacksmithRejection Inlay(Player player, ItemStack item, int hole, ushort stoneId, out sbyte gem)
    {
        gem = NoGem;
        if (hole >= item.Holes.Length) return BlacksmithRejection.HoleNotDrilled;
        if (item.Holes[hole] != GemLevel.Empty) return BlacksmithRejection.HoleOccupied;
        var cost = World.Content.Enhance.InlayCost(hole, LevelOf(item));
        var refusal = Pay(player, StoneUse.Inlay, stoneId, hole, cost, out var stone);
        if (refusal != BlacksmithRejection.None) return refusal;
        // The roll runs from 1 to 100, as the upper bound of Next is exclusive. Stone and gold are
        // already spent here, whatever level comes out. The stone is not null because Pay returned
        // None.
        item.Holes[hole] = gem = stone!.LevelFor(World.Random.Next(1, 101));
        item.Bound = true;
        return BlacksmithRejection.None;
    }

    /// <summary>
    /// The gem is not handed back: the hole becomes empty but stays drilled, ready for another
    /// Inlay. A Flash gem is refused before any gold is spent.
    /// </summary>
    BlacksmithRejection RemoveGem(Player player, ItemStack item, int hole)
    {
        if (hole >= item.Holes.Length) return BlacksmithRejection.HoleNotDrilled;
        if (item.Holes[hole] == GemLevel.Empty) return BlacksmithRejection.HoleEmpty;
        if (item.Holes[hole] == GemLevel.Flash) return BlacksmithRejection.GemLocked;
        if (!player.TrySpendGold(World.Content.Enhance.RemoveCost(hole, LevelOf(item))))
            return BlacksmithRejection.NotEnoughGold;
        item.Holes[hole] = GemLevel.Empty;
        return BlacksmithRejection.None;
    }

    /// <summary>
    /// Shared by Drill and Inlay. Gold is the last thing that can refuse, so a failed payment
    /// leaves both gold and stone with the player. Callers may rely on stone only when the result
    /// is None.
    /// </summary>
    BlacksmithRejection Pay(Player player, StoneUse use, ushort stoneId, int hole, int cost, out EnhanceStone? stone)
    {
        stone = null;
        if (!World.Content.Goods.TryGetById(stoneId, out var goods) || player.Bag.CountOf(ItemKind.Goods, stoneId) == 0)
            return BlacksmithRejection.NoStone;
        if (!World.Content.Enhance.TryGetStone(goods.Key, out stone) || stone.Use != use || !stone.Fits(hole))
            return BlacksmithRejection.WrongStone;
        if (!player.TrySpendGold(cost)) return BlacksmithRejection.NotEnoughGold;
        // CountOf has found at least one of these above, so the result is not checked.
        player.Bag.TrySpend(stoneId, 1);
        return BlacksmithRejection.None;
    }

    BlacksmithRejection Forge(Player player, BlacksmithIntentPacket intent, ItemStack item)
    {
        var content = World.Content;
        if (ThanBinhForge.Check(item.Kind, item.Id, content.Weapons, content.Items, out var targetId, out var cost) != ThanBinhCheck.Ok)
            return BlacksmithRejection.CannotForge;
        if (!player.TrySpend(ThanBinhForge.MaterialKey, cost)) return BlacksmithRejection.NotEnoughMaterial;
        // The forged piece is a new item, not the old one changed. It gets its own copy of the
        // holes, and whatever is not carried over here or below comes from Make.
        var better = content.Make(item.Kind, targetId, 1, [.. item.Holes]);
        // Wear is kept, not repaired: 30 stays 30 under a new maximum of 70, while 80 drops to 60
        // under a maximum of 60.
        better.Durability = Math.Min(item.Durability, better.MaxDurability);
        (better.Bound, better.PveKills, better.PvpKills) = (true, item.PveKills, item.PvpKills);
        // ItemOf found the old piece in this very slot, so the index is valid and the new piece
        // replaces it.
        if (intent.Equipped) player.Worn[intent.Slot] = better;
        else player.Bag.Set(intent.Slot, better);
        return BlacksmithRejection.None;
    }

    /// <summary>Takes a legendary piece apart, or one chest of a stack. That needs no smith.</summary>
    BlacksmithRejection Dismantle(Player player, BlacksmithIntentPacket intent)
    {
        if (intent.Equipped) return BlacksmithRejection.CannotDismantle;
        if (player.Bag[intent.Slot] is not { } item) return BlacksmithRejection.NoItem;
        var worth = FragmentsOf(item);
        if (worth == 0) return BlacksmithRejection.CannotDismantle;
        // The lock is tested after the worth, so an item that yields nothing is refused as
        // CannotDismantle even while the bag is locked.
        if (player.BagLocked) return BlacksmithRejection.BagLocked;
        // Taking the item and adding the fragments form one attempt, and a failure of either is
        // reported as BagFull. Taking comes first so that the room it frees can serve the
        // fragments.
        return player.Bag.Attempt(() => player.Bag.Take(intent.Slot, 1) != null
            && player.TryReceive(World.Content.Make(LegendaryDismantle.MaterialKey, worth)))
            ? BlacksmithRejection.None
            : BlacksmithRejection.BagFull;
    }

    /// <summary>
    /// Zero means that the item cannot be taken apart, and Dismantle relies on that. Goods are
    /// valued as chests; gear is valued by its needed level and the permille that Summarize draws
    /// from its holes.
    /// </summary>
    int FragmentsOf(ItemStack item)
    {
        var content = World.Content;
        if (content.GoodsOf(item) is { } chest) return LegendaryDismantle.ChestFragments(chest, content.Goods, content.Weapons, content.Items);
        if (LegendaryDismantle.Check(item.Kind, item.Id, content.Weapons, content.Items, out var needLevel) != DismantleCheck.Ok) return 0;
        EnhanceMath.Summarize(item.Holes, 0, 0, content.Enhance, out var permille, out _, out _, out _);
        return LegendaryDismantle.FragmentsFor(needLevel, permille);
    }

    /// <summary>
    /// Prices for drilling, inlaying and removing all depend on this level, both in Quote and when
    /// charging.
    /// </summary>
    int LevelOf(ItemStack item) =>
        MaterialExchange.NeedLevelOf(item.Kind, item.Id, World.Content.Weapons, World.Content.Items);

    /// <summary>The stones and the price of all repairs are sent even when the slot is empty.</summary>
    BlacksmithQuotePacket Quote(Player player, int slot, bool equipped)
    {
        var enhance = World.Content.Enhance;
        // Stacks of the same goods are merged: 20 and 5 become one entry of 25. The filter leaves
        // only goods with a stone entry, which ForQuote counts on.
        var stones = (
            from entry in player.Bag.Items
            let goods = World.Content.GoodsOf(entry.Item)
            where goods != null && enhance.TryGetStone(goods.Key, out _)
            group entry.Item.Quantity by goods into same
            select (Goods: same.Key, Count: same.Sum())).ToList();
        var quote = new BlacksmithQuotePacket
        {
            Slot = (byte)slot,
            Equipped = equipped,
            RepairAllWornCost = player.Worn.OfType<ItemStack>().Sum(RepairCost),
            NextHole = BlacksmithQuotePacket.NoHole,
            Stones = [.. stones.Select(stone => ForQuote(stone.Goods, stone.Count))],
            // Of those he lacks too: by them he chooses which to get.
            Odds = [.. enhance.Stones.Select(stone => World.Content.Goods.TryGet(stone.Key, out var goods) ? OddsOf(goods) : default).Where(odds => odds.ItemId != 0)],
        };
        // For an empty slot or goods the quote leaves here, with Found unset and NextHole still
        // NoHole.
        if (ItemOf(player, slot, equipped) is not { } item) return quote;

        var level = LevelOf(item);
        var next = item.Holes.Length;
        quote.Found = true;
        quote.RepairCost = RepairCost(item);
        if (next < enhance.Holes)
        {
            quote.NextHole = (byte)next;
            quote.DrillCost = enhance.DrillCost(next, level);
            quote.DrillStoneIds = StonesFor(StoneUse.Drill, next);
        }

        // Both prices are sent for each hole, filled or not; Level tells which of them applies.
        quote.Holes =
        [
            .. item.Holes.Select((gem, hole) => new BlacksmithHoleQuote
            {
                Level = gem,
                InlayCost = enhance.InlayCost(hole, level),
                RemoveCost = enhance.RemoveCost(hole, level),
                GemStoneIds = StonesFor(StoneUse.Inlay, hole),
            }),
        ];
        return quote;
    }

    /// <summary>
    /// The stone is not null because Quote passes only goods that TryGetStone knows. The count is
    /// capped, since a bare cast would turn 70000 into 4464.
    /// </summary>
    BlacksmithStone ForQuote(GoodsDefinition goods, int count)
    {
        World.Content.Enhance.TryGetStone(goods.Key, out var stone);
        return new BlacksmithStone
        {
            ItemId = goods.Id,
            Drill = stone!.Use == StoneUse.Drill,
            HoleFrom = (byte)stone.HolesFrom,
            HoleTo = (byte)stone.HolesTo,
            Count = (ushort)Math.Min(count, ushort.MaxValue),
        };
    }

    /// <summary>
    /// The default has ItemId 0, which Quote filters out, so drill stones do not appear among the
    /// odds.
    /// </summary>
    BlacksmithStoneOdds OddsOf(GoodsDefinition goods) =>
        World.Content.Enhance.TryGetStone(goods.Key, out var stone) && stone.Use == StoneUse.Inlay
            ? new BlacksmithStoneOdds
            {
                ItemId = goods.Id,
                Chipped = (byte)stone.ChanceChipped,
                Success = (byte)stone.ChanceSuccess,
                Flash = (byte)stone.ChanceFlash,
            }
            : default;

    /// <summary>
    /// The where clause lets through only stones that have goods, so the 0 is never returned. The
    /// lookup is repeated because an out variable of one query clause is not visible in the next.
    /// </summary>
    ushort[] StonesFor(StoneUse use, int hole) =>
    [
        .. from stone in World.Content.Enhance.Stones
           where stone.Use == use && stone.Fits(hole) && World.Content.Goods.TryGet(stone.Key, out _)
           select World.Content.Goods.TryGet(stone.Key, out var goods) ? goods.Id : (ushort)0,
    ];
}
