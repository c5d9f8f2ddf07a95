using Zor.Shared;

namespace Zor.Realm;

/// <summary>
/// The event that this realm always runs: monsters drop festival goods, an NPC makes gift boxes of them, and who makes
/// most leads the ranking.
/// </summary>
sealed class EventFeature(GameWorld world) : Feature(world)
{
    const long EventId = 1;
    const int PerBox = 3;
    const int GemsEach = 2;
    const double DropChance = 0.15;
    const int RewardGold = 300;

    List<GoodsDefinition> Materials =>
        [.. World.Content.Goods.InCategory(ItemUseRules.EventMaterialCategory).Where(goods => !goods.IsEventBox)];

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
        if (Box == null)
        {
            player.Send(new LiveEventsPacket());
            return;
        }
        var today = new DateTimeOffset(DateTime.UtcNow.Date, TimeSpan.Zero);
        player.Send(new LiveEventsPacket
        {
            Events =
            [
                new LiveEventInfo
                {
                    Id = EventId,
                    Type = LiveEventType.CollectExchange,
                    MultiplierPercent = 100,
                    Title = "Hội bánh chưng",
                    StartsAtUnix = today.AddDays(-1).ToUnixTimeSeconds(),
                    EndsAtUnix = today.AddDays(7).ToUnixTimeSeconds(),
                },
            ],
        });
        player.Send(new EventDetailPacket
        {
            Id = EventId,
            Notice = "Đánh quái nhặt nguyên liệu, mang về thành đổi hộp quà.",
            MinLevel = 1,
            BoxGoodsId = Box.Id,
            MyBoxes = player.Data.EventBoxes,
            NpcKeys = Npcs,
            Cost = [.. Materials.Take(EventRules.MaxCost).Select(goods => new EventGoodsCount { GoodsId = goods.Id, Count = PerBox })],
            Shop = [.. Materials.Take(EventRules.MaxShop).Select(goods => new EventShopEntry { GoodsId = goods.Id, Gems = GemsEach })],
        });
    }

    EventRejection Act(Player player, EventIntentPacket intent)
    {
        if (intent.EventId != EventId || Box is not { } box)
            return EventRejection.NotRunning;
        if (!player.Alive)
            return EventRejection.Dead;
        if (!Npcs.Contains(intent.NpcKey) || !World.IsNear(player, intent.NpcKey))
            return EventRejection.NotNearNpc;
        var limit = intent.Action == EventAction.Craft ? EventRules.MaxCraftPerIntent : EventRules.MaxBuyPerIntent;
        if (intent.Count < 1 || intent.Count > limit)
            return EventRejection.BadAmount;
        return intent.Action == EventAction.Craft ? Craft(player, box, intent.Count) : Buy(player, intent.GoodsId, intent.Count);
    }

    EventRejection Craft(Player player, GoodsDefinition box, int count)
    {
        var materials = Materials.Take(EventRules.MaxCost).ToList();
        if (materials.Exists(goods => player.Bag.CountOf(ItemKind.Goods, goods.Id) < PerBox * count))
            return EventRejection.NotEnoughMaterials;
        if (!player.TryReceive(World.Content.Make(ItemKind.Goods, box.Id, count)))
            return EventRejection.BagFull;
        foreach (var goods in materials)
            player.Bag.TrySpend(goods.Id, PerBox * count);
        player.Data.EventBoxes += count;
        return EventRejection.None;
    }

    EventRejection Buy(Player player, ushort goodsId, int count)
    {
        if (!Materials.Exists(goods => goods.Id == goodsId))
            return EventRejection.NotSold;
        if (player.Data.Gems < GemsEach * count)
            return EventRejection.NotEnoughGems;
        if (!player.TryReceive(World.Content.Make(ItemKind.Goods, goodsId, count)))
            return EventRejection.BagFull;
        player.TrySpendGems(GemsEach * count);
        return EventRejection.None;
    }

    /// <summary>What a gift box holds.</summary>
    public GoodsLootRow OpenBox() => new(1, [], World.Random.Next(RewardGold, RewardGold * 3), World.Random.Next(3), 5);

    public IEnumerable<ItemStack> Drops()
    {
        var materials = Materials;
        if (Box != null && materials.Count > 0 && World.Random.NextDouble() < DropChance)
            yield return World.Content.Make(ItemKind.Goods, materials[World.Random.Next(materials.Count)].Id);
    }

    EventRankingPacket Ranking(Player player, EventRankingIntentPacket intent)
    {
        var ranks = World.Characters.All().Where(character => character.EventBoxes > 0)
            .OrderByDescending(character => character.EventBoxes).Take(EventRules.RankTop).ToList();
        var pages = Math.Max(1, (ranks.Count + EventRules.RankPageSize - 1) / EventRules.RankPageSize);
        var page = Math.Min(intent.Page, pages - 1);
        return new EventRankingPacket
        {
            EventId = intent.EventId,
            Page = (byte)page,
            PageCount = (byte)pages,
            MyRank = (ushort)(ranks.IndexOf(player.Data) + 1),
            MyBoxes = player.Data.EventBoxes,
            Rows =
            [
                .. ranks.Index().Skip(page * EventRules.RankPageSize).Take(EventRules.RankPageSize).Select(row => new EventRankRow
                {
                    Rank = (ushort)(row.Index + 1), Name = row.Item.Name, Boxes = row.Item.EventBoxes,
                }),
            ],
        };
    }
}
